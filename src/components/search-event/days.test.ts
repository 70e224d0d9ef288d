/*
 * Turns the date wheels and checks the date that results.
 */
import { expect, it } from 'vitest'
import { daysOf, turned, wheelsOf } from './days'

it.each([
  ['another day', '2024-02-10', [1, 1, 28], '2024-02-29'],
  ['a year that lacks the day', '2024-02-29', [0, 1, 28], '2023-02-01'],
  ['another month', '2024-03-31', [1, 3, 30], '2024-04-01'],
  ['the first turn', '', [0, 0, 4], '2023-01-05'],
])('%s', (_, date, wheels, next) => {
  expect(turned(date, wheels)).toBe(next)
  // The day wheel, set for the new date, must point at that very day in its month.
  expect(daysOf(next)[wheelsOf(next)[2]]).toBe(next.slice(8))
})
