/** New vehicles: what they may be had with, which of them stand in the stock, and their orders. */
import type { User } from '../../world'
import type { ConfigColorRecord, ConfigModelRecord, ConfigOptionRecord, ConfigTrimRecord, CustomerRecord, RecommendVehicleRecord } from '@/services/api/configurator'
import { citiesOf, regionApi, regionList } from '@/services/places/regions'
import { format_money } from '@/services/words/numbers'
import { main, Refusal } from '../../server'
import { day, picture, world } from '../../world'
import { dealers } from '../dealers'
import { inviterOf, userByCode } from '../user/invitations'
import { placeOrder } from './car-orders'
import { series, thumbnail } from './series'

const [YES, NO] = [10041001, 10041002]

/**
 * The position counts: it gives the version its suffix, from -1 to -3, its place in the id and its
 * deposit. Other code asks for "-2" and "-3" by name, so the order must stay. The price is what
 * the version costs on top of its series.
 */
const kinds: { name: string, price: number, remark: string, more: Partial<ConfigModelRecord> }[] = [
  { name: '探索版', price: 0, remark: '2.0T 发动机，8 挡自动变速箱\n分时四驱\n18 英寸全地形轮胎\n-\n 全景影像 ', more: { isAppoint: YES, isCustomized: YES } },
  { name: '远行版', price: 42_000, remark: '3.0T 发动机，9 挡自动变速箱\n全时四驱，三把差速锁\n空气悬架，离地间隙 &gt; 300 毫米\n20 英寸全地形轮胎\n座椅通风、加热与按摩\n前排隐私玻璃', more: { isAppoint: YES, isCustomized: NO } },
  { name: '限量版', price: 88_000, remark: '全球限量 500 台\n专属铭牌与漆面', more: { isCustomized: NO } },
]
/**
 * Needs an entry for each series code, or the prices of that series become NaN.
 */
const base: Record<string, number> = { Y9: 299_900, C7: 239_900, P8: 219_900, M3: 159_900, E5: 269_900 }

/**
 * Makes three versions of each series. C7-2 costs 239,900 + 42,000 = 281,900, and the deposits
 * rise from 5,000 over 10,000 to 15,000. The id is the series id times ten plus 1 to 3, so it
 * stays unique up to nine versions. The order of the spreads matters: the version replaces the
 * cautious defaults, and the two exceptions by series at the end replace the version.
 */
const models: (ConfigModelRecord & { seriesId: number, serCode: string, look: string })[] = series.flatMap(({ id, code, name, look, more }) => kinds.map(({ name: kind, price, remark, more: sold }, i) => ({
  id: id * 10 + i + 1,
  seriesId: id,
  serCode: code,
  configSerCode: code,
  newSerName: id,
  look: look.replace('-plain', ''),
  configModelCode: `${code}-${i + 1}`,
  newConfigName: `${name} ${kind}`,
  configDialogue: `${name} ${kind} 2027款`,
  configBrandCode: 'QURO',
  basePrice: base[code] + price,
  earnestMoney: 2000,
  largeDepositAmount: 5000 + 5000 * i,
  discountRate: 1,
  salesType: more?.salesType ?? 98051001,
  remark,
  appletRemark: '',
  script: '',
  thumbnailFileName: thumbnail(look),
  isPresell: NO,
  isAppoint: NO,
  ...sold,
  // A series that does not exist yet is reserved, not ordered.
  ...(more?.salesType === 98051002 ? { isPresell: YES, isAppoint: NO } : {}),
  // The electric one is built to order alone.
  ...(code === 'E5' ? { isAppoint: NO, isCustomized: YES } : {}),
})))

/**
 * The code is what requests and the stock use, the fourth value is a colour in hex, and the last
 * is the word for it in picture names.
 */
const paints: [code: string, name: string, price: number, paint: string, look: string][] = [
  ['PNE', '松针绿', 0, '3f6b5d', 'green'],
  ['SND', '戈壁白', 0, 'd9d4c5', 'white'],
  ['CPR', '赤铜', 5000, 'b9622f', 'copper'],
  ['STN', '岩石灰', 5000, '7d8a92', 'grey'],
  ['NGT', '夜行黑', 8000, '2c3538', 'black'],
]
/**
 * The hex value names the cabin picture too, so changing it changes the picture asked for.
 */
