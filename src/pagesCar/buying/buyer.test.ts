/*
 * Pins which message a buyer's form reports first, which open fields a customer's record fills,
 * and how a region becomes form fields.
 */
import { expect, it } from 'vitest'
import { wrongFields } from '@/services/words/forms'
import { buyerRows, nobody, prefilled, regionFields } from './buyer'

/**
 * Satisfies both forms, so each case below changes only what it tests. The purchase type comes
 * from `nobody` and is the personal one, which is why the firm fields may stay empty.
 */
const complete = {
  ...nobody,
  customerName: '林深',
  mobile: '13800138001',
  idType: '20301001',
  idNo: '31010119900520123X',
  province: '310000',
  city: '3101',
  region: '310101',
  dealerCode: 'SH001',
  warehouseCode: 'W1',
}

it.each([
  [{}, undefined, undefined],
  [{ mobile: '' }, '请输入手机号', '请输入手机号'],
  [{ mobile: '12345678901' }, '请输入格式正确的手机号', '请输入格式正确的手机号'],
  [{ idNo: '3101 0119' }, '请输入格式正确的证件号码', '请输入格式正确的证件号码'],
  [{ region: '' }, '请选择上牌地区', '请选择所在地区'],
  [{ warehouseCode: '' }, '请选择交付中心', undefined],
  [{ purchaseType: '99241002' }, '请输入企业名称', undefined],
  [{ purchaseType: '99241002', firmName: 'Quro', firmCode: '9131' }, undefined, undefined],
  [{ purchaseType: '99241009' }, undefined, undefined],
])('a form with %j says "%s" for a deposit, and else "%s"', (fields, deposit, short) => {
  // The changed form is also what the rows are built from, because `purchaseType` decides whether
  // the firm's fields carry a message. Only the first message counts: a company without name and
  // code reports the name.
  const told = (long: boolean) => wrongFields({ ...complete, ...fields }, buyerRows({ ...complete, ...fields }, long, {}))[0]?.message
  expect([told(true), told(false)]).toEqual([deposit, short])
})

it('what is known of a customer fills what he has left open, his store as a whole', () => {
  const known = { customerName: '林深', phone: '13800138001', certificatesType: 20301001, dealerCode: 'SH001', dealerShortName: '上海', dealerCityId: '3101', soldBy: 'A' }
  expect(prefilled(nobody, known)).toEqual({ customerName: '林深', mobile: '13800138001', idType: '20301001', dealerCode: 'SH001', dealerName: '上海', dealerCity: '3101', soldBy: 'A', soldByName: 'A' })
  // The store's name is still open here, yet it is left out along with the code: '上海' beside
  // 'BJ001' would describe two stores.
  expect(prefilled({ ...nobody, customerName: '木木', dealerCode: 'BJ001' }, known)).toEqual({ mobile: '13800138001', idType: '20301001', soldBy: 'A', soldByName: 'A' })
})

it('a region is named with all its parts, and lacks what its province has not', () => {
  expect(regionFields({ province: '浙江省', provinceCode: '330000', cityName: '杭州市', cityCode: '3301', countyName: '西湖区', countyCode: '330106' })).toMatchObject({ areaName: '浙江省 杭州市 西湖区', region: '330106' })
  expect(regionFields({ province: '台湾省', provinceCode: '710000', cityName: '台湾省', cityCode: '710000' })).toMatchObject({ city: '710000', region: '' })
})
