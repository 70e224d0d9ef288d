/*
 * Checks how the app deals with web pages in its frames and with addresses from outside. web()
 * builds the address of a web view, choose() presses something inside the visible frame, and
 * post() sends a message from there to the app. The tests then look at where the app went, what
 * the service was asked and which calls the phone got. Several check that something does not
 * happen, and wait first, since an absence checked too early would pass for no reason.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { api, appUrl, asked, at, follow, next, open, phoneCalls, press, treeUrl, wanted } from './app'

const agreement = `${api}/quro_wap/pages/agreement/small-order`
/**
 * Encoding keeps the ? and & of the inner address inside the one parameter, while more stays part
 * of the outer address.
 */
const web = (page: string, url: string, more = '') => `/pages/webview/${page}?url=${encodeURIComponent(url)}${more}`

// Synthetic touches miss in a frame that does not begin at the top.
const choose = (page: Page, text: string) => press(page, page.frameLocator('iframe:visible').getByText(text))

/** Posts what a page on show would. */
async function post(page: Page, message: object) {
  // The message has to be sent from within the frame, so that the app sees the frame as its source
  // and origin.
  const frame = await (await page.waitForSelector('iframe'))!.contentFrame()
  await frame!.waitForLoadState()
  await frame!.evaluate(arg => parent.postMessage({ type: 'WEB_INVOKE_APPSERVICE', data: { name: 'postMessage', arg } }, '*'), message)
}

it('a campaign reports its visitor, opens by itself, speaks to him and leads into the app', async () => {
  // The title is encoded twice: one decoding gives %E5%B1%B1, the second 山, which the report must
  // hold.
  const page = await open('/pagesShop/quroDayPage/quroDayPage?channel=Ap&articleId=7&articleTitle=%25E5%25B1%25B1', { user: 0 })
  await at(page, '/pages/webview/webview')
  const [report] = await asked('/track/entry/report')
  // oneId has to stay a string; as a number it is too large to be exact, and its final 101 would
  // become 100.
  expect(report.body).toMatchObject({ oneId: '10000000000000101', entrySource: 'APP文章', extraData: { entryScene: 'Quro Day', articleId: '7', articleTitle: '山' } })
  await choose(page, '开奖说明')
  await page.getByText('名额将在活动结束后三日内公布。').waitFor()
  await page.getByText('确定', { exact: true }).click()
  await choose(page, '发布我的故事')
  await wanted(page, '/pagesCommunity/article/create?from=campaign&topic=山野同行')
})

it('a site that a link has opened above a campaign does not speak with the app\'s voice', async () => {
  const page = await open('/pagesShop/quroDayPage/quroDayPage', { user: 0 })
  await at(page, '/pages/webview/webview')
  await choose(page, '开奖说明')
  await page.getByText('确定', { exact: true }).click()
  const words = '您的登录已过期，请重新输入密码'
  // replace puts "stranger." before the host, which makes it another origin than that of api.
  await page.evaluate(link => void dispatchEvent(new CustomEvent('reopened', { detail: link })), `quro://${web('webview', `${api.replace('//', '//stranger.')}/stranger`)}`)
  const site = page.frameLocator('iframe:visible').locator('body', { hasText: '这个页面不属于 Quro。' })
  await site.evaluate((_, message) => (window as any).tell({ message }), words)
  await page.waitForTimeout(500)
  expect(await page.getByText(words).count()).toBe(0)
})

it('a campaign asks a visitor to log in, and is there again afterwards', async () => {
  const page = await open('/pagesShop/quroDayPage/quroDayPage?key=quroday_main')
  await at(page, '/pages/login/login')
  expect(await asked('/track/entry/report')).toEqual([])
  await page.locator('.mobile-field input').fill('13800138000')
  await page.getByText('获取验证码').tap()
  await page.getByText('我同意').tap()
  // No button follows: the fourth digit is enough to log in.
  await page.locator('.code-field input').fill('1234')
  await page.frameLocator('iframe:visible').getByText('发布我的故事').waitFor()
  expect(await asked('/track/entry/report')).toHaveLength(1)
})

