/**
 * What lies over a page. Maps are drawn by the phone itself, above everything that the page draws, so they make way for
 * menus, sheets and dialogs.
 */
import type { InjectionKey, Ref } from 'vue'
import { computed, inject, onUnmounted, ref, watch } from 'vue'
import { idOf, ownPage } from '@/platform/presence'
import { rest } from '@/platform/rest'
import { getCurrentPagesId } from '@/services/navigation'
import { hold } from './hold'

export const layersKey: InjectionKey<Ref<number>> = Symbol('layers')

/** Whether the sheet around something shows */
export const sheetKey: InjectionKey<() => boolean> = Symbol('sheet')

type Close = () => unknown

/** What shows and can be closed, the newest last */
const open: { page: string, close: () => Close | undefined }[] = []

/** The way to close the uppermost layer of the page on top, be it a popup's, if there is one */
export function upperLayer(): Close | undefined {
  const page = idOf(getCurrentPages().pop())
  return open.filter(layer => layer.page === page).pop()?.close()
}

/** Closes it, and tells whether it could. */
export function closeLayer(): boolean {
  const close = upperLayer()
  close?.()
  return Boolean(close)
}

/**
 * The phone's own way back closes a layer before it leaves the page, if `close` names a way. What shows may come so late
 * that another page lies over its own.
 */
export function useClosing(shown: () => boolean, close: () => Close | undefined, own = ownPage()) {
  const layer = { page: '', close }
  function list(there: boolean) {
    if (open.includes(layer))
      open.splice(open.indexOf(layer), 1)
    if (there)
      open.push(Object.assign(layer, { page: own ?? getCurrentPagesId() }))
    hold(layer, there && Boolean(close()), layer.page)
  }
  watch(shown, list, { immediate: true })
  onUnmounted(() => list(false))
}

/** Tells the page of a layer as long as it shows. */
export function useLayer(shown: () => boolean, close: () => Close | undefined) {
  watch(shown, () => rest())
  useClosing(shown, close)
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
