/** What analytics learn of orders. A value that cannot be read stays empty, and what goes wrong never decides what the buyer sees. */
import type { DealerRecord } from '@/services/api/dealers'
import type { NewOrderRecord, ShopOrderLineRecord, ShopOrderRecord } from '@/services/api/orders'
import type { CartLineRecord } from '@/services/api/shop'
import { monitor } from '@/services/analytics'
import { quietly } from '@/services/clients/failure'
import { skuOf } from '@/services/shop/cart-lines'
import { readJson } from '@/services/words/texts'
import { kinds } from './codes'
import { isGift, sumOf } from './returns'

/**
 * Wraps a teller so that its caller neither waits nor fails. The inner function is async so that
 * an error thrown while the values are taken apart or read becomes a rejection, which `quietly`
 * receives. `place` relies on this, as it calls its report between making the order and paying.
 */
const report = <A extends unknown[]>(tell: (...values: A) => void) => (...values: A) => void quietly(async () => tell(...values))

/** The size, or else the colour. Lines carry a list of such records or a single one. */
function specificationOf(param?: string) {
  // A list such as `[{"尺码":"M"},{"尺码":"L"}]` gives M, and `{"颜色":"红"}` gives 红. An empty list has
  // no first record, hence the `?.` below.
  const data = readJson<{ 尺码?: string, 颜色?: string } | { 尺码?: string, 颜色?: string }[]>(param, {})
  const first = Array.isArray(data) ? data[0] : data
  return first?.尺码 ?? first?.颜色
}

export const reportPickup = report(({ id, payAmount }: { id: string | number, payAmount?: number }, { dealerCode, dealerShortname }: DealerRecord) => {
  monitor('orderSubmitSuccess', { orderId_var: id, goodsAmount_var: payAmount, ordertype_var: '自提', venderName_var: dealerCode, venderId_var: dealerShortname, orderAmount_var: 0 })
})

/**
 * One event for the whole order, then one for each cart line with the same id and amount.
 */
export const reportOrder = report(({ orderId, orderType2 }: NewOrderRecord, lines: CartLineRecord[], amount: number) => {
  const order = { orderId_var: orderId, orderAmount_var: amount }
  monitor('orderSubmitSuccess', { ...order, goodsAmount_var: sumOf(lines, line => skuOf(line).checkNum), ordertype_var: '现金', venderName_var: '', venderId_var: '' })
  for (const line of lines) {
    // The prices below are for the whole line: 2 pieces at 5000 make 10000. A discount price that
    // is missing or 0 gives way to the regular one.
    const quantity = skuOf(line).checkNum
    monitor('goodsOrderSubmitSuccess', {
      ...order,
      goodsAmount_var: quantity,
      ordertype_var: orderType2 ? kinds[orderType2] : 1,
      goodsId_var: line.id,
      goodsName_var: line.productName,
      goodsSpecifications_var: specificationOf(line.param),
      goodsType_var: line.productType,
      goodsSecType_var: line.productType2,
      goodsPointsPrice_var: Number(line.discountIntegralPrice || line.integral) * quantity,
      goodsPrice_var: Number(line.discountPrice || line.realPrice) * quantity,
    })
  }
})

/**
 * Has no guard of its own, so call it inside a `report`. `orderAmount_var` repeats the whole
 * order's amount on each line and must not be added up; points and price are sent as the line
 * holds them, without multiplying by the quantity. `count` is passed in because paid and returned
 * lines are counted differently.
 */
function reportLines(event: string, { orderId, orderType2, payAmount }: ShopOrderRecord, lines: ShopOrderLineRecord[], count: (line: ShopOrderLineRecord) => unknown) {
  for (const line of lines) {
    monitor(event, {
      orderId_var: orderId,
      goodsAmount_var: count(line),
      ordertype_var: kinds[String(orderType2)],
      orderAmount_var: payAmount,
      goodsId_var: line.spuId,
      goodsName_var: line.productName,
      goodsSpecifications_var: specificationOf(line.param),
      goodsType_var: line.productType,
      goodsSecType_var: line.productType2,
      goodsPointsPrice_var: line.payIntegral,
      goodsPrice_var: line.payRealPrice,
    })
  }
}

export const reportPaid = report((order: ShopOrderRecord) => {
  const { orderId, orderType2, payAmount, quroOrderShopSkuList: lines } = order
  monitor('orderPaySuccess', { orderId_var: orderId, goodsAmount_var: sumOf(lines, ({ quantity }) => quantity), orderType_var: kinds[String(orderType2)], orderAmount_var: payAmount })
  // `quantity` steps in only where `checkNum` is null or undefined; a 0 is sent as 0.
  reportLines('goodsOrderPaySuccess', order, lines, ({ checkNum, quantity }) => checkNum ?? quantity)
})

export const reportReturn = report((order: ShopOrderRecord, chosen: ShopOrderLineRecord[]) => {
  // Gifts are left out of the total and of the line events: two pieces and a gift count as 2. The
  // amount is still what the whole order cost, not what comes back.
  const lines = chosen.filter(line => !isGift(line))
  monitor('orderReturnSubmitSuccess', { orderId_var: order.orderId, goodsAmount_var: sumOf(lines, ({ quantity }) => quantity), ordertype_var: kinds[String(order.orderType2)], orderAmount_var: order.payAmount })
  reportLines('goodsOrderReturnSubmitSuccess', order, lines, ({ quantity }) => quantity)
})
