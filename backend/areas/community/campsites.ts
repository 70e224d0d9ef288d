/** Where people camp, by the cities from which they drive there, and the face of each city. */
import type { Activity } from '../events/activities'
import type { CampFile, CampRecord, CampServiceRecord, CampsiteRecord } from '@/services/api/campsites'
import { getState } from '@/services/words/dates'
import { isMobile } from '@/services/words/texts'
import { main, pageOf, Refusal } from '../../server'
import { keep, picture, world } from '../../world'
import { activities } from '../events/activities'
import { routes } from './offroad'
import { isFollowing } from './people'

/**
 * Each offer named in the texts must be a key here, since its tags are read without a fallback.
 */
const services: Record<string, string[]> = {
  营地设施: ['热水淋浴', '独立卫生间', '220V 充电', '取水点', '烧烤台', '洗衣房'],
  营地活动: ['皮划艇', '星空观测', '篝火晚会'],
  营地餐饮: ['露天早餐', '手冲咖啡', '柴火鸡', '果蔬采摘'],
  宠物友好: ['宠物草坪', '拾便袋'],
}

/**
 * The order matters beyond this list: `details` describes the same camps by position, so an entry
 * added, moved or removed here needs the same change there. `from` holds the cities whose search
 * finds the camp, which may be more than the one it lies in.
 */
const texts: [name: string, city: string, from: string[], scene: string, remark: string, offers: string[]][] = [
  ['淀山湖日落营地', '3101', ['3101'], 'lake', '离市区一小时的湖边草坪，傍晚的风从水面上来。三十个营位，二十个可以把车停在帐篷旁边。', ['营地设施', '营地活动', '营地餐饮', '宠物友好']],
  ['崇明东滩观鸟营地', '3101', ['3101'], 'meadow', '候鸟比闹钟准时。', ['营地设施', '宠物友好']],
  ['千岛湖星空营地：从黄山尖码头坐船二十分钟才能到的那一座小岛', '3301', ['3301', '3101'], 'night', '全岛没有路灯，抬头就是银河。', ['营地活动']],
  ['青城后山雪线营地', '5101', ['5101'], 'snow', '海拔一千八百米，一年有四个月能看见雪。', ['营地设施', '营地餐饮', '宠物友好', '营地活动']],
]

/**
 * `from` is kept beside the record's own fields only for the search below. The code follows the
 * position, so the third camp is CAMP003.
 */
const campsites = keep(() => texts.map(([campName, city, from, scene, remark, offers], i): CampsiteRecord & { from: string[] } => ({
  campCode: `CAMP00${i + 1}`,
  campName,
  from,
  remark,
  coverPath: picture('land', `${scene}-campsite${i}`, 320, 640),
  service: offers.map((attributeName): CampServiceRecord => ({ attributeName, icon: '', tagList: services[attributeName].map(tagName => ({ tagName })) })),
  cityCode: { value: city },
  prompt: '不在当前城市，约 3 小时车程',
})))

// A camp shows up for each city in its `from`: 3101 finds three of the four, among them the island
// that lies in 3301.
main.post('/localCamp/v1/searchLocalCampListByCityCode', ({ body }) => pageOf(campsites.now.filter(({ from }) => from.includes(body.param.cityCode)), body))

const scenes: Record<string, string> = { 3101: 'lake', 3301: 'night', 5101: 'snow', 1101: 'forest', 6101: 'forest' }
// The code comes from the query here, not from the body. A city without a scene is answered with
// an empty object and no cover.
main.post('/localCity/v1/queryLocalCityDetail', ({ query: { localCityCode } }) => scenes[localCityCode]
  ? { cover: picture('land', `${scenes[localCityCode]}-city${localCityCode}`, 686, 300) }
  : {})

// ---- One of them ----

/** `manager` is a place among the world's users. The one in the snow takes nobody until spring. */
const details: { city: string, address: string, latitude: number, longitude: number, manager: number, certifyType: number, about: string, closed?: boolean }[] = [
  { city: '上海', address: '上海市青浦区淀山湖大道 851 号东侧湖滨草坪', latitude: 31.1089, longitude: 120.9463, manager: 1, certifyType: 97601006, about: '在湖边住了六年，知道哪一天的日落最好' },
  { city: '上海', address: '上海市崇明区陈家镇东滩大道尽头', latitude: 31.5216, longitude: 121.9437, manager: 11, certifyType: 97601007, about: '每年十月等一群白鹤' },
  { city: '杭州', address: '杭州市淳安县千岛湖镇黄山尖码头，乘船二十分钟后沿石阶上行至半山平台', latitude: 29.5462, longitude: 118.9087, manager: 2, certifyType: 97601001, about: '岛上唯一的常住居民，和一条会看星图的狗' },
  { city: '成都', address: '成都市都江堰市青城后山泰安古镇', latitude: 30.9281, longitude: 103.4881, manager: 0, certifyType: 97601003, about: '雪季只接待会自己生火的人', closed: true },
]

