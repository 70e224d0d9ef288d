/*
 * Checks how the app and the page tree behave when the server refuses, when a session ends and
 * when answers come late. All tests but the last plan an odd answer with `next` or `held`, act as
 * a user would, and then look at the page, the storage or the requests made. An answer has to be
 * planned before the step that asks for it.
 */
import { expect, it } from 'vitest'
import { asked, at, follow, held, next, open, stored, tree } from './app'

const list = '/pagesMine/message/detail'

it('the server\'s refusal is read, and the list asks again', async () => {
  await next({ path: 'myMessageList', code: 500, message: '消息服务维护中' })
  const page = await open(`${list}?type=0`, { user: 0 })
  await page.locator('.empty-text', { hasText: '消息服务维护中' }).waitFor()
  await page.getByText('刷新一下').tap()
  await page.getByText('系统消息').nth(1).waitFor()
})

it('an ended session is told, forgets the user, and leads to the first tab once', async () => {
  const page = await open(`${list}?type=0`, { user: 0 })
  await page.getByText('系统消息').nth(1).waitFor()
  await next({ path: 'readAll', code: 403, message: '' })
  await page.getByText('一键已读').tap()
  await page.locator('.app-dialog').getByText('确定', { exact: true }).tap()
  await page.getByText('登录状态已失效').waitFor()
  await at(page, '/pages/index/index')
  expect([await stored(page, 'USER_KEY'), await stored(page, 'shop_token')]).toEqual([null, null])
})

it.each([['the app', '/pages/mine/index', 'myCount'], ['the page tree', list, 'myMessageList']])('whoever logs in at once is left there when %s has lost its session', async (_, route, path) => {
  await next({ path, code: 403 })
  const page = await follow(route, { user: 0 })
  await (await tree(page, route)).getByText('登录状态已失效').waitFor()
  await page.evaluate(() => void dispatchEvent(new CustomEvent('reopened', { detail: 'quro:///pages/login/login' })))
  await at(page, '/pages/login/login')
  // A late move to the first tab would come after the login has opened, so one check is not
  // enough: the login must still be there 2.5 seconds on.
  await page.waitForTimeout(2500)
  await at(page, '/pages/login/login')
})

it('of two quick choices only the last one\'s rows are seen', async () => {
  const page = await open(`${list}?type=4`, { user: 0 })
  await page.getByText('保养服务评价').waitFor()
  const late = held({ path: 'listByStatus', holding: '"2"' })
  await page.getByText('已评价').first().tap()
  await page.getByText('未评价').first().tap()
  await page.getByText('保养服务评价').waitFor()
  // The first choice's answer arrives only now, with the second's rows already shown, and must be
  // dropped.
  await late.release(page)
  expect(await page.getByText('维修服务评价').count()).toBe(0)
  // One request for opening the list and one for each of the two taps.
  expect(await asked('listByStatus')).toHaveLength(3)
})

it('a visitor on his way to a page of users is taken to the login', async () => {
  const page = await open('/pages/gallery/index')
  await page.getByText('我的订单').tap()
  await at(page, '/pages/login/login')
  expect(await stored(page, 'AppLoginSource')).toBe('我的订单')
})
