/** What a page in the app's web view and the app around it say to each other. */

/** What pages ask for. The app looks for them in this order, and one message event does one action. */
export const EVENT_KEY = {
  WEBVIEW_LOAD_FINASH: 'webviewLoadFinash',
  WEBVIEW_CLEAR_APPCACHE: 'webviewClearAppCache',
  WEBVIEW_GET_APP_CACHE_SIZE: 'webviewGetAppCacheSize',
  WEBVIEW_GET_APP_VERSION: 'webviewGetAppVersion',
  WEBVIEW_LOGIN: 'webViewLogin',
  WEBVIEW_SCAN_CODE: 'webviewScanCode',
  WEBVIEW_CAN_USE_UNI_API: 'webviewCanUseUniApi',
  WEBVIEW_USE_UNI_API: 'webviewUseUniApi',
  WEBVIEW_LOGOUT: 'webviewLogout',
  WEBVIEW_OPEN_LOCATION: 'webviewOpenLocation',
  WEBVIEW_SHARE: 'webviewShare',
  WEBVIEW_IMAGE_SAVE: 'webviewImageSave',
  WEBVIEW_WECHAT_LOGIN: 'webviewWechatLogin',
  WEBVIEW_SET_NAVIGATION_BAR_COLOR: 'webviewSetNavigationBarColor',
  WEBVIEW_CHOOSE_LOCATION: 'webviewChooseLocation',
  WEBVIEW_GET_CURRENT_LOCATION: 'webviewGetCurrentLocation',
  WEBVIEW_OPEN_WEIXIN_MINI_PROGRAM: 'webviewOpenWeixinMiniProgram',
  WEBVIEW_OPEN_API_ADDRESS_LIST: 'webviewOpenApiAddressList',
  WEBVIEW_OPEN_API_ADDRESS_STORE: 'webviewOpenAddressStore',
  WEBVIEW_GET_ACCESS_FINE_LOCATION: 'webviewGetAppAccessFineLocation',
  WEBVIEW_SWITCH_INDEX: 'webviewSwitchIndex',
  WEBVIEW_APP_UPDATE: 'webviewAppUpdate',
  WEBVIEW_TO_CONNECTIVITY: 'webviewToConnectivity',
  WEBVIEW_UMENG_INVOKE: 'webviewUmengInvoke',
  WEBVIEW_H5_LOGIN: 'webviewH5Login',
  WEBVIEW_CACHE_H5_ARTICLE_REPORT: 'webviewCacheH5ArticleReport',
} as const

/** What only this app's own pages ask for. Jumps are among it: the web view's own calls would encode the address once more. */
export const TREE_KEY = {
  JUMP: 'treeJump',
  BACK: 'treeBack',
  SESSION_ENDED: 'treeSessionEnded',
  /** The app's word to the page: somebody has logged in or out. */
  SESSION: 'treeSession',
  /** Whether a login stands open above the page */
  LOGS_IN: 'treeLogsIn',
  /** The user's record has changed. */
  USER: 'treeUser',
  ENCRYPT: 'treeEncrypt',
  /** What a login tells of the phone */
  DEVICE: 'treeDevice',
  /** The kind of network: iPhones tell it the app alone. */
  NETWORK: 'treeNetwork',
  /** A file of the network is to stay on the phone. */
  SAVE_FILE: 'treeSaveFile',
  /** Either side passes on an event that pages of the other one may wait for. */
  EVENT: 'treeEvent',
  /** The wanted page is drawn. */
  THERE: 'treeThere',
  /** Where what opens next was found, for the analytics */
  TRACK: 'treeTrack',
  /** The app's word to the page: it is seen again. */
  SHOW: 'treeShow',
  /** It is not seen any more, be it for another app … */
  HIDE: 'treeHide',
  /** … or since its user has gone on to a page of the app, which covers it. */
  COVER: 'treeCover',
  /** The page wants to be asked before the phone's own way back leaves it … */
  HOLD: 'treeHold',
  /** … and this is how the app asks. */
  LEAVE: 'treeLeave',
  /** The app's word to the page: its user comes back for another one, which may lie below it. */
  LEAD: 'treeLead',
} as const

/** Events by which pages reach each other wherever they stand. */
const sharedEvents = ['address', 'agreeProtocol', 'agreementConfirm', 'authorBlocked', 'blackDismiss', 'clubChange', 'clubInside', 'dealerChange', 'detailChange', 'followChange', 'pick', 'refreshActivity', 'refreshCarStoreOrder', 'refreshMedalList', 'refreshMyPublish', 'reservationCancelled', 'vehicleCollected']

/** Passes them on to the other side, and lets in what comes from there. */
export function relayEvents(pass: (text: string) => void) {
  let arriving = false
  const listeners = sharedEvents.map((name) => {
    const listener = (payload: unknown) => arriving || pass(JSON.stringify({ name, payload }))
    uni.$on(name, listener)
    return () => uni.$off(name, listener)
  })
  return {
    arrive(text: string) {
      const { name, payload } = JSON.parse(text)
      arriving = true
      uni.$emit(name, payload)
      arriving = false
    },
    stop: () => listeners.forEach(off => off()),
  }
}

export interface BridgeMessage {
  action: string
  /** The event under which the page waits for the answer */
  eventName?: string
  [field: string]: any
}

/** What the app changes in a page that it shows. */
export type Change
  = | { event: string, payload: string }
    | { storage: 'localStorage' | 'sessionStorage', key: string, value: string }
    | { style: string, value: string }
