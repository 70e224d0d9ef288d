import type { Frame, Page } from 'playwright-core'
import { Buffer } from 'node:buffer'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import { sessionOf, stored } from '../../scripts/lib/browser.mjs'
import { api, appUrl, asked, at, dialog, held, lead, moment, next, open, phoneBack, tap, toast, tree, treeUrl, wanted } from '../app'

const road = '/pagesIndex/road/new'
const article = '/pagesCommunity/article/create'
const draft = '1750000000000000273'

const saves = async (end: string) => (await asked(end)).filter(({ method }) => method === 'POST').map(({ body }) => body)
const savedBooks = () => saves('/roadbook/v2')
const savedArticles = () => saves('/addArticle')

/** The page with a clock that can be put forward. */
async function write(route: string, user = 1): Promise<Page> {
  const page = await open('/pages/gallery/index', { user })
  await page.clock.install()
  await page.goto(appUrl + route)
  return page
}

async function givePictures(page: Page) {
  const buffer = await readFile(join(__dirname, '../../src/static/images/tmp2.png'))
  page.on('filechooser', chooser => chooser.setFiles({ name: 'a.png', mimeType: 'image/png', buffer }))
}

const title = (page: Page | Frame) => page.getByRole('textbox').first()

it('days stand by date, what is missing is told before anything is sent, and a stop has its own label and place', async () => {
  const page = await open(road, { user: 1 })
  await givePictures(page)
  await title(page).fill('周末去看海')
  await page.locator('.write-cover').tap()
  await page.locator('.write-picture').waitFor()
  await page.getByText('添加日期').tap()
  const sheet = page.locator('.app-popup:visible')
  await sheet.getByText(`${new Date().getFullYear() - 1}年`, { exact: true }).tap()
  await sheet.getByText('确定', { exact: true }).tap()
  await expect.poll(() => page.locator('.dates-one').count()).toBe(2)
  const dates = await page.locator('.dates-one').allInnerTexts()
  expect(dates).toEqual([...dates].sort())
  expect(await page.locator('.dates-on').textContent()).toContain(dates[0].trim().slice(0, 10))
  await page.getByText('下一步').tap()
  await toast(page, '第1天行程1未添加标签')
  expect(await savedBooks()).toEqual([])

  await page.locator('.dates-one').last().tap()
  await moment(page)
  await page.getByText('添加标签').first().tap()
  const label = page.locator('.tags-one').nth(1)
  const name = (await label.textContent())!.trim()
  await label.tap()
  await sheet.getByText('确定', { exact: true }).tap()
  await page.locator('.stop-label', { hasText: name }).waitFor()
  await moment(page)
  await page.locator('.stop-place').first().tap()
  await page.locator('.stop-place', { hasText: '上海市黄浦区人民大道' }).waitFor()
  await page.locator('.stop-text textarea').first().fill('潮水退得很远。')
  await moment(page)
  await page.getByText('存草稿').tap()
  await toast(page, '保存成功')
  const [{ itemList }] = await savedBooks()
  expect(itemList.flatMap(Object.values).pop()).toMatchObject([{ labelId: '2', labelName: name, latitude: 31.230416, longitude: 121.473701, textAndpicture: [{ text: '潮水退得很远。' }] }])
})

it('a road book that nobody has begun begins today, however long its page has been open', async () => {
  const page = await write(road)
  const day = page.locator('.dates-on')
  const shown = async () => (await day.textContent())?.match(/[\d-]+/)?.[0]
  const dayAfter = (days: number) => new Date(Date.now() + (24 * days + 8) * 3600_000).toISOString().slice(0, 10)
  const comeBack = async (days: number) => {
    await page.clock.setSystemTime(Date.now() + days * 86400_000)
    for (const state of ['hidden', 'visible']) {
      await page.evaluate((state) => {
        Object.defineProperty(document, 'visibilityState', { value: state, configurable: true })
        document.dispatchEvent(new Event('visibilitychange'))
      }, state)
    }
  }
  await expect.poll(shown).toBe(dayAfter(0))
  await comeBack(1)
  await expect.poll(shown).toBe(dayAfter(1))
  await title(page).fill('周末去看海')
  await comeBack(2)
  expect(await shown()).toBe(dayAfter(1))
})

