/*
 * Runs what the buttons under an activity stand for, through one returned function that takes the
 * action's name. Cancelling and checking in pass several checks, each of which can stop them with
 * a message before the ticket is touched, and hand `changed` on as `renew`. The row is read
 * through `itemObj` at each tap, so it may change between taps. Appraising is excluded from
 * `Action`, so the caller has to deal with that button itself.
 */
import type { MyActivity, TicketRecord } from './activities'
import type { buttons } from './buttons'
import { useAction } from '@/composables/use-action'
import { useTabClicks } from '@/composables/use-tab-clicks'
import { phone } from '@/platform'
import { queryLotteryApi } from '@/services/api/lotteries'
import { cancelApplyApi, signInApi } from '@/services/api/tickets'
import { locator, refusalOf } from '@/services/check-in'
import { quietly } from '@/services/clients/failure'
import { open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { ask, showToast } from '@/services/notices/messages'
import { timeOf } from '@/services/words/dates'

type Action = Exclude<typeof buttons[number]['action'], 'appraise' | undefined>

/** Nothing is sent, and the user reads why. */
function refuse(why: string) {
  showToast(why)
  return false
}

/** What the buttons of an activity do. `changed` is called when its ticket may no longer be what the list shows. */
export function useActivityActions(itemObj: () => MyActivity, changed: () => void) {
  const { trackButtonEvent } = useTabClicks('我的活动', ['我的', '我的活动'])
  const locate = locator()
  // The cast holds because cancelling, checking in and paying are offered by rules that are false
  // for online rows.
  const ticket = () => itemObj() as TicketRecord

  const cancel = useAction(async () => {
    const { ticketId, cancel_sign_up_time } = ticket()
    // The deadline comes before the question, so nobody confirms a cancellation that is then
    // refused.
    if (Date.now() > timeOf(cancel_sign_up_time))
      return refuse('已超出购票取消截止时间')
    if (!await ask({ title: '', text: '您确定要取消报名该活动吗', align: 'center' }))
      return false
    await withLoading(cancelApplyApi({ ticketId }))
    showToast('已取消报名')
  }, { renew: changed })

  const checkIn = useAction(async () => {
    const { id, ticketId, ticket_status, activityName, city, activityStartTime: startTime, activityEndTime: endTime, latitude, longitude, sign_scope: signScope } = ticket()
    // Reported before the checks, so taps that end in a refusal are counted too.
    trackButtonEvent('local_activity_enroll_btn_click', { column_level_3: '线下活动', activityName_var: activityName ?? '', activityID_var: id, activityAddress_var: city ?? '', activityDate_var: startTime ?? '' })
    // The time and place are judged before the camera opens; a refusal is the text that the user
    // reads.
    const refusal = await withLoading(refusalOf({ startTime, endTime, latitude, longitude, signScope }, locate))
    if (refusal)
      return refuse(refusal)
    // The marker has to occur exactly once, with the arrangement's id behind it: 'xQURO#12' gives
    // '12'. Without a marker `arrangeId` is undefined, and a second marker fills `more`; both are
    // refused, as is the empty fallback.
    const [, arrangeId, ...more] = (await quietly(phone.scan(), '')).split('QURO#')
    if (!arrangeId || more.length)
      return refuse('扫码失败')
    // `id` here is the ticket's, not the activity's that was tracked above.
    await withLoading(signInApi({ id: ticketId, arrangeId, ticketStatus: ticket_status }))
    showToast('签到成功')
  }, { renew: changed })

  const actions: Record<Action, () => unknown> = {
    record: useAction(async () => {
      // The query's answer is not used, but the page opens only after it has succeeded. `in`
      // narrows the row to an online one, as tickets have no `lotteryId` in their type.
      const { id: activityId, ...row } = itemObj()
      await withLoading(queryLotteryApi({ activityId }))
      open('/pagesEvent/surprise-blind-box/detail/index', { activityId, lotteryId: 'lotteryId' in row ? row.lotteryId : '' })
    }),
    cards: () => open('/pagesMine/equity-center/index', { activeNum: 1 }),
    show: () => open('/pagesCommunity/article/create'),
    pay() {
      const { id, real_amount: amount, bill_no: orderNum, trade_id: tradeId } = ticket()
      open('/pages/common/pay', { amount, orderNum, goodsName: '活动报名', tradeId, from: 'HD', id })
    },
    cancel,
    checkIn,
  }
  return (action: Action) => actions[action]()
}
