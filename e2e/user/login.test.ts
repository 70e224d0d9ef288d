/*
 * Drives the login pages in a browser and checks both what they show and which requests the back
 * end has received. A usual run opens an address that needs a login, asks for a code, types it and
 * ends on the address first wanted. The shared steps build on each other: `askCode` returns once
 * the code page is open, `typeCode` fills its field, and `sayWhere` takes a new user on from
 * there. Faults are queued with `next` ahead of the step whose request they are to hit. Comparing
 * whole lists of requests also proves that nothing went out twice.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { api, asked, at, bodies, button, follow, moment, next, open, phoneCalls, stored, tap, toast, tree, wanted, yes } from '../app'

/**
 * The same string goes to `wanted` after the login, so a test starts from and returns to one
 * address, query included.
 */
const link = '/pagesIndex/road/detail?id=1&isNeedLogin=1'

/** Taps a link that only users may follow. */
const wish = (options: Parameters<typeof open>[1] = {}) => follow(link, options)

/**
 * Expects to be asked for consent, so it suits a login page on which the agreement has not been
 * accepted yet. It returns once the code page is open, and a caller can type the code at once.
 */
async function askCode(page: Page, mobile: string) {
  await page.locator('.mobile-field input').fill(mobile)
  await page.getByText('获取验证码').tap()
  await page.getByText('我同意').tap()
  await at(page, '/pages/login/input-code')
}

/**
 * Nothing is tapped afterwards: callers go straight on to the result, so filling the field must by
 * itself start the login.
 */
const typeCode = (page: Page, code: string) => page.locator('.code-field input').fill(code)

/** A new user's first step, which leads to the second one */
async function sayWhere(page: Page) {
  // The province has to come before the city, and the tap on the city leads on to the labels
  // without a button to confirm it.
  await at(page, '/pages/login/identity-choose')
  await page.getByText('选择您目前所在城市').tap()
  await page.getByText('浙江省').tap()
  await page.getByText('杭州市').tap()
  await at(page, '/pages/login/choose-label')
}

it('logs in with a code, and opens what the user wanted', async () => {
  const page = await wish()
  // No number has been typed yet, so this tap must not bring up the request for consent. `count()`
  // does not wait, which is why a moment passes before it is read.
  await page.getByText('获取验证码').tap()
  await moment(page)
  expect(await page.getByText('我同意').count()).toBe(0)
  await askCode(page, '13800138000')
  await page.getByText('已发送验证码至 138****8000').waitFor()
  // `5\d` matches 50 to 59, so the countdown may be read a few seconds late without failing the
  // test.
  await page.getByText(/重新发送（5\ds）/).waitFor()
  // One request, although the button was tapped twice: the tap without a number sent none.
  expect(await asked('/getSmsCode')).toHaveLength(1)

  await typeCode(page, '1234')
  await wanted(page, link)
  const [login] = await asked('/loginByMobile')
  // `toEqual` fails on an additional field as well as on a missing one. The version of the system
  // and the time of consent vary from run to run, so only their type or form is compared.
  expect(login.body).toEqual({
    mobile: '13800138000',
    smsCode: '1234',
    deviceBrand: 'browser',
    clientType: 'ios',
    osVersion: expect.any(String),
    clientVersion: '2.0.0(2720)',
    agreementAcceptTime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/),
    registType: 'app',
  })
  // The digits lie above 2^53 (9007199254740992), where a JavaScript number can no longer hold
  // each integer. Comparing the exact text shows that none of them was lost on the way.
  expect(await stored(page, 'shop_token')).toBe('shop-90071992547409930')
})

it('leads back to what a guest was reading when he wanted to say something', async () => {
  const book = '/pagesIndex/road/detail?id=1750000000000000201'
  const page = await follow(book)
  // The page itself is open to guests; it is this tap that leads to the login.
  await (await tree(page, '/pagesIndex/road/detail')).getByText('分享你的探索感受').tap()
  await askCode(page, '13800138003')
  await typeCode(page, '1234')
  // Waits just for the code page to go, because `tree` then looks up the page that was being read.
  await page.waitForURL(url => url.pathname !== '/pages/login/input-code')
  // The login leads back to the page but not into the text field, so the tap is repeated, and now
  // it opens the field.
  await (await tree(page, '/pagesIndex/road/detail')).getByText('分享你的探索感受').tap()
  await moment(page)
  await (await tree(page, '/pagesIndex/road/detail')).locator('textarea').waitFor()
})