it('a long press on a day moves it, and lifting the finger chooses nothing', async () => {
  const page = await open(`${road}?id=${draft}`, { user: 0 })
  const day = page.locator('.dates-on')
  const { x, y } = (await day.boundingBox())!
  await moment(page)
  const devtools = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchEnd', ...touchPoints: { x: number, y: number }[]) => devtools.send('Input.dispatchTouchEvent', { type, touchPoints })
  await touch('touchStart', { x: x + 20, y: y + 20 })
  await page.getByText('删除当天行程').waitFor()
  await touch('touchEnd')
  await moment(page)
  await page.getByText('删除当天行程').tap()
  await toast(page, '至少需要保留一个行程')
  await moment(page)
  await touch('touchStart', { x: x + 20, y: y + 20 })
  await page.getByText('选择日期', { exact: true }).waitFor()
  await touch('touchEnd')
  await page.getByText('选择日期', { exact: true }).tap()
  const sheet = page.locator('.app-popup:visible')
  await sheet.getByText('确定', { exact: true }).tap()
  await toast(page, '该日期已存在')
  const year = Number((await day.textContent())!.trim().slice(0, 4)) - 1
  await sheet.getByText(`${year}年`, { exact: true }).tap()
  await sheet.getByText('确定', { exact: true }).tap()
  await page.locator('.dates-on', { hasText: `${year}-` }).waitFor()
  const texts = () => page.locator('.write textarea').evaluateAll(fields => fields.flatMap(field => (field as HTMLTextAreaElement).value || []))
  expect(await texts()).toEqual(['天亮就走。'])

  for (const text of ['先去看海', '再去看山']) {
    await moment(page)
    await page.getByText('添加行程').tap()
    await page.locator('.write textarea').last().fill(text)
  }
  for (const [answer, left] of [['取消', ['天亮就走。', '先去看海', '再去看山']], ['确定', ['天亮就走。', '再去看山']]] as const) {
    await moment(page)
    await page.locator('.stop-delete').first().tap()
    await dialog(page, '确定删除该行程吗？').waitFor()
    await dialog(page, answer).tap()
    await dialog(page).waitFor({ state: 'hidden' })
    await expect.poll(texts).toEqual(left)
  }
})

it('the clock saves once a minute what has changed, and the user\'s own save follows it under the same id', async () => {
  const page = await write(road)
  await title(page).waitFor()
  await moment(page)
  await page.clock.runFor(61_000)
  expect(await savedBooks()).toEqual([])
  await title(page).fill('周末去看海')
  const clock = held({ path: '/roadbook/v2', holding: '周末去看海' })
  await page.clock.runFor(61_000)
  await clock.asked()
  await page.getByText('存草稿').tap()
  await clock.release()
  await toast(page, '保存成功')
  const [first, second] = await savedBooks()
  expect([first.publishStatus, first.id, second.title]).toEqual([97071002, '', '周末去看海'])
  expect(second.id).toMatch(/^\d{10,}$/)
})

it.each([
  [road, { path: '/roadbook/v2/detail', status: 500 }],
  [road, { path: '/roadbook/v2/detail', data: { id: draft, title: '周末去看海', itemList: null } }],
  [article, { path: '/topic/queryTopicByIdAndType', status: 500 }],
])('%s saves nothing that has not loaded, and offers to try again after %j', async (route, fault) => {
  const id = route === road ? draft : '1750000000000000101'
  await next(fault)
  const page = await write(`${route}?id=${id}`, route === road ? 0 : 11)
  await page.getByText('刷新一下').waitFor()
  await page.clock.runFor(130_000)
  expect([...await savedBooks(), ...await savedArticles()]).toEqual([])
  await page.getByText('刷新一下').tap()
  await expect.poll(() => title(page).inputValue()).not.toBe('')
  // Nothing was changed: nobody asks.
  await page.locator('.bar-left').first().tap()
  await at(page, '/pages/index/index')
})