/** Kinds of media, the film among the covers */
const files: [categoryType: number, height: number][] = [
  [97521003, 500],
  [97521002, 430],
  [97521001, 500],
  ...[620, 500, 420, 560, 500, 500, 460].map((height): [number, number] => [97521003, height]),
  ...[500, 500, 560, 500, 500].map((height): [number, number] => [97521004, height]),
  [97521005, 500],
  [97521005, 700],
]
/**
 * Builds the same seventeen files for a camp by its position. The pictures rotate through the
 * camp's own scene, forest, dusk and meadow, so the first file shows the camp's scene and the
 * fifth shows it again. Only the film carries a video path, and at odd positions it comes without
 * a picture, which lets callers meet that case.
 */
function filesOf(place: number): CampFile[] {
  return files.map(([categoryType, height], i) => ({
    categoryType,
    // Some films have no picture to stand for them.
    fullPath: categoryType === 97521002 && place % 2 ? undefined : picture('land', `${[texts[place][3], 'forest', 'dusk', 'meadow'][i % 4]}-camp${place}-${i}`, 750, height),
    ...categoryType === 97521002 ? { videoFullPath: `${world.origin}/picture/film/camp${place}.mp4` } : {},
  }))
}

const charge = [
  { subCategoriesList: [{ subCategoryName: '营位', description: '平日 168 元/晚，周末 238 元/晚' }, { subCategoryName: '车旁帐篷', description: '平日 228 元/晚，周末 298 元/晚，含一个车位' }, { subCategoryName: '当日往返', description: '每车 60 元，22:00 前离营' }] },
  { subCategoriesList: [{ subCategoryName: '帐篷租赁', description: '双人 120 元，四人 180 元' }, { subCategoryName: '木柴', description: '30 元一筐' }] },
]

/**
 * The state from getState serves as an index into the three codes, so their order must follow its
 * numbering. `place` is the activity's position in the camp's list, not the camp's: in the first
 * state, positions 0, 3 and 6 give 97161001, the others 12711001.
 */
const status = (activity: Activity, place: number) => [place % 3 ? 12711001 : 97161001, 97161002, 97161003][getState(activity.activityStartTime, activity.activityEndTime)!]

main.get('/localCamp/v1/queryLocalCampDetail', ({ query, user }): CampRecord => {
  // The position, not the code, is what leads on to the details, files and scene of the camp.
  const place = campsites.now.findIndex(({ campCode }) => campCode === query.campCode)
  // findIndex gives -1 for an unknown code; without this stop the lookups below would read from
  // undefined.
  if (place < 0)
    throw new Refusal(500, '营地不存在或已下架')
  const { campCode, campName, remark, service, cityCode } = campsites.now[place]
  const { city, address, latitude, longitude, manager, certifyType, about, closed } = details[place]
  // `manager` is an index into the world's users, so reordering them puts other people in charge
  // of the camps.
  const { id: managerId, nickName: nickname, icon, mobile: contactPhone } = world.users[manager]
  // Activities match by the city code of the camp, while the answer shows the city's name from the
  // details. At most the first seven are listed.
  const here = activities.now.filter(({ activityCity }) => activityCity === cityCode!.value)
  return {
    campCode,
    campName,
    wantToGoBtn: closed ? '10041002' : '10041001',
    fileList: filesOf(place),
    manager: { managerId, managerName: `${nickname}（营地主理人）`, nickname, icon, certifyType, description: about, followed: isFollowing(user, world.users[manager]) ? '10041001' : '10041002', contactPhone },
    address,
    latitude,
    longitude,
    service: service ?? [],
    chargeDescription: '入住前两天可免费取消；一米二以下的孩子和所有的狗不收费。',
    charge,
    campDescription: `<p>${remark}</p><p>营位之间隔着十步远的灌木，晚上十点以后只留虫声。热水全天供应，水槽和厕所每天打扫三次。</p><img src="${picture('land', `${texts[place][3]}-about${place}`, 686, 400)}"><p>到达时间 14:00 以后，离开时间 12:00 以前。请把垃圾分好，带到门口的小屋。</p>`,
    activityList: here.slice(0, 7).map((activity, i) => ({ activityId: activity.id, activityName: activity.activityName, coverPath: activity.cover, status: status(activity, i), activityCity: city, startTime: activity.activityStartTime, endTime: activity.activityEndTime })),
    routeList: routes.now.filter(({ city }) => city === cityCode!.value).map(({ id: routeId, routeName, medalName, routePosition, markGrade, difficultLevelMin, difficultLevelMax }) => ({ routeId, routeName, medalName, routePosition, markGrade, difficultLevelMin, difficultLevelMax })),
  }
})

// Records nothing; it only insists that the user named in the body is the one who makes the
// request.
main.post('/localCamp/v1/localCampView', ({ body, me }) => {
  if (body.userId !== me.id)
    throw new Refusal(500, '用户不一致')
})

// A request is checked but not stored, and success has no content.
main.post('/localCamp/v1/localCampConsult', ({ body, me }) => {
  const { campCode, name, mobile, participateTime, participateCount, serviceType } = body
  const known = campsites.now.some(camp => camp.campCode === campCode)
  // One refusal covers all gaps. Month and day must be written without a leading zero: 2025-3-8
  // passes, 2025-03-08 doesn't. The count must not be missing or the number 0, and the service
  // type must be 97541001 or 97541002.
  if (!me || !known || !name || !isMobile(mobile) || !/^\d{4}-[1-9]\d?-[1-9]\d?$/.test(participateTime) || !participateCount || !/^9754100[12]$/.test(serviceType))
    throw new Refusal(500, '预约信息不完整')
})
