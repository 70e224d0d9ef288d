import type { Frame, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { api, asked, calls, follow, moment, next, open, tree } from '../app'

async function gallery() {
  const page = await open('/pages/gallery/index', { user: 0 })
  await page.locator('.tab-strip-tab', { hasText: '分享' }).tap()
  return page
}

const shares = (page: Page) => calls(page, 'share')

/** Both taps are sent before the page has answered the first. */
async function tapTwice(where: Page | Frame, sheet: string) {
  await where.locator(`${sheet} .share-channel:visible`, { hasText: '微信' }).evaluate(async (channel: HTMLElement) => {
    channel.click()
    await new Promise(done => setTimeout(done, 250))
    channel.click()
  })
}

it('weChat gets one share for two quick taps, and another for a later one', async () => {
  const page = await gallery()
  await tapTwice(page, '.link-share')
  await expect.poll(() => shares(page)).toHaveLength(1)
  await moment(page)
  await page.locator('.link-share').getByText('朋友圈').tap()
  const link = expect.stringMatching(/quro_new_h5\/pagesIndex\/road\/detail\?id=1&from=share$/)
  await expect.poll(() => shares(page)).toMatchObject([{ type: 0, scene: 'WXSceneSession', href: link }, { scene: 'WXSceneTimeline' }])
  expect((await asked('/roadbook/v1/forward')).map(({ body }) => body)).toEqual([
    { articleId: 1, forwardType: 97011002, forwardOrShare: 97611001 },
    { articleId: 1, forwardType: 97011002, forwardOrShare: 97611002 },
  ])

  await moment(page)
  await page.getByText('海报预览').tap()
  await page.locator('.mark-foot').getByText('微信').tap()
  await expect.poll(async () => (await shares(page))[2]).toMatchObject({ type: 2, imageUrl: expect.stringContaining('/picture/poster/') })
})

it('a page of the page tree shares through the app, once for two quick taps, and only for who may', async () => {
  const route = '/pagesCar/album/album-h5'
  const page = await follow(`${route}?id=1`, { user: 1 })
  const album = await tree(page, route)
  await album.locator('.album-name').waitFor()
  await album.locator('.bar-right .app-icons').tap()
  await album.getByText('分享到').waitFor()

  await next({ path: '/queryViolate', data: { result: '97241004' } })
  await tapTwice(album, '.sheet')
  await album.getByText('您已被禁止转发').waitFor()
  expect(await shares(page)).toEqual([])
  await moment(page)
  await tapTwice(album, '.sheet')
  await expect.poll(() => shares(page)).toMatchObject([{ type: 0, scene: 'WXSceneSession', href: expect.stringContaining(`${route}?id=1&from=share`) }])
  await page.waitForTimeout(300)
  expect(await shares(page)).toHaveLength(1)
})

/** How far two pictures are apart at their worst place, seen in 12 × 12 fields; black and white are 255 apart. */
function distance(page: Page, pictures: string[]) {
  return page.evaluate(async (pictures) => {
    const fields = await Promise.all(pictures.map(async (src) => {
      const picture = new Image()
      picture.src = src
      await picture.decode()
      const canvas = Object.assign(document.createElement('canvas'), { width: 240, height: 240 })
      const context = canvas.getContext('2d')!
      context.drawImage(picture, 0, 0, 240, 240)
      return Array.from({ length: 144 }, (_, i) => context.getImageData(i % 12 * 20, Math.floor(i / 12) * 20, 20, 20).data.reduce((sum, value) => sum + value, 0) / 1200)
    }))
    return Math.max(...fields[0].map((field, i) => Math.abs(field - fields[1][i])))
  }, pictures)
}

it.each(['拍下布局', '画出海报'])('a picture of a layout looks like it: %s', async (way) => {
  const page = await gallery()
  await expect.poll(() => page.locator('.sharing-card img').count()).toBe(4)
  const shown = (await page.locator('.sharing-card').screenshot()).toString('base64')
  await page.getByText(way).tap()
  const made = await page.locator('.sharing-made img').getAttribute('src')
  expect(await distance(page, [`data:image/png;base64,${shown}`, made!])).toBeLessThan(12)
})

/** As of a host that lets pictures be seen, and not be copied */
async function seenOnly(page: Page, pictures: string) {
  await page.route(pictures, async (route) => {
    const response = await route.fetch()
    await route.fulfill({ response, headers: { ...response.headers(), 'access-control-allow-origin': 'https://elsewhere.example' } })
  })
}

it('a face that cannot be copied leaves a hole in a poster, and keeps nobody from having one', async () => {
  const page = await gallery()
  await page.getByText('画出海报').tap()
  const made = page.locator('.sharing-made img')
  const whole = await made.getAttribute('src')
  await seenOnly(page, '**/picture/face/**')
  await moment(page)
  await page.getByText('画出海报').tap()
  await expect.poll(async () => await made.getAttribute('src') !== whole).toBe(true)
  expect(await distance(page, [whole!, (await made.getAttribute('src'))!])).toBeLessThan(120)
})

it('but a picture that was to be cut is missed, and none goes up in its place', async () => {
  const page = await open(`/pagesIndex/cut-image/index?data=${encodeURIComponent(JSON.stringify({ src: `${api}/picture/land/snow-a-200x200.svg` }))}`, { user: 1 })
  await seenOnly(page, '**/picture/land/**')
  await page.locator('.crop-foot').getByText('确认').tap()
  await page.getByText('图片加载失败').waitFor()
  expect(await asked('/genSignature')).toEqual([])
})
