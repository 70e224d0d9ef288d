/*
 * Keeps the state of a workshop booking and sends it. Dealer and day together start a lookup of
 * free times, and leaving the mileage row may start a cost estimate; both run in the background
 * and write into refs that the form rows read. Sending waits for the last lookup, checks the form,
 * then joins vehicle, region and estimate to the values. The dealer code has a hidden row, so it
 * has to arrive through `change`, which also starts the lookup.
 */
import type { ServiceBooking } from '@/services/api/maintenance'
import type { Region } from '@/services/places/pick-place'
import dayjs from 'dayjs'
import { computed, reactive, ref } from 'vue'
import { useForm } from '@/components/form-rows/use-form'
import { latest } from '@/composables/latest'
import { useAction } from '@/composables/use-action'
import { usePulled } from '@/composables/use-pulled'
import { addMaintenance, getAppointmentPeriodDict, queryMaintenance } from '@/services/api/maintenance'
import { inBackground, orElse } from '@/services/clients/failure'
import { systemParam } from '@/services/dictionary'
import { open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'
import { pickPlace, regionOf } from '@/services/places/pick-place'
import { sendOnce } from '@/services/send-once'
import { withQuery } from '@/services/words/address'
import { constant, isYes, same } from '@/services/words/constant'

/**
 * Object keys are strings, so the codes are too. The pick-up order is left out of the choices.
 */
const kinds = Object.entries(constant.reservationType).map(([code, label]) => ({ code, label })).filter(({ code }) => !same(code, constant.pickUpOrder))
const yesNo = [{ code: String(constant.isTrue), label: '是' }, { code: String(constant.isFalse), label: '否' }]

/**
 * The two pick-up codes and the total stay empty while the form is filled in; `send` supplies
 * them.
 */
const blank: ServiceBooking = {
  dealerCode: '',
  reservationType: '',
  reservationDate: '',
  reservationPeriod: '',
  takeSendcar: '',
  pickUpAddress: '',
  pickUpLongitude: '',
  pickUpLatitude: '',
  pickUpCityCode: '',
  pickUpProvinceCode: '',
  contactName: '',
  contactInformation: '',
  mileage: '',
  totalAmount: '',
  remark: '',
}

/** A booking as it is filled in: the dealer's times follow the day, the estimate follows the mileage. */
export function useBooking(about: () => Promise<{ vin: string, activityNo: string }>, chooseDay: (day: string) => void) {
  /** Whether dealers fetch the vehicle at all */
  const fetched = usePulled(async () => isYes(await systemParam(10000042)), false)
  const periods = ref<{ code: string, label: string }[]>([])

  /** What is being asked for. Nobody has to wait for it to go on with the form. */
  const asking = reactive({ periods: false, cost: false })

  // The last lookup of times, kept so that `send` can wait for it. It starts out resolved: without
  // a lookup there is nothing to wait for.
  let askedPeriods = Promise.resolve()
  const askPeriods = latest(getAppointmentPeriodDict)
  async function findPeriods() {
    const { dealerCode, reservationDate } = form.values
    // Emptied before the request, so that the former day's times cannot be picked meanwhile. With
    // no options, the row's tap goes to `choosePeriodLater`.
    periods.value = []
    asking.periods = true
    try {
      const answer = await askPeriods({ dealerCode, reservationDate })
      // The description is both code and label, so `reservationPeriod` holds the text itself, and
      // the check below compares texts.
      periods.value = answer.map(({ RESERVE_DESC: text }) => ({ code: text, label: text }))
    }
    finally {
      asking.periods = false
      // The time of another day is none, also where nobody knows this day's.
      if (!periods.value.some(({ code }) => code === form.values.reservationPeriod))
        form.set({ reservationPeriod: '' })
    }
    // Reached after an answer alone: a failed request leaves through `finally` and is not reported
    // as a full day.
    if (!periods.value.length)
      showToast('当天已约满，请选择其他日期')
  }

  // Answers a tap on the row while there are no times: without a day it asks for one, during a
  // lookup it does nothing, otherwise it looks again, which also covers a lookup that failed.
  function choosePeriodLater() {
    if (!form.values.reservationDate)
      showToast('请先选择预约时间')
    else if (!asking.periods)
      askedPeriods = orElse(findPeriods(), undefined)
  }

  // The answer carries the mileage it was asked for, so `estimate` can tell whether it still fits.
  // After 10000 is changed to 12000, the cost found for 10000 no longer matches and the estimate
  // is null until the new one is there.
  const askEstimate = latest(async (mile: string) => ({ mile, cost: await queryMaintenance({ vin: (await about()).vin, mile }) }))
  const found = ref<Awaited<ReturnType<typeof askEstimate>>>()
  /** Nobody waits for it, and that of another mileage is none. */
  const estimate = computed(() => found.value?.mile === form.values.mileage ? found.value.cost : null)
  const findCost = () => inBackground(async () => {
    asking.cost = true
    found.value = await askEstimate(form.values.mileage).finally(() => asking.cost = false)
  })

  // Kept as a promise so that the address appears without waiting for its region; `send` waits for
  // it. Without a chosen place it is empty, and both codes become ''.
  let region: Promise<Region> = Promise.resolve({})
  const choosePlace = useAction(async () => {
    // If picking fails, this throws before anything is set, and the former address and region stay
    // together.
    const place = await pickPlace()
    region = regionOf(place)
    form.set({ pickUpAddress: place.name || place.address, pickUpLongitude: place.longitude, pickUpLatitude: place.latitude })
  })

  const message = '请填写完整信息'
  const icon = 'quroxiala'
  // Rows depend on the values: the pick-up question needs `fetched`, and its address row also a
  // yes. The period row has options or a tap handler, not both.
  const form = useForm(blank, ({ reservationType, reservationDate, reservationPeriod, mileage, takeSendcar }) => [
    { key: 'dealerCode', label: '', message, hidden: true },
    { key: 'reservationType', card: '维修预约申请', label: '预约类型', placeholder: '请选择预约类型', options: kinds, icon, message },
    { key: 'reservationDate', label: '预约时间', text: reservationDate && dayjs(reservationDate).format('YYYY-MM-DD'), placeholder: '请选择预约时间', open: () => chooseDay(reservationDate), icon, message },
    { key: 'reservationPeriod', label: '预约时间段', placeholder: asking.periods ? '正在查询' : '请选择预约时间段', options: periods.value, text: reservationPeriod, open: periods.value.length ? undefined : choosePeriodLater, icon, message },
    { key: 'mileage', label: '预约维保里程 (KM)', placeholder: '请输入预约维保里程', keyboard: 'number', left: () => mileage && same(reservationType, constant.maintenance) && findCost(), message },
    ...(fetched.value ? [{ key: 'takeSendcar' as const, label: '是否取送车', placeholder: '请选择是否取送车', options: yesNo, icon } as const] : []),
    ...(fetched.value && isYes(takeSendcar) ? [{ key: 'pickUpAddress' as const, label: '送车地址', placeholder: '请选择送车地址', open: choosePlace, icon: 'quroa-Frame21', message } as const] : []),
    { key: 'contactName', label: '联系人姓名', placeholder: '请输入联系人姓名', maxlength: 11 },
    { key: 'contactInformation', label: '联系方式', placeholder: '请输入联系方式', keyboard: 'number', maxlength: 11 },
  ])

  /** Each dealer has times of his own, and others for each day. */
  function change(fields: Partial<ServiceBooking>) {
    // Set first, because `findPeriods` reads dealer and day from the form. The lookup runs
    // whichever field was changed, once both are there.
    form.set(fields)
    if (form.values.dealerCode && form.values.reservationDate)
      askedPeriods = orElse(findPeriods(), undefined)
  }

  const send = useAction(async () => {
    // A time that the new day lacks is not sent.
    await withLoading(askedPeriods)
    // Checked after the wait, since the lookup may just have cleared the chosen time.
    if (!form.valid())
      return
    const [{ vin, activityNo }, { cityCode: pickUpCityCode = '', provinceCode: pickUpProvinceCode = '' }] = await withLoading(Promise.all([about(), region]))
    const { dealerCode, reservationDate, reservationPeriod, contactInformation: mobile, contactName: customerName } = form.values
    const orders = withQuery('/pagesMine/order/reservation/list', { vin: vin || undefined })
    // The later keys replace the blanks of the form. Without a fitting estimate, total and
    // `maintenanceId` are ''; a total of 0 is sent as '0'.
    const booking = { ...form.values, pickUpCityCode, pickUpProvinceCode, totalAmount: String(estimate.value?.totalAmount ?? ''), maintenanceId: estimate.value?.id ?? '', vin, activityNo, mobile, customerName }
    // Success is turned into true, whatever the answer holds, because a falsy result here keeps
    // the user on the form.
    if (!await withLoading(sendOnce({ vin, dealerCode, reservationDate, reservationPeriod }, () => addMaintenance(booking).then(() => true), { show: orders, made: { text: '预约成功' } })))
      return
    // Nobody comes back to a form that is still filled in, and books twice.
    open('/pages/common/pay-success', { title: '预约成功', funcName: '维保订单', funcPath: orders, cover: '/static/images/pay-success-bg.png' }, { replace: true })
  }, { rest: 2000 })

  // An incomplete form stops here, before `send` waits for anything.
  return { form, estimate, asking, change, submit: () => form.valid() && send() }
}
