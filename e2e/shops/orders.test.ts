/*
 * Takes orders through payment, parcel, refund, return, invoice and review in a browser, and
 * checks both what the page shows and what the backend was asked. Most tests open a page as owner,
 * on the list or on one order through detail. A payment leaves the app through the phone's
 * openAddress call and is settled by settleOutside, or by settle directly in the backend. Where a
 * request must go out once, the list of requests is compared as a whole, so a second one would
 * make the test fail.
 */
import type { Page } from 'playwright-core'
import { Buffer } from 'node:buffer'
import { expect, it } from 'vitest'
import { settle } from '../../backend/areas/shops/payment'
import { asked, at, bodies, button, dialog, held, lead, moment, open, phoneBack, phoneCalls, settleOutside, tap, toast, twice, wanted, yes } from '../app'

const owner = { user: 0 }
const year = new Date().getFullYear()
/**
 * The short id filled up to ten digits after the year: 88002 becomes QS, the year and 0000088002.
 * Requests use both forms, so a test has to expect the one that its request carries.
 */
const number = (id: number) => `QS${year}${String(id).padStart(10, '0')}`
const list = '/pagesShopOrder/order/orderList'
const detail = (id: number | string) => `/pagesShopOrder/order/orderDetail?id=${id}`
const row = (page: Page, label: string) => page.locator('.info-row', { hasText: label })

/** Picks photos of which the first one takes longest. */
async function addPhotos(page: Page, texts: string[]) {
  // Each photo's content is its own text, so the upload of the first can be told by its body and
  // kept back for 600 ms. It then ends last, and a page that sorts by arrival would mix up the
  // order. The route must be set before the photos are picked.
  await page.route('**/uploadPic', async (route) => {
    await new Promise(done => setTimeout(done, route.request().postData()?.includes(texts[0]) ? 600 : 0))
    await route.continue()
  })
  page.once('filechooser', chooser => chooser.setFiles(texts.map(text => ({ name: `${text}.png`, mimeType: 'image/png', buffer: Buffer.from(text) }))))
  await page.locator('.tile-add').tap()
  await expect.poll(() => page.locator('.tile-picture').count()).toBe(texts.length)
}
/**
 * Fetches the stored pictures and gives back their texts in the order of the addresses, which
 * Promise.all keeps.
 */
const photosIn = (pictures: string) => Promise.all(pictures.split(',').map(async url => (await fetch(url)).text()))

it('the list shows the orders of the tab that was chosen last', async () => {
  const page = await open(list, owner)
  await page.locator('.item', { hasText: number(88008) }).getByText('共5件').waitFor()
  // The answer for unpaid orders is held until the tab of returns shows, then let go; it must not
  // overwrite the newer tab.
  const late = held({ path: 'searchOrderList', holding: '"orderStatus":1' })
  await page.getByText('待付款', { exact: true }).tap()
  await page.getByText('售后', { exact: true }).tap()
  await page.locator('.item', { hasText: '待寄回' }).waitFor()
  await late.release(page)
  expect(await page.locator('.item', { hasText: '待支付' }).count()).toBe(0)
  expect((await asked('/searchOrderList')).map(({ body }) => body.orderStatus)).toEqual([undefined, 1])
  expect((await asked('/searchAfterSales')).map(({ body }) => body.orderStatus)).toEqual([5])
  await page.locator('.item', { hasText: '待寄回' }).tap()
  await at(page, '/pagesShopOrder/order/returnOrder')
})

it('an order that waits is paid over its own channel, and neither again nor cancelled before anybody can have heard of it', async () => {
  const page = await open(list, { ...owner, clock: true })
  await page.locator('.item', { hasText: number(88002) }).getByText('立即支付').tap()
  await button(page, '立即支付').tap()
  await expect.poll(async () => (await phoneCalls(page)).pop()).toEqual(['openAddress', expect.stringContaining(`/alipay?from=MALL&orderNum=${number(88002)}`)])
  await settleOutside(page, '取消')
  await page.locator('.state-text', { hasText: '支付结果确认中' }).waitFor()
  expect(await page.locator('.app-button:visible').count()).toBe(0)
  expect(await bodies('/secondPayOrder')).toEqual([{ id: number(88002) }])
  // The shop has fifteen seconds from the way back on.
  await moment(page)
  // Sixteen seconds are just past that limit, and the page's clock jumps instead of the test
  // waiting. The clock option of open is there for this.
  await page.clock.fastForward('00:16')
  await button(page, '立即支付').waitFor()
  await button(page, '取消订单').tap()
  await yes(page)
  await toast(page, '取消成功')
  await page.locator('.state-text', { hasText: '已取消' }).waitFor()
  expect((await asked('/cancelOrder')).map(({ body }) => body)).toEqual([{ id: number(88002) }])
  await page.goBack()
  await page.locator('.item', { hasText: number(88002) }).getByText('已取消').waitFor()
})

