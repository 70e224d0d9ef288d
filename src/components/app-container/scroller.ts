import type { Ref } from 'vue'
import type { Scroller } from '@/composables/container'
import { clamp } from 'es-toolkit'
import { getCurrentInstance, nextTick, provide, ref } from 'vue'
import { scrollerKey } from '@/composables/container'
import { useMeasure } from '@/composables/measure'

/** Moves a scroll area, and finds places in it for what is inside. `bar` names what stands above it or floats over its top. */
export function useScroller(offset: Ref<number>, area: string, bar?: string) {
  const owner = getCurrentInstance()!.proxy
  const find = useMeasure()
  const getNavRect = async () => bar ? (await find(bar))[0] : undefined
  const barHeight = async () => (await getNavRect())?.height ?? 0

  const asked = ref(0)
  async function setScrollTop(top: number | string) {
    // The scroll area only moves when the value changes.
    asked.value = offset.value
    await nextTick()
    asked.value = Number.parseFloat(String(top)) || 0
  }

  /** The area, where its content stands, and how much of it lies under the bar. `offset` is a moment late when the content has just become shorter. */
  async function measure() {
    const [around, covered] = await find(area, bar ?? area)
    const { top, height, scrollTop, scrollHeight } = around ?? { top: 0, height: 0, scrollTop: offset.value, scrollHeight: Infinity }
    return { top, height, scrollTop, end: scrollHeight - height, covered: bar && covered ? Math.max(0, covered.height - top) : 0 }
  }

  const scroller: Scroller = {
    offset: () => offset.value,
    scrollTo: setScrollTop,
    barHeight,
    async bring(place, below = 0) {
      const { top, scrollTop, end, covered } = await measure()
      // The area would move past its end, and back.
      const to = clamp(place + scrollTop - top - covered - below, 0, end)
      await setScrollTop(to)
      return to
    },
    follow(selector, below, tell) {
      // An element that only touches the line is not there yet; the second threshold tells when it is.
      const observer = uni.createIntersectionObserver(owner, { observeAll: true, thresholds: [0, 1e-5] })
      measure().then(({ height, covered }) => {
        const line = covered + below
        observer.relativeTo(area, { top: -line, bottom: line + 1 - height })
          .observe(selector, ({ id, intersectionRatio }: UniApp.ObserveResult & { id?: string }) => tell(id ?? '', intersectionRatio > 0))
      })
      return () => observer.disconnect()
    },
  }
  provide(scrollerKey, scroller)

  /** Brings an element to the middle. */
  async function scrollIntoView(id: string) {
    const [around, element] = await find(area, `#${id}`)
    if (around && element)
      await setScrollTop(Math.max(0, offset.value + element.top - around.top - (around.height - element.height) / 2))
  }

  return { asked, setScrollTop, getNavRect, scrollIntoView }
}
