/** An offline activity whole: its times, tickets and places, and whom it is for. */
import type { User } from '../../world'
import type { OfflineActivity } from '@/services/api/activities'
import { constant } from '@/services/words/constant'
import { getState } from '@/services/words/dates'
import { app, main } from '../../server'
import { webPage } from '../../web-page'
import { day, picture, world } from '../../world'
import { clubs } from '../community/clubs'
import { isFollowing } from '../community/people'
import { countersOf } from '../user/mine'
import { activities } from './activities'

const everybody = '97331001,97331002,97331003'

/**
 * Plain text with line breaks, sent as it is in remark; the organizer page turns the breaks into
 * <br>.
 */
const about = `在山野里住一晚，比在酒店住一周更能记住这个季节。

【行程】
第一天 14:00 集合签到，领队讲解营地规则；傍晚围炉，晚上一起认星座。
第二天 07:00 早餐，沿湖徒步约五公里，中午收营返程。

【请自备】
保暖衣物、个人洗漱用品、头灯。帐篷、炉具和热水由营地准备。

【温馨提示】
如遇大雨或大风，活动顺延，费用原路退回。请把所有垃圾带下山。`

/**
 * Indexed by getState, in the same order as the states in activities.ts.
 */
const status = [constant.activityStausForPending, constant.activityStausForStart, constant.activityStausForOver]

/** Some cost nothing, a few take only points, most take both or money. */
const payTypes = [constant.activityPayTypePoint, constant.activityPayTypeMix, constant.activityPayTypeMix, constant.activityPayTypeCash]
/**
 * True for ids 3, 11, 19 and so on. Such ids also leave 3 when divided by 4, so a free activity
 * has the cash payment type with its ticket prices set to 0.
 */
export const isFree = (id: string) => Number(id) % 8 === 3

/** An offline activity as a user sees it, with the points that he has */
export function offlineActivity(wanted: string, user?: User): OfflineActivity | null {
  // An online activity's id finds nothing here, because a city is required as well.
  const activity = activities.now.find(({ id, activityCity }) => id === wanted && activityCity)
  if (!activity)
    return null
  const { id, activityName, activityStartTime: start_time, activityEndTime: end_time, cover, activityCity: activity_city, activity_address, latitude, longitude, clubId } = activity
  // The club is sure to exist, since offline() took clubId from this same list.
  const { leader } = clubs.now.find(club => club.id === clubId)!
  // This is the id, which starts at 1, and not the zero-based place that offline() works with.
  const place = Number(id)
  // Places per session. There are two sessions, so a sold-out activity has buyNums of 40; the
  // others stay between 0 and 37.
  const maxLimit = 20
  // Numbers are derived from the id so that they stay the same between requests: id 25 has 25 * 37
  // % 900 + 60 = 85 views and was published six days ago. The sessions are made by replacing 09:00
  // and 17:30 in the times, so they depend on the hours that offline() writes. Without a user the
  // points are 0.
  return {
    id,
    activity_name: activityName,
    start_time,
    end_time,
    publish_time: day(-place % 20 - 1),
    view_count: place * 37 % 900 + 60,
    userId: leader.id,
    nickName: leader.nickName,
    icon: leader.icon,
    userType: leader.userType,
    certifyType: leader.certifyType,
    hasFocus: isFollowing(user, leader) ? constant.addFocus : constant.cancelFocus,
    smallFilePath: activity.thumbnail,
    activity_status: status[getState(start_time, end_time)!],
    activity_city,
    activity_address,
    latitude,
    longitude,
    remark: about,
    // Some are told on a page of their organizer.
    ...(place % 11 === 6 ? { contentType: constant.activityForH5, fileName: `${world.origin}/organizer?from=app&id=${id}#route` } : {}),
    fileList: [
      { attach_type: constant.activityAttchBanner, filePath: cover },
      ...['night', 'lake'].map(scene => ({ attach_type: constant.activityAttchDetail, filePath: picture('land', `${scene}-about${place % 7}`, 750, 500) })),
    ],
    ticketList: [{ ticketType: 97341001, price: 128, ticketDesc: '含一晚营位与两餐' }, { ticketType: 97341002, price: 68, ticketDesc: '身高 1.4 米以下' }, { ticketType: 97341003, price: 298, ticketDesc: '两大一小' }].map(({ price, ...ticket }) => ({ ...ticket, ticketPrice: isFree(id) ? 0 : price })),
    arrangeList: ['第一场', '第二场'].map((arrangeName, i) => ({ id: `${id}0${i + 1}`, arrangeName, startTimeA: i ? start_time.replace('09:00', '13:30') : start_time, endTimeA: i ? end_time : end_time.replace('17:30', '12:00'), maxLimit })),
    buyNums: place % 8 === 5 ? maxLimit * 2 : place * 7 % 38,
    signUpEnd: true,
    // Track days are for those who come with a vehicle of their own.
    ticket_buyers: activityName.includes('赛道') ? String(constant.carOwner) : everybody,
    myCanUsePoint: user ? countersOf(user).myCanUsePoint : 0,
    pay_type: payTypes[place % 4],
    point_amount: 100,
    cash_amount: 1,
    creditExchangeRate: 20,
    ticket_limit: 4,
  }
}

app.get('/organizer', (c) => {
  // No user is passed, so this page is the same for everyone. A missing id becomes '', which
  // matches no activity and leads to the second page.
  const activity = offlineActivity(c.req.query('id') ?? '')
  return c.html(activity ? webPage('活动行程', `<img src="${activity.smallFilePath}"><h1>${activity.activity_name}</h1><p>${about.replace(/\n/g, '<br>')}</p>`) : webPage('活动行程', '<h1>活动不存在</h1>'))
})

// An unknown id is answered with null and not with a refusal.
main.get('/activityInitiated/v1/activityEdit/{id}', ({ params, user }) => offlineActivity(params.id, user))
