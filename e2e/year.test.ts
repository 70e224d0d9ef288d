/*
 * Takes users through the summary page: lighting the year, sharing the poster, playing the films.
 * The first two tests let time pass as it does for a user and wait for what appears; the third
 * installs a clock in the page and jumps ahead. A coming answer is arranged with next before the
 * tap or load that needs it, and asked and phoneCalls show afterwards what the page sent.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, drag, moment, next, open, phoneCalls } from './app'

const route = '/pages/h5/summary'
const light = (page: Page) => page.getByText('点亮', { exact: true })
const tick = (page: Page) => page.getByText('我已阅读并同意').tap()
const back = (page: Page) => page.locator('.summary-icon').tap()

async function begun(page: Page) {
  // The loader has to be seen before its removal means anything. Here it must also have left the
  // document, not just be hidden.
  await page.locator('.loader').waitFor()
  await page.locator('.loader').waitFor({ state: 'detached' })
}

it('the year is lit up once, by whoever has agreed, and waits for a slow answer', async () => {
  const page = await open(route, { user: 0 })
  await begun(page)
  await light(page).tap()
  await page.getByText('请先同意授权协议').waitFor()
  await tick(page)
  await moment(page)
  expect(await asked('/myReport/2025')).toEqual([])

  await next({ path: 'myReport', code: 500, message: '报告还在路上' })
  await light(page).tap()
  await page.getByText('报告还在路上').waitFor()
  await page.locator('.summary-mask').waitFor({ state: 'hidden' })
  // Leaves the page 2.5 s without an answer. The look 1.7 s after the taps falls inside that gap,
  // with up to 0.8 s to spare, so the closing is seen before the report.
  await next({ path: 'myReport', delay: 2500 })
  await light(page).tap()
  await light(page).tap()
  await page.waitForTimeout(1700)
  expect(await page.locator('.summary-closing').isVisible()).toBe(true)
  await page.getByText('Hi，').waitFor()
  expect(await page.locator('.report-line').first().textContent()).toContain('山野行者')
  // One request that failed and one that was delayed; the second of the two quick taps added none.
  expect(await asked('/myReport/2025')).toHaveLength(2)
})

it('its poster is shared even where it cannot be stored, and the way back leads through the story', async () => {
  const page = await open(route, { user: 0 })
  await begun(page)
  await tick(page)
  await light(page).tap()
  await page.getByText('Hi，').waitFor()
  await page.locator('.summary-mask').waitFor({ state: 'hidden' })
  // Only the page in front has its lines, and a pager that still moves takes no finger.
  while (!await page.getByText('正等你开启').count()) {
    await drag(page, 600, 200)
    await moment(page)
  }
  await page.getByText('生成报告').tap()
  await next({ path: 'genSignature', code: 500, message: '忙', times: 2 })
  await page.getByText('分 享').tap()
  await page.getByText('微信', { exact: true }).tap()
  // The whole list is compared, so the share must be the one call to the phone.
  await expect.poll(() => phoneCalls(page), { timeout: 10_000 }).toEqual([['share', expect.objectContaining({ type: 2, scene: 'WXSceneSession', imageUrl: expect.stringMatching(/^(?!http)./) })]])
  expect((await asked('/reportH5')).map(({ body }) => body)).toEqual(['H5', 'wechat'].map(shareType => ({ operateType: 'share', shareType })))

  await page.locator('.mark-head .app-icons').tap()
  await back(page)
  await page.getByText('正等你开启').waitFor()
  await back(page)
  // Still ticked. Whoever leaves while it is lit up again has left.
  await light(page).tap()
  await expect.poll(() => asked('/myReport/2025')).toHaveLength(2)
  await back(page)
  await at(page, '/pages/index/index')
})

it('the report opens without its first film, and each film begins with its page', async () => {
  const page = await open('/pages/h5/agreement', { user: 1 })
  // This request is never answered. The route is set before the summary page loads, or the film
  // could arrive first.
  await page.route('**/nb/1.mp4', () => {})
  await next({ path: 'queryParams', holding: '10000071', data: [{ 10000071: '' }] })
  await page.clock.install()
  await page.goto(page.url().replace('agreement', 'summary'))
  await page.locator('.loader').waitFor()
  // The loader is still there after this jump and must go after 2.5 s more, so the wait for the
  // film ends without the film.
  await page.clock.runFor(9000)
  expect(await page.locator('.loader').count()).toBe(1)
  await page.clock.runFor(2500)
  await page.locator('.loader').waitFor({ state: 'detached' })
  await tick(page)
  const plays = () => page.evaluate(() => Array.from(document.querySelectorAll<HTMLVideoElement>('.report-page video'), film => !film.paused))
  expect(await plays()).toEqual([false, false])
  await light(page).tap()
  await expect.poll(plays, { timeout: 8000 }).toEqual([true, false])
})
