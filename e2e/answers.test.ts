/*
 * Shows the app answers it cannot use, and checks that its pages survive them and can ask again.
 * In the first test several pages share one list of routes, and each page's questions are answered
 * in the browser with one fixed body and counted. The second leaves the answering to the back end,
 * hands it an incomplete record before the route opens, and compares its log of requests around a
 * retry.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { api, asked, faults, next, open } from './app'
import { routesOf, show } from './every-route'

/** What most pages want to know */
const query = '?id=1&vin=LUR8C7G04PA000102&from=detail&type=4&appraiseId=a1&productCode=1&key=a&mobile=13800138001&billType=CATC&orderId=5&orderNo=5'

/** How many pages share the routes */
const SIDE_BY_SIDE = 4

/** A page to whose every question there is one answer, and how often it has asked. */
async function answered(body: string) {
  // What the page asks while it opens still reaches the back end and is not counted, since the
  // route below is set up afterwards.
  const page = await open('/pages/gallery/index', { user: 0 })
  const errors: string[] = []
  page.on('console', message => message.type() === 'error' && !message.text().includes('Failed to load') && errors.push(message.text()))
  const told = { page, errors, asked: 0 }
  await page.route(`${api}/api*/**`, async (route) => {
    // The browser's own question before a cross-origin request is let through, and does not count
    // as one of the app's.
    if (route.request().method() === 'OPTIONS')
      return route.continue()
    told.asked++
    // App and back end have different ports, so without this header the browser would keep the
    // body from the page.
    await route.fulfill({ body, contentType: 'application/json', headers: { 'access-control-allow-origin': route.request().headers().origin } })
  })
  return told
}

/** A success of both back ends. Where the shop has a list, `data` stands in its place, too. */
const success = (data: unknown) => JSON.stringify({ resultCode: 200, code: 10000, data, queryResult: data })
const rows = [{ other: 1 }]

const retryOf = (page: Page) => page.getByText('刷新一下').locator('visible=true').first()

it.each([
  ['has nothing', success(null)],
  ['is hidden behind a hotel\'s own page', '<html><body>Wi-Fi</body></html>'],
  ['answers a text', success('x')],
  ['answers a number', success(7)],
  ['answers rows without their fields', success({ rows, list: rows, total: 1 })],
  ['answers a list in place of a record', success(rows)],
])('where the back end %s no page breaks, and a retry asks again', async (_, body) => {
  const pages = await Promise.all(Array.from({ length: SIDE_BY_SIDE }, () => answered(body)))
  const routes = await routesOf(pages[0].page)
  await Promise.all(pages.map(async (told) => {
    // Nothing is awaited between taking a route and holding it, so no two pages get the same
    // entry.
    for (let route = routes.pop(); route; route = routes.pop()) {
      await show(told.page, route + query, 150)
      const retry = retryOf(told.page)
      if (await retry.count()) {
        const before = told.asked
        // A page that has just come takes no tap for a moment, and one that goes on by itself needs none.
        await expect.poll(async () => {
          // A click that fails is dropped, because the poll comes round and tries again.
          if (await retry.count())
            await retry.dispatchEvent('click', {}, { timeout: 1000 }).catch(() => {})
          return told.asked > before || !await retry.count()
        }, { message: `the retry of ${route} asks again` }).toBe(true)
      }
      // `faults` is shared by all the pages, so one listed under this route may be another page's;
      // its text begins with the address.
      expect([...told.errors, ...faults], route).toEqual([])
    }
  }))
}, 180_000)

it.each([
  ['an order of the shop without a state', '/pagesShopOrder/order/orderDetail?id=88005', 'getOrderDetailById', { queryResult: { list: [{ id: 88005, payAmount: 100 }], total: 1 } }],
  ['an order of the accessory store without an amount', '/pagesCar/store/order-detail?orderNo=VM1', 'queryOrderDetailByOrderNo', { orderNo: 'VM1', status: 61600001 }],
  ['a ticket without a price', '/pagesCommunity/activity/ticket?id=1', 'activityEdit', { id: '1', activity_name: '营地之夜', ticketList: [{ ticketType: 97341001 }] }],
])('%s is not there, and can be asked for again', async (_, route, path, data) => {
  await next({ path, data, times: 1 })
  const page = await open(route, { user: 0 })
  await retryOf(page).waitFor()
  const times = async () => (await asked()).filter(({ path: other }) => other.includes(path)).length
  // Read once the retry shows, so that the question which led to it is already counted.
  const before = await times()
  await retryOf(page).tap()
  await expect.poll(times).toBeGreaterThan(before)
})
