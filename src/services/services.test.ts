/*
 * Checks the smaller services with `uni` mocked, mostly as tables of inputs and expected results.
 * Each test starts without a session, and those that need a user call `logIn` after that common
 * clearing. Jumps are read back through `opened`. The regions come from the app's own table, so
 * their tests also hold its data to the rules that the lookups rely on.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { expectedSignature } from '../../backend/signature'
import { answerRequests, ok } from '../test/uni'
import { fill, parse, withQuery } from './clients/address'
import { getSignature } from './clients/signing'
import { config } from './config'
import { countDown, getDateAgo, getDateStartAndEnd, getDaysInMonth, getState } from './dates'
import { queryDictByTypeApi } from './dictionary'
import { formValid } from './forms'
import { permissionInterceptorHandler } from './guard'
import { isTab, messageJump, openLink } from './navigation'
import { add, div, format_money, mul, sun } from './numbers'
import { cityCodeOf, getAreaData, getAreaName, getProvinceName, regionApi, regionList } from './regions'
import * as session from './session'
import { isEmpty, isMail, isMobile, isNonempty, phoneDesensitization } from './texts'
import { throttle1 } from './throttle'

/**
 * Lists the jumps by way, not by time: a `navigateTo` stands before an earlier `switchTab`.
 */
function opened() {
  return (['navigateTo', 'redirectTo', 'reLaunch', 'switchTab'] as const)
    .flatMap(way => vi.mocked(uni[way]).mock.calls.map(([options]) => `${way} ${(options as { url: string }).url}`))
}

function logIn() {
  session.setUserToken('t')
  // A day ahead, because `getUserToken` gives out no token in its last hour.
  session.setTokenExpireTime(Date.now() + 86400_000)
  session.setUserInfoSync({ id: 7 })
}

beforeEach(session.removeAuth)

describe('the signature', () => {
  const secret = '000000000000000000000000000000005eed'
  it.each([
    ['a GET without data', '/api/c2app/app/common/queryDictByType', { type: '1004' }],
    ['Chinese and signs', '/api/c2app/content/queryPage', { keyWord: '川西 & 稻城=亚丁?', city: '' }],
    ['only its own fields', '/api/c2app/x/42', {}],
  ])('of %s is what the back end expects', (_, path, fields) => {
    const all = { ...fields, clientId: 'c', nonce: 'N-1', timestamp: '1700000000000' }
    // Values go in raw, so `&`, `=` and `?` inside them look like the signs between fields. The
    // other side gets the same fields as an object, and both must come to one signature.
    const text = `${path}?${Object.entries(all).map(pair => pair.join('=')).join('&')}`
    expect(getSignature(text, secret, all.timestamp, all.nonce)).toBe(expectedSignature(path, all, secret))
  })
})

describe('addresses', () => {
  it('fills and encodes places, and leaves the other fields', () => {
    // The slash in `a/b` becomes `%2F`, or it would add a step to the path.
    expect(fill('/club/{id}/x?flag={flag}', { id: 'a/b', flag: '是', more: 1, none: undefined })).toEqual({ path: '/club/a%2Fb/x?flag=%E6%98%AF', rest: { more: 1, none: undefined } })
  })
  it('adds a query that reads back as it was', () => {
    const fields = { title: '50% & 更多=?', page: 2, none: null }
    expect(parse(withQuery('/a?b=1', fields))).toEqual({ path: '/a', fields: { b: '1', title: '50% & 更多=?', page: '2' } })
  })
})

describe('the guard', () => {
  const host = (path: string) => `/pages/webview/index?url=${encodeURIComponent(`https://h/quro_new_h5${path}`)}`
  // An open page named in the query opens nothing. For the webview the path inside `url` counts,
  // after `/quro_new_h5`. A broken `%` must not throw: in the query it changes nothing, in the
  // path the page stays closed.
  it.each([
    ['/pagesIndex/road/detail?id=3', true],
    ['/pagesMine/order/index?from=/pages/login/login', false],
    [host('/pagesIndex/topic-detail/index?id=1'), true],
    [host('/pagesMine/fans/index'), false],
    [host('/pagesMine/fans/index?x=/pages/index/index'), false],
    ['/pagesIndex/offroad-route/route-detail?id=5', true],
    ['/pages/webview/webview-person', true],
    ['/pages/mall/index', false],
    ['/pages/index%/index', false],
    ['/pagesIndex/road/detail?id=%', true],
    ['/pagesShopOrder/order/payResult?id=1', true],
  ])('lets a visitor to %s: %s', (url, allowed) => {
    expect(permissionInterceptorHandler(url)).toBe(allowed)
  })
  it('lets a user go anywhere', () => {
    logIn()
    expect(permissionInterceptorHandler('/pagesMine/order/index')).toBe(true)
  })
  it('tells the login what it is for', () => {
    permissionInterceptorHandler('/pagesMine/order/index')
    expect(uni.getStorageSync('AppLoginSource')).toBe('我的订单')
  })
})

