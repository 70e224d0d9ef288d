/*
 * Drives the explore and community tabs, and the topic and city pages reached from them, against a
 * back end whose answers a test can script. A test queues an answer with `next` or keeps one back
 * with `held`, makes the gesture that causes the request, waits for a text to show, and then
 * compares the cards or the requests recorded by `asked`. The order matters: an answer has to be
 * queued before the step that asks for it. Where nothing is scripted, the tests rely on the back
 * end's own rows, such as 川西三日.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, drag, held, moment, next, open, phoneCalls, rested, stored, toBottom, tree, wanted } from '../app'

const explore = '/pages/index/index'
const community = '/pages/community/index'

/**
 * Reads whatever is on the page at that instant without waiting, so a test first waits for a text
 * that proves the list has arrived.
 */
const cards = (page: Page) => page.locator('.card-title').allTextContents()
const card = (page: Page, title: string) => page.locator('.card', { hasText: title })
/**
 * Gives the marked tab of each strip in page order, the main tab before its sub-tab, for example
 * 路书 and then 此刻.
 */
const chosen = (page: Page) => page.locator('.tab-strip-on').allInnerTexts()
/**
 * The request bodies in the order they were sent, so index 0 is the first load and `slice(-2)` the
 * latest two.
 */
const queries = async () => (await asked('/content/queryPage')).map(({ body }) => body)

/** A page of road books that the back end will answer with. */
function pageOf(numb: number, size: number, total: number, rest = {}) {
  // Titles are numbered through the whole list, ten to a page whatever `size` is: page 3 with 5
  // rows gives (3 - 1) * 10 + 1 = 21 up to 25. That lets a test see a lost or repeated row from
  // the titles alone.
  const rows = Array.from({ length: size }, (_, i) => ({ objectId: `${numb}-${i}`, objectType: 97011002, title: `路书 ${(numb - 1) * 10 + i + 1}` }))
  // The comma after the number keeps page 1 from matching page 10 as well. `rest` is spread last,
  // so a failing `code` and `message` can be added to the answer or replace a field of it.
  return { path: 'queryPage', holding: `"numb":${numb},`, data: { rows, total }, ...rest }
}
const answerPage = (...page: Parameters<typeof pageOf>) => next(pageOf(...page))

it('begins with the newest road books when the defaults are out of reach', async () => {
  const page = await open('/pagesIndex/topic-list/index')
  // The page is opened elsewhere first, so that this block is in place before the explore page
  // loads and looks for its defaults.
  await page.context().route('**/tab.json', route => route.abort())
  await page.goto(page.url().replace(/\/pagesIndex.*/, explore))
  await page.getByText('川西三日').waitFor()
  expect(await chosen(page)).toEqual(['路书', '此刻'])
  expect((await queries())[0]).toMatchObject({ numb: 1, size: 10, param: { objectType: '97011002', status: '97071001', displayChannel: 97511001 } })
})

it('25 road books come in three pages, and a page that failed is asked for again', async () => {
  await answerPage(1, 10, 25)
  // Two answers wait for page 2, the failure before the good one, so the first scroll to the
  // bottom fails and the second gets rows 11 to 20.
  await answerPage(2, 0, 0, { code: 500, message: '忙' })
  await answerPage(2, 10, 25)
  await answerPage(3, 5, 25)
  const page = await open(explore, { user: 1 })
  await page.getByText('路书 10', { exact: true }).waitFor()
  await toBottom(page)
  await page.getByText('加载失败，点击重试').waitFor()
  expect(await cards(page)).toHaveLength(10)
  await toBottom(page)
  await page.getByText('路书 20', { exact: true }).waitFor()
  await toBottom(page)
  await page.getByText('已探索完全部内容').waitFor()
  // `slice(3)` cuts the two characters and the space before the number, so 路书 17 becomes 17.
  // Comparing with 1 to 25 in order catches gaps, repeats and rows out of place.
  expect((await cards(page)).map(title => Number(title.slice(3)))).toEqual(Array.from({ length: 25 }, (_, i) => i + 1))
  // The failed page 2 is asked for a second time before page 3; moving on after the failure would
  // have lost ten rows.
  expect((await queries()).map(({ numb }) => numb)).toEqual([1, 2, 2, 3])
})

