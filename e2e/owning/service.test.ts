/*
 * Drives the service bookings from the choice of a dealer through the form to the lists of orders,
 * rights and campaigns. Most tests prepare the server's answers first, act as the owner would, and
 * then compare the bodies or queries that were sent, often to prove that something went out once
 * or not at all. The wheel sheets are worked through turn, which ends with confirm. Answers that
 * are held let a test act while a request is open, which is how late and absent answers are tried.
 */
import type { Frame, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, bodies, held, lead, moment, next, open, rested, tap, toast, tree, wanted } from '../app'

const vin = 'LUR8Y9G04PA000101'
const dealers = `/pagesCar/maintenance/dealers`
const form = '/pagesCar/maintenance/index'
const list = '/pagesMine/order/reservation/list'

/**
 * Takes the last visible element with exactly this word, since the page behind an open sheet can
 * hold the same word. Some sheets say 确认 instead, hence the parameter.
 */
const confirm = (page: Page | Frame, text = '确定') => page.getByText(text, { exact: true }).filter({ visible: true }).last().tap()

/** Turns a wheel to an entry, once its sheet has come up. */
async function turn(page: Page | Frame, entry: string) {
  await page.waitForTimeout(600)
  // hasText is content with a part of the row, so an entry such as a year is enough.
  await page.locator('.wheel-row:visible', { hasText: entry }).tap()
  await confirm(page)
}

it('dealers come with the nearest first, and two searches at once are one', async () => {
  const page = await open(`${dealers}?vin=${vin}`, { user: 0 })
  await page.getByText('22.5km').waitFor()
  expect(await page.locator('.dealer-name').allTextContents()).toEqual(['城市展厅', '用户中心', '服务中心', '体验中心', '崇明服务站'].map(name => `上海Quro${name}`))
  // A single request for the whole city, with an empty name and no activity.
  expect(await bodies('/findDealers')).toEqual([{ numb: 1, size: 1000, param: { cityCode: '3101', type: '', activityNo: '', dealerShortname: '' } }])

  await page.locator('.search-bar input').fill('中心')
  await page.locator('.search-bar input').press('Enter')
  // The second Enter follows at once. Without its first entry the list of searches must hold 中心 a
  // single time.
  await page.locator('.search-bar input').press('Enter')
  // Three of the five names contain 中心: 用户中心, 服务中心 and 体验中心.
  await expect.poll(() => page.locator('.dealer-name').count()).toBe(3)
  expect((await bodies('/findDealers')).slice(1).map(({ param }) => param.dealerShortname)).toEqual(['中心'])
})

it('who cannot be located chooses his city', async () => {
  const page = await open(`${dealers}?vin=${vin}`, { user: 0, phone: { position: 'refused' } })
  await toast(page, '定位失败')
  // Without a position there is no city, and without a city no search may leave.
  expect(await asked('/findDealers')).toEqual([])
  await page.locator('.dealers-city').tap()
  await page.locator('.city-item', { hasText: '四川省' }).tap()
  await page.locator('.city-item', { hasText: '成都市' }).tap()
  await page.getByText('成都Quro城市展厅').waitFor()
  expect((await bodies('/findDealers')).map(({ param }) => param.cityCode)).toEqual(['5101'])
})

