/*
 * Checks where the counters of a homepage lead and how the time of a row reads.
 */
import { expect, it } from 'vitest'
import { counterWays } from './counter-ways'
import { timeLine } from './times'

// The row with 收藏线路 in place 2 gets two ways, as name and place are matched independently; an
// unknown name elsewhere gets none.
it.each([
  ['收藏线路', 0, true, ['收藏线路 /pagesMine/collect/index']],
  ['收藏线路', 0, false, ['收藏线路 /pagesMine/collect/other']],
  ['冒险打卡', 1, true, ['冒险打卡 /pagesIndex/offroad-route/conquered-trails']],
  ['勋章', 2, true, ['冒险勋章 /pagesMine/medal/my-medal-wall']],
  ['收藏线路', 2, true, ['收藏线路 /pagesMine/collect/index', '冒险勋章 /pagesMine/medal/my-medal-wall']],
  ['粉丝', 3, true, []],
])('the counter %s in place %i (own: %s) leads by %s', (name, place, own, ways) => {
  expect(counterWays(name, place, '7', own).map(({ label, path }) => `${label} ${path}`)).toEqual(ways)
})

// A type may be text or number. Quotes around each date are dropped, and a row without a type
// reads as an activity.
it.each([
  [{ type: '97011001', publishTime: '2026-05-01' }, '发布时间:2026-05-01'],
  [{ type: 97011008, publishTime: '\'2026-05-01\',\'2026-05-03\'' }, '活动时间:2026-05-01至2026-05-03'],
  [{ activityType: 98911002, activityStartTime: '2026-05-01' }, '活动时间:2026-05-01'],
])('the time of %j reads %s', (row, line) => expect(timeLine({ id: '1', ...row })).toBe(line))
