/*
 * Checks how a model's flags lead to a theme and the money charged, how a discount is rounded, and
 * which source wins when an order is put together.
 */
import { expect, it } from 'vitest'
import { orderAmount, orderInfo } from './order-info'
import { charged, themeOf } from './themes'

const [yes, no] = [10041001, 10041002]

// Presell is tested before appoint, so both together give a subscription. Only 'earnest' takes the
// large deposit of 5000. The flags are compared strictly, so the text '10041001' counts for
// nothing.
it.each([
  [yes, yes, 'subscription', 2000],
  [no, yes, 'earnest', 5000],
  [no, no, '', 2000],
  ['10041001', '10041001', '', 2000],
  [undefined, undefined, '', 2000],
] as const)('presell %s and appoint %s are sold as "%s" for %s yuan', (isPresell, isAppoint, theme, money) => {
  expect(themeOf({ isPresell, isAppoint })).toBe(theme)
  expect(charged({ earnestMoney: 2000, largeDepositAmount: 5000 }, theme)).toBe(money)
})

// The discount is rounded, not the result: half of 100001 is 50000.5, which rounds to 50001 and
// leaves 50000. In the first case 8997 comes off 304900, paint included. No rate means no
// discount.
it.each([
  [299_900, 5000, 0.97, 295_903],
  [100_001, 0, 0.5, 50_000],
  [299_900.1, 5000.2, undefined, 304_900.3],
])('a base of %s with paint for %s at the rate %s makes %s', (basePrice, colorPrice, discountRate, amount) => {
  expect(orderAmount({ basePrice, colorPrice, trimPrice: 0, discountRate })).toBe(amount)
})

const model = { id: 7, configModelCode: 'Y9-1', newConfigName: 'Y9', basePrice: 1 }
const color = { id: 1, configColorCode: 'GRN', configColor: '松针绿' }
const trim = { id: 2, configTrimCode: 'BLK', configTrim: '黑', materialId: 'M-trim' }

it('an order is for the vehicle in stock where there is one, and else for one of its material', () => {
  const match = { vin: 'LQ1', materialId: 'M-stock', displatArrivalTime: '3天' }
  expect(orderInfo({ model, color, trim, optional: [], match }, {})).toMatchObject(match)
  expect(orderInfo({ model, color, trim, optional: [] }, {})).toMatchObject({ vin: '', materialId: 'M-trim', displatArrivalTime: '', colorPrice: 0 })
})

it.each([[98051002, 98051002], [0, '98051001'], [undefined, '98051001']])('a model with the sales type %s is ordered as %s', (salesType, sent) => {
  // A sales type of 0 or none falls back to that of the series, which keeps its own type, here a
  // text.
  expect(orderInfo({ model: { ...model, salesType }, color, trim, optional: [] }, { salesType: '98051001' }).salesType).toBe(sent)
})
