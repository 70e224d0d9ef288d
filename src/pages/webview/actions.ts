/** What the app does for the page that it shows: the action, and what answers it. */
import type { BridgeMessage, Change } from '@/platform/bridge'
import { phone } from '@/platform'
import { EVENT_KEY, TREE_KEY } from '@/platform/bridge'
import { back, jump } from '@/platform/jump'
import { logsIn } from '@/platform/presence'
import { recall, remember } from '@/platform/stored'
import { umengInvoke } from '@/services/analytics'
import { getAddressList } from '@/services/api/addresses'
import { config } from '@/services/config'
import { askCar } from '@/services/connected-car'
import { encryptData } from '@/services/encryption'
import { useAuthStore } from '@/services/login/auth'
import { handedSession } from '@/services/login/handed'
import { setLoginCommonData } from '@/services/login/log-in'
import { fieldsFor } from '@/services/login/sites'
import { dispatcher } from '@/services/navigation/dispatcher'
import { showToast } from '@/services/notices/messages'
import { getAppVersion } from '@/services/notices/updates'
import { authorizeUtils, containedApiList } from '@/services/permissions'
import { getAuthSettingLocation, getCurrentLocation } from '@/services/places/location'
import { forgetUser, setUserInfo, token, user } from '@/services/session'
import { isOutside } from '@/services/words/address'
import { same } from '@/services/words/constant'

/** The page that asks. */
export interface Asking {
  /** Of one of the app's own sites */
  own: boolean
  origin: string
  /** The app's bar is above it, and keeps clear of the phone's clock. */
  below: boolean
  change: (change: Change) => void
  /** Lets in an event of the page. */
  arrive: (text: string) => void
  /** The page can be seen. */
  there: () => void
  /** The phone's own way back goes through the page. */
  hold: (held: boolean) => void
  /** What the page has begun is reported as ended when the user leaves. */
  viewed: (event: string, properties: object) => void
}

interface Entry {
  action: string
  /** Only for pages of the app's own sites */
  own?: true
  /** Also for those of a campaign, and for no stranger's */
  known?: true
  /** The answer as the text that the page receives; nothing where it gets none. */
  run: (message: BridgeMessage, page: Asking) => string | void | Promise<string | void>
}

/** What is missing is an empty text: without an answer its page would wait for ever. */
const json = (value: unknown = '') => JSON.stringify(value)

/** The answer to something that the user may refuse. */
function attempt(result: Promise<object>) {
  return result.then(
    record => json({ ...record, success: true }),
    (reason?: Error) => json({ errMsg: reason?.message, fail: true }),
  )
}

function versionText() {
  const { versionName, versionCode } = phone.installed()
  return `${versionName}(${versionCode})`
}

/** The address that the user has chosen last on a page of the shop, be it for this page or long ago */
export function leaveAddress(change: Asking['change']) {
  const address = recall('address')
  if (address)
    change({ storage: 'sessionStorage', key: 'address', value: json(address) })
}

/** The page has loaded: it would have heard nothing before. */
function handOver(_: BridgeMessage, { own, origin, below, change }: Asking) {
  // Where nothing is in the way, bars keep as much free as the app's own.
  change({ style: '--safe-top', value: `${below ? 0 : uni.getWindowInfo().safeAreaInsets?.top || 20}px` })
  if (!own)
    return
  for (const [key, value] of Object.entries(fieldsFor(origin)))
    change({ storage: 'localStorage', key, value })
  leaveAddress(change)
}

function logIn({ from, to }: BridgeMessage) {
  if (from)
    remember('AppLoginSource', from)
  dispatcher('', to || undefined)
}

function guarded({ apiName }: BridgeMessage) {
  const call = containedApiList.find(call => call.apiName === apiName)
  if (!call)
    showToast('API调用异常')
  return call
}

function mayCall(message: BridgeMessage) {
  const call = guarded(message)
  return call && json(phone.has(call.permission))
}

function allowCall(message: BridgeMessage) {
  const call = guarded(message)
  return call && new Promise<string>(done => authorizeUtils.checkAuth(call.permission, message.title ?? call.title, () => done('success')))
}

async function savePicture({ shareData }: BridgeMessage) {
  if (shareData?.imageUrl)
    await phone.savePicture(shareData.imageUrl)
}

/** The user reads why it did not work. */
async function told(work: Promise<unknown>) {
  try {
    await work
  }
  catch (reason) {
    showToast((reason as Error).message)
  }
}

async function share({ shareData: { href = '', title, summary, scene, shareType: type, imageUrl } }: BridgeMessage) {
  await told(phone.share({ title, summary, scene, type, imageUrl, href: isOutside(href) ? href : config.shareUrl + href }))
}

async function openMiniProgram({ options }: BridgeMessage) {
  await told(phone.openMiniProgram({ id: config.mpOriginalId, ...options }))
}

function report({ eventName = '', data }: BridgeMessage, { viewed }: Asking) {
  if (!data)
    return
  const properties = { ...data, page_type: 'H5' }
  umengInvoke(eventName, properties)
  if (eventName.endsWith('view_begin'))
    viewed(eventName.replace('view_begin', 'view_end'), properties)
}

async function addresses() {
  const { id } = recall('shop_user_info') || user.value
  return json(await getAddressList({ userId: id }))
}

