/** Booked services, and the repair orders that dealers open for them. */
import type { Code } from '../records'
import type { MaintenanceItems } from './maintenance'
import { main } from '../clients/main'

export interface ReservationRecord {
  reservationId: string
  /** 1249… */
  reservationStatus: Code
  /** 1740… */
  reservationType?: Code
  reservationDate?: string
  reservationPeriod?: string
  /** The repair order, as soon as there is one */
  roNo?: string
  /** 1255… */
  roStatus?: Code
  dealerShortname?: string
  dealerCode: string
  /** The dealer, as the lucky draw knows him */
  dcsCode?: string
  licenseNo?: string
  /** 12781002: what the dealer wants to do waits for the owner's word. */
  jobOff?: Code
  /** 12781002: the bill waits for the owner's word. */
  settlementConfirm?: Code
  /** When it was settled */
  balanceDate?: string
  groupType?: Code
  drawId?: Code
  /** 0: the owner has yet to draw. */
  isDraw?: Code
  /** 0: not yet appraised, 2: appraised */
  appraiseShow?: Code
  appraiseStarScore?: Code
  appraiseId?: string
}

interface ReservationFilter {
  /** Empty: all vehicles */
  vin: string
  date: string
  dateEnd: string
}

export const getOrderListPageApi = main.post.page<ReservationRecord, ReservationFilter>('/maintenanceApp/v1/findRepairAnadMaintenance')

/** Names one of them. Orders of the shop that are fetched at a dealer's have only `orderNo`. */
export interface ReservationKey {
  dealerCode?: string
  roNo?: string
  reservationId?: string
  orderNo?: string
}

export interface RepairOrder {
  roNo?: string
  roCreateDate?: string
  roStatus?: Code
  inMileage?: Code
  balanceTime?: string
  labourAmount?: Code
  repairPartAmount?: Code
  salesPartAmount?: Code
  addItemAmount?: Code
  /** Taken off by rights, points and the maintenance fund */
  rightGift?: Code
  pointsDeductionAmount?: Code
  fundDeductionAmount?: Code
  repairAmount?: Code
}

export interface ReservationDetailRecord {
  roStatus?: Code
  bookingDetailDTO?: MaintenanceItems & {
    dealerShortname?: string
    reservationDate?: string
    reservationPeriod?: string
    reservationType?: Code
    reservationStatus?: Code
    mileage?: Code
    /** What the material will cost */
    bookAmount?: Code
  }
  repairDetailDTO?: RepairOrder
  repairLabourListDTO?: { labourName: string, stdLabourHour: Code }[]
  repairPartListDTO?: { partName: string, partQuantity: Code }[]
}

export const getOrderDetailPageApi = main.get<ReservationDetailRecord, ReservationKey>('/maintenanceApp/v1/getDetail')
export const cancelReservationPageApi = main.get<unknown, ReservationKey>('/maintenanceApp/v1/updateMaintenance')
export const confirmDispatchPageApi = main.get<unknown, ReservationKey>('/maintenanceOrderApp/v1/modifyDispatchConfirmation')
export const confirmSettlementPageApi = main.get<unknown, ReservationKey>('/maintenanceOrderApp/v1/editBillingConfirmation')

export interface DrawRecord {
  drawId: Code
  /** The picture that tells the rules */
  drawPic?: string
  drawStartTime: string
  drawEndTime: string
}

export const getqueryDrawList = main.get.list<DrawRecord, { drawType: number }>('/draw/v1/queryDrawList')
/** The server's time, which no phone can set */
export const getSysDateTime = main.get.text<void>('/app/common/getSysDateTime')
