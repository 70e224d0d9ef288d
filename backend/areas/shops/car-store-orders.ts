/** The accessory store's orders once they are made: listed, cancelled, invoiced and sent back. */
import type { Order } from './car-store-past'
import type { CarStoreInvoiceRequest, CarStoreOrderRow, CarStoreRefundRequest } from '@/services/api/car-store-orders'
import { constant, same } from '@/services/words/constant'
import { main, pageOf, Refusal } from '../../server'
import { earn } from '../user/points'
import { orderOf, orders, statusOf, written } from './car-store'

/**
 * The statuses at which something is allowed or changed here. Handlers ask `statusOf` and don't
 * read the field themselves.
 */
const [UNPAID, CANCELLED, DONE, AFTER_SALE] = [61600001, 61600002, 61600005, 61600009]

/**
 * The first line stands for the whole order in a list, so an order must have at least one.
 * `returnStatus` is turned into text only when set, or the row would say "undefined".
 */
function rowOf(order: Order): CarStoreOrderRow {
  const { orderNo, returnStatus, createdAt, payCost, totalIntegral, orderDetail: [{ specsImage, commodityName, specsType, commodityProperty }] } = order
  return { orderNo, status: String(statusOf(order)), returnState: returnStatus && String(returnStatus), createdAt: written(createdAt), specsImage, commodityName, specsType, payCost, payIntegral: totalIntegral, commodityProperty, isComment: '10041002' }
}

main.get('/mall/order/v1/getOrderType', ({ me }) => {
  const mine = orders.now.filter(({ userId }) => userId === me.id)
  // The number is the key and the label its value: two orders in a status give an object with the
  // key "2". Statuses without orders are included with "0".
  return [Object.fromEntries(Object.entries(constant.mallOrderStatus).map(([status, label]) => [status, { [mine.filter(order => same(statusOf(order), status)).length]: label }]))]
})

main.post('/mall/order/v1/queryOrderByType', ({ me, body }) => {
  if (body.param.userId !== me.id)
    throw new Refusal(500, '无权查看')
  // Without a status all of the user's orders are listed. `same` is used because the status in the
  // request may be text.
  return pageOf(orders.now.filter(order => order.userId === me.id && (!body.param.status || same(statusOf(order), body.param.status))).map(rowOf), body)
})

main.get('/mall/orderDetailList/v1/cancel/{orderNo}', ({ me, params }) => {
  const order = orderOf(me, params.orderNo)
  // Also keeps points from being given back twice, since a cancelled order is no longer `UNPAID`.
  if (statusOf(order) !== UNPAID)
    throw new Refusal(500, '订单已支付或已取消')
  Object.assign(order, { status: CANCELLED, cancelledAt: new Date() })
  // Returns the points that the order had taken; an order without points returns 0.
  earn(me, order.totalIntegral ?? 0, '车商城订单取消')
})

main.post('/mall/order/v1/addOrderinvoice', ({ me, body }) => {
  const { orderNo, vat, invoiceAmount, userName, vatCompanyName, invoiceContent }: CarStoreInvoiceRequest = body
  const order = orderOf(me, orderNo!)
  // The amount must be exactly what was paid in money, and an order can be invoiced once.
  if (statusOf(order) !== DONE || order.isInvoicing === '1' || Number(invoiceAmount) !== order.payCost)
    throw new Refusal(500, '该订单暂不支持开票')
  // With `vat` at '2' a company name and the content are needed; with any other value it is the
  // user's name.
  if (vat === '2' ? !vatCompanyName || !invoiceContent : !userName)
    throw new Refusal(500, '发票抬头信息不完整')
  order.isInvoicing = '1'
})

main.get('/v1/rights/queryRightsFullyUsedByMallOrderNo', ({ me, query }) => {
  // The refusal is the answer: a request that passes returns nothing, meaning that the benefit is
  // unused.
  if (orderOf(me, query.orderNo).used)
    throw new Refusal(500, '该订单的权益已使用，无法申请售后')
})
// An order without expired points answers 0, so the client always gets a value.
main.get('/commodity/v1/shopCart/queryExpPointsByNo/{orderNo}', ({ me, params }) => ({ expiredPoints: orderOf(me, params.orderNo).expired ?? 0 }))

main.post('/mall/orderDetailList/v1/apply', ({ me, body }) => {
  const { orderNo, reason, image, number }: CarStoreRefundRequest = body
  const order = orderOf(me, orderNo)
  // An order goes back only as a whole: lines with quantities 2 and 1 need the number 3. Pictures
  // may be left out, but a list such as "a,,b" with a gap is refused, and so is a reason made of
  // spaces.
  if (statusOf(order) !== DONE || !reason.trim() || (image && image.split(',').some(path => !path)) || number !== order.orderDetail.reduce((sum, { quantity }) => sum + Number(quantity), 0))
    throw new Refusal(500, '售后申请信息有误')
  // Moves the order on from `DONE`, which both a second application and an invoice require.
  Object.assign(order, { status: AFTER_SALE, returnStatus: 61611001, mallReturnDTO: { returnPerson: '何静', returnPhone: '400-820-6700' } })
})