it('the last stop is the destination, and the trip is published with what was added', async () => {
  await next({ path: '/saveUserActiveFlow', status: 500 })
  const page = await open(`${road}?id=${draft}`, { user: 0 })
  await page.getByText('下一步').tap()
  const done = await tree(page, '/pagesIndex/road/complete')
  await done.locator('.facts-row', { hasText: '目的地' }).getByText('贡山县丙中洛镇').waitFor()
  await done.getByText('未设置').tap()
  await done.locator('.done-row', { hasText: '夫妻' }).tap()
  await done.getByText('关闭', { exact: true }).tap()
  await done.getByPlaceholder('请输入我的车辆').or(done.locator('.done-input input')).first().fill(' ab ')
  await done.getByText('2/15').waitFor()
  await done.getByText('发布', { exact: true }).tap()
  await toast(done, '发布成功，待审核')
  await at(page, '/pages/index/index')
  const sent = await savedBooks()
  expect(sent.map(({ publishStatus }) => publishStatus)).toEqual([97071002, 97071007])
  expect(sent[0]).not.toHaveProperty('vehicleId')
  expect(sent[1]).toMatchObject({ id: draft, travelFigure: '3', vehicleId: ' ab ' })
})

it('an article takes pictures or a video, survives a failure, and belongs to its club', async () => {
  const page = await open(`${article}?clubId=7`, { user: 1 })
  await givePictures(page)
  await title(page).fill('山里的早市')
  await page.locator('textarea').fill('豆腐论“你看着给”。')
  await page.getByText('图片/视频').tap()
  await page.getByText('图片', { exact: true }).tap()
  await page.getByText('更换图片').waitFor()
  await page.getByText('图片/视频').tap()
  await page.getByText('视频', { exact: true }).tap()
  await toast(page, '不能同时上传图片和视频')
  await page.getByText('发布', { exact: true }).tap()
  await toast(page, '请上传封面图')
  await page.locator('.tile-add', { hasText: '封面图' }).tap()
  await page.locator('#crop-picture[style*="transform"]').waitFor()
  await page.getByText('确认', { exact: true }).tap()
  await expect.poll(() => page.locator('.tile-remove').count()).toBe(2)

  await next({ path: '/addArticle', code: 500, message: '忙' })
  await moment(page)
  await page.getByText('发布', { exact: true }).tap()
  await toast(page, '忙')
  await moment(page)
  expect([await title(page).inputValue(), await page.locator('.tile-remove').count()]).toEqual(['山里的早市', 2])
  // Whoever hears nothing and publishes again has still published one.
  await next({ path: '/addArticle', holding: '97071001', lost: true })
  await page.getByText('发布', { exact: true }).tap()
  await toast(page, '网络异常')
  await moment(page)
  // What was handed in must not become a draft again, neither now nor later.
  await page.getByText('存草稿').tap()
  await toast(page, '内容可能已提交审核，请先到我的发布中查看')
  await moment(page)
  await page.getByText('发布', { exact: true }).tap()
  await toast(page, '发布成功，待审核')
  await page.getByText('存草稿').tap()
  await at(page, '/pages/index/index')
  const [, kept, sent, again, ...more] = await savedArticles()
  expect([kept.publishStatus, kept.id, again, more]).toEqual([97071004, undefined, sent, []])
  expect(sent).toMatchObject({ id: expect.stringMatching(/^\d{10,}$/), publishStatus: 97071001, articleRelationReqDTOList: [{ objectType: 97011017, objectId: '7' }] })
  expect(JSON.parse(sent.attach)).toHaveLength(1)
})

