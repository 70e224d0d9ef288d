/** Old vehicles that their owners want to sell, and what dealers offer for them. */
import type { Code } from '../records'
import { needed } from '../clients/failure'
import { main } from '../clients/main'
import { listOf } from '../clients/shapes'

export interface TradeInSignupRecord {
  id: Code
  licenseNo?: string
  /** First registration */
  licenseDate?: string
  /** 10,000 km */
  mileage?: Code
  createdAt?: string
  /** How many dealers have made an offer */
  quoteCount?: number
}

export interface TradeInDetail extends TradeInSignupRecord {
  brand?: string
  series?: string
  groupName?: string
  colorName?: string
  vin?: string
  city?: string
  planToNewVehicle?: string
  vehicleConditionDescription?: string
  msrp?: Code
  invoicePrice?: Code
  name?: string
  mobile?: string
}

export interface TradeInQuoteRecord {
  partnerId: Code
  partnerName?: string
  partnerPicUrl?: string
  quotePrice?: Code
  /** A word for the owner */
  cappQuoteNotes?: string
  linkManMobile?: string
  registrationId: Code
  registrationNo: string
}

const signups = main.post.raw<unknown, void>('/SecondHandVehicle/{apiVersion}/getAppAcquireList')
/** Here nothing is no empty list, but a failure. */
export const getSecondHandApplyApi = async () => listOf<TradeInSignupRecord>(await needed(signups()))
export const getSecondHandApplyDetailApi = main.get<TradeInDetail, { id: string }>('/SecondHandVehicle/{apiVersion}/getAPPAcquireInfoById/{id}')
export const getSecondHandQuoteListApi = main.get.list<TradeInQuoteRecord, { id: string }>('/SecondHandVehicle/{apiVersion}/quoteListCAPP/{id}')
/** Lets the dealer know that the owner calls him. */
export const createSecondHandIntentionApi = main.post<unknown, Pick<TradeInQuoteRecord, 'registrationId' | 'registrationNo' | 'partnerId'>>('/SecondHandVehicle/{apiVersion}/addAcquireConsultIntent')
