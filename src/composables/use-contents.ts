import type { PageAnswer } from './use-paged-list'
import type { ContentCardRecord, ContentFilter } from '@/services/api/feeds'
import { onUnmounted } from 'vue'
import { queryPage } from '@/services/api/feeds'
import { constant, same } from '@/services/words/constant'
import { usePagedList } from './use-paged-list'

/** The reader wants to see nothing more of somebody. */
export const blockedEventName = 'authorBlocked'

/** Contents page by page, without those of authors whom the reader has blocked meanwhile. */
export function useContentRows(ask: (numb: number) => Promise<PageAnswer<ContentCardRecord>>, size = 10) {
  const list = usePagedList<ContentCardRecord>(ask, size)
  const forget = (author: string) => list.rows.filter(({ publisher }) => same(publisher, author)).forEach(list.drop)
  uni.$on(blockedEventName, forget)
  onUnmounted(() => uni.$off(blockedEventName, forget))
  return list
}

/** What is published, in pages of ten; the filter is read anew for each. */
export const useContents = (filter: () => ContentFilter) => useContentRows(numb => queryPage({ numb, size: 10, param: { status: String(constant.roadBookPublish), ...filter() } }))
