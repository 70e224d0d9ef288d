import type { SharedContent } from '../share-list/content-share'
import type { ContentPage } from './use-content-page'
import { useAction } from '@/composables/use-action'
import { open } from '@/services/navigation'
import { mayShare } from '@/services/navigation/links'
import { withQuery } from '@/services/words/address'
import { kindOf } from './kinds'

function sharedOf({ kind: type, id, source, topics, head: { title, picture: imageUrl = '', publisher } }: ContentPage): SharedContent {
  const { route, sheet } = kindOf(type)
  const contentLabel = sheet ? '' : topics.map(({ topicName }) => topicName).join('|')
  return { href: withQuery(route, { id, from: 'share' }), type, id, title, imageUrl, publisherName: publisher.userName ?? '', contentLabel, source }
}

/** Lets the reader pass on what he reads, if he may: in the sheet where the page has one, else on the page with the posters. */
export function useShare(page: ContentPage, sheet: () => { open: (content: SharedContent) => void } | undefined) {
  return useAction(async () => {
    if (!await mayShare())
      return
    const shareData = sharedOf(page)
    const onPage = sheet()
    if (onPage)
      onPage.open(shareData)
    else
      open('/pages/placard/index', { shareData })
  })
}
