import { onUnmounted } from 'vue'
import { bound } from '@/platform/presence'

/** Hears of an event for as long as the component lives. */
export function useEvent<T>(name: string, run: (payload: T) => void) {
  const hear = bound(run)
  uni.$on(name, hear)
  onUnmounted(() => uni.$off(name, hear))
}
