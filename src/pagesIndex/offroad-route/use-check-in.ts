/*
 * Checks a driver in on a route, by his position at the meeting point or by scanning the code of a
 * check-point. Each way first rules out what the phone can tell by itself, then hands a query to
 * the shared check, which sends it, reports the outcome and calls the given end with an ending.
 * Some outcomes show only a toast and no ending. The route, the distance and the tracker belong to
 * the route composable, and reading the route again refreshes them.
 */
import type { Ending } from './endings'
import type { useRoute } from './use-route'
import type { RouteCheck, RouteCheckResult } from '@/services/api/offroad'
import { useAction } from '@/composables/use-action'
import { phone } from '@/platform'
import { saveUserActiveFlow } from '@/services/api/common'
import { userCheck } from '@/services/api/offroad'
import { Failure, inBackground, needed, quietly, SessionEnded } from '@/services/clients/failure'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'
import { same } from '@/services/words/constant'
import { checkPointIn, isAt } from './check-point'

export type Way = 'position' | 'scan'

/** Checks the driver in where he stands. `end` shows him how that went. */
export function useCheckIn({ route, distance, track, locate, read }: ReturnType<typeof useRoute>, end: (ending: Ending, answer?: RouteCheckResult) => void) {
  function report(way: Way, succeeded: boolean) {
    const [field, text] = succeeded ? ['success', '打卡成功'] : ['fail', '打卡失败']
    track.trackButtonEvent(`lineroad_sign_${way}_btn_click`, { button_name: '越野线路详情页面签到', [`${way}_result_${field}_var`]: text })
  }

  /** Where the answer is lost, the driver's own count tells whether he is in. */
  async function send(query: RouteCheck): Promise<RouteCheckResult> {
    // A function, because reading the route again replaces its value and the count has to be taken
    // from the new one.
    const count = () => Number(route.value!.myCheckCount ?? 0)
    const before = count()
    try {
      return await needed(userCheck(query))
    }
    catch (reason) {
      // Only a request whose answer was not heard may have succeeded on the server. Other errors
      // go on to the caller.
      if (!(reason instanceof Failure) || !reason.unheard)
        throw reason
      // With a count of 2 before and 3 after this, the check-in did arrive and counts as result 1.
      // If the count still is 2, the first error is thrown.
      await read()
      if (count() > before)
        return { result: 1 }
      throw reason
    }
  }

  async function check(way: Way, query: RouteCheck) {
    const failed = way === 'position' ? 'failed' : 'unscanned'
    let answer: RouteCheckResult
    try {
      const sent = send(query)
      answer = await (way === 'position' ? withLoading(sent) : sent)
    }
    catch (reason) {
      // An ended session and errors that are no Failure are not shown as a failed check-in, but
      // passed on.
      if (!(reason instanceof Failure) || reason instanceof SessionEnded)
        throw reason
      report(way, false)
      return end(failed)
    }
    const again = same(answer.result, 5)
    // A repeated check-in on the same day is reported for a scan, but not for a position.
    if (way === 'scan' || !again)
      report(way, true)
    if (again)
      return showToast(' 一天之内只能打卡一次')
    if (!same(answer.result, 1))
      return end(failed)
    if (way === 'position')
      quietly(saveUserActiveFlow('HYZ007'))
    // The driver's count has changed, so the route is read again without holding up the dialog.
    inBackground(read)
    end(same(answer.needRealMedal, 1) ? 'medal' : 'done', answer)
  }

  async function byPosition() {
    const place = await withLoading(locate())
    // Kilometres against metres: 0.4 km with a range of 300 ends as away. If the distance or the
    // range is unknown, the comparison with NaN is false and the server decides.
    if (distance.value * 1000 > Number(route.value!.assembleCheckRange ?? Number.NaN)) {
      report('position', false)
      return end('away')
    }
    await check('position', { routeId: route.value!.id, ...place })
  }

  async function byCode() {
    const place = await locate()
    // A scan that fails or is called off becomes an empty text, which is no code and gets the same
    // toast.
    const code = checkPointIn(await quietly(phone.scan(), ''))
    // Unlike the check by position, an unknown place is refused here, because isAt is false for
    // it.
    const fault = !code ? '扫码失败' : !isAt(code, place) ? '不在打卡范围内' : ''
    if (!code || fault) {
      report('scan', false)
      return showToast(fault)
    }
    if (!same(code.routeId, route.value!.id)) {
      report('scan', false)
      return end('elsewhere')
    }
    // The range and the coordinates in the code serve only the check on the phone and are not
    // sent.
    const { routeId, type, checkId } = code
    await check('scan', { routeId, type, checkId, ...place })
  }

  // It ends in a dialog, whose "again" is no double tap.
  return useAction((way: Way) => way === 'position' ? byPosition() : byCode(), { rest: 0 })
}
