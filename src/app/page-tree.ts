/** The page tree inside the app's web view: it takes what the app around it hands in. */
import type { Change } from '@/platform/bridge'
import { hold, wayBack } from '@/composables/layers'
import { relayEvents, TREE_KEY } from '@/platform/bridge'
import { tellApp } from '@/platform/host'
import { config } from '@/services/config'

/** Others post to this window too, whatever they like. */
function take(change: Change | null | string) {
  if (!change || typeof change !== 'object')
    return
  if ('event' in change)
    uni.$emit(change.event, change.payload)
  else if ('storage' in change)
    window[change.storage].setItem(change.key, change.value)
  else if ('style' in change)
    document.documentElement.style.setProperty(change.style, change.value)
}

/** The phone's own key closes a picture that fills the screen, and leaves the page below with all that was written there. */
function holdForPictures() {
  const close = () => uni.closePreviewImage({ fail() {} })
  uni.addInterceptor('previewImage', {
    invoke: () => void setTimeout(() => {
      const viewer = document.getElementById('u-a-p')
      if (!viewer?.childElementCount)
        return
      hold(close, true)
      new MutationObserver((_, watcher) => {
        if (viewer.childElementCount)
          return
        watcher.disconnect()
        hold(close, false)
      }).observe(viewer, { childList: true })
    }, 100),
  })
}

export function listenToApp() {
  // On phones the web view itself speaks, with the voice of this very page.
  window.addEventListener('message', ({ data, source, origin }: MessageEvent) => {
    if (source === window.parent && [location.origin, config.appUrl].includes(origin))
      take(data)
  })

  const { arrive } = relayEvents(text => tellApp(TREE_KEY.EVENT, { text }))
  uni.$on(TREE_KEY.EVENT, arrive)
  // The framework then runs the page's own hooks, as for a page that comes to the front.
  uni.$on(TREE_KEY.SHOW, () => document.dispatchEvent(new Event('visibilitychange')))
  uni.$on(TREE_KEY.LEAVE, wayBack)
  holdForPictures()
  // Below the page that covers it a film would go on, and be heard.
  uni.$on(TREE_KEY.HIDE, () => document.querySelectorAll('video').forEach(film => film.pause()))
}
