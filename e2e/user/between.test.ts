/*
 * Tries what happens when a user steps away from a request, or when its answer never arrives. Each
 * row of the two tables describes one road: where it starts, who walks it, what he does and which
 * request is concerned; leave and lose then run it. The actions are shared between the tables, so
 * a changed form is mended in one place. The last test stands apart and covers a text that was
 * typed but not saved.
 */
import type { Page } from 'playwright-core'
import type { Left, Unheard } from '../between'
import { expect, it } from 'vitest'
import { appUrl, button, held, lead, moment, open, tree, yes } from '../app'
import { leave, lose } from '../between'

const code = '/pagesMine/invite/sharecode/index'
const card = '/pagesMine/card/index'
/**
 * Both tables spread this record and add the action and what should be seen, so the application is
 * the same in each.
 */
const application = { route: '/pagesMine/medal/medal-from?id=501', user: 1, path: '/applyRealMedal' }
const homepage = '/pagesMine/homepage/index'

async function bind(page: Page) {
  await button(page, '自定义邀请码').tap()
  await page.locator('.sharecode-field input').fill('Camp2026abcD')
  await button(page, '绑定').tap()
}

async function verify(page: Page) {
  await page.locator('#row-name input').fill('陈杰')
  await page.locator('#row-idNumber input').fill('330102199003074511')
  await button(page, '认证').tap()
}

async function end(page: Page) {
  await button(page, '申请注销账号').tap()
  await yes(page)
}

async function apply(page: Page) {
  // The name is the only field typed here. The dealer fills in by itself, and the form must not be
  // sent before that.
  await page.locator('#row-applyName input').fill('周野')
  // His own dealer is found a moment later.
  await page.locator('#row-dealerCode').getByText('Quro').waitFor()
  await button(page, '提交信息').tap()
  await yes(page)
}

async function appraise(page: Page) {
  // The last star gives the highest mark; the opinion is sent without any words.
  await page.locator('.stars .app-icons').last().tap()
  await button(page, '提交').tap()
}

/**
 * Takes the first row that does not bear the user's own name, so the admiration goes to somebody
 * else.
 */
const other = (page: Page) => page.locator('.ranking-row').filter({ hasNotText: '山野行者' }).first().locator('.rank-admire')
const hearts = (page: Page) => other(page).textContent()
/**
 * Shared between admire, which notes the count before its tap, and the last row of the second
 * table, which waits for another count. It holds a useful value only after admire has run.
 */
let before: string | null
async function admire(page: Page) {
  before = await hearts(page)
  await other(page).tap()
}

// Where hears is given, it is the message that the finished action would bring.
it.each<[string, Left]>([
  ['the end of his account', { route: '/pagesMine/settings/logoff-account', user: 2, act: end, path: '/unRegist', hears: '申请成功' }],
  ['a code of his own', { route: code, user: 3, act: bind, path: '/queryMyQRCodeByCustom', hears: '绑定成功' }],
  ['an application', { ...application, act: apply, hears: '登记成功' }],
  ['the proof of his name', { route: `${card}?returnUrl=/pagesMine/fans/index`, user: 2, act: verify, path: '/faceIdVerify' }],
  ['his profile', { route: '/pagesMine/data/index', act: page => button(page, '保存').tap(), path: '/updateAppUser' }],
  ['what he thinks of a service', { route: '/pagesMine/message/appraise/index?appraiseId=a1', act: appraise, path: '/updateAppraiseInfo' }],
])('whoever steps back from %s is left alone', (_, road) => leave(road))

// The request may have done its work although no answer came. The page must therefore show the
// true state, such as the new code, the finished sign-in of the day or the follow.
it.each<[string, Unheard]>([
  ['the end of an account', { route: '/pagesMine/settings/logoff-account', user: 2, act: end, path: '/unRegist', shows: page => page.getByText('申请成功').waitFor() }],
  ['a code of one\'s own', {
    route: code,
    user: 3,
    act: bind,
    path: '/queryMyQRCodeByCustom',
    // The code on the page must be the one typed in bind, though no answer has confirmed it.
    shows: page => expect.poll(() => page.locator('.sharecode-code').textContent()).toBe('Camp2026abcD'),
    // A code can be chosen once. The second try must be turned down, which shows that the first
    // one counted.
    async again(page) {
      await button(page, '自定义邀请码').tap()
      await page.getByText('邀请码只能修改一次').waitFor()
    },
  }],
  ['an application', { ...application, act: apply, shows: page => page.getByText('已登记,请耐心等待销售顾问与您联系').waitFor() }],
  ['a name', { route: card, user: 2, act: verify, path: '/faceIdVerify', shows: page => page.getByText('认证成功').waitFor() }],
  ['a day', { route: homepage, act: page => page.locator('.punch-button').tap(), path: '/saveSign', shows: page => page.locator('.punch-done').waitFor() }],
  ['a follow', { route: `${homepage}?userId=90071992547409932`, act: page => page.locator('.follow-wide').tap(), path: '/userFocus', shows: page => page.locator('.follow-wide', { hasText: '取消关注' }).waitFor() }],
  ['an opinion', { route: '/pagesMine/message/appraise/index?appraiseId=a1', act: appraise, path: '/updateAppraiseInfo', shows: async page => (await tree(page, '/pagesMine/message/appraise/detail')).getByText('您的评价').waitFor() }],
  ['the booking of a right', {
    route: '/pagesMine/equity-center/noMaintenanceOrder?vin=LUR8Y9G04PA000101&productId=13&equName=精洗一次',
    // The popup is confirmed with the date it proposes. It then needs a moment to go before the
    // button beneath it can be tapped.
    act: async (page) => {
      await page.locator('.form-row', { hasText: '预约日期' }).tap()
      await page.locator('.app-popup:visible').getByText('确定').tap()
      await moment(page)
      await button(page, '提交').tap()
    },
    path: '/saveRightsBookOrder',
    // Here the outcome stays open, and the page says that no result of the booking was received.
    shows: page => page.getByText('没有收到预约结果').waitFor(),
  }],
  ['an admirer', { route: '/pagesMine/medal/my-medal-rank', act: admire, path: '/userAdmire', shows: page => expect.poll(() => hearts(page)).not.toBe(before) }],
])('without an answer %s shows as it is', (_, road) => lose(road))

it('what was left unsaved is offered once its page shows, though it came below another one', async () => {
  const editor = '/pagesCommunity/article/create?id=1750000000000000175'
  const page = await open(editor, { user: 0 })
  const title = page.getByRole('textbox').first()
  const restore = page.getByText('恢复', { exact: true })
  await title.fill('垭口没有信号')
  // The text is put away on the device with some delay. Loading the page anew before that would
  // lose it, and there would be nothing to offer.
  await expect.poll(() => page.evaluate(() => JSON.stringify(localStorage))).toContain('垭口没有信号')
  const text = held({ path: 'draftboxById' })
  await page.goto(appUrl + editor)
  // The editor must already be waiting for its draft when the other page covers it; the answer
  // then arrives while the editor is hidden.
  await text.asked()
  await lead(page, '/pagesMine/data/index')
  await text.release(page)
  // count does not wait, so it tells what is there right now: no offer may appear over a page it
  // does not belong to.
  expect(await restore.count()).toBe(0)
  // Only the return to the editor brings the offer, and accepting it puts the unsaved title back
  // into the field.
  await page.evaluate(() => history.back())
  await restore.tap()
  await expect.poll(() => title.inputValue()).toBe('垭口没有信号')
})
