/** What phones do themselves around the app's own build: films, the way back, permissions, the status bar. */
import type { Page } from 'playwright-core'
import { join } from 'node:path'
import { afterEach, expect, it } from 'vitest'
import { sessionOf } from '../scripts/lib/browser.mjs'
import { startPhone } from '../scripts/phone/index.mjs'
import { api, held, next, port, sharedBrowser, treeUrl, yes } from './app'
import { logIn } from './phone-login'

type Phone = Awaited<ReturnType<typeof startPhone>>
const systems = ['android', 'ios']

/**
 * Shared by the helpers below, which read it when they are called. A test has to set it, through
 * `begin` or `startPhone`, before it uses any of them.
 */
let phone: Phone
/**
 * Waits for the startup page before it switches to the tab, so the jump does not come before the
 * app stands. Tests that need another version, a link or more storage call `startPhone`
 * themselves.
 */
async function begin(os: string, tab: string, user?: NonNullable<Parameters<typeof startPhone>[1]>['user']) {
  phone = await startPhone(sharedBrowser(), { os, port, scale: 1, user, storage: await sessionOf(api) })
  await phone.until('/pages/startup/startup')
  await phone.jump('switchTab', tab)
  await phone.settled()
}
afterEach(async () => {
  // A popup asks for its page until it is there, and on a slow phone the framework complains.
  const faults = phone.faults.filter(fault => !fault.includes('do not operate continuously'))
  // The phone stops before the faults are compared, so a failed comparison leaves no phone running
  // for the next test.
  await phone.stop()
  expect(faults).toEqual([])
})

/** The phone's own way back */
const back = (os: string) => os === 'ios' ? phone.swipe() : phone.back()
/**
 * Looks anew at each call: once a page or a popup has opened, this is another page than before.
 * Who needs the one below keeps it in a constant first.
 */
const top = (): Page => phone.shown().slice(-1)[0]

/**
 * The web view's host arrives before the page inside it. Without the wait for a second shown page,
 * `top()` could still be the host, where the texts looked for do not stand.
 */
async function hosted(path: string) {
  phone.follow(path)
  await phone.until('/pages/webview/index')
  await expect.poll(() => Boolean(phone.shown()[1])).toBe(true)
}

it.each(systems)('on %s a film plays in its page: it scrolls with it, and leaves bars free', async (os) => {
  await begin(os, '/pages/mall/index')
  // A film that was told to play but still stands at second 0 does not count.
  const playing = () => expect.poll(() => top().evaluate(() => [...document.querySelectorAll('video')].some(film => !film.paused && film.currentTime > 0))).toBe(true)

  const mark = top().locator('.play-mark')
  // Its slide comes by itself.
  await expect.poll(async () => Math.round((await mark.boundingBox())!.x / 375), { timeout: 20_000 }).toBe(0)
  await mark.tap()
  await playing()
  // Tapped while the film plays: if the film lay over the bar, the tap would not lead to the cart.
  await top().locator('.car-icon').tap()
  await phone.until('/pagesShop/cart/cart')

  // An empty opener means that the film has to play without a tap. `redirectTo` replaces the page
  // before, so the stack does not grow and one step back at the end reaches the tab.
  for (const [path, opener] of [['/pagesShop/productDetail/productDetail?productModelCode=QP1009-olive', '.pictures-swiper'], ['/pagesCar/store/detail?commodityId=701', '']]) {
    await phone.jump('redirectTo', path)
    await phone.settled()
    if (opener)
      await top().locator(opener).tap()
    await playing()
    const film = top().locator('video')
    const { y } = (await film.boundingBox())!
    // Areas that hold the same film lie in one another, and the last in document order is the
    // innermost. Scrolled by 100, it has to take the film up by exactly 100: from y = 300 to 200,
    // for instance.
    await top().locator('.uni-scroll-view').filter({ has: film }).last().evaluate(area => area.scrollTop = 100)
    await expect.poll(async () => (await film.boundingBox())!.y).toBe(y - 100)
  }
  await top().locator('.bar-left .app-icons').first().tap()
  await phone.until('/pages/mall/index')
}, 60_000)

