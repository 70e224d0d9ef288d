/** The user's orders for new and special vehicles, and his test drives. */
import type { Code } from '../records'
import { main } from '../clients/main'

/** Amounts are in yuan, times are written "YYYY-MM-DD HH:mm:ss". */
export interface CarOrderRecord {
  id: Code
  orderNo?: string
  /** Dictionary 9907 */
  orderStatus?: Code
  /** Dictionary 9909. Spelled so */
  vehicleStatu?: Code
  /** Dictionary 9812; empty without a trade-in */
  exchangeState?: Code
  exchangeApplicationStatus?: Code
  /** Dictionary 9036. Spelled so */
  contractStatuus?: Code
  contractTime?: string
  /** Yes: with a large deposit */
  isAppoint?: Code
  salesOrderType?: Code
  founder?: Code
  smallDepositType?: Code
  orderCreateTime?: string
  /** When deposit or intention money came; `orderingTime` where it is empty */
  orderTime?: string
  orderingTime?: string
  /** How it was paid, dictionary 9755; `orderingType` where it has no label */
  orderType?: Code
  orderingType?: Code
  brand?: string
  series?: string
  /** The series' id */
  configSer?: Code
  model?: string
  colorName?: string
  trimName?: string
  optionName?: string
  thumbnailFileName?: string
  dealerShortName?: string
  dealerName?: string
  dealerAddress?: string
  warehouseCode?: string
  warehouseName?: string
  customerName?: string
  mobile?: string
  idType?: Code
  idNo?: string
  purchaseType?: Code
  carRegisterAddr?: string
  isLoan?: Code
  /** The consultant */
  userName?: string
  soldByPhone?: string
  /** What was paid; for intention money that is still due, what it comes to */
  paidAmount?: Code
  smallDepositAmount?: Code
  bigDepositAmount?: Code
  finalAmount?: Code
  orderAmount?: Code
  itemList?: { id: Code, itemName: string, itemAmount: Code }[]
  vin?: string
  deliveringTime?: string
  deliveringMonth?: string
  deliveryVerifyTime?: string
  /** The gateway's page for the deposit */
  payUrl?: string
  tradeId?: string
}

/** A step of an order's way; 1: it is done. */
export interface OrderNode { statusName: string, isDone: Code }

export const orderPageApi = main.post.page<CarOrderRecord>('/zvk/purchaseOrders/queryList')
/** One order, in a list */
export const orderDetailApi = main.get.list<CarOrderRecord, { orderId: string }>('/zvk/purchaseOrders/queryPurchaseOrdersDetails')
export const getCurrentNode = main.get.list<OrderNode, { id: string }>('/zvk/purchaseOrders/getCurrentNode')
/** Asks for the money back. */
export const cancelOrderApi = main.get<unknown, { orderId: Code }>('/zvk/purchaseOrders/updateStateCancel')
export const signingNow = main.post<unknown, { orderNo?: string }>('/orderBook/{apiVersion}/signingNow')
/** `pageUrl` is the gateway's page for the final payment. */
export const finalPayApi = main.post<{ pageUrl: string }, { id: Code }>('/orderBook/{apiVersion}/final/pay', {}, 'pageUrl')

export interface TestDriveOrderRecord {
  appointmentId: string
  dealerCode: string
  dealerShortname?: string
  address?: string
  seriesName?: string
  appletThumbnailFileName?: string
  applyTime?: string
  /** The time of day that was booked */
  driveAppointmentTime?: string
  /** Dictionary 1725 */
  applyStatus?: Code
  /** What follows tells of the drive itself, once the dealer has begun its sheet. */
  testDriveStatus?: Code
  testDealerShortname?: string
  dealerAddress?: string
  testSeriesName?: string
  startTime?: string
  endTime?: string
}

export const getAppointmentInfoPageApi = main.post.page<TestDriveOrderRecord>('/customer/customerOrderCEnd/getAppointmentInfoPage')
export const cancelTestDriveReservationApi = main.post<unknown, Pick<TestDriveOrderRecord, 'appointmentId' | 'dealerCode'>>('/customer/testDriveAppointmentCEnd/cancelReservation')
