/** The phone itself, through the framework and its runtime. */
import type { MiniProgram, Phone, Place, Position, ShareRecord, SignIn } from './phone'
import { asFile, pictureKind, saveToAlbum } from './album'
import { call, copy, network, scan, sizeText } from './calls'
import { callFailure, NoWechat } from './failure'

const isIos = () => uni.getDeviceInfo().platform === 'ios'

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
  try {
    const activity: any = plus.android.runtimeMainActivity()
    plus.android.importClass(activity)
    return activity.checkSelfPermission(permission) === 0
  }
  catch {
    // Android 5 knows no such question: whoever has installed the app has allowed it everything.
    return true
  }
}

function download(url: string, tell?: (percent: number) => void) {
  return new Promise<string>((done, fail) => {
    const task = uni.downloadFile({
      url,
      success: ({ statusCode, tempFilePath }) => statusCode === 200 ? done(tempFilePath) : fail(new Error(`status ${statusCode}`)),
      fail: reason => fail(callFailure(reason)),
    })
    if (tell)
      task.onProgressUpdate(({ progress }) => tell(progress))
  })
}

async function keepFile(url: string): Promise<string> {
  const tempFilePath = await download(url)
  return new Promise((done, fail) =>
    uni.saveFile({ tempFilePath, success: ({ savedFilePath }) => done(savedFilePath), fail: reason => fail(callFailure(reason)) }))
}

const FORMER = 'temp_picture'

/** Albums keep the name, so each has one of its own. The one before is shared or saved by now, and makes way. */
async function pictureFile(dataUrl: string): Promise<string> {
  const format = pictureKind(dataUrl)
  const path = `_doc/temp_${Date.now()}.${format}`
  const former = uni.getStorageSync(FORMER)
  if (former)
    plus.io.resolveLocalFileSystemURL(former, entry => entry.remove!(), () => {})
  uni.setStorageSync(FORMER, path)
  const bitmap: any = new (plus.nativeObj as any).Bitmap(path)
  try {
    await new Promise((done, fail) => bitmap.loadBase64Data(dataUrl, done, fail))
    const { target } = await new Promise<{ target: string }>((done, fail) => bitmap.save(path, { overwrite: true, format, quality: 100 }, done, fail))
    return target
  }
  finally {
    bitmap.clear()
  }
}

/** WeChat among the services to share with. They are parts of this app, whether or not the phone has the other one. */
function weixin() {
  return new Promise<PlusShareShareService>((done, fail) => plus.share.getServices((services) => {
    const service = services.find(({ id, nativeClient }) => (id as string | undefined) === 'weixin' && nativeClient !== false)
    service ? done(service) : fail(new NoWechat())
  }, reason => fail(callFailure(reason))))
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
    uni.getLocation({ type: 'gcj02', success: position => done({ ...position }), fail: reason => fail(callFailure(reason)) })),
  locationGrant: () => uni.getAppAuthorizeSetting().locationAuthorized as 'authorized',
  locationOn,
  choosePlace: () => new Promise<Place>((done, fail) =>
    uni.chooseLocation({ success: place => done({ ...place }), fail: reason => fail(callFailure(reason)) })),
  openPlace: ({ latitude, longitude, name = '', address = '', scale }) => uni.openLocation({ latitude, longitude, name, address, scale: Number(scale) || undefined, fail: () => {} }),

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
  onKeyboard(tell) {
    const listen = ({ height }: { height: number }) => tell(height)
    uni.onKeyboardHeightChange(listen)
    return () => uni.offKeyboardHeightChange(listen)
  },
  async share({ type = 0, scene = 'WXSceneSession', href, title, summary, imageUrl: picture }: ShareRecord) {
    const imageUrl = await asFile(picture, pictureFile)
    return new Promise((done, fail) =>
      uni.share({ provider: 'weixin', type, scene, href, title, summary, imageUrl, success: () => done(), fail: reason => fail(callFailure(reason)) }))
  },
  savePicture: picture => saveToAlbum(picture, {
    pictureFile,
    download,
    keep: filePath => new Promise((done, fail) => uni.saveImageToPhotosAlbum({ filePath, success: () => done(), fail: reason => fail(callFailure(reason)) })),
  }),
  lightStatusBar: () => uni.setNavigationBarColor({ frontColor: '#ffffff', backgroundColor: '#000000', fail: () => {} }),
  darkStatusBar: () => uni.setNavigationBarColor({ frontColor: '#000000', backgroundColor: '#ffffff', fail: () => {} }),
  wechatCode: () => new Promise((done, fail) =>
    uni.login({ provider: 'weixin', onlyAuthorize: true, success: ({ code }) => done(code), fail: reason => fail(callFailure(reason)) })),
  appleToken: () => new Promise((done, fail) =>
    uni.login({ provider: 'apple', success: ({ appleInfo }: any) => done(appleInfo.identityToken), fail: reason => fail(callFailure(reason)) })),
  signIns: () => new Promise(done => uni.getProvider({
    service: 'oauth',
    success: ({ provider }) => done((provider as SignIn[]).filter(name =>
      name === 'weixin' ? plus.runtime.isApplicationExist({ pname: 'com.tencent.mm', action: 'weixin://' }) : name === 'apple' && isIos())),
    fail: () => done([]),
  })),
  hasMiniPrograms: () => weixin().then(() => true, () => false),
  openMiniProgram: async ({ id, path, type = 0 }: MiniProgram) => (await weixin()).launchMiniProgram!({ id, path, type }),
  wechatPay: order => new Promise((done, fail) =>
    uni.requestPayment({ ...order, provider: 'wxpay', orderInfo: '', success: () => done(), fail: (reason: any) => fail(callFailure(reason)) })),

  keepFile,
  saveFile: keepFile,
  keptFile: path => new Promise(done =>
    uni.getFileInfo({ filePath: path, success: () => done(path), fail: () => done(undefined) })),
  dropFile: filePath => new Promise(done => uni.removeSavedFile({ filePath, complete: () => done() })),
  openFile: filePath => new Promise((done, fail) =>
    uni.openDocument({ filePath, success: () => done(), fail: reason => fail(callFailure(reason)) })),

  runAt(site, script) {
    // Any address of the site will do, and this one is small.
    const view = plus.webview.create(`${site}/robots.txt`, `${site} ${Date.now()}`)
    const close = () => view.close('none')
    view.addEventListener('loaded', () => {
      view.evalJS(script())
      // What it runs takes a moment.
      setTimeout(close, 1000)
    })
    view.addEventListener('error', close)
  },

  cacheSize: () => new Promise(done => (plus as any).cache.calculate((bytes: number) => done(sizeText(bytes)))),
  clearCache: () => new Promise(done => (plus as any).cache.clear(done)),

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

  openAddress: (address, refused = () => {}) => plus.runtime.openURL(address, refused),
  download,
  install: path => new Promise((done, fail) => plus.runtime.install(path, { force: false }, () => done(), reason => fail(callFailure(reason)))),
}
