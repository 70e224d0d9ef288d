import type { Ref } from 'vue'
import { inject, onUnmounted, shallowRef } from 'vue'
import { inBackground } from '@/services/clients/failure'
import { containerKey } from './container'
import { onUserChange } from './user-change'

/**
 * What stands beside the lists of a container: asked for at once, on every pull, and for every user. It holds nothing
 * until the first answer, so that its place can be kept; a failure leaves what was there, or the default.
 */
export function usePulled<T>(ask: () => Promise<T>, byDefault: T): Ref<T | undefined> & { reload: () => Promise<boolean> } {
  const value = shallowRef<T>()
  let newest = 0

  async function reload() {
    const mine = ++newest
    const answer = await ask().catch(() => value.value ?? byDefault)
    if (mine === newest)
      value.value = answer
    return true
  }

  onUnmounted(inject(containerKey, undefined)?.add({ reload, more: () => {} }) ?? (() => {}))
  inBackground(reload)
  onUserChange(() => inBackground(reload))

  return Object.assign(value, { reload })
}
