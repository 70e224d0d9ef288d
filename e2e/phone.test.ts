/** What people install: the phone app's own build, in a container played by `scripts/phone`. */
import type { Page } from 'playwright-core'
import { afterAll, beforeEach, expect, it, vi } from 'vitest'
import { isOwn } from '@/platform/routes'
import { world } from '../backend/world'
import { sessionOf } from '../scripts/lib/browser.mjs'
import { startPhone } from '../scripts/phone/index.mjs'
import { allowGaps, api, port, sharedBrowser, treeUrl, yes } from './app'
import { logIn } from './phone-login'

// Pages open here without what they need.
beforeEach(allowGaps)

type Phone = Awaited<ReturnType<typeof startPhone>>

const phones: Phone[] = []
afterAll(() => Promise.all(phones.map(phone => phone.stop())))

const vin = 'vin=LUR8C7G04PA000107'
const page = `url=${encodeURIComponent(`${api}/quro_wap/pages/agreement/user`)}`

/** What pages need to show more than a failure */
const queries: Record<string, string> = {
  '/pages/quro/verify-mobile': vin,
  '/pages/login/input-code': 'mobile=13800138001',
  '/pages/webview/index': page,
  '/pages/webview/webview': page,
  '/pages/webview/webview-new': page,
  '/pages/common/pay': 'orderId=1&amount=1&from=order',
  '/pages/sub/order/pay': 'orderId=1&amount=1&from=test',
  '/pagesCar/bind/confirm': `${vin}&from=add`,
  '/pagesShop/productDetail/productDetail': 'productModelCode=QP1001-rust',
}

/** These only lead on. */
const targets: Record<string, string> = {
  '/pages/login/bind-mobile': '/pages/login/login',
  '/pagesShop/quroDayPage/quroDayPage': '/pages/webview/webview',
}

/** What is written under the status bar, where nobody can read it */
function hidden(page: Page, height: number) {
  return page.evaluate((height) => {
    const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
    const found: string[] = []
    while (texts.nextNode()) {
      const range = document.createRange()
      range.selectNode(texts.currentNode)
      const { top, bottom, left, width } = range.getBoundingClientRect()
      const seen = width && bottom > 0 && top < height - 1 && document.elementFromPoint(left + width / 2, Math.max(1, top + 1))
      if (seen && seen.contains(texts.currentNode))
        found.push(texts.currentNode.textContent!)
    }
    return found
  }, height)
}

/** Follows a link to a page of the page tree, which lies in a web view of its own. */
async function follow(phone: Phone, path: string): Promise<Page> {
  // It may lie above another one of its kind.
  const below = phone.view()
  phone.follow(path)
  await vi.waitFor(() => expect([phone.view() === below, phone.at(), phone.view().children().length]).toEqual([false, '/pages/webview/index', 1]), { timeout: 30_000 })
  await phone.settled()
  return phone.view().children()[0].page
}

it.concurrent('a page acts for nobody but the app\'s present user, be it of the page tree or of the older site', async () => {
  const [, former, , present] = world.users
  const phone = await startPhone(sharedBrowser(), { os: 'android', port, scale: 1, storage: { ...await sessionOf(api, 1), calculatorData: { companyName: '鹿' } } })
  phones.push(phone)
  await phone.until('/pages/startup/startup')
  await phone.jump('switchTab', '/pages/mine/index')
  /** For whom a page of the older site acts, once it stands there */
  async function older(host: string, greeting?: string) {
    await phone.jump('navigateTo', `/pages/webview/${host}?${page}`)
    await phone.settled()
    const site: Page = phone.view().children()[0].page
    await site.evaluate(action => action && (window as any).tell({ action }), greeting)
    return expect.poll(() => site.evaluate(() => localStorage.app_user_id))
  }
  await (await older('index', 'webviewLoadFinash')).toBe(former.id)

  const settings = await follow(phone, '/pagesMine/settings/index')
  await settings.getByText('退出登录').tap()
  await yes(settings)
  await phone.until('/pages/mine/index')
  // It holds nothing of him, though none of its pages has opened since.
  const tree: Page = await phone.view().page.context().newPage()
  await tree.goto(`${new URL(treeUrl).origin}/robots.txt`)
  await expect.poll(() => tree.evaluate(() => JSON.stringify(localStorage))).not.toContain(former.id)
  await tree.close()
  await (await older('webview')).toBe('0')
  await phone.jump('switchTab', '/pages/mine/index')

  await logIn(phone, present.mobile!)
  expect(JSON.stringify(phone.storage())).not.toMatch(new RegExp(`${former.id}|鹿`))
  const profile = await follow(phone, `${treeUrl}/pagesMine/data/index`)
  await profile.getByText(present.mobile!).waitFor()
  expect(await profile.evaluate(() => JSON.stringify(localStorage))).not.toContain(former.id)
  await (await older('webview')).toBe(present.id)
  expect(phone.faults).toEqual([])
}, 120_000)

