import type { ContentFilter } from '@/services/api/feeds'
import { queryPage } from '@/services/api/feeds'
import { constant } from '@/services/words/constant'
import { usePagedList } from './use-paged-list'

/** What is published, in pages of ten; the filter is read anew for each. */
export function useContents(filter: () => ContentFilter) {
  return usePagedList(numb => queryPage({ numb, size: 10, param: { status: String(constant.roadBookPublish), ...filter() } }), 10)
}
