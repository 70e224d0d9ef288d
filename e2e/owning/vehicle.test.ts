/*
 * Drives the tab with its two views, the series for everybody and the vehicle for its owner, and
 * the pages on which vehicles are bound, let go and chosen. Stored flags decide in which view a
 * test begins. Many tests hold an answer back, change the choice meanwhile and release it, to
 * prove that a late answer does not undo what the user did last. Others let requests fail and
 * check that the page keeps what it had. The last test opens no page and reads the built scripts
 * from disk.
 */
import type { Page } from 'playwright-core'
import { Buffer } from 'node:buffer'
import { readdir, readFile } from 'node:fs/promises'
import { join } from 'node:path'
import process from 'node:process'
import { expect, it } from 'vitest'
import { appUrl, asked, at, dialog, drag, held, moment, next, open, phoneCalls, rested, stored, tree, wanted } from '../app'

const tab = '/pages/quro/index'
const guided = { novice_quro: 'true' }
/**
 * With isMyCarFlag stored the tab opens on the owner's view; with guided alone it opens on the
 * series.
 */
const driving = { ...guided, isMyCarFlag: true }
const confirm = '/pagesCar/bind/confirm'

/**
 * The content scrolls inside nested elements of the scroll view, so scrolling the window would
 * move nothing.
 */
const scroller = '.container-scroll .uni-scroll-view .uni-scroll-view'
/**
 * evaluate passes a single argument into the page, so selector and offset travel as one array and
 * are cast apart there. A missing scroller fails the test.
 */
const scroll = (page: Page, top: number) => page.evaluate(([area, to]) => document.querySelector(area as string)!.scrollTo(0, to as number), [scroller, top])
/**
 * Has to be registered before the tap that opens the chooser, and then answers every later one on
 * that page as well.
 */
const givePhoto = (page: Page) => page.on('filechooser', chooser => chooser.setFiles({ name: 'photo.png', mimeType: 'image/png', buffer: Buffer.from('photo') }))

it('the owner\'s view survives a restart, and ends with the session', async () => {
  const page = await open(tab, { user: 0, storage: guided })
  await page.getByText('用车').tap()
  await page.getByText('川A7Q3K9').waitFor()
  // Nothing is tapped after the reload: the owner's view has to come back by itself.
  await page.reload()
  await page.getByText('川A7Q3K9').waitFor()
  // Confirming in the wheel may reach either of these requests, and both now say that the session
  // is over.
  await next({ path: 'switchVehicles', code: 403 })
  await next({ path: 'getDetailByVin', code: 403 })
  await page.locator('.vehicle-plate').tap()
  await page.getByText('确认').tap()
  await page.getByText('登录状态已失效').waitFor()
  // Without a session the tab falls back to the series, where a test drive is offered.
  await page.getByText('预约试驾').first().waitFor()
})

it('the series are asked for again after a session has ended over them', async () => {
  await next({ path: 'getSeries', code: 403 })
  const page = await open(tab, { user: 0, storage: guided })
  await page.getByText('登录状态已失效').waitFor()
  await at(page, '/pages/index/index')
  // Pages that stay open keep their own tab bar, so only the visible one is tapped.
  await page.locator('.uni-tabbar:visible').getByText('Quro').tap()
  await page.getByText('预约试驾').first().waitFor()
})

it('another page can ask for the owner\'s view, this once', async () => {
  const page = await open(tab, { user: 0, storage: { ...guided, pageChange: 'quro' } })
  await page.getByText('川A7Q3K9').waitFor()
  // The wish is removed once it has been read. That is why the reload below shows the series
  // again.
  expect(await stored(page, 'pageChange')).toBeNull()
  await page.reload()
  await page.getByText('预约试驾').first().waitFor()
})

