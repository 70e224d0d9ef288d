/** Used cars and special vehicles change hands: who wants which, who offers his own, and who has ordered one. */
import type { PurchaseRegistration } from '@/services/api/vehicle-deals'
import { landscape } from '../../pictures'
import { named, place, vehicle } from '../../pictures/motifs'
import { app, main, Refusal } from '../../server'
import { webPage } from '../../web-page'
import { keep, stamp } from '../../world'
import { placeOrder } from './car-orders'
import { agreedIn, storeOf } from './configurator'
import { series } from './series'
import { signups } from './trade-in'
import { special, used } from './vehicle-market'

/**
 * The same codes as in the vehicle market, whose records are compared with them below.
 */
const [YES, NO] = [10041001, 10041002]

// ---- A used car ----

const wishes = keep(() => [] as (PurchaseRegistration & { id: number, owner: string, gone?: boolean })[])

main.post('/SecondHandVehicle/v1/addPurchaseRegistration', ({ me, body }) => {
  // Spaces around the number are forgiven in the check, but the body is stored as it came.
  if (!body.name || !/^\d{11}$/.test(String(body.mobile).trim()))
    throw new Refusal(500, '请填写姓名和手机号')
  // Compared strictly, so secondHandId must be a number.
  if (!used.now.some(({ id }) => id === body.secondHandId))
    throw new Refusal(500, '车辆已下架')
  // Counted from the length: 7001, 7002 and so on. This stays unique because withdrawn wishes are
  // marked and not removed.
  const id = 7001 + wishes.now.length
  // id and owner stand after the body, so values of the same name sent by the client are
  // overwritten.
  wishes.now.push({ ...body, id, owner: me.id })
  return { purchaseRegistrationId: id }
})
main.post('/SecondHandVehicle/v1/updatePurchaseRegistration', ({ me, body }) => {
  const wish = wishes.now.find(({ id, owner }) => id === body.purchaseRegistrationId && owner === me.id)
  if (!wish)
    throw new Refusal(500, '登记信息不存在')
  // Kept in the list on purpose of the count above: removing it would hand out an id twice.
  wish.gone = true
})

// The page to which jumpUrl of a used car leads. The id in the address is text, so ids are
// compared as text. The name is filled in through textContent, which shows it as plain characters
// even if it holds markup.
app.get('/partner/order', (c) => {
  const car = used.now.find(({ id }) => String(id) === c.req.query('car'))
  return c.html(webPage('合作二手车', car ? `<img src="${car.downloadAddress}"><h1>${car.modelName}</h1><p id="name"></p><p>¥ ${car.price}</p><button>在线订购</button>` : '<p>车辆已售出</p>', 'document.getElementById("name").textContent = query.name'))
})

// ---- A vehicle that its owner offers ----

const needed = ['name', 'brand', 'series', 'groupName', 'colorName', 'mileage', 'province', 'city', 'vehicleConditionDescription'] as const
/**
 * Counts over all owners, so a plate signed up by one account is taken for every other.
 */
const timesOffered = (plate: string) => signups.now.filter(({ licenseNo }) => licenseNo === plate).length

main.post('/SecondHandVehicle/v1/checkAcquireRegistration', ({ body }) => timesOffered(body.licenseNo))
main.post('/SecondHandVehicle/v1/acquireRegistration', ({ me, body }) => {
  // The plate is one Chinese character, a capital letter and five or six letters or digits:
  // 川A2B618 and 川AF30219 both pass. The u flag is what makes the script class work. The licence
  // date has to be the first of a month. For planToNewVehicle null passes as unanswered, but a
  // missing field or an empty string does not. A mileage of 0 as a number counts as not filled in.
  const isGood = needed.every(field => body[field]) && /^\p{Script=Han}[A-Z][A-Z\d]{5,6}$/u.test(body.licenseNo) && /^1\d{10}$/.test(body.mobile)
    && /^\d{4}-\d\d-01$/.test(body.licenseDate) && [null, YES, NO].includes(body.planToNewVehicle && Number(body.planToNewVehicle))
  // Reaching the refusal with good data can only mean the plate is there already, so isGood picks
  // the message.
  if (!isGood || timesOffered(body.licenseNo))
    throw new Refusal(500, isGood ? '该车辆已报名' : '请完善车辆信息')
  const { licenseDate, planToNewVehicle: planned } = body
  // Two seeds make the next id 7704. The time is added to the date to match the seeded form, and a
  // null answer stays null instead of turning into a no. createdAt is now, which holds offers back
  // until the day is over.
  signups.now.unshift({ ...body, id: String(7702 + signups.now.length), owner: me.id, licenseDate: `${licenseDate} 00:00:00`, planToNewVehicle: planned && (Number(planned) === YES ? '是' : '否'), createdAt: stamp() })
})

