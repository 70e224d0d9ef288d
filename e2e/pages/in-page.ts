export type Vain = 'in vain' | 'refused'

export interface Tap {
  name: string
  key: string
  /** What stands where it stands in other rows */
  place: string
  /** Tabs and tiles stand beside others, and each does something else. */
  beside: boolean
  last: boolean
  /** On the page's own way back */
  back: boolean
  /** Whatever it asks for, it asks in vain: nobody answers, or somebody says no. */
  vain?: Vain
}

/** What was done before */
export interface Done {
  tapped: string[]
  /** Places whose other rows need no tap */
  over: string[]
  /** What was tapped in vain, each time */
  vain: string[]
  /** What may be tapped once more */
  once: string[]
  /** What has asked for something, and where it stands */
  asking: [key: string, place: string][]
}

/** Runs in the page, and knows nothing of what is around it here. Ways to other pages are noted, and not taken. */
export function settleIn(icons: Record<string, string>) {
  const { held } = window as any
  const still = document.createElement('style')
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
  const note = ({ path, query = {}, state }: any) => {
    const fields = Object.entries(query).map(field => field.join('=')).join('&')
    ways.push(`${({ redirectTo: 'in its place ', reLaunch: 'anew ', switchTab: 'tab ' } as any)[state?.__type__] ?? ''}${path}${fields && '?'}${fields}`)
    return Promise.resolve()
  }
  const back = () => void ways.push('back')
  Object.assign($router, { push: note, replace: note, go: back, back })
  Object.assign(history, { go: back, back })

  const shows = (element: Element) => element.checkVisibility({ opacityProperty: true, visibilityProperty: true })
  const takesTaps = (element: any) => Object.getOwnPropertySymbols(element).some(name => name.description === '_vei' && element[name].onClick)
  const kind = (element: Element) => [element.tagName.toLowerCase(), ...element.classList].join('.')
  const placeOf = (element: Element | null): string => element && element !== document.body ? `${placeOf(element.parentElement)}>${kind(element)}` : ''

  const ROWS = 12
  /** Of long rows that are alike the first ones */
  const parts = (element: Element) => [...element.childNodes].filter((node, i, all) => !(node instanceof Element) || node.textContent!.length < 12
    || all.slice(0, i).filter(other => other instanceof Element && kind(other) === kind(node)).length < ROWS)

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
    if (node instanceof HTMLImageElement) {
      const [, drawn, file] = /\/picture\/([^?]+?)-\d+x|([\w-]+?)(?:-[\w-]{8})?\.(?:png|jpg|svg)$/.exec(node.src) ?? []
      return drawn || file ? [`(${decodeURIComponent(drawn ?? file)})`] : []
    }
    if (!shows(node))
      return []
    // It tells how far it is.
    if (node.tagName === 'UNI-VIDEO')
      return ['(film)']
    if (node instanceof HTMLIFrameElement)
      return node.src ? [`(${node.src.replace(location.origin, '')})`] : []
    if (node instanceof HTMLInputElement || node instanceof HTMLTextAreaElement)
      return [`[${node.value}]`]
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

  /** Closes a layer or leaves the page */
  const ends = (element: Element) => /mask|close/.test(element.className) || Boolean(element.closest('.bar-left')) || /^(?:取消|关闭|否|我?再想想)$/.test(words(element).join(''))

  const reached = (element: Element) => {
    const box = element.getBoundingClientRect()
    const top = document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2)
    return top && element.contains(top)
  }

  /** Returns the way back. */
  function scrollTo(element: Element) {
    const places: [Element, number, number][] = []
    for (let outer = element.parentElement; outer; outer = outer.parentElement)
      places.push([outer, outer.scrollLeft, outer.scrollTop])
    element.scrollIntoView({ block: 'center' })
    return () => places.forEach(([outer, left, top]) => outer.scrollTo(left, top))
  }

  const emptyFields = () => [...document.querySelectorAll<HTMLInputElement>('input, textarea')].filter(field => !field.value && !field.disabled && !field.readOnly && shows(field))

  async function bringIntoView(element: Element) {
    if (reached(element))
      return true
    const back = scrollTo(element)
    if (reached(element))
      await held.drawn()
    else
      back()
    return reached(element)
  }

  /** Whoever taps on has filled in the form. */
  async function fill() {
    const empty = emptyFields()
    for (const field of empty) {
      field.value = ['tel', 'number', 'digit'].includes(field.type) || field.maxLength === 11 ? '13912345678'.slice(0, field.maxLength > 0 ? field.maxLength : 11) : '山野同行'
      field.dispatchEvent(new Event('input', { bubbles: true }))
    }
    if (empty.length)
      await held.drawn()
  }

  function tappable() {
    const seen = new Map<string, number>()
    return [...document.body.querySelectorAll<HTMLElement>('*')].filter(element => takesTaps(element) && !element.parentElement?.closest('.bar-left') && !/uni-video-/.test(String(element.className))).map((element) => {
      const place = placeOf(element)
      seen.set(place, (seen.get(place) ?? 0) + 1)
      return { element, place, key: `${place} ${seen.get(place)}` }
    }).filter(({ element }) => shows(element))
  }

  async function tap({ tapped, over, vain, once, asking }: Done): Promise<Tap | undefined> {
    held.vain = undefined
    // A film that fills the screen covers the rest.
    await document.exitFullscreen().catch(() => {})
    read.clear()
    const every = tappable()
    const beside = (element: Element) => [...element.parentElement!.children].filter(other => kind(other) === kind(element)).length > 1
    // Who is in a hurry sends the form as it is.
    const field = emptyFields()[0]
    const hasty = field && `nothing in ${placeOf(field)}`
    const send = field && !tapped.includes(hasty!) && every.findLast(({ element, place }) => field.compareDocumentPosition(element) & Node.DOCUMENT_POSITION_FOLLOWING && every.filter(other => other.place === place).length === 1 && !ends(element))
    if (send && await bringIntoView(send.element)) {
      const name = `nothing filled in: ${words(send.element).join(' ').slice(0, 40)}`
      send.element.click()
      return { name, place: hasty!, key: hasty!, beside: false, last: false, back: false }
    }
    await fill()
    read.clear()
    const all = every.filter(({ place, key }) => !tapped.includes(key) && !over.includes(place))
    // What ends something comes last, and then what can be done once more.
    for (const { element, place, key } of [...all.filter(one => !ends(one.element)), ...all.filter(one => ends(one.element)), ...every.filter(one => once.includes(one.key))]) {
      if (!await bringIntoView(element))
        continue
      const tap = { name: words(element).join(' ').slice(0, 40) || kind(element), place, key, beside: beside(element), last: all.length + once.length === 1, back: Boolean(element.closest('.bar-left')), vain: once.includes(key) ? undefined : (['in vain', 'refused'] as const)[vain.filter(other => other === key).length] }
      held.vain = tap.vain
      // Whatever was asked for before this tap is answered after it.
      const [before] = !once.includes(key) ? [] : asking.findLast(([other, there]) => tap.beside ? there === place && other !== key : other === key) ?? []
      const former = every.find(one => one.key === before)?.element
      if (former && reached(former)) {
        held.slow = true
        former.click()
        await held.pass(700)
        held.slow = false
      }
      if (!former || reached(element))
        element.click()
      if (former) {
        await held.pass(700)
        await held.answered()
        held.arrive()
      }
      return tap
    }
  }
  const readPage = () => {
    read.clear()
    return lines(document.body)
  }

  const known: Record<string, string> = held.stored
  /** They are new each time, or only copies. */
  const unkept = /^(?:TOKEN|__DC|LocalDict)/
  /** What the phone keeps since the last look, choices for the page before among it */
  function kept() {
    const changed = Object.keys({ ...known, ...localStorage }).filter(key => known[key] !== localStorage[key] && !unkept.test(key)).sort()
    return changed.map((key) => {
      known[key] = localStorage[key]
      return `keeps ${key} ${(known[key] ?? 'no more').replace(/^\{"type":"\w+","data":(.*)\}$/, '$1').replace(/\b17920\d{8}\b/g, 'NOW').slice(0, 200)}`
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
      for (const [type, y] of [['touchstart', 300], ['touchmove', 350], ['touchmove', 500], ['touchend', 500]] as [string, number][]) {
        const finger = new Touch({ identifier: 1, target, clientX: 100, clientY: y, pageX: 100, pageY: y })
        target.dispatchEvent(new TouchEvent(type, { touches: type === 'touchend' ? [] : [finger], changedTouches: [finger], targetTouches: [finger], bubbles: true, cancelable: true }))
        await held.pass(50)
      }
    },
    'reads to the end': async () => {
      document.querySelectorAll('*').forEach(element => element.scrollHeight > element.clientHeight + 1 && element.scrollTo(0, element.scrollHeight))
      await held.drawn()
    },
    'puts the phone away and takes it out again': async () => {
      for (const state of ['hidden', 'visible']) {
        Object.defineProperty(document, 'visibilityState', { configurable: true, value: state })
        document.dispatchEvent(new Event('visibilitychange'))
        await held.pass(2000)
      }
    },
  }
  Object.assign(window, { around: { lines: readPage, ways: () => ways.splice(0), kept, tap, moves, move: (name: keyof typeof moves) => moves[name]() } })
}
