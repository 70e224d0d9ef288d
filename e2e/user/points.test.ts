/*
 * Checks what a user sees of tasks, points, levels and the maintenance fund, and how often the
 * back end is asked for it. Pages are opened directly or reached from the user's tab, and `tree`
 * hands over the page on which a test goes on. Answers are shaped with `next`, or kept back with
 * `held` until another action has overtaken them. Several tests count requests, because too many
 * of them matter here as much as a wrong number on the screen.
 */
import type { Frame, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, bodies, dialog, held, moment, next, open, phoneBack, stored, tree, wanted } from '../app'

/**
 * Stored beforehand, these let the pages open without the introduction that the first test has to
 * close with 我知道了.
 */
const guides = { novice_quest: 'true', novice_integral: 'true', novice_level: 'true' }
const centre = '/pagesMine/quest/index'
const missions = '/queryUserMissionList'
const task = (page: Page | Frame, name: string) => page.locator('.task', { hasText: name })
/**
 * Gives a moment in UTC+8 as `YYYY-MM-DD hh:mm:ss`. `toISOString` prints UTC, so the eight hours
 * are added first: at 04:00:00 UTC, `time(8_000)` ends in 12:00:08.
 */
const time = (ms: number) => new Date(Date.now() + ms + 8 * 3600_000).toISOString().replace('T', ' ').slice(0, 19)

async function toBottom(page: Page | Frame) {
  await page.locator('.record').last().scrollIntoViewIfNeeded()
  // Far more than a list is high; the browser stops at the end, so this reaches the very bottom
  // whatever the length.
  await page.locator('.container-scroll .uni-scroll-view').last().evaluate(area => area.scrollTo(0, 1e7))
}

it('the task centre tells what there is to do; new tasks are seen once, and what is done brings points', async () => {
  const page = await open('/pages/mine/index', { user: 0 })
  await page.locator('.invite-dot').waitFor()
  await page.getByText('任务中心').tap()
  const quests = await tree(page, centre)
  await quests.getByText('我知道了').tap()
  await quests.getByText(/\d+小时\d+分/).waitFor()
  await quests.getByText('积分 8650').waitFor()
  const dot = quests.locator('.tab-strip .red-badge-dot')
  await dot.waitFor()
  await quests.getByText('限时任务', { exact: true }).tap()
  await quests.getByText(/2天 \d+小时后结束/).waitFor()
  // Opening the tab is enough to clear the dot, and it is reported once as read.
  await expect.poll(() => dot.count()).toBe(0)
  expect(await asked('/updateLimitMissionReadStatus')).toHaveLength(1)
  await task(quests, '冬日露营').getByText('去完成').tap()
  const limited = await tree(page, '/pagesMine/limit/index')
  await moment(page)
  await limited.locator('.footer-box').getByText('去完成').tap()
  await tree(page, '/pagesIndex/road/new')
  // Two steps back, in the reverse of the order in which the pages were opened.
  for (const route of ['/pagesMine/limit/index', centre]) {
    await moment(page)
    await phoneBack(page)
    await tree(page, route)
  }
  // One request on opening and one on coming back: the page that lay below reads its tasks again.
  await expect.poll(() => asked(missions)).toHaveLength(2)
  await moment(page)
  await task(quests, '每日打卡').getByText('去完成').tap()
  const home = await tree(page, '/pagesMine/homepage/index')
  await home.locator('.punch-button').tap()
  await home.locator('.praise-x').tap()
  await moment(page)
  await home.locator('.bar-left .app-icons:visible').last().tap()
  // The mark appears on the page that was open all the time, so returning to it must fetch the new
  // state.
  await task(quests, '每日打卡').getByText('已完成').waitFor()
  await moment(page)
  // 8650 before and 5 for the punch make 8655.
  await quests.getByText('积分 8655').tap()
  await (await tree(page, '/pagesMine/integral/index')).locator('.record', { hasText: '每日打卡' }).first().waitFor()
})

it.each([centre, '/pagesMine/my-level/index'])('who has no vehicle learns at %s that a task is for owners, and where to bind one', async (route) => {
  const page = await open(route, { user: 2, storage: guides })
  // Only the task centre spreads its tasks over tabs; the page of the level has them in view at
  // once.
  if (route === centre)
    await page.getByText('进阶任务').tap()
  await task(page, route === centre ? '加入越野线路共创' : '车主线下聚会').getByText('去完成').tap()
  await page.getByText('您还不是车主，成为车主解锁更多任务').waitFor()
  await dialog(page).getByText('去绑定').tap()
  await at(page, '/pages/quro/index')
  // The stored value must be used up, or it could act again on a later visit to this tab.
  await expect.poll(() => stored(page, 'pageChange')).toBeNull()
  await page.getByText('添加一辆新车').waitFor()
})

