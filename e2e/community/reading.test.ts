/*
 * Walks through the pages on which content is read, from road books and articles to videos and
 * albums, and through what a reader does there, such as sharing, reporting or claiming coupons.
 * `read` opens a route and returns the page together with the part that holds its content:
 * locators go through the content, addresses and phone calls through the page. A special answer is
 * set just before the step that asks for it and serves one request unless a number of times is
 * given. Tests end by comparing the requests sent, which also shows that nothing was sent twice.
 */
import type { Page } from 'playwright-core'
import { Buffer } from 'node:buffer'
import { expect, it } from 'vitest'
import { appUrl, asked, drag, held, moment, next, open, phoneCalls, stored, tree, wanted } from '../app'

const book = '1750000000000000201'
const article = '1750000000000000104'
const film = '1750000000000000401'
const road = '/pagesIndex/road/detail'

/**
 * User 0 is a user like the others. Only leaving `user` out, which passes undefined on, gives a
 * visitor who is not logged in.
 */
async function read(route: string, query: string, user?: number) {
  const page = await open(`${route}?${query}`, { user })
  return { page, content: await tree(page, route) }
}

it('the bar marks the day that is read, and a tap on another one goes there', async () => {
  const { page, content } = await read(road, `id=${book}`, 1)
  await content.locator('.day-number').nth(1).scrollIntoViewIfNeeded()
  await content.locator('.days-on', { hasText: 'Day 1' }).waitFor()
  // The heading stands below the bar, not behind it, and the bar where it always does.
  const gap = (day: number) => content.evaluate(at => document.querySelectorAll('.day-number')[at].getBoundingClientRect().top - document.querySelector('.days-bar')!.getBoundingClientRect().bottom, day - 1)
  // First down to day 3, then back up to day 1, so that scrolling is tried in both directions.
  for (const day of [3, 1]) {
    await content.locator('.days-cell', { hasText: `Day ${day}` }).tap()
    await content.locator('.days-on', { hasText: `Day ${day}` }).waitFor()
    // A distance of less than 40 from 40 allows a gap between 0 and 80 pixels. It is measured
    // again after a pause, in case the page moves once more.
    await expect.poll(async () => Math.abs(await gap(day) - 40)).toBeLessThan(40)
    await moment(page)
    expect(await gap(day)).toBeGreaterThan(0)
  }
})

it('the destination opens on the map', async () => {
  const { page, content } = await read(road, `id=${book}`, 1)
  await content.getByText('丹巴县甲居藏寨').first().tap()
  expect(await phoneCalls(page)).toContainEqual(['openPlace', expect.objectContaining({ latitude: 30.9149, name: '丹巴县甲居藏寨' })])
})

const author = { publisher: '9', nickName: '山野行者', publishTime: '2026-05-01 10:00:00' }
/**
 * The smallest road book that the tests build on: they spread it and add a status or other fields.
 * Lists are empty and days are 0. The `&` in the title would show up as `&amp;` if it were escaped
 * once too often.
 */
const record = { ...author, id: '5', title: '雨 & 雾', filePath: '', itemList: [], travelDays: 0, travelStartTime: '', travelEndTime: '' }

it('a road book without days shows no dates, no travellers and no bar', async () => {
  await next({ path: '/roadbook/v2/detail', data: record })
  const { content } = await read(road, 'id=5', 1)
  await content.locator('.facts').waitFor()
  // Zero days leave the unit 天 without a number, and the date is empty instead of showing an
  // invalid one.
  expect(await content.locator('.facts-value').allInnerTexts()).toEqual(['', '-', '天', '-'])
  expect(await content.locator('.days').count()).toBe(0)
})

