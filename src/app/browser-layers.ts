/** What browsers do beside the pages, and web views with them: the framework draws pictures there, and history goes back there. */
import { ref } from 'vue'
import { closeLayer, useClosing } from '@/composables/layers'
import { arrival } from '@/platform/jump'

/** The framework's viewer of pictures is a layer as any other, but tells nobody that it comes and goes. */
export function followPictures() {
  const shown = ref(false)
  useClosing(() => shown.value, () => () => uni.closePreviewImage({ fail() {} }))
  const place = document.body.appendChild(Object.assign(document.createElement('div'), { id: 'u-a-p' }))
  new MutationObserver(() => shown.value = place.hasChildNodes()).observe(place, { childList: true })
}

/**
 * The browser's own way back, be it a button or a gesture, closes a layer before it leaves the page. It listens before
 * the framework does, which ends the page at once.
 */
export function followHistory() {
  let returns = false
  window.addEventListener('popstate', (event) => {
    const { position } = getApp().$router.options.history.state
    const steps = position - (event.state?.position ?? position)
    // Pages leave by the same steps.
    const closes = !returns && steps > 0 && !arrival() && closeLayer()
    if (closes || returns)
      event.stopImmediatePropagation()
    if (closes)
      history.go(steps)
    returns = closes
  })
}
