import type { Code } from '../records'
import { main } from '../clients/main'

/** What is known of a vehicle's owner, papers and dealer. */
export interface VehicleDetails {
  ownerId?: string
  ownerName?: string
  /** "2": a parallel import */
  salesType?: Code
  licenseNo?: string
  drivingLicenseRegistrationDate?: string
  engineNo?: string
  /** Province and city of the dealer, by their codes in the regions' table */
  dealerRegion?: string
  dealerCity?: string
  dealerShortName?: string
  /** The dealer's code */
  store?: string
  /** The service adviser */
  serviceId?: string
  serviceName?: string
  vin?: string
  seriesName?: string
  modelName?: string
  seriesUrl?: string
  /** 88011001: it has the connected-car service. */
  isRental?: Code
  /** 1068…: how far its certification is */
  vehicleCertificationStatus?: Code
}

export interface BoundVehicleRecord extends VehicleDetails {
  id: Code
  vin: string
  /** 12781001: the account's default vehicle */
  default?: Code
  /** Used by authorisation; its owner is somebody else. */
  isEmpowerCar?: boolean
}

/** The server's word on whether and how a vehicle may be bound. All fields travel on with the binding. */
export interface BindCheckResult extends VehicleDetails {
  /** 1: the account has as many vehicles as it may have. */
  maxBindFlag?: Code
  maxBindMessage?: string
  /** 1: the owner has to agree by a code on his phone. */
  flag?: Code
  /** 1: `certifyTypeMessage` has to be accepted before the binding. */
  certifyType?: Code
  certifyTypeMessage?: string
  [field: string]: unknown
}

/** Everything that is known goes to the server, the fields that the app does not know too. */
export type VehicleBindingForm = VehicleDetails & { certifyTypeMessage?: string, [field: string]: unknown }

export const myCarApi = main.get.list<BoundVehicleRecord, void>('/vehicleBinding/queryBindingVehicle', { vin: '' })
/** Without `id` when the user has no vehicle. */
export const getDefaultCarApi = main.get<BoundVehicleRecord, void>('/vehicleBinding/queryDefaultVehicle', { vin: '' })
export const defaultCarApi = main.get<unknown, { vin: string }>('/vehicleBinding/switchVehicles/{vin}')
export const getDetailByVinApi = main.get<BoundVehicleRecord, { vin: string }>('/vehicleBinding/getDetailByVin/{vin}', {}, 'vin')
/** What a workshop asks about a vehicle */
export const getVinMessageByVin = main.get<{ modelName?: string, modelCode?: string, mileage?: Code }, { vin: string }>('/vehicleBinding/getVinMessageByVin')
export const unBindCarApi = main.get<unknown, { vin: string, pin: string }>('/vehicleBinding/v2/unbinding')

/** Reads the VIN off a photo of its plate, by the photo's key in the file store. */
export const VINIdentifyApi = main.post.text<{ url: string }>('/vehicleBinding/VINIdentify')
/** Reads a driving licence. */
export const vehicleBindingVINIdcardApi = main.post<BindCheckResult, { url: string }>('/vehicleBinding/VINIdcard', {}, 'vin')
export const vinDetailApi = main.get<BindCheckResult, { vin: string }>('/vehicleBinding/VIN/{vin}')
export const vehicleBindingNEWVIN = main.get<BindCheckResult, { vin: string }>('/vehicleBinding/NEWVIN/{vin}')
export const vehicleBindingGetSmsCode = main.get<unknown, { mobile: string, vin: string }>('/vehicleBinding/getSmsCode')
export const checkVinPhoneSmsCode = main.post<BindCheckResult, { mobile: string, vin: string, smsCode: string }>('/vehicleBinding/checkVinPhoneSmsCode')
export const bindCarApi = main.post<unknown, VehicleBindingForm>('/vehicleBinding/binding')

export interface ServiceAdviser { USER_ID: string, EMPLOYEE_NAME: string }
export const getServiceSelectList = main.get.list<ServiceAdviser, { dealerCode: string }>('/vehicleBinding/getServiceSelectList')
