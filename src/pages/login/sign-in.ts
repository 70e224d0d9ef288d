/** Logging in with an account of another service, which may not know a mobile number yet. */
import type { SignIn } from '@/platform'
import type { Credential } from '@/services/api/login'
import { phone } from '@/platform'
import { appleLoginBindPhoneApi, loginByAppleApi, wechatLoginBindPhoneApi } from '@/services/api/login'
import { Failure } from '@/services/clients/failure'
import { mobileLoginHandler, setLoginCommonData } from '@/services/login/log-in'
import { wechatAccount } from '@/services/login/wechat'
import { open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'
import { isMobile } from '@/services/words/texts'

interface Account {
  type: 'wechat' | 'apple'
  /** The number that it is bound to, if it is, and what proves it */
  answer: string
  proof: Credential
  /** What it can be bound by */
  token: string
  /** It may have been bound since, by a code that is spent. */
  tried?: boolean
}

// Between two pages it stays in memory: whoever holds it can take the account.
let waiting: Account | undefined

/** The account that waits for a number, once. */
export function takeAccount() {
  const account = waiting
  waiting = undefined
  return account
}

async function wechat(): Promise<Account | undefined> {
  const account = await wechatAccount()
  return account && { type: 'wechat', proof: { wxCode: account.wxCode }, ...account }
}

async function apple(): Promise<Account | void> {
  const [major] = /\d+/.exec(phone.installed().system) ?? []
  if (Number(major) < 13)
    return showToast('iOS13+ 系统才支持苹果登录')
  const identityToken = await phone.appleToken().catch(() => undefined)
  if (identityToken)
    return { type: 'apple', answer: String(await withLoading(loginByAppleApi({ identityToken }))), proof: { identityToken }, token: identityToken }
}

const accounts = { wechat, weixin: wechat, apple }

/** Logs the account's user in where his number is known. */
const enter = ({ type, answer, proof }: Account) => isMobile(answer) && mobileLoginHandler(answer, type, proof)

/** Asks for the number where nobody knows it. */
export async function signInWith(way: SignIn) {
  const account = await accounts[way]()
  if (!account || await enter(account))
    return
  waiting = account
  open('/pages/login/bind-mobile')
}

export async function bindAndLogIn(account: Account, mobile: string, smsCode: string) {
  const { type } = account
  if (account.tried) {
    const fresh = await accounts[type]()
    if (!fresh || await enter(fresh))
      return
    account.token = fresh.token
  }
  const sent = { ...setLoginCommonData(), token: account.token, mobile, smsCode }
  account.tried = true
  await withLoading(type === 'apple' ? appleLoginBindPhoneApi(sent) : wechatLoginBindPhoneApi(sent)).catch((reason) => {
    account.tried = reason instanceof Failure && reason.unheard
    throw reason
  })
  await mobileLoginHandler(mobile, type, { smsCode })
}
