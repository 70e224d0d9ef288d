/*
 * Taps links in an online activity's text and compares what followed as one list: the pages that
 * were opened, then the callbacks that were called. The table taps each link twice, first as a
 * visitor and then logged in, because some links lead to the login page first. Two more tests
 * cover an activity outside its time and a reader whom it is not for. Requests are answered by a
 * stub that shares `match` with the tests.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { arrived } from '@/platform/rest'
import * as session from '@/services/session'
import { answerRequests, ok, went } from '@/test/uni'
import { followLink } from './links'
import { ofOnline } from './record'

/**
 * An ISO time that many hours from now, negative for the past. The defaults of `tap`, -1 and 1,
 * make an activity that is running.
 */
const hours = (distance: number) => new Date(Date.now() + distance * 3600_000).toISOString()
let match: object

// Each test starts as a visitor whom the activity is for. The stub reads `match` only when a
// request comes, so a test can still replace it afterwards; requests other than the crowd check
// get null.
beforeEach(() => {
  session.forgetUser()
  match = { isMatch: 12781001 }
  answerRequests(({ url }) => ok(url.includes('checkCrowd') ? match : null))
})

function logIn() {
  session.setUserToken('t')
  session.refreshToken()
  session.setUserInfo({ id: 7 })
}

/**
 * A string is handed on as it is, so that '{' arrives as broken JSON, while an object is
 * serialised first. The coupon callback leaves the word 'coupon' in the list, the media one its
 * platform.
 */
async function tap(data: object | string, { start = -1, end = 1 } = {}) {
  const shown: string[] = []
  const activity = ofOnline('3', { activityName: '抽奖 & 礼', activityStartTime: hours(start), activityEndTime: hours(end) })
  const text = typeof data === 'string' ? data : JSON.stringify(data)
  await followLink(text, { activity, columns: { requestSource: '社区' }, showCoupon: () => shown.push('coupon'), showMedia: platform => shown.push(platform) })
  return [...went(), ...shown]
}

const lottery = (lotteryType: string) => ({ type: 'custom', code: 'lottery', lotteryType })
const name = encodeURIComponent('抽奖 & 礼')
const outside = 'https://x.cn/a?b=1&c=2#d'

it.each([
  ['a campaign of the mall', true, { type: 'page', code: 'mallActivity', path: '/pagesShop/quroDayPage/quroDayPage?id=1&amp;name=好 物' }, [`/pagesShop/quroDayPage/quroDayPage?id=1&name=${encodeURIComponent('好 物')}`]],
  ['a product', false, { type: 'page', code: 'mallProduct', path: '/pagesShop/productDetail/productDetail?id=1' }, ['/pagesShop/productDetail/productDetail?id=1']],
  ['another page', false, { type: 'page', code: 'x', path: '/pagesMine/quest/index' }, ['/pagesMine/quest/index']],
  ['an outside page', true, { type: 'h5', linkType: 20001001, path: outside }, [`/pages/webview/webview?url=${encodeURIComponent(outside)}`]],
  ['a page of the app', true, { type: 'h5', appPath: '/pagesEvent/calendar/index' }, ['/pagesEvent/calendar/index']],
  ['one that needs a login', false, { type: 'h5', appPath: '/pagesEvent/calendar/index?isNeedLogin=1' }, ['/pagesEvent/calendar/index?isNeedLogin=1']],
  ['posts elsewhere', false, { type: 'custom', code: 'socialMedia', platform: '1,2' }, ['1,2']],
  ['the grid', false, lottery('98931002'), [`/pagesEvent/surprise-blind-box/nine-palace-grid-lottery?activityId=3&preview=0&activityName=${name}&requestSource=${encodeURIComponent('社区')}`]],
  ['another lottery', false, lottery('1'), []],
  ['nothing known', true, { type: 'x' }, []],
  ['broken data', true, '{', []],
])('a link to %s', async (_, forVisitors, data, expected) => {
  // Where a row is not for visitors, the login page is expected even if the link itself leads
  // nowhere, as with `lottery('1')`: the login is asked for before the lottery type is looked at.
  // `expected.length || 1` keeps that one entry when `expected` is empty.
  expect(await tap(data)).toEqual(forVisitors ? expected : ['/pages/login/login'].slice(0, expected.length || 1))
  // Without this, the visitor's navigation would still be on the mock when the second tap is
  // compared.
  vi.mocked(uni.navigateTo).mockClear()
  arrived()
  logIn()
  expect(await tap(data)).toEqual(expected)
})

// The reader is a visitor here and the lottery needs a login, yet no login page is expected: the
// time is checked first.
it.each([[1, 2, '活动暂未开始'], [-2, -1, '活动已结束']])('outside its time no link works: %i to %i', async (start, end, title) => {
  expect(await tap(lottery('98931002'), { start, end })).toEqual([])
  expect(uni.showToast).toHaveBeenCalledWith(expect.objectContaining({ title }))
})

it('whom the activity is not for reads why, and is led on', async () => {
  logIn()
  match = { isMatch: 12781002, noticeConfig: '仅限车主', buttonText: '去绑车', jumpUrl: '/pagesMine/quest/index' }
  // Confirms the dialog at once, for this one call, which is what leads on to `jumpUrl`.
  vi.mocked(uni.showModal).mockImplementationOnce(({ success }: any) => success({ confirm: true }))
  expect(await tap(lottery('98931003'))).toEqual(['/pagesMine/quest/index'])
  expect(uni.showModal).toHaveBeenCalledWith(expect.objectContaining({ content: '仅限车主', confirmText: '去绑车', showCancel: false }))
})
