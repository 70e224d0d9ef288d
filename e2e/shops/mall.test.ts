/*
 * Checks how the mall page fills and refreshes itself: titles in the head bring a window with its
 * banners, and chips below them choose a list of products that grows page by page while the user
 * scrolls. Many tests start with openMall, tap through title or chip, and compare the names in the
 * grid with the requests that selections reads back. Answers for the first load have to be set
 * with next before the page opens, those for later steps before the tap or scroll that asks for
 * them.
 */
import type { Page } from 'playwright-core'
import type { AnimationConfigRecord } from '@/services/api/mall'
import { expect, it } from 'vitest'
import { asked, at, held, next, open, phoneCalls, wanted } from '../app'

const mall = '/pages/mall/index'
const autumn = { name: '秋季系列', banner: '向山而行' }

const title = (page: Page, name: string) => page.locator('.head-titles .tab-strip-tab', { hasText: name })
/**
 * Both strips share the class of their tabs, so the element around them tells a chip from a title
 * of the head.
 */
const chip = (page: Page, name: string) => page.locator('.tab-strip-cell .tab-strip-tab', { hasText: name })
const products = (page: Page) => page.locator('.product-grid .product-name').allInnerTexts()
const chosen = (page: Page) => page.locator('.tab-strip-on').allInnerTexts()
/**
 * Makes each request for products short to compare: list 22, page 1 becomes "22 1". Failed
 * requests are in it too.
 */
const selections = async () => (await asked('/quroProductProductSelect/getProductSpuByProductSelect')).map(({ body }) => `${body.productSelectId} ${body.pageNum}`)

/**
 * top is a position from the start, not a distance. uni-app nests two elements of the same class
 * in a scroll view and the inner one scrolls, so scrolling the window would move nothing.
 */
function scroll(page: Page, top: number) {
  return page.evaluate(to => document.querySelector('.container-scroll .uni-scroll-view .uni-scroll-view')!.scrollTo(0, to), top)
}

/** Opens the mall and waits for its first banner. */
async function openMall(options?: Parameters<typeof open>[1]) {
  // Tests that prepare windows of their own call open instead, because this banner would then not
  // come.
  const page = await open(mall, options)
  await page.getByText(autumn.banner).waitFor()
  return page
}

const goToTab = (page: Page, name: string) => page.locator('.uni-tabbar__item', { hasText: name }).tap()

it('each title brings its own window, and one leads into the mini program', async () => {
  const page = await openMall()
  await chip(page, '全部好物').waitFor()
  // Scrolled down first, so that the light header after the next title shows that the new window
  // starts at its top.
  await scroll(page, 600)
  await page.locator('.head:not(.head-light)').waitFor()
  await title(page, '露营').tap()
  await page.getByText('今晚，住在星空下').waitFor()
  await page.locator('.head-light').waitFor()
  await chip(page, '山野穿搭').waitFor()
  expect([await chosen(page), await page.locator('.arrivals').count(), await page.getByText(autumn.banner).count()]).toEqual([['露营', '营地生活'], 0, 0])

  await title(page, '旗舰店').tap()
  await expect.poll(() => phoneCalls(page)).toContainEqual(['openMiniProgram', { id: 'gh_000000000003', path: 'pages/index/index?from=app' }])
  expect(await chosen(page)).toEqual(['露营', '营地生活'])
})