it.each(systems)('on %s the way back leaves one page of a web view, and a dark page alone has white time and battery', async (os) => {
  await begin(os, '/pages/mine/index')
  await hosted('/pagesMine/settings/index')
  await top().getByText('个人资料').tap()
  const name = top().locator('input:visible').first()
  await name.fill('换个名字')
  await top().getByText('个性签名').tap()
  await top().locator('textarea').waitFor()
  await top().waitForTimeout(600)
  // This step may close only the page for the signature. The name was typed and not saved, so
  // finding it again shows that the page below was kept and not loaded anew.
  await back(os)
  await name.waitFor()
  expect(await name.inputValue()).toBe('换个名字')
  // Two more steps: the first still stays in the web view and shows the settings, the second, with
  // the empty text, closes the web view itself and reaches the tab.
  for (const page of ['信息设置', '']) {
    await top().waitForTimeout(600)
    await back(os)
    await (page ? top().getByText(page).waitFor() : phone.until('/pages/mine/index'))
  }

  await hosted('/pagesCommunity/campsite/index?campCode=CAMP001')
  for (const [tap, light] of [['.album-way', true], ['.bar-left .app-icons:visible', false]] as const) {
    await top().locator(tap).first().tap()
    await expect.poll(() => phone.lightStatusBar()).toBe(light)
    await top().waitForTimeout(600)
  }

  // Switching to a tab closes the web view. Left open, it could already satisfy the waits in
  // `hosted`, and `top()` would be the old page.
  await phone.jump('switchTab', '/pages/mine/index')
  await hosted('/pages/index/components/video/detail?id=1750000000000000401')
  await top().locator('.video-film').waitFor()
  await expect.poll(() => phone.lightStatusBar()).toBe(true)
  // Scrolled by 700, the page no longer shows its dark top, so the status bar has to change its
  // colour without any change of page.
  await top().locator('.uni-scroll-view').evaluateAll(areas => areas.forEach(area => area.scrollTop = 700))
  await expect.poll(() => phone.lightStatusBar()).toBe(false)
}, 90_000)

it('whoever scans for the first time on Android hears why the camera is needed, and nothing else', async () => {
  // Filled when the question about the camera comes; until the test calls it, that question stays
  // open.
  let answer!: (yes: boolean) => void
  const scanner = '/__uniappscan.js'
  await begin('android', '/pages/mine/index', {
    // Three kinds of questions: the scanner gets a result, the explanation waits for `answer`, and
    // the rest is granted at once. The result depends on what may be scanned: `['qrCode']` alone
    // gives the text with the 7, while `['qrCode', 'barCode']` joins to another string and gives
    // the number.
    agrees: (question, given) => question === scanner ? given.scanType?.join() === 'qrCode' ? '活动QURO#7' : '6901234567892' : question.includes('扫一扫') ? new Promise(done => answer = done) : true,
  })
  const scan = () => top().locator('.mine-tool').nth(1).tap()
  await scan()
  await expect.poll(() => phone.asked.slice(-1)[0]).toContain('需要使用您的相机')
  await top().waitForTimeout(500)
  answer(true)
  await expect.poll(() => phone.asked.slice(-1)[0]).toBe('android.permission.CAMERA')
  await top().waitForTimeout(500)
  expect(phone.said).toEqual([])
  // The first tap ends with the permission, and the scanner opens only at a later tap.
  expect(phone.asked).not.toContain(scanner)
  const { x, y } = (await top().locator('.mine-tool').nth(1).boundingBox())!
  const { touchscreen } = top()
  // Two raw touches at the same moment, as from an impatient finger. The scanner may be asked just
  // once for both.
  await Promise.all([touchscreen.tap(x + 9, y + 9), touchscreen.tap(x + 9, y + 9)])
  await phone.until('/pages/webview/index')
  expect(phone.asked.filter(question => question === scanner)).toEqual([scanner])
  expect(phone.said).toEqual([])
}, 60_000)

it('pages reach the bottom of an iPhone, whose own bar lies over no button and over no site of others', async () => {
  await begin('ios', '/pages/mall/index')
  const screen = 812
  const bar = 34
  const height = () => top().evaluate(() => innerHeight)

  await phone.jump('navigateTo', '/pagesShop/productDetail/productDetail?productCode=QP1002')
  await phone.settled()
  expect(await height()).toBe(screen)
  const buttons = (await top().locator('.foot-row').boundingBox())!
  // The page itself reaches down to 812, under the phone's bar, but its buttons have to end at 812
  // - 34 = 778.
  expect(buttons.y + buttons.height).toBe(screen - bar)

  await hosted('/pagesMine/message/index')
  await expect.poll(height).toBe(screen)
  await phone.settled()
  await phone.jump('redirectTo', `/pages/webview/pay?src=${encodeURIComponent(`${api}/quro_wap/pages/agreement/user`)}`)
  await phone.settled()
  expect(phone.shown()).toHaveLength(2)
  // A site of others knows nothing of the bar, so its web view has to end above it: with its top
  // at 88, for example, it may be 690 high.
  expect(phone.view().children()[0].place().top + await height()).toBe(screen - bar)
}, 60_000)

