/** The rights of vehicles, and the bookings by which their owners use them. */
import type { User } from '../../world'
import type { RightsBookingRequest, RightsBookOrderRecord, RightsDetail } from '@/services/api/rights'
import { main, Refusal } from '../../server'
import { day, keep, world } from '../../world'
import { dealers } from '../dealers'
import { mileageOf, vehiclesOf } from './vehicles'

/**
 * Kept as text because `isRepair` and `isFilter` come from the query string and are compared with
 * these directly.
 */
const YES = '12781001'
const NO = '12781002'
/**
 * The gap in the destructuring skips the middle code, which no entry of `granted` uses; `TIMES`
 * and `GIGABYTES` below skip theirs in the same way.
 */
const [counted, , periodic] = [97911001, 97911002, 97911003]
const [TIMES, , GIGABYTES] = [97921001, 97921002, 97921003]

/**
 * Adds two fields to the API's shape. `rightsOf` spreads a row's fields into its result, so both
 * travel with the right wherever it goes.
 */
interface Granted extends RightsDetail {
  /** Its codes are copied and used at a counter. */
  isCounter?: boolean
  /** A path of the partner's site, for `externalUrl` and `reserveInfoUrl` */
  partner?: string
}

/** What comes with every new vehicle */
const granted: [name: string, days: number, fields: Partial<Granted>][] = [
  ['首次保养', 340, { rightsType: 97901001, isRepair: YES, serviceType: counted, productNum: 1, usedCount: 0, productUnit: TIMES, useDefine: 98001001 }],
  ['终身免费基础检测', 3650, { rightsType: 97901001, isRepair: YES, serviceType: counted, productNum: 1, usedCount: 0, productUnit: TIMES, useDefine: 98001003 }],
  ['冬季防冻液更换与暖风系统检查（限指定服务商）', 75, { rightsType: 97901001, isRepair: YES, serviceType: counted, productNum: 2, usedCount: 1, productUnit: TIMES, useDefine: 98001002 }],
  ['轮胎换位', -12, { rightsType: 97901001, isRepair: YES, serviceType: counted, productNum: 2, usedCount: 1, productUnit: TIMES, useDefine: 98001002 }],
  ['道路救援', 700, { rightsType: 97901002, serviceType: counted, productNum: 3, usedCount: 0, productUnit: TIMES, useDefine: 98001002, productDesc: '全国范围内免费拖车100公里，请拨打##4008200000##，全年无休。' }],
  ['车联网流量', 500, { rightsType: 97901003, serviceType: periodic, productNum: 2, usedCount: 0, productUnit: GIGABYTES, flowFrequency: 97931001, useDefine: 98001003 }],
  ['精洗一次', 120, { rightsType: 97901004, serviceType: counted, productNum: 4, usedCount: 2, productUnit: TIMES, useDefine: 98001001 }],
  ['代客泊车', 45, { rightsType: 97901005, serviceType: counted, productNum: 3, usedCount: 0, productUnit: TIMES, useDefine: 98001001, isGetCode: NO, productDesc: '市中心合作停车场免费代客泊车一次。领取后请向工作人员出示核销码。' }],
  ['山野酒店连住礼遇', 200, { rightsType: 97901005, serviceType: counted, productNum: 2, usedCount: 0, productUnit: TIMES, useDefine: 98001001, isExternal: YES, isOpenInApp: NO, partner: '/partner/hotel?from=quro', productDesc: '合作酒店连住两晚，第二晚免费。' }],
  ['机场贵宾厅', 300, { rightsType: 97901005, serviceType: counted, productNum: 1, usedCount: 0, productUnit: TIMES, useDefine: 98001002, isExternal: YES, isOpenInApp: YES, partner: '/partner/lounge', productDesc: '国内主要机场贵宾厅，含一位同行者。' }],
  ['咖啡兑换券', 60, { rightsType: 97901005, serviceType: counted, productNum: 2, usedCount: 1, productUnit: TIMES, useDefine: 98001001, isCounter: true }],
  ['车主专属客服', 3650, { rightsType: 97901005, serviceType: 97911004, productDesc: '专属客服全程跟进用车、保养与出行的每一个问题。工作日 8:00 至 22:00，周末及节假日 9:00 至 18:00。如需帮助，请拨打##4008200000##，报上您的车牌号即可。' }],
]

