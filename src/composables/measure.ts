import { getCurrentInstance, nextTick, onActivated, onUnmounted } from 'vue'

/** Where an element stands in the window, how large it is, and how far it has scrolled of what, in px */
export type Rect = Record<'top' | 'left' | 'width' | 'height' | 'scrollTop' | 'scrollHeight', number>
type Found = (Rect | undefined)[]

/**
 * Measures by their selectors what this component has drawn, or anything on its page. It always answers: whatever is not
 * there, or has gone with the component, has no place.
 */
export function useMeasure({ wholePage = false } = {}) {
  const instance: any = getCurrentInstance()!
  const gone = new Promise<Found>(done => onUnmounted(() => done([])))
  /** In a browser a page below another one has no size: it is asked once it shows again. */
  let waiting: (() => void)[] = []
  onActivated(() => {
    waiting.forEach(goOn => goOn())
    waiting = []
  })

  async function find(selectors: string[]): Promise<Found> {
    await nextTick()
    if (instance.proxy.$el.isConnected === false)
      await new Promise<void>(done => waiting.push(done))
    if (instance.isUnmounted)
      return []
    // Unless they are told which one, phones ask the page on top, and never answer for one below it.
    const page = (instance.$pageInstance ?? instance.root).proxy
    const query = (uni.createSelectorQuery as (page: unknown) => UniApp.SelectorQuery)(page).in(wholePage ? page : instance.proxy)
    selectors.forEach(selector => query.select(selector).fields({ rect: true, size: true, scrollOffset: true }, () => {}))
    return new Promise(done => query.exec(found => done(found.map((rect: Rect | null) => rect ?? undefined))))
  }
  return (...selectors: string[]) => Promise.race([gone, find(selectors)])
}
