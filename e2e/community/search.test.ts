/*
 * Searches for words and checks what each kind of result does with the answer. One word goes out
 * as several requests at the same time, and the kinds that found something appear as tabs, while a
 * tab of its own asks for longer pages. The tests set failed, empty or held answers before the
 * search begins, so that they decide which one comes late. What was shown is then compared with
 * the parameters of the requests, often including their order.
 */
import type { Frame, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, calls, dialog, follow, held, moment, next, open, stored, tree, wanted } from '../app'

const search = '/pagesEvent/search/search'
const product = (id: number) => ({ id, productCode: `P${id}`, productName: `商品 ${id}`, quroProductSkuList: [{ id, buyType: '3', realPrice: 1990 }] })
/**
 * Count and total are independent: `products(1, 5, 6)` lists 商品 1 to 商品 5 and says that there is a
 * sixth.
 */
const products = (from: number, count: number, total: number) => ({ queryResult: { list: Array.from({ length: count }, (_, i) => product(from + i)), total } })
const nothing = { rows: [], total: 0 }

/**
 * An empty word is allowed and looks for everything. The key press is needed, as filling the box
 * alone does not count as a search here.
 */
async function look(page: Page | Frame, word: string) {
  await page.locator('.search-box input').fill(word)
  await page.locator('.search-box input').press('Enter')
}
const tabs = (page: Page | Frame) => page.locator('.search-tabs .tab-strip-tab').allInnerTexts()
const tab = (page: Page | Frame, label: string) => page.locator('.search-tabs').getByText(label, { exact: true })
/** They grow while answers come. */
const grown = (page: Page | Frame) => expect.poll(() => tabs(page))
const params = async (path: string) => (await asked(path)).map(({ body }) => body.param)

it('one word finds the first of every kind, whatever one of them answers', async () => {
  // Three different fates for one word: more products than fit, a route search that fails, and an
  // empty answer for one type of content. 线路 and 冒险视频 are therefore missing from the tabs, and the
  // other kinds are not affected.
  await next({ path: 'findPageV2', data: products(1, 5, 6) })
  await next({ path: 'queryRouteByCondition', status: 500 })
  await next({ path: 'globalSearch', holding: '97011004', data: nothing })
  const page = await open(search, { user: 0 })
  await look(page, '越野')
  await page.getByText('商品 5').waitFor()
  await grown(page).toEqual(['全部', '路书', '社区', '活动', '商城', '用户'])
  const shop = page.locator('.section', { hasText: '商品 1' })
  // Five of six products are shown, so the section has its link to the rest.
  expect([await shop.locator('.goods').count(), await shop.getByText('查看更多').count()]).toEqual([5, 1])
  expect((await asked('/search/saveHistory')).map(({ body }) => body)).toEqual([{ keyWord: '越野', searchPlatform: '95561002' }])
  const contents = (await asked('/content/globalSearch')).map(({ body }) => body)
  // The four requests leave side by side, so they are sorted before they are compared.
  expect(contents.map(({ size, param }) => [size, param.objectType]).sort()).toEqual(['97011001', '97011002', '97011004', '97011008'].map(type => [5, type]))
  expect(contents.find(({ param }) => param.objectType === '97011002').param).toEqual({ status: '97071001', displayChannel: 97511001, objectType: '97011002', keyWord: '越野', certifyType: '', city: null })
  expect((await asked('/queryRouteByCondition'))[0].body).toEqual({ numb: 1, size: 20, param: { condition: '越野' } })
  expect((await asked('/findPageV2'))[0].body).toEqual({ pageNum: 1, pageSize: 5, productName: '越野', upStatus: 1 })
})

it('nobody waits for the slowest of the searches', async () => {
  const slowest = held({ path: 'findPageV2', data: products(1, 1, 1) })
  const page = await open(search)
  await look(page, '越野')
  await grown(page).toEqual(['全部', '路书', '社区', '冒险视频', '活动'])
  // Asked once more, it would begin anew.
  await page.locator('.search-box input').press('Enter')
  // The reader moves to another tab while the shop is still being searched, so that the late
  // answer arrives when he is no longer on the first tab.
  await tab(page, '活动').tap()
  await page.locator('.found-city').waitFor()
  await slowest.release()
  // What comes late adds its tab and leaves the reader where he is.
  await grown(page).toEqual(['全部', '路书', '社区', '冒险视频', '活动', '商城', '用户', '线路'])
  expect(await page.locator('.found-city').isVisible()).toBe(true)
  // The same word was confirmed twice but is saved once, because the second time did not start a
  // new search.
  expect(await asked('/search/saveHistory')).toHaveLength(1)
})

