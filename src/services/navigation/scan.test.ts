/*
 * Feeds texts to scanQRcode in place of a real scanner and checks all that a scan leaves behind:
 * the report, the page, the last toast and the follow requests. The answers of the server depend
 * on the id to be followed, so a row picks its outcome by the id on its card. A second table lets
 * the scanner itself fail.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { phone } from '@/platform'
import { callFailure } from '@/platform/failure'
import { answerRequests, ok } from '@/test/uni'
import * as session from '../session'
import { scanQRcode } from './scan'

const followed = { status_success_var: '扫码成功', status_var: '关注成功' }
const checkedIn = { status_success_var: '扫码成功', status_var: '活动签到' }
const failed = { status_err_var: '扫码失败' }

let sent: unknown[]
/**
 * Keyed by the id on the card: 500 and 403 are refused, any other id is accepted.
 */
const refusals: Record<string, object> = { 500: { resultCode: 500, message: '对方已注销' }, 403: { resultCode: 403 } }

beforeEach(() => {
  session.setUserToken('t')
  session.setTokenExpireTime(Date.now() + 86400_000)
  session.setUserInfo({ id: 7 })
  sent = []
  answerRequests(({ url, data }) => {
    // Records the id as it was sent, so the rows can also prove that no request went out.
    if (url.includes('userFocus'))
      sent.push(data.focusUserId)
    return refusals[data?.focusUserId] ?? ok(true)
  })
})

/** The page of the page tree that opens, or nothing. */
function page() {
  const [options] = vi.mocked(uni.navigateTo).mock.calls[0] ?? []
  // Decodes the web view's address once and keeps what follows the tree's folder, so "7&8" still
  // reads "7%268" here.
  return options && decodeURIComponent(String(options.url)).split('quro_new_h5')[1]
}

// The long id must stay text, because a number of that size would lose its last digits. One's own
// card stops before any request. After the end of the session the toast about the login has to
// remain the last one. The text "null" is valid JSON and still a card of nobody.
it.each([
  ['a check-in code', '活动QURO#7&8', checkedIn, '/pagesMine/sign-in/index?id=7%268', undefined, []],
  ['one without an activity', 'QURO#', checkedIn, undefined, undefined, []],
  ['a shared page', 'https://h.cn/quro_new_h5/pagesIndex/road/detail?id=1&title=a%20b&from=share', undefined, '/pagesIndex/road/detail?id=1&title=a%20b', undefined, []],
  ['a user\'s card', '{"userId":"90071992547409931"}', followed, '/pagesMine/focus/follow-success', undefined, ['90071992547409931']],
  ['one\'s own card', '{"userId":"7"}', undefined, undefined, '不能关注自己', []],
  ['a card that the server refuses', '{"userId":500}', failed, undefined, '扫码异常', ['500']],
  ['a card after the end of the session', '{"userId":403}', failed, undefined, '登录状态已失效', ['403']],
  ['a card of nobody', '{"name":"x"}', failed, undefined, '扫码异常', []],
  ['nothing', 'null', failed, undefined, '扫码异常', []],
  ['any other text', 'hello', failed, undefined, '扫码异常', []],
])('%s', async (_, text, report, opened, toast, follows) => {
  vi.spyOn(phone, 'scan').mockResolvedValue(text)
  expect(await scanQRcode()).toEqual(report)
  expect(page()).toBe(opened)
  expect(vi.mocked(uni.showToast).mock.lastCall?.[0]?.title).toBe(toast)
  expect(sent).toEqual(follows)
})

// A cancelled scan is reported without a toast, an unknown failure gets a toast without a report,
// and a missing permission gets neither.
it.each([
  ['scanCode:fail cancel', { status_err_var: '扫码取消' }, undefined],
  ['scanCode:fail', undefined, '扫码异常'],
  ['scanCode:fail permission', undefined, undefined],
])('a scanner that says %s', async (errMsg, report, toast) => {
  vi.spyOn(phone, 'scan').mockRejectedValue(callFailure({ errMsg }))
  expect(await scanQRcode()).toEqual(report)
  expect(vi.mocked(uni.showToast).mock.lastCall?.[0]?.title).toBe(toast)
})
