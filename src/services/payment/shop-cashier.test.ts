/*
 * Checks that a shop order counts as underway only once its Alipay address is opened, and no
 * longer when the opening fails. `script` plays the phone and is shared, so its calls and its
 * fault are reset around each test.
 */
import { beforeEach, expect, it } from 'vitest'
import { script } from '@/platform/browser'
import { isUnderway } from './results'
import { payShopOrder } from './shop-cashier'

beforeEach(() => {
  script.calls = []
  return () => delete script.broken
})

it.each([undefined, '', '{"data":{}}', '系统繁忙'])('without an address in %j nothing opens in Alipay, and nobody waits for a payment', async (aliPayStr) => {
  await expect(payShopOrder({ orderNum: 'N5', aliPayStr }, '2')).rejects.toThrow('支付通道初始化失败')
  expect([script.calls, isUnderway('N5')]).toEqual([[], false])
})

it('an Alipay that is not there has not been paid', async () => {
  const reqUrl = 'alipays://pay?order=N5'
  await payShopOrder({ orderNum: 'N5', aliPayStr: JSON.stringify({ data: { reqUrl } }) }, '2')
  expect([script.calls, isUnderway('N5')]).toEqual([[['openAddress', reqUrl]], true])
  // Now the opening fails, and the callback handed to `openAddress` ends the payment that this
  // same call began.
  script.broken = 'browser'
  await payShopOrder({ orderNum: 'N5', aliPayStr: JSON.stringify({ data: { reqUrl } }) }, '2')
  expect(isUnderway('N5')).toBe(false)
})
