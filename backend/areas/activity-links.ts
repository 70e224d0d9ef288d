/** Online activities as links from contents reach them: a coupon for points, a lottery, a call for links. */
import { constant } from '@/services/words/constant'
import { main, Refusal } from '../server'
import { activities } from './activities'
import { countersOf } from './mine'

/**
 * The data travels as JSON within a double-quoted attribute. Its own quotes become &quot; or the
 * first of them would end the attribute; reading the attribute in a page gives the plain JSON
 * back.
 */
const link = (data: object) => `<p>点击参与：<a data-set="${JSON.stringify(data).replace(/"/g, '&quot;')}">立即参加</a></p>`

/** What the texts of online activities offer, by their ids */
const details: Record<string, string> = {
  1001: '',
  1002: link({ lotteryType: '98931002' }),
  1003: link({ platform: '1,2' }),
}

const offer = { cardId: 'card-1', cardName: '越野补给券', usePoint: 30, exchangeQuantity: 3 }

main.get('/naToC/queryOnlineActivityDetail', ({ query }) => {
  const activity = activities.now.find(({ id }) => id === query.id)
  if (!activity)
    throw new Refusal(500, '活动不存在')
  // Activities without an entry, offline ones among them, answer with an empty detail instead of a
  // missing field.
  return { ...activity, activityDetail: details[query.id] ?? '' }
})
main.get('/naToC/checkCrowd', () => ({ isMatch: constant.isTrue }))
main.get('/naToC/queryCardDetail', () => offer)
main.get('/naToC/exchangeCard', ({ query, me }) => {
  const mine = countersOf(me)
  // Two coupons cost 60 points. A price equal to the balance is still accepted and leaves 0.
  const price = Number(query.number) * offer.usePoint
  if (price > mine.myCanUsePoint)
    throw new Refusal(500, '积分不足')
  // Comes after the refusal, so a refused exchange leaves the balance as it was.
  mine.myCanUsePoint -= price
})
// Each row holds an id, a name and the domains of that platform, several of them joined by commas
// in one string.
main.get('/naToC/querySocialMediaList', () => [['1', '抖音', 'douyin.com,iesdouyin.com'], ['2', '小红书', 'xiaohongshu.com,xhslink.com'], ['3', '微博', 'weibo.com']]
  .map(([id, mediaName, domainName]) => ({ id, mediaName, domainName, isValid: constant.isTrue })))
main.post('/naToC/saveMedialLink', () => null)
