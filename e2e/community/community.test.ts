import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, held, moment, next, open, rested, tree, wanted, yes } from '../app'

const chat = '/TUIKit/components/TUIChat/index'

/**
 * Returns right after the tap on the label, so each test waits for the content it needs. The
 * options go to open unchanged.
 */
async function subTab(name: string, options: Parameters<typeof open>[1] = {}) {
  const page = await open('/pages/community/index', options)
  await page.locator('.feed-labels').getByText(name, { exact: true }).tap()
  return page
}

/**
 * Gives the city each of the three lists asked for last, in the order of the paths. The lists name
 * the field differently, hence the chain of ??. After a change from 1101 to 3301 it gives 3301,
 * and undefined for a list that has not asked yet, so callers poll.
 */
async function cities() {
  const params = await Promise.all(['/searchLocalCampListByCityCode', '/queryOfflineActivityList', '/queryPage'].map(asked))
  return params.map(calls => calls.map(({ body: { param } }) => param.cityCode ?? param.localCity ?? param.bigCity).pop())
}

/**
 * The stored code has six digits, while the lists are asked with the first four: 110100 becomes
 * 1101.
 */
const beijing = { cityCode: '110100', cityName: '北京市', longitude: 116.4074, latitude: 39.9042 }

it('what is near belongs to one city, also when its requests fail or the former one answers late', async () => {
  // Keeps back an answer for Beijing until Hangzhou is on screen. Released then, it must not bring
  // back anything of the former city.
  const late = held({ path: 'getTestDriveLocation', holding: '北京市' })
  const page = await subTab('本地', { storage: { currentLocation: beijing } })
  await page.getByText('本地路线').waitFor()
  await page.getByText('野鸭湖越野新手日').waitFor()
  await expect.poll(cities).toEqual(['1101', '1101', '1101'])

  // Fails one list of the new city. The others must still appear, and the failed request counts in
  // cities all the same.
  await next({ path: 'queryOfflineActivityList', holding: '3301', status: 500 })
  await page.locator('.local-city').tap()
  for (const name of ['浙江省', '杭州市'])
    await page.locator('.app-popup:visible .city-list').getByText(name, { exact: true }).tap()
  await page.getByText('本地营地').waitFor()
  await expect.poll(cities).toEqual(['3301', '3301', '3301'])
  await page.getByText(/^杭州Quro/).waitFor()
  await late.release(page)
  expect(await page.getByText(/北京|野鸭湖|永定河谷/).count()).toBe(0)

  await page.locator('.city-cover').tap()
  await wanted(page, '/pagesCommunity/club/index?source=本地&city={"province":"浙江省"')
})

it('a phone that does not tell its place shows Shanghai, and a wish for the clubs opens them once', async () => {
  const page = await open('/pages/community/index', { phone: { position: 'refused' }, storage: { pageChange: 'localCommunityClub' } })
  await wanted(page, '/pagesCommunity/club/index')
  await page.goBack()
  await expect.poll(cities).toEqual(['3101', '3101', '3101'])
  // Gives the page time to open the clubs again. It must stay, because the stored wish counts
  // once.
  await moment(page)
  await at(page, '/pages/community/index')
})

it('clubs are shown by their label, and those of a member go with him', async () => {
  const page = await subTab('俱乐部', { user: 0 })
  const label = (name: string) => page.locator('.tab-strip-chip').getByText(name, { exact: true })
  await label('我的').waitFor()
  // Keeps back the query that holds 33101001. Its answer is let go when the rows of the label
  // tapped later are there, and must not replace them.
  const late = held({ path: '/club/v1/queryInfo', holding: '33101001', data: { rows: [{ id: '99', club_name: '太晚了' }], total: 1 } })
  await label('越野').tap()
  await label('露营').tap()
  await page.locator('.club-row').first().waitFor()
  await late.release(page)
  expect(await page.getByText('太晚了').count()).toBe(0)
  const name = (await page.locator('.club-row-name').first().textContent())!
  await page.locator('.club-row').first().tap()
  await wanted(page, '&labelName=露营')
  await page.goBack()
  // After the way back the list must still be that of the chosen label, so its first name is
  // looked for again.
  await page.locator('.club-row-name', { hasText: name }).first().waitFor()

  // The refusal is in the code of the answer. The page then drops the user's own label and falls
  // back to 全部.
  await next({ path: '/club/v1/queryInfo', code: 403 })
  await label('摄影').tap()
  await label('我的').waitFor({ state: 'detached' })
  await page.locator('.tab-strip-chip .tab-strip-on', { hasText: '全部' }).waitFor()
})

it('friends are found under their letters, and a notice tells how many wait', async () => {
  await next({ path: 'myMessageCount', data: 100, times: 9 })
  // The groups come as a list of objects with one letter each, and two friends under # give the
  // heading #(2). The & and % in the name would spoil a query if they were not encoded on the way
  // to the chat.
  await next({ path: 'mutualFocus', data: [{ A: [{ id: '41', publisher: '阿杰' }] }, { '#': [{ id: '42', publisher: '小满 & 8%' }, { id: '43', publisher: '7座' }] }] })
  const page = await subTab('消息', { user: 0 })
  await page.getByText('99+').waitFor()
  await page.getByText('互关列表').tap()
  await page.getByText('#(2)').waitFor()
  await page.getByText('小满 & 8%').tap()
  await wanted(page, `${chat}?conversationID=C2C42`)
  await page.locator('.bar-title', { hasText: '小满 & 8%' }).waitFor()
})

