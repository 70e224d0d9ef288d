/*
 * Checks the pages of a campsite: its album, the request for a visit, services, following, preview
 * and photo wall, and lastly the tabs of a partner page. Tests that need a particular content
 * replace the record through `shows` before opening the page, and the others use the backend's own
 * campsite. Pictures carry their index at the end of their address, so the order on screen can be
 * read back from `src`. Forms and further pages open in the page tree and are fetched from there
 * with `tree`.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { api, asked, at, moment, next, open, phoneCalls, toast, tree, treeUrl, wanted } from '../app'

const page = (name: string) => `/pagesCommunity/campsite/${name}`
const camp = `${page('index')}?campCode=CAMP001`
/**
 * Drawn inline, so pictures load without any request and have a known size of 75 by 50.
 */
const picture = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="75" height="50"/>'
const manager = { managerId: '7', nickname: '主理人', followed: '10041002' }

/** A campsite that has nothing but this */
const shows = (record: object) => next({ path: '/queryLocalCampDetail', times: 9, data: { campCode: 'C', manager, service: [], charge: [], activityList: [], routeList: [], ...record } })
/**
 * The index after # marks each picture. Tests read just the last character, which works for up to
 * ten files.
 */
const files = (...kinds: number[]) => kinds.map((categoryType, i) => ({ categoryType, fullPath: `${picture}#${i}` }))

/** Draws the pictures to the next one, or back. */
async function swipe(page: Page, way: 1 | -1) {
  const { y, height } = (await page.locator('.album-slides').boundingBox())!
  // Playwright's own touchscreen can tap but not drag, so the touches are sent through the
  // browser's debugging protocol, which ties this to Chromium.
  const finger = await page.context().newCDPSession(page)
  // Step 4 is at x = 187, and each step moves 30 pixels. Forward, the finger goes from 307 to 67,
  // and back from 67 to 307. The test is for `undefined` because step 0 is a real position, while
  // the end of a touch needs an empty list.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', step?: number) => finger.send('Input.dispatchTouchEvent', { type, touchPoints: step === undefined ? [] : [{ x: 187 - way * (step - 4) * 30, y: y + height / 3 }] })
  await touch('touchStart', 0)
  for (let step = 1; step <= 8; step++)
    await touch('touchMove', step)
  await touch('touchEnd')
}

it('pictures stand by what they show, and the tabs follow them', async () => {
  await shows({ fileList: files(97521003, 97521001, 97521003) })
  const page = await open(camp)
  const place = page.locator('.album-place')
  await expect.poll(() => place.textContent()).toBe('1/3')
  expect((await page.locator('.album-tab').allTextContents()).map(text => text.slice(0, 2))).toEqual(['环境', '封面', '相册'])
  // The record lists surroundings, cover, surroundings as 0, 1, 2. The album groups them by kind,
  // so the two surroundings come first and the cover last: 0, 2, 1.
  expect(await page.locator('.album .media-picture img').evaluateAll(pictures => pictures.map(({ src }: any) => src.slice(-1)))).toEqual(['0', '2', '1'])
  await page.getByText('封面').tap()
  await expect.poll(() => place.textContent()).toBe('3/3')
  await moment(page)
  await swipe(page, -1)
  await page.locator('.album-on').getByText('环境').waitFor()
  // One step back from the cover at 3/3 leads to the second picture of the surroundings, and the
  // mark moves with it.
  expect(await place.textContent()).toBe('2/3')
})

