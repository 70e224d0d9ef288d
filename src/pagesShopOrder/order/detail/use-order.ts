import type { ShopAfterSaleRecord, ShopLogisticsTrace } from '@/services/api/after-sales'
import { onLoad, onShow } from '@dcloudio/uni-app'
import { computed, ref, shallowRef } from 'vue'
import { latest } from '@/composables/latest'
import { useLoad } from '@/composables/use-load'
import { useOutcome } from '@/composables/use-outcome'
import { getQueryExpressPassLog, returnsOf } from '@/services/api/after-sales'
import { getHomeAnimationConfig } from '@/services/api/mall'
import { getOrderDetail } from '@/services/api/orders'
import { inBackground, orElse, quietly, single } from '@/services/clients/failure'
import { isUnderway } from '@/services/payment/results'
import { needShopUser, shopUser } from '@/services/shop/user'
import { same } from '@/services/words/constant'
import { isOpen, returnable } from '../returns'

const DAYS_KEY = 'invoice_after_sale_days'

/** Days for which goods can be sent back; nothing where none are set. */
async function readDays(): Promise<number | undefined> {
  const { queryResult: { list } } = await getHomeAnimationConfig({ configKey: DAYS_KEY })
  const text = list.find(({ configKey }) => configKey === DAYS_KEY)?.configInfo
  return text ? Number.parseInt(String(text), 10) : undefined
}

/** An order as it stands each time the page shows, with its parcel and its returns. */
export function useOrder(id: () => string) {
  const trace = shallowRef<ShopLogisticsTrace>()
  /** Unknown until the shop has answered or failed to */
  const returns = shallowRef<ShopAfterSaleRecord[]>()
  const days = ref<number>()
  const [askDays, askReturns, askTrace] = [latest(readDays), latest(returnsOf), latest(getQueryExpressPassLog)]

  const page = useLoad(async () => {
    const user = await needShopUser()
    if (!user)
      return
    inBackground(async () => days.value = await orElse(askDays(), undefined) ?? days.value ?? 0)
    const order = await single(getOrderDetail({ id: id() }))
    inBackground(async () => returns.value = (await orElse(askReturns({ orderId: order.orderId, userId: user.id }), undefined))?.queryResult.list ?? [])
    if (order.expressOrder)
      quietly(async () => trace.value = (await askTrace({ expressOrderId: order.expressOrder!, id: order.id })).queryResult.list[0])
    return order
  })

  onLoad(() => page.load())
  onShow(() => page.state !== 'loading' && shopUser() && page.load())

  const orderNum = () => page.data?.orderId
  // Nobody has been taken to pay for other orders that wait.
  const unheard = useOutcome(page, orderNum, () => same(page.data?.orderStatus, 1) && isUnderway(orderNum()))

  /** Goods are left that no return has taken. */
  const canReturn = computed(() => Boolean(page.data && returns.value && returnable(page.data, returns.value).length))
  const inTime = computed(() => days.value !== undefined && Boolean(page.data) && isOpen(page.data!, days.value))
  /** Before an order is sent there is nothing to send back. */
  const lineReturns = computed(() => [1, 2].some(state => same(state, page.data?.orderStatus)) ? [] : returns.value ?? [])

  return { page, unheard, trace, canReturn, inTime, lineReturns }
}
