/*
 * Follows the buyer of a used or special vehicle from its detail page through the order to the
 * partner or the payment, and an owner who offers his own vehicle. The order may open as a frame
 * inside the detail page, so some helpers take a page or a frame, while the outer page is kept for
 * what concerns the whole window. Several cases refuse or hold an answer, tap again and then count
 * the requests, which shows whether a double tap or a second attempt sends too much. One case
 * changes a vehicle in the backend's data while the customer is on his way.
 */
import type { Frame, Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { special as vehicles } from '../../backend/areas/buying/vehicle-market'
import { appUrl, asked, at, dialog, held, moment, next, open, stored, tree, twice, wanted } from '../app'

const used = '/pagesCar/usedCar'
const special = '/pagesCar/specialCar'

/**
 * Locators work alike on both. Mouse, touchscreen and going back belong to a page, so code that
 * needs them takes a Page.
 */
type Place = Page | Frame
const row = (page: Place, hasText: string) => page.locator('.form-row:visible', { hasText })

/**
 * Hands back the order once its first row is there, so callers may fill the form at once. The cast
 * informs the compiler and checks nothing at run time.
 */
async function follow(page: Page, home: string): Promise<Frame> {
  await page.getByText('立即下定').tap()
  const order = await tree(page, `${home}/order`) as Frame
  await order.locator('.form-row').first().waitFor()
  return order
}

it('who wants a used car registers once, and goes on to the partner with the whole link', async () => {
  const page = await open(`${used}/detail?id=2`, { user: 0 })
  const order = await follow(page, used)
  const button = order.getByText('去购买')
  // First the form is empty, then the phone number has ten digits. Neither tap may send a
  // registration.
  await button.tap()
  await row(order, '姓名').locator('input').fill('林深')
  await row(order, '手机号').locator('input').fill('1380013800')
  await button.tap()
  await moment(page)
  expect(await asked('/addPurchaseRegistration')).toEqual([])
  await row(order, '手机号').locator('input').fill('13800138000')
  // Held before the button is tapped, so that both taps fall into the time when the first request
  // is still open.
  const answer = held({ path: 'addPurchaseRegistration' })
  await order.locator('.app-button:not(.disabled)', { has: button }).waitFor()
  await twice(button)
  await answer.release()
  await dialog(order).getByText('是否打开链接').waitFor()
  // The list must equal one complete body: the double tap made one request, and nothing else was
  // sent along with these fields.
  expect((await asked('/addPurchaseRegistration')).map(({ body }) => body)).toEqual([{ name: '林深', mobile: '13800138000', remark: '', secondHandId: 2, insuranceId: 902 }])
  // The first confirmation fails, and the dialog must remain, because the same button is tapped
  // again below.
  await next({ path: 'updatePurchaseRegistration', status: 502 })
  await dialog(order).getByText('确定').tap()
  await order.getByText('网络异常').waitFor()
  await moment(page)
  await dialog(order).getByText('确定').tap()
  await at(page, '/pages/webview/webview')
  // The link ends in the encoded form of 认证 100%, where %25 is the percent sign. Decoding it once
  // too often on the way would change this end.
  await expect.poll(() => page.frames().map(frame => frame.url()).find(url => url.includes('/partner/'))).toMatch(/\/partner\/order\?car=2&from=quro&name=%E8%AE%A4%E8%AF%81%20100%25$/)
})

it('where no partner sells the car, somebody will call', async () => {
  // The JSON is encoded to pass through the query in one piece. It carries no partner link, so the
  // form must end with the promise of a call.
  const page = await open(`${used}/order?orderInfo=${encodeURIComponent(JSON.stringify({ id: 1, jumpAllowed: 10041002, linkUrl: '', insuranceId: '' }))}`, { user: 0 })
  await row(page, '姓名').locator('input').fill('林深')
  await row(page, '手机号').locator('input').fill('13800138000')
  await page.getByText('提交').tap()
  await dialog(page).getByText('24小时内联系您').waitFor()
  await dialog(page).getByText('确定').tap()
  await page.waitForURL(url => !url.pathname.includes('/order'))
})

it('a visitor logs in before he orders, and comes back to the vehicle', async () => {
  const page = await open(`${special}/detail?id=501`)
  await page.getByText('立即下定').tap()
  await at(page, '/pages/login/login')
  // The id has to be kept, or the login could not lead back to this vehicle.
  expect(await stored(page, 'LOGIN_REDIRECT_INFO')).toContain(`${special}/detail?id=501`)
})

/** Turns the wheels by so many rows, down or up, and takes what they stand at. */
async function choose(page: Page, label: string, ...rows: number[]) {
  // One number belongs to one column, from the left: 4 turns the first column four rows down, -2
  // two rows up. Without numbers the wheels are taken as they stand.
  await row(page, label).tap()
  const sheet = page.locator('.app-popup:visible')
  await sheet.locator('.wheel').waitFor()
  for (const [column, count] of rows.entries()) {
    // The wheel acts where the pointer is, so the pointer goes to the column first.
    await sheet.locator('uni-picker-view-column').nth(column).hover()
    for (let turn = 0; turn < Math.abs(count); turn++) {
      await page.mouse.wheel(0, 50 * Math.sign(count))
      await page.waitForTimeout(350)
    }
  }
  await sheet.getByText('确定').tap()
}

/**
 * Names go from the widest region to the narrowest, two or three of them as the form requires.
 */
async function chooseRegion(page: Place, ...names: string[]) {
  for (const name of names)
    await page.locator('.city-list').getByText(name, { exact: true }).tap()
}

it('an owner offers his vehicle once, and his form stays filled when it is refused', async () => {
  const page = await open(`${used}/register-page`, { user: 0 })
  const submit = page.getByText('提交报名')
  await submit.tap()
  await page.getByText('姓名为空！').waitFor()
  const field = (label: string) => row(page, label).locator('input, textarea')
  await field('姓名').fill('林深')
  await field('联系方式').fill('14200138000')
  // The tap empties the field before it asks whether anything is missing.
  await submit.tap()
  await expect.poll(() => field('联系方式').inputValue()).toBe('')
  await moment(page)
  expect(await page.locator('uni-toast').textContent()).toContain('请输入正确的手机号')
  await field('联系方式').fill('13800138000')
  await choose(page, '车系')
  await choose(page, '车款')
  // Four rows down stands the entry that asks for a colour in words, and 军绿 must be sent as the
  // colour name.
  await choose(page, '颜色', 4)
  await field('其它颜色').fill('军绿')
  // Turns the year alone. In March 2026 the expected date would be 2024-03-01.
  await choose(page, '首次上牌日期', -2)

  // The number alone is no plate.
  await field('车牌号').fill('2B618')
  await submit.tap()
  await page.getByText('车牌号为空！').waitFor()
  // Confirming the sheet as it stands puts 京A before the typed number, which gives 京A2B618.
  await page.locator('.plate-head').tap()
  await page.locator('.app-popup:visible').getByText('确定').tap()
  await field('行驶里程').fill('3.5')
  await field('车况描述').fill('一手车，全程保养')
  await row(page, '车辆所在地').tap()
  await chooseRegion(page, '四川省', '成都市')
  await page.getByText('四川省 - 成都市').waitFor()
  // The check reports a duplicate, so the form must stop before the offer itself is sent.
  await next({ path: 'checkAcquireRegistration', data: 1 })
  await submit.tap()
  await page.getByText('不允许提交重复信息').waitFor()
  await next({ path: 'acquireRegistration', code: 5001, message: '' })
  await moment(page)
  await submit.tap()
  await page.getByText('报名失败').waitFor()
  expect(await field('姓名').inputValue()).toBe('林深')
  await moment(page)
  await twice(submit)
  await page.getByText('报名成功').waitFor()
  const offers = await asked('/acquireRegistration')
  // The duplicate sent no offer, the refused attempt sent one and the double tap one more, which
  // makes two. Nothing was filled in between them, so the second body shows that the form kept its
  // values.
  expect(offers).toHaveLength(2)
  expect(offers[1].body).toMatchObject({ series: '岳山 Y9', groupName: '岳山 Y9 探索版', colorName: '军绿', licenseNo: '京A2B618', licenseDate: `${new Date().getFullYear() - 2}-${String(new Date().getMonth() + 1).padStart(2, '0')}-01`, mileage: '3.5', province: '四川省', city: '成都市' })
  await page.waitForURL(url => !url.pathname.includes('register-page'))
  // Loads the list anew, so the plate cannot come from the form that was just left.
  await page.goto(`${appUrl}/pagesMine/order/recycle/recycle-list`)
  await page.getByText('京A2B618').waitFor()
})

/**
 * The box to tick is in the order, but the protocol takes over the outer page, so both are needed.
 * An order that is a page itself is passed twice.
 */
async function agree(page: Page, order: Place) {
  await order.locator('.agreement').tap()
  await at(page, '/pages/webview/protocol-confirm')
  await page.locator('.protocol-foot').getByText('确认').tap()
  await page.waitForURL(url => !url.pathname.includes('protocol'))
}

it('a special vehicle is ordered where its buyer lives, and after a failure once more with the same form', async () => {
  const page = await open(`${special}/detail?id=501`, { user: 0 })
  const order = await follow(page, special)
  const region = async (...names: string[]) => {
    await row(order, '上牌地区').tap()
    await chooseRegion(order, ...names)
  }
  const isApart = async () => {
    await dialog(order).getByText('当前上牌地区与销售门店所在城市不一致！').waitFor()
    await moment(page)
    // The second of two taps comes when the dialog has gone, and a row that opens a sheet lies below its button.
    const { x, y } = (await dialog(order).getByText('知道了').boundingBox())!
    // Coordinates are used because a locator would wait for the button that the first tap has
    // removed. A bounding box is measured from the outer page's viewport, even for an element in a
    // frame, so it fits the touchscreen.
    await page.touchscreen.tap(x + 9, y + 9)
    await page.touchscreen.tap(x + 9, y + 9)
  }
  // A registration in Hangzhou does not go with a store in Chengdu. The page must say so, keep the
  // store and ask for the region again.
  await region('浙江省', '杭州市', '西湖区')
  await row(order, '销售门店').tap()
  await order.locator('.dealers-city').tap()
  await chooseRegion(order, '四川省', '成都市')
  await order.getByText('成都Quro用户中心').tap()
  await isApart()
  await row(order, '成都Quro用户中心交付中心').waitFor()
  // The same city is as wrong as before.
  await region('浙江省', '杭州市', '余杭区')
  await isApart()
  await row(order, '请选择上牌地区').waitFor()
  await region('四川省', '成都市', '锦江区')

  const confirm = order.getByText('确认订单')
  await confirm.tap()
  await order.getByText('请先阅读并同意协议').waitFor()
  await agree(page, order)
  // The order is refused after the agreement, and the second attempt must not require agreeing
  // once more.
  await next({ path: 'specialVehicleOrder', code: 500 })
  await confirm.tap()
  await dialog(order).getByText('前往支付').tap()
  await order.getByText('订单生成失败').waitFor()
  await moment(page)
  await confirm.tap()
  await twice(dialog(order).getByText('前往支付'))
  await at(page, '/pages/webview/pay')
  await wanted(page, 'from=CATC')
  await wanted(page, '/gateway?orderNo=')
  const orders = await asked('/specialVehicleOrder')
  // One refused order and one from the double tap. The second carries the codes of Chengdu, with
  // nothing left of Hangzhou.
  expect(orders).toHaveLength(2)
  expect(orders[1].body).toMatchObject({ salesOrderType: 99451002, bigDepositAmount: 5000, customerName: '周小山', idType: '20301001', province: '510000', provinceId: '510000', city: '5101', cityName: '成都市', region: '510104', dealerCode: 'CD002', warehouseCode: 'W-CD002-1', isLoan: '10041002' })
  await page.goto(`${appUrl}/pagesMine/order/car`)
  await page.locator('.order-card', { hasText: '大定支付' }).getByText('成都Quro用户中心').waitFor()
})

it('a vehicle that is sold meanwhile is not offered again on the way back', async () => {
  const page = await open(`${special}/detail?id=501`, { user: 0 })
  await follow(page, special)
  // Changed in place after the detail page has offered the vehicle, so the page must ask again on
  // the way back to notice it.
  vehicles.now.find(({ id }) => id === 501)!.matchState = 10041001
  await page.goBack()
  const detail = await tree(page, `${special}/detail`)
  await detail.getByText('已售').waitFor()
  // Detached means that the button is gone from the page, not merely hidden.
  await detail.getByText('立即下定').waitFor({ state: 'detached' })
})

it('a buyer stays with his own store, and is asked when the vehicle stands in another', async () => {
  const vehicle = { isWhetherStoreStock: 1, dealerCode: 'BJ001', dealerShortName: '北京Quro用户中心', cityId: '1101' }
  // Opened directly, the order is the page itself. The vehicle stands in BJ001, while this user
  // belongs to a store in Shanghai.
  const order = await open(`${special}/order?orderInfo=${encodeURIComponent(JSON.stringify(vehicle))}`, { user: 1 })
  await row(order, '上海Quro城市展厅').tap()
  await row(order, '上牌地区').tap()
  await chooseRegion(order, '上海市', '上海市', '黄浦区')
  // The tap on the store must lead nowhere, as the buyer cannot change it.
  expect(order.url()).toContain('/order')
  await agree(order, order)
  await order.getByText('确认订单').tap()
  await dialog(order).getByText('车辆所在门店北京Quro用户中心，与您专属门店上海Quro城市展厅不同，是否确认下定？').waitFor()
  await dialog(order).getByText('确定').tap()
  await dialog(order).getByText('不支持非质量原因的退款').waitFor()
  await dialog(order).getByText('我再想想').tap()
  await moment(order)
  // Accepting the other store is not enough: backing out of the second question must leave no
  // order behind.
  expect(await asked('/specialVehicleOrder')).toEqual([])
})