it('a service is booked once, for the owner\'s other vehicle, stands among its orders, and goes when the server agrees', async () => {
  // Hides the vin at the top of the file: this test books for the other vehicle of the same owner.
  const vin = 'LUR8C7G04PA000102'
  const page = await open(`${dealers}?vin=${vin}`, { user: 0 })
  await page.getByText('上海Quro用户中心').tap()
  const booking = await tree(page, form)
  const row = (key: string) => booking.locator(`#row-${key}`)
  await row('contactName').waitFor()
  // Nothing is filled in yet, so the form must answer with a hint.
  await booking.locator('.service-button').tap()
  await toast(booking, '请填写完整信息')

  await row('reservationType').tap()
  await turn(booking, '保养预约')
  const year = new Date().getFullYear()
  // The first day's times answer when the second one's are there already.
  const late = held({ path: 'getAppointmentPeriod', data: [{ RESERVE_DESC: '23:00-24:00' }] })
  // Two dates are chosen, one in this year and one in the next. The times of the first are held
  // back while those of the second are answered at once.
  for (const wanted of [year, year + 1]) {
    await moment(page)
    await row('reservationDate').tap()
    await turn(booking, `${wanted}年`)
    // The row has to show the new year before the loop goes on, or the next turn could start from
    // the old date.
    await row('reservationDate').getByText(`${wanted}-`).waitFor()
  }
  await expect.poll(async () => (await bodies('/getAppointmentPeriod/Dict')).length).toBe(2)
  // Month and day go out without leading zeros: the pattern takes 3-7 after the year and refuses
  // 03-07.
  expect((await bodies('/getAppointmentPeriod/Dict'))[1]).toEqual({ dealerCode: 'SH002', reservationDate: expect.stringMatching(new RegExp(`^${year + 1}-[1-9]\\d?-[1-9]\\d?$`)) })
  // The times of the first date arrive last. They belong to a date that is no longer chosen, so
  // 23:00-24:00 must not turn up on the wheel.
  await late.release(page)
  await row('reservationPeriod').tap()
  expect(await booking.locator('.wheel-row:visible').allTextContents()).not.toContain('23:00-24:00')
  await confirm(booking)
  await row('mileage').locator('input').fill('20800')
  // The estimate of 682.00 is awaited only after the field has been left.
  await row('mileage').locator('input').blur()
  await booking.getByText('682.00').waitFor()
  await booking.getByText('展开').tap()
  await booking.getByText('机油滤清器').waitFor()
  await booking.getByText('首次保养').tap()
  // Neither the empty attempt nor the filling in has sent a booking, so the list compared below
  // starts at nothing.
  expect(await asked('/addMaintenance')).toEqual([])

  // Two taps in quick succession; the comparison below allows one booking only.
  await booking.locator('.service-button').dblclick()
  await at(page, '/pages/common/pay-success')
  await page.getByText('预约成功').waitFor()
  const sent = await bodies('/addMaintenance')
  // The figure shown as the estimate goes out as totalAmount, and the chosen right is written into
  // the remark. The question of fetching the vehicle was left alone, so takeSendcar is empty.
  expect(sent).toEqual([expect.objectContaining({ vin, dealerCode: 'SH002', reservationType: '17401002', mileage: '20800', totalAmount: '682.00', maintenanceId: 88004, remark: '预约权益：首次保养;', mobile: '13800138000', takeSendcar: '' })])

  await moment(page)
  await page.getByText('维保订单').tap()
  const orders = await tree(page, list)
  const booked = orders.locator('.order-card', { hasText: '上海Quro用户中心' })
  // The first attempt to call off is refused and the second is not, which gives the two answers of
  // the loop.
  await next({ path: 'updateMaintenance', code: 500, message: '请联系服务商' })
  for (const answer of ['请联系服务商', '取消预约成功']) {
    await moment(page)
    await booked.getByText('取消预约').tap()
    await confirm(orders)
    await toast(orders, answer)
    // A refusal leaves the order as 预约中, one match; after the agreement there is none.
    expect(await booked.getByText('预约中').count()).toBe(answer === '请联系服务商' ? 1 : 0)
  }
  // Nobody comes back to the form and sends it again.
  expect(page.frames().filter(frame => frame.url().includes(form))).toEqual([])
})

