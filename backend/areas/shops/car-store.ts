/** The accessory store: its lists, and each user's cart, addresses and orders. */
import type { Call } from '../../server'
import type { User } from '../../world'
import type { Order } from './car-store-past'
import type { CarStoreVehicleRecord } from '@/services/api/car-store'
import type { CarStoreAddressRecord, CarStoreOrderRequest, CarStoreSumQuestion } from '@/services/api/car-store-checkout'
import { Buffer } from 'node:buffer'
import { same } from '@/services/words/constant'
import { app, main, pageOf, Refusal } from '../../server'
import { webPage } from '../../web-page'
import { keep, newId, world } from '../../world'
import { cutOut, series } from '../buying/series'
import { vehiclesOf } from '../owning/vehicles'
import { spend } from '../user/points'
import { benefitOf, detailOf, goods, skus, tile, types } from './car-store-goods'
import { cents, orderLine, pastOrders } from './car-store-past'
import { isPaid } from './payment'

const YES = 12781001
/**
 * Turns a failed lookup into a refusal, so callers can use the result without a check. Where the
 * search also compares the user, another user's cart line, address or order is refused just like
 * one that does not exist.
 */
function find<T>(found: T | undefined, name: string): T {
  if (!found)
    throw new Refusal(500, `${name}不存在`)
  return found
}
const skuOf = (id: unknown) => find(skus.find(sku => same(sku.id, String(id))), '商品规格')
const goodOf = (id: unknown) => find(goods.find(good => same(good.id, String(id))), '商品')

// ---- Vehicles and what fits them ----

const paints = ['松林绿', '戈壁白', '峡谷红']
function vehicles(me: User): CarStoreVehicleRecord[] {
  // Built anew on each call. The paint goes by position, so the fourth vehicle has the first one's
  // again. A series name that `series` lacks would throw at `.code`.
  const bound = vehiclesOf(me).map(({ vin, seriesName, modelName, seriesUrl }, at) => ({ type: 'loveCar', name: `${seriesName}-${seriesName} ${modelName}`, modelName, VIN: vin, code: series.find(({ name }) => name === seriesName)!.code, seriesUrl, waishi: paints[at % 3], neishi: '鞍棕' }))
  // The first user waits for another one, which has no number yet.
  return me === world.users[0] ? [...bound, { type: 'order', name: '订单-小径 M3 城市版', modelName: '城市版', VIN: '', code: 'M3', seriesUrl: cutOut('compact-gold'), waishi: '沙丘黄', neishi: '岩灰' }] : bound
}
/**
 * The test for a non-empty VIN keeps the vehicle still on order, whose VIN is empty, from matching
 * an empty request.
 */
const owned = (me: User, vin: string) => find(vehicles(me).find(({ VIN }) => VIN && VIN === vin), '车辆')

main.post('/commodity/v1/getApplications', ({ me }) => vehicles(me))
main.post('/commodity/v1/getUserHasCar/{productNo}/{commodityId}/{modelCode}', ({ params }) => {
  const { models } = goodOf(params.commodityId)
  // A good without a list of models fits every vehicle and gets 1.
  return models && !models.includes(params.modelCode) ? 2 : 1
})
main.post('/commodity/v1/getIfExist/{vin}/{productNo}', ({ me, params }) => {
  const { benefit } = find(skus.find(({ productNo }) => productNo === params.productNo), '商品').good
  // Asks `statusOf` and not the stored status, since a benefit that has been paid for counts as
  // 61600005 only there. The order must belong to this user and this vehicle and hold the product
  // that the benefit needs.
  const has = orders.now.some(order => order.userId === me.id && order.vin === owned(me, params.vin).VIN && order.orderDetail.some(({ commodityId }) => same(commodityId, benefit?.needs?.productId)) && statusOf(order) === 61600005)
  return benefit?.needs && !has ? '2' : '1'
})
main.get('/commodity/v1/queryDiscountedPriceByVin/{specsId}/{vin}', ({ me, params }) => {
  const amount = skuOf(params.specsId).good.special?.[owned(me, params.vin).VIN!]
  // Compares with undefined, so that a special price of 0 would still be reported as a discount.
  return amount === undefined ? null : { type: 61591001, discountType: 61591002, amount }
})
main.get('/vehicleBinding/queryReq', ({ me, query }) => Buffer.from(`${owned(me, query.VIN).VIN}&${me.id}`).toString('base64'))
app.get('/insurance', c => c.html(webPage('车险投保', `<h1>车险投保</h1><p>${c.req.query('code') ? '已读取您的车辆信息，正在为您报价。' : '没有读到车辆信息。'}</p>`)))

