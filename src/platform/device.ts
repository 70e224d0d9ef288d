/** The phone itself, through the framework and its runtime. */
import type { MiniProgram, Phone, Place, Position, ShareRecord, SignIn } from './phone'
import { call, copy, network, scan } from './calls'

const isIos = () => uni.getDeviceInfo().platform === 'ios'
const failure = (reason: { errMsg?: string, message?: string }) => new Error(reason?.errMsg ?? reason?.message ?? 'failed')

/** What a push carries, which some services hand over as text. */
function recordOf(payload: unknown): Record<string, any> {
  try {
    return (typeof payload === 'string' ? JSON.parse(payload) : payload) ?? {}
  }
  catch {
    return {}
  }
}

/** Android's settings, or this app's page of the iPhone's. */
function openSettings(page: 'location' | 'app') {
  if (isIos()) {
    plus.runtime.openURL('app-settings://')
    return
  }
  const activity: any = plus.android.runtimeMainActivity()
  const Intent: any = plus.android.importClass('android.content.Intent')
  const Settings: any = plus.android.importClass('android.provider.Settings')
  if (page === 'location') {
    activity.startActivity(new Intent(Settings.ACTION_LOCATION_SOURCE_SETTINGS))
    return
  }
  const Uri: any = plus.android.importClass('android.net.Uri')
  const intent = new Intent()
  intent.setAction(Settings.ACTION_APPLICATION_DETAILS_SETTINGS)
  intent.setData(Uri.fromParts('package', activity.getPackageName(), null))
  activity.startActivity(intent)
}

function locationOn(): boolean {
  if (isIos())
    return true
  const activity: any = plus.android.runtimeMainActivity()
  const manager: any = activity.getSystemService('location')
  plus.android.importClass(manager)
  return manager.isProviderEnabled('gps')
}

function has(permission: string): boolean {
  if (isIos())
    return true
  const activity: any = plus.android.runtimeMainActivity()
  plus.android.importClass(activity)
  return activity.checkSelfPermission(permission) === 0
}

