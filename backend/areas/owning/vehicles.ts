/** Vehicles in the dealers' system, and who of the app's users has bound which. */
import type { User } from '../../world'
import type { BindCheckResult, BoundVehicleRecord, VehicleBindingForm } from '@/services/api/vehicles'
import process from 'node:process'
import { main, Refusal } from '../../server'
import { keep, world } from '../../world'
import { cutOut, series } from '../buying/series'
import { dealers } from '../dealers'

/**
 * Values of `isRental`. They decide how a vehicle is unbound: one that is `CONNECTED` keeps its
 * binding and only changes its certification status.
 */
const CONNECTED = '88011001'
const PLAIN = '88011002'
/**
 * `check` tells the user of this limit before the form, and `binding` enforces it again when the
 * form arrives.
 */
const MOST = 3

/** Which user owns it, its plate, what it is, and how far its certification is */
const sold: [vin: string, owner: number, plate: string, code: string, rental: string, status?: number][] = [
  ['LUR8Y9G04PA000101', 0, '川A7Q3K9', 'Y9', CONNECTED, 10681003],
  ['LUR8C7G04PA000102', 0, '川A2B618', 'C7', PLAIN],
  ['LUR8P8G04PA000103', 1, '沪B9F220', 'P8', CONNECTED, 10681001],
  ['LUR8M3G04PA000104', 3, '陕A5D871', 'M3', PLAIN],
  ['LUR8Y9G04PA000105', 4, '新A6T005', 'Y9', CONNECTED, 10681003],
  ['LUR8P8G04PA000106', 4, '新A1X930', 'P8', CONNECTED, 10681006],
  ['LUR8C7G04PA000107', 4, '新A3K552', 'C7', PLAIN],
  // Bound by nobody yet
  ['LUR8E5G04PA000108', 0, '川AD12345', 'E5', CONNECTED, 10681001],
  ['LUR8M3G04PA000109', 1, '', 'M3', PLAIN],
  ['LUR8Y9G04PA000110', 2, '浙A8Y777', 'Y9', PLAIN],
]
/**
 * Counts the rows at the end of `sold` that start without a binding. `bindings` leaves out that
 * many and `next` looks at that many, so a row added there must be counted here.
 */
const unbound = 3

/** In kilometres */
export const mileageOf = (vin: string) => String(20480 + 5230 * sold.findIndex(([known]) => known === vin))

/**
 * `owner` is the object from `world.users` itself, and later checks compare it by identity. The
 * `id` is missing because it belongs to a binding.
 */
type Known = Omit<BoundVehicleRecord, 'id'> & { owner: User }

/**
 * The map keeps the order of `sold`, on which the slices in `bindings` and `next` rely.
 */
const known = keep(() => new Map(sold.map(([vin, owner, licenseNo, code, isRental, status], i): [string, Known] => {
  // Each code in `sold` must exist in `series`; otherwise this destructuring throws.
  const { name, look } = series.find(one => one.code === code)!
  // A user whose city has no dealer gets the first dealer of all.
  const dealer = dealers.find(({ cityId }) => cityId === world.users[owner].city) ?? dealers[0]
  // Dates and numbers follow from the row's place, so they are the same on each start. Row 0 is
  // registered on 2021-03-18 and row 1 on 2024-04-18; a vehicle without a plate has no date. Row 1
  // has engine number E2403217. The region is the first two digits of the city followed by four
  // zeros.
  return [vin, {
    vin,
    owner: world.users[owner],
    ownerId: `CUST${1000 + i}`,
    ownerName: String(world.users[owner].userName ?? '陈一舟'),
    salesType: '1',
    licenseNo,
    drivingLicenseRegistrationDate: licenseNo ? `202${4 - (i + 3) % 4}-0${3 + i % 6}-18` : '',
    engineNo: `E${2403180 + i * 37}`,
    dealerRegion: `${dealer.cityId!.slice(0, 2)}0000`,
    dealerCity: dealer.cityId,
    dealerShortName: dealer.dealerShortname,
    store: dealer.dealerCode,
    serviceId: `${dealer.dealerCode}-A`,
    seriesName: name,
    modelName: ['探索版', '远行版', '限量版'][i % 3],
    seriesUrl: cutOut(look),
    isRental,
    vehicleCertificationStatus: status,
  }]
})))

/**
 * The rest pattern makes a new object for each binding, without the owner. Changing `default` or
 * the certification status of a binding therefore leaves `known` as it was. The first vehicle of
 * each user becomes the default.
 */
