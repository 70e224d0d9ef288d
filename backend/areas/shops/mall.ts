/** The shop's window: a season's collection, and the leaves that fall over it. */
import type { AnimationConfigRecord, MallBannerRecord, MallModuleRecord, MallNavigationRecord, MallTabRecord } from '@/services/api/mall'
import { shop, shopPage } from '../../server'
import { keep, picture, world } from '../../world'

/**
 * The total is the number of entries given, as these answers are not paged; the tabs go through
 * `shopPage` instead.
 */
const list = <T>(entries: T[]) => ({ queryResult: { list: entries, total: entries.length } })

// ---- Selections under their names ----

const navigation: MallNavigationRecord[] = [
  { id: 1, navigationName: '全部好物', linkUrl: '21', parentId: 1 },
  { id: 2, navigationName: '营地生活', linkUrl: '22', parentId: 2 },
  { id: 3, navigationName: '山野穿搭', linkUrl: '23', parentId: 3 },
  { id: 4, navigationName: '随行杯具', linkUrl: '24', parentId: 4 },
  { id: 5, navigationName: '原厂配附件', linkUrl: '31', parentId: 5 },
  { id: 6, navigationName: '积分兑换', linkUrl: '41', parentId: 6 },
]

// Goes through the wanted ids and not the navigation, so the answer keeps the order asked for: [5,
// 1] gives 5 before 1. Unknown ids drop out, and a missing list gives an empty answer. The
// `linkUrl` values are keys of `selections` in catalogue.ts.
shop.post('/revurove/cache/quroNavigation/findList', ({ body }) => list(((body.idList ?? []) as number[]).flatMap(wanted => navigation.filter(({ id }) => id === wanted))))

// ---- The window ----

function banner(scene: string, picText: string, links: Partial<MallBannerRecord> = {}): MallBannerRecord {
  // `links` comes last, so a banner can replace the picture's or the button's target; one that
  // passes none keeps button type 3 with target 8.
  return { viewPagerType: '1', viewPagerImg: picture('scene', scene, 750, 1072), picText, picColor: '#ffffff', showButton: '1', picType: '4', buttonType: '3', buttonJumpUrl: '8', ...links }
}
/**
 * A function and not a constant, so `world.origin` is read when the tabs are built and not while
 * this module loads.
 */
const film = (): MallBannerRecord => ({ viewPagerType: '2', viewPagerImg: picture('scene', 'road', 750, 1072), viewPageVideo: `${world.origin}/picture/film/autumn.mp4` })

/** rpx between two pictures */
const paddingTop = 16
/**
 * '11' is a key of `selections` in catalogue.ts; a key that is not there would list all products.
 */
const arrivals = (): MallModuleRecord => ({ componentType: '1', showStatus: 1, paddingTop, pic1: picture('scene', 'forest', 750, 884), mainTitle1: '秋季新品', mainColor1: '#ffffff', subTitle1: 'NEW ARRIVALS', subColor1: '#cbb48c', picSelectId1: '11' })
/**
 * Without a scene the spread adds nothing, so the picture and its padding are left out together.
 * The order of the ids matters, since the navigation route answers in the order it is asked.
 */
const recommended = (scene: string, mainTitle2: string, navigationIdList: number[]): MallModuleRecord => ({ componentType: '2', showStatus: 1, ...scene && { paddingTop, pic2: picture('scene', scene, 750, 360) }, mainTitle2, mainColor2: '#ffffff', navigationIdList })
/**
 * The position gives the link: the first picture leads to 1, the fourth to 4, in step with the
 * scenes of articles 1 to 4 in catalogue.ts. Reordering the scenes would therefore part pictures
 * from their texts. The third has a button with a target of its own, and the last shows none.
 */
