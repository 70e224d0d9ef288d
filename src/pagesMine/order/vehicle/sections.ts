/*
 * Turns an order record into what its pages show: short states for a heading, and sections of
 * labelled rows for the details. There are two views, one for orders with intention money and one
 * for those with a large deposit, and they share the payment rows and the closing sum. Codes
 * become text through the `label` that the caller passes in, so the dictionaries a view names have
 * to be at hand for it. Nothing here loads or changes data.
 */
import type { InfoRow } from '@/components/info-card/info-card.vue'
import type { LabelOf } from '@/composables/use-labels'
import type { CarOrderRecord } from '@/services/api/car-orders'
import type { Code } from '@/services/records'
import { constant, isYes, same } from '@/services/words/constant'
import { format_money } from '@/services/words/numbers'
import { awaitsPayment } from './offers'

/**
 * A `false` among the rows stands for one whose condition failed, so whoever shows them has to
 * skip it.
 */
export interface Section { title?: string, fold?: boolean, rows: (InfoRow | false)[] }
/** What a page tells of an order, and the dictionaries that it needs for that */
export interface OrderView { dictionaries: number[], stepwise?: boolean, sections: (order: CarOrderRecord, label: LabelOf) => Section[] }

/**
 * Goes by the flag alone and does not look at the amounts.
 */
export const withLargeDeposit = ({ isAppoint }: CarOrderRecord) => isYes(isAppoint)

/** Where a dealer sells from his own stock, or an old vehicle is taken back, nobody follows the new one. */
function vehicleState({ smallDepositType, exchangeState, vehicleStatu }: CarOrderRecord, label: LabelOf) {
  // Any filled `exchangeState` silences the vehicle, whatever its code; the empty text then falls
  // out in `statesOf`.
  return same(smallDepositType, constant.dealerSales) || exchangeState ? '' : label(9909, vehicleStatu)
}

export function statesOf(order: CarOrderRecord, label: LabelOf): string[] {
  // Trade-in, order, vehicle, in that order, without the empty ones. Order status 1 and vehicle
  // status 2 give two texts; with an `exchangeState` of 3 the list is that state and the order's.
  return [label(9812, order.exchangeState), label(9907, order.orderStatus), vehicleState(order, label)].filter(Boolean)
}

function payment({ orderType, orderingType, orderTime, orderingTime }: CarOrderRecord, label: LabelOf): InfoRow[] {
  // Type and time may each stand under either of two fields. The second is used when the first
  // yields nothing, for the type also when its code has no label.
  return [
    { label: '支付方式', value: label(9755, orderType) || label(9755, orderingType) },
    { label: '支付时间', value: orderTime || orderingTime },
  ]
}

/** As long as the first payment is due, the amounts tell what it comes to. */
const received = (order: CarOrderRecord, amount?: Code) => format_money(awaitsPayment(order) ? 0 : amount)
/**
 * A closing section without a title. With a `paidAmount` of 5000 it shows "¥ 0" while the order
 * awaits payment, and "¥ 5,000" after that.
 */
const paid = (order: CarOrderRecord): Section => ({ rows: [{ label: '实付款', value: `¥ ${received(order, order.paidAmount)}`, warn: true }] })

export const smallDeposit: OrderView = {
  dictionaries: [9907, 9755, 2030],
  // The intention amount shows only where the large deposit is missing or zero, and stands as it
  // comes, so 2000 reads "¥2000". Rows under a condition use `Boolean` or `!`, which keeps an
  // empty string or 0 out of the list.
  sections: (order, label) => [
    { title: '订单信息', rows: [
      { label: '订单编号', value: order.orderNo },
      Boolean(order.orderTime) && { label: '下定时间', value: order.orderTime },
      !Number(order.bigDepositAmount) && { label: '下订金额', value: `¥${order.smallDepositAmount || 0}` },
      ...payment(order, label),
    ] },
    { title: '购车人信息', rows: [
      { label: '购车姓名', value: order.customerName },
      { label: '购车人手机号', value: order.mobile },
      { label: '购车人证件类型', value: label(2030, order.idType) },
      { label: '购车人证件号码', value: order.idNo },
      { label: '交付中心', value: order.dealerName },
    ] },
    paid(order),
  ],
}

/**
 * A row that calls `label` with a further dictionary needs its number added to this list.
 */
export const largeDeposit: OrderView = {
  stepwise: true,
  dictionaries: [9036, 9907, 9909, 9755, 9924, 2030, 1004],
  // The parts of the price are spread in right below the total and marked quiet; without an
  // `itemList` there are none. The delivery centre hangs on `warehouseCode`, though its name is
  // what shows.
  sections: (order, label) => [
    { title: '订单信息', rows: [
      { label: '订单编号', value: order.orderNo },
      { label: '下单时间', value: order.orderTime },
      { label: '车辆状态', value: vehicleState(order, label) },
      { label: '电子签签约状态', value: label(9036, order.contractStatuus) },
      { label: '电子签签署时间', value: order.contractTime },
      { label: '预计到店日期', value: order.deliveringTime || order.deliveringMonth },
      { label: '交车协议签署时间', value: order.deliveryVerifyTime },
      { label: '订单总价', value: `¥${format_money(order.orderAmount)}` },
      ...(order.itemList ?? []).map(({ itemName, itemAmount }) => ({ label: itemName, value: `￥${format_money(itemAmount)}`, quiet: true })),
      { label: 'VIN', value: order.vin },
    ] },
    { title: '付款信息', fold: true, rows: [
      { label: '已付定金', value: `¥${received(order, order.bigDepositAmount)}` },
      { label: '待支付尾款', value: `¥${format_money(order.finalAmount)}` },
      ...payment(order, label),
    ] },
    { title: '购车人信息', fold: true, rows: [
      { label: '购车类型', value: label(9924, order.purchaseType) },
      { label: '购车人姓名', value: order.customerName },
      { label: '购车人手机号', value: order.mobile },
      { label: '购车人证件类型', value: label(2030, order.idType) },
      { label: '购车人证件号码', value: order.idNo },
      { label: '上牌地区', value: order.carRegisterAddr },
      { label: '销售门店', value: order.dealerName },
      Boolean(order.warehouseCode) && { label: '交付中心', value: order.warehouseName },
      { label: '交付地址', value: order.dealerAddress },
      { label: '是否贷款', value: label(1004, order.isLoan) },
    ] },
    paid(order),
  ],
}
