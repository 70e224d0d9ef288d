import type { ContentBlock, MarketVehicle, SpecialVehicleRecord, VehicleFilter, VehicleQuery } from '@/services/api/vehicle-market'
import type { Code } from '@/services/records'
import { isYes, same, YES_1004 } from '@/services/words/constant'

/** An amount with its thousands apart; a fraction stays as it was written. */
export function grouped(amount: Code | undefined): string {
  const [whole, ...fraction] = String(amount ?? '').split('.')
  return [whole.replace(/\B(?=(?:\d{3})+$)/g, ','), ...fraction].join('.')
}

/** What there is to say, side by side */
export const line = (...parts: (string | false | undefined)[]) => parts.filter(Boolean).join(' | ')

export function ageText({ carAgeYears, carAgeMonths }: Pick<MarketVehicle, 'carAgeYears' | 'carAgeMonths'>): string {
  const part = (count: Code | undefined, unit: string) => Number(count) > 0 ? count + unit : ''
  return part(carAgeYears, '年') + part(carAgeMonths, '个月')
}

export const mileageText = ({ mileage }: MarketVehicle) => `${mileage ?? 0}万公里`

export const placeText = ({ cityName }: MarketVehicle) => cityName || '全国可售'

// ---- Pictures ----

const EXTERIOR = '60601001'
const sides = [['外观', EXTERIOR], ['内饰', '60601002'], ['瑕疵', '60601003']] as const

export interface PictureGroup { name: string, bannerIndex: number, images: string[] }

/** Of special vehicles a code counts only as it is written, of used ones as number and as text. */
type Strict = boolean | undefined

const isDrawn = ({ isModelConfigurationDiagram: code }: MarketVehicle, strict: Strict) => strict ? code === YES_1004 : isYes(code)

function photos({ vehicleLiveShotList = [] }: MarketVehicle, side: string, strict: Strict) {
  return vehicleLiveShotList.filter(({ contentType }) => strict ? contentType === side : same(contentType, side)).map(({ downloadAddress }) => downloadAddress)
}

export function pictureGroups(vehicle: MarketVehicle, strict?: boolean): PictureGroup[] {
  const groups = isDrawn(vehicle, strict)
    ? [{ name: '外观', images: vehicle.colorList ?? [] }, { name: '内饰', images: vehicle.trimList ?? [] }]
    : sides.map(([name, side]) => ({ name, images: photos(vehicle, side, strict) }))
  return groups.filter(({ images }) => images.length).map(group => ({ ...group, bannerIndex: 0 }))
}

export const coverOf = (vehicle: MarketVehicle, strict?: boolean) => isDrawn(vehicle, strict) ? vehicle.thumbnailFileName : vehicle.downloadAddress

/** In the special vehicles' mall the last photograph of the outside stands for the vehicle. */
export const mallCoverOf = (vehicle: SpecialVehicleRecord) => isDrawn(vehicle, true) ? vehicle.thumbnailFileName : photos(vehicle, EXTERIOR, true).pop()

/** The blocks in their order; those that weigh the same stay as they came. */
export const byWeight = (blocks: ContentBlock[] = []) => [...blocks].sort((a, b) => Number(a.weight ?? 0) - Number(b.weight ?? 0))

// ---- Search ----

export const noFilter: VehicleFilter = { type: '', city: '', seriesId: '', modelId: '', color: '', startCarAge: '', endCarAge: '', startMileAge: '', endMileAge: '', matchState: '' }

/** A filter as the lists take it. */
export function queryOf({ seriesId, ...filter }: VehicleFilter): Omit<VehicleQuery, 'orderBy'> {
  return { ...filter, series: seriesId === '' ? [] : [seriesId] }
}
