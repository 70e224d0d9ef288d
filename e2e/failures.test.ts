import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, lead, moment, next, open, phoneBack, tree } from './app'

const toast = (page: Page, text: string) => page.locator('uni-toast').getByText(text).waitFor()

/** Looks at another page and comes back. */
async function lookAway(page: Page) {
  await lead(page, '/pagesMine/contact/index')
  await moment(page)
  await phoneBack(page)
}

it.each([
  ['the types of goods', '/pagesCar/store/all-goods', 'getAllOneTypeIdAndName', '车载精品'],
  ['the warranty of a used vehicle', '/pagesCar/usedCar/detail?id=1', 'queryExtByUser', '(基础延保)'],
])('when %s do not come the reader hears of it, and finds them when he is back', async (_, route, path, text) => {
  await next({ path, code: 500, message: '系统繁忙' })
  const page = await open(route, { user: 0 })
  await toast(page, '系统繁忙')
  expect(await page.getByText(text).count()).toBe(0)
  await lookAway(page)
  await page.getByText(text).first().waitFor()
  expect(await asked(path)).toHaveLength(2)
})

it('what has to be bought before is told, or that nobody knows', async () => {
  const page = await open('/pagesCar/store/detail?commodityId=722', { user: 0 })
  await next({ path: 'getEquityInformation', code: 500, message: '系统繁忙' })
  await page.locator('.info-row', { hasText: '已选' }).tap()
  await toast(page, '系统繁忙')
})

it('comments without their number have none, and a heart that nobody knows is not counted up from 0', async () => {
  const route = '/pagesIndex/road/detail'
  await next({ path: '/forward/counts', status: 502 })
  const content = await tree(await open(`${route}?id=1750000000000000201`, { user: 1 }), route)
  await content.locator('.comment').first().waitFor({ state: 'attached' })
  const heart = content.locator('.comments-button').last()
  expect([await content.locator('.comments-title').textContent(), (await heart.textContent())!.replace(/\W/g, '')]).toEqual(['全部评论', ''])
  // He likes it already, which the tap finds out.
  await next({ path: '/forward/counts', data: { likeCount: 12, commentCount: 32, collectCount: 3, hasLike: 97022001 } })
  await heart.tap()
  await content.locator('.comments-count', { hasText: '32' }).waitFor({ state: 'attached' })
  expect([await heart.textContent(), await asked('/roadbook/v1/like')]).toEqual([expect.stringContaining('12'), []])
})
