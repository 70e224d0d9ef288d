/*
 * Checks the profile and the pages around it: signature, name, interests, homepage, card and
 * change of dealer. Changes made in the profile are gathered there and go out together with 保存,
 * while some of the pages opened from it save for themselves; the tests watch that neither undoes
 * the other. `row` finds a line by its label, and `saved` lists the updates that have reached the
 * back end. Failed or lost answers come from `next` and have to be queued before the action that
 * asks.
 */
import type { Frame, Page } from 'playwright-core'
import { Buffer } from 'node:buffer'
import { renderSVG } from 'uqr'
import { expect, it } from 'vitest'
import { world } from '../../backend/world'
import { asked, bodies, held, moment, next, open, tap, tree, wanted, yes } from '../app'

const profile = '/pagesMine/data/index'
const homepage = '/pagesMine/homepage/index'

/**
 * The inner locator has to come from the same page or frame as the outer one, so both are built
 * from the argument.
 */
const row = (page: Page | Frame, label: string) => page.locator('.form-line').filter({ has: page.locator('.form-label', { hasText: label }) })
const save = (page: Page) => page.getByText('保存', { exact: true }).tap()
const saved = () => asked('/updateAppUser')
const dot = Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==', 'base64')

/** Chooses a picture and takes it as it lies. */
async function pickPicture(page: Page, tap: () => Promise<unknown>) {
  // Waiting starts before the tap and is awaited after it. The other way round, the chooser could
  // open before anybody listens.
  const chooser = page.waitForEvent('filechooser')
  await tap()
  await (await chooser).setFiles({ name: 'photo.png', mimeType: 'image/png', buffer: dot })
  // The style is set once the picture has been laid out; confirming before that would cut out
  // nothing sensible.
  await page.locator('#crop-picture[style*="transform"]').waitFor()
  await page.getByText('确认', { exact: true }).tap()
}

it('what is changed in the profile goes out with "save", whole and once', async () => {
  const page = await open(profile, { user: 2 })
  await row(page, '个性签名').tap()
  const signature = await tree(page, '/pagesMine/signature/index')
  // A percent sign that begins no valid escape makes `decodeURIComponent` throw, so this text
  // tells whether the signature passes between the pages intact.
  await signature.locator('.signature-text textarea').fill('100% 在路上')
  await signature.getByText('确认', { exact: true }).tap()
  await row(page, '个性签名').getByText('100% 在路上').waitFor()
  // Confirming the signature only hands it to the profile; nothing has been sent yet.
  expect(await saved()).toEqual([])

  const name = row(page, '昵称').locator('input')
  // A single space must count as an empty name. That the refused save sent nothing is proved
  // below, where `more` is empty.
  await name.fill(' ')
  await save(page)
  await page.getByText('昵称不能为空').waitFor()
  await moment(page)
  await name.fill('阿杰')
  await row(page, '性别').tap()
  await tap(page, '女')
  await row(page, '性别').getByText('女').waitFor()
  await row(page, '所在城市').tap()
  for (const place of ['四川省', '成都市'])
    await page.locator('.city-item', { hasText: place }).tap()
  await row(page, '所在城市').getByText('成都市').waitFor()
  await moment(page)
  await save(page)
  await page.getByText('个人信息更新成功').waitFor()
  const [{ body }, ...more] = await saved()
  expect(more).toEqual([])
  // The update holds the changes along with what was left alone, such as the mobile number; gender
  // and places go out as codes.
  expect(body).toMatchObject({ id: world.users[2].id, nickName: '阿杰', personalSignature: '100% 在路上', mobile: '13800138002', gender: '10061002', province: '510000', city: '5101' })
  // Two separate checks are needed: `arrayContaining` with both names fails to match as soon as
  // one is missing, so its negation would let the other through.
  expect(Object.keys(body)).not.toEqual(expect.arrayContaining(['icon']))
  expect(Object.keys(body)).not.toEqual(expect.arrayContaining(['avatar']))
})

it.each([['a record', { path: 'detailEncrypt' }], ['the names of what is set', { path: 'queryDictByType', holding: '1006' }]])('without %s nothing can be saved before it has come', async (_, fault) => {
  await next({ ...fault, status: 500 })
  const page = await open(profile, { user: 0 })
  const again = page.getByText('刷新一下')
  await again.waitFor()
  // Saving now would send a record the page has not read, so the button itself must be missing.
  expect(await page.getByText('保存', { exact: true }).count()).toBe(0)
  await again.tap()
  await row(page, '性别').getByText('男').waitFor()
})

