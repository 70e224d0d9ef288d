/** Orders for new and special vehicles, from the first payment to the handover. */
import type { User } from '../../world'
import type { CarOrderRecord, OrderNode } from '@/services/api/car-orders'
import dayjs from 'dayjs'
import { main, pageOf, Refusal } from '../../server'
import { hoursAgo, keep, picture, stamp, world } from '../../world'
import { dealers } from '../dealers'
import { isPaid } from '../shops/payment'
import { series } from './series'

const [YES, NO] = [10041001, 10041002]
const SPECIAL = 99451002
const [TO_SIGN, SIGNED] = [90361001, 90361002]
/**
 * Payment moves intentionDue to reserved, depositDue to ordered and signed to paid; signing moves
 * ordered to signed; cancelling leads to refund or cancelled. The remaining ones occur here only
 * in orders from the past.
 */
const status = { reserved: 99071001, ordered: 99071002, signed: 99071003, paid: 99071004, done: 99071005, refund: 99071006, cancelled: 99071008, returned: 99071009, intentionDue: 99071010, depositDue: 99071011 }

/**
 * The owner is the user's id, by which mine picks orders. It is for use in here only, and shown
 * takes it off before an order is sent.
 */
type Order = CarOrderRecord & { id: string, orderNo: string, owner: string }
/** Who sells, and where he is reached */
const sellers = [['何静', '13900001122'], ['孟川', '13900003340'], ['苏晓彤', '13900005517']]
const leathers = ['马鞍棕', '玄武黑', '象牙白 Nappa 真皮']

/**
 * Leaves out the id and the number, as begun makes both itself.
 */
type Fields = Partial<Omit<CarOrderRecord, 'id' | 'orderNo'>>

/**
 * Ages are counted in hours, so a day is 24 of them.
 */
const DAY = 24
/**
 * The full price of each past order. Its item list splits it into 274,900 for the model, 5,000 for
 * the paint and 0 for the leather, which add up to it again.
 */
const base = 279_900

/** Whose order, which vehicle in which paint, how far it is, when it was placed in hours ago, and what is special about it */
function past(): [owner: number, code: string, paint: string, color: string, orderStatus: number, age: number, more: Fields][] {
  // The first value is a position in world.users. The position of a row sets its id, seller,
  // leather and some other details, so new rows are best added at the end. One order has a fixed
  // date, which is turned into hours because age is a distance from now.
  return [
    [0, 'M3', 'gold', '沙海金', status.intentionDue, 1, { isAppoint: NO, smallDepositAmount: 2000, paidAmount: 2000, tradeId: 'T870001' }],
    [0, 'Y9', 'green', '松针绿', status.depositDue, 2, { isAppoint: YES, bigDepositAmount: 5000, paidAmount: 0, optionName: '拖挂套件' }],
    [0, 'E5', 'grey', '岩石灰', status.ordered, 5, { isAppoint: NO, bigDepositAmount: 5000, paidAmount: 5000, vehicleStatu: 99091002, contractStatuus: TO_SIGN }],
    [0, 'P8', 'copper', '赤铜', status.signed, 9 * DAY, { isAppoint: YES, salesOrderType: SPECIAL, bigDepositAmount: 10_000, paidAmount: 10_000, finalAmount: base - 10_000, vehicleStatu: 99091004, contractStatuus: SIGNED }],
    [0, 'C7', 'white', '戈壁白', status.done, dayjs().diff('2024-03-10 10:30:00', 'hour'), { model: '川行 C7 远行版 2024款', isAppoint: YES, bigDepositAmount: 5000, paidAmount: base, finalAmount: 0, vehicleStatu: 99091008, contractStatuus: SIGNED, vin: 'LUR8C7G04PA000102' }],
    [3, 'M3', 'green', '松针绿', status.reserved, 3 * DAY, { isAppoint: NO, smallDepositAmount: 2000, paidAmount: 2000 }],
    [3, 'Y9', 'black', '夜行黑', status.paid, 40 * DAY, { isAppoint: YES, bigDepositAmount: 5000, paidAmount: base, finalAmount: 0, exchangeState: 98121003, contractStatuus: SIGNED }],
    [3, 'E5', 'white', '戈壁白', status.refund, 2 * DAY, { isAppoint: NO, bigDepositAmount: 5000, paidAmount: 5000, vehicleStatu: 99091001 }],
    [3, 'P8', 'grey', '岩石灰', status.cancelled, 80 * DAY, { isAppoint: NO, smallDepositAmount: 2000, paidAmount: 0, smallDepositType: 98051001 }],
    [3, 'C7', 'copper', '赤铜', status.returned, 200 * DAY, { isAppoint: YES, bigDepositAmount: 5000, paidAmount: 0, vehicleStatu: 99091008 }],
  ]
}

