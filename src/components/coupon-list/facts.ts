/** What a coupon of the shop says on its card. */
import type { ShopCouponRecord } from '@/services/api/orders'
import dayjs from 'dayjs'
import { yuan } from '@/services/shop/price'
import { same } from '@/services/words/constant'

export interface CouponFacts {
  name: string
  value: string
  unit: '折' | 'RMB'
  /**
   * Left out when the record's own `subDiscountType` is zero, missing or not a number, or when the
   * chosen rule is absent.
   */
  threshold?: string
  period: string
  description?: string
}

export function factsOf({ startTime, endTime, quroDiscountConfig: { discountName, subDiscountType, discountType8 = {} } }: ShopCouponRecord): CouponFacts {
  // This reads the type nested in `discountType8`; the outer one only bears on the threshold. A
  // `discountRate` of 85 gives the value "8.5" with the unit 折.
  const byRate = same(discountType8.subDiscountType, 2)
  const inPoints = same(discountType8.selectIntegralOrMoneyType, 2)
  const rule = byRate ? discountType8.discountType2Json : discountType8.discountType1Json
  // A timestamp may come as a string of digits, which dayjs would not read as milliseconds; a text
  // such as "2025-03-07" makes `Number` give NaN and is passed on as it stands.
  const day = (time: string | number) => dayjs(Number(time) || time).format('YYYY.MM.DD')
  return {
    name: discountName,
    // 10 points are worth a yuan.
    value: byRate ? String(Number(rule?.discountRate ?? 0) / 10) : inPoints ? String(Number(rule?.discountPrice ?? 0) / 10) : yuan(rule?.discountPrice),
    unit: byRate ? '折' : 'RMB',
    threshold: !Number(subDiscountType) || !rule ? undefined : inPoints ? `满${rule.overPrice ?? 0}积分可用` : `满${yuan(rule.overPrice)}元可用`,
    period: `${day(startTime)}-${day(endTime)}`,
    description: discountType8.description,
  }
}