it.each([['wifi', true], ['4g', false]] as const)('on %s a film that comes into sight starts by itself: %s', async (network, starts) => {
  // The film comes after a picture, so it is out of sight until the tab is tapped.
  await shows({ fileList: [...files(97521003), { categoryType: 97521002, fullPath: picture, videoFullPath: `${api}/picture/film/camp.mp4` }] })
  // Opened inside the app's web view. The inner address is encoded as a whole, so that its own
  // query stays part of it.
  const page = await open(`/pages/webview/index?url=${encodeURIComponent(treeUrl + camp)}`, { phone: { network } })
  const site = await tree(page, '/pagesCommunity/campsite/index')
  await site.getByText('封面').tap()
  await site.locator('.album-place').getByText('2/2').waitFor()
  // On 4g the poll below would pass at once, as the film starts out paused. The pause gives a film
  // that wrongly starts the time to do so.
  await moment(page)
  const plays = () => site.locator('video').evaluate(film => !(film as any).paused)
  await expect.poll(plays).toBe(starts)
  await site.getByText('关注', { exact: true }).tap()
  await at(page, '/pages/login/login')
  // Holds for both networks: going to the login page must leave no film running behind it.
  await expect.poll(plays).toBe(false)
})

it('a visit is asked for by a user, and a form that failed stays as it was', async () => {
  const guest = await open(camp)
  await guest.getByText('咨询', { exact: true }).tap()
  await at(guest, '/pages/login/login')
  // A guest's visit is not reported as a view. The user further down is counted once, even after
  // coming back from the form.
  expect(await asked('/localCampView')).toEqual([])

  const user = await open(camp, { user: 0 })
  await user.getByText('咨询', { exact: true }).tap()
  await user.getByText('在线预约').tap()
  const form = await tree(user, page('online-consult'))
  const submit = () => form.getByText('提交', { exact: true }).tap()
  const mobile = form.locator('input').nth(1)
  // The number comes from the signed-in user. So does the name, which is never typed but appears
  // in the request.
  expect(await mobile.inputValue()).toBe('13800138000')
  await mobile.fill('12800138000')
  await submit()
  await toast(form, '手机号有误')
  await mobile.fill('13800138000')
  await form.getByText('请选择').tap()
  await form.getByText('确定', { exact: true }).tap()
  await form.locator('.consult-number input').fill('12')
  await form.getByText('租车').tap()
  await moment(user)
  // The wrong number was refused by the form, so nothing has been sent up to here.
  expect(await asked('/localCampConsult')).toEqual([])

  await next({ path: '/localCampConsult', code: 500, message: '营位已满' })
  await submit()
  await form.getByText('预约失败').waitFor()
  await form.getByText('营位已满').waitFor()
  await form.getByText('知道了').tap()
  await moment(user)
  expect(await form.locator('.consult-number input').inputValue()).toBe('12')
  await submit()
  await form.getByText('预约成功').waitFor()
  // Skips the refused request and looks at the second one, which was sent without retyping.
  const [, { body }] = await asked('/localCampConsult')
  // Month and day go out without a leading zero: 2030-3-7 fits and 2030-03-07 does not. The number
  // of people stays text.
  expect(body).toEqual({ campCode: 'CAMP001', name: '山野行者', mobile: '13800138000', participateTime: expect.stringMatching(/^\d{4}-[1-9]\d?-[1-9]\d?$/), participateCount: '12', serviceType: 97541002 })
  await form.getByText('知道了').tap()
  await at(user, page('index'))
  expect(await asked('/localCampView')).toHaveLength(1)
})

it('there is more than the page has room for', async () => {
  const user = await open(camp, { user: 0 })
  await user.getByText('更多服务').waitFor()
  expect(await user.locator('.service').count()).toBe(3)
  // Seven activities are laid out three to a slide, which leaves one for the last.
  expect(await user.locator('.plans-slides uni-swiper-item').evaluateAll(pages => pages.map(page => page.querySelectorAll('.activity-item').length))).toEqual([3, 3, 1])
  await user.getByText('更多服务').tap()
  const services = await tree(user, page('more-services'))
  await expect.poll(() => services.locator('.service').count()).toBe(4)
})