// ---- Goods ----

function fitting({ modelCode }: { modelCode?: string | null }) {
  // Takes codes separated by commas and drops empty pieces. With no code left every good passes,
  // as does a good that names no models.
  const codes = (modelCode ?? '').split(',').filter(Boolean)
  return goods.filter(({ models }) => !codes.length || !models || models.some(model => codes.includes(model)))
}
main.get('/mall/type/v1/getAllOneTypeIdAndName', () => types)
main.post('/commodity/v1/queryRecommendCommodity', ({ body }) => pageOf(fitting(body.param).filter(({ recommended }) => recommended).map(tile), body))
main.post('/commodity/v1/queryNewCommodityInfoByType', ({ body }) => {
  const found = fitting(body.param).filter(({ type }) => same(type, body.param.oneTypeId))
  // Groups come in the order in which their first good appears. `typeId` is the type's id with the
  // group's position behind it: type 3 gives 30, 31 and so on. The position is counted after
  // filtering by model, so the same group can get another number for another vehicle.
  return [...new Set(found.map(({ group }) => group))].map((typeName, at) => ({ typeId: `${body.param.oneTypeId}${at}`, typeName, malls: found.filter(({ group }) => group === typeName).map(tile) }))
})

/**
 * Holds one string for each pair of user and good, so adding twice or removing what is not there
 * changes nothing. `wish` goes through `goodOf`, which refuses unknown goods and gives an id sent
 * as text or number the same key.
 */
const wishes = keep(() => new Set<string>())
const wish = (me: User, id: unknown) => `${me.id} ${goodOf(id).id}`
main.get('/commodity/v1/newDetail/{commodityId}', ({ me, params }) => ({ ...detailOf(goodOf(params.commodityId), world.origin), userFlag: wishes.now.has(wish(me, params.commodityId)) ? 97052001 : 97052002 }))
main.post('/commodity/v1/add', ({ me, body }) => void wishes.now.add(wish(me, body.commodityId)))
main.post('/commodity/v1/disCollec', ({ me, body }) => void wishes.now.delete(wish(me, body.commodityId)))
main.post('/commodity/v1/getEquityInformation/{productNo}', ({ params }) => benefitOf(find(skus.find(({ productNo }) => productNo === params.productNo), '商品').good))

// ---- The cart: one line for each SKU ----

interface CartLine { shopId: number, userId: string, specsId: string, num: number }
/**
 * The first number is the owner's position in `world.users`. Seeded lines are numbered from 900,
 * added ones from 1000, so the two ranges stay apart.
 */
export const cart = keep(() => ([[0, '7010', 1], [0, '7030', 2], [1, '7110', 1], [1, '7020', 4]] as const).map(([owner, specsId, num], at): CartLine => ({ shopId: 900 + at, userId: world.users[owner].id, specsId, num })))

/**
 * A cart line stores only the SKU and the quantity; names and prices are looked up on each read,
 * so they follow the SKU. The owner's id is left out of the answer.
 */
