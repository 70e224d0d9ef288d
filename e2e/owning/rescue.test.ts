/*
 * Drives the rescue pages in a real browser and checks both what the user reads and what goes to
 * the server. Answers are prepared with next or held before the step that asks for them, then the
 * page is tapped, and at the end the recorded requests are read back and compared. The form tests
 * share calls and send. The last two tests put the page on an artificial clock, so that waits of
 * half a minute pass at once.
 */
import type { Frame, Page } from 'playwright-core'
import type { PhoneScript } from '@/platform/browser'
import { Buffer } from 'node:buffer'
import { expect, it } from 'vitest'
import { asked, at, held, moment, next, open, phoneCalls, toast, tree } from '../app'

const form = '/pagesCar/one-rescue/one-rescue'
const list = '/pagesMine/order/rescueOrder/rescueOrder'
const detail = '/pagesMine/order/rescueOrder/rescueDetail'

/**
 * Reads the recorded requests anew each time, so a test can poll it while a request may still be
 * under way.
 */
const calls = () => asked('/addRescueInformationCApp')
/**
 * Takes a frame as well as a page: a form reached from another page is worked through what tree
 * returns, one opened by its address through the page itself.
 */
const send = (page: Page | Frame) => page.locator('.foot-row .app-button').tap()

const [ON, OFF] = ['12781001', '12781002']
/** The store and the form have switches of their own. */
const switches = (store: string, form: string) => next({ path: 'queryParams', holding: '10000031', data: [{ 10000031: store }, { 10000035: '4008206701' }, { 10000040: form }] })

it('without the form the customer service is called', async () => {
  await switches(ON, OFF)
  const page = await open('/pages/quro/index', { user: 0, storage: { novice_quro: 'true', isMyCarFlag: true } })
  // The store entry without services-off shows that the switches have arrived. Without this wait
  // the missing form at the end could just mean that nothing had loaded.
  await page.locator('.services-item:not(.services-off)', { hasText: '商城' }).waitFor()
  await page.locator('.services').getByText('一键救援').tap()
  await page.locator('.actions').getByText('呼叫4008206701').tap()
  await expect.poll(() => phoneCalls(page)).toContainEqual(['call', '4008206701'])
  expect(await page.locator('.actions').getByText('一键救援').count()).toBe(0)
})

it('help is called from the owner\'s view, once, and the call stands among the orders', async () => {
  await switches(OFF, ON)
  const page = await open('/pages/quro/index', { user: 0, storage: { novice_quro: 'true', isMyCarFlag: true } })
  await page.getByText('川A7Q3K9').first().waitFor()
  // Here the switches stand the other way round: the store is off while the rescue form is
  // offered, so mixing them up would fail one of these two tests.
  await page.locator('.services-off', { hasText: '商城' }).waitFor()
  await page.locator('.services').getByText('一键救援').tap()
  await page.locator('.actions').getByText('一键救援').tap()
  const call = await tree(page, form)
  // Sent with no place chosen. The toast, and the empty list of calls further down, show that the
  // form refuses this before any request leaves.
  await send(call)
  await toast(call, '救援地点不能为空')
  await call.locator('#row-rescueAddress').tap()
  await call.getByText('上海市黄浦区人民大道人民广场').waitFor()
  await call.locator('textarea').fill('左前轮爆胎')
  // The name is emptied on purpose; the request below must still carry 周小山.
  await call.locator('#row-reportName input').fill('')
  expect(await calls()).toHaveLength(0)

  // The message is forty characters long, 2 times 20, and the toast expected is the form's own
  // sentence instead. The short message in the next test is shown word for word.
  await next({ path: 'addRescueInformationCApp', code: 500, message: '救援'.repeat(20) })
  await moment(page)
  await send(call)
  await toast(call, '一键救援提交失败')
  await moment(page)
  // The second tap comes as soon as he reads of the first one's success: the page leaves soon after.
  await call.locator('.foot-row .app-button').evaluate((button: HTMLElement) => {
    // The observer runs inside the page, so its click falls right after the toast appears. A tap
    // sent from the test could come when the page has already gone.
    new MutationObserver((_, reader) => {
      if (document.querySelector('uni-toast')?.textContent!.includes('一键救援订单提交成功')) {
        // Stops watching before it clicks, or a further change of the toast could set off another
        // click.
        reader.disconnect()
        button.click()
      }
    }).observe(document.body, { childList: true, subtree: true, characterData: true })
    button.click()
  })
  await toast(call, '请勿重复提交')
  await at(page, '/pages/quro/index')
  const sent = await calls()
  // The refused request and the successful one make two; the repeated tap added none. So sent[1]
  // is the call that went through.
  expect(sent).toHaveLength(2)
  expect(sent[1].body).toMatchObject({
    licensePlateNum: '川A7Q3K9',
    rescueAddress: '上海市黄浦区人民大道人民广场',
    rescueRemark: '左前轮爆胎',
    reportName: '周小山',
    mobile: '13800138000',
    province: '上海市',
    city: '上海市',
    actGpsY: '31.230416',
    actGpsX: '121.473701',
    photoUrl: '',
  })

  // A full page load, so the card has to come from the order list and not from anything the form
  // still held in memory.
  await page.goto(new URL(list, page.url()).href)
  await page.locator('.order-card', { hasText: '上海市黄浦区人民大道人民广场' }).getByText('待派单').waitFor()
})

