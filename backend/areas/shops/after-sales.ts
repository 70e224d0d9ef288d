/** What follows a purchase: parcels, refunds, returns and reviews. */
import type { Order } from './orders'
import type { ShopAfterSaleRecord } from '@/services/api/after-sales'
import type { ShopReviewRecord } from '@/services/api/shop'
import { Refusal, shop, shopPage } from '../../server'
import { day, keep, picture, world } from '../../world'
import { find, orders, ordersOf } from './orders'
import { list, mine, same } from './shop'

/**
 * Compares with `same` because values in a request may be text where the lists here hold numbers.
 */
const among = (values: number[], value: unknown) => values.some(other => same(other, value))

// ---- Orders ----

shop.post('/searchOrderList', (call) => {
  const { orderStatus } = call.body
  // A cancelled order has status 0, which can't be asked for; such orders appear only in the list
  // without a status.
  if (orderStatus !== undefined && !among([1, 2, 3, 4], orderStatus))
    throw new Refusal(20080, '订单状态不存在')
  const found = ordersOf(mine(call)).filter(order => orderStatus === undefined || same(order.orderStatus, orderStatus))
  // `filter` has made a new array, so sorting it in place doesn't disturb the stored order. Newest
  // come first.
  return shopPage(found.sort((a, b) => Number(b.createTime) - Number(a.createTime)), call.body)
})

/** Changes an order that stands where the change begins. */
function step(order: Order, from: number, fields: Partial<Order>) {
  // Checked before anything is written, so a request sent twice or from an outdated page is
  // refused and not applied again.
  if (!same(order.orderStatus, from))
    throw new Refusal(20081, '订单状态已变更，请刷新后再试')
  Object.assign(order, fields)
}
shop.post('/cancelOrder', call => step(find(call, call.body.id), 1, { orderStatus: 0 }))
// Opens what comes next: status 4 allows a return, `commentStatus` 1 allows a review, and
// `endTime` dates the parcel's arrival in the express log.
shop.post('/confirmOrderExpress', call => step(find(call, call.body.orderId), 3, { orderStatus: 4, endTime: Date.now(), commentStatus: 1 }))

/**
 * Ids of orders with a refund asked for. The order itself keeps its status, so this set is the
 * only trace of the request.
 */
const refunds = keep(() => new Set<string>())

shop.post('/revurove/quroRefundOrderMain/findList', (call) => {
  const { orderId } = find(call, call.body.orderId)
  return list(refunds.now.has(orderId) ? [{ refundStatus: 1 }] : [])
})
shop.post('/refundApply', (call) => {
  const order = find(call, call.body.id)
  if (refunds.now.has(order.orderId))
    throw new Refusal(20082, '退款申请已提交')
  // Changes nothing; it is called for its check that the order stands at 2. It must come before
  // the id is added, or a refused request would count as submitted.
  step(order, 2, {})
  refunds.now.add(order.orderId)
})

shop.post('/checkInvoice', (call) => {
  const { payAmount } = find(call, call.body.orderId)
  // Without an amount paid in money there is nothing to invoice, and the answer gives the reason.
  return list([payAmount ? { status: 1 } : { status: 2, reason: '积分订单不支持开票' }])
})

shop.post('/getQueryExpressPassLog', (call) => {
  const { body } = call
  // Besides the parcel number, the request must name an order or a return.
  if (!body.expressOrderId || !(body.id || body.afterOrderId))
    throw new Refusal(20083, '运单不存在')
  const back = Boolean(body.afterOrderId)
  // For a return no order is looked up, so status and end time stay undefined and the parcel
  // counts as still on its way.
  const { orderStatus, endTime } = back ? {} as Partial<Order> : find(call, body.id)
  const received = same(orderStatus, 4)
  // Days from now to the newest entry, zero or negative. An order received two and a half days ago
  // gives -2.5, rounded up to -2; a parcel on its way gives 0.
  const last = received ? Math.ceil((Number(endTime) - Date.now()) / 86400_000) : 0
  // Newest first, with one more entry on top once received. The earlier stops lie one and two days
  // before `last`, so the whole log moves with it. For an order, the prefix SF on the parcel
  // number decides which carrier is named.
  return list([{
    typename: back ? undefined : String(body.expressOrderId).startsWith('SF') ? '顺丰速运' : '京东快递',
    number: body.expressOrderId,
    list: [
      ...(received ? [{ status: '【成都市】快件已签收，签收人：本人', time: day(last, '10:05:31') }] : []),
      { status: back ? '【苏州市】快件已到达昆山退货仓分拣中心' : '【成都市】快件正在派送中，派件员王师傅，电话 138****2210，请保持电话畅通，预计今天 18:00 前送达', time: day(last, '08:12:40') },
      { status: '快件已离开中转场，发往下一站', time: day(last - 1, '22:47:03') },
      { status: '快件已由营业部揽收', time: day(last - 2, '17:20:11') },
    ],
  }])
})