const bindings = keep(() => new Map(world.users.map(user => [user.id, [...known.now.values()].slice(0, -unbound).filter(({ owner }) => owner === user).map(({ owner, ...vehicle }, i): BoundVehicleRecord => ({
  ...vehicle,
  id: `b${vehicle.vin.slice(-3)}`,
  default: i ? 12781002 : 12781001,
}))])))

/** Owning a vehicle changes what somebody is. */
const title = (user: User, owner: boolean) => Object.assign(user, owner ? { userType: 97331001, certifyType: 97601001 } : { userType: 97331002, certifyType: 97601002 })

// Whoever has just registered has none yet.
export const vehiclesOf = ({ id }: User) => bindings.now.get(id) ?? bindings.now.set(id, []).get(id)!

/**
 * Finds a vehicle whether or not anybody has bound it, while `bound` looks only among the user's
 * own.
 */
function find(vin: string): Known {
  const vehicle = known.now.get(vin)
  if (!vehicle)
    throw new Refusal(500, '未查询到该车辆，请确认车架号')
  return vehicle
}

/** A vehicle of the user's own */
export function bound(me: User, vin: string) {
  // This is the stored binding and no copy, so what a caller changes on it stays changed.
  const vehicle = vehiclesOf(me).find(vehicle => vehicle.vin === vin)
  if (!vehicle)
    throw new Refusal(500, '您未绑定该车辆')
  return vehicle
}

/**
 * Lists need fewer fields than the detail. `default` is a reserved word and can't become a
 * variable by shorthand, so it is read from the rest.
 */
function short({ id, vin, licenseNo, ownerName, seriesName, modelName, seriesUrl, isRental, vehicleCertificationStatus, ...vehicle }: BoundVehicleRecord) {
  return { id, vin, licenseNo, ownerName, seriesName, modelName, seriesUrl, isRental, vehicleCertificationStatus, default: vehicle.default }
}

main.get('/vehicleBinding/queryBindingVehicle', ({ me }) => vehiclesOf(me).map(short))
// Without a default vehicle the answer is an empty object.
main.get('/vehicleBinding/queryDefaultVehicle', ({ me }) => vehiclesOf(me).filter(vehicle => vehicle.default === 12781001).map(short)[0] ?? {})
main.get('/vehicleBinding/getDetailByVin/{vin}', ({ me, params }) => bound(me, params.vin))
// `bound` runs first and refuses before anything is worked out from the VIN. LUR8Y9G04PA000101
// gives model code 8Y9G and, as row 0, 20480 km; each further row adds 5230.
main.get('/vehicleBinding/getVinMessageByVin', ({ me, query }) => ({ modelName: bound(me, query.vin).modelName, modelCode: query.vin.slice(3, 7), mileage: mileageOf(query.vin) }))
main.get('/vehicleBinding/switchVehicles/{vin}', ({ me, params }) => {
  // Called for its refusal alone. Without it, an unbound VIN would make the loop below take the
  // default from every vehicle.
  bound(me, params.vin)
  vehiclesOf(me).forEach(vehicle => vehicle.default = vehicle.vin === params.vin ? 12781001 : 12781002)
})

// A photo shows whatever vehicle this user could bind next.
function next(me: User) {
  // The user's vehicles are dropped before the slice, so the window moves back as bindings are
  // added. The first user starts with 108, 109 and 110 and, once 108 is bound, sees 107, 109 and
  // 110.
  const free = [...known.now.values()].filter(({ vin }) => !vehiclesOf(me).some(vehicle => vehicle.vin === vin)).slice(-unbound)
  // Prefers a vehicle that this user owns. There is a first one to fall back on, since at most
  // three of the ten can be bound by one user.
  return free.find(({ owner }) => owner === me) ?? free[0]
}
main.post('/vehicleBinding/VINIdentify', ({ me }) => next(me).vin)
main.post('/vehicleBinding/VINIdcard', ({ me }) => {
  const { vin, engineNo, drivingLicenseRegistrationDate } = next(me)
  return { vin, engineNo, drivingLicenseRegistrationDate, useCharacter: '非营运' }
})

/**
 * An unknown VIN is refused, but a full list and a different owner are ordinary answers, told
 * apart by `maxBindFlag` and `flag`. The limit comes first, so a user with three vehicles hears of
 * it whoever the owner is. `owner` is taken out so that no user record gets into the answer.
 */
