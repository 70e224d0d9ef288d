/*
 * Tries out the ways of choosing something: a date on wheels, a section by its name, and a store
 * from a list. Most tests start from the gallery page, whose form shows what was chosen. The list
 * of stores is also opened from a message in the page tree, where the choice is read from local
 * storage instead. The last test uses a site in a frame that calls on the phone and on the app's
 * own pages.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, follow, next, open, phoneCalls, tree } from './app'

const shopList = '/pagesCar/shop-list/index'

async function gallery() {
  const page = await open('/pages/gallery/index', { user: 0 })
  await page.getByText('选择', { exact: true }).tap()
  return page
}

/**
 * Looks inside the open popup only, and for the exact text, since 2月 would otherwise match 12月
 * too.
 */
const tapIn = (page: Page, text: string) => page.locator('.app-popup:visible').getByText(text, { exact: true }).tap()

it('a sheet of wheels stays open over a refused time, and gives a day that exists', async () => {
  const page = await gallery()
  const row = page.locator('.form-row', { hasText: '截止时间' })
  await row.tap()
  await tapIn(page, '确定')
  await page.getByText('截止时间不能小于当前时间').waitFor()
  await tapIn(page, '2月')
  // February of next year lies ahead whatever today is, so the second 确定 cannot be refused as
  // past. The sheet must have stayed open for these taps to land.
  await tapIn(page, `${new Date().getFullYear() + 1}年`)
  await tapIn(page, '确定')
  await row.getByText('-02-28 09:00').waitFor()
})

it('the mark follows the reader, and a tap brings a section up, on the page and in a sheet', async () => {
  const page = await gallery()
  const heightOf = async (what: Locator) => Math.round((await what.boundingBox())!.y)
  // Checks both directions: a tap on a name brings its section to the edge, and scrolling a
  // section into view moves the mark to its name. The edge is measured anew on each try. With an
  // edge at 140, the section has to come to rest at 139.
  const follows = async (name: (text: string) => Locator, marked: string, section: (text: string) => Locator, edge: () => Promise<number>) => {
    await name('里程').tap()
    await expect.poll(async () => await heightOf(section('里程')) - await edge()).toBe(-1)
    await section('车龄').evaluate(part => part.scrollIntoView())
    await page.locator(marked, { hasText: '车龄' }).waitFor()
  }
  // The page and the sheet both hold parts with the same names, so the search is tied to one area.
  const part = (area: string) => (hasText: string) => page.locator(`${area} .choosing-part`, { hasText })
  const strip = page.locator('.choosing-bar')
  // On the page, sections stop 40 pixels below the top of the strip. In the sheet, the edge is the
  // top of the scrolling area itself.
  await follows(text => strip.getByText(text), '.choosing-bar .tab-strip-on', part('.choosing > .section-list'), async () => await heightOf(strip) + 40)
  await page.getByText('筛选', { exact: true }).tap()
  await follows(hasText => page.locator('.menu-name', { hasText }), '.menu-on', part('.menu'), () => heightOf(page.locator('.menu-area')))
})

it('a store is searched in a city and in the whole country, called, and given to the page that asked', async () => {
  const page = await gallery()
  await page.getByText('销售门店', { exact: true }).tap()
  await at(page, shopList)
  await page.getByText('上海Quro城市展厅').waitFor()
  await page.locator('.search-bar input').fill('服务')
  await page.locator('.search-bar input').press('Enter')
  await page.getByText('上海Quro城市展厅').waitFor({ state: 'detached' })
  await page.locator('.dealers-city').tap()
  await page.getByText('全国').tap()
  await page.getByText('400-820-6626').tap()
  expect(await phoneCalls(page)).toContainEqual(['call', '400-820-6626'])
  const bodies = (await asked('/getTestDriveLocation')).map(({ body }) => body)
  // The search word survives the change from Shanghai to the whole country, where the city is left
  // empty and 100 stores are asked for instead of 50.
  expect(bodies.map(({ size, param }) => [size, param.city, param.dealerShortname])).toEqual([[50, '上海市', ''], [50, '上海市', '服务'], [100, '', '服务']])
  await page.getByText('北京Quro服务中心').tap()
  await at(page, '/pages/gallery/index')
  await page.locator('.form-row', { hasText: '北京Quro服务中心' }).waitFor()
})

it('a page of the page tree gets its store where it stands', async () => {
  const messages = '/pagesMine/message/detail'
  // Puts a message into the list that leads to the stores of one city. It applies to requests that
  // hold this category, up to nine times.
  await next({ path: 'myMessageList', data: { rows: [{ id: '1', msgContent: '选择门店', CREATED_AT: '', jumpToUrlForcomp: `${shopList}?cityCode=5101&type=2` }], total: 1 }, holding: '"msgCategory":0', times: 9 })
  const page = await follow(`${messages}?type=0`, { user: 0 })
  await (await tree(page, messages)).getByText('选择门店').tap()
  const list = await tree(page, shopList)
  await list.getByText('成都Quro用户中心').tap()
  await tree(page, messages)
  // The chosen store lies under `data` in the stored JSON, and its city is the one from the
  // message's address.
  expect(await list.evaluate(() => JSON.parse(localStorage.getItem('pick_chooseDriveShop')!).data)).toMatchObject({ dealerCode: 'CD002', cityId: '5101', directStore: '12781002' })
})

it('the page of stores nearby shows the way to one, and leads to the user\'s vehicle', async () => {
  // Without encoding, the & would end the series name early. The site has to show it whole.
  const page = await open(`/pagesCar/near-shop/shop-h5?seriesName=${encodeURIComponent('山行 & 川行')}`)
  const site = page.frameLocator('iframe')
  await site.getByText('山行 & 川行').waitFor()
  await site.getByText('导航').first().click()
  await expect.poll(() => phoneCalls(page)).toContainEqual(['openPlace', expect.objectContaining({ name: '上海Quro城市展厅', latitude: expect.any(Number) })])
  await site.getByText('我的爱车').click()
  // Nobody is signed in here, so the way to the user's vehicle ends at the login page.
  await at(page, '/pages/login/login')
})
