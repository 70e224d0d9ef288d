/*
 * Walks a browser through paying for an order, both in the app's cashier and on the mini program's
 * own pay page. A test opens one of the two addresses, picks a channel, confirms, and then
 * compares the requests that went out, the calls made to the phone and the page where it all
 * ended. Answers that differ from the usual ones are queued or held before the step that asks for
 * them, because the page asks as soon as it is tapped or opened. Both addresses are built from one
 * order, so the numbers in the expectations lead back to it.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, calls, held, lead, moment, next, open, phoneBack, phoneCalls, press, settleOutside, stored, twice, wanted } from '../app'

/**
 * Expectations repeat these values: orderId 5 ends in the address of the order's detail, QH5 in
 * the result pages and t5 in the request bodies. Change them together.
 */
const order = 'orderId=5&orderNum=QH5&tradeId=t5&amount=2000.00'
/**
 * The name arrives with single quotes around it. encodeURIComponent leaves those quotes as they
 * are and encodes only the characters between them.
 */
const cashier = `/pages/common/pay?${order}&goodsName=${encodeURIComponent('\'小订\'')}&from=SMALL`
/**
 * Frame locators are strict: with two iframes in the page this one throws. The test that visits
 * the gateway more than once therefore looks for the visible iframe instead.
 */
const gateway = (page: Page) => page.frameLocator('iframe')

it('a payment goes over the gateway to its result, and a double tap makes one order', async () => {
  const page = await open(cashier, { user: 0 })
  // No channel is chosen yet, so this tap may only bring the request to choose one. The single
  // order counted at the end shows that it sent nothing.
  await page.getByText('确认支付').tap()
  await page.getByText('请选择付款方式').waitFor()
  await page.getByText('支付宝').tap()
  await moment(page)
  // Holding the answer keeps the first tap's order open while the second tap lands. With a quick
  // answer the page could already have moved on, and the double tap would prove nothing.
  const answer = held({ path: 'quickOrder' })
  await twice(page.getByText('确认支付'))
  await answer.release()
  await press(page, gateway(page).getByRole('button', { name: '支付' }))
  await page.getByText('支付成功').waitFor()
  const orders = await asked('/quickOrder')
  expect(orders).toHaveLength(1)
  // The channel decides clientType: 44 here, 40 for 银联 in the next test. The cashier's from
  // becomes billType, and its orderNum becomes orderNo within goodsUrl.
  expect(orders[0].body).toMatchObject({ tradeId: 't5', clientType: '44', billType: 'SMALL', payDevice: 1, sourceType: 'test', goodsUrl: expect.stringContaining('pay-wating?billType=SMALL&orderNo=QH5&from=app') })
  await page.getByText('查看订单').tap()
  await wanted(page, '/pagesMine/order/car')
})

it('a payment that is given up at the gateway has failed, and can begin anew at once', async () => {
  const page = await open(cashier, { user: 0 })
  await page.getByText('银联').tap()
  await page.getByText('确认支付').tap()
  await press(page, gateway(page).getByRole('button', { name: '取消' }))
  await page.getByText('支付失败').waitFor()
  expect((await asked('/quickOrder')).map(({ body }) => body.clientType)).toEqual(['40'])
  await lead(page, cashier)
  await page.getByText('银联').tap()
  await moment(page)
  await page.getByText('确认支付').tap()
  // Reaching the gateway's button is enough. It shows that the payment given up before does not
  // hold back a new one for the same order.
  await gateway(page).getByRole('button', { name: '支付' }).waitFor()
})

it('without a page of the gateway the reason shows', async () => {
  // The answer has a message and nothing that leads to a gateway, so the cashier must show that
  // message and stay where it is.
  await next({ path: 'quickOrder', data: { message: '订单已关闭' } })
  const page = await open(cashier, { user: 0 })
  await page.getByText('支付宝').tap()
  await page.getByText('确认支付').tap()
  await page.getByText('订单已关闭').waitFor()
  await at(page, '/pages/common/pay')
})

it('whoever goes back is asked first', async () => {
  const page = await open(cashier, { user: 0 })
  await page.getByText('确认支付').waitFor()
  // The phone's key asks too, and closes the question again: that cancels nothing.
  for (const state of ['visible', 'hidden'] as const) {
    // The first press opens the question and the second closes it, which is why the same call is
    // followed by visible and then by hidden. The address checked after the loop is still the
    // cashier's.
    await phoneBack(page)
    await page.locator('.app-dialog').getByText('残忍取消').waitFor({ state })
    await moment(page)
  }
  await at(page, '/pages/common/pay')
  // The order matters: 继续支付 keeps the cashier open, so its bar is still there for the second
  // round, and only 残忍取消 leads away to the order.
  for (const answer of ['继续支付', '残忍取消']) {
    await page.locator('.bar-left').tap()
    await page.locator('.app-dialog').getByText(answer).tap()
    await moment(page)
  }
  await wanted(page, '/pagesMine/order/car-small-detail?orderId=5')
})

