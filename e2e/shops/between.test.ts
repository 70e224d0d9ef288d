/*
 * Plays orders, returns, invoices, addresses and carts whose user leaves early or whose answer
 * never comes. The cases stand in tables: each names the route to open, the act that sends a
 * request and the path of that request, and `leave`, `look` or `lose` plays it. The acts above the
 * tables are shared between them, so a change to one reaches several tests. `shows` and `again`
 * say what the page must show without an answer, and then on a further look or try. The last test
 * stands alone and holds a request itself.
 */
import type { Page } from 'playwright-core'
import type { Left, Unheard } from '../between'
import { expect, it } from 'vitest'
import { glyphs } from '@/components/app-icons/glyphs'
import { orders } from '../../backend/areas/shops/car-store'
import { at, button, dialog, held, lead, moment, open, tree, yes } from '../app'
import { leave, look, lose } from '../between'

/**
 * An icon is a character in the page's text, so it is found by its glyph. The `keyof` type turns a
 * misspelt name into a type error.
 */
const icon = (page: Page, name: keyof typeof glyphs) => page.locator('.bar-icon', { hasText: glyphs[name] })
/**
 * Takes the text now and the page later, so the result can stand as `shows` or `again` in a case.
 * Only visible matches count: the same words in a hidden page do not end the wait.
 */
const shows = (text: string) => (page: Page) => page.getByText(text).locator('visible=true').first().waitFor()
const order = '/pagesShopOrder/order/orderDetail?id='

/** Points buy it, and nothing else. */
const cup = `/pagesCar/store/order-confirm?specsDTOS=${JSON.stringify([{ id: '7110', num: 1, productNo: 'P7110' }])}`
async function orderCup(page: Page) {
  await page.locator('.sum-price', { hasText: '1182' }).waitFor()
  await page.locator('.agreement').tap()
  await button(page, '去付款').tap()
}

/**
 * The first order with the status 61600005 that is not marked `isInvoicing` and whose first piece
 * is a 脚垫. Further pieces are not looked at, and an order without pieces would throw while it is
 * taken apart. The `!` hides a miss, which then fails where `orderNo` is read.
 */
const completed = () => orders.now.find(({ status, isInvoicing, orderDetail: [{ commodityName }] }) => status === 61600005 && !isInvoicing && commodityName.includes('脚垫'))!
async function sendBack(page: Page) {
  await button(page, '售后申请').tap()
  await page.locator('.back-reason textarea').fill('买错了')
  await moment(page)
  await button(page, '提交').tap()
}

async function askForInvoice(page: Page) {
  await page.locator('#row-userName input').fill('林深')
  await page.locator('#row-email input').fill('lin@quro.cn')
  await button(page, '确认').tap()
}

async function returnJacket(page: Page) {
  await page.locator('.ordered').first().tap()
  await page.getByText('退货原因').first().tap()
  await page.locator('.choice-row', { hasText: '质量问题' }).tap()
  await button(page, '确定').tap()
  await moment(page)
  await button(page, '提交').tap()
}

async function addAddress(page: Page) {
  const fields = ['林深', '13800138009']
  // Inside the loop `at` is the index of the field and hides the imported helper of that name: 0
  // takes the name, 1 the mobile number.
  for (const [at, text] of fields.entries())
    await page.locator('.form-row input:visible').nth(at).fill(text)
  await page.getByText('请选择地址').tap()
  await page.getByText('浙江省').tap()
  await page.getByText('杭州市').tap()
  await page.getByText('西湖区').tap()
  await moment(page)
  await button(page, '保存').tap()
}

const returns = '/pagesShopOrder/order/returnOrder?type=detail&id=88004'
const jacket: Left = { route: returns, act: returnJacket, path: '/afterOrderApply', hears: '提交退货申请成功' }
const invoice: Left = {
  // A getter looks the order up when the route is read, not when this module loads. Nothing runs
  // between the two calls, so number and cost belong to the same order.
  get route() { return `/pagesCar/store/invoice-page?orderNo=${completed().orderNo}&payCost=${completed().payCost}` },
  act: askForInvoice,
  path: '/addOrderinvoice',
  hears: '开票申请已提交',
}

it.each<[string, Left]>([
  ['a refund', { route: `${order}88001`, act: page => button(page, '申请退款').tap(), path: '/quroRefundOrderMain/findList' }],
  ['a payment', { route: `${order}88002`, act: page => button(page, '立即支付').tap(), path: '/secondPayOrder' }],
  ['an order for points', { route: cup, act: orderCup, path: '/creatNewOrder', hears: '您的订单已提交' }],
  ['a return', jacket],
  ['a complaint', {
    get route() { return `/pagesCar/store/order-detail?orderNo=${completed().orderNo}` },
    act: sendBack,
    path: '/orderDetailList/v1/apply',
    hears: '申请成功',
  }],
  ['an invoice', invoice],
  ['a new address', { route: '/pagesProduct_car/address/createAddress', act: addAddress, path: '/sysUserAddress/create' }],
])('whoever steps back from %s is left alone', (_, road) => leave(road))

it.each([['a return', jacket], ['an invoice', invoice]])('whoever looks for %s comes back to no form', (_, road) => look(road, '查看订单'))

