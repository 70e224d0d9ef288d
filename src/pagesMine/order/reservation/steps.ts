/** What the owner can do with a booked service: call it off, or agree to what the dealer wants to do next. */
import type { DrawRecord, ReservationKey, ReservationRecord } from '@/services/api/reservations'
import { cancelReservationPageApi, confirmDispatchPageApi, confirmSettlementPageApi } from '@/services/api/reservations'
import { withLoading } from '@/services/notices/mask'
import { ask, showToast } from '@/services/notices/messages'
import { constant, same } from '@/services/words/constant'
import { timeOf } from '@/services/words/dates'

const steps = {
  cancel: { text: '取消预约', question: '请确认是否取消预约', request: cancelReservationPageApi, toast: '取消预约成功' },
  dispatch: { text: '派工确认', question: '请确认是否派工', request: confirmDispatchPageApi, toast: '派工确认成功' },
  settle: { text: '结算确认', question: '请确认是否结算', request: confirmSettlementPageApi, toast: '结算确认成功' },
}
export type Step = keyof typeof steps

/** The owner has called a service off on a page of its own. */
export const cancelledEvent = 'reservationCancelled'

/** Tells whether it is done: the owner may change his mind. */
export async function take(step: Step, { dealerCode, roNo, reservationId, orderNo }: ReservationKey): Promise<boolean> {
  const { question, request, toast } = steps[step]
  if (!await ask({ title: '温馨提示', text: question, align: 'center' }))
    return false
  await withLoading(request({ dealerCode, roNo, ...step === 'cancel' ? { reservationId, orderNo } : {} }))
  showToast(toast)
  return true
}

function within(moment: string | undefined, { drawStartTime, drawEndTime }: DrawRecord) {
  const time = timeOf(moment)
  return time >= timeOf(drawStartTime) && time <= timeOf(drawEndTime)
}

/** The draw that the server's time falls into */
export const runningDraw = ([draw]: DrawRecord[], now: string | null) => draw && now && within(now, draw) ? draw : undefined

function stepOf({ reservationStatus, roNo, jobOff, settlementConfirm }: ReservationRecord): Step | undefined {
  if (same(settlementConfirm, constant.isFalse))
    return 'settle'
  if (same(jobOff, constant.isFalse))
    return 'dispatch'
  return !roNo && [constant.booked, constant.booking].some(status => same(status, reservationStatus)) ? 'cancel' : undefined
}

/** The buttons of an order. Before the lucky draw the owner has to agree to what waits for him. */
export function buttonsOf(order: ReservationRecord, draw?: DrawRecord): { text: string, step: Step | 'draw' }[] {
  const step = stepOf(order)
  const buttons: ReturnType<typeof buttonsOf> = step ? [{ text: steps[step].text, step }] : []
  if (draw && same(order.roStatus, constant.settled) && within(order.balanceDate, draw))
    buttons.push({ text: same(order.isDraw, 0) ? '去抽奖' : '中奖详情', step: step ?? 'draw' })
  return buttons
}
