/** One phone, two users: what the first one leaves behind, the second one neither sees nor sends. */
import type { Frame, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { world } from '../../backend/world'
import { api, appUrl, asked, at, lead, moment, next, open, phoneCalls, stored, tree, treeUrl, yes } from '../app'
import { show } from '../every-route'

const profile = '/pagesMine/data/index'

/** What the former user has left, and the page on which he finds it again: beside what everybody reads there, his own words */
const areas: [key: string, value: unknown, page: string, there: string | RegExp, his: string][] = [
  ['calculatorData', { configModelCode: 'Y9-1', companyCode: 'FLC', companyIndex: 1 }, '/pagesCar/calculator/index?id=101', '车型配置', '融资租赁机构'],
  ['CURRENT_ORDER_INFO', { seriesId: '101', modelId: 1011, newConfigName: '鹿鹿的远行版', optionalList: [] }, '/pagesCar/preview/preview', /确认订单|请先选择车款/, '鹿鹿的远行版'],
  ['localWord', ['鹿鹿的头灯'], '/pagesProduct_car/search/search', '热门搜索', '鹿鹿的头灯'],
]
/** Nobody sees these before he orders or sells something. */
const unseen = { address: { userRealName: '林鹿' }, pfjUserInfo: { userAddressName: '林鹿' }, whatever: '鹿' }

/**
 * Storage belongs to an origin, so a frame is asked separately from the app around it; each call
 * covers just the place it is given.
 */
const keptBy = (where: Page | Frame) => where.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]))

/** Opens a page of the app by its whole address, as links that are passed on have it. */
async function follow(page: Page, path: string) {
  // The event is handled by the running app, unlike `goto`, which would load it anew. The app
  // shows the address in its web view, and the frame inside is what the caller gets.
  await page.evaluate(detail => void dispatchEvent(new CustomEvent('reopened', { detail })), `${treeUrl}${path}?from=share`)
  await at(page, '/pages/webview/index')
  return tree(page, path)
}

async function logOut(page: Page) {
  await page.goto(`${appUrl}/pagesMine/settings/index`)
  await page.getByText('退出登录').tap()
  await yes(page)
}

async function loseSession(page: Page) {
  // The tab opened next asks for these counts, so the refusal reaches the app through an ordinary
  // request.
  await next({ path: 'myCount', code: 403 })
  await page.goto(`${appUrl}/pages/mine/index`)
  await page.getByText('登录状态已失效').waitFor()
}

async function logIn(page: Page, mobile: string) {
  // Needs a page that offers the login to a guest, which is why callers go to the user's tab
  // first.
  await page.getByText('登录/注册').tap()
  await page.locator('.mobile-field input').fill(mobile)
  await page.getByText('获取验证码').tap()
  await page.getByText('我同意').tap()
  await page.locator('.code-field input').fill('1234')
  await at(page, '/pages/quro/index')
}

it.each([['has logged out', logOut], ['has lost his session', loseSession]])('nothing of whoever %s reaches the next user', async (_, leave) => {
  // The holes in the pattern skip entries: `former` is `users[1]`, the same as `user: 1` below,
  // and `present` is `users[3]`.
  const [, former, , present] = world.users
  // `Object.fromEntries` reads the first two places of each entry, so the longer rows of `areas`
  // become pairs of key and value.
  const storage = { ...unseen, ...Object.fromEntries(areas) }
  const page = await open('/pages/index/index', { user: 1, storage })
  // Read now, because it has to be searched for after the session is over.
  const token = await stored(page, 'TOKEN_KEY')
  // Proves first that each trace does show for its owner. Without this, its absence later would
  // say nothing.
  for (const [key, , path, there, his] of areas) {
    await show(page, path, 0)
    await page.getByText(there).first().waitFor()
    await page.getByText(his).first().waitFor().catch(() => expect.fail(`${key} does not show`))
  }
  await (await follow(page, profile)).locator(`text=${former.mobile}`).waitFor()

  await leave(page)
  await at(page, '/pages/mine/index')
  await logIn(page, present.mobile!)
  await moment(page)
  // Marks where the next user's own requests begin, so the last check leaves out what the former
  // user rightly sent.
  const { length } = await asked()
  // The single character 鹿 is part of the names planted in the storage, so one mark finds them
  // wherever they are copied to.
  const his = [token!, former.id, former.mobile!, former.nickName!, '鹿']
  // Comparing the marks found with an empty list makes a failure name the ones that leaked.
  const nothingOf = (text: string) => expect(his.filter(mark => text.includes(mark))).toEqual([])

  nothingOf(await keptBy(page))
  for (const [, , path, there, his] of areas) {
    await show(page, path, 0)
    // The text that everybody sees shows that the page has loaded; only then does a count of 0 for
    // his words mean anything.
    await page.getByText(there).first().waitFor()
    await moment(page)
    expect(await page.getByText(his).count(), path).toBe(0)
  }
  const shown = await follow(page, profile)
  await shown.locator(`text=${present.mobile}`).waitFor()
  nothingOf(await keptBy(shown))
  nothingOf(JSON.stringify((await asked()).slice(length)))
})

