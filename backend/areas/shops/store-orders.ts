/** What users have bought, as the dealers' stores keep it: the accessory store's orders in their words. */
import type { Order } from './car-store-past'
import type { StoreConsumeOrderDetail } from '@/services/api/store-orders'
import { main, pageOf, Refusal } from '../../server'
import { dealers } from '../dealers'
import { orders, statusOf, written } from './car-store'

/**
 * The statuses that receipts carry. An order's own status from statusOf is another set of numbers
 * and passes through the table below; a status missing there becomes SOLD in receiptOf.
 */
const [KEPT, SOLD, CANCELLED] = [99901001, 99901002, 99901003]
const states: Record<number, number> = { 61600001: KEPT, 61600002: CANCELLED }

/**
 * The unit price is worked back from the line's total: a totalCost of 300 with quantity '3' gives
 * '100.00'. Quantities go through Number before they are summed, since adding strings would join
 * them.
 */
function receiptOf(order: Order): StoreConsumeOrderDetail {
  const { orderNo, createdAt, cancelledAt, dealerName = dealers[0].dealerShortname, orderDetail, totalIntegral, payCost } = order
  const price = payCost.toFixed(2)
  return {
    orderCode: orderNo,
    status: states[statusOf(order)] ?? SOLD,
    dealerName,
    dealTime: written(createdAt),
    cancelTime: cancelledAt && written(cancelledAt),
    commodityInfo: orderDetail.map(({ specsImage, commodityName, totalCost = 0, quantity }) => ({ imagePath: specsImage, commodityName, commodityPrice: (totalCost / Number(quantity)).toFixed(2), num: Number(quantity) })),
    priceTotal: orderDetail.reduce((sum, { totalCost = 0 }) => sum + totalCost, 0).toFixed(2),
    integralPrice: totalIntegral ?? 0,
    price,
    realityPrice: price,
    totalNum: orderDetail.reduce((sum, { quantity }) => sum + Number(quantity), 0),
    imagePaths: orderDetail.map(({ specsImage }) => specsImage ?? ''),
  }
}

// The status filter runs on finished receipts because the request names a translated status, not
// the order's own. Rows leave commodityInfo out; the detail route below returns it.
main.post('/zvk/integral/getCommodityOrderByCApp', ({ me, body }) => {
  const receipts = orders.now.filter(({ userId }) => userId === me.id).map(receiptOf)
  return pageOf(receipts.filter(({ status }) => !body.param.status || status === body.param.status).map(({ commodityInfo, ...row }) => row), body)
})
// Owner and number must both match, so somebody else's order is refused just like a number that
// does not exist.
main.get('/zvk/integral/getCommodityOrderDetailByCApp', ({ me, query }) => {
  const order = orders.now.find(({ userId, orderNo }) => userId === me.id && orderNo === query.orderCode)
  if (!order)
    throw new Refusal(500, '订单不存在')
  return receiptOf(order)
})
