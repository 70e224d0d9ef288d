/** What the brand grants to the owner of a vehicle, and the bookings by which he uses it. */
import type { Code } from '../clients/records'
import { main } from '../clients/main'

export interface RightsRecord {
  vin?: string
  /** 9790… */
  rightsType?: Code
  /** Together they name one right of the user. */
  productId: string
  userRightsDetailId: string
  productName: string
  /** May hold a telephone number between two "##". */
  productDesc?: string
  /** 9791… */
  serviceType?: Code
  /** 9800… */
  useDefine?: Code
  productNum?: Code
  usedCount?: Code
  /** 9792… */
  productUnit?: Code
  /** 9793… */
  flowFrequency?: Code
  earnTime?: string
  endTime?: string
  isGetCode?: Code
  isRelateInsurance?: Code
}

interface RightsFilter {
  vin: string
  /** Empty: every type */
  rightsType?: Code
  /** 12781001: only what a workshop does */
  isRepair?: Code
  /** 12781001: only what is left */
  isFilter?: Code
}

export const queryRightsByUserApi = main.get.list<RightsRecord, RightsFilter>('/{apiVersion}/rights/queryRightsByUser')

export interface RightsBookOrderRecord {
  bookId: string
  /** 9850… */
  bookStatus?: Code
  bookTime?: string
  productName?: string
  shopName?: string
  license?: string
  /** When the shop wrote the right off */
  writeOffTime?: string
}

export interface RightsBookOrderDetail {
  bookOrderDetail?: RightsBookOrderRecord & { mileage?: Code }
  usedRightsList: { productName: string, usedCount: Code }[]
}

/** `vin` holds one or several, with commas between them. */
export const queryRightsBookOrder2C = main.get.list<RightsBookOrderRecord, { vin: string }>('/{apiVersion}/rights/queryRightsBookOrder2C')
export const cancelRightsBookOrder = main.get<unknown, { bookId: string }>('/{apiVersion}/rights/cancelRightsBookOrder')
export const queryBookOrderDetail = main.get<RightsBookOrderDetail, { bookId: string }>('/{apiVersion}/rights/queryBookOrderDetail', 'usedRightsList')
