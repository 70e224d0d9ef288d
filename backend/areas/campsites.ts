/** Where people camp, by the cities from which they drive there, and the face of each city. */
import type { CampServiceRecord, CampsiteRecord } from '@/services/api/campsites'
import { main, pageOf } from '../server'
import { keep, picture } from '../world'

/**
 * Keys must match the offers in the texts below: an offer missing here would break the mapping of
 * its tags.
 */
const services: Record<string, string[]> = {
  营地设施: ['热水淋浴', '独立卫生间', '220V 充电', '取水点', '烧烤台', '洗衣房'],
  营地活动: ['皮划艇', '星空观测', '篝火晚会'],
  营地餐饮: ['露天早餐', '手冲咖啡', '柴火鸡', '果蔬采摘'],
  宠物友好: ['宠物草坪', '拾便袋'],
}

/**
 * `city` is where the camp lies, `from` lists the cities whose search finds it. The island camp
 * lies in 3301 but is also found from 3101.
 */
const texts: [name: string, city: string, from: string[], scene: string, remark: string, offers: string[]][] = [
  ['淀山湖日落营地', '3101', ['3101'], 'lake', '离市区一小时的湖边草坪，傍晚的风从水面上来。三十个营位，二十个可以把车停在帐篷旁边。', ['营地设施', '营地活动', '营地餐饮']],
  ['崇明东滩观鸟营地', '3101', ['3101'], 'meadow', '候鸟比闹钟准时。', ['营地设施', '宠物友好']],
  ['千岛湖星空营地：从黄山尖码头坐船二十分钟才能到的那一座小岛', '3301', ['3301', '3101'], 'night', '全岛没有路灯，抬头就是银河。', ['营地活动']],
  ['青城后山雪线营地', '5101', ['5101'], 'snow', '海拔一千八百米，一年有四个月能看见雪。', ['营地设施', '营地餐饮', '宠物友好', '营地活动']],
]

/**
 * Codes come from the position, the first being CAMP001, so reordering the texts gives camps other
 * codes.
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

// The filter uses `from`, not the camp's own city.
main.post('/localCamp/v1/searchLocalCampListByCityCode', ({ body }) => pageOf(campsites.now.filter(({ from }) => from.includes(body.param.cityCode)), body))

const scenes: Record<string, string> = { 3101: 'lake', 3301: 'night', 5101: 'snow', 1101: 'forest', 6101: 'forest' }
// A city without a scene gets an empty object, so the caller must cope with a missing cover.
main.post('/localCity/v1/queryLocalCityDetail', ({ query: { localCityCode } }) => scenes[localCityCode]
  ? { cover: picture('land', `${scenes[localCityCode]}-city${localCityCode}`, 686, 300) }
  : {})
