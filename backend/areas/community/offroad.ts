/** Off-road routes, where their drivers meet and check in, and the medals and activities that belong to them. */
import type { User } from '../../world'
import type { OffroadRouteRecord, RouteCheckResult } from '@/services/api/offroad'
import { getDistance } from '@/services/places/distance'
import { constant, same } from '@/services/words/constant'
import { app, main, pageOf, Refusal } from '../../server'
import { webPage } from '../../web-page'
import { day, keep, picture, world } from '../../world'
import { activities, isOver } from '../events/activities'

/** `levels`: the easiest and the hardest part, of ten */
type Route = [name: string, place: string, city: string, latitude: number, longitude: number, scene: string, grade: number, levels: [number, number], medal?: string]

/**
 * The order of the rows matters: a row's place decides its id, medal id, picture names, count of
 * checks, range and guide address. A row put in between would shift these for the rows after it,
 * so new ones belong at the end. The starting count falls by 97 a row and stays above zero for 30
 * rows.
 */
const texts: Route[] = [
  ['佘山林道环线', '上海市松江区佘山镇', '3101', 31.0956, 121.1936, 'forest', 3, [1, 3], '城市野路入门'],
  ['崇明东滩芦苇荡', '上海市崇明区陈家镇', '3101', 31.5216, 121.9437, 'meadow', 2, [1, 2]],
  ['滴水湖外滩涂', '上海市浦东新区南汇新城镇', '3101', 30.8828, 121.9694, 'sea', 3, [2, 4]],
  ['莫干山竹海碎石路', '湖州市德清县莫干山镇', '3305', 30.6097, 119.8711, 'forest', 4, [3, 5], '竹海穿行者'],
  ['安吉石浪与溪谷', '湖州市安吉县山川乡', '3305', 30.4283, 119.6381, 'lake', 4, [4, 6]],
  ['千岛湖西北岸旧林道', '杭州市淳安县界首乡', '3301', 29.5462, 118.9087, 'night', 3, [2, 5]],
  ['天目山北麓防火道', '杭州市临安区天目山镇', '3301', 30.3425, 119.4364, 'forest', 4, [4, 7]],
  ['老掌沟', '张家口市赤城县', '1307', 41.2819, 115.9272, 'forest', 5, [4, 7], '沟里走出来的人'],
  ['灵山古道', '北京市门头沟区清水镇', '1101', 40.0356, 115.4856, 'meadow', 4, [5, 7], '京西之巅'],
  ['永定河谷砂石段', '北京市门头沟区王平镇', '1101', 39.9856, 115.9894, 'lake', 3, [2, 4]],
  ['玉龙沙湖', '赤峰市翁牛特旗', '1504', 43.0011, 119.1453, 'desert', 4, [4, 7]],
  ['库布齐沙漠穿越', '鄂尔多斯市杭锦旗', '1506', 40.2844, 108.7072, 'desert', 5, [6, 8], '沙海行舟'],
  ['腾格里五湖', '阿拉善左旗腾格里额里斯镇', '1529', 38.5706, 104.9519, 'desert', 5, [7, 9], '五湖见证者'],
  ['巴丹吉林必鲁图峰环线：从沙漠珠峰脚下出发，经过七片海子再回到原点', '阿拉善右旗雅布赖镇巴丹吉林沙漠旅游区东侧越野营地', '1529', 39.7439, 102.3967, 'desert', 5, [8, 10], '站在沙漠珠峰上看过日落的人'],
  ['敦煌雅丹硬戈壁', '敦煌市雅丹国家地质公园外侧', '6209', 40.5255, 93.0877, 'desert', 4, [3, 6]],
  ['秦岭光头山', '西安市长安区喂子坪', '6101', 33.8567, 108.7744, 'snow', 4, [4, 6], '秦岭之上'],
  ['太平峪河滩', '西安市鄠邑区太平峪', '6101', 33.9567, 108.6236, 'forest', 3, [3, 5]],
  ['巴朗山老路', '阿坝州小金县', '5132', 30.9111, 102.8964, 'snow', 4, [3, 6], '云上老路'],
  ['龙泉山机耕道', '成都市龙泉驿区', '5101', 30.5561, 104.3019, 'forest', 2, [1, 3]],
  ['雅拉雪山下的草坡', '甘孜州道孚县八美镇', '5133', 30.4881, 101.4911, 'meadow', 5, [4, 7], '雅拉守望者'],
  ['丙察察', '怒江州贡山县丙中洛镇', '5333', 28.0231, 98.6261, 'forest', 5, [6, 9], '丙察察通关'],
  ['轿子雪山林线', '昆明市禄劝县', '5301', 26.0864, 102.8486, 'snow', 4, [4, 6]],
  ['天山北坡牧道', '乌鲁木齐县南山', '6501', 43.4667, 87.1833, 'snow', 4, [3, 6], '牧道来客'],
  ['塔克拉玛干 N39 起点段', '麦盖提县刀郎乡', '6531', 38.9039, 77.6469, 'desert', 5, [8, 10], '死亡之海幸存者'],
  ['大鹏半岛防火道', '深圳市大鹏新区', '4403', 22.5469, 114.5831, 'sea', 3, [2, 4]],
  ['木兰草原环线', '武汉市黄陂区', '4201', 31.1086, 114.3847, 'meadow', 2, [1, 3]],
]

