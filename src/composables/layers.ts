/**
 * What lies over a page. Maps are drawn by the phone itself, above everything that the page draws, so they make way for
 * menus, sheets and dialogs.
 */
import type { InjectionKey, Ref } from 'vue'
import { computed, inject, onUnmounted, ref, watch } from 'vue'
import { insideHost } from '@/platform'
import { TREE_KEY } from '@/platform/bridge'
import { tellApp } from '@/platform/host'
import { getCurrentPagesId, goBack } from '@/services/navigation'

export const layersKey: InjectionKey<Ref<number>> = Symbol('layers')

type Close = () => unknown

/** What shows and can be closed, the newest last */
const open: { page: string, close: () => Close | undefined }[] = []

/** Closes the uppermost layer of the page on top. Tells whether there was one. */
export function closeLayer(): boolean {
  const page = getCurrentPagesId()
  const close = open.filter(layer => layer.page === page).pop()?.close()
  close?.()
  return Boolean(close)
}

/** Who answers the phone's own way back in the page tree: a page that is shown and asks first, or an open layer. */
const holders = new Set<() => unknown>()

/** The app around the page tree hears the key, and would close the web view with all that stands in it. */
export function hold(answer: () => unknown, held: boolean) {
  held ? holders.add(answer) : holders.delete(answer)
  tellApp(TREE_KEY.HOLD, { held: holders.size > 0 })
}

/** The app has heard the key, and leaves it to the page tree. */
export function wayBack() {
  // A page may come before the one below it has gone.
  const page = [...holders].filter(answer => answer !== closeLayer).pop()
  if (page)
    page()
  else if (!closeLayer())
    goBack()
}

/** The phone's own key closes a layer before it leaves the page, if `close` names a way. */
function useKey(shown: () => boolean, close: () => Close | undefined) {
  const layer = { page: '', close }
  function list(there: boolean) {
    if (open.includes(layer))
      open.splice(open.indexOf(layer), 1)
    if (there)
      open.push(Object.assign(layer, { page: getCurrentPagesId() }))
    const closable = open.some(layer => layer.close())
    if (insideHost && closable !== holders.has(closeLayer))
      hold(closeLayer, closable)
  }
  watch(shown, list)
  onUnmounted(() => list(false))
}

/** Tells the page of a layer as long as it shows. */
export function useLayer(shown: () => boolean, close?: () => Close | undefined) {
  if (close)
    useKey(shown, close)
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