function story(): MallModuleRecord {
  return {
    componentType: '3',
    showStatus: 1,
    mainTitle3: '路上的故事',
    subTitle3: 'STORIES FROM THE TRAIL',
    componentCPicInfoList: ['dune', 'camp', 'summit', 'lake'].map((scene, at) => ({ picUrl: picture('scene', scene, 480, 672), showButton: at === 3 ? 0 : 1, picType: '1', picJumpUrl: String(at + 1), buttonType: at === 2 ? '5' : '1', buttonJumpUrl: at === 2 ? 'SUMMIT30' : String(at + 1) })),
  }
}

/**
 * Tab 3 has neither banners nor modules, only an address to jump to, so code that walks the tabs
 * must expect both lists to be absent.
 */
const tabs = keep<MallTabRecord[]>(() => [
  {
    id: 1,
    indexName: '秋季系列',
    viewPageTime: 5,
    bannerList: [
      banner('ridge', '向山而行', { picType: '2', picJumpUrl: 'QP1001-rust' }),
      film(),
      banner('lake', '清晨，留给自己', { buttonType: '2', buttonJumpUrl: 'QP1002-pine' }),
      banner('camp', '领 50 元露营礼券', { picType: '5', picJumpUrl: 'AUTUMN50', buttonType: '5', buttonJumpUrl: 'AUTUMN50' }),
    ],
    moduleList: [arrivals(), recommended('hills', '为路上的你而选', [1, 2, 3, 4]), story()],
  },
  { id: 2, indexName: '露营', bannerList: [banner('camp', '今晚，住在星空下'), banner('lake', '把椅子搬到湖边')], moduleList: [story(), recommended('', '', [2, 3, 4])] },
  { id: 3, indexName: '旗舰店', indexType: 2, indexJumpUrl: 'pages/index/index?from=app' },
  { id: 4, indexName: '车品', bannerList: [banner('dune', '远方，装得下')], moduleList: [recommended('road', '原厂，才合身', [5, 1])] },
  { id: 5, indexName: '积分好物', bannerList: [banner('summit', '每一步，都算数')], moduleList: [recommended('', '', [6])] },
  { id: 6, indexName: '礼赠', bannerList: [banner('lake', '送他一个周末')], moduleList: [recommended('', '', [4])] },
])

shop.post('/revurove/cache/quroIndexConfig/findList', ({ body }) => shopPage(tabs.now, body))

// ---- Leaves ----

const leaf = '<path fill="#c9702f" d="M32 4 C36 12 40 14 47 11 C45 20 48 24 58 24 C53 31 54 36 60 42 C50 43 44 47 40 54 C37 48 34 46 32 46 C30 46 27 48 24 54 C20 47 14 43 4 42 C10 36 11 31 6 24 C16 24 19 20 17 11 C24 14 28 12 32 4Z"/><path fill="none" stroke="#8f4518" stroke-width="2" stroke-linecap="round" d="M32 14 V62 M32 44 L14 30 M32 44 L50 30 M32 32 L23 20 M32 32 L41 20"/>'
/**
 * The icon travels inside the record as a data URL. It has to be encoded, because the # of its
 * colours would otherwise start a fragment and cut the drawing off.
 */
const animation = keep<AnimationConfigRecord>(() => ({
  enabled: true,
  icon: `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="64" height="64">${leaf}</svg>`)}`,
  count: 10,
  speed: 9,
  size: 52,
  opacity: 90,
  trajectory: 2,
  durationMode: 'duration',
  durationSeconds: 20,
  rotationRange: 50,
  rotationSpeed: 120,
}))

/** Days for which goods can be sent back */
const settings: Record<string, string> = { invoice_after_sale_days: '7' }

// Any key that `settings` does not hold gets the animation, even an unknown one, so a new setting
// must be entered there to be answered properly. `configInfo` is text either way: a plain value
// for a setting, JSON for the animation.
shop.post('/revurove/quroConfig/findList', ({ body }) => list([{ configKey: body.configKey, configInfo: settings[body.configKey] ?? JSON.stringify(animation.now) }]))
