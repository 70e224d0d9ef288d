import type { ContentCardRecord } from '@/services/api/feeds'
import { open } from '@/services/navigation'
import { openObject } from '@/services/navigation/objects'
import { constant, isYes, same } from '@/services/words/constant'

interface Origin {
  /** Where the reader comes from */
  at: string
  channel?: string
  clubId?: string
  clubTitle?: string
}

/** Opens what a card stands for; a kind that the app doesn't know opens nothing. */
export function openContent(card: ContentCardRecord, { at: from, channel, clubId, clubTitle }: Origin) {
  const { objectId: id, isAlbum, albumId } = card
  const objectType = card.objectType ?? constant.article
  if (isYes(isAlbum))
    open('/pagesCar/album/album-h5', { id: albumId, objectId: id, objectType })
  else if (same(objectType, constant.article))
    openObject(objectType, { id, from, ...(clubId && clubTitle ? { clubId, clubTitle } : {}), channel })
  else
    openObject(objectType, { id, from })
}
