/*
 * Covers what happens between a request and its answer in the community pages. Each table row
 * names a page, an act that sends something, and the path of that request. The first table goes to
 * `leave`, for a user who steps back meanwhile, and the second to `lose`, for an answer that never
 * comes. Acts are plain functions of a page, so both tables share them. The row about a like also
 * shares the variable `before` between its act and its check.
 */
import type { Page } from 'playwright-core'
import type { Left, Unheard } from '../between'
import { expect, it } from 'vitest'
import { routes } from '../../backend/areas/community/offroad'
import { at, moment, tap, tree, yes } from '../app'
import { leave, lose } from '../between'

const club = '/pagesCommunity/club'
/** The first user leads this one, and belongs to the other. */
const [LED, JOINED] = [6, 1]

/**
 * Returns a check that waits for a page, so it can stand directly in a table row. Hidden copies of
 * the text are passed over.
 */
const reads = (text: string) => (page: Page) => page.getByText(text).locator('visible=true').first().waitFor()
/**
 * Waits until the text has left the document, which being hidden does not satisfy. It is also
 * content if the text was never there, so it means something only after the act.
 */
const gone = (text: string) => (page: Page) => page.getByText(text, { exact: true }).waitFor({ state: 'detached' })

async function vote(page: Page) {
  await page.locator('.progress-count').first().tap()
  await tap(page, '提交投票')
}

async function leaveClub(page: Page) {
  await page.locator('.club-more').tap()
  await tap(page, '退出俱乐部')
  await yes(page)
}

async function join(page: Page) {
  await tap(page, '申请加入')
  await page.locator('textarea:visible').fill('周末一起走')
  await tap(page, '提交')
}

async function visit(page: Page) {
  // The wheels are not turned: 确定 accepts the date they stand on.
  await page.getByText('请选择').tap()
  await tap(page, '确定')
  await page.locator('.consult-number input').fill('2')
  await tap(page, '提交')
}

async function buy(page: Page) {
  // The pattern matches any text, so this taps the first label in the first tab whatever it says.
  await page.locator('.ticket-tab').first().getByText(/./).first().tap()
  await page.getByText('＋').first().tap()
  await tap(page, '购票')
}

async function comment(page: Page) {
  await page.locator('.comments-field').tap()
  await page.locator('.field-input').fill('带狗能走吗')
  await tap(page, '发送')
}

async function checkIn(page: Page) {
  const [route] = routes.now
  // The phone has to stand at the route's meeting point before the check-in is tapped. `Number` is
  // applied because the page side gets plain numbers for the position.
  await page.evaluate(position => Object.assign((window as any).quroPhone, { position }), { longitude: Number(route.assembleCheckLongitude), latitude: Number(route.assembleCheckLatitude) })
  await tap(page, '打卡')
  await tap(page, '定位打卡')
}

async function report(page: Page) {
  await page.locator('textarea').fill('盗用我的照片')
  await tap(page, '发送')
}

/**
 * Keeps the digits alone, so a label without a number gives 0.
 */
const likes = async (page: Page) => Number((await page.locator('.comments-button').last().textContent())!.replace(/\D/g, ''))
/**
 * Written by the act of the like row and read by its `shows`, so the act has to run first.
 */
let before = 0

const consult = `/pagesCommunity/campsite/online-consult?data=${encodeURIComponent(JSON.stringify({ campCode: 'CAMP001', mobile: '13800138001', managerName: '阿岳' }))}`
const book = '/pagesIndex/road/detail?id=1750000000000000201'
const ticket = '/pagesCommunity/activity/ticket?id=1'

// The name goes into the title and the rest to `leave`. `user` is given where the row needs a
// particular one, and `hears` where the act has a success message of its own.
it.each<[string, Left]>([
  ['a club that he gives up', { route: `${club}/detail?id=${JOINED}`, act: leaveClub, path: '/club/v1/audit' }],
  ['a club that he wants to join', { route: `${club}/detail?id=2`, act: join, path: '/joinClub', hears: '申请成功' }],
  ['a vote', { route: `${club}/vote-detail?clubId=${LED}&type=start&voteId=${LED}02`, act: vote, path: '/optionSave' }],
  ['a visit to a campsite', { route: consult, act: visit, path: '/localCampConsult', hears: '预约成功' }],
  ['tickets', { route: ticket, act: buy, path: '/activityuserticket/v1/ticket', hears: '您的订单已提交' }],
  ['an article that he publishes', { route: '/pagesCommunity/article/create?id=1750000000000000175', act: page => tap(page, '发布'), path: '/addArticle' }],
  ['a road book that he passes on', { route: book, user: 1, act: page => page.locator('.bar-right .app-icons').first().tap(), path: '/queryViolate' }],
  ['a comment', { route: book, user: 1, act: comment, path: '/roadbook/v1/comment' }],
])('whoever steps back from %s is left alone', (_, road) => leave(road))