// Each row gives the end of the test's name, the account's fields and the text expected on the
// page. The article is the same in all three, so only the account decides whether tags are shown
// as text or taken as HTML. `certifyType` comes once as a number and once as a string, and both
// must be understood.
it.each([
  ['a user\'s text is text', { certifyType: 97601001 }, '沿<b>G318</b>\n第二行 & <img src="x" onerror="window.harmed = true"><script>window.harmed = true</script>'],
  ['an agent\'s text is HTML that runs nothing', { certifyType: '97601005' }, '沿G318\n第二行 &'],
  ['an official account\'s too', { signatureId: '89' }, '沿G318\n第二行 &'],
])('%s, and each user whom it calls has his own homepage', async (_, account, shown) => {
  // The content type is a string in the first entry and a number in the second. In the second, ids
  // and names are two lists that belong together by position, so 老周 is user 12.
  const content1 = [
    { content_type: '13141002', content: '沿<b>G318</b>\n第二行 &amp; <img src="x" onerror="window.harmed = true"><script>window.harmed = true</script>' },
    { content_type: 13141016, content: '11,12', content2: '小满,老周' },
  ]
  await next({ path: '/articleManage/v1/detail', data: { content1, content2: { ...author, ...account, title: '信' } } })
  const { page, content } = await read('/pagesIndex/recommend/detail', `id=${article}`, 1)
  await content.getByText('第二行').waitFor()
  // `&amp;` turns into `&` for every account, even where tags remain visible. The end is trimmed
  // because a removed picture leaves the blank before it behind.
  expect((await content.locator('.entry-text').allInnerTexts()).map(text => text.trimEnd())).toEqual([shown])
  await content.getByText('@老周').tap()
  await wanted(page, '/pagesMine/homepage/index?userId=12')
  // This comes last, because `onerror` runs only after the picture has failed to load.
  expect(await content.evaluate(() => 'harmed' in window)).toBe(false)
})

it('pictures that open large are counted and go round, below the phone\'s clock', async () => {
  const page = await open('/pagesIndex/recommend/detail?id=1750000000000000101', { user: 0 })
  await page.locator('.entry-wide').first().tap()
  const number = page.locator('.picture-number')
  await expect.poll(() => number.textContent()).toBe('1 / 4')
  expect((await number.boundingBox())!.y).toBe(44)
  // A drag to the right on the first picture asks for the one before it, and going round leads to
  // number 4.
  await drag(page, 60, 340, x => ({ x, y: 400 }))
  await expect.poll(() => number.textContent()).toBe('4 / 4')
  const close = page.locator('.picture-number + div')
  expect((await close.boundingBox())!.y).toBe(44)
  await close.tap()
  await number.waitFor({ state: 'detached' })
})

it('whoever stays ten seconds has fulfilled the daily task, once', async () => {
  const page = await open('/pages/gallery/index', { user: 1 })
  // The clock is replaced before the pages are opened, so their timers run on it and seconds pass
  // only as the test lets them.
  await page.clock.install()
  const stay = async (route: string, seconds: number) => {
    await page.goto(appUrl + route)
    // Time is moved on only when the content is there, so that the seconds count as reading and
    // not as loading.
    await (await tree(page, route.split('?')[0])).locator('.content-title').waitFor()
    await page.clock.runFor(seconds * 1000)
  }
  // Four seconds on the road book are too few, eleven on the film are enough. As the whole list is
  // compared, the road book must not appear in it.
  await stay(`${road}?id=${book}`, 4)
  await stay(`/pages/index/components/video/detail?id=${film}`, 11)
  await expect.poll(async () => (await asked('/processDailyMission')).map(({ body }) => body)).toEqual([expect.objectContaining({ dailyType: 98531006, objectType: 97011004, objectId: film })])
  // Of this article's topics one belongs to a task of its own.
  await stay(`/pagesIndex/recommend/detail?id=${article}`, 16)
  // After sixteen seconds the report gives 15, the length at which it is sent.
  await expect.poll(async () => (await asked('/task/browse/report')).map(({ body }) => [body.articleId, body.duration, body.topicName])).toEqual([[article, 15, '探享家的远方']])
})

// The three numbers are how many back buttons, share icons and comment sections the page has in
// that mode.
it.each([
  ['from=share', 0, 0, 1],
  ['isPreview=12781001', 1, 0, 1],
  ['isEdit=12781001', 1, 1, 0],
])('opened with %s the page has its own header and comments', async (mode, backs, shares, comments) => {
  const { content } = await read(road, `id=${book}&${mode}`, 1)
  await content.locator('.facts').waitFor()
  // Counting does not wait for anything, which is why the facts must be on the page before.
  const counts = ['.bar-left', '.bar-right .app-icons', '.comments'].map(part => content.locator(part).count())
  expect(await Promise.all(counts)).toEqual([backs, shares, comments])
})

