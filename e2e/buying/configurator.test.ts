/*
 * Takes a buyer from the choice of a model through the preview to an order and its payment. The
 * configurator looks in the stock with the choices made; a match leads to the preview and no match
 * to similar vehicles. The tests hold back, fail or lose single answers at these points, to see
 * that an old answer changes nothing, that a fault is not taken for an empty stock, and that no
 * order goes out twice. Because the requests are recorded in order, their number and bodies matter
 * as much as what the page shows.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { asked, at, dialog, held, moment, next, open, press, stored, twice, wanted } from '../app'

const config = '/pagesCar/config/config'
const preview = '/pagesCar/preview/preview'
/** The question for the place comes with the first model that is looked for in the stock. */
const located = { currentLocation: { cityCode: '310100', provinceCode: '310000' } }

/**
 * `query` may name a model, colour and trim, as a link into the configurator does; left empty,
 * nothing is chosen yet.
 */
const configure = (query: string, user = 1) => open(`${config}?serCode=Y9&seriesId=101&${query}`, { user, storage: located })
const tab = (page: Page, label: string) => page.locator('.config-steps').getByText(label, { exact: true }).tap()
/**
 * Counts from 0 among the visible rings, so it means a colour or a trim depending on the step that
 * is open.
 */
const color = (page: Page, place: number) => page.locator('.colors-ring:visible').nth(place).tap()

async function goOn(page: Page, label: string) {
  await moment(page)
  await page.locator('.bottom-next', { hasText: label }).tap()
}

it('a vehicle is looked for with every choice, and only the newest answer counts', async () => {
  const page = await configure('')
  await tab(page, '外观')
  // Without a model the step does not open, and the message says why.
  await page.getByText('请先选择车款').waitFor()
  await page.getByText('岳山 Y9 远行版').tap()
  await page.locator('.config-steps').getByText('选装').waitFor()
  const delivery = page.locator('.bottom-delivery')
  await delivery.getByText('天到店').waitFor()
  // The footer has grown, and the list ends above it.
  const { height } = (await page.locator('.footer-box').boundingBox())!
  // The space below the list follows the footer's height a little later, hence the poll. With 0
  // digits the two may differ by less than half a pixel.
  await expect.poll(() => page.locator('.container-content').evaluate(content => Number.parseFloat(getComputedStyle(content).paddingBottom))).toBeCloseTo(height, 0)
  await tab(page, '外观')
  // Holds only the search for the second colour. The search for the fifth goes out and is answered
  // meanwhile, so the held answer is outdated when it comes.
  const late = held({ path: 'searchSaleModel', holding: 'SND' })
  await color(page, 1)
  await expect.poll(() => delivery.textContent()).not.toContain('到店')
  await color(page, 4)
  await late.release(page)
  // The late answer would bring a delivery time back for a colour that is no longer chosen.
  expect(await delivery.textContent()).not.toContain('到店')
  const searches = (await asked('/searchSaleModel')).map(({ body }) => body)
  // The two newest searches, in the order of the taps: the held one and the one that counts.
  expect(searches.slice(-2)).toMatchObject([{ groupId: 'Y9-2', cloCode: 'SND', tmoCode: 'BRN', newConfigId: 1012 }, { cloCode: 'NGT' }])
  await tab(page, '车款')
  await page.getByText('岳山 Y9 限量版').tap()
  // This model has no such step, so the one left from the former model must go.
  await page.locator('.config-steps').getByText('选装').waitFor({ state: 'detached' })
})

it('colours of a former model change nothing, and a list that failed comes when its step opens', async () => {
  // Three faults at once: the colours of the first model come late, the trims of the second fail,
  // and its colours come back as null. The second model can show either list only by asking again
  // when the step opens.
  const late = held({ path: 'getConfigColor/Y9-1' })
  await next({ path: 'getConfigTrim/Y9-2', code: 500 })
  await next({ path: 'getConfigColor/Y9-2', data: null })
  const page = await configure('')
  await page.getByText('岳山 Y9 探索版').tap()
  await page.getByText('岳山 Y9 远行版').tap()
  await tab(page, '外观')
  await color(page, 2)
  await late.release(page)
  // The name of the third colour stands after the late answer too; the former model's list has not
  // replaced it.
  await page.getByText('赤铜').waitFor()
  await tab(page, '内饰')
  await page.getByText('马鞍棕').waitFor()
})

