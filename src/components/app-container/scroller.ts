import type { Ref } from 'vue'
import type { Scroller } from '@/composables/container'
import { getCurrentInstance, provide } from 'vue'
import { scrollerKey } from '@/composables/container'

/** Places of elements in the container: for what is inside it, and for its page. */
export function useScroller(offset: Ref<number>, setScrollTop: (top: number) => Promise<void>) {
  const container = getCurrentInstance()!.proxy
  const rectOf = (selector: string) => new Promise<UniApp.NodeInfo | undefined>(done => uni.createSelectorQuery().in(container).select(selector).boundingClientRect(rect => done(rect as UniApp.NodeInfo)).exec())
  const getNavRect = () => rectOf('#transparency')
  const barHeight = async () => (await getNavRect())?.height ?? 0

  const scroller: Scroller = {
    barHeight,
    bring: async (top, below = 0) => setScrollTop(Math.max(0, top + offset.value - await barHeight() - below)),
    follow(selector, below, tell) {
      // An element that only touches the line is not there yet; the second threshold tells when it is.
      const observer = uni.createIntersectionObserver(container, { observeAll: true, thresholds: [0, 1e-5] })
      Promise.all([barHeight(), rectOf('.container-scroll')]).then(([bar, area]) => {
        const { top = 0, height = 0 } = area ?? {}
        const line = bar + below - top
        observer.relativeTo('.container-scroll', { top: -line, bottom: line + 1 - height })
          .observe(selector, ({ id, intersectionRatio }: UniApp.ObserveResult & { id?: string }) => tell(id ?? '', intersectionRatio > 0))
      })
      return () => observer.disconnect()
    },
  }
  provide(scrollerKey, scroller)

  /** Brings an element to the middle. */
  async function scrollIntoView(id: string) {
    const [area, element] = await Promise.all([rectOf('.container-scroll'), rectOf(`#${id}`)])
    if (area && element)
      await setScrollTop(Math.max(0, offset.value + element.top! - area.top! - (area.height! - element.height!) / 2))
  }

  return { getNavRect, scrollIntoView }
}