it('asks a new user where he lives and what he likes', async () => {
  const page = await wish()
  await askCode(page, '13912345678')
  await typeCode(page, '1234')
  await sayWhere(page)
  // With no label chosen this tap must be refused. The comparison of the hobby requests at the end
  // holds a single body, which proves that nothing was sent here.
  await page.getByText('完成').tap()
  await toast(page, '请选择兴趣标签')
  await page.getByText('露营野炊').tap()
  await page.getByText('骑行').tap()
  await moment(page)
  await page.getByText('完成').tap()
  await wanted(page, link)
  // Places and interests are tapped by name but go out as codes: the place as an object with
  // province and city, the interests as a bare array.
  expect((await asked('/updateAppUser')).map(({ body }) => body)).toEqual([{ province: '330000', city: '3301' }])
  expect((await asked('/userHobby/v1')).map(({ body }) => body)).toEqual([[98411002, 98411009]])
})

it('a new user who goes back from his first steps comes to what he wanted too', async () => {
  const page = await wish()
  await askCode(page, '13912345678')
  await typeCode(page, '1234')
  await at(page, '/pages/login/identity-choose')
  await moment(page)
  // Going back leaves the first steps undone, and still the login counts and the wanted page
  // opens.
  await page.goBack()
  await wanted(page, link)
})

it('every new user of a run comes to what he wanted after his first steps', async () => {
  const page = await open('/pages/startup/startup')
  // The event reaches the app while it runs, without loading it anew. What the first user left in
  // memory is therefore still there for the second, which a `goto` would have wiped out.
  const link = (route: string) => page.evaluate(detail => void dispatchEvent(new CustomEvent('reopened', { detail })), `quro://${route}`)
  await page.getByText('跳过').tap()
  await at(page, '/pages/index/index')
  // The second pass is the real test: it repeats the first steps in an app that has already been
  // through them. `wish` is here the route to reach, not the helper of that name.
  for (const [mobile, wish] of [['13912345678', '/pagesMine/fans/index'], ['13912345679', '/pagesMine/order/index']]) {
    await moment(page)
    await link(wish)
    await at(page, '/pages/login/login')
    await askCode(page, mobile)
    await typeCode(page, '1234')
    await sayWhere(page)
    await moment(page)
    // The startup page had a button with the same word, so the match is limited to what can be
    // seen.
    await page.getByText('跳过').locator('visible=true').tap()
    await tree(page, wish)

    await moment(page)
    // Logging out ends on a page for guests, so the next pass again has to go through the login.
    await link('/pagesMine/settings/index')
    const settings = await tree(page, '/pagesMine/settings/index')
    await settings.getByText('退出登录').tap()
    await yes(settings)
    await at(page, '/pages/mine/index')
  }
})

it('sends six wrong codes, and the next one only after a new code', async () => {
  // Opened directly with a number in its address, the page sends the first code by itself.
  const page = await open('/pages/login/input-code?mobile=13800138001')
  await page.getByText('已发送验证码至').waitFor()
  for (let tries = 1; tries <= 6; tries++) {
    await typeCode(page, '9999')
    // Polling for the exact number ties each code to one request: in the third pass it waits for
    // 3, and a code sent twice would leave the count at 4.
    await expect.poll(async () => (await asked('/loginByMobile')).length).toBe(tries)
    // The emptied field shows that the answer has been dealt with. Without this wait the same four
    // digits might be filled over themselves, which changes nothing in the field.
    await expect.poll(() => page.locator('.code-field input').inputValue()).toBe('')
    await moment(page)
  }
  // The seventh code is turned down by the page itself, as the count of login requests below stays
  // at 6.
  await typeCode(page, '9999')
  await toast(page, '验证码错误次数过多，请重新发送')
  await expect.poll(() => page.locator('.code-field input').inputValue()).toBe('')
  expect(await asked('/loginByMobile')).toHaveLength(6)
})