export const device: Phone = {
  os: () => isIos() ? 'ios' : 'android',
  installed() {
    const app = uni.getAppBaseInfo()
    const phone = uni.getDeviceInfo() as UniApp.GetDeviceInfoResult & { romName?: string, romVersion?: string }
    return {
      versionName: app.appVersion ?? '',
      versionCode: String(app.appVersionCode ?? ''),
      brand: phone.deviceBrand ?? '',
      system: isIos() ? phone.system ?? '' : `${phone.romName ?? ''}${phone.romVersion ?? ''}`,
    }
  },

  locate: () => new Promise<Position>((done, fail) =>
    uni.getLocation({ type: 'gcj02', success: position => done({ ...position }), fail: reason => fail(failure(reason)) })),
  locationGrant: () => uni.getAppAuthorizeSetting().locationAuthorized as 'authorized',
  locationOn,
  choosePlace: () => new Promise<Place>((done, fail) =>
    uni.chooseLocation({ success: place => done({ ...place }), fail: reason => fail(failure(reason)) })),
  openPlace: ({ latitude, longitude, name, address }) => uni.openLocation({ latitude, longitude, name, address, fail: () => {} }),

  has,
  ask: permission => new Promise(done => plus.android.requestPermissions(
    [permission],
    ({ granted }: { granted: string[] }) => done(granted.includes(permission)),
    () => done(false),
  )),
  openSettings,

  scan,
  call,
  copy,
  network,
  onNetwork(tell) {
    const listen = ({ isConnected }: { isConnected: boolean }) => tell(isConnected)
    uni.onNetworkStatusChange(listen)
    return () => uni.offNetworkStatusChange(listen)
  },
  share: ({ type = 0, scene = 'WXSceneSession', href, title, summary, imageUrl }: ShareRecord) => new Promise((done, fail) =>
    uni.share({ provider: 'weixin', type, scene, href, title, summary, imageUrl, success: () => done(), fail: reason => fail(failure(reason)) })),
  savePicture: filePath => new Promise((done, fail) =>
    uni.saveImageToPhotosAlbum({ filePath, success: () => done(), fail: reason => fail(failure(reason)) })),
  wechatCode: () => new Promise((done, fail) =>
    uni.login({ provider: 'weixin', onlyAuthorize: true, success: ({ code }) => done(code), fail: reason => fail(failure(reason)) })),
  appleToken: () => new Promise((done, fail) =>
    uni.login({ provider: 'apple', success: ({ appleInfo }: any) => done(appleInfo.identityToken), fail: reason => fail(failure(reason)) })),
  signIns: () => new Promise(done => uni.getProvider({
    service: 'oauth',
    success: ({ provider }) => done((provider as SignIn[]).filter(name =>
      name === 'weixin' ? plus.runtime.isApplicationExist({ pname: 'com.tencent.mm', action: 'weixin://' }) : name === 'apple' && isIos())),
    fail: () => done([]),
  })),
  openMiniProgram: ({ id, path, type = 0 }: MiniProgram) => new Promise((done, fail) =>
    plus.share.getServices((services) => {
      const weixin = services.find(service => (service.id as string | undefined) === 'weixin')
      if (!weixin)
        return fail(new Error('WeChat is not installed'))
      weixin.launchMiniProgram!({ id, path, type })
      done()
    }, reason => fail(failure(reason)))),
  wechatPay: order => new Promise((done, fail) =>
    uni.requestPayment({ ...order, provider: 'wxpay', orderInfo: '', success: () => done(), fail: (reason: any) => fail(failure(reason)) })),

  keepFile: url => new Promise((done, fail) =>
    uni.downloadFile({
      url,
      success: ({ statusCode, tempFilePath }) => statusCode === 200
        ? uni.saveFile({ tempFilePath, success: ({ savedFilePath }) => done(savedFilePath), fail: reason => fail(failure(reason)) })
        : fail(new Error(`status ${statusCode}`)),
      fail: reason => fail(failure(reason)),
    })),
  keptFile: path => new Promise(done =>
    uni.getFileInfo({ filePath: path, success: () => done(path), fail: () => done(undefined) })),

  plugin: name => uni.requireNativePlugin(name) ?? undefined,
  onPlugin: (event, run) => (plus as any).globalEvent.addEventListener(event, run),
  pushId() {
    const id = plus.push.getClientInfo()?.clientid
    // Android writes it out while there is none.
    return id === 'null' ? undefined : id
  },
  quit: () => isIos() ? (plus.ios as any).import('UIApplication').sharedApplication().performSelector('exit') : plus.runtime.quit(),

  takeArgument() {
    const argument = plus.runtime.arguments ?? ''
    plus.runtime.arguments = ''
    return argument
  },
  onReopened: tell => (plus as any).globalEvent.addEventListener('newintent', () => tell(plus.runtime.arguments ?? '')),
  onPush: tell => uni.onPushMessage(({ type, data }) => tell({ tapped: type === 'click', payload: recordOf((data as { payload?: unknown }).payload) })),
  setBadge: count => plus.runtime.setBadgeNumber(count),
  lockPortrait: () => plus.screen.lockOrientation('portrait-primary'),
  prepareSharing: () => uni.getProvider({ service: 'share', fail: () => {} }),

  openAddress: address => plus.runtime.openURL(address, () => {}),
  download: (url, tell) => new Promise((done, fail) => uni.downloadFile({
    url,
    success: ({ statusCode, tempFilePath }) => statusCode === 200 ? done(tempFilePath) : fail(new Error(`status ${statusCode}`)),
    fail: reason => fail(failure(reason)),
  }).onProgressUpdate(({ progress }) => tell(progress))),
  install: path => new Promise((done, fail) => plus.runtime.install(path, { force: false }, () => done(), reason => fail(failure(reason)))),
}
