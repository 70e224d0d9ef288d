/*
 * Checks the lists, filters, details and collections of used and special vehicles, and runs both
 * markets through the same steps where they behave alike. The bodies of the requests show what a
 * tap has really asked for. The list and the filter's count use the same path and are told apart
 * by orderBy. Some cases compare the screen before and after a detour, so the first value has to
 * be read before the detour begins.
 */
import type { Frame, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, held, moment, next, open, phoneBack, phoneCalls, rested, stored, tree, wanted } from '../app'

const used = '/pagesCar/usedCar'
const special = '/pagesCar/specialCar'
const usedList = '/getAppSecondHandList'
const specialList = '/cAppGetAlreadyListedVehicle'

/**
 * Keeps the conditions alone. The page number stands beside param in the body, so the paging case
 * reads the body itself.
 */
const params = async (path: string) => (await asked(path)).map(({ body }) => body.param)
/**
 * Matches a part of the text: 岳山 Y9 also finds 岳山 Y9 探索版 once the models are shown. A series has
 * to be tapped before that, since a tap on a locator with two matches fails.
 */
const chip = (page: Page | Frame, name: string) => page.locator('.chip:visible', { hasText: name })
const control = (page: Page | Frame, name: string) => page.locator('.mall-control:visible', { hasText: name })
const apply = (page: Page | Frame) => page.locator('.filter-apply:visible')

it.each([[used, usedList], [special, specialList]])('%s brings 25 vehicles on three pages', async (home, path) => {
  // Ids run from 100 to 109, 200 to 209 and 300 to 304, which makes the 25 that total announces.
  const rows = (numb: number) => Array.from({ length: numb < 3 ? 10 : 5 }, (_, i) => ({ id: numb * 100 + i, modelName: `车 ${numb * 100 + i}` }))
  // The filter counts the first page too.
  for (const numb of [1, 2, 3])
    await next({ path, holding: `"numb":${numb},`, data: { rows: rows(numb), total: 25 }, times: numb === 1 ? 2 : 1 })
  const page = await open(home === used ? `${home}/index` : `${home}/mall`)
  await page.getByText('车 100').waitFor()
  const end = page.getByText('已探索完全部内容')
  // Nobody scrolls in a page's first 200 ms, and the framework does not hear of it.
  await rested(page)
  // Ends when the closing words are visible, or after 20 tries, so that a list which stops loading
  // fails at the count below.
  for (let tries = 0; tries < 20 && !await end.isVisible(); tries++) {
    await page.locator('.offer').last().scrollIntoViewIfNeeded()
    await page.mouse.wheel(0, 3000)
    await page.waitForTimeout(300)
  }
  // One more pull after the end: a request for a fourth page would show in the last check.
  await page.mouse.wheel(0, 3000)
  await page.waitForTimeout(500)
  expect(await page.locator('.offer').count()).toBe(25)
  // Without the filter's counts, the pages must have been asked for once and in order.
  expect((await asked(path)).filter(({ body }) => 'orderBy' in body.param).map(({ body }) => body.numb)).toEqual([1, 2, 3])
})

it('the filter counts with each choice, and only its button changes the list', async () => {
  const page = await open(`${special}/mall`, { user: 0 })
  await control(page, '排序').tap()
  // A new order loads the list at once. With the first load this makes the two lists counted
  // below.
  await page.locator('.order:visible', { hasText: '价格最低' }).tap()
  await moment(page)
  await control(page, '筛选').tap()
  await apply(page).getByText('查看33台车').waitFor()
  expect(await page.getByText('车龄', { exact: true }).count()).toBe(0)
  await chip(page, '试驾车').tap()
  // These choices are made to be lost: after 房车, neither this bound nor the first series, its
  // model and the colour may be left in the request.
  await page.locator('.filter-bound:visible input').first().fill('6')
  await chip(page, '岳山 Y9').tap()
  await chip(page, '岳山 Y9 探索版').tap()
  await chip(page, '云杉白').tap()
  // The count for 房车 is held while the next choice asks again. When it is released it is out of
  // date, and its 99 must not replace the newer number on the button.
  const late = held({ path: specialList, data: { rows: [], total: 99 } })
  await chip(page, '房车').tap()
  await chip(page, '川行 C7').tap()
  await late.release(page)
  expect(await apply(page).textContent()).not.toContain('99')
  expect(await chip(page, '岳山 Y9 探索版').count()).toBe(0)
  await chip(page, '川行 C7 远行版').tap()
  const lists = async () => (await params(specialList)).filter(({ orderBy }) => orderBy)
  // Still two, although many choices were made: they have asked for counts and left the list
  // alone.
  expect(await lists()).toHaveLength(2)
  await apply(page).tap()
  await expect.poll(async () => (await lists()).length).toBe(3)
  // Compared as a whole, so a leftover from an earlier choice would fail here.
  expect((await lists())[2]).toEqual({ series: [102], orderBy: '99511003', type: '99441002', city: '', modelId: 1022, color: '', startCarAge: '', endCarAge: '', startMileAge: '', endMileAge: '', matchState: '' })
  expect(await page.locator('.series-chip-on').allInnerTexts()).toEqual(['川行 C7'])
  // Adds 101 to the 102 that came from the filter. The type stays, while model 1022 is cleared.
  await page.locator('.series-chip', { hasText: '岳山 Y9' }).tap()
  // Vehicles of the other series have other models.
  await expect.poll(async () => (await lists())[3]).toMatchObject({ series: [101, 102], type: '99441002', modelId: '' })
})