it('a slow list of tasks shows; the end of its first one is followed with one request in its last minute and one after it; a banner that fails leaves the others', async () => {
  // Ends 8 seconds after the start, so its last minute has begun before the page even opens.
  const novice = { missionNo: 'a', missionName: '快结束了', isOnlyOwner: 12781002, isComplete: 12781002, endTime: time(8_000) }
  // Nine answers are prepared although three are expected, so a surplus request would get the same
  // list and show up in the count. The second group has `null` in place of a list, which must not
  // stop the first from showing.
  await next({ path: missions, times: 9, delay: 1300, data: [{ missionType: 98521001, userMissionList: [novice] }, { missionType: 98521002, userMissionList: null }] })
  await next({ path: 'queryCampaignImg', holding: '97061008', code: 500, message: '忙' })
  const page = await open(centre, { user: 0, storage: guides })
  await task(page, '快结束了').waitFor()
  await expect.poll(() => page.locator('.spend-picture').count()).toBe(2)
  await expect.poll(() => asked(missions)).toHaveLength(2)
  await expect.poll(() => asked(missions)).toHaveLength(3)
  // Longer than the 1300 ms an answer takes, so a page that asks again after each answer would be
  // caught.
  await page.waitForTimeout(2200)
  expect(await asked(missions)).toHaveLength(3)
})

it('points earned and spent are told page by page; a slow answer of the other list never shows', async () => {
  const page = await open('/pagesMine/integral/index', { user: 0, storage: guides })
  await page.getByText('等级特权：积分*1.5倍').first().waitFor()
  // The answer to the first list is kept back until the second one is on the screen, then
  // released. It comes too late and must not replace what is shown.
  const late = held({ path: 'myPagePoointIn' })
  await page.getByText('积分获取明细').tap()
  await page.getByText('积分兑换记录').tap()
  await page.getByText('九宫格抽奖').first().waitFor()
  await late.release(page)
  expect(await page.getByText('每日打卡').count()).toBe(0)
  await toBottom(page)
  // The second page is asked for by reaching the bottom, and each page just once.
  await expect.poll(async () => (await bodies('/myPagePoointoOut')).map(({ numb }) => numb)).toEqual([1, 2])
  await page.getByText('30天内即将到期').tap()
  const expiring = await tree(page, '/pagesMine/integral/aboutExpire')
  await expiring.getByText('查看已经过期记录').tap()
  await (await tree(page, '/pagesMine/integral/haveExpired')).getByText('新人礼包').waitFor()
  // Both pages use the same request, and the flag alone tells points about to expire from those
  // that have.
  expect((await bodies('/myExpirePointList')).map(({ param }) => param.flag)).toEqual(['30', 'exp'])
})

it('the fund shows its money as it comes, never a 0 for an answer that fails, and asks nothing without a vehicle', async () => {
  const fund = '/pagesMine/maintenance-fund/index'
  await next({ path: 'getMaintenanceFundRemain', data: { remainAmountTotal: 88.5 } })
  const page = await open(`${fund}?vin=LUR8Y9G04PA000101`, { user: 0 })
  await page.getByText('88.5', { exact: true }).waitFor()
  await page.getByText('支出明细').tap()
  await page.getByText('-268.8').waitFor()
  await next({ path: 'getMaintenanceFundRemain', status: 500 })
  const failed = await open(`${fund}?vin=LUR8Y9G04PA000101`, { user: 0 })
  await failed.getByText('保养返还').first().waitFor()
  // Dashes stand for an unknown amount; a 0 would tell the owner that his money is gone.
  expect(await failed.locator('.balance-amount').textContent()).toContain('--')
  // Counted before the page without a vehicle opens, so the requests of the two pages above are
  // left out.
  const before = (await asked()).length
  const bare = await open(fund, { user: 0 })
  await bare.getByText('暂无记录').waitFor()
  expect((await asked()).slice(before).filter(({ path }) => path.includes('/maintenanceApp/'))).toEqual([])
})

it('the top level shows once it is confirmed; its rights and the records of explore value are a tap away', async () => {
  const page = await open('/pagesMine/my-level/index', { user: 2, storage: guides })
  await page.getByText('Lv4 先锋探享家').waitFor()
  // What comes before `/assets/` depends on where the app is served, so only the rest of each
  // address is compared.
  expect(await page.locator('.level-head img').evaluateAll(all => all.map(picture => (picture as HTMLImageElement).src.split('/assets/')[1]))).toEqual(['topbannerbg/lv4.png', 'levelicon/l4.png'])
  await page.getByText('探享值明细').tap()
  const detail = await tree(page, '/pagesMine/my-level/level-detail')
  // Two pages of 10, loaded without scrolling in the test.
  await expect.poll(() => detail.locator('.record').count()).toBe(20)
  expect((await bodies('/userFlow')).map(({ numb, size }) => [numb, size])).toEqual([[1, 10], [2, 10]])
  await detail.locator('.bar-left .app-icons:visible').last().tap()
  await moment(page)
  await page.getByText(/已享受7项权益/).tap()
  await wanted(page, '/pagesMine/equity-center/index')
})
