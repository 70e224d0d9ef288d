/*
 * Checks how products are searched, listed, sorted, filtered, wished for and shared, and how an
 * article and the scripts for other web pages are delivered. Lists are judged twice: by the cards
 * on the screen and by the bodies of the requests behind them. Those bodies add up over a test, so
 * an expected array is the full history up to that point and an index into it depends on the steps
 * before. Polls stand where a request or a card follows a tap with some delay.
 */
import type { Locator, Page } from 'playwright-core'
import { encode } from 'uqr'
import { expect, it } from 'vitest'
import { api, asked, at, button, calls, moment, next, open, stored, toast, toBottom, treeUrl, wanted } from '../app'

const results = (word: string) => `/pagesProduct_car/search/searchResult?str=${encodeURIComponent(word)}`
/** Whoever has wishes */
const wisher = 2

const sort = (page: Page) => page.locator('.products-sort:visible', { hasText: '价格' })
/**
 * Gives the bodies of the searches so far, oldest first, and an empty array when nothing was
 * searched.
 */
const found = async () => (await asked('/findPageV2')).map(({ body }) => body)

it('a word finds products once, also when the tap takes the focus from the field', async () => {
  const page = await open('/pagesProduct_car/search/search')
  const field = page.locator('.search-bar input')
  await page.locator('.words-tag', { hasText: '帐篷' }).waitFor()
  // Entering the empty field and leaving it again must not search. The single search counted below
  // covers this too.
  await field.tap()
  await page.locator('.shop-search-title').tap()
  await page.waitForTimeout(500)
  // The spaces around the word must go, while & and % must survive the way through an address: the
  // search asks for exactly A&B 5%.
  await field.fill(' A&B 5% ')
  await page.locator('.shop-search-glyph').tap()
  await page.getByText('未找到与').waitFor()
  // Tapping the glyph also takes the focus from the field, and either could start a search. The
  // pause lets a second one arrive before they are counted.
  await page.waitForTimeout(500)
  expect((await found()).map(({ productName }) => productName)).toEqual(['A&B 5%'])
  await page.locator('.lost-field').tap()
  await page.locator('.words-tag', { hasText: 'A&B 5%' }).waitFor()
  await expect.poll(() => field.inputValue()).toBe('')

  // The field holds one word while another is tapped. The tapped one must win, and 杯 must not turn
  // up in the history checked below.
  await field.fill('杯')
  await page.locator('.words-tag', { hasText: '冲锋衣' }).tap()
  await page.locator('.found-word', { hasText: '冲锋衣' }).waitFor()
  await moment(page)
  await page.goBack()
  // The last group holds the words searched before, newest first: 冲锋衣 came after A&B 5%.
  await expect.poll(() => page.locator('.words').last().locator('.words-tag').allInnerTexts()).toEqual(['冲锋衣', 'A&B 5%'])
  await moment(page)
  await page.getByText('清空').tap()
  await button(page, '是').tap()
  await page.locator('.words-head', { hasText: '历史搜索' }).waitFor({ state: 'detached' })
  // Clearing removes the stored entry itself; an empty list left under the key would fail here.
  expect(await stored(page, 'localWord')).toBeNull()
})

it('whoever leaves the search with a word in its field has not searched', async () => {
  const page = await open('/pages/mall/index')
  await page.locator('.head-tap').first().tap()
  const field = page.locator('.search-bar input')
  await field.tap()
  await field.fill('杯')
  await page.goBack()
  // A search started by leaving the field would come late, so it gets a second to appear before
  // the empty list is checked.
  await page.waitForTimeout(1000)
  expect([new URL(page.url()).pathname, await found()]).toEqual(['/pages/mall/index', []])
})

it('results are sorted and filtered, and a reset filter filters nothing', async () => {
  const page = await open(results('杯'))
  await page.getByText('共 7 件').waitFor()
  await sort(page).tap()
  await expect.poll(found).toHaveLength(2)
  await sort(page).tap()
  // Three requests in order: the first listing with sort type 1 and no direction, then price with
  // direction 2, then price with direction 1 after the second tap.
  await expect.poll(async () => (await found()).map(({ sortType, sortDesc }) => [sortType, sortDesc])).toEqual([[1, undefined], [3, 2], [3, 1]])

  await page.locator('.products-filter').tap()
  await button(page, '确定(1)').waitFor()
  const thumb = (await page.locator('.slider-thumb').last().boundingBox())!
  // Playwright's tap cannot drag, so the finger is moved through the browser's own protocol, which
  // needs Chromium.
  const finger = await page.context().newCDPSession(page)
  // The protocol wants an empty list of points when the finger lifts, so a missing x stands for no
  // finger. The 12 pixels added to y, and to x at the start, move the touch from the thumb's
  // corner into it.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) => finger.send('Input.dispatchTouchEvent', { type, touchPoints: x === undefined ? [] : [{ x, y: thumb.y + 12 }] })
  await touch('touchStart', thumb.x + 12)
  for (const x of [330, 310, 290, 270, 270, 270])
    await touch('touchMove', x)
  await touch('touchEnd')
  await button(page, '确定').tap()
  await expect.poll(found).toHaveLength(4)
  // The first three requests belong to the listing and the two sorts; the fourth is the filtered
  // one.
  const [narrowed] = (await found()).slice(3)
  expect(narrowed).toMatchObject({ pageNum: 1, startPrice: 0 })
  // Only the right thumb was moved, and to the left, so the upper price falls while the lower one
  // stays at 0.
  expect(narrowed.endPrice).toBeLessThan(13900)

  await moment(page)
  await page.locator('.products-filter').tap()
  await button(page, '重置').tap()
  await button(page, '确定(0)').tap()
  await expect.poll(found).toHaveLength(5)
  // toEqual allows no further field with a value, so nothing else of the filter may remain. The
  // order by price, 3 and 1, outlives the reset.
  expect((await found())[4]).toEqual({ productName: '杯', pageNum: 1, pageSize: 20, sortType: 3, sortDesc: 1, startPrice: 0, endPrice: 8900, upStatus: 1 })
})

