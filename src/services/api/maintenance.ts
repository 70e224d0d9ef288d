/** Work on a vehicle: who does it, when, and what it costs; and the maker's own calls for it. */
import type { Code } from '../records'
import type { DealerRecord } from './dealers'
import { main } from '../clients/main'

interface ServiceDealerFilter {
  /** Four digits; empty for the whole country */
  cityCode: string
  /** Only dealers that take part in an activity */
  type: string
  activityNo: string
  dealerShortname: string
}

export const findDealers = main.post.page<DealerRecord, ServiceDealerFilter>('/maintenanceApp/v1/findDealers')

/** The times of day that a dealer still has; a date is written like 2025-3-7. */
export const getAppointmentPeriodDict = main.post.list<{ RESERVE_DESC: string }, { dealerCode: string, reservationDate: string }>('/maintenanceApp/v1/getAppointmentPeriod/Dict')

/** What belongs to a maintenance, by the vehicle's mileage */
export interface MaintenanceItems {
  programList?: { name: string }[]
  partList?: { name: string, num: Code, amount: Code }[]
}

export const queryMaintenance = main.post<MaintenanceItems & { id: Code, totalAmount: Code }, { vin: string, mile: string }>('/maintenanceApp/v1/queryMaintaince')

/** What the form asks for. What is not known goes out as an empty text. */
export interface ServiceBooking {
  dealerCode: string
  /** 1740… */
  reservationType: string
  reservationDate: string
  reservationPeriod: string
  /** 12781001: the vehicle is fetched and brought back. */
  takeSendcar: string
  pickUpAddress: string
  pickUpLongitude: Code
  pickUpLatitude: Code
  /** Four digits */
  pickUpCityCode: string
  /** Six digits */
  pickUpProvinceCode: string
  contactName: string
  contactInformation: string
  mileage: string
  totalAmount: string
  /** The rights that shall be used */
  remark: string
}

export interface ServiceBookingRequest extends ServiceBooking {
  vin: string
  /** The estimate's */
  maintenanceId: Code
  activityNo: string
  mobile: string
  customerName: string
}

export const addMaintenance = main.post<unknown, ServiceBookingRequest>('/maintenanceApp/v1/addMaintenance')

/** A service campaign or a recall */
export interface AfterSalesActivityRecord {
  id: Code
  activityName: string
  activityExplain?: string
  activityComingTime?: string
  activityNo: string
  type: Code
}

export interface AfterSalesActivityDetail {
  activityName?: string
  activityId?: Code
  /** Empty: every series */
  seriesName?: string
  activityNo?: string
  activityStartDate?: string
  activityEndDate?: string
  /** What the owner pays */
  allCost?: Code
  activityExplain?: string
  hourList?: { manhourName: string, manhourNum: Code }[]
}

export const getAllActivitiesInfo = main.post.page<AfterSalesActivityRecord, { vin: string }>('/cApp/recallService/getAllActivitiesInfo')
export const getRecallActivities = main.post<AfterSalesActivityDetail, { vin: string, activityNo: string, type: string }>('/cApp/recallService/getRecallActivities')
export const getActivitiesRangeDealer = main.post.page<DealerRecord, { type: string, activityId: string, cityCode: string }>('/cApp/recallService/getActivitiesRangeDealer')
