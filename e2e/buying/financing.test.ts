/*
 * Taps through the pages where a customer books a test drive, plans a loan, compares vehicles and
 * waits for a payment, and checks both what the screen says and which requests went out. A case
 * opens its page as a given user or as a visitor, sets special answers with next before the step
 * that needs them, and reads the requests back with asked. The order of steps matters: an answer
 * prepared too late would miss its request.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, moment, next, open, stored } from '../app'

const dialog = (page: Page) => page.locator('.app-dialog:visible')
/**
 * Finds a row by a part of its text, so a label works before a choice and the chosen value after
 * it.
 */
const row = (page: Page, hasText: string) => page.locator('.form-row:visible', { hasText })
const sheet = (page: Page) => page.locator('.app-popup:visible')

async function chooseSeries(page: Page, name: string) {
  await row(page, '试驾车系').tap()
  await sheet(page).getByText(name).tap()
  await sheet(page).getByText('确定').tap()
}

it('a test drive is booked once, for a series and a store that has it', async () => {
  const page = await open('/pagesCar/make-drive/index', { user: 1 })
  // The store is tapped before a series is chosen, and the page has to ask for the series first.
  await row(page, '预约门店').tap()
  await page.getByText('请选择车系').last().waitFor()
  await chooseSeries(page, '原野P8')
  await row(page, '预约门店').tap()
  await page.getByText('上海Quro用户中心').tap()
  await row(page, '上海Quro用户中心').waitFor()
  await page.getByText('上门试驾').tap()
  await row(page, '试驾地址').locator('textarea').fill('淮海中路 999 号')
  await moment(page)
  // The first attempt is refused, and the form must stay filled: nothing is typed again before the
  // second confirmation.
  await next({ path: 'testDriveAppointmentCEnd/add', code: 500 })
  await page.getByText('确认', { exact: true }).tap()
  await dialog(page).getByText('预约失败').waitFor()
  await dialog(page).getByText('我知道了').tap()
  await moment(page)
  await page.getByText('确认', { exact: true }).tap()
  await dialog(page).getByText('预约成功').waitFor()
  // The refused attempt was a request too. Without that first entry exactly one must remain, so
  // two attempts make one booking.
  const [, ...bookings] = await asked('/add')
  expect(bookings).toHaveLength(1)
  expect(bookings[0].body).toMatchObject({ driveSeries: 'P8', dealerCode: 'SH002', testType: '18241002', remark: '淮海中路 999 号', inviteCode: 'QR61520' })
  await dialog(page).getByText('我知道了').tap()
  await page.waitForURL(url => !url.pathname.includes('make-drive'))
})

it('a store without the series goes, and a code that nobody has books nothing', async () => {
  // Even without the dictionary the page has to offer 到店试驾.
  await next({ path: 'queryDictByType', code: 500 })
  // The link names store XX001, but this list holds SH001 alone, so the page must drop the linked
  // store. That is why its row is found below by the empty wording.
  await next({ path: 'getTestDriveLocation', data: { rows: [{ dealerCode: 'SH001' }], total: 1 } })
  const page = await open('/pagesCar/make-drive/index?seriesId=Y9&seriesName=岳山Y9&dealerCode=XX001&dealerShortname=老门店', { user: 0 })
  await row(page, '请选择试驾类型').tap()
  await page.getByText('到店试驾').waitFor()
  await row(page, '请选择门店').tap()
  await page.getByText('上海Quro城市展厅').tap()
  await row(page, '邀请码').locator('input').fill('NOBODY')
  await moment(page)
  await page.getByText('确认', { exact: true }).tap()
  await page.getByText('邀请码错误').waitFor()
  expect(await asked('/add')).toEqual([])
})

