/*
 * Plays the lotteries as a box, a grid and a wheel, claims what they bring, and checks that draws
 * and points are neither lost nor spent twice. Answers are set before play opens a lottery,
 * because it asks as it loads. play also installs a clock in the page, with which rest and seen
 * run its timers ahead instead of waiting them out; tests that open a page themselves use moment
 * and real time. The list from draws is the main evidence: its length counts the draws, and its
 * ids tell which exchange of points paid for each.
 */
import type { Frame, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, bodies, button, moment, next, open, toast, tree, treeUrl, wanted } from '../app'

const box = '/pagesEvent/surprise-blind-box/index'
const turning = '/pagesEvent/surprise-blind-box/nine-palace-grid-lottery'

/** Opens a lottery, in the app's web view as users see it or, which takes half the time, in the app itself. */
async function play(route: string, query: string, hosted = false): Promise<[Page, Page | Frame]> {
  // The whole address is encoded, or its own ? and & would be read as parts of the web view's
  // query.
  const page = await open(hosted ? `/pages/webview/index?url=${encodeURIComponent(`${treeUrl}${route}?${query}`)}` : `${route}?${query}`, { user: 0 })
  const lottery = await tree(page, route)
  await lottery.locator('.lottery').waitFor()
  // Installed after the lottery has come, so loading is over before any timers are run ahead.
  await page.clock.install()
  return [page, lottery]
}

/** The same moment, where nothing has to happen meanwhile */
const rest = (page: Page) => page.clock.runFor(700)

const won = (lottery: Page | Frame) => lottery.locator('.reward:visible')

/** Waits for what was won, but not for all that is played before. */
async function seen(page: Page, lottery: Page | Frame, text = '') {
  // Each look first runs the page one second ahead, so a long play takes a few polls. The poll
  // ends at the first reward that fits.
  await expect.poll(async () => {
    await page.clock.runFor(1000)
    return won(lottery).getByText(text).count()
  }, { timeout: 15_000 }).toBeGreaterThan(0)
}

/**
 * Where several dialogs show, the last in the document is closed.
 */
const close = (lottery: Page | Frame) => lottery.locator('.dialog-x:visible').last().tap()
/**
 * One entry for each draw, with the exchange it was paid by. The same id twice means that a paid
 * draw was tried again.
 */
const draws = async () => (await asked('/userLottery')).map(({ query }) => query.exchangeId)

it('a free draw opens the box once, and shows what the server has drawn', async () => {
  const [page, lottery] = await play(box, 'activityId=1027&preview=0', true)
  await lottery.getByText('x2', { exact: true }).waitFor()
  const start = lottery.locator('.blind-box-button')
  await start.tap()
  // The second tap comes while the first draw is under way. It must not count: x2 goes down to x1,
  // and one draw has been sent.
  await start.tap()
  await seen(page, lottery, '抽中了山野珐琅马克杯')
  await lottery.getByText('x1', { exact: true }).waitFor()
  expect(await draws()).toEqual([''])
})

