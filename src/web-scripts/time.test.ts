/*
 * Holds the shop pages' time texts, cycles and bookable half hours to fixed examples. All of them
 * lean on the current time, so the clock is frozen for the whole file, and a test that moves it
 * has to put it back.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import time from './time'
import { getCountDown } from './time_V3'

/** May 2024, where a day is not named otherwise */
const at = (day: number, hour = 0, minute = 0, month = 5) => new Date(2024, month - 1, day, hour, minute).getTime()

// 12 May 2024 is a Sunday, which matters to the week's first day below.
beforeAll(() => void vi.useFakeTimers({ now: at(12, 15) }))
afterAll(() => void vi.useRealTimers())

// Days up to six times 24 hours back go without a year: the 8th does, the 2nd does not. The row
// divided by 1000 has ten digits and is read as seconds.
it.each([
  [at(12, 14, 30), '下午 2:30', ' 14:30'],
  [at(12, 12, 10), '上午 12:10', ' 12:10'],
  [at(11, 9, 5), '5月11日 上午 9:05', '5月11日 9:05'],
  [at(8, 9, 5), '5月08日 上午 9:05', '5月08日 9:05'],
  [at(2, 9, 5), '2024-05-02 上午 9:05', '2024-05-02 9:05'],
  [at(13, 0, 0), '明天上午 0:00', '明天0:00'],
  [at(14, 9, 5), '2024-05-14 上午 9:05', '2024-05-14 9:05'],
  [at(12, 14, 30) / 1000, '下午 2:30', ' 14:30'],
  [0, 0, 0],
])('%s reads %s, or %s', (moment, half, whole) => {
  expect([time.gettime(moment), time.gettime24(moment)]).toEqual([half, whole])
})

// Lengths under 100,000 are seconds, larger ones milliseconds, so 5,400,000 is an hour and a half.
it.each([
  [0, '0', '00'],
  [60, '1分钟', '00:1分钟'],
  [1800, '30分钟', '00:30分钟'],
  [3600, '1小时00分钟', '1小时00分钟'],
  [5_400_000, '1小时30分钟', '1小时30分钟'],
])('a length of %i reads %s, or %s', (length, text, filled) => {
  expect([time.getTimeLength(length), time.getTimeLength(length, true)]).toEqual([text, filled])
})

// On the 5th, the cycle before lies in April. Day 31 still belongs to the third cycle.
it.each([
  [5, [1, 11], [at(21, 0, 0, 4), at(30, 0, 0, 4)]],
  [12, [11, 21], [at(1), at(11)]],
  [31, [21, 31], [at(11), at(21)]],
])('the cycle of day %i, and the one before', (day, [start, end], [startTime, endTime]) => {
  vi.setSystemTime(at(day, 9))
  expect([time.getTimeCycle(), time.getTimeCycle(-1)]).toEqual([{ startTime: at(start), endTime: at(end) }, { startTime, endTime }])
  // The tests that follow count on this moment again.
  vi.setSystemTime(at(12, 15))
})

it('other times', () => {
  // The day of the input is ignored: times of the 3rd come back on the 12th, and 23:45 moves on to
  // the next midnight.
  expect([[10, 0], [10, 31], [23, 45]].map(([hour, minute]) => time.getHalfHour(at(3, hour, minute)))).toEqual([at(12, 10, 30), at(12, 11), at(13)])
  expect([12, 13, 18].map(day => time.getWeekFirstDay(at(day, 9)))).toEqual([at(6), at(13), at(13)])
  expect([time.timeFormat(0), time.timeFormat(at(3, 4, 5)), time.timeFormat(String(at(3)), true)]).toEqual(['', '2024-05-03 04:05:00', '2024-05-03 '])
  // The two moments lie 14 and 15 hours back, on either side of the border at 14.4 hours.
  expect([time.gettime_(at(12, 1)), time.gettime_(at(12)), time.getTimeH_M_S(at(3, 9, 5)), time.getTimeH_M_S(at(3, 10))]).toEqual(['5月12日', '2024-05-12', '9:5', '10:00'])
  expect([time.getChatTime(at(12, 9, 6), at(12, 9)), time.getChatTime(at(12, 9, 5), at(12, 9))]).toEqual(['上午 9:06', undefined])
  expect([time.sumAge('2024-05-10'), time.getAgeByBirthday('2000-05-12'), time.getAgeByBirthday('2000-05-13')]).toEqual(['2天 15小时 ', 24, 23])
  expect([[1, 1], [1, 20], [12, 21], [12, 22]].map(([month, day]) => time.getHoroscope(new Date(2024, month - 1, day)))).toEqual(['摩羯座', '水瓶座', '射手座', '摩羯座'])
  expect([3662, 61, 1].map(getCountDown)).toEqual([{ h: '01', m: '01', s: '01' }, { h: '00', m: '01', s: '00' }, { h: 0, m: 0, s: 0 }])
})

it('half hours are free while somebody works, has no booking, and there is time to come', () => {
  const work = [{ startTime: at(12, 9), endTime: at(12, 18) }]
  // At 15:00 a slot has to start after 15:30, so 16:00 is the first. The booking takes out 16:30,
  // and the end of work at 18:00 is still offered.
  expect(time.getMinDateTime(work, [{ id: 7, startTime: at(12, 16, 30) }]).map(({ str, i }) => `${str} ${i}`)).toEqual(['16:00 33', '17:00 35', '17:30 36', '18:00 37'])
  const slots = [31, 33, 34, 35, 36, 38].map(index => ({ index, oldChecked: index === 34, nowChecked: index === 35 }))
  // In order: 15:00 is too soon, 16:00 is busy, 16:30 was chosen before, 17:00 is chosen now,
  // 17:30 is free, and 18:30 is after work.
  expect(time.getWorkerTodayTimeLength(slots, [{ startTime: at(12, 16), endTime: at(12, 16, 10) }], work).map(({ className }) => className)).toEqual(['disable', 'disable', 'oldCheck', 'checked', '', 'disable'])
})