it('scrolled on, the header is white, and the next products come once', async () => {
  const page = await openMall()
  await expect.poll(() => products(page)).toHaveLength(10)
  // The second page is held back so that the story's place can be measured before and after it
  // arrives.
  const second = held({ path: 'getProductSpuByProductSelect', holding: '"pageNum":2' })
  const opacity = () => page.locator('.head-ground').evaluate(ground => Number(getComputedStyle(ground).opacity))
  expect(await opacity()).toBe(0)
  await scroll(page, 300)
  await expect.poll(opacity).toBe(1)
  // Four jumps down the page while page 2 is still on its way. Each could ask for it again; the
  // list of requests below allows it once.
  for (const top of [2000, 2300, 2600, 3000]) {
    await scroll(page, top)
    await page.waitForTimeout(250)
  }
  const story = async () => Math.round((await page.locator('.story').boundingBox())!.y)
  const place = await story()
  await second.release()
  await expect.poll(async () => (await products(page)).length).toBeGreaterThan(10)
  // The user looks at it already.
  expect(await story()).toEqual(place)
  expect((await selections()).filter(asked => asked.startsWith('21'))).toEqual(['21 1', '21 2'])

  // Hidden, the list goes back to its first page. Whoever stood below that reads on, and nothing shows twice.
  const all = await products(page)
  await page.locator('.product-grid-card').last().tap()
  await at(page, '/pagesShop/productDetail/productDetail')
  await page.goBack()
  // Coming back asks for page 2 alone once more, and the names have to stay as they were: the
  // repeated page must not add its products a second time.
  await expect.poll(async () => (await selections()).filter(asked => asked.startsWith('21'))).toEqual(['21 1', '21 2', '21 2'])
  await expect.poll(() => products(page)).toEqual(all)

  await page.locator('.top-button').tap()
  await expect.poll(opacity).toBe(0)
})

it('after a failure the products of a chip begin with the first', async () => {
  const page = await openMall()
  await expect.poll(() => products(page)).toHaveLength(10)
  // Page 2 is loaded first, so the count of pages has moved on for the old chip. The new chip has
  // to ask for page 1 both in the failed request and in the retry.
  await scroll(page, 3000)
  await expect.poll(async () => (await products(page)).length).toBeGreaterThan(10)
  await next({ path: 'getProductSpuByProductSelect', holding: '"productSelectId":"22"', code: 500, message: '系统繁忙' })
  await chip(page, '营地生活').tap()
  await page.getByText('加载失败，点击重试').tap()
  await expect.poll(() => products(page)).toHaveLength(5)
  expect((await selections()).filter(asked => asked.startsWith('22'))).toEqual(['22 1', '22 1'])
})

it('only the products of the last chip show', async () => {
  const page = await openMall()
  await expect.poll(() => products(page)).toHaveLength(10)
  const late = held({ path: 'getProductSpuByProductSelect', holding: '"productSelectId":"22"' })
  await chip(page, '营地生活').tap()
  await chip(page, '随行杯具').tap()
  await expect.poll(() => products(page)).toContain('远行保温杯 500ml 316 不锈钢')
  await late.release(page)
  // The last chip's products are expected to have 杯 in their names, so a name without it would
  // come from the late answer.
  expect((await products(page)).filter(name => !name.includes('杯'))).toEqual([])
  await page.getByText('查看全部').tap()
  await wanted(page, '/pagesProduct_car/classify/classify?id=4')
})

it('a product without sizes and prices costs nobody the others', async () => {
  const list = [{ id: 1, productName: '尚未定价', quroProductSkuList: null }, { id: 2, productName: '露营灯', quroProductSkuList: [{ id: 3, buyType: '3', realPrice: 12900 }] }]
  // Two answers, because the new arrivals and the grid read from the same address.
  await next({ path: 'getProductSpuByProductSelect', times: 2, data: { queryResult: { list, total: 2 } } })
  const page = await openMall()
  await page.locator('.product-grid-card', { hasText: '￥129' }).waitFor()
  await page.locator('.arrivals .product-card', { hasText: '尚未定价' }).waitFor()
  expect(await products(page)).toEqual(['尚未定价', '露营灯'])
})

