/*
 * Takes a reader through the activity lists, the calendars and the details of an activity, and
 * compares what shows with what the backend was asked. Answers that differ from the usual ones are
 * set with next or kept back with held before the page opens, because it starts asking as it
 * loads. After that a test acts on the page, or on the frame that tree returns for a route.
 * Requests are read at the end through asked and bodies, whose lists also show order and
 * repetition.
 */
import type { Frame, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { day } from '../../backend/world'
import { asked, at, bodies, held, moment, next, open, stored, tree, wanted, yes } from '../app'

const detail = '/pagesEvent/activity/detail/detail'
const near = '/queryOfflineActivityList'
const row = (id: number, name = `活动 ${id}`) => ({ id, activityName: name, activityType: 98911001 })
/**
 * Pages 1 and 2 have 20 rows and page 3 has 5, which makes the total of 45. The ids cannot meet:
 * page 2 runs from 200 to 219, page 3 from 300 to 304.
 */
const pageOf = (numb: number) => ({ rows: Array.from({ length: numb < 3 ? 20 : 5 }, (_, i) => row(numb * 100 + i)), total: 45 })
const names = (page: Page | Frame) => page.locator('.activity-item-title:visible').allInnerTexts()

/**
 * Each step is one entry to tap in the popup: a province and then its city, or 全国 alone. The
 * search stays within the visible popup, since the page below may show the same words.
 */
async function chooseCity(page: Page | Frame, ...steps: string[]) {
  await page.locator('.activities-city, .bar-city-name').tap()
  for (const step of steps)
    await page.locator('.app-popup:visible').getByText(step, { exact: true }).tap()
}

it('the list tells what runs online and what is near, page by page', async () => {
  // Each answer is tied to the page number in the request, so it does not matter which request
  // comes first. The comma keeps 1 from matching 10 as well.
  for (const numb of [1, 2, 3])
    await next({ path: near, holding: `"numb":${numb},`, data: pageOf(numb) })
  const page = await open('/pages/activity/index', { user: 0 })
  await page.locator('.online-tall').waitFor()
  const end = page.getByText('已探索完全部内容')
  // Scrolls on until the end of the list shows, at most 20 times. If it never does, the wait after
  // the loop fails the test.
  for (let tries = 0; tries < 20 && !await end.isVisible(); tries++) {
    await page.locator('.activity-item:visible').last().scrollIntoViewIfNeeded()
    await page.mouse.wheel(0, 3000)
    await page.waitForTimeout(300)
  }
  await end.waitFor()
  expect((await names(page)).length).toBe(45)
  // Each page was asked for once, in order and for the same city; a repeated request would be one
  // entry too many.
  expect((await bodies(near)).map(({ numb, param }) => [numb, param.city, param.localCity])).toEqual([1, 2, 3].map(numb => [numb, '3101', '3101']))
  expect((await asked('/getBannerByCAPP')).map(({ query }) => query.position)).toEqual(['97461006'])
  expect(await bodies('/searchActivity2CList')).toMatchObject([{ numb: 0, size: 9, param: { activityType: 0 } }])
})

it('each tab comes back where its reader left it, also when the other one was only looked at', async () => {
  await next({ path: near, data: pageOf(1) })
  const page = await open('/pages/activity/index', { user: 0 })
  const area = page.locator('.container-scroll .uni-scroll-view .uni-scroll-view').first()
  // scrollTop can be a fraction, which toBe(1800) would not accept.
  const top = () => area.evaluate(({ scrollTop }) => Math.round(scrollTop))
  // The twentieth activity is the last of the page. Until it is there the list may be too short to
  // be scrolled to 1800.
  await page.locator('.activity-item:visible').nth(19).waitFor()
  await area.evaluate(element => element.scrollTo(0, 1800))
  await moment(page)
  await page.getByText('精彩往期').tap()
  // The other tab must not simply keep the 1800, or finding it again afterwards would prove
  // nothing.
  await expect.poll(top).toBeLessThan(1500)
  await moment(page)
  await page.getByText('附近', { exact: true }).tap()
  await expect.poll(top).toBe(1800)
})

it('what runs online can be asked for again where it did not come', async () => {
  // One failure is set, so the request that 刷新一下 sends gets the usual answer.
  await next({ path: '/searchActivity2CList', status: 502 })
  const page = await open('/pages/activity/index', { user: 0 })
  await page.getByText('线上活动', { exact: true }).waitFor()
  await page.getByText('刷新一下').tap()
  await page.locator('.online-tall').waitFor()
})

it('another city leaves nothing of the former one, in either tab', async () => {
  // The list of the first city is kept back until the second city is on show, and then arrives
  // late. Its row must not appear any more.
  const late = held({ path: near, data: { rows: [row(1, '太晚了')], total: 1 } })
  const page = await open('/pagesCommunity/activity/index')
  const content = await tree(page, '/pagesCommunity/activity/index')
  await chooseCity(content, '浙江省', '杭州市')
  await content.getByText('星空露营 · 千岛湖').waitFor()
  await late.release(page)
  expect(await content.getByText('太晚了').count()).toBe(0)
  await content.getByText('精彩往期').tap()
  await content.getByText('已结束').first().waitFor()
  await chooseCity(content, '全国')
  // The city chosen in the first tab holds in the second one too, and 全国 is sent as empty codes.
  await expect.poll(async () => (await bodies('/queryPastActivity')).map(({ param }) => [param.city, param.localCity, param.queryType])).toEqual([['3301', '3301', 'end'], ['', '', 'end']])
  // The choice of 全国 was made in the other tab and has not asked for this list again.
  expect((await bodies(near)).map(({ param }) => param.city)).toEqual(['3101', '3301'])
})

it('a calendar brings the months up to the one that is wanted, and marks the one that is read', async () => {
  const months = Array.from({ length: 10 }, (_, i) => `2031-${String(i + 1).padStart(2, '0')}`)
  // One activity for each month, named after it, so that its text shows which month has been
  // drawn.
  const weeks = (id: string) => ({ 第一周: [{ id, activityName: `活动 ${id}`, activityStartTime: `${id}-03 10:00:00`, activityEndTime: `${id}-04 10:00:00` }] })
  await next({ path: 'searchCalendarList', data: months })
  // Both requests are answered with all ten months; which of them the page wanted is read from its
  // queries below.
  await next({ path: 'searchActivityCalendarList', data: Object.fromEntries(months.map(month => [month, weeks(month)])), times: 2 })
  const page = await open('/pagesEvent/calendar/index')
  const content = await tree(page, '/pagesEvent/calendar/index')
  await content.getByText('活动 2031-01').waitFor()
  await content.getByText('九月 2031').tap()
  await content.locator('.tab-strip-on', { hasText: '九月' }).waitFor()
  await content.locator('.month-here', { hasText: 'Sep' }).waitFor()
  // Six months come at first. September needs only 2031-07 to 2031-09, so October is not asked
  // for. Empty parts between the commas are dropped.
  expect((await asked('/searchActivityCalendarList')).map(({ query }) => query.yearMonth.split(',').filter(Boolean))).toEqual([months.slice(0, 6), months.slice(6, 9)])
  // The move to September gets time to end before the list is scrolled back to January.
  await page.waitForTimeout(800)
  await content.getByText('活动 2031-01').scrollIntoViewIfNeeded()
  await content.locator('.tab-strip-on', { hasText: '一月' }).waitFor()
})

it('a calendar opens with this month, and its label is in sight', async () => {
  const page = await open('/pagesEvent/calendar/index')
  const content = await tree(page, '/pagesEvent/calendar/index')
  const label = content.locator('.tab-strip-on', { hasText: day(0).slice(0, 4) })
  // A label without a box counts as 999, so the poll goes on until it is drawn and near the left
  // edge.
  await expect.poll(async () => ((await label.boundingBox())?.x ?? 999) < 300).toBe(true)
  // With more than three labels before it, it can hardly be there unless the bar has been
  // scrolled.
  expect(await label.locator('xpath=preceding-sibling::*').count()).toBeGreaterThan(3)

  // The last month cannot come up to the bar, and is what was chosen all the same.
  const last = content.locator('.calendar-months .tab-strip-tab').last()
  await last.tap()
  await expect.poll(() => asked('/searchActivityCalendarList')).toHaveLength(2)
  // Leaves time for the scrolling to mark another month, which is what must not happen.
  await page.waitForTimeout(1500)
  expect(await content.locator('.tab-strip-on').textContent()).toBe(await last.textContent())
})

it('an offline activity takes whom it is for to its tickets, and tells the others', async () => {
  const page = await open(`${detail}?id=2&activitytype=offline`, { user: 0 })
  const content = await tree(page, detail)
  await content.getByText('席，Quro邀你同行').waitFor()
  await content.getByText('立即报名').tap()
  await wanted(page, '/pagesCommunity/activity/ticket?id=2')
  const other = await open(`${detail}?id=2&activitytype=offline`, { user: 2 })
  await (await tree(other, detail)).getByText('立即报名').tap()
  await (await tree(other, detail)).getByText('很抱歉，活动限定了可报名客群！').waitFor()
  // The refusal has one button only, so there is no way on to the tickets from it.
  expect(await (await tree(other, detail)).locator('.app-dialog:visible .app-button').allInnerTexts()).toEqual(['我知道了'])
})

it('whoever logs in to register comes back from where he came', async () => {
  const page = await open(`${detail}?id=2&activitytype=offline&source=本地&columnLevel1=社区`)
  await (await tree(page, detail)).getByText('立即报名').tap()
  await at(page, '/pages/login/login')
  // The whole query has to survive the login, source and column included. It is stored encoded and
  // therefore decoded before it is compared.
  expect(decodeURIComponent((await stored(page, 'LOGIN_REDIRECT_INFO'))!)).toContain('id=2&activitytype=offline&source=本地&columnLevel1=社区')
})

it('the lottery of an activity asks first whom it is for', async () => {
  // Only the first check is refused, with a text and a button label of the server's own. The
  // second tap gets the usual answer and goes through.
  await next({ path: 'checkCrowd', data: { isMatch: 12781002, noticeConfig: '仅限车主参加', buttonText: '好的' } })
  const page = await open(`${detail}?id=1002&activitytype=online`, { user: 0 })
  const content = await tree(page, detail)
  await content.getByText('开始抽奖').tap()
  await content.getByText('仅限车主参加').waitFor()
  await content.getByText('好的', { exact: true }).tap()
  await moment(page)
  await content.getByText('开始抽奖').tap()
  await wanted(page, '/pagesEvent/surprise-blind-box/nine-palace-grid-lottery?activityId=1002&preview=0&activityName=秋日抽奖 & 探享礼')
  expect(JSON.parse((await content.evaluate(() => localStorage.getItem('point_activity')))!).data).toMatchObject({ activityID_var: '1002', activityType_var: 'online' })
})

it('an activity that is over leads to the others; one that did not come can be asked for again', async () => {
  // The two answers are used in this order: the first load fails, and the one after 刷新一下 finds an
  // activity that is not to be shown.
  await next({ path: 'queryOnlineActivityDetail', status: 500 })
  await next({ path: 'queryOnlineActivityDetail', data: { activityName: '藏', isCappShow: 12781002 } })
  const page = await open(`${detail}?id=1003&activitytype=online`, { user: 0 })
  const content = await tree(page, detail)
  await content.getByText('刷新一下').tap()
  await content.getByText('活动已结束，期待下次同行！').waitFor()
  await yes(content)
  await wanted(page, '/pages/activity/index?refresh=online')
  expect(await stored(page, 'point_activity')).toBeNull()
})

// The numbers tell how many headers and comment sections there are. The scene is a query encoded
// as one value: %3D stands for = and %26 for &, which gives id=1003&activitytype=online.
it.each([
  ['scene=id%3D1003%26activitytype%3Donline', 1, 1],
  ['id=1003&activitytype=online&preview=1', 1, 0],
  ['id=1003&activitytype=online&from=share', 0, 1],
])('opened with %s an activity has its own header and comments', async (query, bars, comments) => {
  const content = await tree(await open(`${detail}?${query}`, { user: 0 }), detail)
  // count does not wait, so the content has to be there first, or a 0 would say nothing.
  await content.getByText('提交我的链接').waitFor()
  expect([await content.locator('.bar').count(), await content.locator('.comments').count()]).toEqual([bars, comments])
})
