/** Roadside rescue. A rescuer takes half a minute to be found, sets out at once, and comes nearer with every look. */
import type { User } from '../../world'
import type { RescueOrderRecord, RescuePositionRecord, RescueRequest } from '@/services/api/rescue'
import { main, Refusal } from '../../server'
import { keep, stamp, world } from '../../world'

const MINUTE = 60_000
/**
 * Only done and cancelled are ever stored, as the end of a rescue. The other four follow from the
 * time since the call, so no timer has to move an order on.
 */
const state = { waiting: 99081001, assigned: 99081002, cancelled: 99081003, setOut: 99081004, there: 99081005, done: 99081006 }
/** Minutes after the call */
const steps = { assigned: 0.5, setOut: 2, there: 32 }
const rescuer = { name: '马师傅', tel: '13908220110', car: '川A·J1120' }
/** Degrees between the rescuer's garage and whoever has called */
const distance = { latitude: 0.062, longitude: -0.048 }

interface Rescue extends RescueOrderRecord {
  owner: string
  /**
   * Milliseconds since the epoch. State, arrival time and the rescuer's position are all worked
   * out from this one value.
   */
  called: number
  /**
   * Where the caller stands, and so the point at which the rescuer arrives.
   */
  latitude: number
  longitude: number
  /** How it ended */
  end?: number
}

/**
 * The first order was called 14 minutes before the list was made, so its rescuer is already on the
 * way; the other two have ended.
 */
const rescues = keep(() => {
  const [{ id: owner, mobile, userName }] = world.users
  // The given fields are spread last and so replace the defaults, as the licence plate of the
  // oldest order does.
  const order = (id: number, minutes: number, fields: Partial<Rescue>): Rescue => {
    const called = Date.now() - minutes * MINUTE
    return { id: String(id), owner, called, rescueNum: `JY${stamp(called).slice(0, 10).replace(/-/g, '')}${id}`, licensePlateNum: '川A7Q3K9', reportName: String(userName), mobile, latitude: 30.915, longitude: 103.572, ...fields }
  }
  // Newest first, the order that new calls keep by going in at the front.
  return [
    order(4103, 14, { serviceType: 99141001, rescueAddress: '四川省成都市都江堰市S106川西旅游环线青城山镇段，距青城山隧道入口约300米应急停车带' }),
    order(3877, 31 * 24 * 60, { serviceType: 99141003, rescueAddress: '四川省成都市武侯区天府大道北段1700号环球中心地下停车场', end: state.done, appraiseStarScore: 4 }),
    order(3541, 96 * 24 * 60, { licensePlateNum: '川A2B618', rescueAddress: '四川省阿坝藏族羌族自治州小金县四姑娘山镇', end: state.cancelled }),
  ]
})

/**
 * A stored end wins over the clock. Otherwise the minutes decide: below 0.5 waiting, below 2
 * assigned, below 32 set out, from then on there.
 */
function stateOf({ called, end }: Rescue) {
  const minutes = (Date.now() - called) / MINUTE
  return end ?? (minutes < steps.assigned ? state.waiting : minutes < steps.setOut ? state.assigned : minutes < steps.there ? state.setOut : state.there)
}

/**
 * What the app gets to see: owner, call time, coordinates and end stay here, and the state and a
 * readable time take their place.
 */
function shown({ owner, called, latitude, longitude, end, ...order }: Rescue): RescueOrderRecord {
  // The record was taken apart in the parameter list, so it is put together again for stateOf.
  const rescueState = stateOf({ owner, called, latitude, longitude, end, ...order })
  // While nobody has been found, or once the call is cancelled, there is no rescuer to ring, so
  // the number stays empty.
  return { ...order, rescueState, sourceDate: stamp(called), salvationPersonTelno: [state.waiting, state.cancelled].includes(rescueState) ? '' : rescuer.tel }
}

const mine = (me: User) => rescues.now.filter(({ owner }) => owner === me.id)

main.get('/zvk/deliveryAppointmentCApp/queryProcessedList', ({ me, query }) => {
  // The list would hold only the user's own orders anyway; a differing id is refused instead of
  // being answered with them.
  if (query.id !== me.id)
    throw new Refusal(500, '只能查询本人的救援单')
  return mine(me).map(shown)
})

main.post('/zvk/deliveryAppointmentCApp/addRescueInformationCApp', ({ me, body }) => {
  const { userId, licensePlateNum, rescueAddress, rescueRemark, reportName, mobile, actGpsX, actGpsY } = body as RescueRequest
  if (userId !== me.id)
    throw new Refusal(500, '用户信息有误，请重新登录')
  // Number() makes a missing coordinate NaN and an empty one 0, and both are refused. A coordinate
  // of exactly 0 is refused with them.
  if (!rescueAddress || !rescueRemark || !reportName || !Number(actGpsX) || !Number(actGpsY))
    throw new Refusal(500, '救援信息不完整')
  if (!/^1\d{10}$/.test(mobile))
    throw new Refusal(500, '请输入正确的手机号码')
  // Read once, so that the date in the rescue number and the start of the clock cannot fall on
  // different days.
  const called = Date.now()
  // With the three orders from the beginning the first new id is 4107. Orders are not removed
  // here, so the length keeps growing and no id comes twice.
  const id = String(4104 + rescues.now.length)
  // X is the longitude and Y the latitude. Without an end the order starts out as waiting.
  rescues.now.unshift({ id, owner: me.id, called, rescueNum: `JY${stamp(called).slice(0, 10).replace(/-/g, '')}${id}`, licensePlateNum, reportName, mobile, rescueAddress, latitude: Number(actGpsY), longitude: Number(actGpsX) })
})

main.get('/zvk/deliveryAppointmentCApp/getPosition/{id}', ({ me, params }): RescuePositionRecord => {
  // Looking through the user's own orders makes a foreign id the same as an unknown one.
  const order = mine(me).find(({ id }) => id === params.id)
  if (!order)
    throw new Refusal(500, '未查询到该救援单')
  const { called, latitude, longitude } = order
  // The share of the way still to go, held between 0 and 1 so that the rescuer neither starts
  // before setting out nor drives past the caller. After 14 minutes it is 1 - (14 - 2) / 30 = 0.6,
  // which puts the latitude at 30.915 + 0.6 * 0.062 = 30.9522.
  const left = Math.min(1, Math.max(0, 1 - ((Date.now() - called) / MINUTE - steps.setOut) / (steps.there - steps.setOut)))
  return {
    'expectedArrivalTime': stamp(called + steps.there * MINUTE),
    'rescueCarNumber': rescuer.car,
    'rescuePersonName': rescuer.name,
    'rescuePersonTel': rescuer.tel,
    'rescuePersonLatitude': String(latitude + left * distance.latitude),
    'rescuePersonLongitude': String(longitude + left * distance.longitude),
    'userLatitude': latitude,
    'userLongitude': longitude,
    '400Phone': '4008200000',
  }
})