it('a slow answer for another choice shows no card', async () => {
  const page = await open(explore, { user: 0 })
  await page.getByText('川西三日').waitFor()
  // Set up after the first list has come, so that it catches the request for 精选 and not the
  // opening load. By the time it is released, 此刻 is chosen again and its rows must stay.
  const late = held(pageOf(1, 3, 3))
  await page.getByText('精选', { exact: true }).tap()
  await page.getByText('此刻', { exact: true }).tap()
  await page.getByText('川西三日').waitFor()
  await late.release(page)
  expect(await cards(page)).not.toContain('路书 1')
})

it('a pull begins anew with everything that shows, and keeps the choice', async () => {
  const page = await open(explore, { user: 0 })
  // A tap that has to wait would scroll the page, and a pull begins at its top.
  await rested(page)
  await page.getByText('精选', { exact: true }).tap()
  await page.locator('.card').first().waitFor()
  await drag(page, 300, 500)
  await page.getByText('刷新成功').waitFor()
  // The last two queries are the tap on 精选 and the pull. Both begin at page 1 with the same range,
  // which shows that the pull did not fall back to the first sub-tab.
  expect((await queries()).slice(-2).map(({ numb, param }) => [numb, param.displayRange])).toEqual([[1, '97851005'], [1, '97851005']])
  // One call each comes from opening the page and one from the pull; changing the sub-tab adds
  // none.
  expect([await asked('/getBannerByCAPP'), await asked('/queryDiamond')].map(calls => calls.length)).toEqual([2, 2])
})

it('a pull that fails leaves the list, which goes on with each row once', async () => {
  await answerPage(1, 10, 15)
  const page = await open(explore, { user: 1 })
  await page.getByText('路书 10', { exact: true }).waitFor()
  await answerPage(1, 0, 0, { code: 500, message: '忙' })
  await drag(page, 300, 500)
  await page.getByText('忙', { exact: true }).waitFor()
  // After the failed pull the list still stands at page 1, so scrolling has to ask for page 2,
  // which brings rows 11 to 15.
  await answerPage(2, 5, 15)
  await toBottom(page)
  await page.getByText('已探索完全部内容').waitFor()
  expect((await cards(page)).map(title => Number(title.slice(3)))).toEqual(Array.from({ length: 15 }, (_, i) => i + 1))
})

it('"again" brings the banner and the shortcuts too', async () => {
  // All three requests of the opening page fail, so one tap on the retry button has to repeat the
  // banner and the shortcuts along with the list.
  for (const path of ['queryPage', 'getBannerByCAPP', 'queryDiamond'])
    await next({ path, status: 502 })
  const page = await open(explore, { user: 1 })
  await page.getByText('刷新一下').tap()
  await page.getByText('川西三日').waitFor()
  await page.locator('.banner-picture').first().waitFor()
  await page.locator('.grid-tile').first().waitFor()
})

it('a tab shows each user his own, and nothing of the one before', async () => {
  const page = await open(explore)
  // Counts the cards whose third counter has its first child in the highlight colour. A card
  // without a third counter compares undefined with the colour and is not counted.
  const liked = () => page.locator('.card').evaluateAll(cards => cards.filter(card => (card.querySelectorAll('.counts-one')[2]?.firstElementChild as HTMLElement)?.style.color === 'rgb(72, 127, 112)').length)
  await page.getByText('川西三日').waitFor()
  expect(await liked()).toBe(0)
  await page.locator('.sticks').getByText('关注').tap()
  await page.locator('.mobile-field input').fill('13800138000')
  await page.getByText('获取验证码').tap()
  await page.getByText('我同意').tap()
  await page.locator('.code-field input').fill('1234')
  await at(page, '/pages/quro/index')
  // The login ends on another tab, so the way back leads through the tab bar. The list there must
  // be loaded for the new user, hence the polling that follows.
  await page.locator('.uni-tabbar:visible').getByText('探享').tap()
  await expect.poll(liked).toBeGreaterThan(0)

  await page.locator('.sticks').getByText('关注').tap()
  await expect.poll(() => chosen(page)).toEqual(['路书', '关注'])
  // A 403 in the answer's code ends the session in the middle of a like. The sub-tab that needs a
  // user and the coloured likes must then both disappear.
  await next({ path: 'queryViolate', code: 403 })
  await page.locator('.card .counts-one').nth(2).tap()
  await page.getByText('登录状态已失效').waitFor()
  await expect.poll(() => chosen(page)).toEqual(['路书', '此刻'])
  expect(await liked()).toBe(0)
})

