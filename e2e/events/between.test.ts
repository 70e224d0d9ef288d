/*
 * Lists what a user can start and then not see to its end, as data for leave and lose. Each entry
 * names a route, the act that sends a request, the path of that request and what is heard or shown
 * afterwards. The first table has him step back while the request is under way; the second takes
 * the answer away, and the page has to find out how things stand. The acts are shared where both
 * tables need the same one.
 */
import type { Page } from 'playwright-core'
import type { Left, Unheard } from '../between'
import { expect, it } from 'vitest'
import { dialog, next, rested } from '../app'
import { leave, lose } from '../between'

const box = '/pagesEvent/surprise-blind-box/index?activityId=1027&preview=0'
const mine = '/pagesEvent/activity/my-activity/index'
const tickets = `${mine}?currentTabNum=0&typeActiveNum=1`

const draw = (page: Page) => page.locator('.blind-box-button').tap()

async function cancel(page: Page) {
  await page.locator('.mine-item', { hasText: '城市试驾周' }).getByText('取消', { exact: true }).tap()
  await dialog(page, '确定').tap()
}

/** From the draw to the prize, which is a mug */
async function win(page: Page) {
  await draw(page)
  await page.getByText('去查看').tap()
  await page.getByText('去领取').tap()
  // The order is confirmed only once the address has come.
  await page.getByText('人民南路').waitFor()
  await page.getByText('确认领取').tap()
}

it.each<[string, Left]>([
  ['a draw', { route: box, act: draw, path: '/userLottery', hears: '奖品已经抽出' }],
  ['a prize that is sent home', { route: box, act: win, path: '/lunvekOrder', hears: '领取成功' }],
  ['the way into a lottery', { route: '/pagesEvent/activity/detail/detail?id=1002&activitytype=online', act: page => page.getByText('开始抽奖').tap(), path: '/checkCrowd' }],
  ['the way to his draws', { route: mine, act: page => page.getByText('查看抽奖记录').first().tap(), path: '/queryLottery2C' }],
  ['a ticket that he gives back', { route: tickets, act: cancel, path: '/eventCancellation' }],
])('whoever steps back from %s is left alone', (_, road) => leave(road))

/** The user does not look, and tries again. */
async function decline(page: Page, title: string) {
  await page.getByText(title).waitFor()
  await dialog(page, '知道了').tap()
}

/** Points buy the next draw, and he knows the price. */
async function buy(page: Page) {
  // No draws are left and one costs 20 points, so this draw has to be bought. With this
  // hasExchanged the page does so without a question, and one tap is enough. The answer is set
  // nine times because the page asks more than once.
  await next({ path: 'queryLottery2C', data: { lotteryId: 'lottery-1027', lotteryStyle: 98931003, remainCount: 0, buyPoint: 20, hasExchanged: '12781001' }, times: 9 })
  await draw(page)
}

const heart = (page: Page) => page.locator('.register-counter').last()
/**
 * Keeps the digits only: "赞 12" gives 12, and a text without digits gives 0.
 */
const hearts = async (page: Page) => Number((await heart(page).textContent())!.replace(/\D/g, ''))
/**
 * like writes it and the check for the heart reads it, so the act has to run before the check.
 */
let before: number
async function like(page: Page) {
  // Until the count has come it reads as 0, and before would be taken too early.
  await expect.poll(() => hearts(page)).toBeGreaterThan(0)
  before = await hearts(page)
  await heart(page).tap()
}

// again is a further act for the road where the points are in doubt. At the gate the page signs in
// by itself, so the act only waits. The heart must have gone up by exactly one.
it.each<[string, Unheard]>([
  ['a free draw', {
    route: box,
    act: draw,
    path: '/userLottery',
    shows: page => page.locator('.reward:visible').getByText('山野珐琅马克杯').waitFor(),
  }],
  ['a draw for points', { route: box, act: buy, path: '/userLottery', shows: page => page.locator('.reward:visible').getByText('山野珐琅马克杯').waitFor() }],
  ['points for a draw', { route: box, act: buy, path: '/exchangeLottery', shows: page => page.getByText('没有收到兑换结果，积分可能已经扣除').waitFor(), again: draw }],
  ['a prize', {
    route: box,
    act: win,
    path: '/lunvekOrder',
    async shows(page) {
      await decline(page, '没有收到下单结果')
      // win tapped 去领取 on this prize; now it has to offer 去查看 instead.
      await page.locator('.prize').getByText('去查看').waitFor()
    },
  }],
  ['a ticket that was given back', { route: tickets, act: cancel, path: '/eventCancellation', shows: page => page.locator('.mine-item', { hasText: '城市试驾周' }).getByText('已取消').waitFor() }],
  ['a heart', { route: '/pagesEvent/activity/detail/detail?id=2&activitytype=offline', act: like, path: '/roadbook/v1/like', shows: page => expect.poll(() => hearts(page)).toBe(before + 1) }],
  ['a ticket at the gate', { route: '/pagesMine/sign-in/index?id=301', act: rested, path: '/signIn', shows: page => page.getByText('签到成功').waitFor() }],
])('without an answer %s shows as it is', (_, road) => lose(road))
