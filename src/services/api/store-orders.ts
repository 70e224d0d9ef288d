/** What the user has bought at dealers' stores, with money and points. */
import type { Code } from '../records'
import { main } from '../clients/main'

/** Amounts are shown as they come. */
export interface StoreConsumeOrderRecord {
  orderCode: string
  status?: Code
  dealerName?: string
  dealTime?: string
  realityPrice?: Code
  totalNum?: number
  imagePaths?: string[]
}

export interface StoreConsumeOrderDetail extends StoreConsumeOrderRecord {
  commodityInfo: { imagePath?: string, commodityName?: string, commodityPrice?: Code, num?: number }[]
  priceTotal?: Code
  /** In points, and what stays to be paid beside them */
  integralPrice?: Code
  price?: Code
  cancelTime?: string
}

export const getStoreOrderListApi = main.post.page<StoreConsumeOrderRecord, { status?: number }>('/zvk/integral/getCommodityOrderByCApp')
export const getStoreOrderDetailApi = main.get<StoreConsumeOrderDetail, { orderCode: string }>('/zvk/integral/getCommodityOrderDetailByCApp', { commodityInfo: [] })