it('an order is asked for one page; where it does not come, the products and their order stay', async () => {
  // Each answer is meant for one page: the comma behind the number keeps page 1 from matching page
  // 10. Page 1 has the ids 100 to 119 and page 2 has 200 to 219, so none repeat, and a total of 60
  // makes three pages. A fault is spread last and so replaces fields of the same name.
  const answer = (pageNum: number, fault = {}) => next({ path: '/findPageV2', holding: `"pageNum":${pageNum},`, data: { queryResult: { list: Array.from({ length: 20 }, (_, i) => ({ id: pageNum * 100 + i, productName: `杯 ${pageNum}` })), total: 60 } }, ...fault })
  await answer(1)
  await answer(2)
  const page = await open(results('杯'))
  const cards = page.locator('.product-card')
  await expect.poll(() => cards.count()).toBe(20)
  await toBottom(page)
  await expect.poll(() => cards.count()).toBe(40)
  // The new order fails. The 40 cards must stay, and 综合 must still be marked as the order in
  // force.
  await answer(1, { code: 500, message: '系统繁忙' })
  await sort(page).tap()
  await toast(page, '系统繁忙')
  expect([await cards.count(), await page.locator('.products-on').textContent()]).toEqual([40, '综合'])
  // The list goes on where it was before the failure: page 3 in the old order, which is the entry
  // [3, 1] at the end.
  await answer(3)
  await toBottom(page)
  await expect.poll(() => cards.count()).toBe(60)
  await answer(1)
  await cards.first().scrollIntoViewIfNeeded()
  await sort(page).tap()
  // From 60 cards down to 20: a new order replaces the whole list with its first page, and the
  // pages loaded before are not fetched again.
  await expect.poll(() => cards.count()).toBe(20)
  expect((await found()).map(({ pageNum, sortType }) => [pageNum, sortType])).toEqual([[1, 1], [2, 1], [1, 3], [3, 1], [1, 3]])
})

it('a category shows the products of those in it, and narrows them to one', async () => {
  const selected = async () => (await asked('/getProductSpuByProductSelect')).map(({ body }) => body)
  const page = await open('/pagesProduct_car/classify/classify?id=100')
  await page.locator('.side-on', { hasText: '营地生活' }).waitFor()
  await page.getByText('住在山野').tap()
  await expect.poll(async () => (await selected())[0]).toMatchObject({ type: 1, classId: '100', productSelectListId: [expect.any(String), expect.any(String), expect.any(String)], upStatus: 1 })
  await page.locator('.product-card').nth(2).waitFor()
  await sort(page).tap()
  // This request counts differently from the search: no order is an empty string, and the first
  // tap on the price sends 1, where findPageV2 gets 2.
  await expect.poll(async () => (await selected()).map(({ sortDesc }) => sortDesc)).toEqual(['', 1])

  // The range of prices cannot be had. The filter must still work for the category, and the
  // request then carries no price at either end.
  await next({ path: 'searchMaxMinProductPrice', code: 500, message: '系统繁忙' })
  await page.locator('.products-filter').tap()
  await page.locator('.filter-category', { hasText: '露营灯' }).tap()
  await button(page, '确定(1)').tap()
  await page.locator('.products-filter .red-badge', { hasText: '2' }).waitFor()
  await expect.poll(() => page.locator('.product-card:visible').count()).toBe(1)
  const narrowed = (await selected())[2]
  expect([narrowed.productCode, narrowed.startPrice, narrowed.endPrice]).toEqual([expect.any(String), undefined, undefined])
})

