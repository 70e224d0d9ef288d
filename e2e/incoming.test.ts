/*
 * Checks what reaches the app from outside: the link it is started with, and the notices, links
 * and payment results that come while it runs. start() opens the startup page with a link,
 * running() without one, and send() raises an event in the open page, with push() on top of it for
 * notices. Answers of the service are set with next() before the page opens, since the start
 * already asks for them. asked(), stored() and phoneCalls() tell afterwards what the app did.
 */
import type { Page } from 'playwright-core'
import { describe, expect, it } from 'vitest'
import { api, asked, moment, next, open, phoneCalls, stored, wanted } from './app'

const version = { VERSION_CODE: '2721', VERSION_NAME: '2.1.0', VERSION_DESC: '路书支持离线查看', IS_FORCE: 12781002, url: 'https://download.quro.example/quro.apk' }
const road = '/pagesIndex/road/detail?id=12'
const popup = (page: Page) => page.locator('.global-popup')

/** Starts the app with a link, for a user who has accepted an older privacy policy. */
async function start(phone = {}) {
  // road brings its own slash, so three of them follow the colon. The spread comes last, so a test
  // may add to the phone or replace the argument.
  const page = await open('/pages/startup/startup', { user: 0, storage: { pav: { pav: 2, body: '' } }, phone: { argument: `quro://${road}`, ...phone } })
  await page.getByText('跳过').tap()
  return page
}

/** Something reaches the phone from outside. */
function send(page: Page, event: 'push' | 'reopened', detail: unknown) {
  return page.evaluate(([type, detail]) => void dispatchEvent(new CustomEvent(type as string, { detail })), [event, detail])
}
const push = (page: Page, payload: object, tapped = false) => send(page, 'push', { tapped, payload })

describe('a start', () => {
  it('offers the new version, then opens the link, then asks about the privacy policy', async () => {
    await next({ path: 'checkVersion', data: version })
    const page = await start({ badge: 3 })
    await page.getByText('发现新版本 V2.1.0').waitFor()
    expect(await page.evaluate(() => (window as any).quroPhone.badge)).toBe(0)
    // The link has to wait behind the offer: after 700 ms the address must still be the index
    // page, and road opens once the window is closed.
    await page.waitForTimeout(700)
    expect(page.url()).toContain('/pages/index/index')
    await page.locator('.update-x').tap()
    await wanted(page, road)
    await page.getByText('隐私协议更新通知').waitFor()
    await popup(page).getByText('取消').tap()
    await popup(page).waitFor({ state: 'detached' })
    expect((await phoneCalls(page)).pop()).toEqual(['quit'])

    // The address is cut from its first /pages, which /pagesIndex matches too. The origin stays,
    // and with it the storage; since the refusal accepted nothing, the question returns.
    await page.goto(page.url().replace(/\/pages.*/, '/pages/startup/startup'))
    await page.getByText('跳过').tap()
    await popup(page).getByText('确定').tap()
    await popup(page).waitFor({ state: 'detached' })
    expect(JSON.parse((await stored(page, 'pav'))!).data.pav).toBe(3)
    await expect.poll(async () => (await asked('/saveAcceptRecord'))[0]?.body).toEqual({ pav: 3 })
  })

  it('ends at a forced update, whose buttons are there again after a failure', async () => {
    // With this value the window has no .update-x, while version's own 12781002 leaves it one.
    await next({ path: 'checkVersion', data: { ...version, IS_FORCE: '12781001' } })
    const page = await start({ os: 'android', broken: 'download' })
    await page.getByText('立即下载更新').tap()
    await page.getByText('安装包下载中').waitFor()
    await page.getByText('安装包下载失败，请稍后重试').waitFor()
    await page.evaluate(() => (window as any).quroPhone.broken = undefined)
    await moment(page)
    await page.getByText('立即下载更新').tap()
    await expect.poll(() => phoneCalls(page)).toContainEqual(['install', version.url])
    expect(await page.locator('.update-x').count()).toBe(0)
    expect(page.url()).toContain('/pages/index/index')
  })

  it('opens the link also when nobody answers about news', async () => {
    await next({ path: 'checkVersion', status: 502 })
    await next({ path: 'queryParams', status: 502, times: 9 })
    await wanted(await start(), road)
  })

  it('opens the link also when the session turns out to be over', async () => {
    await next({ path: 'getAppConfig', code: 403 })
    const page = await open('/pages/startup/startup', { user: 0, phone: { argument: `quro://${road}` } })
    await page.getByText('登录状态已失效').waitFor()
    await wanted(page, road)
  })
})

