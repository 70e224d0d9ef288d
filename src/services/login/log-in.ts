/** Every way to log in ends here. */
import type { Credential, LoginDevice, LoginResult } from '../api/login'
import { insideHost, phone } from '@/platform'
import { TREE_KEY } from '@/platform/bridge'
import { askApp } from '@/platform/hosted'
import { jump, travelFor } from '@/platform/jump'
import { always } from '@/platform/presence'
import { tabs } from '@/platform/routes'
import { recall, remember } from '@/platform/stored'
import { reportLoginEvent } from '../analytics'
import { loginByMobileApi, loginByMobileQuickApi, pageByMobile, queryUnregistRecord } from '../api/login'
import { Failure, needed, quietly, SessionEnded } from '../clients/failure'
import { open } from '../navigation'
import { getAndClearLoginRedirectInfo } from '../navigation/dispatcher'
import { withLoading } from '../notices/mask'
import { showToast } from '../notices/messages'
import * as session from '../session/index'
import { openShopSession } from '../shop/user'
import { isYes } from '../words/constant'
import { afterLogin } from './after-login'

/** ms after which the next page opens above the tab */
const TAB = 850

const loginTypes = { wechat: '微信登录', apple: '苹果登录', ydLogin: '手机号一键登录', smsCode: '短信验证码登录' }
export type LoginType = keyof typeof loginTypes

export function setLoginCommonData(): LoginDevice {
  const { brand, system, versionName, versionCode } = phone.installed()
  return {
    deviceBrand: brand,
    clientType: phone.os(),
    osVersion: system,
    clientVersion: `${versionName}(${versionCode})`,
    agreementAcceptTime: recall('AGREEMENT_ACCEPT_TIME') ?? '',
    registType: 'app',
  }
}

/** The same on any page: those of the page tree know it from the app. */
export const loginDevice = async (): Promise<LoginDevice> => insideHost ? JSON.parse(await askApp(TREE_KEY.DEVICE)) : setLoginCommonData()

/** The tab on which the back end wants this user to begin */
async function homeTab(): Promise<string> {
  const { defaultPage } = await quietly(pageByMobile(), null) ?? {}
  return tabs.slice(0, 4)[Number(defaultPage) - 98231001] ?? tabs[0]
}

function openSoon(page: string) {
  travelFor(2 * TAB)
  setTimeout(open, TAB, page)
}

/** Opens what the user wanted when he was asked to log in. A new one comes to it after his first steps. */
export function openWish() {
  const wish = getAndClearLoginRedirectInfo()
  if (wish && session.isLogged())
    openSoon(wish)
}

/** The app may come to the front while a login still asks. */
let asking = false

/**
 * Whoever has asked for his account's end takes that back before he uses it; for all others begins what follows a login.
 * Where no answer comes, the question stays for `settleLogin`.
 */
async function settle(mobile: string): Promise<boolean> {
  const { value: mine } = session.token
  remember('UNSETTLED_LOGIN', mobile)
  asking = true
  const unregistId = await queryUnregistRecord({ mobile }).finally(() => asking = false)
  // He has logged out meanwhile, or in once more.
  if (session.token.value !== mine)
    return false
  remember('UNSETTLED_LOGIN')
  if (unregistId) {
    // Ending the app there is a way to leave the page too.
    remember('LEAVES_WITH_APP', true)
    open('/pages/login/logout', { unregistId })
    return false
  }
  for (const follow of afterLogin)
    quietly(async () => follow())
  return true
}

/** Asks once more what a login could not find out. */
export async function settleLogin() {
  const mobile = recall('UNSETTLED_LOGIN')
  if (mobile && !asking)
    await settle(mobile)
}

async function finishLogin({ user, token }: LoginResult, mobile: string) {
  const agreed = recall('AGREEMENT_ACCEPT_TIME')
  session.forgetUser()
  // He has just agreed himself; what he binds later tells when.
  remember('AGREEMENT_ACCEPT_TIME', agreed)
  session.setUserToken(token)
  session.setTokenExpireTime(user.expireTime)
  session.setUserInfo(user)

  if (!await settle(mobile))
    return
  const [tab] = await Promise.all([homeTab(), openShopSession().catch(() => {})])
  // Above the tab: below a page in the login's place the way back would lead to the login.
  jump('switchTab', tab, { success: () => isYes(user.isFirstTime) ? openSoon('/pages/login/identity-choose') : openWish() })
}

/** `unsettled`: logged in, but nothing of what follows a login has run. */
export type LoginOutcome = 'in' | 'unsettled' | 'refused' | 'unanswered'

let newest = 0

/** The user reads why he was refused. `refusal` stands in where the back end has not said it. */
function logIn(type: LoginType, mobile: string, asked: Promise<LoginResult>, refusal: string): Promise<LoginOutcome> {
  const mine = ++newest
  return withLoading((async () => {
    let outcome: LoginOutcome = 'in'
    const result = await asked.catch((reason) => {
      if (reason instanceof SessionEnded)
        throw reason
      outcome = reason.detail?.resultCode ? 'refused' : 'unanswered'
      if (type !== 'smsCode')
        showToast(refusal)
      else if (outcome === 'refused')
        showToast(reason.message || refusal)
    })
    // He has stepped back and logged in as somebody else.
    if (mine !== newest)
      return 'unsettled'
    if (result) {
      // Whoever has stepped back meanwhile is logged in all the same.
      await always(() => finishLogin(result, mobile)).catch((reason) => {
        if (!(reason instanceof Failure))
          throw reason
        reason.tell()
        outcome = 'unsettled'
      })
    }
    reportLoginEvent({
      loginType_var: loginTypes[type],
      submit_result: result ? '成功' : '失败',
      isFirstLogin_var: isYes(result?.user.isFirstTime) ? '是' : '否',
      request_source: '',
    })
    return outcome
  })())
}

/** With a number that the operator, WeChat, Apple or a code has just vouched for; the back end checks that proof again. */
export function mobileLoginHandler(mobile: string, type: LoginType, proof: Credential) {
  return logIn(type, mobile, needed(loginByMobileQuickApi({ ...setLoginCommonData(), mobile, ...proof })), '手机号快捷登录出错')
}

/** With a code from an SMS. When no answer came the user has not been told. */
export function codeLoginHandler({ mobile, smsCode }: { mobile: string, smsCode: string }) {
  return logIn('smsCode', mobile, needed(loginByMobileApi({ ...setLoginCommonData(), mobile, smsCode })), '短信验证码登录出错')
}
