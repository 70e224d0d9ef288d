/*
 * Shares content as links and posters and checks both what the sheet shows and what leaves it.
 * Most tests open the sheet directly with the content as JSON in its address; others reach it from
 * a road book or come from the older site's page in a frame. Changes to network routes are made
 * before the tap that starts the requests concerned. Results are read from the requests that were
 * sent and from the calls that reached the phone's share function.
 */
import type { Frame, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { api, asked, calls, moment, next, open, press, tree } from '../app'

const book = '1750000000000000201'
const road = '/pagesIndex/road/detail'
const address = `${road}?id=${book}&from=share`
/**
 * The title has thirty characters and the picture's address a query, because the poster is
 * expected to shorten the one and drop the other.
 */
const content = { href: address, type: 'roadBook', id: book, title: '一二三四五六七八九十一二三四五六七八九十一二三四五六七八九十', imageUrl: `${api}/picture/land/snow-a-200x200.svg?x-oss-process=resize` }

/**
 * The JSON is encoded as a whole, since `href` itself contains `?` and `&`, which would otherwise
 * split the sheet's own query.
 */
const placard = (shared: object, user = 1) => open(`/pages/placard/index?shareData=${encodeURIComponent(JSON.stringify(shared))}`, { user })
/**
 * Several slides with the same texts are on the page together. Leaving out those at the side gives
 * one match, which Playwright needs for a tap or an attribute.
 */
const front = (page: Page | Frame) => page.locator('.posters-slide:not(.posters-side)')
const picture = (page: Page | Frame) => front(page).locator('.poster-picture img').getAttribute('src')

it('a road book goes out as one link for two quick taps, and the copied link is the same', async () => {
  const page = await open(`${road}?id=${book}`, { user: 1 })
  await (await tree(page, road)).locator('.bar-right .app-icons').tap()
  const sheet = await tree(page, '/pages/placard/index')
  // Both clicks are made inside the page, so the 300 milliseconds between them do not depend on
  // how fast the test can drive the browser.
  await sheet.getByText('微信').evaluate(async (channel: HTMLElement) => {
    channel.click()
    await new Promise(done => setTimeout(done, 300))
    channel.click()
  })
  const link = expect.stringMatching(new RegExp(`/quro_new_h5${road}\\?id=${book}&from=share$`))
  // The list must equal one single entry, so a second share from the second click would fail here.
  await expect.poll(() => calls(page, 'share')).toEqual([expect.objectContaining({ scene: 'WXSceneSession', href: link, title: '川西三日：翻过折多山，就是另一片天' })])
  await moment(page)
  await sheet.getByText('复制链接').tap()
  await sheet.getByText('复制成功').waitFor()
  // One report stands for both taps and for the copied link together, as the whole list of
  // requests is compared.
  expect((await asked('/roadbook/v1/forward')).map(({ body }) => body)).toEqual([{ articleId: book, forwardType: 97011002, forwardOrShare: 97611001 }])
})

it('a poster has its content\'s title, its own code and the words that its sender gives it, and goes out as a picture', async () => {
  const page = await placard(content)
  let uploads = 0
  // The first code never gets through.
  await page.route(`${api}/files`, route => void (uploads++ && route.continue()))
  await page.getByText('分享海报').tap()
  // Twenty-four of the thirty characters are left, and the exact match rules out a longer rest.
  await front(page).getByText('一二三四五六七八九十一二三四五六七八九十一二三四', { exact: true }).waitFor()
  const [{ body }] = await asked('/pageValid')
  expect(body).toMatchObject({ id: book, path: address.slice(1), position: 34621006 })
  await expect.poll(() => page.locator('.poster-code img').count()).toBe(3)
  const codes = await page.locator('.poster-code img').evaluateAll(codes => codes.map(code => (code as HTMLImageElement).src))
  expect(new Set(codes).size).toBe(3)
  // The code whose upload hangs is still there as a data URL, while the other two have an address.
  // A lost upload therefore costs no poster its code.
  expect(codes.filter(code => code.startsWith('data:'))).toHaveLength(1)
  expect(await picture(page)).toBe(content.imageUrl.split('?')[0])

  await page.getByText('编辑海报').tap()
  await front(page).locator('.poster-title').tap()
  // Empty words are refused with a toast and the text field stays open, which is why it can be
  // filled again straight away.
  await page.locator('.words textarea').fill('')
  await page.getByText('确定').tap()
  await page.locator('uni-toast', { hasText: '请输入内容' }).waitFor()
  await page.locator('.words textarea').fill('看见贡嘎')
  await page.getByText('确定').tap()
  await front(page).getByText('看见贡嘎').waitFor()

  await page.getByText('生成海报').tap()
  const poster = await page.locator('.mark-poster img').getAttribute('src')
  // Three codes and the finished poster make four. The upload that hangs is counted too, as the
  // counter rises before the decision.
  expect(uploads).toBe(4)
  await expect.poll(async () => (await asked('/savePoster')).map(({ body }) => body)).toEqual([expect.objectContaining({ imgUrl: poster, layoutId: book, type: 34621006, posterCode: 'P346210061' })])
  await moment(page)
  await page.locator('.mark-foot').getByText('朋友圈').tap()
  // The picture shared is the one shown: `imageUrl` must equal the address read from the finished
  // poster.
  await expect.poll(() => calls(page, 'share')).toEqual([expect.objectContaining({ type: 2, scene: 'WXSceneTimeline', imageUrl: poster })])
})

it('another background comes back cropped, and a poster that cannot be made says so', async () => {
  const page = await placard(content)
  await page.getByText('分享海报').tap()
  await page.getByText('编辑海报').tap()
  await front(page).getByText('替换背景图').tap()
  await page.getByText('选择背景图').tap()
  const picker = await tree(page, '/pagesIndex/choose-image/index')
  await picker.getByText('查看图片列表').tap()
  await picker.locator('.pictures-cell').nth(1).tap()
  await picker.getByText('确认背景图').tap()
  await picker.getByText('确认', { exact: true }).tap()
  await picker.locator('.chosen img').waitFor()
  const chosen = await picker.locator('.chosen img').getAttribute('src')
  // The address shows that the cropped picture was uploaded, and the poster must then take over
  // exactly this address.
  expect(chosen).toContain('/files/')
  await picker.getByText('确认背景图').tap()
  await expect.poll(() => picture(page)).toBe(chosen)

  await next({ path: 'genSignature', status: 500 })
  // With upload parameters still stored, the upload could do without a new signature, and the
  // failure set above would never be met.
  await page.evaluate(() => localStorage.removeItem('ossParams'))
  await page.getByText('生成海报').tap()
  await page.getByText('生成海报失败').waitFor()
  // Saving comes after the upload, so a poster that failed must not have been reported.
  expect(await asked('/savePoster')).toEqual([])
})

it('a poster that is made before its pictures have come has no holes', async () => {
  const page = await placard(content)
  let come = () => {}
  // The function given to a promise runs at once, so `come` already holds the resolver when the
  // route below is set. Calling it lets the landscape pictures go, each one second later.
  const tapped = new Promise<void>(done => come = done)
  await page.route('**/picture/land/**', route => tapped.then(() => setTimeout(() => route.continue(), 1000)))
  await page.getByText('分享海报').tap()
  await page.getByText('生成海报').tap()
  come()
  // Between road and places a hole has one colour from side to side, and a landscape many.
  const colours = await page.locator('.mark-poster img').evaluate(async (poster: HTMLImageElement) => {
    // `crossOrigin` is assigned before `src`, so the picture is loaded with CORS. Without it the
    // canvas would be tainted and `getImageData` would throw.
    const copy = Object.assign(new Image(), { crossOrigin: 'anonymous', src: poster.src })
    await copy.decode()
    const context = document.createElement('canvas').getContext('2d')!
    // One row of pixels at 68 percent of the height is squeezed to 100 by 1. Read as 32-bit
    // numbers, each pixel is one value, so the set counts colours: a plain row gives 1.
    context.drawImage(copy, 0, copy.height * 0.68, copy.width, 1, 0, 0, 100, 1)
    return new Set(new Uint32Array(context.getImageData(0, 0, 100, 1).data.buffer)).size
  })
  expect(colours).toBeGreaterThan(3)
})

it('a poster does not wait long for a background that hangs', async () => {
  const page = await placard(content)
  await page.getByText('分享海报').tap()
  await front(page).locator('.poster-picture img').waitFor()
  // An empty handler neither continues nor aborts, so the request never ends. It is set only after
  // the front picture has come, so that just the requests made from here on hang.
  await page.route('**/picture/land/**', () => {})
  await page.getByText('生成海报').tap()
  await page.locator('.mark-poster img').waitFor()
})

it('an invitation has a poster and no link', async () => {
  const page = await open('/pages/placard/index?shareType=12781001', { user: 1 })
  await front(page).getByText('结伴去山野').waitFor()
  // `count` does not wait, so the poster above must have appeared first; on a page still loading
  // the absence would prove nothing.
  expect(await page.getByText('分享链接').count()).toBe(0)
  expect((await asked('/pageValid'))[0].body).toMatchObject({ position: 34621001, path: expect.stringMatching(/quroRegister\/index\?inviteCode=QR\d+$/) })
})

it('the older site\'s posters lead to one that can be shared', async () => {
  const order = { id: 9, type: 'buyCar', title: 'Quro 越野版', nickName: '老周' }
  const page = await open(`/pagesIndex/plcard-h5/plcard-h5?data=${encodeURIComponent(JSON.stringify(order))}`, { user: 1 })
  const site = page.frameLocator('iframe')
  await site.getByText('老周，选一张海报').waitFor()
  await press(page, site.locator('img').first())
  await (await tree(page, '/pagesIndex/share-placard/index')).locator('.finished img').waitFor()
  // The order has no brand, and the request is still expected to carry the field as an empty
  // string.
  await expect.poll(async () => (await asked('/savePoster')).map(({ body }) => body)).toEqual([expect.objectContaining({ objectId: 9, type: 'buyCar', brand: '' })])
})
