/** Orders of the shop, from the price over the payment to the record that is left of them. */
import type { Call } from '../../server'
import type { User } from '../../world'
import type { Ordered } from './shop'
import type { ShopInvoiceRecord, ShopOrderRecord, ShopPaymentRecord } from '@/services/api/orders'
import type { ShopDiscountEntry } from '@/services/api/shop'
import { priceOf } from '@/services/shop/price'
import { sizeOf } from '@/services/shop/products'
import { Refusal, shop } from '../../server'
import { keep, world } from '../../world'
import { countersOf } from '../user/mine'
import { spend } from '../user/points'
import { isPaid } from './payment'
import { list, mine, quote, same } from './shop'
import { codes, coupons, fits, redeems } from './shop-coupons'
import { skus } from './shop-goods'
import { home, pastOrders } from './shop-past'

/** What only points pay for */
function inPoints(ordered: Ordered[]) {
  // Compares buyType as text, so 2 and '2' both count. Lines bought any other way add nothing, and
  // an order without points goods comes to 0. A line of 2 pieces at 2800 points gives 5600.
  return ordered.filter(({ buyType }) => same(buyType, 2)).reduce((sum, { skuId, quantity }) => sum + priceOf(skus().find(({ id }) => same(id, skuId))).points! * quantity, 0)
}

/** Everything that the user has asked for is taken off; what does not fit is left out. */
function price(call: Call) {
  // The steps build on one another: the shop's own discount, then one coupon, then the code, then
  // points. Money is in fen throughout, and a point stands for 10 fen.
  const { body } = call
  // Refuses the whole request when a skuId is unknown, so the lookups further down can count on
  // finding their goods.
  const goods = quote(body.orderSkuList)
  const discountInfo: ShopDiscountEntry[] = [...goods.discountInfo]
  let { payAmount, discountPrice } = goods
  // Keeps the list of discounts and the two sums in step. A discount given in points lowers
  // payAmount too, but it is left out of discountPrice, which counts money alone.
  const less = (entry: ShopDiscountEntry, fen: number) => {
    discountInfo.push(entry)
    payAmount -= fen
    discountPrice += entry.discountIntegral ? 0 : fen
  }
  // At most one coupon takes effect: the first in stored order whose id is among those wanted,
  // whatever order the request lists them in.
  const coupon = coupons.now.find(({ id }) => body.discountIdList?.some((wanted: unknown) => same(wanted, id)))
  if (coupon && fits(coupon, body)) {
    const { discountName, discountType8: { selectIntegralOrMoneyType, discountType1Json, discountType2Json } = {} } = coupon.quroDiscountConfig
    // A rate is what remains to be paid: at 85, a payAmount of 119900 gives 119900 * 15 / 100 =
    // 17985 off. A fixed discount is capped at payAmount, so that it can't push the price below
    // zero.
    const worth = discountType2Json ? Math.round(payAmount * (100 - discountType2Json.discountRate!) / 100) : Math.min(payAmount, discountType1Json?.discountPrice ?? 0)
    const entry = { discountType: 8, discountInfo: discountName }
    // For a points coupon, worth is a number of points, so it is turned into fen before it is
    // taken off: 200 points take off 2000 fen. The entry keeps the points themselves for display.
    same(selectIntegralOrMoneyType, 2) ? less({ ...entry, discountIntegral: worth }, worth * 10) : less({ ...entry, discountPrice: worth }, worth)
  }
  // Comes after the coupon, so a percentage coupon is reckoned on the amount before the code. An
  // unknown code takes nothing off here.
  const code = codes[body.discountCode]
  if (code)
    less({ discountType: 9, discountInfo: code.name, discountPrice: code.price }, code.price)
  // They also pay for half of the rest.
  const needed = redeems(body.orderType2) ? 0 : inPoints(body.orderSkuList)
  // Half of the money, in points, on top of what the points goods need: 69900 fen and no points
  // goods give 3495, or 2000 if the user has just 2000. The outer max keeps most from falling
  // below needed when the balance is too small; the order route then refuses.
  const most = Math.max(needed, Math.min(countersOf(mine(call)).myCanUsePoint, needed + Math.floor(payAmount / 10 / 2)))
  // Held between needed and most. A request that names no points still pays for its points goods,
  // so with needed at 2800 the result is 2800.
  const payIntegralNum = Math.max(needed, Math.min(Number(body.useIntegralNum ?? 0), most))
  // Points up to needed pay for points goods, so just those above it lower the money. Shipping
  // depends on payAmount before points are used: goods for 10000 fen stay free of it even if
  // points bring the rest down to 5000. It is returned apart and not yet part of payAmount.
  return { ...goods, discountInfo, discountPrice, payAmount: payAmount - (payIntegralNum - needed) * 10, expressPrice: payAmount && payAmount < 9900 ? 800 : 0, payIntegralNum, deductIntegralNum: 0, most }
}

