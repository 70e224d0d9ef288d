/** Charging piles at home, and who puts them up. */
import type { Code } from '../records'
import { main } from '../clients/main'

export interface InstallFacilitatorRecord {
  facilitatorEasyName?: string
  facilitatorName?: string
  facilitatorNo?: string
  linkman?: string
  linkmanPhone?: string
}

export interface ChargingPileOrderRecord {
  chargingStatus?: Code
  /** The vehicle's order */
  orderNo?: string
  invoiceConfirmTime?: string
  vin?: string
  modelName?: string
  facilitatorEasyName?: string
  applyAddress?: string
  userName?: string
  userMobile?: string
  setupRemark?: string
  setupNo?: string
  chargingNum?: string
  /** Where it was put up in the end */
  address?: string
  installRemark?: string
}

/** An application, and what its vehicle's order has brought along */
export interface ChargingPileApplication extends Omit<ChargingPileOrderRecord, 'setupNo' | 'chargingNum' | 'address' | 'installRemark'>, InstallFacilitatorRecord {
  /** The dealer's code */
  agentShort?: string
  applicant?: string
  chargingId?: Code
}

export const getChargingPileInfoCapp = main.get<ChargingPileOrderRecord, { id: string }>('/chargingPile/{apiVersion}/getChargingPileInfoCapp')
export const getInstallFacilitator = main.get<InstallFacilitatorRecord, void>('/chargingPile/{apiVersion}/getInstallFacilitator')
export const appAdd = main.post<unknown, ChargingPileApplication>('/chargingPile/{apiVersion}/add/appAdd')
