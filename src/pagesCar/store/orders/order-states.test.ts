import type { CarStoreOrderRow } from '@/services/api/car-store-orders'
import { afterEach, expect, it, vi } from 'vitest'
import { expiredPoints } from './after-sale'
import { countdownOf, offersOf, rowState, tabsOf } from './order-states'

const now = Date.parse('2027-03-05T12:00:00Z')
const MINUTE = 60_000
const text = (minutes: number, ends = '') => new Date(now - minutes * MINUTE).toISOString().slice(0, 19).replace('T', ' ') + ends

afterEach(() => vi.unstubAllEnvs())

const zones = { 'UTC': 0, 'Asia/Shanghai': 8, 'Asia/Tokyo': 9, 'America/New_York': -5 }
it.each(Object.keys(zones) as (keyof typeof zones)[])('on a phone in %s, orders count down whatever clock they were written by', (place) => {
  vi.stubEnv('TZ', place)
  expect(new Date(now).getTimezoneOffset()).toBe(-60 * zones[place] || 0)
  for (const hours of [0, 8, zones[place]])
    expect([10, 35].map(age => countdownOf({ createdAt: text(age - 60 * hours) }, now)), `written ${hours} hours from UTC`).toEqual(['00:20后取消订单', ''])
})

it.each<[string, string | number | undefined, string]>([
  ['has just been made, by a clock ahead of the phone\'s', text(-1), '00:30后取消订单'],
  ['is ten minutes old, in milliseconds', String(now - 10 * MINUTE - 1), '00:19后取消订单'],
  ['has less than a minute left', text(29.5), ''],
  ['tells no time', undefined, '00:00后取消订单'],
  ['tells none that can be read', 'soon', '00:00后取消订单'],
])('an order that %s', (_, createdAt, shown) => {
  expect(countdownOf({ createdAt }, now)).toBe(shown)
})

it.each([
  [{ status: 61600001, waiting: true }, ['取消订单', '去支付']],
  [{ status: '61600001', waiting: false }, ['去支付']],
  [{ status: 61600002, waiting: true, benefit: true, returnable: true, invoiced: true }, []],
  [{ status: 61600005, benefit: true }, ['查看权益']],
  [{ status: 61600005 }, []],
  [{ status: '61600005', returnable: true, invoiced: true }, ['售后申请', '查看发票']],
  [{ status: 61600005, returnable: false, invoiced: true }, ['查看发票']],
])('%o offers %o', (state, offers) => {
  expect(offersOf(state)).toEqual(offers)
})

const tabs = tabsOf([{ 61600005: { 3: '已完成' }, 61600001: { 1: '待付款' } }])

it.each<[Partial<CarStoreOrderRow>, string]>([
  [{ status: 61600001, createdAt: text(10) }, '待付款'],
  [{ status: 61600001, createdAt: text(35) }, '已取消'],
  [{ status: 61600002 }, '已取消'],
  [{ status: 61600009, returnState: '61611005' }, '已处理'],
  [{ status: 61600009, returnState: 61611002 }, '退款成功'],
  [{ status: 61600009 }, '--'],
  [{ status: 61600005 }, '已完成'],
  [{ status: 61600004 }, '--'],
])('%o reads %s', (order, label) => {
  expect(rowState({ orderNo: '1', status: '', commodityName: '', payCost: 0, ...order }, tabs, { now }).label).toBe(label)
})

it('the tabs stand in the order of their codes', () => {
  expect(tabs.map(({ label }) => label)).toEqual(['全部', '待付款', '已完成'])
})

it.each([[null, 0], [0, 0], ['5', 5], [{ expiredPoints: 5 }, 5], [{ count: 3 }, 3], [{}, 0]])('of %o, %s points have expired', (answer, points) => {
  expect(expiredPoints(answer)).toBe(points)
})
