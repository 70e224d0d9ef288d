/** What something costs, told once for lists, product, cart and checkout. */
import type { FlashSaleRecord, ShopSkuRecord } from '../api/shop'
import { same } from '../words/constant'

/** Money in fen. What is missing cannot be paid with; `Before` is what an offer has replaced. */
export interface Price {
  /** `NaN` where it could not be asked for: that is not nothing. */
  cash?: number
  cashBefore?: number
  points?: number
  pointsBefore?: number
  /** What stands between them: both are paid, or one of them. */
  joint?: '+' | '或'
  /** The lowest of several prices */
  starting?: boolean
  /** Thousands are set apart by commas. */
  grouped?: boolean
}

/** Fen as yuan, with no more decimals than needed. */
export const yuan = (fen: number | string | undefined) => String(Number(fen ?? 0) / 100)

/** The SKU that stands for its product. Lists may hold products that have none yet. */
export function getMainSku({ quroProductSkuList: skus }: { quroProductSkuList?: ShopSkuRecord[] }): ShopSkuRecord | undefined {
  return skus?.find(({ mainSku }) => mainSku === 2) ?? skus?.[0]
}

/** A flash sale counts from its announcement to its end. */
const current = (sale?: FlashSaleRecord) => sale && Number(sale.endTime) > Date.now() ? sale : undefined

/** The flash sale that the app takes part in. */
export function flashSaleOf({ quroDiscountConfig }: Partial<ShopSkuRecord>): FlashSaleRecord | undefined {
  const sale = current(quroDiscountConfig)
  return same(sale?.appSourceType, 1) ? sale : undefined
}

/** How many can be chosen: a flash sale may have fewer left than the shop. */
export function stockOf({ productStock, quroDiscountConfig }: Partial<ShopSkuRecord>): number {
  const sale = current(quroDiscountConfig)
  const left = same(sale?.minSourceType, 1) && sale!.discountType4 && sale!.remainNum !== undefined ? Number(sale!.remainNum) : Infinity
  return Math.max(0, Math.min(Number(productStock ?? 0), left))
}

export function priceOf(sku: Partial<ShopSkuRecord> = {}): Price {
  const flash = flashSaleOf(sku)?.discountType4?.find(({ skuCode }) => same(skuCode, sku.productSku))
  // A sale in another channel is no discount here.
  const cashOffer = Number(sku.quroDiscountConfig ? flash?.price : sku.discountPrice) || undefined
  const pointsOffer = (Number(sku.discountIntegralStatus) && Number(sku.discountIntegralPrice)) || Number(flash?.integralNum) || undefined
  const price: Price = {}
  if (same(sku.buyType, 1) || same(sku.buyType, 3)) {
    price.cash = cashOffer ?? Number(sku.realPrice ?? 0)
    price.cashBefore = cashOffer ? Number(sku.realPrice ?? 0) : sku.priceBefore
  }
  if (same(sku.buyType, 1) || same(sku.buyType, 2)) {
    price.points = pointsOffer ?? Number(sku.integral ?? 0)
    price.pointsBefore = pointsOffer && Number(sku.integral ?? 0)
  }
  return price.cash !== undefined && price.points !== undefined ? { ...price, joint: '或' } : price
}
