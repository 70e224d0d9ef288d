/** The phone app's own build beside WeChat, which takes payments in its place. */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { sessionOf } from '../scripts/lib/browser.mjs'
import { startPhone } from '../scripts/phone/index.mjs'
import { api, port, sharedBrowser } from './app'

it.each(['android', 'ios'])('on %s nobody pays in vain without WeChat, or twice who comes back from it without a word', async (os) => {
  // The test keeps this object and sets `wechat` on it later, while the phone is already running,
  // so it must stay the very one that startPhone was given.
  const has = { wechat: false }
  const phone = await startPhone(sharedBrowser(), { os, port, scale: 1, has, storage: await sessionOf(api) })
  await phone.until('/pages/startup/startup')
  await phone.jump('redirectTo', '/pages/common/pay?orderId=5&orderNum=QH5&tradeId=t5&amount=2000.00&from=SMALL')
  await phone.settled()
  const cashier: Page = phone.view().page
  await cashier.getByText('微信').tap()
  const pay = () => cashier.getByText('确认支付').tap()
  await pay()
  await expect.poll(() => phone.said).toContain('支付通道初始化失败')
  has.wechat = true
  // A tap that follows at once would be a part of the first one.
  await cashier.waitForTimeout(600)
  await pay()
  // Exactly one entry: the first tap, made without WeChat, has opened nothing, and the second has
  // opened it once.
  await expect.poll(() => phone.opened).toEqual([expect.objectContaining({ path: expect.stringContaining('orderNum=QH5') })])
  await fetch(`${api}/gateway`, { method: 'POST', body: JSON.stringify({ billType: 'SMALL', orderNo: 'QH5', paid: true }) })
  // No result is handed over here. The order was marked as paid at the backend one step earlier,
  // so the success page has to come from asking there.
  phone.comeBack()
  await phone.until('/pages/common/pay-success')
  await phone.view().page.getByText('支付成功').waitFor()
  expect(phone.faults).toEqual([])
  await phone.stop()
}, 120_000)