it('help is called for the default vehicle although it did not come at first, and whoever has left hears that none will come', async () => {
  const page = await open('/pages/mine/index', { user: 0 })
  const entry = page.getByText('一键救援')
  await entry.waitFor()
  // Both vehicle requests fail on the way into the form. The vin expected in the call below shows
  // that the default vehicle is found nevertheless.
  await next({ path: 'queryDefaultVehicle', status: 500 })
  await next({ path: 'queryBindingVehicle', status: 500 })
  await entry.tap()
  const call = await tree(page, form)
  // The map service may never say in which city that is.
  await page.context().route('**/geocode/regeo**', () => {})
  // The region lookup is never answered, because its handler neither continues nor aborts. The
  // address has to appear and the form has to go out without it.
  await call.locator('#row-rescueAddress').tap()
  await call.getByText('人民广场').waitFor()
  await call.locator('textarea').fill('没油了')
  // Held before sending, so the user can leave the form while the answer is still outstanding; the
  // refusal must then appear on the page he went back to.
  const answer = held({ path: 'addRescueInformationCApp', code: 500, message: '该车辆不在救援范围' })
  await send(call)
  await expect.poll(async () => (await calls()).map(({ body }) => body)).toEqual([expect.objectContaining({ vin: 'LUR8Y9G04PA000101', licensePlateNum: '川A7Q3K9' })])
  await page.evaluate(() => history.back())
  await at(page, '/pages/mine/index')
  await answer.release()
  await toast(page, '该车辆不在救援范围')
})

it('help is called within seconds, however long the picture takes', async () => {
  const page = await open(`${form}?vin=LUR8Y9G04PA000101&ownerName=周小山`, { user: 0 })
  page.on('filechooser', chooser => chooser.setFiles({ name: 'a.png', mimeType: 'image/png', buffer: Buffer.from('photo') }))
  // Uploads leave, and nothing comes back.
  const swallowed = page.waitForRequest('**/files')
  // An empty handler leaves the upload open for good. The wait for the request was started before
  // the tap, so the request cannot be missed.
  await page.route('**/files', () => {})
  await page.locator('.tile-add').tap()
  await swallowed
  await page.getByText('正在添加').waitFor()
  await page.locator('#row-rescueAddress').tap()
  await page.getByText('人民广场').waitFor()
  await page.locator('textarea').fill('左前轮爆胎')
  await moment(page)
  // The upload never ends, so sending has to stop waiting for it by itself. The call goes out with
  // an empty photoUrl within ten seconds of the tap.
  const tapped = Date.now()
  await send(page)
  await toast(page, '一键救援订单提交成功')
  expect(Date.now() - tapped).toBeLessThan(10_000)
  expect((await calls()).map(({ body }) => body)).toEqual([expect.objectContaining({ rescueRemark: '左前轮爆胎', photoUrl: '' })])
})

it('a picture that does not arrive says so in its own place, and over nothing else', async () => {
  const page = await open(`${form}?vin=LUR8Y9G04PA000101&ownerName=周小山`, { user: 0 })
  page.on('filechooser', chooser => chooser.setFiles({ name: 'a.png', mimeType: 'image/png', buffer: Buffer.from('photo') }))
  // Aborting makes the upload fail at once, unlike the silent handler in the test before.
  await page.route('**/files', route => route.abort())
  await page.locator('.tile-add').tap()
  await page.locator('.tile-add').getByText('上传失败，请重试').waitFor()
  expect(await page.locator('uni-toast').count()).toBe(0)
})

