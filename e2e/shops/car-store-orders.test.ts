/*
 * Walks through the car store as a buyer: cart, order, payment, return, invoice, choice of goods
 * and recommended dealer. The tests act on the pages and then compare the bodies of the requests
 * that the backend was asked, so a request too many fails as surely as a wrong one. `orders.now`
 * is the backend's own list: tests take order numbers from it, and one changes a status in it to
 * play a payment made elsewhere. Planned answers from `next` stand in for a refusal or an unclear
 * state.
 */
import { Buffer } from 'node:buffer'
import { expect, it } from 'vitest'
import { orders } from '../../backend/areas/shops/car-store'
import { asked, at, button, moment, next, open, toast, tree, treeUrl, wanted } from '../app'

const owner = 0
/** Goods of two kinds lie in his cart. */
const torn = 1

/**
 * Searches the backend's list anew on each call, so the same arguments can give another order once
 * a status has changed. Only the first piece's name counts, and a miss shows as a failure at the
 * first property that is read.
 */
const boughtAs = (status: number, goods: string) => orders.now.find(order => order.status === status && order.orderDetail[0].commodityName.includes(goods))!
const COMPLETED = 61600005

it('the cart tells what the last choice costs, and orders goods of one kind at a time', async () => {
  const page = await open('/pagesCar/store/cart', { user: torn })
  await page.locator('.ordered').nth(1).waitFor()
  await page.evaluate(() => [0, 1, 0, 0].forEach(line => document.querySelectorAll<HTMLElement>('.ordered')[line].click()))
  await page.locator('.sum-price', { hasText: '7,920' }).waitFor()
  expect((await asked('/getSumPrices')).map(({ body }) => body.items.map(({ id }: { id: string }) => id))).toEqual([['7110', '7020']])
  await button(page, '结算').tap()
  await toast(page, '不同类型商品不能同时下单，请分别支付！')
  // Drops the first line again, which leaves goods of one kind, and the order goes through.
  await page.locator('.ordered').first().tap()
  await moment(page)
  await button(page, '结算').tap()
  await at(page, '/pagesCar/store/order-confirm')
  await page.locator('.ordered', { hasText: '18 英寸锻造轮毂' }).waitFor()
})

it('a line that the server keeps stays in the cart, and a name leads to its goods', async () => {
  const page = await open('/pagesCar/store/cart', { user: owner })
  await page.locator('.sum-all').tap()
  await page.getByText('编辑').tap()
  await next({ path: '/deleteShopCart/901', code: 500, message: '系统繁忙' })
  await button(page, '删除').tap()
  await toast(page, '系统繁忙')
  await expect.poll(() => page.locator('.ordered').allInnerTexts()).toEqual([expect.stringContaining('脚垫')])
  await moment(page)
  // Nothing is chosen anew: the line that was kept must still be chosen for this second try.
  await button(page, '删除').tap()
  await page.getByText('购物车中什么都没有').waitFor()
  await page.locator('.wares-tile').first().waitFor()

  const named = await open('/pagesCar/store/cart', { user: torn })
  await named.locator('.ordered-name').first().tap()
  await at(named, '/pagesCar/store/detail')
  await named.goBack()
  await named.locator('.ordered').first().waitFor()
  // The tap on the name has led to the goods without also choosing the line, so there is nothing
  // to order.
  expect(await named.locator('.sum-next.disabled').count()).toBe(1)
})