// ---- A special vehicle ----

main.post('/orderBook/v1/specialVehicleOrder', async ({ me, body }) => {
  const one = special.now.find(({ vin }) => vin === body.vin)
  // Three cases share one refusal: an unknown vin, a vehicle not open for orders and one already
  // taken.
  if (!one || one.isOpenCappOrder !== YES || one.matchState === YES)
    throw new Refusal(500, '车辆已被预订，请选择其他车辆')
  // The amounts are compared with the stored vehicle, so a client showing an old price is turned
  // away rather than charged differently.
  if (body.orderAmount !== one.specialPrice || body.bigDepositAmount !== one.deposit || body.salesOrderType !== 99451002)
    throw new Refusal(500, '订单金额有误，请重新选择')
  if (!['customerName', 'mobile', 'idType', 'idNo', 'province', 'city', 'dealerCode'].every(field => body[field]) || body.provinceId !== body.province)
    throw new Refusal(500, '请完善购车人信息')
  // The buyer's own store comes first; without one, a vehicle in store stock ties him to its
  // dealer. If neither applies, bound is undefined and any dealer will do.
  const bound = storeOf(me) ?? (one.isWhetherStoreStock ? one.dealerCode : undefined)
  if (bound && bound !== body.dealerCode)
    throw new Refusal(500, '请在您的专属门店下定')
  // Has to come before the await below: while that waits, a second order for the same vin may run,
  // and it must already find the vehicle taken.
  one.matchState = YES
  // What agreedIn returns is spread first, so the fields taken from the vehicle win over it.
  const { id, payUrl } = placeOrder(me, {
    ...await agreedIn(body),
    salesOrderType: 99451002,
    series: series.find(({ id }) => id === one.seriesId)?.name,
    configSer: one.seriesId,
    model: one.modelName,
    colorName: one.colorName,
    trimName: one.trimName,
    thumbnailFileName: one.thumbnailFileName,
  })
  return { id, pageUrl: payUrl }
})

// ---- What stands above the forms ----

const heads: Record<string, [scene: string, paint: keyof typeof named, title: string, line: string]> = {
  'order-top.png': ['forest', 'green', '官方二手车', '登记信息，专员全程协助'],
  'register-top.png': ['meadow', 'copper', '爱车换新程', '在线报名，专业评估'],
}
// The pattern lets through exactly the two names that are keys of heads, so the lookup finds an
// entry. A new picture has to be added in both places.
app.get('/prod-static/:file{order-top.png|register-top.png}', (c) => {
  const [scene, paint, title, line] = heads[c.req.param('file')]
  // A faint dark layer covers the whole picture so that the white words stand out from a light
  // scene.
  const words = `<rect width="750" height="320" fill="#12312c" opacity=".22"/><g fill="#fff" font-family="'PingFang SC','Noto Sans CJK SC',sans-serif"><text x="40" y="92" font-size="44" font-weight="600">${title}</text><text x="40" y="140" font-size="24">${line}</text></g>`
  // The words follow the vehicle in the string, and SVG paints later elements on top. The scale
  // stands twice: the height works out as 300 - 152 = 148, so a new scale must go into both spots.
  // Browsers may keep the picture for a day.
  return c.body(landscape(scene, 750, 320, place(vehicle(named[paint]), 390, 300 - 190 * 0.8, 0.8) + words), 200, { 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400' })
})