it('with another dealer the former adviser goes, also when nobody knows the new one', async () => {
  // The question about the new dealer's adviser fails, so the page can put no name in place of the
  // old one.
  await next({ path: 'queryCustomerInfo', status: 500 })
  const page = await open(profile, { user: 0 })
  await row(page, '销售顾问').getByText('何静').waitFor()
  await row(page, '我的门店').tap()
  await page.getByText('上海Quro用户中心').tap()
  await row(page, '销售顾问').getByText('未设置').waitFor()
  await moment(page)
  await save(page)
  // The adviser is sent as an empty text and not left out, so that the back end drops him too. The
  // `?.` covers the time before a request exists.
  await expect.poll(async () => (await saved())[0]?.body.consult).toBe('')
})

it('a WeChat account is bound by a code; a wrong one can be typed again', async () => {
  // A fixed time from storage, which must arrive unchanged in the binding request.
  const agreementAcceptTime = '2026-05-01 08:00:00'
  const app = await open('/pages/mine/index', { user: 0, storage: { AGREEMENT_ACCEPT_TIME: agreementAcceptTime } })
  await app.locator('.bar-right .mine-tool').tap()
  await (await tree(app, '/pagesMine/settings/index')).getByText('个人资料').tap()
  const page = await tree(app, profile)
  await row(page, '微信号').tap()
  const code = page.locator('.code-field input')
  // The wrong code must leave the field ready for another, without a new start of the binding.
  await code.fill('9999')
  await page.getByText('验证码错误').waitFor()
  await moment(app)
  await code.fill('1234')
  await page.getByText('绑定成功').waitFor()
  await row(page, '微信号').getByText('已绑定').waitFor()
  // Index 1 is the second attempt; the first carried the wrong code.
  expect((await asked('/bindWechatIdWithMobile'))[1].body).toMatchObject({ token: 'wx-wechat-code', mobile: '13800138000', smsCode: '1234', registType: 'app', osVersion: expect.stringMatching(/./), agreementAcceptTime })
})

it('what changes elsewhere is not undone by saving the profile that was open meanwhile', async () => {
  const page = await open(profile, { user: 2 })
  // Typed but not saved when the other page opens, so both the typing and the change made there
  // have to survive.
  await row(page, '昵称').locator('input').fill('阿杰')
  await row(page, '身份认证').tap()
  const card = await tree(page, '/pagesMine/card/index')
  await card.locator('.form-line input').first().fill('陈杰')
  await card.locator('.form-line input').last().fill('330102199003074511')
  await card.getByText('认证', { exact: true }).tap()
  await row(page, '身份认证').getByText('已认证').waitFor()
  await moment(page)
  await save(page)
  // The name and number come from the card page, the nickname from the field: a profile that sent
  // its old copy would have undone the proof.
  await expect.poll(async () => (await saved())[0]?.body).toMatchObject({ nickName: '阿杰', userName: '陈杰', idNumber: '330102199003074511', isVerify: 12781001 })
})

it('a birthday is given once, also when nobody heard that it was saved', async () => {
  const page = await open(profile, { user: 2 })
  await row(page, '生日').tap()
  await moment(page)
  await page.locator('.wheel-head:visible').getByText('确定').tap()
  // The back end saves the birthday but its answer is lost, so the page has to find out what is
  // stored and not rely on its own idea.
  await next({ path: 'updateAppUser', lost: true })
  await save(page)
  await page.getByText('没有收到结果，请以页面显示为准').waitFor()
  await moment(page)
  await row(page, '生日').tap()
  // The second tap is refused, which shows that the page has learned of the saved birthday.
  await page.getByText('生日仅可修改一次').waitFor()
})

it('interests that the profile could not read are still there to be kept', async () => {
  // Hits the request of the profile; the page of interests reads them again for itself.
  await next({ path: 'getOneHobbyLists', status: 500 })
  const page = await open(profile, { user: 3 })
  await row(page, '兴趣爱好').tap()
  const hobbies = await tree(page, '/pagesMine/hobby/index')
  await hobbies.getByText('咖啡', { exact: true }).tap()
  await hobbies.getByText('完成', { exact: true }).tap()
  await hobbies.getByText('保存成功').waitFor()
  // More than the one interest tapped here, so those chosen earlier were kept and not replaced.
  expect((await asked('/userHobby/v1'))[0].body).toHaveLength(4)
})

