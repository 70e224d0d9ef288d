/*
 * Puts one gate, with single fields changed, before `refusalOf` together with a fixed moment and a
 * made-up position, and compares the reason for refusal, or `undefined` where the user gets in.
 */
import { expect, it } from 'vitest'
import { refusalOf } from './check-in'

/**
 * Names its offset while the gate's times have none: 12:00:00 admits and 12:00:01 refuses only if
 * `timeOf` reads those as +08:00 too.
 */
const now = Date.parse('2027-01-05T12:00:00+08:00')
const gate = { startTime: '2027-01-05 09:00:00', endTime: '2027-01-05 18:00:00', latitude: '31', longitude: 121, signScope: 300 }
/** Degrees of latitude that lie so many metres apart */
const north = (metres: number) => ({ latitude: 31 + metres / 6371000 * 180 / Math.PI, longitude: 121 })
const far = '超出活动签到范围，签到失败'

it.each([
  ['in time and place', {}, north(0), undefined],
  ['at the first moment', { startTime: '2027-01-05 12:00:00' }, north(0), undefined],
  ['at the last one', { endTime: '2027-01-05 12:00:00' }, north(0), undefined],
  ['too early', { startTime: '2027-01-05 12:00:01' }, north(0), '活动未开始，无法签到'],
  ['too late', { endTime: '2027-01-05 11:59:59' }, north(0), '活动已结束，无法签到'],
  ['just near enough', {}, north(299.9), undefined],
  ['just too far', {}, north(300.1), far],
  ['beyond a small circle', { signScope: '25' }, north(26), far],
  ['nobody knows where', {}, undefined, '位置获取失败，无法签到'],
  ['at any time, where none is given', { startTime: undefined, endTime: undefined }, north(0), undefined],
  ['anywhere, without a circle', { signScope: 0 }, undefined, undefined],
  ['anywhere, without a point', { latitude: undefined }, undefined, undefined],
])('%s', async (_, fields, here, refusal) => {
  // A field given as `undefined` overwrites the gate's own in the spread, which is how a case
  // takes a time or a point away.
  expect(await refusalOf({ ...gate, ...fields }, async () => here, now)).toBe(refusal)
})
