import { getCurrentInstance, inject, nextTick } from 'vue'
import { scrollerKey } from '@/composables/container'

/** Two lists share one scroll area; each is found again where its reader left it. */
export function usePlaces() {
  const owner = getCurrentInstance()!.proxy
  const scroller = inject(scrollerKey)
  const depths: Record<string, number> = {}

  const tops = () => new Promise<number[]>(done => uni.createSelectorQuery().in(owner).select('.activities').boundingClientRect().select('.activities-bar').boundingClientRect().exec((rects: UniApp.NodeInfo[]) => done(rects.map(rect => rect.top ?? 0))))

  return async (from: string, to: string, change: () => void) => {
    const [top, bar] = await tops()
    depths[from] = bar - top
    change()
    const depth = depths[to] ?? 0
    // Above the lists nothing changes as long as the strip does not stick.
    if (bar - top < 1 && depth < 1)
      return
    await nextTick()
    const [now] = await tops()
    scroller?.bring(now + depth)
  }
}
