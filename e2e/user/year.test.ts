/*
 * Walks the summary page from its loader through the lit-up year to the shared poster, while the
 * tests push the page's clock forward themselves. Waiting goes through until, which alternates a
 * step of page time with a look at the page. Answers are arranged with next or held back by a
 * route; what the page sent is read with asked and phoneCalls, after the taps that cause it.
 */
import type { Page, Route } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, drag, next, open, phoneBack, phoneCalls } from '../app'

const route = '/pages/h5/summary'
const light = (page: Page) => page.getByText('点亮', { exact: true })
const tick = (page: Page) => page.getByText('我已阅读并同意').tap()

/** The story takes its time; whoever tests it does not wait for it. */
async function until(page: Page, there: () => Promise<unknown>) {
  await expect.poll(async () => {
    // Time moves first and the look comes after, so nine seconds of story pass in eighteen steps.
    // The 15 s limit counts outside the page.
    await page.clock.runFor(500)
    return Boolean(await there())
  }, { timeout: 15_000 }).toBe(true)
}
/**
 * isHidden answers at once and is also true for an element that does not exist yet, so a caller
 * must know that the part has appeared.
 */
const gone = (page: Page, part: string) => until(page, () => page.locator(part).isHidden())
const told = (page: Page, text: string) => until(page, () => page.getByText(text).count())

async function begin(user = 0) {
  const page = await open(route, { user, clock: true })
  // Without this wait, gone could succeed before the page has drawn its loader.
  await page.locator('.loader').waitFor()
  await gone(page, '.loader')
  return page
}

async function back(page: Page) {
  await page.locator('.summary-icon').tap()
  await page.clock.runFor(600)
}

it('the year is lit up once, by whoever has agreed, and waits for a slow answer', async () => {
  const page = await begin()
  await light(page).tap()
  await page.getByText('请先同意授权协议').waitFor()
  await tick(page)
  await page.clock.runFor(600)
  expect(await asked('/myReport/2025')).toEqual([])

  await next({ path: 'myReport', code: 500, message: '报告还在路上' })
  await light(page).tap()
  await told(page, '报告还在路上')
  await gone(page, '.summary-mask')
  await page.clock.runFor(600)

  const held: Route[] = []
  // The handler keeps the request and gives no answer, so the test decides how slow the server is.
  await page.route('**/myReport/2025*', answer => void held.push(answer))
  await light(page).tap()
  await light(page).tap()
  await page.clock.runFor(4000)
  expect(await page.locator('.summary-closing').isVisible()).toBe(true)
  expect(held).toHaveLength(1)
  await held[0].continue()
  await told(page, 'Hi，')
  expect(await page.locator('.report-line').first().textContent()).toContain('山野行者')
})

it('its poster is shared even where it cannot be stored, and the way back leads through the story', async () => {
  const page = await begin(2)
  await tick(page)
  await light(page).tap()
  await gone(page, '.summary-start')
  await gone(page, '.summary-mask')
  // Only the page in front has its lines, and a pager that still moves takes no finger.
  while (!await page.getByText('正等你开启').count()) {
    await drag(page, 600, 200)
    await page.clock.runFor(700)
  }
  await page.getByText('生成报告').tap()
  await told(page, '分 享')
  // Both signature requests fail, and the share must still carry a picture: the pattern below
  // takes a non-empty imageUrl that does not start with http.
  await next({ path: 'genSignature', code: 500, message: '忙', times: 2 })
  await page.getByText('分 享').tap()
  await page.getByText('微信', { exact: true }).tap()
  await expect.poll(() => phoneCalls(page)).toEqual([['lightStatusBar'], ['share', expect.objectContaining({ type: 2, scene: 'WXSceneSession', imageUrl: expect.stringMatching(/^(?!http)./) })]])
  expect((await asked('/reportH5')).map(({ body }) => body)).toEqual(['H5', 'wechat'].map(shareType => ({ operateType: 'share', shareType })))

  await phoneBack(page)
  await page.locator('.mark-poster').waitFor({ state: 'hidden' })
  expect(await page.getByText('去 发 帖').isVisible()).toBe(true)
  await back(page)
  await page.getByText('正等你开启').waitFor()
  await back(page)
  // Still ticked. Whoever leaves while it is lit up again has left.
  await light(page).tap()
  // One request from the first lighting and one from this; the page is left once the second has
  // gone out.
  await expect.poll(() => asked('/myReport/2025')).toHaveLength(2)
  await back(page)
  await at(page, '/pages/index/index')
})

it('the report opens without its first film, and each film begins with its page', async () => {
  await next({ path: 'queryParams', holding: '10000071', data: [{ 10000071: '' }] })
  const page = await open('/pages/h5/agreement', { user: 1, clock: true })
  // A handler that does nothing leaves the film pending for good. It must be in place before the
  // summary page loads, hence the start on another page.
  await page.route('**/nb/1.mp4', () => {})
  await page.goto(page.url().replace('agreement', 'summary'))
  await page.locator('.loader').waitFor()
  await page.clock.runFor(9000)
  expect(await page.locator('.loader').count()).toBe(1)
  await gone(page, '.loader')
  await tick(page)
  const plays = () => page.evaluate(() => Array.from(document.querySelectorAll<HTMLVideoElement>('.report-page video'), film => !film.paused))
  expect(await plays()).toEqual([false, false])
  await light(page).tap()
  // The joined text also requires exactly two films, the first playing and the second paused.
  await until(page, async () => String(await plays()) === 'true,false')
})