/**
 * The names go from province to district, one after the other, as each tap opens the next list.
 */
async function chooseRegion(page: Page, ...names: string[]) {
  for (const name of names)
    await page.locator('.city-list').getByText(name, { exact: true }).tap()
}

it('the vehicle in stock is ordered once, with the store and the region that its buyer has chosen', async () => {
  const page = await configure('modelCode=Y9-1&colorCode=SND&trimCode=BLK', 0)
  await page.getByText('玄武黑').waitFor()
  // Held across the tap on the button, so the preview is asked for while the stock is still being
  // searched. It has to wait for this answer and not go by the one before.
  const search = held({ path: 'searchSaleModel' })
  await color(page, 0)
  await goOn(page, '配置预览')
  await search.release()
  await dialog(page).getByText('恭喜您已完成').waitFor()
  await dialog(page).getByText('我知道了').tap()
  await at(page, preview)
  // All three codes came with the address, which opens the step for the trim. The first ring there
  // has turned `BLK` into `BRN`.
  expect((await asked('/addWishList'))[0].body).toMatchObject({ configSerCode: 'Y9', configModelCode: 'Y9-1', configColorCode: 'SND', configTrimCode: 'BRN' })

  const confirm = page.getByText('确认订单')
  await moment(page)
  // Tried with an empty form first, to see that the missing name is asked for.
  await confirm.tap()
  await page.getByText('请输入购车人姓名').waitFor()
  const row = (hasText: string) => page.locator('.form-row:visible', { hasText })
  await row('购车类型').getByText('企业购买').tap()
  await row('企业名称').locator('input').fill('山野贸易')
  await row('企业代码').locator('input').fill('91510100MA6')
  await row('购车人姓名').locator('input').fill('林深')
  await row('手机号').locator('input').fill('13800138000')
  await row('证件号码').locator('input').fill('310101199005201234')
  await row('证件类型').tap()
  await moment(page)
  await page.locator('.wheel-row:visible', { hasText: '军官证' }).tap()
  await page.locator('.app-popup:visible').getByText('确定').tap()
  await row('销售门店').tap()
  await page.getByText('上海Quro用户中心').tap()
  await row('上海Quro用户中心').waitFor()
  await row('上牌地区').tap()
  // The store is in Shanghai and the plates are for Hangzhou. The form points that out but accepts
  // it, as the order below shows.
  await chooseRegion(page, '浙江省', '杭州市', '西湖区')
  await dialog(page).getByText('当前上牌地区与销售门店所在城市不一致').waitFor()
  await dialog(page).getByText('知道了').tap()

  await page.locator('.agreement-box').tap()
  await row('邀请码').locator('input').fill('NOBODY')
  await moment(page)
  await confirm.tap()
  await page.getByText('邀请码错误').waitFor()
  await row('邀请码').locator('input').fill('QR61557')
  // The code is right this time and only the check fails. The buyer must read of the network and
  // not that his code is wrong; the next try then goes through.
  await next({ path: 'isInviteCode', status: 502 })
  await moment(page)
  await confirm.tap()
  await page.getByText('网络异常').waitFor()
  await moment(page)
  await confirm.tap()
  // Held before the two double taps, on the dialog and on the form behind it, so all of them fall
  // into one open request.
  const answer = held({ path: 'orderBook/v1/orderBook' })
  await twice(dialog(page).getByText('确定'))
  await twice(confirm)
  await answer.release()
  await at(page, '/pages/webview/pay')
  await wanted(page, 'from=CATC')
  await wanted(page, '/gateway?orderNo=')
  const orders = await asked('/orderBook')
  expect(orders).toHaveLength(1)
  // The region is sent as its last two levels, `3301` for the city and `330106` for the district.
  // A `vin` shows that a vehicle from the stock was ordered; one built to order has none.
  expect(orders[0].body).toMatchObject({
    vin: expect.stringMatching(/^LQR/),
    configColor: 'SND',
    configTrim: 'BRN',
    orderAmount: 299_900,
    paidAmount: 5000,
    city: '3301',
    region: '330106',
    dealerCode: 'SH002',
    warehouseCode: 'W-SH002-1',
    isLoan: '10041002',
    inviteCode: 'QR61557',
    source: '小程序',
    purchaseType: '99241002',
    firmName: '山野贸易',
    firmCode: '91510100MA6',
    idType: '20301002',
  })
  expect(await stored(page, 'orderData')).toContain('"seriesId":"101"')
})

