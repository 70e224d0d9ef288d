/** Medals: the catalogue, who has earned and wears what, and who admires whom. */
import type { User } from '../../world'
import type { MedalRankRow, MedalRecord } from '@/services/api/medals'
import { groupBy, sortBy } from 'es-toolkit'
import { constant, same } from '@/services/words/constant'
import { isMobile } from '@/services/words/texts'
import { main, Refusal } from '../../server'
import { day, keep, picture, stamp, world } from '../../world'
import { marks } from '../community/contents'
import { checksOf, routes } from '../community/offroad'
import { fansOf, isFollowing, userOf } from '../community/people'
import { dealers } from '../dealers'

/**
 * Goes out as `publishStatus`. The catalogue itself keeps disabled medals too, 雪地先锋 among them.
 */
const ENABLED = 97261001
const DISABLED = 97261002
const yes = (is: boolean) => is ? constant.isTrue : constant.isFalse

/** `medalPicInvalid` is the same picture without its colour. */
function faces(sign: string, metal: number) {
  // The metal is both the end of the picture's name and the offset of the level: compass with 4
  // gives `compass-4` and 97671004. The ending 5 belongs to the colourless picture, so a metal of
  // 5 would make both pictures the same.
  return {
    medalPic: picture('medal', `${sign}-${metal}`, 400, 400),
    medalPicInvalid: picture('medal', `${sign}-5`, 400, 400),
    medalLevel: 97671000 + metal,
  }
}

/**
 * The shelf is a category and a smaller one with a slash between them. `catalogue` splits it
 * there, and `seen` takes it off before a record goes out.
 */
type Medal = MedalRecord & { shelf: string }

/** Those of routes, by the region where they are driven */
const regions: Record<string, string> = { 31: '华东', 33: '华东', 11: '华北', 13: '华北', 15: '大漠', 65: '大漠', 61: '西部高山', 51: '西部高山', 53: '西部高山' }

function ofRoutes(): Medal[] {
  // A route without a medal gives an empty list, which flatMap drops. `i` still counts such
  // routes, so the places 7 and 8 further down are places among all routes, not among medals.
  return routes.now.flatMap((route, i) => {
    const { medalId: id, medalName, medalPic, id: routeId, routeName, routePosition, routePic, difficultLevelMin, difficultLevelMax, city } = route
    if (!id)
      return []
    // The sign and the metal are read back from the picture's address: `medal/map-pin-1-400x`
    // gives `map-pin` and `1`, since the first group takes in all hyphens but the last fitting
    // one. A medal whose picture has no such name would make the destructuring throw, and the
    // catalogue with it.
    const [, sign, metal] = /medal\/(.*)-(\d)-400x/.exec(medalPic!)!
    // The first two digits of the city choose the shelf: 51 leads to 越野线路/西部高山, and a beginning
    // that `regions` lacks falls to 大漠.
    return {
      id,
      medalName: medalName!,
      ...faces(sign, Number(metal)),
      shelf: `越野线路/${regions[city.slice(0, 2)] ?? '大漠'}`,
      hasActivity: yes(Boolean(route.activityId)),
      medalDescription: `车轮压过${routeName}的人，才认得出这枚勋章上的山水。`,
      conditionNo: 'COND_ONE_ROUTE_LINE',
      conditionName: `在「${routeName}」完成打卡`,
      routeId,
      routeName,
      routeDescribe: `从${routePosition}出发，沿途有碎石、浅滩与连续起伏，请结伴前往。`,
      routePic,
      routeStatus: 97691002,
      difficultLevelMin,
      difficultLevelMax,
      publishStatus: ENABLED,
      // Of the hardest ones there is one to hold in the hand, and of two near Beijing.
      ...Number(difficultLevelMax) > 97771008 || [7, 8].includes(i) ? { isRealMedal: constant.isTrue, realMedalPic: picture('medal', `${sign}-${metal}`, 750, 560), dealerCodeList: 'SH001,HZ001&CD001' } : { isRealMedal: constant.isFalse },
    }
  })
}

/**
 * The place in this list makes the medal's id, counted from 601. `earned`, the medal the first
 * user wears and links in messages name these ids, so new deeds belong at the end; one put in
 * between would shift the ids after it.
 */
