/** Login with one tap: the operator knows the phone's number and asks the user whether the app may know it too. */
import type { Answer, NumberLogin, PageEvent } from '@/platform/plugins'
import { phone } from '@/platform'
import { pause } from '@/platform/pause'
import { getLoginPhoneApi } from '@/services/api/login'
import { needed, SessionEnded, within } from '@/services/clients/failure'
import { config } from '@/services/config'
import { aside, withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'
import { startLoginWith, toMobileLogin } from '../../navigation/dispatcher'
import { mobileLoginHandler } from '../log-in'
import { androidConfig, iosDarkConfig } from './operator-page'

const ATTEMPTS = 3

let plugin: NumberLogin

/** Whether the operator's page can be offered; at first only the plug-in's start will tell. */
let offered: boolean | Promise<boolean> = false

/** The operator's word for this phone's number. It serves one login, within two minutes. */
let word = { token: '', fetched: 0 }

type Outcome = 'refused' | 'back' | 'other' | 'idle' | { accessToken: string }
let settle: (outcome: Outcome) => void = () => {}

const ask = (operation: 'shouldQuickLogin' | 'getPhoneNumberCompletion') => new Promise<Answer>(done => plugin[operation](done))

function tapped({ action, viewId }: PageEvent) {
  if (action === 'goBack' || viewId === 'view_back_button')
    settle('back')
  else if (action === 'otherLogin' || viewId === 'view_short_msg')
    settle('other')
}

async function fetchWord(): Promise<boolean> {
  const { success, token = '' } = await ask('getPhoneNumberCompletion')
  word = { token: success ? token : '', fetched: Date.now() }
  if (success)
    plugin.setCustomView(phone.os() === 'ios' ? iosDarkConfig : androidConfig, tapped)
  return Boolean(success)
}

async function prepare(): Promise<boolean> {
  const registered = await new Promise<Answer>(done => plugin.registerWithBusinessID({ businessId: config.numberLoginId, loginType: 'quickLogin', timeout: 5000 }, done))
  return Boolean(registered.success && (await ask('shouldQuickLogin')).success) && fetchWord()
}

/** Shows the operator's page until the user has decided, or has forgotten it for a minute. */
async function authorise(): Promise<Outcome> {
  const idle = setTimeout(() => settle('idle'), 60_000)
  const outcome = await new Promise<Outcome>((done) => {
    settle = done
    plugin.cucmctAuthorizeLoginCompletion(({ success, accessToken }) => done(success && accessToken ? { accessToken } : 'refused'))
  })
  clearTimeout(idle)
  return outcome
}

/** Whether the user is logged in, or knows why not. False: the number could not be found out. */
async function logInWith(accessToken: string): Promise<boolean> {
  for (let attempt = 1; attempt <= ATTEMPTS; attempt++) {
    if ((attempt > 1 || Date.now() - word.fetched > 120_000) && !await fetchWord())
      break
    const proof = { token: word.token, accessToken }
    try {
      const mobile = await within(5000, needed(getLoginPhoneApi(proof)))
      await mobileLoginHandler(mobile, 'ydLogin', proof)
      return true
    }
    catch (reason) {
      if (reason instanceof SessionEnded)
        return true
      await pause(500)
    }
  }
  showToast('获取手机号失败，请重试')
  return false
}

async function run() {
  const ready = await within(3000, offered).catch(() => false)
  // Whoever has logged in or declined here before wants another way the next time.
  offered = false
  if (!ready || !(word.token || await fetchWord()))
    return toMobileLogin()

  const outcome = await aside(authorise)
  // The page's own buttons decline for this time only.
  offered = typeof outcome === 'string' && outcome !== 'refused'
  const known = typeof outcome === 'string' || await logInWith(outcome.accessToken)
  plugin.closeAuthController()
  if (outcome === 'idle')
    showToast('长时间未操作，请重新发起登录')
  else
    word.token = ''
  if (outcome === 'other' || !known)
    toMobileLogin()
}

let running = false

async function doYdLogin() {
  if (running)
    return
  running = true
  await withLoading(run()).finally(() => running = false)
}

/** Once, when the app starts: the operator needs a moment. */
export function initYdLogin(found: NumberLogin) {
  plugin = found
  offered = prepare()
  startLoginWith(doYdLogin)
}