describe('links', () => {
  beforeEach(logIn)
  const from = `from=${encodeURIComponent('弹窗')}`
  // `switchTab` takes no query, so both `a=1` and `from` are gone in the first row. In the last
  // one `from` is encoded twice, by itself and with the whole address.
  it.each([
    ['/pages/community/index?a=1', 'switchTab /pages/community/index'],
    // The page tree has no session of the shop.
    ['/pagesShop/productDetail/productDetail?id=1', `navigateTo /pagesShop/productDetail/productDetail?id=1&${from}`],
    ['/pagesIndex/road/detail?id=1', `navigateTo /pages/webview/index?url=${encodeURIComponent(`${config.nestedH5URL}/quro_new_h5/pagesIndex/road/detail?id=1&${from}`)}`],
  ])('of messages open in their place and say where they come from: %s', (link, jump) => {
    messageJump(link)
    expect(opened()).toEqual([jump])
  })
  it('that need a login lead a visitor there', () => {
    session.removeAuth()
    openLink('/pagesIndex/road/detail?isNeedLogin=1')
    expect(opened()).toEqual(['navigateTo /pages/login/login'])
  })
  it('are outside only when they begin with a scheme', () => {
    openLink('https://x.cn/a?b=1', { web: 'none' })
    expect(opened()).toEqual([])
    expect(isTab('/pages/index/index?x=1')).toBe(true)
  })
})

describe('dates', () => {
  const ago = (days: number) => new Date(Date.now() - days * 86400_000).toISOString()
  // Only the largest unit is named, cut to whole ones: 350 days read 11 months, 400 days one year.
  it.each([[400, '1年前'], [350, '11月前'], [3, '3天前'], [0.5, '12小时前']])('%s days ago reads %s', (days, text) => {
    expect(getDateAgo(ago(days))).toBe(text)
  })
  it('knows the week that holds a Sunday', () => {
    // A Sunday, for which `getDay` gives 0. It ends the week that began six days before, in the
    // old year.
    expect(getDateStartAndEnd('2027-01-03', 'week')).toEqual({ start: '2026-12-28', end: '2027-01-03' })
    expect(getDateStartAndEnd('2027-01-04', 'week')).toEqual({ start: '2027-01-04', end: '2027-01-10' })
  })
  it('counts days, states and the time left', () => {
    expect(getDaysInMonth('2028-2')).toHaveLength(29)
    expect(() => getDaysInMonth('2028')).toThrow('日期格式不正确')
    expect(getState('2999-01-01', '2999-02-01')).toBe(0)
    expect(getState('2000-01-01', '2000-02-01')).toBe(2)
    // The 50 ms cover the time until the clock is read; without them it could say `04:59`. Below
    // one second the result is the number 0, not a text.
    expect(countDown(Date.now() + 300_000 + 50)).toBe('05:00')
    expect(countDown(Date.now() + 500)).toBe(0)
  })
})

describe('numbers', () => {
  // Decimals are cut, not rounded: 1000.456 reads `1,000.45`. They are not filled up either, as
  // `12.5` shows.
  it.each([[-5, '0.00'], ['', '0'], ['1.2.3', '0'], [1000, '1,000'], [1000.456, '1,000.45'], ['12.5', '12.5'], [undefined, '0.00'], [1234567, '1,234,567']])('money %s reads %s', (value, text) => {
    expect(format_money(value)).toBe(text)
  })
  it('stay exact', () => {
    // Plain arithmetic gives 0.30000000000000004 for the first. The last comes to 2.005 and is
    // rounded to two places, where `toFixed` alone would give 2.00.
    expect([add(0.1, 0.2), sun(0.3, 0.1), mul(0.07, 100), div(0.3, 0.1), add(1.005, 1, 2)]).toEqual([0.3, 0.2, 7, 3, 2.01])
  })
})

