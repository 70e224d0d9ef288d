import type { Loaded } from './use-load'
import { computed, watch } from 'vue'
import { endPayment, mayBePaid } from '@/services/payment/results'
import { useAwaited } from './timers'

/**
 * Asks about an order until it is paid. Its back end may hear of that later than the user is back, and whoever reads
 * until then that he has not paid would pay once more: what is returned tells that nobody knows yet.
 */
export function useOutcome(page: Loaded<any>, orderNum: () => string | undefined, waits: () => boolean) {
  useAwaited(async () => {
    // A guest is not led to the login each time.
    if (page.state !== 'loading' && waits())
      await page.peek()
    return !waits()
  })
  watch(() => page.data && !waits() && orderNum(), decided => decided && endPayment(decided))
  return computed(() => waits() && mayBePaid(orderNum()))
}
