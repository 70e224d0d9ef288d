/*
 * Turns an order into labelled rows for an info card. Rows that hang on the order's state are
 * written as a condition and a row, so where the condition fails the array holds `false` in that
 * place, and whoever shows the rows has to pass over it.
 */
import type { InfoRow } from '@/components/info-card/info-card.vue'
import type { CarStoreOrderRecord } from '@/services/api/car-store-checkout'
import { open } from '@/services/navigation'
import { same } from '@/services/words/constant'
import { format_money } from '@/services/words/numbers'
import { COMPLETED, REFUNDED, REJECTED, RETURNING, UNPAID } from './order-states'

/**
 * A missing amount reads as zero, so its row still shows a price.
 */
const money = (yuan: number | undefined) => `￥${format_money(yuan ?? 0)}`

/** What is known about an order. */
export function orderFacts(order: CarStoreOrderRecord, state: string): (InfoRow | false)[] {
  const { orderNo, status, returnStatus, totalIntegral, payCost, isInvoicing, logisticsNumber, mallReturnDTO } = order
  // Two fields decide here: `status` tells whether the order is in return, `returnStatus` how that
  // went. The refund rows need the second alone, while the reason for a rejection needs both,
  // 61600009 and 61611005.
  const [returning, refunded] = [same(status, RETURNING), same(returnStatus, REFUNDED)]
  return [
    { label: '订单总额', value: money(order.totalCost) },
    totalIntegral !== undefined && { label: '积分抵扣', value: totalIntegral },
    { label: '使用车辆', value: order.vin },
    { label: '推荐经销商', value: order.dealerName },
    { label: '订单号', value: orderNo },
    { label: '下单时间', value: order.orderDate },
    { label: '订单状态', value: state },
    { label: same(status, UNPAID) ? '待付款' : '实付款', value: money(payCost), warn: true },
    // Points alone give no invoice.
    same(status, COMPLETED) && !same(isInvoicing, 1) && Number(payCost) > 0 && { label: '发票', value: '开票申请', tap: () => open('/pagesCar/store/invoice-page', { orderNo, payCost }) },
    refunded && { label: '已退现金', value: money(order.refundCash) },
    refunded && { label: '已退积分', value: `${order.refundIntegral ?? 0}（已过期${order.refundExpiredIntegral ?? 0}）` },
    Boolean(logisticsNumber) && { label: '物流单号', value: logisticsNumber },
    returning && { label: '售后联系人', value: mallReturnDTO?.returnPerson },
    returning && { label: '联系方式', value: mallReturnDTO?.returnPhone },
    returning && same(returnStatus, REJECTED) && { label: '驳回原因', value: mallReturnDTO?.dismissedSuggestions },
  ]
}
