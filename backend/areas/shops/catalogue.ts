/** Ways to the shop's goods: selections, categories, words, discounts, and what there is to read. */
import type { ShopCategoryRecord } from '@/services/api/catalogue'
import type { ShopProductRecord } from '@/services/api/shop'
import { getMainSku, priceOf } from '@/services/shop/price'
import { Refusal, shop, shopPage } from '../../server'
import { keep, picture, world } from '../../world'
import { list, same } from './shop'
import { onShelf, shown } from './shop-goods'

// ---- Selections ----

type Test = (product: ShopProductRecord) => boolean
/**
 * The words are a regular expression, so | separates alternatives and special characters keep
 * their meaning. A product without a name is tested as empty text.
 */
const about = (words: string): Test => ({ productName = '' }) => new RegExp(words).test(productName)
const ofType = (type: string): Test => ({ productType }) => productType === type

/**
 * The keys are the ids that links and requests use. `selection` adds more entries while the module
 * loads.
 */
const selections: Record<string, Test> = {
  11: about('冲锋衣|帐篷|背包|保温杯|露营灯|车模'),
  21: () => true,
  22: about('帐篷|露营|气炉|马克杯'),
  23: about('冲锋衣|T 恤|帽|背包'),
  24: about('杯'),
  31: ofType('配附件'),
  // Only the first SKU is looked at; a product without SKUs does not match.
  41: ({ quroProductSkuList: [sku] = [] }) => sku?.buyType === '2',
}

/** A category's own selection, by the words that its goods have in common */
function selection(words: string): string {
  // The number comes from the count of entries: the seven above make the first new id 507, the
  // next 508. Removing an entry at run time could hand out an id twice, and a new row in `groups`
  // shifts the ids of those after it.
  const id = String(500 + Object.keys(selections).length)
  selections[id] = about(words)
  return id
}

/**
 * An id that is missing or unknown filters nothing out, so it yields all products and not an empty
 * list.
 */
const within = (id: unknown): Test => selections[String(id)] ?? (() => true)

// ---- Categories ----

type Leaf = [name: string, thing: string, linkType: string, link: string]

/**
 * Each call of `selection` registers its entry while this table is being built, so the table must
 * stay below `selections`. The first number is the id of the top category that the group belongs
 * to. A leaf with link type 3 points to a selection, and can share an existing one, as '24' does.
 */
const groups: [main: number, name: string, scene: string, leaves: Leaf[]][] = [
  [2, '住在山野', 'camp', [['帐篷', 'tent-olive', '3', selection('帐篷')], ['露营椅', 'chair-amber', '3', selection('椅')], ['露营灯', 'lamp-black', '3', selection('灯')], ['搭帐篷的十个窍门', 'tent-sand', '1', '2']]],
  [2, '吃在山野', 'lake', [['炉具', 'stove-rust', '3', selection('炉')], ['杯壶', 'mug-pine', '3', '24']]],
  [3, '上装', 'ridge', [['冲锋衣', 'jacket-rust', '3', selection('冲锋衣')], ['短袖', 'tee-navy', '3', selection('T 恤')]]],
  [3, '配件', 'dune', [['帽子', 'cap-sand', '3', selection('帽')], ['背包', 'bag-olive', '3', selection('背包')]]],
  [4, '水杯', 'summit', [['马克杯', 'mug-amber', '3', selection('马克杯')], ['保温杯', 'cup-stone', '2', 'QP1008-pine']]],
  [5, '车外', 'road', [['车顶箱', 'box-black', '3', selection('行李箱')], ['轮毂', 'wheel-stone', '3', selection('轮毂')]]],
  [5, '车内', 'forest', [['脚垫', 'mat-black', '3', selection('脚垫')]]],
]

function category(id: number, level: number, navigationName: string, fields: Partial<ShopCategoryRecord>): ShopCategoryRecord {
  // `fields` comes last, so it overrides the defaults; without a `parentId` the category is at the
  // top.
  return { id, level, parentId: 0, navigationName, linkType: '', linkUrl: '', showNavigation: 1, ...fields }
}

