/*
 * Checks behaviour that pages have in common: lists, dialogs, sheets, guides, the bar, permissions
 * and the way back. Many tests work on the gallery page, the others on a page that has the part in
 * question. Each opens its own page with the storage and the phone it needs, acts by touch,
 * scrolling or history, and reads the result from the screen, the address, the storage or the
 * calls to the phone.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { at, drag, lead, moment, open, phoneCalls, rested, stored, toast } from './app'

const gallery = '/pages/gallery/index'
const rows = (page: Page) => page.getByText(/^第 \d+ 行$/).count()
async function showList(page: Page) {
  await page.locator('.tab-strip-tab', { hasText: '列表' }).tap()
  await page.getByText('第 20 行').waitFor({ state: 'attached' })
}
/**
 * Far past the end; the browser stops at the last possible position. The inner of the two nested
 * elements is the one that scrolls.
 */
const toBottom = (page: Page) => page.evaluate(() => document.querySelector('.container-scroll .uni-scroll-view .uni-scroll-view')!.scrollTo(0, 1e6))

it('a list grows at the bottom, and a pull at the top begins it anew', async () => {
  const page = await open(gallery, { user: 0 })
  await showList(page)
  await toBottom(page)
  await page.getByText('第 40 行').waitFor({ state: 'attached' })
  // In the middle of the list a finger drawn down only scrolls.
  await drag(page, 300, 500)
  await moment(page)
  expect(await page.getByText('刷新').count()).toBe(0)
  await page.evaluate(() => document.querySelector('.container-scroll .uni-scroll-view .uni-scroll-view')!.scrollTo(0, 0))
  await page.waitForTimeout(600)
  await drag(page, 300, 500)
  await page.getByText('刷新成功').waitFor()
  await page.getByText('刷新成功').waitFor({ state: 'detached' })
  // 40 rows were there, so 20 means that the first page replaced the list instead of being added
  // to it.
  expect(await rows(page)).toBe(20)
})

it('a placeholder covers the content once the network stays away, and what was typed and read is there again', async () => {
  const page = await open(gallery, { user: 0 })
  const place = () => page.evaluate(() => document.querySelector('.container-scroll .uni-scroll-view .uni-scroll-view')!.scrollTop)
  const placeholder = page.locator('.container-offline')
  await page.locator('.search-bar input').fill('川西')
  // Content that still arrives could change the height, and with it the position that is compared
  // at the end.
  await page.waitForLoadState('networkidle')
  await toBottom(page)
  const before = await place()
  await page.context().setOffline(true)
  await page.waitForTimeout(1000)
  // A gap of one second is not yet enough for the placeholder. The tap below then waits for it to
  // appear.
  expect(await placeholder.count()).toBe(0)
  await placeholder.getByText('刷新一下').tap()
  await page.getByText('无网络连接').waitFor()
  // A width above 0 means that the picture could be loaded, though the network is away.
  await expect.poll(() => placeholder.locator('img').evaluate((picture: HTMLImageElement) => picture.naturalWidth)).toBeGreaterThan(0)
  await page.context().setOffline(false)
  await placeholder.waitFor({ state: 'detached' })
  expect([await place(), await page.locator('.search-bar input').inputValue()]).toEqual([before, '川西'])
  // At 0 the comparison above would also pass for a page that lost its position.
  expect(before).toBeGreaterThan(0)
})

it('a question is asked in the app\'s dialog, and its answer comes back', async () => {
  const page = await open(gallery, { user: 0 })
  for (const answer of ['删除', '取消']) {
    await page.getByText('问题', { exact: true }).tap()
    await page.getByText('删除后不可恢复').waitFor()
    await page.locator('.app-dialog').getByText(answer, { exact: true }).tap()
    await toast(page, answer === '删除' ? '确定' : '取消')
  }
})

it('a city is picked by province and city, or is the whole country', async () => {
  const page = await open('/pagesCommunity/partner/index', { user: 0 })
  const chosen = async () => JSON.parse((await stored(page, 'currentCity'))!).data
  await page.locator('.bar-city-name').tap()
  await page.getByText('浙江省').tap()
  await page.getByText('杭州市').tap()
  await page.locator('.bar-city-name', { hasText: '杭州市' }).waitFor()
  expect(await chosen()).toMatchObject({ cityCode: '3301', province: '浙江省', longitude: expect.stringMatching(/^120\./) })
  await page.locator('.bar-city-name').tap()
  await page.locator('.sheet:visible').getByText('全国').tap()
  await page.locator('.bar-city-name', { hasText: '全国' }).waitFor()
  // 全国 changes what the bar shows, while the stored city keeps the code of 杭州市.
  expect((await chosen()).cityCode).toBe('3301')
})

it('the first question for the place can be answered, though the page waits for it', async () => {
  const page = await open('/pagesIndex/local-book/index', { user: 0, storage: { isFirst: '' } })
  await page.locator('.tips-open').tap()
  await page.locator('uni-modal').getByText('继续').tap()
  await page.locator('.tips').waitFor({ state: 'detached' })
})

