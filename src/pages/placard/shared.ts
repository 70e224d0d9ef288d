/** What the poster page passes on: what its opener has handed it, or an invitation. */
import type { SharedContent } from '@/components/share-list/content-share'
import { queryCampaignImg } from '@/services/api/sharing'
import { orElse } from '@/services/clients/failure'
import { config } from '@/services/config'
import { systemParam } from '@/services/dictionary'
import { registrationLink } from '@/services/invitation'
import { useAuthStore } from '@/services/login/auth'
import { user } from '@/services/session'
import { withQuery } from '@/services/words/address'

export interface PlacardShareData extends SharedContent {
  /** Of goods */
  src?: string
  price?: number | string
  count?: number | string
}

export async function invitation(): Promise<PlacardShareData> {
  const [campaign, address] = await Promise.all([
    orElse(queryCampaignImg({ campaignCode: 97061013 }), undefined),
    systemParam(10000058),
    useAuthStore().refreshUser(),
  ])
  const { inviteCode } = user.value
  const src = campaign?.fileName || `${config.fileUrl}/miniProgram-static/car2.png`
  return {
    type: 'share',
    title: '邀请好友',
    src,
    imageUrl: src,
    href: withQuery(address, { inviteCode }),
    fullPath: registrationLink(),
  }
}
