/** What the accessory store sells. Money is in yuan. */
import type { CarStoreEquityInfo, CarStoreSkuRecord } from '@/services/api/car-store'
import { picture } from '../../world'
import { series } from '../buying/series'
import { dealers } from '../dealers'

/**
 * The `type` of each entry in `goods` is one of these ids.
 */
export const types = [
  { typeId: 31, name: '原厂改装' },
  { typeId: 32, name: '车载精品' },
  { typeId: 33, name: '养护权益' },
  { typeId: 34, name: '车险' },
  { typeId: 35, name: '露营拓展' },
]

/**
 * Values of `property`. `detailOf` promises free fitting in its service line for `PART` alone.
 */
const BENEFIT = '61561001'
const PART = '61561002'
const FINE = '61561003'

const CASH = '99891001'
const POINTS = '99891002'
const EITHER = '99891003'
const LESS_POINTS = '99891004'

/**
 * Leaves out the three fields that `benefitOf` works out itself. `needs` names the goods to be
 * bought first and is sent as `preProduct`.
 */
type Benefit = Omit<CarStoreEquityInfo, 'preProduct' | 'carModels' | 'allDealer'> & { needs?: { product_name: string, productId: number } }

/**
 * The form in which goods are written down here. `tile`, `detailOf` and `benefitOf` turn it into
 * what the client receives, so a new field reaches the client only if one of them passes it on.
 */
interface Good {
  id: number
  type: number
  group: string
  name: string
  words: string
  looks: [kind: string, colour: string]
  property: string
  payType: string
  /** Label, list price, stock, and the price that it goes for */
  skus: [label: string, price: number, stock: number, offer?: number][]
  /** Models that it fits; all of them when left out */
  models?: string[]
  /**
   * May be missing even where `property` is `BENEFIT`, as for 731; `benefitOf` allows for that.
   */
  benefit?: Benefit
  /** For one vehicle something special holds. */
  special?: Record<string, number>
  /**
   * `tile` then leaves the price label empty, since the list price of 0 would say nothing.
   */
  insurance?: boolean
  /**
   * `detailOf` puts a film and its still before the pictures.
   */
  film?: boolean
  recommended?: boolean
  reads: number
}

/**
 * The order of `skus` is part of their ids: the goods' id times ten plus the place, so the third
 * SKU of 701 is 7012. Add new ones at the end, and no more than ten in all, because an eleventh of
 * 701 would be 7020, the first of 702. Codes in `models` must exist in `series`, and the keys of
 * `special` are VINs.
 */
export const goods: Good[] = [
  { id: 701, type: 31, group: '外观拓展', name: '一体式车顶行李箱 420L 双侧开启', words: '免打孔安装，满载时速 120 公里依然安静', looks: ['box', 'black'], property: PART, payType: LESS_POINTS, skus: [['曜石黑 420L', 3280, 12, 2980], ['岩石灰 420L', 3280, 5, 2980], ['曜石黑 320L', 2680, 0]], models: ['Y9', 'C7', 'P8'], special: { LUR8Y9G04PA000101: 2680 }, film: true, recommended: true, reads: 12806 },
  { id: 702, type: 31, group: '外观拓展', name: '18 英寸锻造轮毂', words: '单只减重 2.4 公斤', looks: ['wheel', 'stone'], property: PART, payType: CASH, skus: [['单只', 1980, 40], ['四只套装', 7600, 6, 6980]], models: ['Y9', 'M3'], recommended: true, reads: 8233 },
  { id: 703, type: 31, group: '内饰防护', name: '全包围 TPE 脚垫', words: '一体成型，冲一冲就干净', looks: ['mat', 'black'], property: PART, payType: EITHER, skus: [['五座', 30, 60], ['前排', 20, 60], ['后排', 25, 60]], special: { LUR8Y9G04PA000101: 24 }, recommended: true, reads: 964 },
  { id: 711, type: 32, group: '随车杯具', name: '远行保温杯 500ml', words: '316 不锈钢，一杯热茶翻过垭口', looks: ['cup', 'pine'], property: FINE, payType: POINTS, skus: [['松林绿', 139, 30, 118.15], ['沙丘黄', 139, 30]], recommended: true, reads: 5120 },
  { id: 712, type: 32, group: '随车杯具', name: '营地珐琅马克杯', words: '越磕越有故事', looks: ['mug', 'amber'], property: FINE, payType: EITHER, skus: [['暮光橙 400ml', 89, 18]], recommended: true, reads: 318 },
  { id: 713, type: 32, group: '收藏', name: '1:18 合金收藏车模 限量编号版 附亚克力防尘罩与车主姓名铭牌', words: '每一台都有自己的编号', looks: ['model', 'rust'], property: FINE, payType: CASH, skus: [['峡谷红', 399, 0]], recommended: true, reads: 20417 },
  { id: 721, type: 33, group: '保养', name: '四季养护权益包', words: '两次基础保养、一次空调清洗、四次免费洗车', looks: ['booklet', 'pine'], property: BENEFIT, payType: LESS_POINTS, skus: [['一年', 1280, 999, 1080], ['两年', 2380, 999]], special: { LUR8Y9G04PA000101: 980 }, benefit: { term: 365, productName: '基础保养两次,空调系统清洗,全车检测,免费洗车四次' }, recommended: true, reads: 7350 },
  { id: 722, type: 33, group: '延保', name: '三电与动力总成延保', words: '原厂质保之外，再加两年', looks: ['shield', 'rust'], property: BENEFIT, payType: CASH, skus: [['两年或四万公里', 3600, 999]], models: ['Y9', 'C7', 'E5'], benefit: { term: 730, productName: '动力总成延保', needs: { product_name: '四季养护权益包', productId: 721 } }, reads: 1902 },
  { id: 731, type: 34, group: '车辆保险', name: '车主安心保', words: '交强险、商业险一次办好，理赔由专属顾问跟进', looks: ['shield', 'pine'], property: BENEFIT, payType: CASH, skus: [['一年', 0, 999]], insurance: true, reads: 3311 },
  { id: 741, type: 35, group: '车边帐篷', name: '星野车边天幕', words: '十分钟搭好一间客厅', looks: ['tent', 'sand'], property: FINE, payType: LESS_POINTS, skus: [['3 × 3 米', 1299, 9, 1099]], reads: 2044 },
]

