import type { ContentCardRecord, ContentFilter } from '@/services/api/feeds'
import { onUnmounted } from 'vue'
import { queryPage } from '@/services/api/feeds'
import { constant, same } from '@/services/words/constant'
import { usePagedList } from './use-paged-list'

/** The reader wants to see nothing more of somebody. */
export const blockedEventName = 'authorBlocked'

/** What is published, in pages of ten; the filter is read anew for each. */
export function useContents(filter: () => ContentFilter) {
  const list = usePagedList<ContentCardRecord>(numb => queryPage({ numb, size: 10, param: { status: String(constant.roadBookPublish), ...filter() } }), 10)
  const forget = (author: string) => list.rows.filter(({ publisher }) => same(publisher, author)).forEach(list.drop)
  uni.$on(blockedEventName, forget)
  onUnmounted(() => uni.$off(blockedEventName, forget))
  return list
}
