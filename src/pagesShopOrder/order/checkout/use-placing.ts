/*
 * Takes a priced checkout draft to a finished order and on to the page that follows it. `buy`
 * picks the way: a dealer's order, the pay sheet, or an order that costs nothing; `confirm` goes
 * on from the pay sheet. These ways meet in `place`, which sends the request, settles the cart and
 * opens the next page. Both buttons order only while `ready` holds, so the price on the page
 * belongs to the draft that is sent.
 */
import type { Pickup } from './contact'
import type { Checkout } from './use-checkout'
import type { NewOrderRecord } from '@/services/api/orders'
import type { ShopResponse } from '@/services/clients/shop'
import { computed, ref } from 'vue'
import { useAction } from '@/composables/use-action'
import { pause } from '@/platform/pause'
import { remember } from '@/platform/stored'
import { createOrder, unifiedOrderDAP } from '@/services/api/orders'
import { Failure, noAnswer, quietly, SessionEnded, single } from '@/services/clients/failure'
import { goBack, open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { say, showLongToast } from '@/services/notices/messages'
import { checkChannel, payShopOrder, preferred } from '@/services/payment/shop-cashier'
import { sendOnce } from '@/services/send-once'
import { useCartStore } from '@/services/shop/cart'
import { isPickup, isRedemption, isSettled, neededPoints, orderRequest } from '@/services/shop/draft'
import { reportOrder, reportPickup } from '../reports'

/** ms after which the mask makes way, although the shop has not answered yet */
const MASK = 8000

interface Ways {
  /** Asks for everything anew */
  again: () => unknown
  /** Shows the pay sheet */
  choosePayment: () => unknown
}

/**
 * What differs between the kinds of order; `place` does the rest the same way for them.
 */
interface Steps<T> {
  /** The page on which the order is followed */
  pageOf: (order: T) => string
  /**
   * Runs before `pay`, so an order is reported even if its payment fails.
   */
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
  /** The order's own page follows. */
  const placed = ref(false)

  /** Makes the order. Its lines leave the cart, and its page takes the place of this one, if the user is still here. */
  async function place<R extends { orderSkuList: unknown }, T extends { id: string | number }>(request: R, send: (request: R) => Promise<ShopResponse<T>>, { pageOf, report, pay }: Steps<T>) {
    // Read before the first wait: the draft may be another one by the time the shop answers.
    const { lines, user } = checkout.draft.value
    const ids = lines.map(({ id }) => id)
    // An order with id 7 and the page `payResult` gives `/pagesShopOrder/order/payResult?id=7`;
    // without an order it is the list.
    const show = (order?: T) => `/pagesShopOrder/order/${order ? `${pageOf(order)}?id=${order.id}` : 'orderList'}`
    const made = sendOnce({ goods: request.orderSkuList }, () => single(send(request)), {
      show,
      queue: 'shop',
      sent: order => quietly(cart.settle(user.id, ids, Boolean(order))),
    })
    // Ends with the answer or after 8 seconds, whichever is first. If the shop takes 12, the mask
    // goes at 8 and the next line waits for the other 4; the request is not sent again.
    await withLoading(Promise.race([made, pause(MASK)]), '请稍候')
    const order = await made
    if (!order)
      return
    // Set before `report` and `pay`, because `confirm` reads it when something fails: from here on
    // there is an order.
    placed.value = true
    report?.(order)
    // A failed payment still leads to the order's page, and the error then goes on to the caller.
    try {
      await pay?.(order)
    }
    finally {
      open(show(order), {}, { replace: true })
    }
  }

  function placePickup() {
    const { draft, owned } = checkout
    const { contact: { name, phone }, store: { value: store } } = pickup
    // The collector's name and phone replace those of the address in this copy only; the draft
    // keeps its own.
    const address = { ...draft.value.address, userRealName: name, userPhone: phone.trim() }
    const order = { ...orderRequest({ ...draft.value, address }, 'pickup'), point: owned.value, pfjObj: store, dapShop: JSON.stringify(store) }
    return place(order, unifiedOrderDAP, {
      pageOf: () => 'orderDetail',
      report(made) {
        // Contact and dealer are remembered only once the order is made, so a failed attempt
        // leaves the earlier ones.
        reportPickup(made, store!)
        remember('pfjUserInfo', { userAddressName: name, userPhone: phone })
        remember('dapShop', store)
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
    // A balance that could not be read holds nothing up. With 300 owned and 500 needed the order
    // stops here.
    return owned.value !== undefined && owned.value < neededPoints(draft.value) ? '积分不足' : undefined
  }

  /** The order button. Without a price it asks for one, and orders nothing. */
  const buy = useAction(async () => {
    const { draft, invoice, busy, ready } = checkout
    // Neither priced nor being priced, as after a failed request: the tap asks anew.
    if (!busy.value && !ready.value)
      return again()
    const word = missing()
    if (word)
      return showLongToast(word)
    // Still being priced. This comes after `missing`, so the user learns what is lacking even
    // while he waits.
    if (!ready.value)
      return
    if (isPickup(draft.value))
      return placePickup()
    // Freight counts: goods at 0 with freight of 1000 fen still go to the pay sheet.
    if (amount.value > 0)
      return choosePayment()
    const order = orderRequest(draft.value, 'free', { invoice: invoice.value })
    await place(order, createOrder, { pageOf: () => 'payResult' })
  }, { otherwise: again })

  /** The pay sheet's button */
  const confirm = useAction(async () => {
    const { draft, invoice, price, busy, ready } = checkout
    await checkChannel(channel.value)
    // Checked after the wait above, during which the draft may have changed.
    if (!ready.value)
      return busy.value || again()
    const { lines } = draft.value
    const total = Number(price.value?.payAmount)
    const request = orderRequest(draft.value, 'pay', { payType: Number(channel.value), invoice: invoice.value })
    const redeemed = isRedemption(draft.value)
    // Nothing is left to pay, so `pay` returns at once and the order's own page opens instead of
    // the result.
    const done = (order: NewOrderRecord) => redeemed || isSettled(order)
    try {
      await place(request, createOrder, {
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
      // Only a failure before there was an order is told here and leads back; after that `place`
      // has already opened the next page.
      if (placed.value || !(reason instanceof Failure) || reason instanceof SessionEnded)
        throw reason
      await say(reason.message || noAnswer, { title: '发生了错误' })
      goBack()
    }
  })

  return { agreed, channel, amount, buy, confirm, placed }
}