it('a payment that the shop hears of later shows on the order too, and other orders are not asked about', async () => {
  const page = await open(detail(88002), { ...owner, clock: true })
  const times = async () => (await asked('/getOrderDetailById/88002')).length
  await button(page, '立即支付').waitFor()
  // runFor lets the timers due in these ten seconds fire, so a page that polled would have asked
  // more than once.
  await page.clock.runFor(10_000)
  await moment(page)
  expect(await times()).toBe(1)
  await button(page, '立即支付').tap()
  await expect.poll(async () => (await phoneCalls(page)).pop()?.[0]).toBe('openAddress')
  // Once more before the payment
  await expect.poll(times).toBe(2)
  await settleOutside(page, '支付后自行返回')
  // The count goes from 1 on opening to 2 before the payment and 3 after the way back.
  await expect.poll(times).toBe(3)
  await page.locator('.state-text', { hasText: '待发货' }).waitFor()
})

it('an order that was paid elsewhere leads to its result', async () => {
  const page = await open(detail(88002), owner)
  await button(page, '立即支付').waitFor()
  // Paid in the backend without the page: it still shows the button and learns of the payment when
  // it asks before paying.
  settle('MALL', number(88002))
  await button(page, '立即支付').tap()
  await wanted(page, `/pagesShopOrder/order/payResult?id=${number(88002)}`)
  await page.getByText('支付成功').waitFor()
  expect(await asked('/secondPayOrder')).toEqual([])
})

it('what was taken off, and where the parcel is', async () => {
  const page = await open(detail(number(88003)), owner)
  await row(page, '券码优惠').getByText('-￥8').waitFor()
  await row(page, '促销优惠').getByText('-￥2').tap()
  await page.getByText('帐篷类立减 2 元').waitFor()
  await page.locator('.parcel-row').tap()
  await page.locator('.trace-step', { hasText: '快件已由营业部揽收' }).waitFor()
  // Opened by the long number, the page still asks for the parcel by the short id.
  expect((await asked('/getQueryExpressPassLog'))[0].body.id).toBe(88003)
})

it('what has not been sent is paid back once; a parcel is received, and its order takes an invoice', async () => {
  const page = await open(detail(88001), owner)
  for (const answer of ['申请成功！请等待客服审核', '请等待客服审核']) {
    await button(page, '申请退款').tap()
    // The dialog is confirmed in the first round only. The second tap is answered without another
    // request for a refund, as the single body below shows.
    if (answer.startsWith('申请成功'))
      await yes(page)
    await toast(page, answer)
    await moment(page)
  }
  expect(await bodies('/refundApply')).toEqual([{ id: 88001 }])

  await lead(page, detail(88003))
  await button(page, '确认收货').tap()
  await dialog(page).getByText('是否确认收货').waitFor()
  await yes(page)
  await button(page, '申请退货').waitFor()
  expect(await bodies('/confirmOrderExpress')).toEqual([{ orderId: number(88003) }])
  const invoice = page.locator('.info-row:visible', { hasText: '发票' })
  await moment(page)
  await invoice.tap()
  await at(page, '/pagesShopOrder/order/invoice')
  await tap(page, '公司')
  const title = { invoiceTitle: '山野营地', registerNo: '9131', email: 'a@quro.cn' }
  // The keys name both the rows of the form and the fields sent, so one object fills the form and
  // checks the result.
  for (const [field, text] of Object.entries(title))
    await page.locator(`#row-${field} input`).fill(text)
  await button(page, '确定').tap()
  await toast(page, '提交成功')
  await invoice.getByText('公司：山野营地').waitFor()
  // invoiceInfo is JSON text inside the body, and the kind of invoice is the text 2 outside it but
  // the number 2 inside.
  const [{ invoiceInfo, ...sent }] = await bodies('/submitInvoice')
  expect(sent).toEqual({ orderId: number(88003), invoiceType: '2' })
  expect(JSON.parse(invoiceInfo)).toMatchObject({ ...title, invoiceType: 2 })
})

