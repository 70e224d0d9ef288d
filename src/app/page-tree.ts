/** The page tree inside the app's web view: it takes what the app around it hands in. */
import type { Change } from '@/platform/bridge'
import { onLaunch } from '@dcloudio/uni-app'
import { hold, isHeld } from '@/composables/hold'
import { closeLayer } from '@/composables/layers'
import { leavePage } from '@/composables/use-way-back'
import { phone } from '@/platform'
import { relayEvents, TREE_KEY } from '@/platform/bridge'
import { isAlone, onPhone, tellApp } from '@/platform/hosted'
import { cover } from '@/platform/presence'
import { onSwipe } from '@/platform/swipe'
import { config } from '@/services/config'
import { takeSession } from '@/services/login/handed'
import { backTo } from '@/services/navigation'
import { forgetUser, knownUserId } from '@/services/session'

/**
 * Only the start page learns from the app for whom the others act, so every visit begins there, whatever the address
 * names. In a browser of its own a page acts for nobody.
 */
export function beginAtStart() {
  if (isAlone())
    knownUserId() && forgetUser()
  else if (!location.pathname.endsWith('/pages/startup/startup-h5'))
    history.replaceState(history.state, '', `${import.meta.env.BASE_URL}pages/startup/startup-h5?url=${encodeURIComponent(location.href)}`)
}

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

const leave = () => closeLayer() || leavePage()

/** The phone's own way back ends at the page on top: left to itself an iPhone closes the whole web view, with all that lies below. */
function holdPagesBelow() {
  const follow = () => hold(holdPagesBelow, Boolean(history.state?.back))
  getApp().$router.afterEach(follow)
  follow()
}

export function listenToApp() {
  // On phones the web view itself speaks, with the voice of this very page.
  window.addEventListener('message', ({ data, source, origin }: MessageEvent) => {
    if (source === window.parent && [location.origin, config.appUrl].includes(origin))
      take(data)
  })

  const { arrive } = relayEvents(text => tellApp(TREE_KEY.EVENT, { text }))
  uni.$on(TREE_KEY.EVENT, arrive)
  uni.$on(TREE_KEY.SESSION, takeSession)
  // The key of the phone around the page. Whoever wanted to be asked may have gone since.
  uni.$on(TREE_KEY.LEAVE, leave)
  onLaunch(holdPagesBelow)
  if (onPhone() && phone.os() === 'ios')
    onSwipe(() => isHeld() && leave())
  // The framework then runs the page's own hooks, as for a page that comes to the front.
  uni.$on(TREE_KEY.SHOW, () => {
    cover(false)
    document.dispatchEvent(new Event('visibilitychange'))
  })
  uni.$on(TREE_KEY.LEAD, (path: string) => backTo(path))
  uni.$on(TREE_KEY.HIDE, () => {
    // A film would go on, and be heard.
    document.querySelectorAll('video').forEach(film => film.pause())
  })
  uni.$on(TREE_KEY.COVER, () => cover(true))
}