it('an ended session goes everywhere in the same run: the car serves nobody, and the next booking names its own user', async () => {
  const [, , , present] = world.users
  const booking = '/pagesCar/maintenance/index'
  const page = await open('/pages/mine/index', { user: 1 })
  const token = await stored(page, 'TOKEN_KEY')
  const typed = (key: string) => page.locator(`#row-${key}:visible input`)
  // From here on the app is not loaded anew, so what was typed and remembered in memory has to be
  // cleared by the end of the session itself.
  await lead(page, booking)
  await typed('mileage').fill('31000')
  await next({ path: 'myCount', code: 403 })
  // Going back leads to the tab that asks for the counts, where the queued refusal ends the
  // session.
  await page.goBack()
  await page.getByText('登录状态已失效').waitFor()
  // The phone is told with the token of the ended session, which was read before it was lost.
  expect(await phoneCalls(page)).toContainEqual(['userLogout', { usertoken: token }])

  await at(page, '/pages/index/index')
  await page.getByText('我的', { exact: true }).last().tap()
  await logIn(page, present.mobile!)
  await moment(page)
  await lead(page, booking)
  await expect.poll(() => typed('contactInformation').inputValue()).toBe(present.mobile)
  // The booking is filled with the present user's name, and the 31000 typed by the former one is
  // gone.
  expect([await typed('contactName').inputValue(), await typed('mileage').inputValue()]).toEqual([present.userName, ''])
})

it('a page of the page tree acts for the app\'s user in any web view, and for nobody outside of the app', async () => {
  const [user] = world.users
  // The prefix makes this another host than that of the back end, so the web view starts with a
  // foreign page.
  const campaign = `${api.replace('//', '//campaign.')}/campaign`
  const page = await open(`/pages/webview/webview?url=${encodeURIComponent(campaign)}`, { user: 0 })
  const leads = page.locator('iframe:visible').contentFrame().getByText('开奖说明')
  await leads.waitFor()
  // The first entry of `frames()` is the page itself, so 1 is the web view. The address is changed
  // from inside it, as a link in the campaign would do.
  await page.frames()[1].evaluate(address => void (location.href = address), treeUrl + profile)
  await at(page, '/pages/webview/index')
  await (await tree(page, profile)).locator(`text=${user.mobile}`).waitFor()
  await moment(page)
  // One step back must lead to the campaign and not out of the web view altogether.
  await page.evaluate(() => (window as any).quroPhone.back())
  await at(page, '/pages/webview/webview')
  await leads.waitFor()

  await page.goto(`${appUrl}/pages/webview/webview?url=${encodeURIComponent(treeUrl + profile)}`)
  await at(page, '/pages/webview/index')
  await (await tree(page, profile)).locator(`text=${user.mobile}`).waitFor()

  // The same address without the app around it: the page offers to try again, and nothing of the
  // user is kept there.
  await page.goto(treeUrl + profile)
  await page.getByText('刷新一下').waitFor()
  expect(await keptBy(page)).not.toContain(user.id)
})