it('points are spent after a question only, and lead to a draw whatever happens in between', async () => {
  // This hasExchanged makes the page ask before it spends points, unlike the one in bought below.
  // It is set 99 times so that each look at the price gets the same answer.
  await next({ path: 'queryLottery2C', data: { lotteryId: 'lottery-1027', lotteryStyle: 98931003, remainCount: 0, buyPoint: 20, hasExchanged: '12781002' }, times: 99 })
  const [page, lottery] = await play(box, 'activityId=1027&preview=0')
  const start = lottery.locator('.blind-box-button')
  await start.tap()
  await lottery.getByText('是否消耗 20 积分参与抽奖').waitFor()
  await close(lottery)
  await moment(page)
  // Closing the question has neither exchanged points nor drawn.
  expect([await asked('/exchangeLottery'), await draws()]).toEqual([[], []])

  // From here the points cannot be read, and the next three draws fail: two are refused with a
  // message, the third gets a 502.
  await next({ path: 'myCount', status: 500, times: 9 })
  await next({ path: 'userLottery', code: 500, message: '系统繁忙', times: 2 })
  await next({ path: 'userLottery', status: 502 })
  await start.tap()
  await lottery.getByText('确定抽奖').tap()
  // 确定抽奖 sends the first draw. The first round waits for it and taps for the second, the second
  // round waits for that and taps for the third.
  for (const tries of [1, 2]) {
    await expect.poll(draws).toHaveLength(tries)
    await rest(page)
    await start.tap()
  }
  // The third answer is lost: nobody draws again before he has looked.
  await lottery.getByText('查看奖品').tap()
  await tree(page, '/pagesEvent/surprise-blind-box/detail/index')
  await rest(page)
  // Back from the page of the prizes, where he has now looked; the next tap may draw again.
  await page.evaluate(() => history.back())
  await rest(page)
  await start.tap()
  await seen(page, lottery)
  const ids = await draws()
  // All four draws carry the same id, so the points of the one exchange were kept through the
  // three failures.
  expect(ids).toEqual([expect.stringMatching(/^E\d+$/), ids[0], ids[0], ids[0]])
  expect(await asked('/exchangeLottery')).toHaveLength(1)
})

it('whoever closes the lottery while it plays is asked nothing at the next draw', async () => {
  const page = await open(`/pages/webview/index?url=${encodeURIComponent(`${treeUrl}${box}?activityId=1027&preview=0`)}`, { user: 0 })
  for (const draw of [1, 2]) {
    const lottery = await tree(page, box)
    await lottery.locator('.blind-box-button').tap()
    // The requests are counted across the reload, so the second round waits for two. A question
    // would hold the draw back, and the poll would fail.
    await expect.poll(draws).toHaveLength(draw)
    await moment(page)
    // Comes while the lottery still plays. play is not used here, so no timers have been run
    // ahead.
    await page.reload()
  }
})

/**
 * No draws are left and one costs 20 points, but the page buys it without a question.
 */
const bought = { lotteryId: 'lottery-1027', lotteryStyle: 98931003, remainCount: 0, buyPoint: 20, hasExchanged: '12781001' }

it.each(['查看奖品', '我的奖品'])('whoever has seen by %s what a draw brought that he heard nothing of draws anew at the next tap', async (way) => {
  await next({ path: 'queryLottery2C', data: bought, times: 99 })
  // The answer to the draw gets lost. The first two requests for the result bring nothing either,
  // one being empty and one failing, so what was won stays open until the user looks.
  await next({ path: 'userLottery', lost: true })
  await next({ path: 'queryUserLotteryResult', data: {} })
  await next({ path: 'queryUserLotteryResult', status: 502 })
  const [page, lottery] = await play(box, 'activityId=1027&preview=0')
  const start = lottery.locator('.blind-box-button')
  await start.tap()
  // One way leads to a page of its own and back through the history; the other opens a sheet
  // within the lottery, which has to be closed again.
  if (way === '查看奖品') {
    await lottery.getByText(way).tap()
    await (await tree(page, '/pagesEvent/surprise-blind-box/detail/index')).getByText('山野珐琅马克杯').waitFor()
    await rest(page)
    await page.evaluate(() => history.back())
  }
  else {
    await lottery.getByText('知道了').tap()
    await rest(page)
    await lottery.getByText(way, { exact: true }).tap()
    await lottery.locator('.prize').getByText('山野珐琅马克杯').waitFor()
    await rest(page)
    await lottery.locator('.sheet-head .app-icons:visible').tap()
  }
  await rest(page)
  await start.tap()
  await seen(page, lottery, '道路救援服务卡')
  const ids = await draws()
  // Two different ids and two exchanges: the first draw is settled once its prize has been seen,
  // so the next tap pays for a new one and does not repeat the old id.
  expect([new Set(ids).size, (await asked('/exchangeLottery')).length]).toEqual([2, 2])
})

