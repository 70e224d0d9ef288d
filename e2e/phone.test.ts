/** What people install: the phone app's own build, in a container played by `scripts/phone`. */
import type { Page } from 'playwright-core'
import { afterEach, expect, it } from 'vitest'
import { isOwn } from '@/platform/routes'
import { seen } from '../scripts/lib/browser.mjs'
import { startPhone } from '../scripts/phone/index.mjs'
import { api, browser, port } from './app'

type Phone = Awaited<ReturnType<typeof startPhone>>

const stopped: Phone[] = []
afterEach(() => Promise.all(stopped.splice(0).map(phone => phone.stop())))

async function start(os: 'android' | 'ios') {
  const faults: string[] = []
  const phone = await startPhone(browser, { os, port, faults, storage: { isFirst: 'no', ...seen } })
  stopped.push(phone)
  await phone.until('/pages/startup/startup')
  return { phone, faults }
}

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
const targets: Record<string, string> = { '/pagesShop/quroDayPage/quroDayPage': '/pages/webview/webview' }

/** What is written under the status bar, where nobody can read it */
const hidden = (page: Page, height: number) => page.evaluate((height) => {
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

async function logIn(phone: Phone) {
  await phone.jump('navigateTo', '/pages/login/login')
  const login: Page = phone.view().page
  await login.locator('.mobile-field input').fill('13800138000')
  await login.getByText('获取验证码').tap()
  await login.getByText('我同意').tap()
  await phone.until('/pages/login/input-code')
  await phone.view().page.locator('.code-field input').fill('1234')
  await phone.until('/pages/index/index')
}

it.each(['android', 'ios'] as const)('on %s a user logs in and opens every page', async (os) => {
  const { phone, faults } = await start(os)
  await phone.view().page.getByText('跳过').waitFor()
  expect(await hidden(phone.view().page, phone.statusBar)).toEqual([])
  await phone.view().page.getByText('跳过').tap()
  await phone.until('/pages/index/index')
  await logIn(phone)
  phone.missed.length = 0

  for (const { path, isTabBar } of phone.routes.filter(({ path }) => isOwn(path))) {
    await phone.jump(isTabBar ? 'switchTab' : 'navigateTo', queries[path] ? `${path}?${queries[path]}` : path)
    await phone.until(targets[path] ?? path)
    await phone.settled()
    const { page, place } = phone.view()
    expect(await hidden(page, phone.statusBar - place().top), `${path} under the status bar`).toEqual([])
    expect([...faults, ...phone.missed], path).toEqual([])
  }

  phone.follow('/pagesMine/message/index')
  await phone.until('/pages/webview/index')
  await phone.settled()
  await phone.view().children()[0].page.getByText('系统消息').waitFor()
  expect(faults).toEqual([])
}, 120_000)
