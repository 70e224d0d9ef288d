/*
 * Picks a place on the map and checks which region `regionOf` makes of the map service's answer.
 */
import { expect, it } from 'vitest'
import { answerRequests } from '@/test/uni'
import { pickPlace, regionOf } from './pick-place'

const answer = (addressComponent: object) => ({ status: '1', info: 'OK', regeocode: { addressComponent } })

// An adcode of 330106 gives province 330000 and city 3301. A municipality comes with an empty list
// as its city and takes the province's name; 469002 stands alone, so the district becomes the city
// and the code stays whole. A failed answer leaves all four fields undefined.
it.each([
  ['a city', () => answer({ province: '浙江省', city: '杭州市', adcode: '330106' }), { province: '浙江省', city: '杭州市', provinceCode: '330000', cityCode: '3301' }],
  ['a municipality', () => answer({ province: '上海市', city: [], adcode: '310101' }), { province: '上海市', city: '上海市', provinceCode: '310000', cityCode: '3101' }],
  ['a town that belongs to no city', () => answer({ province: '海南省', city: [], district: '琼海市', adcode: '469002' }), { province: '海南省', city: '琼海市', provinceCode: '460000', cityCode: '469002' }],
  ['no region that is known', () => ({ status: '0', info: 'x' }), { province: undefined, city: undefined, provinceCode: undefined, cityCode: undefined }],
])('a picked place lies in %s', async (_, region, expected) => {
  answerRequests(region)
  const place = await pickPlace()
  const { province, city, provinceCode, cityCode } = await regionOf(place)
  expect([place.name, { province, city, provinceCode, cityCode }]).toEqual(['人民广场', expected])
})
