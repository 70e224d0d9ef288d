/*
 * Checks how activities are laid out by month and week: at most one of today's is taken out as
 * `today`, and the others remain in `entries` in their given order. Months follow the list of
 * keys, and a key without data still gets a month with no weeks. The dates are computed from the
 * clock, as the result depends on the current day.
 */
import { expect, it } from 'vitest'
import { monthsOf, monthTab } from './months'

/**
 * Eight hours are added before the date is cut from the UTC text, so the day is the one in UTC+8,
 * whatever zone the tests run in.
 */
const at = (days: number, hour: string) => `${new Date(Date.now() + (24 * days + 8) * 3600_000).toISOString().slice(0, 10)} ${hour}:00:00`

it.each([
  ['the latest of today', [['a', 0, '10'], ['b', 0, '14'], ['c', 0, '10']], 'b', 'ac'],
  ['one of two at the same time', [['a', 0, '14'], ['b', 0, '14']], 'a', 'b'],
  ['nothing that began yesterday', [['a', -1, '10'], ['b', 2, '10']], undefined, 'ab'],
  ['nothing in an empty week', [], undefined, ''],
] as const)('%s stands alone, and every other stays in its week', (_, entries, alone, others) => {
  const [{ weeks: [week] }] = monthsOf(['2027-01'], { '2027-01': { 第一周: entries.map(([id, days, hour]) => ({ id, activityStartTime: at(days, hour) })) } })
  expect([week.today?.id, week.entries.map(({ id }) => id).join('')]).toEqual([alone, others])
})

it('months keep their order, and one without activities its place', () => {
  expect(monthsOf(['2027-02', '2027-03'], { '2027-03': { 第一周: [] } }).map(({ key, weeks }) => [key, weeks.length])).toEqual([['2027-02', 0], ['2027-03', 1]])
  expect(monthTab('2024-03').label).toBe('三月 2024')
})
