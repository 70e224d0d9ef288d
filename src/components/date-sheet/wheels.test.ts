/*
 * Checks the wheels against one range, 2024-06-10 to 2030-02-01: first the date that the chosen
 * numbers give, then the numbers that each wheel offers beside a date.
 */
import { expect, it } from 'vitest'
import { dateOf, wheelsOf } from './wheels'

// Limits are compared only as far as both texts reach: "2030-02-02 08:30" exceeds the last day by
// its first ten characters, so those are replaced and " 08:30" is kept.
it.each([
  ['a day as it is', [2025, 3, 7], '2025-03-07'],
  ['31 April as the last of April', [2025, 4, 31], '2025-04-30'],
  ['29 February of a year without one', [2025, 2, 29], '2025-02-28'],
  ['29 February of a leap year', [2028, 2, 29], '2028-02-29'],
  ['a day before the first one as the first', [2024, 6, 9], '2024-06-10'],
  ['a month before the first one as the first day', [2024, 5, 31], '2024-06-10'],
  ['a day after the last one as the last', [2030, 2, 2], '2030-02-01'],
  ['a month', [2025, 3], '2025-03'],
  ['the first month, though it began before the first day', [2024, 6], '2024-06'],
  ['a month after the last one', [2030, 12], '2030-02'],
  ['a minute', [2025, 3, 7, 9, 5], '2025-03-07 09:05'],
  ['a minute of the last day', [2030, 2, 1, 23, 59], '2030-02-01 23:59'],
  ['a minute after the last day', [2030, 2, 2, 8, 30], '2030-02-01 08:30'],
])('takes %s', (_, parts, date) => {
  expect(dateOf(parts, '2024-06-10', '2030-02-01')).toBe(date)
})

// A limit holds only while all larger parts equal its own: 2024-07-20 shares the first year, so
// months begin at 6, but not the first month, so days begin at 1.
it.each([
  ['2025-03-07', [[2024, 2030], [1, 12], [1, 31]]],
  ['2028-02-01', [[2024, 2030], [1, 12], [1, 29]]],
  ['2024-06-20', [[2024, 2030], [6, 12], [10, 30]]],
  ['2024-07-20', [[2024, 2030], [6, 12], [1, 31]]],
  ['2030-02-01', [[2024, 2030], [1, 2], [1, 1]]],
  ['2030-01', [[2024, 2030], [1, 2]]],
  ['2024-06-10 08:30', [[2024, 2030], [6, 12], [10, 30], [0, 23], [0, 59]]],
])('offers beside %s', (date, wheels) => {
  expect(wheelsOf(date, '2024-06-10', '2030-02-01')).toEqual(wheels)
})