const leathers: [code: string, name: string, price: number, paint: string][] = [
  ['BRN', '马鞍棕', 0, '8a5634'],
  ['BLK', '玄武黑', 0, '3a4143'],
  ['IVR', '象牙白 Nappa 真皮', 12_000, 'd8cfbd'],
]
/**
 * Offered for the second version alone, see optionsOf. The sign, name, price and line are all
 * written into the picture name.
 */
const packages: [code: string, name: string, price: number, sign: string, line: string][] = [
  ['OP-LGT', '夜行灯光套件', 3800, 'light', '车顶射灯与雾灯'],
  ['OP-TOW', '拖挂套件', 6800, 'tow', '电动拖车钩，拖拽 3 吨'],
  ['OP-CMF', '舒适套件', 9800, 'comfort', '前后排座椅通风与按摩'],
]

/**
 * Refuses an unknown code, so callers can go on without asking whether there is a model.
 */
export function modelOf(code: string) {
  const model = models.find(({ configModelCode }) => configModelCode === code)
  if (!model)
    throw new Refusal(500, '车型不存在')
  return model
}
/**
 * The same by numeric id, which arrives as text. Text that isn't a number becomes NaN, equals no
 * id and is refused.
 */
export function modelById(id: string) {
  const model = models.find(model => model.id === Number(id))
  if (!model)
    throw new Refusal(500, '车型不存在')
  return model
}
/**
 * The fields that say which model a paint or leather belongs to; each record of colorsOf and
 * trimsOf repeats them.
 */
const common = ({ id, serCode, configModelCode, configBrandCode, configDialogue }: typeof models[number]) => ({ newConfigId: id, configSerCode: serCode, configModelCode, configBrandCode, configDialogue })
const pictureOf = (look: string, paint: string) => picture('car', `${look}-${paint}-plain`, 750, 480)

/**
 * Ids are the model's id times 100 plus the position. Leathers start 50 higher, so for a model
 * with id 12 paints have 1200 to 1204 and leathers 1250 to 1252, and the two never meet.
 */
export function colorsOf(model: typeof models[number]): ConfigColorRecord[] {
  // Pictures go by the first part of the look, before any hyphen.
  const look = model.look.split('-')[0]
  return paints.map(([configColorCode, configColor, colorPrice, colorRBG, paint], i) => ({
    ...common(model),
    id: Number(model.id) * 100 + i,
    configColorCode,
    configColor,
    colorPrice,
    colorRBG,
    detailPictureList: [pictureOf(look, paint), picture('car', `${look}-${paint}-front-plain`, 750, 480)],
    thumbnailFileName: pictureOf(look, paint),
  }))
}

/**
 * Shared by trimsOf and the search in the stock, so that a vehicle found there names the same
 * material as the leather chosen, such as M-C7-2-IVR.
 */
const materialOf = (model: string, trim: string) => `M-${model}-${trim}`
export function trimsOf(model: typeof models[number]): ConfigTrimRecord[] {
  return leathers.map(([configTrimCode, configTrim, trimPrice, trimRBG], i) => ({
    ...common(model),
    id: Number(model.id) * 100 + 50 + i,
    configTrimCode,
    configTrim,
    trimPrice,
    trimRBG,
    detailPictureList: [picture('cabin', trimRBG, 750, 480), picture('cabin', `${trimRBG}-close`, 750, 480)],
    materialId: materialOf(model.configModelCode, configTrimCode),
  }))
}

/**
 * Other versions get an empty list, not a refusal.
 */
function optionsOf({ configModelCode }: typeof models[number]): ConfigOptionRecord[] {
  return configModelCode.endsWith('-2')
    ? packages.map(([optionCode, optionName, optionPrice, sign, line], i) => ({
        optionCode,
        optionName,
        optionPrice,
        thumbnailFileName: picture('equipment', `${sign}~${optionName}~¥${format_money(optionPrice)}~${line}`, 690, 220),
        confugType: i ? 98011007 : 98011006,
      }))
    : []
}

/**
 * An unknown series gives an empty list, unlike modelOf, which refuses.
 */
export const modelsOf = (id: string) => models.filter(({ seriesId }) => seriesId === Number(id))

main.get('/zvk/MaterialConfig/v2/getConfigModel/1/{seriesId}', ({ params }) => modelsOf(params.seriesId))
main.get('/zvk/MaterialConfig/v1/getConfigColor/{code}', ({ params }) => colorsOf(modelOf(params.code)))
main.get('/zvk/MaterialConfig/v1/getConfigTrim/{code}', ({ params }) => trimsOf(modelOf(params.code)))
main.get('/zvk/MaterialConfig/v1/getConfigOptional/{code}', ({ params }) => optionsOf(modelOf(params.code)))

