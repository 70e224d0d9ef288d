/**
 * A phone for the build that people install: what the native container around it does, played by Node.js and Chromium.
 * The app's script runs in an engine without a document, the framework's own runtime beside it, and each web view is
 * a page of the browser.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import process from 'node:process'
import { seen } from '../lib/browser.mjs'
import { root } from '../lib/install.mjs'
import { startEngine } from './engine.mjs'
import { listeners } from './listeners.mjs'
import { nativeModules } from './native.mjs'
import { takePicture } from './picture.mjs'
import { holder } from './user.mjs'
import { openViews } from './views.mjs'

const systems = {
  android: { name: 'Android', version: '6.0', top: 28, bottom: 0 },
  ios: { name: 'iOS', version: '12.2', top: 47, bottom: 34 },
}

const pause = ms => new Promise(done => setTimeout(done, ms))

/**
 * Starts the app in `dist/build/app`. `port` is where the stand-in's servers begin, `storage` what the phone remembers,
 * `argument` what another app starts it with, `has` which other apps there are, as long as it runs, `user` what is
 * allowed and answered there, `version` the system's where it matters.
 * @param {import('playwright-core').Browser} browser
 * @param {{ os?: string, version?: string, port?: number, storage?: object, argument?: string, has?: { wechat: boolean }, user?: Parameters<typeof holder>[0], width?: number, height?: number, scale?: number }} [options]
 */