it('a popup whose page has been closed under it comes back, each time of a run', async () => {
  // Set before the phone starts, as the app may ask for its version right at the start.
  await next({ path: 'checkVersion', data: { VERSION_CODE: '9999', VERSION_NAME: '9.9.9', VERSION_DESC: '路书支持离线查看', IS_FORCE: 12781002, url: 'https://download.quro.example/quro.apk' } })
  phone = await startPhone(sharedBrowser(), { os: 'android', port, scale: 1, storage: { ...await sessionOf(api), pav: { pav: 2, body: '' } } })
  await phone.until('/pages/startup/startup')
  await top().getByText('跳过').last().tap().catch(() => {})
  for (const [words, way] of [['发现新版本', '.update-x'], ['隐私协议更新通知', 'text=确定']]) {
    // In the first round the page under the popup is closed and the popup has to return by itself;
    // in the second it stays, and is closed by its own button. Only then is it the next popup's
    // turn.
    for (const closed of [true, false]) {
      await phone.until('/pages/global-popup/global-popup')
      await top().getByText(words).waitFor()
      if (closed)
        await phone.jump('switchTab', '/pages/mine/index')
    }
    await phone.settled()
    await top().locator(way).tap()
    await phone.until('/pages/mine/index')
  }
}, 90_000)

it.each(systems)('on %s lists of two columns grow below other pages, too', async (os) => {
  await begin(os, '/pages/index/index')
  // Kept, because `top()` becomes the page that opens over the list, while the cards are still
  // counted here.
  const feed = top()
  const cards = feed.locator('.two-columns .cell')
  await feed.getByText('冒险视频', { exact: true }).tap()
  await expect.poll(() => cards.count()).toBe(10)
  // Held back before the scrolling asks for more, so the answer arrives only when another page
  // covers the list. The cards have to be added there all the same.
  const more = held({ path: 'tutorial/queryPage' })
  await feed.locator('.uni-scroll-view').evaluateAll(areas => areas.forEach(area => area.scrollTop = area.scrollHeight))
  await cards.nth(5).tap()
  await phone.until('/pages/webview/index')
  await more.release()
  await expect.poll(() => cards.count()).toBeGreaterThan(10)

  phone.back()
  await phone.until('/pages/index/index')

  await hosted('/pagesMine/settings/index')
  await top().getByText('退出登录').tap()
  await yes(top())
  await phone.until('/pages/mine/index')
  await expect.poll(() => cards.count()).toBe(10)
  // Marks the cards of the logged-out state. A count of ten alone would also be true of the old
  // cards; ten without the mark must have been drawn after the login.
  await cards.evaluateAll(all => all.forEach(card => card.classList.add('former')))
  await logIn(phone, '13800138001')
  await expect.poll(() => feed.locator('.two-columns .cell:not(.former)').count()).toBeGreaterThanOrEqual(10)
}, 90_000)

it('an old iPhone moves a picture under two fingers, which is cropped then', async () => {
  await begin('ios', '/pages/mine/index')
  await hosted('/pagesMine/data/index')
  const page = top()
  // Awaited before the tap, since the event could otherwise pass before anybody listens.
  const chooser = page.waitForEvent('filechooser')
  await page.locator('.profile-face').tap()
  await (await chooser).setFiles(join(__dirname, '../src/static/images/tmp2.png'))
  const picture = page.locator('#crop-picture[style*="scale(1)"]')
  await picture.waitFor()
  await page.waitForTimeout(600)
  const { x, y } = (await page.locator('#crop-frame').boundingBox())!
  const devtools = await page.context().newCDPSession(page)
  // Places are distances from the frame's left edge. A finger's index is its id, so it remains the
  // same finger from one event to the next. Without places, as at the end, no finger is left on
  // the screen.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...places: number[]) => devtools.send('Input.dispatchTouchEvent', { type, touchPoints: places.map((place, id) => ({ x: x + place, y: y + 100, id })) })
  // The first finger rests at 50 while the second goes from 100 to 200: their distance grows from
  // 50 to 150, and the picture has to leave its scale of 1.
  await touch('touchStart', 50, 100)
  await touch('touchMove', 50, 150)
  await touch('touchMove', 50, 200)
  await touch('touchEnd')
  await page.locator('#crop-picture:not([style*="scale(1)"])').waitFor()
}, 90_000)