it('where nobody knows whether points have gone, no more go without a question', async () => {
  await next({ path: 'queryLottery2C', data: bought, times: 99 })
  // The exchange gets lost, not the draw. The page cannot tell whether the points are gone.
  await next({ path: 'exchangeLottery', lost: true })
  const [page, lottery] = await play(box, 'activityId=1027&preview=0')
  const start = lottery.locator('.blind-box-button')
  await start.tap()
  await lottery.getByText('没有收到兑换结果，积分可能已经扣除').waitFor()
  await rest(page)
  await start.tap()
  // bought would let the page pay without asking, but after the lost exchange the question comes
  // back.
  await lottery.getByText('是否消耗 20 积分参与抽奖').waitFor()
  // So far one exchange has been sent and no draw, as there was no id to draw with.
  expect([await draws(), (await asked('/exchangeLottery')).length]).toEqual([[], 1])
  await rest(page)
  await lottery.getByText('确定抽奖').tap()
  await seen(page, lottery, '山野珐琅马克杯')
  // The second exchange is the one he agreed to, and it led to the only draw.
  expect([await draws(), await asked('/exchangeLottery')].map(({ length }) => length)).toEqual([1, 2])
})

it('the light runs to the first prize too, and nothing else happens meanwhile', async () => {
  const [page, lottery] = await play(turning, 'activityId=1002&preview=0')
  await lottery.locator('.nine-grid-button').tap()
  await lottery.locator('.nine-grid-lit').waitFor()
  // This tap and the next come while the light runs. Neither may open the prizes or send another
  // draw.
  await lottery.getByText('我的奖品').tap()
  await lottery.locator('.nine-grid-button').tap()
  await seen(page, lottery)
  // findIndex gives -1 where no cell is lit, so 0 means that the first cell is.
  expect(await lottery.locator('.nine-grid-cell').evaluateAll(cells => cells.findIndex(cell => cell.classList.contains('nine-grid-lit')))).toBe(0)
  expect(await lottery.getByText('奖励明细').count()).toBe(0)
  expect(await draws()).toEqual([''])
})

it('the wheel brings the prize to the top, and shows one that is not on it all the same', async () => {
  // Answers for two draws in turn: 505 is the fifth prize on the wheel, 999 is none of them.
  await next({ path: 'userLottery', data: { prizeId: 505, noticeDesc: '第五格' } })
  await next({ path: 'userLottery', data: { prizeId: 999, noticeDesc: '不在转盘上' } })
  const [page, lottery] = await play(turning, 'activityId=1026&preview=0')
  await lottery.locator('.wheel-start').tap()
  await seen(page, lottery, '第五格')
  // The page's clock does not move animations of the browser. They are finished by hand, so that
  // the disc is measured where it comes to stand.
  await lottery.locator('.wheel-disc').evaluate(disc => disc.getAnimations().forEach(turn => turn.finish()))
  const [wheel, prize] = await Promise.all([lottery.locator('.wheel'), lottery.locator('.wheel-prize').nth(4)].map(element => element.boundingBox()))
  // The middles may differ by less than half a pixel. A prize at the very bottom would pass this
  // too, so the next check wants its upper edge in the top quarter of the wheel.
  expect(prize!.x + prize!.width / 2).toBeCloseTo(wheel!.x + wheel!.width / 2, 0)
  expect(prize!.y).toBeLessThan(wheel!.y + wheel!.height / 4)
  await close(lottery)
  await rest(page)
  await lottery.locator('.wheel-start').tap()
  await won(lottery).getByText('不在转盘上').waitFor()
})

it('a preview draws nothing', async () => {
  const [page, lottery] = await play(turning, 'activityId=1002&preview=1')
  await lottery.locator('.nine-grid-button').tap()
  await moment(page)
  // Every draw begins by asking anew what it costs.
  expect(await asked('/queryLottery2C')).toHaveLength(1)
})

