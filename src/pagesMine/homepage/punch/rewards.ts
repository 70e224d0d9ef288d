/*
 * Turns the result of a punch-in into what its popup shows. A single reward gets a sentence of its
 * own kind, while several are summed up in one line, with the points told in the title.
 */
import type { PunchInResult, PunchInReward } from '@/services/api/profile'
import { same } from '@/services/words/constant'

const POINTS = 1
const GIFT = 2
const CARD = 3

/**
 * Compares through same, so that a type of '3' counts as 3.
 */
const is = (type: number) => (reward: PunchInReward) => same(reward.type, type)
/**
 * Points show the general gift picture even if they bring one of their own.
 */
const pictureOf = (reward: PunchInReward) => is(POINTS)(reward) || !reward.giftPic ? '/static/image/bg/gift.png' : reward.giftPic

function wordsFor(reward: PunchInReward, { totalCount, minNum }: PunchInResult, owner: boolean): string {
  if (is(POINTS)(reward))
    return `已连续打卡 ${totalCount}天，奖励您 ${reward.getPoint}积分${owner ? `， 再连续打卡${minNum}天得神秘好礼` : ''}`
  return is(GIFT)(reward) ? `恭喜您，已连续打卡 ${totalCount}天，获得${reward.giftName}` : `你已连续打开${totalCount}天,赠送补签卡一张`
}

/** What the popup says of a punch-in that was rewarded. */
export function praiseFor(result: PunchInResult, owner: boolean) {
  const { resultList: rewards, totalCount } = result
  const points = rewards.find(is(POINTS))
  // Points are left out, as the title names them: 5 points, a lamp and a card give two entries
  // here.
  const things = rewards.filter(reward => !is(POINTS)(reward)).map(reward => `${is(CARD)(reward) ? '补签卡' : reward.giftName} 1个`)
  return {
    pictures: rewards.map(pictureOf),
    title: `打卡成功${points ? `,积分+${points.getPoint}` : ''}`,
    text: rewards.length === 1 ? wordsFor(rewards[0], result, owner) : `恭喜您，已连续打卡 ${totalCount} 天，共获得 ${things.join('，')}`,
    /** Something lies ready for the user. */
    claims: rewards.length > 1 || rewards.some(is(GIFT)),
  }
}
