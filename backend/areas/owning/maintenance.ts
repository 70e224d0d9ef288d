/** Booking a workshop, and the maker's service campaigns. */
import type { User } from '../../world'
import type { AfterSalesActivityDetail, AfterSalesActivityRecord, ServiceBookingRequest } from '@/services/api/maintenance'
import { main, pageOf, Refusal } from '../../server'
import { day, keep, picture, world } from '../../world'
import { dealers } from '../dealers'
import { addReservation, items } from './reservations'
import { vehiclesOf } from './vehicles'

/** Beside the dealers there are small workshops; of this one nobody has told the map yet. */
const workshops = [
  { id: '310109', cityId: '3101', city: '上海市', dealerCode: 'SH009', dealerShortname: '上海Quro崇明服务站', address: '上海市崇明区陈海公路 2118 号', phone: '400-820-8309' },
  ...dealers,
]
/** Not everybody takes part in a campaign. */
const takesPart = (_: unknown, place: number) => place % 3 !== 2

/**
 * Serves both the plain dealer search and the campaign search. An empty city code lets all cities
 * through, and a missing name becomes the empty text, which every name includes. The results are
 * copies with a picture added, so the shared workshop list stays as it is.
 */
function find({ cityCode, dealerShortname = '', campaign }: { cityCode: string, dealerShortname?: string, campaign: boolean }) {
  // The city and name filter has to come first, because takesPart goes by the place in what is
  // left: of five matches the third drops out. The same shop can therefore take part in one search
  // and not in another.
  return workshops
    .filter(({ cityId, dealerShortname: name }) => (!cityCode || cityId === cityCode) && name!.includes(dealerShortname))
    .filter((dealer, place) => !campaign || takesPart(dealer, place))
    .map(dealer => ({ ...dealer, picture: picture('land', `shop-${dealer.dealerCode}`, 400, 300) }))
}

main.post('/maintenanceApp/v1/findDealers', ({ body }) => {
  // The campaign number matters only by being there; which campaign it names makes no difference
  // to the shops found.
  const { cityCode, dealerShortname, activityNo } = body.param
  return pageOf(find({ cityCode, dealerShortname, campaign: Boolean(activityNo) }), body)
})

/** The day that a text like 2025-3-7 names */
function moment(date: string, hour = 0) {
  // Splitting by hand accepts months and days without a leading zero and keeps the result in local
  // time, where parsing an ISO date text would give midnight UTC.
  const [year, month, dayOfMonth] = date.split('-').map(Number)
  // Date counts months from 0, hence the minus one.
  return new Date(year, month - 1, dayOfMonth, hour)
}

/**
 * Starting hours of periods that last one hour each; 12 is left out, and the last one ends at
 * 17:00.
 */
const hours = [9, 10, 11, 13, 14, 15, 16]
/**
 * Each entry is dealer code, date and period joined by commas. Booking and lookup must build it in
 * the same order, or a taken period would show up as free.
 */
const taken = keep(() => new Set<string>())
/** Whoever comes later finds fewer; on Sundays there is only the morning. */
function periodsOf(dealerCode: string, date: string) {
  // Periods that have begun are gone. getDay() is 0 on Sundays, which leaves only the hours before
  // 12. The last test drops hours whose sum with the day of the month divides by 5: on the 7th
  // that is 13:00 (7 + 13 = 20), on the 1st 9:00 and 14:00. A date that cannot be read gives NaN,
  // which fails the first comparison, so the list comes back empty.
  return hours
    .filter(hour => moment(date, hour).getTime() > Date.now() && (moment(date).getDay() || hour < 12) && (moment(date).getDate() + hour) % 5)
    .map(hour => `${String(hour).padStart(2, '0')}:00-${hour + 1}:00`)
    .filter(period => !taken.now.has([dealerCode, date, period].join()))
}

main.post('/maintenanceApp/v1/getAppointmentPeriod/Dict', ({ body: { dealerCode, reservationDate } }) => {
  // Takes 2025-3-7 but not 2025-03-07; the form matters because the text itself becomes part of
  // the key in taken.
  if (!/^\d{4}-[1-9]\d?-[1-9]\d?$/.test(reservationDate))
    throw new Refusal(500, '预约日期有误')
  return periodsOf(dealerCode, reservationDate).map(RESERVE_DESC => ({ RESERVE_DESC }))
})

main.post('/maintenanceApp/v1/queryMaintaince', ({ body }) => {
  // Written as a negated comparison so that NaN, from a missing or unreadable mileage, is refused
  // along with zero and negative numbers.
  if (!(Number(body.mile) > 0))
    throw new Refusal(500, '请输入正确的里程')
  // The id follows the nearest multiple of 5000: a mileage of 12000 gives 2.4, rounded to 2, so
  // 88002.
  return { id: 88000 + Math.round(Number(body.mile) / 5000), ...items }
})

/** The vehicle that is meant; a booking without one is for the user's own. */
function vehicleOf(me: User, vin: string) {
  // Searching only the user's own vehicles means that a foreign vin is refused just like having no
  // vehicle at all. Without a vin the first one is taken.
  const vehicle = vehiclesOf(me).find(vehicle => !vin || vehicle.vin === vin)
  if (!vehicle)
    throw new Refusal(500, '请先绑定车辆')
  return vehicle
}