/**
 * Model, color and trim hold codes, not names. Each model in stock has seven vehicles: three with
 * the first leather and two with each of the others. The vin is built from the model's id and the
 * positions of leather and paint, which keeps it unique: id 12 with the first of both gives
 * LQR000012X00T0007.
 */
interface Vehicle { vin: string, model: string, color: string, trim: string, city: string }

/** What stands ready: the two free paints with every leather, copper with one, and nothing of the limited models. */
const stock: Vehicle[] = models.filter(({ configModelCode, isAppoint }) => isAppoint === YES && !configModelCode.endsWith('-3')).flatMap(({ configModelCode: model, id }) =>
  leathers.flatMap(([trim], i) => ['PNE', 'SND', ...(i ? [] : ['CPR'])].map((color, j) => ({ vin: `LQR${String(id).padStart(6, '0')}X${i}${j}T00${i + j}7`, model, color, trim, city: '3101' }))))

/**
 * Compares the first four digits, so that a longer code such as 310100 still matches the 3101 of
 * the stock.
 */
const sameCity = (a: string, b: string) => a.slice(0, 4) === b.slice(0, 4)

main.post('/zvk/MaterialConfig/v1/searchSaleModel', ({ body: { groupId, cloCode, tmoCode, city } }) => {
  // All three codes must match. When nothing does, the answer is undefined, which means that this
  // choice isn't in stock, and no error.
  const found = stock.find(({ model, color, trim }) => model === groupId && color === cloCode && trim === tmoCode)
  return found && {
    vin: found.vin,
    materialId: materialOf(found.model, found.trim),
    colorCode: found.color,
    trimCode: found.trim,
    // Of what stands elsewhere nobody knows how long it takes without a city.
    vehlDescribe: city ? `预计 ${sameCity(city, found.city) ? '3-5' : '7-14'} 天到店` : '预计 15 天内到店',
  }
})

/** The dark paint is built to order, and nothing is like it. */
main.post('/zvk/MaterialConfig/v1/getRecommend', ({ body: { groupId, cloCode } }): RecommendVehicleRecord[] => {
  // Looked up before the paint is considered, so an unknown model is refused even with the dark
  // paint.
  const model = modelOf(groupId)
  // Takes the first four of the model, whatever other paint was asked for: three with the brown
  // leather, then one with the black. They arrive in 4, 7, 10 and 13 days.
  return cloCode === 'NGT'
    ? []
    : stock.filter(vehicle => vehicle.model === groupId).slice(0, 4).map(({ color, trim }, i) => {
        // Always found, because the stock is built from codes of these same two tables. A code
        // added to the stock but not to the tables would break the price below, which for C7-2 in
        // copper with brown leather is 281,900 + 5,000 + 0.
        const [, colorName, colorPrice, , paint] = paints.find(([code]) => code === color)!
        const [, trimName, trimPrice] = leathers.find(([code]) => code === trim)!
        return {
          groupName: model.newConfigName,
          arrivingDate: day(4 + 3 * i),
          colorName,
          trimName,
          basePrice: model.basePrice + colorPrice + trimPrice,
          fileUrl: picture('car', `${model.look.split('-')[0]}-${paint}-plain-bare`, 520, 320),
          groupId,
          colorCode: color,
          trimCode: trim,
          serCode: model.serCode,
          seriesConfigId: model.seriesId,
        }
      })
})

// ---- Buyers, and the stores that serve them ----

const [first] = dealers
/**
 * The first dealer as a customer record names it. The short name serves for both names.
 */
const bound = { dealerCode: first.dealerCode, dealerName: first.dealerShortname, dealerShortName: first.dealerShortname, dealerCityId: first.cityId, directStore: first.directStore }

/** Another store where the same people are known */
const second = { dealerCode: dealers[1].dealerCode, soldBy: `${dealers[1].dealerCode}-S1`, soldByName: '孟川' }
/** Most users have never bought anything; the second has a store, and the fourth a consultant there too. */
const customers: Record<number, Partial<CustomerRecord>> = { 1: bound, 3: { ...bound, soldBy: `${first.dealerCode}-S2`, soldByName: '何静' } }

/** The store that looks after a user, if there is one */
export const storeOf = (me: User) => customers[world.users.indexOf(me)]?.dealerCode