const deeds: [shelf: string, name: string, sign: string, metal: number, condition: string, more?: Partial<MedalRecord>][] = [
  ['成长足迹/出发', '初次远行', 'compass', 4, '完成第一次打卡', { link: '/pagesMine/homepage/index' }],
  ['成长足迹/出发', '百次打卡纪念勋章', 'map-pin', 1, '累计打卡 100 次', { link: '/pagesMine/homepage/index' }],
  ['成长足迹/出发', '星空守夜人', 'moon-stars', 2, '在海拔三千米以上露营一晚'],
  ['成长足迹/分享', '路书作者', 'notebook', 3, '发布 3 篇路书', { link: '/pagesIndex/road/new' }],
  ['成长足迹/分享', '镜头里的山', 'camera', 4, '发布 10 篇带图文章', { link: '/pagesCommunity/article/create' }],
  ['同行/伙伴', '热心领队', 'flag-pennant', 2, '带队完成 5 次活动', { link: '/pagesEvent/calendar/index', hasActivity: constant.isTrue }],
  ['同行/伙伴', '山货行家', 'campfire', 4, '在商城下第一单', { link: '/pages/mall/index' }],
  ['同行/待开启', '昆仑北坡', 'mountains', 1, '完成昆仑北坡线路', { conditionNo: 'COND_ONE_ROUTE_LINE', routeStatus: 97691001, link: '/pages/index/index' }],
  ['同行/待开启', '雪地先锋', 'snowflake', 3, '在 2024 年初雪当天打卡', { publishStatus: DISABLED }],
]

/**
 * What a deed has in `more` is spread last and wins over the defaults: 昆仑北坡 replaces COND_DEED in
 * this way. It has no `routeId`, though, so `sinceOf` still looks for it in `earned` as for the
 * other deeds.
 */
export const medals = keep((): Medal[] => [
  ...ofRoutes(),
  ...deeds.map(([shelf, medalName, sign, metal, conditionName, more], i): Medal => ({
    id: String(601 + i),
    medalName,
    ...faces(sign, metal),
    shelf,
    hasActivity: constant.isFalse,
    medalDescription: `${conditionName}，这枚勋章便属于你。`,
    conditionNo: 'COND_DEED',
    conditionName,
    publishStatus: ENABLED,
    isRealMedal: constant.isFalse,
    ...more,
  })),
])

/** What has been earned besides driving, by user and medal, and when */
const earned = keep(() => new Map(world.users.map(({ id }, who) => [id, new Map([0, 8, 2, 3, 5, 1].slice(0, [6, 3, 0, 2, 4][who % 5]).map((deed, i) => [String(601 + deed), day(-i * 37 - who % 9 - 4, '10:20:30')]))])))

/** Since when somebody has a medal */
function sinceOf(user: User, { id, routeId }: Medal) {
  // A route's medal dates from the first check on that route. The checks get one fixed hour, so
  // sorting the texts sorts the dates. Other medals come from `earned`, where a user who joined
  // later has no entry. Undefined means not earned, and `seen`, `medalsOf`, `ranked` and `owned`
  // all rely on that.
  return routeId
    ? checksOf(user.id).filter(({ route }) => route === routeId).map(({ date }) => `${date} 15:36:00`).sort()[0]
    : earned.now.get(user.id)?.get(id)
}

/**
 * By user id, the id of the medal that is worn. Putting on another replaces it, so nobody wears
 * two.
 */
const worn = keep(() => new Map<string, string>())

/**
 * Changes `worn` and the picture on the user together, because `isUse` is read from the one and
 * the user's own record shows the other. Without a medal it takes off what is worn. It does not
 * ask whether the medal was earned; the route for wearing goes through `owned` first.
 */
function wear(user: User, medal?: Medal) {
  worn.now.set(user.id, medal?.id ?? '')
  user.userMedal = medal?.medalPic ?? ''
}
// The first user has put one on already.
keep(() => wear(world.users[0], medals.now.find(({ id }) => id === '603')))

/** Whoever has asked for the medal itself, and who has it */
const applied = keep(() => new Set<string>())
/**
 * The key is the user's id, a space and the medal's id, as in `applied`. `seen` looks into both
 * with the same key, so its form has to change everywhere at once.
 */
const fetched = keep(() => new Map([[`${world.users[0].id} 509`, day(-2, '14:05:00')]]))

/**
 * Turns a medal of the catalogue into what one user gets to see of it. The medal in the catalogue
 * stays untouched, since the result is a new object.
 */
function seen({ shelf, ...medal }: Medal, user: User): MedalRecord {
  // `sinceOf` takes a whole `Medal`, so the shelf is put back for the call only.
  const achieveTime = sinceOf(user, { shelf, ...medal })
  const key = `${user.id} ${medal.id}`
  const redemptionTime = fetched.now.get(key)
  // `earnCount` asks `sinceOf` about every user, for each medal shown, so a long list costs medals
  // times users.
  return {
    ...medal,
    isEarned: yes(Boolean(achieveTime)),
    achieveTime,
    earnCount: world.users.filter(other => sinceOf(other, { shelf, ...medal })).length,
    isUse: yes(worn.now.get(user.id) === medal.id),
    isCollect: yes(marks.now.collect.some(mark => mark.user === user.id && same(mark.type, constant.medal) && mark.id === medal.id)),
    isApplyRealMedal: yes(applied.now.has(key)),
    ...redemptionTime ? { redemptionStatus: 40661001, redemptionTime, redemptionDealerName: dealers[0].dealerShortname } : { redemptionStatus: 40661002 },
  }
}