// Each case gives a piece of the title, the toast expected, and the answer for the second date. In
// the first that answer lacks the chosen 10:00-11:00, in the second the request for the times
// fails.
it.each([
  ['that the dealer lacks', '请填写完整信息', { data: [{ RESERVE_DESC: '09:00-10:00' }] }],
  ['of which he tells nothing', '系统繁忙', { code: 500, message: '系统繁忙' }],
])('a time %s on another day is not booked', async (_, word, answer) => {
  // The dealer travels in the address as encoded JSON, so the form can be opened without going
  // through the list of dealers.
  const page = await open(`${form}?vin=${vin}&dealerInfo=${encodeURIComponent(JSON.stringify({ dealerCode: 'SH002' }))}`, { user: 0 })
  const row = (key: string) => page.locator(`#row-${key}`)
  const choose = async (key: string, entry: string) => {
    await row(key).tap()
    await turn(page, entry)
  }
  await choose('reservationType', '维修预约')
  await row('mileage').locator('input').fill('20800')
  await next({ path: 'getAppointmentPeriod', data: [{ RESERVE_DESC: '09:00-10:00' }, { RESERVE_DESC: '10:00-11:00' }] })
  await choose('reservationDate', `${new Date().getFullYear()}年`)
  await moment(page)
  await choose('reservationPeriod', '10:00-11:00')
  await row('reservationPeriod').getByText('10:00-11:00').waitFor()

  // Held, so that the booking is tapped while the times of the new date are still unknown. Only
  // the release decides what the toast says.
  const periods = held({ path: 'getAppointmentPeriod', ...answer })
  await choose('reservationDate', `${new Date().getFullYear() + 1}年`)
  await page.locator('.service-button').tap()
  await periods.release()
  await toast(page, word)
  // The time chosen for the earlier date is cleared in both cases, and nothing has been sent.
  await row('reservationPeriod').getByText('请选择预约时间段').waitFor()
  expect(await asked('/addMaintenance')).toEqual([])
})

it('another dealer finds the form as it was, but for the time, and has the vehicle fetched; nobody waits for the estimate', async () => {
  const page = await open(`${dealers}?vin=${vin}`, { user: 0 })
  await page.getByText('上海Quro用户中心').tap()
  const booking = await tree(page, form)
  const row = (key: string) => booking.locator(`#row-${key}`)
  const choose = async (key: string, entry: string) => {
    await row(key).tap()
    await turn(booking, entry)
  }
  const travel = async (mileage: string) => {
    await row('mileage').locator('input').fill(mileage)
    await row('mileage').locator('input').blur()
  }
  // Used twice: once for the date, and once more when the change of dealer asks for the times
  // again.
  await next({ path: 'getAppointmentPeriod', data: [{ RESERVE_DESC: '09:00-10:00' }], times: 2 })
  await choose('reservationType', '保养预约')
  await choose('reservationDate', `${new Date().getFullYear() + 1}年`)
  await moment(page)
  await choose('reservationPeriod', '09:00-10:00')
  await travel('20800')
  await booking.getByText('682.00').waitFor()

  await booking.locator('.service-change').tap()
  await (await tree(page, dealers)).getByText('上海Quro城市展厅').tap()
  await booking.locator('.service-name').getByText('上海Quro城市展厅').waitFor()
  // The time belongs to the dealer and falls away with him, while the mileage that was typed
  // stays.
  await row('reservationPeriod').getByText('请选择预约时间段').waitFor()
  expect(await row('mileage').locator('input').inputValue()).toBe('20800')
  await moment(page)
  await choose('reservationPeriod', '09:00-10:00')
  await choose('takeSendcar', '是')
  await row('pickUpAddress').tap()
  await row('pickUpAddress').getByText('人民广场').waitFor()
  // Never released, so no estimate comes any more in this test.
  held({ path: 'queryMaintaince' })
  await next({ path: 'addMaintenance', data: {} })
  // A new mileage makes the estimate of 682.00 out of date. As the new one never arrives, the
  // booking goes out with an empty totalAmount and maintenanceId, not with the old figure.
  await travel('31000')
  await booking.locator('.service-button').tap()
  await at(page, '/pages/common/pay-success')
  expect(await bodies('/addMaintenance')).toEqual([expect.objectContaining({ dealerCode: 'SH001', reservationPeriod: '09:00-10:00', mileage: '31000', totalAmount: '', maintenanceId: '', takeSendcar: '12781001', pickUpAddress: '人民广场', pickUpLongitude: 121.473701, pickUpCityCode: '3101' })])
})