it('without a match there are similar vehicles; the own one is built to order, and another is configured anew', async () => {
  const page = await configure('modelCode=Y9-1&colorCode=STN&trimCode=BRN')
  await page.getByText('马鞍棕').waitFor()
  // There is no match for this colour, so the button leads to similar vehicles and not to the
  // preview.
  await goOn(page, '配置预览')
  await at(page, '/pagesCar/recommand/recommand')
  // Nothing is picked yet, so this button may only ask for a choice.
  await page.getByText('保存推荐配置').tap()
  await page.getByText('请选择配置').waitFor()
  await page.getByText('保存已选配置').tap()
  await dialog(page).getByText('我知道了').tap()
  await at(page, preview)
  // The buyer's own configuration keeps its colour and gets a material but no `vin`, which marks
  // it as built to order. The value in storage is wrapped, hence `.data`.
  expect(JSON.parse((await stored(page, 'CURRENT_ORDER_INFO'))!).data).toMatchObject({ configColor: 'STN', vin: '', materialId: 'M-Y9-1-BRN' })
  await moment(page)
  await page.locator('.bar-left:visible').tap()
  await page.locator('.similar', { hasText: '戈壁白' }).first().tap()
  await moment(page)
  await page.getByText('保存推荐配置').tap()
  await at(page, config)
  // The similar vehicle replaces the colour in the address: `STN` has become `SND`.
  await wanted(page, 'seriesId=101&serCode=Y9&modelCode=Y9-1&colorCode=SND&trimCode=BRN')
  await page.locator('.bottom-delivery:visible').getByText('3-5 天到店').waitFor()
})

it('a lost answer does not mean that a vehicle is sold out', async () => {
  const page = await configure('modelCode=Y9-2&colorCode=PNE&trimCode=BRN')
  const delivery = page.locator('.bottom-delivery')
  await delivery.getByText('3-5 天到店').waitFor()
  // Breaks the connection itself, so no status comes back at all. A page that treats this like an
  // empty result would send the buyer to similar vehicles; the empty list for `/getRecommend`
  // below rules that out.
  await page.route('**/searchSaleModel*', request => request.abort())
  await tab(page, '外观')
  await color(page, 1)
  await tab(page, '选装')
  await goOn(page, '配置预览')
  await page.getByText('网络异常').waitFor()
  await page.unroute('**/searchSaleModel*')
  await goOn(page, '配置预览')
  await dialog(page).getByText('恭喜您已完成').waitFor()
  expect(await asked('/getRecommend')).toEqual([])
  // Starts again from the codes in the address, which forgets the colour chosen since.
  await page.reload()
  await delivery.getByText('3-5 天到店').waitFor()
  await tab(page, '外观')
  await color(page, 4)
  await tab(page, '选装')
  // Now the stock answers and the recommendation fails. Nothing may be saved as a wish on such an
  // answer; the next try gets a proper one and says that the stock is empty.
  await next({ path: 'getRecommend', status: 502 })
  await goOn(page, '配置预览')
  await page.getByText('网络异常').waitFor()
  expect(await asked('/addWishList')).toEqual([])
  await goOn(page, '配置预览')
  await dialog(page).getByText('已无现货库存').waitFor()
})

