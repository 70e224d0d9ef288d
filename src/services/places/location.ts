/** Where the user is, and which city is shown to him. */
import type { Position } from '@/platform'
import type { CityRecord } from '@/platform/stored'
import { insideHost, phone } from '@/platform'
import { EVENT_KEY } from '@/platform/bridge'
import { askApp, askPlace } from '@/platform/hosted'
import { recall, remember } from '@/platform/stored'
import { Failure, quietly, Refused, untold, within } from '../clients/failure'
import { config } from '../config'
import { authorizeUtils, nativeModal } from '../permissions'
import { withQuery } from '../words/address'
import { cityCodeOf, standsAlone } from './regions'

export type { CityRecord } from '@/platform/stored'

export const defaultCity: CityRecord = {
  province: '上海市',
  cityName: '上海市',
  cityCode: '310100',
  longitude: 121.473701,
  latitude: 31.230416,
  isDefault: true,
}

/** The same by the region table's code, where a city is chosen and nobody's place is meant */
export const firstCity: CityRecord = { cityName: defaultCity.cityName, cityCode: '3101' }

/** The user's place has become known. */
export const locatedEventName = 'located'

interface AddressComponent { province: string, city: string, cityCode: string, district: string, adcode: string }

async function regeocode(location: string): Promise<AddressComponent> {
  const answer = await new Promise<any>((done, fail) => uni.request({
    url: withQuery(`${config.mapUrl}/v3/geocode/regeo`, { key: config.mapWebKey, location }),
    success: ({ statusCode, data }) => done({ statusCode, ...data as object }),
    fail: fail as () => void,
  }))
  const place = answer.regeocode?.addressComponent
  if (answer.statusCode !== 200 || answer.status !== '1' || answer.info !== 'OK' || typeof place?.adcode !== 'string')
    throw new Failure('', false, answer)
  const { province, city, district, adcode } = place
  if (standsAlone(adcode))
    return { ...place, city: district, cityCode: adcode }
  // Of a municipality the map service names the province alone.
  return { ...place, city: city.length ? city : province, cityCode: adcode.slice(0, 4) }
}

/** The address of a position, with the codes under which the regions' table and the back ends know it. */
export async function geocodeRegeoApi(location: string) {
  const place = await regeocode(location)
  return { ...place, provinceRegionCode: cityCodeOf(place.adcode.slice(0, 2).padEnd(6, '0')), cityRegionCode: cityCodeOf(place.cityCode) }
}

export async function getAddress(longitude: number, latitude: number): Promise<CityRecord> {
  const { province, city, cityCode, district, adcode } = await regeocode(`${longitude},${latitude}`)
  return {
    province,
    provinceCode: `${adcode.slice(0, 2)}0000`,
    cityName: city,
    cityCode: cityCode.padEnd(6, '0'),
    // Some cities have no districts.
    countyName: district.length ? district : '',
    countyCode: adcode,
    longitude,
    latitude,
  }
}

export const getLocation = (): Promise<Position> => phone.locate()

let question: Promise<boolean> | undefined

/** However many callers want to know, the user is asked once. */
function askOnce(content: string, confirmText = '确定') {
  question ??= nativeModal({ title: '提示', content, confirmText }).finally(() => question = undefined)
  return question
}

/** Where the user can change it: among the app's permissions, or where the phone's own location is off. */
const openLocationSettings = () => phone.openSettings(phone.locationGrant() === 'authorized' ? 'location' : 'app')

export interface Search {
  /** Looks for him also where a place is known. */
  anew?: boolean
  /** What he is asked with, in place of the usual words */
  tip?: string
  /** He neither reads why he could not be found, nor is led to the settings where they are the reason. */
  silent?: boolean
}

/** Whether the user has just agreed for the first time. */
async function consent({ tip, silent }: Search): Promise<boolean> {
  if (uni.getStorageSync('isFirst') !== 'no') {
    if (!await askOnce(tip || '为提高使用体验，请允许应用获取您的定位', '继续'))
      throw new Refused('location refused')
    uni.setStorageSync('isFirst', 'no')
    return true
  }
  const grant = phone.locationGrant()
  if (grant === 'denied' || (grant === 'authorized' && !phone.locationOn())) {
    if (!silent && !question) {
      askOnce(tip || '需要开启定位功能以继续使用，是否前往设置？')
        .then(confirmed => confirmed && openLocationSettings())
    }
    throw new Refused('location off')
  }
  return false
}

/** Without an address it is no record for later: who takes the stored one may want the city. */
function keep(record: CityRecord): CityRecord {
  if (!record.cityCode)
    return record
  remember('currentLocation', record)
  uni.$emit(locatedEventName)
  return record
}

/** ms that a phone may take, a user whom the system asks first, and the map service for the address. */
export const PATIENCE = { phone: 15_000, user: 60_000, address: 5_000 }
const failure = '位置信息获取失败'

let locating: Promise<CityRecord> | undefined

/** The place as it is now. Callers that come while the phone is looking share its answer. */
function locate(): Promise<CityRecord> {
  const look = async () => {
    const position = await within(phone.locationGrant() === 'authorized' ? PATIENCE.phone : PATIENCE.user, getLocation())
    return keep({ ...position, ...await quietly(within(PATIENCE.address, getAddress(position.longitude, position.latitude)), {}) })
  }
  locating ??= look()
    .catch((reason) => {
      throw reason instanceof Refused ? reason : new Failure(failure, false, reason)
    })
    .finally(() => locating = undefined)
  return locating
}

/** Told here, or by nobody */
function heard(reason: Failure, { silent }: Search): Failure {
  if (silent)
    return untold(reason)
  reason.tell()
  return reason
}

/** Where the user is. On a weak network there may be a position and no address. */
export async function getCurrentLocation(search: Search = {}): Promise<CityRecord> {
  if (insideHost)
    return keep(await within(PATIENCE.user, askPlace(search)))
  const first = await consent(search)
  const stored = recall('currentLocation')
  if (!search.anew && stored && !first)
    return stored
  try {
    return await locate()
  }
  catch (reason) {
    throw heard(reason as Failure, search)
  }
}

/** The same for whoever needs the city: a position alone is a failure. */
export async function getLocatedCity(search: Search = {}): Promise<CityRecord> {
  const place = await getCurrentLocation(search)
  if (place.cityCode)
    return place
  throw heard(new Failure(failure), search)
}

/** The city that a page begins with, with `locating` where the user is. Whoever does not let himself be found is not asked again for that. */
export async function getCurrentCity(locating = false): Promise<CityRecord> {
  return locating ? getLocatedCity({ silent: true }).catch(() => defaultCity) : recall('currentCity') || defaultCity
}

/** Whether the place can be told without asking the user anything. */
export async function getAuthSettingLocation(): Promise<boolean> {
  if (insideHost)
    return await askApp(EVENT_KEY.WEBVIEW_GET_ACCESS_FINE_LOCATION).catch(() => '') === 'true'
  return authorizeUtils.isHaveAuth('android.permission.ACCESS_FINE_LOCATION') && Boolean(recall('currentLocation')) && phone.locationOn()
}