it('what is called off on its own page is not offered again, and older orders follow', async () => {
  // Twenty rows of a total of 21 leave exactly one for a second page. The ids run from Y0 to Y19.
  const rows = Array.from({ length: 20 }, (_, i) => ({ reservationId: `Y${i}`, dealerCode: 'SH001', reservationStatus: 12491003 }))
  await next({ path: 'findRepairAnadMaintenance', data: { rows, total: 21 } })
  await next({ path: 'findRepairAnadMaintenance', data: { rows: [{ ...rows[0], reservationId: '最早的一单' }], total: 21 } })
  const page = await open(list, { user: 0 })
  const orders = page.locator('.order-card')
  await orders.nth(19).waitFor()
  await rested(page)
  await orders.nth(19).scrollIntoViewIfNeeded()
  // Scrolls on beyond the last card, which is what brings the next page.
  await page.mouse.wheel(0, 3000)
  await orders.getByText('最早的一单').waitFor()
  // Pages 1 and 2 were each asked for once.
  expect((await bodies('/findRepairAnadMaintenance')).map(({ numb }) => numb)).toEqual([1, 2])

  // Both prepared lists are used up, so the reload brings orders that can still be called off.
  await page.reload()
  await page.getByText('取消预约').waitFor()
  await orders.first().getByText('预约单号').tap()
  const detail = await tree(page, '/pagesMine/order/reservation/detail')
  await detail.getByText('取消预约').tap()
  await confirm(detail)
  await toast(detail, '取消预约成功')
  await moment(page)
  await page.goBack()
  // The list is not reloaded by hand here: going back must be enough for it to show the
  // cancellation.
  await orders.first().getByText('已取消').waitFor()
  expect(await page.getByText('取消预约').count()).toBe(0)
})

it('the draw gets what it asks for, whole, and without it the orders still show', async () => {
  // The draws are left unanswered during the first load. The settled order has to appear all the
  // same, only without its draw.
  held({ path: 'queryDrawList' })
  const page = await open(list, { user: 0 })
  const settled = page.locator('.order-card', { hasText: '已结算' }).first()
  await settled.waitFor()
  expect(await page.getByText('去抽奖').count()).toBe(0)
  await expect.poll(async () => (await asked('/queryDrawList')).length).toBe(1)
  // The second load asks again and is answered this time.
  await page.reload()
  await page.getByText('去抽奖').tap()
  await at(page, '/pages/webview/webview-person')
  const draw = await tree(page, '/quro_wap/pages/prize-draw/prize-draw')
  const query = new URL(draw.url()).searchParams
  // The picture's own address contains a question mark and an ampersand. Unless it is encoded,
  // season=winter would become a parameter of the draw page and be missing here.
  expect(query.get('ruleImage')).toMatch(/\?style=rule&season=winter$/)
  expect(query.get('sign')).toBeTruthy()
  expect([query.get('rangeType'), query.get('drawType'), query.get('drawId')]).toEqual(['97891001', '97871001', '5201'])
  await draw.getByText('立即抽奖').tap()
  await draw.getByText('恭喜您获得').waitFor()
  await page.goBack()
  // The draw was made on another page, yet the order must show its result on return.
  await page.getByText('中奖详情').waitFor()
})