it('a visitor logs in first, and keeps what a link has chosen for him', async () => {
  // The scene is encoded twice: decoded once it reads posterId%3D77, decoded again posterId=77.
  const page = await open('/pagesCar/make-drive/index?scene=posterId%253D77')
  await at(page, '/pages/login/login')
  // An ended session would lead to the first tab.
  await page.waitForTimeout(2500)
  await at(page, '/pages/login/login')
  // With a series and a store in the link the visitor sees the form, and login comes at the
  // confirmation.
  const other = await open('/pagesCar/make-drive/index?seriesId=Y9&seriesName=岳山Y9&dealerCode=SH001&dealerShortname=上海展厅')
  await moment(other)
  await other.getByText('确认', { exact: true }).tap()
  await at(other, '/pages/login/login')
  expect(await stored(other, 'LOGIN_REDIRECT_INFO')).toContain('seriesId=Y9')
})

/**
 * Goes from a configured vehicle to its preview. The delivery time has to be shown first, and a
 * dialog must be closed before the page changes.
 */
async function preview(page: Page) {
  await page.locator('.bottom-delivery').getByText('天到店').waitFor()
  await moment(page)
  await page.locator('.bottom-next', { hasText: '配置预览' }).tap()
  await dialog(page).getByText('我知道了').tap()
  await at(page, '/pagesCar/preview/preview')
}

it('a plan goes from the calculator into the order, unless it asks for a higher deposit', async () => {
  const page = await open('/pagesCar/config/config?serCode=Y9&seriesId=101&modelCode=Y9-1&colorCode=PNE&trimCode=BRN', { user: 1, storage: { currentLocation: { cityCode: '310100', provinceCode: '310000' } } })
  // A round trip that starts and ends on the preview page. Choices are matched as whole texts,
  // since one as short as 24 could be found inside another.
  const calculate = async (...choices: string[]) => {
    await moment(page)
    await page.locator('.loan-link').tap()
    await at(page, '/pagesCar/calculator/index')
    for (const choice of choices)
      await page.locator('.choices:visible').getByText(choice, { exact: true }).tap()
    await moment(page)
    await page.getByText('前往定制').tap()
    await at(page, '/pagesCar/preview/preview')
  }
  await preview(page)
  await row(page, '是否贷款').locator('.radio').first().tap()
  await calculate('30%', '24')
  await row(page, '金融机构').getByText('山野汽车金融').waitFor()
  // 30% of 299,900 is 89,970, and the rest is 209,930, the loan amount expected in the order
  // below.
  await row(page, '首付').getByText('¥89,970').waitFor()

  await row(page, '上牌地区').tap()
  // Province and city bear the same name, so it is tapped once on each level.
  for (const name of ['上海市', '上海市', '黄浦区'])
    await page.locator('.city-list').getByText(name, { exact: true }).tap()
  await row(page, '交付中心').tap()
  await sheet(page).getByText('机场交付点').tap()
  await sheet(page).getByText('确定').tap()
  await page.locator('.agreement-box').tap()
  await moment(page)
  // The order is refused on purpose: its request can be checked, and the preview stays open for
  // the second plan.
  await next({ path: 'orderBook/v1/orderBook', code: 500 })
  await page.getByText('确认订单').tap()
  await dialog(page).getByText('确定').tap()
  await expect.poll(() => asked('/orderBook')).toHaveLength(1)
  expect((await asked('/orderBook'))[0].body).toMatchObject({ isLoan: '10041001', financingInstitution: '山野汽车金融', financeCompany: 'SYF', loanAmount: '209,930', deadline: '17451002' })

  await moment(page)
  // A delay of 1.5 seconds leaves time to see the mask that blocks the page.
  await next({ path: 'getCustomizedDepositAmount', delay: 1500 })
  await calculate('远途融资租赁')
  await row(page, '月租金').waitFor()
  // Nobody orders before the deposit is known.
  await page.locator('uni-toast .uni-mask').waitFor()
  await dialog(page).getByText('该车款配置暂无现货库存').waitFor()
  await dialog(page).getByText('我知道了').tap()
  await at(page, '/pagesCar/config/config')
})

