/** Logging in with an account of another service, which may not know a mobile number yet. */
import type { SignIn } from '@/platform'
import type { Credential } from '@/services/api/login'
import { phone } from '@/platform'
import { appleLoginBindPhoneApi, loginByAppleApi, wechatLoginBindPhoneApi } from '@/services/api/login'
import { mobileLoginHandler, setLoginCommonData } from '@/services/login/log-in'
import { wechatAccount } from '@/services/login/wechat'
import { open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'
import { isMobile } from '@/services/words/texts'

interface Account {
  type: 'wechat' | 'apple'
  /** What the account is bound by */
  token: string
}

// Between two pages it stays in memory: whoever holds it can take the account.
let waiting: Account | undefined

/** The account that waits for a number, once. */
export function takeAccount() {
  const account = waiting
  waiting = undefined
  return account
}

/** Logs the account's user in where his number is known, and asks for it elsewhere. */
async function goOn(type: Account['type'], answer: string, proof: Credential, token: string) {
  if (isMobile(answer))
    return mobileLoginHandler(answer, type, proof)
  waiting = { type, token }
  open('/pages/login/bind-mobile')
}

async function wechat() {
  const account = await wechatAccount()
  if (account)
    return goOn('wechat', account.answer, { wxCode: account.wxCode }, account.token)
}

async function apple() {
  const [major] = /\d+/.exec(phone.installed().system) ?? []
  if (Number(major) < 13)
    return showToast('iOS13+ 系统才支持苹果登录')
  const identityToken = await phone.appleToken().catch(() => undefined)
  if (identityToken)
    return goOn('apple', String(await withLoading(loginByAppleApi({ identityToken }))), { identityToken }, identityToken)
}

export const signInWith: Record<SignIn, () => Promise<unknown>> = { weixin: wechat, apple }

export async function bindAndLogIn({ type, token }: Account, mobile: string, smsCode: string) {
  const sent = { ...setLoginCommonData(), token, mobile, smsCode }
  await withLoading(type === 'apple' ? appleLoginBindPhoneApi(sent) : wechatLoginBindPhoneApi(sent))
  await mobileLoginHandler(mobile, type, { smsCode })
}
