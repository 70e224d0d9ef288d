/*
 * Drives the club pages in a browser and checks both what they show and what they send. A test
 * opens a page as a guest or as user 0, taps by visible text, waits for a toast or an element, and
 * then compares the request bodies that bodies returns. Answers that have to be late, failing or
 * odd are prepared with next before the step that asks for them. LED and HELPED are the ids of the
 * two clubs user 0 belongs to, and they also appear inside links and vote ids.
 */
import type { Frame, Page } from 'playwright-core'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import { asked, at, moment, next, open, tree, wanted } from '../app'

/**
 * Gives the bare path. Callers add their own query, and the vote test compares the bare form with
 * the pathname of an address.
 */
const club = (name: string) => `/pagesCommunity/club/${name}`
/** The first user leads this one, and helps to lead the other. */
const LED = 6
const HELPED = 1

/**
 * Tests take the first body by destructuring, so they fail right there when no request was sent.
 */
const bodies = async (end: string) => (await asked(end)).map(({ body }) => body)
const toast = (page: Page | Frame, text: string) => page.locator('uni-toast').getByText(text).waitFor()
/**
 * The text must match whole, so 退出俱乐部 does not hit the question 确定退出俱乐部？. Hidden matches are
 * skipped, and of several visible ones the last in the document is tapped.
 */
const tap = (page: Page | Frame, text: string) => page.getByText(text, { exact: true }).locator('visible=true').last().tap()
/**
 * Looks inside the visible dialog because popups have a 确定 of their own.
 */
const confirm = (page: Page | Frame) => page.locator('.app-dialog:visible').getByText('确定', { exact: true }).tap()

it('a city shows ten clubs, three at a time, and no late answer of another city', async () => {
  // Has to be prepared before the page opens: it is meant for the first query, that for city 3101,
  // whose answer then comes when Hangzhou is already chosen.
  await next({ path: '/queryInfo', delay: 1500, data: { rows: [{ id: '99', club_name: '太晚了' }], total: 1 } })
  const page = await open(club('index'))
  await page.locator('.club-city').tap()
  for (const step of ['浙江省', '杭州市'])
    await page.locator('.app-popup:visible').getByText(step, { exact: true }).tap()
  await page.getByText('西子湖畔露营社').waitFor()
  // Waits as long as the answer is delayed. Counted at once, the late club would be missing even
  // if the page went on to show it.
  await page.waitForTimeout(1500)
  expect(await page.getByText('太晚了').count()).toBe(0)

  const other = await open(club('index'), { user: 0 })
  await other.getByText('沪上野路研究所').waitFor()
  // Counts the clubs inside each page of the list: 3 + 3 + 3 + 1 makes the ten.
  expect(await other.locator('.clubs-page').evaluateAll(pages => pages.map(page => page.querySelectorAll('.club-item').length))).toEqual([3, 3, 3, 1])
  await tap(other, '我的俱乐部')
  await other.getByText('川西雪山小分队').waitFor()
  // The bodies of both pages come in one list: the first page asks for 3101 and then 3301, the
  // second for 3101 and then for the user's own clubs, which go with isJoin true and no city.
  expect((await bodies('/queryInfo')).map(({ param }) => [param.isJoin, param.city])).toEqual([[false, '3101'], [false, '3301'], [false, '3101'], [true, '']])
})

it('whoever wants to join logs in and says why', async () => {
  const guest = await open(`${club('detail')}?id=2`)
  await tap(guest, '申请加入')
  await at(guest, '/pages/login/login')

  const page = await open(`${club('detail')}?id=2`, { user: 0 })
  const picture = await readFile(join(__dirname, '../../src/static/images/tmp2.png'))
  // The listener stays for the whole test, so one registration serves all five choosers below,
  // each time with the same name and bytes.
  page.on('filechooser', chooser => chooser.setFiles({ name: 'a.png', mimeType: 'image/png', buffer: picture }))
  await tap(page, '申请加入')
  // This try without a message must send nothing. The first body read below has to hold the
  // message, so a request from here would fail the comparison.
  await tap(page, '提交')
  await toast(page, '请输入留言')
  for (let count = 1; count <= 5; count++) {
    await page.locator('.pictures-add').tap()
    // Waiting for the picture to appear keeps one upload from running into the next. After the
    // fifth the button for adding is gone.
    await expect.poll(() => page.locator('.pictures-remove').count()).toBe(count)
  }
  expect(await page.locator('.pictures-add').count()).toBe(0)
  await page.locator('textarea').fill('周末一起走')
  await tap(page, '提交')
  await toast(page, '申请成功!')
  await page.locator('textarea').waitFor({ state: 'hidden' })
  const [{ clubId, joinReason, joinFile }] = await bodies('/joinClub')
  expect([clubId, joinReason]).toEqual(['2', '周末一起走'])
  const keys: string[] = joinFile.split(',')
  // The same file chosen five times must still get five different keys.
  expect(new Set(keys).size).toBe(5)
  // The keys must already stand in ascending string order. sort works in place, so without the
  // copy the array would be compared with itself and the check could not fail.
  expect([...keys].sort()).toEqual(keys)
})

