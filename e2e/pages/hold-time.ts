import type { Vain } from './tap-in'

/**
 * Runs in the page before anything else, and knows nothing of what is around it here. The page's time goes on only in
 * `settle`, so that a slow machine sees the same: until nothing more is asked for, and nothing is on its way.
 */
export function holdTime({ start, film }: { start: number, film: string }) {
  // Pages in a web view go on by themselves.
  if (window !== window.top)
    return void Object.assign(window, { held: { coming: (part: unknown) => part } })
  const frame = requestAnimationFrame.bind(window)
  const next = new MessageChannel()
  const task = () => new Promise<void>((done) => {
    next.port1.onmessage = () => done()
    next.port2.postMessage(0)
  })

  let now = start
  let ids = 0
  const timers = new Map<number, { at: number, run: () => void, every?: number }>()
  const later = (at: number, run: () => void, every?: number) => {
    timers.set(++ids, { at, run, every })
    return ids
  }
  const drop = (id: number) => void timers.delete(id)
  // What comes into view is told after the scroll that brought it, which a slower machine may do the other way round.
  const RealObserver = IntersectionObserver
  /** Counts what goes on: requests, and what comes into view. */
  let begun = 0
  window.IntersectionObserver = class extends RealObserver {
    constructor(tell: IntersectionObserverCallback, options?: IntersectionObserverInit) {
      super((entries, observer) => {
        begun++
        later(now, () => tell(entries, observer))
      }, options)
    }
  }
  const RealDate = Date
  Object.assign(window, {
    setTimeout: (run: (...all: unknown[]) => void, ms = 0, ...all: unknown[]) => later(now + Math.max(0, Number(ms) || 0), () => run(...all)),
    setInterval: (run: (...all: unknown[]) => void, ms = 0, ...all: unknown[]) => later(now + Math.max(10, Number(ms) || 0), () => run(...all), Math.max(10, Number(ms) || 0)),
    requestAnimationFrame: (run: (at: number) => void) => later(now + 16, () => run(now - start)),
    clearTimeout: drop,
    clearInterval: drop,
    cancelAnimationFrame: drop,
    Date: class extends RealDate {
      constructor(...parts: unknown[]) {
        super(...(parts.length ? parts : [now]) as [number])
      }

      static now = () => now
    },
  })
  performance.now = () => now - start
  let chance = 1
  Math.random = () => (chance = chance * 16807 % 2147483647) / 2147483647
  // The framework hears of a scroll only if it comes some time after the last one.
  let events = 0
  const times = new WeakMap<Event, number>()
  Object.defineProperty(Event.prototype, 'timeStamp', {
    get(this: Event) {
      if (!times.has(this))
        times.set(this, ++events * 250)
      return times.get(this)
    },
  })

  async function pass(ms: number) {
    const end = now + ms
    while (true) {
      const [id, timer] = [...timers].filter(([, { at }]) => at <= end).sort(([one, a], [other, b]) => a.at - b.at || one - other)[0] ?? []
      if (!timer)
        break
      now = Math.max(now, timer.at)
      timer.every ? timer.at += timer.every : timers.delete(id!)
      try {
        timer.run()
      }
      catch (reason) {
        reportError(reason)
      }
      await task()
      await answered()
    }
    now = end
  }

  const sent: string[][] = []
  // What a poster says, and where
  const { fillText } = CanvasRenderingContext2D.prototype
  CanvasRenderingContext2D.prototype.fillText = function (text, x, y, ...width) {
    sent.push(['draws', '', `${text} ${this.textAlign} ${Math.round(x)}`])
    fillText.call(this, text, x, y, ...width)
  }

  // Whoever may choose several pictures takes two.
  const { click } = HTMLElement.prototype
  HTMLInputElement.prototype.click = function () {
    if (this.type !== 'file')
      return click.call(this)
    sent.push(['picks', '', `${this.accept} ${this.multiple ? 'several' : 'one'}`])
    const [url, name] = this.accept.includes('video') ? [film, 'film.mp4'] : ['/static/images/face.png', 'photo.png']
    fetch(url).then(answer => answer.blob()).then((content) => {
      const chosen = new DataTransfer()
      Array.from({ length: this.multiple ? 2 : 1 }, () => chosen.items.add(new File([content], name, { type: content.type })))
      this.files = chosen.files
      this.dispatchEvent(new Event('change'))
    })
  }

  let waiting = 0
  const busy = () => waiting > 0 || document.getAnimations().some(({ playState }) => playState === 'running')
  function until(target: EventTarget, ...ends: string[]) {
    waiting++
    const over = () => {
      ends.forEach(end => target.removeEventListener(end, over))
      waiting--
    }
    ends.forEach(end => target.addEventListener(end, over))
  }
  /** What lay over the page meanwhile */
  const masks = new Set<string>()
  /** What waits on a slow way */
  const late: (() => void)[] = []
  const asked = new WeakMap<XMLHttpRequest, string[]>()
  const { open, send } = XMLHttpRequest.prototype
  /** As each of the back ends says it */
  const refusal = `data:application/json,${encodeURIComponent(JSON.stringify({ resultCode: 500, code: 500, errMsg: '今天不行', message: '今天不行', data: null }))}`
  XMLHttpRequest.prototype.open = function (this: XMLHttpRequest, ...all: any[]) {
    asked.set(this, [all[0], new URL(all[1], location.href).href]);
    (open as any).apply(this, all)
  }
  XMLHttpRequest.prototype.send = function (body) {
    begun++
    const [method, url] = asked.get(this)!
    sent.push([method, url, String(body ?? '')])
    if (held.vain)
      open.call(this, 'GET', held.vain === 'refused' && !(body instanceof FormData) ? refusal : '/nowhere.json', true)
    // Until it is answered the page shows that it waits, also on a quick machine.
    const go = () => {
      until(this, 'loadend')
      drawn().then(() => {
        document.querySelectorAll('.front-text').forEach(({ textContent }) => masks.add(`waits: ${textContent}`))
        send.call(this, body)
      })
    }
    held.slow ? late.push(go) : go()
  }
  // Films may wait until somebody plays them.
  for (const [media, kind, ...ends] of [[HTMLImageElement, HTMLImageElement, 'load', 'error'], [HTMLMediaElement, HTMLAudioElement, 'canplaythrough', 'error']] as [typeof HTMLElement, typeof HTMLElement, ...string[]][]) {
    const source = Object.getOwnPropertyDescriptor(media.prototype, 'src')!
    Object.defineProperty(media.prototype, 'src', {
      configurable: true,
      get: source.get,
      set(this: HTMLElement, url: string) {
        if (url && this instanceof kind)
          until(this, ...ends)
        source.set!.call(this, url)
      },
    })
  }
  function coming<T>(answer: Promise<T>) {
    waiting++
    return answer.finally(() => waiting--)
  }
  for (const [owner, names] of [[window, ['fetch', 'createImageBitmap']], [HTMLMediaElement.prototype, ['play']], [CacheStorage.prototype, ['open', 'keys', 'delete', 'match']], [Cache.prototype, ['match', 'put', 'delete', 'keys']]] as [any, string[]][]) {
    for (const name of names) {
      const real = owner[name]
      owner[name] = function (...all: unknown[]) {
        return coming(real.apply(this, all))
      }
    }
  }

  /** However long an answer takes, it takes no time of the page's. */
  async function answered() {
    while (busy())
      await drawn()
  }
  /** What follows a scroll comes with the next picture. */
  async function drawn() {
    await new Promise(done => frame(done))
    await new Promise(done => frame(done))
  }
  const toast = () => [...document.querySelectorAll('uni-toast')].filter(element => element.checkVisibility({ opacityProperty: true, visibilityProperty: true })).map(element => element.textContent!.trim()).join()
  /** Returns what the user has read meanwhile. */
  async function settle() {
    const heard: string[] = []
    await drawn()
    await answered()
    for (let quiet = 0, rounds = 0; quiet < 2 && rounds < 30; rounds++) {
      const before = begun
      await pass(500)
      await drawn()
      await answered()
      const words = toast() && `says ${toast()}`
      if (words && words !== heard[heard.length - 1])
        heard.push(words)
      quiet = before === begun && !words ? quiet + 1 : 0
    }
    const waits = [...masks].sort()
    masks.clear()
    return [...waits, ...heard]
  }
  const held = { stored: { ...localStorage } as Record<string, string>, answered, coming, drawn, pass, settle, sent: () => sent.splice(0), vain: undefined as Vain | undefined, slow: false, arrive: () => late.splice(0).forEach(go => go()) }
  Object.assign(window, { held })
}
