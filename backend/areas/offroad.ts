/** Off-road routes, where their drivers meet, and the medals and activities that belong to them. */
import type { OffroadRouteRecord } from '@/services/api/offroad'
import { getDistance } from '@/services/places/distance'
import { main, pageOf } from '../server'
import { keep, picture } from '../world'
import { activities } from './activities'

/** `levels`: the easiest and the hardest part, of ten */
type Route = [name: string, place: string, city: string, latitude: number, longitude: number, scene: string, grade: number, levels: [number, number], medal?: string]

/**
 * The position of a route fixes its id, medal id, pictures and check count, so new routes belong
 * at the end; one put in between would renumber all that follow.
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
 * Adds the city code, by which the query filters and activities are matched.
 */
export interface RouteOfCity extends OffroadRouteRecord { city: string }

/**
 * Turns the short rows into records. Parts of difficulty are added to a base, so levels 1 to 3
 * become 97771001 and 97771003. Medal ids count with the routes and not with the medals: the
 * second medal is on the fourth route and has 504. Check counts fall by 97 a route, from 2860 to
 * 435 at the twenty-sixth, and a thirty-first would go below zero. Only every third route looks
 * for an activity, and gets none where its city has no fitting one.
 */
export const routes = keep(() => texts.map(([routeName, routePosition, city, latitude, longitude, scene, markGrade, [least, most], medalName], i): RouteOfCity => ({
  id: String(i + 1),
  routeName,
  routePosition,
  city,
  routePic: picture('land', `${scene}-line${i}`, 750, 640),
  smallFilePath: picture('land', `${scene}-line${i}`, 200, 200),
  ...medalName ? { medalId: String(501 + i), medalName, medalPic: picture('icon', 'medal', 160, 160) } : {},
  markGrade,
  difficultLevelMin: 97771000 + least,
  difficultLevelMax: 97771000 + most,
  checkCount: 2_860 - i * 97,
  myCheckCount: 0,
  // Some are driven together in the city's next off-road activity.
  activityId: i % 3 ? undefined : activities.now.find(({ activityCity, activityName }) => activityCity === city && activityName.includes('越野'))?.id,
  assembleCheckLatitude: String(latitude),
  assembleCheckLongitude: String(longitude),
  assembleCheckRange: 1000,
})))

/** Routes by their distance from a place, where one is given. */
function near({ longitude, latitude }: { longitude?: unknown, latitude?: unknown }) {
  // Longitude comes before latitude for both points, the reverse of the order in the rows above.
  const distance = (route: RouteOfCity) => getDistance(Number(longitude), Number(latitude), route.assembleCheckLongitude!, route.assembleCheckLatitude!)
  // The copy matters because sort works in place and would reorder the stored routes for every
  // later request. Without both coordinates the routes keep their stored order.
  return longitude && latitude ? [...routes.now].sort((a, b) => distance(a) - distance(b)) : routes.now
}

main.post('/userRoute2C/v1/queryRouteByCondition', ({ body }) => {
  // Without a condition the empty text is used, which every route contains, so nothing is filtered
  // out.
  const { condition = '', city } = body.param
  // Sorting and filtering come before paging, so pages are cut from the matching routes only. City
  // and text must both match: 3101 alone leaves the first three routes, and together with 莫干山
  // none. The text is looked for in name and place, and case counts, so n39 does not find N39.
  return pageOf(near(body.param).filter(route => (!city || route.city === city) && `${route.routeName}${route.routePosition}`.includes(condition)), body)
})