it('a place whose region is not found does not go out with the region of the one before', async () => {
  const page = await open(`${form}?ownerName=周小山`, { user: 0 })
  const choose = () => page.locator('#row-rescueAddress').tap()
  await choose()
  await page.getByText('人民广场').waitFor()
  // Set only once the first place shows, so that the second place is the one whose region cannot
  // be found.
  await page.route('**/geocode/regeo**', route => route.abort())
  await page.evaluate(() => (window as unknown as { quroPhone: PhoneScript }).quroPhone.place = { longitude: 120.15, latitude: 30.28, name: '断桥', address: '杭州市西湖区' })
  await moment(page)
  await choose()
  await page.getByText('杭州市西湖区断桥').waitFor()
  // A third choice that fails must leave the second place as it stands: the call carries 断桥 with
  // 120.15 and neither the first place nor an empty one.
  await page.evaluate(() => (window as unknown as { quroPhone: PhoneScript }).quroPhone.place = 'refused')
  await moment(page)
  await choose()
  await toast(page, '选择位置失败')
  await page.locator('textarea').fill('没油了')
  await send(page)
  await toast(page, '一键救援订单提交成功')
  expect((await calls())[0].body).toMatchObject({ rescueAddress: '杭州市西湖区断桥', province: '', city: '', actGpsX: '120.15' })
})

it('rescuer and customer service can be called while the next position is awaited', async () => {
  const page = await open('/pages/index/index', { user: 0 })
  // The clock is installed before the detail page loads, so that the timers of that page run on
  // it.
  await page.clock.install()
  await page.goto(new URL(`${detail}?id=4103`, page.url()).href)
  const markers = () => page.locator('.route-map-marker').count()
  await page.getByText(/^预计：\d\d:\d\d到达$/).waitFor()
  expect(await markers()).toBe(2)

  // The rescuer's coordinates are zero here. After the release one of the two markers goes, and
  // the estimated arrival with it.
  const position = held({ path: 'getPosition', data: { userLatitude: '30.9', userLongitude: '103.5', rescuePersonLatitude: 0, rescuePersonLongitude: 0 } })
  await page.clock.runFor(31_000)
  await position.asked()
  await page.getByText('呼叫师傅').tap()
  await page.getByText('呼叫客服').tap()
  // The record of the phone can hold other entries too, so only those named call are compared.
  expect((await phoneCalls(page)).filter(([name]) => name === 'call')).toEqual([['call', '13908220110'], ['call', '4008200000']])
  expect(await markers()).toBe(2)
  await position.release()
  await expect.poll(markers).toBe(1)
  expect(await page.getByText('预计').count()).toBe(0)
})

it('the orders are asked for again below the map too, and the rescuer\'s place only as long as it shows', async () => {
  const orders = async () => (await asked('/queryProcessedList')).length
  const positions = async () => (await asked('/getPosition/4103')).length
  const page = await open('/pages/index/index', { user: 0 })
  await page.clock.install()
  await page.goto(new URL(`${list}?id=77`, page.url()).href)
  await page.getByText('救援状态跟踪').tap()
  const map = await tree(page, detail)
  await map.getByText('救援师傅正在赶来').waitFor()
  expect([await orders(), await positions()]).toEqual([1, 1])
  await page.clock.runFor(31_000)
  // Answers still take real time while the clock is artificial, so each count is awaited before
  // the clock runs on.
  await expect.poll(positions).toBe(2)
  await page.clock.runFor(31_000)
  // After 62 seconds the orders have been asked for twice and the position three times: about once
  // a minute against once every half minute.
  await expect.poll(orders).toBe(2)
  await expect.poll(positions).toBe(3)

  await page.goBack()
  // Coming back to the list asks at once, without the clock moving.
  await expect.poll(orders).toBe(3)
  await page.clock.runFor(61_000)
  await expect.poll(orders).toBe(4)
  // Another 61 seconds would have brought two more positions had the map still been asking; the
  // count stays at 3.
  expect(await positions()).toBe(3)
  expect((await asked('/queryProcessedList')).map(({ query }) => query.keyId)).toEqual(['77', '77', '77', '77'])
})
