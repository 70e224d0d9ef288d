/*
 * Checks the lists a user keeps about himself: fans, followed users, publications, drafts,
 * collections and the blacklist. Most tests change a row by a tap and a confirmation, wait until
 * the list shows the change, and then compare the requests that `asked` has recorded. Failures and
 * late answers are scripted with `next` and `held` before the tap that needs them. Between two
 * taps a test often calls `moment`, so that the second is not taken for a double tap of the first.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, held, moment, next, open, tap, toast, tree, wanted, yes } from '../app'

const people = (page: Page) => page.locator('.user-row-name').allInnerTexts()
const titles = (page: Page) => page.locator('.content-row-title').allInnerTexts()
/**
 * Matches any text within the row, its state as well as its title, so a state such as 已发布 can fit
 * several rows and then needs `first()`.
 */
const row = (page: Page, text: string) => page.locator('.content-row', { hasText: text })

it('a fan is followed back once the server has agreed', async () => {
  const page = await open('/pagesMine/fans/index', { user: 0 })
  const button = page.locator('.user-row', { hasText: '林深见鹿' }).locator('.app-tag')
  await next({ path: 'userFocus', code: 500, message: '操作太频繁' })
  await button.tap()
  await page.getByText('操作太频繁').waitFor()
  // The button must keep its old label after the refusal; it changes to 互相关注 when the server has
  // agreed, not at the tap.
  expect(await button.textContent()).toBe('回关')
  await moment(page)
  await button.tap()
  await page.getByText('关注成功').waitFor()
  expect(await button.textContent()).toBe('互相关注')
  // Index 1 is the second try, since the refused one is recorded too. The id is compared as a
  // string because an odd number of this size is beyond what a JavaScript number holds exactly.
  expect((await asked('/userFocus'))[1]).toMatchObject({ query: { focusFlag: '97061001' }, body: { focusUserId: '90071992547409931', focusType: 97561001 } })
  expect((await asked('/saveUserActiveFlow')).map(({ body }) => body.ruleNo)).toContain('HYZ054')
})

it('whom the user no longer follows is gone, everybody else stands there once', async () => {
  const page = await open('/pagesMine/focus/index', { user: 0 })
  for (const name of ['老周越野日记', 'Quro官方', '燕山南麓']) {
    // The second tap of a double tap is not meant for the next one.
    await page.locator('.user-row', { hasText: name }).locator('.app-tag').dblclick({ delay: 20 })
    await page.getByText(name).waitFor({ state: 'detached' })
    await moment(page)
  }
  // One request per name in spite of the double taps. The middle one, Quro官方, is sent with a
  // different type from the two people.
  expect((await asked('/userFocus')).map(({ query, body }) => [query.focusFlag, body.focusType])).toEqual([97561001, 97561002, 97561001].map(type => ['97061002', type]))
  const end = page.getByText('已探索完全部内容')
  // Scrolls until the end mark shows, at most 20 times with 200 ms between, so a list that never
  // ends fails the test instead of hanging it.
  for (let tries = 0; tries < 20 && !await end.isVisible(); tries++) {
    await page.locator('.user-row').last().scrollIntoViewIfNeeded()
    await page.mouse.wheel(0, 3000)
    await page.waitForTimeout(200)
  }
  const names = await people(page)
  // Three removals can shift the later pages on the server. The length of 21 shows that no row was
  // skipped, and the equally large set that none came twice.
  expect([names.length, new Set(names).size]).toEqual([21, 21])
})

