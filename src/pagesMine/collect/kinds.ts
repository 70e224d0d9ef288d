/*
 * Names the kinds a user can collect and fetches what he has collected of one. Activities are two
 * types on the server, so both are gathered and then paged here; the other kinds are asked for
 * page by page.
 */
import { inPages } from '@/composables/use-paged-list'
import { myCollectListApi } from '@/services/api/publications'
import { together } from '@/services/clients/failure'
import { constant } from '@/services/words/constant'

export const kinds = [
  { key: constant.article, label: '文章' },
  { key: constant.roadBook, label: '路书' },
  { key: constant.adventure, label: '冒险视频' },
  { key: constant.offline, label: '活动' },
  { key: constant.routeType, label: '线路' },
  { key: constant.medal, label: '勋章' },
]

const ask = (queryType: number, numb = 1, size = 20) => myCollectListApi({ numb, size, param: { queryType } })

/** The offline ones first */
const activities = () => together([constant.offline, constant.online].map(type => ask(type, 1, 2000)))

/** What the user has collected of a kind, page by page */
export function useCollected(kind: () => number) {
  const activityPages = inPages(activities)
  // `kind` is read again at each request, so a switch takes effect with the next page asked for.
  return (numb: number) => kind() === constant.offline ? activityPages(numb) : ask(kind(), numb)
}