it('a search that failed is told apart from one that found nothing', async () => {
  await next({ path: 'queryRouteByCondition', status: 500 })
  const page = await open(search)
  await look(page, '没有这样的东西')
  // One failed search is enough for the offer to refresh when the others found nothing. Asked
  // again, the route search gets its ordinary answer, and only then may the page say that nothing
  // was found.
  await page.getByText('刷新一下').tap()
  await page.getByText('没有找到相关内容，换个关键词试试吧').waitFor()
  expect(await tabs(page)).toEqual([])
  // Emptied, the box looks for everything.
  await page.locator('.search-bar-clear').tap()
  await grown(page).toHaveLength(8)
  // Neither the refresh nor the search without a word adds to the history.
  expect(await asked('/search/saveHistory')).toHaveLength(1)
})

it('45 products come in three pages, and a late answer of another kind shows nothing', async () => {
  const page = await open(search)
  // Puts a plugin into the phone that writes each event to the list of calls, where the end of the
  // test looks for it.
  await page.evaluate(() => {
    const { calls, plugins } = (window as any).quroPhone
    plugins['YY-Umeng'] = { onEventObject: (...event: unknown[]) => calls.push(event) }
  })
  await look(page, '')
  await tab(page, '商城').waitFor()
  // The overview asks for 5 at a time and a single tab for 20, so `"size":20` holds back only the
  // list of the tab 社区. It is released after the reader has moved on to the products.
  const late = held({ path: 'globalSearch', holding: '"size":20', data: { rows: [{ objectId: '1', title: '太晚了' }], total: 1 } })
  // The pages hold 20, 20 and 5 products. Their ids begin at 100, 200 and 300, so a page that was
  // loaded twice or left out can be recognised.
  for (const [numb, count] of [[1, 20], [2, 20], [3, 5]])
    await next({ path: 'findPageV2', holding: `"pageNum":${numb},"pageSize":20`, data: products(numb * 100, count, 45) })
  await tab(page, '社区').tap()
  await tab(page, '商城').tap()
  await page.getByText('商品 100').waitFor()
  const end = page.getByText('已探索完全部内容')
  // Twenty rounds at most, so a list that never ends fails at the wait below instead of running
  // forever.
  for (let tries = 0; tries < 20 && !await end.isVisible(); tries++) {
    await page.locator('.product-card').last().scrollIntoViewIfNeeded()
    await page.mouse.wheel(0, 3000)
    await page.waitForTimeout(300)
  }
  await end.waitFor()
  await late.release(page)
  expect(await page.locator('.product-card').count()).toBe(45)
  expect(await page.getByText('太晚了').count()).toBe(0)
  // The first 1 belongs to the overview with its five products, the rest are the three pages of
  // the tab.
  expect((await asked('/findPageV2')).map(({ body }) => body.pageNum)).toEqual([1, 1, 2, 3])
  await page.getByText('商品 102').tap()
  // 商品 102 is the third product. The first two stand at the top of the left and the right column,
  // so this one is the second on the left.
  await expect.poll(() => calls(page, 'search_btn_click')).toMatchObject([{ searchResultType_var: '商城', searchResultName_var: '商品 102', position_var: 'left2', page_name: '搜索页' }])
})

it('a visitor who follows logs in; a user is asked, and follows once', async () => {
  const focus = async (user?: number) => {
    const page = await open(search, { user })
    await look(page, '戈壁')
    await page.getByText('关注', { exact: true }).tap()
    return page
  }
  await at(await focus(), '/pages/login/login')
  const page = await focus(2)
  await page.getByText('确定要关注吗？').waitFor()
  // Both clicks hit the confirmation, and still only one request to follow may go out.
  await dialog(page, '确定').dblclick()
  await page.getByText('取消关注', { exact: true }).waitFor()
  expect((await asked('/roadbook/v1/userFocus')).map(({ query, body }) => [query.focusFlag, body.focusType])).toEqual([['97061001', 97561001]])
})

// The second run empties the box after the tab was chosen. An empty word must come back as
// faithfully as 戈壁 does, and not as the word before it.
it.each(['戈壁', ''])('whoever logs in from what he has found is led back to it: "%s"', async (word) => {
  const page = await follow(search)
  const found = await tree(page, search)
  await look(found, '戈壁')
  await tab(found, '用户').tap()
  if (!word)
    await found.locator('.search-bar-clear').tap()
  await found.getByText('关注', { exact: true }).first().tap()
  await page.locator('.mobile-field input').fill('13800138003')
  await page.getByText('获取验证码').tap()
  await page.getByText('我同意').tap()
  await page.locator('.code-field input').fill('1234')
  await page.waitForURL(url => !url.pathname.startsWith('/pages/login/'))
  const again = await tree(page, search)
  await again.locator('.person', { hasText: '戈壁' }).waitFor()
  expect(await again.locator('.search-box input').inputValue()).toBe(word)
  // One person is enough for the word. For the empty search there must be more, which shows that
  // it really looked for everybody again.
  await expect.poll(() => again.locator('.person').count()).toBeGreaterThan(word ? 0 : 1)
})

