/*
 * Checks whom `handlecoupon` lets through to an activity's offer, and what he reads or opens on
 * the way. A user is logged in before each test, since a visitor would be sent to the login before
 * the activity is even asked for. `world` then fixes the server's answers and the reply to any
 * dialog, so it has to run before the call that is tested.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { answerRequests, ok, went } from '@/test/uni'
import * as session from '../session'
import { handlecoupon, linkDataOf } from './activity-links'

const hours = (distance: number) => new Date(Date.now() + distance * 3600_000).toISOString()
/**
 * The attribute stands in double quotes, so those of the JSON are written as `&quot;`; `readLink`
 * turns them back.
 */
const html = (data: object) => `<a class="x" data-set="${JSON.stringify(data).replace(/"/g, '&quot;')}">去</a>`

beforeEach(() => {
  session.setUserToken('t')
  session.setTokenExpireTime(Date.now() + 86400_000)
  session.setUserInfo({ id: 7 })
})

function world({ start = -1, end = 1, detail = '', crowd = {}, confirm = false }) {
  vi.mocked(uni.showModal).mockImplementation(({ success }: any) => success({ confirm }))
  // The crowd check is told by its address, and other requests get the activity. By default it
  // began an hour ago, ends in an hour and is for this reader; `crowd` is spread last to override
  // that.
  answerRequests(({ url }) => ok(url.includes('checkCrowd')
    ? { isMatch: '12781001', ...crowd }
    : { activityName: '抽奖 & 礼', activityStartTime: hours(start), activityEndTime: hours(end), activityDetail: detail }))
}

it.each([
  ['before its start', { start: 1, end: 2 }, 'coupon', '活动尚未开始'],
  ['after its end', { start: -2, end: -1 }, 'coupon', '活动已结束'],
  ['for others', { crowd: { isMatch: 12781002 } }, 'coupon', '暂时不满足客群条件'],
  ['a lottery without link data', {}, 'lottery', '活动信息有误，请稍后再试'],
] as const)('an activity %s is refused with its reason', async (_, activity, offer, reason) => {
  world(activity)
  await expect(handlecoupon('3', offer)).rejects.toThrow(reason)
})

it('whom the notice leads on reads nothing more over the page that opens', async () => {
  world({ crowd: { isMatch: 12781002, noticeConfig: '仅限试驾过的朋友', jumpUrl: '/pagesCar/make-drive/index' }, confirm: true })
  // With a notice, a confirmed dialog and a `jumpUrl`, `invited` opens the link and returns false,
  // where it would otherwise throw the refusal.
  expect(await handlecoupon('3', 'coupon')).toBe(false)
  expect(went()).toEqual([expect.stringContaining('/pagesCar/make-drive/index')])
})

it.each([
  ['nothing to read', { jumpUrl: '/pagesCar/make-drive/index' }, []],
  ['a notice', { noticeConfig: '仅限车主' }, [{ content: '仅限车主', showCancel: false }]],
  ['a notice and a way on', { noticeConfig: '仅限车主', jumpUrl: '/pagesCar/make-drive/index' }, [{ content: '仅限车主', showCancel: true }]],
])('whom a coupon is not for sees, where there is %s, no more than that before its refusal', async (_, notice, asked) => {
  world({ crowd: { isMatch: 12781002, ...notice } })
  await expect(handlecoupon('3', 'coupon')).rejects.toThrow('暂时不满足客群条件')
  // Without a `jumpUrl` there is nothing to choose, so the dialog has no cancel button.
  expect(vi.mocked(uni.showModal).mock.calls.map(([question]) => question)).toEqual(asked.map(question => expect.objectContaining(question)))
  expect(went()).toEqual([])
})

it.each([
  ['98931001', 'nine-palace-grid-lottery'],
  ['98931003', 'index'],
  ['1', undefined],
])('a lottery of type %s opens %s', async (lotteryType, page) => {
  world({ detail: html({ lotteryType }) })
  expect(await handlecoupon('3', 'lottery')).toBe(Boolean(page))
  // The name is encoded because its "&" would otherwise begin a new field.
  expect(went()).toEqual(page ? [`/pagesEvent/surprise-blind-box/${page}?activityId=3&preview=0&activityName=${encodeURIComponent('抽奖 & 礼')}`] : [])
})

it('reads the data of every link and skips what is broken', () => {
  // Broken JSON reads as undefined, which `flatMap` drops through `?? []`.
  expect(linkDataOf(`<a data-set="{broken">x</a>${html({ platform: '1,2' })}${html({ platform: '3' })}`)).toEqual([{ platform: '1,2' }, { platform: '3' }])
  expect(linkDataOf()).toEqual([])
})