const lastOf = (page: Page) => page.locator('.line-text').last()

it('a message that could not go out waits for a tap, and its answer brings the talk to the top', async () => {
  const page = await subTab('消息', { user: 0 })
  const talks = page.locator('.talk-name')
  await expect.poll(() => talks.first().textContent()).toBe('林深见鹿')
  await page.getByText('北纬三十度').tap()
  const field = page.locator('.chat-input textarea')
  await field.fill('出发了吗？')
  // Without a network the message fails, yet the field is emptied: the words live on in the failed
  // line.
  await page.context().setOffline(true)
  await page.locator('.chat-input-send').tap()
  await page.locator('.line-failed').waitFor()
  await expect.poll(() => field.inputValue()).toBe('')
  await page.context().setOffline(false)

  // It is still there for whoever comes back.
  await page.goBack()
  await moment(page)
  await page.getByText('北纬三十度').tap()
  await page.locator('.line-failed').tap()
  await expect.poll(() => page.locator('.line-mine').count()).toBe(2)
  // The answer is known by the last line no longer being the text just sent.
  await expect.poll(() => lastOf(page).textContent()).not.toBe('出发了吗？')
  expect(await page.locator('.line-failed').count()).toBe(0)
  await page.goBack()
  await expect.poll(() => talks.first().textContent()).toBe('北纬三十度')
  // He has seen the answer come.
  expect(await page.locator('.talk', { hasText: '北纬三十度' }).locator('.red-badge').count()).toBe(0)
})

it('after a log-out nothing of the chat is left, and nobody asks for the notices of whoever has gone', async () => {
  const page = await subTab('消息', { user: 0 })
  await page.getByText('林深见鹿').tap()
  // Searches all stored values, so it does not depend on the key under which the chat keeps its
  // talks.
  const kept = () => page.evaluate(() => Object.values(localStorage).join().includes('林深见鹿'))
  // Has to be true first, or its being false after the log-out would prove nothing.
  await expect.poll(kept).toBe(true)
  await page.goBack()
  await page.locator('.uni-tabbar:visible').getByText('我的').tap()
  await page.locator('.bar-right .mine-tool').tap()
  const settings = await tree(page, '/pagesMine/settings/index')
  await settings.getByText('退出登录').tap()
  await yes(settings)
  await page.getByText('登录/注册').waitFor()
  await expect.poll(kept).toBe(false)
  // Remembers how many requests there were at the log-out. The visit to the community tab below
  // must not add one.
  const { length } = await asked('/myMessageList')
  await page.locator('.uni-tabbar:visible').getByText('社区').tap()
  await at(page, '/pages/community/index')
  await moment(page)
  expect(await asked('/myMessageList')).toHaveLength(length)
})

it('a word that the keyboard still composes goes out too, and the keyboard stays', async () => {
  const page = await open(`${chat}?conversationID=90071992547409936`, { user: 0 })
  const field = page.locator('.chat-input textarea')
  await field.tap()
  // Input over the devtools protocol leaves the word in composition, which fill and type do not
  // do.
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Input.imeSetComposition', { text: 'okay', selectionStart: 4, selectionEnd: 4 })
  await page.locator('.chat-input-send:not(.disabled)').tap()
  await expect.poll(() => lastOf(page).textContent()).toBe('okay')
  // The field tells a quick last letter late.
  await page.keyboard.type('bye')
  await page.keyboard.press('Enter')
  // Looks at the user's own lines, since an answer may already stand below them.
  await expect.poll(() => page.locator('.line-mine .line-text').last().textContent()).toBe('bye')
  expect([await field.inputValue(), await field.evaluate(element => element === document.activeElement)]).toEqual(['', true])
})

it('a long talk loads upwards and holds its place, until the reader wants the end', async () => {
  // As JavaScript numbers this id and 90071992547409936 from the test above are equal, so ids must
  // stay strings to keep the two talks apart.
  const page = await open(`${chat}?conversationID=90071992547409931`, { user: 0 })
  const lines = page.locator('#chat-lines')
  // Reads the text at a fixed point of the screen: what the reader sees there must not change when
  // older lines are put in above.
  const seen = () => page.evaluate(() => document.elementFromPoint(180, 400)!.textContent)
  await page.getByText('周末一起去千岛湖吗？').waitFor()
  const first = await page.locator('.line').count()
  await rested(page)
  // The list counts from its end: 0 is the bottom, and negative values go up. The text is read in
  // the same call as the jump, before older lines can arrive.
  const before = await lines.evaluate((element) => {
    element.scrollTop = -element.scrollHeight
    return document.elementFromPoint(180, 400)!.textContent
  })
  await expect.poll(() => page.locator('.line').count()).toBeGreaterThan(first)
  expect(await seen()).toBe(before)
  await moment(page)
  // Brings in a message while the reader is far up. It must be announced, and a tap on the notice
  // leads to the end, where scrollTop is about 0.
  await page.evaluate(() => dispatchEvent(new CustomEvent('chat', { detail: { from: '90071992547409931', text: '还在吗？' } })))
  await page.getByText('1 条新消息').tap()
  await page.getByText('1 条新消息').waitFor({ state: 'detached' })
  expect(Math.abs(await lines.evaluate(element => element.scrollTop))).toBeLessThan(2)
})
