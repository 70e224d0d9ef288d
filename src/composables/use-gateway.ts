import { onLoad, onShow, onUnload } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { leadAlipayOut } from '@/platform/alipay'
import { useWebPage } from '@/platform/web-page'
import { waitingPage } from '@/services/payment/bills'
import { backFromPayment, endPayment, FAILED, resultOf } from '@/services/payment/results'
import { useAction } from './use-action'
import { useWayBack } from './use-way-back'

/** What the gateway's page tells of a payment */
export interface Told { billType?: string, orderNo?: string, payMethod?: string }

interface Ways {
  /** The gateway's page */
  src: () => string | undefined
  /** Called once; without a title the payment is done and not yet confirmed. */
  show: (told: Told, title?: string) => unknown
  leave: () => unknown
}

/** The gateway's page, or the one that waits for a result; both tell here what becomes of the payment. `src`, `id` and `hear` belong to a `<web-frame>`. */
export function useGateway({ src: first, show, leave }: Ways) {
  const src = ref('')
  onLoad(() => src.value = first() ?? '')
  leadAlipayOut()

  let chosen: Told = {}
  let shown = false
  function showOnce(...result: Parameters<Ways['show']>) {
    // The page may tell once more while it is being left.
    if (shown)
      return
    shown = true
    show(...result)
  }

  const askResult = useAction(async (told: Told) => {
    // Without a result the page goes on, and its next message asks again.
    const result = await resultOf({ billType: told.billType, orderNum: told.orderNo })
    if (result === FAILED)
      endPayment(told.orderNo)
    if (result)
      showOnce(told, result)
  })

  const { id, hear } = useWebPage(([message]) => {
    const { action, type, params = {} } = message
    if (action === 'optionClick')
      chosen = params
    else if (type === 'finashed')
      showOnce(params)
    else
      askResult(params)
  })

  // The user is back from the app that he has paid with.
  onShow(() => {
    const { payMethod = '', orderNo, billType } = chosen
    if (['weixin', 'alipay'].includes(payMethod))
      src.value = waitingPage({ orderNo, billType })
  })

  onUnload(backFromPayment)
  useWayBack(() => {
    // A result that is still on its way leads nobody back.
    shown = true
    leave()
  })

  return { src, id, hear }
}
