/*
 * Walks through the membership levels, the card pack, the claiming of units, a partner's link and
 * the booking of a right, as a user with a phone would. Answers that differ from the usual are
 * queued with `next` before the tap that asks for them, because a request that is already out can
 * no longer be given one. After the taps a test compares what the page shows with the requests
 * that `asked` has recorded, so a claim or a booking that went out twice is noticed even where the
 * page looks right.
 */
import type { Frame, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, moment, next, open, phoneCalls, tree, wanted } from './app'

const storage = { novice_equity: 'true' }
const centre = '/pagesMine/equity-center/index'
const vin = 'LUR8Y9G04PA000101'
const other = 'LUR8C7G04PA000102'
/**
 * `place` is both added and appended: 7 gives productId 14 and userRightsDetailId 1017, and 6
 * gives 13, which the booking below expects in its request. It has to stay a single digit to keep
 * the detail ids at four.
 */
const detail = (place: number, rightsType: number) => `/pagesMine/equity-center/otherEquDetail?vin=${vin}&productId=${7 + place}&userRightsDetailId=101${place}&rightsType=${rightsType}&otherIndex=0&carvin=${vin}`
const button = (page: Page | Frame, name: string) => page.locator('.act', { hasText: name }).locator('.app-button')
/**
 * Keeps the order of the requests, on which `pop` and `slice` below rely.
 */
const queries = async (path: string) => (await asked(path)).map(({ query }) => query)

it('the levels begin with the user\'s own; the next one says what is missing, and the card stays after a visit elsewhere', async () => {
  // The 100 points decide two things below: the bubble at 20% on the user's own card, and the 200
  // points that Lv3 still lacks.
  await next({ path: '/levelByUser', data: { levelCode: 'Lv2', levelName: '进阶探享家', adventurePoint: 100, auditResult: 12781002 }, times: 2 })
  const page = await open(centre, { user: 3, storage })
  // The second condition looks at the code element of the card itself. Text alone would also match
  // a card that merely mentions another level.
  const card = (code: string) => page.locator('.level', { hasText: code }).filter({ has: page.locator('.level-code', { hasText: code }) })
  await card('Lv2').getByText('当前等级').waitFor()
  expect(await card('Lv2').locator('.track-bubble').getAttribute('style')).toContain('left: 20%')
  await card('Lv2').locator('.level-right').first().evaluate(right => right.scrollIntoView())
  // The swiper follows touch events, so the finger is drawn by hand: down at 300, twelve moves
  // from 290 to 70, up at 60. On `touchend` the list of touches is empty, as no finger is left on
  // the glass, and only `changedTouches` still names it.
  await page.locator('.levels-cards').evaluate((swiper) => {
    const touch = (type: string, x: number) => {
      const point = new Touch({ identifier: 1, target: swiper, clientX: x, clientY: 400, pageX: x, pageY: 400 })
      swiper.querySelector('.uni-swiper-wrapper')!.dispatchEvent(new TouchEvent(type, { touches: type === 'touchend' ? [] : [point], changedTouches: [point], bubbles: true, cancelable: true }))
    }
    touch('touchstart', 300)
    for (let x = 290; x > 60; x -= 20)
      touch('touchmove', x)
    touch('touchend', 60)
  })
  const title = card('Lv3').locator('.level-title')
  await expect.poll(() => title.textContent()).toBe('还差200探享值解锁以下权益')
  // A card counts as the one in front when its title begins within 60 pixels of the left edge.
  // Both uses poll, since the swiper needs time to come to rest.
  const shown = () => title.evaluate(element => Math.abs(element.getBoundingClientRect().left) < 60)
  await expect.poll(shown).toBe(true)
  await card('Lv3').getByText('等级徽章').tap()
  const right = await tree(page, '/pagesMine/equity-center/equity-list-detail')
  await right.getByText('Lv3 专属身份标识').waitFor()
  await moment(page)
  await page.goBack()
  await expect.poll(shown).toBe(true)
  await card('Lv3').getByText('生日礼券').tap()
  await page.locator('.pack-tabs .tab-strip-on', { hasText: '商城卡券' }).waitFor()
})

it('the card pack opens on the coupons or on the rights, and follows another vehicle', async () => {
  const coupons = await open(`${centre}?activeNum=1`, { user: 0, storage })
  await coupons.locator('.pack-tabs .tab-strip-on', { hasText: '商城卡券' }).waitFor()
  // With `isQy=1` the same address opens on the rights instead of the coupons.
  const page = await open(`${centre}?activeNum=1&isQy=1`, { user: 0, storage })
  await page.locator('.right', { hasText: '首次保养' }).waitFor()
  await page.locator('.pack-tabs').getByText('流量').tap()
  await page.getByText('2GB/每月').waitFor()
  await page.locator('.pack-change').tap()
  await wanted(page, `/pagesCar/store/change-car?vin=${vin}&type=1`)
  await moment(page)
  // As the page leaves it on which vehicles are chosen
  await page.evaluate(data => localStorage.setItem('pick_car-store-change-car', JSON.stringify({ type: 'object', data })), { VIN: other, modelName: '城市版' })
  await page.getByText('车联网流量').tap()
  await at(page, '/pagesMine/equity-center/otherEquDetail')
  await page.getByText('2GB/每月').last().waitFor()
  // The vehicle put into storage shows only once the pack is in front again. The pack then starts
  // over with the maintenance tab, although the data tab was the last one chosen.
  await page.goBack()
  await page.locator('.pack-name', { hasText: '城市版' }).waitFor()
  await page.locator('.pack-tabs .tab-strip-on', { hasText: '保养' }).waitFor()
  await page.locator('.right', { hasText: '首次保养' }).waitFor()
  // Earlier requests were for the first vehicle, so only the newest one tells whether the change
  // has arrived.
  expect((await queries('/queryRightsByUser')).pop()).toMatchObject({ vin: other, rightsType: '97901001' })
})