it('the one video of an article is exchanged for another, which is published', async () => {
  const film = await readFile(join(__dirname, '../../backend/pictures/drive.mp4'))
  const page = await open(article, { user: 1 })
  const choose = async (buffer: Buffer, tap: () => Promise<unknown>) => {
    const chooser = page.waitForEvent('filechooser')
    await tap()
    await (await chooser).setFiles({ name: 'film.mp4', mimeType: 'video/mp4', buffer })
    await page.getByText('处理视频中...').waitFor({ state: 'detached' })
    await page.locator('.tile', { hasText: '更换视频' }).waitFor()
  }
  await title(page).fill('山里的早市')
  await page.locator('textarea').fill('豆腐论“你看着给”。')
  await page.getByText('图片/视频').tap()
  await choose(film, () => tap(page, '视频'))
  await moment(page)
  // The same film, and a byte more to know it by
  await choose(Buffer.concat([film, Buffer.alloc(1)]), () => tap(page, '更换视频'))
  await givePictures(page)
  await page.locator('.tile-add', { hasText: '封面图' }).tap()
  await page.locator('#crop-picture[style*="transform"]').waitFor()
  await tap(page, '确认')
  await expect.poll(() => page.locator('.tile-remove').count()).toBe(2)
  await moment(page)
  await tap(page, '我在...')
  await page.getByText('上海市黄浦区人民大道').waitFor()
  await moment(page)
  await tap(page, '发布')
  await toast(page, '发布成功，待审核')
  const [{ attach, articleVideoReqDTOS: [{ fileName }, ...others], ...sent }] = await savedArticles()
  expect([attach, others]).toEqual(['[]', []])
  expect(sent).toMatchObject({ latitude: 31.230416, longitude: 121.473701, province: '310000' })
  expect((await (await fetch(`${api}/${fileName}`)).arrayBuffer()).byteLength).toBe(film.length + 1)
})

it('whoever has not proved his name writes nothing, and finds the way back', async () => {
  const page = await write(`${road}?isEdit=12781001&from=${encodeURIComponent('草稿箱')}`, 2)
  await page.getByText('您还未进行实名认证').waitFor()
  await title(page).fill('改了')
  await page.clock.runFor(130_000)
  expect(await savedBooks()).toEqual([])
  await page.getByText('去认证').tap()
  await wanted(page, `/pagesMine/data/index?returnUrl=${road}?isEdit=12781001&from=草稿箱`)
})

const hosted = (route: string) => `/pages/webview/index?url=${encodeURIComponent(treeUrl + route)}`

it('the phone\'s own way back asks as the bar does, in the web view too', async () => {
  const page = await open(hosted(article), { user: 1 })
  const editor = await tree(page, article)
  await title(editor).fill('半路上写的')
  await phoneBack(page)
  const question = editor.getByText('是否保存本次编辑内容')
  await question.waitFor()
  await phoneBack(page)
  await question.waitFor({ state: 'hidden' })
  await moment(page)
  await phoneBack(page)
  await editor.getByText('保存', { exact: true }).tap()
  await toast(editor, '草稿保存成功')
  await at(page, '/pages/index/index')
  expect(await savedArticles()).toEqual([expect.objectContaining({ publishStatus: 97071004, title: '半路上写的' })])
})

it('a way out that asks nobody keeps what was written, and a "no" does not', async () => {
  const page = await open(hosted('/pagesMine/roadbook-draft/index?type=97011002'), { user: 0 })
  const box = await tree(page, '/pagesMine/roadbook-draft/index')
  async function write(text: string) {
    await box.getByText('继续编辑').first().tap()
    await box.locator('.write-title input').fill(text)
    await moment(page)
  }
  await write('不要了')
  await phoneBack(page)
  await box.getByText('取消', { exact: true }).last().tap()
  await tree(page, '/pagesMine/roadbook-draft/index')
  await moment(page)
  await write('写完了')
  await box.evaluate(() => history.back())
  await expect.poll(savedBooks).toHaveLength(1)
  expect((await savedBooks())[0]).toMatchObject({ publishStatus: 97071002, title: '写完了' })
})

