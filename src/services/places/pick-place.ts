import type { Place } from '@/platform'
import { phone } from '@/platform'
import { Failure, NoApp, orElse, within } from '../clients/failure'
import { aside, withLoading } from '../notices/mask'
import { geocodeRegeoApi, PATIENCE } from './location'

export interface PickedPlace extends Place {
  province?: string
  /** A municipality's own name */
  city?: string
  /** Six digits */
  provinceCode?: string
  cityCode?: string
}

async function regionOf({ longitude, latitude }: Place): Promise<Partial<PickedPlace>> {
  const { province, city, provinceRegionCode, cityRegionCode } = await geocodeRegeoApi(`${longitude},${latitude}`)
  return { province, city, provinceCode: provinceRegionCode, cityCode: cityRegionCode }
}

/** A place that the user chooses on the map. Where its region cannot be found, it comes without one. An action that waits for it ends when he gives up. */
export async function pickPlace(): Promise<PickedPlace> {
  const place = await aside(phone.choosePlace).catch((reason) => {
    throw reason instanceof NoApp ? new Failure('当前环境无法选择位置') : reason
  })
  return { ...place, ...await withLoading(orElse(within(PATIENCE.address, regionOf(place)), {})) }
}
