/*
 * Drives the cart and the product page in a browser against a backend whose product records the
 * tests edit directly. A test opens a page as a guest or a user, taps, and waits for something
 * visible before it compares names on the page or the requests that asked and bodies give back.
 * Answers set with next or held must be in place before the tap that sends their request. An edit
 * through change or products.now shows when the page asks again.
 */
import type { Page } from 'playwright-core'
import type { ShopProductRecord } from '@/services/api/shop'
import { expect, it } from 'vitest'
import { products } from '../../backend/areas/shops/shop-goods'
import { sessionOf } from '../../scripts/lib/browser.mjs'
import { api, asked, at, bodies, button, held, moment, next, open, stored, toast, wanted } from '../app'

const product = (code: string) => `/pagesShop/productDetail/productDetail?productCode=${code}`
const cart = '/pagesShop/cart/cart'
const jacket = 'QP1001'
const lamp = 'QP1004'
/** A jacket in size L, a floor mat, and a shirt that has left the shelf, as this user left them */
const regular = 1

/**
 * Reads the lines that can still be bought; the shirt that left the shelf is not among them.
 * allInnerTexts does not wait for elements, so a caller first waits for a text of the loaded cart,
 * or polls.
 */
const names = (page: Page) => page.locator('.line-track .product-name').allInnerTexts()
/**
 * Takes the latest save. Its productInfo is JSON text inside the body, hence the parse, and it
 * holds the whole cart with the shirt, so three lines where names finds two. Before the first save
 * pop gives undefined, and the read throws.
 */
const lines = async () => JSON.parse((await asked('quroGoodsCar/update')).pop()!.body.productInfo) as { id: number, checked?: boolean, checkNum: number, rule: string }[]

/** The button of the sheet for colour and size */
const confirm = (page: Page, text: string) => page.locator('.select-confirm', { hasText: text }).tap()

/**
 * The pattern is tied to both ends, so that L does not also match XL and XXL. The option goes into
 * it as it stands, which suits words and sizes; brackets or dots would need escaping.
 */
async function choose(page: Page, ...options: string[]) {
  for (const option of options)
    await page.locator('.select-option', { hasText: new RegExp(`^${option}$`) }).tap()
}

it('a guest\'s cart waits on the phone and joins the account\'s after the login', async () => {
  const page = await open(product('QP1002'))
  await button(page, '加入购物车').tap()
  await choose(page, '雪山白')
  await confirm(page, '加入购物车')
  await toast(page, '已加入购物车')
  await page.locator('.car-icon-count', { hasText: '1' }).waitFor()
  expect(await stored(page, 'car')).toContain('QP1002-snow')
  expect((await asked()).filter(({ path }) => path.includes('quroGoodsCar'))).toEqual([])

  const session = await sessionOf(api, regular)
  // Writes the session into the page's storage, each value wrapped with its type as the app's
  // storage keeps it. The open page has already started as a guest, so the goto below loads the
  // app anew with the session in place.
  await page.evaluate(items => Object.entries(items).forEach(([key, data]) => localStorage.setItem(key, JSON.stringify({ type: typeof data, data }))), session as Record<string, unknown>)
  await page.goto(page.url().replace(/\/pagesShop.*/, cart))
  await page.getByText('失效商品').waitFor()
  expect(await names(page)).toEqual(['营地珐琅马克杯 400ml', '新品山野系列三合一防风冲锋衣', '全包围 TPE 脚垫 五座'])
  expect(await stored(page, 'car')).toBeNull()
})

it('no more than the stock is chosen, and a refused save is no success', async () => {
  const page = await open(product(jacket), { user: 0 })
  await button(page, '加入购物车').tap()
  await choose(page, 'XL')
  await page.locator('.step-number input').fill('5')
  await toast(page, '已达最大可售库存量')
  await expect.poll(() => page.locator('.step-number input').inputValue()).toBe('3')
  await next({ path: 'quroGoodsCar/create', code: 500, message: '系统繁忙' })
  await confirm(page, '加入购物车')
  await toast(page, '系统繁忙')
  // Both counts are added, so 0 means neither a word of success nor a number on the cart's icon.
  expect(await page.getByText('已加入购物车').count() + await page.locator('.car-icon-count').count()).toBe(0)
  expect(await page.locator('.sku').isVisible()).toBe(true)
  await choose(page, 'XXL')
  await moment(page)
  await confirm(page, '订阅到货通知')
  await toast(page, '已订阅到货提醒')
})