it('a name is proved once, and what waited for it opens again', async () => {
  const page = await open(`/pagesMine/card/index?returnUrl=${encodeURIComponent('/pagesMine/fans/index')}`, { user: 2 })
  await row(page, '姓名').locator('input').fill('陈杰')
  const number = row(page, '身份证号码').locator('input')
  // 17 characters, one short of a whole number, so it is refused as a number before the name
  // matters.
  await number.fill('33010219900307451')
  await page.getByText('认证', { exact: true }).tap()
  await page.getByText('身份证号码不正确').waitFor()
  await moment(page)
  // Complete with 18 characters, and now the refusal is about the name that does not go with it.
  await number.fill('330102199003074518')
  await page.getByText('认证', { exact: true }).tap()
  await page.getByText('姓名与身份证号码不一致').waitFor()
  // The dialog lies over the form and has to be closed before the next try.
  await page.locator('.dialog-x').tap()
  await moment(page)
  await next({ path: 'faceIdVerify', data: '' })
  await page.getByText('认证', { exact: true }).tap()
  await page.getByText('认证成功').waitFor()
  // `pop` takes the last request, the one that succeeded.
  expect((await bodies('/faceIdVerify')).pop()).toEqual({ name: '陈杰', idNumber: '330102199003074518' })
  await tree(page, '/pagesMine/fans/index')
})

it('somebody who has proved his name sees it masked, unless a gate has refused it', async () => {
  // As after a start: the phone keeps neither name nor number.
  const page = await open('/pagesMine/card/index?authResult=99631004', { user: 0, storage: { USER_KEY: { id: world.users[0].id, isVerify: 12781001 } } })
  await page.getByText('510**********100X').waitFor()
  // Nothing is left to prove, so the button is gone; the refused case below has it again, with an
  // empty field for the name.
  expect(await page.getByText('认证', { exact: true }).count()).toBe(0)
  const refused = await open('/pagesMine/card/index?authResult=99631002', { user: 0 })
  await refused.getByText('认证', { exact: true }).waitFor()
  expect(await row(refused, '姓名').locator('input').inputValue()).toBe('')
})

it('a homepage is followed once by two quick taps, as the account that it is', async () => {
  const page = await open(`${homepage}?userId=${world.users[2].id}&focusType=97561002`, { user: 0 })
  const button = page.locator('.follow-wide')
  await expect.poll(() => button.textContent()).toBe('关注')
  // Keeping the answer back makes sure that the second tap falls into the time when the first is
  // still undecided.
  const answer = held({ path: 'userFocus' })
  await button.dblclick()
  await answer.release()
  await expect.poll(() => button.textContent()).toBe('取消关注')
  await moment(page)
  // One request for two taps, and its type is the one given in the address of the homepage.
  expect((await asked('/userFocus')).map(({ query, body }) => [query.focusFlag, body.focusType])).toEqual([['97061001', '97561002']])
  expect(await page.getByText('编辑', { exact: true }).count()).toBe(0)

  const guest = await open(`${homepage}?userId=${world.users[2].id}`)
  await guest.getByText('阿杰在路上').first().waitFor()
  await guest.getByText('勋章成就').waitFor()
  // Counted after the contents have come: a guest can read the homepage but gets no bar to follow
  // it.
  expect(await guest.locator('.follow-foot').count()).toBe(0)
})

it('what its owner hides is gone from his homepage when he comes back', async () => {
  const page = await open('/pages/mine/index', { user: 0 })
  await page.locator('.info').tap()
  const home = await tree(page, homepage)
  const titles = home.locator('.home-contents .content-row-title')
  await titles.first().waitFor()
  // The second title is remembered because it has to move up to the first place once the first is
  // hidden.
  const [first, second] = await titles.allInnerTexts()
  await home.locator('.home-eye').tap()
  const choice = await tree(page, '/pagesMine/activity-page/index')
  const item = choice.locator('.page-item').filter({ hasText: first })
  await item.getByText('主页中隐藏').tap()
  await item.locator('.page-item-on', { hasText: '主页中隐藏' }).waitFor()
  await moment(page)
  await tap(choice, '活动')
  const draw = choice.locator('.page-item', { hasText: '秋日抽奖 & 探享礼' })
  await draw.getByText('主页中隐藏').tap()
  await draw.locator('.page-item-on', { hasText: '主页中隐藏' }).waitFor()
  // The single entry belongs to the activity; hiding the first item before it did not use this
  // request.
  expect(await bodies('/updatePersonalPage')).toEqual([expect.objectContaining({ activityId: '1002', isShowPersonalPage: 12781002 })])
  await choice.locator('.bar-left .app-icons:visible').last().tap()
  // The homepage was open underneath and must read its contents again on return.
  await expect.poll(() => titles.first().textContent()).toBe(second)
})

