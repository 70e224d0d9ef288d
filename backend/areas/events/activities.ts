/** What people do together: offline in a city, led by a club, and online in the app. */
import type { Club } from '../community/clubs'
import type { ActivityFilter, ActivityRecord } from '@/services/api/activities'
import dayjs from 'dayjs'
import { constant } from '@/services/words/constant'
import { getState } from '@/services/words/dates'
import { main, pageOf } from '../../server'
import { day, keep, picture, stamp } from '../../world'
import { clubs } from '../community/clubs'

/**
 * The presence of activityCity is what tells the two kinds apart: offline() sets it, online()
 * leaves it out, and the routes below filter on it.
 */
export interface Activity extends ActivityRecord {
  id: string
  activityName: string
  activityType: number
  activityStartTime: string
  activityEndTime: string
  cover: string
  /** The next four are of offline ones. */
  activityCity?: string
  activity_address?: string
  latitude?: number
  longitude?: number
  clubId?: string
}

type Spot = [name: string, latitude: number, longitude: number, scene: string]

/**
 * Keys are city codes, and a spot is referred to by its position in the city's list, so known and
 * planned depend on that order. Object.entries walks such integer keys in ascending order, 1101
 * first, whatever order they are written in.
 */
const spots: Record<string, Spot[]> = {
  3101: [['淀山湖', 31.1089, 120.9463, 'lake'], ['佘山', 31.0956, 121.1936, 'forest'], ['滴水湖', 30.9028, 121.9294, 'sea'], ['崇明东滩', 31.5216, 121.9437, 'meadow'], ['顾村公园', 31.3458, 121.3742, 'dusk'], ['金山城市沙滩', 30.7147, 121.3467, 'sea']],
  5101: [['龙泉山', 30.5561, 104.3019, 'forest'], ['青城后山', 30.9281, 103.4881, 'snow']],
  3301: [['千岛湖', 29.5462, 118.9087, 'night'], ['径山', 30.3842, 119.7986, 'forest']],
  1101: [['野鸭湖', 40.4167, 115.8333, 'lake'], ['灵山', 40.0356, 115.4856, 'meadow']],
  4403: [['大鹏半岛', 22.5469, 114.5831, 'sea']],
  6101: [['沣峪', 34.0397, 108.8228, 'forest']],
  5301: [['滇池', 24.8544, 102.6583, 'dusk']],
  6501: [['南山牧场', 43.4667, 87.1833, 'snow']],
  4201: [['木兰草原', 31.1086, 114.3847, 'meadow']],
}

/**
 * Runs parallel to beginnings: theme i starts beginnings[i] days from today, so both lists need
 * the same length.
 */
const themes = ['星空露营', '越野新手日', '日出摄影团', '亲子采摘与野餐', '冬季驾驶课', '篝火音乐夜']

/** Days from today until they begin: over, under way and to come. */
const beginnings = [9, -1, 24, -16, 3, -45]

/** Announced long before, for the calendar */
const planned = ['迎春越野学校', '湖畔踏青自驾', '五一环湖大会', '夏夜露天电影', '亲子溯溪营', '盛夏海边日出', '中秋赏月营地', '秋日千里自驾']

/** What messages, articles and the vehicle tab speak of. */
const known: [name: string, city: string, spot: number, start: number][] = [['星空露营 · 千岛湖', '3301', 0, 6], ['环湖越野赛道日', '3101', 0, 12], ['城市试驾周', '3101', 2, -2]]

/**
 * Here place is the zero-based position in the whole list, and the id is one higher. It also
 * varies the club, the cover's height and the length: place 0 ends one day after it starts, place
 * 2 three days after.
 */
