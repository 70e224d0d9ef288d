/*
 * Opens the gallery or a road book in a browser and checks what a reader finds there about
 * activities, routes and the people he follows. One helper brings the gallery to a named part,
 * another reads a two-column list back as heights and titles. Special answers are set before the
 * page that asks for them is opened. The tests of following go through two pages, or one page
 * twice, and compare what the follow button says each time.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, moment, next, open, tree, wanted, yes } from '../app'

async function samples(part: string, user = 0) {
  const page = await open('/pages/gallery/index', { user })
  await page.getByText('人与物').tap()
  await page.locator('.samples-parts').getByText(part, { exact: true }).tap()
  return page
}

/**
 * All columns are read in one call inside the page, so heights and titles belong to the same
 * moment. They come in document order, which lets a caller take them apart as left and right.
 */
const columns = (page: Page) => page.locator('.two-columns-column').evaluateAll(all => all.map(column => ({ height: column.clientHeight, titles: [...column.querySelectorAll('.activity-item-title')].map(title => title.textContent) })))

/**
 * The default also applies to an explicit undefined, so `activity(1, undefined)` is called 活动 1.
 */
const activity = (id: number, activityName = `活动 ${id}`) => ({ id, activityName, activityType: 98911001 })
/**
 * A piece of JSON text that fits a request only once a start time is set: `"startTime":"2026-…`
 * contains it, an empty or null start does not.
 */
const days = '"startTime":"2'

it('each activity stands once, in the shorter column, and those of another choice leave nothing behind', async () => {
  const long = '一场从日出走到日落，再从篝火聊到天亮的漫长聚会'
  // Ids 0, 3, 6 and so on up to 18 get the long title, the other thirteen the short default, so
  // the cards differ in height. The id at the end keeps the long titles distinct, without which
  // the count of unique titles below would fall short of 20.
  await next({ path: 'queryOfflineActivityList', data: { rows: Array.from({ length: 20 }, (_, i) => activity(i, i % 3 ? undefined : `${long}${i}`)), total: 20 } })
  await next({ path: 'queryOfflineActivityList', holding: days, data: { rows: [activity(31), activity(32), activity(33)], total: 3 } })
  const page = await samples('活动')
  await expect.poll(async () => (await columns(page)).flatMap(({ titles }) => titles).length).toBe(20)
  const [left, right] = await columns(page)
  expect(new Set([...left.titles, ...right.titles]).size).toBe(20)
  expect(Math.abs(left.height - right.height)).toBeLessThan(300)

  await page.getByText('筛选', { exact: true }).tap()
  await page.getByText('本年').tap()
  await page.getByText('确定', { exact: true }).tap()
  // Whole lists are compared, so one title left over from the first twenty would fail this. Three
  // cards go left, right, left.
  await expect.poll(async () => (await columns(page)).map(({ titles }) => titles)).toEqual([['活动 31', '活动 33'], ['活动 32']])
  await page.getByText('活动 33').tap()
  await wanted(page, '/pagesEvent/activity/detail/detail?id=33&activitytype=offline')
})

it('a start after the end is refused, and the sheet stays', async () => {
  const page = await samples('活动')
  await page.getByText('筛选', { exact: true }).tap()
  await page.getByText('本月').tap()
  // The wheel of years, one row up
  await page.locator('.when-field').first().tap()
  await page.locator('.when-wheels uni-picker-view-column').first().locator('.uni-picker-view-group').tap({ position: { x: 40, y: 154 } })
  await page.waitForTimeout(500)
  await page.getByText('确定', { exact: true }).tap()
  await page.getByText('开始时间不能大于结束时间').waitFor()
  // Requests without a start time are dropped by the filter, since the list was already loaded
  // once without one. What remains would be a request with the refused range.
  expect((await asked('queryOfflineActivityList')).filter(({ body }) => body.param.startTime)).toEqual([])
  await page.getByText('重置').tap()
  expect(await page.locator('.when-field').allInnerTexts()).toEqual(['开始时间', '结束时间'])
})

it('whom a reader follows he follows on the next page too', async () => {
  const page = await open('/pagesIndex/road/detail?id=1750000000000000201', { user: 2 })
  const content = await tree(page, '/pagesIndex/road/detail')
  const button = content.locator('.follow-button')
  // The test starts from either state of the button. If the label is not 关注, the tap takes a
  // follow back, which has to be confirmed first.
  const before = await button.textContent()
  await button.tap()
  if (before !== '关注')
    await yes(content)
  // Without this wait `after` could still hold the old label, and the reloaded page would be
  // compared with the wrong one.
  await expect.poll(() => button.textContent()).not.toBe(before)
  const after = await button.textContent()
  await page.reload()
  await expect.poll(async () => (await tree(page, '/pagesIndex/road/detail')).locator('.follow-button').textContent()).toBe(after)
})

it('whom a reader follows on his homepage he follows where he came from', async () => {
  const page = await open('/pagesIndex/road/detail?id=1750000000000000201', { user: 8 })
  const book = await tree(page, '/pagesIndex/road/detail')
  // The user must not follow the publisher yet, otherwise the tap on the homepage would have
  // nothing to change.
  await book.locator('.follow-button').getByText('关注', { exact: true }).waitFor()
  await book.getByText('山野行者', { exact: true }).first().tap()
  const home = await tree(page, '/pagesMine/homepage/index')
  await home.locator('.follow-foot').getByText('关注', { exact: true }).tap()
  await home.getByText('取消关注').waitFor()
  await moment(page)
  await page.goBack()
  await (await tree(page, '/pagesIndex/road/detail')).locator('.follow-button').getByText('已关注').waitFor()
})

it('a route leads to its page with the source that the list names', async () => {
  const page = await samples('线路')
  await page.getByText('佘山林道环线').tap()
  await wanted(page, '/pagesIndex/offroad-route/route-detail?id=1750000000000000601&from=部件')
})
