/** The phone's plug-ins as the app sees them, and their play in a browser. */
import type { PhoneScript } from './browser'

export interface Answer { success?: boolean, cancel?: boolean, token?: string, accessToken?: string }
type Tell = (answer: Answer) => void

/** A tap on what the app has added to the operator's page: `action` on iOS, `viewId` on Android. */
export interface PageEvent { action?: string, viewId?: string }

/** The operator knows the phone's number, and asks the user on a page of its own whether the app may know it too. */
export interface NumberLogin {
  registerWithBusinessID: (options: { businessId: string, loginType: 'quickLogin', timeout: number }, tell: Tell) => void
  /** Whether this phone's number can be found at all. */
  shouldQuickLogin: (tell: Tell) => void
  getPhoneNumberCompletion: (tell: Tell) => void
  setCustomView: (page: object, tapped: (event: PageEvent) => void) => void
  /** Shows the page; the user answers there. */
  cucmctAuthorizeLoginCompletion: (tell: Tell) => void
  closeAuthController: () => void
}

export interface CaptchaAnswer { method: string, data?: { result?: boolean | string, message?: string } }

export interface Captcha {
  init: (options: { captcha_id: string, is_debug: boolean }) => void
  showCaptcha: (tell: (answer: CaptchaAnswer) => void) => void
}

function numberLogin(script: PhoneScript): NumberLogin {
  const yes = (tell: Tell) => void setTimeout(tell, 0, { success: true })
  let fetched = 0
  let tap: (event: PageEvent) => void = () => {}
  return {
    registerWithBusinessID: (_, tell) => yes(tell),
    shouldQuickLogin: yes,
    getPhoneNumberCompletion: tell => void setTimeout(tell, 0, { success: true, token: `number-${script.sim}-${++fetched}` }),
    setCustomView: (_, tapped) => void (tap = tapped),
    cucmctAuthorizeLoginCompletion(tell) {
      script.calls.push(['operatorPage'])
      if (script.oneTap === 'agree')
        setTimeout(tell, 0, { success: true, accessToken: `access-${script.sim}` })
      else if (script.oneTap === 'cancel')
        setTimeout(tell, 0, { cancel: true })
      else if (script.oneTap === 'other')
        setTimeout(tap, 0, script.os === 'ios' ? { action: 'otherLogin' } : { viewId: 'view_short_msg' })
    },
    closeAuthController: () => void script.calls.push(['closeOperatorPage']),
  }
}

const captchaAnswers: Record<Exclude<PhoneScript['captcha'], 'crash'>, CaptchaAnswer> = {
  pass: { method: 'onSuccess', data: { result: true } },
  refuse: { method: 'onSuccess', data: { result: false } },
  break: { method: 'onError', data: { message: '验证码加载失败' } },
}

function captcha(script: PhoneScript): Captcha {
  return {
    init: () => {},
    showCaptcha(tell) {
      script.calls.push(['captcha'])
      if (script.captcha === 'crash')
        throw new Error('no captcha')
      setTimeout(tell, 0, captchaAnswers[script.captcha])
    },
  }
}

export interface PinResult { success: boolean, pin?: string }

/** The connected car's pages exist on phones only; here they are noted, and the browser asks for the PIN. */
function connectedCar(script: PhoneScript) {
  return {
    userLogout: (record: object) => void script.calls.push(['userLogout', record]),
    showPageWithOptions(page: object, tell?: (answer: PinResult) => void) {
      script.calls.push(['showPageWithOptions', page])
      // eslint-disable-next-line no-alert
      const pin = tell && (script.pin ?? window.prompt('PIN'))
      tell?.(pin ? { success: true, pin } : { success: false })
    },
  }
}

/** Nothing where such a phone would not have it. */
export function playedPlugin(name: string, script: PhoneScript): object | undefined {
  if (name === 'YD-Login' && script.sim)
    return numberLogin(script)
  if (name === 'ConnectivitySDK')
    return connectedCar(script)
  return name === 'YD-Captcha' ? captcha(script) : undefined
}