/**
 * Id 870005 with a time on 2024-03-10 gives QC20240310870005. The id at the end keeps numbers of
 * the same day apart.
 */
const numberOf = (id: string, time: string) => `QC${time.slice(0, 10).replace(/-/g, '')}${id}`
/**
 * The bill type has to be the one that payments names for the order's status, since settled asks
 * isPaid with that pair.
 */
const gateway = (orderNo: string, billType: string) => `${world.origin}/gateway?orderNo=${orderNo}&billType=${billType}`

/** What every order has, whatever becomes of it */
function begun(me: User, id: string, orderCreateTime: string, fields: Fields): Order {
  // The fields are spread last, so a caller may replace defaults such as smallDepositType or
  // payUrl.
  const orderNo = numberOf(id, orderCreateTime)
  return { id, owner: me.id, orderNo, brand: 'Quro', orderCreateTime, payUrl: gateway(orderNo, 'CATC'), smallDepositType: 98051002, ...fields }
}

/**
 * Turns the rows into full orders. What a row brings in more goes last and wins over the general
 * values, as with the P8, whose vehicleStatu replaces the default.
 */
const orders = keep(() => past().map(([owner, code, paint, colorName, orderStatus, age, more], i) => {
  const me = world.users[owner]
  const { id, name, look } = series.find(one => one.code === code)!
  // A user in a city without a dealer gets the first one.
  const dealer = dealers.find(({ cityId }) => cityId === me.city) ?? dealers[0]
  const time = hoursAgo(age)
  const model = more.model ?? `${name} 探索版 2027款`
  const [userName, soldByPhone] = sellers[i % 3]
  const trimName = leathers[i % 3]
  // An order that still waits for its first payment has no orderTime or orderType yet; the others
  // were paid six minutes after they were placed.
  const due = [status.intentionDue, status.depositDue].includes(orderStatus)
  return begun(me, String(870_001 + i), time, {
    orderStatus,
    series: name,
    configSer: id,
    model,
    colorName,
    trimName,
    thumbnailFileName: picture('car', `${look.split('-')[0]}-${paint}-plain`, 750, 480),
    dealerShortName: dealer.dealerShortname,
    dealerName: dealer.dealerShortname,
    dealerAddress: dealer.address,
    warehouseCode: `W-${dealer.dealerCode}-1`,
    warehouseName: `${dealer.dealerShortname}交付中心`,
    customerName: String(me.userName),
    mobile: me.mobile,
    idType: 20301001,
    idNo: String(me.idNumber),
    purchaseType: i % 4 === 3 ? 99241002 : 99241001,
    carRegisterAddr: dealer.city,
    isLoan: i % 3 === 2 ? YES : NO,
    userName,
    soldByPhone,
    vehicleStatu: 99091001,
    finalAmount: base - Number(more.bigDepositAmount ?? 0),
    orderAmount: base,
    itemList: [{ id: 1, itemName: model.replace(/ \d+款$/, ''), itemAmount: base - 5000 }, { id: 2, itemName: colorName, itemAmount: 5000 }, { id: 3, itemName: trimName, itemAmount: 0 }],
    ...(due ? {} : { orderTime: hoursAgo(age - 0.1), orderType: i % 2 ? 97551002 : 97551001 }),
    ...(more.contractStatuus === SIGNED ? { contractTime: hoursAgo(age - DAY) } : {}),
    ...(orderStatus === status.done ? { deliveryVerifyTime: hoursAgo(age - 30 * DAY) } : { deliveringMonth: hoursAgo(-45 * DAY).slice(0, 7) }),
    ...more,
  })
}))

/** A new order; it waits for its first payment. */
export function placeOrder(me: User, fields: Fields): Order {
  // Counts the orders added since the start, so the first new one is 880001. This holds because
  // nothing takes an order off the list; if one were removed, an id could come twice.
  const id = String(880_001 + orders.now.length - past().length)
  const deposit = Boolean(fields.bigDepositAmount)
  // A deposit in the fields makes it a firm order, without one it is an intention. For a firm
  // order paidAmount is set to 0 after the fields, because the body names the sum to be paid, and
  // nothing has arrived yet. A vin means that a vehicle has already been matched.
  const order = begun(me, id, stamp(), { orderStatus: deposit ? status.depositDue : status.intentionDue, isAppoint: deposit ? YES : NO, tradeId: `T${id}`, vehicleStatu: fields.vin ? 99091002 : 99091001, ...fields, ...(deposit ? { paidAmount: 0 } : {}) })
  // Puts the newest on top, which is the order in which the list is answered.
  orders.now.unshift(order)
  return order
}