it('who calculates while he configures finds his vehicle as he has left it', async () => {
  // The link names no colour, so the choice has to survive the trip and cannot be read back from
  // the address.
  const page = await open('/pagesCar/config/config?serCode=Y9&seriesId=101&modelCode=Y9-1', { user: 1, storage: { currentLocation: { cityCode: '310100', provinceCode: '310000' } } })
  await page.locator('.bottom-next').getByText('外观').tap()
  await page.locator('.colors-ring:visible').nth(2).tap()
  await page.getByText('赤铜').waitFor()
  await page.locator('.config-calculator').tap()
  await at(page, '/pagesCar/calculator/index')
  await moment(page)
  await page.getByText('前往定制').tap()
  await at(page, '/pagesCar/config/config')
  await page.locator('.colors:visible').getByText('赤铜').waitFor()
})

it('a plan belongs to its model', async () => {
  // The saved plan is for Y9-2, while the page opens on another model. It must show the ordinary
  // label first and take up the plan when Y9-2 is chosen.
  const record = { configModelCode: 'Y9-2', companyCode: 'FLC', companyName: '远途融资租赁', companyIndex: 1, deadlineIndex: 1, isLoan: 10041001 }
  const page = await open('/pagesCar/calculator/index?id=101', { user: 1, storage: { calculatorData: record } })
  await page.getByText('金融机构', { exact: true }).waitFor()
  await next({ path: 'getFinancialSchemeDictNew', delay: 1000 })
  await page.getByText('岳山 Y9 限量版').tap()
  await page.getByText('岳山 Y9 远行版').tap()
  await page.getByText('融资租赁机构', { exact: true }).waitFor()
  await page.getByText('24期').waitFor()
  // The pause is as long as the delay, so the price is looked for after the late answer has had
  // time to arrive.
  await page.waitForTimeout(1000)
  await page.getByText('¥341,900').waitFor()
})

it('two vehicles stand beside the model, each in its place', async () => {
  const page = await open('/pagesCar/config/compare?id=101&modelCode=Y9-2', { user: 1 })
  await page.getByText('更改车型').tap()
  // The third tap exceeds the limit of two. Tapping T7 again takes it away, which leaves T9 and
  // makes room for 旷野先锋.
  for (const name of ['北岭 T7', '北岭 T9', '旷野先锋'])
    await sheet(page).getByText(name).tap()
  await page.getByText('最多支持两个对比车型').waitFor()
  await sheet(page).getByText('北岭 T7').tap()
  await sheet(page).getByText('旷野先锋').tap()
  // One answer comes a second late, yet the engines must stand in the order of the vehicles, not
  // of arrival.
  await next({ path: 'querySeriesList', delay: 1000 })
  await sheet(page).getByText('确认').tap()
  const engines = page.locator('.params-line', { hasText: '发动机' }).locator('.params-cell')
  await expect.poll(() => engines.allTextContents()).toEqual(['3.0T 360 马力', '2.4T 281 马力', '2.0T 238 马力'])
  await page.getByText('更改车型').tap()
  await expect.poll(() => sheet(page).locator('.models-on').allTextContents()).toEqual(['岳山 Y9 远行版', '北岭 T9', '旷野先锋'])
})

it('a payment is asked for until it has ended', async () => {
  const page = await open('/pagesCar/result/result?type=pending&orderNum=1', { user: 1 })
  await expect.poll(async () => (await asked('/getPayResult')).length, { timeout: 5000 }).toBe(2)
  await next({ path: 'getPayResult', data: 97531004 })
  await page.getByText('支付成功').waitFor()
  // Counted after the success. The same number 1.5 seconds later means that the page has stopped
  // asking.
  const { length } = await asked('/getPayResult')
  await page.waitForTimeout(1500)
  expect(await asked('/getPayResult')).toHaveLength(length)
})