it('a banner opens its product, and gives its coupon once', async () => {
  // One slide with two targets: the picture leads to a product, and the button gives a coupon. The
  // space in the coupon's code has to arrive unchanged.
  const links = [{ picType: '2', picJumpUrl: 'QP1001-rust', buttonType: '5', buttonJumpUrl: 'A 50', showButton: '1' }]
  await next({ path: 'quroIndexConfig', times: 2, data: { queryResult: { list: [{ id: 1, indexName: '一', bannerList: links }] } } })
  const guest = await open(mall)
  await guest.getByText('立即查看').tap()
  await at(guest, '/pages/login/login')

  const page = await open(mall, { user: 0 })
  const answer = held({ path: '/userSendDiscountCoupon' })
  await page.getByText('立即查看').tap()
  // force skips Playwright's checks of whether the button can be tapped, so the second tap is sent
  // while the first one's answer is still held.
  await page.getByText('立即查看').tap({ force: true })
  await answer.release()
  await page.getByText('领取成功').waitFor()
  expect((await asked('/userSendDiscountCoupon')).map(({ body }) => body.discountCode)).toEqual(['A 50'])
  await page.getByText('领取成功').waitFor({ state: 'detached' })
  await page.locator('.banners-slide').tap()
  await wanted(page, '/pagesShop/productDetail/productDetail?productModelCode=QP1001-rust')
})

it('a film ends when its slide is scrolled away', async () => {
  await next({ path: 'quroIndexConfig', data: { queryResult: { list: [{ id: 1, indexName: '一', bannerList: [{ viewPagerType: '2', viewPageVideo: '/none.mp4' }], moduleList: [{ componentType: '1', showStatus: '1' }, { componentType: '3', showStatus: 1 }] }] } } })
  const page = await open(mall)
  // What cannot be played leaves the play mark where it was.
  await page.locator('.play-mark').tap()
  await page.locator('video').waitFor({ state: 'detached' })
  // A handler that does nothing leaves the request open. The video then neither fails nor ends by
  // itself, so its going below is due to the scrolling.
  await page.context().route('**/none.mp4', () => {})
  await page.locator('.play-mark').tap()
  await page.locator('video').waitFor({ state: 'attached' })
  await scroll(page, 400)
  await page.locator('.play-mark').waitFor()
  expect(await page.locator('video').count()).toBe(0)
})

it('the cart\'s number is fresh whenever the mall shows', async () => {
  const page = await openMall({ user: 0 })
  await page.locator('.product-grid-card', { hasText: '马克杯' }).tap()
  await page.getByText('加入购物车').tap()
  await page.locator('.select-confirm', { hasText: '加入购物车' }).tap()
  await page.getByText('已加入购物车').waitFor()
  await page.goBack()
  await page.locator('.head .car-icon-count', { hasText: '1' }).waitFor()
})

it('icons fall for their time, and taps go through them', async () => {
  const icons = (page: Page) => page.locator('#falling-icons > *')
  // fields come last and win over the defaults. The config travels as JSON text inside its record.
  const configInfo = (fields: AnimationConfigRecord) => JSON.stringify({ enabled: true, icon: '/static/logo.png', count: 300, speed: 1, ...fields })
  const announce = (fields: AnimationConfigRecord) => next({ path: '/quroConfig/', data: { queryResult: { list: [{ configInfo: configInfo(fields) }] } } })
  await announce({ durationMode: 'duration', durationSeconds: 1 })
  const page = await openMall()
  await expect.poll(() => icons(page).count()).toBe(300)
  await title(page, '露营').tap()
  await page.getByText('今晚，住在星空下').waitFor()
  await expect.poll(() => icons(page).count()).toBe(0)

  await announce({ endTime: Date.now() - 1000 })
  await goToTab(page, '我的')
  await goToTab(page, '商城')
  await expect.poll(async () => (await asked('/quroConfig/findList')).length).toBe(2)
  // Nothing tells when icons have not come, so the test waits a while after the question before it
  // counts.
  await page.waitForTimeout(500)
  expect(await icons(page).count()).toBe(0)
})

it('a mall that could not be read is read at the next look', async () => {
  await next({ path: 'quroIndexConfig', code: 500, message: '系统繁忙' })
  const page = await open(mall)
  await page.getByText('系统繁忙').waitFor()
  await goToTab(page, '我的')
  await goToTab(page, '商城')
  await page.getByText(autumn.banner).waitFor()
})

