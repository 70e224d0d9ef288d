/** The page's side of the web view: what a page of the page tree asks of the app around it. */
import type { BridgeMessage } from './bridge'
import type { Installed, NetworkType, Phone, Position } from './phone'
// It acts as soon as it is loaded, so no other target may have it.
// #ifdef H5
// #ifndef APP-WEB
import webUni from '@dcloudio/uni-webview-js'
// #endif
// #endif
import { EVENT_KEY, TREE_KEY } from './bridge'
import { call, copy, onNetwork, saveFile, webNetwork } from './calls'
import { callFailure, NoApp, Refused } from './failure'

export const onPhone = () => /Html5Plus|uni-app/i.test(navigator.userAgent)

/** On phones the web view takes messages a moment after the page has begun, and loses earlier ones. */
function ready() {
  return new Promise<void>((done) => {
    if (!onPhone() || 'plus' in window)
      done()
    else
      document.addEventListener('UniAppJSBridgeReady', () => done(), { once: true })
  })
}

/** Shared pages open in any browser, where no app is around them. */
export const isAlone = () => !onPhone() && window.parent === window

function needApp() {
  if (isAlone())
    throw new NoApp()
}

let opened: Promise<void> | undefined

export function tellApp(action: string, fields: Omit<BridgeMessage, 'action'> = {}) {
  opened ??= ready()
  // A frame refuses what a page holds reactive: it crosses as plain values.
  opened.then(() => webUni.webView.postMessage({ data: JSON.parse(JSON.stringify({ action, ...fields })) }))
}

let asked = 0

/** The app's answer as the text that it sent; where it has none to give, the promise stays open. */
export async function askApp(action: string, fields: Omit<BridgeMessage, 'action' | 'eventName'> = {}) {
  needApp()
  const eventName = `${action}-${Date.now()}-${++asked}`
  return new Promise<string>((done) => {
    uni.$once(eventName, done)
    tellApp(action, { ...fields, eventName })
  })
}

/** The record of something that the user may have refused. Whatever else went wrong, the app has told him. */
async function attempt<T>(action: string, fields = {}): Promise<T> {
  const { success, ...record } = JSON.parse(await askApp(action, fields))
  if (success)
    return record
  const reason = callFailure(record)
  throw reason instanceof Refused ? reason : new Refused(reason.message)
}

/** Where the user is, as the app knows it: with the address, and with the user's consent */
export const askPlace = ({ anew, tip, silent }: { anew?: boolean, tip?: string, silent?: boolean }) => attempt<Position>(EVENT_KEY.WEBVIEW_GET_CURRENT_LOCATION, { options: !anew, tip, showSetting: !silent })

const installed: Installed = { versionName: '', versionCode: '', brand: '', system: '' }

/** Once, before the first page: pages want to know at once which app shows them, and what the phone's shape takes from them. */
export async function meetApp() {
  tellApp(EVENT_KEY.WEBVIEW_LOAD_FINASH)
  const [versionName, versionCode] = (await askApp(EVENT_KEY.WEBVIEW_GET_APP_VERSION)).split(/[()]/)
  Object.assign(installed, { versionName, versionCode })
}

/** What is missing here pages of the page tree don't ask for: start, login and payment happen in the app. */
export const hosted: Partial<Phone> = {
  os: () => /iPhone|iPad/.test(navigator.userAgent) ? 'ios' : 'android',
  installed: () => installed,

  choosePlace: () => attempt(EVENT_KEY.WEBVIEW_CHOOSE_LOCATION),
  openPlace: options => tellApp(EVENT_KEY.WEBVIEW_OPEN_LOCATION, { options }),

  has: () => true,

  async scan() {
    const { result } = await attempt<{ result: string }>(EVENT_KEY.WEBVIEW_SCAN_CODE)
    return decodeURIComponent(result)
  },
  call,
  openAddress: address => location.href = address,
  copy,
  network: async () => isAlone() ? await webNetwork() : await askApp(TREE_KEY.NETWORK) as NetworkType,
  onNetwork,
  onKeyboard(tell) {
    const listen = (height: string) => tell(Number(height))
    uni.$on('keyboardChange', listen)
    return () => uni.$off('keyboardChange', listen)
  },
  // What becomes of these the app tells the user.
  async share(record) {
    needApp()
    tellApp(EVENT_KEY.WEBVIEW_SHARE, { shareData: { ...record, shareType: record.type } })
  },
  async savePicture(imageUrl) {
    needApp()
    tellApp(EVENT_KEY.WEBVIEW_IMAGE_SAVE, { shareData: { imageUrl } })
    return true
  },
  async openMiniProgram(options) {
    needApp()
    tellApp(EVENT_KEY.WEBVIEW_OPEN_WEIXIN_MINI_PROGRAM, { options })
  },
  // A phone's web view has no downloads.
  saveFile: async url => onPhone() ? (await attempt<{ path: string }>(TREE_KEY.SAVE_FILE, { url })).path : saveFile(url),
  lightStatusBar: () => tellApp(EVENT_KEY.WEBVIEW_SET_NAVIGATION_BAR_COLOR),
  darkStatusBar: () => tellApp(EVENT_KEY.WEBVIEW_SET_NAVIGATION_BAR_COLOR, { dark: true }),
  wechatCode: async () => (await attempt<{ code: string }>(EVENT_KEY.WEBVIEW_WECHAT_LOGIN)).code,

  cacheSize: () => askApp(EVENT_KEY.WEBVIEW_GET_APP_CACHE_SIZE),
  clearCache: async () => void await askApp(EVENT_KEY.WEBVIEW_CLEAR_APPCACHE),

  plugin: <T>(name: string) => name === 'ConnectivitySDK'
    ? { showPageWithOptions: ({ options }: { options?: unknown }) => tellApp(EVENT_KEY.WEBVIEW_TO_CONNECTIVITY, { options }) } as T
    : undefined,
}
