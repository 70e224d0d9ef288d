/*
 * Checks the popup's words for single rewards and for several at once.
 */
import { expect, it } from 'vitest'
import { praiseFor } from './rewards'

const points = { type: 1, getPoint: 5 }
const gift = { type: 2, giftName: '露营灯', giftPic: 'lamp.png' }
/**
 * The type is a text here, so the cases also cover codes that don't arrive as numbers.
 */
const card = { type: '3', giftPic: 'card.png' }

it.each([
  ['points', [points], false, '打卡成功,积分+5', '已连续打卡 3天，奖励您 5积分', false],
  ['points for an owner', [points], true, '打卡成功,积分+5', '已连续打卡 3天，奖励您 5积分， 再连续打卡4天得神秘好礼', false],
  ['a gift', [gift], true, '打卡成功', '恭喜您，已连续打卡 3天，获得露营灯', true],
  ['a make-up card', [card], true, '打卡成功', '你已连续打开3天,赠送补签卡一张', false],
  ['several', [points, gift, card], true, '打卡成功,积分+5', '恭喜您，已连续打卡 3 天，共获得 露营灯 1个，补签卡 1个', true],
])('the popup names %s', (_, resultList, owner, title, text, claims) => {
  // The match is partial: pictures are returned too, but not compared.
  expect(praiseFor({ resultList, totalCount: 3, minNum: 4 }, owner)).toMatchObject({ title, text, claims })
})