it('two quick taps like once, and a restricted user reads why he may not', async () => {
  const page = await open(explore, { user: 1 })
  const like = card(page, '川西三日').locator('.counts-one').nth(2)
  // Strips everything but digits, so a counter that shows no number reads as 0.
  const count = async () => Number((await like.textContent())!.replace(/\D/g, ''))
  const before = await count()
  // Dispatched events skip the checks a tap waits for, so the second one arrives while the first
  // like is still on its way. One request and a count of one more prove that it was dropped.
  await like.dispatchEvent('click')
  await like.dispatchEvent('click')
  await page.getByText('点赞成功').waitFor()
  const likes = await asked('/roadbook/v1/like')
  expect(likes.map(({ query }) => query.likeFlag)).toEqual(['97022001'])
  expect(await count()).toBe(before + 1)

  await next({ path: 'queryViolate', data: { result: '97241001,97241005' } })
  await moment(page)
  await like.tap()
  await page.getByText('您已被禁止点赞').waitFor()
  // Still the one like from before: the restriction is looked up first, and the refused tap sends
  // nothing.
  expect(await asked('/roadbook/v1/like')).toHaveLength(1)
})

it('a banner leads to a tab, or by the login to its page', async () => {
  // The banner is fetched while the page opens, so this has to be queued before `open`.
  const slides = (appUrl: string) => next({ path: 'getBannerByCAPP', data: { isCarousel: 12781002, carouselInterval: 3, pointDetails: [{ imgUrl: '', name: '横幅', appUrl, type: 97471001 }] } })
  await slides('/pages/mall/index')
  const page = await open(explore)
  await page.getByText('横幅').tap()
  await at(page, '/pages/mall/index')
  await slides('/pagesMine/invite/index?isNeedLogin=1')
  const guest = await open(explore)
  await guest.getByText('横幅').tap()
  await at(guest, '/pages/login/login')
})

it('publishing asks for a real name and for drafts first', async () => {
  // User 1 starts on the community page and the others on explore, which is why the addresses
  // below end in a different `from`.
  const plus = async (user: number, entry: string) => {
    const page = await open(user === 1 ? community : explore, { user })
    await page.locator('.header-plus').tap()
    await page.getByText(entry).tap()
    return page
  }
  const unknown = await plus(2, '发路书')
  await unknown.getByText('您还未进行实名认证').waitFor()
  // The real name is checked before drafts are looked for, so a user without one causes no draft
  // request.
  expect(await asked('/isHasDraft')).toHaveLength(0)
  await unknown.getByText('去认证').tap()
  await wanted(unknown, '/pagesMine/data/index')

  const drafted = await plus(0, '发路书')
  await drafted.getByText('当前草稿箱存在草稿').waitFor()
  await drafted.getByText('继续编辑', { exact: true }).tap()
  await wanted(drafted, '/pagesMine/roadbook-draft/index?type=97011002')
  // The mark at the corner stands for the other button.
  const anew = await plus(0, '发路书')
  await anew.locator('.dialog-x').tap()
  await wanted(anew, '/pagesIndex/road/new?from=探享')

  // User 1 passes both checks, and the entry leads straight to the editor without a dialog.
  await wanted(await plus(1, '发文章'), '/pagesCommunity/article/create?from=社区')
})

it('a guest who wants messages gets the login, and finds his sub-tab again', async () => {
  const page = await open(community)
  await page.getByText('热门话题').waitFor()
  await page.getByText('消息', { exact: true }).tap()
  await at(page, '/pages/login/login')
  await page.goBack()
  // The tap on 消息 must not have moved the choice, or the guest would come back to a sub-tab he
  // cannot read.
  expect(await chosen(page)).toEqual(['推荐', '此刻'])
})

