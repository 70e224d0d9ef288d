/** What can be done about an activity that the user takes part in. */
import type { MyActivity, TicketRecord } from './activities'
import { constant, same } from '@/services/words/constant'
import { timeOf } from '@/services/words/dates'

interface Button {
  label: string
  /** `over` and `on`: it has ended, or has not */
  when: (row: MyActivity, time: { over: boolean, on: boolean }) => boolean
  /** Nothing: it only says how things stand. */
  action?: 'record' | 'cards' | 'appraise' | 'show' | 'cancel' | 'checkIn' | 'pay'
}

/**
 * The word is compared with the record's `contentType`, so it has to be spelled exactly as the
 * back end sends it.
 */
const offers = (what: string) => (row: MyActivity) => row.type === 'online' && row.contentType === what

/**
 * Turns a rule about tickets into one about any row: false for an online one, so that the rule
 * inside may read ticket fields without a check.
 */
const ticket = (holds: (row: TicketRecord, time: { over: boolean, on: boolean }) => boolean): Button['when'] => (row, time) => row.type === 'offline' && holds(row, time)
const isSigned = ({ ticket_status }: TicketRecord) => same(ticket_status, constant.activitySigned)
const isGivenBack = ({ ticket_status }: TicketRecord) => same(ticket_status, constant.activityCancel)
const isUnpaid = ({ pay_status }: TicketRecord) => same(pay_status, constant.activityUnpaid)
const runs = ({ activity_status }: TicketRecord) => same(activity_status, constant.activityStausForStart)
/** Its points are gone with the order: before the activity begins, too, it can be paid or called off. */
const waits = (row: TicketRecord) => isUnpaid(row) && (runs(row) || same(row.activity_status, constant.activityStausForPending))
/**
 * A paid ticket is open only while the activity runs, an unpaid one already before it begins. The
 * end of the activity, a check-in or a cancellation closes both.
 */
const isOpen = (row: TicketRecord, on: boolean) => on && (runs(row) || waits(row)) && !isSigned(row) && !isGivenBack(row)

/**
 * The rules are judged one by one, and every button whose rule holds is shown, in this order. A
 * running activity's ticket gives 取消 and 去签到 if it is paid, 取消 and 重新支付 if not. 已评价 is the one
 * entry that looks at both kinds of row. The actions named here also type the table in
 * use-activity-actions.ts, so a new one needs an entry there.
 */
export const buttons: Button[] = [
  { label: '查看抽奖记录', when: offers('抽奖'), action: 'record' },
  { label: '查看我的卡券', when: offers('卡券'), action: 'cards' },
  { label: '评价', when: ticket(row => same(row.appraiseShow, 0) && isSigned(row)), action: 'appraise' },
  { label: '已评价', when: row => same(row.appraiseShow, 2), action: 'appraise' },
  { label: '晒图', when: ticket((row, { over }) => over && !isUnpaid(row)), action: 'show' },
  { label: '取消', when: ticket((row, { on }) => isOpen(row, on)), action: 'cancel' },
  { label: '去签到', when: ticket((row, { on }) => isOpen(row, on) && !isUnpaid(row)), action: 'checkIn' },
  { label: '已签到', when: ticket((row, { on }) => on && isSigned(row) && !same(row.activity_status, constant.activityStausForOver)) },
  { label: '已取消', when: ticket((row, { over }) => isGivenBack(row) || (over && same(row.activity_status, constant.activityStausForCancel))) },
  { label: '重新支付', when: ticket(row => waits(row) && !isGivenBack(row)), action: 'pay' },
]

export function buttonsOf(row: MyActivity, now = Date.now()): Button[] {
  // At the very moment of the end, or if the end is not a number, neither `over` nor `on` holds,
  // and buttons that depend on either stay away.
  const end = timeOf(row.activityEndTime)
  return buttons.filter(({ when }) => when(row, { over: end < now, on: end > now }))
}
