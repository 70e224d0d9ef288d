/*
 * Pins down the amounts and fields that an order passes between cart, checkout and payment. Sample
 * discounts are split by `discountsOf`, and fresh drafts from `draft` go through the pricing and
 * order requests, whose bodies are compared as JSON. The remaining tables check the points a user
 * must have, the payment path and the words on a coupon. No test depends on another.
 */
import type { OrderDraft } from './draft'
import type { ShopCouponRecord } from '@/services/api/orders'
import type { ShopDiscountEntry } from '@/services/api/shop'
import { expect, it } from 'vitest'
import { factsOf } from '@/components/coupon-list/facts'
import { cashierPath } from '../payment/shop-cashier'
import { lineOf } from './cart-lines'
import { discountsOf } from './discounts'
import { neededPoints, orderRequest, pricingRequest } from './draft'

const coupon = { discountType: 8, discountInfo: '满减券', discountPrice: 500 }
/**
 * It has points instead of a price: 200 × 10 makes a voucher of 2000 fen, and nothing is
 * subtracted from the promotion.
 */
const inPoints = { discountType: 8, discountInfo: '积分券', discountIntegral: 200 }
const code = { discountType: 9, discountInfo: '同路人', discountPrice: 300 }
const promotion = { discountType: 1, discountInfo: '满 999 减 100', discountPrice: 1000 }

// `discountPrice` is the sum of all money taken off, so the second row leaves 1800 − 500 − 300 =
// 1000 for the promotion.
it.each<[string, number, ShopDiscountEntry[], number, number | undefined]>([
  ['a promotion alone', 1000, [promotion], 1000, undefined],
  ['a coupon and a code together', 1800, [promotion, coupon, code], 1000, 800],
  ['a coupon in points, which are no money', 1000, [promotion, inPoints], 1000, 2000],
  ['a code alone', 300, [code], 0, 300],
])('%s is told apart from what the shop takes off by itself', (_, discountPrice, discountInfo, promotions, voucher) => {
  expect(discountsOf({ discountPrice, discountInfo })).toMatchObject({ promotion: promotions, voucher })
})

/**
 * The goods' type alone varies. Buyer and receiver have different names and phones, so that a
 * mix-up shows.
 */
function draft(productType: string): OrderDraft {
  return {
    lines: [{ ...lineOf({ id: 5, productType }, { id: 51, buyType: '1' }, 2), useBuyType: '3' }],
    user: { id: 7, mobile: '13900000000', userName: '北纬' },
    address: { userRealName: '林深', userPhone: '13800138000', userAddressProvince: '四川省', userAddressCity: '成都市' },
    coupon: { id: 9 } as ShopCouponRecord,
    points: 50,
  }
}
const invoice = { invoiceType: 1, invoiceSubType: 1, invoiceTitle: '林深', email: 'a@b.cn' } as const
/**
 * Going through JSON drops keys that are undefined; without that, `in` would find fields that are
 * never sent.
 */
const sent = (body: object) => JSON.parse(JSON.stringify(body))

it('the shop prices, and orders, one and the same draft', () => {
  // `userPhone` is the buyer's here, because it is set after the receiver's fields are spread.
  expect(sent(pricingRequest(draft('精品')))).toMatchObject({ userId: 7, userPhone: '13900000000', userAddressName: '林深', discountIdList: [9], useIntegralNum: 50, orderSkuList: [{ skuId: 51, productType: '精品', quantity: 2, buyType: '3', checked: true }] })
  const paid = sent(orderRequest(draft('精品'), 'pay', { payType: 2, invoice }))
  expect(paid).toMatchObject({ userPhone: '13800138000', userOwnerPhone: '13900000000', userRealName: '北纬', payType: 2, discountIdList: [9], useIntegralNum: 50, invoiceType: 1, orderSkuList: [{ skuId: 51, quantity: 2, buyType: '3' }] })
  expect(JSON.parse(paid.invoiceInfo)).toEqual(invoice)
})

// Fields stand in the order of the filter below, since arrays are compared in order.
it.each([
  ['discount', '兑换商品', ['invoiceInfo']],
  ['pay', '兑换商品', ['invoiceInfo', 'useIntegralNum']],
  ['free', '兑换商品', ['orderType2', 'useIntegralNum']],
  ['free', '精品', ['useIntegralNum']],
  ['pickup', '配附件', []],
] as const)('to %s, an order of %s tells %s', (purpose, goods, fields) => {
  const body = sent(orderRequest(draft(goods), purpose, { invoice }))
  expect(['invoiceInfo', 'orderType2', 'useIntegralNum'].filter(field => field in body)).toEqual(fields)
})

it.each([
  ['兑换商品', '2', 0],
  ['精品', '2', 5600],
  ['精品', '3', 0],
])('for two pieces of %s that are paid as %s the user must have %s points', (productType, useBuyType, points) => {
  // `useBuyType` decides, not the SKU's `buyType`: paid as 2, two pieces need 2 × 2800 = 5600.
  expect(neededPoints({ lines: [{ ...lineOf({ id: 5, productType }, { id: 51, buyType: '2', integral: 2800 }, 2), useBuyType }] })).toBe(points)
})

it('the payment mini program gets its path as it expects it', () => {
  // Within `notifyUrl` the space is escaped, while `?`, `=` and `&` stay as they are.
  expect(cashierPath({ id: 1, dealerCode: 'SH001', amount: 373.5, orderNum: 'Q1', tradeId: 'T1', notifyUrl: 'https://a.cn/n?a=1&b=x y' }))
    .toBe('pages/sub/order/pay?dealerCode=SH001&amount=373.5&orderNum=Q1&tradeId=T1&from=MALL&notifyUrl=https://a.cn/n?a=1&b=x%20y&plateform=app')
})

it.each([
  [{ subDiscountType: 1, discountType1Json: { discountPrice: 500, overPrice: 10000 } }, '5RMB', '满100元可用'],
  [{ subDiscountType: 1, selectIntegralOrMoneyType: 2, discountType1Json: { discountPrice: 500, overPrice: 1000 } }, '50RMB', '满1000积分可用'],
  [{ subDiscountType: 2, discountType2Json: { discountRate: 85, overPrice: 10000 } }, '8.5折', '满100元可用'],
  [{ subDiscountType: 2 }, '0折', undefined],
])('a coupon of %o is worth %s: %s', (discountType8, worth, over) => {
  // The outer `subDiscountType` stays 1, so the 折 rows show that the inner one counts. Start and
  // end come as milliseconds and as text, and both must be understood.
  const { value, unit, threshold, period } = factsOf({ id: 1, startTime: new Date(2026, 0, 5).getTime(), endTime: '2026-03-01 10:00:00', quroDiscountConfig: { discountName: '', subDiscountType: 1, discountType8 } })
  expect([value + unit, threshold, period]).toEqual([worth, over, '2026.01.05-2026.03.01'])
})
