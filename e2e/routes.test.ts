import { expect, it } from 'vitest'
import { faults, open } from './app'

/** No page may land broken: every route opens for a user, and for a visitor as far as he may go. */
it.each([['a user', 0], ['a visitor', undefined]])('every route opens without a fault for %s', async (_, user) => {
  const page = await open('/pages/index/index', { user })
  const routes: string[] = await page.evaluate(() => (window as any).__uniRoutes.map((route: any) => `/${route.meta.route}`))
  expect(routes.length).toBeGreaterThan(5)
  for (const route of routes) {
    const before = faults.length
    await page.evaluate((path) => {
      history.pushState({}, '', path)
      dispatchEvent(new PopStateEvent('popstate', { state: {} }))
    }, route)
    await page.waitForTimeout(60)
    expect(faults.slice(before), route).toEqual([])
  }
}, 120_000)
