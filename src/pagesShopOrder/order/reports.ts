import type { DealerRecord } from '@/services/api/dealers'
/** What analytics learn of orders. A value that cannot be read stays empty. */
import type { NewOrderRecord, ShopOrderRecord } from '@/services/api/orders'
import type { CartLineRecord } from '@/services/api/shop'
import { monitor } from '@/services/analytics'
import { skuOf } from '@/services/shop/cart-lines'
import { readJson } from '@/services/shop/products'

const kinds: Record<string, string> = { 1: '销售订单', 2: '积分订单', 3: 'ssd订单', 4: '内领', 5: '免费订单' }

/** The size, or else the colour. Lines carry a list of such records or a single one. */
function specificationOf(param?: string) {
  const data = readJson<{ 尺码?: string, 颜色?: string } | { 尺码?: string, 颜色?: string }[]>(param, {})
  const first = Array.isArray(data) ? data[0] : data
  return first?.尺码 ?? first?.颜色
}

const sumOf = <T>(items: T[], count: (item: T) => unknown) => items.reduce((sum, item) => sum + Number(count(item) ?? 0), 0)

export function reportPickup({ id, payAmount }: { id: string | number, payAmount?: number }, { dealerCode, dealerShortname }: DealerRecord) {
  monitor('orderSubmitSuccess', { orderId_var: id, goodsAmount_var: payAmount, ordertype_var: '自提', venderName_var: dealerCode, venderId_var: dealerShortname, orderAmount_var: 0 })
}

export function reportOrder({ orderId, orderType2 }: NewOrderRecord, lines: CartLineRecord[], amount: number) {
  const order = { orderId_var: orderId, orderAmount_var: amount }
  monitor('orderSubmitSuccess', { ...order, goodsAmount_var: sumOf(lines, line => skuOf(line).checkNum), ordertype_var: '现金', venderName_var: '', venderId_var: '' })
  for (const line of lines) {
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
}

export function reportPaid({ orderId, orderType2, payAmount, quroOrderShopSkuList: lines = [] }: ShopOrderRecord) {
  const kind = kinds[String(orderType2)]
  monitor('orderPaySuccess', { orderId_var: orderId, goodsAmount_var: sumOf(lines, ({ quantity }) => quantity), orderType_var: kind, orderAmount_var: payAmount })
  for (const line of lines) {
    monitor('goodsOrderPaySuccess', {
      orderId_var: orderId,
      goodsAmount_var: line.checkNum ?? line.quantity,
      ordertype_var: kind,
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
