/*
 * Fills in the gallery's form page, which `showForms` opens, and follows pictures from the file
 * chooser through cutting to the upload. A listener for the chooser has to be set before the tap
 * that opens it. Pictures go two ways: the cropped one needs an answer from genSignature first,
 * the one for the shop goes to uploadPic without it, and the tests hold or fail the first to see
 * what the page keeps.
 */
import type { Page } from 'playwright-core'
import { Buffer } from 'node:buffer'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import { api, asked, held, moment, next, open, phoneBack, toast } from './app'

async function showForms(options = {}): Promise<Page> {
  const page = await open('/pages/gallery/index', { user: 0, ...options })
  await page.locator('.tab-strip-tab', { hasText: '表单' }).tap()
  return page
}

it('a form with three errors names the first and shows its row', async () => {
  // The low window keeps the name's row and the submit button from being in view together; without
  // that the row would not have to be scrolled to.
  const page = await showForms({ height: 480 })
  await page.locator('#row-mobile input').fill('13800138000')
  await page.locator('#row-kind').tap()
  await page.locator('.wheel-head').getByText('确定').tap()
  const name = page.locator('#row-name')
  // The top 80 pixels are left out, so a row that is scrolled right up to the upper edge does not
  // count as in view.
  const inView = () => name.evaluate(row => row.getBoundingClientRect().top > 80 && row.getBoundingClientRect().bottom < innerHeight)
  await page.getByText('提交', { exact: true }).scrollIntoViewIfNeeded()
  expect(await inView()).toBe(false)
  await page.getByText('提交', { exact: true }).tap()
  await toast(page, '请输入姓名')
  await expect.poll(inView).toBe(true)
  expect(await page.locator('#row-kind').textContent()).toContain('维修预约')
})

it('an agreement is ticked by its own page', async () => {
  const page = await showForms()
  const line = page.locator('.agreement', { hasText: '《意向金协议》' })
  const colour = () => line.locator('.app-icons').evaluate((icon: HTMLElement) => icon.style.color)
  // The tick is read from the icon's colour, so the unticked one is kept for comparison, whatever
  // it is.
  const empty = await colour()
  // Only the page may tick this one: a tap on the box leads there.
  await line.locator('.app-icons').tap()
  await page.frameLocator('iframe[src*="small-order"]').getByText('我已阅读并同意').tap()
  await line.waitFor()
  expect(await colour()).not.toBe(empty)
})

it('a picture that the way back takes away is not taken later', async () => {
  const page = await showForms()
  page.on('filechooser', chooser => chooser.setFiles(join(__dirname, '../src/static/images/tmp2.png')))
  await page.getByText('裁剪照片').tap()
  const picture = page.locator('#crop-picture[style*="transform"]')
  await picture.waitFor()
  const signature = held({ path: 'genSignature' })
  await page.getByText('确认', { exact: true }).tap()
  await moment(page)
  await phoneBack(page)
  await picture.waitFor({ state: 'detached' })
  await signature.release(page)
  // The held answer comes after the page was left. If the way back only hid the page, the picture
  // would turn up in the form now.
  expect(await page.locator('.fill-cropped img').count()).toBe(0)
})

it('what stands in the frame is cut out, and survives a failed upload', async () => {
  const page = await showForms()
  // The left half is red, the right half blue.
  const photo = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 800, height: 600 })
    const pen = canvas.getContext('2d')!
    for (const [at, colour] of ['#ff0000', '#0000ff'].entries()) {
      pen.fillStyle = colour
      pen.fillRect(at * 400, 0, 400, 600)
    }
    return canvas.toDataURL().split(',')[1]
  })
  page.on('filechooser', chooser => chooser.setFiles({ name: 'photo.png', mimeType: 'image/png', buffer: Buffer.from(photo, 'base64') }))
  await page.getByText('裁剪照片').tap()
  await page.locator('#crop-picture[style*="transform"]').waitFor()

  // Two fingers double it around the frame's left edge; then only the left half is in the frame.
  const { x, y } = (await page.locator('#crop-frame').boundingBox())!
  await moment(page)
  const devtools = await page.context().newCDPSession(page)
  // Places are distances from the frame's left edge, all 100 below its top. A touchEnd has none,
  // as the protocol wants an empty list there.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...places: number[]) => devtools.send('Input.dispatchTouchEvent', { type, touchPoints: places.map((place, id) => ({ x: x + place, y: y + 100, id })) })
  await touch('touchStart', 10, 110)
  // One finger stays at 10 while the other goes from 110 to 230, so the distance grows from 100 to
  // 220, a little more than double.
  for (let step = 1; step <= 10; step++)
    await touch('touchMove', 10, 110 + step * 12)
  await touch('touchEnd')

  await next({ path: 'genSignature', status: 500, times: 2 })
  await page.getByText('确认', { exact: true }).tap()
  await page.locator('uni-toast').waitFor()
  await moment(page)
  await page.getByText('确认', { exact: true }).tap()
  const result = page.locator('.fill-cropped img')
  await result.waitFor({ state: 'attached' })
  const seen = await result.evaluate(async (picture: HTMLImageElement) => {
    await picture.decode()
    const canvas = Object.assign(document.createElement('canvas'), { width: picture.naturalWidth, height: picture.naturalHeight })
    const pen = canvas.getContext('2d')!
    pen.drawImage(picture, 0, 0)
    return [canvas.width, canvas.height, ...[5, canvas.width - 5].map(at => [...pen.getImageData(at, 50, 1, 1).data].join())]
  })
  // Both samples, 5 pixels from the left and right edges, are red. Without the zoom, or with one
  // around the middle, blue would show on the right.
  expect(seen).toEqual([654, 490, '255,0,0,255', '255,0,0,255'])
})

it('the shop keeps pictures under an address of its own', async () => {
  const page = await showForms()
  page.on('filechooser', chooser => chooser.setFiles({ name: 'photo.png', mimeType: 'image/png', buffer: Buffer.from('photo') }))
  // The wait starts before the tap, in the same step; started after it, the answer might already
  // have passed.
  const [answer] = await Promise.all([page.waitForResponse(response => response.url() === `${api}/api2/uploadPic` && response.request().method() === 'POST'), page.locator('.tile-add').tap()])
  expect(await (await fetch((await answer.json()).queryResult.list[0])).text()).toBe('photo')
  await page.locator('.tile-picture').waitFor()
  expect(await asked('genSignature')).toEqual([])
})
