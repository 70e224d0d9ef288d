/** What the app asks of the phone. `device` answers on phones, `browser` in development and tests. */

export interface Position {
  longitude: number
  latitude: number
  [field: string]: unknown
}

export interface Place extends Position {
  name: string
  address: string
}

export interface ShareRecord {
  /** 0 link, 1 text, 2 picture, 5 mini program */
  type?: 0 | 1 | 2 | 5
  scene?: 'WXSceneSession' | 'WXSceneTimeline'
  href?: string
  title?: string
  summary?: string
  imageUrl?: string
}

export interface MiniProgram {
  id: string
  path: string
  /** 0 released, 2 trial */
  type?: 0 | 1 | 2
}

export interface PushMessage {
  /** The user has tapped the notification; otherwise it has just arrived. */
  tapped: boolean
  payload: Record<string, any>
}

/** What the back end has prepared for a payment in WeChat. */
export interface WechatOrder { timeStamp: string, nonceStr: string, package: string, signType: string, paySign: string }

export interface Installed {
  versionName: string
  versionCode: string
  brand: string
  /** ROM name and version on Android, the system's version on iOS. */
  system: string
}

/** Accounts on the phone that can vouch for its user. */
export type SignIn = 'weixin' | 'apple'

export type NetworkType = 'none' | 'wifi' | '2g' | '3g' | '4g' | '5g' | 'ethernet' | 'unknown'

export interface Phone {
  os: () => 'android' | 'ios'
  installed: () => Installed

  /** Where the phone is, in GCJ-02. */
  locate: () => Promise<Position>
  /** Whether the app may locate. */
  locationGrant: () => 'authorized' | 'denied' | 'not determined'
  /** Whether the system's own location service is on. */
  locationOn: () => boolean
  choosePlace: () => Promise<Place>
  openPlace: (place: Position & Partial<Place>) => void

  has: (permission: string) => boolean
  ask: (permission: string) => Promise<boolean>
  openSettings: (page: 'location' | 'app') => void

  /** Reads a QR code, and where `bars` is set any other code as well. */
  scan: (codes?: { bars?: boolean }) => Promise<string>
  call: (number: string) => void
  copy: (text: string) => Promise<void>
  share: (record: ShareRecord) => Promise<void>
  /**
   * Puts a picture into the album, be it a file, an address or a data URL, and tells the user how that went.
   * Pages of the page tree don't learn it and take it for done.
   */
  savePicture: (picture: string) => Promise<boolean>
  /** White text in the status bar, over a dark page */
  lightStatusBar: () => void
  darkStatusBar: () => void
  /** A code by which the back end knows the WeChat user. */
  wechatCode: () => Promise<string>
  /** The token by which it knows the Apple user. */
  appleToken: () => Promise<string>
  signIns: () => Promise<SignIn[]>
  /** Whether there is a WeChat that opens them */
  hasMiniPrograms: () => Promise<boolean>
  openMiniProgram: (program: MiniProgram) => Promise<void>
  /** WeChat's own payment, in its mini program. */
  wechatPay: (order: WechatOrder) => Promise<void>

  network: () => Promise<NetworkType>
  /** Tells whenever the network comes or goes; returns the way to stop listening. */
  onNetwork: (tell: (connected: boolean) => void) => () => void

  /** Tells how much of the screen the keyboard takes, in px; returns the way to stop listening. */
  onKeyboard: (tell: (height: number) => void) => () => void

  /** Keeps a file of the network on the phone and tells its path. */
  keepFile: (url: string) => Promise<string>
  /** The same for a file that the user has asked for; the path is for him to read. */
  saveFile: (url: string) => Promise<string>
  /** An address under which a kept file shows, or nothing when it is gone. */
  keptFile: (path: string) => Promise<string | undefined>
  /** Frees the place of a kept file that nothing shows any more. */
  dropFile: (path: string) => Promise<void>
  /** Shows a kept document in the system's viewer. */
  openFile: (path: string) => Promise<void>

  /** Runs a script in a web site, out of the user's sight. It is asked for when the site has answered. */
  runAt: (site: string, script: () => string) => void

  /** How much the app's cache holds, for reading. */
  cacheSize: () => Promise<string>
  clearCache: () => Promise<void>

  /** A native plug-in by its name, or nothing where there is none. */
  plugin: <T>(name: string) => T | undefined
  /** Listens for what a plug-in raises by itself. */
  onPlugin: (event: string, run: () => void) => void
  /** The id under which notices reach this phone, once the push service knows it. */
  pushId: () => string | undefined
  quit: () => void

  /** The text that started the app, a link or what another app hands back. It is handed out once. */
  takeArgument: () => string
  /** Tells the text with which the running app is opened again. */
  onReopened: (tell: (argument: string) => void) => void
  onPush: (tell: (message: PushMessage) => void) => void
  setBadge: (count: number) => void
  lockPortrait: () => void
  /** Asks for the share services ahead of the first share. */
  prepareSharing: () => void

  /** Hands an address to the system: a store's page or another app's. `refused` runs when nothing there opens it. */
  openAddress: (address: string, refused?: () => void) => void
  /** Loads a file, telling its progress in percent, and answers where it lies. */
  download: (url: string, tell: (percent: number) => void) => Promise<string>
  install: (path: string) => Promise<void>
}
