/*
 * Follows orders from the lists of "mine" to payment, contract, cancellation and sharing, and goes
 * on to test drives, used cars, charging piles and wishes. A test usually opens a list, taps its
 * way into a detail or a form, and then checks the address that follows or the body of the
 * request. Several go back afterwards, because a list has to show what has changed in the
 * meantime. `next` and `held` come before the action whose answer they replace or hold back.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, held, moment, next, open, phoneCalls, toast, tree, wanted, yes } from '../app'

const order = '/pagesMine/order'
/**
 * Takes only visible cards, so that one which is hidden cannot be tapped by mistake.
 */
const card = (page: Page, hasText: string) => page.locator('.order-card:visible', { hasText })

it('what an order still costs is paid from the list', async () => {
  const page = await open(`${order}/car`, { user: 0 })
  await card(page, '小径 M3').getByText('小订支付').tap()
  await at(page, '/pages/common/pay')
  await wanted(page, '/pages/common/pay?amount=2000&orderId=870001&')
  await wanted(page, '&goodsName=\'小订\'&tradeId=T870001&from=SMALL')
  await moment(page)
  await page.goBack()

  // The answer is held so that the second tap falls into the open request. That tap is forced, as
  // Playwright would otherwise wait until the button can be used again. One body in the list below
  // means that one payment was begun.
  const answer = held({ path: 'final/pay' })
  const pay = card(page, '原野 P8').getByText('支付尾款')
  await pay.tap()
  await pay.tap({ force: true })
  await answer.release()
  await wanted(page, '/pages/webview/webview-new?url=')
  expect((await asked('/final/pay')).map(({ body }) => body)).toEqual([{ id: '870004' }])
})

it('whoever has paid his deposit is not asked for it again, although his order does not know yet', async () => {
  const page = await open(`${order}/car`, { user: 0 })
  // The list still offers the deposit. The payment's own state is asked for after the tap, and
  // this answer turns the tap into a message of success.
  await next({ path: 'getPayResult', data: 97531004 })
  await page.getByText('大定支付').tap()
  await page.getByText('支付成功').waitFor()
})

it('where a payment has no page, its order is found', async () => {
  // Replaces only the first answer of the list, by an order that has little more than its id and
  // state. The detail page later loads the order as usual and finds it waiting for its deposit.
  await next({ path: 'purchaseOrders/queryList', data: { rows: [{ id: '870002', orderStatus: 99071011 }], total: 1 } })
  const page = await open(`${order}/car`, { user: 0 })
  await page.getByText('大定支付').tap()
  await page.getByText('支付页面未能打开').waitFor()
  await moment(page)
  await page.getByText('查看订单').tap()
  await (await tree(page, `${order}/car-large-detail`)).locator('.order-state').getByText('待支付定金').waitFor()
})

it('a vehicle that was handed over is shared as a poster, as long as there are posters', async () => {
  const page = await open(`${order}/car`, { user: 0 })
  await card(page, '川行 C7').getByText('分享海报').tap()
  await wanted(page, '/pagesIndex/plcard-h5/plcard-h5?data={"id":"870005","type":"buyCar","title":"川行 C7 远行版 2024款"')
  // Switches the posters off between two looks at the list. The button has to vanish on return,
  // which it can do only if the list asks for the setting again.
  await next({ path: 'queryParams', holding: '10000051', data: [{ 10000051: '12781002' }] })
  await moment(page)
  await page.goBack()
  // The next line needs the card itself to be still there: the poster goes, the order stays.
  await card(page, '川行 C7').getByText('分享海报').waitFor({ state: 'detached' })
  await card(page, '川行 C7').getByText('订单详情').tap()
  const detail = await tree(page, `${order}/car-large-detail`)
  await detail.locator('.step-active').getByText('完成').waitFor()
})

it('a buyer steps back once, and finds his order as it is now', async () => {
  const page = await open(`${order}/car`, { user: 0 })
  await card(page, '远山 E5').getByText('订单详情').tap()
  const detail = await tree(page, `${order}/car-small-detail`)
  await detail.getByText('立即签约').waitFor()
  await moment(page)
  await detail.getByText('申请退定').tap()
  await yes(detail)
  await toast(detail, '已成功提交退定申请')
  await detail.getByText('立即签约').waitFor({ state: 'detached' })
  // Nobody has gone back here; the detail page leaves by itself after the message. The list must
  // then show the new state without being reloaded by hand.
  await at(page, `${order}/car`)
  await card(page, '远山 E5').getByText('退定审核中').waitFor()
  expect(await asked('/updateStateCancel')).toHaveLength(1)
})

it('what an order says stays where it is while nobody knows how far it has come', async () => {
  const page = await open('/pages/mine/index', { user: 0 })
  // The request for the steps stays open until the place of the vehicle has been measured, and
  // then fails.
  const answer = held({ path: 'getCurrentNode', status: 500 })
  await page.goto(new URL(`${order}/car-large-detail?orderId=870001`, page.url()).href)
  const vehicle = page.locator('.vehicle')
  await vehicle.waitFor()
  const before = (await vehicle.boundingBox())!.y
  await answer.release(page)
  // The vehicle must lie at the same height before and after the failure. Steps that were drawn
  // first and taken away later would move it.
  expect([(await vehicle.boundingBox())!.y, await page.locator('.step').count()]).toEqual([before, 0])
})

