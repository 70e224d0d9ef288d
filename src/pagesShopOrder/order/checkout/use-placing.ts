import type { Pickup } from './contact'
import type { Checkout } from './use-checkout'
import type { NewOrderRecord } from '@/services/api/orders'
import type { ShopResponse } from '@/services/clients/shop'
import { computed, ref, shallowRef } from 'vue'
import { useAction, withLoading } from '@/composables/use-action'
import { pause } from '@/platform/pause'
import { createOrder, unifiedOrderDAP } from '@/services/api/orders'
import { Failure, inBackground, needed, noAnswer, SessionEnded } from '@/services/clients/failure'
import { getCurrentPagesId, goBack, open } from '@/services/navigation'
import { ask, showLongToast } from '@/services/notices/messages'
import { checkChannel, payShopOrder, preferred } from '@/services/payment/shop-cashier'
import { sendOnce } from '@/services/send-once'
import { useCartStore } from '@/services/shop/cart'
import { pointsFor, withoutLines } from '@/services/shop/cart-lines'
import { isPickup, isRedemption, isSettled, orderRequest } from '@/services/shop/draft'
import { same } from '@/services/words/constant'
import { reportOrder, reportPickup } from '../reports'

/** ms after which the mask makes way, although the shop has not answered yet */
const MASK = 8000

interface Ways {
  /** Asks for everything anew */
  again: () => unknown
  /** Shows the pay sheet */
  choosePayment: () => unknown
}

interface Steps<T> {
  /** The page on which the order is followed */
  pageOf: (order: T) => string
  report?: (order: T) => void
  pay?: (order: T) => Promise<unknown>
}

/** From the order button to the page where the order is followed */
export function usePlacing(checkout: Checkout, pickup: Pickup, { again, choosePayment }: Ways) {
  const cart = useCartStore()
  const agreed = ref(false)
  const channel = ref(preferred)
  /** Fen, freight included */
  const amount = computed(() => Number(checkout.price.value?.payAmount ?? 0) + Number(checkout.price.value?.expressPrice ?? 0))
  /** Leads to the order that was made of this draft: there is never a second one. */
  const placed = shallowRef<() => void>()

  /** Makes the order. Its lines leave the cart, and its page takes the place of this one, if the user is still here. */
  async function place<T extends { id: string | number }>(send: () => Promise<ShopResponse<T>>, { pageOf, report, pay }: Steps<T>) {
    const page = getCurrentPagesId()
    const here = () => getCurrentPagesId() === page
    const { lines } = checkout.draft.value
    const showOrders = () => open('/pagesShopOrder/order/orderList', {}, { replace: here() })
    const made = sendOnce(() => needed(send().then(({ queryResult }) => queryResult.list[0])), showOrders)
    await withLoading(Promise.race([made, pause(MASK)]), '请稍候')
    const order = await made
    if (!order) {
      placed.value = showOrders
      return
    }
    const follow = placed.value = () => open(`/pagesShopOrder/order/${pageOf(order)}`, { id: order.id }, { replace: here() })
    const ids = lines.map(({ id }) => id)
    inBackground(cart.updateCar(all => withoutLines(all, ids)))
    report?.(order)
    if (!here())
      return await ask({ text: '您的订单已提交', confirm: '查看订单' }) && follow()
    try {
      await pay?.(order)
    }
    finally {
      if (here())
        follow()
    }
  }

  function placePickup() {
    const { draft, owned } = checkout
    const { contact: { name, phone }, store: { value: store } } = pickup
    const address = { ...draft.value.address, userRealName: name, userPhone: phone.trim() }
    const order = { ...orderRequest({ ...draft.value, address }, 'pickup'), point: owned.value, pfjObj: store, dapShop: JSON.stringify(store) }
    return place(() => unifiedOrderDAP(order), {
      pageOf: () => 'orderDetail',
      report(made) {
        reportPickup(made, store!)
        uni.setStorageSync('pfjUserInfo', { userAddressName: name, userPhone: phone })
        uni.setStorageSync('dapShop', store)
      },
    })
  }

  function missing(): string | undefined {
    const { draft, owned } = checkout
    if (!agreed.value)
      return '请阅读并勾选Quro销售条款'
    if (isPickup(draft.value))
      return pickup.missing()
    if (!draft.value.address?.userAddressCity)
      return '请选择地址'
    const points = pointsFor(draft.value.lines.filter(({ useBuyType }) => same(useBuyType, 2)))
    return owned.value !== undefined && owned.value < points ? '积分不足' : undefined
  }

  /** The order button. Without a price it asks for one, and orders nothing. */
  const buy = useAction(async () => {
    const { draft, invoice, busy, ready } = checkout
    if (placed.value)
      return placed.value()
    if (!busy.value && !ready.value)
      return again()
    const word = missing()
    if (word)
      return showLongToast(word)
    if (!ready.value)
      return
    if (isPickup(draft.value))
      return placePickup()
    if (amount.value > 0)
      return choosePayment()
    const order = orderRequest(draft.value, 'free', { invoice: invoice.value })
    await place(() => createOrder(order), { pageOf: () => 'payResult' })
  })

  /** The pay sheet's button */
  const confirm = useAction(async () => {
    if (placed.value)
      return placed.value()
    const { draft, invoice, price, ready } = checkout
    await checkChannel(channel.value)
    if (!ready.value)
      return
    const page = getCurrentPagesId()
    const { lines } = draft.value
    const total = Number(price.value?.payAmount)
    const request = orderRequest(draft.value, 'pay', { payType: Number(channel.value), invoice: invoice.value })
    const redeemed = isRedemption(draft.value)
    const done = (order: NewOrderRecord) => redeemed || isSettled(order)
    try {
      await place(() => createOrder(request), {
        pageOf: order => done(order) ? 'orderDetail' : 'payResult',
        report: order => reportOrder(order, lines, total),
        async pay(order) {
          if (done(order))
            return
          try {
            await payShopOrder(order, channel.value)
          }
          finally {
            // The result shall be there when the user comes back.
            await pause(1000)
          }
        },
      })
    }
    catch (reason) {
      if (placed.value || getCurrentPagesId() !== page || !(reason instanceof Failure) || reason instanceof SessionEnded)
        throw reason
      await ask({ title: '发生了错误', text: reason.message || noAnswer, confirm: '确定', cancel: '' })
      goBack()
    }
  })

  return { agreed, channel, amount, buy, confirm, placed }
}
