/*
 * Checks the region table itself and the functions that read it: names by code, order and nesting,
 * the cities offered for choice, and the translation of a located place into the table's codes.
 * Provinces have six digits there and cities four, except for entries such as 469002 that keep all
 * six.
 */
import { describe, expect, it } from 'vitest'
import { citiesOf, cityCodeOf, getAreaData, getAreaName, getProvinceName, inTable, regionApi, regionList } from './regions'

describe('regions', () => {
  it('are named by their codes', async () => {
    expect(await getAreaName('1101')).toBe('北京市')
    expect(await getProvinceName('110000')).toBe('北京市')
    // A province's code is no area code here; only `getProvinceName` knows it.
    expect(await getAreaName('110000')).toBeUndefined()
    expect(await Promise.all(['469002', '659001', '4290'].map(getAreaName))).toEqual(['琼海市', '石河子市', '省直辖县级行政区划'])
    expect(await getAreaData('1301')).toEqual({ province: '河北省', cityName: '石家庄市', latitude: '38.02', longitude: '114.3' })
  })
  it('stand in order, each code beginning with its parent\'s', async () => {
    const provinces = regionList(await regionApi())
    expect(provinces.slice(0, 4).map(province => province.region_name)).toEqual(['北京市', '天津市', '河北省', '山西省'])
    for (const province of provinces) {
      const cities = regionList(province.children)
      // The codes are compared as strings, which is how `sort` orders them by default.
      expect(cities.map(city => city.region_code)).toEqual(cities.map(city => city.region_code).sort())
      for (const city of cities) {
        expect(city.region_code.slice(0, 2)).toBe(province.region_code.slice(0, 2))
        // This also catches a missing longitude, which gives NaN, and one swapped with the
        // latitude, which stays below 70 in China.
        expect(Number(city.longitude)).toBeGreaterThan(70)
        expect(regionList(city.children).every(district => district.region_code.startsWith(city.region_code))).toBe(true)
      }
    }
    expect(regionList(provinces[3].children).map(city => city.region_code)).toContain('1422')
  })
  it('offer towns that belong to no city among the cities, but as counties where these are chosen too', async () => {
    const hubei = (await regionApi())['420000']
    expect(citiesOf(hubei).slice(-4).map(({ region_name, region_code }) => [region_name, region_code]))
      .toEqual([['仙桃市', '429004'], ['潜江市', '429005'], ['天门市', '429006'], ['神农架林区', '429021']])
    // With `true` the group 4290 remains one entry and holds the four towns as its children;
    // without it they stand in the list themselves.
    expect(citiesOf(hubei, true).slice(-1).map(({ region_code, children }) => [region_code, regionList(children).length])).toEqual([['4290', 4]])
  })
  // The names decide where the given codes differ from the table's: 忻州市 comes with 140900 and
  // leaves with 1422, 云阳县 moves from 500200 to 5001. A city without districts gets its own code
  // padded as the county, 441900, and a county that the table lacks has no code.
  it.each([
    ['上海市', '上海市', '黄浦区', '310000', '310100', ['310000', '3101', '310100']],
    ['北京市', '北京市', '密云区', '110000', '110100', ['110000', '1101', '110116']],
    ['重庆市', '重庆市', '云阳县', '500000', '500200', ['500000', '5001', '500130']],
    ['山西省', '忻州市', '忻府区', '140000', '140900', ['140000', '1422', '142201']],
    ['浙江省', '杭州市', '西湖区', '330000', '330100', ['330000', '3301', '330106']],
    ['广东省', '东莞市', '', '440000', '441900', ['440000', '4419', '441900']],
    ['海南省', '琼海市', '琼海市', '460000', '469002', ['460000', '469002', '469002']],
    ['天津市', '天津市', '滨海新区', '120000', '120100', ['120000', '1201', undefined]],
  ])('number a located place in %s %s %s as the back ends do', async (province, cityName, countyName, provinceCode, cityCode, expected) => {
    const place = await inTable({ province, provinceCode, cityName, cityCode, countyName })
    expect([place.provinceCode, place.cityCode, place.countyCode]).toEqual(expected)
  })
  it('cut a located city to four digits', () => {
    // Codes that stand alone stay whole, as 710000 and 469002 do, a code already cut is left as it
    // is, and a missing one gives an empty string.
    expect(['310100', '3101', '710000', '469002', undefined].map(cityCodeOf)).toEqual(['3101', '3101', '710000', '469002', ''])
  })
})
