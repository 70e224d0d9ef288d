/** The phone's web views, each a page of the browser. */
import { listeners } from './listeners.mjs'
import { viewSide } from './view-side.mjs'

export const TITLE = 44
export const TABS = 50

export async function openViews(browser, { www, system, events, faults }) {
  const views = new Map()
  const context = await browser.newContext({
    viewport: { width: system.width, height: system.height - system.bottom },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    userAgent: `Mozilla/5.0 (${system.name === 'iOS' ? 'iPhone' : 'Linux; Android 11'}) AppleWebKit/537.36 Chrome/90 Mobile Safari/537.36 uni-app Html5Plus/1.0`,
  })

  /** What a page asks of the phone around it */
  const answers = {
    post: (_, data) => events.raise('plusMessage', { data }),
    // A web page within a page lies in a web view of its own.
    create: (parent, url, id, style) => void open(url, id, style, { parent: parent.id }),
    load: (_, id, url) => views.get(id)?.loadURL(url),
    close: (_, id) => views.get(id)?.close(),
  }
  await context.exposeBinding('__phone', ({ page }, name, ...details) => {
    const view = [...views.values()].find(view => view.page === page)
    if (view)
      answers[name](view, ...details)
  })

  function open(url, id, style = {}, { parent } = {}) {
    /** What happens to a web view happens in turns. A page that closes meanwhile takes the rest with it. */
    const next = step => view.ready = view.ready.then(step).catch(reason => views.has(view.id) && faults.push(`${view.page?.url()}: ${reason.message}`))
    const view = {
      ...listeners(),
      id: String(id),
      parent,
      style,
      ready: Promise.resolve(),
      getStyle: () => view.style,
      setStyle(more) {
        Object.assign(view.style, more)
        next(() => view.page.evaluate(more => window.__style(more), more))
        fit()
      },
      /** Tabs leave room for their bar. */
      standOnTabs() {
        view.tab = true
        fit()
      },
      place: () => placeOf(view),
      getSafeAreaInsets: () => ({ left: 0, right: 0, top: system.top, bottom: 0, deviceTop: system.top, deviceBottom: system.bottom }),
      getURL: () => view.page?.url() ?? url,
      evalJS: code => void next(() => view.page.evaluate(code)),
      loadURL: url => void next(() => view.page.goto(url)),
      children: () => [...views.values()].filter(other => other.parent === view.id),
      canBack: tell => tell({ canBack: false }),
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
    const fit = () => next(() => view.page.setViewportSize({ width: system.width, height: placeOf(view).height }))
    views.set(view.id, view)
    next(async () => {
      view.page = await context.newPage()
      view.page.on('pageerror', reason => faults.push(`${url}: ${reason.stack ?? reason}`))
      await view.page.addInitScript(viewSide, { id: view.id, parent, system: { ...system, www } })
      if (system.name === 'iOS') {
        const devtools = await context.newCDPSession(view.page)
        await devtools.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: system.top } })
      }
      fit()
      await view.page.goto(url.replace(/^_www/, `file://${www}`))
    })
    return view
  }

  /** What titles and tabs leave of the screen */
  function placeOf({ style, tab }) {
    const top = style.titleNView?.type === 'default' ? system.top + TITLE : Number(style.top ?? 0)
    return { top, height: system.height - system.bottom - top - (tab ? TABS : 0) }
  }

  return { open, get: id => views.get(id), context, close: () => context.close() }
}