it('a member leaves after a question, the leader cannot', async () => {
  const leader = await open(`${club('detail')}?id=${LED}`, { user: 0 })
  await leader.locator('.club-more').tap()
  await tap(leader, '退出俱乐部')
  await toast(leader, '负责人不能退出俱乐部')

  const list = await open(club('index'), { user: 0 })
  await tap(list, '我的俱乐部')
  await tap(list, '沪上野路研究所')
  const page = await tree(list, club('detail'))
  await page.locator('.club-more').tap()
  await tap(page, '退出俱乐部')
  await page.getByText('确定退出俱乐部？').waitFor()
  await confirm(page)
  await toast(page, '退出成功！')
  await at(list, club('index'))
  // The test does not reload the list, so the row has to vanish as a consequence of leaving.
  await list.getByText('沪上野路研究所').waitFor({ state: 'detached' })
  // The whole array is compared, so the leader's refused attempt must not have sent an audit
  // request either.
  expect(await bodies('/audit')).toEqual([{ clubId: String(HELPED), isLeader: 12781002, out: true }])
})

it('a club that the user has left is gone from his own in the community tab', async () => {
  const page = await open('/pages/community/index', { user: 0 })
  await page.locator('.feed-labels').getByText('俱乐部', { exact: true }).tap()
  await page.locator('.tab-strip-chip').getByText('我的', { exact: true }).tap()
  // A locator is looked up anew at each use, so the same one serves to open the club and, later,
  // to see that its row is gone.
  const own = page.locator('.club-row', { hasText: '沪上野路研究所' })
  await own.tap()
  const detail = await tree(page, club('detail'))
  await detail.locator('.club-more').tap()
  await tap(detail, '退出俱乐部')
  await confirm(detail)
  await own.waitFor({ state: 'detached' })
})

it('a right that the server does not tell is none, whatever the link says', async () => {
  await next({ path: '/queryPermissionName', status: 500 })
  const page = await open(`${club('detail')}?id=${HELPED}`, { user: 0 })
  await page.locator('.club-more').tap()
  // Waits until the menu is open. Before that the count of 成员审核 would be zero for the wrong
  // reason.
  await page.getByText('退出俱乐部').waitFor()
  expect(await page.getByText('成员审核').count()).toBe(0)

  // The link claims isRemove=true, but the page has to go by the codes in this answer: no checkbox
  // appears, and 移除 ends in the request to choose members.
  await next({ path: '/queryPermissionName', data: ['97781002'] })
  const members = await open(`${club('member')}?id=${LED}&isRemove=true`, { user: 0 })
  await tap(members, '编辑')
  await members.getByText('移除', { exact: true }).waitFor()
  expect(await members.locator('.app-checkbox').count()).toBe(0)
  await tap(members, '移除')
  await toast(members, '请选择要移除的成员')
})

it('a member for whom the server has no codes opens his club', async () => {
  // The lists are not empty but hold a null, so code that reads a property of each entry without a
  // check would break here.
  await next({ path: '/queryPermissionName', data: [null] })
  await next({ path: '/queryUserOptionCount', data: [null] })
  const page = await open(`${club('detail')}?id=${HELPED}`, { user: 0 })
  await page.getByText('去发帖').waitFor()
})

it('rights that failed with the list come with it at the second try', async () => {
  for (const path of ['/clubDetail', '/queryClubInvolved'])
    await next({ path, status: 500 })
  const page = await open(`${club('member')}?id=${LED}`, { user: 0 })
  await page.getByText('刷新一下').tap()
  await page.getByText('编辑', { exact: true }).waitFor()
})

it('marked members are removed together', async () => {
  const page = await open(`${club('member')}?id=${LED}`, { user: 0 })
  await tap(page, '编辑')
  const rows = page.locator('.club-member-row')
  // The first row has no checkbox, so checkboxes 0 and 1 belong to rows 1 and 2. The names are
  // read beforehand because other members may stand in these places after the removal.
  const gone = await Promise.all([1, 2].map(row => rows.nth(row).locator('.user-name').textContent()))
  for (const mark of [0, 1])
    await page.locator('.app-checkbox').nth(mark).tap()
  await tap(page, '移除(2)')
  await confirm(page)
  await toast(page, '移除成功')
  const [{ ids, ...body }] = await bodies('/audit')
  // The ids are merely counted, while the rest of the body must match exactly, so an additional
  // field would fail.
  expect([body, ids.length]).toEqual([{ clubId: String(LED), out: true }, 2])
  for (const name of gone)
    expect(await page.getByText(name!, { exact: true }).count()).toBe(0)
})