it('choices that did not come are asked for when the filter opens', async () => {
  await next({ path: 'getSeriesList', status: 500 })
  const page = await open(`${used}/index`, { user: 0 })
  const told = page.locator('uni-toast').getByText('网络异常')
  await told.waitFor()
  // This toast has to go first, or the wait for the second failure would be met by the first.
  await told.waitFor({ state: 'hidden' })
  await next({ path: 'getModelList', status: 500 })
  await control(page, '更多筛选').tap()
  // The chip can be tapped because opening the filter has asked for the series again.
  await chip(page, '岳山 Y9').tap()
  await told.waitFor()
  await phoneBack(page)
  await moment(page)
  // The series is not tapped a second time: its choice has outlived the closing, and opening the
  // filter brings the models.
  await control(page, '更多筛选').tap()
  await chip(page, '岳山 Y9 探索版').waitFor()
})

it('an inspection history of any length is shown', async () => {
  const entry = { maintenanceType: '定期保养', balanceTime: '2025-03-18', labourNames: '更换机油机滤、检查制动系统与轮胎'.repeat(4), partNames: '机油、机油滤清器、空气滤清器'.repeat(4) }
  // There are 40 entries with texts repeated four times. A history cut short on its way to the
  // next page would show fewer.
  await next({ path: 'getCappSecondHandVehicleInfo', data: { id: 2, modelName: '岳山 Y9 探索版', reportInfo: '以现场为准', reportPDF: [{ downloadAddress: '/a.pdf' }], maintenanceHistoryList: Array.from({ length: 40 }, () => entry) }, times: 2 })
  const page = await open(`${used}/detail?id=2`, { user: 0 })
  await page.getByText('车辆检查历史').tap()
  const check = await tree(page, `${used}/check`)
  await expect.poll(() => check.locator('.check-entry').count()).toBe(40)
})

it('vehicles come without names, series and conditions too', async () => {
  // Set for nine requests each, since four pages are opened together below and may all ask.
  await next({ path: 'queryDictByType', status: 500, times: 9 })
  await next({ path: 'getSeriesList', status: 500, times: 9 })
  await next({ path: 'queryParams', status: 500, times: 9 })
  const shown = [[`${used}/index`, '岳山 Y9 探索版'], [`${special}/mall`, '岳山 Y9 探索版'], [`${special}/detail?id=501`, '更多推荐'], [`${special}/collect`, '川行 C7 远行版']]
  await Promise.all(shown.map(async ([route, title]) => (await open(route, { user: 0 })).getByText(title).first().waitFor()))
})

// A row gives the home of the market, a vehicle to collect and the request that gives one back.
it.each([
  [used, 5, 'cancelCollectSecondHand/5'],
  [special, 503, 'deleteByVin'],
])('%s: what is collected can be found again and given back', async (home, id, release) => {
  const page = await open(`${home}/detail?id=${id}`, { user: 0 })
  await page.locator('.vehicle-tool', { hasText: '收藏' }).tap()
  await page.getByText('收藏成功').waitFor()
  const list = await open(`${home}/collect`, { user: 0 })
  const rows = list.locator('.kept')
  await rows.first().waitFor()
  const count = await rows.count()
  // The third vehicle is no longer on sale. The tap must say so and stay on the list, which the
  // next steps go on using.
  await rows.nth(2).tap()
  await list.getByText('车辆已下架').waitFor()
  await moment(list)
  await rows.first().locator('.kept-remove').tap()
  await expect.poll(() => rows.count()).toBe(count - 1)
  expect(await asked(release)).toHaveLength(1)
  await moment(list)
  // The remove mark lies in a row that reacts to taps itself, so removing must not open the
  // vehicle as well.
  expect(list.url()).toContain(`${home}/collect`)
})

