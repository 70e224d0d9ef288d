/*
 * Follows the app from its start picture to the first page the user sees. The picture can be
 * skipped, run out, lead to a link, be covered by another page or never come, and each way must
 * end on a page that can be used. Faults are queued before the app opens, since it asks for its
 * configuration right at the start.
 */
import { expect, it } from 'vitest'
import { asked, at, follow, next, open, phoneBack, stored, tree, treeUrl, yes } from './app'

it('shows the start picture, signs in as a visitor once, and a tap leads to the chosen tab', async () => {
  const page = await open('/pages/startup/startup')
  await page.getByText('跳过').tap()
  await at(page, '/pages/index/index')
  await page.getByText('探享').first().waitFor()
  expect(await asked('/quickLogin')).toHaveLength(1)
  const [config] = await asked('/getAppConfig')
  // The sign is 64 hexadecimal digits, and the token only has to be there, as its value is not
  // fixed.
  expect(config.headers).toMatchObject({ token: expect.stringMatching(/.+/), sign: expect.stringMatching(/^[\da-f]{64}$/), clienttype: 'QuroApp' })
  expect(JSON.parse((await stored(page, 'launch_info'))!).data.versionCode).toBe(12)
})

it('leaves by itself when the time is over', async () => {
  const page = await open('/pages/startup/startup')
  await page.getByText('跳过').waitFor()
  await at(page, '/pages/index/index')
})

it('leaves a page alone that a link has opened above the picture, and goes home when the user comes back from it', async () => {
  const page = await open('/pages/startup/startup', { user: 0 })
  await page.getByText('跳过').waitFor()
  // void drops the result of dispatchEvent, so nothing is handed back to the test.
  await page.evaluate(() => void dispatchEvent(new CustomEvent('reopened', { detail: 'quro:///pagesMine/message/index' })))
  const messages = await tree(page, '/pagesMine/message/index')
  // Stays past the time after which the picture leaves by itself. The messages must still be on
  // top then, and going back leads home, not to the picture.
  await page.waitForTimeout(5500)
  await messages.getByText('系统消息').waitFor()
  await phoneBack(page)
  await at(page, '/pages/index/index')
})

const activity = '/pagesEvent/activity/detail/detail'
// Left is the link, right what must open. An activity without a type becomes offline, a given type
// is kept, and a full web address shrinks to its path and loses its query.
it.each([
  [`${activity}?id=1003`, `${activity}?id=1003&activitytype=offline`],
  [`${activity}?id=1003&activitytype=online`, `${activity}?id=1003&activitytype=online`],
  [`${treeUrl}/pages/mall/index?from=share`, '/pages/mall/index'],
])('the picture\'s link to %s opens %s', async (link, wanted) => {
  const page = await follow(link, { user: 0 })
  const shown = await tree(page, wanted.split('?')[0])
  const { pathname, search } = new URL(shown.url())
  expect((pathname + search).replace('/quro_new_h5', '')).toBe(wanted)
})

// An answer that takes 14 seconds must count like a failed one: the user is not kept waiting for
// it.
it.each([{ code: 500, message: '忙' }, { delay: 14_000 }])('opens the first tab when there is no word of the picture: %j', async (fault) => {
  await next({ path: 'getAppConfig', ...fault })
  await at(await open('/pages/startup/startup'), '/pages/index/index')
})

it('asks a user without network, and goes on when he declines', async () => {
  await next({ path: 'getAppConfig', status: 502 })
  const page = await open('/pages/startup/startup', { phone: { network: 'none' } })
  await page.getByText('当前未授权网络').waitFor()
  await page.getByText('取消').tap()
  await at(page, '/pages/index/index')
})

it('shows the start picture to whoever lets the app into the network', async () => {
  await next({ path: 'getAppConfig', status: 502 })
  const page = await open('/pages/startup/startup', { phone: { network: 'none' } })
  await page.getByText('当前未授权网络').waitFor()
  // The network has to be there before the user agrees, because agreeing makes the app try again.
  await page.evaluate(() => void ((window as any).quroPhone.network = 'wifi'))
  await yes(page)
  await page.getByText('跳过').waitFor()
})
