/** What follows a purchase in the accessory store. Money is in yuan. */
import type { Code } from '../records'
import { main } from '../clients/main'

/** An order in the list of orders */
export interface CarStoreOrderRow {
  orderNo: string
  /** `constant.mallOrderStatus` */
  status: Code
  /** `constant.returnStatus`; the order's own page calls it `returnStatus`. */
  returnState?: Code
  /** In words or in milliseconds. Some orders carry it under the names that follow. */
  createdAt?: Code
  orderCreateTime?: Code
  createTime?: Code
  specsImage?: string
  commodityName: string
  specsType?: string
  payCost: Code
  payIntegral?: number
  /** `constant.goodsProperty` */
  commodityProperty?: Code
  isComment?: Code
}

export interface CarStoreInvoiceRequest {
  orderNo?: string
  /** 1: for a person, 2: for a company */
  vat: '1' | '2'
  invoiceAmount?: string
  email?: string
  userName?: string
  vatCompanyName?: string
  /** The company's number as a taxpayer */
  invoiceContent?: string
}

export interface CarStoreRefundRequest {
  orderNo: string
  number: number
  amount: number
  reason: string
  /** Paths of pictures, with commas between them */
  image: string
  returnType: number
}

/** Of each status how many orders there are, and its name */
export const getOrderType = main.get.list<Record<string, Record<string, string>>, void>('/mall/order/{apiVersion}/getOrderType')
/** An empty status stands for all of them. */
export const queryOrderByType = main.post.page<CarStoreOrderRow, { userId?: Code, status: string }>('/mall/order/{apiVersion}/queryOrderByType')
export const cancelOrder = main.get<unknown, { orderNo: string }>('/mall/orderDetailList/{apiVersion}/cancel/{orderNo}')
export const addOrderinvoice = main.post<unknown, CarStoreInvoiceRequest>('/mall/order/{apiVersion}/addOrderinvoice')

/** Fails when the rights that came with the order are used up; what it answers says nothing. */
export const queryRightsFullyUsedByMallOrderNo = main.get<unknown, { orderNo: string }>('/{apiVersion}/rights/queryRightsFullyUsedByMallOrderNo')
/** How many of the points that were paid have expired since: a number, or a record that holds it */
export const queryExpPointsByNo = main.get.raw<Code | { expiredPoints?: Code, count?: Code }, { orderNo: string }>('/commodity/{apiVersion}/shopCart/queryExpPointsByNo/{orderNo}')
export const applyOrderRefund = main.post<unknown, CarStoreRefundRequest>('/mall/orderDetailList/{apiVersion}/apply')
