/*
 * Describes two lists of activities as data, each with its own request behind one common
 * signature.
 */
import type { ActivityFilter, ActivityRecord } from '@/services/api/activities'
import type { Page, PageQuery } from '@/services/records'
import { getActivityListApi, getOfflineActivityListApi } from '@/services/api/activities'

export interface ActivityKind {
  key: 'near' | 'past'
  label: string
  /** Over the choice of days */
  filter: string
  ask: (query: PageQuery<ActivityFilter>) => Promise<Page<ActivityRecord>>
}

/**
 * For the past ones `queryType` comes after the spread, so it wins over any value in the caller's
 * filter.
 */
export const kinds: ActivityKind[] = [
  { key: 'near', label: '附近', filter: '附近活动筛选', ask: getOfflineActivityListApi },
  { key: 'past', label: '精彩往期', filter: '精彩活动筛选', ask: ({ param, ...page }) => getActivityListApi({ ...page, param: { ...param, queryType: 'end' } }) },
]