it('the page that waits for a result leads to it', async () => {
  // Two answers for two questions: after the first the page asks again, after the second it shows
  // the result. The comparison below also fails on a third question, since toMatchObject wants
  // arrays of equal length.
  await next({ path: 'getPayResult', data: 97531001 })
  await next({ path: 'getPayResult', data: 97531004 })
  const page = await open('/pages/index/index', { user: 0 })
  // The detail is JSON text and not an object. Its orderNum A7 comes back as billCode A7 in both
  // questions.
  await page.evaluate(detail => void dispatchEvent(new CustomEvent('reopened', { detail })), JSON.stringify({ billType: 'HD', orderNum: 'A7', resourceId: '9', success: true }))
  await page.getByText('支付成功').waitFor()
  expect((await asked('/getPayResult')).map(({ query }) => query)).toMatchObject([{ billType: 'HD', billCode: 'A7' }, { billType: 'HD', billCode: 'A7' }])
  await page.getByText('查看订单').tap()
  await wanted(page, '/pagesEvent/activity/my-activity/index?currentTabNum=0&typeActiveNum=1')
})

it('weChat is asked for its mini program, and without WeChat the user can choose anew', async () => {
  const page = await open(cashier, { user: 0, phone: { wechat: 'missing' } })
  await page.getByText('微信').tap()
  await page.getByText('确认支付').tap()
  await page.getByText('支付通道初始化失败').waitFor()
  // WeChat is there from now on. The channel is not tapped again, so the choice made before the
  // failure must still hold when the user confirms.
  await page.evaluate(() => (window as any).quroPhone.wechat = undefined)
  await moment(page)
  await page.getByText('确认支付').tap()
  // The call follows the tap after some delay, hence the poll on the latest one. The mini program
  // gets the cashier's whole query, with plateform=app added at its end.
  await expect.poll(async () => (await phoneCalls(page)).pop()).toMatchObject(['openMiniProgram', { type: 0, path: expect.stringMatching(/^pages\/sub\/order\/pay\?orderId=5&orderNum=QH5&tradeId=t5&amount=2000.00&goodsName=.*&from=SMALL&plateform=app$/) }])
  // On this way the app makes no order itself; the mini program does so through orderWechat, as
  // the tests further down show.
  expect(await asked('/quickOrder')).toHaveLength(0)
})

it('nobody pays again who has paid in WeChat, and comes back without a word of it', async () => {
  const page = await open(cashier, { user: 0 })
  await page.getByText('微信').tap()
  await moment(page)
  await page.getByText('确认支付').tap()
  const programs = () => calls(page, 'openMiniProgram')
  await settleOutside(page, '支付后自行返回')
  // The cashier is still open and knows nothing of the payment. Confirming again must ask for the
  // result and not open the mini program a second time, so the count at the end stays at one.
  await page.getByText('确认支付').tap()
  await page.getByText('支付结果确认中，请稍候').waitFor()
  await wanted(page, '/pages/common/pay-success?title=支付成功')
  expect(await programs()).toHaveLength(1)
})

it('whoever comes back from a long visit to the gateway waits for its result, each time of a run', async () => {
  const page = await open('/pages/startup/startup', { user: 0, clock: true })
  await page.getByText('跳过').tap()
  await at(page, '/pages/index/index')
  // The second order runs in the same page as the first, so anything remembered about QH5 that
  // spoils the wait for QH6 would show here.
  for (const orderNum of ['QH5', 'QH6']) {
    const pay = async () => {
      await moment(page)
      // replace changes the first match only, which suffices because QH5 stands once in the
      // cashier's address.
      await lead(page, cashier.replace('QH5', orderNum))
      await page.getByText('银联').tap()
      await moment(page)
      await page.getByText('确认支付').tap()
    }
    await pay()
    await page.frameLocator('iframe:visible').getByRole('button', { name: '支付' }).waitFor()
    // Lets twenty seconds pass on the page's clock without the test waiting for them; this is what
    // makes the visit a long one.
    await page.clock.runFor(20_000)
    await phoneBack(page)
    // The next payment may begin only when the gateway's page is gone, or its first steps would
    // fall into the page that is closing.
    await page.waitForURL(url => url.pathname !== '/pages/webview/pay')
    // The same order is paid for again. This time the wait for its result must show, where the
    // first run reached the gateway.
    await pay()
    await page.getByText('支付结果确认中，请稍候').waitFor()
  }
})

