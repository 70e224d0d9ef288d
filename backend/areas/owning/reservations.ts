/** Booked services, the repair orders that follow them, and the draw for those who have paid. */
import type { User } from '../../world'
import type { DrawRecord, ReservationDetailRecord, ReservationRecord } from '@/services/api/reservations'
import { app, main, pageOf, Refusal } from '../../server'
import { webPage } from '../../web-page'
import { day, keep, picture, stamp, world } from '../../world'
import { dealers } from '../dealers'
import { askFor, saidOf } from '../user/messages'
import { vehiclesOf } from './vehicles'

/**
 * A new reservation starts as booking. From there, or from booked, it can be cancelled as long as
 * it has no repair order, and confirming the bill makes it done.
 */
const state = { booked: 12491001, done: 12491002, cancelled: 12491003, expired: 12491004, booking: 12491005 }
/**
 * Status of the repair order, apart from that of the reservation: an order can be booked and
 * already billed.
 */
const work = { repairing: 12551001, billed: 12551005, settled: 12551010 }
/**
 * Flags are texts, while the statuses above are numbers; a strict comparison has to use the right
 * kind.
 */
const [YES, NO] = ['12781001', '12781002']

/**
 * The orders below hold the type as a number, but a booked one keeps it in the form in which the
 * app sent it. Hence the Number() where the two are compared.
 */
const MAINTENANCE = 17401002
/**
 * Shared with the booking page in maintenance. The total is written out, not summed, and must
 * follow the parts: 428 + 68 + 186 = 682.
 */
export const items = {
  programList: [{ name: '更换机油机滤' }, { name: '全车三十六项安全检查' }],
  partList: [{ name: '全合成机油 5W-30 4L', num: 1, amount: '428.00' }, { name: '机油滤清器', num: 1, amount: '68.00' }, { name: '空调滤芯（含活性炭层，PM2.5级）', num: 1, amount: '186.00' }],
  totalAmount: '682.00',
}

interface Reservation extends ReservationRecord {
  /**
   * Together with vin, mileage and bill this is kept for the server's own use and taken out by
   * shown before a list is sent.
   */
  owner: string
  vin: string
  mileage: string
  /** What the workshop takes, and how much of it the owner's rights cover */
  bill?: { amount: number, rights: number }
}

const dayOf = (distance: number) => day(distance).slice(0, 10)

/**
 * Each row gives the days from today, the place of the vehicle in the owner's list, and the fields
 * that differ from the defaults. The first user therefore needs at least two vehicles.
 */
function beginnings(): [days: number, vehicle: number, fields: Partial<Reservation>][] {
  return [
    [3, 0, { reservationStatus: state.booking, reservationType: MAINTENANCE, reservationPeriod: '10:00-11:00' }],
    [0, 1, { reservationStatus: state.booked, reservationType: 17401001, reservationPeriod: '09:00-10:00', roStatus: work.repairing, jobOff: NO }],
    [-1, 0, { reservationStatus: state.booked, reservationType: 17401004, roStatus: work.billed, jobOff: NO, settlementConfirm: NO, bill: { amount: 1260.5, rights: 200.1 } }],
    [-6, 0, { reservationStatus: state.done, reservationType: MAINTENANCE, roStatus: work.settled, balanceDate: day(-6, '17:20:00'), isDraw: '0', groupType: 90081001, appraiseStarScore: 4, appraiseShow: 2, appraiseId: 'a2', bill: { amount: 300, rights: 500 } }],
    [-18, 1, { reservationStatus: state.cancelled, reservationType: 17401001 }],
    [-95, 0, { reservationStatus: state.done, reservationType: 17401003, roStatus: work.settled, balanceDate: day(-95, '16:05:00'), bill: { amount: 882, rights: 0 } }],
    [-140, 0, { reservationStatus: state.expired, reservationType: MAINTENANCE }],
  ]
}

