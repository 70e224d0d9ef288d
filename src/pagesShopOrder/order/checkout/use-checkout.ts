import type { Points } from './points'
import type { Wanted } from './read-order'
import type { ShopInvoiceRecord } from '@/services/api/orders'
import type { ShopPricingRecord } from '@/services/api/shop'
import type { OrderDraft } from '@/services/shop/draft'
import { computed, ref, shallowRef, watch } from 'vue'
import { latest } from '@/composables/latest'
import { getDiscountCardList, getMaxAvailableIntegral, preOrderMixedPayment } from '@/services/api/orders'
import { preOrderForDAP } from '@/services/api/shop'
import { Failure, inBackground, SessionEnded, single } from '@/services/clients/failure'
import { open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { removeShopSession } from '@/services/session'
import { discountsOf } from '@/services/shop/discounts'
import { boughtNow, isPickup, isRedemption, pricingRequest } from '@/services/shop/draft'
import { limited } from './points'
import { readBalance, readOrder } from './read-order'

/** ms after which a page that waits for its price shows nothing else */
const PATIENCE = 1000

/** The order as it is being put together. Every change makes another draft, and only the one that was priced can be ordered. */
export function useCheckout() {
  const draft = shallowRef<OrderDraft>({ lines: [], user: { id: '' } })
  const asked = shallowRef<OrderDraft>()
  const priced = shallowRef<OrderDraft>()
  const reading = ref(false)
  const busy = computed(() => reading.value || asked.value === draft.value)
  const ready = computed(() => !reading.value && priced.value === draft.value)

  /** The last answer; it stays on the page while the next one is asked for. */
  const price = shallowRef<ShopPricingRecord>()
  const points = shallowRef<Points>()
  /** Whether the order takes points at all */
  const takesPoints = ref(false)
  /** Points that the user has */
  const owned = ref<number>()
  const invoice = shallowRef<ShopInvoiceRecord>()
  /** What the user may have and nobody could read: he would order without it. */
  const lacking = ref('')
  /** Whether he has coupons that fit, once that is known */
  const couponsFit = ref<boolean>()
  /** A coupon or a code has gone: the order takes all the points that it can again. */
  let anew = false
  let runs = 0

  function change(fields: Partial<OrderDraft>) {
    anew ||= (['coupon', 'code'] as const).some(name => name in fields && draft.value[name] && !fields[name])
    draft.value = { ...draft.value, ...fields }
  }

  async function findCoupons(order: OrderDraft) {
    const { user: { id, mobile }, code } = order
    const { queryResult: { list: [lists] } } = await getDiscountCardList({ userId: id, mobile, usedStatus: 1, unifiedOrderDTO: pricingRequest(order), discountCode: code })
    if (draft.value === order)
      couponsFit.value = Boolean(lists?.canUseCouponList?.length)
  }

  async function ask(before: OrderDraft) {
    const pickup = isPickup(before)
    const { queryResult: { list: [limits] } } = await getMaxAvailableIntegral({ ...pricingRequest(before), useIntegralNum: undefined })
    // A change made meanwhile asks for itself.
    if (draft.value !== before)
      return
    takesPoints.value = Number(limits?.maxAvailableIntegral) > 0
    // A dealer takes money only.
    points.value = limited(points.value, pickup ? 0 : Number(limits?.actualMaxIntegral ?? 0), anew)
    anew = false
    const order = asked.value = draft.value = { ...before, points: points.value.used }
    if (isRedemption(order) && !order.coupon) {
      asked.value = undefined
      return
    }

    const call = pickup ? preOrderForDAP : preOrderMixedPayment
    const answer = await single(call(pricingRequest(order))).catch((reason) => {
      // What the shop refuses must not hold up the order; without an answer nothing is known about it.
      if (draft.value === order && reason.answered && !(reason instanceof SessionEnded))
        change({ coupon: undefined, code: undefined })
      throw reason
    })
    if (draft.value !== order)
      return
    const { coupon, code } = discountsOf(answer)
    if ((order.coupon && coupon === undefined) || (order.code && code === undefined))
      return reprice({ coupon: coupon === undefined ? undefined : order.coupon, code: code === undefined ? undefined : order.code })
    price.value = answer
    priced.value = order
    asked.value = undefined
    if (!order.coupon)
      inBackground(findCoupons(order))
  }

  /** Asks for the price, of a changed order if there is a change. The user reads why there is none. */
  async function reprice(fields: Partial<OrderDraft> = {}): Promise<void> {
    change(fields)
    asked.value = draft.value
    const mine = ++runs
    try {
      await ask(draft.value)
    }
    catch (reason) {
      if (!(reason instanceof Failure))
        throw reason
      if (mine !== runs)
        return
      asked.value = undefined
      reason.tell()
    }
  }

  const wanted: Wanted = { item: boughtNow.take() }
  const read = latest(() => readOrder(wanted))

  /** Everything as it stands now: prices, the address and the account may have changed since. */
  async function load() {
    reading.value = true
    const now = await read().catch((reason) => {
      reading.value = false
      priced.value = undefined
      throw reason
    })
    reading.value = false
    if (!now) {
      removeShopSession()
      return open('/pages/mall/index')
    }
    owned.value = now.owned ?? owned.value
    invoice.value = now.titles ? now.titles[0] : invoice.value
    lacking.value = [now.lacksAddress && '收货地址', !now.titles && !invoice.value && '发票抬头'].filter(Boolean).join('、')
    now.order.lines.length ? await reprice(now.order) : change(now.order)
  }

  /** The user's points; where they could not be read they are asked for again. */
  const balance = async () => owned.value ??= await withLoading(readBalance(draft.value.user.id))

  const slow = ref(false)
  watch(busy, (waits, _, stop) => {
    const timer = setTimeout(() => slow.value = waits, waits ? PATIENCE : 0)
    stop(() => clearTimeout(timer))
  })

  return { draft, wanted, busy, ready, slow, price, points, takesPoints, owned, invoice, lacking, couponsFit, balance, change, reprice, load }
}

export type Checkout = ReturnType<typeof useCheckout>
