/*
 * Covers the small functions behind club votes, mostly as tables of input and expected result. The
 * later cases join formOf and bodyOf, since a changed vote passes through both.
 */
import { describe, expect, it } from 'vitest'
import { bodyOf, formOf, wrongTime } from './vote-form'
import { chosenAfter, deadline, idsIn, withShares } from './votes'

// Up to three characters count as a number of days, anything longer as a date. '0' is still a text
// with content, so it gets its words too.
it.each([['3', '3天后截止'], ['0', '0天后截止'], ['2027-06-01', '2027-06-01 截止'], ['', '']])('a vote that ends %s is told as "%s"', (endTime, text) => {
  expect(deadline(endTime)).toBe(text)
})

// Counts come as numbers, strings or not at all. '3' and 1 make 4, hence 75.00 and 25.00; a total
// of zero gives '0' instead of a division by zero.
it.each([
  [[1, '1', 1], ['33.33', '33.33', '33.33']],
  [[0, undefined], ['0', '0']],
  [['3', 1], ['75.00', '25.00']],
])('counts of %j fill the bars to %j', (counts, shares) => {
  expect(withShares(counts.map((optionNum, i) => ({ optionId: i, option_value: 'x', optionNum }))).map(({ percentage }) => percentage)).toEqual(shares)
})

// ',12' holds an empty id that idsIn drops, so taking 12 back leaves an empty list. A single
// choice stays chosen when tapped again.
it.each([
  ['123', '12', true, ['123', '12']],
  ['123,12', '12', true, ['123']],
  [',12', '12', true, []],
  ['12', '123', false, ['123']],
  ['12', '12', false, ['12']],
])('"%s" and a tap on %s', (choice, id, multiple, after) => {
  expect(chosenAfter(idsIn(choice), id, multiple)).toEqual(after)
})

// 10:00:00 and 10:00 are the same moment, so the end has to be at least a minute later here.
it.each([
  ['endTime', '', '', '2027-01-02 10:00', '请先选择开始时间'],
  ['endTime', '2027-01-02 10:00:00', '', '2027-01-02 10:00', '截止时间不能小于开始时间'],
  ['endTime', '2027-01-02 10:00:00', '', '2027-01-02 10:01', undefined],
  ['startTime', '', '2027-01-02 10:00:00', '2027-01-02 10:00', '截止时间不能小于开始时间'],
  ['startTime', '', '', '2027-01-02 10:00', undefined],
] as const)('%s between "%s" and "%s" at %s', (key, startTime, endTime, time, word) => {
  expect(wrongTime(key, time, { startTime, endTime })).toBe(word)
})

describe('what is sent of a vote', () => {
  const vote = { id: '9', vote_name: '去哪', cover: 'a.png', start_time: '2027-01-01 09:00:00', end_time: '2027-01-02 09:00:00', is_multiple: '12781001', launcher: 'u1', clubId: 'c1', optionName: ['山', '海', '湖'], remind_flag: 7 }

  it('keeps what the form does not know', () => {
    // The stored c1 and u1 win over c2 and u2, and the missing is_anonymous becomes 12781002.
    expect(bodyOf({ ...formOf(vote), voteName: '去哪儿' }, { clubId: 'c2', launcher: 'u2' }, vote)).toMatchObject({ id: '9', clubId: 'c1', launcher: 'u1', remindFlag: 7, voteName: '去哪儿', isMultiple: 12781001, isAnonymous: 12781002, optionName: '山,海,湖', cover: 'a.png', type: '2' })
  })

  it('has as many options as were written', () => {
    // The comma inside 红,黑 is made full-width, so the joined text still splits into two options.
    const { optionName, type } = bodyOf({ ...formOf({ ...vote, optionName: undefined }), options: ['红,黑', '白'] }, { clubId: 'c', launcher: 'u' })
    expect([optionName, type]).toEqual(['红，黑,白', '1'])
  })
})