/** The SKUs of all goods, each with the goods that it belongs to */
export const skus = goods.flatMap(good => good.skus.map(([specsType, price, leaveNum, offer], at): CarStoreSkuRecord & { good: Good } => ({
  id: String(good.id * 10 + at),
  productNo: `P${good.id}${at}`,
  specsType,
  specsPrice: price,
  discountAmount: offer,
  integral: Math.round(price * 10),
  leaveNum,
  specsDescribe: good.name,
  good,
  // A getter because `view` is a constant declared further down. Calling it while this list is
  // being built would throw, as the constant has no value yet. Pictures are numbered from 1,
  // places from 0.
  get specsImage() {
    return view(good, at + 1, 400)
  },
})))

/**
 * A picture is named by kind, colour and number, such as box-black-1. With one size given it is
 * square.
 */
const view = ({ looks: [kind, colour] }: Good, number: number, width = 750, height = width) => picture('thing', `${kind}-${colour}-${number}`, width, height)

/**
 * The short form for lists, which `detailOf` extends. Goods need at least one SKU, since the label
 * shows the list price of the first.
 */
export function tile(good: Good) {
  // Prices and points are the lowest among these, whether in stock or not: 701 has 2980, 2980 and
  // 2680, so its price is 2680 although that SKU is sold out. An SKU without an offer counts with
  // its list price.
  const own = skus.filter(sku => sku.good === good)
  const [first] = own
  return {
    commodityId: good.id,
    commodityName: good.name,
    mallCommodityImageDTO: [{ imgPath: view(good, 1, 400) }],
    msrpPrice: good.insurance ? '' : `官方指导价 ${first.specsPrice} 元`,
    payType: good.payType,
    specialPrice: Math.min(...own.map(({ discountAmount, specsPrice }) => Number(discountAmount ?? specsPrice))),
    integral: Math.min(...own.map(({ integral }) => Number(integral))),
    specsDTO: good.skus.map((_, at) => ({ id: good.id * 10 + at })),
    isOrinsurance: good.insurance ? '10041001' : '10041002',
    readCount: good.reads,
  }
}

export function detailOf(good: Good, origin: string) {
  // Ids are the type followed by the place, which starts at 0 in each call. Pass all pictures of a
  // type in one call, or their ids repeat.
  const images = (imgType: number, ...paths: string[]) => paths.map((imgPath, at) => ({ id: `${imgType}${at}`, imgType, imgPath }))
  // `origin` makes the film's path a full address. Each SKU is sent without its `good`, which
  // would otherwise repeat the whole entry inside every one, and its picture is read from the
  // getter into a plain field.
  return {
    ...tile(good),
    commodityDescibe: good.words,
    serviceInfo: good.property === PART ? '正品保障 · 免费到店安装 · 七天无理由' : '正品保障 · 七天无理由',
    commodityProperty: good.property,
    commentCount: 0,
    productCommentDTOS: [],
    imageDTOS: [
      ...good.film ? [...images(99801005, `${origin}/picture/film/drive.mp4`), ...images(99801006, view(good, 4))] : [],
      ...images(99801002, view(good, 1), view(good, 2), view(good, 3)),
      ...images(99801003, view(good, 2, 750, 600), view(good, 3, 750, 900)),
    ],
    specsDTOS: skus.filter(sku => sku.good === good).map(({ good, ...sku }) => ({ ...sku, specsImage: sku.specsImage })),
  }
}

export function benefitOf({ models, benefit }: Good) {
  // Goods without a benefit get an empty object, so the rest still works; `needs` is taken out
  // because it is sent under another name.
  const { needs, ...info } = benefit ?? {}
  // `carModels` is null when the goods fit all models. The dealers are the first six that have a
  // short name, as a map from code to name.
  return {
    ...info,
    carModels: models?.map(modelCode => ({ modelCode, modelName: series.find(({ code }) => code === modelCode)!.name })) ?? null,
    preProduct: needs ? [needs] : [],
    allDealer: Object.fromEntries(dealers.filter(({ dealerShortname }) => dealerShortname).slice(0, 6).map(({ dealerCode, dealerShortname }) => [dealerCode, dealerShortname])),
  }
}