it('a follow that was refused is none', async () => {
  const user = await open(camp, { user: 0 })
  const button = user.locator('.follow-button')
  await next({ path: '/userFocus', code: 500, message: '操作太频繁' })
  await button.tap()
  await toast(user, '操作太频繁')
  // The mark changes before the answer arrives, so a refusal has to turn it back.
  expect(await button.textContent()).toBe('关注')
  await moment(user)
  await button.tap()
  await button.getByText('已关注').waitFor()
  // The mark shows before anything is sent.
  await expect.poll(async () => (await asked('/userFocus')).map(({ query, body }) => [query.focusFlag, body.focusType])).toEqual([['97061001', 97561001], ['97061001', 97561001]])
  // The user id is taken from the request, so the homepage opened below has to belong to the same
  // person who was followed.
  const [{ body: { focusUserId } }] = await asked('/userFocus')
  await user.locator('.camp-body .avatar').first().tap()
  await wanted(user, `/pagesMine/homepage/index?userId=${focusUserId}`)
})

it('in a preview only album and map open', async () => {
  // Fills in everything that could normally lead somewhere. The latitude is text on purpose of the
  // check below, which expects both coordinates as numbers.
  await shows({ wantToGoBtn: '10041001', address: '湖边', latitude: '31.1', longitude: 120.9, fileList: files(97521001), activityList: [{ activityId: 1, activityName: '露营' }], routeList: [{ routeId: '1', routeName: '环湖' }] })
  const user = await open(`${camp}&preview=1`, { user: 0 })
  // Taps each entry in turn with a pause, so that a page opened by mistake would show in the check
  // that the campsite is still there.
  for (const text of ['主理人', '露营', '环湖', '咨询', '湖边']) {
    await user.getByText(text, { exact: true }).tap()
    await moment(user)
  }
  expect(await phoneCalls(user)).toContainEqual(['openPlace', expect.objectContaining({ latitude: 31.1, longitude: 120.9, address: '湖边' })])
  expect([await user.locator('.follow-button').count(), await user.locator('.actions').count(), (await asked('/localCampView')).length]).toEqual([0, 0, 0])
  await at(user, page('index'))
  await user.getByText('相册').tap()
  await wanted(user, page('photo-wall'))
})

it('seven pictures fill the wall, and each opens at its place', async () => {
  const images = Array.from({ length: 7 }, (_, i) => ({ code: 'h', name: '环境', type: 'img', images: `${picture}#${i}` }))
  const wall = await open(`${page('photo-wall')}?data=${encodeURIComponent(JSON.stringify([{ code: 'h', name: '环境', images }]))}`)
  await expect.poll(() => wall.locator('.wall-tile').count()).toBe(6)
  expect(await wall.locator('.wall-count').count()).toBe(0)
  // Seven pictures make six tiles, so tile and picture numbers part ways: the tile with index 3
  // has to open picture 4.
  await wall.locator('.wall-tile').nth(3).tap()
  // All pictures of the viewer are in the document. The one on screen has its left edge between 0
  // and 374, the others lie to the sides.
  const seen = () => wall.locator('#u-a-p img').evaluateAll(pictures => pictures.filter((picture) => {
    const { left } = picture.getBoundingClientRect()
    return left >= 0 && left < 375
  }).map(({ src }: any) => src.slice(-1)))
  await expect.poll(seen).toEqual(['4'])
})

it('the tabs of a partner follow his sections', async () => {
  const page = await open('/pagesCommunity/partner/detail')
  const marked = page.locator('.tab-strip-on')
  await page.locator('.tab-strip-tab').getByText('店铺信息').tap()
  await marked.getByText('店铺信息').waitFor()
  await moment(page)
  // Distance from the top of the bar to the last section, less 52 pixels. It should come to nearly
  // 0, and less than 3 pixels either way is accepted.
  const gap = async () => (await page.locator('.part').last().boundingBox())!.y - (await page.locator('.shop-bar').boundingBox())!.y - 52
  await expect.poll(async () => Math.abs(await gap())).toBeLessThan(3)
  // Scrolls back without touching a tab, so the mark has to follow the position alone.
  await page.locator('.part').first().scrollIntoViewIfNeeded()
  await marked.getByText('门店介绍').waitFor()
})
