import type { Code } from '../records'
import type { CityRecord } from '@/platform/stored'
import { main } from '../clients/main'

/** A dealer's outlet, or an agent who works with one. */
export interface DealerRecord {
  id: string
  dealerCode: string
  dealerShortname?: string
  /** Delivery centre, which stands in for a missing name */
  warehouseName?: string
  address?: string
  openTime?: string
  phone?: string
  picture?: string
  thumbnail?: string
  latitude?: Code
  longitude?: Code
  /** km */
  distance?: Code
  cityId?: string
  /** 12781001: the brand runs it itself. */
  directStore?: Code
  [field: string]: unknown
}

/** What an outlet does: it sells vehicles, or looks after them. */
export const outlet = { sales: 1, service: 2 } as const

export interface DealerFilter {
  addressName?: string
  /** The city's name; empty for the whole country */
  city?: string
  type?: Code
  dealerShortname?: string
  /** Only outlets of a series */
  isFlag?: number
  seriesCode?: string
  /** An agent's model */
  configModel?: string
  longitude?: Code
  latitude?: Code
  /** Only these, as a medal names those that hand it out */
  dealerCodeList?: string
}

const ANY_SERIES = 9999
export const getTestDriveShopApi = main.post.page<DealerRecord, DealerFilter>('/customer/testDriveAppointmentCEnd/getTestDriveLocation')
/** With how far each is from a place, and only those that have a series where `seriesCode` names one */
export function findOutlets({ longitude, latitude }: CityRecord, page: { numb: number, size: number }, param: DealerFilter) {
  return getTestDriveShopApi({ ...page, param: { ...param, isFlag: ANY_SERIES, longitude: longitude ?? '', latitude: latitude ?? '' } })
}

export const getCooperationAgent = main.post.page<DealerRecord, DealerFilter>('/customer/testDriveAppointmentCEnd/getCooperativeAgentInfo')
/** The nearest one, as the server sees it. */
export const queryDealerByDistanceApi = main.get<DealerRecord, { latitude: Code, longitude: Code }>('/app/common/queryDealerByDistance')
