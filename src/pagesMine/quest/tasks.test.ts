/*
 * Checks how tasks become rows and when their list is asked for anew. Everything here depends on
 * the current time, so each test starts from a fake clock at the same moment and gives the real
 * one back afterwards.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { lastMinute } from './last-minute'
import { limitedTask, missionTask, taskButton } from './tasks'

const NOW = new Date('2027-01-01T20:30:00+08:00')
beforeEach(() => void vi.useFakeTimers({ now: NOW }))
afterEach(() => void vi.useRealTimers())

const done = { label: '已完成', open: false }
const open = { label: '去完成', open: true }
// Progress, then the button under the strict rule for missions and under the loose one. They part
// where nothing is said of completion: strict takes the task as done, loose as open.
it.each([
  [{ isComplete: 12781002 }, open, open],
  [{ isComplete: 12781002, buttonText: '去答题' }, { label: '去答题', open: true }, { label: '去答题', open: true }],
  [{ isComplete: '12781001' }, done, done],
  [{}, done, open],
  [{ isComplete: 12781001, publishStatus: 98541002 }, { label: '待开始', open: false }, { label: '待开始', open: false }],
])('the button of %o', (progress, mission, other) => {
  expect([taskButton(progress, true), taskButton(progress)]).toEqual([mission, other])
})

// The first is for owners by its number alone, against its own flag.
it.each([['Task2025120419', 12781002, true], ['Task2025120411', 12781002, false], ['Task2025120411', '12781001', true]])('%s with %s is for owners: %s', (missionNo, isOnlyOwner, owner) => {
  expect(missionTask({ missionNo, isOnlyOwner, missionName: '', endTime: '' }).owner).toBe(owner)
})

// From 20:30:00 to 23:30:30 two days on are 2 days and 3 hours. A task not yet started counts to
// its start at 22:00:30 instead.
it.each([
  [98541003, '2027-01-03 23:30:30', '2天 3小时后结束'],
  [98541002, '2027-01-03 23:30:30', '1小时 30分钟后开始'],
  [98541003, '2027-01-01 20:29:00', '已结束'],
])('a task for a limited time, state %d until %s: %s', (publishStatus, endTime, time) => {
  const task = limitedTask({ activityId: 7, activityName: '', publishStatus, startTime: '2027-01-01 22:00:30', endTime })
  expect([task.time, task.link.jumpUrl]).toEqual([time, '/pagesMine/limit/index?id=7'])
})

/** When, in seconds from now, the list is asked for anew, with a task that ends at this time */
function asks(endTime?: string) {
  const due = lastMinute()
  // Steps the clock through 120 seconds with one follower, since it remembers what it has
  // reported.
  return Array.from({ length: 120 }, (_, second) => {
    vi.setSystemTime(NOW.getTime() + second * 1000)
    return due(endTime) ? [second] : []
  }).flat()
}

// With 40 seconds left the last minute already runs, so 0 is reported at once. At second 40
// nothing is left, but only below zero is it over, hence 41.
it.each([
  ['2027-01-01 20:30:40', [0, 41]],
  ['2027-01-01 20:31:30', [31, 91]],
  ['2027-01-01 20:29:59', []],
  ['2027-01-02 20:30:00', []],
  [undefined, []],
])('a list whose first task ends at %s is asked for anew after %o s', (endTime, seconds) => {
  expect(asks(endTime)).toEqual(seconds)
})
