/** The shop: its catalogue, carts, favourites and prices. */
import type { Call } from '../../server'
import type { User } from '../../world'
import type { ShopCartRecord, ShopSkuRecord } from '@/services/api/shop'
import { lineOf } from '@/services/shop/cart-lines'
import { main, Refusal, shop, shopPage } from '../../server'
import { keep, picture, world } from '../../world'
import { onShelf, products, shown, skus } from './shop-goods'

/**
 * Ids and types arrive as numbers or as text, so both sides are compared as text: 2 equals '2'.
 * Two missing values count as the same.
 */
export const same = (a: unknown, b: unknown) => String(a) === String(b)
/**
 * The envelope of the shop's answers. total is the length of what is passed in, not of a larger
 * list it was cut from.
 */
export const list = <T>(entries: T[]) => ({ queryResult: { list: entries, total: entries.length } })

/** Whoever asks, for his own things only. */
export function mine({ user, body }: Call): User {
  // A body without userId is accepted for the session's user; one that names somebody else is
  // refused. Some requests have no body, hence the question mark.
  if (!user || (body?.userId !== undefined && !same(body.userId, user.id)))
    throw new Refusal(10719, '商城登录已失效，请重新登录')
  return user
}

shop.post('/getUserByToken', ({ body }) => {
  // The user comes from the token in the body, not from the call's own session.
  const user = world.sessions.get(body.token)?.user
  if (!user)
    throw new Refusal(20001, '用户不存在')
  return list([{ id: 1, userId: user.id, token: `shop-${user.id}`, mobile: user.mobile, userName: user.nickName, userAvatar: user.icon }])
})

// Owners have shown who they are.
main.get('/appuser/v1/qeyAuthResult', ({ me }) => ({ authResult: me.userType === 97331001 ? 99631004 : 99631001 }))

// ---- Catalogue ----

shop.post('/revurove/product/findPage', ({ body }) => list(onShelf().filter(({ productModelCode }) => body.modelCodeList.includes(productModelCode))))

shop.post('/revurove/cache/product/findPage', ({ body }) => {
  const { productCode, productModelCode, idList } = body
  // A link may name one colour; all colours of the product belong to it.
  const named = products.now.find(product => product.productModelCode === productModelCode)
  // idList takes precedence when it is given. Otherwise the code decides, either as sent or as
  // taken from the named colour.
  const found = onShelf().filter(product => idList ? idList.some((id: unknown) => same(id, product.id)) : product.productCode === (productCode ?? named?.productCode))
  // Puts the named colour first and leaves the others in order, as the sort is stable. filter has
  // made a new array, so the store isn't rearranged.
  return shopPage(found.sort((a, b) => Number(b === named) - Number(a === named)), body)
})

shop.post('/revurove/product/searchQuroSkuList', ({ body }) => list(skus().filter(({ id }) => body.skuIdList.some((wanted: unknown) => same(wanted, id)))))
shop.post('/revurove/quroProductRecommend/findList', () => list(shown().slice(4, 11)))

/**
 * These are the texts for what quote works out: 100 yuan off from 999, and a cap from 500.
 * Changing a limit there means changing it here too.
 */
const discounts = [{ id: 31, discountId: 31, discountName: '精品满 999 减 100', discountTypeStr: '满减', discountType: 1, appSourceType: 1 }, { id: 32, discountId: 32, discountName: '购精品满 500 赠速干棒球帽', discountTypeStr: '赠品', discountType: 2, appSourceType: 1 }]
const goodsOf = (id: unknown) => products.now.find(product => same(product.id, id))

shop.post('/discountForSpu', ({ body }) => list(goodsOf(body.spuId)?.productType === '精品' ? discounts : []))

// The shipping text says free from 99 yuan, which is the limit of 9900 fen that price uses.
shop.post('/revurove/quroOtherConfig/findList', () => list([{
  pdpServiceCopy: ['满 99 元包邮，48 小时内发货', '七天无理由退换，正品保障'],
  pdpPageConfig: [{ viewPagerImg: picture('land', 'mall-camp', 750, 300), picType: '3', picJumpUrl: '8' }],
  goodsCarConfig: { productSelectId: 12 },
  searchPageConfig: { productSelectId: 11, viewPagerImg: picture('land', 'mall-lake', 750, 300), picType: '3', picJumpUrl: '22' },
}]))

// ---- Favourites and coupons ----

// One of the users has wishes.
const favourites = keep(() => new Set(['5000', '5020', '5061', '5110', '5150'].map(id => `${world.users[2].id} ${id}`)))

shop.post('/revurove/quroProductCollection/create', (call) => {
  const key = `${mine(call).id} ${call.body.productSpuId}`
  // One route both adds and removes: delete returns false when the key wasn't there, and then it
  // is added.
  if (!favourites.now.delete(key))
    favourites.now.add(key)
})
shop.post('/revurove/quroProductCollection/findList', (call) => {
  const { id } = mine(call)
  // Takes the keys apart again at the space, so ids must not contain one. The product ids come
  // back as text.
  return list([...favourites.now].map(key => key.split(' ')).filter(([owner]) => owner === String(id)).map(([, productSpuId]) => ({ productSpuId })))
})
shop.post('/revurove/quroProductCollection/checkProductCollect', (call) => {
  const { id } = mine(call)
  return list(call.body.spuIdList.map((spuId: unknown) => ({ spuId, collect: favourites.now.has(`${id} ${spuId}`) })))
})

