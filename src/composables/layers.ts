/**
 * What lies over a page. Maps are drawn by the phone itself, above everything that the page draws, so they make way for
 * menus, sheets and dialogs.
 */
import type { InjectionKey, Ref } from 'vue'
import { computed, inject, onUnmounted, ref, watch } from 'vue'

export const layersKey: InjectionKey<Ref<number>> = Symbol('layers')

/** Tells the page of a layer as long as it shows. */
export function useLayer(shown: () => boolean) {
  const layers = inject(layersKey, undefined)
  if (!layers)
    return
  let told = false
  function tell(there: boolean) {
    if (there !== told)
      layers!.value += there ? 1 : -1
    told = there
  }
  watch(shown, tell, { immediate: true })
  onUnmounted(() => tell(false))
}

/** Whether any layer lies over the page. */
export function useCovered() {
  const layers = inject(layersKey, ref(0))
  return computed(() => layers.value > 0)
}
