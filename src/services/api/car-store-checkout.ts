/** From the accessory store's cart to the order: who gets it, what it costs, how it is made. Money is in yuan. */
import type { Code } from '../records'
import type { CarStoreSkuRecord } from './car-store'
import { main } from '../clients/main'

/** A line of the cart on its way to the order */
export interface CarStoreOrderItem {
  /** Of the SKU */
  id: Code
  num: number
  /** Of the cart's line; goods that are bought at once have none. */
  shopId?: Code
  productNo: string
}

/** A SKU as the order names it */
export interface CarStoreConfirmLine extends CarStoreSkuRecord {
  commodityId: Code
  payType: Code
  /** 61561001: a benefit product */
  commodityProperty?: Code
}

export interface CarStoreAddressRecord {
  addrId?: Code
  userId?: Code
  person: string
  phone: string
  province: string
  city: string
  area: string
  addrDetail: string
  /** `YES_1004` or `NO_1004` */
  isDefault: Code
}

/** What an order is asked about before it is made */
export interface CarStoreSumQuestion {
  items: (CarStoreOrderItem & { usePointsForDeduction: number })[]
  noUsePointsForDeduction: number
  consumptionPoints: number
}

export interface CarStoreSums {
  sumPrices: number
  sumIntegral: number
  productAmount: number
  productPoints: number
  actualPaymentAmount: number
  actualPaymentPoints: number
}

/** The cart asks before anybody has said how he pays. */
export const getSumPrices = main.post<CarStoreSums, CarStoreSumQuestion | { items: Omit<CarStoreOrderItem, 'productNo'>[] }>('/commodity/{apiVersion}/shopCart/getSumPrices', { sumIntegral: 0 }, 'actualPaymentAmount')
export const getSumPricesNew2 = main.post<CarStoreSums, CarStoreSumQuestion & { vin: string }>('/commodity/{apiVersion}/shopCart/getSumPricesNew', { sumIntegral: 0 }, 'sumPrices', 'actualPaymentAmount')

export const getUserAllAddress = main.get.list<CarStoreAddressRecord, { userId?: Code }>('/mall/user/{apiVersion}/getUserAllAddress/{userId}')
export const getUserAllAddressDefault = main.get.list<CarStoreAddressRecord, { userId?: Code, isDefault: Code }>('/mall/user/{apiVersion}/getUserAllAddress/{userId}/{isDefault}')
/** Adds an address that has no `addrId` yet. */
export const addressUpdate = main.put<unknown, CarStoreAddressRecord>('/mall/user/{apiVersion}/address/update')
export const deleteAddress = main.delete<unknown, { addrId: Code }>('/mall/user/{apiVersion}/address/{addrId}')

export interface CarStoreOrderRequest {
  userId?: Code
  addressId?: Code
  orderRemark: string
  orderDetail: { commodityId: Code, specsId: Code, quantity: number, shopId: Code, productNo: string, discountAmount?: Code, usePointsForDeduction: number }[]
  /** How the first line is paid */
  isAll: Code
  dealerCode: string | null
  noUsePointsForDeduction: number
  consumptionPoints: number
  vin?: string
}

export interface CarStoreOrderLine {
  commodityName: string
  specsType?: string
  specsImage?: string
  quantity: Code
  /** 99891002: paid with points alone */
  paymentMethod?: Code
  integralPay?: number
  totalCost?: number
  usePointsForDeduction?: Code
  commodityProperty?: Code
  /** 99811005: cannot be sent back */
  isCancelOrders?: Code
  address?: string
  userName?: string
  userPhone?: string
}

/** An order as its own page shows it */
export interface CarStoreOrderRecord {
  orderNo: string
  /** 616000…, as `constant.mallOrderStatus` names them */
  status?: Code
  returnStatus?: Code
  orderDate: string
  totalCost: number
  /** Still due, or paid */
  payCost: number
  totalIntegral?: number
  vin?: string
  dealerName?: string
  isInvoicing?: Code
  invoiceUrl?: string
  refundCash?: number
  refundIntegral?: number
  refundExpiredIntegral?: number
  logisticsNumber?: string
  mallReturnDTO?: { returnPerson?: string, returnPhone?: string, dismissedSuggestions?: string }
  orderDetail: CarStoreOrderLine[]
}

export const getSpecsByIds = main.post.list<CarStoreConfirmLine, { specsIds: string }>('/mall/order/{apiVersion}/getSpecsByIds')
export const createNewOrder = main.post<{ orderNo: string }, CarStoreOrderRequest>('/mall/order/{apiVersion}/creatNewOrder', {}, 'orderNo')
export const goodsToPayByOrderNo = main.get<{ orderId?: string, tradeId?: string }, { orderNo: string }>('/mall/order/{apiVersion}/toPay/{orderNo}')
export const queryOrderDetailByOrderNo = main.get<CarStoreOrderRecord, { orderNo: string }>('/mall/order/{apiVersion}/queryOrderDetailByOrderNo/{orderNo}', { orderDetail: [] }, 'payCost')