/**
 * Ids follow from positions: groups count from 100, leaves from 1000 with ten numbers for each
 * group. The second leaf of the second group is 1011 under parent 101. An eleventh leaf would take
 * the number of the next group's first.
 */
const categories = keep((): ShopCategoryRecord[] => [
  ...['全部好物', '营地生活', '山野穿搭', '随行杯具', '原厂配附件', '积分兑换'].map((name, at) => category(at + 1, 1, name, {})),
  category(11, 2, '所有商品', { parentId: 1, linkType: '3', linkUrl: '21', imageUrl: picture('scene', 'hills', 500, 264) }),
  category(61, 2, '积分好物', { parentId: 6, linkType: '3', linkUrl: '41', imageUrl: picture('scene', 'summit', 500, 264) }),
  ...groups.flatMap(([parentId, name, scene, leaves], at) => [
    category(100 + at, 2, name, { parentId, linkType: '4', imageUrl: picture('scene', scene, 500, 264) }),
    ...leaves.map(([leaf, thing, linkType, linkUrl], place) => category(1000 + at * 10 + place, 3, leaf, { parentId: 100 + at, linkType, linkUrl, imageUrl: picture('thing', `${thing}-1`, 200, 200) })),
  ]),
])

// Without a `parentId` all levels come back in one flat list; with one, only the direct children.
shop.post('/revurove/quroNavigation/findList', ({ body }) => list(categories.now.filter(({ parentId }) => body.parentId === undefined || same(parentId, body.parentId))))

// ---- Lists, sorted and filtered ----

const priceIn = (product: ShopProductRecord) => priceOf(getMainSku(product)).cash ?? 0

/**
 * Keyed by `sortType`: 2 puts the best sellers first, 3 the cheapest. Any other value leaves the
 * order of the goods alone.
 */
const orders: Record<string, (a: ShopProductRecord, b: ShopProductRecord) => number> = {
  2: (a, b) => Number(b.saleNum) - Number(a.saleNum),
  3: (a, b) => priceIn(a) - priceIn(b),
}

function productPage(goods: ShopProductRecord[], body: any) {
  const { sortType, sortDesc, startPrice = 0, endPrice = Infinity, productCode } = body
  // Sorting by price needs a direction, and it must be a number: `includes` compares strictly, so
  // '1' is refused.
  if (sortType === 3 && ![1, 2].includes(sortDesc))
    throw new Refusal(20001, '排序参数错误')
  // A filter names a selection, or a product by its model.
  const named = productCode === undefined ? () => true : selections[productCode] ?? (({ productModelCode }: ShopProductRecord) => productModelCode === productCode)
  // Both price limits are inclusive. A product without a cash price counts as 0, so any
  // `startPrice` above 0 drops it. Filtering also makes a new array, which the sort and the
  // reversal below can change in place without touching the caller's.
  const found = goods.filter(named).filter(product => priceIn(product) >= startPrice && priceIn(product) <= endPrice)
  const order = orders[sortType]
  const ordered = order ? found.sort(order) : found
  // Direction 2 turns the rising prices round, so the dearest come first; it has no effect on
  // other sort types. Paging comes last, so that pages are cut from the sorted whole.
  return shopPage(sortType === 3 && sortDesc === 2 ? ordered.reverse() : ordered, body)
}

function bounds(goods: ShopProductRecord[]) {
  // An empty list is answered with no entry, because `Math.min` of nothing is Infinity, which JSON
  // cannot carry.
  const prices = goods.map(priceIn)
  return list(prices.length ? [{ minPrice: Math.min(...prices), maxPrice: Math.max(...prices) }] : [])
}

/** What the shop's people have put under a word that no name holds */
const meant: Record<string, RegExp> = { 越野: /双肩背包|行李箱|脚垫|轮毂/, 川西: /冲锋衣|保温杯/, 星空: /帐篷|露营灯/ }
/**
 * Looks for the word in the name first, then for goods that the word stands for: 星空 is in no
 * pattern's wording, yet finds tents and camping lamps. An empty word is part of every name and
 * finds everything.
 */
const fits = (name: string, word: string) => name.includes(word) || meant[word]?.test(name)
const discounted = () => shown().filter(ofType('精品'))
const found = (word = '') => onShelf().filter(({ productName }) => fits(productName!, word))

