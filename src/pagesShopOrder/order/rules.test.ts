/*
 * Checks the rules for an order's points, returns and invoices as tables of input and expected
 * outcome. The points cases build their states with one helper and run them through limiting,
 * typing, confirming and toggling. The returns cases share three sample lines, from which orders
 * and return entries are built. A last case feeds the analytics report unreadable data.
 */
import type { Points } from './checkout/points'
import type { ShopOrderRecord } from '@/services/api/orders'
import { expect, it } from 'vitest'
import { confirmed, limited, toggled, typed } from './checkout/points'
import { reportOrder } from './reports'
import { goodsOf, isOpen, returnable, returnOf, rowOf, takesInvoice } from './returns'

const points = (used: number, max: number, none = false): Points => ({ used, max, none })

// A lower maximum only cuts what exceeds it: 50 of 100 stays 50 at a maximum of 80, while 100
// becomes 80. With `anew` everything is taken again, so 50 of 80 becomes 100 of 100, unless `none`
// is set, which outlasts the change.
it.each<[string, Points | undefined, number, boolean, Points]>([
  ['begins with all it takes', undefined, 100, false, points(100, 100)],
  ['begins without', undefined, 0, false, points(0, 0)],
  ['keeps what the user wants', points(50, 100), 80, false, points(50, 80)],
  ['is lowered to a new maximum', points(100, 100), 80, false, points(80, 80)],
  ['takes none any more', points(100, 100), 0, false, points(0, 0, true)],
  ['takes all again without the coupon', points(50, 80), 100, true, points(100, 100)],
  ['leaves out whoever wants none', points(0, 80, true), 100, true, points(0, 100, true)],
])('an order %s', (_, before, max, anew, after) => {
  expect(limited(before, max, anew)).toEqual(after)
})

// Text above the order's maximum is cut to that maximum, not to what the user owns: 200 typed with
// 150 owned and a maximum of 180 leaves 180, and the word names the 150. Empty text passes without
// a word, so the field can be cleared.
it.each<[string, number, number, string, string | undefined]>([
  ['50', 500, 100, '50', undefined],
  ['0', 500, 100, '0', '请输入大于0的正整数'],
  ['-5', 500, 100, '-5', '请输入大于0的正整数'],
  ['200', 500, 100, '100', '最多可使用100积分'],
  ['200', 150, 180, '180', '积分不足，当前可用150积分'],
  ['200', 50, 100, '100', '积分不足，当前可用50积分'],
  ['', 500, 100, '', undefined],
])('%s typed by somebody with %s for an order that takes %s leaves %s: %s', (text, owned, max, left, word) => {
  expect(typed(text, points(10, max), { owned, needed: 0 })).toEqual(word ? { text: left, word } : { text: left })
})

// Confirming gives either new points or a corrected text with a word. Here the text does fall to
// what is owned: 100 with 50 owned leaves 50. Zero means "none", unless some goods need points.
it.each<[string, number, number, Points | { text: string, word: string }]>([
  ['50', 500, 0, points(50, 100)],
  ['0', 500, 0, points(0, 100, true)],
  ['-5', 500, 0, { text: '-5', word: '请输入大于0的正整数' }],
  ['1.5', 500, 0, { text: '1.5', word: '请输入大于0的正整数' }],
  ['100', 50, 0, { text: '50', word: '积分不足' }],
  ['120', 500, 0, { text: '100', word: '超出订单可用积分' }],
  ['0', 500, 60, { text: '0', word: '订单中存在仅积分支付商品' }],
  ['50', 500, 60, { text: '50', word: '订单中存在仅积分支付商品，请重新修改积分数量' }],
])('%s confirmed by somebody with %s, for goods that need %s', (text, owned, needed, outcome) => {
  expect(confirmed(text, points(10, 100), { owned, needed })).toEqual(outcome)
})

