/** An order that is being put together, and what the shop is told of it on the way. */
import type { ShopAddressRecord } from '../api/addresses'
import type { OrderBody, ShopCouponRecord, ShopInvoiceRecord } from '../api/orders'
import type { CartLineRecord, ShopUserRecord } from '../api/shop'
import { same } from '../words/constant'
import { pointsFor, skuOf } from './cart-lines'
import { isDuiHuanShangPin, isPart } from './products'

export interface OrderDraft {
  lines: CartLineRecord[]
  user: ShopUserRecord
  address?: Partial<ShopAddressRecord>
  coupon?: ShopCouponRecord
  /** Of a discount */
  code?: string
  /** Points that pay a part of it */
  points?: number
}

/** Goods that only a coupon buys */
export const isRedemption = ({ lines: [first] }: Pick<OrderDraft, 'lines'>) => isDuiHuanShangPin(first?.productType)
/** Points that the user must have; with a coupon nobody asks for them. */
export const neededPoints = (draft: Pick<OrderDraft, 'lines'>) => isRedemption(draft) ? 0 : pointsFor(draft.lines.filter(({ useBuyType }) => same(useBuyType, 2)))
/** A dealer hands it over and is paid. */
export const isPickup = ({ lines }: Pick<OrderDraft, 'lines'>) => lines.length > 0 && lines.every(isPart)

function receiverOf({ userAddressProvince = '', userAddressCity = '', userAddressRegion = '', userAddressDetail = '', userRealName = '', userPhone = '' }: Partial<ShopAddressRecord> = {}) {
  return { userAddressProvince, userAddressCity, userAddressRegion, userAddressDetail, userAddressName: userRealName, userPhone }
}

const redemptionOrder = (draft: OrderDraft) => isRedemption(draft) ? 9 : undefined

const discounts = ({ coupon, code }: OrderDraft) => ({ discountIdList: coupon && [coupon.id], discountCode: code || undefined })

/** Asks what the order costs. Its phone number is that of whoever pays. */
export function pricingRequest(draft: OrderDraft): OrderBody {
  const { lines, user, address, points } = draft
  return {
    ...receiverOf(address),
    ...discounts(draft),
    userId: user.id,
    userPhone: user.mobile,
    orderType2: redemptionOrder(draft),
    orderSkuList: lines.map(line => ({ skuId: line.id, productType: line.productType, quantity: skuOf(line).checkNum, buyType: line.useBuyType!, checked: true })),
    useIntegralNum: points,
  }
}

type Purpose = 'discount' | 'pay' | 'free' | 'pickup'

/** What the shop is told of an order beside its goods, its discounts and its people */
const tells: Record<Purpose, { invoice?: boolean, points?: boolean, kind?: boolean }> = {
  discount: { invoice: true },
  pay: { invoice: true, points: true },
  free: { points: true, kind: true },
  pickup: {},
}

/** Makes the order, or finds what takes something off it. */
export function orderRequest(draft: OrderDraft, purpose: Purpose, { payType = 3, invoice }: { payType?: number, invoice?: ShopInvoiceRecord } = {}): OrderBody {
  const { lines, user, address, points } = draft
  const told = tells[purpose]
  const title = told.invoice && invoice?.invoiceType ? invoice : undefined
  return {
    ...receiverOf(address),
    ...discounts(draft),
    orderSkuList: lines.map(line => ({ skuId: skuOf(line).id, quantity: skuOf(line).checkNum, buyType: line.useBuyType! })),
    payType,
    orderType2: told.kind ? redemptionOrder(draft) : undefined,
    invoiceInfo: title && JSON.stringify(title),
    invoiceType: invoice?.invoiceType,
    userId: user.id,
    userOwnerPhone: user.mobile,
    userRealName: user.userName,
    userRemark: '',
    useIntegralNum: told.points ? points : undefined,
  }
}

/** Nothing is left to pay for it. */
export const isSettled = ({ amount }: { amount?: string | number }) => !amount || Number(amount) === 0

/** What a page is about, from the one that opens it. It takes it as it opens, and keeps it whatever opens above. */
function handed<T>() {
  let next: T | undefined
  return {
    give: (value?: T) => void (next = value),
    take() {
      const taken = next
      next = undefined
      return taken
    },
  }
}
/** One thing that is bought past the cart */
export const boughtNow = handed<CartLineRecord>()
/** The order for which a coupon or a code is wanted */
export const pendingOrder = handed<OrderBody>()
