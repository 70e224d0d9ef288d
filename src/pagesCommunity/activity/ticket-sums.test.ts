/*
 * Works through sums, refusals and order lines for three ways to pay: cash, points and a mix of
 * both. Unless a case says otherwise, `activity` gives ten points for one yuan, lets 30 percent be
 * paid in points and has a balance of 1000. The result of `sumsOf` goes into `refusalOf`, while
 * `linesOf` starts from the record and the counts.
 */
import type { Counts } from './ticket-sums'
import type { OfflineActivity } from '@/services/api/activities'
import { expect, it } from 'vitest'
import { linesOf, refusalOf, sumsOf } from './ticket-sums'

/**
 * One code is text, so the sums have to recognise a way to pay in either form.
 */
const [cash, points, mixed] = [97571001, '97571002', 97571003]
function activity(pay_type: number | string, prices: (number | string)[], fields = {}) {
  return ({
    pay_type,
    ticketList: prices.map((ticketPrice, i) => ({ ticketType: i + 1, ticketPrice })),
    point_amount: 10,
    cash_amount: '1',
    creditExchangeRate: 30,
    myCanUsePoint: 1000,
    ...fields,
  }) as OfflineActivity
}

// Two tickets at 100 are worth 2000 points, of which 30 percent, 600, may be used; they take off
// 60 and leave 140. Shares are cut, not rounded: 26.55 gives 26 points. A balance below the share,
// such as 55, becomes the proposal.
it.each<[string, OfflineActivity, Counts, object]>([
  ['a mixed payment', activity(mixed, [100]), [2], { total: 200, proposal: 600, deduction: 60, payable: 140 }],
  ['a small balance', activity(mixed, [100], { myCanUsePoint: 55 }), [2], { proposal: 55, deduction: 5.5, payable: 194.5, byShare: 600 }],
  ['a share that holds a fraction', activity(mixed, [15.5, '0.3'], { creditExchangeRate: 33 }), [1, 1], { total: 15.8, byShare: 52.14, proposal: 52, deduction: 5.2, payable: 10.6 }],
  ['a fraction that would round up', activity(mixed, ['8.85']), [1], { byShare: 26.55, proposal: 26, payable: 6.25 }],
  ['a rate that does not divide', activity(mixed, [100], { point_amount: 3, creditExchangeRate: 100, myCanUsePoint: 100 }), [1], { proposal: 100, deduction: 33.33, payable: 66.67 }],
  ['points alone', activity(points, ['15.44']), [1], { price: 154, payable: 0 }],
  ['cash', activity(cash, [0.1, 0.2]), [1, 1], { total: 0.3 }],
  ['nothing chosen', activity(mixed, [100]), [''], { total: 0, price: 0, proposal: 0, payable: 0 }],
  ['no rate', activity(mixed, [100], { point_amount: undefined, cash_amount: undefined }), [1], { price: 0, proposal: 0, payable: 100 }],
])('%s', (_, record, counts, sums) => {
  // The first call is there to learn the proposal, which the second then uses as the amount paid
  // in points.
  const { proposal } = sumsOf(record, counts, { amount: 0, on: false })
  expect(sumsOf(record, counts, { amount: proposal, on: true })).toMatchObject(sums)
  // The page never refuses what it has proposed itself.
  if (record.pay_type === mixed)
    expect(refusalOf(record, sumsOf(record, counts, { amount: proposal, on: true }), proposal)).toBeUndefined()
})

// The limits are tried on both sides: 60 yuan need 600 points, so 599 are too few. For 60.5 the
// share is 181.5, so 182 is refused and 181 handed back.
it.each<[OfflineActivity, number, object | undefined]>([
  [activity(points, [60], { myCanUsePoint: 599 }), 0, { text: '积分不足' }],
  [activity(points, [60], { myCanUsePoint: 600 }), 0, undefined],
  [activity(mixed, [60], { myCanUsePoint: 100 }), 101, { text: '超出最大可用积分', amount: 100 }],
  [activity(mixed, [60.5]), 182, { text: '抱歉，已超过当前活动积分最高抵扣比例', amount: 181 }],
  [activity(cash, [60], { myCanUsePoint: 0 }), 10, undefined],
])('what may not be paid with points (%#)', (record, amount, refusal) => {
  expect(refusalOf(record, sumsOf(record, [1], { amount, on: true }), amount)).toEqual(refusal)
})

// Two tickets at 15.46 may take 309 points. The first gets 155, worth 0.04 more than its price,
// and pays 0; the second gets 154 and pays 0.02 instead of 0.06, so the lines still add up to what
// is owed.
it.each<[string, OfflineActivity, Counts, number | undefined, (number | string)[][]]>([
  ['points go to the first lines', activity(mixed, [50, 100], { creditExchangeRate: 50 }), [1, 1], 750, [['50.0', 500, 0], ['100.0', 250, 75]]],
  ['no line pays less than nothing', activity(mixed, [15.46], { creditExchangeRate: 100 }), [1], 154, [['15.46', 154, 0.06]]],
  ['nor does one whose points were rounded up', activity(mixed, [15.46, 15.46], { creditExchangeRate: 100 }), [1, 1], 309, [['15.46', 155, 0], ['15.46', 154, 0.02]]],
  ['everything in points', activity(mixed, [50], { creditExchangeRate: 100 }), [2], 1000, [['50.0', 1000, '0.0']]],
  ['points left out', activity(mixed, [12.5, 0, 9]), [2, 1, 0], undefined, [['12.5', 0, 25], ['0', 0, 0]]],
  ['points alone', activity(points, [15.44]), [1], 154, [['15.44', 154, '0.0']]],
  ['cash', activity(cash, [0.1]), [3], undefined, [['0.1', 0, 0.3]]],
])('lines: %s', (_, record, counts, amount, lines) => {
  // Where points are left out, 40 is passed with `on` false, to show that the amount then has no
  // effect.
  expect(linesOf(record, counts, { amount: amount ?? 40, on: amount !== undefined }, false).map(line => [line.ticketPrice, line.ticketPoint, line.realAmount])).toEqual(lines)
})

it('a free ticket has neither price nor points', () => {
  // The type with a count of 0 gives no line, and the 10 points that are switched on are not
  // spent.
  expect(linesOf(activity(points, [50, 20]), [0, 2], { amount: 10, on: true }, true)).toEqual([{ ticketNum: 2, ticketPrice: '0.0', ticketType: 2, ticketPoint: 0, realAmount: 0 }])
})
