/*
 * Checks the plain calculations behind a draw: what the next one costs and how that is worded,
 * where light and wheel stop, and which address a prize is offered. They are called directly with
 * small records, so no page or server takes part.
 */
import { expect, it } from 'vitest'
import { constant } from '@/services/words/constant'
import { boxNote, chanceNote, nextDraw, wheelNote } from './chances'
import { addressOf, offeredOf } from './claim/delivery'
import { stepsTo, turnTo } from './games/runs'
import { hasMore } from './paid-draws'

it.each([
  ['free', { remainCount: 2, buyPoint: 20 }, 'x2', '2次内免费', '您还有2次免费抽奖机会'],
  ['none', { remainCount: 0 }, '', '', '您还有0次免费抽奖机会'],
  ['ask', { remainCount: 0, buyPoint: 20, hasExchanged: '12781002' }, '20积分/次', '20积分/次', '可消耗20积分抽取'],
  ['buy', { remainCount: 0, buyPoint: 20, hasExchanged: '12781001' }, '20积分/次', '20积分/次', '可消耗20积分抽取'],
  // The server decides about a draw that costs nothing.
  ['free', { remainCount: 0, buyPoint: 0 }, '', '', '您还有0次免费抽奖机会'],
])('the next draw: %s, with %o', (way, lottery, ...notes) => {
  expect([nextDraw(lottery), boxNote(lottery), wheelNote(lottery), chanceNote(lottery, true)]).toEqual([way, ...notes])
})

// With the count before unknown, `hasMore` compares the new one with itself: 2 > 2 is false, so no
// old prize passes for a new one.
it.each([[2, 1, true], [1, 1, false], [2, undefined, false], [undefined, 1, false]])('with %o prizes after %o a draw has brought one: %o', (now, before, more) => {
  expect(hasMore(now, before)).toBe(more)
})

// Thirty fast steps end on place 5, so prize 6 needs one slow step and prize 5 a whole round of
// eight. For prize 0 that makes 3 slow steps: 30 × 100 + 600 + 2 × 500 = 4600 ms.
it.each([[0, 3, 4600], [5, 8, 7100], [6, 1, 3600], [7, 2, 4100]])('the light stops on prize %i after %i slow steps', (prize, slow, ms) => {
  const steps = stepsTo(prize)
  expect([steps.length - 30, steps[steps.length - 1].place, steps.reduce((sum, { wait }) => sum + wait, 0)]).toEqual([slow, prize, ms])
  expect(steps.slice(0, 9).map(({ place }) => place)).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 0])
})

it.each([[0, 6, 2520, 3500], [5, 6, 2220, 3083], [1, 4, 2430, 3375]])('the wheel brings prize %i of %i up', (prize, prizes, angle, ms) => {
  const turn = turnTo(prize, prizes)
  expect([turn.angle, Math.floor(turn.ms)]).toEqual([angle, ms])
})

const prizeAddress = { id: 3, receiverName: '林深', receiverMobile: '13800138000', province: '四川省', city: '成都市', region: '武侯区', address: '人民南路' }

// `toEqual` passes over undefined fields, so the partial address may lack its `id`. Fields such as
// `defaultAddress` must not come through.
it.each([
  ['the shop\'s', JSON.stringify({ id: 3, userRealName: '林深', userPhone: '13800138000', userAddressProvince: '四川省', userAddressCity: '成都市', userAddressRegion: '武侯区', userAddressDetail: '人民南路', defaultAddress: '1' }), prizeAddress],
  ['a prize\'s', { ...prizeAddress, isDefault: constant.isTrue }, prizeAddress],
  ['a part of one', { userRealName: '林深' }, { receiverName: '林深', receiverMobile: '', province: '', city: '', region: '', address: '' }],
  ['nothing', '', undefined],
  ['no JSON', 'null?', undefined],
])('%s is read as an address', (_, told, address) => expect(addressOf(told)).toEqual(address))

// The picked id is text and the listed one a number, yet they must match. An empty list gives no
// address at all.
it.each([
  ['the picked one as it is now', [{ id: 1, defaultAddress: '1' }, { id: 2, userAddressDetail: '新家' }], '2', '新家'],
  ['the default one when the picked one is gone', [{ id: 1, userAddressDetail: '公司' }, { id: 2, defaultAddress: '1', userAddressDetail: '家' }], 3, '家'],
  ['the first one otherwise', [{ userAddressDetail: '公司' }, { id: 2 }], undefined, '公司'],
  ['nothing', [], 1, undefined],
])('of the user\'s addresses a prize is offered %s', (_, list, picked, detail) => expect(offeredOf(list, picked)?.address).toBe(detail))
