/** Orders of the shop: what goods would cost, what takes something off, and how they are paid. */
import type { Least } from '../clients/shapes'
import type { ShopShape } from '../clients/shop'
import type { Code } from '../records'
import type { OrderedSku, OrderLineRecord, ShopPricingRecord } from './shop'
import { shopReq } from '../clients/shop'
import { priced } from './shop'

/** What an invoice says. `invoiceType` 1 is a person's, 2 a company's, which has a `registerNo`. */
export interface ShopInvoiceRecord {
  invoiceType: 1 | 2
  invoiceSubType: 1
  invoiceTitle: string
  registerNo?: string
  email: string
}

/** Fen, or points where the coupon is counted in them; `discountRate` 85 leaves 85 % to pay. */
interface CouponRule { discountPrice?: number, discountRate?: number, overPrice?: number }

export interface ShopCouponRecord {
  id: Code
  discountConfigId?: Code
  startTime: Code
  endTime: Code
  quroDiscountConfig: {
    discountName: string
    /** Set where a sum has to be reached */
    subDiscountType?: Code
    discountType8?: {
      /** 1 an amount, 2 a rate */
      subDiscountType?: Code
      /** 2: counted in points */
      selectIntegralOrMoneyType?: Code
      discountType1Json?: CouponRule
      discountType2Json?: CouponRule
      description?: string
    }
  }
}

export interface ShopCouponLists {
  canUseCouponList?: ShopCouponRecord[]
  /** The user has them, but not for this order. */
  notUsableCouponList?: ShopCouponRecord[]
  usedCouponList?: ShopCouponRecord[]
  timeOutCouponList?: ShopCouponRecord[]
}

/** 1 usable, 2 expired, 3 used */
export type CouponStatus = 1 | 2 | 3

/** What the shop is told of an order, be it to price it, to find its coupons or to make it. */
export interface OrderBody {
  orderSkuList: OrderedSku[]
  userId: Code
  userPhone?: string
  discountIdList?: Code[]
  discountCode?: string
  useIntegralNum?: number
  [field: string]: unknown
}

const named: [Least<ShopCouponRecord>] = [{ quroDiscountConfig: { discountName: '' } }]
const findCoupons = shopReq.post<ShopCouponLists, { userId?: Code, pageSize: number, usedStatus: CouponStatus, mobile?: string, unifiedOrderDTO?: OrderBody, discountCode?: string }>('/getDiscountByUserIdOrMobile', { least: { canUseCouponList: named, notUsableCouponList: named, usedCouponList: named, timeOutCouponList: named } })
/** Coupons of a user, for an order where one is given. */
export const getDiscountCardList = (query: { userId?: Code, mobile?: string, usedStatus: CouponStatus, unifiedOrderDTO?: OrderBody, discountCode?: string }) => findCoupons({ ...query, pageSize: 9999 })

export const getUserPointApi = shopReq.post<{ integralNum?: number }, { userId: Code }>('/getUserIntegral')
/** Whether an order takes points at all, and how many. */
export const getMaxAvailableIntegral = shopReq.post<{ maxAvailableIntegral?: number, actualMaxIntegral?: number }, OrderBody>('/getMaxAvailableIntegral')
export const preOrderMixedPayment = shopReq.post<ShopPricingRecord, OrderBody>('/preOrderMixedPayment', priced)

export const getInvoice = shopReq.post<ShopInvoiceRecord, { userId: Code }>('/revurove/quroInvoice/findList')
export const createInvoice = shopReq.post<unknown, ShopInvoiceRecord>('/revurove/quroInvoice/create')
/** `invoiceInfo` is the title as JSON. */
export const submitInvoice = shopReq.post<unknown, { orderId: string, invoiceInfo: string, invoiceType: string }>('/submitInvoice')

/** What an order is paid with. */
export interface ShopPaymentRecord {
  id: Code
  /** yuan; nothing or 0 where nothing is left to pay */
  amount?: Code
  tradeId?: string
  notifyUrl?: string
  orderNum?: string
  dealerCode?: string
  /** JSON: Alipay's page is its `data.reqUrl`. */
  aliPayStr?: string
}

/** An order that has just been made */
export interface NewOrderRecord extends ShopPaymentRecord { orderId?: string, orderType2?: Code }

const makeOrder = shopReq.post<NewOrderRecord, OrderBody>('/unifiedOrderMixedPayment', { needs: ['id'] })
export const createOrder = (order: OrderBody) => makeOrder({ ...order, orderSource: 'app' })
/** An order that a dealer hands over and is paid by */
export const unifiedOrderDAP = shopReq.post<{ id: Code, payAmount?: number }, OrderBody>('/unifiedOrderDAP', { needs: ['id'] })
/** Pays for an order that waits. */
export const secondPay = shopReq.post<ShopPaymentRecord, { id: Code }>('/secondPayOrder', { needs: ['id'] })

/** A line of an order or of a return */
export interface ShopOrderLineRecord extends OrderLineRecord {
  skuId: Code
  spuId: Code
  checkNum?: number
  /** JSON: a list of records with the size and the like; `param` is a single one here. */
  skuParam?: string
  /** Points for one piece */
  integral?: Code
  /** Paid for the whole line */
  payIntegral?: Code
  payRealPrice?: Code
}

export interface ShopOrderRecord extends Pick<ShopPricingRecord, 'discountInfo'> {
  id: Code
  /** The order's number */
  orderId: string
  orderStatus?: Code
  /** 2: paid */
  payStatus?: Code
  /** 2 Alipay, 3 WeChat */
  payType?: Code
  /** ms; an unpaid order lives no longer */
  payEndTime?: number
  /** Seconds or milliseconds */
  createTime?: Code
  /** When it was completed: milliseconds or a date */
  endTime?: Code
  /** fen */
  payAmount?: number
  expressPrice?: number
  discountPrice?: number
  /** Points to pay, and those of the goods in lists */
  payIntegralNum?: number
  integralNum?: number
  orderType2?: Code
  /** JSON: a `ShopInvoiceRecord` */
  invoiceInfo?: string
  invoiceUrl?: string
  /** JSON: the dealer who hands it over; `dapOtherInfo` is his code. */
  dapShop?: string
  dapOtherInfo?: string
  userAddressName?: string
  userPhone?: string
  userAddressProvince?: string
  userAddressCity?: string
  userAddressRegion?: string
  userAddressDetail?: string
  /** The parcel's number, and a code of who brings it */
  expressOrder?: string
  expressType?: string
  /** 1: can be reviewed */
  commentStatus?: Code
  quroOrderShopSkuList: ShopOrderLineRecord[]
}

const detail: ShopShape<ShopOrderRecord> = { least: { quroOrderShopSkuList: [] }, needs: ['id', 'orderStatus'] }
export const getOrderDetail = shopReq.get<ShopOrderRecord, { id: Code }>('/getOrderDetailById/{id}', detail)
export const getOrderDetailStr = shopReq.get<ShopOrderRecord, { id: Code }>('/getOrderDetailByIdStr/{id}', detail)
