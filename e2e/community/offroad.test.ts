/*
 * Tests the offroad routes: finding them near the driver, the map with its panel, reading a route,
 * and checking in at its meeting point. The phone is simulated through `quroPhone` in the page; a
 * test gives it a place, a network or a scan result at the start or alters it later with `change`.
 * Places are worked out from the back end's own routes, so distances stay right when those data
 * change. A check-in goes through `checkIn`, after which the message on the screen and the
 * requests to the server are compared.
 */
import type { Frame, Page } from 'playwright-core'
import type { PhoneScript } from '@/platform/browser'
import { expect, it } from 'vitest'
import { checkPointOf, routes } from '../../backend/areas/community/offroad'
import { appUrl, asked, at, drag, follow, moment, next, open, rested, sharedBrowser, tree, treeUrl, wanted } from '../app'

const detail = '/pagesIndex/offroad-route/route-detail'
const list = '/queryRouteByCondition'
/**
 * The stored wish makes the explore page open on its offroad sub-tab. A `storage` passed in the
 * options replaces this one as a whole.
 */
const explore = (options = {}) => open('/pages/index/index', { storage: { pageChange: 'Offroad' }, ...options })
/**
 * Looks in the back end's current routes, so ids and coordinates are not copied here. A misspelt
 * name gives undefined and fails where a field is read.
 */
const route = (name: string) => routes.now.find(({ routeName }) => routeName === name)!

/** So many kilometres north of a route's meeting point */
function northOf(name: string, kilometres: number) {
  // One degree of latitude is about 111.195 km, so 0.6 km adds roughly 0.0054 degrees. The
  // longitude stays as it is, which makes the distance the same at any latitude.
  return { longitude: Number(route(name).assembleCheckLongitude), latitude: Number(route(name).assembleCheckLatitude) + kilometres / 111.195 }
}
/**
 * Merges the fields into the simulated phone, so a new position leaves the network and the scan
 * result untouched.
 */
const change = (page: Page, script: Partial<PhoneScript>) => page.evaluate(changes => Object.assign((window as any).quroPhone, changes), script)

async function checkIn(content: Page | Frame, way: string) {
  await content.getByText('打卡', { exact: true }).tap()
  await content.getByText(way).tap()
}

it('routes are asked for where the driver is, page by page, and found by a word', async () => {
  // Pages of 10, 10 and 5 rows make up the total of 25; the ids 100, 200 and 300 onwards tell
  // which page a row came from.
  for (const numb of [1, 2, 3])
    await next({ path: list, holding: `"numb":${numb},`, data: { rows: Array.from({ length: numb < 3 ? 10 : 5 }, (_, i) => ({ id: numb * 100 + i, routeName: `线路 ${numb * 100 + i}` })), total: 25 } })
  const page = await explore({ phone: { position: 'refused' } })
  await page.getByText('线路 100').waitFor()
  await rested(page)
  const end = page.getByText('没有更多了')
  for (let tries = 0; tries < 20 && !await end.isVisible(); tries++) {
    await page.locator('.line-road').last().scrollIntoViewIfNeeded()
    await page.waitForTimeout(200)
  }
  expect(await page.locator('.line-road').count()).toBe(25)
  expect((await asked('/queryTopFiveRoute')).map(({ query }) => [query.latitude, query.longitude])).toEqual([['39.5', '116.25']])
  // Typed one character at a time, yet the comparison below allows a single request with the whole
  // word, so the search has to wait for a pause in the typing.
  await page.locator('.offroad-handle input').pressSequentially('沙漠里', { delay: 100 })
  await page.getByText('没有更多了').waitFor({ state: 'detached' })
  await page.getByText('塔克拉玛干').or(page.getByText('没有找到相关内容')).first().waitFor()
  // The word starts again at page 1. With the position refused, the fixed place 39.5, 116.25 is
  // sent in all four requests.
  expect((await asked(list)).map(({ body }) => [body.numb, body.param])).toEqual([...[1, 2, 3].map(numb => [numb, '']), [1, '沙漠里']]
    .map(([numb, condition]) => [numb, { condition, latitude: 39.5, longitude: 116.25 }]))
})

it('after a start without network a refresh finds place and markers too', async () => {
  const page = await explore({ phone: { network: 'none', position: northOf('龙泉山机耕道', 1) } })
  await page.getByText('网络异常，请刷新后再试').waitFor()
  // Without network nothing may be asked for, even though the phone could already tell its
  // position.
  expect([...await asked(list), ...await asked('/queryTopFiveRoute')]).toEqual([])
  await change(page, { network: '4g' })
  await page.getByText('刷新', { exact: true }).tap()
  await page.locator('.line-road', { hasText: '龙泉山机耕道' }).waitFor()
  await expect.poll(() => page.locator('.route-map-marker').count()).toBe(5)
})

