/*
 * Books a right for a vehicle at a shop on a chosen day. The query fills the form, then a shop is
 * proposed and the vehicle is described while the user goes on typing. Submitting makes sure that
 * a shop has been looked for, adds the user's data and sends the booking through sendOnce. The
 * form values are the state that all these steps share.
 */
import type { BookingShop, RightsBookingRequest } from '@/services/api/rights'
import { onLoad } from '@dcloudio/uni-app'
import { pick } from 'es-toolkit'
import { useForm } from '@/components/form-rows/use-form'
import { onPick } from '@/composables/picks'
import { useAction } from '@/composables/use-action'
import { queryBookShopList, saveRightsBookOrder } from '@/services/api/rights'
import { getVinMessageByVin } from '@/services/api/vehicles'
import { inBackground } from '@/services/clients/failure'
import { useAuthStore } from '@/services/login/auth'
import { useQuery } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { toastBack } from '@/services/notices/messages'
import { sendOnce } from '@/services/send-once'

const blank: RightsBookingRequest = {
  coverPic: '',
  dealerCode: '',
  shopName: '',
  vin: '',
  modelName: '',
  modelCode: '',
  mileage: '',
  equName: '',
  productId: '',
  bookTime: '',
  remark: '',
  userId: '',
  createPerson: '',
  customerName: '',
  mobile: '',
}

/** A right, a shop and a day. */
export function useRightBooking(chooseDay: (day: string) => void) {
  const query = useQuery<Record<'vin' | 'productId' | 'equName', string>>()

  // Only the day carries a message; the chooser gets the day that stands in the form now, so it
  // can start from there.
  const form = useForm(blank, ({ bookTime }) => [
    { key: 'equName', label: '预约使用权益', readonly: true },
    { key: 'bookTime', label: '预约日期', open: () => chooseDay(bookTime), icon: 'quroxiala', message: '请选择预约日期' },
    { key: 'remark', label: '备注', as: 'area', placeholder: '请填写备注' },
  ])

  const take = ({ shopName, shopNo, coverPic }: BookingShop) => form.set({ shopName: shopName ?? '', dealerCode: shopNo, coverPic: coverPic ?? '' })
  onPick<BookingShop>('serveceData', take)

  /** The best one, until the user has chosen. Where there is none, the right is booked without a shop. */
  let looked = false
  // The form is checked after the answer, not before the request, because the user may pick a shop
  // meanwhile and that choice has to stay. When the request fails, looked remains false, and
  // submit tries again.
  async function findShop() {
    const [best] = await withLoading(queryBookShopList({ productId: form.values.productId, queryType: 'star', latitude: '', longitude: '', shopName: '' }))
    looked = true
    if (best && !form.values.dealerCode)
      take(best)
  }
  const propose = useAction(findShop)

  // A vehicle without a record leaves the three fields as empty texts. A mileage of 0 becomes '0',
  // since only null and undefined are replaced.
  async function describe() {
    const { modelName, modelCode, mileage } = await getVinMessageByVin({ vin: form.values.vin }) ?? {}
    form.set({ modelName: modelName ?? '', modelCode: modelCode ?? '', mileage: String(mileage ?? '') })
  }

  onLoad(() => {
    const { vin = '', productId = '', equName = '' } = query
    // Has to come first: findShop reads productId from the form, and describe reads vin.
    form.set({ vin, productId, equName })
    propose()
    if (vin)
      inBackground(describe)
  })

  const submit = useAction(async () => {
    if (!looked && !form.values.dealerCode)
      await findShop()
    const { id, userName, mobile = '' } = await withLoading(useAuthStore().wholeUser())
    const name = String(userName ?? '')
    // A copy of the form at this moment, so edits made during the sending don't reach it. The same
    // name is sent as creator and as customer.
    const booking = { ...form.values, userId: String(id ?? ''), createPerson: name, customerName: name, mobile }
    // What sendOnce is given to tell one booking from another: a changed remark alone leaves these
    // four as they are.
    const wanted = pick(booking, ['vin', 'productId', 'dealerCode', 'bookTime'])
    const sent = sendOnce(wanted, () => saveRightsBookOrder(booking).then(() => true), {
      show: '/pagesMine/order/otherService/otherService',
      unheard: { title: '没有收到预约结果', text: '权益可能已经预约，请先到其他服务中查看，以免重复预约。', confirm: '查看预约' },
      made: { text: '预约成功', confirm: '查看预约' },
    })
    // The request is mapped to true, so the toast depends on its having succeeded and not on what
    // the server answers.
    if (await withLoading(sent))
      await toastBack('提交成功', 1000)
  })

  return { form, submit }
}
