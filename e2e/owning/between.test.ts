/*
 * Checks what becomes of a request when its user steps back before the answer, or when the answer
 * is lost, for orders, vehicles and bookings. Each case is a record with the route to open, an act
 * that sends the request and the path of that request; leave(), look() and lose() take such a
 * record and play it through. binding, drive, registration and pile serve several tests, so a
 * change to one reaches all of them. In the last table refuses() adds the second try, which must
 * meet the same question as the first.
 */
import type { Page } from 'playwright-core'
import type { Left, Unheard } from '../between'
import { expect, it } from 'vitest'
import { glyphs } from '@/components/app-icons/glyphs'
import { moment, next } from '../app'
import { leave, look, lose } from '../between'

const order = '/pagesMine/order'
/**
 * JSON in one parameter of an address: without the encoding, an & or # in a value would cut it
 * off.
 */
const record = (fields: object) => encodeURIComponent(JSON.stringify(fields))

const dialog = (page: Page, text: string) => page.locator('.app-dialog:visible', { hasText: text })
/**
 * Several visible buttons may contain the text; the last in the document is taken.
 */
const press = (page: Page, text: string) => page.locator('.app-button:visible', { hasText: text }).last().tap()
const row = (page: Page, label: string) => page.locator('.form-row:visible', { hasText: label }).locator('input')

/** Taps a button, and agrees to its question. */
function confirm(text: string, answer = '确定') {
  return async (page: Page) => {
    await press(page, text)
    await page.locator('.app-dialog:visible').getByText(answer, { exact: true }).tap()
  }
}

/** A second try asks first whether its user has looked. */
function refuses(send: (page: Page) => Promise<unknown>, question: string) {
  // Runs while the question of the first try is on show. That has to be gone before the next
  // sending, or the last wait would find the old dialog and pass.
  return async (page: Page) => {
    await dialog(page, question).getByText('知道了').tap()
    await dialog(page, question).waitFor({ state: 'detached' })
    await moment(page)
    await send(page)
    await dialog(page, question).waitFor()
  }
}

/**
 * The details come ready in dataInfo, so act needs nothing but the button.
 */
const binding = {
  route: `/pagesCar/bind/confirm?from=add&vin=LUR8Y9G04PA000110&dataInfo=${record({ vin: 'LUR8Y9G04PA000110', ownerName: '阿杰', licenseNo: '浙A8Y777', engineNo: 'E2024', dealerRegion: '330000', dealerCity: '3301', store: 'HZ001', dealerShortName: '杭州Quro城市展厅' })}`,
  user: 2,
  act: (page: Page) => press(page, '确定'),
  path: '/vehicleBinding/binding',
}

const drive = {
  route: '/pagesCar/make-drive/index?seriesId=P8&seriesName=原野P8&dealerCode=SH002&dealerShortname=上海Quro用户中心',
  async act(page: Page) {
    await page.getByText('到店试驾').waitFor()
    await press(page, '确认')
  },
  path: '/testDriveAppointmentCEnd/add',
}

const registration = {
  route: `/pagesCar/usedCar/order?orderInfo=${record({ id: 2, jumpAllowed: 10041001, linkUrl: 'https://example.com', insuranceId: 902 })}`,
  async act(page: Page) {
    await row(page, '姓名').fill('林深')
    await row(page, '手机号').fill('13800138000')
    await press(page, '去购买')
  },
  path: '/addPurchaseRegistration',
}

const pile = {
  route: `${order}/chargingPile/retail-apply?param=${record({ orderNo: 'QC0000000001', vin: 'LQR00000000000001' })}`,
  async act(page: Page) {
    await row(page, '安装地址').fill('武侯区人民南路四段 27 号')
    await row(page, '申请人').fill('周小山')
    await row(page, '联系电话').fill('13800138000')
    await page.locator('.agreement-box').tap()
    await press(page, '申请安装')
  },
  path: '/appAdd',
}

// Where hears is set, these words must still reach him after he has stepped back; the final
// payment and the call to a dealer have none.
it.each<[string, Left]>([
  ['a vehicle that he gives back', { route: `${order}/car-small-detail?orderId=870003`, act: confirm('申请退定'), path: '/updateStateCancel', hears: '已成功提交退定申请' }],
  ['a final payment', { route: `${order}/car`, act: page => press(page, '支付尾款'), path: '/final/pay' }],
  ['a call to a dealer', { route: `${order}/recycle/sales-list?id=7702`, act: page => press(page, '咨询'), path: '/addAcquireConsultIntent' }],
  ['a vehicle that he binds', { ...binding, hears: '车辆绑定成功' }],
  ['a test drive', { ...drive, hears: '预约成功' }],
  ['a used car that he registers for', { ...registration, hears: '您的购车信息已提交' }],
  ['a charging pile that he asks for', { ...pile, hears: '充电桩申请安装成功' }],
])('whoever steps back from %s is left alone, but for what he has to hear', (_, road) => leave(road))

