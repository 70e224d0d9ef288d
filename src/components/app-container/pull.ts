import { computed, ref } from 'vue'

const SEEN = 60
const ENOUGH = 80

/** Pulling a list down from its top. Distances are px of the finger's way. `refresh` tells whether all has come. */
export function usePull(refresh: () => Promise<boolean>) {
  const distance = ref(0)
  const state = ref<'pulling' | 'refreshing' | 'done'>('pulling')
  let start: number | undefined

  const fingerAt = (event: any): number => event.touches[0].pageY

  return {
    distance,
    state,
    /** The height of the box above the list, in rpx. */
    height: computed(() => distance.value > (state.value === 'done' ? 20 : SEEN) ? distance.value : 0),
    ready: computed(() => distance.value >= ENOUGH),

    begin(event: any, atTop: boolean) {
      start = atTop && state.value === 'pulling' ? fingerAt(event) : undefined
    },
    move(event: any) {
      if (start !== undefined && state.value === 'pulling')
        distance.value = Math.max(0, fingerAt(event) - start)
    },
    async end() {
      if (state.value !== 'pulling')
        return
      if (distance.value < ENOUGH) {
        distance.value = 0
        return
      }
      distance.value = ENOUGH
      state.value = 'refreshing'
      const came = await refresh()
      state.value = 'done'
      // The user reads a word of it, unless it failed.
      setTimeout(() => {
        distance.value = 0
        state.value = 'pulling'
      }, came ? 1000 : 0)
    },
  }
}