it.each<[string, Unheard]>([
  ['a cancelled order', {
    route: `${order}88002`,
    act: async (page) => {
      await button(page, '取消订单').tap()
      await yes(page)
    },
    path: '/cancelOrder',
    shows: page => page.locator('.state-text', { hasText: '已取消' }).waitFor(),
  }],
  ['a cancelled order of the other shop', {
    route: '/pagesCar/store/order',
    act: async (page) => {
      // `exact` is needed because an unpaid row also shows a countdown that ends in the same
      // words, such as 00:19后取消订单.
      await page.locator('.deal-row:visible', { hasText: '脚垫' }).first().getByText('取消订单', { exact: true }).tap()
      await yes(page)
    },
    path: '/orderDetailList/v1/cancel',
    shows: page => page.locator('.deal-row:visible', { hasText: '脚垫' }).first().getByText('已取消').waitFor(),
  }],
  ['an order for points', {
    route: cup,
    act: orderCup,
    path: '/creatNewOrder',
    shows: page => dialog(page, '没有收到下单结果').waitFor(),
    // The second try must not pass as a fresh order: it meets a dialog that leads to the orders,
    // and the cup has to be listed there.
    again: async (page) => {
      await dialog(page, '知道了').tap()
      await moment(page)
      await button(page, '去付款').tap()
      await dialog(page, '查看订单').tap()
      await (await tree(page, '/pagesCar/store/order')).locator('.deal-row', { hasText: '远行保温杯' }).first().waitFor()
    },
  }],
  ['a return', {
    route: returns,
    act: returnJacket,
    path: '/afterOrderApply',
    shows: page => dialog(page, '查看订单').tap(),
    again: shows('退货详情'),
  }],
  ['a return that is asked for with another reason', {
    route: returns,
    act: returnJacket,
    path: '/afterOrderApply',
    shows: page => dialog(page, '知道了').tap(),
    // Unlike the case before, the dialog is only closed and the form sent again with a changed
    // reason. That is no repetition of the first request, yet the user is told once more that no
    // result has come.
    again: async (page) => {
      await page.getByText('退货原因').first().tap()
      await page.locator('.choice-row', { hasText: '收到商品少料或破损' }).tap()
      await button(page, '确定').tap()
      await moment(page)
      await button(page, '提交').tap()
      await dialog(page, '没有收到申请结果').waitFor()
    },
  }],
  ['a complaint', {
    get route() { return `/pagesCar/store/order-detail?orderNo=${completed().orderNo}` },
    act: sendBack,
    path: '/orderDetailList/v1/apply',
    shows: shows('您的退货申请已提交，请耐心等待！'),
  }],
  ['a new address', {
    route: '/pagesProduct_car/address/createAddress',
    act: addAddress,
    path: '/sysUserAddress/create',
    shows: shows('网络异常'),
    again: async (page) => {
      await moment(page)
      await button(page, '保存').tap()
      await shows('操作成功')(page)
    },
  }],
  ['a piece in the cart', {
    route: '/pagesShop/productDetail/productDetail?productCode=QP1001',
    act: async (page) => {
      await button(page, '加入购物车').tap()
      await moment(page)
      await page.locator('.select-confirm').tap()
    },
    path: '/quroGoodsCar/create',
    shows: shows('已加入购物车'),
    again: page => page.locator('.car-icon-count', { hasText: '1' }).waitFor(),
  }],
  ['a piece in the other shop\'s cart', {
    route: '/pagesCar/store/detail?commodityId=703',
    act: async (page) => {
      await button(page, '加入购物车').tap()
      await moment(page)
      // The same words are tapped a second time to confirm the choice, where the first shop has
      // `.select-confirm`.
      await button(page, '加入购物车').tap()
    },
    path: '/newShopCart',
    shows: page => dialog(page, '查看购物车').tap(),
    again: shows('x3'),
  }],
  ['a favourite', {
    route: '/pagesShop/productDetail/productDetail?productCode=QP1001',
    act: page => icon(page, 'quroxinyuandan').tap(),
    path: '/quroProductCollection/create',
    // The state is told by the glyph alone: a marked favourite is drawn with another character.
    shows: page => icon(page, 'quroxinyuandan-xuanzhong').waitFor(),
  }],
])('without an answer %s shows as it is', (_, road) => lose(road))

it('while something works the page takes no tap, but the way back does', async () => {
  const page = await open('/pages/mine/index', { user: 0 })
  // Starting on a tab and going on from there gives the way back somewhere to lead.
  await lead(page, `${order}88002`)
  // This test never releases the request, so whatever ends the waiting below is not its answer.
  held({ path: '/cancelOrder' })
  await button(page, '取消订单').tap()
  await yes(page)
  const mask = page.locator('.front-wait')
  await mask.waitFor()
  // The topmost element at a point low on the page belongs to the mask, so a tap there would not
  // reach the buttons beneath.
  expect(await mask.evaluate(() => document.elementFromPoint(180, 780)!.className)).toContain('front')
  await page.locator('.bar-left:visible').tap()
  await at(page, '/pages/mine/index')
  await mask.waitFor({ state: 'detached' })
})
