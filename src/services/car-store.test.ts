/*
 * Checks how payment type, list price, discount and flags become the price that is shown.
 * `storePrice` is tried on one SKU, `listPrice` on goods with several SKUs, with one, and with no
 * price to tell.
 */
import { expect, it } from 'vitest'
import { listPrice, storePrice } from './car-store'

/**
 * 30 yuan would convert to 300 points, so the listed 130 cannot pass for a converted price.
 */
const sku = { specsPrice: 30, integral: 130 }

// 12.35 yuan are 1235 fen; a tenth, 123.5, rounds to 124 points.
it.each([
  ['money', 99891001, sku, {}, { cash: 3000 }],
  ['money with something off', 99891004, { ...sku, discountAmount: '12.35' }, {}, { cash: 1235, cashBefore: 3000 }],
  ['money of a vehicle that pays more', 99891001, { ...sku, discountAmount: 36 }, {}, { cash: 3600 }],
  ['points', 99891002, sku, {}, { points: 130 }],
  ['points for a lower price', '99891002', { ...sku, discountAmount: 12.35 }, {}, { points: 124, pointsBefore: 130 }],
  ['points for a higher price', 99891002, { ...sku, discountAmount: 14 }, {}, { points: 140 }],
  ['points as they are listed', 99891002, { ...sku, discountAmount: 12.35 }, { listed: true }, { points: 130 }],
  ['either', 99891003, { ...sku, discountAmount: 20 }, {}, { cash: 2000, points: 200, joint: '或' }],
  ['either, paid with points', 99891003, sku, { inPoints: true }, { points: 130 }],
  ['either, paid with money', 99891003, { ...sku, discountAmount: 20 }, { inPoints: false }, { cash: 2000, cashBefore: 3000 }],
])('shows %s', (_, payType, goods, flags, price) => {
  // `grouped` comes with money only and is left out; `toEqual` ignores undefined keys such as an
  // unset `cashBefore`.
  const { grouped, ...shown } = storePrice({ payType, ...goods }, flags)
  expect(shown).toEqual(price)
})

it.each([
  [{ payType: 99891004, specsDTO: [1, 2] }, true],
  [{ payType: 99891001, isOrinsurance: 10041002, specsDTO: [1] }, false],
  [{ payType: 99891001, isOrinsurance: 10041001 }, undefined],
  [{ payType: 99891001 }, undefined],
])('in a list %o begins a range of prices: %s', (goods, starting) => {
  // Undefined means no price at all, false a single one.
  expect(listPrice({ commodityId: 1, commodityName: '', specialPrice: 20, ...goods })?.starting).toBe(starting)
})
