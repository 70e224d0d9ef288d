import { computed, ref } from 'vue'
import { usePoll } from '@/composables/timers'

/** Asks again and again, and tells as long as it does, plus `linger` ms in which a quick answer can be noticed. */
export function useRefresh(ask: () => Promise<unknown>, wait: number, linger = 0) {
  const works = ref(0)
  async function load() {
    works.value++
    try {
      await ask()
    }
    finally {
      setTimeout(() => works.value--, linger)
    }
  }
  return { load, ...usePoll(load, wait), running: computed(() => works.value > 0) }
}
