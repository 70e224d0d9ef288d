/*
 * Checks which services are offered for a vehicle and how a VIN is masked.
 */
import type { ServiceCode } from './services'
import { expect, it } from 'vitest'
import { isEnabled, maskVin, quickServices } from './services'

const vehicle = { id: 1, vin: 'LUR8Y9G04PA000101', isRental: '88011001' }

it.each([
  ['a connected one', vehicle, true, ['smart', 'service', 'activity', 'help', 'store', 'maintenanceFund']],
  ['one without the service, while the store is closed', { ...vehicle, isRental: 88011002 }, false, ['service', 'activity', 'help', 'maintenanceFund']],
  ['none', undefined, true, []],
])('what an owner can do with his vehicle: %s', (_, shown, storeOpen, codes) => {
  // Filtering keeps the table's order, so each expected list fixes the order too.
  expect(quickServices.map(({ code }) => code).filter(code => isEnabled(code, shown, storeOpen))).toEqual(codes as ServiceCode[])
})

it('a VIN is shown without its end', () => {
  // Up to six characters at the end are starred: 17 leave 11 readable, four leave none.
  expect([vehicle.vin, 'ABCD'].map(maskVin)).toEqual(['LUR8Y9G04PA******', '****'])
})
