import type { ContentCardRecord } from '@/services/api/feeds'
import { open } from '@/services/navigation'
import { constant, isYes } from '@/services/words/constant'

interface Origin {
  /** Where the reader comes from */
  at: string
  channel?: string
  clubId?: string
  clubTitle?: string
}

/** Opens what a card stands for; a kind that the app doesn't know opens nothing. */
export function openContent({ objectId: id, objectType, isAlbum, albumId }: ContentCardRecord, { at: from, channel, clubId, clubTitle }: Origin) {
  if (isYes(isAlbum))
    return open('/pagesCar/album/album-h5', { id: albumId, objectId: id, objectType })
  switch (Number(objectType ?? constant.article)) {
    case constant.article:
      return open('/pagesIndex/recommend/detail', { id, from, ...(clubId && clubTitle ? { clubId, clubTitle } : {}), channel })
    case constant.roadBook:
      return open('/pagesIndex/road/detail', { id, from })
    case constant.adventure:
      return open('/pages/index/components/video/detail', { id, from })
  }
}