it('the chosen lines are saved and priced, parts by themselves', async () => {
  const page = await open(cart, { user: regular })
  await page.locator('.line-track .line-mark').first().tap()
  await page.locator('.sum-price', { hasText: '￥699' }).waitFor()
  expect((await lines()).map(({ checked }) => Boolean(checked))).toEqual([true, false, false])
  // They go out together, and either may come first.
  const calls = (await asked()).filter(({ path }) => /\/update$|\/preOrder$/.test(path))
  expect(calls.map(({ method, path }) => `${method} ${path}`).sort()).toEqual(['POST /api2/preOrder', 'PUT /api2/revurove/quroGoodsCar/update'])
  expect((await bodies('/preOrder'))[0].orderSkuList).toEqual([expect.objectContaining({ productType: '精品', quantity: 1 })])
  await page.locator('.line-track .line-mark').last().tap()
  await page.getByText('精品和配附件无法一同结算, 请修改').waitFor()
  expect(await page.locator('.app-dialog:visible .app-button').allInnerTexts()).toEqual(['确认'])
  expect((await asked('quroGoodsCar/update')).length).toBe(1)
})

it('a price that cannot be asked for is not nothing', async () => {
  // Set before the page opens, so it meets the first question for a price. The sum then shows
  // dashes, since an amount of 0 would look like a real price.
  await next({ path: '/preOrder', code: 500, message: '系统繁忙' })
  const page = await open(cart, { user: regular })
  await page.locator('.line-track .line-mark').first().tap()
  await page.locator('.sum-price', { hasText: '￥--' }).waitFor()
})

it('the cart shows what has changed on a product\'s own page', async () => {
  const page = await open(cart, { user: regular })
  await page.locator('.line-track .line-mark').first().tap()
  await page.locator('.sum-price', { hasText: '￥699' }).waitFor()
  await page.locator('.line-track .line-name').first().tap()
  await at(page, '/pagesShop/productDetail/productDetail')
  await page.locator('.bar-right .bar-icon').last().tap()
  await toast(page, '收藏成功')
  // Prices are in hundredths, so 79900 shows as ￥799. The edit comes while the product's page is
  // open, and the cart has to ask again on the way back: the collected mark, the line and the sum
  // change without another tap.
  change(jacket, ({ quroProductSkuList }) => quroProductSkuList!.forEach(sku => sku.discountPrice = 79900))
  await page.goBack()
  await page.locator('.line-tool', { hasText: '已收藏' }).waitFor()
  await page.locator('.line-track .price-cash', { hasText: '￥799' }).waitFor()
  await page.locator('.sum-price', { hasText: '￥799' }).waitFor()
})

it('another size takes the place of the old one and stands first', async () => {
  const page = await open(cart, { user: regular })
  await page.locator('.line-edit').last().tap()
  await page.locator('.select-option', { hasText: '均码' }).waitFor()
  await page.locator('.sku-x').tap()
  await moment(page)
  await page.locator('.line-edit').first().tap()
  await choose(page, '曜石黑', 'S')
  await page.locator('.step-button').last().tap()
  await confirm(page, '确认修改')
  await page.getByText('规格：曜石黑 S').waitFor()
  // The jacket went from L and 1 to S and 2. It comes first in the save, no line with L remains,
  // and the other two keep their size and number.
  expect((await lines()).map(({ rule, checkNum }) => `${rule} ${checkNum}`)).toEqual(['S 2', '均码 1', '均码 1'])
})

it('a line pushed to the left can be collected and deleted', async () => {
  const page = await open(cart, { user: regular })
  const finger = await page.context().newCDPSession(page)
  const { x, y } = (await page.locator('.line-track .line-name').first().boundingBox())!
  // way is how far the finger has gone to the left: it starts at x + 100, and a way of 60 puts it
  // at x + 40. The check is for undefined and not for falsy, because 0 is a real start, while
  // touchEnd has to send no points.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', way?: number) => finger.send('Input.dispatchTouchEvent', { type, touchPoints: way === undefined ? [] : [{ x: x + 100 - way, y }] })
  await touch('touchStart', 0)
  for (const way of [10, 25, 40, 60])
    await touch('touchMove', way)
  await touch('touchEnd')
  const tool = page.locator('.line-tool').first()
  await tool.tap()
  await toast(page, '收藏成功')
  await moment(page)
  await tool.filter({ hasText: '已收藏' }).tap()
  await tool.filter({ hasNotText: '已收藏' }).waitFor()
  await page.locator('.line-remove').first().tap()
  await page.getByText('是否删除该商品?').waitFor()
  await button(page, '是').tap()
  await toast(page, '操作成功')
  expect(await names(page)).toEqual(['全包围 TPE 脚垫 五座'])
  await moment(page)
  await page.getByText('清空').tap()
  await button(page, '是').tap()
  await page.locator('.cart-invalid').waitFor({ state: 'detached' })
})

