/**
 * A phone played by the browser, for development and tests. What a real one would find or do is scripted in
 * `window.quroPhone`, e.g. `quroPhone.position = 'refused'`; what pages asked of it is listed in `quroPhone.calls`.
 * What comes from outside is sent to the window: `dispatchEvent(new CustomEvent('push', { detail: { tapped: true, payload } }))`,
 * `'reopened'` with a link as its detail, or `'keyboard'` with its height.
 */
import type { NetworkType, Phone, Place, Position, SignIn } from './phone'
import { asFile, pictureKind, saveToAlbum } from './album'
import { copy, onNetwork, saveFile, sizeText, webNetwork } from './calls'
import { NoWechat, Refused } from './failure'
import { pause } from './pause'
import { askToPay, leaveToPay } from './played-payments'
import { playedPlugin } from './plugins'

export interface PhoneScript {
  os: 'android' | 'ios'
  system?: string
  /** Where the phone is; 'refused' as soon as the user has refused to tell, 'slow' never answers. */
  position: Position | 'refused' | 'slow'
  locationOn: boolean
  /** Permissions held, and whether the user grants one that is asked for. */
  permissions: string[]
  grants: boolean
  scan?: string
  /** What the user chooses on the map */
  place?: Place | 'refused'
  /** What the user types where the connected car asks for its PIN */
  pin?: string
  network?: NetworkType
  /** The number that the operator knows; without one there is no login with one tap. */
  sim?: string
  /** What the user does on the operator's page */
  oneTap: 'agree' | 'cancel' | 'other' | 'nothing'
  captcha: 'pass' | 'refuse' | 'break' | 'crash'
  signIns: SignIn[]
  pushId?: string
  /** Who is logged into the chat */
  chatUser?: string
  plugins: Record<string, any>
  /** What the app is started with */
  argument: string
  /** The number on the app's icon */
  badge?: number
  /** The user does not sign in there, or has no WeChat at all. */
  wechat?: 'refused' | 'missing'
  /** Where a download or an installation ends; without a browser no address opens. */
  broken?: 'download' | 'package' | 'browser'
  calls: [name: string, ...details: unknown[]][]
  /** The user takes the phone's own way back, a key or a gesture. */
  back: () => void
}

const shanghai: Place = { longitude: 121.473701, latitude: 31.230416, name: '人民广场', address: '上海市黄浦区人民大道' }

const scripted = (globalThis as { quroPhone?: Partial<PhoneScript> }).quroPhone
export const script: PhoneScript = Object.assign({
  os: 'ios',
  position: { longitude: shanghai.longitude, latitude: shanghai.latitude },
  locationOn: true,
  permissions: [],
  grants: true,
  oneTap: 'agree',
  captcha: 'pass',
  signIns: ['weixin', 'apple'],
  plugins: {},
  argument: '',
  calls: [],
  back: () => void uni.navigateBack({ from: 'backbutton', success() {}, fail() {} } as UniApp.NavigateBackOptions),
} satisfies PhoneScript, scripted)
Object.assign(globalThis, { quroPhone: script })

const note = (name: string, ...details: unknown[]) => void script.calls.push([name, ...details])
const hear = <T>(event: string, tell: (detail: T) => void) => window.addEventListener(event, ({ detail }: any) => tell(detail))
const files = () => caches.open('kept-files')

async function load(url: string): Promise<Response> {
  const answer = await fetch(url)
  if (!answer.ok)
    throw new Error(`status ${answer.status}`)
  return answer
}

const download = async (url: string) => URL.createObjectURL(await (await load(url)).blob())

async function pictureFile(dataUrl: string): Promise<string> {
  if (pictureKind(dataUrl) === 'png')
    return download(dataUrl)
  const picture = await createImageBitmap(await (await load(dataUrl)).blob())
  const canvas = Object.assign(document.createElement('canvas'), { width: picture.width, height: picture.height })
  canvas.getContext('2d')!.drawImage(picture, 0, 0)
  return new Promise(done => canvas.toBlob(file => done(URL.createObjectURL(file!)), 'image/jpeg', 1))
}