it('gets a new code for one that a lost login has spent', async () => {
  // The back end handles this login and spends the code, but its answer does not arrive, so the
  // page cannot know how it ended.
  await next({ path: 'loginByMobile', lost: true })
  const page = await open('/pages/login/input-code?mobile=13800138001')
  await page.getByText('已发送验证码至').waitFor()
  await typeCode(page, '1234')
  await page.getByText('重试').tap()
  await toast(page, '已发送')
  // Two logins: the lost one and the retry, which meets a spent code. Two codes: the one sent on
  // opening and the one the page asks for by itself after that retry.
  expect([(await asked('/loginByMobile')).length, (await asked('/getSmsCode')).length]).toEqual([2, 2])
  await moment(page)
  await typeCode(page, '1234')
  await at(page, '/pages/quro/index')
})

it('stays where it is when the back end cannot say whether the account is being cancelled', async () => {
  // The code will be accepted; it is the question after it, about a cancelled account, that fails.
  await next({ path: 'queryUnregistRecord', code: 500, message: '系统繁忙' })
  const page = await open('/pages/login/input-code?mobile=13800138001')
  await page.getByText('已发送验证码至').waitFor()
  await typeCode(page, '1234')
  await toast(page, '系统繁忙')
  await expect.poll(() => page.locator('.code-field input').inputValue()).toBe('')
  await at(page, '/pages/login/input-code')
  // The record of the user is already stored at this point, although the page does not go on.
  expect(await stored(page, 'USER_KEY')).toContain('林深见鹿')
})

it('tells of a code only once it is on its way', async () => {
  await next({ path: 'getSmsCode', code: 500, message: '发送过于频繁' })
  const page = await open('/pages/login/input-code?mobile=13800138001')
  await toast(page, '发送过于频繁')
  // The refusal is awaited first, so this count is read when the answer is known and not merely
  // before it came.
  expect(await page.getByText('已发送验证码至').count()).toBe(0)
  await moment(page)
  // A failed request must not start the countdown, or this button could not be tapped now. The
  // countdown appears after the second, successful one.
  await page.getByText('重新发送').tap()
  await page.getByText(/重新发送（5\ds）/).waitFor()
})

it('logs in with one tap where the operator knows the number', async () => {
  // With a number known to the phone, no page of the login is touched: the test goes straight from
  // the link to the wanted page.
  const page = await wish({ phone: { sim: '13800138003' } })
  await wanted(page, link)
  // The two tokens are taken from the check and must come back unchanged in the login, which ties
  // both requests to one attempt.
  const [{ query: { token, accessToken } }] = await asked('/onlineCheck')
  expect((await asked('/loginByMobileQuick')).map(({ body }) => body)).toEqual([expect.objectContaining({ mobile: '13800138003', token, accessToken })])
  // The tab behind the login has a dark top.
  expect((await phoneCalls(page)).map(([name]) => name).filter(name => !name.endsWith('StatusBar'))).toEqual(['operatorPage', 'closeOperatorPage'])
})

it('offers the login page to whoever wants another way', async () => {
  await at(await wish({ phone: { sim: '13800138003', oneTap: 'other', os: 'android' } }), '/pages/login/login')
})

it.each([
  ['WeChat', 0, 'bindWechatIdWithMobile', 'wx-wechat-code', { wxCode: 'wechat-code' }],
  ['Apple', 1, 'bindAppleIdWithMobile', 'apple-token', { identityToken: 'apple-token' }],
])('binds a number to an account of %s, which then logs in by itself; both open what the user wanted', async (_, place, path, token, proof) => {
  const page = await wish()
  // A locator is looked up anew at each use, so this one still works after the page has been
  // loaded again below.
  const way = page.locator('.login-way').nth(place)
  await way.tap()
  await page.getByText('我同意').tap()
  await at(page, '/pages/login/bind-mobile')
  // The login page has a field of the same class, so only the visible one may be filled.
  await page.locator('.mobile-field:visible input').fill('13800138002')
  await page.locator('.bind-send').tap()
  await toast(page, '验证码已发送')
  await page.locator('.bind-code input').fill('1234')
  await page.getByText('立即绑定').tap()
  await wanted(page, link)
  expect((await bodies(path))[0]).toMatchObject({ token, mobile: '13800138002', smsCode: '1234' })
  // Nothing about the binding may outlive it. The storage is copied into a plain object, because
  // `evaluate` can hand back only what can be serialised.
  expect(Object.keys(await page.evaluate(() => ({ ...localStorage }))).filter(key => key.includes('bind'))).toEqual([])

  // Comes to the login page afresh with the account now bound: the same button leads in without
  // asking for a number.
  await page.goto(`${new URL(page.url()).origin}/pages/login/login`)
  await way.tap()
  await page.getByText('我同意').tap()
  await at(page, '/pages/index/index')
  // The first login follows the binding and carries its code; the second carries the proof of the
  // account instead. For WeChat that means `smsCode` 1234 first and `wxCode` wechat-code
  // afterwards.
  expect(await bodies('/loginByMobileQuick')).toEqual([expect.objectContaining({ smsCode: '1234' }), expect.objectContaining(proof)])
})

