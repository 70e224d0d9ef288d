/*
 * Plays the hosted page inside the app's web view: it posts the messages of the bridge from within
 * the frame, and checks what comes back, what the phone was asked to do and what the app has
 * stored. `show` opens an address and hands out the page with its frame, `post` sends messages and
 * gathers the answers, and `ask` reduces that to a single answer. How much is served depends on
 * the address in the frame, which is why the same messages go out from several hosts.
 */
import type { Frame, Page } from 'playwright-core'
import type { PhoneScript } from '@/platform/browser'
import { expect, it } from 'vitest'
import { world } from '../backend/world'
import { api, asked, next, open, phoneCalls, stored } from './app'

const site = `${api}/quro_wap/pages/agreement/big-order`
const campaign = `${api.replace('//', '//campaign.')}/campaign`
const stranger = `${api.replace('//', '//stranger.')}/stranger`
const pixel = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='

/**
 * Waits for the heading inside the frame, since a message can be posted only from a document that
 * is there. The options come after `user: 0`, so a test may choose another user.
 */
async function show(address: string, options: Parameters<typeof open>[1] = {}): Promise<[Page, Frame]> {
  const page = await open(`/pages/webview/index?url=${encodeURIComponent(address)}`, { user: 0, ...options })
  const frame = await (await page.locator('iframe').elementHandle())!.contentFrame()
  await frame!.locator('h1').waitFor()
  return [page, frame!]
}

/** Posts as the hosted page would, and tells what comes back within the time. */
function post(frame: Frame, wait: number, ...messages: object[]) {
  // Runs inside the frame. The listener is set before anything is posted, so that no quick answer
  // is missed. An event named `reply` ends the wait at once; otherwise the timer hands over
  // whatever was heard, perhaps nothing. Whichever comes second changes nothing, because a promise
  // settles once.
  return frame.evaluate(([wait, messages]) => new Promise<any[]>((done) => {
    const heard: object[] = []
    addEventListener('message', ({ data }) => {
      heard.push(data)
      if (data.event === 'reply')
        done(heard)
    })
    // The envelope in which a uni-app web view expects messages. The target is `*` because the
    // parent may have another origin than the frame.
    for (const arg of messages)
      parent.postMessage({ type: 'WEB_INVOKE_APPSERVICE', data: { name: 'postMessage', arg } }, '*')
    setTimeout(done, wait, heard)
  }), [wait, messages] as const)
}

/**
 * Names the event `reply`, which lets `post` return as soon as the answer is in. Silence costs the
 * whole `wait` and gives null, so callers that expect none pass a short one.
 */
async function ask(frame: Frame, action: string, fields: object = {}, wait = 4000): Promise<string | null> {
  const [answer] = await post(frame, wait, { action, eventName: 'reply', ...fields })
  return answer?.payload ?? null
}

/**
 * Quotes, a line break and a backslash have to come back unchanged. Text pasted into a script or
 * into JSON without escaping would break on them.
 */
const place = { latitude: 30.5, longitude: 104.1, name: '"天府"\n广场', address: '成都\\人民南路' }
/**
 * The scanned text holds a blank, `&`, `=` and quotes, and is expected percent-encoded: `a b`
 * comes back as `a%20b`.
 */
const phone: Partial<PhoneScript> = { os: 'android', permissions: ['android.permission.CAMERA'], scan: 'a b&c="1"', place }
const storage = { address: { name: '"林"\n深' }, currentLocation: { province: '四川省', cityCode: '510100' } }

interface Case {
  action: string
  fields?: object
  /** A text as it comes, or what the JSON in it holds; null for no answer */
  reply?: unknown
  /** What the phone was asked for last */
  call?: unknown[]
  /** The answer for strangers, where they get one */
  open?: true
  /** A campaign gets it too, and no stranger. */
  known?: true
}

/**
 * The rows run in this order on one page. A row without `reply` expects silence, and one without
 * `call` expects that nothing is added to the phone's list. Some rows show a conversion on the
 * way: the latitude `'30.5'` reaches the phone as a number, a path to share becomes a full
 * address, and a picture given as data arrives as a `blob:` address.
 */