it('who may see the next season early is asked about by his number', async () => {
  // Three openings give three values of indexStatus: this user has none, the same user has 1 when
  // the question about him fails, and so has a guest, for whom it is not asked. Hence two
  // questions for three openings.
  await openMall({ user: 10 })
  await next({ path: 'quroSystemConfig', status: 500 })
  await openMall({ user: 10 })
  await openMall()
  expect((await asked('/quroIndexConfig/findList')).map(({ body }) => body.indexStatus)).toEqual([undefined, '1', '1'])
  expect(await asked('/quroSystemConfig/findList')).toHaveLength(2)
})

it('pictures that come late move nothing', async () => {
  const page = await open('/pages/mine/index')
  // Pictures come 1.2 seconds late, and the two seconds waited at the end outlast that. The
  // observer has to be set before the mall draws, which is why the test starts on another tab.
  await page.context().route('**/picture/**', route => setTimeout(() => route.continue(), 1200))
  await page.evaluate(() => {
    const shifts: number[] = []
    Object.assign(window, { shifts })
    new PerformanceObserver(list => list.getEntries().forEach(entry => shifts.push((entry as unknown as { value: number }).value))).observe({ type: 'layout-shift' })
  })
  await goToTab(page, '商城')
  await page.getByText(autumn.banner).waitFor()
  await scroll(page, 700)
  await page.waitForTimeout(2000)
  expect(await page.evaluate(() => (window as unknown as { shifts: number[] }).shifts.reduce((sum, shift) => sum + shift, 0))).toBeLessThan(0.01)
})

it('the time with each title and the taps on all levels are reported', async () => {
  const page = await openMall()
  await expect.poll(() => products(page)).toHaveLength(10)
  await page.evaluate(() => {
    const { plugins, calls } = (window as any).quroPhone
    // Events go into the same list that phoneCalls reads, so their order can be checked. Set after
    // the first products have come, it does not record what was reported before.
    plugins['YY-Umeng'] = { onEventObject: (event: string, properties: object) => calls.push([event, properties]) }
  })
  await title(page, '露营').tap()
  await page.locator('.product-grid-card', { hasText: '马克杯' }).tap()
  await at(page, '/pagesShop/productDetail/productDetail')
  // Calls without a title's name are other talk with the phone and drop out. The chip's event is
  // expected though the test taps no chip.
  const events = (await phoneCalls(page)).filter(([, properties]) => (properties as { tab2Name_var?: string })?.tab2Name_var)
  expect(events).toEqual([
    ['shoppingMallListViewEnd', { viewTime_var: expect.any(Number), tab2Name_var: autumn.name }],
    ['tab2_btn_click', { tab1Name_var: '商城', tab2Name_var: '露营' }],
    ['tab3Click', { tab1Name_var: '商城', tab2Name_var: '露营', tab3Name_var: '营地生活' }],
    ['tab4Click', { tab1Name_var: '商城', tab2Name_var: '露营', tab3Name_var: '营地生活', tab4Name_var: '营地珐琅马克杯 400ml' }],
    ['shoppingMallListViewEnd', { viewTime_var: expect.any(Number), tab2Name_var: '露营' }],
  ])
})

it('opens once more when the shop refuses the session that it has just given, and then as for a guest', async () => {
  await next({ path: 'quroGoodsCar/findList', code: 10719, message: '请重新登录', times: 999 })
  const page = await open(mall, { user: 0, storage: { shop_token: '' } })
  await page.getByText('登录状态已失效').or(page.getByText('请重新登录')).waitFor()
  // Counts the requests within two seconds. A page that keeps opening itself would not reach 0,
  // and the poll would end with its message.
  await expect.poll(async () => {
    const before = (await asked()).length
    await page.waitForTimeout(2000)
    return (await asked()).length - before
  }, { message: 'questions without end' }).toBe(0)
  expect(await asked('/getUserByToken')).toHaveLength(1)
  await page.getByText(autumn.banner).waitFor()
})
