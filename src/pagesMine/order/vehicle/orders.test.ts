import type { Offer } from './offers'
import type { LabelOf } from '@/composables/use-labels'
import type { CarOrderRecord } from '@/services/api/car-orders'
import { expect, it } from 'vitest'
import { activeStep } from './active-step'
import { offersOf } from './offers'
import { largeDeposit, smallDeposit, statesOf } from './sections'

const now = Date.parse('2026-06-02T12:00:00+08:00')
/**
 * Writes the moment so many hours before `now` as Beijing wall-clock time, by adding 8 hours and
 * then printing UTC. `paidFor(24)` is 04:00 UTC less 16 hours, which gives "2026-06-01 12:00:00".
 */
const paidFor = (hours: number, minutes = 0) => new Date(now + (8 - hours - minutes / 60) * 3600_000).toISOString().slice(0, 19).replace('T', ' ')
const deposit = { orderStatus: 99071002, bigDepositAmount: 5000, contractStatuus: 90361001 }

/**
 * Name, order and the offers beyond `detail`. Codes come as numbers in some rows and as strings in
 * others, because both have to match. The refund ends exactly at 24 hours, since the limit itself
 * no longer counts.
 */
const cases: [string, Partial<CarOrderRecord>, Offer[]][] = [
  ['intention money paid', { orderStatus: 99071001, smallDepositAmount: 2000, orderTime: paidFor(900) }, ['refund']],
  ['nothing was paid for it', { orderStatus: 99071001, smallDepositAmount: 0 }, []],
  ['deposit, 23:59 hours ago', { ...deposit, orderTime: paidFor(23, 59) }, ['refund']],
  ['deposit, 24 hours ago', { ...deposit, orderTime: paidFor(24) }, []],
  ['deposit, no contract yet', { ...deposit, contractStatuus: '', orderTime: paidFor(1) }, ['refund']],
  ['deposit, contract signed', { ...deposit, contractStatuus: 90361002, orderTime: paidFor(1) }, []],
  ['deposit, vehicle found', { ...deposit, vehicleStatu: '99091002', orderTime: paidFor(1) }, ['refund', 'sign']],
  ['deposit, vehicle found late', { ...deposit, vehicleStatu: 99091002, orderTime: paidFor(25) }, ['sign']],
  ['signed', { orderStatus: 99071003 }, []],
  ['signed, a special vehicle', { orderStatus: '99071003', salesOrderType: 99451002 }, ['payFinal']],
  ['the same, trade-in undecided', { orderStatus: 99071003, salesOrderType: 99451002, exchangeApplicationStatus: 98071002 }, []],
  ['paid', { orderStatus: 99071004 }, []],
  ['done', { orderStatus: 99071005 }, ['share']],
  ['refund under way', { ...deposit, orderStatus: 99071006, orderTime: paidFor(1) }, []],
  ['cancelled', { orderStatus: 99071008, smallDepositAmount: 2000 }, []],
  ['intention money due', { orderStatus: 99071010, smallDepositAmount: 2000 }, ['payIntention']],
  ['deposit due', { orderStatus: 99071011 }, ['payDeposit', 'refund']],
  ['deposit due, not in the app', { orderStatus: 99071011, salesOrderType: 99451002, founder: 99461001 }, ['refund']],
  ['deposit due, a special vehicle', { orderStatus: 99071011, salesOrderType: 99451002 }, ['payDeposit', 'refund']],
]
it.each(cases)('%s', (_, order, offers) => {
  // `detail` is put in front because every order offers it; the comparison also fixes the order of
  // the buttons.
  expect(offersOf({ id: 1, ...order }, now)).toEqual(['detail', ...offers])
})

/**
 * Gives an empty text for a missing code, which is what lets `statesOf` drop that state.
 */
const label: LabelOf = (type, code) => code ? `${type}:${code}` : ''

// The trade-in state comes first and takes the place of the vehicle's; a dealer's own sale leaves
// the order state alone.
it.each([
  [{ orderStatus: 1, vehicleStatu: 2 }, ['9907:1', '9909:2']],
  [{ orderStatus: 1, vehicleStatu: 2, exchangeState: 3 }, ['9812:3', '9907:1']],
  [{ orderStatus: 1, vehicleStatu: 2, smallDepositType: '98051001' }, ['9907:1']],
])('%o is told as %o', (order, states) => {
  expect(statesOf({ id: 1, ...order }, label)).toEqual(states)
})

// Steps 1 and 3 are done in the first row: two done, less one, gives place 1, although step 2 is
// still open.
it.each([
  [[1, 0, 1, 0, 0], 1],
  [[1, 1, 1], 2],
  [[0, 0], -1],
])('of the steps %o, number %i is the one that the order is at', (done, active) => {
  expect(activeStep(done.map(isDone => ({ statusName: '', isDone })))).toBe(active)
})

/**
 * Flattens the sections into pairs of label and value, and skips the `false` that a condition
 * leaves in place of a row.
 */
const rowsOf = (view: typeof largeDeposit, order: Partial<CarOrderRecord>) => view.sections({ id: 1, ...order }, label).flatMap(({ rows }) => rows).flatMap(row => row ? [[row.label, row.value]] : [])

it('a price names its parts, and intention money shows only without a deposit', () => {
  const rows = rowsOf(largeDeposit, { orderAmount: 279900, itemList: [{ id: 1, itemName: '赤铜', itemAmount: 5000.5 }], paidAmount: '5000' })
  // The signs are compared literally: a part of the price has the full-width ￥, the total the
  // narrow ¥, and the paid sum a space after it.
  expect(rows).toEqual(expect.arrayContaining([['订单总价', '¥279,900'], ['赤铜', '￥5,000.5'], ['实付款', '¥ 5,000']]))
  // What is due is not paid yet.
  const due = { bigDepositAmount: 5000, paidAmount: 5000 }
  // The same amounts under three statuses: both that await payment show zero, the third shows
  // 5,000.
  expect([99071010, '99071011', 99071002].map(orderStatus => rowsOf(largeDeposit, { ...due, orderStatus }).flatMap(([name, value]) => ['已付定金', '实付款'].includes(name!) ? [value] : []))).toEqual([['¥0', '¥ 0'], ['¥0', '¥ 0'], ['¥5,000', '¥ 5,000']])
  // With no amounts at all the row still stands, with zero.
  expect(rowsOf(smallDeposit, {})).toContainEqual(['下订金额', '¥0'])
  expect(rowsOf(smallDeposit, { bigDepositAmount: 5000, smallDepositAmount: 2000 }).map(([name]) => name)).not.toContain('下订金额')
})