// ---- Returns ----

interface Return extends ShopAfterSaleRecord { userId: string }

/**
 * Kept as text because `refundAddress` carries the address as JSON inside a string.
 */
const warehouse = JSON.stringify({ userAddressName: '退货仓 赵师傅', userPhone: '13900139007', userAddressProvince: '江苏省', userAddressCity: '苏州市', userAddressRegion: '昆山市', userAddressDetail: '花桥镇绿地大道 231 弄 3 号库' })

/**
 * Number 501 becomes TH, the year and 00000501. The lines are picked from the order's own, so an
 * id that the order lacks adds nothing. `fields` comes last and replaces the defaults, among them
 * status 1.
 */
function make(order: Order, number: number, skuIds: unknown[], fields: Partial<Return>): Return {
  return {
    userId: order.userId,
    afterOrderId: `TH${new Date().getFullYear()}${String(number).padStart(8, '0')}`,
    afterOrderStatus: 1,
    orderId: order.orderId,
    payType: order.payType,
    refundAddress: warehouse,
    afterOrderPic: undefined,
    quroAfterSalesSkuList: order.quroOrderShopSkuList!.filter(({ skuId }) => skuIds.some(id => same(id, skuId))),
    ...fields,
  }
}

/** One in every state, for as many lines and orders */
const returns = keep<Return[]>(() => {
  const told = { afterOrderReason: '大小尺寸与描述不符', afterOrderInfo: '比平时穿的小一号，吊牌还在。' }
  const pictures = [1, 2].map(number => picture('thing', `jacket-pine-${number}`, 600, 600)).join(',')
  const parcel = { expressType: '顺丰速递', expressOrder: 'SF1400377120945' }
  // Relies on the starting orders: 88008 comes first and gives the return of a single line, and at
  // least seven with ids above 88009 must follow. Order 88009 itself is left without a return.
  const [many, ...others] = orders.now.filter(({ id }) => Number(id) === 88008 || Number(id) > 88009)
  const first = make(many, 501, [70011], { ...told, afterOrderPic: pictures, afterOrderStatus: 4 })
  // Numbers run from 502 to 508, one order for each remaining state. States above 4 come after the
  // goods were sent back, so they carry a parcel number.
  return [first, ...[1, 2, 3, 5, 6, 7, 8].map((afterOrderStatus, place) =>
    make(others[place], 502 + place, others[place].quroOrderShopSkuList!.map(({ skuId }) => skuId), { ...told, ...(afterOrderStatus > 4 ? parcel : {}), afterOrderStatus }))]
})

shop.post('/searchAfterSales', (call) => {
  const { id } = mine(call)
  const { orderId, afterOrderId, pageNum } = call.body
  const found = returns.now.filter(entry => entry.userId === id && (!orderId || entry.orderId === orderId) && (!afterOrderId || entry.afterOrderId === afterOrderId))
  // A page number of -1 asks for all entries at once.
  return pageNum === -1 ? list(found) : shopPage(found, call.body)
})

shop.post('/checkAfterSale', (call) => {
  const { orderStatus, orderType2 } = find(call, call.body.orderId)
  // Orders whose `orderType2` is 2 can't be returned in any state and get the message; others that
  // aren't at 4 are turned down with an empty one.
  return list([same(orderStatus, 4) && !same(orderType2, 2) ? { status: 1 } : { status: 2, message: same(orderType2, 2) ? '积分兑换的商品不支持退货' : '' }])
})