function cartLine({ userId, ...line }: CartLine) {
  const { productNo, specsType, specsImage, specsPrice, discountAmount, integral, good } = skuOf(line.specsId)
  return { ...line, property: good.property, productNo, commodityId: good.id, commodityName: good.name, imgPath: specsImage, specsType, payType: good.payType, integral, discountAmount, specialPrice: specsPrice }
}
main.post('/commodity/v1/shopCart/page', ({ me, body }) => {
  // Filters by user before paging, so that the total counts this user's lines only. The request's
  // page fields are renamed to those that `pageOf` is given.
  const { rows, total } = pageOf(cart.now.filter(({ userId }) => userId === me.id), { numb: body.pageNum, size: body.pageSize })
  return { rows: rows.map(cartLine), total: String(total) }
})
main.post('/commodity/v1/newShopCart', ({ me, body }) => {
  const { id, leaveNum, good } = skuOf(body.mallCommoditySpecsDTO?.id)
  const known = cart.now.find(({ userId, specsId }) => userId === me.id && specsId === id)
  // `!(body.num >= 1)` also catches a missing or non-numeric quantity, which `body.num < 1` would
  // let through. What the cart already holds counts too: with 4 in it and 5 in stock, adding 2
  // makes 6 and is refused.
  if (good.insurance || !(body.num >= 1) || body.num + (known?.num ?? 0) > Number(leaveNum))
    throw new Refusal(500, '库存不足')
  // Adding to the known line keeps the cart at one line for each user and SKU, which the lookup
  // above relies on.
  known ? known.num += body.num : cart.now.push({ shopId: 1000 + cart.now.length, userId: me.id, specsId: String(id), num: body.num })
})
main.delete('/commodity/v1/deleteShopCart/{shopId}', ({ me, params }) => {
  const line = find(cart.now.find(({ shopId, userId }) => same(shopId, params.shopId) && userId === me.id), '购物车商品')
  cart.now = cart.now.filter(other => other !== line)
})

// ---- What an order comes to ----

function sums(me: User, { items, noUsePointsForDeduction, consumptionPoints = 0, vin }: Partial<CarStoreSumQuestion> & { vin?: string }) {
  // Prices are taken from the SKUs and not from the request. A VIN opens the special prices made
  // for that vehicle, and `owned` refuses one that is not the user's.
  const car = vin ? owned(me, vin).VIN! : ''
  const priced = items!.map(({ id, num, usePointsForDeduction }) => {
    const { good, specsPrice, discountAmount, integral } = skuOf(id)
    // The vehicle's special price goes before the discount, and the discount before the list
    // price. `??` lets a price of 0 stand.
    const offer = good.special?.[car] ?? discountAmount
    // Type 99891002 is paid in points regardless, 99891003 only if the request says so for that
    // line.
    const inPoints = good.payType === '99891002' || (good.payType === '99891003' && same(usePointsForDeduction, YES))
    // An offer of 25.5 makes 255 points a piece, so 510 for two; without an offer the SKU's own
    // `integral` counts. A line adds to points or to cash, never to both. `less` marks lines whose
    // cash may be lowered with points.
    return { points: inPoints ? (offer == null ? Number(integral) : Math.round(Number(offer) * 10)) * num : 0, cash: inPoints ? 0 : Number(offer ?? specsPrice) * num, less: good.payType === '99891004' }
  })
  const productAmount = cents(priced.reduce((sum, { cash }) => sum + cash, 0))
  const productPoints = priced.reduce((sum, { points }) => sum + points, 0)
  const used = same(noUsePointsForDeduction, YES) ? 0 : consumptionPoints
  // Points can cover no more than the cash of the `less` lines: 30 yuan there allow 300. The
  // integer test also refuses text and null, as the default of 0 replaces only undefined.
  if (!Number.isInteger(used) || used < 0 || used > priced.reduce((sum, { cash, less }) => sum + (less ? cash * 10 : 0), 0))
    throw new Refusal(500, '抵扣积分有误')
  // With 100 yuan of goods and 250 points used, 75 is left in cash, and the 250 are added to the
  // points that other lines cost.
  const [cash, points] = [cents(productAmount - used / 10), productPoints + used]
  return { productAmount, productPoints, sumPrices: cash, sumIntegral: points, actualPaymentAmount: cash, actualPaymentPoints: points }
}
main.post('/commodity/v1/shopCart/getSumPrices', ({ me, body }) => sums(me, body))
// Unlike the route above, this one insists on a vehicle: a missing VIN is refused too.
main.post('/commodity/v1/shopCart/getSumPricesNew', ({ me, body }) => sums(me, { ...body, vin: owned(me, body.vin).VIN }))

// ---- Addresses ----

type Address = CarStoreAddressRecord & { addrId: number, userId: string }
/**
 * Each user starts with one default address, marked 10041001; the update route clears the old mark
 * when it sets a new one.
 */