it('the wish list forgets what is taken out, here or on the product\'s own page', async () => {
  const page = await open('/pagesShop/myCollection/myCollection', { user: wisher })
  const cards = page.locator('.product-grid-card')
  await expect.poll(() => cards.count()).toBe(5)
  await cards.first().locator('.product-card-name').tap()
  await at(page, '/pagesShop/productDetail/productDetail')
  await page.locator('.bar-right .bar-icon').last().tap()
  // The second loading of the list comes after the removal on the product's page. Going back
  // earlier could show the old list.
  await expect.poll(async () => (await asked('/quroProductCollection/findList')).length).toBe(2)
  await page.goBack()
  // Five wishes less the one just removed make 4. Each round first sees the expected count and
  // then removes one, so the round with 1 left empties the list.
  for (let left = 4; left; left--) {
    await expect.poll(() => cards.count()).toBe(left)
    await moment(page)
    await page.locator('.product-grid-remove').first().tap()
    await page.getByText('确认删除该商品吗？').waitFor()
    await button(page, '是').tap()
  }
  await page.getByText('你还没有收藏商品').waitFor()
})

/** Whether the code with this text stands in a poster: each of its dots is as dark as it should be. */
function shows(poster: Locator, text: string) {
  // The function runs inside the page and cannot reach the test's variables, so the code's dots
  // are handed over as an argument.
  return poster.evaluate(async (picture: HTMLImageElement, dots) => {
    // Drawing a picture that is not decoded yet could leave the canvas blank.
    await picture.decode()
    const { naturalWidth: width, naturalHeight: height } = picture
    const pen = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!
    pen.drawImage(picture, 0, 0)
    // Places are given for a poster 622 wide, with the code's corner at 422 and 784 and its side
    // 120 long. For a picture 1244 wide, unit is 2; with 30 dots to a side, dot is 4, and the
    // middle of the first one lies at 424 and 786, which is pixel 848 and 1572.
    const unit = width / 622
    const dot = 120 / dots.length
    const isDark = (row: number, column: number) => pen.getImageData(unit * (422 + (column + 0.5) * dot), unit * (784 + (row + 0.5) * dot), 1, 1).data[0] < 128
    return dots.every((line, row) => line.every((dark, column) => dark === isDark(row, column)))
  }, encode(text).data)
}

it('a product is wished for in the colour that was chosen, and goes to friends as a poster of it, which is stored once', async () => {
  const page = await open('/pagesShop/productDetail/productDetail?productCode=QP1002', { user: 0 })
  await page.locator('.facts-colour').nth(1).tap()
  await page.locator('.bar-right .bar-icon').last().tap()
  await toast(page, '收藏成功')
  // The second colour has the id 5011. The poster's code must carry the same id as S, so both
  // follow the choice.
  expect((await asked('/quroProductCollection/create')).map(({ body }) => body.productSpuId)).toEqual([5011])
  const share = () => page.locator('.bar-right .bar-icon').first().tap()
  // The first attempt at a poster fails. The second must begin afresh and succeed, with nothing
  // kept from the failure.
  await next({ path: 'quroSystemConfig', code: 500, message: '系统繁忙' })
  await share()
  await toast(page, '生成分享图失败, 请稍后再试')
  await share()
  const poster = page.locator('.share-poster img')
  await poster.waitFor({ state: 'attached' })
  expect(await shows(poster, `${api}/quro_wap/product/jump.html?P=QP1002&S=5011`)).toBe(true)
  // Both clicks happen in one go inside the page, with no time between them for an answer or a
  // redraw. Still only one share may reach the phone.
  await page.locator('.share-channel:visible', { hasText: '微信' }).evaluate((channel: HTMLElement) => [channel.click(), channel.click()])
  await expect.poll(() => calls(page, 'share')).toMatchObject([{ type: 2, scene: 'WXSceneSession', imageUrl: expect.stringContaining('/files/shop-') }])
  await page.locator('.share-poster').waitFor({ state: 'hidden' })
})

it('an article shows its words and runs nothing', async () => {
  // The picture cannot load, so its onerror would set window.ran if the handler were kept in the
  // page.
  await next({ path: 'quroArticle', data: { queryResult: { list: [{ articleTitle: '山里的事', articleContent: '<p>第一天</p><img src="x" onerror="window.ran = 1">' }] } } })
  const page = await open('/pagesShop/article/article?id=7')
  await page.getByText('第一天').waitFor()
  await page.locator('.bar-title', { hasText: '山里的事' }).waitFor()
  await page.waitForTimeout(300)
  expect(await page.evaluate(() => 'ran' in window)).toBe(false)
  // The article was opened directly, with no page of the app beneath it, so its back button leads
  // home.
  await page.locator('.bar-left .bar-icon').tap()
  await wanted(page, '/pages/index/index')
})

it('other web pages find the shop\'s scripts', async () => {
  const page = await open('/pagesProduct_car/wish/wish')
  const scripts = await Promise.all(['WXpay', 'request', 'save-picture', 'time', 'time_V3', 'util'].map(name => page.request.get(`${treeUrl}/static/shop/${name}.js`)))
  // A server may answer an unknown path with an ordinary web page, so the type and a word from the
  // script are checked for all six.
  expect(await Promise.all(scripts.map(async script => /javascript/.test(script.headers()['content-type']) && /export|touchstart/.test(await script.text())))).toEqual(Array.from({ length: 6 }, () => true))
})
