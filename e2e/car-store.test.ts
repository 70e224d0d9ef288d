/*
 * Walks through the car store as a user would: filtering goods, choosing a variant, confirming an
 * order, and paying for it on site, with points or through WeChat. Many tests skip the shop pages
 * and let `confirmation` open the order page with goods already in its address, then tick the
 * agreement and call `submit`. What a page shows is checked through locators, and what it sent is
 * checked through the requests that `asked` lists. Answers that should fail are set with `next`
 * before the tap that causes the request, so that order has to be kept.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, moment, next, open, phoneCalls, wanted } from './app'

/** Somebody with two vehicles, one of which gets mats cheaper */
const owner = 0
/** Somebody with 3260 points */
const poor = 1
const passenger = 2
/** A vehicle and no address */
const newcomer = 3

/**
 * Takes the last visible match, because a sheet can carry a button with the same text as the page
 * beneath it. The match is on part of the text, so a short text such as 是 also finds longer
 * labels.
 */
const button = (page: Page, text: string) => page.locator('.app-button:visible', { hasText: text }).last()
const toast = (page: Page, text: string) => page.locator('uni-toast').getByText(text).waitFor()
/**
 * Label and value have to stand in the same row. Both match on part of the text, so ￥30 would also
 * accept ￥300.
 */
const row = (page: Page, label: string, value: string) => page.locator('.info-row', { hasText: label }).filter({ hasText: value }).waitFor()
const orders = () => asked('/creatNewOrder')
/**
 * Matches on a piece of the path, so `/getSumPricesNew` counts as well. The order of the requests
 * is kept, which the points test relies on.
 */
const sums = async () => (await asked('')).filter(({ path }) => path.includes('/getSumPrices'))

/**
 * Goods travel as JSON in the address and are encoded because of its quotes and brackets.
 * `['7020', 1]` becomes `[{"id":"7020","num":1,"productNo":"P7020"}]`.
 */
const confirmation = (user: number, ...items: [id: string, num: number][]) => open(`/pagesCar/store/order-confirm?specsDTOS=${encodeURIComponent(JSON.stringify(items.map(([id, num]) => ({ id, num, productNo: `P${id}` }))))}`, { user })

/**
 * Ends with the tap and waits for no result, so each caller has to check for the toast, question
 * or page it expects.
 */
async function submit(page: Page) {
  await moment(page)
  await button(page, '去付款').tap()
}

it('the store shows what fits a vehicle, and keeps what it has loaded', async () => {
  const page = await open('/pagesCar/store/index', { user: owner })
  await page.locator('.wares-tile').first().waitFor()
  await page.locator('.store-head-cart', { hasText: '2' }).waitFor()
  await page.locator('.store-head-filter').tap()
  await page.locator('.fits', { hasText: '小径 M3' }).tap()
  await button(page, '确定').tap()
  await page.locator('.store-head-filter', { hasText: '小径 M3 城市版' }).waitFor()
  // The first request names no model, and the second carries the chosen one with its trailing
  // comma. Polling is needed because the second leaves some time after the tap.
  await expect.poll(async () => (await asked('/queryRecommendCommodity')).map(({ body }) => body.param.modelCode)).toEqual([null, 'M3,'])
  await page.locator('.wares-tile', { hasText: '一体式车顶行李箱' }).waitFor({ state: 'detached' })
  await page.getByText('车载精品').tap()
  await page.locator('.wares-title', { hasText: '随车杯具' }).waitFor()
  await page.getByText('推荐', { exact: true }).first().tap()
  await page.locator('.wares-tile', { hasText: '脚垫' }).waitFor()
  // Still two after going to another tab and back, so the recommended goods came from what was
  // already loaded. The wait for the mats comes first, so the tab is showing when the requests are
  // counted.
  expect(await asked('/queryRecommendCommodity')).toHaveLength(2)
})

it('goods are chosen, confirmed and ordered, and sold out ones are not', async () => {
  const page = await open('/pagesCar/store/detail?commodityId=703', { user: owner })
  await page.locator('.ware-price', { hasText: '￥20起' }).waitFor()
  // The first tap opens the sheet of variants. The later tap on the same text reaches the button
  // inside the sheet, since `button` takes the last one.
  await button(page, '立即购买').tap()
  await page.locator('.sku-on', { hasText: '五座' }).waitFor()
  // The page gives the lowest price, from ￥20, while the five-seat variant that is already marked
  // costs ￥30.
  await page.locator('.sku-price', { hasText: '￥30' }).waitFor()
  await moment(page)
  await button(page, '立即购买').tap()
  await page.getByText('服务包购买后不支持转让').waitFor()
  await button(page, '继续购买').tap()
  await at(page, '/pagesCar/store/order-confirm')
  await page.locator('.ordered', { hasText: '全包围 TPE 脚垫' }).waitFor()

  const gone = await open('/pagesCar/store/detail?commodityId=713', { user: owner })
  await button(gone, '加入购物车').tap()
  await gone.locator('.sku-stock', { hasText: '库存 0 件' }).waitFor()
  await moment(gone)
  await button(gone, '加入购物车').tap()
  await toast(gone, '库存不足')
  // The refusal comes from the page itself: with a stock of 0, nothing is sent to the cart.
  expect(await asked('/newShopCart')).toEqual([])
})