it('a visitor\'s reading of the annual article is kept for his login', async () => {
  await next({ path: '/articleManage/v1/detail', data: { content1: [], content2: { ...author, title: '年度报告', isAnnualH5Article: 12781001 } } })
  const { page, content } = await read('/pagesIndex/recommend/detail', `id=${article}&channel=poster`)
  await content.locator('.content-title').waitFor()
  await expect.poll(async () => (await asked('/reportH5Article')).map(({ body }) => [body.flag, body.inMethod])).toEqual([[1, 'poster']])
  // The report is sent at once and also kept in storage, with its parameters below `data.params`,
  // so that it is still at hand when the visitor logs in.
  expect(JSON.parse((await stored(page, 'CACHE_H5_ARTICLE_REPORT'))!).data.params.flag).toBe(1)
})

it('a rejected road book leads from its message back to the editor', async () => {
  await next({ path: '/roadbook/v2/detail', data: { ...record, publishStatus: 97071005, auditOpinion: '封面模糊' } })
  const { page, content } = await read(road, `id=5&from=${encodeURIComponent('消息')}`, 0)
  // The title stands in the question as it was written, with `&` and between quotation marks.
  await content.getByText('您发布的路书"雨 & 雾"被审核驳回，驳回原因：封面模糊，是否继续编辑?').waitFor()
  await content.getByText('继续编辑', { exact: true }).tap()
  await wanted(page, '/pagesIndex/road/new?id=5')
})

it('an author publishes his draft from its preview', async () => {
  const draft = { ...record, publishStatus: 97071002, travelFigure: '情侣', travelFigureId: '3', topicList: [{ id: '1', name: '远方' }] }
  // The answer is set for two requests, so that asking for the detail a second time still brings
  // the draft.
  await next({ path: '/roadbook/v2/detail', data: draft, times: 2 })
  const { content } = await read(road, 'id=5&showPublish=true&isEdit=12781001', 0)
  await content.getByText('发布', { exact: true }).tap()
  await content.getByText('发布成功，待审核').waitFor()
  // The path also fits the request for the detail, so the method picks out the one that publishes.
  const [{ body }] = (await asked('/roadbook/v2')).filter(({ method }) => method === 'POST')
  // The draft does not go back in the form in which it came: `travelFigureId` is sent as
  // `travelFigure`, and a topic's `id` and `name` become `topicId` and `topicName`.
  expect(body).toMatchObject({ id: '5', publishStatus: 97071007, travelFigure: '3', topicList: [{ topicId: '1', topicName: '远方' }] })
  expect(await content.locator('.comments').count()).toBe(0)
})

it('sharing asks whether the user may', async () => {
  // The refusal serves the first tap only. The second tap asks again and gets the ordinary answer,
  // so a refusal must not be remembered.
  await next({ path: '/queryViolate', data: { result: '97241004' } })
  const { page, content } = await read(road, `id=${book}`, 1)
  const share = content.locator('.bar-right .app-icons')
  await share.tap()
  await content.getByText('您已被禁止转发').waitFor()
  // The sheet would open in a frame of its own, so its absence is checked among the frames and not
  // in the address.
  expect(page.frames().filter(frame => frame.url().includes('placard'))).toEqual([])
  await moment(page)
  await share.tap()
  await wanted(page, `/pages/placard/index?shareData={"href":"${road}?id=${book}&from=share"`)
})

it('a poster leads to its content, and its reader is known', async () => {
  // The address has no `id` of its own; the page has to take the content from the encoded
  // `posterId` in `scene`.
  const { content } = await read(road, `scene=${encodeURIComponent(`posterId=${book}`)}`, 1)
  await content.locator('.content-title').waitFor()
  expect((await asked('/saveScanQrCode')).map(({ query }) => query.posterId)).toEqual([book])
})

it('a content that was lost on its way is asked for again, and one that is gone leads back', async () => {
  const { page, content } = await read('/pagesCar/album/album-h5', 'id=1', 1)
  // A failed HTTP status counts as a lost connection and offers a refresh. The later answer with
  // its own `code` and `message` is a decision about the content: its message is shown and the
  // reader is led back.
  await next({ path: '/roadbook/v2/detail', status: 502 })
  await content.locator('.album-entry').first().tap()
  const detail = await tree(page, road)
  await detail.getByText('网络异常？').waitFor()
  // The notice must outlast this pause; a page that went back by itself would have no 刷新一下 left to
  // tap.
  await page.waitForTimeout(1500)
  await next({ path: '/roadbook/v2/detail', code: 500, message: '内容不存在或已下架' })
  await detail.getByText('刷新一下').tap()
  await detail.getByText('内容不存在或已下架').waitFor()
  await tree(page, '/pagesCar/album/album-h5')
})