it('a driver whose place was not found is looked for again by a pull', async () => {
  const page = await explore({ phone: { position: 'refused' } })
  await page.getByText('灵山古道').waitFor()
  await change(page, { position: northOf('龙泉山机耕道', 1) })
  // The map lies above the list, so the pull has to begin inside the list itself, 20 px below its
  // top edge.
  const { y } = (await page.locator('.offroad-list').boundingBox())!
  await moment(page)
  await drag(page, y + 20, y + 200)
  // Rows are sorted by distance, so the route 1 km away must move to the top once the position is
  // known.
  await page.locator('.line-road').first().filter({ hasText: '龙泉山机耕道' }).waitFor()
  expect(await asked('/queryTopFiveRoute')).toHaveLength(2)
})

it('the panel is drawn over the map and off it, and a menu hides the map while it is open', async () => {
  const page = await explore()
  const markers = page.locator('.route-map-marker')
  await markers.first().waitFor()
  const height = async () => (await page.locator('.route-map').boundingBox())?.height
  const draw = async (way: number) => {
    // The grip moves with the panel, so its place is measured anew before each drag.
    const { y } = (await page.locator('.offroad-grip').boundingBox())!
    await drag(page, y, y + way)
  }
  // A drag of 15 px is too short and leaves the map at 228. One of 25 px moves the panel by one
  // step: upwards the map goes, downwards it comes back at 228, and once more downwards it grows
  // beyond 400.
  await draw(15)
  expect(await height()).toBe(228)
  await draw(-25)
  await page.locator('.route-map').waitFor({ state: 'detached' })
  await draw(25)
  await expect.poll(height).toBe(228)
  await draw(25)
  await expect.poll(height).toBeGreaterThan(400)
  await page.locator('.header-plus').tap()
  await expect.poll(() => markers.count()).toBe(0)
  await page.locator('.header-mask').tap({ position: { x: 20, y: 600 } })
  await expect.poll(() => markers.count()).toBe(5)
})

it('whoever has refused his place reads a route without being asked for it again', async () => {
  const page = await follow(`${detail}?id=${route('腾格里五湖').id}`, { user: 5, phone: { position: 'refused' } })
  const content = await tree(page, detail)
  await content.getByText('距集合打卡点').waitFor()
  await checkIn(content, '定位打卡')
  // Any of the three outcomes will do here; what counts is that the check-in finishes without the
  // question about the phone's settings.
  await content.getByText(/^(抱歉您当前不在|恭喜|哎呀)/).waitFor()
  expect(await page.getByText('是否前往设置').count()).toBe(0)
})

it('a driver who comes nearer can check in, once a day', async () => {
  const name = '安吉石浪与溪谷'
  const page = await explore({ user: 5, phone: { position: northOf(name, 0.6) } })
  await page.getByText(name).tap()
  const content = await tree(page, detail)
  // The page shows the distance from 0.6 km away, which is outside the 500 m limit, so the
  // check-in is refused before a request is sent.
  await content.getByText('600.0m').waitFor()
  await checkIn(content, '定位打卡')
  await content.getByText('抱歉您当前不在打卡地点范围内！请前往打卡点（500m 内可打卡）').waitFor()
  expect(await asked('/userCheck')).toEqual([])
  // `match` gives an array with one entry, which `Number` turns into the count itself.
  const before = Number((await content.getByText(/已打卡\d+次/).textContent())!.match(/\d+/))
  await content.getByText('取消', { exact: true }).tap()
  await change(page, { position: northOf(name, 0.4) })
  await moment(page)
  // Now 0.4 km away, the check-in reaches the server but fails there. It must not use up the day's
  // one check-in, and the count later rises by one, not two.
  await next({ path: 'userCheck', status: 504 })
  await checkIn(content, '定位打卡')
  await content.getByText('哎呀！打卡出状况啦').waitFor()
  await content.getByText('取消', { exact: true }).tap()
  await moment(page)
  await checkIn(content, '定位打卡')
  await content.getByText('恭喜打卡成功，快去分享吧').waitFor()
  await content.getByText(`已打卡${before + 1}次`).waitFor()
  await content.getByText('取消', { exact: true }).tap()
  await moment(page)
  await checkIn(content, '定位打卡')
  await content.getByText('一天之内只能打卡一次').waitFor()
  expect((await asked('/saveUserActiveFlow')).filter(({ body }) => body.ruleNo === 'HYZ007')).toHaveLength(1)
  // The driver has moved to the north alone, so the longitude is the same in all three requests.
  expect((await asked('/queryRouteDetail')).map(({ query }) => query.longitude)).toEqual(['119.6381', '119.6381', '119.6381'])
})