const actions: Entry[] = [
  { action: EVENT_KEY.WEBVIEW_LOAD_FINASH, run: handOver },
  { action: EVENT_KEY.WEBVIEW_CLEAR_APPCACHE, own: true, run: () => phone.clearCache().then(phone.cacheSize) },
  { action: EVENT_KEY.WEBVIEW_GET_APP_CACHE_SIZE, run: () => phone.cacheSize() },
  { action: EVENT_KEY.WEBVIEW_GET_APP_VERSION, run: versionText },
  { action: EVENT_KEY.WEBVIEW_LOGIN, known: true, run: logIn },
  { action: EVENT_KEY.WEBVIEW_SCAN_CODE, known: true, run: () => attempt(phone.scan({ bars: true }).then(text => ({ result: encodeURIComponent(text) }))) },
  { action: EVENT_KEY.WEBVIEW_CAN_USE_UNI_API, own: true, run: mayCall },
  { action: EVENT_KEY.WEBVIEW_USE_UNI_API, own: true, run: allowCall },
  { action: EVENT_KEY.WEBVIEW_LOGOUT, own: true, run: ({ said }) => useAuthStore().logout(said) },
  { action: EVENT_KEY.WEBVIEW_OPEN_LOCATION, run: ({ options }) => phone.openPlace(options) },
  { action: EVENT_KEY.WEBVIEW_SHARE, run: share },
  { action: EVENT_KEY.WEBVIEW_IMAGE_SAVE, run: savePicture },
  { action: EVENT_KEY.WEBVIEW_WECHAT_LOGIN, own: true, run: () => attempt(phone.wechatCode().then(code => ({ code }))) },
  { action: EVENT_KEY.WEBVIEW_SET_NAVIGATION_BAR_COLOR, run: ({ dark }) => dark ? phone.darkStatusBar() : phone.lightStatusBar() },
  { action: EVENT_KEY.WEBVIEW_CHOOSE_LOCATION, own: true, run: () => attempt(getCurrentLocation().then(phone.choosePlace)) },
  { action: EVENT_KEY.WEBVIEW_GET_CURRENT_LOCATION, own: true, run: ({ options, tip, showSetting }) => attempt(getCurrentLocation({ anew: options === false, tip, silent: showSetting === false })) },
  { action: EVENT_KEY.WEBVIEW_OPEN_WEIXIN_MINI_PROGRAM, known: true, run: openMiniProgram },
  { action: EVENT_KEY.WEBVIEW_OPEN_API_ADDRESS_LIST, own: true, run: addresses },
  { action: EVENT_KEY.WEBVIEW_OPEN_API_ADDRESS_STORE, own: true, run: () => json(recall('address')) },
  { action: EVENT_KEY.WEBVIEW_GET_ACCESS_FINE_LOCATION, own: true, run: () => getAuthSettingLocation().then(json, () => json({ fail: true })) },
  // Written before anything else runs: the jump to the tab that reads it follows at once.
  { action: EVENT_KEY.WEBVIEW_SWITCH_INDEX, own: true, run: ({ data }) => remember('pageChange', data) },
  { action: EVENT_KEY.WEBVIEW_APP_UPDATE, run: () => getAppVersion().then(() => {}) },
  { action: EVENT_KEY.WEBVIEW_TO_CONNECTIVITY, own: true, run: ({ options }) => askCar('showPageWithOptions', { pageName: 'MessageDetail', options }) },
  { action: EVENT_KEY.WEBVIEW_UMENG_INVOKE, run: report },
  { action: EVENT_KEY.WEBVIEW_H5_LOGIN, own: true, run: handedSession },
  { action: EVENT_KEY.WEBVIEW_CACHE_H5_ARTICLE_REPORT, own: true, run: ({ params, time }) => remember('CACHE_H5_ARTICLE_REPORT', { params, time }) },

  { action: TREE_KEY.JUMP, own: true, run: ({ way, url }) => jump(way, url) },
  { action: TREE_KEY.BACK, own: true, run: ({ delta }) => back(delta) },
  { action: TREE_KEY.THERE, own: true, run: (_, { there }) => there() },
  { action: TREE_KEY.HOLD, own: true, run: ({ held }, { hold }) => hold(held) },
  { action: TREE_KEY.TRACK, own: true, run: ({ name, value }) => remember(name, value) },
  { action: TREE_KEY.ENCRYPT, own: true, run: ({ value, form }) => encryptData(value, form) },
  { action: TREE_KEY.DEVICE, own: true, run: () => json(setLoginCommonData()) },
  { action: TREE_KEY.NETWORK, own: true, run: () => phone.network().catch(() => 'unknown') },
  { action: TREE_KEY.SAVE_FILE, own: true, run: ({ url }) => attempt(phone.saveFile(url).then(path => ({ path }))) },
  { action: TREE_KEY.EVENT, own: true, run: ({ text }, { arrive }) => arrive(text) },
  {
    action: TREE_KEY.USER,
    own: true,
    // Somebody else may have logged in since.
    run: ({ id, record }) => same(id, user.value.id) ? setUserInfo(record) : undefined,
  },
  {
    action: TREE_KEY.SESSION_ENDED,
    own: true,
    // A page that never got the session has lost one of its own.
    run: ({ token: ended }) => ended === token.value ? forgetUser() : undefined,
  },
  { action: TREE_KEY.LOGS_IN, own: true, run: () => json(logsIn()) },
]

/** One message event does one action: the first of the table that any of its records names. */
export function chosen(messages: BridgeMessage[]) {
  const entry = actions.find(({ action }) => messages.some(message => message.action === action))
  return entry && { entry, message: messages.find(({ action }) => action === entry.action)! }
}
