/** Runs in the page, and knows nothing of what is around it here. Ways to other pages are noted, and not taken. */
export function settleIn(icons: Record<string, string>) {
  // `holdTime` must have run in this window before, since `held` comes from there.
  const { held } = window as any
  const still = document.createElement('style')
  // `answered` in hold-time.ts waits as long as an animation runs, so an endless one would hold it
  // for ever. One round of 1ms comes to an end.
  still.textContent = `
    *, *::before, *::after { scroll-behavior: auto !important; transition-duration: 0s !important; transition-delay: 0s !important; animation-duration: 1ms !important; animation-delay: 0s !important; animation-iteration-count: 1 !important; }
    /* Where the page holds its place depends on the picture in which something has grown. */
    * { overflow-anchor: none !important; }
    /* The framework waits for the end of these. */
    .uni-scroll-view-content[style*='transition'], .uni-picker-view-content[style*='transition'] { transition-duration: 1ms !important; }
    uni-toast, uni-toast * { pointer-events: none !important; }`
  document.head.append(still)

  const ways: string[] = []
  const { $router } = (document.querySelector('#app') as any).__vue_app__.config.globalProperties
  // A redirectTo to /a with id 1 and from x is noted as "in its place /a?id=1&from=x"; a plain
  // push has no word before the path. The resolved promise lets callers that wait for the router
  // go on.
  const note = ({ path, query = {}, state }: any) => {
    const fields = Object.entries(query).map(field => field.join('=')).join('&')
    ways.push(`${({ redirectTo: 'in its place ', reLaunch: 'anew ', switchTab: 'tab ' } as any)[state?.__type__] ?? ''}${path}${fields && '?'}${fields}`)
    return Promise.resolve()
  }
  const back = () => void ways.push('back')
  Object.assign($router, { push: note, replace: note, go: back, back })
  // Code that goes round the router and calls history directly must stay on the page too.
  Object.assign(history, { go: back, back })

  const shows = (element: Element) => element.checkVisibility({ opacityProperty: true, visibilityProperty: true })
  const kind = (element: Element) => [element.tagName.toLowerCase(), ...element.classList].join('.')
  // Alike means the same tag and classes under one parent. Of 20 such rows the 13th has 12 before
  // it and is left out, as are those after it; rows with fewer than 12 characters all stay.
  const ROWS = 12
  /** Of long rows that are alike the first ones */
  const parts = (element: Element) => [...element.childNodes].filter((node, i, all) => !(node instanceof Element) || node.textContent!.length < 12
    || all.slice(0, i).filter(other => other instanceof Element && kind(other) === kind(node)).length < ROWS)

  // `lines` asks again for the words of what it splits, so they are remembered by node. They hold
  // until the page changes, which is why `readPage` clears them first and `forget` is handed out.
  const read = new Map<Node, string[]>()
  function words(node: Node): string[] {
    const known = read.get(node) ?? readWords(node)
    read.set(node, known)
    return known
  }

  function readWords(node: Node): string[] {
    if (node instanceof Text)
      return [node.data.replace(/[\uE000-\uF8FF]/g, glyph => `<${icons[glyph]}>`).replace(/\s+/g, ' ').trim()].filter(Boolean)
    if (!(node instanceof Element) || ['SCRIPT', 'STYLE', 'UNI-TOAST'].includes(node.tagName))
      return []
    // Comes before the look at `shows`, so a picture that is itself hidden is still named when
    // what is around it shows.
    if (node instanceof HTMLImageElement) {
      // "/picture/land/lake-750x500.svg" gives (land/lake), and "face-AbCd1234.png" gives (face),
      // without the eight characters that may change.
      const [, drawn, file] = /\/picture\/([^?]+?)-\d+x|([\w-]+?)(?:-[\w-]{8})?\.(?:png|jpg|svg)$/.exec(node.src) ?? []
      return drawn || file ? [`(${decodeURIComponent(drawn ?? file)})`] : []
    }
    if (!shows(node))
      return []
    // It tells how far it is.
    if (node.tagName === 'UNI-VIDEO')
      return [`(film ${decodeURIComponent(node.querySelector('video')!.src.split(/[/?]/).pop()!)})`]
    if (node instanceof HTMLIFrameElement)
      return node.src ? [`(${node.src.replace(location.origin, '')})`] : []
    // What is typed in is no text node. An empty field still leaves [] as its trace.
    if (node instanceof HTMLInputElement || node instanceof HTMLTextAreaElement)
      return [`[${node.value}]`]
    // `flatMap` makes a new array, so the star below does not get into the remembered words of a
    // child. "tab-active" earns one, "person" does not.
    const inside = parts(node).flatMap(words)
    if (inside.length && typeof node.className === 'string' && /(?:^|[ -])(?:on|chosen|current|active|selected|opened|disabled)(?: |$)/.test(node.className))
      inside[0] = `*${inside[0]}`
    return inside
  }

  /** What belongs together stands on a line, as far as it fits. */
  function lines(node: Node): string[] {
    const text = words(node).join(' · ')
    return text.length < 120 || !(node instanceof Element) ? [text].filter(Boolean) : parts(node).flatMap(lines)
  }

  const readPage = () => {
    read.clear()
    return lines(document.body)
  }

  // This is what was stored when `holdTime` ran, so the first look also tells what the page wrote
  // while it started.
  const known: Record<string, string> = held.stored
  /** They are new each time, or only copies. */
  const unkept = /^(?:TOKEN|__DC|LocalDict)/
  /** What the phone keeps since the last look, choices for the page before among it */
  function kept() {
    // Keys from both sides are needed to notice removed ones. Those are told once as "no more",
    // since `known` then holds undefined for them as well.
    const changed = Object.keys({ ...known, ...localStorage }).filter(key => known[key] !== localStorage[key] && !unkept.test(key)).sort()
    return changed.map((key) => {
      known[key] = localStorage[key]
      return `keeps ${key} ${(known[key] ?? 'no more').replace(/^\{"type":"\w+","data":(.*)\}$/, '$1')}`
    })
  }

  const slides = () => [...document.querySelectorAll<HTMLElement>('.uni-swiper-slide-frame')].map(({ style }) => style.transform).join()
  /** What people do without tapping */
  const moves = {
    'waits a while': async () => {
      const before = slides()
      await held.pass(10_000)
      if (slides() !== before)
        ways.push('slides go on')
    },
    'pulls': async () => {
      const target = document.elementFromPoint(innerWidth / 2, innerHeight / 2)!
      // The finger goes 200 pixels down on one target, with time passing after each event so that
      // timers can run. At the end it is no longer among `touches`, but still in `changedTouches`.
      for (const [type, y] of [['touchstart', 300], ['touchmove', 350], ['touchmove', 500], ['touchend', 500]] as [string, number][]) {
        const finger = new Touch({ identifier: 1, target, clientX: 100, clientY: y, pageX: 100, pageY: y })
        target.dispatchEvent(new TouchEvent(type, { touches: type === 'touchend' ? [] : [finger], changedTouches: [finger], targetTouches: [finger], bubbles: true, cancelable: true }))
        await held.pass(50)
      }
    },
    'reads to the end': async () => {
      // Both heights are rounded, so a difference of one pixel does not count as something to
      // scroll.
      document.querySelectorAll('*').forEach(element => element.scrollHeight > element.clientHeight + 1 && element.scrollTo(0, element.scrollHeight))
      await held.drawn()
    },
    'puts the phone away and takes it out again': async () => {
      for (const state of ['hidden', 'visible']) {
        // Without `configurable` the second round could not set the state back to visible.
        Object.defineProperty(document, 'visibilityState', { configurable: true, value: state })
        document.dispatchEvent(new Event('visibilitychange'))
        await held.pass(2000)
      }
    },
  }
  // `ways` empties its list and `kept` moves its base forward, so both tell what is new since
  // their last call.
  Object.assign(window, { around: { shows, kind, words, forget: () => read.clear(), lines: readPage, ways: () => ways.splice(0), kept, moves, move: (name: keyof typeof moves) => moves[name]() } })
}