it('the first film fills the screen without a sound, and nothing moves when pictures arrive', async () => {
  // The delay makes the pictures arrive after the page has been laid out, when a missing reserve
  // of space would show as a shift.
  await next({ path: 'getSeriesDeatail', delay: 300, times: 5 })
  const page = await open(tab, { storage: { ...guided, currentLocation: { longitude: 121.47, latitude: 31.23 } } })
  await page.evaluate(() => {
    const seen = window as unknown as { shift: number }
    seen.shift = 0
    // buffered also delivers the shifts from before the observer existed. The cast is needed
    // because the general entry type knows no value.
    new PerformanceObserver(list => list.getEntries().forEach(entry => seen.shift += (entry as unknown as { value: number }).value)).observe({ type: 'layout-shift', buffered: true })
  })
  const film = page.locator('video').first()
  await film.waitFor()
  const box = (await film.boundingBox())!
  // The film starts in the top left corner, is as wide as the screen and ends where the tab bar
  // begins. The height is rounded because layouts can yield fractions.
  expect([box.x, box.y, box.width, Math.round(box.height)]).toEqual([0, 0, 375, await page.evaluate(() => document.querySelector('.uni-tabbar')!.getBoundingClientRect().top)])
  expect(await film.evaluate((video: HTMLVideoElement) => [video.muted, video.loop, video.controls])).toEqual([true, true, false])

  // The bar is missing at the top and comes only after a little scrolling.
  expect(await page.locator('.offers-bar').count()).toBe(0)
  await scroll(page, 60)
  await page.locator('.offers-bar').waitFor()
  // Goes down in steps with a pause at each, so that whatever loads on the way has the chance to
  // move the page.
  for (const top of [900, 1800, 2700, 3400, 4200]) {
    await scroll(page, top)
    await page.waitForTimeout(300)
  }
  await page.getByText('近期活动').waitFor()
  // This is the sum over the whole visit, not the largest single shift.
  expect(await page.evaluate(() => (window as unknown as { shift: number }).shift)).toBeLessThan(0.01)
})

it('a pull reads the pictures anew and lasts until they have come, and whoever lacks them can ask again', async () => {
  // Five failures cover the requests for pictures of the first load, so that the notice with its
  // button shows.
  await next({ path: 'getSeriesDeatail', code: 500, message: '图片维护中', times: 5 })
  const page = await open(tab, { storage: guided })
  await page.getByText('图片维护中').waitFor()
  await page.getByText('刷新一下').tap()
  await page.locator('.media-film').first().waitFor()
  const before = (await asked('getSeriesDeatail')).length
  // Holds back a request for pictures, so the pull cannot finish before the release.
  const pictures = held({ path: 'getSeriesDeatail' })
  // The tap may have scrolled it.
  await scroll(page, 0)
  await drag(page, 200, 400)
  await page.getByText('刷新中').waitFor()
  await page.waitForTimeout(1000)
  // A second later the refresh still runs, and the old film stays on the page meanwhile.
  expect([await page.getByText('刷新中').count(), await page.locator('.media-film').count()]).toEqual([1, 1])
  await pictures.release()
  await page.getByText('刷新成功').waitFor()
  // More than one further request, so the pull has read the pictures of several series again and
  // not just one.
  expect((await asked('getSeriesDeatail')).length).toBeGreaterThan(before + 1)

  await next({ path: 'getSeries', code: 500, message: '车系维护中' })
  // The old success has to be gone first. Otherwise the check at the end could find it and blame
  // the failed pull.
  await page.getByText('刷新成功').waitFor({ state: 'detached' })
  await drag(page, 200, 400)
  await page.getByText('车系维护中').waitFor()
  expect(await page.getByText('刷新成功').count()).toBe(0)
})

it('a series that is chosen while others are on their way stays', async () => {
  // Held before the page opens, so the very first request for the series stays open.
  const first = held({ path: 'getSeries' })
  const page = await open(tab, { user: 0, storage: guided })
  const chosen = () => page.locator('.tab-strip-on').textContent()
  // Leaving the tab and coming back brings the series in spite of the open request, so that one
  // can be chosen before the first answer arrives.
  await page.locator('.uni-tabbar').getByText('我的').tap()
  await at(page, '/pages/mine/index')
  await moment(page)
  await page.locator('.uni-tabbar:visible').getByText('Quro').tap()
  await page.getByText('原野 P8').tap()
  await first.release(page)
  // The late answer may refresh the list but not move the choice back.
  expect(await chosen()).toContain('原野 P8')

  // The same again with a pull: the choice is made while the refresh runs and has to outlast it.
  const pulled = held({ path: 'getSeries' })
  await drag(page, 200, 400)
  await page.getByText('刷新中').waitFor()
  await page.getByText('小径 M3').tap()
  await pulled.release()
  await page.getByText('刷新成功').waitFor()
  expect(await chosen()).toContain('小径 M3')
})

