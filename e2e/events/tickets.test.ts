/*
 * Drives ticket buying, the user's list of activities and the sign-in at the gate in a browser,
 * against answers that each test prepares. `next` and `held` queue an answer before the tap or
 * page load that uses it up, and `asked` gives back the requests that arrived, so a test can prove
 * what was sent as well as what is shown. `choose` and `buy` take a page or a frame, because some
 * tests open the ticket form directly and others reach it through the app's web view.
 */
import type { Frame, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { day } from '../../backend/world'
import { asked, at, held, moment, next, open, press, stored, toast, tree, wanted, yes } from '../app'

const ticket = '/pagesCommunity/activity/ticket?id=1'
const mine = '/pagesEvent/activity/my-activity/index?currentTabNum=0&typeActiveNum=1'
const gate = '/pagesMine/sign-in/index?id=12'

/**
 * The numbers fit together: two tickets cost 200, of which 30 per cent, 60, may be paid in points,
 * and at 10 points for 1 in money that takes 600 of the user's 1000 points and leaves 140 to pay.
 */
const activity = { id: '1', activity_name: '露营', ticketList: [{ ticketType: 97341001, ticketPrice: 100 }], arrangeList: [{ id: 12, arrangeName: '第一场' }], pay_type: 97571003, point_amount: 10, cash_amount: 1, creditExchangeRate: 30, myCanUsePoint: 1000 }
const orders = async () => (await asked('/activityuserticket/v1/ticket')).map(({ body }) => body)

async function choose(page: Page | Frame, count = 1, type = 0) {
  await page.getByText('第一场').tap()
  for (let i = 0; i < count; i++)
    await page.getByText('＋').nth(type).tap()
}
/**
 * The click is raised on the element itself, so a toast or dialog above the button does not hold
 * it up as it would a tap. The exact match keeps out longer texts such as 请选择场次购票.
 */
const buy = (page: Page | Frame) => page.getByText('购票', { exact: true }).evaluate((button: HTMLElement) => button.click())

it('points and money pay for two tickets, once, however long the answer takes', async () => {
  const [adult] = activity.ticketList
  // The ticket and the slot that the test wants stand second in their lists. An order built from
  // the first entries would carry slot 11 or type 97341002 and fail the comparison below.
  await next({ path: 'activityEdit', data: { ...activity, ticketList: [{ ticketType: 97341002, ticketPrice: 30 }, adult], arrangeList: [{ id: 11, arrangeName: '预备场' }, ...activity.arrangeList] }, times: 2 })
  const answer = held({ path: 'v1/ticket', data: { orderNum: 'HD5', tradeId: 't5' } })
  const page = await open(ticket, { user: 0, storage: { point_ticket: { activityID_var: '1' } } })
  await buy(page)
  await toast(page, '请选择场次购票')
  await moment(page)
  await choose(page, 0)
  await buy(page)
  await toast(page, '请至少选择1张票')
  await moment(page)
  await choose(page, 2, 1)
  await page.getByText('抵扣60元（积分余额为1000）').waitFor()
  await page.getByText('¥ 140').waitFor()
  await buy(page)
  // The first order is still unanswered here. A lock that gives way after three seconds would let
  // the second tap send another order, and the list compared below would have two entries.
  await page.waitForTimeout(3300)
  await buy(page)
  await answer.release()
  await wanted(page, '/pages/common/pay?amount=140&orderNum=HD5&goodsName=活动报名&tradeId=t5&from=HD&id=1')
  expect(await orders()).toEqual([{ arrangeId: '12', activityId: '1', pay_type: 97571003, isUserPoint: true, usePoint: 600, ticketList: [{ ticketNum: 2, ticketPrice: '100.0', ticketType: 97341001, ticketPoint: 600, realAmount: 140 }] }])
  await expect.poll(() => stored(page, 'point_ticket')).toBeNull()
})

it('whoever comes back from paying is at the activity, and does not buy the same tickets again', async () => {
  const route = '/pagesEvent/activity/detail/detail'
  const page = await open('/pages/activity/index', { user: 0 })
  await page.getByText('环湖越野赛道日').tap()
  await (await tree(page, route)).getByText('立即报名').tap()
  const tickets = await tree(page, '/pagesCommunity/activity/ticket')
  await choose(tickets)
  await buy(tickets)
  await at(page, '/pages/common/pay')
  await moment(page)
  await page.locator('.bar-left').last().tap()
  await page.locator('.app-dialog').getByText('残忍取消').tap()
  // The detail page's button shows again, not the ticket form, so the way back passes over the
  // form. The app's own address stays that of its web view, as the pages inside the frame have
  // addresses of their own.
  await (await tree(page, route)).getByText('立即报名').waitFor()
  await at(page, '/pages/webview/index')
})

it('whoever has paid finds his tickets in the web view from which he came', async () => {
  const page = await open('/pages/activity/index', { user: 0 })
  await page.getByText('环湖越野赛道日').tap()
  await (await tree(page, '/pagesEvent/activity/detail/detail')).getByText('立即报名').tap()
  const tickets = await tree(page, '/pagesCommunity/activity/ticket')
  await choose(tickets)
  await buy(tickets)
  await page.getByText('银联').tap()
  await page.getByText('确认支付').tap()
  await press(page, page.frameLocator('iframe:visible').getByRole('button', { name: '支付' }))
  await page.getByText('查看订单').tap()
  await (await tree(page, '/pagesEvent/activity/my-activity/index')).getByText('环湖越野赛道日').waitFor()
  await at(page, '/pages/webview/index')
})

it('whoever leaves while his order is on its way stays where he is, and hears of it', async () => {
  const page = await open('/pages/activity/index', { user: 0 })
  await page.getByText('环湖越野赛道日').tap()
  const detail = await tree(page, '/pagesEvent/activity/detail/detail')
  await detail.getByText('立即报名').tap()
  const tickets = await tree(page, '/pagesCommunity/activity/ticket')
  await choose(tickets)
  // Held only now, after the choice and before the purchase, so that `asked` can tell when the
  // order has arrived. Going back earlier would test a page that is left before anything was sent.
  const answer = held({ path: 'v1/ticket' })
  await buy(tickets)
  await answer.asked()
  await tickets.evaluate(() => history.back())
  await at(page, '/pages/webview/index')
  await answer.release()
  await tickets.getByText('您的订单已提交').waitFor()
  await at(page, '/pages/webview/index')
  await tickets.getByText('查看订单').tap()
  await wanted(page, mine)
})

it('nothing is sold before its price is known, and a free ticket needs no payment', async () => {
  await next({ path: 'findActivityIds', status: 500, times: 2 })
  const page = await open('/pagesCommunity/activity/ticket?id=3', { user: 0 })
  await choose(page)
  await buy(page)
  await page.getByText('网络异常，请稍后再试').waitFor()
  expect(await orders()).toEqual([])
  await moment(page)
  await buy(page)
  await page.getByText('购票成功').waitFor()
  expect(await orders()).toMatchObject([{ usePoint: 0, isUserPoint: false, ticketList: [{ ticketPrice: '0.0', ticketPoint: 0, realAmount: 0 }] }])
  await page.getByText('查看订单').tap()
  await wanted(page, mine)
  // No step back leads to a form that has been sent.
  await page.locator('.tickets-name').waitFor({ state: 'detached' })
})

it('whoever hears nothing of his order is led to his tickets before he buys again', async () => {
  // A 502 leaves open whether the order was stored, so buying again could make a second one. The
  // page therefore has to point to the list of tickets first.
  await next({ path: 'v1/ticket', status: 502 })
  const page = await open(ticket, { user: 0 })
  await choose(page)
  await buy(page)
  await page.getByText('没有收到下单结果').waitFor()
  await page.getByText('查看订单').tap()
  await wanted(page, mine)
})

it('an order that brings nothing to pay is a purchase, and points that are missing send none', async () => {
  // This pay type takes the whole price in points: two tickets need 2000, more than the 1500 there
  // are, so nothing is sent. One ticket fewer needs 1000, which is what the order then carries.
  await next({ path: 'activityEdit', data: { ...activity, pay_type: 97571002, myCanUsePoint: 1500 }, times: 2 })
  await next({ path: 'v1/ticket', data: { orderNum: 'HD5' } })
  const page = await open(ticket, { user: 0 })
  await choose(page, 2)
  await buy(page)
  await page.getByText('积分不足').waitFor()
  expect(await orders()).toEqual([])
  await page.getByText('−').first().tap()
  await moment(page)
  await buy(page)
  await page.getByText('购票成功').waitFor()
  expect(await orders()).toMatchObject([{ usePoint: 1000, isUserPoint: true }])

  await next({ path: 'activityEdit', data: { ...activity, pay_type: 97571001 }, times: 2 })
  await next({ path: 'v1/ticket', data: { orderNum: 'HD6' } })
  const other = await open(ticket, { user: 0 })
  await choose(other)
  await buy(other)
  await other.getByText('购票成功').waitFor()
  // Nobody who closes this buys the same once more.
  await expect.poll(() => other.locator('input').first().inputValue()).toBe('0')
})

const row = (id: number, fields = {}) => ({ id, activity_id: 1, activity_name: `活动 ${id}`, start_time: day(-1), end_time: day(1), activity_status: 97161002, ticket_status: 97401001, pay_status: 97531004, ...fields })
/**
 * `hasText` looks for a part of the text, so ids must not begin with one another: 活动 1 would also
 * find 活动 10.
 */
const item = (page: Page, id: number) => page.locator('.mine-item', { hasText: `活动 ${id}` })

it('a ticket is given back in time, and only then', async () => {
  await next({ path: 'queryMyActivityList', data: [row(7, { pay_status: 97531001, cancel_sign_up_time: day(-1) }), row(8, { cancel_sign_up_time: day(1) }), row(9, { start_time: null, end_time: null })] })
  // Queued behind the list above, so the first load gets the three rows and the reload after the
  // cancellation waits. That gap lets the test see the rows gone before new ones come.
  const list = held({ path: 'queryMyActivityList' })
  await next({ path: 'eventCancellation', data: true })
  const page = await open(mine, { user: 0 })
  await item(page, 7).getByText('重新支付').waitFor()
  expect(await item(page, 7).locator('.app-button').allInnerTexts()).toEqual(['取消', '重新支付'])
  await item(page, 7).getByText('取消').tap()
  await page.getByText('已超出购票取消截止时间').waitFor()
  await item(page, 8).getByText('取消').tap()
  await page.getByText('您确定要取消报名该活动吗').waitFor()
  await yes(page)
  await page.getByText('已取消报名').waitFor()
  // What is given back cannot be tapped again while the list loads.
  await expect.poll(() => page.locator('.mine-item').count()).toBe(0)
  await list.release()
  await page.getByText('星空露营 · 千岛湖').waitFor()
  expect((await asked('/eventCancellation/8')).map(({ method }) => method)).toEqual(['PUT'])
})

// A code names one slot: QURO#12 sends slot 12, as text. Two codes run together name no single
// slot, so the scan fails and `slots` is empty, which means that no request may have been made.
it.each([['QURO#12', '签到成功', ['12']], ['QURO#1QURO#2', '扫码失败', []]])('the gate\'s code %s: %s', async (scan, toast, slots) => {
  await next({ path: 'queryMyActivityList', data: [row(8)] })
  await next({ path: 'signIn', data: true })
  const page = await open(mine, { user: 0, phone: { scan } })
  await page.getByText('去签到').tap()
  await page.getByText(toast).waitFor()
  expect((await asked('/signIn')).map(({ body }) => body)).toEqual(slots.map(arrangeId => ({ id: 8, arrangeId, ticketStatus: 97401001 })))
})

const pass = (ticketId: string, fields = {}) => ({ ticketId, arrangeId: 12, ticketStatus: 97401001, activityName: `票 ${ticketId}`, ticketNum: 1, startTime: day(-1), endTime: day(1), longitude: 121.473701, latitude: 31.230416, signScope: 300, ...fields })

it('a single ticket is shown at the gate by itself, where the user is near enough', async () => {
  await next({ path: 'queryTicketListByUserAndArrange', data: [pass('5')], times: 2 })
  await next({ path: 'signIn', data: true })
  // 0.00271 degrees of latitude are about 301 metres, just outside the 300 of `signScope`. The
  // page tries by itself and refuses before a request is sent.
  const far = await open(gate, { user: 0, phone: { position: { longitude: 121.473701, latitude: 31.230416 + 0.00271 } } })
  await far.getByText('超出活动签到范围，签到失败').waitFor()
  expect(await asked('/signIn')).toEqual([])
  // He walks to the gate.
  await far.evaluate(() => (window as any).quroPhone.position.latitude = 31.230416)
  await moment(far)
  await far.getByText('签到', { exact: true }).tap()
  await far.getByText('暂无活动').waitFor()
  const near = await open(gate, { user: 0 })
  await next({ path: 'signIn', data: true })
  await near.getByText('暂无活动').waitFor()
  // Two requests for the same ticket: one from the tap after the walk, one that the second page
  // sent on opening, without a tap.
  expect((await asked('/signIn')).map(({ body }) => body.id)).toEqual(['5', '5'])
})

it('a ticket that the gate does not know lets nobody in', async () => {
  await next({ path: 'queryTicketListByUserAndArrange', data: [pass('5')] })
  await next({ path: 'queryTicketListByUserAndArrange', data: [] })
  await next({ path: 'signIn', code: 500, message: '票券不存在' })
  const page = await open(gate, { user: 0 })
  await page.getByText('票券不存在').waitFor()
  await page.getByText('暂无活动').waitFor()
  await moment(page)
  expect(await page.getByText('签到成功').count()).toBe(0)
})

it('whom the gate has let in leaves the list, also when another was refused', async () => {
  await next({ path: 'queryTicketListByUserAndArrange', data: [pass('5'), pass('6'), pass('7', { ticketStatus: 97401002 })] })
  await next({ path: 'queryTicketListByUserAndArrange', data: [pass('6')] })
  // `holding` ties each answer to the request whose body has that ticket's id, so the order in
  // which the two requests arrive does not matter.
  await next({ path: 'signIn', holding: '"5"', data: true })
  await next({ path: 'signIn', holding: '"6"', code: 500, message: '请到二号门' })
  const page = await open(gate, { user: 0 })
  await page.getByText('票 6').waitFor()
  expect(await asked('/signIn')).toEqual([])
  await page.getByText('签到', { exact: true }).tap()
  await page.getByText('请到二号门').waitFor()
  expect(await page.locator('.gate-name').allInnerTexts()).toEqual(['票 6'])
  await moment(page)
  // Only ticket 6 is left after the reload, and a single ticket signs in by itself when the page
  // opens. Here it must not: the tap for 5 and 6 accounts for two requests, and a third would be a
  // new try for the refused one.
  expect(await asked('/signIn')).toHaveLength(2)
})
