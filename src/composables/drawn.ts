import { getCurrentInstance, inject, onUnmounted, watch } from 'vue'
import { pause } from '@/platform/pause'
import { begunOn } from '@/platform/presence'
import { drawFailure } from '@/services/clients/failure'
import { sheetKey } from './layers'
import { onShowAgain } from './show-again'

/** For whatever draws a failure in its place: nobody else tells it then. */
export function useDrawn(fails: () => unknown) {
  const page = begunOn()
  let end = () => {}
  watch(() => Boolean(fails()), (there) => {
    end()
    end = there ? drawFailure(page) : () => {}
  }, { immediate: true })
  onUnmounted(() => end())
}

/** Asks again for what has failed when its page shows again, or the sheet around it, unless the page has done so itself. */
export function askAgain(failed: () => boolean, again: () => unknown) {
  // What is made later than its page is drawn by something that asks for it.
  if (!getCurrentInstance())
    return
  const retry = () => failed() && again()
  onShowAgain(() => pause(0).then(retry))
  watch(inject(sheetKey, () => false), there => there && retry(), { immediate: true })
}
