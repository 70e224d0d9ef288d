import { insideHost } from '@/platform'
import { EVENT_KEY } from '@/platform/bridge'
import { tellApp } from '@/platform/host'
import { jump } from '@/platform/jump'

/** The app's one entry to the login, with what it is for and the page that the user wants next. */
export function dispatcher(source = '', redirect = '') {
  if (insideHost)
    return tellApp(EVENT_KEY.WEBVIEW_LOGIN, { from: source, to: redirect })
  if (source)
    uni.setStorageSync('AppLoginSource', source)
  jump('navigateTo', '/pages/login/login')
}
