/** What the poster page passes on: what its opener has handed it, or an invitation. */
import type { SharedContent } from '@/components/share-list/content-share'
import { quietly } from '@/services/clients/failure'
import { systemParam } from '@/services/dictionary'
import { campaignPicture, ownPicture, registrationLink } from '@/services/invitation'
import { useAuthStore } from '@/services/login/auth'
import { user } from '@/services/session'
import { withQuery } from '@/services/words/address'

export interface PlacardShareData extends SharedContent {
  /** Of goods */
  src?: string
  price?: number | string
  count?: number | string
}

/**
 * Only the picture has a fallback of its own: if the parameter or the refresh fails, the whole
 * invitation fails.
 */
export async function invitation(): Promise<PlacardShareData> {
  const [src, address] = await Promise.all([
    quietly(campaignPicture(), ownPicture),
    systemParam(10000058),
    useAuthStore().refreshUser(),
  ])
  // Read only after the refresh above has finished, so the link carries the invite code of the
  // refreshed user. Reading it earlier could take an outdated one.
  const { inviteCode } = user.value
  return {
    type: 'share',
    title: '邀请好友',
    src,
    imageUrl: src,
    href: withQuery(address, { inviteCode }),
    fullPath: registrationLink(),
  }
}