// Rows end in one of two ways. Where the page can show the new state, `shows` looks for it, such
// as the join button after leaving a club. Elsewhere the page has to say that no result arrived.
// `again` then goes on from that message and checks what has become of the form.
it.each<[string, Unheard]>([
  ['a vote', { route: `${club}/vote-detail?clubId=${LED}&type=start&voteId=${LED}02`, act: vote, path: '/optionSave', shows: gone('提交投票') }],
  ['a club that was left', { route: `${club}/detail?id=${JOINED}`, act: leaveClub, path: '/club/v1/audit', shows: reads('申请加入') }],
  ['a vote that was deleted', {
    route: `${club}/group-voting?id=${LED}`,
    act: page => page.locator('.voting-delete').first().tap(),
    path: '/deVote',
    // Polls for the number of votes left, since the deleted one goes some time after the tap.
    shows: page => expect.poll(() => page.locator('.voting').count()).toBe(2),
  }],
  ['a member who was removed', {
    route: `${club}/member?id=${LED}`,
    act: async (page) => {
      await tap(page, '编辑')
      await page.locator('.app-checkbox').first().tap()
      // The number in the label shows that exactly one member is ticked.
      await tap(page, '移除(1)')
      await yes(page)
    },
    path: '/club/v1/audit',
    shows: gone('移除(1)'),
  }],
  ['an applicant who was let in', {
    route: `${club}/member-apply?id=${LED}`,
    act: async (page) => {
      // The review opens as its own page in the page tree, so it is looked up by path before
      // anything in it is tapped.
      await page.locator('.application').first().getByText('审批', { exact: true }).tap()
      await (await tree(page, `${club}/audit-member-info`)).getByText('同意加入').tap()
    },
    path: '/club/v1/audit',
    // The notice stands on the review page first. After that the list returns, and its first
    // application must no longer offer a review.
    shows: async (page) => {
      await (await tree(page, `${club}/audit-member-info`)).getByText('没有收到结果，请以页面显示为准').waitFor()
      await at(page, `${club}/member-apply`)
      await page.locator('.application').first().getByText('审批', { exact: true }).waitFor({ state: 'detached' })
    },
  }],
  ['a visit to a campsite', { route: consult, act: visit, path: '/localCampConsult', shows: reads('没有收到预约结果'), again: async (page) => {
    // Sends once more without filling anything in, so the form has to have kept its date and
    // number. The same message has to come up again.
    await tap(page, '知道了')
    await moment(page)
    await tap(page, '提交')
    await reads('没有收到预约结果')(page)
  } }],
  ['an application to a club', { route: `${club}/detail?id=2`, act: join, path: '/joinClub', shows: reads('没有收到申请结果'), again: async (page) => {
    await tap(page, '知道了')
    // Unlike the visit, this form closes once the message is dismissed.
    await page.locator('textarea').waitFor({ state: 'hidden' })
  } }],
  ['a ticket', { route: ticket, act: buy, path: '/activityuserticket/v1/ticket', shows: reads('没有收到下单结果') }],
  ['a comment', { route: book, user: 1, act: comment, path: '/roadbook/v1/comment', shows: reads('没有收到评论结果'), again: async (page) => {
    await tap(page, '知道了')
    // Being in the document is enough here, since the comment may lie outside the view.
    await page.locator('.comment', { hasText: '带狗能走吗' }).waitFor({ state: 'attached' })
    await moment(page)
    await page.locator('.comments-field').tap()
    // Nothing is typed before this, so the earlier words must still be in the field.
    await tap(page, '发送')
    await reads('没有收到评论结果')(page)
  } }],
  ['a like', {
    route: book,
    user: 1,
    act: async (page) => {
      // Waits for a count above 0, because a label that has not loaded yet reads as 0 and would
      // spoil the comparison.
      await expect.poll(async () => before = await likes(page)).toBeGreaterThan(0)
      await page.locator('.comments-button').last().tap()
    },
    path: '/roadbook/v1/like',
    // With 12 likes before, the page has to reach 13 although no answer came.
    shows: page => expect.poll(() => likes(page)).toBe(before + 1),
  }],
  ['a follow', { route: book, user: 8, act: page => page.locator('.follow-button').tap(), path: '/userFocus', shows: page => page.locator('.follow-button').getByText('已关注').waitFor() }],
  ['somebody who was blocked', {
    route: book,
    user: 3,
    async act(page) {
      await page.locator('.user-row .app-icons').last().tap()
      await tap(page, '加入黑名单')
      await yes(page)
    },
    path: '/userBlack',
    // The pattern takes the whole name, so longer names containing it do not count. The wait ends
    // when no such comment is left.
    shows: page => page.locator('.comment-name', { hasText: /^小满$/ }).first().waitFor({ state: 'detached' }),
  }],
  ['a check-in', { route: `/pagesIndex/offroad-route/route-detail?id=1750000000000000601`, user: 5, act: checkIn, path: '/userCheck', shows: reads('恭喜打卡成功') }],
  ['a report', { route: '/pagesIndex/report/index?userId=2', act: report, path: '/userReport', shows: reads('没有收到举报结果') }],
])('without an answer %s shows as it is', (_, road) => lose(road))