it('the owner sees his vehicle without the list of all, and no tab bar beside the choice', async () => {
  // The list of vehicles fails twice, for the tab and for the page of vehicles. The plate must
  // show without it, and the button on the second page then fetches it.
  await next({ path: 'queryBindingVehicle', code: 500, message: '', times: 2 })
  const page = await open(tab, { user: 0, storage: driving })
  await page.getByText('川A7Q3K9').waitFor()
  await page.locator('.uni-tabbar').getByText('我的').tap()
  await page.getByText('我的爱车').tap()
  await page.getByText('刷新一下').tap()
  await page.locator('.owned').first().waitFor()
  await page.goBack()
  await page.locator('.uni-tabbar:visible').getByText('Quro').tap()
  await page.locator('.vehicle-plate .app-icons').waitFor()
  await moment(page)
  await page.locator('.vehicle-plate').tap()
  await page.getByText('选择车辆').waitFor()
  // The bar goes while the wheel is open and returns when the choice is cancelled.
  await expect.poll(() => page.locator('.uni-tabbar:visible').count()).toBe(0)
  await page.getByText('取消').tap()
  await page.locator('.uni-tabbar:visible').waitFor()
  // It comes back also when the session ends meanwhile, and the view with it.
  await moment(page)
  // This end of the session is held until the wheel has been opened a second time.
  const end = held({ path: 'getDetailByVin', code: 403 })
  await page.locator('.vehicle-plate').tap()
  await page.getByText('确认').tap()
  await moment(page)
  await page.locator('.vehicle-plate').tap()
  await expect.poll(() => page.locator('.uni-tabbar:visible').count()).toBe(0)
  await end.release()
  await page.getByText('登录状态已失效').waitFor()
  // The owner's view disappears together with the open wheel, so nothing in that wheel could bring
  // the tab bar back any more.
  await page.locator('.uni-tabbar:visible').waitFor()
})

it('the film plays again when the user comes back to the tab', async () => {
  const page = await open(tab, { storage: guided })
  // A film counts as playing when it is not paused and has advanced. After the return its time may
  // already be above zero, and then it is the pause that tells.
  const moving = () => page.waitForFunction(() => [...document.querySelectorAll('video')].some(video => !video.paused && video.currentTime > 0))
  await moving()
  await page.locator('.uni-tabbar').getByText('商城').tap()
  await at(page, '/pages/mall/index')
  await page.locator('.uni-tabbar').getByText('Quro').tap()
  await moving()
})

it('a series is chosen from all of them and leads to its test drive and to the configurator', async () => {
  const page = await open(tab, { user: 0, storage: guided })
  await page.locator('.series-bar-all').tap()
  // The list of all writes the name without a space, the strip of tabs with one.
  await page.getByText('原野P8').tap()
  await page.getByText('确定').tap()
  await page.locator('.tab-strip-on', { hasText: '原野 P8' }).waitFor()
  await page.getByText('预约试驾').first().tap()
  // The test drive names the series by P8, the configurator by 103 with P8 beside it.
  await wanted(page, '/pagesCar/make-drive/index?seriesId=P8&seriesName=原野P8&from=quro')
  await page.goBack()
  await moment(page)
  await page.getByText('个性定制').first().tap()
  await wanted(page, '/pagesCar/config/config?seriesId=103&serCode=P8')
})

it('the vehicle that was picked last goes into the rescue call, however late others answer', async () => {
  const page = await open(tab, { user: 4, storage: driving })
  // Picks relative to the present row: the tap lands 50 pixels lower for each step, so pick(1)
  // takes the next row and pick(0) would take the middle one again.
  const pick = async (down: number) => {
    await page.locator('.vehicle-plate').tap()
    await moment(page)
    const wheel = (await page.locator('.wheel').boundingBox())!
    await page.touchscreen.tap(wheel.x + 150, wheel.y + wheel.height / 2 + 50 * down)
    await page.getByText('确认').tap()
  }
  // The details of the first vehicle picked are held until the second has been picked.
  const late = held({ path: 'getDetailByVin/LUR8P8G04PA000106' })
  await pick(1)
  // The plate changes although the details are still missing, so the next pick starts from this
  // vehicle.
  await page.getByText('新A1X930').first().waitFor()
  await pick(1)
  await page.getByText('新A3K552').first().waitFor()
  // The answer for the earlier vehicle comes last; the rescue call below must still carry the vin
  // and plate of the later one.
  await late.release(page)
  await page.locator('.services').getByText('一键救援').tap()
  await page.locator('.actions').getByText('一键救援').tap()
  await wanted(page, '/pagesCar/one-rescue/one-rescue?vin=LUR8C7G04PA000107&licenseNo=新A3K552')
})

