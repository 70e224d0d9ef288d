import type { Loaded } from './use-load'
import { onShow } from '@dcloudio/uni-app'
import { computed, ref } from 'vue'
import { underway } from '@/services/payment/results'
import { useAwaited } from './timers'

/** ms in which a back end hears of a payment, if there was one */
const HEARS = 15_000

/**
 * Asks about an order until it is paid. Its back end may hear of that later than the user is back, and whoever reads
 * until then that he has not paid would pay once more: what is returned tells that nobody knows yet.
 */
export function useOutcome(page: Loaded<any>, orderNum: () => string | undefined, waits: () => boolean) {
  const back = ref(false)
  let timer: ReturnType<typeof setTimeout>
  onShow(() => {
    back.value = true
    clearTimeout(timer)
    timer = setTimeout(() => back.value = false, HEARS)
  })
  useAwaited(async () => {
    // A guest is not led to the login each time.
    if (page.data && waits())
      await page.peek()
    return !waits()
  })
  return computed(() => back.value && waits() && underway.value !== undefined && underway.value === orderNum())
}
