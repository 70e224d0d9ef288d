/*
 * Taps a range of places twice in quick succession and checks that one thing at most comes of it.
 * A road gives the route, the place to tap and what must or must not follow; tapTwice does the
 * tapping, and the history position before and after it tells how many pages have opened. The
 * later tests try the phone's way back, a web view, and the phone builds, where the phone's own
 * list of pages is compared instead. Where both gaps run in one test, each round has to bring the
 * app back to its start before the next.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { sessionOf } from '../scripts/lib/browser.mjs'
import { startPhone } from '../scripts/phone/index.mjs'
import { api, appUrl, asked, at, follow, moment, open, phoneBack, port, rested, sharedBrowser, tree } from './app'

/** ms between the two taps; the app knows them by 400 */
const gaps = [80, 300]

/**
 * Both taps go to coordinates that are measured once, so the second hits the same spot of the
 * screen whatever lies there by then. A tap on the locator would look for the element again and
 * could wait for it.
 */
async function tapTwice(page: Page, target: Locator, gap: number) {
  await target.waitFor()
  // The box is measured from the edge of the viewport, as the tap is, so the target has to be in
  // sight before it is measured.
  await target.scrollIntoViewIfNeeded()
  // What has just come has to rest first.
  await moment(page)
  const { x, y, width, height } = (await target.boundingBox())!
  const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  const first = Date.now()
  await tap()
  // The first tap takes time itself, and only the rest of the gap is waited for: with a gap of 80
  // and a tap of 30 ms, 50 are left. A slower tap leaves 0, not a negative wait.
  await page.waitForTimeout(Math.max(0, gap - (Date.now() - first)))
  await tap()
  // A second page or dialog gets time to show up, or the caller would count too early.
  await page.waitForTimeout(900)
}

/** How many pages lie below the one that shows */
const steps = (page: Page): Promise<number> => page.evaluate(() => history.state.position)
/**
 * The same words can stand in several places. Only the visible ones count, and of these the last
 * in the document.
 */
const text = (page: Page, words: string) => page.getByText(words, { exact: true }).locator('visible=true').last()

interface Road {
  route: string
  /** On the way to the place that is tapped */
  before?: (page: Page) => Promise<unknown>
  target: (page: Page) => Locator
  /** The page that opens, if any does */
  leads?: string
  /** What still shows */
  shows?: (page: Page) => Locator
  /** What nobody has asked for */
  never?: string
}

/**
 * A road without leads has to stay on its own route; without shows or never that check has nothing
 * to find.
 */
const roads: Record<string, Road> = {
  'a row': { route: '/pages/mine/index', target: page => text(page, '我的订单'), leads: '/pages/webview/index' },
  'a link beside a title': { route: '/pagesCommunity/club/detail?id=6', target: page => page.locator('.section-more, .tab-nav-more').locator('visible=true').first(), leads: '/pages/webview/index', never: '/deVote' },
  'a button with a question': {
    route: '/pagesShopOrder/order/orderDetail?id=88002',
    target: page => text(page, '取消订单'),
    shows: page => page.getByText('确认取消订单吗？'),
    never: '/cancelOrder',
  },
  'the way out of a sheet': {
    route: '/pagesMine/data/index',
    before: page => text(page, '性别').tap(),
    target: page => page.locator('.actions-cancel'),
    never: '/updateUser',
  },
  'a row below which a sheet comes': {
    route: '/pagesMine/collect/index',
    // Its mark lies where the sheet has its "确定".
    before: page => page.locator('.collected-more').nth(4).evaluate((mark) => {
      const list = mark.closest('uni-scroll-view')!.querySelector('.uni-scroll-view .uni-scroll-view')!
      // Scrolls by what the mark is away from 665 px below the top: a mark at 900 moves the list
      // by 235 and ends at 665.
      list.scrollBy(0, mark.getBoundingClientRect().top - 665)
    }),
    target: page => page.locator('.collected-more').nth(4),
    shows: page => page.getByText('确定取消收藏？'),
    never: '/usercollect',
  },
  'a province': {
    route: '/pagesCommunity/partner/index',
    before: page => page.locator('.bar-city-name').tap(),
    target: page => text(page, '浙江省'),
    shows: page => page.locator('.city-list').getByText('杭州市'),
  },
  'the way to the owner\'s view': {
    route: '/pages/quro/index',
    // Without the guide, and from the showcase again.
    before: async (page) => {
      await page.evaluate(() => localStorage.setItem('novice_quro', 'true'))
      await page.evaluate(() => localStorage.removeItem('isMyCarFlag'))
      // The page has already started with the old storage; the reload makes it start again with
      // the changed one.
      await page.reload()
    },
    target: page => page.locator('.series-bar-car'),
    shows: page => page.locator('.vehicle-plate'),
  },
  'a menu': { route: '/pages/index/index', target: page => page.locator('.header-plus:visible'), shows: page => page.locator('.header-menu') },
  'a tab': { route: '/pages/index/index', target: page => page.locator('.uni-tabbar__item').last(), leads: '/pages/mine/index' },
}