it('a vehicle that is let go on another page leaves the owner\'s view too', async () => {
  const page = await open(tab, { user: 0, storage: driving })
  await page.locator('.vehicle-plate').tap()
  await moment(page)
  const wheel = (await page.locator('.wheel').boundingBox())!
  // One row below the middle, which chooses the owner's second vehicle.
  await page.touchscreen.tap(wheel.x + 150, wheel.y + wheel.height / 2 + 50)
  await page.getByText('确认').tap()
  const plate = page.locator('.vehicle-plate')
  // Makes sure that the vehicle about to be let go is the one shown; otherwise the end of the test
  // would prove nothing.
  await expect.poll(() => plate.textContent()).toContain('川A2B618')
  await page.locator('.uni-tabbar').getByText('我的').tap()
  await page.getByText('我的爱车').tap()
  await page.getByText('管理').tap()
  await page.locator('.owned', { hasText: '川行 C7' }).getByText('解绑').tap()
  await page.getByText('解绑成功').waitFor()
  await page.locator('.owned', { hasText: '川行 C7' }).waitFor({ state: 'detached' })
  await page.goBack()
  await page.locator('.uni-tabbar:visible').getByText('Quro').tap()
  // The tab was left showing 川A2B618 and has to change to the remaining vehicle on return.
  await expect.poll(() => plate.textContent()).toContain('川A7Q3K9')
})

it('a vehicle of somebody else is bound with his code, and stands in the owner\'s view at once', async () => {
  const vin = 'LUR8M3G04PA000109'
  const page = await open(tab, { user: 2, storage: driving })
  givePhoto(page)
  await page.getByText('添加一辆新车').tap()
  await page.getByText('车架号认证').tap()
  await next({ path: 'VINIdentify', data: vin })
  await page.locator('.vin-field').tap()
  await page.getByText(vin).waitFor()
  // The picture is uploaded first, and the recognition then receives its file path.
  expect((await asked('/VINIdentify'))[0].body.url).toMatch(/^files\/\d+/)
  // With this answer the owner has to prove his mobile number. The message is kept until the end
  // and comes back as a question before the binding.
  await next({ path: `/VIN/${vin}`, data: { flag: '1', certifyType: 1, certifyTypeMessage: '请确认已获车主授权' } })
  await page.getByText('提交').tap()
  await at(page, '/pages/quro/verify-mobile')

  await page.locator('.owner input').first().fill('13800138001')
  await page.getByText('获取验证码').tap()
  // A countdown between 59 and 50 shows that the code has just been asked for.
  await page.getByText(/^5\ds$/).waitFor()
  await page.locator('.owner input').last().fill('1234')
  // factoryCode has no field that the test fills in. Its value kept is a marker that must pass
  // unchanged into the binding.
  await next({ path: 'checkVinPhoneSmsCode', data: { vin, ownerName: '林晓', engineNo: 'E2024', dealerRegion: '310000', dealerCity: '3101', store: 'SH001', dealerShortName: '上海Quro城市展厅', factoryCode: 'kept' } })
  await page.getByText('下一步').tap()
  await at(page, confirm)

  await page.getByText('确定').tap()
  await page.getByText('请输入车牌号').waitFor()
  await page.locator('.plate-head').tap()
  await page.locator('.app-popup:visible').getByText('确定').tap()
  // Too short for a plate: the form may send nothing, which the empty list below confirms.
  await page.locator('.plate-input input').fill('b123')
  await page.locator('.foot-row .app-button').tap()
  await moment(page)
  expect(await asked('/binding')).toHaveLength(0)
  // Typed in small letters, sent in capitals: together with the chosen head 京A it becomes
  // 京AB12345.
  await page.locator('.plate-input input').fill('b12345')
  const year = new Date().getFullYear() - 1
  // Both rows open a wheel. The pauses let one sheet go before the next is used.
  for (const [row, choice] of [['行驶证注册日期', `${year}年`], ['服务顾问', '赵敏']]) {
    await page.locator('.form-row', { hasText: row }).tap()
    await moment(page)
    await page.locator('.wheel-row:visible', { hasText: choice }).tap()
    await page.locator('.app-popup:visible').getByText('确定').tap()
    await moment(page)
  }
  // This request fails before the binding, and the binding has to go through regardless.
  await next({ path: 'detailEncrypt', code: 500, message: '忙' })
  await page.locator('.foot-row .app-button').tap()
  await page.getByText('请确认已获车主授权').waitFor()
  await dialog(page).getByText('确定').tap()

  await at(page, tab)
  await page.getByText('京AB12345').first().waitFor()
  const sent = await asked('/vehicleBinding/binding')
  // Neither the plate that was too short nor the question has led to a further request.
  expect(sent).toHaveLength(1)
  expect(sent[0].body).toMatchObject({ vin, licenseNo: '京AB12345', factoryCode: 'kept', store: 'SH001', serviceId: 'SH001-B', drivingLicenseRegistrationDate: expect.stringMatching(`^${year}-`) })
  // Everything stored on the way under a key beginning with bind must be gone once the vehicle is
  // bound.
  expect(Object.keys(await page.evaluate(() => ({ ...localStorage }))).filter(key => key.startsWith('bind'))).toEqual([])
})