it('publications can be written on, deleted and withdrawn; what is withdrawn is a draft again', async () => {
  // Two pages of the same user, because the first half of the test leaves the list for the article
  // editor while the other still needs it.
  const [page, editor] = await Promise.all([open('/pagesMine/publish/index', { user: 0 }), open('/pagesMine/publish/index', { user: 0 })])
  await tap(editor, '路书')
  await row(editor, '已发布').first().getByText('取消发布').tap()
  await editor.getByText('确定取消发布该路书?').waitFor()
  await yes(editor)
  await editor.getByText('取消发布成功').waitFor()
  // The path goes on after the last slash, so all the requests are filtered by that part of it.
  expect((await asked()).filter(({ path }) => path.includes('/roadbook/v2/cancelPublish/'))).toHaveLength(1)
  await moment(editor)
  await tap(editor, '文章')
  await row(editor, '被驳回').getByText('继续编辑').tap()
  await wanted(editor, '/pagesCommunity/article/create?id=1750000000000000171')
  expect(await row(page, '待审核').locator('.writing-action').count()).toBe(0)
  await row(page, '未发布').tap()
  await row(page, '被驳回').locator('.app-icons').tap()
  await page.getByText('确定删除该文章？').waitFor()
  await tap(page, '取消')
  await page.getByText('确定删除该文章？').waitFor({ state: 'hidden' })
  // Closing the question with 取消 must send no delete request; the same row is deleted for real
  // just below.
  expect(await asked('/97011001')).toEqual([])
  await moment(page)
  await row(page, '被驳回').locator('.app-icons').tap()
  await yes(page)
  await page.getByText('删除成功').waitFor()
  await row(page, '被驳回').waitFor({ state: 'detached' })
  await moment(page)
  // The title is read before the withdrawal, because the row's state changes with it and the draft
  // box is searched by this title at the end.
  const [published] = await row(page, '已发布').locator('.content-row-title').allInnerTexts()
  await row(page, published).getByText('取消发布').tap()
  await page.getByText('确定取消发布该文章?').waitFor()
  await yes(page)
  await page.getByText('取消发布成功').waitFor()
  await page.getByText('草稿箱').tap()
  await (await tree(page, '/pagesMine/roadbook-draft/index')).getByText(published).waitFor()
})

it('publications are loaded anew after each save in their editor', async () => {
  // The same rejected article answers up to nine loads, so its edit button is there again whatever
  // the editor has saved.
  await next({ path: 'myPublishList', data: [{ id: '1750000000000000171', title: '高原反应不是病', objectType: 97011001, publishStatus: 97071005 }], times: 9 })
  const page = await open('/pagesMine/publish/index', { user: 0 })
  for (const loads of [2, 3]) {
    await page.getByText('继续编辑').tap()
    const editor = await tree(page, '/pagesCommunity/article/create')
    await editor.getByRole('textbox').first().fill(`第${loads}稿`)
    await editor.getByText('存草稿').tap()
    // Counts just the requests for page 1, each of which is a fresh start of the list. Opening the
    // page makes one, so the first save brings it to 2 and the second to 3.
    await expect.poll(async () => (await asked('/myPublishList')).filter(({ body }) => body.numb === 1).length).toBe(loads)
    await moment(page)
  }
})

it('drafts open on the kind that is asked for; those of the headquarters can only be deleted', async () => {
  const page = await open('/pagesMine/roadbook-draft/index?type=97011002', { user: 0 })
  // This draft can be removed but not opened: the edit button answers with a message, while the
  // delete icon goes through to the server.
  const official = row(page, '318 川藏南线')
  await official.getByText('继续编辑').tap()
  await page.getByText('总部创建，不可编辑').waitFor()
  await moment(page)
  await official.locator('.app-icons').tap()
  await page.getByText('确定删除该路书草稿？').waitFor()
  await yes(page)
  await official.waitFor({ state: 'detached' })
  expect((await asked('/roadbook/v2/delete/1750000000000000275')).map(({ method }) => method)).toEqual(['DELETE'])
  await moment(page)
  await row(page, '丙察察').getByText('继续编辑').tap()
  await wanted(page, '/pagesIndex/road/new?id=1750000000000000273&isEdit=12781001&from=草稿箱')
})

