/*
 * Checks what the level cards show by folding each card into one short string, so that a user's
 * whole row of cards can be compared at once. The last test compares card heights with each other,
 * not with fixed sizes.
 */
import { expect, it } from 'vitest'
import { cardOf, heightOf } from './level'

const table = [0, 5, 50, 300, 600, 1000].map((adventurePoint, i) => ({ levelCode: `Lv${i}`, levelName: '', adventurePoint }))

/** Lower case where the picture is the locked one, "~" under a veil, ">" where a tap leads to the ways up */
function cards(levelCode: string, adventurePoint: number, auditResult = 12781002) {
  return table.map((_, i) => {
    const { state, climbs, title, missing, veiled, track, icon } = cardOf(table, i, { levelCode, levelName: '', adventurePoint, auditResult })
    return [`${state}${climbs ? '>' : ''}`, `${veiled ? '~' : ''}${title || missing}`, `${track.width}${track.bubble ? '°' : ''}`, icon.includes('/lg') ? 'locked' : ''].join(' ').trim()
  })
}

it('a user on the third level stands on his way to the fourth', () => {
  // Lv2 runs from 50 to 300, so 100 points are (100 - 50) / 250 = 20 percent of the way; Lv3 lacks
  // 300 - 100 = 200.
  expect(cards('Lv2', 100)).toEqual([
    '已达成 已解锁以下权益 100',
    '已达成 已解锁以下权益 100',
    '当前等级 已解锁以下权益 20°',
    '去升级> ~200 0 locked',
    '去升级> ~500 0 locked',
    '去升级> ~900 0 locked',
  ])
})

it('the first level\'s rights come with the second one', () => {
  // Counted to the second level's 5 points: 3 are missing, and 2 of 5 make 40 percent.
  expect(cards('Lv0', 2)[0]).toBe('当前等级 ~3 40°')
})

it('the top level counts once it has been confirmed', () => {
  const waiting = cards('Lv5', 50_000)
  // Until the audit confirms it, Lv4 is the current card and the lower ones are veiled too. The
  // top card's line is 50_000 / 100_000 less 0.01, hence 49.
  expect([waiting[3], waiting[4], waiting[5]]).toEqual(['去升级 ~已解锁以下权益 100', '当前等级 ~已解锁以下权益 100', '去升级 ~待官方审核后解锁以下权益 49° locked'])
  expect(cards('Lv5', 50_000, 12781001).slice(4)).toEqual(['已达成 已解锁以下权益 100', '当前等级 已解锁 49°'])
})

it('a card is as high as its rights need', () => {
  // A fifth right adds the fold's line; unfolding adds a second row, as high as the first.
  const [none, four, five, all] = [heightOf([]), heightOf([1, 2, 3, 4]), heightOf([1, 2, 3, 4, 5]), heightOf([1, 2, 3, 4, 5], true)]
  expect([four > none, five > four, all - five === four - none]).toEqual([true, true, true])
})