/** What a user has earned, the latest first */
export const medalsOf = (user: User) => sortBy(medals.now.filter(medal => sinceOf(user, medal)).map(medal => seen(medal, user)), [({ achieveTime }) => -Date.parse(achieveTime!)])

/**
 * Refuses an unknown id, so that callers can use the result without a test of their own.
 * `personOf` does the same for users.
 */
function medalOf(id: string) {
  const medal = medals.now.find(medal => medal.id === id)
  if (!medal)
    throw new Refusal(500, '勋章不存在')
  return medal
}

function personOf(id: string) {
  const user = userOf(id)
  if (!user)
    throw new Refusal(500, '用户不存在')
  return user
}

// ---- Who admires whom ----

interface Admiration { who: User, whom: User, time: string }

/**
 * For the first user the remainder of i * 7 by 11 has to be 0, which leaves the users at 11, 22
 * and 33, if there are that many. The `i` in `map` counts only those who passed the filter, so
 * their times lie 1, 7 and 13 days back, the latest first.
 */
const admirations = keep(() => world.users.flatMap((whom, place) => world.users
  .filter((who, i) => who !== whom && (i * 7 + place) % 11 < (place % 4) + 1 && i < 40)
  .map((who, i): Admiration => ({ who, whom, time: day(-i * 6 - 1, `${10 + i % 9}:12:0${i % 9}`) }))))

const admirersOf = (whom: User) => admirations.now.filter(admiration => admiration.whom === whom)

main.get('/userMedal2C/v1/userAdmire', ({ me, query }) => {
  const whom = personOf(query.admiredUserId)
  // Users are compared as objects here, not by their ids, as they are in `admirersOf` and
  // `is_admired`.
  if (whom === me)
    throw new Refusal(500, '不能膜拜自己')
  const others = admirations.now.filter(admiration => admiration.who !== me || admiration.whom !== whom)
  // One route both gives and takes back. If the filter has dropped something, the admiration was
  // there and is now gone; if the length is the same, a new one goes in front, which keeps each
  // user's admirers in order of time.
  admirations.now = others.length < admirations.now.length ? others : [{ who: me, whom, time: stamp() }, ...others]
})

main.get('/userMedal2C/v1/queryAdmireUserByUserId', ({ query }) => admirersOf(personOf(query.userId)).map(({ who: { icon, nickName }, time: admireTime }) => ({ icon, nickName, admireTime })))

// ---- Rankings ----

/** The users who have earned something in a time, the best ones first */
function ranked(reader: User, { startTime = '', endTime = '9999' }: Record<string, string>, among: (user: User) => boolean = () => true): MedalRankRow[] {
  // Times are compared as text, so the defaults let everything through: any year sorts before
  // 9999. An `endTime` that is a bare date sorts before the hours of that same day. Without a
  // time, as for a medal not earned, the answer is no.
  const during = (time?: string) => Boolean(time) && time! >= startTime && time! <= endTime
  const rows = world.users.filter(among).map((user): MedalRankRow => ({
    user_id: user.id,
    rnk: 0,
    avatar: user.icon,
    nick_name: user.nickName,
    total_medal: medals.now.filter(medal => during(sinceOf(user, medal))).length,
    total_check: checksOf(user.id).filter(({ date }) => during(`${date} 15:36:00`)).length,
    admire_count: admirersOf(user).length,
    is_admired: yes(admirersOf(user).some(({ who }) => who === reader)),
  }))
  // Whoever earned no medal in the time is dropped before the places are given. Checks decide
  // between equals: 3 medals with 9 checks stand above 3 medals with 2. Equal on both, two users
  // still get different places.
  return sortBy(rows.filter(({ total_medal }) => total_medal), [row => -Number(row.total_medal), row => -Number(row.total_check)]).map((row, i) => ({ ...row, rnk: i + 1 }))
}

/**
 * A list of one row, or an empty one if the user earned nothing in the time.
 */
const ownRow = (rows: MedalRankRow[], me: User) => rows.filter(({ user_id }) => user_id === me.id)

