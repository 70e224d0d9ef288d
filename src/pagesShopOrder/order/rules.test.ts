import type { Points } from './points'
import { expect, it } from 'vitest'
import { isInvoiceMail } from './invoice-mail'
import { confirmed, limited, toggled, typed } from './points'

const points = (used: number, max: number, none = false): Points => ({ used, max, none })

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

it('whoever wants to pay without points can, unless only points pay', () => {
  expect(toggled(points(50, 100), { owned: 500, needed: 0 })).toEqual(points(0, 100, true))
  expect(toggled(points(0, 100, true), { owned: 500, needed: 0 })).toEqual(points(100, 100))
  expect(toggled(points(50, 100), { owned: 500, needed: 60 })).toMatchObject({ word: '订单中存在仅积分支付商品' })
})

it.each([['a.b-c_1@mail.quro.cn', true], ['a@b.co', true], ['a@b', false], ['a@b.museums', false], ['a b@c.cn', false], ['', false]])('an invoice goes to "%s": %s', (mail, good) => {
  expect(isInvoiceMail(mail)).toBe(good)
})