it('the checkout opens for what is in stock, and for people with a real name', async () => {
  const page = await open(cart, { user: regular })
  await button(page, '立即结算').tap()
  await toast(page, '请选择商品再结算')
  await page.locator('.line-track .line-mark').first().tap()
  await page.locator('.sum-price', { hasText: '￥699' }).waitFor()
  await moment(page)
  // Not the cart's own refresh, which asks for all lines
  await next({ path: 'searchQuroSkuList', holding: '[70012]', data: { queryResult: { list: [] } } })
  // The prepared answer holds no goods, which the checkout takes as no longer sold. It serves one
  // request, so the later taps get the backend's own answers.
  await button(page, '立即结算').tap()
  await toast(page, '商品已下架')
  // This is the backend's own record of the size in the cart, so a stock of 0 is met by the next
  // check. It goes up to 9 below, or the later steps would stop at the stock again.
  const sku = products.now.find(({ productModelCode }) => productModelCode === 'QP1001-pine')!.quroProductSkuList![2]
  sku.productStock = 0
  await moment(page)
  await button(page, '立即结算').tap()
  await toast(page, '库存不足')
  sku.productStock = 9
  await next({ path: 'qeyAuthResult', data: { authResult: 99631001 } })
  await moment(page)
  await button(page, '立即结算').tap()
  await page.getByText('您还未进行实名认证，请设置实名认证信息').waitFor()
  await button(page, '去认证').tap()
  await wanted(page, '/pagesMine/card/index?authResult=99631001')
  await page.goBack()
  await moment(page)
  await button(page, '立即结算').tap()
  await wanted(page, '/pagesShopOrder/order/payOrder')
})

it('nobody pays for another choice than he sees', async () => {
  const page = await open(cart, { user: regular })
  // The save hangs while the price is already answered. That leaves a gap in which the sum shows
  // and the checkout can be tapped, though the choice is not saved yet.
  const answer = held({ path: 'quroGoodsCar/update', code: 500, message: '系统繁忙' })
  await page.locator('.line-track .line-mark').first().tap()
  await page.locator('.sum-price', { hasText: '￥699' }).waitFor()
  await button(page, '立即结算').tap()
  await answer.release()
  await toast(page, '系统繁忙')
  // The refusal takes the choice back, and the sum goes with it. The checkout tapped before must
  // not go on to the payment.
  await page.locator('.sum-price', { hasText: '￥699' }).waitFor({ state: 'detached' })
  await moment(page)
  await at(page, cart)
})

it('whoever looks into the cart while something is put there hears that it was refused, and finds one cart', async () => {
  const page = await open(cart, { user: regular })
  await page.locator('.line-track .line-name').first().tap()
  await at(page, '/pagesShop/productDetail/productDetail')
  await button(page, '加入购物车').tap()
  await choose(page, '曜石黑', 'S')
  const answer = held({ path: 'quroGoodsCar/update', code: 500, message: '系统繁忙' })
  await confirm(page, '加入购物车')
  // The number runs ahead of the save: three lines of the user and the new one make 4 while the
  // answer is still held.
  await page.locator('.car-icon-count', { hasText: '4' }).waitFor()
  await page.locator('.sku-x').tap()
  await page.locator('.car-icon').tap()
  await at(page, cart)
  await expect.poll(async () => (await names(page)).length).toBe(3)
  await answer.release()
  await toast(page, '系统繁忙')
  await expect.poll(async () => (await names(page)).length).toBe(2)
  // No other cart lies below.
  await moment(page)
  // uni-app keeps the pages below in the document, so visible picks the bar of the top one. A
  // single step back has to reach the start page.
  await page.locator('.bar-left:visible').tap()
  await at(page, '/pages/index/index')
})