/**
 * One piece of goods and one card, both not yet claimed. The tests change isOrdered to 12781001
 * for a prize that has been.
 */
const prizeList = [
  { prizeId: 501, prizeName: '马克杯', prizeType: 98951001, isOrdered: 12781002, boutiqueId: 9, detailId: 8, prizeQuantity: 1 },
  { prizeId: 503, prizeName: '救援卡', prizeType: 98951004, isOrdered: 12781002, cardId: 'c', detailId: 7, cardQuantity: 1 },
]

it('goods go to the default address or to one picked for them; what is refused can be claimed again', async () => {
  // The first two requests find both prizes open, the third finds the goods ordered.
  await next({ path: 'queryUserLotteryResult', data: { prizeList }, times: 2 })
  await next({ path: 'queryUserLotteryResult', data: { prizeList: [{ ...prizeList[0], isOrdered: 12781001 }] } })
  // Both answers carry the code 200. Only the message tells them apart: a text is a refusal, null
  // a success.
  await next({ path: 'lunvekOrder', data: { resultCode: 200, message: '库存不足' } })
  await next({ path: 'lunvekOrder', data: { resultCode: 200, message: null } })
  // With opne=details the prizes show at once, and 去领取 can be tapped without opening them first.
  const [page, lottery] = await play(turning, 'activityId=1026&preview=0&opne=details', true)
  await lottery.getByText('去领取').first().tap()
  const home = lottery.getByText('四川省成都市武侯区人民南路四段27号')
  await home.waitFor()

  const toShop = lottery.getByText('添加收货地址')
  await toShop.tap()
  // What was chosen for another order is nobody's choice here.
  await page.evaluate(() => localStorage.setItem('address', JSON.stringify({ type: 'object', data: { id: 2, userAddressDetail: '漕溪北路88号' } })))
  // Goes back without picking anything. The default address has to stand as before, in spite of
  // the one in the storage.
  await page.locator('.bar-left .app-icons:visible').first().tap()
  await moment(page)
  await home.waitFor()
  await toShop.tap()
  await page.getByText('漕溪北路88号').tap()
  await lottery.getByText('上海市上海市徐汇区漕溪北路88号').waitFor()

  await lottery.getByText('确认领取').tap()
  await lottery.getByText('库存不足').waitFor()
  await rest(page)
  await lottery.getByText('确认领取').tap()
  await lottery.getByText('领取成功').waitFor()
  // The first order is the one that was refused; the second has to carry the address that was
  // picked.
  const [, order] = await asked('/lunvekOrder')
  expect(order).toMatchObject({ query: { boutiqueId: '9', detailId: '8', prizeQuantity: '1' }, body: { userAddressName: '周野', userAddressRegion: '徐汇区', userOwnerPhone: '13800138000', orderSource: 'app' } })
  await close(lottery)
  await rest(page)
  // For goods this leads to the orders. For a card, as in the next test, it leads to the cards
  // instead.
  await lottery.locator('.prize-way').tap()
  await page.waitForURL('**/pagesShopOrder/order/orderList')
})

it('goods take a real name, a card does not', async () => {
  // Both prizes are open at first. The next request finds the card claimed, which is what the page
  // sees after the exchange.
  await next({ path: 'queryUserLotteryResult', data: { prizeList } })
  await next({ path: 'queryUserLotteryResult', data: { prizeList: [{ ...prizeList[1], isOrdered: 12781001, cardType: 98971001 }] } })
  await next({ path: 'exchangeCardForLottery', data: true })
  const detail = '/pagesEvent/surprise-blind-box/detail/index'
  // This user has no verified name. The page of the prizes is opened by itself, without play, so
  // the waits here are real time.
  const page = await open(`${detail}?activityId=1026&lotteryId=lottery-1026`, { user: 2 })
  await page.getByText('去领取').first().tap()
  await page.getByText('您还未进行实名认证，请设置实名认证信息').waitFor()
  await page.getByText('取消', { exact: true }).tap()
  await moment(page)
  // The last one is the card, which goes through for the same user whom the goods have just turned
  // away.
  await page.getByText('去领取').last().tap()
  await page.getByText('领取成功').waitFor()
  await close(page)
  await moment(page)
  await page.locator('.prize-way').tap()
  await wanted(page, '/pagesMine/equity-center/index?activeNum=1&isQy=1')
})

