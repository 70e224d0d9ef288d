/** What people do with used cars and special vehicles: buy one, order one, offer their own. */
import type { Code } from '../records'
import { main } from '../clients/main'

export interface PurchaseRegistration {
  name: string
  mobile: string
  remark: string
  secondHandId: Code
  /** The warranty that is bought with the vehicle; empty without one */
  insuranceId: Code
}
export const createPurchaseRegistrationApi = main.post<{ purchaseRegistrationId?: Code }, PurchaseRegistration>('/SecondHandVehicle/{apiVersion}/addPurchaseRegistration')
/** The buyer goes on to the partner who sells the vehicle. */
export const updatePurchaseRegistrationApi = main.post<unknown, { purchaseRegistrationId: Code }>('/SecondHandVehicle/{apiVersion}/updatePurchaseRegistration')

/** A vehicle that its owner offers */
export interface SecondHandApply {
  name: string
  mobile: string
  brand: string
  series: string
  groupName: string
  modelYear: string
  colorName: string
  /** The first day of its month */
  licenseDate: string
  licenseNo: string
  vin: string
  /** 10,000 km */
  mileage: string
  province: string
  city: string
  planToNewVehicle: Code | null
  vehicleConditionDescription: string
  msrp: string | null
  invoicePrice: string | null
}
/** How many offers the plate stands in already */
export const checkSecondHandApplyApi = main.post.value<number, { licenseNo: string }>('/SecondHandVehicle/{apiVersion}/checkAcquireRegistration')
export const secondHandApplyApi = main.post<unknown, SecondHandApply>('/SecondHandVehicle/{apiVersion}/acquireRegistration')

/** `pageUrl` is the gateway's page for the deposit. */
export const specialVehicleOrder = main.post<{ id: Code, pageUrl?: string }>('/orderBook/{apiVersion}/specialVehicleOrder', {}, 'id')