it('a licence is read and checked, and a full garage takes no more', async () => {
  const page = await open('/pages/quro/license-verify', { user: 2 })
  givePhoto(page)
  await page.locator('.licence-box').tap()
  await page.getByText('LUR8Y9G04PA000110').waitFor()
  // What was read before stays.
  for (const fault of [{ code: 5001, message: '' }, { data: { licenseNo: '浙A8Y777', vin: null } }]) {
    // Once the recognition fails, once it reads a plate but no vin. Both count as not recognised,
    // and the vin read before has to survive them.
    await next({ path: 'VINIdcard', ...fault })
    await moment(page)
    await page.locator('.licence-box').tap()
    await page.getByText('行驶证识别失败').waitFor()
  }
  // A full garage is told with a single button. Nothing is left to decide, so 取消 must be missing.
  await next({ path: '/NEWVIN/', data: { maxBindFlag: 1, maxBindMessage: '最多绑定3台车辆' } })
  await page.getByText('提交').tap()
  await page.getByText('最多绑定3台车辆').waitFor()
  expect(await dialog(page).getByText('取消').count()).toBe(0)
  await page.getByText('我知道了').tap()
  await moment(page)
  // What the check does not know takes nothing from what the licence says.
  await next({ path: '/NEWVIN/', data: { licenseNo: '浙A8Y777', vin: null, useCharacter: null } })
  await page.getByText('提交').tap()
  await at(page, confirm)
  // The record travels to the form in the address, as encoded JSON.
  const record = JSON.parse(decodeURIComponent(new URL(page.url()).searchParams.get('dataInfo')!))
  // vin and useCharacter are null in the answer of the check and yet stand in the record: a null
  // must not overwrite what the licence gave.
  expect(record).toMatchObject({ vin: 'LUR8Y9G04PA000110', identifiedVin: 'LUR8Y9G04PA000110', useCharacter: '非营运', licenseNo: '浙A8Y777' })
})

it('whoever comes to the form without a proof passes the same checks', async () => {
  // The form is opened directly, with nothing but a vin. For this vehicle the checks lead to the
  // mobile number; the one in the next test may stay on the form.
  const page = await open(`${confirm}?vin=LUR8M3G04PA000109`, { user: 2 })
  await at(page, '/pages/quro/verify-mobile')
})