it('an order is paid or cancelled as long as its time runs', async () => {
  const page = await open('/pagesCar/store/order', { user: owner })
  const waiting = page.locator('.deal-row:visible', { hasText: '脚垫' }).first()
  // Either reading will do, since the time may run on while the page opens.
  await waiting.getByText(/^00:(?:19|20)后取消订单$/).waitFor()
  const tab = (name: string) => page.locator('.tab-strip-tab', { hasText: name }).tap()
  await tab('已取消')
  await page.locator('.deal-row:visible', { hasText: '珐琅马克杯' }).waitFor()
  await tab('全部')
  // A locator is looked up anew at each use. After a change of tab `late` means the second visible
  // row of the list then shown, so it is only used under 全部.
  const late = page.locator('.deal-row:visible').nth(1)
  await late.getByText('已取消', { exact: true }).waitFor()
  expect(await late.locator('.app-button').allInnerTexts()).toEqual(['去支付'])
  await waiting.getByText('取消订单', { exact: true }).tap()
  await page.getByText('确定取消该订单？').waitFor()
  await button(page, '确定').tap()
  await waiting.getByText('已取消').waitFor()
  // The order is looked up after the cancelling, by the status it has by then.
  expect(await asked(`/cancel/${boughtAs(61600002, '脚垫').orderNo}`)).toHaveLength(1)
  expect(await waiting.locator('.app-button').count()).toBe(0)
  await tab('已取消')
  // `count()` does not wait, so the second row has to be there before the cancelled order is
  // counted.
  await page.locator('.deal-row:visible').nth(1).waitFor()
  expect(await waiting.count()).toBe(1)
  await tab('全部')
  await moment(page)
  await late.getByText('去支付').tap()
  await at(page, '/pagesCar/store/pay-mode')
  await page.locator('.pay-amount', { hasText: '1,099' }).waitFor()
  await wanted(page, 'from=order')
  // Paid meanwhile, in WeChat perhaps.
  boughtAs(61600001, '天幕').status = 61600003
  // The backend's order went from 61600001 to 61600003 without the app being told, so 已发货 can only
  // show if the list is asked for again on the return.
  await page.goBack()
  await late.getByText('已发货').waitFor()
  expect(await late.locator('.app-button').count()).toBe(0)
})

it('what was bought is sent back, with the pictures that have arrived', async () => {
  const used = await open(`/pagesCar/store/order-detail?orderNo=${orders.now.find(order => order.used)!.orderNo}`, { user: owner })
  await button(used, '售后申请').tap()
  await toast(used, '该订单的权益已使用，无法申请售后')
  expect(await used.locator('.back-reason').count()).toBe(0)

  const { orderNo } = boughtAs(COMPLETED, '四季养护')
  const page = await open(`/pagesCar/store/order-detail?orderNo=${orderNo}`, { user: owner })
  const pictures = ['a', 'b'].map(name => ({ name: `${name}.png`, mimeType: 'image/png', buffer: Buffer.from(name) }))
  page.on('filechooser', chooser => chooser.setFiles(pictures))
  // Counts the uploads. Number 1 is aborted, number 2 passes, and number 3, the new try of the
  // failed picture, is aborted too. So one of two pictures arrives, and the request below must
  // name a single file, without a comma.
  let sent = 0
  // One of them, which is then tried once more
  await page.route('**/files', route => [1, 3].includes(++sent) ? route.abort() : route.continue())
  await button(page, '售后申请').tap()
  await page.locator('.back-on', { hasText: '退货退款' }).waitFor()
  await page.locator('.tile-add').tap()
  await page.locator('.tile-picture').waitFor()
  await button(page, '提交').tap()
  await toast(page, '请填写申请原因')
  await page.locator('.back-reason textarea').fill('买错了')
  await moment(page)
  await button(page, '提交').tap()
  await page.getByText('本单支付的积分中有5积分已过期').waitFor()
  // The warning about expired points comes before anything is sent; only the 确定 that follows sends
  // the request.
  expect(await asked('/apply')).toEqual([])
  await button(page, '确定').tap()
  await page.getByText('您的退货申请已提交，请耐心等待！').waitFor()
  expect((await asked('/orderDetailList/v1/apply')).map(({ body }) => body)).toEqual([{ orderNo, number: 1, amount: 1000, reason: '买错了', image: expect.stringMatching(/^files\/[^,]+\.png$/), returnType: 61621001 }])
  expect(await page.locator('.back-reason:visible').count()).toBe(0)
})

it.each(['99', undefined])('the state %s is no payment, and is asked about again', async (status) => {
  const { orderNo } = boughtAs(COMPLETED, '四季养护')
  // Replaces a single answer. The next question reaches the real, completed order, so the page
  // must get from 支付结果确认中 to 支付成功 by itself, without a tap.
  await next({ path: '/queryOrderDetailByOrderNo', data: { orderNo, status, payCost: 1000 } })
  const page = await open(`/pagesCar/store/pay-success?orderNo=${orderNo}`, { user: owner })
  await page.getByText('支付结果确认中').waitFor()
  await page.getByText('支付成功').waitFor()
})