it.each([
  ['a test drive', drive, '查看预约'],
  ['a charging pile', pile, '联系客服'],
])('whoever looks for %s comes back to no form', (_, road, button) => look(road, button))

const vehicle = (page: Page) => page.locator('.owned', { hasText: '川行 C7' })

// shows holds what the page must tell although the answer was lost: the state after the request,
// not the one before it.
it.each<[string, Unheard]>([
  ['a test drive that is called off', { route: `${order}/test-drive`, act: confirm('取消预约'), path: '/cancelReservation', shows: page => page.locator('.order-card', { hasText: '岳山 Y9' }).getByText('已取消').waitFor() }],
  ['the same on its own page', {
    route: `${order}/drive-detail?detail=${record({ appointmentId: 'SJ0004', dealerCode: 'CD001', seriesName: '远山 E5', applyStatus: 17251001 })}`,
    act: confirm('取消预约'),
    path: '/cancelReservation',
    shows: page => page.locator('.order-state', { hasText: '已取消' }).waitFor(),
  }],
  ['a service that is called off', { route: `${order}/reservation/list`, act: confirm('取消预约'), path: '/updateMaintenance', shows: page => page.locator('.order-card', { hasText: '已取消' }).first().waitFor() }],
  ['a right that is no longer booked', {
    route: `${order}/otherService/otherService`,
    act: confirm('取消预约', '确认'),
    path: '/cancelRightsBookOrder',
    // count does not wait, so the question has to be closed first. The cancelled right is known
    // here by its button being gone, not by a label.
    async shows(page) {
      await dialog(page, '是否确定取消预约').waitFor({ state: 'detached' })
      expect(await page.locator('.app-button', { hasText: '取消预约' }).count()).toBe(0)
    },
  }],
  ['a vehicle that is given back', { route: `${order}/car-small-detail?orderId=870003`, act: confirm('申请退定'), path: '/updateStateCancel', shows: page => page.locator('.order-state', { hasText: '退定审核中' }).waitFor() }],
  ['a vehicle that is let go', {
    route: '/pages/quro/my-bind-car',
    async act(page) {
      await page.getByText('管理').tap()
      await vehicle(page).getByText('解绑').tap()
    },
    path: '/unbinding',
    shows: page => vehicle(page).waitFor({ state: 'detached' }),
  }],
  ['a vehicle that is collected', { route: '/pagesCar/usedCar/detail?id=5', act: page => page.locator('.vehicle-tool', { hasText: '收藏' }).tap(), path: '/collectSecondHand', shows: page => page.locator('.vehicle-tool', { hasText: glyphs['quroa-Vector1'] }).waitFor() }],
])('without an answer %s shows as it is', (_, road) => lose(road))

// shows is left out of the type because for these cases it is the question itself. The optional
// last entry changes the form between the two tries.
it.each<[string, Omit<Unheard, 'shows'>, string, correct?: (page: Page) => Promise<unknown>]>([
  ['a vehicle is not bound', {
    ...binding,
    // Otherwise they would tell that it is.
    async act(page) {
      // Set only now, so that a query made while the page opens does not use it up.
      await next({ path: 'queryBindingVehicle', status: 502 })
      await binding.act(page)
    },
  }, '没有收到绑定结果'],
  ['a test drive is not booked', drive, '没有收到预约结果'],
  ['nobody registers for a used car', registration, '没有收到提交结果', page => row(page, '备注').fill('请晚上联系')],
  ['a charging pile is not asked for', pile, '没有收到申请结果'],
])('without an answer %s once more before its user has looked', (_, road, question, correct) => lose({
  ...road,
  shows: page => dialog(page, question).waitFor(),
  again: refuses(async (page) => {
    // For the used car a remark is added before the second try: a changed form must be asked about
    // as well, not taken for a new one.
    await correct?.(page)
    // The sending buttons have different names, so the last visible one is taken. That is right
    // only once the question and its own button are gone.
    await page.locator('.app-button:visible').last().tap()
  }, question),
}))
