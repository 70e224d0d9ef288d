import { insideHost } from '@/platform'
import { EVENT_KEY } from '@/platform/bridge'
import { isAlone, tellApp } from '@/platform/hosted'
import { jump } from '@/platform/jump'
import { stillThere } from '@/platform/presence'
import { isTab } from '@/platform/routes'
import { remember } from '@/platform/stored'
import { inBackground } from '../clients/failure'
import { openApp } from '../notices/open-app'
import { currentAddress } from './current'

const TARGET_KEY = 'LOGIN_REDIRECT_INFO'
const VALID_DURATION = 600_000

export const setLoginRedirectInfo = (targetUrl: string) => uni.setStorageSync(TARGET_KEY, { targetUrl, timestamp: Date.now() })
export const clearLoginRedirectInfo = () => uni.removeStorageSync(TARGET_KEY)

/** The page that the user wanted when he was asked to log in, unless that was too long ago. */
export function getAndClearLoginRedirectInfo(): string | undefined {
  const wish: { targetUrl: string, timestamp: number } | '' = uni.getStorageSync(TARGET_KEY)
  clearLoginRedirectInfo()
  return wish && Date.now() - wish.timestamp < VALID_DURATION ? wish.targetUrl : undefined
}

export const toMobileLogin = () => jump('navigateTo', '/pages/login/login')

let start = toMobileLogin

/** A phone that can do better than the login page says so once it knows. */
export const startLoginWith = (better: () => void) => start = better

/** Whoever logs in on his way goes on where he was. */
function here() {
  const path = currentAddress()
  return isTab(path) || /^\/pages\/(?:login|startup)\//.test(path) ? '' : path
}

/** The app's one entry to the login, with what it is for and the page that the user wants next. */
export function dispatcher(source = '', redirect = here()) {
  if (!stillThere())
    return
  if (insideHost)
    return isAlone() ? inBackground(openApp) : tellApp(EVENT_KEY.WEBVIEW_LOGIN, { from: source, to: redirect })
  if (source)
    remember('AppLoginSource', source)
  if (redirect)
    setLoginRedirectInfo(redirect)
  else
    clearLoginRedirectInfo()
  start()
}