it('a contract is begun, and its order shows what follows; one that does not exist is no order', async () => {
  const page = await open(`${order}/car-small-detail?orderId=870003`, { user: 0 })
  const sign = page.locator('.app-button', { hasText: '立即签约' })
  await sign.tap()
  await yes(page)
  await page.locator('.order-state').getByText('已签约').waitFor()
  await sign.waitFor({ state: 'detached' })
  // Turns `orderId=870003` into `orderId=1`. An order that is not found must give the notice for
  // an empty page, not a detail without content.
  await page.goto(page.url().replace('870003', '1'))
  await page.getByText('暂无订单').waitFor()
})

it('a test drive at an address with a percent sign opens, and is cancelled', async () => {
  const page = await open(`${order}/test-drive`, { user: 0 })
  const drive = page.locator('.order-card:visible', { hasText: '远山 E5' })
  await drive.getByText('预约单号').tap()
  const detail = await tree(page, `${order}/drive-detail`)
  // `%绿` is no valid escape, so decoding an address that carries this name unencoded would throw.
  // The name has to arrive whole.
  await detail.getByText('100%绿电展厅').waitFor()
  await moment(page)
  await detail.getByText('取消预约').tap()
  await yes(detail)
  await toast(detail, '取消成功')
  await at(page, `${order}/test-drive`)
  await drive.getByText('已取消').waitFor()
})

it('the dealer of a quote is called once he knows of it', async () => {
  const page = await open(`${order}/recycle/sales-list?id=7702`, { user: 0 })
  const consult = page.locator('.quote', { hasText: '蜀道名车' }).getByText('咨询')
  const calls = async () => (await phoneCalls(page)).filter(([name]) => name === 'call')
  // The dealer has to be told before the phone dials. While this request is refused the list of
  // calls stays empty, and only the second try reaches the phone.
  await next({ path: 'addAcquireConsultIntent', code: 500, message: '报价已失效' })
  await consult.tap()
  await toast(page, '报价已失效')
  expect(await calls()).toEqual([])
  await moment(page)
  await consult.tap()
  await expect.poll(calls).toEqual([['call', '13980007701']])
  // Index 1 is the second try, the one that went through.
  expect((await asked('/addAcquireConsultIntent'))[1].body).toEqual({ registrationId: '7702', registrationNo: 'SC7702', partnerId: 'P2' })
})

it('an empty answer leaves the vehicles that were signed up, with a word about it', async () => {
  const page = await open(`${order}/recycle/recycle-list`, { user: 0 })
  await page.locator('.order-card', { hasText: '川A2B618' }).getByText('查看详情').tap()
  await (await tree(page, `${order}/recycle/recycle-detail`)).getByText('LUR8C7G04PA000102').waitFor()
  // Queued only now, so the list was filled by its first answer. The empty one comes on return and
  // must not wipe the vehicle out.
  await next({ path: 'getAppAcquireList', data: [] })
  await moment(page)
  await page.goBack()
  await page.getByText('将在48小时内反馈').waitFor()
  await page.getByText('川A2B618').waitFor()
})

it('a charging pile is asked for once, with what its owner has typed', async () => {
  const page = await open(`${order}/chargingPile/retail-list`, { user: 0 })
  await page.getByText('充电桩申请').first().tap()
  const form = await tree(page, `${order}/chargingPile/retail-apply`)
  await form.getByText('川电安装').waitFor()
  // A row may hold an input or a textarea; its id leads to either. `fill` replaces the former
  // text, which corrects the mobile number further down.
  const type = (row: string, text: string) => form.locator(`#row-${row}`).locator('input, textarea').fill(text)
  const apply = form.getByText('申请安装', { exact: true })
  await type('applyAddress', '武侯区人民南路四段 27 号')
  await type('userMobile', '12345')
  await form.locator('.agreement-box').tap()
  // The agreement is ticked already, so the message names just the two faulty fields, joined in
  // one text.
  await apply.tap()
  await toast(form, '请填写申请人，请填写正确联系电话')
  await type('userName', '周小山')
  await type('userMobile', '13800138000')
  await type('setupRemark', '周末上门')
  await moment(page)
  await apply.tap()
  await toast(form, '充电桩申请安装成功')
  // Taps again after the success, before the form has closed. Together with the incomplete try
  // above that makes three taps and one request.
  await apply.tap()
  await at(page, `${order}/chargingPile/retail-list`)
  const sent = await asked('/appAdd')
  expect(sent).toHaveLength(1)
  expect(sent[0].body).toMatchObject({ orderNo: 'QC0000000001', facilitatorNo: 'FW5101', applyAddress: '武侯区人民南路四段 27 号', userName: '周小山', userMobile: '13800138000', setupRemark: '周末上门' })
})

it('a wish leads back into the configurator', async () => {
  const page = await open('/pagesMine/wish/index', { user: 0 })
  await page.getByText('零售购车心愿单').tap()
  await page.getByText('配置我的爱车').first().tap()
  // The wish brings its series, model, colour and trim along in the address, so the buyer need not
  // choose them again.
  await wanted(page, '/pagesCar/config/config?seriesId=101&serCode=Y9&modelCode=Y9-2&colorCode=CPR&trimCode=BRN&isPresell=0&isAppoint=1')
})

it('what was wished for in the shop is found among the wishes', async () => {
  const page = await open('/pagesMine/wish/index', { user: 0 })
  await page.getByText('精品商城心愿单').tap()
  await at(page, '/pagesShop/myCollection/myCollection')
})
