/** Roadside rescue: the call for it, its orders, and where the rescuer is. */
import type { Code } from '../records'
import { main } from '../clients/main'

/** What is not known goes out as an empty text. */
export interface RescueRequest {
  licensePlateNum: string
  vin: string
  rescueAddress: string
  rescueRemark: string
  reportName: string
  mobile: string
  userId: Code
  province: string
  city: string
  /** Latitude */
  actGpsY: string
  /** Longitude */
  actGpsX: string
  /** The picture's key in the file store */
  photoUrl: string
}

export const addRescueInformationCApp = main.post<unknown, RescueRequest>('/zvk/deliveryAppointmentCApp/addRescueInformationCApp')

export interface RescueOrderRecord {
  id: Code
  rescueNum?: string
  /** 9908… */
  rescueState?: Code
  /** 9914… */
  serviceType?: Code
  licensePlateNum?: string
  reportName?: string
  mobile?: string
  rescueAddress?: string
  /** When help was called */
  sourceDate?: string
  /** The rescuer's number, as soon as there is a rescuer */
  salvationPersonTelno?: string
  /** Stars that the owner has given */
  appraiseStarScore?: number
}

/** `keyId` is the message that led to the orders. */
export const getRescueListApi = main.get.list<RescueOrderRecord, { id?: Code, keyId?: string }>('/zvk/deliveryAppointmentCApp/queryProcessedList')

export interface RescuePositionRecord {
  /** "YYYY-MM-DD HH:mm:ss" */
  'expectedArrivalTime'?: string
  'rescueCarNumber'?: string
  'rescuePersonName'?: string
  'rescuePersonTel'?: string
  'rescuePersonLatitude'?: number | string
  'rescuePersonLongitude'?: number | string
  'userLatitude'?: number | string
  'userLongitude'?: number | string
  /** Customer service */
  '400Phone'?: string
}

export const getRescueDetailApi = main.get<RescuePositionRecord, { id: string }>('/zvk/deliveryAppointmentCApp/getPosition/{id}')