main.get('/queryCustomerInfo/v1/queryCustomerInfo', ({ me, query }) => {
  // People may ask only about themselves.
  if (query.oneId !== me.oneId)
    throw new Refusal(500, '无权查看该客户')
  // Found by the position of the very user object in world.users; a copy of it would give -1 and
  // so no record.
  const known = customers[world.users.indexOf(me)]
  // Somebody without a record gets undefined. What the record holds goes last and adds the store,
  // and the consultant if there is one.
  return known && { customerName: me.nickName, phone: me.mobile, certificatesType: 20301001, certificatesCode: String(me.idNumber), customerDealerSoldByList: [second], ...known }
})

// The invite code is that of the inviter, not of the user who asks; without an inviter there is
// nothing to tell.
main.get('/inviteRelation/v1/isInviterelation', ({ me }) => inviterOf(me) && { inviteCode: inviterOf(me)!.inviteCode })
main.get('/inviteRelation/v1/isInviteCode/{code}', ({ params }) => {
  // A known code is answered without content, so not being refused is the answer.
  if (!userByCode(params.code))
    throw new Refusal(500, '邀请码不存在')
})

/** Showrooms hand over in two places, all others in their own. */
function pointsOf(dealerCode: string) {
  // A code that ends in 1 marks a showroom, which adds the airport as a second place with an empty
  // address. An unknown dealer has no points at all. The first point has the same code that past
  // orders in car-orders.ts use.
  return dealers.filter(dealer => dealer.dealerCode === dealerCode).flatMap(({ dealerCode, dealerShortname, warehouseName, address }) => [
    { id: `${dealerCode}-1`, warehouseCode: `W-${dealerCode}-1`, warehouseName: warehouseName ?? `${dealerShortname}交付中心`, address },
    ...(dealerCode.endsWith('1') && dealerShortname ? [{ id: `${dealerCode}-2`, warehouseCode: `W-${dealerCode}-2`, warehouseName: `${dealerShortname}机场交付点`, address: '' }] : []),
  ])
}
main.get('/queryWarehouse/v1/queryDeliveryPoint', ({ query }) => ({ resultCode: 200, data: pointsOf(query.dealer) }))
/**
 * The same three names for any store, with ids made from its code: S2 is 何静, as in the customer
 * record above. agreedIn finds the name again by such an id.
 */
const consultantsOf = (dealerCode: string) => ['陈越', '何静', '罗一帆'].map((EMPLOYEE_NAME, i) => ({ USER_ID: `${dealerCode}-S${i + 1}`, EMPLOYEE_NAME }))
main.get('/vehicleBinding/getEmployeeMessageByDealerList', ({ query }) => consultantsOf(query.dealerCode))

// ---- Orders ----

type Placed = Parameters<typeof placeOrder>[1]

async function regionNames({ province, city, region }: Record<'province' | 'city' | 'region', string>): Promise<string> {
  // Walks down from province to city to district. When one level isn't found, those below it
  // aren't either, so gaps can only be at the end.
  const inProvince = regionList(await regionApi()).find(({ region_code }) => region_code === province)
  const inCity = inProvince && citiesOf(inProvince).find(({ region_code }) => region_code === city)
  const district = regionList(inCity?.children ?? null).find(({ region_code }) => region_code === region)
  // The set drops a name that comes twice, as when a city bears the name of its province: 上海市,
  // 上海市, 徐汇区 becomes 上海市 徐汇区. Levels not found leave a blank at the end, which trim removes.
  return [...new Set([inProvince, inCity, district].map(one => one?.region_name))].join(' ').trim()
}

/** Who buys, what he pays, and where he gets it: the same in every order */
export async function agreedIn(body: any): Promise<Placed> {
  // Takes the amounts as the body states them. Whoever calls this must have compared them with the
  // price before, as check does.
  const { customerName, mobile, idType, idNo, purchaseType, isLoan, orderAmount, paidAmount, smallDepositAmount, bigDepositAmount, vin, warehouseCode } = body
  // An unknown dealer isn't refused here; the fields about the store are then undefined.
  const dealer = dealers.find(({ dealerCode }) => dealerCode === body.dealerCode)
  // Without a known consultant neither name nor phone is set.
  const userName = consultantsOf(body.dealerCode).find(({ USER_ID }) => USER_ID === body.soldBy)?.EMPLOYEE_NAME
  // The rest to pay is the price less the deposit: 239,900 with 5,000 leaves 234,900. An intention
  // has no such deposit and leaves the full price.
  return {
    ...(userName ? { userName, soldByPhone: '13900001122' } : {}),
    customerName,
    mobile,
    idType,
    idNo,
    purchaseType,
    carRegisterAddr: await regionNames(body),
    isLoan,
    orderAmount,
    paidAmount,
    smallDepositAmount,
    bigDepositAmount,
    vin,
    warehouseCode,
    finalAmount: orderAmount - (bigDepositAmount ?? 0),
    dealerShortName: dealer?.dealerShortname,
    dealerName: dealer?.dealerShortname,
    dealerAddress: dealer?.address,
    warehouseName: pointsOf(body.dealerCode).find(point => point.warehouseCode === warehouseCode)?.warehouseName,
  }
}