const cases: Case[] = [
  { action: 'webviewClearAppCache', reply: '0KB' },
  { action: 'webviewGetAppCacheSize', reply: '0KB', open: true },
  { action: 'webviewGetAppVersion', reply: '2.0.0(2720)', open: true },
  { action: 'webviewScanCode', reply: { success: true, result: 'a%20b%26c%3D%221%22' }, known: true },
  { action: 'webviewCanUseUniApi', fields: { apiName: 'chooseImage' }, reply: 'true' },
  { action: 'webviewCanUseUniApi', fields: { apiName: 'makePhone' }, reply: 'false' },
  { action: 'webviewUseUniApi', fields: { apiName: 'scanCode' }, reply: 'success' },
  { action: 'webviewOpenLocation', fields: { options: { latitude: '30.5', longitude: 104.1, name: '门店' } }, call: ['openPlace', { latitude: 30.5, longitude: 104.1, name: '门店' }], open: true },
  { action: 'webviewShare', fields: { shareData: { title: '川西', href: '/pagesIndex/road/detail?id=1', shareType: 0 } }, call: ['share', { title: '川西', href: expect.stringMatching(/:\d+\/quro_new_h5\/pagesIndex\/road\/detail\?id=1$/), type: 0 }], open: true },
  { action: 'webviewShare', fields: { shareData: { imageUrl: `data:image/webp;base64,${pixel}` } }, call: ['share', { imageUrl: expect.stringMatching(/^blob:/), href: expect.anything() }], open: true },
  { action: 'webviewImageSave', fields: { shareData: { imageUrl: `data:image/png;base64,${pixel}` } }, call: ['savePicture', expect.stringMatching(/^blob:/)], open: true },
  { action: 'webviewWechatLogin', reply: { success: true, code: 'wechat-code' } },
  { action: 'webviewSetNavigationBarColor', call: ['lightStatusBar'], open: true },
  { action: 'webviewChooseLocation', reply: { success: true, ...place } },
  { action: 'webviewGetCurrentLocation', fields: { options: { cache: true } }, reply: { success: true, province: '四川省', cityCode: '510100' } },
  { action: 'webviewOpenWeixinMiniProgram', fields: { options: { path: 'pages/a', type: 2 } }, call: ['openMiniProgram', { id: 'gh_000000000001', path: 'pages/a', type: 2 }], known: true },
  { action: 'treeEncrypt', fields: { value: '9007', form: 'plain' }, reply: expect.stringMatching(/^[\w+/]{22}==$/) },
  { action: 'treeSaveFile', fields: { url: `${api}/report/inspection-1.pdf` }, reply: { success: true, path: '下载/inspection-1.pdf' } },
  { action: 'webviewOpenAddressStore', reply: { name: '"林"\n深' } },
  { action: 'webviewGetAppAccessFineLocation', reply: 'false' },
  { action: 'webviewH5Login', reply: { user: expect.objectContaining({ nickName: '山野行者' }), token: expect.any(String), expireTime: expect.any(Number), pushClientId: '' } },
]

/**
 * Only what begins with a brace is parsed. `'true'` and `'0KB'` stay text, and null stays null.
 */
const read = (reply: string | null) => reply?.startsWith('{') ? JSON.parse(reply) : reply

it.each([['own', site], ['a campaign\'s', campaign], ['strange', stranger]])('answers %s pages, and strangers only what is nobody\'s secret and leads nowhere', async (whose, address) => {
  const [page, frame] = await show(address, { phone, storage })
  // Inside the loop `open` is the flag of the row and hides the imported function.
  for (const { action, fields, reply = null, call, open, known } of cases) {
    // The own site gets everything, a campaign the rows marked `open` or `known`, and a stranger
    // those marked `open`.
    const served = whose === 'own' || open || (known && address === campaign)
    // The phone's list grows over the whole loop; from this mark on it holds the calls of the
    // current row.
    const before = (await phoneCalls(page)).length
    // Where no answer is due, 250 milliseconds of silence are enough. Waiting the full 4000 in
    // such rows would add up over the table.
    expect(read(await ask(frame, action, fields, served && reply !== null ? 4000 : 250)), action).toEqual(served ? reply : null)
    // A call to the phone may come later than the answer, or without one, so it is awaited before
    // the lists are compared.
    if (served && call)
      await page.waitForFunction(before => (window as any).quroPhone.calls.length > before, before)
    expect((await phoneCalls(page)).slice(before), action).toEqual(served && call ? [call] : [])
  }
  // Comes after the loop because it takes the own site and the campaign away to the login page.
  // Only the stranger stays in the web view.
  await post(frame, 500, { action: 'webViewLogin', to: '/pages/mall/index' })
  expect(new URL(page.url()).pathname).toBe(address === stranger ? '/pages/webview/index' : '/pages/login/login')
})

// The store finder has the rights of the own site and differs in the space at the top alone.
it.each([
  ['own', site, true, '44px'],
  ['strange', stranger, false, '44px'],
  // The app's bar above it keeps clear of the clock.
  ['the store finder\'s', `${api}/quro_wap/pages/near-shop/index`, true, '0px'],
])('%s pages change the app only as far as they may', async (_, address, own, top) => {
  const [page, frame] = await show(address)
  // The whole list is compared, so a stranger that was told anything beyond the style would fail
  // here. The user's id is expected as text; it is above 2^53, where numbers are no longer exact.
  expect(await post(frame, 300, { action: 'webviewLoadFinash' })).toEqual([
    { style: '--safe-top', value: top },
    ...own
      ? [
          { storage: 'localStorage', key: 'app_token', value: await stored(page, 'TOKEN_KEY') },
          { storage: 'localStorage', key: 'app_token_expire', value: expect.stringMatching(/^\d{13}$/) },
          { storage: 'localStorage', key: 'app_user_id', value: '90071992547409930' },
          { storage: 'localStorage', key: 'app_push_client_id', value: '' },
        ]
      : [],
  ])
  // Only whether the two entries exist matters. For a stranger both have to stay empty.
  await post(frame, 300, { action: 'webviewSwitchIndex', data: 'road' }, { action: 'webviewCacheH5ArticleReport', params: { flag: 1 }, time: 5 })
  expect([await stored(page, 'pageChange'), await stored(page, 'CACHE_H5_ARTICLE_REPORT')].map(Boolean)).toEqual([own, own])
  // The frame goes with the log-out.
  await post(frame, 2000, { action: 'webviewLogout' }).catch(() => {})
  expect(await stored(page, 'TOKEN_KEY') === null).toBe(own)
})

