import { computed, inject, onUnmounted } from 'vue'
import { inBackground } from '@/services/clients/failure'
import { containerKey } from './container'
import { useLoad } from './use-load'
import { onUserChange } from './user-change'

/**
 * What stands beside the lists of a container: asked for at once, on every pull, and for every user. It holds nothing
 * until the first answer, so that its place can be kept; a failure leaves what was there, or the default. Where nobody
 * misses it, it is asked for `quietly`.
 */
export function usePulled<T>(ask: () => Promise<T>, byDefault: T) {
  const page = useLoad(ask)
  const reload = () => page.load()
  onUnmounted(inject(containerKey, undefined)?.add({ reload }) ?? (() => {}))
  inBackground(reload)
  onUserChange(() => page.begin())

  /** Nothing has come yet, and what is there is the default. */
  const failed = computed(() => page.state === 'failed')
  return Object.assign(computed<T | undefined>({ get: () => failed.value ? byDefault : page.data, set: value => page.data = value }), { reload, failed })
}