// Switching back on takes the full 100, not the 50 used before.
it('whoever wants to pay without points can, unless only points pay', () => {
  expect(toggled(points(50, 100), { owned: 500, needed: 0 })).toEqual(points(0, 100, true))
  expect(toggled(points(0, 100, true), { owned: 500, needed: 0 })).toEqual(points(100, 100))
  expect(toggled(points(50, 100), { owned: 500, needed: 60 })).toMatchObject({ word: '订单中存在仅积分支付商品' })
})

const DAY = 86400_000
/**
 * Prices and ids mix strings and numbers on purpose of the sums below: '1000' times 2 must count
 * as 2000.
 */
const cash = { id: 1, skuId: 1, spuId: 5, buyType: '3', realPrice: '1000', quantity: 2, payRealPrice: 1800 }
const inPoints = { id: 2, skuId: '2', spuId: 6, buyType: 2, integral: 50, quantity: 1, payRealPrice: 0 }
const gift = { id: 3, skuId: 3, spuId: 7, buyType: '4', realPrice: 9900, quantity: 1 }
const bought = (fields: Partial<ShopOrderRecord> = {}): ShopOrderRecord => ({ id: 9, orderId: 'Q9', quroOrderShopSkuList: [cash, inPoints, gift], ...fields })
/**
 * The status is part of the id, so an expected 'T3' tells which entry was found.
 */
const entry = (afterOrderStatus: number, lines = [cash, inPoints]) => ({ afterOrderId: `T${afterOrderStatus}`, afterOrderStatus, orderId: 'Q9', quroAfterSalesSkuList: lines })

// Statuses 2 and 3 free their lines again, while 1, 5 and 7 hold them. One holding entry is
// enough, even after a refused one. The gift is never offered.
it.each<[string, ReturnType<typeof entry>[], unknown[]]>([
  ['nothing has been asked for', [], [1, '2']],
  ['a return was withdrawn or refused', [entry(2), entry(3)], [1, '2']],
  ['one line is under way', [entry(1, [cash])], ['2']],
  ['all but the gift is under way, or its refund has failed', [entry(5, [cash]), entry(7, [inPoints])], []],
  ['it was refused first and is asked for again', [entry(3), entry(1)], []],
])('goods can be sent back when %s', (_, returns, left) => {
  expect(returnable(bought(), returns).map(({ skuId }) => skuId)).toEqual(left)
})

it('a line leads to its return, unless that was withdrawn', () => {
  expect([returnOf(cash, [entry(2), entry(3)])?.afterOrderId, returnOf(cash, [entry(2)]), returnOf(gift, [entry(1)])]).toEqual(['T3', undefined, undefined])
})

// Zero days means no limit, and a missing end time leaves the order open, but an unreadable number
// of days closes it.
it.each<[string | number | undefined, number, boolean]>([
  [Date.now() - 8 * DAY, 7, false],
  [String(Date.now() - 6 * DAY), 7, true],
  ['2020-01-01 10:00:00', 7, false],
  ['2020-01-01 10:00:00', 0, true],
  [undefined, 7, true],
  [Date.now(), Number.NaN, false],
])('an order completed at %s can be sent back for %s days: %s', (endTime, days, open) => {
  expect(isOpen(bought({ endTime }), days)).toBe(open)
})

it.each<[number, boolean, boolean]>([[1, true, true], [180, false, false], [182, false, true]])('%s days after its end an order of which something is left (%s) takes an invoice: %s', (days, left, takes) => {
  expect(takesInvoice(bought({ endTime: Date.now() - days * DAY }), left)).toBe(takes)
})

// The gift's 9900 stays out of the sum.
it('amounts are added up as numbers', () => {
  expect(goodsOf(bought())).toEqual({ money: 2000, points: 50 })
  expect(rowOf(entry(1))).toMatchObject({ id: 'T1', payAmount: 2000, integralNum: 50 })
  expect(rowOf({ ...entry(1), quroAfterSalesSkuList: undefined })).toMatchObject({ id: 'T1', payAmount: 0, quroOrderShopSkuList: [] })
})

// Placing an order calls this report just before the payment, so an error thrown here would keep
// the payment from starting.
it('what analytics cannot read stops no order', () => {
  expect(() => reportOrder({ id: 1 } as any, [undefined as any], 100)).not.toThrow()
})
