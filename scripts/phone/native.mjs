/** The phone's own functions, as far as they must answer. Every other call is taken, and does nothing. */
import { Buffer } from 'node:buffer'
import { readFileSync } from 'node:fs'
import { runInNewContext } from 'node:vm'
import { stored } from '../lib/browser.mjs'
import { listeners } from './listeners.mjs'

function nothing() {}
function module(known = {}) {
  return new Proxy(known, {
    get: (target, key) => key in target || typeof key === 'symbol' || key === 'then' || key === 'toJSON' ? target[key] : nothing,
  })
}

/** `leave` hears what the app opens outside of itself, `has` tells which other apps there are. */
export function nativeModules({ system, www, views, events, storage, argument, has, leave }) {
  const ios = system.name === 'iOS'
  const said = []
  const soon = (tell, ...answer) => void (tell && setTimeout(tell, 5, ...answer))
  const memory = new Map(Object.entries(storage).map(([name, value]) => [name, stored(value)]))
  const insets = { left: 0, right: 0, top: system.top, bottom: 0, deviceTop: system.top, deviceBottom: system.bottom }
  const size = { resolutionWidth: system.width, resolutionHeight: system.height }

  /** Within its address, since a page in a browser gives away nothing drawn with a picture from elsewhere. */
  async function getImageInfo({ src, success, fail }) {
    try {
      const bytes = src.startsWith('file:') ? readFileSync(src.replace('file://_www', www)) : Buffer.from(await (await fetch(src)).arrayBuffer())
      const path = `data:image/${bytes.includes('<svg') ? 'svg+xml' : 'png'};base64,${bytes.toString('base64')}`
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
      const context = { measureText: text => ({ width: Number.parseFloat(/[\d.]+px/.exec(context.font)[0]) * [...text].reduce((sum, sign) => sum + (sign < '\u2E80' ? 0.5 : 1), 0) }) }
      return runInNewContext(code, { document: { createElement: () => ({ getContext: () => context }) } })
    },
  }

  const activity = module({ checkSelfPermission: () => 0, getSystemService: () => module({ isProviderEnabled: () => true }) })
  const known = {
    os: { name: system.name, version: system.version, language: 'zh-CN' },
    runtime: module({ arguments: argument, innerVersion: '1.9.9', isApplicationExist: () => has.wechat, openURL: address => leave(address) }),
    webview: module({
      create: (url, id, style, more) => Object.assign(views.open(url, id, style), more),
      all: () => [measured],
      getWebviewById: id => views.get(String(id)) ?? null,
      getLaunchWebview: () => views.get('1'),
      currentWebview: () => ({ id: '1' }),
    }),
    globalEvent: events,
    key: module(listeners()),
    navigator: module({ getUIStyle: () => 'light', isImmersedStatusbar: () => true, getStatusbarHeight: () => system.top, getStatusBarStyle: () => 'dark', getOrientation: () => 0, getSafeAreaInsets: () => insets }),
    screen: module({ ...size, scale: 2, getCurrentSize: () => size }),
    storage: module({
      getItem: key => memory.get(key) ?? null,
      setItem: (key, value) => void memory.set(key, value),
      removeItem: key => void memory.delete(key),
      getLength: () => memory.size,
      key: index => [...memory.keys()][index],
    }),
    networkinfo: { getCurrentType: () => 3 },
    push: module({ getClientInfo: () => ({ clientid: 'phone' }), getClientInfoAsync: tell => soon(tell, { clientid: 'phone' }) }),
    // Listed on every phone: it is part of the app.
    share: { getServices: tell => soon(tell, [module({ id: 'weixin', nativeClient: has.wechat, launchMiniProgram: program => has.wechat && leave(program) })]) },
    oauth: { getServices: tell => soon(tell, [{ id: 'weixin' }, ...ios ? [{ id: 'apple' }] : []]) },
    payment: { getChannels: tell => soon(tell, []) },
    geolocation: { getCurrentPosition: tell => soon(tell, { coords: { latitude: 31.2, longitude: 121.5, accuracy: 10 }, coordsType: 'gcj02' }) },
    // Without files of its own, so that the app shows what it has loaded from the network.
    io: module({ getImageInfo, convertLocalFileSystemURL: path => path, convertAbsoluteFileSystem: path => path, resolveLocalFileSystemURL: (_, __, fail) => soon(fail, { message: 'no file' }) }),
    downloader: { createDownload: (url, _, done) => module({ start: () => soon(done, { filename: url }, 200) }) },
    cache: { calculate: tell => soon(tell, 12345), clear: tell => soon(tell) },
    android: ios ? undefined : module({ runtimeMainActivity: () => activity, requestPermissions: (granted, tell) => soon(tell, { granted }) }),
    ios: ios ? module() : undefined,
    nativeUI: module({ showWaiting: text => said.push(text) && module() }),
  }
  const plus = new Proxy(known, { get: (target, key) => key in target || typeof key === 'symbol' ? target[key] : target[key] = module() })

  let running = 0
  async function request({ method, url, headers, body, type }, done) {
    running++
    try {
      const answer = await fetch(url, { method, headers, body })
      const data = type === 'base64' ? Buffer.from(await answer.arrayBuffer()).toString('base64') : await answer.text()
      done({ ok: answer.ok, status: answer.status, data, headers: Object.fromEntries(answer.headers) })
    }
    catch (reason) {
      done({ ok: false, status: -1, errorMsg: reason.message })
    }
    running--
  }

  function append({ id }, done) {
    views.get(id).standOnTabs()
    done({ code: 0 })
  }

  const info = { deviceBrand: ios ? 'Apple' : 'Google', deviceModel: 'Phone', deviceId: 'phone', deviceType: 'phone', osName: system.name, osVersion: system.version, osLanguage: 'zh-CN', romName: system.name, romVersion: system.version, appId: '', appName: 'Quro', appVersion: '2.0.0', appVersionCode: '2720', uniPlatform: 'app' }
  const granted = { locationAuthorized: 'authorized', cameraAuthorized: 'authorized', albumAuthorized: 'authorized', notificationAuthorized: 'authorized' }
  const modules = {
    'plus': module({ getLanguage: () => 'zh-Hans', getSystemInfoSync: () => JSON.stringify(info), getSystemSetting: () => ({ locationEnabled: true }), getAppAuthorizeSetting: () => granted, getRedirectInfo: () => ({}), getAppState: () => 0 }),
    'globalEvent': events,
    'uni-tabview': module({ append }),
    'clipboard': module(),
    'dom': module(),
    'stream': { fetch: request },
    'uni-webSocket': module(),
  }
  const weex = {
    config: { env: { platform: system.name, scale: 2, deviceWidth: system.width * 2, deviceHeight: system.height * 2 }, preload: true },
    requireModule: name => modules[name],
  }
  return { plus, weex, memory, said, running: () => running }
}
