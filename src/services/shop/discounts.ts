/** What takes something off an order, told the same before and after it is made. */
import type { ShopPricingRecord } from '../api/shop'
import { same } from '../words/constant'

const COUPON = 8
const CODE = 9

export interface Discounts {
  /** fen, without coupon and code */
  promotion: number
  promotions: string[]
  /** fen, of coupon and code together; nothing where there is neither */
  voucher?: number
  /** Their own words; nothing where there is none */
  coupon?: string
  code?: string
}

export function discountsOf({ discountPrice, discountInfo }: Pick<ShopPricingRecord, 'discountPrice' | 'discountInfo'>): Discounts {
  const entries = discountInfo ?? []
  const coupon = entries.find(({ discountType }) => same(discountType, COUPON))
  const code = entries.find(({ discountType }) => same(discountType, CODE))
  const codePrice = Number(code?.discountPrice ?? 0)
  // 10 points are worth a yuan. They are no part of the money that was taken off.
  const points = Number(coupon?.discountIntegral ?? 0)
  const couponPrice = points ? 0 : Number(coupon?.discountPrice ?? 0)
  return {
    promotion: Number(discountPrice ?? 0) - couponPrice - codePrice,
    promotions: entries.filter(entry => entry !== coupon && entry !== code).map(entry => entry.discountInfo),
    voucher: coupon || code ? couponPrice + points * 10 + codePrice : undefined,
    coupon: coupon && (coupon.discountInfo ?? ''),
    code: code && (code.discountInfo ?? ''),
  }
}
