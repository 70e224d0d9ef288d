/** What the shop sells. */
import type { FlashSaleRecord, ProductTagRecord, ShopProductRecord, ShopSkuRecord } from '@/services/api/shop'
import { keep, picture, world } from '../../world'

/**
 * The keys also become part of model codes and picture names. A colour used in goods needs an
 * entry here, or its label drops out of the JSON.
 */
const names: Record<string, string> = { pine: '松林绿', sand: '沙丘黄', black: '曜石黑', rust: '峡谷红', stone: '岩石灰', navy: '深海蓝', olive: '橄榄绿', snow: '雪山白', amber: '暮光橙' }

/**
 * Prices here are in yuan, and skusOf turns them into fen. Optional fields stand for the
 * exceptions; a plain article needs just kind, name, price and colours.
 */
interface Good {
  kind: string
  name: string
  /** Yuan; 0 where only points pay */
  price: number
  colours: string[]
  sizes?: string[]
  type?: '精品' | '配附件' | '兑换商品'
  tags?: ProductTagRecord[]
  /** Yuan */
  offer?: number
  /** What it cost last season, in yuan */
  before?: number
  /** Points in place of the usual ones */
  pointsOffer?: number
  /**
   * 80 if left out. It applies to the first three sizes; the fourth and fifth have numbers of
   * their own.
   */
  stock?: number
  /**
   * Gives the skus buyType '3' in place of '1'.
   */
  cashOnly?: boolean
  film?: boolean
  /** Off the shelf */
  gone?: boolean
  /**
   * A function, so that its times are reckoned when the skus are built. Its price is in yuan, and
   * the points may be left out.
   */
  sale?: (colour: string) => Omit<FlashSaleRecord, 'discountType4'> & { price: number, points?: number }
}

const fresh: ProductTagRecord = { id: 1, tagName: '新品', backgroundColor: '#1e4544' }
const owners: ProductTagRecord = { id: 2, tagName: '车主专享', textColor: '#1e4544', backgroundColor: '#dfe9e5' }
const over: ProductTagRecord = { id: 3, tagName: '已结束', status: 0 }
/**
 * The position matters in skusOf: from the fourth on a size costs 10 yuan more, the fourth has 3
 * pieces and the fifth has none.
 */
const clothes = ['S', 'M', 'L', 'XL', 'XXL']

const MINUTE = 60_000
/**
 * Shared by the article and announce, which finds the lamp by this name.
 */
const announced = '萤火复古露营灯 三档调光'

/**
 * The order of this list is part of the data. Codes, product ids and sku ids all follow from the
 * position, and carts, favourites, past orders and relationModeCode refer to them by value. New
 * articles belong at the end; one put in between would shift whatever comes after it.
 */
