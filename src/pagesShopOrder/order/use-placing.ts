import type { Pickup } from './contact'
import type { Checkout } from './use-checkout'
import { computed, ref, shallowRef } from 'vue'
import { useAction, withLoading } from '@/composables/use-action'
import { createOrder, unifiedOrderDAP } from '@/services/api/orders'
import { Failure, inBackground, needed, noAnswer, SessionEnded } from '@/services/clients/failure'
import { getCurrentPagesId, goBack, open } from '@/services/navigation'
import { ask, pause, showToast } from '@/services/notices/messages'
import { checkChannel, payShopOrder, preferred } from '@/services/payment/shop-cashier'
import { useCartStore } from '@/services/shop/cart'
import { pointsFor, withoutLines } from '@/services/shop/cart-lines'
import { isPickup, isRedemption, isSettled, orderRequest } from '@/services/shop/draft'
import { same } from '@/services/words/constant'
import { reportOrder, reportPickup } from './reports'

/** ms after which the mask makes way, although the shop has not answered yet */
const MASK = 8000

const say = (text: string) => showToast(text, { duration: 3000 })

interface Ways {
  /** Asks for everything anew */
  again: () => unknown
  /** Shows the pay sheet */
  choosePayment: () => unknown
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
  async function place<T extends { id: string | number }>(request: Promise<{ queryResult: { list: T[] } }>, pageOf: (order: T) => string, pay?: (order: T) => Promise<unknown>) {
    const page = getCurrentPagesId()
    const { lines } = checkout.draft.value
    const made = needed(request.then(({ queryResult }) => queryResult.list[0]))
    await withLoading(Promise.race([made, pause(MASK)]), '请稍候')
    const order = await made
    const ids = lines.map(({ id }) => id)
    const follow = placed.value = () => open(`/pagesShopOrder/order/${pageOf(order)}`, { id: order.id }, { replace: true })
    inBackground(cart.updateCar(all => withoutLines(all, ids)))
    const here = () => getCurrentPagesId() === page
    try {
      if (here())
        await pay?.(order)
    }
    finally {
      if (here())
        follow()
    }
    return order
  }

  async function placePickup() {
    const { draft, owned } = checkout
    const { contact, store } = pickup
    const address = { ...draft.value.address, userRealName: contact.name, userPhone: contact.phone.trim() }
    const order = { ...orderRequest({ ...draft.value, address }, 'pickup'), point: owned.value, pfjObj: store.value, dapShop: JSON.stringify(store.value) }
    const made = await place(unifiedOrderDAP(order), () => 'orderDetail')
    reportPickup(made, store.value!)
    uni.setStorageSync('pfjUserInfo', { userAddressName: contact.name, userPhone: contact.phone })
    uni.setStorageSync('dapShop', store.value)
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
    const { draft, busy, ready } = checkout
    if (placed.value)
      return placed.value()
    if (!busy.value && !ready.value)
      return again()
    const word = missing()
    if (word)
      return say(word)
    if (!ready.value)
      return
    if (isPickup(draft.value))
      return placePickup()
    if (amount.value > 0)
      return choosePayment()
    await place(createOrder(orderRequest(draft.value, 'free')), () => 'payResult')
  })

  /** The pay sheet's button */
  const confirm = useAction(async () => {
    if (placed.value)
      return placed.value()
    const { draft, invoice, ready } = checkout
    if (!ready.value)
      return
    await checkChannel(channel.value)
    const page = getCurrentPagesId()
    const { lines } = draft.value
    const request = createOrder(orderRequest(draft.value, 'pay', { payType: Number(channel.value), invoice: invoice.value }))
    const done = (order: { amount?: string | number }) => isRedemption(draft.value) || isSettled(order)
    try {
      await place(request, order => done(order) ? 'orderDetail' : 'payResult', async (order) => {
        reportOrder(order, lines, Number(checkout.price.value?.payAmount))
        if (done(order))
          return
        try {
          await payShopOrder(order, channel.value)
        }
        finally {
          // The result shall be there when the user comes back.
          await pause(1000)
        }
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