function offline(name: string, city: string, spot: number, start: number, place: number): Activity {
  const [address, latitude, longitude, scene] = spots[city][spot]
  const near = clubs.now.filter(club => club.city === city)
  // Clubs of the city take turns by position. A city without a club would make near.length 0 and
  // the index NaN, and reading the leader would then throw, so every city in spots needs at least
  // one club.
  const club: Club = near[place % near.length]
  const { nickName, icon, userType, certifyType } = club.leader
  // Covers differ in height, as people's pictures do.
  const cover = picture('land', `${scene}-activity${place}`, 640, [480, 760, 640, 420][place % 4])
  return {
    id: String(place + 1),
    activityName: name,
    activityType: constant.offlineActivity,
    activityStartTime: day(start, '09:00:00'),
    activityEndTime: day(start + 1 + place % 3, '17:30:00'),
    cover,
    thumbnail: picture('land', `${scene}-activity${place}`, 320, 240),
    activityCity: city,
    activity_address: address,
    latitude,
    longitude,
    clubId: club.id,
    nickName,
    icon,
    userType: userType as number,
    certifyType: certifyType as number,
  }
}

/**
 * Order matters, because online() derives the id from the position. The second entry becomes 1002,
 * and the last two, after nine written entries and sixteen weekly ones, become 1026 and 1027;
 * lotteries.ts looks its lotteries up by these three ids. New entries therefore belong at the end.
 */
const onlineTexts: [name: string, start: number, days: number, scene: string][] = [
  ['越野补给礼包', -10, 30, 'desert'],
  ['秋日抽奖 & 探享礼', -10, 30, 'forest'],
  ['晒出你的路', -10, 30, 'sea'],
  ['年度路书评选：投出你心里的第一名', -3, 14, 'meadow'],
  ['冬季车检知识问答', 2, 10, 'snow'],
  ['我和我的第一顶帐篷：故事征集', 5, 30, 'night'],
  ['后备厢改造大赛', -40, 21, 'forest'],
  ['国庆千里打卡', -92, 8, 'dusk'],
  ['给旧轮胎写一封信', -60, 15, 'desert'],
  ...Array.from({ length: 16 }, (_, i): [string, number, number, string] => [`每周路书接龙 · 第${16 - i}期`, -7 * i - 20, 7, ['lake', 'dusk', 'meadow', 'snow'][i % 4]]),
  ['山野大转盘', -4, 30, 'snow'],
  ['补给站的盲盒', -3, 30, 'night'],
]

/**
 * Ids start at 1001, well above the 113 offline ones, so the two kinds can't collide.
 */
function online([activityName, start, days, scene]: typeof onlineTexts[number], place: number): Activity {
  const cover = picture('land', `${scene}-online${place}`, 640, 480)
  return { id: String(1001 + place), activityName, activityType: constant.onlineActivity, activityStartTime: day(start), activityEndTime: day(start + days, '22:00:00'), cover, thumbnail: picture('land', `${scene}-online${place}`, 320, 240), nickName: 'Quro官方', certifyType: 97601007 }
}

export const activities = keep(() => {
  // Crosses each spot with the six themes. The spot's position and the city code shift the start
  // so that they don't all coincide: the first theme at 佘山 (at = 1, city 3101) begins in 9 + 2 + 1
  // = 12 days.
  const others = Object.entries(spots).flatMap(([city, places]) => places.flatMap(([spot], at) => themes.map((theme, i) => ({ name: `${spot}${theme}`, city, at, start: beginnings[i] + at * 2 + Number(city) % 5 }))))
  // Ids follow this order: known ones get 1 to 3, the 17 spots with six themes 4 to 105, planned
  // ones 106 to 113. Adding a spot or theme moves the ids after it, and with them whatever is
  // computed from an id, such as price and payment type. Planned starts are 29 days apart, from
  // day 40 to day 243.
  return [
    ...[...known.map(([name, city, at, start]) => ({ name, city, at, start })), ...others, ...planned.map((name, i) => ({ name, city: '3101', at: i % 6, start: 40 + i * 29 }))].map(({ name, city, at, start }, place) => offline(name, city, at, start, place)),
    ...onlineTexts.map(online),
  ]
})