it('goods are sent back: asked for once, withdrawn, and free again', async () => {
  const page = await open(detail(88004), owner)
  await button(page, '申请退货').tap()
  await page.locator('.ordered').nth(1).waitFor()
  await page.locator('.ordered').first().tap()
  await page.locator('.ordered').last().tap()
  await row(page, '退款金额').getByText('￥1017').waitFor()
  await button(page, '提交').tap()
  await toast(page, '请选择退货原因')
  await page.getByText('退货原因').first().tap()
  await page.locator('.choice-row', { hasText: '质量问题' }).tap()
  await button(page, '确定').tap()
  await addPhotos(page, ['one', 'two', 'three'])
  const answer = held({ path: 'afterOrderApply' })
  await moment(page)
  // The answer is held so that the second tap falls while the first request is under way; the list
  // of one body below shows that it sent nothing.
  await twice(page.locator('.foot-row .app-button'))
  await answer.release()
  await dialog(page).getByText('提交退货申请成功，请等待审核').waitFor()
  const sent = await asked('/afterOrderApply')
  expect(sent.map(({ body }) => body)).toEqual([expect.objectContaining({ orderId: number(88004), afterOrderReason: '质量问题', skuIdList: [70011, 70501] })])
  // The first photo was the last to be uploaded, yet it has to stay first.
  expect(await photosIn(sent[0].body.afterOrderPic)).toEqual(['one', 'two', 'three'])
  // Whoever closes the word about it by the phone's own key has read it as well.
  await moment(page)
  await phoneBack(page)

  await page.getByText('退货详情').first().tap()
  await page.getByText('退货申请已提交，等待商家审核').waitFor()
  await button(page, '取消退货申请').tap()
  await yes(page)
  await page.getByText('已取消退货申请').first().waitFor()
  await page.goBack()
  await button(page, '申请退货').waitFor()
})

it('the parcel with returned goods is named and followed', async () => {
  const page = await open(`/pagesShopOrder/order/returnOrder?afterOrderId=TH${year}00000501`, owner)
  await page.getByText('快递公司').tap()
  await page.locator('.choice-row', { hasText: '中通速递' }).tap()
  await button(page, '确定').tap()
  // The spaces around the number must be gone in the request.
  await page.locator('.text-field input').fill(' ZT7788 ')
  await moment(page)
  await twice(page.locator('.back-button'))
  await page.getByText('中通速递 ZT7788').tap()
  await page.locator('.trace-step').first().waitFor()
  expect((await asked('/afterExpress')).map(({ body }) => body)).toEqual([{ afterOrderId: `TH${year}00000501`, expressOrder: 'ZT7788', expressType: '中通速递' }])
})

it('after seven days nothing is sent back, and an order from a dealer leads to its appointment', async () => {
  const late = await open(detail(88005), owner)
  await late.getByText('下载发票').tap()
  await toast(late, '文件已保存')
  expect(await late.getByText('申请退货').count()).toBe(0)
  await expect.poll(async () => (await phoneCalls(late)).pop()?.[0]).toBe('openFile')
  const pickup = await open(detail(88006), owner)
  await button(pickup, '查看预约单').tap()
  await wanted(pickup, `/pagesMine/order/reservation/detail?dealerCode=`)
})

it('a review is written once and stands with the product', async () => {
  const page = await open(list, owner)
  await page.locator('.item', { hasText: number(88004) }).getByText('评价').tap()
  await button(page, '发布').tap()
  await toast(page, '输入点内容再评价吧')
  await page.locator('.feedback-text textarea').fill('绿得像松林')
  await addPhotos(page, ['photo'])
  await moment(page)
  await twice(page.locator('.foot-row .app-button'))
  await toast(page, '评价完成')
  await at(page, list)
  // Split so that a second review would appear in others, which has to be empty.
  const [{ body }, ...others] = await asked('/newComment')
  expect([others, body]).toEqual([[], expect.objectContaining({ orderId: '88004', orderLongId: number(88004), spuList: '5001,5050,5090', commentDetail: '绿得像松林' })])
  const reviews = await open('/pagesShop/productDetail/productComment?id=5001')
  await reviews.locator('.review', { hasText: '绿得像松林' }).locator('.picture-row-image').tap()
  await expect.poll(() => reviews.locator('uni-swiper:visible').count()).toBeGreaterThan(0)
})

it.each([
  [list, '登录后查看您的订单'],
  ['/pagesShopOrder/order/payResult?id=88001', '支付结果'],
  ['/pagesProduct_car/address/address', '登录后查看您的地址'],
  ['/pagesShop/discounts/discountCard', '登录后查看您的优惠券'],
  ['/pagesShop/myCollection/myCollection', '登录后查看您的心愿单'],
])('a guest who comes back from the login without one stays on %s, and reads: %s', async (route, words) => {
  const page = await open(route)
  const [path] = route.split('?')
  await at(page, '/pages/login/login')
  await moment(page)
  await page.goBack()
  await at(page, path)
  // Another jump to the login could come late. The wait gives it time, since a check right after
  // the way back could pass too early.
  await page.waitForTimeout(1200)
  expect(new URL(page.url()).pathname).toBe(path)
  await page.getByText(words).first().waitFor()
})
