// A phone-sized Chromium on the app, for pictures and for tests.
import { chromium as playwright } from 'playwright-core'
import { chromium } from './chromium.mjs'

export const launch = () => playwright.launch({ executablePath: chromium(), args: ['--lang=zh-CN'] })

/** A value as the framework keeps it in its storage */
export const stored = value => typeof value === 'string' ? value : JSON.stringify({ type: typeof value, data: value })

/** What a login leaves in the phone's storage. */
export async function sessionOf(api, user = 0) {
  const answer = await fetch(`${api}/test/session`, { method: 'POST', body: JSON.stringify({ user }) })
  const session = await answer.json()
  return {
    USER_KEY: session.user,
    TOKEN_KEY: session.token,
    TOKEN_EXPRIRE_TIME: Date.now() + 7 * 86400_000,
    shop_token: session.shopToken,
    shop_user_info: { id: session.user.id },
  }
}

/** Guides lie over their pages on the first visit. */
export const seen = { novice_explore: 'true', novice_community: 'true' }

/**
 * A phone: 375 × 812, with a notch unless told otherwise.
 * `storage` is what it remembers, `phone` what `window.quroPhone` shall find there.
 */
export async function phone(browser, { storage = {}, phone = {}, width = 375, height = 812, notch = true, scale = 2 } = {}) {
  const context = await browser.newContext({ viewport: { width, height }, deviceScaleFactor: scale, hasTouch: true, isMobile: true, locale: 'zh-CN', timezoneId: 'Asia/Shanghai' })
  await context.addInitScript(([items, script]) => {
    // Pages in a web view get their session from the app.
    if (window !== window.top)
      return
    window.quroPhone ??= script
    // Only the first page of a phone's life begins with this; later ones go on with what is there.
    if (sessionStorage.getItem('test-begun'))
      return
    sessionStorage.setItem('test-begun', 'yes')
    for (const [name, value] of Object.entries(items))
      localStorage.setItem(name, value)
  }, [Object.fromEntries(Object.entries({ ...seen, ...storage }).map(([name, value]) => [name, stored(value)])), phone])
  const page = await context.newPage()
  if (notch) {
    const devtools = await context.newCDPSession(page)
    await devtools.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 44, bottom: 34 } })
  }
  return page
}