const addresses = keep((): Address[] => {
  const [{ id: first }, { id: second }] = world.users
  return [
    { addrId: 1, userId: first, person: '林深', phone: '13800138000', province: '四川省', city: '成都市', area: '武侯区', addrDetail: '人民南路四段27号 3栋#1201', isDefault: '10041001' },
    { addrId: 2, userId: first, person: '周野', phone: '13800138004', province: '上海市', city: '上海市', area: '徐汇区', addrDetail: '漕溪北路88号', isDefault: '10041002' },
    { addrId: 11, userId: second, person: '林鹿', phone: '13800138001', province: '浙江省', city: '杭州市', area: '西湖区', addrDetail: '灵隐支路5号', isDefault: '10041001' },
    { addrId: 12, userId: second, person: '陈一舟', phone: '13800138002', province: '上海市', city: '上海市', area: '青浦区', addrDetail: '淀山湖大道851号', isDefault: '10041002' },
  ]
})
/**
 * The user in the path must be the caller. Both listing routes go through here, so the check holds
 * for each.
 */
function addressesOf({ me, params }: Call) {
  if (params.userId !== me.id)
    throw new Refusal(500, '无权查看')
  return addresses.now.filter(({ userId }) => userId === me.id)
}
const addressOf = (me: User, id: unknown) => find(addresses.now.find(({ addrId, userId }) => same(addrId, String(id)) && userId === me.id), '地址')

main.get('/mall/user/v1/getUserAllAddress/{userId}', addressesOf)
main.get('/mall/user/v1/getUserAllAddress/{userId}/{isDefault}', call => addressesOf(call).filter(({ isDefault }) => isDefault === call.params.isDefault))
main.put('/mall/user/v1/address/update', ({ me, body }) => {
  if (!body.person || !body.province || !body.addrDetail || !/^1[3-9]\d{9}$/.test(body.phone))
    throw new Refusal(500, '地址信息不完整')
  // Looks the address up before anything changes, so that a refused id leaves the default marks as
  // they were.
  const known = body.addrId && addressOf(me, body.addrId)
  // Has to come before the save: the saved address may be among those cleared, and gets its mark
  // back from the body afterwards.
  if (body.isDefault === '10041001')
    addresses.now.filter(({ userId }) => userId === me.id).forEach(address => address.isDefault = '10041002')
  // `userId` stands after the body's fields so that a request cannot give the address to someone
  // else; for a new address the same goes for `addrId`.
  known ? Object.assign(known, body, { userId: me.id }) : addresses.now.push({ ...body, addrId: 100 + addresses.now.length, userId: me.id, isDefault: body.isDefault || '10041002' })
})
// `addressOf` throws when nothing matches, so `indexOf` cannot yield -1, with which `splice` would
// remove the last address.
main.delete('/mall/user/v1/address/{addrId}', ({ me, params }) => void addresses.now.splice(addresses.now.indexOf(addressOf(me, params.addrId)), 1))

// ---- Orders ----

export const orders = keep(pastOrders)

const isBenefit = ({ orderDetail }: Order) => orderDetail.some(({ commodityProperty }) => commodityProperty === '61561001')
/** Benefits hold at once, goods are sent. */
const settled = (order: Order) => isBenefit(order) ? 61600005 : 61600003
/** What nobody has paid is cancelled, but not to the minute. */
export function statusOf(order: Order): number {
  // Only 61600001 is worked out further; every other code is final here and returned as stored.
  if (order.status !== 61600001)
    return order.status
  // Payment is checked before age, otherwise an order paid in time would read as cancelled once
  // its hour is over.
  if (isPaid('VHLMALL', order.orderNo))
    return settled(order)
  // The seeded order that starts 35 minutes old therefore turns to 61600002 some 25 minutes later,
  // with no timer involved.
  return Date.now() - order.createdAt.getTime() > 3600_000 ? 61600002 : 61600001
}
export const orderOf = (me: User, number: string) => find(orders.now.find(({ orderNo, userId }) => orderNo === number && userId === me.id), '订单')
/**
 * Moves the time by eight hours and then prints it as UTC, which gives UTC+8 whatever the server's
 * zone: 20:30:00 UTC is written as 04:30:00 of the next day.
 */
export const written = (date: Date) => new Date(date.getTime() + 8 * 3600_000).toISOString().slice(0, 19).replace('T', ' ')

main.post('/mall/order/v1/getSpecsByIds', ({ body }) => String(body.specsIds).split(',').map((id) => {
  // `good` is taken out so that the whole product is not sent with each SKU; the three fields
  // needed from it are added back flat. One unknown id refuses the whole request.
  const { good, ...sku } = skuOf(id)
  return { ...sku, specsImage: sku.specsImage, commodityId: good.id, payType: good.payType, commodityProperty: good.property }
}))