shop.post('/getUserIntegral', call => list([{ integralNum: countersOf(mine(call)).myCanUsePoint }]))
shop.post('/getMaxAvailableIntegral', (call) => {
  const { most } = price(call)
  return list([{ maxAvailableIntegral: most, actualMaxIntegral: most }])
})
// Answers with the same calculation that the order route runs again, so what the user previews and
// what is charged come from one place.
shop.post('/preOrderMixedPayment', call => list([price(call)]))
shop.post('/preOrderForDAP', ({ body }) => list([quote(body.orderSkuList)]))
shop.post('/preOrder', ({ body }) => {
  if (body.discountCode && !codes[body.discountCode])
    throw new Refusal(20060, '优惠码不存在或已过期')
  return list([quote(body.orderSkuList)])
})

// ---- Invoices ----

const invoices = keep(() => new Map<string, ShopInvoiceRecord>())

// There is one invoice title for each user, and saving another replaces it. Without a title the
// list is empty.
shop.post('/revurove/quroInvoice/findList', (call) => {
  const title = invoices.now.get(mine(call).id)
  return list(title ? [title] : [])
})
// The void drops the Map that set returns, so that it doesn't become the answer.
shop.post('/revurove/quroInvoice/create', call => void invoices.now.set(mine(call).id, call.body))
shop.post('/submitInvoice', (call) => {
  // find looks among the caller's own orders and refuses otherwise, so nobody can attach an
  // invoice to the order of somebody else.
  const order = find(call, call.body.orderId)
  order.invoiceInfo = call.body.invoiceInfo
})

// ---- Orders ----

export interface Order extends ShopOrderRecord { userId: string, invoiceInfo?: string, [field: string]: unknown }

const MINUTE = 60_000

/**
 * The ids run from 88001 without a gap, because make derives the next id from the length of this
 * list. The 2 orders here and the 23 past ones take 88001 to 88025, so the first new order is
 * 88026.
 */
export const orders = keep<Order[]>(() => [
  order({ userId: world.users[0].id, orderSkuList: [{ skuId: 70010, quantity: 1, buyType: '3' }], payType: 3, ...home }, 88001, 69900, { payStatus: 2, orderStatus: 2, createTime: Date.now() - 2 * 86400_000 }),
  order({ userId: world.users[0].id, orderSkuList: [{ skuId: 70100, quantity: 2, buyType: '3' }], payType: 2, ...home }, 88002, 17800, { createTime: Date.now() - 5 * MINUTE, payEndTime: Date.now() + 25 * MINUTE }),
  ...pastOrders().map(({ skus, payAmount, ...fields }, place) => order({ userId: world.users[0].id, orderSkuList: skus, ...home }, 88003 + place, payAmount, fields)),
])

/**
 * Later parts win: the body first, then the derived values, then fields, which is how the seeded
 * orders get their own states and times. An amount of 0 leaves nothing to pay, so such an order
 * starts out as paid.
 */
