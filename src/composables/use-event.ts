import { onUnmounted } from 'vue'

/** Hears of an event for as long as the component lives. */
export function useEvent<T>(name: string, hear: (payload: T) => void) {
  uni.$on(name, hear)
  onUnmounted(() => uni.$off(name, hear))
}
