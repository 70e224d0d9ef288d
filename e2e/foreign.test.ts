/** What anybody may do with a link to the app, and what he may not. */
import type { Page } from 'playwright-core'
import { beforeEach, expect, it } from 'vitest'
import { isLinked } from '@/services/navigation/linked'
import { allowGaps, api, asked, at, moment, open, phoneCalls, press, stored, treeUrl, wanted } from './app'
import { routesOf, show } from './every-route'

// Pages open here without what they need.
beforeEach(allowGaps)

const home = '/pages/mine/index'
/**
 * The first // is the one after the scheme, so the host gets a name in front: localhost becomes
 * stranger.localhost, which is another origin on the same port.
 */
const stranger = `${api.replace('//', '//stranger.')}/stranger`
const campaign = `${api.replace('//', '//campaign.')}/campaign`
/**
 * `page` brings its query up to the name of the last parameter, so pay?src becomes
 * /pages/webview/pay?src= with the address encoded behind it. Unencoded, an & in the address would
 * end the value.
 */
const shown = (page: string, url: string) => `/pages/webview/${page}=${encodeURIComponent(url)}`

/** The two ways in, for a user who looks at his own tab */
const ways: [string, (page: Page, link: string) => Promise<unknown>][] = [
  ['another app', (page, link) => page.evaluate(link => void dispatchEvent(new CustomEvent('reopened', { detail: `quro://${link}` })), link)],
  ['a scanned code', async (page, link) => {
    await page.evaluate(scan => void Object.assign((window as any).quroPhone, { scan }), treeUrl + link)
    await page.locator('.mine-tool:visible').nth(1).tap()
  }],
]

/** On its first tab, with everything from the start done. */
async function running() {
  const page = await open('/pages/startup/startup', { user: 0 })
  await page.getByText('跳过').tap()
  await expect.poll(() => stored(page, 'pav')).toBeTruthy()
  await page.locator('uni-tabbar').getByText('我的').tap()
  await page.getByText('功能中心').waitFor()
  await moment(page)
  return page
}

it.each(ways)('from %s nobody gets the user\'s account, his mobile number\'s codes, or the app\'s face for his own site', async (_, follow) => {
  const page = await running()
  for (const link of ['/pages/login/logout', '/pages/login/input-code?mobile=13900139000', shown('webview-person?title=登录&url', stranger), shown('pay?src', stranger), shown('protocol-confirm?src', stranger), shown('webview-new?url', stranger), `/pagesCar/store/pay-webview?src=${encodeURIComponent(stranger)}`, '/pages/common/pay?orderId=1&amount=1', '/pages/sub/order/pay?plateform=app&from=SMALL&tradeId=t5', '/pagesMine/sign-in/index?id=1003', '/pagesCar/result/result?type=success']) {
    await follow(page, link)
    // A refused link changes nothing that could be waited for, so a pause gives a page or frame
    // the time to appear before the comparison.
    await moment(page)
    expect([new URL(page.url()).pathname, await page.locator('iframe').count()], link).toEqual([home, 0])
  }
  expect(await asked('/getSmsCode')).toEqual([])

  await follow(page, shown('index?url', stranger))
  await at(page, '/pages/webview/webview')
  await page.frameLocator('iframe').getByText('这个页面不属于 Quro。').waitFor()
  const bar = page.locator('.web-page .bar')
  await bar.getByText('stranger.localhost', { exact: true }).waitFor()
  const frame = (await page.locator('iframe').boundingBox())!
  // The frame begins where the bar ends, so the foreign page cannot draw over the bar, which names
  // the host it comes from.
  expect(frame.y).toBe((await bar.boundingBox())!.height)
  const before = await phoneCalls(page)
  // The foreign page asks for a login, the scanner and a mini program. Neither the app's address
  // nor the list of calls to the phone may change through it.
  await page.frameLocator('iframe').locator('body').evaluate(() => ['webViewLogin', 'webviewScanCode', 'webviewOpenWeixinMiniProgram'].forEach(action => (window as any).tell({ action, options: { path: 'pages/sub/order/pay' } })))
  await moment(page)
  expect([new URL(page.url()).pathname, await phoneCalls(page)]).toEqual(['/pages/webview/webview', before])
  await bar.locator('.app-icons').tap()
  await at(page, home)
})

it('what belongs to the app goes on from a link', async () => {
  const page = await running()
  const follow = (link: string) => ways[0][1](page, link)
  // A locator is resolved anew at each use, so this finds the frame of the page that is in front
  // at the time, also after an earlier one has been closed.
  const site = () => page.frameLocator('iframe:visible')
  const choose = (text: string) => press(page, site().getByText(text).first())

  await follow(shown('index?url', `${api}/quro_wap/pages/near-shop/index`))
  await choose('导航')
  await expect.poll(async () => (await phoneCalls(page)).pop()).toEqual(['openPlace', expect.objectContaining({ latitude: expect.any(Number) })])
  await page.locator('.bar:visible').getByText('附近门店').waitFor()
  await page.locator('.bar-left:visible .app-icons').tap()
  await at(page, home)

  await moment(page)
  await follow(shown('webview?url', `${api}/quro_wap/pages/agreement/small-order`))
  await choose('我已阅读并同意')
  await at(page, home)

  await moment(page)
  // The report of a payment comes as JSON instead of a link. Its success: true is not taken at its
  // word: the page shows that the result is still being confirmed.
  await page.evaluate(() => dispatchEvent(new CustomEvent('reopened', { detail: JSON.stringify({ from: 'wxPay', billType: 'CATC', orderNum: 'N5', orderId: '5', success: true }) })))
  await at(page, '/pages/webview/pay')
  await site().getByText('支付结果确认中…').waitFor()

  await follow(shown('webview?url', campaign))
  await choose('发布我的故事')
  await wanted(page, '/pagesCommunity/article/create?from=campaign&topic=山野同行')
})

/** What a back end is asked for by whoever does something, and by nobody who only looks */
const acts = /\/(?:add|apply|bind|cancel|create|delete|getSms|orderWechat|quickOrder|remove|save(?!UserActiveFlow)|send|sign|submit|update)\w*$/i

it('no page that a link may open acts as it opens, or says what only the link has told it', async () => {
  const page = await open('/pages/index/index', { user: 0 })
  // One query serves all routes, with an id under several names. The title 支付成功 shows up as a
  // success on a page that merely repeats its link.
  const query = `id=1&vin=LUR8C7G04PA000102&orderId=5&orderNo=5&type=success&title=${encodeURIComponent('支付成功')}`
  const wrong: string[] = []
  // The name behind the last slash has to begin with one of the verbs, so /addArticle counts and
  // /queryMyActivityList does not; saveUserActiveFlow is let through. `page.url()` is read as the
  // request is reported and names the page then open.
  page.on('request', request => acts.test(new URL(request.url()).pathname) && wrong.push(`${page.url()} asks for ${request.url()}`))
  for (const route of (await routesOf(page)).filter(isLinked)) {
    await show(page, `${route}?${query}`, 200)
    if (await page.locator('uni-page').getByText(/^(?:支付|关注|签到|提交)成功/).count())
      wrong.push(`${route} tells of a success`)
  }
  expect(wrong).toEqual([])
}, 180_000)
