import type { Loaded } from './use-load'
import { onShow } from '@dcloudio/uni-app'
import { computed } from 'vue'
import { underway } from '@/services/payment/results'
import { useAwaited, useCountdown } from './timers'

/** Seconds in which a back end hears of a payment, if there was one */
const HEARS = 15

/**
 * Asks about an order until it is paid. Its back end may hear of that later than the user is back, and whoever reads
 * until then that he has not paid would pay once more: what is returned tells that nobody knows yet.
 */
export function useOutcome(page: Loaded<any>, orderNum: () => string | undefined, waits: () => boolean) {
  const { left, start } = useCountdown()
  onShow(() => start(HEARS))
  useAwaited(async () => {
    // A guest is not led to the login each time.
    if (page.data && waits())
      await page.peek()
    return !waits()
  })
  return computed(() => left.value > 0 && waits() && underway.value !== undefined && underway.value === orderNum())
}