it.each(Object.entries(roads))('two quick taps on %s do one thing', async (_, { route, before, target, leads, shows, never }) => {
  const page = await open(route, { user: 0 })
  for (const gap of gaps) {
    // The first round uses the page as it was opened. The second loads the route again, which
    // clears away what the first has left open.
    if (gap !== gaps[0])
      await page.goto(appUrl + route)
    await before?.(page)
    // Counted after the way to the place, so that a page opened by before is not taken for one
    // opened by the taps.
    const begun = await steps(page)
    await tapTwice(page, target(page), gap)
    // Only the web view adds a page: leads to it gives 1, a tab or no leads gives 0. Two web views
    // would give 2. The query is cut off the route because a pathname has none.
    expect([new URL(page.url()).pathname, await steps(page) - begun], `${gap} ms`).toEqual([leads ?? route.split('?')[0], Number(leads === '/pages/webview/index')])
    if (shows)
      await expect.poll(() => shows(page).isVisible(), { message: `${gap} ms` }).toBe(true)
    expect(never ? await asked(never) : [], `${gap} ms`).toEqual([])
  }
})

it('nor does what the phone\'s own way back has uncovered take a tap', async () => {
  const page = await open('/pages/startup/startup', { user: 0 })
  await page.getByText('跳过').tap()
  await page.locator('uni-tabbar').getByText('我的').tap()
  await rested(page)
  await text(page, '我的订单').tap()
  await at(page, '/pages/webview/index')
  await page.waitForTimeout(1500)
  // The wait begins together with the way back, as the mark may be gone again once phoneBack is
  // done.
  await Promise.all([page.locator('[data-page="pages/mine/index"] .resting').first().waitFor({ state: 'attached', timeout: 5000 }), phoneBack(page)])
})

it('also in the app\'s web view, from it to the app, and back', async () => {
  const page = await follow('/pagesMine/settings/index', { user: 0 })
  const settings = await tree(page, '/pagesMine/settings/index')
  for (const gap of gaps) {
    await tapTwice(page, settings.getByText('个人资料', { exact: true }), gap)
    const profile = await tree(page, '/pagesMine/data/index')
    // The second tap can fall on the profile page that has just come, and must not have opened a
    // sheet or popup there.
    expect(await profile.locator('.actions, .app-popup:visible').count(), `${gap} ms`).toBe(0)
    // This is also the way back to the settings, from which the next round starts.
    await tapTwice(page, profile.locator('.bar-left:visible'), gap)
    expect(new URL(settings.url()).pathname, `${gap} ms`).toContain('/pagesMine/settings/index')
  }
})

it.each(['android', 'ios'])('and in the phone build of %s', async (os) => {
  const phone = await startPhone(sharedBrowser(), { os, port, scale: 1, storage: await sessionOf(api) })
  await phone.until('/pages/startup/startup')
  await phone.jump('switchTab', '/pages/mine/index')
  await phone.until('/pages/mine/index')
  await phone.settled()
  for (const gap of gaps) {
    const { page } = phone.view()
    await tapTwice(page, text(page, '我的订单'), gap)
    await phone.settled()
    // The whole list is compared, so a second web view would show as a third entry.
    expect(phone.pages(), `${gap} ms`).toEqual(['/pages/mine/index', '/pages/webview/index'])
    phone.back()
    await phone.until('/pages/mine/index')
  }
  await phone.jump('navigateTo', '/pagesShop/productDetail/productDetail?productCode=QP1002')
  await phone.settled()
  const { page } = phone.view()
  for (const gap of gaps) {
    await tapTwice(page, text(page, '加入购物车'), gap)
    expect(await page.locator('.sku').isVisible(), `${gap} ms`).toBe(true)
    // Here the way back closes the sheet, which has to be gone before the next round taps the
    // button it covered.
    phone.back()
    await page.locator('.sku').waitFor({ state: 'hidden' })
  }
  expect(phone.faults).toEqual([])
  await phone.stop()
}, 120_000)