it('a first address stands in the order once it is picked, and is gone with its removal', async () => {
  const page = await confirmation(newcomer, ['7020', 1])
  // The agreement is ticked first, so that the missing address is what holds the order back.
  await page.locator('.agreement').tap()
  await submit(page)
  await toast(page, '请选择地址')
  await page.getByText('请填写收货人信息').tap()
  await button(page, '添加新地址').tap()
  await at(page, '/pagesCar/store/new-address')
  await page.locator('#row-person input').fill('小满')
  // Eleven digits, yet refused, so the form checks more than the length.
  await page.locator('#row-phone input').fill('12800138009')
  await page.locator('#row-province').tap()
  // The order matters: province, then city, then district, each being a part of the one before.
  for (const name of ['广东省', '深圳市', '南山区'])
    await page.locator('.city-item', { hasText: name }).tap()
  // The characters &, % and # have a meaning in addresses. The list further down has to show them
  // unchanged.
  await page.locator('#row-addrDetail textarea').fill('科苑路 8 号 & 5% #3')
  await moment(page)
  await button(page, '保存').tap()
  await toast(page, '请输入正确的手机号')
  await page.locator('#row-phone input').fill('13800138009')
  // Makes one save fail. The save after it is tapped without typing anything again, so the form
  // has to keep its fields after a refusal.
  await next({ path: '/address/update', code: 500, message: '系统繁忙' })
  await moment(page)
  await button(page, '保存').tap()
  await toast(page, '系统繁忙')
  await moment(page)
  await button(page, '保存').tap()
  await at(page, '/pagesCar/store/address-list')
  await moment(page)
  await page.locator('.place-body', { hasText: '南山区科苑路 8 号 & 5% #3' }).tap()
  await page.locator('.receiver', { hasText: '小满' }).waitFor()
  await moment(page)
  await page.locator('.receiver').tap()
  await page.locator('.place').getByText('删除').tap()
  await page.getByText('还没有收货地址').waitFor()
  await page.goBack()
  // The order had already taken this address, so it has to let go of it once it is deleted from
  // the list.
  await page.getByText('请填写收货人信息').waitFor()
})

it('a benefit is ordered for a vehicle that can have it', async () => {
  const none = await confirmation(passenger, ['7210', 1])
  await row(none, '使用车辆', '请选择')
  // `count` does not wait, so the vehicle row above has to be there first. Otherwise 0 could just
  // mean that the page is still empty.
  expect(await none.locator('.receiver').count()).toBe(0)
  await none.locator('.agreement').tap()
  await submit(none)
  await toast(none, '请选择使用车辆')

  const page = await confirmation(owner, ['7220', 1])
  await row(page, '使用车辆', 'LUR8Y9G04PA000101')
  await page.locator('.agreement').tap()
  await submit(page)
  // A vehicle is filled in here, so the order gets past that check and stops at the product that
  // has to be owned beforehand.
  await page.getByText('您未拥有当前权益产品所需的前置产品，不可进行该产品的购买!').waitFor()
  expect(await orders()).toEqual([])
})

it('a line is paid with points after a question, where there are enough', async () => {
  const page = await confirmation(poor, ['7030', 1])
  await row(page, '实付金额', '￥30')
  await page.getByText('使用积分抵扣').tap()
  await page.getByText('确定要使用积分支付吗').waitFor()
  await button(page, '是').tap()
  // 300 points for ￥30 makes ten points for one yuan. Twelve pieces cost ￥360 or 3600 points, more
  // than the 3260 this user has, which is why the second page refuses.
  await row(page, '实付积分', '300')
  // The sum is asked for once on opening and once more after the yes, and the flag on the line
  // differs between the two.
  expect((await sums()).map(({ body }) => body.items[0].usePointsForDeduction)).toEqual([12781002, 12781001])

  const dear = await confirmation(poor, ['7030', 12])
  await row(dear, '实付金额', '￥360')
  // Counted before the tap, so the check below shows that a refusal asks for no new sum.
  const before = (await sums()).length
  await dear.getByText('使用积分抵扣').tap()
  await toast(dear, '当前积分不足，可用积分3260')
  expect(await sums()).toHaveLength(before)
})