/** Rights whose units have all been claimed since */
export const claimed = keep(() => new Set<string>())

/**
 * Builds the list anew on each call from `granted`; what lasts between calls is only `claimed`. A
 * VIN that the user hasn't bound gives an empty list and not a refusal, so callers that need the
 * right must check for it, as `saveRightsBookOrder` does.
 */
export function rightsOf(me: User, vin: string): Granted[] {
  return vehiclesOf(me).some(vehicle => vehicle.vin === vin)
    ? granted.map(([productName, days, fields], i) => {
        // The last three characters of the VIN and the row's place: row 3 of LUR8Y9G04PA000101
        // becomes 1013. `claimed` holds these ids, so moving rows in `granted` would pass a claim
        // on to another right.
        const userRightsDetailId = `${vin.slice(-3)}${i}`
        // The earning day lies 730 days before the end but at least 40 days back: 340 gives -390,
        // while 3650 would give 2920 and is held at -40. `isGetCode` has to stand after the
        // spread, or the NO of a row would hide that it has been claimed; rows that don't set it
        // get YES.
        return { vin, productId: String(7 + i), userRightsDetailId, productName, earnTime: day(fields.isGetCode === NO ? -40 : Math.min(days - 730, -40)), endTime: day(days, '23:59:59'), ...fields, isGetCode: claimed.now.has(userRightsDetailId) ? YES : fields.isGetCode ?? YES }
      })
    : []
}

// Each filter applies only when its parameter is there. `rightsType` is a number in the rows and
// text in the query, hence `String`. With `isFilter` at YES a right needs units left, so 2 used of
// 4 stays; a right without counts compares NaN with NaN and drops out.
main.get('/v1/rights/queryRightsByUser', ({ me, query: { vin, rightsType, isRepair, isFilter } }) => rightsOf(me, vin)
  .filter(right => (!rightsType || String(right.rightsType) === rightsType) && (!isRepair || right.isRepair === isRepair))
  .filter(({ productNum, usedCount }) => isFilter !== YES || Number(productNum) > Number(usedCount)))

/**
 * The stored form. `owner`, `vin` and `mileage` are for finding and filtering, and `shown` takes
 * them off before a booking goes into a list.
 */
interface Booking extends RightsBookOrderRecord { owner: string, vin: string, mileage: string }

/**
 * Starting bookings for the first user. They use places 0 and 1 of that user's vehicles and a
 * dealer of the user's city, so the data in `world`, `vehicles` and `dealers` must keep supplying
 * two bound vehicles and at least one such dealer.
 */
const bookings = keep(() => {
  const [owner] = world.users
  const vehicles = vehiclesOf(owner)
  const shops = dealers.filter(({ cityId }) => cityId === owner.city)
  // The last digit of the status ends the booking id and also picks the shop, so the starting ids
  // differ as long as no status is used twice. The date in the id is three days before the booked
  // day.
  const booking = (place: number, days: number, bookStatus: number, productName: string): Booking => ({
    owner: owner.id,
    vin: vehicles[place].vin,
    license: vehicles[place].licenseNo,
    bookId: `QY${day(days - 3).slice(0, 10).replace(/-/g, '')}${bookStatus % 10}`,
    bookStatus,
    bookTime: day(days).slice(0, 10),
    productName,
    shopName: shops[bookStatus % shops.length].dealerShortname,
    writeOffTime: bookStatus === 98501003 ? day(days, '15:42:10') : '',
    mileage: mileageOf(vehicles[place].vin),
  })
  // One booking for each status from 98501001 to 98501004. Only 98501003 gets a `writeOffTime`, on
  // which the detail answer's list of used rights depends.
  return [booking(0, 4, 98501001, '精洗一次'), booking(1, 6, 98501002, '精洗一次'), booking(0, -30, 98501003, '精洗一次'), booking(1, -61, 98501004, '冬季防冻液更换与暖风系统检查（限指定服务商）')]
})

