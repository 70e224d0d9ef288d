/** China's regions in three levels, built into the app, and names by code. */
import type { CityRecord } from '@/platform/stored'

export interface RegionRecord {
  region_id: string
  region_code: string
  region_name: string
  region_type: number
  parent_region_id: null
  first_letter: string
  longitude: string | null
  latitude: string | null
  children: Record<string, RegionRecord> | null
}

/** code, name, first letter, longitude, latitude, children */
type Row = [string, string, string, string?, string?, Row[]?]

function expand(rows: Row[], level: number): Record<string, RegionRecord> {
  return Object.fromEntries(rows.map(([code, name, letter, longitude, latitude, children]) => [code, {
    region_id: `201308217${code.padEnd(6, '0')}`,
    region_code: code,
    region_name: name,
    region_type: 10091002 + level,
    parent_region_id: null,
    first_letter: letter,
    longitude: longitude || null,
    latitude: latitude || null,
    children: level < 2 ? expand(children ?? [], level + 1) : null,
  }]))
}

let table: Promise<Record<string, RegionRecord>> | undefined

/** The whole table. It is read when somebody first asks for it, and again when it did not come. */
export function regionApi() {
  return table ??= import('./table.json').then(rows => expand(rows.default as Row[], 0)).catch((reason) => {
    table = undefined
    throw reason
  })
}

/** Records in the order of their codes, which is the order of the table. */
export const regionList = (regions: Record<string, RegionRecord> | null) => Object.values(regions ?? {})

/** The back ends' own codes, where the standard has others */
export const ownCodes: Record<string, string> = { 1409: '1422', 1411: '1423', 1407: '1424', 1410: '1426', 1408: '1427', 5002: '5001', 820000: '910000' }

/** The region table names cities by four digits, a located place by six. Cities that belong to no other have six everywhere. */
export function cityCodeOf(code: string | number | undefined) {
  const city = String(code ?? '').replace(/^(\d{4})00$/, (whole, city) => city.endsWith('00') ? whole : city)
  return ownCodes[city] ?? city
}

/** A province's own towns: for the standard they are counties below a city that nobody has heard of. */
export const standsAlone = (code: string) => code.slice(2, 4) === '90'

/** What people call cities, or as the standard has them where a county follows. Some provinces are their own only city. */
export function citiesOf(province: RegionRecord, withCounties = false): RegionRecord[] {
  const cities = regionList(province.children).flatMap(city => !withCounties && standsAlone(city.region_code) ? regionList(city.children) : city)
  return cities.length ? cities : [province]
}

/** Counties become districts, and keep what stands before. */
const stem = (name: string) => name.replace(/[市县区]$/, '')

/** A located place as the table numbers it; the district is missing where the table does not have it. */
export async function inTable(place: CityRecord): Promise<CityRecord> {
  const cityCode = cityCodeOf(place.cityCode)
  const provinceCode = cityCodeOf(place.provinceCode)
  const name = place.countyName || place.cityName || ''
  const districts = standsAlone(cityCode) ? [] : regionList((await regionApi())[provinceCode]?.children?.[cityCode]?.children ?? null)
  const district = districts.find(({ region_name }) => region_name === name) ?? districts.find(({ region_name }) => stem(region_name) === stem(name))
  return { ...place, provinceCode, cityCode, countyCode: standsAlone(cityCode) ? cityCode : district?.region_code }
}

export async function getAreaData(code: string | number) {
  for (const province of regionList(await regionApi())) {
    const city = [...citiesOf(province), ...regionList(province.children)].find(({ region_code }) => region_code === String(code))
    if (city)
      return { province: province.region_name, cityName: city.region_name, latitude: city.latitude, longitude: city.longitude }
  }
}

export const getProvinceName = async (code: string | number) => (await regionApi())[String(code)]?.region_name
export const getAreaName = async (code: string | number) => (await getAreaData(code))?.cityName