export function order(body: any, id: number, payAmount: number, fields: Partial<Order> = {}): Order {
  return {
    ...body,
    id,
    orderId: `QS${new Date().getFullYear()}${String(id).padStart(10, '0')}`,
    orderStatus: payAmount ? 1 : 2,
    payStatus: payAmount ? 1 : 2,
    payEndTime: Date.now() + 30 * MINUTE,
    createTime: Date.now(),
    payAmount,
    orderType2: body.orderType2 ?? 1,
    quroOrderShopSkuList: (body.orderSkuList as Ordered[]).map(({ skuId, quantity, buyType }) => {
      // The skuId must exist, or reading the price fails. Both order routes quote the goods
      // beforehand, which refuses unknown ones.
      const sku = skus().find(({ id }) => same(id, skuId))!
      // A missing or zero discountPrice falls back to realPrice.
      const realPrice = Number(sku.discountPrice || sku.realPrice)
      const paid = { realPrice, payRealPrice: realPrice * quantity, payIntegral: 0 }
      // The counterpart of paid for a line bought with points: no money, and the points times the
      // quantity. Gifts, with buyType 4, get zero for both.
      const inPoints = { payRealPrice: 0, payIntegral: Number(sku.integral) * quantity }
      // The sku is spread over its product, so its id and param win. The product's param is put
      // back afterwards and the sku's own is replaced by skuParam. The nested product is set to
      // undefined so that JSON leaves it out.
      return {
        ...sku.product,
        ...sku,
        skuId,
        spuId: sku.product.id,
        param: sku.product.param,
        skuParam: JSON.stringify([{ 尺码: sizeOf(sku) }]),
        buyType,
        quantity,
        ...(same(buyType, 2) ? inPoints : same(buyType, 4) ? { payRealPrice: 0, payIntegral: 0 } : paid),
        product: undefined,
      }
    }),
    ...fields,
  }
}

/** What nobody has paid in time is closed, but for parts, which are paid at the dealer's. */
export function ordersOf({ id }: User): Order[] {
  // States are brought up to date when orders are read, not by a timer. The filter yields the
  // stored objects themselves, so the changes below last.
  const own = orders.now.filter(({ userId }) => userId === id)
  // Looks at payStatus rather than orderStatus: closing an order leaves payStatus at 1, so a
  // payment that becomes known after the deadline still turns a closed order into a paid one.
  own.filter(({ payStatus, orderId }) => same(payStatus, 1) && isPaid('MALL', orderId!)).forEach(order => Object.assign(order, { payStatus: 2, orderStatus: 2 }))
  // An order with pfjObj has no deadline here. For the rest payEndTime is 30 minutes after
  // creation unless fields set another.
  own.filter(order => same(order.orderStatus, 1) && !order.pfjObj && Number(order.payEndTime) < Date.now()).forEach(order => order.orderStatus = 0)
  return own
}

export function find(call: Call, id: unknown): Order {
  // Takes either the number or the long QS text. Since it goes through ordersOf, the order found
  // already has its current state.
  const found = ordersOf(mine(call)).find(order => same(order.id, id) || order.orderId === id)
  if (!found)
    throw new Refusal(20070, '订单不存在')
  return found
}

/** Yuan, as the pay page shows it; both channels are told all that they need. */
function payment({ id, orderId, payAmount = 0 }: Order): ShopPaymentRecord {
  // Fen become yuan, so 69900 is shown as '699'. The Alipay link carries MALL and the orderId,
  // which that page posts back to settle; ordersOf asks isPaid with the same pair, so the two have
  // to stay alike.
  return {
    id,
    amount: payAmount ? String(payAmount / 100) : '0',
    tradeId: `T${id}`,
    notifyUrl: `${world.origin}/notify?billType=MALL&order=${orderId}`,
    orderNum: orderId,
    dealerCode: 'SH001',
    aliPayStr: JSON.stringify({ data: { reqUrl: `${world.origin}/alipay?from=MALL&orderNum=${orderId}&amount=${payAmount / 100}` } }),
  }
}

