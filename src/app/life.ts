/** What the app does when it starts, comes to the front, and ends. */
import { onExit, onLaunch, onShow } from '@dcloudio/uni-app'
import { phone } from '@/platform'
import { overlay } from '@/platform/overlay'
import { always } from '@/platform/presence'
import { reportAppExit, reportAwakening } from '@/services/analytics'
import { quietly } from '@/services/clients/failure'
import { installGlobalPopup } from '@/services/notices/popup'
import { followLinks } from './links'
import { followSession } from './session'

const NOTICES = 'android.permission.POST_NOTIFICATIONS'

function launch() {
  reportAwakening()
  if (!phone.has(NOTICES))
    quietly(phone.ask(NOTICES))
  phone.lockPortrait()
  setTimeout(phone.prepareSharing, 1000)
  followLinks()
  // Loaded when it is their turn: the first page does not wait for them.
  uni.$once('openEventListener', () => always(async () => (await import('./start-chain')).runStartChain()))
  uni.$once('openMessageListener', async () => (await import('./push')).listenToPushes())
}

export function followLife() {
  installGlobalPopup(overlay('/pages/global-popup/global-popup', () => import('@/components/global-popup/global-popup.vue')))
  onLaunch(launch)
  onShow(() => phone.setBadge(0))
  onExit(reportAppExit)
  followSession()
}