it.each<[string, string, (page: Page) => Promise<unknown>, string]>([
  ['a counter', '/pages/mine/index', page => tap(page, '粉丝'), '/pagesMine/fans/index'],
  ['the test drive of a series', '/pages/quro/index', async (page) => {
    await tap(page, '原野 P8')
    await moment(page)
    await page.getByText('预约试驾').first().tap()
  }, '/pagesCar/make-drive/index?seriesId=P8&seriesName=原野P8'],
  ['a product in another colour', '/pagesShop/productDetail/productDetail?productCode=QP1002', async (page) => {
    // The second colour has to survive the login: it comes back as `spuId=5011`, which the
    // starting address does not have.
    await page.locator('.facts-colour').nth(1).tap()
    await button(page, '立即购买').tap()
  }, '/pagesShop/productDetail/productDetail?productCode=QP1002&spuId=5011'],
])('a guest who taps %s comes to it after his login', async (_, route, act, address) => {
  const page = await open(route, { phone: { sim: '13800138003' }, storage: { novice_quro: 'true' } })
  await act(page)
  // Waiting for the login first matters for the product, whose final address has the same route as
  // the starting one.
  await expect.poll(async () => (await bodies('/loginByMobileQuick')).length).toBe(1)
  await wanted(page, address)
})

it.each([
  ['the binding', { path: 'bindWechatIdWithMobile', lost: true }],
  ['the login after it', { path: 'loginByMobileQuick', status: 500 }],
])('a second tap goes on where no answer came to %s, though the code is spent', async (_, fault) => {
  // Both faults hit after the code has been used, one at the binding and one at the login that
  // follows it.
  await next(fault)
  const page = await open('/pages/login/login')
  await page.locator('.login-way').first().tap()
  await page.getByText('我同意').tap()
  await at(page, '/pages/login/bind-mobile')
  await page.locator('.mobile-field:visible input').fill('13800138002')
  await page.locator('.bind-send').tap()
  await toast(page, '验证码已发送')
  await page.locator('.bind-code input').fill('1234')
  await page.getByText('立即绑定').tap()
  // The second tap must come after the failed request has gone out, or it would be part of the
  // first attempt.
  await expect.poll(async () => (await asked(fault.path)).length).toBe(1)
  await moment(page)
  await page.getByText('立即绑定').tap()
  await at(page, '/pages/index/index')
  // One binding over both taps, in either case: the second tap goes on to the login and does not
  // send the spent code to the binding again.
  expect(await asked('/bindWechatIdWithMobile')).toHaveLength(1)
})

it('whoever could not be asked about the end of his account is asked at the next start', async () => {
  const login = await wish()
  // Queued after the page is open and before the login, so that it meets the question this login
  // asks.
  await next({ path: 'queryUnregistRecord', status: 500 })
  await askCode(login, '13800138011')
  await typeCode(login, '1234')
  // The number is kept in storage, which is how the open question outlasts the new start below.
  await expect.poll(() => stored(login, 'UNSETTLED_LOGIN')).toBe('13800138011')
  await moment(login)
  await login.goto(`${new URL(login.url()).origin}/pages/startup/startup`)
  await login.getByText('您已申请账号注销').waitFor()
})

