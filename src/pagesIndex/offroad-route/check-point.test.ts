/*
 * Checks how distances are worked out and worded, when a driver counts as being at a check-point,
 * and which scanned texts are accepted as a code. Places that are unknown must give NaN or a
 * refusal, not a distance from 0, 0.
 */
import { expect, it } from 'vitest'
import { checkPointIn, distanceText, distanceTo, isAt } from './check-point'

/**
 * This place and the code's lie 0.0036 degrees of latitude apart, about 400 m: inside a range of
 * 500, outside one of 300.
 */
const here = { longitude: 119.6381, latitude: 30.4283 }
const code = { routeId: '5', type: 1, checkId: '51', range: '500', checkLatitude: '30.4319', checkLongitude: '119.6381' }

// Exactly 1 km still reads in metres, because only more than 1 switches to kilometres.
it.each([[1.5, '1.50km'], [0.25, '250.0m'], [1, '1000.0m'], [0, '0.0m'], [Number.NaN, '-']])('%d km reads %s', (kilometres, text) => {
  expect(distanceText(kilometres)).toBe(text)
})

it('a meeting point is as far away as it is, and no place is not the middle of the sea', () => {
  expect(distanceTo({ assembleCheckLongitude: '119.6381', assembleCheckLatitude: '30.4319' }, here)).toBeCloseTo(0.4, 2)
  expect(distanceTo({ assembleCheckLongitude: '119.6381', assembleCheckLatitude: '30.4319' })).toBeNaN()
  expect(distanceTo({ assembleCheckLongitude: undefined, assembleCheckLatitude: '' }, here)).toBeNaN()
})

// A range or place that is no number makes the comparison with NaN false, so the check-in is
// refused.
it.each([
  ['within its range', {}, here, true],
  ['beyond it', { range: 300 }, here, false],
  ['without a range', { range: 'near' }, here, false],
  ['without a place', { checkLatitude: undefined as never }, here, false],
  ['for somebody who is nowhere', {}, undefined, false],
])('a check-point %s', (_, fields, place, reached) => {
  expect(isAt({ ...code, ...fields }, place)).toBe(reached)
})

it.each(['null', '5', '"text"', '{"userId":"5"}', 'https://quro.cn', ''])('%s is no code of a check-point', (text) => {
  expect(checkPointIn(text)).toBeUndefined()
})

it('a code with a long id names the route that the server names', () => {
  const id = '1750000000000000601'
  // The bare number is beyond what a double holds exactly. Both sides go through JSON.parse and
  // are rounded alike, while the quoted id below keeps its digits.
  expect(checkPointIn(`{"routeId":${id}}`)).toEqual(JSON.parse(`{"routeId":${id}}`))
  expect(checkPointIn(`{"routeId":"${id}"}`)).toEqual({ routeId: id })
})