main.get('/userMedal2C/v1/queryMedalRankByFriend', ({ me, query }) => {
  const friends = fansOf(me).filter(fan => isFollowing(me, fan))
  // The user is let in by name, not being among his own friends. Four digits of the city are
  // compared, so 310100 finds all that begin with 3101; without a city everybody fits. `String`
  // lets users without a city be compared too.
  const rows = ranked(me, query, user => (user === me || friends.includes(user)) && String(user.city).startsWith(query.city?.slice(0, 4) ?? ''))
  return { MedalRankByFriend: rows, MyRank: ownRow(rows, me) }
})
main.get('/userMedal2C/v1/queryMedalRankByCountry', ({ me, query }) => {
  const rows = ranked(me, query)
  // The own row is sought in the full list, so a user in place 73 still learns it although only 50
  // rows go out.
  return { MedalRankByCountry: rows.slice(0, 50), MyRank: ownRow(rows, me) }
})
main.get('/userMedal2C/v1/queryMedalRankByCity', ({ me, query }) => {
  // Unlike the ranking among friends, this one needs a city in the query.
  const rows = ranked(me, query, user => String(user.city).startsWith(query.city.slice(0, 4)))
  return { MedalRankByCity: rows, MyRank: ownRow(rows, me) }
})

// ---- One user's medals ----

/** Nothing stands on the last shelves yet. */
const empty = [{ bigCategory: { id: 'limited', bigName: '年度限定', smallCategorys: [{ id: 'spring', smallName: '春', medalList: [] }, { id: 'autumn', smallName: '秋', medalList: [] }] } }]

/**
 * Groups twice, by the part of the shelf before the slash and then by the part after it: 成长足迹/出发
 * stands in 成长足迹 under 出发, with the id 成长足迹出发. Groups keep the order in which the medals first
 * name them, so routes come before deeds. Medals not yet earned are here as well.
 */
function catalogue(user: User) {
  const categories = Object.entries(groupBy(medals.now, ({ shelf }) => shelf.split('/')[0]))
  return [...categories.map(([bigName, all]) => ({ bigCategory: {
    id: bigName,
    bigName,
    smallCategorys: Object.entries(groupBy(all, ({ shelf }) => shelf.split('/')[1])).map(([smallName, list]) => ({ id: `${bigName}${smallName}`, smallName, medalList: list.map(medal => seen(medal, user)) })),
  } })), ...empty]
}

main.get('/userMedal2C/v1/queryMyMedalPage', ({ query }) => {
  const user = personOf(query.userId)
  const admirers = admirersOf(user)
  // All of this is about the user in the query, who need not be the one asking. The rank is taken
  // among all users and over all time, and is 0 for somebody without a medal.
  return {
    MyMedalList: medalsOf(user),
    MedalByCategoryList: catalogue(user),
    MyMedalRank: ownRow(ranked(user, {}), user)[0]?.rnk ?? 0,
    MyCollectMedalCount: medals.now.filter(medal => same(seen(medal, user).isCollect, constant.isTrue)).length,
    AdmiredCount: admirers.length,
    LastMonthAdmiredCount: admirers.filter(({ time }) => time > day(-30)).length,
    userInfo: { icon: user.icon, nickName: user.nickName },
  }
})
main.get('/userMedal2C/v1/queryMedalDetail', ({ query }) => seen(medalOf(query.medalId), personOf(query.userId)))

/**
 * The medal has to exist and then to be earned by this user; wearing it and applying for it both
 * start here.
 */
function owned(id: string, user: User) {
  const medal = medalOf(id)
  if (!sinceOf(user, medal))
    throw new Refusal(500, '您还未获得该勋章')
  return medal
}

main.get('/userMedal2C/v1/useMedal', ({ me, query }) => wear(me, owned(query.medalId, me)))
main.get('/userMedal2C/v1/unUseMedal', ({ me, query }) => {
  // Only the medal that is worn can be taken off: with 604 on, a request for 603 changes nothing.
  if (worn.now.get(me.id) === query.medalId)
    wear(me)
})

main.get('/userMedal2C/v1/applyRealMedal', ({ me, query: { medalId, applyName, applyMobile, dealerCode } }) => {
  const { id } = owned(medalId, me)
  // The dealer's code has to be one from the list of dealers, not just any text.
  if (!applyName || !isMobile(applyMobile) || !dealers.some(dealer => dealer.dealerCode === dealerCode))
    throw new Refusal(500, '请完善申请信息')
  if (applied.now.has(`${me.id} ${id}`))
    throw new Refusal(500, '您已申请过该勋章')
  // Written down only after every check, so a refused application can be sent again. From here on
  // `seen` shows `isApplyRealMedal` as true.
  applied.now.add(`${me.id} ${id}`)
})