it('a store and its adviser go with the city that they were chosen in', async () => {
  const page = await open(`${confirm}?vin=LUR8Y9G04PA000110`, { user: 2 })
  await page.getByText('浙江省杭州市').tap()
  await page.getByText('四川省').tap()
  await page.getByText('成都市').tap()
  await page.getByText('四川省成都市').waitFor()
  await page.locator('.foot-row .app-button').tap()
  // The store of the former city is dropped with the city, so the form asks for one although it
  // had one before.
  await page.getByText('请选择门店').first().waitFor()
  expect(await asked('/vehicleBinding/binding')).toHaveLength(0)
  await page.locator('.form-row', { hasText: '门店' }).tap()
  await page.getByText('成都Quro城市展厅').tap()
  await page.locator('.sheet-wide:visible').tap()
  await page.locator('.form-row', { hasText: '成都Quro城市展厅' }).waitFor()
  // Nobody hears of the binding, but the vehicles tell.
  await next({ path: 'vehicleBinding/binding', lost: true })
  await page.locator('.foot-row .app-button').tap()
  await at(page, tab)
  // Nobody who has just bound his first vehicle wants to be shown others.
  await page.getByText('浙A8Y777').waitFor()
  // The server did receive the binding although its answer was lost. The store must be one of the
  // new city, whose codes begin with CD.
  const [{ body }] = await asked('/vehicleBinding/binding')
  expect(body).toMatchObject({ dealerCity: '5101', store: expect.stringMatching(/^CD/) })
  // No adviser was chosen for the new store, and the former one must not go along.
  expect(body.serviceId).toBeUndefined()
})

it('a vehicle is let go at once, a connected one after its PIN, and another becomes the default', async () => {
  const page = await open('/pages/quro/my-bind-car', { user: 0, phone: { pin: '1357' } })
  const card = (name: string) => page.locator('.owned', { hasText: name })
  await card('岳山 Y9').getByText('默认车辆').waitFor()
  await page.getByText('管理').tap()
  await card('川行 C7').locator('.owned-choose').tap()
  await moment(page)
  // The answer is lost, yet the page has to report success, because the vehicles themselves show
  // the new default.
  await next({ path: 'switchVehicles', lost: true })
  await page.getByText('完成').tap()
  await page.getByText('保存成功').waitFor()
  expect((await asked('LUR8C7G04PA000102'))[0].path).toContain('/switchVehicles/')

  await moment(page)
  await page.getByText('管理').tap()
  // This vehicle is the connected one: the phone is asked for its PIN, and the page reports an
  // application instead of a finished release.
  await card('岳山 Y9').getByText('解绑').tap()
  await moment(page)
  await card('川行 C7').getByText('解绑').tap()
  await page.getByText('已发起解绑申请').waitFor()
  // What is tapped so soon after it was not meant.
  await page.waitForTimeout(5000)
  await next({ path: 'unbinding', lost: true })
  await card('川行 C7').getByText('解绑').tap()
  await page.getByText('解绑成功').waitFor()
  await card('川行 C7').waitFor({ state: 'detached' })
  // The connected vehicle goes out with the PIN from the phone, the other with the one from the
  // environment.
  expect((await asked('/unbinding')).map(({ query }) => [query.vin, query.pin])).toEqual([['LUR8Y9G04PA000101', '1357'], ['LUR8C7G04PA000102', process.env.VEHICLE_UNBINDING_PIN]])
  expect(await phoneCalls(page)).toContainEqual(['showPageWithOptions', { pageName: 'PinVerify', options: { vin: 'LUR8Y9G04PA000101' } }])
})

it('a second tap does not let go the vehicle that has moved up under the finger', async () => {
  // The vin serves as the name too, so each card can be told by its letter.
  const vehicle = (vin: string) => ({ id: vin, vin, seriesName: vin, isRental: '88011002' })
  await next({ path: 'queryBindingVehicle', data: ['A', 'B', 'C'].map(vehicle) })
  const page = await open('/pages/quro/my-bind-car', { user: 0 })
  await page.getByText('管理').tap()
  // Two answers are ready, so that a wrong second release would succeed and be seen in the list of
  // requests.
  await next({ path: 'unbinding', data: true, times: 2 })
  await next({ path: 'queryBindingVehicle', data: ['B', 'C'].map(vehicle) })
  // Measured once, before the first tap. When A has gone, B stands at the same place, and the
  // second tap hits its button.
  const { x, y } = (await page.getByText('解绑').first().boundingBox())!
  await rested(page)
  await page.touchscreen.tap(x + 5, y + 5)
  await page.getByText('解绑成功').waitFor()
  await expect.poll(() => page.locator('.owned').count()).toBe(2)
  // Starts once the list is short again, and is well below the five seconds that the test above
  // waits before it lets go another vehicle.
  await page.waitForTimeout(900)
  await page.touchscreen.tap(x + 5, y + 5)
  // Leaves time for a wrong request to be recorded before the list is read.
  await page.waitForTimeout(500)
  expect((await asked('/unbinding')).map(({ query }) => query.vin)).toEqual(['A'])
})