it('the task to share points at the icon, which passes the lottery on', async () => {
  const [page, lottery] = await play(turning, 'activityId=1002&preview=0')
  await lottery.getByText('完成任务得免费抽奖机会').tap()
  await lottery.getByText('去完成').first().tap()
  await lottery.getByText('分享获得抽奖机会').tap()
  // The tasks lie over the page and are closed first, so that the icon can be reached.
  await lottery.locator('.sheet-head .app-icons:visible').tap()
  await rest(page)
  await lottery.locator('#share-btn').tap()
  // Only the beginning of the shared data is compared here and the lottery flag on its own below,
  // so the fields in between are left open.
  await wanted(page, '/pages/placard/index?shareData={"href":"/pagesEvent/activity/detail/detail?id=1002&activitytype=online&preview=0&from=share","title":"秋日抽奖 & 探享礼"')
  await wanted(page, '"isLottery":true')
  await (await tree(page, '/pages/placard/index')).getByText('微信').tap()
  // The task is reported once, after a way to share has been chosen. The request follows the tap,
  // hence the poll.
  await expect.poll(() => bodies('/processAssistantMission')).toEqual([{ missionType: '98991001', shareActivityId: '1002' }])
})

// Without a param the form is empty and creates an address. With one it is filled in and edits it,
// and id and isDefault have to come back unchanged although nobody typed them.
it.each([
  ['a new one', '', '/naToC/createAddress', { receiverName: '小满', province: '广东省' }],
  ['another one', `?param=${encodeURIComponent(JSON.stringify({ id: 5, receiverName: '林深', receiverMobile: '13800138000', province: '四川省', city: '成都市', region: '武侯区', address: '人民南路', isDefault: 12781001 }))}`, '/naToC/editAddress', { id: 5, receiverName: '小满', province: '广东省', isDefault: 12781001 }],
])('prizes go to the address that was typed: %s', async (_, query, path, sent) => {
  const page = await open(`/pagesEvent/address/index${query}`, { user: 0 })
  // fill replaces what a field holds, so the same steps serve the empty form and the filled one.
  const type = (row: string, text: string) => page.locator(`#row-${row}`).locator('input, textarea').fill(text)
  await type('receiverName', '小满')
  await type('receiverMobile', '13800138009')
  await type('address', '科苑路 8 号')
  await page.locator('#row-province').tap()
  // The levels come one after the other, each with its own list, so the order matters.
  for (const name of ['广东省', '深圳市', '南山区'])
    await page.locator('.city-item', { hasText: name }).tap()
  await moment(page)
  await button(page, '保存').tap()
  await toast(page, query ? '修改成功' : '新增成功')
  // One request only. What the two cases have in common is given here, and sent adds what differs.
  expect(await bodies(path)).toEqual([expect.objectContaining({ receiverMobile: '13800138009', city: '深圳市', region: '南山区', address: '科苑路 8 号', ...sent })])
})

it.each([[box, 1027], [turning, 1002]])('%s leaves rules and prizes in sight on a short phone', async (route, id) => {
  const page = await open(`${route}?activityId=${id}&preview=0`, { user: 0, width: 375, height: 667 })
  for (const way of ['具体规则', '我的奖品']) {
    // Measured without scrolling. The lower edge has to stay above 640 on a screen of 667, which
    // leaves 27 px free below.
    const { y, height } = (await page.getByText(way).first().boundingBox())!
    expect(y + height).toBeLessThan(640)
  }
})