it('who reserves a vehicle has to accept the agreement on its own page, and pays the intention money', async () => {
  const page = await open(`${config}?seriesId=104&serCode=M3&modelCode=M3-1&trimCode=BRN`, { user: 1 })
  await page.getByText('马鞍棕').waitFor()
  expect(await page.locator('.config-steps').textContent()).not.toContain('选装')
  const fill = async () => {
    await goOn(page, '立即预订')
    await at(page, preview)
    await page.locator('.form-row', { hasText: '所在地区' }).tap()
    await chooseRegion(page, '上海市', '上海市', '黄浦区')
  }
  // The button lies in the hosted agreement, inside a frame, and can be reached only through that.
  const accept = () => press(page, page.frameLocator('iframe:visible').getByText('我已阅读并同意'))
  await fill()
  // The parameter hides the outer `accept`: each round decides for itself how the agreement is
  // left. A tap on the box opens the agreement, and whatever `accept` does has to lead back to the
  // preview.
  const agree = async (accept: () => Promise<void>) => {
    await moment(page)
    await page.locator('.agreement-box').tap()
    await at(page, '/pages/webview/webview')
    await moment(page)
    await accept()
    await at(page, preview)
    await moment(page)
    await page.getByText('确认订单').tap()
  }
  // Leaves by the arrow without accepting, so the box must stay empty and the order is refused.
  await agree(() => page.locator('.bar-left:visible').tap())
  await page.getByText('请阅读并同意协议').waitFor()
  // The order's fate is unknown after this answer. The form therefore speaks of an order that may
  // exist, instead of a plain failure.
  await next({ path: 'certainBook', status: 502 })
  await agree(accept)
  await dialog(page).getByText('订单可能已经生成').waitFor()
  await dialog(page).getByText('知道了').tap()
  await moment(page)
  await page.getByText('确认订单').tap()
  // The same does not go out again before the buyer has looked for it.
  await dialog(page).getByText('查看订单').tap()
  await wanted(page, '/pagesMine/order/car')
  // The second tap on the form has led to the dialog and to the list of orders, but to no second
  // request.
  expect(await asked('/certainBook')).toHaveLength(1)
  await moment(page)
  await page.goBack()
  // The form has given way.
  await at(page, config)
  await moment(page)
  // A form opened anew may send again, since the buyer has had the chance to look for the first
  // order.
  await fill()
  await agree(accept)
  await at(page, '/pages/common/pay')
  await wanted(page, 'amount=2000&orderId=880001')
  await wanted(page, 'from=SMALL')
  // Skips the request that failed; the second belongs to the new form.
  const [, { body }] = await asked('/certainBook')
  expect(body).toMatchObject({ smallDepositAmount: 2000, paidAmount: 2000, customerName: '林深见鹿', dealerCode: 'SH001', inviteCode: 'QR61520' })
  expect(await asked('/orderBook')).toEqual([])

  // The way back from an order that is not paid leads over the page that has made it.
  const orders = (await asked('/certainBook')).length
  await moment(page)
  await page.locator('.bar-left:visible').tap()
  await dialog(page).getByText('残忍取消').tap()
  await at(page, '/pages/webview/index')
  await moment(page)
  await page.goBack()
  await at(page, preview)
  await moment(page)
  await page.getByText('确认订单').tap()
  await dialog(page).getByText('订单已经生成').waitFor()
  // The same form remembers its order after the cancelled payment, so the count is the one taken
  // before the way back.
  expect(await asked('/certainBook')).toHaveLength(orders)
})