export const browser: Phone = {
  os: () => script.os,
  installed: () => ({ versionName: '2.0.0', versionCode: '2720', brand: 'browser', system: script.system ?? navigator.platform }),

  locate: () => new Promise((done, fail) => {
    note('locate')
    if (script.position === 'refused')
      fail(new Refused('getLocation:fail auth deny'))
    else if (script.position !== 'slow')
      done({ accuracy: 30, ...script.position })
  }),
  locationGrant: () => script.position === 'refused' ? 'denied' : 'authorized',
  locationOn: () => script.locationOn,
  async choosePlace() {
    if (script.place === 'refused')
      throw new Refused('chooseLocation:fail cancel')
    return script.place ?? shanghai
  },
  openPlace: place => note('openPlace', place),

  has: permission => script.os === 'ios' || script.permissions.includes(permission),
  async ask(permission) {
    note('ask', permission)
    if (script.grants)
      script.permissions.push(permission)
    return script.grants
  },
  openSettings: page => note('openSettings', page),

  // A browser cannot scan, but the call runs through its interceptors before it says so.
  scan: () => new Promise((done, fail) => uni.scanCode({
    fail: ({ errMsg }: { errMsg: string }) => {
      // eslint-disable-next-line no-alert
      const found = errMsg.includes('not supported') ? script.scan ?? window.prompt('扫码内容') : undefined
      return found ? done(found) : fail(new Refused('scanCode:fail cancel'))
    },
  })),
  call: phoneNumber => uni.makePhoneCall({ phoneNumber, success: () => note('call', phoneNumber), fail: () => {} }),
  copy,
  network: async () => script.network ?? await webNetwork(),
  onNetwork,
  onKeyboard(tell) {
    const listen = ({ detail }: any) => tell(detail)
    window.addEventListener('keyboard', listen)
    return () => window.removeEventListener('keyboard', listen)
  },
  share: async record => note('share', { ...record, imageUrl: await asFile(record.imageUrl, pictureFile) }),
  savePicture: picture => saveToAlbum(picture, {
    pictureFile,
    download,
    async keep(path) {
      note('savePicture', path)
      Object.assign(document.createElement('a'), { href: path, download: '' }).click()
    },
  }),
  lightStatusBar: () => note('lightStatusBar'),
  darkStatusBar: () => note('darkStatusBar'),
  wechatCode: async () => script.wechat === 'refused' ? Promise.reject(new Refused('login:fail cancel')) : 'wechat-code',
  appleToken: async () => 'apple-token',
  signIns: async () => script.signIns,
  hasMiniPrograms: async () => script.wechat !== 'missing',
  async openMiniProgram(program) {
    if (script.wechat === 'missing')
      throw new NoWechat()
    note('openMiniProgram', program)
    if (program.path.startsWith('pages/sub/order/pay'))
      leaveToPay(`/${program.path}`)
  },
  async wechatPay(order) {
    note('wechatPay', order)
    if (!await askToPay())
      throw new Refused('requestPayment:fail cancel')
  },

  async keepFile(url) {
    await (await files()).put(url, await load(url))
    return url
  },
  saveFile,
  async keptFile(path) {
    const file = await (await files()).match(path)
    return file && URL.createObjectURL(await file.blob())
  },
  dropFile: async path => void await (await files()).delete(path),
  openFile: async path => note('openFile', path),

  // It reaches no site in a frame.
  runAt: (_, script) => void script(),

  async cacheSize() {
    const kept = await (await files()).matchAll()
    const sizes = await Promise.all(kept.map(async file => (await file.blob()).size))
    return sizeText(sizes.reduce((sum, size) => sum + size, 0))
  },
  clearCache: async () => void await caches.delete('kept-files'),

  plugin: name => script.plugins[name] ?? playedPlugin(name, script),
  onPlugin: (event, run) => window.addEventListener(event, run),
  pushId: () => script.pushId,
  quit: () => note('quit'),

  takeArgument() {
    const { argument } = script
    script.argument = ''
    return argument
  },
  onReopened: tell => hear('reopened', tell),
  onPush: tell => hear('push', tell),
  setBadge: count => void (script.badge = count),
  lockPortrait: () => {},
  prepareSharing: () => {},

  openAddress(address, refused) {
    note('openAddress', address)
    if (script.broken === 'browser')
      refused?.()
    else if (address.includes('/alipay?'))
      leaveToPay(address)
  },
  async download(url, tell) {
    note('download', url)
    for (let percent = 0; percent <= 100; percent += 10) {
      tell(percent)
      await pause(100)
      if (script.broken === 'download' && percent > 30)
        throw new Error('status 404')
    }
    return url
  },
  async install(path) {
    note('install', path)
    if (script.broken === 'package')
      throw new Error('not a package')
  },
}