it('tells the page what the user has refused, and nothing of calls that it does not know', async () => {
  const [page, frame] = await show(site, { phone: { position: 'refused', wechat: 'missing' } })
  expect(read(await ask(frame, 'webviewScanCode'))).toEqual({ errMsg: 'scanCode:fail cancel', fail: true })
  // The round without a question goes first; the other way round, the question already on the
  // screen could be counted for it.
  for (const [fields, questions] of [[{ showSetting: false }, 0], [{ tip: '用于打卡' }, 1]] as const) {
    expect(read(await ask(frame, 'webviewGetCurrentLocation', fields))).toMatchObject({ fail: true })
    await expect.poll(() => page.getByText('用于打卡').count()).toBe(questions)
  }
  // Names are matched by case: `chooseImage` is answered with `'true'` above, while this spelling
  // gets no answer and the user sees a message instead.
  expect(await ask(frame, 'webviewCanUseUniApi', { apiName: 'chooseimage' }, 250)).toBeNull()
  await page.getByText('API调用异常').waitFor()
  await ask(frame, 'webviewOpenWeixinMiniProgram', { options: { path: 'pages/a' } }, 250)
  await page.getByText('请先安装微信').waitFor()
  await ask(frame, 'webviewImageSave', { shareData: { imageUrl: `${api}/nothing.png` } }, 250)
  await page.getByText('下载失败').waitFor()
})

it('offers a newer version above the page that asks for it', async () => {
  const [page, frame] = await show(site)
  // The number is one above the 2720 that the app gives as its own.
  await next({ path: 'checkVersion', data: { VERSION_CODE: 2721, VERSION_NAME: '2.1.0', url: '' } })
  await post(frame, 0, { action: 'webviewAppUpdate' })
  await page.getByText('发现新版本 V2.1.0').waitFor()
  await page.locator('.update-x').tap()
  await page.getByText('发现新版本').waitFor({ state: 'detached' })
})

it('asks for the addresses of the shop\'s user', async () => {
  // Not the one that the app knows
  const { id } = world.users[1]
  // The shop keeps its own user and token in storage. They are those of user 1 while the app is
  // signed in as user 0, so a mix-up shows in the request's `userId`.
  const [, frame] = await show(site, { storage: { shop_user_info: { id }, shop_token: `shop-${id}` } })
  // A failed request must leave the page without an answer; the same question succeeds when it is
  // asked again.
  await next({ path: 'findList', status: 502 })
  expect(await ask(frame, 'webviewOpenApiAddressList', {}, 500)).toBeNull()
  expect(read(await ask(frame, 'webviewOpenApiAddressList'))).toMatchObject({ code: 10000, queryResult: { list: expect.arrayContaining([expect.objectContaining({ userRealName: '陈一舟' })]) } })
  expect((await asked('/findList'))[0].body).toEqual({ userId: id })
})

it('passes on what plug-ins are told, and reports the end of a view when the user leaves', async () => {
  const [page, frame] = await show(site)
  // The plug-in writes into the same list as the phone, so its events can be compared in order
  // with the other calls.
  await page.evaluate(() => {
    const { calls, plugins } = (window as any).quroPhone
    plugins['YY-Umeng'] = { onEventObject: (...event: unknown[]) => calls.push(event) }
  })
  await post(frame, 300, { action: 'webviewToConnectivity', options: { id: 1 } }, ...['road_view_begin', 'other_view_begin'].map(eventName => ({ action: 'webviewUmengInvoke', eventName, data: { page: eventName } })))
  // The jump takes the frame away, possibly before `post` has finished, and the rejection that
  // follows is expected.
  await post(frame, 300, { action: 'treeJump', way: 'switchTab', url: '/pages/mine/index' }).catch(() => {})
  // The app reports of its own, too.
  const told = async () => (await phoneCalls(page)).filter(([name]) => /^(?:showPage|road_view|other_view)/.test(name))
  // Four entries and no fifth: the road view gets its end, with the data of its beginning, while
  // the other view gets none.
  await expect.poll(told).toMatchObject([
    ['showPageWithOptions', { pageName: 'MessageDetail', options: { id: 1 } }],
    ['road_view_begin', { page_type: 'H5' }],
    ['other_view_begin', {}],
    ['road_view_end', { page: 'road_view_begin' }],
  ])
})