// Each channel is paired with the request that stands between confirming and being led away: 支付宝
// makes an order first, 微信 first asks whether the order is already paid.
it.each([
  ['支付宝', 'quickOrder'],
  ['微信', 'getPayResult'],
])('whoever thinks about giving up is not led into a payment with %s before he has answered, and can pay later', async (channel, path) => {
  const page = await open(cashier, { user: 0 })
  await page.getByText(channel).tap()
  await moment(page)
  const answer = held({ path, times: 3 })
  await page.getByText('确认支付').tap()
  // Going back before the request is out would only leave an idle cashier. The payment must
  // already be under way when the question opens.
  await answer.asked()
  await phoneBack(page)
  const no = page.locator('.app-dialog').getByText('残忍取消')
  await no.waitFor()
  // The answer comes in while the question is still open, which is the moment when the page could
  // wrongly lead on into the payment.
  await answer.release(page)
  await no.tap()
  await wanted(page, '/pagesMine/order/car-small-detail?orderId=5')
  // Something that must not happen cannot be waited for, so a late jump gets half a second to show
  // itself.
  await page.waitForTimeout(500)
  expect(new URL(page.url()).pathname).not.toBe('/pages/webview/pay')
  expect(await calls(page, 'openMiniProgram')).toEqual([])

  await lead(page, cashier)
  // Matches only what can be seen, as hidden pages may hold the same channel and button. Both rows
  // pay with 支付宝 here, whichever channel was given up.
  await page.locator('.channel:visible', { hasText: '支付宝' }).tap()
  await moment(page)
  await page.locator('.app-button:visible', { hasText: '确认支付' }).tap()
  await at(page, '/pages/webview/pay')
})

const applet = (from: string) => `/pages/sub/order/pay?${order}&from=${from}&plateform=app`

it('the mini program pays at once for an order from the app, and hands back what was paid', async () => {
  const page = await open(applet('SMALL'))
  await settleOutside(page)
  // The query's from, SMALL, returns as billType, while from itself now says wxPay. The numbers
  // remain text, as they were in the address.
  expect(JSON.parse((await page.locator('[app-parameter]').getAttribute('app-parameter'))!)).toEqual({ from: 'wxPay', orderId: '5', orderNum: 'QH5', billType: 'SMALL', success: true, show: true })
  expect((await asked('/orderWechat'))[0].body).toMatchObject({ tradeId: 't5', body: '小订', openId: 'openid-of-wechat-code', billType: 'SMALL' })
  expect((await phoneCalls(page)).pop()).toMatchObject(['wechatPay', { nonceStr: 'quro', package: 'prepay_id=t5' }])
})

it('the mini program waits for the button when WeChat has refused, and signs in first', async () => {
  const page = await open(applet('SMALL'), { phone: { wechat: 'refused' } })
  await page.getByText('确认支付').waitFor()
  // Leaves time for an order that should not be made: after WeChat's refusal nothing may go out
  // until the button is tapped.
  await page.waitForTimeout(300)
  expect(await asked('/orderWechat')).toHaveLength(0)
  await page.evaluate(() => (window as any).quroPhone.wechat = undefined)
  await page.getByText('确认支付').tap()
  await settleOutside(page)
  expect(await stored(page, 'wx_id')).toContain('openid')
})

it('a shop order that was not paid in the mini program shows its state', async () => {
  const page = await open(applet('MALL'), { user: 0 })
  await settleOutside(page, '取消')
  // The result page gets the order's number QH5 as its id, not orderId 5.
  await wanted(page, '/pagesShopOrder/order/payResult?id=QH5')
})

it('after the deposit a letter thanks the new owner', async () => {
  // The two stored records name different series, 9 and 8. The letter is asked for with 8, so the
  // one in toCarData counts.
  const page = await open(`/pages/common/pay-success?title=${encodeURIComponent('支付成功')}&billType=CATC&orderId=5`, { user: 0, storage: { orderData: { seriesId: 9, orderId: 4 }, toCarData: { seriesId: 8 } } })
  await page.locator('.envelope').tap()
  await page.getByText('感谢您选择 Quro。').waitFor()
  await page.getByText('尊敬的：山野行者').waitFor()
  expect(await asked('/getLetterOfThanks/8')).toHaveLength(1)
})