/** A transparent page over others: it leaves again when there is nothing to say. */
const overlay = '/pages/global-popup/global-popup'
/** Whoever leaves it is logged out. */
const farewell = '/pages/login/logout'

it.concurrent.each([['android', '13800138000'], ['ios', '13800138001']])('on %s a user logs in and opens every page', async (os, mobile) => {
  const phone = await startPhone(sharedBrowser(), { os, port, scale: 1 })
  phones.push(phone)
  await phone.until('/pages/startup/startup')
  // The phone draws it over the page, where it may lie above a film.
  const skip = phone.view().page.getByText('跳过').last()
  await skip.waitFor()
  expect(await hidden(phone.view().page, phone.statusBar)).toEqual([])
  // The page closes under the finger.
  await skip.tap().catch(() => {})
  await phone.until('/pages/index/index')
  await logIn(phone, mobile)

  // The second one is rendered natively.
  for (const [path, opener, layer] of [['/pagesShop/productDetail/productDetail?productCode=QP1002', '加入购物车', '.sku'], ['/pagesCar/vehicleManual/index', '更改车型', '.sheet']]) {
    await phone.jump('navigateTo', path)
    await phone.settled()
    const covered: Page = phone.view().page
    await covered.getByText(opener).tap()
    await covered.locator(layer).first().waitFor()
    phone.back()
    await covered.locator(layer).first().waitFor({ state: 'hidden' })
    expect(phone.at()).toBe(path.split('?')[0])
    phone.back()
    await phone.until('/pages/quro/index')
  }

  const editor = await follow(phone, '/pagesCommunity/article/create')
  await editor.getByRole('textbox').first().fill('半路上写的')
  await editor.getByText('参与话题').tap()
  await editor.locator('.topic-row').first().waitFor()
  phone.back()
  await editor.locator('.topic-row').first().waitFor({ state: 'hidden' })
  // Nobody can ask during a swipe.
  expect(phone.view().getStyle().popGesture).toBe('none')
  phone.back()
  await editor.getByText('是否保存本次编辑内容').waitFor()
  await editor.getByText('取消', { exact: true }).tap()
  await phone.until('/pages/quro/index')

  // Pages of the older site hear the app on their own bus.
  const shops = await follow(phone, `/pages/webview/index?url=${encodeURIComponent(`${api}/quro_wap/pages/near-shop/index`)}`)
  const version = await shops.evaluate(() => new Promise((done) => {
    const { tell } = Object.assign(window as any, { uni: { $emit: (...told: string[]) => done(told) } })
    tell({ action: 'webviewGetAppVersion', eventName: 'version' })
  }))
  expect(version).toEqual(['version', expect.stringMatching(/^[\d.]+\(\d+\)$/)])
  phone.back()
  await phone.until('/pages/quro/index')

  const messages = await follow(phone, '/pagesMine/message/index')
  await messages.getByText('系统消息').waitFor()

  phone.missed.length = 0
  const own = phone.routes.filter(({ path }) => isOwn(path) && ![overlay, farewell].includes(path))
  for (const { path, isTabBar } of [...own, { path: farewell, isTabBar: false }]) {
    await phone.jump(isTabBar ? 'switchTab' : phone.onTab() ? 'navigateTo' : 'redirectTo', queries[path] ? `${path}?${queries[path]}` : path)
    await phone.until(targets[path] ?? path)
    await phone.settled()
    const { page, place } = phone.view()
    expect(await hidden(page, phone.statusBar - place().top), `${path} under the status bar`).toEqual([])
    expect([...phone.faults, ...phone.missed], path).toEqual([])
  }
}, 300_000)