it('claims all units once, shows what has been claimed though one was refused, and how to use it', async () => {
  // Refuses one of the three units. The delay keeps that claim open while the second click of the
  // double click arrives.
  await next({ path: '/getCardCode', holding: '1017-2', code: 500, message: '库存不足', delay: 300 })
  const page = await open(detail(7, 97901005), { user: 0, storage })
  await button(page, '领取').dblclick()
  await page.getByText('库存不足').waitFor()
  await expect.poll(() => page.locator('.unit', { hasText: '权益有效期' }).count()).toBe(2)
  // One request for each unit; a second click that counted would make it six.
  expect(await asked('/getCardCode')).toHaveLength(3)
  await moment(page)
  await button(page, '领取').tap()
  await button(page, '使用明细').waitFor()
  // The first three requests belong to the double click. What follows may hold only the refused
  // unit, as the other two are claimed already.
  expect((await queries('/getCardCode')).slice(3).map(({ userRightsProductDetailId }) => userRightsProductDetailId)).toEqual(['1017-2'])
  await page.locator('.unit').first().tap()
  const code = await tree(page, '/pagesMine/equity-center/writeQrcode')
  await code.getByText(/^\d{4} \d{4} \d{4}\s*$/).waitFor()
  await expect.poll(() => code.locator('.scanned-picture img').getAttribute('src')).toMatch(/^data:image\/png;base64,iVBOR/)
})

it('of two rights tapped quickly only the second one\'s units show', async () => {
  const page = await open(detail(7, 97901005), { user: 0, storage })
  await page.locator('.unit').first().waitFor()
  // Holds back the units of the right that is tapped first, so that its answer comes after that of
  // the second.
  await next({ path: '/queryUserRightsDetailList', holding: '1018', delay: 1500 })
  await page.locator('.equity-chips').getByText('山野酒店').tap()
  await page.locator('.equity-chips').getByText('咖啡兑换券').tap()
  await page.locator('.unit', { hasText: '咖啡' }).first().waitFor()
  // Longer than the delay of 1500. Without this wait the check would pass before the late answer
  // had a chance to replace the list.
  await page.waitForTimeout(1600)
  expect(await page.locator('.unit').allTextContents()).toEqual([expect.stringContaining('咖啡'), expect.stringContaining('咖啡')])
})

it('a partner learns who comes; without a browser the link can be pasted', async () => {
  // With this phone the browser fails to open, which makes the page copy the link instead.
  const page = await open(detail(8, 97901005), { user: 0, storage, phone: { broken: 'browser' } })
  await page.locator('.unit').first().tap()
  await page.locator('.app-dialog:visible').getByText('打开浏览器').tap()
  await page.getByText('打开浏览器失败,已复制链接').waitFor()
  const link = (await phoneCalls(page)).find(([name]) => name === 'openAddress')![1] as string
  expect(link).toMatch(/\/partner\/hotel\?from=quro&oneId=[^&]+&verifycode=8\d+$/)
  // Fetched by the test itself, outside the app: the link alone has to tell the partner whom to
  // greet.
  expect(await (await fetch(link)).text()).toContain('山野行者，欢迎您')
})

it('books a right once, for a day and at the shop that was picked', async () => {
  const page = await open(detail(6, 97901004), { user: 0, storage })
  await button(page, '去预约').tap()
  const form = await tree(page, '/pagesMine/equity-center/noMaintenanceOrder')
  await form.getByText('上海Quro城市展厅').waitFor()
  // Sent without a date on purpose. The single request at the end shows that this tap has sent
  // nothing.
  await form.getByText('提交', { exact: true }).tap()
  await form.getByText('请选择预约日期').waitFor()
  await form.getByText('更换服务商').tap()
  const shops = await tree(page, '/pagesMine/equity-center/serviceQuery')
  await shops.getByText('距离排序').tap()
  await shops.locator('.shop', { hasText: '成都Quro城市展厅' }).tap()
  await form.locator('.booking-name', { hasText: '成都Quro城市展厅' }).waitFor()
  await moment(page)
  await form.getByText('预约日期').tap()
  // Confirmed without turning the wheels, which leaves today as the date. The expected `bookTime`
  // is built from today without leading zeros, like 2030-3-5.
  await form.locator('.app-popup:visible').getByText('确定').tap()
  // Keeps the first booking open for both clicks, so that a second one could slip out if the form
  // let it.
  await next({ path: '/saveRightsBookOrder', delay: 800 })
  await form.getByText('提交', { exact: true }).dblclick()
  await form.getByText('提交成功').waitFor()
  await at(page, '/pagesMine/equity-center/otherEquDetail')
  const now = new Date()
  const sent = await asked('/saveRightsBookOrder')
  // The list has one element, so it also proves that there was one booking. `CD001` belongs to the
  // shop that was picked, not to the one that the form proposed.
  expect(sent.map(({ body }) => body)).toEqual([expect.objectContaining({ dealerCode: 'CD001', vin, productId: '13', equName: '精洗一次', modelName: '远行版', bookTime: `${now.getFullYear()}-${now.getMonth() + 1}-${now.getDate()}`, mobile: '13800138000' })])
})