const goods: Good[] = [
  { kind: 'jacket', name: '山野系列三合一防风冲锋衣', price: 899, colours: ['rust', 'pine', 'black', 'sand'], sizes: clothes, tags: [fresh], offer: 699, stock: 26 },
  { kind: 'mug', name: '营地珐琅马克杯 400ml', price: 89, before: 109, colours: ['pine', 'snow', 'amber'], tags: [over] },
  { kind: 'tent', name: '星野三季双人帐篷 铝杆防暴雨', price: 1299, colours: ['sand', 'olive'], tags: [fresh, owners] },
  { kind: 'lamp', name: announced, price: 259, colours: ['olive', 'black'], sale: () => ({ appSourceType: 1, minSourceType: 1, remainNum: 5, startTime: Date.now() + 3 * MINUTE, endTime: Date.now() + 86400_000, price: 159, points: 1590 }) },
  { kind: 'model', name: '1:18 合金收藏车模 限量编号版', price: 399, colours: ['pine', 'sand', 'rust'], stock: 4 },
  { kind: 'tee', name: '登峰纯棉短袖 T 恤', price: 159, colours: ['snow', 'navy', 'rust', 'black'], sizes: clothes },
  { kind: 'chair', name: '云栖折叠露营椅 承重 120kg', price: 329, colours: ['amber', 'olive', 'black'], pointsOffer: 2490 },
  { kind: 'cup', name: '远行保温杯 500ml 316 不锈钢', price: 139, colours: ['stone', 'pine', 'sand'], sale: () => ({ appSourceType: 1, minSourceType: 1, remainNum: 2, startTime: Date.now() - 3600_000, endTime: Date.now() + 5 * 3600_000, price: 79 }) },
  { kind: 'bag', name: '越岭 28L 双肩背包', price: 469, before: 529, colours: ['olive', 'navy', 'black'], film: true },
  { kind: 'cap', name: '旷野速干棒球帽', price: 99, colours: ['navy', 'sand', 'black'] },
  { kind: 'stove', name: '晨炊便携气炉套装', price: 369, colours: ['pine', 'rust'] },
  { kind: 'box', name: '一体式车顶行李箱 420L', price: 3280, colours: ['black'], type: '配附件', cashOnly: true, stock: 12 },
  { kind: 'mat', name: '全包围 TPE 脚垫 五座', price: 680, colours: ['black'], type: '配附件', cashOnly: true },
  { kind: 'wheel', name: '18 英寸锻造轮毂 单只', price: 1980, colours: ['stone', 'black'], type: '配附件', cashOnly: true },
  { kind: 'cap', name: '车主日纪念帽', price: 0, colours: ['rust'], type: '兑换商品', stock: 30 },
  { kind: 'mug', name: '旅途陶瓷杯 仅限积分兑换', price: 0, colours: ['navy'], stock: 8 },
  { kind: 'tee', name: '上一季徒步短袖 T 恤', price: 129, colours: ['stone'], gone: true },
]

const view = (kind: string, colour: string, number: number, height = 750) => picture('thing', `${kind}-${colour}-${number}`, 750, height)

function skusOf({ sizes = ['均码'], price, offer, before, pointsOffer, stock = 80, cashOnly, sale }: Good, code: string, colour: string, first: number): ShopSkuRecord[] {
  // Ten points to the yuan, so 899 yuan make 8990. All sizes share this number, also those that
  // cost more. Where the price is 0, it is 2800.
  const points = price ? price * 10 : 2800
  // An offer saves the same sum in each size: the jacket in XL costs 90900 fen, less (899 - 699) *
  // 100, which is 70900. mainSku is 2 for the second size, or for the sole one.
  return sizes.map((size, at): ShopSkuRecord => {
    // The large sizes cost more.
    const fen = (price + (at > 2 ? 10 : 0)) * 100
    // The code that costOf later looks for in discountType4, so both places use this one value.
    const productSku = `${code}-${colour}-${at + 1}`
    // Splits the sale into its price and points, which go into discountType4 in fen and points,
    // and the rest, which becomes the config. Each sku calls sale anew and so has its own config
    // object.
    const { price: salePrice = 0, points: integralNum, ...config } = sale?.(colour) ?? {}
    return {
      id: first + at,
      productSku,
      param: JSON.stringify([{ 颜色: names[colour] }, { 尺码: size }]),
      mainSku: at === Math.min(1, sizes.length - 1) ? 2 : 1,
      buyType: !price ? '2' : cashOnly ? '3' : '1',
      realPrice: fen,
      originalPrice: before ? before * 100 : fen,
      discountPrice: offer ? fen - (price - offer) * 100 : undefined,
      integral: points,
      discountIntegralStatus: pointsOffer ? 1 : 0,
      discountIntegralPrice: pointsOffer ?? 0,
      // The largest size is always gone first.
      productStock: at === 4 ? 0 : at === 3 ? 3 : stock,
      upStatus: 1,
      deleteMark: 0,
      quroDiscountConfig: sale ? { ...config as FlashSaleRecord, discountType4: [{ skuCode: productSku, price: salePrice * 100, integralNum }] } : undefined,
    }
  })
}