it('a poster that an old web view makes has its pictures', async () => {
  await begin('android', '/pages/mine/index')
  // Encoded here for the inner address, and once more with that whole address below. Otherwise the
  // outer query would be cut at the inner one's own signs.
  const shareData = encodeURIComponent(JSON.stringify({ href: '/pagesIndex/road/detail?id=1750000000000000201', type: 'roadBook', id: '1750000000000000201', title: '翻过折多山' }))
  await phone.jump('navigateTo', `/pages/webview/index?url=${encodeURIComponent(`${treeUrl}/pages/placard/index?shareData=${shareData}`)}`)
  await expect.poll(() => Boolean(phone.shown()[1])).toBe(true)
  await top().getByText('分享海报').tap()
  await top().locator('.poster-code img').first().waitFor()
  await top().getByText('生成海报').tap()
  const poster = top().locator('.mark-poster img')
  await poster.waitFor()
  // The code stands in the corner, black on white.
  const darkest = await poster.evaluate(async (shown: HTMLImageElement) => {
    // Drawn from a blob of the page's own, the picture cannot taint the canvas, which would make
    // `getImageData` throw.
    const picture = Object.assign(new Image(), { src: URL.createObjectURL(await (await fetch(shown.src)).blob()) })
    await picture.decode()
    const { naturalWidth: width, naturalHeight: height } = picture
    const pen = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!
    pen.drawImage(picture, 0, 0)
    // The smallest of 50 × 50 × 4 values. Opaque pixels have an alpha of 255, which does not lower
    // it: plain white gives 255, and a single black pixel 0.
    return Math.min(...pen.getImageData(width * 0.8, height * 0.9, 50, 50).data)
  })
  expect(darkest).toBeLessThan(50)
}, 90_000)

it('a link that starts the app opens on Android 5, too, where nobody can ask about permissions', async () => {
  phone = await startPhone(sharedBrowser(), { os: 'android', version: '5.1', port, scale: 1, storage: await sessionOf(api), argument: 'quro:///pagesMine/message/index' })
  await phone.until('/pages/startup/startup')
  await phone.jump('switchTab', '/pages/mine/index')
  await phone.until('/pages/webview/index')
}, 90_000)

const popup = '/pages/global-popup/global-popup'

it('the way back closes nothing below a popup, and a page that leaves by itself leaves without it', async () => {
  await begin('android', '/pages/mine/index')
  const notice = { type: 2, ball: 1, title: '星空露营', content: '开始报名' }
  await phone.jump('navigateTo', '/pagesShop/productDetail/productDetail?productCode=QP1002')
  const product = top()
  await product.getByText('加入购物车').tap()
  const sheet = product.locator('.sku')
  await sheet.waitFor()
  phone.push(notice)
  await phone.until(popup)
  phone.back()
  // Nothing is meant to happen, so there is nothing to wait for but time. Then both are checked:
  // the popup is still on top, and the sheet below it is still open.
  await top().waitForTimeout(500)
  expect([phone.at(), await sheet.isVisible()]).toEqual([popup, true])
  await top().getByText('取消').tap()
  await phone.until('/pagesShop/productDetail/productDetail')

  await phone.jump('redirectTo', '/pagesShopOrder/order/orderComment?orderId=88002&orderLongId=88002&spuList=1')
  await top().locator('textarea').fill('好用')
  // Held until the popup lies over the page, so that the page wants to leave just when it is not
  // on top.
  const answer = held({ path: 'newComment', data: {} })
  await top().getByText('发布').tap()
  phone.push(notice)
  await phone.until(popup)
  await answer.release()
  // The comment page had taken the product's place, so when it goes, the tab remains with the
  // popup still over it.
  await expect.poll(phone.pages).toEqual(['/pages/mine/index', popup])
}, 90_000)