function check(me: User, vin: string): BindCheckResult {
  const { owner, ...vehicle } = find(vin)
  if (vehiclesOf(me).length >= MOST)
    return { maxBindFlag: 1, maxBindMessage: `您已绑定${MOST}台车辆，如需绑定新车辆，请先解绑。` }
  if (owner !== me)
    return { vin, flag: 1 }
  return { ...vehicle, flag: 0 }
}
main.get('/vehicleBinding/VIN/{vin}', ({ me, params }) => check(me, params.vin))
main.get('/vehicleBinding/NEWVIN/{vin}', ({ me, params }) => check(me, params.vin))

/**
 * The way for someone who isn't the recorded owner: the phone number must be the owner's. Nothing
 * is remembered between asking for a code and checking it, so both requests pass through here.
 */
function asOwner(vin: string, mobile: string) {
  const { owner, ...vehicle } = find(vin)
  if (owner.mobile !== mobile)
    throw new Refusal(500, '该手机号与车主预留手机号不一致')
  return vehicle
}
// `void` drops the vehicle, so this answers only with success or a refusal.
main.get('/vehicleBinding/getSmsCode', ({ query }) => void asOwner(query.vin, query.mobile))
main.post('/vehicleBinding/checkVinPhoneSmsCode', ({ body: { vin, mobile, smsCode } }) => {
  const vehicle = asOwner(vin, mobile)
  if (smsCode !== '1234')
    throw new Refusal(500, '验证码错误')
  return vehicle
})

main.post('/vehicleBinding/binding', ({ me, body }) => {
  const { vin, ownerName, licenseNo, engineNo, dealerCity, store } = body as VehicleBindingForm
  // The form must bring a plate even for a vehicle recorded without one, such as 000109.
  if (!vin || !ownerName || !licenseNo || !engineNo || !dealerCity || !store)
    throw new Refusal(500, '车辆信息不完整')
  const { owner, ...vehicle } = find(vin)
  const list = vehiclesOf(me)
  // Checked before the limit, so a user with three vehicles who binds one of them again is told
  // that it is already bound.
  if (list.some(one => one.vin === vin))
    throw new Refusal(500, '该车辆已绑定，请勿重复绑定')
  if (list.length >= MOST)
    throw new Refusal(500, `每个用户只允许绑定${MOST}台车`)
  // What the form says overrides the record, while `id` and `default` come last and are set here
  // whatever the form holds. The length is read before the push, so the first vehicle becomes the
  // default. `list` is the stored array, and pushing is enough to save.
  list.push({ ...vehicle, ...body, id: `b${vin.slice(-3)}`, default: list.length ? 12781002 : 12781001 })
  title(me, true)
})

main.get('/vehicleBinding/v2/unbinding', ({ me, query: { vin, pin } }) => {
  const vehicle = bound(me, vin)
  // Here the binding stays in the list: the vehicle keeps its place as default and still counts
  // towards `MOST`.
  if (vehicle.isRental === CONNECTED) {
    // `test` turns a missing PIN into the text "undefined", which fails the pattern like any other
    // wrong entry.
    if (!/^\d{4,6}$/.test(pin))
      throw new Refusal(500, 'PIN码错误')
    // The connected-car service lets it go later.
    vehicle.vehicleCertificationStatus = 10681006
    return
  }
  if (pin !== process.env.VEHICLE_UNBINDING_PIN)
    throw new Refusal(500, 'PIN码错误')
  // The filter makes a new array, so it has to be stored again below.
  const rest = vehiclesOf(me).filter(one => one !== vehicle)
  // If the default vehicle was the one removed, the first of those left takes over. With none left
  // there is nothing to mark.
  if (rest.length && !rest.some(one => one.default === 12781001))
    rest[0].default = 12781001
  bindings.now.set(me.id, rest)
  // The user stays an owner while at least one vehicle is left.
  title(me, rest.length > 0)
})

// Dealers whose code ends in 4 have nobody to choose, so the empty list can occur too. The first
// person's id ends in -A, the same form as the `serviceId` in `known`.
main.get('/vehicleBinding/getServiceSelectList', ({ query: { dealerCode } }) => dealerCode.endsWith('4')
  ? []
  : ['王磊', '赵敏', '孙一航'].map((EMPLOYEE_NAME, i) => ({ USER_ID: `${dealerCode}-${'ABC'[i]}`, EMPLOYEE_NAME })))
