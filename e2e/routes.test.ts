import { beforeEach, expect, it } from 'vitest'
import { allowGaps, faults, open } from './app'
import { routesOf, show } from './every-route'

// Pages open here without what they need.
beforeEach(allowGaps)

/** No page may land broken: every route opens for a user, and for a visitor as far as he may go. */
it.each([['a user', 0], ['a visitor', undefined]])('every route opens without a fault for %s', async (_, user) => {
  const page = await open('/pages/index/index', { user })
  const routes = await routesOf(page)
  expect(routes.length).toBeGreaterThan(5)
  for (const route of routes) {
    const before = faults.length
    await show(page, route, 60)
    expect(faults.slice(before), route).toEqual([])
  }
}, 180_000)