describe('regions', () => {
  it('are named by their codes', async () => {
    expect(await getAreaName('1101')).toBe('北京市')
    expect(await getProvinceName('110000')).toBe('北京市')
    // `getAreaData` counts a province among the cities only when it has none of its own, and this
    // one has `1101`.
    expect(await getAreaName('110000')).toBeUndefined()
    expect(await getAreaData('1301')).toEqual({ province: '河北省', cityName: '石家庄市', latitude: '38.02', longitude: '114.3' })
  })
  it('stand in order, each code beginning with its parent\'s', async () => {
    const provinces = regionList(await regionApi())
    expect(provinces.slice(0, 4).map(province => province.region_name)).toEqual(['北京市', '天津市', '河北省', '山西省'])
    for (const province of provinces) {
      const cities = regionList(province.children)
      // `Object.values` gives keys that are whole numbers in rising order, however the rows stand
      // in the table.
      expect(cities.map(city => city.region_code)).toEqual(cities.map(city => city.region_code).sort())
      for (const city of cities) {
        expect(city.region_code.slice(0, 2)).toBe(province.region_code.slice(0, 2))
        // A missing longitude counts as 0 and fails. So would a latitude in its place, as China's
        // stay below 54.
        expect(Number(city.longitude)).toBeGreaterThan(70)
        expect(regionList(city.children).every(district => district.region_code.startsWith(city.region_code))).toBe(true)
      }
    }
    // `cityCodeOf` turns `1409` into this code, so the table must have it or `inTable` finds no
    // districts there.
    expect(regionList(provinces[3].children).map(city => city.region_code)).toContain('1422')
  })
  it('cut a located city to four digits', () => {
    expect(['310100', '3101', '710000', undefined].map(cityCodeOf)).toEqual(['3101', '3101', '710000', ''])
  })
})

describe('dictionaries', () => {
  beforeEach(logIn)
  it('are fetched once, and again after an empty answer', async () => {
    // A third request would get undefined, so the length 2 at the end shows that the list was
    // kept, for 1004 and `'1004'` alike.
    const answers = [[], [{ 10041002: '否', 10041001: '是' }]]
    answerRequests(() => ok(answers.shift()))
    expect(await queryDictByTypeApi(1004)).toEqual([])
    expect(await queryDictByTypeApi('1004')).toEqual([{ code: '10041001', value: '是' }, { code: '10041002', value: '否' }])
    expect(await queryDictByTypeApi(1004)).toHaveLength(2)
  })
})

it('a throttled operation drops what comes within the wait', () => {
  vi.useFakeTimers()
  const run = vi.fn()
  const throttled = throttle1(run)
  // The calls come at 0, 500, 1001 and 1500 ms. The second is exactly 500 after a run and still
  // dropped; the fourth is 499 after the run at 1001.
  for (const wait of [0, 500, 501, 499]) {
    vi.advanceTimersByTime(wait)
    throttled(wait)
  }
  expect(run.mock.calls).toEqual([[0], [501]])
  vi.useRealTimers()
})

it('mobile numbers are checked and covered', () => {
  expect([isMobile('13800138000'), isMobile('12800138000'), isMobile('138001380001')]).toEqual([true, false, false])
  expect(phoneDesensitization('13800138000')).toBe('138****8000')
})

describe('forms', () => {
  it.each([['lin+quro@mail.example.cn', true], ['lin@localhost', false], ['lin@@mail.cn', false], ['林@mail.cn', false]])('take %s for a mail address: %s', (text, valid) => {
    expect(isMail(text)).toBe(valid)
  })
  it('know what is empty', () => {
    expect(['', '  ', null, undefined].map(isEmpty)).toEqual([true, true, true, true])
    expect([0, '0', ' a '].map(isEmpty)).toEqual([false, false, false])
    // Not the opposite of `isEmpty`: there 0 is not empty, here 5 is not nonempty.
    expect([' a ', 5, ' '].map(isNonempty)).toEqual([true, false, false])
  })
  // The first row lacks both fields and still gives one message. A wrong number gets the same
  // words as a missing one: `12345678901` has eleven digits but starts with 12.
  it.each([
    [{ name: '', mobile: '' }, '请输入姓名'],
    [{ name: '林', mobile: '12345678901' }, '请输入手机号'],
    [{ name: '林', mobile: '13800138000' }, undefined],
  ])('%o say only what is missing first: %s', (form, message) => {
    expect(formValid(form, [{ key: 'name', message: '请输入姓名' }, { key: 'mobile', message: '请输入手机号', type: 'mobile' }])).toBe(!message)
    expect(vi.mocked(uni.showToast).mock.calls.map(([options]) => (options as { title: string }).title)).toEqual(message ? [message] : [])
  })
})