const drop = '<path d="M24 6 C32 18 38 25 38 32 A14 14 0 0 1 10 32 C10 25 16 18 24 6Z"/>'
const attributes: [label: string, value: string, drawing: string][] = [
  ['材质', '严选耐用', '<path d="M8 14 L24 6 L40 14 L24 22Z M8 24 L24 32 L40 24 M8 34 L24 42 L40 34"/>'],
  ['保养', '清水擦拭', drop],
  ['产地', '中国', '<path d="M24 43 C14 31 10 25 10 19 A14 14 0 0 1 38 19 C38 25 34 31 24 43Z"/><circle cx="24" cy="19" r="5"/>'],
  ['质保', '一年', '<path d="M24 5 L40 11 V23 C40 33 33 40 24 43 C15 40 8 33 8 23 V11Z M17 24 L22 29 L32 18"/>'],
]
/**
 * The drawing has to be encoded, because a bare # in its colour would start a fragment and cut the
 * data URL short.
 */
const sign = (drawing: string) => `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48" fill="none" stroke="#487f70" stroke-width="2.4" stroke-linejoin="round">${drawing}</svg>`)}`

/**
 * Each colour becomes a product of its own, tied to the others by productCode. Pictures go out as
 * one string with commas, and param and material as JSON text.
 */
function productsOf(good: Good, place: number): ShopProductRecord[] {
  const code = `QP${1001 + place}`
  const type = good.type ?? '精品'
  // The ids leave room for ten colours in an article and ten sizes in a colour. The tent is at
  // place 2, so its first colour is product 5020 with skus from 70200, and its second is 5021 with
  // skus from 70210.
  return good.colours.map((colour, at) => ({
    id: 5000 + place * 10 + at,
    productCode: code,
    productModelCode: `${code}-${colour}`,
    productName: good.name,
    productType: type,
    productCoverPic: picture('thing', `${good.kind}-${colour}-1`, 400, 400),
    productMainPic: [1, 2, 3].map(number => view(good.kind, colour, number)).join(','),
    productDetailPic: [view(good.kind, colour, 2, 1000), view(good.kind, colour, 3, 900), view(good.kind, colour, 1, 800)].join(','),
    productVideo: good.film ? `${world.origin}/picture/film/trail.mp4` : '',
    productVideCover: good.film ? view(good.kind, colour, 2) : '',
    saleNum: 120 + place * 37,
    relationModeCode: place ? '' : 'QP1003-sand,QP1009-olive,QP1010-navy,QP1006-snow',
    tags: good.tags ?? [],
    param: JSON.stringify({ 颜色: type === '配附件' ? 'Quro 全系车型' : names[colour] }),
    material: JSON.stringify(attributes.map(([label, value, drawing]) => ({ pic: sign(drawing), label, value }))),
    upStatus: good.gone ? 2 : 1,
    deleteMark: 0,
    quroProductSkuList: skusOf(good, code, colour, 70000 + place * 100 + at * 10),
  }))
}

/**
 * flatMap passes the position as the second argument, and productsOf takes it as place.
 */
export const products = keep(() => goods.flatMap(productsOf))

/** Its sale begins again and again, so that the countdown can be seen at any time. */
function announce() {
  for (const { productName, quroProductSkuList } of products.now) {
    for (const { quroDiscountConfig: sale } of productName === announced ? quroProductSkuList! : []) {
      // The sale starts 3 minutes ahead and is moved on once it is more than 5 minutes old. This
      // happens when the shelf is read, so without readers the start stays where it was. The
      // stored sku itself is changed.
      if (sale && Number(sale.startTime) < Date.now() - 5 * MINUTE)
        sale.startTime = Date.now() + 3 * MINUTE
    }
  }
}

export function onShelf() {
  // Has to come before the filter's result is handed out, so that lists show the renewed start.
  announce()
  return products.now.filter(({ upStatus }) => upStatus === 1)
}
/** One of every product, as lists show them. */
export const shown = () => onShelf().filter(({ productCode }, at, all) => all.findIndex(other => other.productCode === productCode) === at)
/**
 * Flattened anew at each call, with the product attached so that callers needn't look it up. Goods
 * off the shelf are included and carry their upStatus. The outer objects are copies, while what is
 * nested in them belongs to the store.
 */
export const skus = () => products.now.flatMap(product => product.quroProductSkuList!.map(sku => ({ ...sku, quroProductSpu: { upStatus: product.upStatus }, product })))