it('whoever has earned a medal is told where to fetch it', async () => {
  // Zero kilometres puts the driver on the meeting point itself, so distance cannot get in the way
  // of the medal.
  const page = await open(`${detail}?id=${route('腾格里五湖').id}`, { user: 5, phone: { position: northOf('腾格里五湖', 0) } })
  await checkIn(page, '定位打卡')
  await page.getByText('去领取').tap()
  await wanted(page, `/pagesMine/medal/medal-location?id=${route('腾格里五湖').medalId}&dealerCodeList=SH001,HZ001&CD001`)
})

it('a code checks in on its own route and on the spot alone', async () => {
  const [here, other] = ['佘山林道环线', '崇明东滩芦苇荡']
  const page = await open(`${detail}?id=${route(here).id}`, { user: 5 })
  const scan = async (code: unknown, position: PhoneScript['position'], text: string) => {
    // Scan result and position are set together before the check-in, as the outcome depends on
    // both.
    await change(page, { scan: JSON.stringify(code), position })
    await checkIn(page, '扫码打卡')
    await page.getByText(text).waitFor()
    await moment(page)
  }
  await scan(null, northOf(here, 0), '扫码失败')
  await scan({ userId: '5' }, northOf(here, 0), '扫码失败')
  // The distance is measured to the point in the code, not to the route on the screen: standing at
  // the meeting point of `here` is out of range for the code of `other`.
  await scan(checkPointOf(route(other)), northOf(here, 0), '不在打卡范围内')
  // Next to the other route's point the distance passes, and the comparison with the open route
  // refuses the code. The distance is therefore checked first.
  await scan(checkPointOf(route(other)), northOf(other, 0.1), '二维码与线路不一致，打卡失败！')
  expect(await asked('/userCheck')).toEqual([])
  await page.getByText('取消', { exact: true }).tap()
  await moment(page)
  await scan(checkPointOf(route(here)), northOf(here, 0.1), '恭喜打卡成功')
  // A check-in by code does not report HYZ007, unlike the one by position in the test above.
  expect((await asked('/saveUserActiveFlow')).filter(({ body }) => body.ruleNo === 'HYZ007')).toEqual([])
})

it('a visitor reads a route, and is asked to log in for more', async () => {
  for (const button of ['打卡', '评论']) {
    const page = await open(`${detail}?id=${route('佘山林道环线').id}`)
    await page.getByText(button, { exact: true }).tap()
    await at(page, '/pages/login/login')
  }
  // A context of its own, opened as a shared link would be. Touch has to be switched on, because
  // `tap` throws without it.
  const shared = await (await sharedBrowser().newContext({ hasTouch: true })).newPage()
  await shared.goto(`${treeUrl}${detail}?id=${route('莫干山竹海碎石路').id}&from=share`)
  await shared.getByText('打卡', { exact: true }).tap()
  await shared.getByText('是否跳转 Quro APP 继续探享？').waitFor()
  await shared.context().close()
  // The latest detail request is the one from the shared page, so `pop` picks it out from those of
  // the two visits before.
  expect((await asked('/queryRouteDetail')).pop()!.query).toMatchObject({ longitude: '', latitude: '' })
})

it('a route counts as read after ten seconds, and not for whoever leaves sooner', async () => {
  const page = await open('/pages/gallery/index', { user: 5 })
  // The clock has to be replaced before a route page loads, so that its timer runs on the
  // simulated time.
  await page.clock.install()
  for (const [name, seconds] of [['佘山林道环线', 8], ['崇明东滩芦苇荡', 11]] as const) {
    await page.goto(`${appUrl}${detail}?id=${route(name).id}`)
    await page.getByText(name).waitFor()
    await page.clock.runFor(seconds * 1000)
    await page.locator('.bar-left .bar-icon').tap()
    // Eight seconds of reading and five more after leaving make 13, so a timer that ran on would
    // count the first route too. The single report must come from the second, read for 11 seconds.
    await page.clock.runFor(5000)
  }
  await expect.poll(async () => (await asked('/saveUserActiveFlow')).map(({ body }) => body.ruleNo)).toEqual(['HYZ015'])
})

it('the trail of somebody else, and the number to call for help', async () => {
  const page = await open('/pagesIndex/offroad-route/conquered-trails?userId=42', { user: 0 })
  await page.getByText('暂无数据').waitFor()
  // The user comes from the address and not from the login, so user 0 sees the trail of user 42.
  expect((await asked('/queryMyRouteByUserId')).map(({ body }) => body)).toEqual([{ numb: 1, size: 20, param: { userId: '42' } }])
  await page.goto(page.url().replace(/conquered.*/, 'check-in-error'))
  await page.locator('.text-page-number').tap()
  // Each recorded call begins with its name, and the names alone are compared.
  await expect.poll(() => page.evaluate(() => (window as any).quroPhone.calls.map(([name]: string[]) => name))).toContain('call')
})