/**
 * Times are compared as text, which works as long as day and stamp write the same format with the
 * largest unit first.
 */
export const isOver = ({ activityEndTime }: Activity) => activityEndTime < stamp()

const byStart = (a: Activity, b: Activity) => a.activityStartTime.localeCompare(b.activityStartTime)

/** Those that begin in these days, in a city or in the whole country, the next one first */
function found({ city, localCity = city, startTime, endTime }: ActivityFilter) {
  // Online activities have no city, so asking for one drops them. A bare end date is extended to
  // the last second of that day, and a bare start date already sorts before any time on it.
  // Because filter returns a new array, sorting it leaves the stored list alone.
  return activities.now.filter(activity => (!localCity || activity.activityCity === localCity)
    && (!startTime || activity.activityStartTime >= startTime)
    && (!endTime || activity.activityStartTime <= `${endTime} 23:59:59`)).sort(byStart)
}

// Activities under way still count here, since the test looks at their end and not their start.
main.post('/naToC/queryOfflineActivityList', ({ body }) => pageOf(found(body.param).filter(activity => activity.activityCity && !isOver(activity)), body))
// Reversed, so the one that started last comes first.
main.post('/naToC/queryPastActivity', ({ body }) => pageOf(found(body.param).filter(activity => activity.activityCity && isOver(activity)).reverse(), body))

/**
 * Indexed by what getState returns, so the order must stay: not begun, running, over.
 */
const states = ['soon', 'now', 'end']
const stateOf = ({ activityStartTime, activityEndTime }: Activity) => states[getState(activityStartTime, activityEndTime)!]

/** What runs comes first. Pages are counted from 0. */
main.post('/naToC/searchActivity2CList', ({ body: { param, numb, size } }) => {
  const online = found({ startTime: param.startTime, endTime: param.endTime }).filter(activity => !activity.activityCity && (!param.queryType || stateOf(activity) === param.queryType))
  // Picks the groups one after another, each keeping the order by start from found. One is added
  // to the page number because pageOf is asked for the first page as 1.
  return pageOf(['now', 'soon', 'end'].flatMap(state => online.filter(activity => stateOf(activity) === state)), { numb: numb + 1, size })
})

// ---- The calendar ----

const shownIn = (city: string) => found({}).filter(({ activityCity }) => !city || !activityCity || activityCity === city)

// The list is already sorted by start and a Set keeps insertion order, so months come out
// ascending without another sort. Online activities appear whatever city is chosen.
main.get('/naToC/searchCalendarList', ({ query }) => [...new Set(shownIn(query.city).map(({ activityStartTime }) => activityStartTime.slice(0, 7)))])

/** The days of a month's week, from Monday to Sunday */
function weekOf({ activityStartTime }: Activity): string {
  const day = dayjs(activityStartTime)
  // dayjs counts Sunday as 0, so (day + 6) % 7 is the number of days since Monday. A week is cut
  // at the month's edges: if the 1st is a Wednesday, 1 - 2 = -1 is raised to 1.
  const first = Math.max(1, day.date() - (day.day() + 6) % 7)
  // In the same example (7 - 3) % 7 = 4 days remain, so the label runs from 1日 to 5日. On a Sunday
  // the remainder is 0 and the week ends that day.
  const last = Math.min(day.daysInMonth(), day.date() + (7 - day.day()) % 7)
  return `${day.month() + 1}月${first}日 - ${last}日`
}

main.get('/naToC/searchActivityCalendarList', ({ query }) => {
  const months: Record<string, Record<string, Activity[]>> = {}
  for (const activity of shownIn(query.city)) {
    const month = activity.activityStartTime.slice(0, 7)
    // Takes several months separated by commas. A month without activities gets no key in the
    // answer.
    if (query.yearMonth.split(',').includes(month))
      ((months[month] ??= {})[weekOf(activity)] ??= []).push(activity)
  }
  return months
})