/**
 * Joined with the metal into the name of a medal's picture, so a scene used by a route with a
 * medal needs an entry here.
 */
const signs: Record<string, string> = { forest: 'tree-evergreen', meadow: 'plant', sea: 'waves', lake: 'drop', desert: 'sun-horizon', snow: 'mountains', night: 'moon-stars' }
/** Of diamond is what the hardest routes give, of bronze the easiest ones'. */
const metalOf = (most: number) => most > 8 ? 1 : most > 6 ? 2 : most > 4 ? 3 : 4

/**
 * The city code stays beside the record because both the search filter and the choice of an
 * activity compare it.
 */
export interface RouteOfCity extends OffroadRouteRecord { city: string }

/** Some are driven together, in an off-road activity of the city: best in one at the same place. */
function together(city: string, routeName: string) {
  // Only activities of this very city code count, with 越野 in their name and not yet over.
  const next = activities.now.filter(activity => activity.activityCity === city && activity.activityName.includes('越野') && !isOver(activity))
  // An activity whose address begins the route's name wins; otherwise the first of the city is
  // taken, and with none at all the result is undefined. An activity without an address doesn't
  // match by name but can still be that first one.
  return (next.find(({ activity_address }) => routeName.startsWith(activity_address!)) ?? next[0])?.id
}

/**
 * The first row, with levels 1 to 3, becomes id 1750000000000000601 and medal 501 in metal 4,
 * levels 97771001 to 97771003, 2860 checks and a range of 500, without a guide, since 3 is not
 * above 4. The row at index 13, with levels 8 to 10, gets medal 514 in metal 1, 2860 - 13 * 97 =
 * 1599 checks, a range of 1000 and the guide /route-guide/13.
 */
export const routes = keep(() => texts.map(([routeName, routePosition, city, latitude, longitude, scene, markGrade, [least, most], medalName], i): RouteOfCity => ({
  // Longer than a number can hold, like the real ones.
  id: `17500000000000006${String(i + 1).padStart(2, '0')}`,
  routeName,
  routePosition,
  city,
  routePic: picture('land', `${scene}-line${i}`, 750, 640),
  smallFilePath: picture('land', `${scene}-line${i}`, 200, 200),
  ...medalName ? { medalId: String(501 + i), medalName, medalPic: picture('medal', `${signs[scene]}-${metalOf(most)}`, 400, 400) } : {},
  markGrade,
  difficultLevelMin: 97771000 + least,
  difficultLevelMax: 97771000 + most,
  checkCount: 2_860 - i * 97,
  activityId: i % 3 ? undefined : together(city, routeName),
  assembleCheckLatitude: String(latitude),
  assembleCheckLongitude: String(longitude),
  assembleCheckRange: i % 4 ? 1000 : 500,
  // The longer ones have a guide.
  ...most > 4 ? { displayType: constant.routeWithPage, linkUrl: `${world.origin}/route-guide/${i}` } : {},
})))

/** Routes by their distance from a place, where one is given. */
function near({ longitude, latitude }: { longitude?: unknown, latitude?: unknown }) {
  // Longitude goes before latitude in both pairs, the reverse of their order in the table.
  const distance = (route: RouteOfCity) => getDistance(Number(longitude), Number(latitude), route.assembleCheckLongitude!, route.assembleCheckLatitude!)
  // Sorts a copy, because the guide pages find a route by its index in the kept list; sorting that
  // list in place would make their addresses lead to other routes. Unless both coordinates are
  // given, the order of the table stays.
  return longitude && latitude ? [...routes.now].sort((a, b) => distance(a) - distance(b)) : routes.now
}

/** Who has checked in where, and on which day */
const checks = keep(() => world.users.slice(0, 12).flatMap(({ id: user }, who) =>
  routes.now.filter((_, i) => (i + who) % 7 < 2).map(({ id: route }, i) => ({ route, user, date: day(-9 * i - 3).slice(0, 10) }))))

/**
 * Adds the kept checks to the route's starting count in a copy, so the kept route never grows by
 * being read. Without a reader the id compared is undefined, which no check has, and myCheckCount
 * is 0.
 */
function seenBy(reader: User | undefined, route: RouteOfCity): OffroadRouteRecord {
  const here = checks.now.filter(({ route: id }) => id === route.id)
  return { ...route, checkCount: route.checkCount! + here.length, myCheckCount: here.filter(({ user }) => user === reader?.id).length }
}