describe('what reaches the running app', () => {
  /** On its first tab, with everything from the start done. */
  async function running() {
    const page = await open('/pages/startup/startup', { user: 0 })
    await page.getByText('跳过').tap()
    await expect.poll(() => stored(page, 'pav')).toBeTruthy()
    return page
  }

  it('a notice shows, is marked as read and leads to its page', async () => {
    const page = await running()
    await page.waitForTimeout(300)
    // The type comes as a string here and as a number below; both must give a popup. The id has to
    // keep its zeros: turned into a number it would be reported as 1.
    await push(page, { type: '2', ball: 1, title: '星空露营', content: '开始报名', id: '00001', url: road })
    await popup(page).getByText('确认').tap()
    await wanted(page, road)
    expect((await asked('/message/v1/read')).map(({ body }) => body)).toEqual([{ id: '00001' }])
  })

  it.each([
    ['that is tall', 'picture/land/camp-750x2400.svg', '.dialog-x'],
    ['that does not come', 'gone.png', 'text=查看详情'],
  ])('a notice with a picture %s stands in a small window, with all that closes it', async (_, picture, way) => {
    const page = await running()
    // At the full width of 375 px the tall picture would be 2400 × 375 / 750 = 1200 px high, far
    // more than the 667 px of the window.
    await page.setViewportSize({ width: 375, height: 667 })
    await page.waitForTimeout(300)
    await push(page, { id: 7, type: 2, ball: 1, title: '星空露营', content: '开始报名', imgPath: `${api}/${picture}` })
    const box = popup(page).locator('.dialog-box')
    // An element that is invisible or does not turn up counts as 0 high.
    const height = async (part: string) => (await box.locator(part).boundingBox().catch(() => null))?.height ?? 0
    // Rounded to hundreds, 4 stands for a body of 350 px up to just under 450, and 0 for less than
    // 50.
    await expect.poll(async () => Math.round(await height('.dialog-body') / 100)).toBe(picture === 'gone.png' ? 0 : 4)
    const { y, height: whole } = (await box.boundingBox())!
    expect([y > 0, y + whole < 667]).toEqual([true, true])
    await box.locator(way).tap()
    await popup(page).waitFor({ state: 'detached' })
  })

  it('a tapped notification opens its page in place of a popup', async () => {
    const page = await running()
    await page.waitForTimeout(300)
    // The popup has to stand first, or its absence at the end would prove nothing.
    await push(page, { type: 2, ball: 1, content: '开始报名' })
    await popup(page).waitFor()
    await push(page, { type: 1, url: '/pages/mine/index' }, true)
    await page.waitForURL('**/pages/mine/index')
    expect(await popup(page).count()).toBe(0)
  })

  it('a link opens its page, and a payment its result', async () => {
    const page = await running()
    await send(page, 'reopened', 'quro://nothing')
    await send(page, 'reopened', `quro://${road}`)
    await wanted(page, road)
    // A payment comes through the same event as a link, but as JSON. Its orderNum becomes the id,
    // N5 here, and a failed payment leads to the result page too.
    await send(page, 'reopened', JSON.stringify({ from: 'wxPay', billType: 'MALL', orderNum: 'N5', success: false }))
    await wanted(page, '/pagesShopOrder/order/payResult?id=N5')
  })
})
