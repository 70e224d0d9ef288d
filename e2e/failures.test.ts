/*
 * Lets one request fail and checks what the page makes of it: a line to try again, a message, or
 * no number where none is known. An answer queued before `open` meets a request of the page's
 * start, one queued after it meets the request of the next tap, so the place of `next` decides
 * what fails.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, lead, moment, next, open, phoneBack, toast, tree } from './app'

/** Looks at another page and comes back. */
async function lookAway(page: Page) {
  await lead(page, '/pagesMine/contact/index')
  await moment(page)
  await phoneBack(page)
}

it.each([
  ['types of goods that did not come are asked for in their place', '/pagesCar/store/all-goods', 'getAllOneTypeIdAndName', '车载精品', (page: Page) => page.locator('.side-names .again-line').tap(), 0],
  ['a warranty that did not come is told, and there when its reader is back', '/pagesCar/usedCar/detail?id=1', 'queryExtByUser', '(基础延保)', lookAway, 1],
])('%s', async (_, route, path, text, ask, told) => {
  await next({ path, code: 500, message: '系统繁忙' })
  const page = await open(route, { user: 0 })
  const toasts = page.locator('uni-toast', { hasText: '系统繁忙' })
  await (told ? toasts : page.locator('.again-line')).waitFor()
  // `told` is the expected number of toasts: 0 where a line on the page offers another try, 1
  // where a toast tells of the failure. In both cases the text must still be absent, or finding it
  // after `ask` would prove nothing.
  expect([await toasts.count(), await page.getByText(text).count()]).toEqual([told, 0])
  await ask(page)
  await page.getByText(text).first().waitFor()
  expect(await asked(path)).toHaveLength(2)
})

it('what has to be bought before is told, or that nobody knows', async () => {
  const page = await open('/pagesCar/store/detail?commodityId=722', { user: 0 })
  await next({ path: 'getEquityInformation', code: 500, message: '系统繁忙' })
  await page.locator('.info-row', { hasText: '已选' }).tap()
  await toast(page, '系统繁忙')
})

it('dealers that did not come are asked for by the tap that wants them', async () => {
  await next({ path: 'getEquityInformation', code: 500, message: '系统繁忙' })
  const page = await open(`/pagesCar/store/order-confirm?specsDTOS=${encodeURIComponent('[{"id":"7210","num":1,"productNo":"P7210"}]')}`, { user: 0 })
  await toast(page, '系统繁忙')
  await page.locator('.info-row', { hasText: '推荐代理商' }).tap()
  await at(page, '/pagesCar/store/select-dealer')
  await page.getByText('暂无代理商').waitFor({ state: 'detached' })
})

it('comments without their number have none, and a heart that nobody knows is not counted up from 0', async () => {
  const route = '/pagesIndex/road/detail'
  await next({ path: '/forward/counts', status: 502 })
  const content = await tree(await open(`${route}?id=1750000000000000201`, { user: 1 }), route)
  await content.locator('.comment').first().waitFor({ state: 'attached' })
  const heart = content.locator('.comments-button').last()
  // Everything but Latin letters, digits and underscores is taken out, so an empty rest means that
  // no number is shown, not even 0.
  expect([await content.locator('.comments-title').textContent(), (await heart.textContent())!.replace(/\W/g, '')]).toEqual(['全部评论', ''])
  // He likes it already, which the tap finds out.
  await next({ path: '/forward/counts', data: { likeCount: 12, commentCount: 32, collectCount: 3, hasLike: 97022001 } })
  await heart.tap()
  await content.locator('.comments-count', { hasText: '32' }).waitFor({ state: 'attached' })
  // The tap has to ask for the counts again first. They say that he likes it already, so the heart
  // shows 12, not 13, and no like is sent.
  expect([await heart.textContent(), await asked('/roadbook/v1/like')]).toEqual([expect.stringContaining('12'), []])
})