/** The model that is built to order: the short form, with what is known of the buyer. */
async function orderBuilt(user: number, region: string[], phone = {}, answered?: (page: Page) => Promise<unknown>) {
  const page = await open(`${config}?seriesId=105&serCode=E5&modelCode=E5-1&trimCode=BRN`, { user, phone })
  await page.getByText('马鞍棕').waitFor()
  await goOn(page, '配置预览')
  await dialog(page).getByText('我知道了').tap()
  await at(page, preview)
  await page.locator('.form-row', { hasText: '所在地区' }).tap()
  // No region given means the place where the phone is, offered above the list; otherwise the
  // names are tapped through.
  if (!region.length)
    await page.locator('.city-open').tap()
  await (region.length ? chooseRegion(page, ...region) : page.locator('.city-here .city-chip').tap())
  // Runs after the region is chosen and before the order is confirmed, so that a caller can close
  // a dialog which would cover the form.
  await answered?.(page)
  await page.locator('.agreement-box').tap()
  await page.getByText('确认订单').tap()
  return page
}

it('a buyer can change the code of his inviter once it is refused, also where it does not show', async () => {
  // Queued before the form exists, because `orderBuilt` ends with the tap that has the code
  // checked.
  await next({ path: 'isInviteCode', code: 500 })
  const page = await orderBuilt(1, ['上海市', '上海市', '黄浦区'])
  await page.getByText('邀请码错误').waitFor()
  const code = page.locator('.form-row', { hasText: '邀请码' })
  // No longer behind the foot, which covers the end of the form
  await expect.poll(() => code.evaluate((row) => {
    const { x, bottom } = row.getBoundingClientRect()
    return row.contains(document.elementFromPoint(x + 1, bottom - 2))
  })).toBe(true)
  // An emptied code is allowed and is sent as an empty text; the refused one must not go along.
  await code.locator('input').fill('')
  await moment(page)
  await page.getByText('确认订单').tap()
  await expect.poll(() => asked('/certainBook')).toHaveLength(1)
  expect((await asked('/certainBook'))[0].body.inviteCode).toBe('')
})

it('an order needs a name that has been proved', async () => {
  // Everything the form needs is known of this buyer, yet the dialog sends him to prove his name
  // and no order goes out.
  await next({ path: 'queryCustomerInfo', data: { customerName: '阿杰', phone: '13800138002', certificatesType: 20301001, certificatesCode: '330106199005201234', dealerCode: 'HZ001', dealerShortName: '杭州Quro城市展厅', dealerCityId: '3301' } })
  const page = await orderBuilt(2, ['浙江省', '杭州市', '西湖区'])
  await dialog(page).getByText('去认证').tap()
  await wanted(page, '/pagesMine/card/index')
  expect(await asked('/certainBook')).toEqual([])
})

// In each row the city code is the first four digits of the region's, as with `1422` and `142201`.
// Outside Shanghai the notice about the differing cities comes up and has to be closed before the
// order can be confirmed.
it.each([
  ['上海市 上海市 黄浦区', '310000', '3101', '310100', { longitude: 121.46, latitude: 31.22 }],
  ['北京市 北京市 东城区', '110000', '1101', '110100', { longitude: 116.24, latitude: 39.55 }],
  ['重庆市 重庆市 万州区', '500000', '5001', '500100', { longitude: 106.55, latitude: 29.56 }],
  ['山西省 忻州市 忻府区', '140000', '1422', '142201', { longitude: 112.73, latitude: 38.41 }],
])('a vehicle for %s, where the phone is, is ordered for that place', async (names, province, city, region, position) => {
  // The buyer's own store is in Shanghai.
  const page = await orderBuilt(1, [], { position }, async page => city === '3101' || dialog(page).getByText('知道了').tap())
  await page.getByText(names).waitFor()
  await expect.poll(() => asked('/certainBook')).toHaveLength(1)
  expect((await asked('/certainBook'))[0].body).toMatchObject({ province, city, region })
})

it('who goes back while his order is on its way is told of it', async () => {
  const answer = held({ path: 'certainBook' })
  const page = await orderBuilt(1, ['上海市', '上海市', '黄浦区'])
  // Makes sure that the order is out before the buyer goes back; otherwise there might be nothing
  // to tell him.
  await answer.asked()
  await page.goBack()
  await at(page, config)
  await answer.release()
  // The dialog has to appear over the configurator, as the form that sent the order is gone from
  // the screen.
  await dialog(page).getByText('您的订单已提交').waitFor()
})
