import type { Page } from 'playwright-core'

export const routesOf = (page: Page): Promise<string[]> => page.evaluate(() => (window as any).__uniRoutes.map((route: any) => `/${route.meta.route}`))

/** Faster than a new start of the app for each. */
export async function show(page: Page, path: string, wait: number) {
  await page.evaluate((path) => {
    // The router reads its own entries: without the address no page could open another one.
    const state = { current: path }
    history.pushState(state, '', path)
    dispatchEvent(new PopStateEvent('popstate', { state }))
  }, path)
  await page.waitForTimeout(wait)
}
