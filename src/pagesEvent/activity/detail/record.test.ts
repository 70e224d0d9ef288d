/*
 * Pins down what is derived from an offline activity's record: whether registration waits or is
 * over, how many places are left, whom it is for, whether the points suffice, and what the page
 * shows. Each row changes a few fields of one base activity. Codes and amounts come now as
 * strings, now as numbers, and both have to give the same result.
 */
import type { OfflineActivity } from '@/services/api/activities'
import { expect, it } from 'vitest'
import { hasPoints, isCustomer, ofOffline, placesOf, priceOf, registration } from './record'

/**
 * The base runs and has 20 + 10 places, of which 12 are taken, hence the 18 in most rows.
 */
const activity = (fields: Partial<OfflineActivity> = {}): OfflineActivity => ({ id: '1', activity_name: '营', start_time: '2020-01-01 09:00:00', end_time: '2099-01-01 09:00:00', signUpEnd: true, arrangeList: [{ id: 1, maxLimit: '20' }, { id: 2, maxLimit: 10 }], buyNums: '12', ...fields })

// An `undefined` in a row replaces the base's field, as a spread copies it. Without `arrangeList`
// nothing waits, although `signUpEnd` is empty, and no places are counted.
it.each([
  ['running', {}, false, false, 18],
  ['not open yet', { signUpEnd: '' }, true, false, 18],
  ['full', { buyNums: 30 }, true, false, 0],
  ['over', { end_time: '2021-01-01 09:00:00' }, false, true, 18],
  ['without times', { arrangeList: undefined, signUpEnd: '' }, false, false, 0],
])('registration of an activity that is %s', (_, fields, waits, over, left) => {
  expect([registration(activity(fields)), placesOf(activity(fields)).left]).toEqual([{ waits, over }, left])
})

// A preview needs no user type, but where no buyers are named, not even a preview makes a
// customer.
it.each([
  ['97331001,97331003', 97331003, false, true],
  ['97331001', '97331003', false, false],
  ['97331001', undefined, false, false],
  ['97331001', undefined, true, true],
  ['', 97331001, true, false],
])('an activity for "%s" and a user of type %s', (ticket_buyers, userType, preview, expected) => {
  expect(isCustomer(activity({ ticket_buyers }), userType, preview)).toBe(expected)
})

// A lower limit of 0 counts as given and is met by 0 points, while `undefined` and '' set no
// limit.
it.each([
  [{ myCanUsePoint: 50, lowerLimit: 100 }, false],
  [{ myCanUsePoint: '500', upperLimit: '100' }, false],
  [{ myCanUsePoint: 0, lowerLimit: 0, upperLimit: 100 }, true],
  [{ myCanUsePoint: 500, lowerLimit: undefined, upperLimit: '' }, true],
])('points %o', (fields, enough) => {
  expect(hasPoints(activity(fields))).toBe(enough)
})

// The first file has the right type but a path ending in `null`, so the second one, with its
// fields spelled differently, becomes the cover.
it('shows the uploaded cover, the lowest price, and whoever has published it', () => {
  const record = activity({ fileList: [{ attachType: 97181002, file_path: 'https://x/null' }, { attach_type: '97181002', filePath: 'https://x/a.png' }], ticketList: [{ ticketPrice: '88.5' }, { ticketPrice: 20 }], signatureId: '9', signatureName: '官方', activity_status: '97161004' })
  expect(ofOffline('1', record)).toMatchObject({ filePath: 'https://x/a.png', open: false, publisher: { publisher: '9', userName: '官方' } })
  expect([priceOf(record), priceOf(activity())]).toEqual([20, 0])
})