const reservations = keep(() => {
  const [owner] = world.users
  const vehicles = vehiclesOf(owner)
  // Only dealers in the owner's city. The rows take them in turn; if there were none, the index
  // would be NaN and the orders would simply have no dealer.
  const shops = dealers.filter(({ cityId }) => cityId === owner.city).map(({ dealerShortname, dealerCode }) => ({ dealerShortname, dealerCode, dcsCode: `DCS-${dealerCode}` }))
  // Defaults come first and the row's own fields last, so that a row can override any of them. A
  // repair order number is given only where there is a repair status. The mileage falls with age:
  // 95 days back it is 20600 - 3800 = 16800.
  return beginnings().map(([days, place, fields], i): Reservation => ({
    owner: owner.id,
    vin: vehicles[place].vin,
    licenseNo: vehicles[place].licenseNo,
    reservationId: `YY${dayOf(days - 2).replace(/-/g, '')}${String(31 + i)}`,
    reservationStatus: state.booked,
    reservationDate: dayOf(days),
    reservationPeriod: '14:00-15:00',
    roNo: fields.roStatus ? `RO${dayOf(days).replace(/-/g, '')}${String(107 + i)}` : '',
    ...shops[i % shops.length],
    mileage: String(20600 + days * 40),
    jobOff: YES,
    settlementConfirm: YES,
    ...fields,
  }))
})

const mine = (me: User) => reservations.now.filter(({ owner }) => owner === me.id)

/**
 * Checks nothing itself: the caller must have made sure of vehicle, dealer and period, and must
 * pass a date with all three parts. The new order goes in front, so the list shows it first.
 */
export function addReservation(me: User, fields: Pick<Reservation, 'vin' | 'dealerCode' | 'reservationType' | 'reservationDate' | 'reservationPeriod' | 'mileage'>) {
  // The booking page sends dates like 2025-3-7. Padding month and day turns that into 2025-03-07,
  // the form the other orders have.
  const [year, month, date] = fields.reservationDate!.split('-')
  reservations.now.unshift({
    ...fields,
    owner: me.id,
    licenseNo: vehiclesOf(me).find(({ vin }) => vin === fields.vin)?.licenseNo,
    reservationId: `YY${dayOf(0).replace(/-/g, '')}${String(61 + reservations.now.length)}`,
    reservationStatus: state.booking,
    reservationDate: [year, month.padStart(2, '0'), date.padStart(2, '0')].join('-'),
    dealerShortname: dealers.find(({ dealerCode }) => dealerCode === fields.dealerCode)?.dealerShortname,
  })
}

/**
 * Leaves out the fields meant for the server and adds what saidOf returns for the order's
 * appraisal.
 */
const shown = ({ owner, vin, mileage, bill, ...order }: Reservation): ReservationRecord => ({ ...order, ...saidOf(order.appraiseId) })

main.post('/maintenanceApp/v1/findRepairAnadMaintenance', ({ me, body }) => {
  // Without a vin the orders of all the user's vehicles are listed.
  const { vin } = body.param
  return pageOf(mine(me).filter(order => !vin || order.vin === vin).map(shown), body)
})

/** Orders of the shop that wait at a dealer's: cancelled by their number */
const fetched = keep(() => new Set<string>())

/**
 * Returns the stored record itself, not a copy. The handlers that cancel or confirm rely on this,
 * since they change the order by assigning to the result.
 */
function find(me: User, { reservationId, roNo }: Record<string, string>) {
  // Orders without a repair have an empty roNo. Without the check for emptiness an empty number in
  // the query would match the first of them.
  const order = mine(me).find(order => order.reservationId === reservationId || (roNo && order.roNo === roNo))
  if (!order)
    throw new Refusal(500, '未查询到该预约单')
  return order
}

main.get('/maintenanceApp/v1/getDetail', ({ me, query }): ReservationDetailRecord => {
  // An orderNo belongs to a purchase in the shop, which has no reservation here. The answer is a
  // made-up booking two days ahead, and only its status depends on whether it was cancelled.
  if (query.orderNo) {
    const dealer = dealers.find(({ dealerCode }) => dealerCode === query.dealerCode)
    return { bookingDetailDTO: { dealerShortname: dealer?.dealerShortname, reservationDate: dayOf(2), reservationPeriod: '09:00-18:00', reservationType: 17401005, reservationStatus: fetched.now.has(query.orderNo) ? state.cancelled : state.booking } }
  }
  const order = find(me, query)
  const { roNo, roStatus, bill, mileage } = order
  // Orders without a bill show zero amounts.
  const amount = bill?.amount ?? 0
  const maintenance = Number(order.reservationType) === MAINTENANCE
  // The repair part is added only when there is a repair order. The bill is split 30 to 70 between
  // labour and parts, so 300 becomes 90.00 and 210.00. The rights are passed on unreduced and may
  // exceed the amount, as with 500 against a bill of 300.
  return {
    roStatus,
    bookingDetailDTO: { ...order, ...maintenance ? { ...items, bookAmount: items.totalAmount } : {} },
    ...roNo
      ? {
          repairDetailDTO: {
            roNo,
            roStatus,
            roCreateDate: `${order.reservationDate} 09:12:00`,
            inMileage: mileage,
            balanceTime: order.balanceDate,
            labourAmount: (amount * 0.3).toFixed(2),
            repairPartAmount: (amount * 0.7).toFixed(2),
            salesPartAmount: '0.00',
            addItemAmount: '0.00',
            rightGift: bill?.rights,
            repairAmount: amount,
          },
          repairLabourListDTO: [{ labourName: '更换机油机滤', stdLabourHour: '0.6' }, { labourName: '底盘螺栓紧固及四轮定位检查', stdLabourHour: '1.2' }],
          repairPartListDTO: items.partList.map(({ name: partName, num: partQuantity }) => ({ partName, partQuantity })),
        }
      : {},
  }
})