it('a price for one vehicle ends with it, and two taps make one order, for sums that are known', async () => {
  const page = await confirmation(owner, ['7210', 1])
  await page.locator('.ordered', { hasText: '专项优惠' }).filter({ hasText: '￥980' }).waitFor()
  await row(page, '实付金额', '￥115')
  // Fails the sum that follows the change of vehicle. The line still has to drop the special price
  // and go back from ￥980 to ￥1,080.
  await next({ path: '/getSumPricesNew', code: 500, message: '系统繁忙' })
  await page.locator('.info-row', { hasText: '使用车辆' }).tap()
  await page.locator('.car', { hasText: 'LUR8C7G04PA000102' }).tap()
  await page.getByText('完成').tap()
  await toast(page, '系统繁忙')
  await page.locator('.ordered', { hasText: '￥1,080' }).waitFor()
  expect(await page.locator('.ordered', { hasText: '专项优惠' }).count()).toBe(0)
  await page.locator('.agreement').tap()
  await moment(page)
  // Both clicks happen in one script call, so no answer can arrive between them. Two separate taps
  // would leave the page time to move on and would prove less.
  await button(page, '去付款').evaluate((element: HTMLElement) => [1, 2].forEach(() => element.click()))
  await at(page, '/pagesCar/store/pay-mode')
  // The price rose by 100 with the other vehicle, and so does the amount: 115 + 100 = 215.
  await page.locator('.pay-amount', { hasText: '215' }).waitFor()
  expect((await orders()).map(({ body }) => body.orderDetail[0].discountAmount)).toEqual([1080])

  await moment(page)
  await button(page, '确认支付').tap()
  await at(page, '/pagesCar/store/pay-webview')
  expect((await asked('/quickOrder')).map(({ body }) => [body.clientType, body.billType])).toEqual([['44', 'VHLMALL']])
  await page.frameLocator('iframe').getByText('支付', { exact: true }).click()
  await at(page, '/pagesCar/store/pay-success')
  await page.getByText('恭喜您成功购买四季养护权益包').waitFor()
  await button(page, '查看订单').tap()
  await wanted(page, '/pagesCar/store/order-detail?orderNo=VM')
})

it('who comes back from WeChat sees what has become of the order', async () => {
  const page = await confirmation(owner, ['7020', 1])
  await page.locator('.agreement').tap()
  await submit(page)
  await at(page, '/pagesCar/store/pay-mode')
  await page.getByText('微信').tap()
  await moment(page)
  await button(page, '确认支付').tap()
  // Trade and order numbers are matched as patterns because they differ from run to run. The
  // amount goes out as 1980, without the comma that the pay page shows.
  await expect.poll(async () => (await phoneCalls(page)).pop()).toMatchObject(['openMiniProgram', { path: expect.stringMatching(/^pages\/sub\/order\/pay\?tradeId=TVM\d+&orderId=1&orderNum=VM\d+&amount=1980&goodsName=.*&billType=VHLMALL&from=VHLMALL$/) }])
  // The browser never really leaves the page, so the event that a phone causes on return is sent
  // by hand.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await page.getByText('未支付').waitFor()
  await moment(page)
  await button(page, '继续支付').tap()
  await at(page, '/pagesCar/store/pay-mode')
  await page.locator('.pay-amount', { hasText: '1,980' }).waitFor()

  const missing = await open('/pagesCar/store/pay-mode?orderNo=VM1&amount=20', { user: owner, phone: { wechat: 'missing' } })
  // VM1 was not ordered in this test, so the answer is supplied. Payment then gets as far as
  // opening WeChat, which this phone lacks.
  await next({ path: '/toPay/', data: { orderId: '1', tradeId: 'T1' } })
  await missing.getByText('微信').tap()
  await button(missing, '确认支付').tap()
  await toast(missing, '支付通道初始化失败')
})

it('an insurance leads to its own site, after a yes to what it is told', async () => {
  const page = await open('/pagesCar/store/detail?commodityId=731', { user: owner })
  await page.getByText('保险价格以实际投保价格为准').waitFor()
  // Three yeses in a row: buy, go on to the insurance, and agree to what is told. The site opens
  // after the last.
  await button(page, '立即购买').tap()
  await button(page, '继续投保').tap()
  await button(page, '同意').tap()
  await wanted(page, '/insurance?code=')
  await page.frameLocator('iframe').getByText('已读取您的车辆信息').waitFor()
})
