/** Test drives, from the booking to the dealer's sheet. */
import type { User } from '../../world'
import type { TestDriveOrderRecord } from '@/services/api/car-orders'
import { main, pageOf, Refusal } from '../../server'
import { day, keep, stamp, world } from '../../world'
import { dealers } from '../dealers'
import { dictionaries } from '../dictionaries'
import { cutOut, series } from './series'

/**
 * The testType that makes a remark compulsory when a drive is booked.
 */
const AT_HOME = 18241002
/**
 * A booking starts as OPEN, and that is the one state from which it can be cancelled.
 */
const [OPEN, CONFIRMED, CANCELLED] = [17251001, 17251002, 17251003]

/**
 * owner serves to tell the accounts apart and is taken off before a record goes out.
 */
type Appointment = TestDriveOrderRecord & { owner: string }

/**
 * The series and the dealer must exist, because both lookups are taken as found; the booking route
 * checks them first. more comes last, so a seeded record can replace the status or the dealer's
 * address.
 */
function appointment(me: User, id: string, code: string, dealerCode: string, applyTime: string, more: Partial<Appointment> = {}): Appointment {
  const { name, look } = series.find(one => one.code === code)!
  const dealer = dealers.find(one => one.dealerCode === dealerCode)!
  return { appointmentId: id, owner: me.id, dealerCode, dealerShortname: dealer.dealerShortname, address: dealer.address, seriesName: name, appletThumbnailFileName: cutOut(look), applyTime, applyStatus: OPEN, ...more }
}

/** What the dealer has written down of a drive */
function sheet(code: string, dealerCode: string, days: number, testDriveStatus: number): Partial<Appointment> {
  const dealer = dealers.find(one => one.dealerCode === dealerCode)!
  return { testDriveStatus, testDealerShortname: dealer.dealerShortname, dealerAddress: dealer.address, testSeriesName: series.find(one => one.code === code)!.name, startTime: day(days, '14:05:00'), endTime: day(days, '14:50:00') }
}

/**
 * Newest first, the order in which new bookings are put in as well. The third one was driven two
 * days after it was booked, hence -60 and -58.
 */
const appointments = keep(() => {
  const me = world.users[0]
  return [
    appointment(me, 'SJ0004', 'E5', 'CD001', day(-1, '20:12:44'), { driveAppointmentTime: '14:00-15:00', address: '成都市锦江区中纱帽街 8 号（100%绿电展厅）' }),
    appointment(me, 'SJ0003', 'P8', 'CD002', day(-3, '11:30:08'), { driveAppointmentTime: '10:00-11:00', applyStatus: CONFIRMED }),
    appointment(me, 'SJ0002', 'Y9', 'CD001', day(-60, '09:02:31'), { driveAppointmentTime: '14:00-15:00', ...sheet('Y9', 'CD001', -58, 17261005) }),
    appointment(me, 'SJ0001', 'C7', 'CD001', day(-430, '18:47:19'), { applyStatus: CANCELLED }),
  ]
})

// The series and dealer checks must stay ahead of the call to appointment, which would fail on an
// unknown code.
main.post('/customer/testDriveAppointmentCEnd/add', ({ me, body }) => {
  if (!series.some(({ code }) => code === body.driveSeries))
    throw new Refusal(500, '车系不存在')
  if (!dealers.some(({ dealerCode }) => dealerCode === body.dealerCode))
    throw new Refusal(500, '门店不存在')
  // testType may come as text or number: the dictionary lookup takes either, and the comparison
  // converts it. A drive at home needs a remark too.
  if (!dictionaries[1824][body.testType] || (Number(body.testType) === AT_HOME && !body.remark))
    throw new Refusal(500, '请完善试驾信息')
  // Strict on both sides: the phone must be the account's own, and dataSource must be a number,
  // not its text.
  if (body.phone !== me.mobile || body.dataSource !== 17241001)
    throw new Refusal(500, '预约信息有误')
  // The day without hyphens, then a running number of four digits. Four seeds make the first new
  // one end in 0005. This stays unique because cancelled bookings remain in the list.
  const appointmentId = `SJ${day(0).slice(0, 10).replace(/-/g, '')}${String(appointments.now.length + 1).padStart(4, '0')}`
  appointments.now.unshift(appointment(me, appointmentId, body.driveSeries, body.dealerCode, stamp()))
  return { appointmentId }
})

/**
 * The array is new but the records in it are the kept ones, so cancelling through it changes the
 * stored booking.
 */
const mine = (me: User) => appointments.now.filter(({ owner }) => owner === me.id)
main.post('/customer/customerOrderCEnd/getAppointmentInfoPage', ({ me, body }) => pageOf(mine(me).map(({ owner, ...one }) => one), body))
main.post('/customer/testDriveAppointmentCEnd/cancelReservation', ({ me, body }) => {
  const found = mine(me).find(({ appointmentId, dealerCode }) => appointmentId === body.appointmentId && dealerCode === body.dealerCode)
  // One refusal covers a booking that is unknown, belongs to somebody else, names another dealer
  // or is no longer open, since a missing record gives undefined here.
  if (found?.applyStatus !== OPEN)
    throw new Refusal(500, '该预约不可取消')
  found.applyStatus = CANCELLED
})