it('two quick taps punch in once, and the day counts at once', async () => {
  const page = await open(homepage, { user: 0 })
  await page.getByText('已打卡12天').waitFor()
  // Both taps fall on the button before the day is marked as done; the count of requests below
  // must still be 1.
  await page.locator('.punch-button').dblclick()
  await page.getByText('打卡成功,积分+5').waitFor()
  // 12 days before and today make 13, without loading the page again.
  await page.getByText('已连续打卡 13天，奖励您 5积分').waitFor()
  await page.locator('.praise-x').tap()
  await page.getByText('已打卡13天').waitFor()
  expect(await page.locator('.punch-done').textContent()).toBe('已打卡')
  expect(await asked('/saveSign')).toHaveLength(1)
})

it('days that cannot be read can be asked for again, where they are wanted', async () => {
  // The fault is used up by the first reading, so the line that offers another try succeeds.
  await next({ path: 'querySignStatus', status: 500 })
  const page = await open(homepage, { user: 0 })
  await page.locator('.punch .again-line').tap()
  await page.getByText('已打卡12天').waitFor()
  await next({ path: 'querySignStatus', status: 500 })
  // Now the parameters fail together with the days, and the page leaves the whole area out, with
  // no offer to try again.
  await next({ path: 'queryParams', holding: '10000020', status: 500 })
  await page.reload()
  await page.getByText('勋章成就').waitFor()
  await moment(page)
  expect(await page.locator('.punch, .punch-place').count()).toBe(0)
})

it('a background that cannot be saved gives way to the former one', async () => {
  const page = await open(homepage, { user: 0 })
  // A function, so that each poll reads the address of the picture as it is then.
  const ground = () => page.locator('.home-ground img').getAttribute('src')
  await page.locator('.punch').waitFor()
  const before = await ground()
  const change = async () => {
    // A fixed point on the bare background, since the middle of the head could hit something that
    // lies on it.
    await page.locator('.home-head').tap({ position: { x: 300, y: 110 } })
    await pickPicture(page, () => page.getByText('更换背景图片').tap())
  }
  await next({ path: 'updateAppUser', code: 500, message: '图片未通过审核' })
  await change()
  await page.getByText('图片未通过审核').waitFor()
  // The chosen picture may show for a while, but after the refusal the address must be the former
  // one again.
  await expect.poll(ground).toBe(before)
  await moment(page)
  await change()
  await page.getByText('背景更新成功').waitFor()
  await expect.poll(ground).toMatch(/\/files\/.+\.png$/)
})

it('the card is the user\'s own, whoever its address names', async () => {
  const page = await open(`/pagesMine/homepage/maxCard?userId=${world.users[5].id}`, { user: 0 })
  // Built from the user who is logged in, while the address names another. The text, its key order
  // and the border must match exactly, because the finished pictures are compared.
  const code = renderSVG(`{"userId":"${world.users[0].id}","type":0}`, { border: 2 })
  await expect.poll(() => page.locator('.qr-code img').getAttribute('src')).toBe(`data:image/svg+xml,${encodeURIComponent(code)}`)
})

it('a change of dealer can be called off', async () => {
  const page = await open(profile, { user: 1 })
  await page.getByText('变更中').tap()
  const change = await tree(page, '/pagesMine/dealer-update/index')
  await change.getByText('撤销更改').tap()
  await yes(change)
  await change.getByText('撤销成功').waitFor()
  // The profile lay underneath with the old state and must drop it without being opened anew.
  await expect.poll(() => page.getByText('变更中').count()).toBe(0)
  // With the change called off, the same line leads to the choice of a dealer again.
  await row(page, '我的门店').tap()
  await wanted(page, '/pagesCar/shop-list/index?type=1')
})
