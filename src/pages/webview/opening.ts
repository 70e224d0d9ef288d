import type { Ref } from 'vue'
import { onUnmounted, ref, watch } from 'vue'
import { phone } from '@/platform'
import { inPageTree } from '@/platform/web-page'
import { isOutside } from '@/services/words/address'

/** How long the page tree may take. It may still come later. */
const PATIENCE = 15_000

/**
 * What the user sees until the page is there. Pages of the page tree say when; those of other sites may say nothing,
 * and show at once.
 */
export function useOpening(isThere: Ref<boolean>, begin: () => string) {
  const state = ref<'loading' | 'failed' | 'refused' | 'there'>('loading')
  let timer: ReturnType<typeof setTimeout> | undefined

  async function load() {
    clearTimeout(timer)
    state.value = 'loading'
    if (await phone.network().catch(() => 'unknown') === 'none')
      return void (state.value = 'failed')
    const address = begin()
    if (!isOutside(address))
      state.value = 'refused'
    else if (!inPageTree(address))
      state.value = 'there'
    else
      timer = setTimeout(() => state.value = 'failed', PATIENCE)
  }

  watch(isThere, () => {
    clearTimeout(timer)
    state.value = 'there'
  })
  onUnmounted(() => clearTimeout(timer))
  return { state, load }
}
