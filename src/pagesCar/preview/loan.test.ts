/*
 * Checks which amount `depositOf` picks: the leasing company counts before the arrival does, and
 * an amount of 0 falls back to 5000.
 */
import { expect, it } from 'vitest'
import { depositOf } from './loan'

const amounts = { flcAmount: 8000, largeDepositAmount: 6000, customizedDepositAmount: 10_000 }

it.each([
  ['leased', 'FLC', '3 天到店', amounts, 8000],
  ['in the stock', 'SYF', '3 天到店', amounts, 6000],
  ['built to order', 'SYF', '', amounts, 10_000],
  ['leased, without an amount', 'FLC', '', { flcAmount: 0 }, 5000],
])('the deposit of a vehicle that is %s', (_, companyCode, arrival, known, deposit) => expect(depositOf({ companyCode }, known, arrival)).toBe(deposit))