it('an applicant is let in, and the switch shows what the server has agreed to', async () => {
  const page = await open(`${club('member-apply')}?id=${LED}`, { user: 0 })
  const on = page.locator('.uni-switch-input-checked')
  await next({ path: '/isExamine', code: 500, message: '忙', delay: 300 })
  await tap(page, '是否自动审批')
  await toast(page, '忙')
  // The refusal has been shown by now, so the switch must be off even if it had moved with the
  // tap.
  expect(await on.count()).toBe(0)
  await moment(page)
  await tap(page, '是否自动审批')
  await on.waitFor()

  const decide = page.locator('.application').first().getByText('审批', { exact: true })
  await decide.tap()
  const applicant = await tree(page, club('audit-member-info'))
  await tap(applicant, '同意加入')
  await toast(applicant, '审批成功')
  await at(page, club('member-apply'))
  await decide.waitFor({ state: 'detached' })
  // toMatchObject allows further fields in the body, but the array must still hold exactly one
  // request.
  expect(await bodies('/audit')).toMatchObject([{ out: false, agree: true, clubId: String(LED), clubName: '川西雪山小分队' }])
})

it('a vote has as many options as were written, and ends after it begins', async () => {
  const page = await open(`${club('initiate-voting')}?clubId=${LED}`, { user: 0 })
  const picture = await readFile(join(__dirname, '../../src/static/images/tmp2.png'))
  page.on('filechooser', chooser => chooser.setFiles({ name: 'a.png', mimeType: 'image/png', buffer: picture }))
  // Stands for whichever popup is visible at the moment of use, so it serves for both the start
  // and the end time.
  const sheet = page.locator('.app-popup:visible')
  await tap(page, '结束时间*')
  await sheet.getByText('确定', { exact: true }).tap()
  await toast(page, '请先选择开始时间')
  // The refused choice leaves the popup open, so it has to be cancelled before the start time can
  // be tapped.
  await page.locator('.app-popup:visible').getByText('取消', { exact: true }).tap()
  await tap(page, '开始时间*')
  await sheet.getByText('确定', { exact: true }).tap()
  await sheet.waitFor({ state: 'hidden' })
  await tap(page, '结束时间*')
  // Confirmed without moving the wheels, the end is not later than the start and is refused.
  // Choosing next year afterwards makes it later.
  await sheet.getByText('确定', { exact: true }).tap()
  await toast(page, '截止时间不能小于开始时间')
  await sheet.getByText(`${new Date().getFullYear() + 1}年`, { exact: true }).tap()
  await sheet.getByText('确定', { exact: true }).tap()
  await sheet.waitFor({ state: 'hidden' })

  await page.getByRole('textbox').nth(0).fill('颜色')
  await page.locator('textarea').fill('选一个')
  await page.locator('.pictures-add').tap()
  await page.locator('.pictures-remove').waitFor()
  // The comma belongs to the text of one option. Since options are joined by a comma, it must go
  // out as the full-width one: 红,黑 and 白 become 红，黑,白, which still splits into two.
  await page.locator('.vote-option input').nth(0).fill('红,黑')
  await tap(page, '确认发起')
  await toast(page, '请输入选择项内容')
  await page.locator('.vote-option input').nth(1).fill('白')
  await moment(page)
  await tap(page, '确认发起')
  await toast(page, '发起成功')
  const [sent, ...more] = await bodies('/addClubVote')
  // The try with an empty second option must not have sent a vote.
  expect(more).toEqual([])
  expect(sent).toMatchObject({ optionName: '红，黑,白', type: '1', startTime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:00$/) })
})

it('several choices go out together, and then only the results are left', async () => {
  // The callers add the last digit of the vote id: with club 6, 60 and 2 give 602.
  const vote = `${club('vote-detail')}?clubId=${LED}&type=start&voteId=${LED}0`
  const tablet = await open(`${vote}2`, { user: 0 })
  // The same user marks an option on a second page before voting on the first. The tablet
  // therefore still offers 提交投票 when the vote is already cast, and its attempt is refused.
  await tablet.locator('.progress-count').nth(3).tap()
  const page = await open(`${vote}2`, { user: 0 })
  await tap(page, '提交投票')
  await toast(page, '至少选择一项才可以投票')
  const counts = page.locator('.progress-count')
  // Option 2 is tapped twice, which marks it and takes the mark away again. Options 0 and 1
  // remain, sent below as 611,612 in one request.
  for (const option of [0, 2, 1, 2])
    await counts.nth(option).tap()
  await moment(page)
  await tap(page, '提交投票')
  await toast(page, '投票成功')
  expect((await asked('/optionSave')).map(({ query }) => query.optionId)).toEqual([`${LED}11,${LED}12`])

  await tap(tablet, '提交投票')
  await toast(tablet, '投票已截止或您已投过票')
  await tablet.getByText('提交投票').waitFor({ state: 'detached' })
  await moment(tablet)
  await tap(tablet, '雪地起步')
  await wanted(tablet, `${club('vote-member')}?voteId=${LED}02&clubId=${LED}&optionId=${LED}11&optionValue=雪地起步`)

  const secret = await open(`${vote}3`, { user: 0 })
  await tap(secret, '小满')
  // Nothing happening gives no event to wait for, so the page gets half a second in which it could
  // wrongly leave.
  await secret.waitForTimeout(500)
  expect(new URL(secret.url()).pathname).toBe(club('vote-detail'))
})
