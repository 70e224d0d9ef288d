import { inject } from 'vue'
import { scrollerKey } from '@/composables/container'
import { useMeasure } from '@/composables/measure'

/** Two lists share one scroll area; each is found again where its reader left it. */
export function usePlaces() {
  const measure = useMeasure()
  const scroller = inject(scrollerKey)
  const depths: Record<string, number> = {}

  const tops = async () => (await measure('.activities', '.activities-bar')).map(rect => rect?.top ?? 0)

  return async (from: string, to: string, change: () => void) => {
    const [top, bar] = await tops()
    depths[from] = bar - top
    change()
    const depth = depths[to] ?? 0
    // Above the lists nothing changes as long as the strip does not stick.
    if (bar - top < 1 && depth < 1)
      return
    const [now] = await tops()
    scroller?.bring(now + depth)
  }
}
