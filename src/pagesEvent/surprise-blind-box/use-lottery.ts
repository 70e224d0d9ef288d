/*
 * Loads the lottery a page was opened for, either a draft by its own id or the current one of an
 * activity, together with the points the user can spend. Both are fetched whenever the page shows
 * or the user changes. A watcher reports each lottery that arrives as a page view, unless it is a
 * draft. One properties object is shared with the tracker, so it is filled in place before the
 * event goes out.
 */
import type { Properties } from '@/services/analytics'
import type { LotteryRecord } from '@/services/api/lotteries'
import { onShow, onUnload } from '@dcloudio/uni-app'
import { computed, ref, watch } from 'vue'
import { useLoad } from '@/composables/use-load'
import { useTrack } from '@/composables/use-track'
import { onUserChange } from '@/composables/user-change'
import { queryLotteryApi, queryLotteryDetails } from '@/services/api/lotteries'
import { myCountApiV2 } from '@/services/api/mine'
import { inBackground, needed } from '@/services/clients/failure'
import { useQuery } from '@/services/navigation'
import { isLogged } from '@/services/session'

type Name = 'activityId' | 'lotteryId' | 'activityName' | 'preview' | 'opne' | 'source' | 'requestSource' | `level${1 | 2 | 3 | 4}` | `columnLevel${1 | 2 | 3 | 4}`

/** The lottery that the page was opened for, with the user's points. */
export function useLottery() {
  const query = useQuery<Record<Name, string>>()
  /** A look at a lottery that belongs to no activity yet */
  const draft = computed(() => query.preview === '1' && query.lotteryId)
  // Undefined until the first count has come back, which is different from having 0 points.
  const points = ref<number>()
  const properties: Properties = {}
  const track = useTrack('抽奖详情', properties)

  function report({ lotteryName = '', lotteryId = '' }: LotteryRecord) {
    const { activityName = '', activityId = '' } = query
    // Links name the columns in two ways.
    const column = (level: 1 | 2 | 3 | 4) => query[`level${level}`] ?? query[`columnLevel${level}`] ?? ''
    // These values stand when the link names no first column. Otherwise the next step replaces
    // request_source with what the link says.
    Object.assign(properties, { activityName_var: activityName, activityID_var: activityId, lotteryName_var: lotteryName, lotteryId_var: lotteryId, request_source: '活动详情页' })
    if (column(1))
      Object.assign(properties, { column_level_1: column(1), column_level_2: column(2), column_level_3: column(3), column_level_4: column(4), request_source: query.source ?? query.requestSource ?? '' })
    track.trackViewBeginEvent('raffle_page_view_begin')
  }

  // A draft's value is the lottery id itself, so the id is certain to be there in the first
  // branch.
  const ask = () => needed(draft.value ? queryLotteryDetails({ id: query.lotteryId! }) : queryLotteryApi({ activityId: query.activityId ?? '' }))
  const page = useLoad(ask)
  watch(() => page.data, found => found && !draft.value && report(found))
  /** How many draws are left and what one costs, as it is now */
  const renew = async () => page.data = await ask()

  // A visitor has 0 points without a request.
  const count = async () => void (points.value = isLogged() ? (await myCountApiV2()).myCanUsePoint : 0)

  function show() {
    page.load()
    inBackground(count)
  }
  onShow(show)
  onUserChange(show)
  onUnload(track.trackViewEndEvent)

  return { query, points, page, renew, count, track }
}
