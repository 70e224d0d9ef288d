import type { Ref } from 'vue'
import { inject, onUnmounted, ref, shallowRef } from 'vue'
import { inBackground, tellUndrawn } from '@/services/clients/failure'
import { containerKey } from './container'
import { askAgain } from './drawn'
import { onUserChange } from './user-change'

interface Pulled<T> extends Ref<T | undefined> {
  reload: () => Promise<boolean>
  /** Nothing has come yet, and what is there is the default. */
  failed: Ref<boolean>
}

/**
 * What stands beside the lists of a container: asked for at once, on every pull, and for every user. It holds nothing
 * until the first answer, so that its place can be kept; a failure leaves what was there, or the default, and is told
 * unless the page draws it. Where nobody misses it, it is asked for `quietly`.
 */
export function usePulled<T>(ask: () => Promise<T>, byDefault: T): Pulled<T> {
  const value = shallowRef<T>()
  const failed = ref(false)
  let newest = 0
  /** What is there is not the newest. */
  let lost = false

  async function reload() {
    const mine = ++newest
    lost = false
    try {
      const answer = await ask()
      if (mine === newest) {
        value.value = answer
        failed.value = false
      }
      return true
    }
    catch (reason) {
      if (mine !== newest)
        return false
      lost = true
      if (value.value === undefined) {
        value.value = byDefault
        failed.value = true
      }
      await tellUndrawn(reason)
      return false
    }
  }

  onUnmounted(inject(containerKey, undefined)?.add({ reload }) ?? (() => {}))
  askAgain(() => lost, reload)
  inBackground(reload)
  onUserChange(() => inBackground(reload))

  return Object.assign(value, { reload, failed })
}
