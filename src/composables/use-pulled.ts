import type { Ref } from 'vue'
import { inject, onUnmounted, ref, shallowRef } from 'vue'
import { Failure, inBackground } from '@/services/clients/failure'
import { containerKey } from './container'
import { onUserChange } from './user-change'

interface Pulled<T> extends Ref<T | undefined> {
  reload: () => Promise<boolean>
  /** The same for a user who waits for it: a failure is told. */
  again: () => Promise<boolean>
  /** Nothing has come yet, and what is there is the default. */
  failed: Ref<boolean>
}

/**
 * What stands beside the lists of a container: asked for at once, on every pull, and for every user. It holds nothing
 * until the first answer, so that its place can be kept; a failure leaves what was there, or the default.
 */
export function usePulled<T>(ask: () => Promise<T>, byDefault: T): Pulled<T> {
  const value = shallowRef<T>()
  const failed = ref(false)
  let newest = 0

  async function load(awaited: boolean) {
    const mine = ++newest
    try {
      const answer = await ask()
      if (mine === newest) {
        value.value = answer
        failed.value = false
      }
      return true
    }
    catch (reason) {
      if (mine === newest && value.value === undefined) {
        value.value = byDefault
        failed.value = true
      }
      if (awaited && reason instanceof Failure)
        reason.tell()
      return false
    }
  }
  const reload = () => load(false)
  const again = () => load(true)

  onUnmounted(inject(containerKey, undefined)?.add({ reload: again }) ?? (() => {}))
  inBackground(reload)
  onUserChange(() => inBackground(reload))

  return Object.assign(value, { reload, again, failed })
}
