/**
 * A phone for the build that people install: what the native container around it does, played by Node.js and Chromium.
 * The app's script runs in an engine without a document, the framework's own runtime beside it, and each web view is
 * a page of the browser.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import process from 'node:process'
import { root } from '../lib/install.mjs'
import { startEngine } from './engine.mjs'
import { listeners } from './listeners.mjs'
import { nativeModules } from './native.mjs'
import { takePicture } from './picture.mjs'
import { openViews } from './views.mjs'

const systems = {
  android: { name: 'Android', version: '11', top: 28, bottom: 0 },
  ios: { name: 'iOS', version: '15.0', top: 47, bottom: 34 },
}

const pause = ms => new Promise(done => setTimeout(done, ms))

/**
 * Starts the app in `dist/build/app`. `port` is where the stand-in's servers begin, `storage` what the phone remembers.
 * Whatever goes wrong is added to `faults`.
 */
export async function startPhone(browser, { os = 'android', port = 5173, storage = {}, width = 375, height = 812, faults = [] } = {}) {
  const www = join(root, 'dist/build/app')
  const system = { ...systems[os], width, height }
  const events = listeners()
  const views = await openViews(browser, { www, system, events, faults })
  const native = nativeModules({ system, views, events, storage })
  await views.open('_www/__uniappview.html', '1').ready
  // Builds without hosts of their own look for the stand-in where `npm start` has it.
  const script = name => readFileSync(join(www, name), 'utf8').replace(/\b5173\b/g, port)
  const { global, missed, stop } = startEngine({ script, native, faults })
  // Nobody waited for it: on a phone it would be lost.
  const lost = reason => faults.push(`nobody waits for ${reason?.stack ?? JSON.stringify(reason)}`)
  process.on('unhandledRejection', lost)
  const phone = {
    missed,
    statusBar: system.top,
    routes: global.__uniRoutes.map(({ path, meta }) => ({ path, ...meta })),
    calls: native.calls,
    /** The page on top, by its route */
    at: () => `/${global.getCurrentPages().slice(-1)[0]?.route}`,
    /** Its web view, and those of the web pages in it */
    view: () => global.getCurrentPages().slice(-1)[0]?.$getAppWebview(),
    /** One of the framework's jumps */
    jump: (way, url) => new Promise((success, fail) => void global.uni[way]({ url, success, fail: ({ errMsg }) => fail(new Error(`${way} ${url}: ${errMsg}`)) })),
    /** Waits until the app stands on a page, fifteen seconds at most. */
    async until(route) {
      for (let tries = 0; phone.at() !== route; tries++) {
        if (tries === 300)
          throw new Error(`${route} does not open; the app stands on ${phone.at()}`)
        await pause(50)
      }
    },
    /** Passes the start picture. */
    async begin() {
      await phone.until('/pages/startup/startup')
      await phone.settled()
      await phone.jump('switchTab', '/pages/index/index')
      await phone.settled()
    },
    /** Opens a link of the app's scheme, as any other app on the phone may. */
    follow(path) {
      native.plus.runtime.arguments = `quro://${path}`
      events.raise('newintent')
    },
    /** Waits until the page has what it asked for, and shows it. */
    async settled() {
      for (let calm = 0; calm < 3; calm++) {
        const { ready } = phone.view() ?? {}
        await ready
        await pause(50)
        if (native.running() || !ready || ready !== phone.view().ready)
          calm = -1
      }
    },
    picture: path => takePicture(phone.view(), { system, www, tabBar: global.__uniConfig.tabBar, context: views.context }, path),
    async stop() {
      stop()
      process.off('unhandledRejection', lost)
      await views.close()
    },
  }
  return phone
}