it('an owner agrees to the bill of one vehicle, which brings a draw, and to the work on the other', async () => {
  const page = await open(list, { user: 0 })
  const draws = page.getByText('去抽奖')
  await draws.waitFor()
  await tap(page, '结算确认')
  await confirm(page)
  await toast(page, '结算确认成功')
  // One draw was there before the bill was confirmed; the confirmed bill adds the second.
  await expect.poll(() => draws.count()).toBe(2)
  await lead(page, `${list}?vin=LUR8C7G04PA000102`)
  await moment(page)
  await tap(page, '派工确认')
  await confirm(page)
  await toast(page, '派工确认成功')
  // Hidden matches are left out, so the wait ends as soon as no visible button is left.
  await page.getByText('派工确认').locator('visible=true').waitFor({ state: 'detached' })
  // Read together at the end: each kind of confirmation must have gone out once, with the order
  // number of its own vehicle.
  const sent = await Promise.all(['/editBillingConfirmation', '/modifyDispatchConfirmation'].map(async path => (await asked(path)).map(({ query }) => query.roNo)))
  expect(sent).toEqual([[expect.stringMatching(/^RO\d+109$/)], [expect.stringMatching(/^RO\d+108$/)]])
})

it('twelve campaigns come in two pages, and one of them leads to its dealers', async () => {
  const page = await open(`/pagesCar/afterSales-activities/index?vin=${vin}`, { user: 0 })
  const rows = page.locator('.campaign')
  await rows.nth(9).waitFor()
  // The tenth row has index 9. The first page stops there, and the remaining two of twelve follow
  // only after scrolling.
  expect(await rows.count()).toBe(10)
  await rested(page)
  await rows.nth(9).scrollIntoViewIfNeeded()
  await page.mouse.wheel(0, 2000)
  await rows.nth(11).waitFor()
  await rows.nth(1).getByText('查看详情').tap()
  const campaign = await tree(page, '/pagesCar/afterSales-activities/appointment')
  await campaign.getByText('免费', { exact: true }).waitFor()
  await campaign.getByText('预约', { exact: true }).tap()
  // The vehicle and the campaign both have to reach the list of dealers in its address.
  await wanted(page, `${dealers}?vin=${vin}&activityNo=SH260042&type=2&jumpType=appointmentActivity`)
})

it('the menu leads to the bookings of rights, whose question stays until the server has agreed', async () => {
  const page = await open('/pagesMine/order/index', { user: 0 })
  await page.getByText('服务订单').tap()
  await page.getByText('其他服务').tap()
  const rights = await tree(page, '/pagesMine/order/otherService/otherService')
  await rights.getByText('川A2B618').first().waitFor()
  // Both vehicles of the owner are asked for in one request, joined by a comma.
  expect((await asked('/queryRightsBookOrder2C')).map(({ query }) => query.vin)).toEqual([`${vin},LUR8C7G04PA000102`])
  expect(await rights.getByText('取消预约', { exact: true }).count()).toBe(1)
  await rights.getByText('取消预约', { exact: true }).tap()
  // Set after the question has opened and before it is confirmed, so that this confirmation is the
  // one refused.
  await next({ path: 'cancelRightsBookOrder', code: 500, message: '稍后再试' })
  await confirm(rights, '确认')
  await toast(rights, '稍后再试')
  // The question is still open after the refusal, so the second confirmation needs no new tap on
  // the order.
  await rights.getByText('是否确定取消预约?').waitFor()
  await moment(page)
  await confirm(rights, '确认')
  await rights.getByText('是否确定取消预约?').waitFor({ state: 'hidden' })
  // Calling off must also take the button away from the list behind the question.
  await rights.getByText('取消预约', { exact: true }).waitFor({ state: 'detached' })
})

it('where the way here names no vehicle, the default one is meant', async () => {
  // Opened without any query, so the vin on the page can only be that of the default vehicle.
  const call = await open('/pagesCar/one-rescue/one-rescue', { user: 0 })
  await call.getByText(vin).waitFor()
  const booking = await open(form, { user: 0 })
  await booking.getByText('首次保养').waitFor()
  // The rights are asked for once and with the default vin, not first without one.
  expect((await asked('/queryRightsByUser')).map(({ query }) => query.vin)).toEqual([vin])
})
