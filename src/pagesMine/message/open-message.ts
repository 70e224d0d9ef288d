/** Where a tap on a message leads. */
import type { MessageRecord } from '@/services/api/messages'
import { askCar } from '@/services/connected-car'
import { open, openLink } from '@/services/navigation'
import { isOwnSite } from '@/services/navigation/sites'
import { isOutside, withQuery } from '@/services/words/address'
import { readJson } from '@/services/words/texts'

/** What the connected car's own page is handed: a record, or a text as it came. */
const detailOf = (extData: string | object | undefined) => typeof extData === 'string' ? readJson<string | object>(extData, extData) : extData

export function openMessage({ msgCategory, msgType, jumpToUrl = '', jumpToUrlForcomp: route, extData }: Partial<MessageRecord>) {
  if (msgCategory === 1 && msgType === 4) {
    if (jumpToUrl.includes('/pagesCar/maintenance/dealers'))
      openLink(jumpToUrl)
    else
      askCar('showPageWithOptions', { pageName: 'MessageDetail', options: detailOf(extData) })
  }
  else if (route?.includes('pagesMine/medal')) {
    openLink(route, { page: 'app' })
  }
  else if (route) {
    openLink(withQuery(route, { from: '消息' }), { page: route.includes('pagesShop') ? 'app' : 'tree' })
  }
  else if (msgType === 1 && isOutside(jumpToUrl)) {
    // Pages of ours know the user there.
    isOwnSite(jumpToUrl) ? open('/pages/webview/index', { url: jumpToUrl }) : openLink(jumpToUrl)
  }
}
