/*
 * Checks the amount to pay, the charges listed for each state of a repair order, and the word for
 * the service's state.
 */
import { expect, it } from 'vitest'
import { repairRows, reservationRows, totalOf } from './rows'

// Billed: 1260.5 less 200.1 is 1060.4. Rights of 500 against 300 stop at 0, while an amount below
// zero or an empty one comes back as it was.
it.each([
  ['billed', 12551005, 12551005, 1260.5, 200.1, 1060.4],
  ['settled, which only the repair order says', undefined, '12551010', '300', '500', 0],
  ['settled without rights', 12551010, 12551010, 882, undefined, 882],
  ['in work', 12551001, 12551001, 300, 100, 300],
  ['settled with money back', 12551010, 12551010, -20, 5, -20],
  ['settled without an amount', 12551010, 12551010, '', 5, ''],
])('what is paid for an order that is %s', (_, roStatus, own, repairAmount, rightGift, total) => {
  expect(totalOf({ roStatus, repairDetailDTO: { roStatus: own, repairAmount, rightGift } })).toBe(total)
})

it.each([
  [12551001, 0, undefined],
  [12551005, 8, '总金额'],
  [12551010, 8, '实收总金额'],
])('an order in state %s has %s charges', (roStatus, count, last) => {
  const rows = repairRows({ repairDetailDTO: { roStatus, labourAmount: 90 } })
  // Five general rows come first; whatever follows them is a charge.
  expect([rows.length - 5, rows.slice(5).pop()?.label]).toEqual([count, last])
})

it('what the shop has sold is under way without a repair order', () => {
  const order = { reservationId: 'Y1', dealerCode: 'SH001', reservationStatus: 12491005 }
  // The state of the service is the last row, hence `pop`.
  const state = (reservationType: number) => reservationRows({ ...order, reservationType, roStatus: 12551001 }, () => '').pop()?.value
  expect([state(17401005), state(17401001)]).toEqual(['进行中', '在修'])
})
