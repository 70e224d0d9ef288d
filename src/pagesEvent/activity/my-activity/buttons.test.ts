/*
 * Checks which labels a row gets, and in which order, and which rows count as past, all against
 * one fixed moment. Most rows vary a base ticket that is paid for, not yet shown at the gate, and
 * belongs to a running activity. They hold only the fields that the rules read, hence the casts to
 * `MyActivity`.
 */
import type { MyActivity } from './activities'
import { expect, it } from 'vitest'
import { isPast } from './activities'
import { buttonsOf } from './buttons'

const now = Date.parse('2027-01-05T12:00:00+08:00')
/**
 * Read in the zone of `now`, these lie 22 hours ahead and 26 hours behind.
 */
const [later, before] = ['2027-01-06 10:00:00', '2027-01-04 10:00:00']
const online = { type: 'online', activityEndTime: later }
const ticket = { type: 'offline', activityEndTime: later, ticket_status: 97401001, activity_status: 97161002, pay_status: 97531004 }

// The arrays are compared by position, so moving an entry in `buttons` can break rows here.
it.each([
  ['a lottery', { ...online, contentType: '抽奖' }, ['查看抽奖记录']],
  ['a gift of cards that was appraised', { ...online, contentType: '卡券', appraiseShow: '2' }, ['查看我的卡券', '已评价']],
  ['a ticket for what runs', ticket, ['取消', '去签到']],
  ['one that is not paid', { ...ticket, pay_status: '97531001' }, ['取消', '重新支付']],
  ['one for what is to come', { ...ticket, activity_status: 97161001 }, []],
  ['one for what is to come that is not paid', { ...ticket, activity_status: 97161001, pay_status: 97531001 }, ['取消', '重新支付']],
  ['one that was given back', { ...ticket, ticket_status: 97401003 }, ['已取消']],
  ['one that was given back before it was paid', { ...ticket, ticket_status: 97401003, pay_status: 97531001 }, ['已取消']],
  ['one that was shown at the gate', { ...ticket, ticket_status: '97401002', appraiseShow: 0 }, ['评价', '已签到']],
  ['the same afterwards', { ...ticket, ticket_status: 97401002, activity_status: 97161003, activityEndTime: before, appraiseShow: 2 }, ['已评价', '晒图']],
  ['one never shown, to be appraised', { ...ticket, activityEndTime: before, appraiseShow: 0 }, ['晒图']],
  ['one for what was called off', { ...ticket, activity_status: 97161004, activityEndTime: before, pay_status: 97531001 }, ['已取消']],
])('%s', (_, row, labels) => {
  expect(buttonsOf(row as MyActivity, now).map(({ label }) => label)).toEqual(labels)
})

// In the second row the end is still ahead, and the status alone, given as a string, makes it
// past.
it.each([
  [ticket, false],
  [{ ...ticket, activity_status: '97161003' }, true],
  [{ ...online, activityEndTime: before }, true],
  [online, false],
])('what is past (%#)', (row, past) => {
  expect(isPast(row as MyActivity, now)).toBe(past)
})
