/*
 * Lays out a reservation, its booking and its repair order as rows of label and value. Codes
 * become words through the caller's `label` or the shared constants. The repair rows take in the
 * charges, whose last row is the total worked out by `totalOf`, so the amount shown follows the
 * state of the order.
 */
import type { InfoRow } from '@/components/info-card/info-card.vue'
import type { LabelOf } from '@/composables/use-labels'
import type { RepairOrder, ReservationDetailRecord, ReservationRecord } from '@/services/api/reservations'
import type { Code } from '@/services/records'
import { constant, same } from '@/services/words/constant'
import { add } from '@/services/words/numbers'
import { isEmpty } from '@/services/words/texts'

/** What the shop has sold is only handed over: no repair order tells how far it is. */
const stateOf = (type?: Code, roStatus: Code = '') => same(type, constant.pickUpOrder) ? '进行中' : constant.roStatus[Number(roStatus)]

export function reservationRows(order: ReservationRecord, label: LabelOf): InfoRow[] {
  // Date and period default to '' so that the joined and trimmed text is empty when both are
  // missing, instead of reading "undefined undefined".
  const { licenseNo, dealerShortname, reservationId, reservationDate = '', reservationPeriod = '', reservationStatus, roNo, reservationType, roStatus } = order
  return [
    { label: '车牌号', value: licenseNo },
    { label: '服务经销商', value: dealerShortname },
    { label: '预约单号', value: reservationId },
    { label: '预约时间', value: `${reservationDate} ${reservationPeriod}`.trim() },
    { label: '预约状态', value: label(1249, reservationStatus) },
    { label: '服务单号', value: roNo },
    { label: '服务状态', value: stateOf(reservationType, roStatus) },
  ]
}

export function bookingRows({ dealerShortname, reservationDate, reservationPeriod, reservationType, reservationStatus, mileage }: NonNullable<ReservationDetailRecord['bookingDetailDTO']>): InfoRow[] {
  const missing = '- -'
  // The time puts in its own dashes: with its joining space the text is never empty, so `missing`
  // could not stand in for one absent half.
  return [
    { label: '预约经销商', value: dealerShortname, missing },
    { label: '预约时间', value: `${reservationDate || '-'} ${reservationPeriod || '-'}` },
    { label: '预约类型', value: constant.reservationType[Number(reservationType)], missing },
    { label: '预约状态', value: constant.reservationStatus[Number(reservationStatus)], missing },
    { label: '预约维保里程', value: mileage, missing },
  ]
}

/** What the owner pays once his rights are taken off; points and the fund are in the amount already. */
export function totalOf({ roStatus, repairDetailDTO }: ReservationDetailRecord): Code | undefined {
  // Without a repair order all three are undefined, and so is the result.
  const { roStatus: own, repairAmount, rightGift } = repairDetailDTO ?? {}
  const amount = Number(repairAmount)
  // Billed is read from the reservation's state, settled from the repair order's own.
  const reduced = same(roStatus, constant.billed) || same(own, constant.settled)
  // Rights of 500 against 300 give 0, not -200. The check for an empty amount is needed because
  // Number('') is 0 and would show as a real total; a text that is no number fails `>= 0` and is
  // returned unchanged.
  return reduced && !isEmpty(repairAmount) && amount >= 0 ? Math.max(0, add(amount, -Number(rightGift ?? 0), 2)) : repairAmount
}

function chargeRows(order: RepairOrder, total?: Code): InfoRow[] {
  const settled = same(order.roStatus, constant.settled)
  // Before billing there are no charges to show, so the list adds nothing where it is spread.
  if (!settled && !same(order.roStatus, constant.billed))
    return []
  // Once settled, the first four labels say what was due, to set them apart from the amount
  // actually received in the last row.
  const due = settled ? '应收' : ''
  return [
    { label: `${due}工时费`, value: order.labourAmount },
    { label: `${due}材料费`, value: order.repairPartAmount },
    { label: `${due}销售材料费`, value: order.salesPartAmount },
    { label: `${due}附加费`, value: order.addItemAmount },
    { label: '权益抵扣金额', value: order.rightGift },
    { label: '积分抵扣金额', value: order.pointsDeductionAmount || 0 },
    { label: '维修基金抵扣金额', value: order.fundDeductionAmount || 0 },
    { label: settled ? '实收总金额' : '总金额', value: total, warn: true },
  ]
}

export function repairRows(detail: ReservationDetailRecord): InfoRow[] {
  const order = detail.repairDetailDTO
  if (!order)
    return []
  // The type comes from the booking, as it decides whether the repair order's state is used at
  // all; without a booking it is.
  return [
    { label: '服务单号', value: order.roNo },
    { label: '进厂日期', value: order.roCreateDate },
    { label: '服务状态', value: stateOf(detail.bookingDetailDTO?.reservationType, order.roStatus) },
    { label: '进厂里程', value: order.inMileage },
    { label: '结算日期', value: order.balanceTime },
    ...chargeRows(order, totalOf(detail)),
  ]
}
