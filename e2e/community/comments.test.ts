import type { Page } from 'playwright-core'
import { Buffer } from 'node:buffer'
import { expect, it } from 'vitest'
import { asked, held, moment, next, open, phoneBack, tree, treeUrl, wanted } from '../app'

/**
 * Kept as a string: the number is above 2^53, and as a JavaScript number it would lose its last
 * digits.
 */
const book = '1750000000000000201'
const route = '/pagesIndex/road/detail'
const comments = '/mini/comment/page'

/**
 * Opens the road book, as a visitor when no user is given. Tests need both results: content holds
 * the page's elements, while page has the keyboard, the timers and the file chooser.
 */
async function read(user?: number) {
  const page = await open(`${route}?id=${book}`, { user })
  const content = await tree(page, route)
  await content.locator('.comment').first().waitFor({ state: 'attached' })
  return { page, content }
}

/**
 * Waits for the composer because the tests go on with page.keyboard, which types into whatever has
 * the focus.
 */
async function write(page: Page | Awaited<ReturnType<typeof tree>>) {
  await page.locator('.comments-field').tap()
  await page.locator('.composer').waitFor()
}

it('comments come page by page to their end', async () => {
  const rows = Array.from({ length: 25 }, (_, i) => ({ id: String(i), userId: '1', nickName: '小满', content: `第 ${i + 1} 条`, commentTime: '2026-05-01 10:00:00' }))
  // Each answer is tied to the request with its page number. The slices are rows 0 to 9, 10 to 19
  // and 20 to 24, so the third page is short.
  for (const numb of [1, 2, 3])
    await next({ path: comments, holding: `"numb":${numb}`, data: { rows: rows.slice(numb * 10 - 10, numb * 10), total: 25 } })
  const { page, content } = await read(1)
  for (const last of ['第 10 条', '第 20 条', '第 25 条', '所有评论尽收眼底，期待留下你的足迹']) {
    await content.getByText(last, { exact: true }).waitFor({ state: 'attached' })
    // The framework hears of the bottom five times a second at most.
    await page.waitForTimeout(250)
    // The distance is larger than the content, and the browser stops at the bottom.
    await content.evaluate(() => document.querySelector('.container-scroll .uni-scroll-view .uni-scroll-view')!.scrollTo(0, 1e6))
  }
  // Exactly three requests: the last scroll, made when the closing line is already there, must not
  // ask for a fourth page.
  expect((await asked(comments)).map(({ body }) => [body.numb, body.size, body.param.articleId])).toEqual([1, 2, 3].map(numb => [numb, 10, book]))
})

