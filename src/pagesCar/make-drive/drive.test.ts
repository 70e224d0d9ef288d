/*
 * Pins down when a test drive may be booked and when its address is passed on.
 */
import type { Drive } from './drive'
import { expect, it } from 'vitest'
import { bookingOf, isComplete } from './drive'

/**
 * Complete as it stands, a drive at the store; the cases below override single fields of it.
 */
const drive: Drive = { seriesId: 'Y9', seriesName: '岳山Y9', phone: '13800138000', dealerCode: 'SH001', dealerName: '上海展厅', testType: '18241001', inviteCode: '', address: '' }

// The last case has an address but no type, which must not pass for a drive from home.
it.each<[string, Partial<Drive>, boolean]>([
  ['at the store', {}, true],
  ['at home, without an address', { testType: '18241002' }, false],
  ['at home', { testType: '18241002', address: '淮海中路 999 号' }, true],
  ['a store without a name', { dealerName: '' }, false],
  ['no series', { seriesId: '' }, false],
  ['types that have not come yet', { testType: '', address: '淮海中路 999 号' }, false],
])('complete: %s', (_, changed, complete) => expect(isComplete({ ...drive, ...changed })).toBe(complete))

// The same address is dropped for the store and kept for home, so the type decides, not whether
// the field is filled.
it('an address goes out only with a drive from home', () => {
  expect(bookingOf({ ...drive, address: '淮海中路' }).remark).toBe('')
  expect(bookingOf({ ...drive, address: '淮海中路', testType: '18241002' })).toMatchObject({ remark: '淮海中路', phone: '13800138000' })
})