it('the first visit is guided once, and a scanned code that led here is counted', async () => {
  const page = await open(`${explore}?scene=qrCodeId%3D42`, { storage: { novice_explore: '' } })
  // The hints come one after another in this order, and the next shows once the current one is
  // dismissed.
  for (const title of ['路书', '冒险视频', '越野线路']) {
    await page.locator('.guide-title', { hasText: title }).waitFor()
    await page.getByText('我知道了').tap()
  }
  await page.locator('.guide').waitFor({ state: 'detached' })
  expect(await stored(page, 'novice_explore')).toBe('true')
  expect(await asked('/addQrStatisticsByApplet/42/0')).toHaveLength(1)
})

it('another page can ask for a sub-tab, but not for one that is elsewhere', async () => {
  const page = await open(explore, { storage: { pageChange: 'adventure' } })
  await page.getByText('最新推荐').waitFor()
  // The wish is used up when it is met; left in storage, it would force the same sub-tab on the
  // next visit.
  expect(await stored(page, 'pageChange')).toBeNull()
  const other = await open(explore, { storage: { pageChange: 'quro' } })
  await other.getByText('川西三日').waitFor()
  // A name that explore does not have stays in storage, where the page it is meant for can still
  // find it.
  expect(await stored(other, 'pageChange')).toBe('quro')
})

it('videos are chosen by their label', async () => {
  const page = await open(explore, { user: 0, storage: { pageChange: 'adventure' } })
  await page.locator('.labels').getByText('越野教学').tap()
  // Waits until a video without this label is gone, so that the next tap hits the filtered list
  // and not the old one.
  await page.locator('.cell-title', { hasText: '雪夜进山' }).waitFor({ state: 'detached' })
  await page.locator('.cell-title', { hasText: '涉水之前' }).tap()
  await wanted(page, '/pages/index/components/video/detail?id=1750000000000000405&from=探享')
  expect((await asked('/tutorial/queryPage')).map(({ body }) => body.param.videoType)).toContain('1')
})

it('the road books of a city, and the way to where one ends', async () => {
  const page = await open(explore, { user: 0 })
  await page.getByText('按城市查找').tap()
  const list = await tree(page, '/pagesIndex/local-book/index')
  await list.getByText('崇明东滩看候鸟').waitFor()
  await list.locator('.pictures-place', { hasText: '周庄' }).tap()
  expect(await phoneCalls(page)).toContainEqual(['openPlace', expect.objectContaining({ latitude: 31.1156, longitude: 120.8452 })])
  await list.locator('.local-city').tap()
  await list.getByText('浙江省').tap()
  await list.getByText('杭州市').tap()
  await list.getByText('千岛湖边').waitFor()
  expect(await list.locator('.card').count()).toBe(1)
  // Queries without a city belong to the explore page behind and are left out. Choosing another
  // city begins at page 1 again, so 3101 and 3301 are asked for once each.
  expect((await queries()).filter(({ param }) => param.city).map(({ numb, param }) => [numb, param.city])).toEqual([[1, '3101'], [1, '3301']])
})

it('a topic of which nothing is recommended shows its newest articles alone', async () => {
  // The empty answer goes to the first query, the one for recommended articles. The page then
  // drops that sort and asks for the newest by itself.
  await next({ path: 'queryPage', data: { rows: [], total: 0 } })
  const page = await open('/pagesIndex/topic-detail/index?id=5')
  const list = await tree(page, '/pagesIndex/topic-detail/index')
  await list.getByText('新手露营不翻车').waitFor()
  expect(await list.locator('.topic-sorts .tab-strip-tab').allInnerTexts()).toEqual(['最新'])
  expect((await queries()).map(({ param }) => [param.displayRange, param.objectType])).toEqual([['97851001', ''], ['', '97011001']])
})

it('a topic that did not come is whole after another try', async () => {
  await next({ path: 'queryTopicSort', code: 500, message: '忙' })
  const page = await open('/pagesIndex/topic-detail/index?id=1')
  const list = await tree(page, '/pagesIndex/topic-detail/index')
  await list.getByText('刷新一下').tap()
  await list.locator('.topic-name', { hasText: '探享家的远方' }).waitFor()
  await list.locator('.card').first().waitFor()
  // Both sorts are back, so the retry repeated the whole start of the page and not just the
  // request that failed.
  expect(await list.locator('.topic-sorts .tab-strip-tab').allInnerTexts()).toEqual(['推荐', '最新'])
})