main.post('/maintenanceApp/v1/addMaintenance', ({ me, body }) => {
  const { vin, dealerCode, reservationType, reservationDate, reservationPeriod, mileage, mobile, takeSendcar, pickUpLongitude } = body as ServiceBookingRequest
  // The vin found here is what gets stored, since the one in the request may be empty.
  const { vin: known } = vehicleOf(me, vin)
  if (!workshops.some(dealer => dealer.dealerCode === dealerCode) || !/^1740100[1-4]$/.test(reservationType) || !mileage)
    throw new Refusal(500, '预约信息不完整')
  if (!/^1\d{10}$/.test(mobile))
    throw new Refusal(500, '请输入正确的联系方式')
  // 12781001 is the code for yes, as in the reservations. Whoever wants the car fetched has to
  // have picked a place for it.
  if (takeSendcar === '12781001' && !pickUpLongitude)
    throw new Refusal(500, '请选择送车地址')
  // The periods are worked out afresh, because since the app loaded them somebody may have booked
  // this one or its hour may have come.
  if (!periodsOf(dealerCode, reservationDate).includes(reservationPeriod))
    throw new Refusal(500, '该时间段已约满，请选择其他时间')
  // Marked only after all the checks, so a refused booking blocks nothing. No await stands between
  // the check and this line, so two requests cannot both get the period.
  taken.now.add([dealerCode, reservationDate, reservationPeriod].join())
  addReservation(me, { vin: known, dealerCode, reservationType, reservationDate, reservationPeriod, mileage })
})

// ---- Campaigns and recalls ----

const campaigns: [name: string, about: string, cost: number, series?: string][] = [
  ['冬季暖车行动', '免费检测蓄电池、防冻液与暖风系统，换装冬季胎享工时八折。', 0],
  ['发动机舱线束固定支架召回', '部分车辆线束支架的固定螺栓扭矩不足，长期颠簸后可能松动。服务商将免费检查并紧固。', 0, 'Quro Y9'],
  ['底盘装甲升级', '为经常走非铺装路面的车辆加装前护板，含材料与工时。', 300],
  ['天窗排水管疏通', '雨季来临前，免费疏通四角排水管。', 0],
  ['车机系统离线地图更新', '到店更新全国离线地图，无信号路段也能导航。', 0],
  ['刹车油更换季', '两年或四万公里更换一次，活动期间含工时。', 198],
  ['四轮定位关怀', '长途归来，方向盘不正？到店免费检测。', 0],
  ['空调深度清洁', '更换滤芯并清洁蒸发箱。', 168],
  ['拖车钩盖板更换', '为早期批次更换加强型盖板。', 0],
  ['轮胎换位与动平衡', '每一万公里一次，磨损更均匀。', 120],
  ['后备厢密封条升级', '减少扬尘进入，涉水后不渗漏。', 0],
  ['灯光夜行检测', '调校大灯高度，更换老化灯泡。', 0],
]

/**
 * One record serves the list as well as the detail page. The fields named here are declared as
 * plain strings, so that the handlers can use them without checking for undefined.
 */
interface Campaign extends AfterSalesActivityRecord, AfterSalesActivityDetail { id: string, activityName: string, activityNo: string, activityExplain: string }

/**
 * A campaign that names a series becomes type 2, the others type 1. The dates are staggered around
 * today: the first runs from 2 days ago to 60 days ahead, the last from 46 days ago to 27 ahead,
 * so at the start all of them are open.
 */
const running = keep(() => campaigns.map(([activityName, activityExplain, allCost, seriesName], i): Campaign => ({
  id: String(700 + i),
  activityId: String(700 + i),
  activityNo: `SH2600${String(41 + i)}`,
  type: seriesName ? 2 : 1,
  activityName,
  activityExplain,
  activityComingTime: `${day(-i * 4 - 2).slice(0, 10)} 至 ${day(60 - i * 3).slice(0, 10)}`,
  activityStartDate: day(-i * 4 - 2),
  activityEndDate: day(60 - i * 3),
  seriesName,
  allCost,
  hourList: [{ manhourName: '到店检测', manhourNum: '0.5' }, { manhourName: activityName, manhourNum: '1.0' }],
})))

/** They concern the first vehicle of the first user. */
const concerned = (vin: string) => vin === vehiclesOf(world.users[0])[0]?.vin ? running.now : []

// The list carries just these six fields; cost, working hours and the separate dates come with the
// detail.
main.post('/cApp/recallService/getAllActivitiesInfo', ({ body }) => pageOf(concerned(body.param.vin).map(({ id, activityNo, type, activityName, activityExplain, activityComingTime }) => ({ id, activityNo, type, activityName, activityExplain, activityComingTime })), body))
// Looked up by activityNo, not by id. For a vehicle that is not concerned the list is empty and
// the result undefined.
main.post('/cApp/recallService/getRecallActivities', ({ body }) => concerned(body.vin).find(({ activityNo }) => activityNo === body.activityNo))
main.post('/cApp/recallService/getActivitiesRangeDealer', ({ body }) => pageOf(find({ cityCode: body.param.cityCode, campaign: true }), body))