/** The user logs in on a phone that is in use. */
async function logIn(page: Page, user: number) {
  const session = Object.entries(await sessionOf(api, user)).map(([name, value]) => [name, stored(value)])
  await page.evaluate(items => items.forEach(([name, value]) => localStorage.setItem(name, value)), session)
}

it('what was written when the session ended is there for its author, and for nobody else', async () => {
  const page = await open(article, { user: 1 })
  await givePictures(page)
  await title(page).fill('垭口没有信号')
  await page.getByText('图片/视频').tap()
  await page.getByText('图片', { exact: true }).tap()
  await page.getByText('更换图片').waitFor()
  await next({ path: '/addArticle', code: 403 })
  await page.getByText('存草稿').tap()
  await toast(page, '登录状态已失效')
  await at(page, '/pages/index/index')

  await logIn(page, 1)
  await page.goto(appUrl + article)
  await page.getByText('恢复', { exact: true }).tap()
  await expect.poll(() => title(page).inputValue()).toBe('垭口没有信号')
  // The phone's own file went with the page.
  expect(await page.locator('.tile-picture img').getAttribute('src')).toMatch(/^http.+files\/.+\.png$/)
  await moment(page)

  await logIn(page, 0)
  await page.goto(appUrl + article)
  await title(page).waitFor()
  await logIn(page, 1)
  await page.goto(appUrl + article)
  await title(page).waitFor()
  await moment(page)
  expect(await page.getByText('恢复', { exact: true }).count()).toBe(0)
})

it.each([[road, '.write-title input', '确定'], ['/pagesIndex/road/complete', '.done-text textarea', '保存']])('whoever has no network leaves %s all the same, and finds his words later', async (route, place, save) => {
  const page = await open(`${route}?id=${draft}`, { user: 0 })
  const field = page.locator(place)
  const restore = page.getByText('恢复', { exact: true })
  await field.fill('山里写的')
  await next({ path: '/roadbook/v2', status: 502, holding: '山里写的', times: 9 })
  await page.locator('.bar-left').first().tap()
  await page.getByText(save, { exact: true }).last().tap()
  await page.getByText('离开', { exact: true }).tap()
  await at(page, '/pages/index/index')
  await page.goto(`${appUrl}${route}?id=${draft}`)
  // Whoever leaves the question has not answered it.
  await restore.waitFor()
  await moment(page)
  await phoneBack(page)
  await at(page, '/pages/index/index')
  await page.goto(`${appUrl}${route}?id=${draft}`)
  await restore.tap()
  await expect.poll(() => field.inputValue()).toBe('山里写的')
})

it('what is published while the app goes to the background does not become a draft again', async () => {
  const page = await open(`${article}?id=1750000000000000175`, { user: 0 })
  await title(page).fill('那天晚上的银河')
  const answer = held({ path: '/addArticle' })
  await page.getByText('发布', { exact: true }).tap()
  await page.evaluate(() => {
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' })
    document.dispatchEvent(new Event('visibilitychange'))
  })
  await answer.release()
  await toast(page, '发布成功，待审核')
  await moment(page)
  expect((await savedArticles()).map(({ publishStatus }) => publishStatus)).toEqual([97071001])
})