it('the mall shows what was collected meanwhile, and keeps its place', async () => {
  const page = await open(`${special}/mall`, { user: 0 })
  const star = page.locator('.offer-mark').first()
  // Remembers the mark as it is before collecting. The test needs to know that it changes, not
  // what it looks like.
  const empty = await star.textContent()
  await page.locator('.offer').first().tap()
  const detail = await tree(page, `${special}/detail`)
  await detail.locator('.vehicle-tool', { hasText: '收藏' }).tap()
  await detail.getByText('收藏成功').waitFor()
  await page.goBack()
  await expect.poll(() => star.textContent()).not.toBe(empty)
  // One request for the list in the whole case: the mark changed in the rows already loaded,
  // without a reload that would lose the place.
  expect((await params(specialList)).filter(({ orderBy }) => orderBy === '99511002')).toHaveLength(1)
})

it('a visitor logs in before he collects, and comes back to the vehicle', async () => {
  const page = await open(`${used}/detail?id=5`)
  await page.locator('.vehicle-tool', { hasText: '收藏' }).tap()
  await at(page, '/pages/login/login')
  expect(await stored(page, 'LOGIN_REDIRECT_INFO')).toContain(`${used}/detail?id=5`)
})

it('a warranty is part of the price and of the order, also where nothing can be chosen', async () => {
  const page = await open(`${used}/detail?id=1`, { user: 0 })
  await page.getByText('(基础延保)').waitFor()
  expect(await page.locator('.warranty-value').allInnerTexts()).toEqual(['- ¥ 200', '(基础延保)', '+ ¥ 2,000'])
  const price = () => page.locator('.head-price').textContent()
  // The price starts at 256,000, and the warranty marked + ¥ 2,000 brings it to 258,000. The order
  // must then carry that choice as 901.
  expect(await price()).toBe('¥ 256,000')
  await page.getByText('整车延保 24 个月').tap()
  expect(await price()).toBe('¥ 258,000')
  await page.getByText('立即下定').tap()
  await wanted(page, `${used}/order?orderInfo={"id":1,"jumpAllowed":10041002,"linkUrl":"`)
  await wanted(page, '"ids":"1","insuranceId":901}')
  expect(await stored(page, 'point_used_car')).toContain('岳山 Y9')

  const plain = await open(`${used}/detail?id=3`, { user: 0 })
  await plain.getByText('立即下定').waitFor()
  await plain.locator('.head-price').getByText('¥ 242,600').waitFor()
  // The price is awaited first, since a page that is still loading would show no warranty either.
  // The order must carry 902 although nothing was offered.
  expect(await plain.locator('.warranty-value').count()).toBe(0)
  await plain.getByText('立即下定').tap()
  await wanted(plain, '"ids":"3","insuranceId":902}')
})

it('pictures are shown by groups and large, and the inspection report is saved', async () => {
  const page = await open(`${used}/detail?id=2`, { user: 0 })
  await page.getByText('图库').tap()
  const album = await tree(page, `${used}/pictures`)
  await album.locator('.album-picture').first().waitFor()
  expect(await album.locator('.album-head').count()).toBe(3)
  await album.locator('.album-picture').nth(4).tap()
  // Left edges on a screen 375 wide: -375 and 0 mean two slides with the second in view. The fifth
  // picture of the album is thus the second one here, and the large view leaves out the other
  // groups.
  await expect.poll(() => album.locator('uni-swiper-item').evaluateAll(slides => slides.map(slide => Math.round(slide.getBoundingClientRect().left)))).toEqual([-375, 0])

  const other = await open(`${used}/detail?id=2`, { user: 0 })
  await other.getByText('车辆检查历史').tap()
  const check = await tree(other, `${used}/check`)
  // The wait starts before the tap, because a download that begins earlier would be missed. It is
  // the outer page that reports downloads, not the frame.
  const saved = other.waitForEvent('download')
  await check.getByText('附件下载').tap()
  expect((await saved).suggestedFilename()).toBe('inspection-2.pdf')
  await check.getByText('文件保存至').waitFor()
})

it.each([
  [506, '已售,如有需求请联系当地代理商获取更多信息', ''],
  [501, '立即下定', `${special}/order?orderInfo={"configSer":"Y9"`],
  [503, '如有意向请联系', 'call'],
])('special vehicle %s ends with "%s"', async (id, words, then) => {
  const page = await open(`${special}/detail?id=${id}`, { user: 0 })
  await page.getByText(words).tap()
  // An empty value means that the case ends with the words themselves. Apart from 'call', other
  // values are the beginning of the expected address.
  if (then === 'call')
    await expect.poll(async () => (await phoneCalls(page)).some(([name]) => name === 'call')).toBe(true)
  else if (then)
    await wanted(page, then)
})