it('a company gets its invoice by mail, once', async () => {
  const { orderNo } = boughtAs(COMPLETED, '四季养护')
  const page = await open(`/pages/webview/index?url=${encodeURIComponent(`${treeUrl}/pagesCar/store/order-detail?orderNo=${orderNo}`)}`, { user: owner })
  // Two documents are at work: `site` is the order in the page tree, inside a web view, while the
  // invoice form opens in the app's own `page`.
  const site = await tree(page, '/pagesCar/store/order-detail')
  await site.getByText('开票申请').tap()
  const fill = (key: string, text: string) => page.locator(`#row-${key} input`).fill(text)
  await fill('userName', '林深')
  // Everything else gets filled in properly, so this address alone holds the form back.
  await fill('email', 'lin@quro')
  await page.getByText('公司', { exact: true }).tap()
  await fill('vatCompanyName', '山野贸易')
  await fill('invoiceContent', '91510100MA6')
  const confirm = () => button(page, '确认').tap()
  await confirm()
  await toast(page, '请填写正确的邮箱')
  await fill('email', 'lin@quro.cn')
  await moment(page)
  await confirm()
  await toast(page, '开票成功')
  // A single body: the refused try has sent nothing. The name typed before 公司 was chosen is not
  // part of it.
  expect((await asked('/addOrderinvoice')).map(({ body }) => body)).toEqual([{ orderNo, vat: '2', invoiceAmount: '1000', vatCompanyName: '山野贸易', invoiceContent: '91510100MA6', email: 'lin@quro.cn' }])
  // The order beneath the form has to learn of the invoice, or it would offer to apply a second
  // time.
  await site.getByText('查看发票').waitFor()
  expect(await site.getByText('开票申请').count()).toBe(0)
})

it('the types of goods begin with the one that was asked for, and show what fits the vehicle', async () => {
  const page = await open('/pagesCar/store/all-goods?bannerId=32&modelCode=M3', { user: owner })
  await page.locator('.side-on', { hasText: '车载精品' }).waitFor()
  await page.locator('.kind-name', { hasText: '随车杯具' }).waitFor()
  await page.getByText('原厂改装').tap()
  await page.locator('.kind-tile', { hasText: '18 英寸锻造轮毂' }).tap()
  await at(page, '/pagesCar/store/detail')
  // The first request carries the 32 from the route, the second the 31 of the tapped 原厂改装. The
  // model M3 goes out as `M3,`, with a comma behind it.
  expect((await asked('/queryNewCommodityInfoByType')).map(({ body }) => [body.param.oneTypeId, body.param.modelCode])).toEqual([['32', 'M3,'], ['31', 'M3,']])
})

it('a dealer who is recommended goes out with the order, as does a remark, and a new search forgets him', async () => {
  const page = await open(`/pagesCar/store/order-confirm?specsDTOS=${encodeURIComponent(JSON.stringify([{ id: '7210', num: 1, productNo: 'P7210' }]))}`, { user: owner })
  const row = page.locator('.info-row', { hasText: '推荐代理商' })
  // Always picks the dealer in Beijing first. With `search` it then looks for another one and
  // finishes without picking from the results, which must leave no dealer at all.
  const choose = async (search?: string) => {
    await row.tap()
    await page.locator('.agent', { hasText: '北京Quro城市展厅' }).tap()
    if (search) {
      await page.locator('.agents-search input').fill(search)
      await page.keyboard.press('Enter')
      await page.locator('.agent', { hasText: `1. ${search}` }).waitFor()
    }
    await page.getByText('完成').tap()
    await at(page, '/pagesCar/store/order-confirm')
    await moment(page)
  }
  await choose('上海Quro用户中心')
  await row.getByText('请选择').waitFor()
  await choose()
  await row.getByText('北京Quro城市展厅').waitFor()
  await page.locator('.remark textarea').fill('周末去取')
  await page.locator('.agreement').tap()
  await button(page, '去付款').tap()
  await at(page, '/pagesCar/store/pay-mode')
  // BJ001 belongs to the dealer in Beijing, picked in the second round without a search.
  expect((await asked('/creatNewOrder')).map(({ body }) => [body.dealerCode, body.orderRemark])).toEqual([['BJ001', '周末去取']])
})