/**
 * Opens the coupon with a balance of 100 points. Both answers are set before the tap that asks for
 * them. The question must show the full price, points times quantity, before a caller goes on;
 * otherwise it could act on a sheet without its price.
 */
async function offer(content: Page | Awaited<ReturnType<typeof tree>>, usePoint: number, exchangeQuantity: number) {
  await next({ path: '/myCount', data: { myCanUsePoint: 100 } })
  await next({ path: '/queryCardDetail', data: { cardId: 'c', cardName: '券', usePoint, exchangeQuantity } })
  await content.locator('.entry-card').nth(1).tap()
  await content.locator('.coupon-question', { hasText: String(usePoint * exchangeQuantity) }).waitFor()
}

it('a coupon that costs too much cannot be claimed, another is claimed once', async () => {
  const { content } = await read('/pagesIndex/recommend/detail', `id=${article}`, 1)
  // Four at 30 points cost 120 of the 100 available, three cost 90. The first tap on 立即领取 must
  // send nothing, which the list at the end confirms, as it holds only the claim for three.
  await offer(content, 30, 4)
  await content.getByText('立即领取').tap()
  // The sheet is closed first, because it would cover the card that the next offer taps.
  await content.locator('.sheet-head .app-icons').tap()
  await offer(content, 30, 3)
  const answer = held({ path: '/exchangeCard', data: null })
  await content.getByText('立即领取').tap()
  // The answer to the first tap is still held back, so this one falls into the running request.
  // `force` skips Playwright's own checks, which would wait for a button that is disabled or
  // covered.
  await content.getByText('立即领取').tap({ force: true })
  await answer.release()
  await content.getByText('兑换成功').waitFor()
  expect((await asked('/exchangeCard')).map(({ query }) => query.number)).toEqual(['3'])
})

it('a coupon may be claimed although no answer has come', async () => {
  const { page, content } = await read('/pagesIndex/recommend/detail', `id=${article}`, 1)
  await offer(content, 30, 3)
  // A timeout at the gateway does not tell whether the coupon was claimed. The page says so and
  // leads to the points; claiming again by itself could pay twice, so exactly one request is
  // expected.
  await next({ path: '/exchangeCard', status: 504 })
  await content.getByText('立即领取').tap()
  await content.getByText('卡券可能已经兑换').waitFor()
  await content.getByText('查看积分').tap()
  await tree(page, '/pagesMine/integral/index')
  expect(await asked('/exchangeCard')).toHaveLength(1)
})

it('links to one\'s posts are checked by platform and sent together', async () => {
  const { page, content } = await read('/pagesIndex/recommend/detail', `id=${article}`, 1)
  await content.locator('.entry-card').nth(3).tap()
  // Submitting with nothing filled in marks what is missing.
  await content.getByText('提交', { exact: true }).tap()
  await content.locator('.media-missing').waitFor()
  await content.getByText('请选择平台').tap()
  await content.getByText('小红书', { exact: true }).tap()
  const field = content.locator('.media-row input')
  await field.fill('https://weibo.com/1')
  // The link is checked when the field loses focus, against the platform chosen before: a Weibo
  // address is refused for 小红书.
  await field.blur()
  await content.getByText('请填写小红书平台链接').waitFor()
  // The framework empties the field a moment later.
  await expect.poll(() => field.inputValue()).toBe('')
  await field.fill('https://xhslink.com/1')
  // Only an empty answer has taken them.
  await next({ path: 'saveMedialLink', data: { repeated: 1 } })
  // The first round meets the answer set above, which has content and therefore counts as a
  // failure although the request itself succeeded. The second gets the ordinary answer. The link
  // must survive the failure, since both requests are expected to be alike.
  for (const outcome of ['提交失败，请重试', '提交成功']) {
    await moment(page)
    await content.getByText('提交', { exact: true }).tap()
    await content.getByText(outcome).waitFor()
  }
  expect((await asked('/saveMedialLink')).map(({ body }) => body)).toEqual(Array.from({ length: 2 }, () => [expect.objectContaining({ socialMediaId: '2', mediaLink: 'https://xhslink.com/1', objectId: '1003' })]))
})