shop.post('/revurove/quroProductProductSelect/getProductSpuByProductSelect', ({ body }) => productPage(shown().filter(within(body.productSelectId)), body))
// A product passes if any of the listed selections takes it, and appears once even if several do.
// One unknown id in the list lets every product through; an empty list finds none.
shop.post('/revurove/cache/quroProductProductSelect/getProductSpuByProductSelect', ({ body }) => productPage(shown().filter(product => body.productSelectListId.some((id: unknown) => within(id)(product))), body))
shop.post('/revurove/quroProductProductSelect/getProductSpuByDiscountId', ({ body }) => productPage(discounted(), body))
shop.post('/getProductByDiscountConfig', ({ body }) => productPage(discounted(), body))
shop.post('/revurove/quroProductSpu/findPageV2', ({ body }) => productPage(found(body.productName), body))
// A name decides whenever it is sent, even an empty one; only without it does the selection count.
shop.post('/revurove/product/searchMaxMinProductPrice', ({ body }) => bounds(body.productName === undefined ? onShelf().filter(within(body.productSelectId)) : found(body.productName)))
shop.post('/revurove/quroProductProductSelect/getProductSpuByDiscountIdMaxMinPrice', () => bounds(discounted()))

shop.post('/revurove/quroHotKeyConfig/findList', () => list(['冲锋衣', '帐篷', '保温杯', '露营灯', '脚垫', '车模'].map((word, id) => ({ id, word }))))

// ---- To read ----

const article = (articleTitle: string, scene: string, ...paragraphs: string[]) => ({ articleTitle, articleContent: `<p><img src="${picture('scene', scene, 750, 420)}"></p>${paragraphs.map(text => `<p style="margin:12px 0">${text}</p>`).join('')}` })

/**
 * The keys are what links carry: the tent leaf in `groups` points to 2, so renumbering here would
 * open another text there.
 */
function articles(): Record<string, ReturnType<typeof article>> {
  return {
    1: article('沙丘上的第一个清晨', 'dune', '凌晨四点，营地里只剩风声。我们沿着沙脊往上走，鞋里灌满了沙，天边却已经泛白。', '太阳跃出地平线的那一刻，<b>所有人都没有说话</b>。'),
    2: article('搭帐篷的十个窍门', 'camp', '选一块略高的平地，门背着风。先铺地布，再撑杆，最后打地钉。', '地钉与地面成 45 度，拉绳要绷紧。雨天记得把外帐撑开，留出通风的缝隙。'),
    3: article('登顶之前，先学会休息', 'summit', '每走五十分钟，停下来十分钟。补水、吃一点盐，看看来时的路。'),
    4: article('湖边的周末', 'lake', '一把椅子、一壶热茶，足够了。'),
    100003: article('服务说明', 'road', '满 99 元包邮，48 小时内发货。七天无理由退换，正品保障。', '如需帮助，请拨打客服热线 <a href="tel:4008200000">400-820-0000</a>。'),
  }
}

// An unknown id puts an empty array in the list, which `flat` removes, so the answer is an empty
// list and not an error.
shop.get('/revurove/quroArticle/selectById/{id}', ({ params }) => list([articles()[params.id] ?? []].flat()))

/**
 * The first | parts heading from text. Only two parts are read below, so another | inside a text
 * would cut off what follows it.
 */
const terms = ['一、订单|您提交订单并完成支付后，买卖合同成立。库存以支付成功时为准。', '二、配送|商品由我们委托的快递送达，签收前请检查外包装。', '三、退换|签收七日内，商品完好且不影响二次销售的，可申请退换。', '四、发票|订单完成后，您可在订单详情中申请电子发票。']

shop.post('/revurove/quroSystemConfig/findList', () => list([{
  previewPhones: '13800138010',
  jumpHtml: `${world.origin}/quro_wap/product/jump.html`,
  userAgreement: terms.map(chapter => chapter.split('|')).map(([heading, text]) => `<h3 style="margin:16px 0 4px">${heading}</h3><p>${text}</p>`).join(''),
}]))
