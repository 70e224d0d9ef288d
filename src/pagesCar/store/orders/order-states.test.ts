/*
 * Pins down what is made of an order: its countdown, label, offers, whether it is paid, the tabs
 * and the expired points. Time stands still at `now` and `text` writes moments relative to it, so
 * the expected countdowns follow from an order's age. Codes come both as numbers and as text,
 * since the two have to be read alike.
 */
import type { CarStoreOrderRecord } from '@/services/api/car-store-checkout'
import type { CarStoreOrderRow } from '@/services/api/car-store-orders'
import { afterEach, expect, it, vi } from 'vitest'
import { expiredPoints } from './after-sale'
import { countdownOf, isPaid, recordState, rowState, tabsOf } from './order-states'

const now = Date.parse('2027-03-05T12:00:00Z')
const MINUTE = 60_000
/**
 * Writes the UTC time that many minutes before `now`, without a zone: 10 gives `2027-03-05
 * 11:50:00`. Negative minutes lie ahead.
 */
const text = (minutes: number, ends = '') => new Date(now - minutes * MINUTE).toISOString().slice(0, 19).replace('T', ' ') + ends

afterEach(() => vi.unstubAllEnvs())

const zones = { 'UTC': 0, 'Asia/Shanghai': 8, 'Asia/Tokyo': 9, 'America/New_York': -5 }
it.each(Object.keys(zones) as (keyof typeof zones)[])('on a phone in %s, orders count down whatever clock they were written by', (place) => {
  vi.stubEnv('TZ', place)
  // Makes sure that the stubbed zone is in force. The offset has its sign turned, and `|| 0` makes
  // a plain 0 of UTC's -0, which `toBe` would tell apart.
  expect(new Date(now).getTimezoneOffset()).toBe(-60 * zones[place] || 0)
  // Taking hours off the age writes the time as a clock that far ahead shows it: at +8, ten
  // minutes ago reads 19:50 and still leaves 20 minutes.
  for (const hours of [0, 8, zones[place]])
    expect([10, 35].map(age => countdownOf({ createdAt: text(age - 60 * hours) }, now)), `written ${hours} hours from UTC`).toEqual(['00:20后取消订单', ''])
})

// Minutes are rounded down, so one millisecond beyond ten minutes leaves 19. A time that is
// missing or unreadable gives 00:00, not the empty text of an order whose time is over.
it.each<[string, string | number | undefined, string]>([
  ['has just been made, by a clock ahead of the phone\'s', text(-1), '00:30后取消订单'],
  ['is ten minutes old, in milliseconds', String(now - 10 * MINUTE - 1), '00:19后取消订单'],
  ['has less than a minute left', text(29.5), ''],
  ['tells no time', undefined, '00:00后取消订单'],
  ['tells none that can be read', 'soon', '00:00后取消订单'],
])('an order that %s', (_, createdAt, shown) => {
  expect(countdownOf({ createdAt }, now)).toBe(shown)
})

const row: CarStoreOrderRow = { orderNo: '1', status: '', commodityName: '', payCost: 0 }
/**
 * The codes are given in falling order, for the test of the tabs below, and 61600004 is left out
 * so that it finds no label.
 */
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
  expect(rowState({ ...row, ...order }, tabs, { now }).label).toBe(label)
})

it.each<[string, Partial<CarStoreOrderRow>, string[]]>([
  ['in time', { status: 61600001, createdAt: text(10) }, ['取消订单', '去支付']],
  ['too late', { status: '61600001', createdAt: text(35) }, ['去支付']],
  ['cancelled', { status: 61600002, commodityProperty: 61561001 }, []],
  ['a benefit', { status: 61600005, commodityProperty: 61561001 }, ['查看权益']],
  ['completed', { status: 61600005 }, []],
])('in the list an order that is %s offers what the list can do', (_, order, offers) => {
  expect(rowState({ ...row, ...order }, tabs, { now }).offers).toEqual(offers)
})

// One line marked 99811005 is enough to take the after-sale offer from the whole order.
it.each<[string, Partial<CarStoreOrderRecord>, string[]]>([
  ['unpaid', { status: 61600001, isInvoicing: '1' }, []],
  ['completed', { status: '61600005' }, ['售后申请']],
  ['invoiced', { status: 61600005, isInvoicing: '1' }, ['售后申请', '查看发票']],
  ['kept', { status: 61600005, isInvoicing: 1, orderDetail: [{ commodityName: '', quantity: 1 }, { commodityName: '', quantity: 1, isCancelOrders: '99811005' }] }, ['查看发票']],
])('an order\'s own page offers, once it is %s, what that page can do', (_, order, offers) => {
  expect(recordState({ orderNo: '1', status: '', orderDate: '', totalCost: 0, payCost: 0, orderDetail: [], ...order }).offers).toEqual(offers)
})

// A code without a name gives `undefined`, which is neither paid nor unpaid.
it.each([
  [[61600001, '61600002'], false],
  [['61600003', 61600004, 61600005, 61600007, 61600009], true],
  [['', '0', 61600006, 99], undefined],
])('of the states %o it is said to be paid: %s', (states, paid) => {
  expect(states.map(isPaid)).toEqual(states.map(() => paid))
})

it('the tabs stand in the order of their codes', () => {
  expect(tabs.map(({ label }) => label)).toEqual(['全部', '待付款', '已完成'])
})

it.each([[null, 0], [0, 0], ['5', 5], [{ expiredPoints: 5 }, 5], [{ count: 3 }, 3], [{}, 0]])('of %o, %s points have expired', (answer, points) => {
  expect(expiredPoints(answer)).toBe(points)
})
