import type { PageAnswer, PagedList } from './use-paged-list'
import type { ContentCardRecord, ContentFilter } from '@/services/api/feeds'
import { queryPage } from '@/services/api/feeds'
import { constant, same } from '@/services/words/constant'
import { openEnd } from './ahead'
import { useEvent } from './use-event'
import { usePagedList } from './use-paged-list'

/** The reader wants to see nothing more of somebody. */
export const blockedEventName = 'authorBlocked'
/** He wants to see somebody again. */
export const unblockedEventName = 'blackDismiss'

/** Follows whom the reader blocks and whom he forgives. */
export function onBlocks(forget: (author: string) => void, recall: () => unknown) {
  const awaitEnd = openEnd(async () => recall())
  useEvent(blockedEventName, ({ author, open }: { author: string, open: boolean }) => {
    awaitEnd(open)
    forget(author)
  })
  useEvent(unblockedEventName, () => {
    awaitEnd()
    recall()
  })
}

/** A list without what somebody has published whom the reader has blocked. */
export function useBlocks<T>(list: PagedList<T>, authorOf: (row: T) => string | undefined) {
  onBlocks(author => list.rows.filter(row => same(authorOf(row), author)).forEach(list.drop), list.reload)
}

/** Contents page by page, without those of authors whom the reader has blocked meanwhile. */
export function useContentRows(ask: (numb: number) => Promise<PageAnswer<ContentCardRecord>>, size = 10) {
  const list = usePagedList<ContentCardRecord>(ask, size)
  useBlocks(list, ({ publisher }) => publisher)
  return list
}

/** What is published, in pages of ten; the filter is read anew for each. */
export const useContents = (filter: () => ContentFilter) => useContentRows(numb => queryPage({ numb, size: 10, param: { status: String(constant.roadBookPublish), ...filter() } }))
