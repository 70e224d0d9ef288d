/*
 * Checks how the app and the page tree in its web view act as one: session, way back, links,
 * messages, and what happens when the tree does not load. `page` is the app, while `tree` gives
 * the page or frame that shows a route of the tree. `linkTo` brings a test to a list in the tree
 * and taps its message, and `back` taps the arrow inside the tree. The app's path stays at
 * /pages/webview/index while the tree moves on within it.
 */
import type { Frame, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { api, asked, at, follow, moment, next, open, phoneBack, stored, tree, treeUrl, wanted } from './app'

const messages = '/pagesMine/message/detail'

/** A page of the page tree with one message, which links to where the test wants to go. */
async function linkTo(url: string): Promise<[Page, Page | Frame]> {
  // Only requests for category 0 get the message, so a link to the same page with type=7 still
  // shows the usual list. The answer stands for nine requests, so that reloads find it too.
  await next({ path: 'myMessageList', data: { rows: [{ id: '1', msgContent: '一条消息', CREATED_AT: '', jumpToUrlForcomp: url }], total: 1 }, holding: '"msgCategory":0', times: 9 })
  const page = await follow(`${messages}?type=0`, { user: 0 })
  const list = await tree(page, messages)
  await list.getByText('一条消息').tap()
  return [page, list]
}

const back = (list: Page | Frame) => list.locator('.bar-left .app-icons:visible').first().tap()

it('shows a page of the page tree with the user\'s session, and goes back one page at a time', async () => {
  const [page, list] = await linkTo(`${messages}?type=7`)
  await list.getByText('活动消息').first().waitFor()
  expect(new URL(page.url()).pathname).toBe('/pages/webview/index')
  expect((await asked('/myMessageList'))[0].headers.token).toBe(await stored(page, 'TOKEN_KEY'))
  await back(list)
  await list.getByText('一条消息').waitFor()
  // Sooner it would be a double tap on the same arrow.
  await moment(page)
  await back(list)
  await at(page, '/pages/mine/index')
})

it.each([
  ['a sheet', '/pagesMine/data/index', '#row-gender', '.actions:visible'],
  ['pictures', '/pagesIndex/recommend/detail?id=1750000000000000101', '.entry-wide', '#u-a-p img'],
])('the way back closes %s before it leaves the page', async (_, url, opener, layer) => {
  const page = await follow(url, { user: 1 })
  const shown = await tree(page, url.split('?')[0])
  // The phone's button and the browser's history are tried in turn, and each has to close the
  // layer alone. If the first also left the page, the second round would not find its opener.
  for (const back of [phoneBack, (page: Page) => page.evaluate(() => history.back())]) {
    await shown.locator(opener).first().tap()
    await shown.locator(layer).first().waitFor()
    await moment(page)
    await back(page)
    await shown.locator(layer).first().waitFor({ state: 'hidden' })
  }
  await moment(page)
  await phoneBack(page)
  await at(page, '/pages/mine/index')
})

it('a page that wants to be asked holds nobody on the one above it', async () => {
  const article = '/pagesCommunity/article/create'
  await next({ path: '/addArticle', status: 500, times: 9 })
  const page = await follow(article, { user: 1 })
  const editor = await tree(page, article) as Frame
  await editor.getByRole('textbox').first().fill('半路上写的')
  await moment(page)
  await page.evaluate(() => dispatchEvent(new CustomEvent('reopened', { detail: 'quro:///pagesShop/cart/cart' })))
  await at(page, '/pagesShop/cart/cart')
  await moment(page)
  // The user looks at another app meanwhile.
  for (const state of ['hidden', 'visible']) {
    await editor.evaluate((state) => {
      // `visibilityState` is read-only, so a property on the document itself covers it. It has to
      // be configurable, or the second round could not define it again.
      Object.defineProperty(document, 'visibilityState', { configurable: true, value: state })
      document.dispatchEvent(new Event('visibilitychange'))
    }, state)
    await moment(page)
  }
  await phoneBack(page)
  await at(page, '/pages/webview/index')
})

it('opens the app\'s own pages in the app, and comes back to where it was', async () => {
  const [page, list] = await linkTo('/pages/gallery/index')
  await at(page, '/pages/gallery/index')
  // The app's storage wraps a value with its type; the tree gets the bare data. The quotes and the
  // line break in the name show whether it is escaped properly on its way.
  await page.evaluate(() => localStorage.setItem('address', JSON.stringify({ type: 'object', data: { name: '"林"\n深' } })))
  await back(page)
  await list.getByText('一条消息').waitFor()
  // The page gets the address that was chosen meanwhile.
  await expect.poll(() => list.evaluate(() => sessionStorage.getItem('address'))).toBe(JSON.stringify({ name: '"林"\n深' }))

  // Not awaited yet: the listener has to be in place before the event is sent. The number 300
  // arrives as text.
  const heard = list.evaluate(() => new Promise(done => addEventListener('message', ({ data }) => done(data), { once: true })))
  await page.evaluate(() => dispatchEvent(new CustomEvent('keyboard', { detail: 300 })))
  expect(await heard).toEqual({ event: 'keyboardChange', payload: '300' })
})

it('opens a medal in the app, although the page tree has such pages too', async () => {
  const [page] = await linkTo('/pagesMine/protocol-list/index?from=/pagesMine/medal/medal')
  await at(page, '/pagesMine/protocol-list/index')
})

// An address with the tree's host in front counts like the bare path: both mean a tab of the app,
// which is switched to instead of being opened in the web view.
it.each(['', treeUrl])('switches the app\'s tab for %s/pages/mall/index', async (site) => {
  const [page] = await linkTo(`${site}/pages/mall/index`)
  await at(page, '/pages/mall/index')
})

it('an agreement accepted in the app reaches the page that asked for it', async () => {
  const [page, list] = await linkTo(`${api}/quro_wap/pages/agreement/small-order`)
  await at(page, '/pages/webview/webview')
  // Other messages may come first, so the listener stays until it meets a treeEvent instead of
  // ending after one.
  const heard = list.evaluate(() => new Promise(done => addEventListener('message', ({ data }) => data.event === 'treeEvent' && done(data))))
  await page.locator('iframe:visible').contentFrame().getByText('我已阅读并同意').click()
  expect(await heard).toEqual({ event: 'treeEvent', payload: '{"name":"agreeProtocol"}' })
  await at(page, '/pages/webview/index')
})

it('a like given in the page tree counts on the app\'s card too', async () => {
  const page = await open('/pages/index/index', { user: 1 })
  const like = (where: Page | Frame) => where.locator('.card:visible', { hasText: '崇明东滩看候鸟' }).locator('.counts-one').nth(2)
  const count = async () => Number((await like(page).textContent())!.replace(/\D/g, ''))
  const before = await count()
  await page.getByText('按城市查找').tap()
  const list = await tree(page, '/pagesIndex/local-book/index')
  await like(list).tap()
  await list.getByText('点赞成功').waitFor()
  await back(list)
  // Read once, without polling: the card must have counted the like by the time the tree is left.
  expect(await count()).toBe(before + 1)
})

it('a page of the app takes the place of the one that asks, and of none below it', async () => {
  await next({ path: 'saveScanQrCode', data: 'pages/gallery/index' })
  const [page, list] = await linkTo('')
  await moment(page)
  // A poster leads on, also where its page was opened in the web view.
  await list.evaluate(() => (window as any).uni.navigateTo({ url: '/pagesCar/make-drive/index?scene=posterId%3D77' }))
  await at(page, '/pages/gallery/index')
  await moment(page)
  // One step back reaches the list. A poster page left underneath would turn up here, and could
  // lead on to the gallery again.
  await page.evaluate(() => history.back())
  await at(page, '/pages/webview/index')
  await list.getByText('一条消息').waitFor()
  await moment(page)
  await page.evaluate(() => history.back())
  await at(page, '/pages/mine/index')
})

it('ends the app\'s session with the page\'s own', async () => {
  await next({ path: 'myMessageList', code: 403 })
  const page = await follow(`${messages}?type=0`, { user: 0 })
  const list = await tree(page, messages)
  await list.getByText('登录状态已失效').waitFor()
  await at(page, '/pages/index/index')
  expect(await stored(page, 'USER_KEY')).toBeNull()
})

it('says that there is no such page, with a way back also when none lies below', async () => {
  // The per cent sign is encoded as %25 and the whole address again as a query value. Decoding it
  // once too often would meet a bare % and throw.
  const missing = `${treeUrl}/pagesMine/nowhere/index?name=50%25`
  const page = await open(`/pages/webview/index?url=${encodeURIComponent(missing)}`, { user: 0 })
  await wanted(page, '/pagesMine/nowhere/index?name=50%')
  const start = await tree(page, '/pages/startup/startup-h5')
  await start.getByText('页面不存在').waitFor()
  await back(start)
  await at(page, '/pages/index/index')
})

it('shows that it waits for the page, offers another try after a while, and always the way back', async () => {
  const page = await open('/pages/mine/index', { user: 0 })
  await page.route(url => url.href.startsWith(treeUrl), route => route.abort())
  const enter = () => page.locator('.mine-tool:visible').first().tap()
  await enter()
  await page.locator('.host .bar-left .app-icons').tap()
  await at(page, '/pages/mine/index')
  await enter()
  await page.getByText('刷新一下').waitFor({ timeout: 20_000 })
  await page.unrouteAll()
  await page.getByText('刷新一下').tap()
  await back(await tree(page, '/pagesMine/message/index'))
  await at(page, '/pages/mine/index')
})

it('a page whose files do not come offers another try, and the way back to the one below', async () => {
  const page = await follow('/pagesMine/message/index', { user: 0 })
  const list = await tree(page, '/pagesMine/message/index')
  // Only the detail page's own files are missing, so the list before it works and the tree itself
  // has to offer another try.
  await page.route(/pagesMine-message-detail/, route => route.abort())
  const enter = () => list.getByText('活动消息').first().tap()
  await enter()
  await list.getByText('网络异常？').waitFor()
  await moment(page)
  await back(list)
  await list.getByText('系统消息').waitFor()
  await moment(page)
  await enter()
  await list.getByText('网络异常？').waitFor()
  // Without a network another try changes nothing.
  await page.context().setOffline(true)
  await list.getByText('刷新一下').tap()
  await list.getByText('网络异常，请稍后再试').waitFor()
  await page.context().setOffline(false)
  await moment(page)
  await page.unrouteAll()
  await list.getByText('刷新一下').tap()
  await list.getByText('星空露营').first().waitFor()
  await back(list)
  await list.getByText('系统消息').waitFor()
  await moment(page)
  await back(list)
  await at(page, '/pages/mine/index')
})

it('waits with a way back while there is no network', async () => {
  const page = await follow('/pagesMine/message/detail?type=7', { user: 0, phone: { network: 'none' } })
  await page.getByText('网络异常？').waitFor()
  await page.evaluate(() => (window as any).quroPhone.network = 'wifi')
  await page.getByText('刷新一下').tap()
  await tree(page, messages)
})

it('opens the page after six seconds when nobody answers, and without the session of an earlier one', async () => {
  const page = await follow(`${messages}?type=7`, { user: 0 })
  const list = await tree(page, messages)
  await list.getByText('星空露营').first().waitFor()
  // Builds the address of the tree's start page with the wanted page as its `url`. The old query
  // is cut off and the new one put in its place.
  const address = list.url().replace(messages, '/pages/startup/startup-h5').replace(/\?.*/, `?url=${encodeURIComponent(list.url())}`)
  await back(list)
  await at(page, '/pages/mine/index')

  const began = Date.now()
  // A frame put in by the test has no host page that answers it, so the tree's start waits in vain
  // and then opens the page alone.
  await page.evaluate(src => document.body.append(Object.assign(document.createElement('iframe'), { src })), address)
  const alone = await tree(page, messages) as Frame
  // The limit of 5500 leaves half a second below the six for inexact timers. The first visit was
  // signed in, so an entry under USER_KEY would be left over from it.
  expect(Date.now() - began).toBeGreaterThan(5500)
  expect(await alone.evaluate(() => localStorage.getItem('USER_KEY'))).toBeNull()
})
