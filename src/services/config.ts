/** The environment record that the whole app reads. Every host, id and key in it is a setting of the build (`.env`). */

const settings = import.meta.env

/**
 * Where `npm start` and the tests serve the app, the page tree (port + 1) and the back ends (port + 2).
 * The page tree knows only its own port and counts from there.
 */
function neighbour(step: number): string {
  if (typeof location === 'undefined' || !location.port)
    return `http://localhost:${5173 + step}`
  const first = Number(location.port) - (TARGET === 'h5' ? 1 : 0)
  return `${location.protocol}//${location.hostname}:${first + step}`
}

const list = (hosts = '') => hosts.split(',').map(host => host.trim()).filter(Boolean)

const baseUrl: string = settings.VITE_API_HOST || neighbour(2)
const H5URL: string = settings.VITE_SITE_HOST || neighbour(2)
const nestedH5URL: string = settings.VITE_PAGES_HOST || neighbour(1)

export const config = {
  /** Where the app itself stands when it runs in a browser. */
  appUrl: (settings.VITE_APP_HOST || neighbour(0)) as string,
  baseUrl,
  baseShopUrl: `${settings.VITE_SHOP_HOST || neighbour(2)}/api2`,
  basePrivateUrl: `${settings.VITE_PRIVATE_HOST || neighbour(2)}/apiprivate`,
  signClientId: settings.VITE_SIGN_CLIENT_ID as string,
  signSecret: settings.VITE_SIGN_SECRET as string,
  apiVersion: 'v1',
  apiVersion2: 'v2',
  payResultUrl: `${H5URL}/quro_wap/pages/pay-wating/pay-wating`,
  payNotifyUrl: `${baseUrl}/api/openapi/payCallBack/zorudu`,
  /** For payments in WeChat's mini program */
  payFrontUrl: settings.VITE_PAY_FRONT_URL as string,
  payWechatAppId: settings.VITE_PAY_WECHAT_APP_ID as string,
  /** The official account whose pages take payments in WeChat's browser */
  wechatAccountId: settings.VITE_WECHAT_ACCOUNT as string,
  payClientIp: settings.VITE_PAY_CLIENT_IP as string,
  payTestOrder: settings.VITE_PAY_TEST_ORDER as string,
  userAgreement: `${H5URL}/quro_wap/pages/agreement/user`,
  privacyPolicy: `${H5URL}/quro_wap/pages/agreement/privacy`,
  orderAgreement: `${H5URL}/quro_wap/pages/agreement/big-order`,
  smallOrderAgreement: `${H5URL}/quro_wap/pages/agreement/small-order?theme=new&from=mp&force=no`,
  wapPath: `${H5URL}/quro_wap`,
  nestedH5URL,
  H5URL,
  /** Pictures and JSON files that change without a new app. */
  fileUrl: (settings.VITE_FILE_HOST || neighbour(2)) as string,
  mapUrl: (settings.VITE_MAP_HOST || neighbour(2)) as string,
  env: 'production',
  mpOriginalId: settings.VITE_PAY_MINI_PROGRAM as string,
  carKeyMpId: settings.VITE_CAR_KEY_MINI_PROGRAM as string,
  mallMpId: settings.VITE_MALL_MINI_PROGRAM as string,
  // Of these secrets the page tree knows nothing.
  carKeySign: (settings.VEHICLE_KEY_SIGN ?? '') as string,
  unbindingPin: (settings.VEHICLE_UNBINDING_PIN ?? '') as string,
  identityKey: (settings.VEHICLE_IDENTITY_KEY ?? '') as string,
  hotline: settings.VITE_HOTLINE as string,
  manualSeries: settings.VITE_MANUAL_SERIES as string,
  apiForTencent: true,
  mapWebKey: settings.VITE_MAP_WEB_KEY as string,
  appId: settings.VITE_APP_ID as string,
  brandGroupId: settings.VITE_BRAND_GROUP_ID as string,
  clientType: 'QuroApp',
  shareUrl: `${nestedH5URL}/quro_new_h5`,
  imAppId: settings.VITE_IM_APP_ID as string,
  /** What the chat's own test page opens */
  imTestConversation: settings.VITE_IM_TEST_CONVERSATION as string,
  numberLoginId: settings.VITE_NUMBER_LOGIN_ID as string,
  captchaId: settings.VITE_CAPTCHA_ID as string,
  umengAndroidKey: settings.VITE_UMENG_ANDROID_KEY as string,
  umengIosKey: settings.VITE_UMENG_IOS_KEY as string,
  /** The web chat with the customer service */
  contactUrl: `${settings.VITE_CONTACT_HOST || neighbour(2)}/web/im/index.html#/H5chat?webAppId=${settings.VITE_CONTACT_APP}&hideHeader=1`,
  filingNumber: settings.VITE_FILING_NUMBER as string,
  /** Origins of campaign sites that may open pages of the app */
  campaignHosts: list(settings.VITE_CAMPAIGN_HOSTS || neighbour(2).replace('//', '//campaign.')),
  updateHosts: list(settings.VITE_UPDATE_HOSTS),
} as const

/** Ends of the main API's paths that are called without a session token. */
export const apiWhiteList = ['/quickLogin', '/wechatAppletLogin', '/getMnOpenIdByJscode', '/loginByMobile', '/loginByMobileQuick', '/refresh']