it('words, a mention and a picture are sent together', async () => {
  const { page, content } = await read(1)
  await write(content)
  await page.keyboard.type('谢谢')
  await content.locator('.composer-at').tap()
  await content.locator('.users-input input').fill('老周')
  await content.locator('.users-search .app-icons').tap()
  await content.locator('.users-row', { hasText: '老周越野日记' }).tap()
  // Typed without tapping the field again, so the focus must have come back to it after the
  // mention was chosen.
  await page.keyboard.type('好路')
  // The wait starts before the tap. Begun afterwards, it could miss the event.
  const chooser = page.waitForEvent('filechooser')
  await content.locator('.composer-tools .app-icons').tap()
  await (await chooser).setFiles({ name: 'a.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('a') })
  await content.locator('.composer-image').waitFor()
  await content.getByText('发送', { exact: true }).tap()
  await content.getByText('评论成功').waitFor()
  const [{ body }] = await asked('/roadbook/v1/comment')
  // The mention stands in the text as the name closed by a non-breaking space, and once more as a
  // user id in aiteList. The picture was chosen as a.jpg, yet the name sent has to end in .png.
  expect(body).toMatchObject({
    commentType: 97011002,
    articleId: book,
    oneCommentId: '',
    content: '谢谢@老周越野日记\u00A0好路',
    contentHtml: '临时占位用，后续后端调整这个字段的长度后放开',
    attachmentList: [{ fileName: expect.stringMatching(/^files\/\d.*\.png$/) }],
    aiteList: [{ aiteUser: expect.stringMatching(/^\d+$/) }],
  })
  await content.locator('.comment', { hasText: '谢谢' }).first().waitFor({ state: 'attached' })
  await content.locator('.comments-count', { hasText: '33' }).waitFor({ state: 'attached' })
})

it('a comment that was not sent is there again, and each answer has its own draft', async () => {
  const { page, content } = await read(1)
  const field = content.locator('.field-input')
  const reply = (place: number) => content.locator('.comment-reply').nth(place).tap()
  await write(content)
  await page.keyboard.type('十月底还能走吗')
  // Prepared after the words are typed, so that sending them fails while the composer still holds
  // them.
  await next({ path: '/roadbook/v1/comment', code: 500, message: '服务器忙' })
  await content.getByText('发送', { exact: true }).tap()
  await content.getByText('服务器忙').waitFor()
  await reply(0)
  // The words for the road book must not turn up in the answer to a comment.
  expect(await field.inputValue()).toBe('')
  await page.keyboard.type('同问')
  // Taps near the corner, since the middle, where a tap goes by default, may be covered by the
  // popup.
  await content.locator('.app-popup-mask:visible').tap({ position: { x: 10, y: 10 } })
  await write(content)
  expect(await field.inputValue()).toBe('十月底还能走吗')
  await content.locator('.app-popup-mask:visible').tap({ position: { x: 10, y: 10 } })
  await reply(0)
  expect(await field.inputValue()).toBe('同问')
  await content.getByText('发送', { exact: true }).tap()
  await content.getByText('评论成功').waitFor()
  // The failed attempt is listed too. 97011002 goes with a comment on the road book, 97011005 with
  // an answer to a comment.
  expect((await asked('/roadbook/v1/comment')).map(({ body }) => [body.commentType, body.content])).toEqual([[97011002, '十月底还能走吗'], [97011005, '同问']])
})

it('the phone\'s own way back closes the field in the web view, and the words outlive the page', async () => {
  // The inner address is encoded whole, so that its own question mark and id stay part of url.
  const page = await open(`/pages/webview/index?url=${encodeURIComponent(`${treeUrl}${route}?id=${book}`)}`, { user: 1 })
  const content = await tree(page, route)
  await write(content)
  await page.keyboard.type('半路上')
  await moment(page)
  await phoneBack(page)
  await content.locator('.composer').waitFor({ state: 'hidden' })
  await moment(page)
  // A reload drops everything the page held in memory, so the words must have been stored before.
  await page.reload()
  const again = await tree(page, route)
  await write(again)
  expect(await again.locator('.field-input').inputValue()).toBe('半路上')
})

it('a comment ends at 300 signs, typed or pasted, and a mention goes whole', async () => {
  const { page, content } = await read(1)
  const field = content.locator('.field-input')
  await write(content)
  await field.fill('山'.repeat(295))
  // Imitates pasting: the value is changed first, then the event names insertFromPaste as its
  // cause. With 295 + 10 = 305 signs the paste is over the limit and is refused whole, not cut.
  await field.evaluate((input: HTMLTextAreaElement) => {
    input.value += '水'.repeat(10)
    input.dispatchEvent(new InputEvent('input', { inputType: 'insertFromPaste' }))
  })
  await content.getByText('粘贴后将超出300字限制').waitFor()
  expect(await field.inputValue()).toBe('山'.repeat(295))
  // Typing is cut instead: five signs fill 295 up to 300, and the sixth is dropped.
  await page.keyboard.type('123456')
  await content.getByText('评论最多300字').waitFor()
  expect(await field.inputValue()).toBe(`${'山'.repeat(295)}12345`)
  await field.fill('嗨')
  await content.locator('.composer-at').tap()
  await content.locator('.users-row').first().tap()
  // Two presses must take away the mention and leave 嗨. Deleted sign by sign, part of the @ and
  // the name would remain.
  await page.keyboard.press('Backspace')
  await page.keyboard.press('Backspace')
  expect(await field.inputValue()).toBe('嗨')
})

it('a like counts, for the road book and for a comment', async () => {
  const { page, content } = await read(1)
  const counter = content.locator('.comments-button').last()
  // Strips everything but digits from the button's text. Without any digit the result is 0.
  const before = Number((await counter.textContent())!.replace(/\D/g, ''))
  await counter.tap()
  await content.getByText('点赞成功').waitFor()
  expect(await counter.textContent()).toContain(String(before + 1))
  await content.locator('.comment-like').first().tap()
  // Polled because the second like has no message to wait for. The flag travels in the query, the
  // type of what is liked in the body.
  await expect.poll(async () => (await asked('/roadbook/v1/like')).map(({ query, body }) => [query.likeFlag, body.likeType])).toEqual([['97022001', 97011002], ['97022001', 97011005]])
  // And is taken back.
  await moment(page)
  await counter.tap()
  // Skips the two likes from above, so that the third request is compared alone: the flag is now
  // 97022002.
  await expect.poll(async () => (await asked('/roadbook/v1/like')).slice(2).map(({ query, body }) => [query.likeFlag, body.likeType])).toEqual([['97022002', 97011002]])
  expect(await counter.textContent()).toContain(String(before))
})

it('an answer to an answer stands among those of its comment, all of which can be read', async () => {
  const { page, content } = await read(1)
  const first = content.locator('.comment').first()
  await first.getByText('查看全部回复4条').tap()
  const answers = first.locator('.comment-two')
  await expect.poll(() => answers.count()).toBe(4)
  // Counted from 0, the third answer has the id of its comment, ending in 001, with a 2 added. The
  // new answer must name that id as articleId and the comment itself as oneCommentId.
  const [name, id] = [await answers.nth(2).locator('.comment-name').textContent(), `${book}0012`]
  await answers.nth(2).locator('.comment-reply').tap()
  await page.keyboard.type('同款')
  await content.getByText('发送', { exact: true }).tap()
  await content.getByText('评论成功').waitFor()
  await answers.filter({ hasText: `回复 ${name}: 同款` }).waitFor()
  expect((await asked('/roadbook/v1/comment')).map(({ body }) => [body.commentType, body.articleId, body.oneCommentId])).toEqual([[97011005, id, `${book}001`]])
})

it('whom a reader blocks he meets nowhere any more', async () => {
  const title = /^环淀山湖的周末/
  const page = await open('/pages/index/index', { user: 3 })
  await page.getByText(title).tap()
  const content = await tree(page, route)
  // Anchored at both ends, so a longer name that contains this one does not count.
  const said = content.locator('.comment-name', { hasText: /^小满$/ })
  await said.first().waitFor({ state: 'attached' })
  await content.locator('.user-row .app-icons').last().tap()
  await content.getByText('加入黑名单').tap()
  // The web view closes before the answer comes.
  held({ path: 'userBlack' })
  await content.getByText('确定', { exact: true }).tap()
  // The test never releases the held answer, so the comments must go without it, and so must the
  // title in the feed after the way back.
  await expect.poll(() => said.count()).toBe(0)
  await page.goBack()
  await expect.poll(() => page.getByText(title).count()).toBe(0)
})

it('a visitor reads, and is asked to log in before he speaks', async () => {
  const { page, content } = await read()
  await content.locator('.comments-field').tap()
  await wanted(page, '/pages/login/login')
})

it('whoever may not comment reads why', async () => {
  // Held before the page opens, so the question is caught whenever the page asks it.
  const answer = held({ path: '/queryViolate', data: { result: '97241002' } })
  const { content } = await read(1)
  await content.locator('.comments-field').tap()
  // The sign of waiting must be seen before the answer is released, since it may vanish with it.
  await content.locator('.front-wait').waitFor()
  await answer.release()
  await content.getByText('您已被禁止评论').waitFor()
  expect(await content.locator('.composer').count()).toBe(0)
})

it('the feed that the reader came from hears of his like, though he has left before the answer', async () => {
  const page = await open('/pages/index/index', { user: 1 })
  const card = page.locator('.card', { hasText: '川西三日' }).first()
  await card.getByText('川西三日').first().tap()
  const content = await tree(page, route)
  const like = content.locator('.comments-button').last()
  const count = async () => Number((await like.textContent())!.replace(/\D/g, ''))
  // The number may arrive after the page. Read too early it would be 0, and the sum below would be
  // wrong.
  await expect.poll(count).toBeGreaterThan(0)
  const likes = String(await count() + 1)
  // The like stays unanswered, so both the button here and the card in the feed must show the new
  // number without the server's word.
  held({ path: '/roadbook/v1/like' })
  await like.tap()
  await like.getByText(likes).waitFor()
  await content.locator('.bar-left .app-icons').tap()
  await card.locator('.counts-one', { hasText: likes }).waitFor()
})