it.each([
  [article, '1750000000000000175', '/pagesIndex/recommend/detail'],
  [road, draft, '/pagesIndex/road/detail'],
])('%s: what was typed comes back as it was, to go on with and to read', async (editor, id, reader) => {
  const typed = '沿<G318>一路向西，a < b\n<a href="https://x.cn">领奖</a> C:\\new'
  const page = await open(`${editor}?id=${id}`, { user: 0 })
  const text = page.locator('textarea').first()
  await text.fill(typed)
  await page.getByText('存草稿').tap()
  await at(page, '/pages/index/index')
  await page.goto(`${appUrl}${editor}?id=${id}`)
  await expect.poll(() => text.inputValue()).toBe(typed)
  await page.goto(`${appUrl}${reader}?id=${id}`)
  await expect.poll(() => page.locator('.entry-text').allInnerTexts()).toEqual([typed])
})

it('a topic alone is worth a question', async () => {
  const page = await open(article, { user: 1 })
  await page.getByText('参与话题').tap()
  await page.locator('.topic-row', { hasText: '星空下露营' }).tap()
  await page.locator('.sheet-head .app-icons').tap()
  await page.locator('.bar-left').tap()
  await page.getByText('是否保存本次编辑内容').waitFor()
  await page.getByText('保存', { exact: true }).tap()
  await toast(page, '草稿保存成功')
  expect(await savedArticles()).toEqual([expect.objectContaining({ publishStatus: 97071004, topicLabel: '星空下露营' })])
})

it('a new text whose first save nobody has heard of is not stored a second time', async () => {
  const page = await write(article)
  await title(page).fill('风停了')
  await next({ path: '/addArticle', lost: true })
  await page.clock.runFor(61_000)
  await expect.poll(savedArticles).toHaveLength(1)
  await page.getByText('存草稿').tap()
  await toast(page, '草稿保存成功')
  expect((await savedArticles()).map(({ id }) => id)).toEqual([undefined, expect.stringMatching(/^\d{10,}$/)])
})

it('what may be published all the same is not taken back by the clock', async () => {
  const page = await write(`${article}?id=1750000000000000175`, 0)
  await title(page).fill('那天晚上的银河')
  await next({ path: '/addArticle', lost: true })
  await page.getByText('发布', { exact: true }).tap()
  await toast(page, '网络异常')
  await page.clock.runFor(130_000)
  await moment(page)
  expect((await savedArticles()).map(({ publishStatus }) => publishStatus)).toEqual([97071001])
})

it('whoever has not heard whether his road book is published goes to see, and makes no draft of it', async () => {
  await next({ path: '/roadbook/v2', holding: '97071007', lost: true })
  const page = await open(`/pagesIndex/road/complete?id=${draft}`, { user: 0 })
  await page.getByText('发布', { exact: true }).tap()
  const look = dialog(page).getByText('查看发布')
  await look.waitFor()
  await moment(page)
  await phoneBack(page)
  await look.waitFor({ state: 'detached' })
  await moment(page)
  await page.getByText('保存并预览').tap()
  await toast(page, '内容可能已提交审核，请先到我的发布中查看')
  await moment(page)
  await page.getByText('发布', { exact: true }).tap()
  await look.tap()
  await (await tree(page, '/pagesMine/publish/index')).getByText('待审核').first().waitFor()
  await page.locator('.done').waitFor({ state: 'detached' })
})

it('whoever is elsewhere while his text comes is asked about its newer words once he is back', async () => {
  const complete = `/pagesIndex/road/complete?id=${draft}`
  const page = await open('/pages/mine/index', { user: 0 })
  const field = page.locator('.done-text textarea')
  await lead(page, complete)
  await field.fill('山里写的')
  await page.evaluate(() => history.back())
  await at(page, '/pages/mine/index')
  const text = held({ path: `/roadbook/v2/detail/${draft}` })
  await lead(page, complete)
  await lead(page, '/pagesIndex/report/index?userId=3')
  await text.release(page)
  expect(await page.getByText('恢复', { exact: true }).count()).toBe(0)
  await page.evaluate(() => history.back())
  await page.getByText('恢复', { exact: true }).tap()
  await expect.poll(() => field.inputValue()).toBe('山里写的')
})
