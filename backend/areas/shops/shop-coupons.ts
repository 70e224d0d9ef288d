/** Coupons of the shop, and codes that anybody may enter. */
import type { CouponStatus, ShopCouponLists, ShopCouponRecord } from '@/services/api/orders'
import { shop } from '../../server'
import { keep } from '../../world'
import { list, mine, quote, same } from './shop'

const DAY = 86400_000
type Rule = ShopCouponRecord['quroDiscountConfig']['discountType8']

interface Coupon extends ShopCouponRecord {
  /**
   * The list route sorts by this: 1 can be used, 2 has run out, 3 has been spent.
   */
  status: CouponStatus
  /** Only for goods to redeem */
  redeems?: boolean
}

/**
 * fields come last, so a coupon can replace the usual state and dates, which otherwise run from 20
 * days ago to 25 days ahead.
 */
function coupon(id: number, discountName: string, discountType8: Rule, fields: Partial<Coupon> = {}): Coupon {
  return { id, discountConfigId: id + 40, startTime: Date.now() - 20 * DAY, endTime: Date.now() + 25 * DAY, status: 1, quroDiscountConfig: { discountName, subDiscountType: discountType8?.subDiscountType, discountType8 }, ...fields }
}

/**
 * discountPrice and overPrice are in fen: 501 takes 5000 off from 30000 on. For 503 both are
 * points, because its selectIntegralOrMoneyType is 2. 504 has no overPrice, so it asks for no
 * minimum.
 */
export const coupons = keep<Coupon[]>(() => [
  coupon(501, '车友节立减券', { subDiscountType: 1, discountType1Json: { discountPrice: 5000, overPrice: 30000 }, description: '全场精品可用，不与其他优惠券同享。\n退货后不再返还。' }),
  coupon(502, '露营装备 85 折', { subDiscountType: 2, discountType2Json: { discountRate: 85, overPrice: 100000 }, description: '' }),
  coupon(503, '积分抵扣券', { subDiscountType: 1, selectIntegralOrMoneyType: 2, discountType1Json: { discountPrice: 200, overPrice: 1000 }, description: '抵扣 200 积分' }),
  coupon(504, '车主日兑换券', { discountType1Json: { discountPrice: 28000 }, description: '兑换一件兑换商品' }, { redeems: true }),
  coupon(505, '新人见面礼', { subDiscountType: 1, discountType1Json: { discountPrice: 2000, overPrice: 9900 } }, { status: 3 }),
  coupon(506, '去年冬天的满减券', { subDiscountType: 1, discountType1Json: { discountPrice: 3000, overPrice: 19900 } }, { status: 2, startTime: Date.now() - 400 * DAY, endTime: Date.now() - 300 * DAY }),
])

/**
 * Keyed by the exact text that the user enters. The price is in fen, so 2000 is 20 yuan.
 */
export const codes: Record<string, { name: string, price: number }> = { QURO20: { name: '山野同路人 立减 20 元', price: 2000 } }

export const redeems = (orderType2: unknown) => same(orderType2, 9)

/** Whether an order reaches what the coupon asks for. */
export function fits({ status, redeems: redeeming, quroDiscountConfig: { discountType8 = {} } }: Coupon, order: any): boolean {
  // An order that costs no money counts as a redemption even without type 9. The quote refuses
  // unknown goods, so this can throw instead of answering false.
  const redemption = redeems(order.orderType2) || quote(order.orderSkuList).payAmount === 0
  // Both kinds must agree: a redeeming coupon is turned away from ordinary orders, and an ordinary
  // coupon from redemptions.
  if (status !== 1 || redemption !== Boolean(redeeming))
    return false
  // A coupon that states no minimum gets 0, which any amount reaches.
  const { overPrice = 0 } = discountType8.discountType1Json ?? discountType8.discountType2Json ?? {}
  // 10 points are worth a yuan.
  return quote(order.orderSkuList).payAmount >= overPrice * (same(discountType8.selectIntegralOrMoneyType, 2) ? 10 : 1)
}

shop.post('/getDiscountByUserIdOrMobile', (call) => {
  // Called for its refusal alone; the user it returns isn't needed here.
  mine(call)
  const { usedStatus, unifiedOrderDTO: order } = call.body
  // The stored status decides, and the dates aren't compared here.
  const held = coupons.now.filter(({ status }) => same(status, usedStatus))
  // Without an order to measure against, everything held counts as usable.
  const usable = held.filter(item => !order || fits(item, order))
  const lists: Record<string, ShopCouponLists> = {
    1: { canUseCouponList: usable, notUsableCouponList: held.filter(item => !usable.includes(item)) },
    2: { timeOutCouponList: held },
    3: { usedCouponList: held },
  }
  // usedStatus serves twice, as the filter above and as the key of the answer's shape, so the two
  // numberings must stay the same.
  return list([lists[usedStatus]])
})