/**
 * For each status that waits for money, the bill to ask about and the status that follows once it
 * is paid.
 */
const payments: Record<number, [billType: string, after: number]> = {
  [status.intentionDue]: ['SMALL', status.reserved],
  [status.depositDue]: ['CATC', status.ordered],
  [status.signed]: ['FINAL', status.paid],
}

/** The gateway has perhaps been paid since somebody looked last. */
function settled(order: Order): Order {
  // Other statuses have no entry, so billType is undefined and the order comes back untouched.
  const [billType, after] = payments[Number(order.orderStatus)] ?? []
  if (billType && isPaid(billType, order.orderNo)) {
    // Changes the kept order itself, so this happens once per payment: afterwards the status no
    // longer asks for that bill. The final payment sets paidAmount to the whole price, an earlier
    // one to its deposit. Only an order that becomes ordered gets TO_SIGN, which signingNow asks
    // for.
    Object.assign(order, { orderStatus: after }, after === status.paid
      ? { paidAmount: order.orderAmount, finalAmount: 0 }
      : { paidAmount: order.bigDepositAmount || order.smallDepositAmount, orderTime: stamp(), orderType: 97551003, contractStatuus: after === status.ordered ? TO_SIGN : undefined })
  }
  return order
}

/**
 * All routes reach orders through here, directly or by find, so each of them sees payments made in
 * the meantime and nobody sees another user's orders.
 */
const mine = (me: User) => orders.now.filter(({ owner }) => owner === me.id).map(settled)
/**
 * An order of somebody else is refused in the same words as one that doesn't exist.
 */
function find(me: User, is: (order: Order) => boolean) {
  const order = mine(me).find(is)
  if (!order)
    throw new Refusal(500, '订单不存在')
  return order
}
const shown = ({ owner, ...order }: Order): CarOrderRecord => order

main.post('/zvk/purchaseOrders/queryList', ({ me, body }) => pageOf(mine(me).map(shown), body))
// Answers with a list of one, or an empty list when the id is unknown, instead of a refusal.
main.get('/zvk/purchaseOrders/queryPurchaseOrdersDetails', ({ me, query }) => mine(me).filter(({ id }) => id === query.orderId).map(shown))

const steps = ['选配', '定金', '签约', '尾款', '交付', '完成']
/**
 * How many of the steps are done. An order with status ordered has 2, so 选配 and 定金 are ticked;
 * statuses not named here count as 1.
 */
const reached: Record<number, number> = { [status.ordered]: 2, [status.signed]: 3, [status.paid]: 4, [status.done]: 6, [status.returned]: 6 }
main.get('/zvk/purchaseOrders/getCurrentNode', ({ me, query }): OrderNode[] => {
  const { orderStatus } = find(me, ({ id }) => id === query.id)
  return steps.map((statusName, i) => ({ statusName, isDone: i < (reached[Number(orderStatus)] ?? 1) ? 1 : 0 }))
})

main.get('/zvk/purchaseOrders/updateStateCancel', ({ me, query }) => {
  // Looking it up settles it first. A deposit paid a moment ago has thus made the order ordered,
  // and cancelling it leads to a refund.
  const order = find(me, ({ id }) => id === query.orderId)
  if (![status.reserved, status.ordered, status.depositDue].includes(Number(order.orderStatus)))
    throw new Refusal(500, '当前订单不可申请退订')
  // Who has paid nothing gets nothing back.
  order.orderStatus = order.orderStatus === status.depositDue ? status.cancelled : status.refund
})

main.post('/orderBook/v1/signingNow', ({ me, body }) => {
  const order = find(me, ({ orderNo }) => orderNo === body.orderNo)
  // Both are asked, as a signed contract must not be signed twice and an unpaid order has none to
  // sign.
  if (order.orderStatus !== status.ordered || order.contractStatuus !== TO_SIGN)
    throw new Refusal(500, '当前订单不可签约')
  Object.assign(order, { orderStatus: status.signed, contractStatuus: SIGNED, contractTime: stamp() })
})

main.post('/orderBook/v1/final/pay', ({ me, body }) => {
  // Ids are kept as strings, while a body may bring a number.
  const order = find(me, ({ id }) => id === String(body.id))
  if (order.orderStatus !== status.signed)
    throw new Refusal(500, '当前订单无需支付尾款')
  // Changes nothing yet. The order becomes paid when it is next read after the FINAL bill has been
  // paid.
  return { pageUrl: gateway(order.orderNo, 'FINAL') }
})
