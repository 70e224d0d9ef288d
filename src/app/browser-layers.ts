/** What browsers do beside the pages, and web views with them: the framework draws pictures there, and history goes back there. */
import { ref } from 'vue'
import { upperLayer, useClosing } from '@/composables/layers'
import { useInsets } from '@/composables/use-insets'
import { isLeaving } from '@/platform/jump'

/** The framework's viewer of pictures is a layer as any other, but tells nobody that it comes and goes. */
export function followPictures() {
  const shown = ref(false)
  useClosing(() => shown.value, () => () => uni.closePreviewImage({ fail() {} }))
  const place = document.body.appendChild(Object.assign(document.createElement('div'), { id: 'u-a-p' }))
  new MutationObserver(() => {
    shown.value = place.hasChildNodes()
    // Where its number and its cross begin
    place.style.setProperty('--bar', useInsets().above)
  }).observe(place, { childList: true })
}

/**
 * The browser's own way back, be it a button or a gesture, closes a layer before it leaves the page. It listens before
 * the framework does, which ends the page at once.
 */
export function followHistory() {
  let close: ReturnType<typeof upperLayer>
  window.addEventListener('popstate', (event) => {
    const { position } = getApp().$router.options.history.state
    const steps = position - (event.state?.position ?? position)
    // Back where the layer lies. What closes it may lead on, so it had to wait for this.
    if (close && !steps) {
      event.stopImmediatePropagation()
      close()
      close = undefined
      return
    }
    // Pages leave by the same steps.
    if (steps > 0 && !isLeaving())
      close ??= upperLayer()
    // A second step back may have come before the first one was taken back.
    if (close) {
      event.stopImmediatePropagation()
      history.go(steps)
    }
  })
}