export async function startPhone(browser, { os = 'android', version = systems[os].version, port = 5173, storage = {}, argument = '', has = { wechat: true }, user, width = 375, height = 812, scale = 2 } = {}) {
  const www = join(root, 'dist/build/app')
  const { safearea } = JSON.parse(readFileSync(join(www, 'manifest.json'), 'utf8')).plus
  const { bottom } = systems[os]
  /** `strip` is what the app leaves free below its pages, above the phone's own bar. */
  const system = { ...systems[os], version, strip: safearea?.bottom?.offset === 'none' ? 0 : bottom, width, height, scale, files: join(root, 'dist/phone') }
  const person = holder(user)
  /** @type {string[]} */
  const faults = []
  const events = listeners()
  /** @type {any[]} */
  const opened = []
  function leave(what) {
    opened.push(what)
    // The app finishes what it is doing first.
    setTimeout(events.raise, 100, 'pause')
  }
  const views = await openViews(browser, { www, system, events, faults, leave })
  const native = nativeModules({ system, www, views, events, storage: { isFirst: 'no', ...seen, ...storage }, argument, has, user: person, leave })
  await views.open('_www/__uniappview.html', '1').ready
  // Builds without hosts of their own look for the stand-in where `npm start` has it.
  const script = name => readFileSync(join(www, name), 'utf8').replace(/\b5173\b/g, port)
  const { global, missed, stop } = startEngine({ script, native, events, faults, sleeps: os === 'ios' })
  const lost = reason => faults.push(`nobody catches ${reason?.stack ?? JSON.stringify(reason)}`)
  process.on('unhandledRejection', lost)
  process.on('uncaughtException', lost)

  const phone = {
    /** What went wrong, and which parts of a browser were asked for */
    faults,
    missed,
    statusBar: system.top,
    /** @type {{ path: string, isTabBar?: boolean }[]} */
    routes: global.__uniRoutes.map(({ path, meta }) => ({ path, isTabBar: meta.isTabBar })),
    /** The routes of the pages that lie on each other */
    pages: () => global.getCurrentPages().map(({ route }) => `/${route}`),
    at: () => phone.pages().slice(-1)[0],
    onTab: () => phone.pages().length === 1,
    /** Its web view; those of the web pages in it are its children. */
    view: () => global.getCurrentPages().slice(-1)[0]?.$getAppWebview(),

    /** One of the framework's jumps. It refuses one that comes while another page opens, or drops it without a word. */
    jump: (way, url) => new Promise((success, fail) => {
      const refuse = ({ errMsg }) => errMsg.endsWith('locked')
        ? setTimeout(() => phone.jump(way, url).then(success, fail), 100)
        : fail(new Error(`${way} ${url}: ${errMsg}`))
      global.uni[way]({ url, success, fail: refuse })
      setTimeout(refuse, 30_000, { errMsg: 'no answer' })
    }),
    /** Toasts and masks, which the phone draws itself */
    said: native.said,
    /** What the phone itself has asked the user */
    asked: person.asked,
    /** The pictures on the phone, and what the app has added */
    album: native.album,
    /** Whether time and battery are white, for a dark page */
    lightStatusBar: () => native.statusBar() === 'light',
    /** What the app has opened outside of itself: addresses and mini programs. It lies in the background then. */
    opened,
    /** The user comes back to the app, by himself or with what the other app hands over. */
    comeBack(argument) {
      if (argument !== undefined) {
        native.plus.runtime.arguments = argument
        events.raise('newintent')
      }
      events.raise('resume')
    },
    /** What a later start of the app finds on the phone */
    storage: () => Object.fromEntries(native.memory),
    /** Opens a link of the app's scheme, as any other app on the phone may. */
    follow(path) {
      native.plus.runtime.arguments = `quro://${path}`
      events.raise('newintent')
    },
    /** A notice reaches the running app. */
    push: payload => native.plus.push.raise('receive', { payload }),
    /** The phone's own way back */
    back: () => global.uni.navigateBack({ from: 'backbutton', success() {} }),
    /** An iPhone's: a finger from the left edge. What does not close by it gets the finger. */
    async swipe() {
      const view = phone.view()
      const closes = !phone.onTab() && view.getStyle().popGesture !== 'none'
      const { devtools } = view.children()[0] ?? view
      const touch = (type, x) => devtools.send('Input.dispatchTouchEvent', { type, touchPoints: x ? [{ x, y: 400 }] : [] })
      await touch('touchStart', 4)
      await touch('touchMove', 30)
      if (!closes) {
        for (const x of [90, 160, 230])
          await touch('touchMove', x)
        return touch('touchEnd')
      }
      await touch('touchCancel')
      view.raise('popGesture', { type: 'start' })
      view.raise('popGesture', { type: 'end', result: true })
      view.close()
    },
    /** Waits until the app stands on a page, thirty seconds at most. */
    async until(route) {
      for (let tries = 0; phone.at() !== route; tries++) {
        if (tries === 600)
          throw new Error([`${route} does not open; the app stands on ${phone.at()}`, ...faults].join('\n'))
        await pause(50)
      }
    },
    /** Waits until the page has what it asked for, and shows it. */
    async settled() {
      for (let calm = 0; calm < 3; calm++) {
        const { ready } = phone.view() ?? {}
        await ready
        await pause(50)
        if (native.running() || !ready || ready !== phone.view()?.ready)
          calm = -1
      }
      // A web page in it has a network of its own.
      await Promise.all(phone.view().children().map(child => child.ready.then(() => child.page.waitForLoadState('networkidle'))))
    },

    /** What the user sees: the page, and the web page in it */
    shown: () => [phone.view(), ...phone.view().children()].map(({ page }) => page),
    /** Makes the screen as high as whatever scrolls on it, 6000 px at most. */
    async unroll() {
      const hidden = await Promise.all(phone.shown().map(page => page.evaluate(() => Math.max(...[document.documentElement, ...document.querySelectorAll('.uni-scroll-view')].map(area => area.scrollHeight - area.clientHeight)))))
      views.stretch(Math.min(6000, system.height + Math.max(...hidden)))
      await phone.settled()
    },
    picture: path => takePicture(phone.view(), { system, www, tabBar: global.__uniConfig.tabBar, context: views.context, light: phone.lightStatusBar() }, path),
    async stop() {
      stop()
      process.off('unhandledRejection', lost)
      process.off('uncaughtException', lost)
      await views.context.close()
    },
  }
  return phone
}