it('a selected route has its title as soon as a pull brings it', async () => {
  await next({ path: 'queryRoutesSort', status: 500 })
  const page = await open('/pagesIndex/choiceness-detail/index?id=1', { user: 1 })
  await page.locator('.card').first().waitFor()
  // Any Chinese character in the head counts as a title, so the test does not depend on the
  // route's name. `\p{…}` works only with the `u` flag.
  const title = page.locator('.container-head').getByText(/\p{Script=Han}/u)
  expect(await title.count()).toBe(0)
  await drag(page, 300, 600)
  await title.waitFor()
})

it('two taps report once and leave one page', async () => {
  const { page, content } = await read(road, `id=${book}`, 1)
  await content.locator('.content-publisher .user-row-right > .app-icons').tap()
  await content.getByText('举报', { exact: true }).tap()
  const report = await tree(page, '/pagesIndex/report/index')
  await report.locator('textarea').fill('抄袭他人内容')
  const send = report.getByText('发送', { exact: true })
  await send.tap()
  await page.waitForTimeout(500)
  await send.tap()
  await page.waitForURL(url => url.pathname === road)
  // A second step back would come with a delay, so the address is checked again after this pause.
  await page.waitForTimeout(1500)
  expect(new URL(page.url()).pathname).toBe(road)
  expect(await asked('/userReport')).toHaveLength(1)
})

it('a picture picker that closes without a word leaves the page usable', async () => {
  const { page, content } = await read('/pagesIndex/report/index', 'userId=9', 1)
  const opens = async () => {
    // Waiting begins before the tap, because the event would be missed if it fired first. The
    // chooser is then left without files, and the page hears nothing from it; it must open another
    // one all the same.
    const chooser = page.waitForEvent('filechooser')
    await content.locator('.tile-add').tap()
    await chooser
  }
  await opens()
  await content.locator('textarea').tap()
  await opens()
})

it('three pictures of a report arrive as three, in the order picked', async () => {
  const { page, content } = await read('/pagesIndex/report/index', 'userId=9', 1)
  await content.locator('textarea').fill('抄袭他人内容')
  const chooser = page.waitForEvent('filechooser')
  await content.locator('.tile-add').tap()
  // Each file contains its own name, so what is read back later tells which picture it is.
  const picture = (name: string) => ({ name, mimeType: 'image/png', buffer: Buffer.from(name) })
  await (await chooser).setFiles(['a.png', 'b.png', 'c.png'].map(picture))
  // The tile for adding disappears once the third picture is in, which shows that all three have
  // been taken over before the report is sent.
  await content.locator('.tile-add').waitFor({ state: 'detached' })
  await content.getByText('发送', { exact: true }).tap()
  await content.getByText('举报成功').waitFor()
  const [{ body }] = await asked('/userReport')
  const api = new URL(appUrl)
  // The uploaded files are served two ports above the app, so the address is worked out from the
  // app's own.
  api.port = String(Number(api.port) + 2)
  // `Promise.all` keeps the order of the keys, however the downloads finish, so the comparison
  // also checks the order in which the pictures were picked.
  const stored = await Promise.all(body.reportPic.map(async (key: string) => (await fetch(`${api.origin}/${key}`)).text()))
  expect([stored, body.reportUserId]).toEqual([['a.png', 'b.png', 'c.png'], '9'])
  // Three uploads share one signature.
  expect(await asked('/genSignature')).toHaveLength(1)
})

it('an album has its sections in order and knows what was taken down', async () => {
  const { page, content } = await read('/pagesCar/album/album-h5', 'id=1', 1)
  await content.locator('.album-label').first().waitFor()
  expect(await content.locator('.album-label').allInnerTexts()).toEqual(['值得走两遍的路', '写在路上的字'])
  // The third entry was taken down: it gives a message and leaves the album open, so that the
  // first can be tapped next.
  await content.locator('.album-entry').nth(2).tap()
  await content.getByText('该内容已下架').waitFor()
  await content.locator('.album-entry').first().tap()
  await wanted(page, `${road}?id=${book}`)
})

it('the latest videos stand in two columns and open', async () => {
  const { page, content } = await read('/pagesIndex/adventure/detail', '', 1)
  await content.getByText('沙梁怎么冲？一镜到底的正确示范').tap()
  await (await tree(page, '/pages/index/components/video/detail')).locator('video').waitFor()
  // The two columns are filled from one request for ten videos, not from one for each column.
  expect((await asked('/tutorial/queryPage')).map(({ body }) => body)).toEqual([{ numb: 1, size: 10, param: { userId: '0', isRecommend: 12781001 } }])
})
