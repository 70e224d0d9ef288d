/** What follows a purchase in the shop: the user's orders, their parcels, returns and reviews. */
import type { Code } from '../records'
import type { ShopOrderLineRecord, ShopOrderRecord } from './orders'
import { shopReq } from '../clients/shop'

interface ListQuery { userId?: Code, pageNum: number, pageSize: number, orderStatus?: number }

export const getOrderList = shopReq.post<ShopOrderRecord, ListQuery>('/searchOrderList', { least: { quroOrderShopSkuList: [] } })

/** `id` is the record's, or the order's number. */
export const cancelShopOrderApi = shopReq.post<unknown, { id: Code }>('/cancelOrder')
export const confirmOrderExpress = shopReq.post<unknown, { orderId: string }>('/confirmOrderExpress')

const findRefunds = shopReq.post<{ refundStatus?: Code }, { refundType: number, orderId: string }>('/revurove/quroRefundOrderMain/findList')
/** Refunds that were asked for before the order was sent; `refundStatus` 1 waits for an answer. */
export const checkRefundOrder = (orderId: string) => findRefunds({ refundType: 2, orderId })
export const createReturnMoney2 = shopReq.post<unknown, { id: Code }>('/refundApply')

/** Whether goods of the order can be sent back; `status` 2 says no. */
export const checkAfterSale = shopReq.post<{ status?: Code, message?: string }, { orderId: string }>('/checkAfterSale')
/** Whether there can be an invoice; `status` 1 says yes. */
export const checkInvoice = shopReq.post<{ status?: Code, reason?: string }, { orderId: string }>('/checkInvoice')

/** Where a parcel has been, the newest first */
export interface ShopLogisticsTrace { typename?: string, number?: string, list?: { status?: string, time?: string }[] }

export const getQueryExpressPassLog = shopReq.post<ShopLogisticsTrace, { expressOrderId: string, id?: Code, afterOrderId?: string }>('/getQueryExpressPassLog', { hideErr: true })

/** Goods that the user wants to send back, or has */
export interface ShopAfterSaleRecord {
  afterOrderId: string
  afterOrderStatus: Code
  orderId: string
  payType?: Code
  afterOrderReason?: string
  afterOrderInfo?: string
  /** Addresses with commas between them */
  afterOrderPic?: string
  /** JSON: where the goods go, in the fields of an order's receiver */
  refundAddress?: string
  /** The parcel, as the user has named it */
  expressType?: string
  expressOrder?: string
  quroAfterSalesSkuList?: ShopOrderLineRecord[]
}

export const searchAfterSales = shopReq.post<ShopAfterSaleRecord, ListQuery & { orderId?: string, afterOrderId?: string }>('/searchAfterSales')
/** All of an order */
export const returnsOf = (query: { orderId?: string, userId?: Code, afterOrderId?: string }) => searchAfterSales({ ...query, pageNum: -1, pageSize: 500 })

export const createRefundOrder = shopReq.post<unknown, { orderId: string, afterOrderReason: string, afterOrderInfo: string, afterOrderPic: string, skuIdList: Code[] }>('/afterOrderApply')
export const cancelRefundOrder = shopReq.post<unknown, { afterOrderId: string }>('/cancelAfterOrder')
export const afterExpress = shopReq.post<unknown, { afterOrderId: string, expressOrder: string, expressType?: string }>('/afterExpress')

/** One review for all products of an order */
export const newComment = shopReq.post<unknown, { commentDetail: string, commentPic: string, orderId?: Code, orderLongId?: string, spuList?: string, userAvatar: string, userId?: Code }>('/newComment')
