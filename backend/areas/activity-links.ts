/** Online activities as links from contents reach them: a coupon for points, a lottery, a call for links. */
import { constant } from '@/services/words/constant'
import { main, Refusal } from '../server'
import { day } from '../world'
import { countersOf } from './mine'

const link = (data: object) => `<p>点击参与：<a data-set="${JSON.stringify(data).replace(/"/g, '&quot;')}">立即参加</a></p>`

const activities: Record<string, { activityName: string, activityDetail: string }> = {
  1: { activityName: '越野补给礼包', activityDetail: '' },
  2: { activityName: '秋日抽奖 & 探享礼', activityDetail: link({ lotteryType: '98931002' }) },
  3: { activityName: '晒出你的路', activityDetail: link({ platform: '1,2' }) },
}

const offer = { cardId: 'card-1', cardName: '越野补给券', usePoint: 30, exchangeQuantity: 3 }

main.get('/naToC/queryOnlineActivityDetail', ({ query }) => {
  if (!activities[query.id])
    throw new Refusal(500, '活动不存在')
  return { ...activities[query.id], activityStartTime: day(-10), activityEndTime: day(20) }
})
main.get('/naToC/checkCrowd', () => ({ isMatch: constant.isTrue }))
main.get('/naToC/queryCardDetail', () => offer)
main.get('/naToC/exchangeCard', ({ query, me }) => {
  const mine = countersOf(me)
  const price = Number(query.number) * offer.usePoint
  if (price > mine.myCanUsePoint)
    throw new Refusal(500, '积分不足')
  mine.myCanUsePoint -= price
})
main.get('/naToC/querySocialMediaList', () => [['1', '抖音', 'douyin.com,iesdouyin.com'], ['2', '小红书', 'xiaohongshu.com,xhslink.com'], ['3', '微博', 'weibo.com']]
  .map(([id, mediaName, domainName]) => ({ id, mediaName, domainName, isValid: constant.isTrue })))
main.post('/naToC/saveMedialLink', () => null)
