/*
 * Checks which page opens when a payment comes back from WeChat, is given up or is left at the
 * gateway, by bill type. `opened` gathers the jumps from the calls of `uni` into one text, so an
 * empty text means that nothing was opened. The stubbed page stack matters, since some ways depend
 * on the page that is open.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { setTokenExpireTime, setUserInfo, setUserToken } from '../session'
import { cancelPayment, leaveGateway, wxPayHandler } from './bills'

beforeEach(() => {
  vi.stubGlobal('getCurrentPages', () => [{ route: 'pages/index/index' }, { route: 'pages/common/pay' }])
  setUserToken('t')
  setTokenExpireTime(Date.now() + 86400_000)
  setUserInfo({ id: 7 })
})

/** Every jump with its address in plain text, be it the page's own or the web view's around it. */
function opened() {
  // An address inside another's query is encoded once more, hence the two rounds. Jumps come out
  // grouped by way, not in the order they were made.
  return (['redirectTo', 'switchTab', 'navigateBack'] as const)
    .flatMap(way => vi.mocked(uni[way]).mock.calls.map(([options]) => `${way} ${decodeURIComponent(decodeURIComponent((options as { url?: string }).url ?? ''))}`))
    .join('\n')
}

const order = { orderId: '5', orderNum: 'N5', resourceId: '9' }

it.each([
  ['MALL', false, '/pagesShopOrder/order/payResult?id=N5'],
  ['MALL', true, '/pagesShopOrder/order/payResult?id=N5'],
  ['BTMALL', false, '/pagesCar/store/pay-success?title=支付成功&orderNo=N5&orderId=5'],
  ['SMALL', true, 'pay-wating?orderNo=N5&billType=SMALL&from=app'],
  ['CATC', true, 'pay-wating?orderNo=N5&billType=CATC&from=app'],
  ['HD', true, 'pay-wating?orderNo=N5&billType=HD&from=app'],
  ['VHLMALL', true, '/pagesCar/store/pay-success?title=支付成功&orderNo=N5&orderId=5'],
  ['VHLMALL', false, '/pagesCar/store/pay-success?title=支付成功&orderNo=N5&orderId=5'],
  ['SMALL', false, '/pagesMine/order/car-small-detail?orderId=5'],
  ['HD', false, '/pagesEvent/activity/detail/detail?id=9&activitytype=offline'],
  ['CATC', false, undefined],
])('back from WeChat, a %s order with success %s shows %s', (billType, success, page) => {
  // Bill types with an `outcome` ignore `success`; the others open the waiting page after a
  // success and take their `unpaid` way otherwise.
  wxPayHandler({ from: 'wxPay', ...order, billType, success, show: true })
  // An empty string is in any text, so for the unpaid CATC order only the next line decides.
  expect(opened()).toContain(page ?? '')
  expect(opened().startsWith('redirectTo')).toBe(Boolean(page))
})

it('leaves a payment of the store to the page that has led to WeChat', () => {
  // This path has the prefix that VHLMALL's `outcome` looks for, so it stays put.
  vi.stubGlobal('getCurrentPages', () => [{ route: 'pagesCar/store/pay-mode' }])
  wxPayHandler({ from: 'wxPay', ...order, billType: 'VHLMALL', success: true, show: true })
  expect(opened()).toBe('')
})

it('opens no second result above the one that asks again', () => {
  vi.stubGlobal('getCurrentPages', () => [{ route: 'pagesShopOrder/order/payResult' }])
  wxPayHandler({ from: 'wxPay', ...order, billType: 'MALL', success: true, show: true })
  expect(opened()).toBe('')
})

it.each([
  ['SMALL', '/car-small-detail?orderId=5', '/car-large-detail?orderId=5'],
  [undefined, '/car-small-detail?orderId=5', '/car-large-detail?orderId=5'],
  ['CATC', '/car-small-detail?orderId=5', 'switchTab /pages/quro/index'],
  ['HD', 'navigateBack', '/pagesEvent/activity/detail/detail?id=9&activitytype=offline'],
])('who gives up a %s payment goes to %s, at the gateway to %s', (billType, cancelled, left) => {
  const bill = { billType, orderId: '5', topicId: '9' }
  // Only HD has a `cancel` of its own; the others, even without a type, fall back to the intention
  // order.
  cancelPayment(bill)
  expect(opened()).toContain(cancelled)
  vi.clearAllMocks()
  leaveGateway(bill)
  expect(opened()).toContain(left)
})