it('the way back takes a question away, and answers nothing', async () => {
  const page = await open('/pages/quro/index', { user: 0, storage: { novice_quro: 'true' } })
  await lead(page, '/pages/common/pay?orderId=1&from=SMALL&amount=10')
  await page.locator('.bar-left .app-icons:visible').tap()
  const question = page.getByText('您真的要取消支付吗？')
  await question.waitFor()
  // The first step back may only close the question, so the payment page stays; the second leaves
  // it. The last check repeats the address after a pause, to catch a step too many.
  await page.evaluate(() => history.back())
  await question.waitFor({ state: 'hidden' })
  await moment(page)
  await at(page, '/pages/common/pay')
  await page.evaluate(() => history.back())
  await at(page, '/pages/quro/index')
  await moment(page)
  expect(new URL(page.url()).pathname).toBe('/pages/quro/index')
})

it('two quick steps back from a sheet leave the address and the page together', async () => {
  const page = await open('/pages/mall/index', { user: 0 })
  for (const url of ['/pagesShop/cart/cart', '/pagesShop/productDetail/productDetail?productCode=QP1002']) {
    // The inner url is the argument handed to the page, where the loop's variable does not exist.
    await page.evaluate(url => dispatchEvent(new CustomEvent('reopened', { detail: `quro://${url}` })), url)
    await at(page, url.split('?')[0])
    await moment(page)
  }
  await page.getByText('加入购物车').tap()
  const sheet = page.locator('.sku')
  await sheet.waitFor()
  // Both steps come in one go, without waiting for the app to deal with the first. Which page is
  // left over is open: the test asks only that the address names the page shown, whose data-page
  // has no leading slash.
  await page.evaluate(() => [1, 2].forEach(() => history.back()))
  await sheet.waitFor({ state: 'hidden' })
  await moment(page)
  expect(new URL(page.url()).pathname).toBe(`/${await page.locator('uni-page').getAttribute('data-page')}`)
})

it('a refused place is asked for again in the settings', async () => {
  const page = await open('/pagesCommunity/partner/index', { user: 0, phone: { position: 'refused' } })
  // Both the bar and its bubble want to know; the user reads one question.
  await page.getByText('需要开启定位功能').waitFor()
  await page.locator('uni-modal').getByText('确定').tap()
  expect(await phoneCalls(page)).toContainEqual(['openSettings', 'app'])
})

it('on Android a call waits for its permission', async () => {
  // Nothing is granted, and asking does not help. The first round gives ask, the second ask and
  // openSettings; with these as the last three calls, no dialling can have come between them.
  const page = await open(gallery, { user: 0, phone: { os: 'android', grants: false, permissions: [] } })
  for (const answer of ['取消', '去设置']) {
    await page.getByText('拨打', { exact: true }).tap()
    await page.getByText('拨打电话权限使用说明').waitFor()
    await page.locator('uni-modal').getByText('确定').tap()
    await page.getByText('用于应用程序唤起手机电话').waitFor()
    await page.locator('uni-modal').getByText(answer).tap()
    await moment(page)
  }
  expect((await phoneCalls(page)).map(([name]) => name).slice(-3)).toEqual(['ask', 'ask', 'openSettings'])
})

it('the floating bar is opaque below the first 100 px, also after a quick flick', async () => {
  const page = await open(gallery, { user: 0 })
  await page.getByText('浮动栏').tap()
  const scroll = (top: number) => page.evaluate(to => document.querySelector('.container-scroll .uni-scroll-view .uni-scroll-view')!.scrollTo(0, to), top)
  // Crosses the 100 px mark and comes back: at 20 the bar has to be transparent again. The jump
  // from 60 to 400 below has no pause, so the bar must not depend on having seen a position near
  // 100.
  for (const top of [40, 90, 300, 20]) {
    await scroll(top)
    await page.waitForTimeout(60)
  }
  await page.locator('.bar-transparency').waitFor()
  await scroll(60)
  await scroll(400)
  await page.locator('.bar-default').waitFor()
})

it('time and battery are white over a dark top, and dark again once the bar is white', async () => {
  const page = await open('/pagesMine/equity-center/index', { user: 0, storage: { novice_equity: 'true' } })
  await page.getByText('安心用车').waitFor()
  expect(await phoneCalls(page)).toEqual([['lightStatusBar']])
  await rested(page)
  // The wheel turns whatever lies under the pointer, so this has to be over the scrolling content.
  await page.mouse.move(180, 600)
  await page.mouse.wheel(0, 300)
  // The whole list is compared: a second call for the same colour while scrolling would fail.
  await expect.poll(() => phoneCalls(page)).toEqual([['lightStatusBar'], ['darkStatusBar']])
})

it('a text from outside shows its words and runs nothing', async () => {
  const page = await open(gallery, { user: 0 })
  await page.getByText('坏链接').tap()
  // A script might need a moment to run; checked at once, the title would prove little.
  await page.waitForTimeout(200)
  expect(await page.title()).not.toBe('bad')
  await page.getByText('去商城').tap()
  await at(page, '/pages/mall/index')
})

it('a guide shows each element that is there, once', async () => {
  const page = await open(gallery, { user: 0 })
  await page.getByText('引导', { exact: true }).tap()
  await page.getByText('在这里找到想去的地方').waitFor()
  await page.getByText('我知道了').tap()
  await page.getByText('绑定后解锁更多服务').waitFor()
  await page.getByText('我知道了').tap()
  await page.locator('.guide').waitFor({ state: 'detached' })
  expect(await stored(page, 'novice_gallery')).toBe('true')
})
