/** A shop as it will look here, until there is somebody who can be shown. */
import { config } from '@/services/config'

/**
 * The server's address is read once, when this module loads, so `shop.picture` and `shop.film` are
 * plain strings from then on.
 */
const fixed = (file: string) => `${config.fileUrl}/miniProgram-static/${file}`

export const shop = {
  name: '野岭越野生活馆',
  score: '4.9',
  picture: fixed('dealerDefault.png'),
  film: fixed('partner.mp4'),
  address: '示例市山前区林道路 18 号',
  about: '改装、露营与周末路线，一站备齐',
  manager: { name: '岭上老周', text: '开了二十年山路，爱聊底盘也爱聊咖啡' },
}

/**
 * Spread into the first two sections, so both show the shop's own picture and film; the other two
 * sections have neither.
 */
const views = { picture: shop.picture, film: shop.film }

/**
 * `as const` keeps each entry's exact shape, so code that reads `paragraphs`, `benefit` or `facts`
 * has to check first which of them a section has. The ids run from 1 to 4 in list order.
 */
export const sections = [
  {
    name: '门店介绍',
    id: 1,
    ...views,
    paragraphs: [
      '从山脚的一间修车铺开始，野岭已经陪车友走过了九个冬天。一层是四个工位的施工区，二层摆着帐篷、炉具和一张大地图，谁走过哪条路，就在上面钉一枚图钉。',
      '出发前来这里检查胎压、补齐装备，回来时洗掉一身泥，坐下喝一杯热的。',
    ],
  },
  {
    name: '门店特色',
    id: 2,
    ...views,
    paragraphs: [
      '每个改装方案都先试驾再施工：技师坐在副驾，听你说清楚平时走什么路，再决定该动哪里、不该动哪里。',
      '每月第一个周六有新手课，讲脱困、讲对讲机，也讲怎样把营地恢复成来时的样子。',
    ],
  },
  { name: '车主福利', id: 3, benefit: { title: '到店礼', text: '首次到店免费做一次越野出行检查，附赠热饮两杯', groups: '适用人群：车主、品牌车主' } },
  {
    name: '店铺信息',
    id: 4,
    facts: [
      { label: '店铺地址', value: shop.address, icon: 'qurodaohang' },
      { label: '营业时间', value: '周二至周日 10:00 - 20:00' },
      { label: '联系方式', value: '000-0000-0000', icon: 'quroFrame' },
      { label: '其他', value: '门前可停六台车，欢迎带宠物' },
    ],
  },
] as const

/** What the list can be narrowed down to */
export const types = ['全部类型', '越野改装', '露营装备', '维修养护'].map(value => ({ value }))
