/*
 * Runs the action that a page in the web view asks for and sends the result back to the origin
 * that asked. Events and later showings go to the page tree's origin alone.
 */
import { onShow } from '@dcloudio/uni-app'
import { onUnmounted } from 'vue'
import { relayEvents, TREE_KEY } from '@/platform/bridge'
import { originOf, useWebPage } from '@/platform/web-page'
import { config } from '@/services/config'
import { actions } from './actions'

const tree = originOf(config.nestedH5URL)
const ownSites = [tree, originOf(config.H5URL)]

/** Answers the page in this page's web view. `id` and `hear` belong to the `<web-view>`. */
export function useBridge() {
  const { id, hear, send } = useWebPage(async (messages, from = '') => {
    const origin = originOf(from)
    const own = ownSites.includes(origin)
    // The table's order decides, not that of the messages, and one call runs one action at most.
    const entry = actions.find(({ action }) => messages.some(message => message.action === action))
    if (!entry || (entry.own && !own))
      return
    const message = messages.find(({ action }) => action === entry.action)!
    const payload = await entry.run(message, { own, arrive, change: change => send(change, origin) })
    // Only `undefined` means no answer; an empty text is still sent.
    if (payload !== undefined && message.eventName)
      send({ event: message.eventName, payload }, origin)
  })

  const tell = (event: string, payload: string) => send({ event, payload }, tree)
  const { arrive, stop } = relayEvents(text => tell(TREE_KEY.EVENT, text))
  onUnmounted(stop)

  // The first showing is the page's opening, so only a return to it is told.
  let shown = false
  onShow(() => {
    if (shown)
      tell(TREE_KEY.SHOW, '')
    shown = true
  })

  return { id, hear }
}
