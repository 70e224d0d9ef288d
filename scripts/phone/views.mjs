/** The phone's web views, each a page of the browser. */
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import { fileURLToPath } from 'node:url'
import { later } from './engine.mjs'
import { listeners } from './listeners.mjs'
import { nativeViews } from './native-views.mjs'
import { viewSide } from './view-side.mjs'

export const TITLE = 44
export const TABS = 50

/** What browsers learned after the oldest web views that the manifest and the README name: what a page uses of it fails here. */
const since = {
  Android: ['AbortController', 'AbortSignal', 'queueMicrotask', 'Element.prototype.toggleAttribute'],
  iOS: ['BroadcastChannel', 'PointerEvent', 'ResizeObserver', 'createImageBitmap', 'requestIdleCallback', 'visualViewport', 'Element.prototype.animate'],
  both: [
    ...['OffscreenCanvas', 'WeakRef', 'reportError', 'structuredClone', 'URL.canParse'],
    ...['Blob.prototype.arrayBuffer', 'Blob.prototype.text', 'CanvasRenderingContext2D.prototype.roundRect', 'Crypto.prototype.randomUUID'],
    ...['Element.prototype.replaceChildren', 'HTMLFormElement.prototype.requestSubmit', 'Navigator.prototype.clipboard'],
  ],
}
const deafToPointers = `for (const name of ['down', 'move', 'up', 'cancel', 'leave']) window.addEventListener('pointer' + name, event => event.stopImmediatePropagation(), true)`

/** `system` is the phone's name, version and shape, `www` the folder of the built app. */
export async function openViews(browser, { www, system, events, faults, leave }) {
  const views = new Map()
  const context = await browser.newContext({
    viewport: { width: system.width, height: system.height - system.strip },
    deviceScaleFactor: system.scale,
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    userAgent: `Mozilla/5.0 (${system.name === 'iOS' ? 'iPhone' : 'Linux; Android 11'}) AppleWebKit/537.36 Chrome/64 Mobile Safari/537.36 uni-app Html5Plus/1.0`,
  })
  // Sites of others see to their own visitors.
  const older = [later, ...[...since[system.name], ...since.both].map(name => `delete ${name}`), system.name === 'iOS' ? deafToPointers : ''].join(';')
  await context.addInitScript(`if (/^file:|quro_new_h5/.test(location.href)) { ${older} }`)
  if (system.name === 'iOS') {
    // Before iOS 13 what sticks has a name of its own, which no other browser knows.
    async function read(route) {
      const url = route.request().url()
      return url.startsWith('file:') ? readFileSync(fileURLToPath(url), 'utf8') : (await route.fetch()).text()
    }
    const written = css => css.replace(/position: ?sticky/g, '').replace(/-webkit-sticky/g, 'sticky')
    // Natively rendered pages have no file of their own.
    await context.route(/\.css$/, route => read(route).then(css => route.fulfill({ contentType: 'text/css', body: written(css) })).catch(() => route.abort()).catch(() => {}))
  }

  /** What a page asks of the phone around it */
  const answers = {
    post: (_, data) => events.raise('plusMessage', { data }),
    // A web page within a page lies in a web view of its own.
    create: (parent, url, id, style) => void open(url, id, style, parent.id),
    load: (_, id, url) => views.get(id)?.loadURL(url),
    close: (_, id) => views.get(id)?.close(),
    // Links to other apps, unless this one has said that it takes them.
    leave: ({ refused }, url) => refused?.match.test(url) ? refused.tell({ url }) : leave(url),
    write(_, path, data) {
      const file = path.replace(/^_doc/, system.files)
      mkdirSync(dirname(file), { recursive: true })
      writeFileSync(file, data, 'base64')
    },
  }
  await context.exposeBinding('__phone', ({ page }, name, ...details) => {
    const view = [...views.values()].find(view => view.page === page)
    if (view)
      answers[name](view, ...details)
  })

  /** The part of the screen that titles and tabs leave. What waits below the window is seen once it has come up. */
  function placeOf({ style, tab }) {
    const top = style.titleNView?.type === 'default' ? system.top + TITLE : Number(/^\d+(?=px|$)/.exec(style.top))
    const room = tab ? TABS + system.bottom : Math.max(system.strip, Number.parseFloat(style.bottom) || 0)
    return { top, height: system.height - top - room }
  }

  /** Where nothing lies between the page and the phone's own bar at the bottom */
  const insetsOf = ({ place }) => ({ left: 0, right: 0, top: system.top, bottom: Math.max(0, place().top + place().height - system.height + system.bottom) })

  async function fit(view) {
    await view.page.setViewportSize({ width: system.width, height: view.place().height })
    // Styles hear of the phone's own bars on iPhones alone.
    if (system.name === 'iOS')
      await view.devtools.send('Emulation.setSafeAreaInsetsOverride', { insets: insetsOf(view) })
  }

  async function load(view, url) {
    view.page = await context.newPage()
    view.page.on('pageerror', reason => faults.push(`${url}: ${reason.stack ?? reason}`))
    view.devtools = await context.newCDPSession(view.page)
    await view.page.addInitScript(`(${viewSide})(${JSON.stringify({ id: view.id, parent: view.parent, system: { ...system, www } })}, (${nativeViews})())`)
    await fit(view)
    await view.page.goto(url.replace(/^_www/, `file://${www}`))
  }

  function open(url, id, style = {}, parent = undefined) {
    const view = {
      ...listeners(),
      id: String(id),
      parent,
      style,
      ready: Promise.resolve(),
      place: () => placeOf(view),
      getStyle: () => view.style,
      setStyle(more) {
        Object.assign(view.style, more)
        next(() => view.page.evaluate(more => window.__style(more), more))
        next(() => fit(view))
      },
      /** Tabs leave room for their bar. */
      standOnTabs() {
        view.tab = true
        next(() => fit(view))
      },
      getSafeAreaInsets: () => ({ ...insetsOf(view), deviceTop: system.top, deviceBottom: system.bottom }),
      getURL: () => view.page?.url() ?? url,
      /** A site that has not loaded yet hears nothing. */
      evalJS: code => (view.loaded || !/^https?:/.test(url)) && next(() => view.page.evaluate(code)),
      overrideUrlLoading: ({ match }, tell) => void (view.refused = { match: new RegExp(match), tell }),
      loadURL: url => next(() => view.page.goto(url)),
      children: () => [...views.values()].filter(other => other.parent === view.id),
      async canBack(tell) {
        const { currentIndex = 0 } = await view.devtools?.send('Page.getNavigationHistory').catch(() => {}) ?? {}
        // Before its first page there is the browser's empty one.
        tell({ canBack: currentIndex > 1 })
      },
      back: () => next(() => view.page.goBack()),
      show(_, time, done) {
        view.raise('show')
        if (done)
          setTimeout(done, 10)
      },
      hide() {},
      append() {},
      close() {
        if (!views.delete(view.id))
          return
        view.children().forEach(child => child.close())
        view.raise('close')
        view.ready.then(() => view.page.close())
      },
    }
    /** What happens to a web view happens in turns. When it closes meanwhile, the rest is void. */
    function next(step) {
      view.ready = view.ready.then(step).catch(reason => void (views.has(view.id) && faults.push(`${view.page?.url()}: ${reason.message}`)))
    }
    views.set(view.id, view)
    next(() => load(view, url))
    next(() => {
      view.loaded = true
      view.raise('loaded')
    })
    return view
  }

  /** Another height of the screen, with its web views */
  function stretch(height) {
    system.height = height
    views.forEach(view => view.setStyle({}))
  }

  return { open, get: id => views.get(id), stretch, context }
}