/** Nobody gets another vehicle than the one that is paid for. */
async function check(me: User, body: any, paid: number | undefined): Promise<Placed> {
  // Everything is looked up anew by code, so that price and names come from the tables here and
  // not from the body.
  const model = modelOf(body.configModel)
  const color = colorsOf(model).find(({ configColorCode }) => configColorCode === body.configColor)
  const trim = trimsOf(model).find(({ configTrimCode }) => configTrimCode === body.configTrim)
  // The numeric id has to belong to the same model as the code.
  if (!color || !trim || body.newConfigId !== model.id)
    throw new Refusal(500, '车辆配置有误，请重新选择')
  // The price is made of model, paint and leather; C7-2 in copper with ivory leather must be
  // 281,900 + 5,000 + 12,000 = 298,900. The sum to be paid now is given by the route, as it
  // differs between the two kinds of order.
  if (body.orderAmount !== model.basePrice + color.colorPrice! + trim.trimPrice! || body.paidAmount !== paid)
    throw new Refusal(500, '订单金额有误，请重新选择')
  // A vin is optional. If one is sent, it must stand in the stock with just this model, paint and
  // leather.
  if (body.vin && !stock.some(({ vin, ...found }) => vin === body.vin && found.model === body.configModel && found.color === body.configColor && found.trim === body.configTrim))
    throw new Refusal(500, '匹配的车辆与配置不符，请重新选择')
  // An empty string or 0 counts as missing too.
  if (!['customerName', 'mobile', 'idType', 'idNo', 'province', 'city', 'region', 'dealerCode'].every(field => body[field]))
    throw new Refusal(500, '请完善购车人信息')
  if (me.isVerify !== 12781001)
    throw new Refusal(500, '请先完成实名认证')
  // Reached only when all checks have passed, so the regions aren't looked up for an order that is
  // refused. Items are numbered from 0 by their position.
  return {
    ...await agreedIn(body),
    itemList: body.itemList?.map(({ itemName, itemAmount }: { itemName: string, itemAmount: number }, id: number) => ({ id, itemName, itemAmount })),
    series: series.find(({ id }) => id === model.seriesId)!.name,
    configSer: model.seriesId,
    model: model.configDialogue,
    colorName: color.configColor,
    trimName: trim.configTrim,
    thumbnailFileName: pictureOf(model.look.split('-')[0], paints.find(([code]) => code === body.configColor)![4]),
  }
}

main.post('/orderBook/v1/orderBook', async ({ me, body }) => {
  // The firm order asks for the large deposit of the model, 10,000 for a C7-2.
  const order = await check(me, body, modelOf(body.configModel).largeDepositAmount)
  // Asked of this route alone, as an intention needs no place of handover yet. A list shorter than
  // three, or one that doesn't begin with the chosen model, is refused.
  if (!body.warehouseCode || body.itemList?.length < 3 || body.itemList[0].itemCode !== body.configModel)
    throw new Refusal(500, '请完善订单信息')
  // placeOrder tells a firm order from an intention by bigDepositAmount, which agreedIn copies
  // from the body, and not by the route.
  const { id, payUrl } = placeOrder(me, order)
  return { id, pageUrl: payUrl }
})
main.post('/orderBook/v1/certainBook', async ({ me, body }) => {
  // check is awaited before placeOrder runs, so a refusal leaves no order behind. Here the sum is
  // the earnest money, 2,000 for each model, and the answer carries the trade id and the number
  // instead of a page to pay on.
  const { id, tradeId, orderNo } = placeOrder(me, await check(me, body, modelOf(body.configModel).earnestMoney))
  return { id, tradeId, orderNum: orderNo }
})
