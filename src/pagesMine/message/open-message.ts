/** Where a tap on a message leads. */
import type { MessageRecord } from '@/services/api/messages'
import { withQuery } from '@/services/clients/address'
import { openLink } from '@/services/navigation'

export function openMessage({ jumpToUrl = '', jumpToUrlForcomp, msgType }: MessageRecord, _category: number) {
  if (jumpToUrlForcomp)
    openLink(withQuery(jumpToUrlForcomp, { from: '消息' }), { page: /pagesMine\/medal|pagesShop/.test(jumpToUrlForcomp) ? 'app' : 'tree' })
  else if (msgType === 1)
    openLink(jumpToUrl)
}