function make(call: Call, payAmount: number, fields: Partial<Order> = {}): Order {
  const { body } = call
  // A phone number is a 1 followed by ten digits. These checks precede the push, so a refused
  // order leaves nothing behind.
  if (!body.userAddressName || !/^1\d{10}$/.test(body.userPhone))
    throw new Refusal(20071, '请完善收货信息')
  for (const { skuId, quantity } of body.orderSkuList as Ordered[]) {
    const sku = skus().find(({ id }) => same(id, skuId))!
    // Asking for exactly what is in stock is allowed; a size with a stock of 0 is refused from the
    // first piece.
    if (quantity > Number(sku.productStock))
      throw new Refusal(20072, '库存不足')
  }
  // userId comes after the spread body, so the signed-in user owns the order whatever the body
  // says. The id follows from the length of the list, so removing orders would make an id come
  // twice.
  const made = order({ ...body, userId: mine(call).id }, 88001 + orders.now.length, payAmount, fields)
  orders.now.push(made)
  return made
}

shop.post('/unifiedOrderMixedPayment', (call) => {
  const { body } = call
  // payType may arrive as a number or as text, hence the String.
  if (body.orderSource !== 'app' || !['2', '3'].includes(String(body.payType)))
    throw new Refusal(20073, '不支持的支付方式')
  if (!body.userAddressCity)
    throw new Refusal(20071, '请完善收货信息')
  // The price is reckoned anew from the goods, so amounts that the client sends along have no
  // effect.
  const { payAmount, expressPrice, payIntegralNum, most, discountInfo, discountPrice, quroOrderShopSkuList: gifts } = price(call)
  // price quietly caps the points, so the number as asked is compared here to refuse it instead.
  // The second test catches points goods that need more than the user has. A missing
  // useIntegralNum becomes NaN, which passes the first test.
  if (Number(body.useIntegralNum) > most || payIntegralNum > countersOf(mine(call)).myCanUsePoint)
    throw new Refusal(20074, '积分不足')
  // Shipping joins the amount here. If goods and shipping both come to 0, as with points goods
  // alone, the order is paid at once.
  const made = make(call, payAmount + expressPrice, { expressPrice, payIntegralNum, discountInfo, discountPrice })
  // Gifts come from the quote rather than from the request, so they are added after the order is
  // made. They cost neither money nor points.
  made.quroOrderShopSkuList!.push(...gifts.map(gift => ({ ...gift, skuId: gift.id, spuId: gift.id, payRealPrice: 0, payIntegral: 0 })))
  // Points are spent after make, which can still refuse for the address or the stock, and which
  // supplies the order number for the note.
  spend(mine(call), payIntegralNum, `商城订单 ${made.orderId}`)
  coupons.now.filter(({ id }) => body.discountIdList?.includes(id)).forEach(coupon => coupon.status = 3)
  return list([{ ...payment(made), orderId: made.orderId, orderType2: made.orderType2 }])
})
shop.post('/unifiedOrderDAP', (call) => {
  // pfjObj passes into the order with the rest of the body, and its presence is what later keeps
  // ordersOf from closing it.
  if (!call.body.pfjObj?.dealerCode)
    throw new Refusal(20075, '请选择门店')
  const made = make(call, quote(call.body.orderSkuList).payAmount)
  return list([{ id: made.id, payAmount: made.payAmount }])
})
shop.post('/secondPayOrder', (call) => {
  const waiting = find(call, call.body.id)
  // find has already taken in any payment that arrived meanwhile, so an order paid a moment ago
  // isn't sent to payment again. The message tells paid from closed.
  if (same(waiting.payStatus, 2) || Number(waiting.payEndTime) < Date.now())
    throw new Refusal(20076, same(waiting.payStatus, 2) ? '订单已支付' : '订单已关闭')
  return list([payment(waiting)])
})

/**
 * One handler serves both routes, because find accepts the number as well as the text.
 */
const detail = (call: Call) => list([find(call, call.params.id)])
shop.get('/getOrderDetailById/{id}', detail)
shop.get('/getOrderDetailByIdStr/{id}', detail)
