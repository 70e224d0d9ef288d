/** The phone's own functions, as far as they must answer. Every other call is taken, and does nothing. */
import { Buffer } from 'node:buffer'
import { readFileSync } from 'node:fs'
import { runInNewContext } from 'node:vm'
import { stored } from '../lib/browser.mjs'
import { phoneFiles } from './files.mjs'
import { listeners } from './listeners.mjs'
import { phoneStorage } from './storage.mjs'
import { LOCATION } from './user.mjs'

function nothing() {}
/**
 * Turns an object into one that takes every call: a key it lacks gives a function that returns
 * undefined. `then` has to stay missing, or an await on such an object would call it and wait
 * forever; with `toJSON`, JSON.stringify would get undefined. Writes reach `known` itself, so
 * `plus.runtime.arguments` can change while the app runs.
 */
function module(known = {}) {
  return new Proxy(known, {
    get: (target, key) => key in target || typeof key === 'symbol' || key === 'then' || key === 'toJSON' ? target[key] : nothing,
  })
}

/** `leave` hears what the app opens outside of itself, `has` tells which other apps there are, `user` holds the phone. */
export function nativeModules({ system, www, views, events, storage, argument, has, user, leave }) {
  const ios = system.name === 'iOS'
  const said = []
  // Answers after the call has returned, as a native function does; a callback left out is
  // skipped.
  const soon = (tell, ...answer) => void (tell && setTimeout(tell, 5, ...answer))
  // The app's storage works on this same map, so the caller reads from it what a later start would
  // find.
  const memory = new Map(Object.entries(storage).map(([name, value]) => [name, stored(value)]))
  // `bottom` is only what the app has not left free already: on an iPhone 34 - 34 = 0, or 34 - 0 =
  // 34 where the manifest's offset is "none". `deviceBottom` stays 34 in both cases.
  const insets = { left: 0, right: 0, top: system.top, bottom: system.bottom - system.strip, deviceTop: system.top, deviceBottom: system.bottom }
  const size = { resolutionWidth: system.width, resolutionHeight: system.height }

  let running = 0
  // Counts requests and uploads under way; `settled` waits until none is left. The work has to
  // catch its own failures, since the count goes down only after it has resolved.
  async function during(work) {
    running++
    await work()
    running--
  }

  const { placeOf, album, nativeObj, gallery, camera, uploader, ...files } = phoneFiles({ system, www, module, soon, may: user.may, during })

  /** Within its address, since a page in a browser gives away nothing drawn with a picture from elsewhere. */
  async function getImageInfo({ src, success, fail }) {
    try {
      const bytes = src.startsWith('file:') ? readFileSync(placeOf(src)) : Buffer.from(await (await fetch(src)).arrayBuffer())
      // SVG is known by its tag and needs its own type; any other picture goes as PNG, since the
      // browser tells pixel formats apart by their bytes.
      const path = `data:image/${bytes.includes('<svg') ? 'svg+xml' : 'png'};base64,${bytes.toString('base64')}`
      // Node.js has no decoder for pictures, so the first page of the browser measures it. A
      // broken one rejects in `decode` and ends in `fail`.
      const size = await views.context.pages()[0].evaluate(async (path) => {
        const picture = Object.assign(new Image(), { src: path })
        await picture.decode()
        return { width: picture.naturalWidth, height: picture.naturalHeight }
      }, path)
      success({ path, ...size })
    }
    catch ({ message }) {
      fail({ message })
    }
  }

  /** The app waits while a web view measures its texts, which Node.js cannot: letters count as half as wide as high, signs as square. */
  const measured = {
    getURL: () => 'www/__uniappview.html',
    evalJSSync(code) {
      // The script sets `font` on this object before it measures. At 16px, two letters and one
      // Chinese sign are 16 * (0.5 + 0.5 + 1) = 32 wide. Spreading the text counts an emoji of two
      // code units once.
      const context = { measureText: text => ({ width: Number.parseFloat(/[\d.]+px/.exec(context.font)[0]) * [...text].reduce((sum, sign) => sum + (sign < '\u2E80' ? 0.5 : 1), 0) }) }
      return runInNewContext(code, { document: { createElement: () => ({ getContext: () => context }) } })
    },
  }

  /** The scanner, and the map to choose a place on, which nobody does here: it closes again. */
  function ownPage(id, { uniNView: { path } }, { extras: { data } }) {
    const page = {
      ...listeners(),
      id,
      async show() {
        const result = await user.ask(path, data)
        // A string is the chosen result and reaches the app as a message from this page's id. Any
        // other answer only tells those who listen for "close".
        if (typeof result === 'string')
          events.raise('plusMessage', { data: { __message: { __page: id, data: { event: 'marked', detail: { result } } } } })
        else
          page.close()
      },
      close: () => page.raise('close'),
    }
    return page
  }

  /** The colour of time and battery: "light" is white. */
  let statusBar = 'dark'

  /** Android 5 knows no permissions that anybody could ask about. */
  const checkSelfPermission = Number.parseInt(system.version) < 6 ? undefined : permission => user.has(permission) ? 0 : -1
  // Below version 6 the key exists with the value undefined, so `module` returns undefined instead
  // of its empty function, and the app can see that the call is missing.
  const activity = module({ checkSelfPermission, getSystemService: () => module({ isProviderEnabled: () => true }) })
  const known = {
    os: { name: system.name, version: system.version, language: 'zh-CN' },
    runtime: module({ arguments: argument, innerVersion: '1.9.9', isApplicationExist: () => has.wechat, openURL: address => leave(address) }),
    webview: module({
      // Without an address it is one of the phone's own pages. Otherwise the extras are put on the
      // view itself, where the app finds them again.
      create: (url, id, style, more) => url ? Object.assign(views.open(url, id, style), more) : ownPage(id, style, more),
      all: () => [measured],
      // The app may ask with a number, while views are kept under strings.
      getWebviewById: id => views.get(String(id)) ?? null,
      getLaunchWebview: () => views.get('1'),
      currentWebview: () => ({ id: '1' }),
    }),
    globalEvent: events,
    key: module(listeners()),
    navigator: module({ getUIStyle: () => 'light', isImmersedStatusbar: () => true, getStatusbarHeight: () => system.top, getStatusBarStyle: () => statusBar, setStatusBarStyle: style => void (statusBar = style), getOrientation: () => 0, getSafeAreaInsets: () => insets }),
    screen: module({ ...size, scale: 2, getCurrentSize: () => size }),
    storage: phoneStorage(memory, soon),
    networkinfo: { getCurrentType: () => 3 },
    push: module({ ...listeners(), getClientInfo: () => ({ clientid: 'phone' }), getClientInfoAsync: tell => soon(tell, { clientid: 'phone' }) }),
    // Listed on every phone: it is part of the app.
    share: { getServices: tell => soon(tell, [module({ id: 'weixin', nativeClient: has.wechat, launchMiniProgram: program => has.wechat && leave(program) })]) },
    oauth: { getServices: tell => soon(tell, [{ id: 'weixin' }, ...ios ? [{ id: 'apple' }] : []]) },
    payment: { getChannels: tell => soon(tell, []) },
    geolocation: { getCurrentPosition: async (tell, fail) => await user.may(LOCATION) ? soon(tell, { coords: { latitude: 31.2, longitude: 121.5, accuracy: 10 }, coordsType: 'gcj02' }) : soon(fail, { message: 'denied' }) },
    io: module({ ...files, getImageInfo, convertLocalFileSystemURL: path => path, convertAbsoluteFileSystem: path => path }),
    nativeObj,
    gallery,
    camera,
    uploader,
    downloader: { createDownload: (url, _, done) => module({ start: () => soon(done, { filename: url }, 200) }) },
    cache: { calculate: tell => soon(tell, 12345), clear: tell => soon(tell) },
    android: ios ? undefined : module({ runtimeMainActivity: () => activity, requestPermissions: user.requestPermissions }),
    ios: ios ? module() : undefined,
    nativeUI: module({
      // `push` returns the new length, which is never 0, so the caller gets an object to call.
      showWaiting: text => said.push(text) && module(),
      // Yes is the last button and no the first: of two buttons, 1 or 0.
      confirm: async (text, tell, _, __, buttons) => tell({ index: await user.ask(text) ? buttons.length - 1 : 0 }),
      // Here buttons count from 1 and 0 is cancel, so yes to three buttons gives 3.
      actionSheet: async ({ title = '', buttons }, tell) => tell({ index: await user.ask(title) ? buttons.length : 0 }),
    }),
  }
  // A part not listed is made at its first use and kept, so later uses get the same object.
  // `android` or `ios` set to undefined stays undefined, which tells the systems apart.
  const plus = new Proxy(known, { get: (target, key) => key in target || typeof key === 'symbol' ? target[key] : target[key] = module() })

  const request = ({ method, url, headers, body, type }, done) => during(async () => {
    try {
      const answer = await fetch(url, { method, headers, body })
      const data = type === 'base64' ? Buffer.from(await answer.arrayBuffer()).toString('base64') : await answer.text()
      // An answer such as 404 arrives here too, with `ok` false and its own status; -1 is left for
      // requests that fail without one.
      done({ ok: answer.ok, status: answer.status, data, headers: Object.fromEntries(answer.headers) })
    }
    catch (reason) {
      done({ ok: false, status: -1, errorMsg: reason.message })
    }
  })

  function append({ id }, done) {
    // The view must be open already, under this very id.
    views.get(id).standOnTabs()
    done({ code: 0 })
  }

  const info = { deviceBrand: ios ? 'Apple' : 'Google', deviceModel: 'Phone', deviceId: 'phone', deviceType: 'phone', osName: system.name, osVersion: system.version, osLanguage: 'zh-CN', romName: system.name, romVersion: system.version, appId: '', appName: 'Quro', appVersion: '2.0.0', appVersionCode: '2720', uniPlatform: 'app' }
  // Only iPhones know that nobody has been asked yet.
  const getAppAuthorizeSetting = () => ({ locationAuthorized: user.has(LOCATION) ? 'authorized' : !ios || user.refused(LOCATION) ? 'denied' : 'not determined' })
  const modules = {
    'plus': module({ getLanguage: () => 'zh-Hans', getSystemInfoSync: () => JSON.stringify(info), getSystemSetting: () => ({ locationEnabled: true }), getAppAuthorizeSetting, getRedirectInfo: () => ({}), getAppState: () => 0 }),
    'globalEvent': events,
    'uni-tabview': module({ append }),
    'clipboard': module(),
    'dom': module(),
    'stream': { fetch: request },
    'uni-webSocket': module(),
  }
  // Sizes here are in the screen's own pixels, two for each one of the page: 375 becomes 750.
  const weex = {
    config: { env: { platform: system.name, scale: 2, deviceWidth: system.width * 2, deviceHeight: system.height * 2 }, preload: true },
    // Unlike `plus`, a name that is not listed gives undefined.
    requireModule: name => modules[name],
  }
  // Colour and count are replaced as they change, so functions read them; the map and the lists
  // stay the same objects.
  return { plus, weex, memory, said, album, statusBar: () => statusBar, running: () => running }
}
