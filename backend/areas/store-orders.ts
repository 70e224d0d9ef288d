/** What users have bought at dealers' stores. */
import type { StoreConsumeOrderDetail } from '@/services/api/store-orders'
import { main, pageOf, Refusal } from '../server'
import { day, keep, picture, world } from '../world'
import { dealers } from './dealers'

const [KEPT, SOLD, CANCELLED] = [99901001, 99901002, 99901003]
/**
 * An order takes its lines from the start of this list, so the sequence matters: the mat is in all
 * orders, the tent just in those with six lines.
 */
const goods: [kind: string, name: string, price: number][] = [['mat', '全包围脚垫 岳山 Y9 专用 双层可拆洗 防水耐磨', 680], ['cap', '车主日纪念帽', 129], ['box', '车顶行李箱 420 升', 2980], ['lamp', '山谷充电露营灯', 299], ['mug', '高山珐琅杯', 89], ['tent', '星野三季双人帐篷 铝杆防暴雨', 1299]]

/**
 * Twelve orders, twenty days apart, newest first. Order i has i % 6 + 1 lines, and num alternates
 * between 1 and 2. For i = 3 the total is 680 + 258 + 2980 + 598 = 4516; its 500 points take off
 * 50, so price is '4466.00'.
 */
const orders = keep(() => Array.from({ length: 12 }, (_, i): StoreConsumeOrderDetail & { owner: string } => {
  const lines = goods.slice(0, i % 6 + 1).map(([kind, commodityName, price], j) => ({ imagePath: picture('thing', `${kind}-${j}`, 240, 240), commodityName, commodityPrice: price.toFixed(2), num: j % 2 + 1 }))
  const total = lines.reduce((sum, { commodityPrice, num }) => sum + Number(commodityPrice) * num, 0)
  const points = i % 3 ? 0 : 500
  const price = (total - points / 10).toFixed(2)
  // The newest is KEPT, those at 3, 7 and 11 are CANCELLED and the rest SOLD. Cancelled ones also
  // get a cancelTime, one day after the deal.
  const status = i ? i % 4 === 3 ? CANCELLED : SOLD : KEPT
  return {
    owner: world.users[0].id,
    orderCode: `MD${day(-20 * i).slice(0, 10).replace(/-/g, '')}${String(i + 1).padStart(4, '0')}`,
    status,
    dealerName: dealers.find(({ dealerCode }) => dealerCode === 'CD001')!.dealerShortname,
    dealTime: day(-20 * i, '15:32:10'),
    commodityInfo: lines,
    priceTotal: total.toFixed(2),
    integralPrice: points,
    price,
    realityPrice: price,
    totalNum: lines.reduce((sum, { num }) => sum + num, 0),
    imagePaths: lines.map(({ imagePath }) => imagePath),
    ...(status === CANCELLED ? { cancelTime: day(-20 * i + 1, '10:05:00') } : {}),
  }
}))

// The owner is needed for filtering and is taken off before the rows go out. A missing status lets
// all of the user's orders through.
main.post('/zvk/integral/getCommodityOrderByCApp', ({ me, body }) => pageOf(orders.now.filter(({ owner, status }) => owner === me.id && (!body.param.status || status === body.param.status)).map(({ owner, commodityInfo, ...row }) => row), body))
main.get('/zvk/integral/getCommodityOrderDetailByCApp', ({ me, query }) => {
  // The empty object stands in when nothing matches, which leaves owner undefined for the check
  // below.
  const { owner, ...order } = orders.now.find(one => one.owner === me.id && one.orderCode === query.orderCode) ?? {}
  if (!owner)
    throw new Refusal(500, '订单不存在')
  return order
})
