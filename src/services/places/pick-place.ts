import type { Place } from '@/platform'
import { phone } from '@/platform'
import { Failure, NoApp, quietly, within } from '../clients/failure'
import { aside } from '../notices/mask'
import { geocodeRegeoApi, PATIENCE } from './location'

export interface Region {
  province?: string
  /** A municipality's own name */
  city?: string
  /** Six digits */
  provinceCode?: string
  cityCode?: string
}

/** A place that the user chooses on the map. An action that waits for it ends when he gives up. */
export function pickPlace(): Promise<Place> {
  return aside(phone.choosePlace).catch((reason) => {
    throw reason instanceof NoApp ? new Failure('当前环境无法选择位置') : reason
  })
}

/** Where a place lies; nothing where the map service does not say so in time. Only what is sent has to wait for it. */
export async function regionOf({ longitude, latitude }: Place): Promise<Region> {
  const found = await quietly(within(PATIENCE.address, geocodeRegeoApi(`${longitude},${latitude}`)), undefined)
  return found ? { province: found.province, city: found.city, provinceCode: found.provinceRegionCode, cityCode: found.cityRegionCode } : {}
}
