import type { ShopAfterSaleRecord, ShopLogisticsTrace } from '@/services/api/after-sales'
import type { ShopOrderRecord } from '@/services/api/orders'
import { onLoad, onShow } from '@dcloudio/uni-app'
import { computed, ref, shallowRef } from 'vue'
import { useLoad } from '@/composables/use-load'
import { getQueryExpressPassLog, returnsOf } from '@/services/api/after-sales'
import { getHomeAnimationConfig } from '@/services/api/mall'
import { getOrderDetail } from '@/services/api/orders'
import { inBackground, needed, orElse } from '@/services/clients/failure'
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
  const order = shallowRef<ShopOrderRecord>()
  const trace = shallowRef<ShopLogisticsTrace>()
  /** Unknown until the shop has answered or failed to */
  const returns = shallowRef<ShopAfterSaleRecord[]>()
  const days = ref<number>()
  let newest = 0

  const page = useLoad(async () => {
    const mine = ++newest
    const take = (call: Promise<() => void>) => inBackground(call.then(keep => mine === newest && keep()))

    const user = await needShopUser()
    if (!user)
      return
    take(orElse(readDays(), undefined).then(found => () => days.value = found ?? days.value ?? 0))
    const found = await needed(getOrderDetail({ id: id() }).then(({ queryResult }) => queryResult.list[0]))
    if (mine !== newest)
      return
    order.value = found
    take(orElse(returnsOf({ orderId: found.orderId, userId: user.id }), undefined).then(answer => () => returns.value = answer?.queryResult.list ?? []))
    if (found.expressOrder)
      take(getQueryExpressPassLog({ expressOrderId: found.expressOrder, id: found.id }).then(({ queryResult }) => () => trace.value = queryResult.list[0]))
  })

  onLoad(() => page.load())
  onShow(() => page.state !== 'loading' && shopUser() && page.load())

  /** Goods are left that no return has taken. */
  const canReturn = computed(() => Boolean(order.value && returns.value && returnable(order.value, returns.value).length))
  const inTime = computed(() => days.value !== undefined && Boolean(order.value) && isOpen(order.value!, days.value))
  /** Before an order is sent there is nothing to send back. */
  const lineReturns = computed(() => [1, 2].some(state => same(state, order.value?.orderStatus)) ? [] : returns.value ?? [])

  return { page, order, trace, canReturn, inTime, lineReturns }
}
