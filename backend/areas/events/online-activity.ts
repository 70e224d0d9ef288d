/** Online activities as links from contents reach them: a coupon for points, a lottery, a call for links. */
import type { ActivityLinkData } from '@/services/navigation/activity-links'
import { constant } from '@/services/words/constant'
import { main } from '../../server'
import { day, keep, picture, world } from '../../world'
import { isFollowing } from '../community/people'
import { spend } from '../user/points'
import { activities } from './activities'

/**
 * The user with this nickname must exist, since callers take fields from the result without a
 * check.
 */
const editors = () => world.users.find(({ nickName }) => nickName === 'Quro官方')!

/**
 * The data sits as JSON inside a double-quoted attribute, so its own quotes must become entities
 * or the first of them would end the attribute: {"type":"custom"} is written as
 * {&quot;type&quot;:&quot;custom&quot;}.
 */
const link = (text: string, data: ActivityLinkData) => `<p><a data-set="${JSON.stringify(data).replace(/"/g, '&quot;')}">${text}</a></p>`

/**
 * Each further argument becomes a paragraph of its own below the picture.
 */
const intro = (scene: string, ...lines: string[]) => `<p><img src="${picture('land', `${scene}-about`, 670, 420)}"></p>${lines.map(line => `<p>${line}</p>`).join('')}`

/** What the texts of online activities offer, by their ids */
const details = keep((): Record<string, string> => ({
  1001: intro('desert', '拖车绳、补胎液、应急食品，一份给每位愿意走远一点的朋友。', '每人限领一次，领取后在卡包里查看。') + link('立即领取补给券', { type: 'custom', code: 'card' }),
  1002: intro('forest', '秋天很短，奖品很多。每天打开都有一次机会。') + link('开始抽奖', { type: 'custom', code: 'lottery', lotteryType: '98931002' }) + link('看看活动里的路书', { type: 'h5', appPath: '/pagesIndex/topic-detail/index?id=1' }),
  1003: intro('sea', '把你在别处发过的路，也晒给这里的朋友看看。', '获赞最多的十位，会收到一份手绘地图。') + link('提交我的链接', { type: 'custom', code: 'socialMedia', platform: '1,2' }),
  1004: intro('meadow', '入围的路书，你最想再走一遍哪一条？读完它们，在评论区写下你心里的第一名。', '票数最高的作者，会收到一份手绘地图。') + link('读入围的路书', { type: 'h5', appPath: '/pagesIndex/choiceness-detail/index?id=1' }),
  1026: intro('snow', '转一圈，看看这个冬天带走什么。') + link('开始抽奖', { type: 'custom', code: 'lottery', lotteryType: '98931001' }),
  1027: intro('night', '每一只补给箱里，都有一份惊喜。') + link('开始抽奖', { type: 'custom', code: 'lottery', lotteryType: '98931003' }),
}))

/**
 * Both the card's description and the price that exchangeCard takes come from here, so they cannot
 * drift apart.
 */
const offer = { cardId: 'card-1', cardName: '越野补给券', usePoint: 30, exchangeQuantity: 3 }

main.get('/naToC/queryOnlineActivityDetail', ({ query, user }) => {
  // Having no activityCity is what marks an activity as online; the id of an offline one finds
  // nothing here and is answered with null.
  const activity = activities.now.find(({ id, activityCity }) => id === query.id && !activityCity)
  if (!activity)
    return null
  // The id is renamed because the answer already carries the activity's own id.
  const { id: userId, icon, userType } = editors()
  // The activity is spread first, so the fields below replace any of the same name. The read count
  // is made from the id and stays stable between calls: for 1001, 7007 % 900 is 707, which gives
  // 1907. Ids without a text in details get the general one.
  return {
    ...activity,
    userId,
    icon,
    userType,
    isFocus: isFollowing(user, editors()) ? constant.isTrue : constant.isFalse,
    isCappShow: constant.isTrue,
    publishTime: day(-12),
    readCount: 1200 + Number(query.id) * 7 % 900,
    smallFilePath: activity.thumbnail,
    activityDetail: details.now[query.id] ?? intro('meadow', '在评论区留下你的故事，我们会认真读完每一条。', '入选的内容会出现在下一期路书里。'),
  }
})
main.get('/naToC/checkCrowd', () => ({ isMatch: constant.isTrue }))
main.get('/naToC/queryCardDetail', () => offer)
// The price is the number of cards times 30 points, so two cards cost 60.
main.get('/naToC/exchangeCard', ({ query, me }) => {
  spend(me, Number(query.number) * offer.usePoint, `兑换${offer.cardName}`)
})
// A medium may have several domains, joined by commas in one string.
main.get('/naToC/querySocialMediaList', () => [['1', '抖音', 'douyin.com,iesdouyin.com'], ['2', '小红书', 'xiaohongshu.com,xhslink.com'], ['3', '微博', 'weibo.com']]
  .map(([id, mediaName, domainName]) => ({ id, mediaName, domainName, isValid: constant.isTrue })))
main.post('/naToC/saveMedialLink', () => null)