it('dealers are searched by city and name, and one can be called', async () => {
  const page = await open('/pagesCar/agent/agent', { user: 0 })
  const frame = await tree(page, '/pagesCar/agent/agent')
  await frame.getByText('为您查询到4个网点').waitFor()
  await frame.locator('.search-bar input').fill('服务')
  await frame.locator('.search-bar input').press('Enter')
  await frame.getByText('为您查询到1个网点').waitFor()
  await frame.locator('.dealers-city').tap()
  await frame.getByText('城市', { exact: true }).tap()
  // A city can be chosen only after its province, so tapping that tab first brings a hint.
  await frame.getByText('请先选择省份').waitFor()
  await frame.getByText('四川省').tap()
  await frame.getByText('成都市').tap()
  await frame.getByText('确认').tap()
  await frame.getByText('为您查询到3个网点').waitFor()
  // The last request holds city and type alone: the word searched for before does not go along.
  expect((await asked('/getTestDriveLocation')).pop()!.body.param).toEqual({ city: '成都市', type: 2 })
})

it('a city that is chosen before the phone has found its own stays, and distances come with the place', async () => {
  const page = await open('/pages/gallery/index', { user: 0 })
  // The executor of a promise runs at once, so find already holds the real function when it is
  // called. The empty one only gives it a first value.
  let find = () => {}
  const looking = new Promise<void>(done => find = done)
  // The lookup waits for find and then goes on to the server, so it is late but succeeds.
  await page.route('**/geocode/regeo**', route => looking.then(() => route.continue()))
  await page.goto(`${appUrl}/pagesCar/agent/agent`)
  await page.locator('.dealers-city').tap()
  await page.getByText('四川省').tap()
  await page.getByText('成都市').tap()
  await page.getByText('确认').tap()
  await page.getByText('为您查询到3个网点').waitFor()
  // All three dealers of the chosen city are listed without a distance while the place is unknown.
  expect(await page.locator('.dealer-way', { hasText: '暂无' }).count()).toBe(3)
  find()
  // Matches distances from 1000.0 to 1999.9 km. Waiting for the third match means that all the
  // dealers have one.
  await page.locator('.dealer-way', { hasText: /^\D*1\d{3}\.\dkm$/ }).nth(2).waitFor()
  // The phone's own city is known by now and must not replace the one chosen by hand.
  expect(await page.locator('.dealers-city').textContent()).toContain('成都市')
})

it('only the manual of the chosen model shows', async () => {
  const page = await open('/pagesCar/vehicleManual/index?id=101', { user: 0 })
  // Held until another model has been chosen, so this manual arrives when it is no longer wanted.
  const late = held({ path: 'getMailUrl', holding: 'Y9-2' })
  const choose = async (model: string) => {
    await page.getByText('更改车型').tap()
    await page.locator('.choice').getByText(model).tap()
    await page.getByText('确定').first().tap()
  }
  await choose('岳山 Y9 远行版')
  await choose('岳山 Y9 限量版')
  await page.getByText('该车款还未配置车辆手册').waitFor()
  await late.release(page)
  // The last model chosen has no manual. The late one must not open a frame beside that notice.
  expect(await page.locator('iframe').count()).toBe(0)
})

it('the page tree that anybody can fetch holds none of the app\'s secrets', async () => {
  // The parameter hides the imported tree and names a folder of the build. Both builds have to
  // exist before this test runs, and VEHICLE_KEY_SIGN has to be set.
  const holds = async (tree: string) => {
    const folder = join(__dirname, '../../dist/build', tree, 'assets')
    const scripts = (await readdir(folder)).filter(name => name.endsWith('.js'))
    return (await Promise.all(scripts.map(name => readFile(join(folder, name), 'utf8')))).some(text => text.includes(process.env.VEHICLE_KEY_SIGN!))
  }
  // Finding the key in the first build proves that the search works; only then does its absence
  // from the second mean anything.
  expect([await holds('app-web'), await holds('h5')]).toEqual([true, false])
})
