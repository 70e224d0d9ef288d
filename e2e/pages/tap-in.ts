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

/** Runs in the page after what reads it, and taps what has not been tapped yet. */
export function tapIn() {
  const { held, around } = window as any
  const { shows, kind, words, forget } = around as { shows: (element: Element) => boolean, kind: (element: Element) => string, words: (node: Node) => string[], forget: () => void }
  const takesTaps = (element: any) => Object.getOwnPropertySymbols(element).some(name => name.description === '_vei' && element[name].onClick)
  const placeOf = (element: Element | null): string => element && element !== document.body ? `${placeOf(element.parentElement)}>${kind(element)}` : ''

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
    forget()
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
    forget()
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
  Object.assign(around, { tap })
}
