/*
 * Runs `pay` against the module's memory of begun payments, under fake timers, to see what a
 * second try does. A row's steps first set that memory, its number is what the pay-result query
 * answers, and `pay` then has one of three outcomes: it opens the payment, fails because the
 * result is still awaited, or shows the paid result. The memory outlives a test, so the entry for
 * N5 is dropped before each one.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { answerRequests, ok } from '@/test/uni'
import { setTokenExpireTime, setUserInfo, setUserToken } from '../session'
import { wxPayHandler } from './bills'
import { pay } from './cashier'
import { backFromPayment, beginPayment, endPayment, isUnderway } from './results'

const order = { billType: 'VHLMALL', orderId: '5', orderNum: 'N5' }
const told = (success: boolean) => () => wxPayHandler({ from: 'wxPay', ...order, success, show: true })
const after = (seconds: number) => () => vi.advanceTimersByTime(seconds * 1000)
const reading = '支付结果确认中'

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('getCurrentPages', () => [{ route: 'pagesCar/store/pay-mode' }])
  setUserToken('t')
  setTokenExpireTime(Date.now() + 86400_000)
  setUserInfo({ id: 7 })
  endPayment('N5')
  // The way to another page ends before the next try.
  return () => vi.runOnlyPendingTimers()
})

// The waiting time is 15 s and begins anew with the first way back: after 300 s away the timer has
// long run out, yet 14 s after the return the order still waits, and 16 s after it no longer. A
// second return finds `away` false and starts nothing.
it.each<[string, (() => unknown)[], number, outcome: string]>([
  ['nobody has paid', [], 0, 'opens'],
  ['he has just been taken to pay', [() => beginPayment('N5')], 0, reading],
  ['he is back after long', [() => beginPayment('N5'), after(300), backFromPayment, after(14)], 0, reading],
  ['nobody has heard of it in time', [() => beginPayment('N5'), after(300), backFromPayment, after(16)], 0, 'opens'],
  ['he comes back once more', [() => beginPayment('N5'), backFromPayment, after(16), backFromPayment], 0, 'opens'],
  ['he has paid for another order', [() => beginPayment('N6')], 0, 'opens'],
  ['he has paid for another order since', [() => beginPayment('N5'), backFromPayment, () => beginPayment('N6')], 0, reading],
  ['WeChat says that he has paid', [told(true)], 0, reading],
  ['WeChat says that he has not', [() => beginPayment('N5'), told(false)], 0, 'opens'],
  ['the back end says that he has paid', [() => beginPayment('N5'), after(16)], 97531004, 'result'],
  ['an earlier try has failed', [], 97531005, 'opens'],
])('a second payment when %s', async (_, steps, code, outcome) => {
  steps.forEach(step => step())
  answerRequests(({ url }) => ok(url.includes('getPayResult') ? code : null))
  // `prepare` runs only once `isDue` has found the order unpaid, so this flag tells that the
  // payment went ahead.
  let opens = false
  const way = await pay(order, '-1', async () => {
    opens = true
    return {}
  }).catch(reason => reason.message)
  const shown = vi.mocked(uni.redirectTo).mock.calls.map(([{ url }]) => url).join()
  // Just one of the three may hold: for 'result' the expected list is false, false, true. `String`
  // is there because `pay` may end with undefined.
  expect([opens, String(way).includes(reading), shown.includes('/pay-success')]).toEqual(['opens', reading, 'result'].map(name => name === outcome))
})

it.each([
  [null, '支付异常'],
  [{ data: { reqUrl: '' }, message: '' }, '支付异常'],
  [{ message: '交易号不存在' }, '交易号不存在'],
])('a gateway that answers %j opens nothing, and nobody waits for a payment', async (answer, said) => {
  answerRequests(({ url }) => ok(url.includes('quickOrder') ? answer : null))
  await expect(pay(order, '44')).rejects.toThrow(said)
  // The missing address throws before `leadToPay`, so `beginPayment` has not run.
  expect([vi.mocked(uni.redirectTo).mock.calls, isUnderway('N5')]).toEqual([[], false])
})
