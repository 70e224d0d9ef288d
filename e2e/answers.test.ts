import { expect, it } from 'vitest'
import { api, faults, open } from './app'
import { routesOf, show } from './every-route'

/** What most pages want to know */
const query = '?id=1&vin=LUR8C7G04PA000102&from=detail&type=4&appraiseId=a1&productCode=1&key=a&mobile=13800138001&billType=CATC&orderId=5'

it.each([
  ['has nothing', '{"resultCode":200,"code":10000,"data":null}'],
  ['is hidden behind a hotel\'s own page', '<html><body>Wi-Fi</body></html>'],
])('where the back end %s every page says so, and a retry asks again', async (_, body) => {
  const page = await open('/pages/gallery/index', { user: 0 })
  const routes = await routesOf(page)
  const errors: string[] = []
  let asked = 0
  page.on('console', message => message.type() === 'error' && !message.text().includes('Failed to load') && errors.push(message.text()))
  await page.route(`${api}/api*/**`, async (route) => {
    if (route.request().method() === 'OPTIONS')
      return route.continue()
    asked++
    await route.fulfill({ body, contentType: 'application/json', headers: { 'access-control-allow-origin': route.request().headers().origin } })
  })
  for (const route of routes) {
    await show(page, route + query, 150)
    const retry = page.getByText('刷新一下').locator('visible=true').first()
    if (await retry.count()) {
      const before = asked
      await retry.dispatchEvent('click')
      await expect.poll(() => asked, { message: `the retry of ${route}` }).toBeGreaterThan(before)
    }
    expect([...errors, ...faults], route).toEqual([])
  }
}, 180_000)
