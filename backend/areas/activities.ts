/** What people do together: offline in a city, led by a club, and online in the app. */
import type { Club } from './clubs'
import type { ActivityRecord } from '@/services/api/activities'
import { constant } from '@/services/words/constant'
import { main, pageOf } from '../server'
import { day, keep, picture } from '../world'
import { clubs } from './clubs'

/**
 * An offline activity carries city, address, coordinates and club, while one made by online has
 * none of these. The list route tells the two apart by activityCity, so an online one given a city
 * would turn up among the offline ones.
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
  /**
   * The address is the bare name of the spot, as written in spots.
   */
  activity_address?: string
  latitude?: number
  longitude?: number
  clubId?: string
}

/**
 * The scene is part of the picture name that offline puts together; it isn't sent as a field of
 * its own.
 */
type Spot = [name: string, latitude: number, longitude: number, scene: string]

/**
 * Keyed by the city code that clubs use too. The rows of known point into these lists by position,
 * so putting a spot in front of 淀山湖 or 千岛湖 would move those activities elsewhere. Keys that look
 * like integers are walked in ascending order whatever order they are written in, so 1101 comes
 * first when ids are given out.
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
 * Runs parallel to beginnings: theme i starts from beginnings[i], so both need the same length.
 */
const themes = ['星空露营', '越野新手日', '日出摄影团', '亲子采摘与野餐', '冬季驾驶课', '篝火音乐夜']

/** Days from today until they begin: over, under way and to come. */
const beginnings = [9, -1, 24, -16, 3, -45]

/** What messages, articles and the vehicle tab speak of. */
const known: [name: string, city: string, spot: number, start: number][] = [['星空露营 · 千岛湖', '3301', 0, 6], ['环湖越野赛道日', '3101', 0, 12], ['城市试驾周', '3101', 2, -2]]

/**
 * Builds one activity at a spot and hands it to a club of the same city, taking turns by place.
 * Every city in spots needs at least one club: with none, near is empty, club is undefined and
 * reading its leader throws.
 */
function offline(name: string, city: string, spot: number, start: number, place: number): Activity {
  const [address, latitude, longitude, scene] = spots[city][spot]
  const near = clubs.now.filter(club => club.city === city)
  const club: Club = near[place % near.length]
  const { nickName, icon, userType, certifyType } = club.leader
  // Covers differ in height, as people's pictures do.
  const cover = picture('land', `${scene}-activity${place}`, 640, [480, 760, 640, 420][place % 4])
  // The id is the place plus one, and the length goes by place too: place 4 ends two days after
  // the day after its start, at 17:30, since 4 % 3 is 1, which makes start + 2.
  return {
    id: String(place + 1),
    activityName: name,
    activityType: constant.offlineActivity,
    activityStartTime: day(start, '09:00:00'),
    activityEndTime: day(start + 1 + place % 3, '17:30:00'),
    cover,
    thumbnail: cover,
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
 * The position decides the id, 1001 for the first, and activity-links.ts looks up its texts by
 * these ids. New rows therefore belong at the end.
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
]

/**
 * Ids begin at 1001 to stay clear of the offline ones, which run from 1 to 105: three known ones,
 * and 17 spots with six themes each.
 */
function online([activityName, start, days, scene]: typeof onlineTexts[number], place: number): Activity {
  const cover = picture('land', `${scene}-online${place}`, 640, 480)
  return { id: String(1001 + place), activityName, activityType: constant.onlineActivity, activityStartTime: day(start), activityEndTime: day(start + days, '22:00:00'), cover, thumbnail: cover, nickName: 'Quro官方', certifyType: 97601007 }
}

/**
 * The known ones go first so that they keep the ids 1 to 3 however many spots are added.
 */
export const activities = keep(() => {
  // The start moves by two days per spot within a city and by the city code modulo 5, so that not
  // everything begins on the same day. For 佘山, at 1 in 3101, with the second theme that is -1 + 2
  // + 1, two days from today.
  const others = Object.entries(spots).flatMap(([city, places]) => places.flatMap(([spot], at) => themes.map((theme, i) => ({ name: `${spot}${theme}`, city, at, start: beginnings[i] + at * 2 + Number(city) % 5 }))))
  return [
    ...[...known.map(([name, city, at, start]) => ({ name, city, at, start })), ...others].map(({ name, city, at, start }, place) => offline(name, city, at, start, place)),
    ...onlineTexts.map(online),
  ]
})

/**
 * Compares text with text, which is right only while both sides come from day in the same layout,
 * with the time at the end.
 */
const isOver = ({ activityEndTime }: Activity) => activityEndTime < day(0, new Date().toTimeString().slice(0, 8))

/** What runs or is to come in a city, or in the whole country, the next one first. */
main.post('/naToC/queryOfflineActivityList', ({ body }) => {
  // localCity falls back to city only when it is left out. Sent as an empty string it stays empty
  // and opens the search to the whole country.
  const { city, localCity = city, startTime, endTime } = body.param
  // Both bounds look at the start alone, and the end date counts to its last second.
  const found = activities.now.filter(activity => activity.activityCity && !isOver(activity)
    && (!localCity || activity.activityCity === localCity)
    && (!startTime || activity.activityStartTime >= startTime)
    && (!endTime || activity.activityStartTime <= `${endTime} 23:59:59`))
  // The sort works in place, but on the new array that filter made, so the kept list stays in its
  // order.
  return pageOf(found.sort((a, b) => a.activityStartTime.localeCompare(b.activityStartTime)), body)
})
