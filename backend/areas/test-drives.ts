/** Test drives, as they are booked. */
import { main, Refusal } from '../server'
import { day, keep } from '../world'
import { dealers } from './dealers'
import { dictionaries } from './dictionaries'
import { series } from './series'

const AT_HOME = 18241002
const appointments = keep(() => [] as { appointmentId: string, owner: string }[])

// The checks throw before anything is stored, so a refused booking leaves no trace and uses up no
// number.
main.post('/customer/testDriveAppointmentCEnd/add', ({ me, body }) => {
  if (!series.some(({ code }) => code === body.driveSeries))
    throw new Refusal(500, '车系不存在')
  if (!dealers.some(({ dealerCode }) => dealerCode === body.dealerCode))
    throw new Refusal(500, '门店不存在')
  // A drive at home also needs a remark. Number lets testType arrive as a string.
  if (!dictionaries[1824][body.testType] || (Number(body.testType) === AT_HOME && !body.remark))
    throw new Refusal(500, '请完善试驾信息')
  if (body.phone !== me.mobile || body.dataSource !== 17241001)
    throw new Refusal(500, '预约信息有误')
  // The suffix counts all bookings kept so far, whoever made them and on whatever day: the third
  // ends in 0003. Removing entries from the list would make numbers repeat.
  const appointmentId = `SJ${day(0).slice(0, 10).replace(/-/g, '')}${String(appointments.now.length + 1).padStart(4, '0')}`
  appointments.now.push({ appointmentId, owner: me.id })
  return { appointmentId }
})