it.each([
  ['pass', '/pages/login/input-code', ''],
  ['refuse', '/pages/login/login', '验证不通过'],
  ['break', '/pages/login/login', '验证码加载失败'],
  ['crash', '/pages/login/input-code', ''],
] as const)('asks for the captcha when the back end wants one: %s', async (captcha, route, words) => {
  await next({ path: 'getFlag', data: '1' })
  const page = await open('/pages/login/login', { phone: { captcha } })
  // The page has to have asked whether a captcha is wanted before the button is tapped.
  await expect.poll(async () => (await asked('/getFlag')).length).toBe(1)
  await page.locator('.mobile-field input').fill('13800138000')
  // Consent is given beforehand here, so no dialog stands between the button and the captcha.
  await page.locator('.app-checkbox').tap()
  // Two quick taps must open one captcha; the list of phone calls at the end has exactly one
  // entry.
  await page.getByText('获取验证码').dblclick()
  if (words)
    await toast(page, words)
  await at(page, route)
  expect(await phoneCalls(page)).toEqual([['captcha']])
})

it.each([false, true])('lets nobody in whose account is being cancelled; taken back: %s', async (back) => {
  const page = await wish()
  await askCode(page, '13800138011')
  await typeCode(page, '1234')
  await page.getByText('您已申请账号注销').waitFor()
  if (back) {
    await page.getByText('重新激活账号').last().tap()
    await toast(page, '已激活，请重新登录')
    await at(page, '/pages/login/login')
    // The wanted address is still stored after the account is active again, ready for the login
    // that has to follow.
    expect(await stored(page, 'LOGIN_REDIRECT_INFO')).toContain(link)
    expect(await page.getByText('您已申请账号注销').count()).toBe(0)
  }
  else {
    await page.locator('.bar-left .app-icons:visible').tap()
    await at(page, '/pages/login/input-code')
  }
  // Holds on both ways: neither taking the cancellation back nor leaving the dialog logs him in,
  // and his record is not even asked for.
  expect(await stored(page, 'USER_KEY')).toBeNull()
  expect(await asked('/getUserByToken')).toEqual([])
  // The rest needs the code page, which is open only after the dialog was left with the back
  // button.
  if (back)
    return
  // He has agreed, and his next login says when.
  await moment(page)
  await page.locator('.input-code-again:visible').waitFor()
  await typeCode(page, '9999')
  // The wrong code makes a second login request without a new question for consent, and it must
  // carry the time of consent like the first.
  await expect.poll(async () => (await asked('/loginByMobile')).map(({ body }) => Boolean(body.agreementAcceptTime))).toEqual([true, true])
})

it('whoever ends the app in place of taking that back has gone at its next start', async () => {
  const page = await open('/pages/mine/index')
  await page.getByText('登录/注册').tap()
  await askCode(page, '13800138011')
  await typeCode(page, '1234')
  await page.getByText('您已申请账号注销').waitFor()
  // The tab below reads his record.
  await expect.poll(async () => (await asked('/myCount')).length).toBe(1)
  await moment(page)
  // Loads the app anew while the dialog is still unanswered, which must count as not logged in.
  await page.goto(`${new URL(page.url()).origin}/pages/mine/index`)
  await page.getByText('登录/注册').waitFor()
  expect(await stored(page, 'USER_KEY')).toBeNull()
})

it('shows the agreements on the way to the login', async () => {
  const page = await open('/pages/login/login')
  await page.locator('.login-agreement .agreement-link').first().tap()
  await page.frameLocator('iframe').getByRole('heading', { name: 'Quro用户协议' }).waitFor()
  // Read after the heading has come, so the page is complete: an agreement opened from here is for
  // reading and has no button to confirm.
  expect(await page.getByText('确认').count()).toBe(0)
})

it.each([
  ['its own agreement', api, false],
  ['a stranger\'s page', api.replace('//', '//stranger.'), true],
])('%s can be confirmed once it has been read: %s', async (_, site, refused) => {
  // The prefix turns the host into another one under the same path, so the two cases differ in
  // where the page comes from and not in what it shows.
  const page = await open(`/pages/webview/protocol-confirm?src=${encodeURIComponent(`${site}/quro_wap/pages/agreement/user`)}`)
  const disabled = () => page.locator('.app-button.disabled').count()
  const end = page.frameLocator('iframe').locator('#end')
  await end.waitFor({ state: 'attached' })
  expect(await disabled()).toBe(1)
  await end.scrollIntoViewIfNeeded()
  await moment(page)
  // `Number(refused)` is the expected count of disabled buttons: 0 for its own agreement, 1 for
  // the stranger's page. The moment before it gives a wrongly enabled button time to appear.
  await expect.poll(disabled).toBe(Number(refused))
})
