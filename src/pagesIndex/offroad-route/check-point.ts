/** Where drivers check in on a route: at its meeting point, or at a check-point with a code. */
import type { OffroadRouteRecord } from '@/services/api/offroad'
import type { Code } from '@/services/records'
import { getDistance } from '@/services/places/distance'
import { readJson } from '@/services/words/texts'

interface Place { longitude: number, latitude: number }

interface CheckPointCode {
  routeId: Code
  type: Code
  checkId: Code
  /** Metres */
  range: Code
  checkLatitude: Code
  checkLongitude: Code
}

/** Kilometres to the meeting point; not a number where either place is unknown. */
export function distanceTo({ assembleCheckLongitude: longitude, assembleCheckLatitude: latitude }: Pick<OffroadRouteRecord, 'assembleCheckLongitude' | 'assembleCheckLatitude'>, place?: Place) {
  return place && longitude && latitude ? getDistance(place.longitude, place.latitude, longitude, latitude) : Number.NaN
}

export function distanceText(kilometres: number) {
  if (Number.isNaN(kilometres))
    return '-'
  return kilometres > 1 ? `${kilometres.toFixed(2)}km` : `${(kilometres * 1000).toFixed(1)}m`
}

/** What a scanned code says, if it is one of a check-point. Long ids lose their last digits here as they do in the server's answers. */
export function checkPointIn(text: string): CheckPointCode | undefined {
  const code = readJson<CheckPointCode | undefined>(text, undefined)
  return code?.routeId ? code : undefined
}

export function isAt({ checkLongitude, checkLatitude, range }: CheckPointCode, place?: Place) {
  return getDistance(place?.longitude ?? Number.NaN, place?.latitude ?? Number.NaN, checkLongitude, checkLatitude) * 1000 <= Number.parseFloat(String(range))
}