it('the videos of somebody who was blocked are no longer among what was found', async () => {
  const page = await open(search, { user: 3 })
  await look(page, '')
  await tab(page, '冒险视频').tap()
  const names = () => page.locator('.cell .user-name').allInnerTexts()
  // With a single video the list would be empty after the block, and nothing would show that the
  // others stay.
  await expect.poll(async () => (await names()).length).toBeGreaterThan(1)
  const [author] = await names()
  const block = async () => {
    await page.locator('.cell').first().tap()
    const film = await tree(page, '/pages/index/components/video/detail')
    await film.locator('.user-row .app-icons').last().tap()
    await film.getByText('加入黑名单').tap()
    await film.getByText('确定', { exact: true }).tap()
    await moment(page)
    await page.goBack()
    await at(page, search)
  }
  await next({ path: 'userBlack', code: 500, message: '名单已满' })
  // The search that follows the block is held back, so the names read next are those that were
  // already there. The list must not be emptied while the new answer is on its way.
  const anew = held({ path: 'globalSearch' })
  await block()
  expect(await names(), 'what the reader has come to').not.toEqual([])
  await anew.release()
  // Gone at once, and back after the refusal
  await expect.poll(names).toContain(author)
  // The refusal was used up by the first attempt, so this block succeeds and the author has to
  // stay away.
  await block()
  await expect.poll(names).not.toContain(author)
})

it('the city of the activities stays for every later search, the certificate does not', async () => {
  const page = await open(search, { user: 0 })
  await look(page, '')
  await tab(page, '路书').tap()
  await page.getByText('官方', { exact: true }).tap()
  await tab(page, '活动').tap()
  for (const city of [['浙江省', '杭州市'], ['全国']]) {
    await page.locator('.found-city').tap()
    // The province needs a second step to the city, the whole country is chosen with one.
    for (const step of city)
      await page.locator('.app-popup:visible').getByText(step, { exact: true }).tap()
    await moment(page)
    await tab(page, '用户').tap()
    await page.locator('.person').first().waitFor()
    await tab(page, '活动').tap()
  }
  // Null means that no city was chosen yet, while 全国 is sent as an empty string. The choice made
  // for activities applies to the users as well.
  expect((await params('/queryAllUser')).map(({ city }) => city)).toEqual([null, '3301', ''])
  // The first four requests are the overview, one for each type of content. After them the road
  // books are asked for without and with the certificate. The activities then carry an empty
  // certificate, and each chosen city appears twice: once when it is chosen and once on the return
  // from 用户.
  expect((await params('/globalSearch')).slice(4).map(({ objectType, certifyType, city }) => [objectType, certifyType, city])).toEqual([
    ['97011002', '', null],
    ['97011002', '97601007', null],
    ...[null, '3301', '3301', '', ''].map(city => ['97011008', '', city]),
  ])
})

it('a product opens in the app, which learns where it was found', async () => {
  const page = await follow(`${search}?from=社区`, { user: 0 })
  const content = await tree(page, search)
  await look(content, '冲锋衣')
  await content.locator('.goods').nth(1).tap()
  await wanted(page, '/pagesShop/productDetail/productDetail?productCode=QP1001&spuId=5001')
  // The search page itself was opened from 社区, but the product must be told 搜索 as its source.
  await expect.poll(() => stored(page, 'sourcePage')).toContain('搜索')
})

it('a word of the history is marked by a long press and goes by its mark alone', async () => {
  // The second word ends in a blank that the page does not show, and it must be possible to delete
  // it all the same.
  const history = [{ id: 2, keyWord: '川西' }, { id: 1, keyWord: '帐篷 ' }]
  // The history has to work although the recommendations beside it fail.
  await next({ path: 'newRecommend', status: 500 })
  const page = await open(search, { storage: { searchHistory: JSON.stringify(history) } })
  const word = page.getByText('帐篷', { exact: true })
  // The position is taken once, because the raw touches below go to coordinates and not to an
  // element.
  const { x, y } = (await word.boundingBox())!
  await moment(page)
  const devtools = await page.context().newCDPSession(page)
  // Playwright's touchscreen can only tap, so the long press is put together from a touch that
  // starts and one that ends. The finger is lifted only when the mark has appeared, however long
  // that takes.
  const press = async () => {
    await devtools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: x + 5, y: y + 5 }] })
    await page.locator('.start-delete').waitFor()
    await devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    await page.waitForTimeout(100)
  }
  await press()
  // A tap on the marked word only takes the mark away. The word must still be there, or the second
  // press would bring up no mark.
  await page.touchscreen.tap(x + 5, y + 5)
  await page.locator('.start-delete').waitFor({ state: 'detached' })
  await press()
  await page.locator('.start-delete').tap()
  await word.waitFor({ state: 'detached' })
  await page.getByText('川西', { exact: true }).tap()
  // Searching for 川西 again must not add it a second time, and the deleted word must be gone from
  // storage as well as from the page.
  await expect.poll(async () => JSON.parse((await stored(page, 'searchHistory'))!).map(({ keyWord }: { keyWord: string }) => keyWord)).toEqual(['川西'])
})