it('collections of one kind never stand among another\'s, and half of the activities is better than none', async () => {
  const page = await open('/pagesMine/collect/index?code=97011020', { user: 0 })
  await page.getByText('竹海穿行者').waitFor()
  // The answer for 路书 is kept back until the activities are on the screen; released then, it must
  // not add its rows to them.
  const late = held({ path: 'myCollectList', holding: '97011002' })
  // The activities tab asks for more than one kind. This one fails, and the rows of the other must
  // show next to the message.
  await next({ path: 'myCollectList', holding: '97011008', code: 500, message: '线下活动加载失败' })
  const tab = (name: string) => page.locator('.tab-strip').getByText(name, { exact: true }).tap()
  await tab('路书')
  await tab('活动')
  await page.getByText('线下活动加载失败').waitFor()
  await late.release(page)
  expect(await titles(page)).toEqual(['秋日抽奖 & 探享礼', '晒出你的路'])
  await row(page, '晒出你的路').locator('.collected-more').tap()
  await page.getByText('确定取消收藏？').waitFor()
  // Without `exact` this would also match the question above the button, which begins with the
  // same two characters.
  await page.getByText('确定', { exact: true }).tap()
  await expect.poll(() => titles(page)).toEqual(['秋日抽奖 & 探享礼'])
  expect((await asked('/usercollect'))[0]).toMatchObject({ query: { collectFlag: '97052002' }, body: { collectType: 97011033, articleId: '1003' } })
})

it('what is taken out of the collection on its own page is gone on the way back, unless it was a slip', async () => {
  const page = await open('/pagesMine/collect/index', { user: 0 })
  const name = (await page.locator('.content-row-title').first().textContent())!
  // In the first round the article is taken out and put back, so one row is left (2 - 1). In the
  // second it is just taken out, and none is left (1 - 1).
  for (const taps of [['取消收藏', '收藏成功'], ['取消收藏']]) {
    await row(page, name).tap()
    const text = await tree(page, '/pagesIndex/recommend/detail')
    for (const told of taps) {
      await text.locator('.comments-button').first().tap()
      await toast(text, told)
      await moment(page)
    }
    await page.goBack()
    await page.getByText('我的收藏').waitFor()
    await expect.poll(() => row(page, name).count()).toBe(taps.length - 1)
    await moment(page)
  }
  expect((await titles(page)).length).toBeGreaterThan(5)
})

it('routes that somebody else has collected tell of their activity, and open', async () => {
  const page = await open('/pagesMine/collect/other?userId=90071992547409931', { user: 0 })
  await page.locator('.line-road', { hasText: '点击报名活动' }).tap()
  await wanted(page, '/pagesIndex/offroad-route/route-detail?id=1750000000000000601&from=探享')
})

it('a blacklist that leaves room on the screen goes on by itself, and says when the last block is lifted', async () => {
  // Each answer holds one of two rows, too few to fill the screen, so the second must be fetched
  // although nobody scrolls.
  const [first, second] = ['木木夕', '豆包妈妈'].map((userName, i) => ({ id: `b9007199254740993${i}`, userName }))
  for (const entry of [first, second])
    await next({ path: 'userBlackList', data: { rows: [entry], total: 2 } })
  // Once the two scripted rows are used up, further loads find nobody, so a reload cannot bring
  // back a person whose block was lifted.
  await next({ path: 'userBlackList', data: { rows: [], total: 0 }, times: 9 })
  const page = await open('/pagesMine/black/index', { user: 0 })
  await page.getByText(second.userName).waitFor()
  for (const { userName } of [first, second]) {
    await page.locator('.user-row', { hasText: userName }).getByText('解除').tap()
    await page.getByText('解除屏蔽').tap()
    await page.getByText(userName).waitFor({ state: 'detached' })
  }
  await page.getByText('暂无黑名单').waitFor()
  expect((await asked('/removeUserBlack')).map(({ body }) => body.id)).toEqual([first.id, second.id])
})