it('an accepted agreement closes, and a stranger can neither accept it nor open pages', async () => {
  const page = await follow(agreement, { user: 0 })
  await choose(page, '我已阅读并同意')
  await at(page, '/pages/mine/index')

  // The campaign's host stands in the query only. A check that looked for it anywhere in the
  // address would take the stranger for a campaign.
  const other = await open(web('webview', `${api.replace('//', '//stranger.')}/stranger?from=${api.replace('//', '//campaign.')}`))
  await post(other, { event: 'sendMessage', msg: 'key=quroday_home' })
  await other.waitForTimeout(500)
  await at(other, '/pages/webview/webview')
  expect(await asked('/quroday_home')).toEqual([])
})

it('a personal page knows phone and place, leads to the user\'s things and reports its link when it closes', async () => {
  const page = await open(web('webview-person', `${agreement}?a=1`, '&linkid=L7&title=%E6%B8%85%E5%8D%95'), { user: 0, storage: { currentLocation: { province: '上海市' } } })
  await page.getByText('清单').waitFor()
  // The address already has a query, so the app must go on with & and keep a=1.
  expect(await page.locator('iframe').getAttribute('src')).toBe(`${agreement}?a=1&brand=browser&versionCode=2.0.0(2720)&isCurLocation=true`)
  await post(page, { type: 5 })
  await post(page, { type: '8' })
  await at(page, '/pages/quro/index')
  await expect.poll(async () => (await asked('/getLinkInfo')).map(({ body }) => body)).toEqual([{ linkId: 'L7' }])
})

it('the customer service asks for the camera', async () => {
  const page = await open('/pagesMine/contact/online-service', { user: 0, phone: { os: 'android' } })
  await page.getByText('获取权限说明').waitFor()
  await page.locator('uni-modal').getByText('确定').tap()
  await expect.poll(() => phoneCalls(page)).toContainEqual(['ask', 'android.permission.CAMERA'])
  await page.frameLocator('iframe').getByText('Quro 客服中心').waitFor()
})

/**
 * Run as a script, this sets evil on the top window, where hasRun looks. The part after // is a
 * mere comment to the script, but a check that searches the address for that word would find it.
 */
const evil = encodeURIComponent('javascript:top.evil=1//quro_new_h5')
const hasRun = (page: Page) => page.evaluate(() => 'evil' in window)

it.each([['the app', () => appUrl], ['the page tree', () => treeUrl]])('a script in an address does not run in a web view of %s, however often it is encoded', async (_, site) => {
  const page = await open('/pages/mine/index', { user: 0 })
  for (const field of ['index?url', 'webview?url', 'webview-new?url', 'webview-person?url', 'pay?src', 'protocol-confirm?src']) {
    // The second is encoded once more, for a page that decodes its parameter again.
    for (const address of [evil, encodeURIComponent(evil)]) {
      await page.goto(`${site()}/pages/webview/${field}=${address}`)
      // Either message shows that the page has dealt with the address; only then does the absence
      // of evil mean something.
      await page.getByText(/该链接无法打开|支付页面未能打开/).waitFor()
      expect(await hasRun(page), field).toBe(false)
    }
  }
})

it('a link cannot write into the page that it opens, nor a manual\'s address run', async () => {
  const page = await open(`/pages/mine/index?innerHTML=${encodeURIComponent('<img src="x" onerror="top.evil=1">')}`, { user: 0 })
  await page.getByText('功能中心').waitFor()
  // The service's answer is no query, so the encoding comes off first.
  await next({ path: 'getMailUrl', data: decodeURIComponent(evil) })
  await page.goto(`${appUrl}/pagesCar/vehicleManual/index?id=101`)
  await page.getByText('该链接无法打开').waitFor()
  expect(await hasRun(page)).toBe(false)
})

it('whoever reads a shared page in a browser is invited to go on in the app', async () => {
  const page = await open('/pages/gallery/index')
  // Without an origin the permission holds for every site, so also for treeUrl, which is opened
  // next.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await page.goto(`${treeUrl}/pagesIndex/recommend/detail?id=1750000000000000104&from=share`)
  await page.locator('.content-publisher').getByText('关注', { exact: true }).tap()
  await page.getByText('是否跳转 Quro APP 继续探享？').waitFor()
  await page.getByText('复制链接').tap()
  await page.getByText('链接已复制，可前往浏览器打开').waitFor()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toContain('/quro_wap/pages/template/download')
})
