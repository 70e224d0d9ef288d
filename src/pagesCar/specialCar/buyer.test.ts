/*
 * Runs the form rules of a special vehicle over one complete buyer, altered a little in each case,
 * then checks what a user's record, a store and a vehicle add to the form and the order.
 */
import { expect, it } from 'vitest'
import { wrongFields } from '@/services/words/forms'
import { blank, orderOf, ownStore, provedFields, specialRows, stockStore } from './buyer'

const complete = { ...blank, customerName: '林深', mobile: '13800138001', idType: '20301001', idNo: '51010719900520100X', province: '510000', city: '5101', dealerCode: 'CD001' }

// Only the first fault counts, in the order of the rows. The format of `idNo` is checked by the
// last row, so ten digits without a city ask for the region. Fifteen digits pass, and `idType`
// 20301004 skips the format.
it.each([
  [{}, undefined],
  [{ purchaseType: '99241002' }, undefined],
  [{ mobile: '1380013800' }, '请输入正确的手机号'],
  [{ idNo: '5101071990' }, '身份证格式不正确'],
  [{ idNo: '510107900520100' }, undefined],
  [{ idNo: '510107199013201000' }, '身份证格式不正确'],
  [{ idNo: '5101071990', city: '' }, '请选择上牌地区'],
  [{ idNo: '5101071990', dealerCode: '' }, '请选择销售门店'],
  [{ idNo: 'E-1234', idType: '20301004' }, undefined],
])('an order with %j says "%s"', (fields, message) => {
  const buyer = { ...complete, ...fields }
  expect(wrongFields(buyer, specialRows(buyer, {}))[0]?.message).toBe(message)
})

it('only a proved name fills in the form, and nothing that stands there', () => {
  const user = { userName: '周小山', mobile: '13800138000' }
  expect(provedFields(blank, user)).toEqual({})
  // The name already written is left out of the result, so setting it cannot overwrite the form.
  expect(provedFields({ ...blank, customerName: '林深' }, { ...user, idNumber: '51010719900520100X' })).toEqual({ mobile: '13800138000', idNo: '51010719900520100X', idType: '20301001' })
})

it('a store counts when it has a name, or the vehicle', () => {
  expect(ownStore({ dealerCode: 'SH001' })).toBeUndefined()
  expect(ownStore({ dealerCode: 'SH001', dealerShortName: '上海' })).toMatchObject({ dealerCode: 'SH001', dealerName: '上海' })
  const vehicle = { dealerCode: 'BJ001', dealerShortName: '北京', cityId: '1101' }
  // A name is not enough here: `isWhetherStoreStock` must be 1.
  expect(stockStore({ ...vehicle, isWhetherStoreStock: 0 })).toBeUndefined()
  expect(stockStore({ ...vehicle, isWhetherStoreStock: 1 })).toMatchObject({ dealerName: '北京', dealerCity: '1101' })
})

// `dealerCode` is picked from the buyer and laid over the vehicle's; `dealerShortName` and
// `cityId` are not picked, so they still belong to BJ001.
it('the order names the buyer\'s store, beside what the vehicle says of its own', () => {
  const order = orderOf({ vin: 'V1', dealerCode: 'BJ001', dealerShortName: '北京', cityId: '1101' }, complete)
  expect(order).toMatchObject({ vin: 'V1', dealerCode: 'CD001', dealerShortName: '北京', cityId: '1101', provinceId: '510000' })
  expect(order).not.toHaveProperty('areaName')
})