main.post('/mall/order/v1/creatNewOrder', ({ me, body }) => {
  const { orderDetail, addressId, dealerCode, userId, noUsePointsForDeduction, consumptionPoints }: CarStoreOrderRequest = body
  // Goods are ordered for nobody's vehicle, at the price that they have for one.
  const vin: string | undefined = body.vin ?? vehicles(me).find(({ VIN }) => orderDetail.some(({ specsId, discountAmount }) => skuOf(specsId).good.special?.[VIN!] === Number(discountAmount)))?.VIN
  const lines = orderDetail.map(line => ({ ...line, sku: skuOf(line.specsId) }))
  const benefit = lines.some(({ sku }) => sku.good.property === '61561001')
  // All lines must share one property, because the address and the status after payment are
  // decided for the order as a whole.
  if (userId !== me.id || new Set(lines.map(({ sku }) => sku.good.property)).size > 1)
    throw new Refusal(500, '订单信息有误')
  if (lines.some(({ quantity, sku }) => quantity > Number(sku.leaveNum)))
    throw new Refusal(500, '库存不足')
  // A benefit has no delivery, so it needs no address; anything else must name one of the caller's
  // own.
  const place = benefit ? undefined : addressOf(me, addressId)
  const items = lines.map(({ specsId: id, quantity: num, productNo, usePointsForDeduction }) => ({ id, num, productNo, usePointsForDeduction }))
  // Works the amounts out again with the function behind the cart's totals, so what is charged
  // does not rest on sums sent by the client.
  const { productAmount, sumPrices, sumIntegral } = sums(me, { items, noUsePointsForDeduction, consumptionPoints, vin: vin && owned(me, vin).VIN })
  // Points go when the order is made, not when its cash is paid. The refusals above come first, so
  // that a refused order costs none.
  spend(me, sumIntegral, benefit ? '权益商品订单抵扣' : '车商城订单抵扣')
  const order: Order = {
    orderNo: `VM${newId()}`,
    userId: me.id,
    status: 61600001,
    createdAt: new Date(),
    totalCost: productAmount,
    payCost: sumPrices,
    totalIntegral: sumIntegral,
    vin: body.vin,
    dealerName: dealerCode ? benefitOf(lines[0].sku.good).allDealer[dealerCode] : undefined,
    orderDetail: lines.map(({ quantity, sku, discountAmount: each = 0, usePointsForDeduction }) => orderLine(sku, quantity, { each, usePointsForDeduction }, place && { address: `${place.province}${place.city}${place.area}${place.addrDetail}`, userName: place.person, userPhone: place.phone })),
  }
  // With no cash left to pay, the order skips payment and settles at once: 61600005 for a benefit,
  // 61600003 for goods.
  order.status = sumPrices ? 61600001 : settled(order)
  // New orders go to the front, which keeps the list newest first like the seeded ones.
  orders.now.unshift(order)
  // The cart gives up its lines only after the order is stored, so a refusal leaves it as it was.
  cart.now = cart.now.filter(({ shopId }) => !lines.some(line => same(line.shopId, shopId)))
  return { orderNo: order.orderNo }
})

main.get('/mall/order/v1/toPay/{orderNo}', ({ me, params }) => {
  const order = orderOf(me, params.orderNo)
  // Asks `statusOf`, as the stored code still says unpaid when the hour has run out.
  if (statusOf(order) !== 61600001)
    throw new Refusal(500, '订单已支付或已取消')
  return { orderId: `${orders.now.indexOf(order) + 1}`, tradeId: `T${order.orderNo}` }
})
main.get('/mall/order/v1/queryOrderDetailByOrderNo/{orderNo}', ({ me, params }) => {
  const found = orderOf(me, params.orderNo)
  // Takes out the fields meant for the server before the rest is spread into the answer. The whole
  // record stays in `found`, because `statusOf` needs `createdAt`.
  const { createdAt, cancelledAt, expired, used, userId, ...order } = found
  return { ...order, status: String(statusOf(found)), returnStatus: order.returnStatus && String(order.returnStatus), orderDate: written(createdAt) }
})