const claimed = keep(() => new Set<string>())

shop.post('/userSendDiscountCoupon', (call) => {
  // A code can be claimed once by each user; the key joins the two.
  const key = `${mine(call).id} ${call.body.discountCode}`
  if (claimed.now.has(key))
    throw new Refusal(20030, '您已领取过该优惠券')
  claimed.now.add(key)
})

// ---- Carts ----

function inCart(code: string, size: number) {
  // The code has to exist and size is a position in its list of skus, not a label.
  const product = products.now.find(({ productModelCode }) => productModelCode === code)!
  return lineOf(product, product.quroProductSkuList![size], 1)
}
// One of the users has been here before, and not everything is still to be had.
const carts = keep<ShopCartRecord[]>(() => [{ id: 900, userId: world.users[1].id, productInfo: JSON.stringify([inCart('QP1001-pine', 2), inCart('QP1013-black', 0), inCart('QP1017-stone', 0)]) }])

shop.post('/revurove/quroGoodsCar/findList', (call) => {
  const { id } = mine(call)
  return list(carts.now.filter(({ userId }) => userId === id))
})
shop.post('/revurove/quroGoodsCar/create', (call) => {
  const { id: userId } = mine(call)
  // One cart for each user, so changes to it have to go through the update route.
  if (carts.now.some(cart => cart.userId === userId))
    throw new Refusal(20040, '购物车已存在')
  carts.now.push({ id: 900 + carts.now.length, userId, productInfo: call.body.productInfo })
})
shop.put('/revurove/quroGoodsCar/update', (call) => {
  const { id: userId } = mine(call)
  const cart = carts.now.find(({ id }) => same(id, call.body.id))
  // Covers two cases at once: an unknown cart gives undefined, which differs from the user's id
  // just as a foreign owner does. Both get the same refusal, which doesn't reveal that the cart
  // exists.
  if (cart?.userId !== userId)
    throw new Refusal(20041, '购物车不存在')
  // The text is kept as sent and replaces the whole content, so the client must send all of its
  // lines.
  cart.productInfo = call.body.productInfo
})

// ---- Prices ----

export interface Ordered { skuId: unknown, quantity: number, buyType?: unknown }

function costOf({ quroDiscountConfig: sale, ...sku }: ShopSkuRecord): number {
  // While a sku has a sale, discountPrice is not looked at. The cup costs 7900 instead of 13900
  // until its endTime; after that, or when no entry matches the sku, the next line falls back to
  // realPrice.
  const offer = sale ? Number(sale.endTime) > Date.now() && sale.discountType4?.find(({ skuCode }) => skuCode === sku.productSku)?.price : sku.discountPrice
  return Number(offer || sku.realPrice)
}

/** What goods cost together, with what the shop takes off by itself. */
export function quote(ordered: Ordered[]) {
  const lines = ordered.map(({ skuId, quantity }) => {
    // Looks the price up by id, so the request decides just what and how many.
    const sku = skus().find(({ id }) => same(id, skuId))
    if (!sku)
      throw new Refusal(20050, '商品已下架')
    return { sku, quantity }
  })
  // Parts and goods to redeem are paid for, but don't count towards the two limits below.
  const goods = lines.filter(({ sku }) => sku.product.productType === '精品')
  const total = (some: typeof lines) => some.reduce((sum, { sku, quantity }) => sum + costOf(sku) * quantity, 0)
  const sum = total(goods)
  // Taken off once, however large the sum: 99900 and 299700 both get 10000.
  const less = sum >= 99900 ? 10000 : 0
  // Finds the cap by a word in its name, so one product must keep that word; the first match is
  // given.
  const gift = products.now.find(({ productName }) => productName?.includes('棒球帽'))!
  // The gift depends on the sum before the discount. The notice shows what is still needed: at
  // 69900 it is 300 yuan. With no 精品 in the order the sum is 0 and no notice appears.
  return {
    payAmount: total(lines) - less,
    discountPrice: less,
    discountInfo: less ? [{ discountType: 1, discountInfo: '精品满 999 减 100', discountPrice: less }] : [],
    discountNoticeList: sum && !less ? [{ ...discounts[0], discountNoticeInfo: `再买 ￥${(99900 - sum) / 100} 可减 ￥100`, showJump: true }] : [],
    quroOrderShopSkuList: sum >= 50000 ? [{ ...gift, id: 1, buyType: '4', realPrice: 9900, quantity: 1 }] : [],
  }
}

// Goes by the productType that the request states, without looking the goods up.
shop.post('/getDiscountListForAllGoodsCar', ({ body }) => list((body.orderSkuList as { productType: string }[]).some(({ productType }) => productType === '精品') ? discounts : []))
