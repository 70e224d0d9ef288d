/** What the brand grants to the owner of a vehicle, and the bookings by which he uses it. */
import type { Code } from '../records'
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
}

/** One right of a user, as its endpoints name it */
export type RightKey = Pick<RightsRecord, 'productId' | 'userRightsDetailId'>

export interface RightsDetail extends RightsRecord {
  attachList?: { attachPath: string }[]
  /** 9799…, of the right as a whole */
  writeOffStatus?: Code
  /** 12781001: it is used on a partner's site. */
  isExternal?: Code
  externalUrl?: string
  /** 12781001: links to the partner open in the app. */
  isOpenInApp?: Code
  /** Where the partner tells of the booking */
  reserveInfoUrl?: string
  /** 12781001: a workshop does it, and it is booked like a maintenance. */
  isRepair?: Code
}

/** A right is used unit by unit. */
export interface RightsCodeItem {
  productId: string
  productName: string
  userRightsProductDetailId: string
  /** Empty until the unit has been claimed */
  verifyCode?: string
  /** 9799… */
  writeOffStatus?: Code
  /** 97951004: its code is copied and used at a counter. */
  productType?: Code
  earnTime?: string
  /** Days for the claim */
  receivePeriod?: Code
  /** Of a claimed unit */
  endTime?: string
  /** Days that are left for the claim */
  dateDiff?: Code
}

export interface WriteOffRecord {
  productName: string
  useStatus: string
  shopName?: string
  /** 98511001: `businessNo` is a work order, otherwise a booking. */
  businessType?: Code
  businessNo?: string
  useTime?: string
}

/** Where a right can be used */
export interface BookingShop {
  shopNo: string
  shopName?: string
  shopAddress?: string
  coverPic?: string
  thumbnailPic?: string
  /** km */
  distance?: Code
  /** 9798… */
  starLevel?: Code
  num?: Code
  [field: string]: unknown
}

export interface RightsBookingRequest {
  coverPic: string
  dealerCode: string
  shopName: string
  vin: string
  modelName: string
  modelCode: string
  mileage: string
  equName: string
  productId: string
  /** Like 2025-7-5 */
  bookTime: string
  remark: string
  userId: string
  createPerson: string
  customerName: string
  mobile: string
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
export const queryBookOrderDetail = main.get<RightsBookOrderDetail, { bookId: string }>('/{apiVersion}/rights/queryBookOrderDetail', { usedRightsList: [] })

type RightOfVehicle = RightKey & { vin: string }

/** The rights of one type, to switch between them */
export const queryRightsByUserForLabelApi = main.get.list<RightsRecord, { vin: string, rightsType: Code }>('/{apiVersion}/rights/queryRightsByUserForLabel')
export const queryUserRightsDetailByIdApi = main.get<RightsDetail, RightOfVehicle>('/{apiVersion}/rights/queryUserRightsDetailById')
export const queryUserRightsDetailListApi = main.get.list<RightsCodeItem, RightOfVehicle>('/{apiVersion}/rights/queryUserRightsDetailList')
export const queryUseHistoryByProductId = main.get.list<WriteOffRecord, { vin: string, productId: string, rightsDetailId: string }>('/{apiVersion}/rights/queryUseHistoryByProductId')
/** Claims a unit; its code comes with the next list. */
export const getCardCode = main.get<unknown, Pick<RightsCodeItem, 'productId' | 'userRightsProductDetailId'>>('/{apiVersion}/rights/getCardCode')
/** A picture that shops scan, as the Base64 text of a PNG */
export const genQRCode4VerifyCodeApi = main.get.text<{ verifyCode: string }>('/{apiVersion}/rights/genQRCode4VerifyCode')

interface ShopFilter {
  productId: string
  /** By rating or by distance */
  queryType: 'star' | 'distance'
  latitude: Code
  longitude: Code
  shopName: string
}

export const queryBookShopList = main.get.list<BookingShop, ShopFilter>('/{apiVersion}/rights/queryBookShopList')
export const saveRightsBookOrder = main.post<unknown, RightsBookingRequest>('/{apiVersion}/rights/saveRightsBookOrder')