main.post('/userRoute2C/v1/queryRouteByCondition', ({ body, user }) => {
  // An absent condition becomes the empty text, which every name includes, so it filters nothing;
  // an absent city does the same.
  const { condition = '', city } = body.param
  // Sorting and filtering come before paging, so the total counts the matches and page one holds
  // the nearest. Name and place are searched as one text: 松江 finds the first route by its place
  // alone.
  const { rows, total } = pageOf(near(body.param).filter(route => (!city || route.city === city) && `${route.routeName}${route.routePosition}`.includes(condition)), body)
  return { rows: rows.map(route => seenBy(user, route)), total }
})

// Gives the routes as they are kept, without passing them through seenBy: their checkCount leaves
// out the kept checks, and there is no myCheckCount.
main.get('/userRoute2C/v1/queryTopFiveRoute', ({ query }) => near(query).slice(0, 5))

function routeOf(id: string) {
  // Callers may use the result without a test, since an unknown id ends in a refusal here.
  const route = routes.now.find(route => route.id === id)
  if (!route)
    throw new Refusal(500, '线路不存在或已下架')
  return route
}

// Counts are worked out at each request, so a check-in shows in the detail at once.
main.get('/userRoute2C/v1/queryRouteDetail', ({ query, user }) => seenBy(user, routeOf(query.id)))

/** When a user has been where */
export const checksOf = (userId: string) => checks.now.filter(({ user }) => user === userId)

/** The routes on which a user has been */
export function conqueredBy(userId: string) {
  // The set folds repeated visits into one, so a route comes once, in the order of the table and
  // not of the visits.
  const conquered = new Set(checksOf(userId).map(({ route }) => route))
  return routes.now.filter(({ id }) => conquered.has(id))
}
// The user is the one named in the body, not the one who asks; an id without checks gives an empty
// list.
main.post('/userRoute2C/v1/queryMyRouteByUserId', ({ body }) => pageOf(conqueredBy(body.param.userId), body))

/** What the code says that stands at a route's meeting point. */
export function checkPointOf({ id, assembleCheckLatitude, assembleCheckLongitude, assembleCheckRange }: OffroadRouteRecord) {
  // The code's id is the route's id with a 1 behind it, so ...01 gives ...011. userCheck works it
  // out again to compare, so the two can't drift apart.
  return { routeId: id, type: 97851001, checkId: `${id}1`, range: assembleCheckRange, checkLatitude: assembleCheckLatitude, checkLongitude: assembleCheckLongitude }
}

// Answers '5' for a second check on the same day, '2' for a wrong place or code, and '1' once the
// check is kept. The day is tested first, so whoever has checked in today gets '5' wherever he
// stands.
main.get('/userRoute2C/v1/userCheck', ({ query, me }): RouteCheckResult => {
  const route = routeOf(query.routeId)
  const { checkId, longitude, latitude } = query
  const date = day(0).slice(0, 10)
  // A list of its own, taken before the new check is pushed, so its being empty further down still
  // means a first visit.
  const mine = checks.now.filter(check => check.route === route.id && check.user === me.id)
  if (mine.some(check => check.date === date))
    return { result: '5' }
  // The factor 1000 brings the distance to the unit of the range. Without coordinates the distance
  // is infinite, which no range covers, so the answer is '2'.
  const away = longitude && latitude ? getDistance(longitude, latitude, route.assembleCheckLongitude!, route.assembleCheckLatitude!) * 1000 : Infinity
  // A checkId is compared only when one is sent; the distance has to fit in either case.
  if (away > route.assembleCheckRange! || (checkId && !same(checkId, checkPointOf(route).checkId)))
    return { result: '2' }
  // Stands after the tests, so a turned-down attempt leaves no trace and can be repeated the same
  // day. For the medal below, the hardest part must be 9 or 10: 97771009 is above 97771008, while
  // a route ending at 8 misses it.
  checks.now.push({ route: route.id, user: me.id, date })
  // Whoever comes for the first time gets the hardest ones' medals to hold in his hand.
  return route.medalId && Number(route.difficultLevelMax) > 97771008 && !mine.length
    ? { result: '1', needRealMedal: '1', medalId: route.medalId, dealerCodeList: 'SH001,HZ001&CD001' }
    : { result: '1', needRealMedal: '0' }
})

app.get('/route-guide/:at', (c) => {
  // The number in the address is the index that linkUrl was built with. Routes without a linkUrl
  // have a page here too; they just don't point to it.
  const { routeName, routePosition, routePic } = routes.now[Number(c.req.param('at'))]
  return c.html(webPage(routeName, `<h1>路况与准备</h1>
<p>从${routePosition}出发。出发前请看天气，雨后一天内不建议进入；沿既有车辙行驶，不碾压草甸。</p><img src="${routePic}">
<h2>路面</h2><p>前段为碎石与搓板路，中段有两处浅滩，水深通常不过轮毂。进水前先下车探路，匀速通过，中途不换挡。</p>
<h2>装备</h2><p>全尺寸备胎、拖车绳、充气泵、手台。最后一个加油站距集合点约 40 公里，请加满再走。</p>
<h2>信号</h2><p>进山后只有零星信号，建议提前下载离线地图，并把行程告诉家人。</p>`))
})
