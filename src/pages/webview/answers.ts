import { onHide, onShow } from '@dcloudio/uni-app'
import { onUnmounted, ref } from 'vue'
import { useClosing } from '@/composables/layers'
import { onUserChange } from '@/composables/user-change'
import { phone } from '@/platform'
import { relayEvents, TREE_KEY } from '@/platform/bridge'
import { SLIDE } from '@/platform/jump'
import { ownPage } from '@/platform/presence'
import { recall } from '@/platform/stored'
import { originOf, useWebPage } from '@/platform/web-page'
import { umengInvoke } from '@/services/analytics'
import { quietly } from '@/services/clients/failure'
import { handedSession } from '@/services/login/handed'
import { getCurrentPagesId, takeWish } from '@/services/navigation'
import { isCampaignSite, isOwnSite, olderSite, treeSite } from '@/services/navigation/sites'
import { chosen, leaveAddress } from './actions'

/** Answers the page in this page's web view, be it `below` a bar or not. `id` and `hear` belong to the `<web-frame>`. */
export function useAnswers(below: () => boolean) {
  const isThere = ref(false)
  const there = () => void (isThere.value = true)

  // A request that fails is not answered.
  const { id, hear, send } = useWebPage((messages, from = '') => quietly(async () => {
    const { entry, message } = chosen(messages) ?? {}
    const own = isOwnSite(from)
    const known = own || isCampaignSite(from)
    if (!entry || !message || (entry.own && !own) || (entry.known && !known))
      return
    const origin = originOf(from)
    const payload = await entry.run(message, { own, origin, below: below(), there, arrive, viewed, hold, change: change => send(change, origin) })
    if (payload !== undefined && message.eventName)
      send({ event: message.eventName, payload }, origin)
  }))

  const tell = (event: string, payload: string) => send({ event, payload }, treeSite)
  const { arrive, stop } = relayEvents(text => tell(TREE_KEY.EVENT, text))
  // The page may stay for a while, below a login or until it is told why it goes.
  onUserChange(() => tell(TREE_KEY.SESSION, handedSession()))

  const held = ref(false)
  const hold = (wanted: boolean) => void (held.value = wanted)
  useClosing(() => held.value, () => () => tell(TREE_KEY.LEAVE, ''))

  /** The address that the user has chosen last may have been for this page. */
  function tellAddress() {
    for (const site of [treeSite, olderSite])
      leaveAddress(change => send(change, site))
    // The page tree has heard of it when it was chosen.
    const address = JSON.stringify(recall('address'))
    if (address)
      send({ event: 'address', payload: address }, olderSite)
  }

  let shown = false
  onShow(() => {
    if (shown) {
      tellAddress()
      tell(TREE_KEY.SHOW, '')
    }
    shown = true
    const wish = takeWish()
    if (wish)
      tell(TREE_KEY.LEAD, wish)
  })
  const mine = ownPage()
  onHide(() => {
    tell(TREE_KEY.HIDE, '')
    setTimeout(() => getCurrentPagesId() !== mine && tell(TREE_KEY.COVER, ''), SLIDE)
  })

  const unfollow = phone.onKeyboard(height => tell('keyboardChange', JSON.stringify(height)))

  let view: { event: string, properties: object } | undefined
  const viewed = (event: string, properties: object) => view ??= { event, properties }

  onUnmounted(() => {
    stop()
    unfollow()
    if (view)
      umengInvoke(view.event, view.properties as Record<string, unknown>)
  })

  return { id, hear, isThere }
}
