/*
 * Checks which buttons an order offers and which draw is running. Each case lays a few fields over
 * an order that by itself offers nothing, then compares the button texts together with the steps
 * they start, in order.
 */
import type { ReservationRecord } from '@/services/api/reservations'
import { expect, it } from 'vitest'
import { buttonsOf, runningDraw } from './steps'

const draw = { drawId: 1, drawStartTime: '2027-01-01 00:00:00', drawEndTime: '2027-01-31 12:00:00' }
/**
 * Neither confirmation is waiting, and this reservation state cannot be cancelled, so each button
 * comes from the fields of a case.
 */
const order = { reservationId: 'Y1', dealerCode: 'SH001', reservationStatus: 12491002, jobOff: 12781001, settlementConfirm: 12781001 }
const settled = { roNo: 'R1', roStatus: 12551010, balanceDate: '2027-01-05 10:00:00', isDraw: '0' }

// When both confirmations wait, only the settlement is offered. The draw's last second still
// counts, an empty settlement time does not. In the last case the draw button stays visible but
// carries `settle`, so a tap on it leads to the confirmation first.
it.each<[string, Partial<ReservationRecord>, string[]]>([
  ['booked', { reservationStatus: 12491001 }, ['取消预约 cancel']],
  ['being booked', { reservationStatus: '12491005' }, ['取消预约 cancel']],
  ['booked, with a repair order', { reservationStatus: 12491005, roNo: 'R1' }, []],
  ['cancelled', { reservationStatus: 12491003 }, []],
  ['waiting for both words', { roNo: 'R1', jobOff: '12781002', settlementConfirm: 12781002 }, ['结算确认 settle']],
  ['waiting for the work', { roNo: 'R1', jobOff: 12781002 }, ['派工确认 dispatch']],
  ['settled within the draw', settled, ['去抽奖 draw']],
  ['settled as the draw ends', { ...settled, balanceDate: '2027-01-31 12:00:00', isDraw: 1 }, ['中奖详情 draw']],
  ['settled before the draw', { ...settled, balanceDate: '2026-12-31 23:59:59' }, []],
  ['settled at a time that nobody tells', { ...settled, balanceDate: '' }, []],
  ['settled, while the bill still waits', { ...settled, settlementConfirm: 12781002 }, ['结算确认 settle', '去抽奖 settle']],
])('an order that is %s', (_, fields, buttons) => {
  expect(buttonsOf({ ...order, ...fields }, draw).map(({ text, step }) => `${text} ${step}`)).toEqual(buttons)
})

it('only the first draw counts, and only while it runs by the server\'s time', () => {
  expect(runningDraw([draw], '2027-01-01 00:00:00')).toBe(draw)
  // After its end, without a server time, or with an empty list, there is no draw.
  expect([runningDraw([draw], '2027-02-01 00:00:00'), runningDraw([draw], null), runningDraw([], '2027-01-02 00:00:00')]).toEqual([undefined, undefined, undefined])
  // A settled order gets no draw button when no draw is running.
  expect(buttonsOf({ ...order, ...settled }, undefined)).toEqual([])
})