it('a failed read is no empty cart', async () => {
  await next({ path: 'quroGoodsCar/findList', code: 500, message: '系统繁忙' })
  const page = await open(cart, { user: regular })
  await page.getByText('系统繁忙').waitFor()
  await page.getByText('刷新一下').tap()
  await page.getByText('失效商品').waitFor()
})

/**
 * Edits each record with this code, which means every colour of the product. The records are
 * changed in place, so an open page can see the edit with its next request.
 */
function change(code: string, edit: (product: ShopProductRecord) => void) {
  products.now.filter(({ productCode }) => productCode === code).forEach(edit)
}

it('a flash sale counts down and then sells, to users only', async () => {
  // Six seconds leave time to open the page while the sale is still ahead, and the countdown then
  // ends while the test waits for the button.
  change(lamp, ({ quroProductSkuList }) => quroProductSkuList!.forEach(sku => sku.quroDiscountConfig!.startTime = Date.now() + 6000))
  const page = await open(product(lamp))
  await page.getByText('等待活动开始').waitFor()
  await page.getByText('立即抢购').tap()
  await at(page, '/pages/login/login')
  expect(await page.locator('.select:visible').count()).toBe(0)
})

it('a user without a shop session gets one when he buys', async () => {
  const page = await open(product(jacket), { user: 0, storage: { shop_token: '', shop_user_info: '' } })
  await button(page, '立即购买').tap()
  await confirm(page, '立即购买')
  await wanted(page, '/pagesShopOrder/order/payOrder')
  expect((await asked('/getUserByToken')).length).toBe(1)
  expect((await asked()).filter(({ path }) => /quroGoodsCar\/(?:create|update)/.test(path))).toEqual([])
})

it('a user whose shop session has ended still finds his lines', async () => {
  const page = await open(product('QP1002'), { user: regular, storage: { shop_token: '', shop_user_info: '' } })
  await button(page, '加入购物车').tap()
  await confirm(page, '加入购物车')
  await toast(page, '已加入购物车')
  await page.locator('.car-icon').tap()
  await page.getByText('失效商品').waitFor()
  expect((await names(page)).length).toBe(3)
})

it('a size that leaves the shelf takes no neighbour\'s place', async () => {
  const page = await open(product(jacket), { user: 0 })
  await button(page, '加入购物车').tap()
  await choose(page, 'L')
  // S goes, and L moves from the third place to the second. A choice kept by its place would now
  // point at the size after L.
  change(jacket, colour => colour.quroProductSkuList!.splice(0, 1))
  await page.locator('.select-option', { hasText: /^S$/ }).waitFor({ state: 'detached' })
  expect(await page.locator('.select-on').allInnerTexts()).toEqual(['峡谷红', 'L'])
  // Counted after the first cut, index 1 is L itself, the chosen size.
  change(jacket, colour => colour.quroProductSkuList!.splice(1, 1))
  await page.locator('.select-option', { hasText: /^L$/ }).waitFor({ state: 'detached' })
  await confirm(page, '加入购物车')
  await toast(page, '商品已下架')
})

it('a product that has no size left takes only its own line', async () => {
  change(jacket, colour => colour.quroProductSkuList = [])
  const page = await open(cart, { user: regular })
  await page.getByText('失效商品').waitFor()
  expect(await names(page)).toEqual(['全包围 TPE 脚垫 五座'])
})

it('a product shows what it costs, what belongs to it, and the way out', async () => {
  const page = await open(product(jacket), { user: 0 })
  await page.locator('.facts-price', { hasText: '￥699' }).waitFor()
  await page.locator('.product-strip-card', { hasText: '星野三季双人帐篷' }).waitFor()
  await page.locator('.facts-row', { hasText: '精品满 999 减 100' }).tap()
  await wanted(page, '/pagesShop/plp/plp?discountId=31&name=精品满 999 减 100')
  await page.goBack()
  await moment(page)
  await page.locator('.product-advert').tap()
  await wanted(page, '/pagesShop/plp/plp?id=8')
  await page.goBack()
  await moment(page)
  // The product was the first page opened, so there is none below it to go back to, and the mall
  // takes that place.
  await page.locator('.bar-left .bar-icon').tap()
  await at(page, '/pages/mall/index')
})

it('a lost product says so', async () => {
  const page = await open('/pagesShop/productDetail/productDetail')
  await page.getByText('商品丢失了').waitFor()
})