// All checks come before the one write, so a refused request leaves no booking behind.
main.post('/v1/rights/saveRightsBookOrder', ({ me, body }) => {
  const { vin, productId, equName: productName, bookTime, dealerCode, shopName, mileage } = body as RightsBookingRequest
  // Split by hand so that the date is taken in local time; the month is lowered by one because
  // `Date` counts months from 0.
  const [year, month, date] = bookTime.split('-').map(Number)
  const today = new Date()
  // The last minute of the day is compared, so today can still be booked. The negation matters: a
  // date that can't be read makes the comparison false and is refused, whereas `<=` would let it
  // through.
  if (!(new Date(year, month - 1, date, 23, 59) > today))
    throw new Refusal(500, '预约日期不正确')
  // `productId` is the row's place plus 7, as text, so the first right is '7'. An unbound VIN
  // fails here too, since its list of rights is empty.
  if (!rightsOf(me, vin).some(right => right.productId === productId))
    throw new Refusal(500, '未查询到该权益')
  // The dealer is optional; only a code that was sent has to exist.
  if (dealerCode && !dealers.some(dealer => dealer.dealerCode === dealerCode))
    throw new Refusal(500, '未查询到该服务商')
  // The check of the rights has already shown that this VIN is bound, so a vehicle is found here.
  const licenseNo = vehiclesOf(me).find(vehicle => vehicle.vin === vin)?.licenseNo
  // Put first so that lists start with the latest booking. The id ends in the number of bookings
  // so far, which makes 04 after the four starting ones. Cancelling changes a status and removes
  // nothing, so that number keeps growing.
  bookings.now.unshift({ owner: me.id, vin, license: licenseNo, bookId: `QY${day(0).slice(0, 10).replace(/-/g, '')}${String(bookings.now.length).padStart(2, '0')}`, bookStatus: 98501001, bookTime, productName, shopName, writeOffTime: '', mileage })
})

const mine = (me: User) => bookings.now.filter(({ owner }) => owner === me.id)
/**
 * Works by leaving out: a field added to `Booking` is sent to the client unless it is named here
 * as well.
 */
const shown = ({ owner, vin, mileage, ...booking }: Booking): RightsBookOrderRecord => booking

/**
 * Looks only among the user's own bookings, so somebody else's id is answered like an unknown one.
 * It returns the stored object, which is how cancelling takes effect.
 */
function find(me: User, bookId: string) {
  const booking = mine(me).find(booking => booking.bookId === bookId)
  if (!booking)
    throw new Refusal(500, '未查询到该预约')
  return booking
}

// `vin` may hold several VINs joined by commas; without it the bookings of all vehicles are
// listed.
main.get('/v1/rights/queryRightsBookOrder2C', ({ me, query: { vin } }) => mine(me).filter(booking => !vin || vin.split(',').includes(booking.vin)).map(shown))
main.get('/v1/rights/queryBookOrderDetail', ({ me, query }) => {
  const { mileage, ...booking } = find(me, query.bookId)
  // `shown` removes the mileage, so the detail puts it back. An empty `writeOffTime` counts as not
  // yet used and gives null in place of a list.
  return { bookOrderDetail: { ...shown({ mileage, ...booking }), mileage }, usedRightsList: booking.writeOffTime ? [{ productName: booking.productName, usedCount: 1 }, { productName: '内饰除尘', usedCount: 1 }] : null }
})
main.get('/v1/rights/cancelRightsBookOrder', ({ me, query }) => {
  const booking = find(me, query.bookId)
  // Only a booking still at 98501001 can be cancelled, so a second request for the same one is
  // refused.
  if (booking.bookStatus !== 98501001)
    throw new Refusal(500, '该预约已处理，不可取消')
  booking.bookStatus = 98501004
})
