/*
 * Checks the arithmetic of an order on small made-up lines: which price holds for a vehicle, how
 * many points may be taken off, which typed amounts are refused, and what is saved in the end.
 */
import type { ConfirmLine } from './order-rules'
import { expect, it } from 'vitest'
import { deducted, deductionFault, pointsNeeded, pricedFor, saved } from './order-rules'

/**
 * Unless a case says otherwise, one piece at 30 yuan, of the type that points can make cheaper.
 */
const line = (fields: Partial<ConfirmLine> = {}): ConfirmLine => ({ id: 1, commodityId: 1, productNo: 'P', specsType: '', payType: 99891004, specsPrice: 30, num: 1, shopId: '', ...fields })

// The line costs 30. With equal types only a higher amount replaces that, so 36 is taken and 24 is
// not; with different types 24 is taken as well.
it.each([
  ['nothing special', null, undefined],
  ['another reason than its type', { type: 1, discountType: 2, amount: 24 }, 24],
  ['the same reason, and cheaper', { type: 1, discountType: 1, amount: 24 }, undefined],
  ['the same reason, and dearer', { type: 1, discountType: 1, amount: 36 }, 36],
])('a vehicle with %s', (_, special, amount) => {
  expect(pricedFor(line(), special).discountAmount).toBe(amount)
})

// The discounted 30 yuan allow 300 points, and the line of type 99891001 adds nothing to that.
// What is used is the least of this limit, the points at hand and the wish.
it.each([
  ['all that the goods take', 500, { off: false }, { usable: 300, used: 300 }],
  ['all that the user has', 120, { off: false }, { usable: 120, used: 120 }],
  ['as many as he wants', 120, { off: false, wanted: 80 }, { usable: 120, used: 80 }],
  ['fewer than he wanted, once fewer are usable', 50, { off: false, wanted: 80 }, { usable: 50, used: 50 }],
  ['none', 120, { off: true, wanted: 80 }, { usable: 120, used: 0 }],
])('takes %s off', (_, available, deduction, points) => {
  expect(deducted([line({ discountAmount: 30 }), line({ payType: 99891001, discountAmount: 99 })], available, deduction)).toEqual(points)
})

it('takes nothing off with points that other goods of the order need', () => {
  // Two pieces at 50 points need 100 of the 120, which leaves 20 for the other line.
  const goods = [line({ payType: 99891002, integral: 50, num: 2 }), line({ discountAmount: 30 })]
  expect(deducted(goods, 120, { off: false })).toEqual({ usable: 20, used: 20 })
})

it.each([['', '请输入抵扣积分'], ['-5', '抵扣积分应为整数'], ['1.5', '抵扣积分应为整数'], ['150', '抵扣积分不能超过120'], ['0', undefined], ['80', undefined]])('says of "%s" points: %s', (text, fault) => {
  expect(deductionFault(text, 120)).toBe(fault)
})

it('counts pieces in what points and discounts come to', () => {
  // 2 × 50 for the line switched to points, and 7 for the one sold for points; the 9 of the last
  // line are not counted.
  expect(pointsNeeded([line({ payType: 99891003, integral: 50, num: 2, inPoints: true }), line({ payType: 99891002, integral: 7 }), line({ integral: 9 })])).toBe(107)
  const sums = { sumPrices: 80, sumIntegral: 100, productAmount: 0, productPoints: 0, actualPaymentAmount: 0, actualPaymentPoints: 0 }
  // Listed are 2 × 45.1 + 9.8 = 100 yuan; paid are 80 yuan and 100 points, worth 10, so 10 are
  // saved.
  expect(saved([line({ specsPrice: 45.1, num: 2 }), line({ specsPrice: 9.8 })], sums)).toBe(10)
})