shop.post('/afterOrderApply', (call) => {
  const { orderId, afterOrderReason, afterOrderInfo, afterOrderPic, skuIdList } = call.body
  const order = find(call, orderId)
  // Lines with `buyType` 4 can't be returned, so asking for one is refused below like an unknown
  // SKU.
  const goods = order.quroOrderShopSkuList!.filter(({ buyType }) => !same(buyType, 4))
  if (!same(order.orderStatus, 4) || !afterOrderReason || !skuIdList.length || afterOrderInfo.length > 200)
    throw new Refusal(20084, '退货申请信息有误')
  // Returns at 2 or 3 no longer hold their goods, so those lines can be asked for again. 2 is what
  // `cancelAfterOrder` sets.
  const taken = returns.now.filter(entry => entry.orderId === orderId && !among([2, 3], entry.afterOrderStatus)).flatMap(entry => entry.quroAfterSalesSkuList!)
  // One line that doesn't fit refuses the whole request.
  if (skuIdList.some((id: unknown) => !goods.some(({ skuId }) => same(skuId, id)) || taken.some(({ skuId }) => same(skuId, id))))
    throw new Refusal(20085, '商品已申请售后')
  // Eight returns exist at the start, so the first new one is number 509. None are ever removed
  // here, so numbers don't repeat.
  returns.now.unshift(make(order, 501 + returns.now.length, skuIdList, { afterOrderReason, afterOrderInfo, afterOrderPic }))
})

/**
 * The counterpart of `step` for returns. An unknown id, another user's return and a wrong state
 * all give the same refusal. The parameter's type is borrowed from `mine`.
 */
function proceed(call: Parameters<typeof mine>[0], from: number, fields: Partial<Return>) {
  const { id } = mine(call)
  const entry = returns.now.find(({ userId, afterOrderId }) => userId === id && afterOrderId === call.body.afterOrderId)
  if (!entry || !same(entry.afterOrderStatus, from))
    throw new Refusal(20086, '售后状态已变更，请刷新后再试')
  Object.assign(entry, fields)
}
shop.post('/cancelAfterOrder', call => proceed(call, 1, { afterOrderStatus: 2 }))
// Possible only at 4; the parcel's number and carrier are stored together with the move to 5.
shop.post('/afterExpress', call => proceed(call, 4, { afterOrderStatus: 5, expressOrder: call.body.expressOrder, expressType: call.body.expressType }))

// ---- Reviews ----

const words = ['颜色比照片还耐看，周末露营就带它了。', '做工扎实，物流也快。', '尺码标准，送朋友他很喜欢。', '用了一个月，没有任何问题。']
/**
 * Reviews written by users, newest first. `searchComment` puts them before the ones it makes up.
 */
const written = keep<(ShopReviewRecord & { spuList: string[] })[]>(() => [])

shop.post('/newComment', (call) => {
  const { commentDetail, commentPic, orderId, spuList } = call.body
  if (!commentDetail && !commentPic)
    throw new Refusal(20087, '评价内容不能为空')
  const order = find(call, orderId)
  // `confirmOrderExpress` sets 1 and the line below sets 2, so an order can be reviewed once,
  // after it was received.
  if (!same(order.commentStatus, 1))
    throw new Refusal(20088, '订单已评价')
  order.commentStatus = 2
  written.now.unshift({ createUser: mine(call).nickName, createTime: Date.now(), commentDetail, commentPic, spuList: spuList.split(',') })
})

shop.post('/searchComment', ({ body }) => {
  // The number of made-up reviews depends on the goods alone, so pages fit together between
  // requests: id 10 leaves 3 and gets 9 reviews, a multiple of 7 gets none. Every third has
  // pictures: one for review 0, three for review 3, because `slice` stops at the three places.
  const earlier = Array.from({ length: Number(body.spuId) % 7 * 3 }, (_, at) => ({
    createUser: world.users[at % world.users.length].nickName,
    createTime: Math.floor(Date.now() / 1000) - at * 86400,
    commentDetail: words[at % words.length],
    commentPic: at % 3 ? null : ['camp', 'lake', 'road'].slice(0, 1 + at % 4).map(place => picture('land', `review-${place}-${at}`, 600, 600)).join(','),
  }))
  // `spuList` was split from text, so the id is compared as text.
  return shopPage([...written.now.filter(({ spuList }) => spuList.includes(String(body.spuId))), ...earlier], body)
})