main.get('/maintenanceApp/v1/updateMaintenance', ({ me, query }) => {
  // Shop orders are only remembered by number, which getDetail reads back. In a set a second
  // cancellation changes nothing.
  if (query.orderNo)
    return void fetched.now.add(query.orderNo)
  const order = find(me, query)
  // Once the workshop has opened a repair order it is too late to cancel. Cancelled, done and
  // expired orders are refused as well, so a repeated request ends here.
  if (order.roNo || ![state.booked, state.booking].includes(Number(order.reservationStatus)))
    throw new Refusal(500, '当前状态不可取消，请联系服务商')
  order.reservationStatus = state.cancelled
})

// The void keeps the assigned flag from becoming the response.
main.get('/maintenanceOrderApp/v1/modifyDispatchConfirmation', ({ me, query }) => void (find(me, query).jobOff = YES))
// Confirming the bill closes everything at once: work finished, repair settled, reservation done.
// It also opens two follow-ups, the draw through isDraw '0' and an appraisal whose id askFor hands
// out.
main.get('/maintenanceOrderApp/v1/editBillingConfirmation', ({ me, query }) => {
  Object.assign(find(me, query), { jobOff: YES, settlementConfirm: YES, roStatus: work.settled, balanceDate: day(0), isDraw: '0', reservationStatus: state.done, appraiseId: askFor('服务') })
})

main.get('/app/common/getSysDateTime', () => stamp())
// Any other type of draw gets an empty list, not an error.
main.get('/draw/v1/queryDrawList', ({ query }): DrawRecord[] => query.drawType === '97871001'
  ? [{ drawId: '5201', drawPic: `${picture('scene', 'campfire', 750, 420)}?style=rule&season=winter`, drawStartTime: day(-20, '00:00:00'), drawEndTime: day(20, '23:59:59') }]
  : [])

/** The older site's page of the draw: it draws once for each repair order. */
app.get('/quro_wap/pages/prize-draw/prize-draw', (c) => {
  const { businessNo, sign, ruleImage } = c.req.query()
  // Reservations without a repair order have an empty number, so an empty businessNo must not be
  // allowed to match one.
  const order = reservations.now.find(({ roNo }) => roNo && roNo === businessNo)
  if (!order || !sign)
    return c.html(webPage('幸运大抽奖', '<h1>链接已失效</h1>'))
  // The click posts to the page's own address, query included, and then reloads; by then isDraw
  // has changed and the page shows the prize.
  const script = `document.querySelector('button').onclick = async () => { await fetch(location.href, { method: 'POST' }); location.reload() }`
  // The hidden button is there for the script, which looks for a button on either version of the
  // page. Without one querySelector would return null and setting onclick would throw.
  const prize = order.isDraw === '0' ? '<button>立即抽奖</button>' : '<h2>恭喜您获得：洗车券一张</h2><button hidden></button>'
  return c.html(webPage('幸运大抽奖', `<h1>保养有礼 · 幸运大抽奖</h1><img src="${encodeURI(ruleImage).replace(/"/g, '')}"><p>服务单号 ${order.roNo}</p>${prize}`, script))
})
app.post('/quro_wap/pages/prize-draw/prize-draw', (c) => {
  const order = reservations.now.find(({ roNo }) => roNo && roNo === c.req.query('businessNo'))
  // Setting the flag again changes nothing, so a repeated post is harmless to the result. The
  // answer tells whether an order was found.
  if (order)
    order.isDraw = '1'
  return c.json(Boolean(order))
})
