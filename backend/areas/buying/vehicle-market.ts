/** Used cars and special vehicles for sale, and who has collected which. */
import type { User } from '../../world'
import type { ContentBlock, MarketVehicle, SpecialVehicleRecord, UsedVehicleRecord, VehicleQuery, WarrantyProduct } from '@/services/api/vehicle-market'
import type { PageQuery } from '@/services/records'
import { app, main, pageOf, Refusal } from '../../server'
import { day, keep, picture, world } from '../../world'
import { dealers } from '../dealers'
import { cutOut, series, thumbnail } from './series'
import { keepWish } from './wishes'

const YES = 10041001
const NO = 10041002

/**
 * The position gives the last digit of a model id and the suffix in configModel, so this order
 * must match the trims of the series area.
 */
const trims = ['探索版', '远行版', '限量版']
/**
 * The code is part of picture names and is what the colour filter is compared with; the position
 * decides in coloursOf which models lack the colour.
 */
const paints = [['green', '松林绿'], ['white', '云杉白'], ['copper', '赤岩铜'], ['grey', '雾凇灰'], ['black', '玄武黑'], ['gold', '沙海金']] as const
/**
 * The first value names the cabin picture and goes out as configTrim for special vehicles.
 */
const cabins = [['7a4b2c', '鞍棕内饰'], ['2c3437', '曜黑内饰'], ['d8cbb2', '燕麦内饰']] as const
const scenes = ['forest', 'lake', 'desert', 'meadow', 'snow', 'sea', 'dusk']

/**
 * Model ids are the series id with 1, 2 or 3 behind it: 101 gives 1011, 1012 and 1013. The series
 * must exist.
 */
const modelsOf = (seriesId: number) => trims.map((trim, i) => ({ modelId: seriesId * 10 + i + 1, modelName: `${series.find(({ id }) => id === seriesId)!.name} ${trim}` }))
// Not every model comes in every colour.
const coloursOf = (modelId: number) => paints.filter((_, i) => (modelId + i) % 3).map(([colorCode, colorName]) => ({ colorCode, colorName }))

/**
 * One array shared by all vehicles, so changing it through one of them would change it for the
 * rest.
 */
const steady: ContentBlock[] = [
  { weight: 2, contentType: '60601005', downloadAddress: picture('poster', 'meadow-rights', 690, 360) },
  { weight: 1, contentType: '60601004', content: '7 天无理由退换，全国 Quro 门店联保。\n过户、上牌、临牌由专人代办。' },
]

/**
 * These extra fields serve the filters, the sorting and the drawing; record takes them off again.
 */
type Listed = MarketVehicle & { city: string, months: number, drawn: boolean, paint: string, place: number }

/** What both kinds have: a model, a colour, a life so far, a place and pictures. */
function vehicle(place: number, months: number): Listed {
  // Everything about a vehicle follows from its place through remainders, apart from its age, so
  // the same place gives the same car after a restart. Place 0 is a Y9, model 1011, in white.
  const one = series[place % series.length]
  const { modelId, modelName } = modelsOf(one.id)[place % 3]
  // Each model has four of the six paints, because two of six neighbouring numbers divide by
  // three. For 1011 green and grey fall out, which leaves white, copper, black and gold.
  const colours = coloursOf(modelId)
  const { colorCode: paint, colorName } = colours[place % colours.length]
  const [leather, trimName] = cabins[place % cabins.length]
  const seats = [picture('cabin', leather), picture('cabin', `${leather}-close`)]
  // Keeps the shape and drops the series' own paint, since the vehicle brings its own:
  // "suv-grey-plain" becomes "suv".
  const shape = one.look.split('-')[0]
  // The special vehicles repeat this expression for their dealer; both must change together, or
  // the city would no longer fit the dealer.
  const dealer = dealers[place * 5 % dealers.length]
  // Places 3, 7, 11 and so on show configuration drawings; the others show live photos. The lists
  // below are filled for one kind or the other, not for both.
  const drawn = place % 4 === 3
  // Each view moves one scene on, and even views show the front. The cover is view 1, which also
  // closes the live photos.
  const photo = (view: number) => picture('poster', `${scenes[(place + view) % scenes.length]}-${shape}-${paint}${view % 2 ? '' : '-front'}`, 750, 500)
  // Ages feed the history: one service for each full eight months, three at most. At 17 months
  // there are two, 340 and 160 days ago, the older one being the first service. Some places leave
  // out a city name, a report or a repair, so that screens meet empty values too.
  return {
    id: place + 1,
    place,
    paint,
    drawn,
    months,
    city: dealer.city,
    vin: `LUR8${one.code}G0${4 + place % 3}RA${String(310000 + place * 37).padStart(6, '0')}`,
    isShowVin: place % 3 ? YES : NO,
    seriesId: one.id,
    modelId,
    modelName,
    colorName,
    trimName,
    mileage: Math.round(months * (9 + place % 7)) / 100,
    listingDate: day(-months * 30.4, '00:00:00'),
    cityName: place % 5 === 4 ? '' : dealer.city,
    repairHistory: place % 3 === 1 ? '左前翼子板喷漆一次，无结构件维修。' : '',
    isModelConfigurationDiagram: drawn ? YES : NO,
    thumbnailFileName: cutOut(`${shape}-${paint}`),
    downloadAddress: photo(1),
    colorList: drawn ? [thumbnail(`${shape}-${paint}`), picture('car', `${shape}-${paint}-front`, 690, 400)] : [],
    trimList: drawn ? seats : [],
    vehicleLiveShotList: drawn
      ? []
      : [
          ...[3, 2, 1].map(view => ({ contentType: '60601001', downloadAddress: photo(view) })),
          ...seats.map(downloadAddress => ({ contentType: '60601002', downloadAddress })),
          ...(place % 3 === 1 ? [{ contentType: '60601003', downloadAddress: picture('scratch', `${paint}-${place}`) }] : []),
        ],
    moreInformationList: place % 2 ? [{ weight: 1, contentType: '60601004', content: '一手车主，全程 4S 店保养。随车附送原厂行李架、全地形脚垫和两把钥匙。' }] : [],
    serviceInterestList: steady,
    vehicleQuality: place % 6 === 5 ? 90901001 : 90901002,
    reportInfo: '本报告依据 216 项检测标准出具，仅反映检测当日的车辆状况。动力、底盘与车身结构件未见异常。',
    reportPDF: place % 5 === 3 ? [] : [{ downloadAddress: `${world.origin}/report/inspection-${place + 1}.pdf` }],
    maintenanceHistoryList: Array.from({ length: Math.min(3, Math.floor(months / 8)) }, (_, i) => ({ maintenanceType: i ? '定期保养' : '首次保养', balanceTime: day(-months * 20 + i * 180).slice(0, 10), labourNames: '更换机油机滤、全车检查', partNames: '机油 5W-30、机油滤清器' })),
    pdidetectionHistoryList: [{ executeDate: day(-months * 30.4 - 12).slice(0, 10), acceptanceDecision: 11831001 }, ...(place % 4 ? [] : [{ executeDate: day(-months * 30.4 - 20).slice(0, 10), acceptanceDecision: 11831002 }])],
  }
}

/**
 * Places 1, 4, 7 and so on are not driven; for special vehicles this empties the listing and
 * expiry dates and hides the inspection.
 */
const isDriven = (place: number) => place % 3 !== 1

export const used = keep(() => Array.from({ length: 43 }, (_, place): Listed & UsedVehicleRecord => {
  // Products and remainders go before the sum, so ages run from 5 to 54 months. Place 10 gives 5 +
  // 20 = 25, which is two years and one month.
  const months = 5 + place * 7 % 50
  // Place 10 costs 268000 - 25 * 2600 + 0 = 203000. The name in jumpUrl has to be encoded, because
  // a bare percent sign would break the reading of the address. Ids run from 1 to 43.
  return {
    ...vehicle(place, months),
    carAgeYears: Math.floor(months / 12),
    carAgeMonths: months % 12,
    carCondition: 55011001 + place % 3,
    price: 268000 - months * 2600 + place % 5 * 11500,
    emissionStandards: ['国六B', '国六A', '国五'][place % 3],
    warrantyRemark: place % 2 ? '整车质保剩余 12 个月或 3 万公里，以先到者为准。' : undefined,
    showWarrantyProduct: place % 4 === 2 ? NO : YES,
    jumpAllowed: place % 4 === 1 ? YES : NO,
    jumpUrl: `${world.origin}/partner/order?car=${place + 1}&from=quro&name=${encodeURIComponent('认证 100%')}`,
    partnerId: 7001 + place % 3,
    partnerName: ['上海Quro认证二手车', '成都Quro认证二手车', '西安Quro认证二手车'][place % 3],
  }
}))

export const special = keep(() => Array.from({ length: 34 }, (_, place): Listed & SpecialVehicleRecord => {
  // From 2 to 18 months.
  const months = 2 + place * 5 % 17
  const { code } = series[place % series.length]
  const msrpPrice = 259800 + place % 7 * 18000
  const dealer = dealers[place * 5 % dealers.length]
  // Used and special vehicles of the same place share their vin, so a vin tells a vehicle only
  // within one list.
  const common = vehicle(place, months)
  // Ids start at 501 and replace those from vehicle, which keeps them apart from the used ones.
  // The price is 78 to 90 percent of the list price, rounded to hundreds: at place 0, 259800 *
  // 0.78 = 202644 becomes 202600. matchState and isOpenCappOrder decide whether the order route
  // accepts the vehicle.
  return {
    ...common,
    id: place + 501,
    specialId: place + 501,
    type: isDriven(place) ? 99441003 : 99441001 + place % 2,
    carAge: months,
    carAgeYears: Math.floor(months / 12),
    carAgeMonths: months % 12,
    msrpPrice,
    specialPrice: Math.round(msrpPrice * (0.78 + place % 5 * 0.03) / 100) * 100,
    deposit: 5000 + place % 3 * 2500,
    province: dealer.city,
    matchState: place % 8 === 5 ? YES : NO,
    listingDate: isDriven(place) ? common.listingDate!.slice(0, 10) : '',
    cruisingRange: 1100 - place % 5 * 60,
    expiryTime: isDriven(place) ? day(365 - months * 15).slice(0, 10) : '',
    isShowDetectionInfo: isDriven(place) ? YES : NO,
    isOpenCappOrder: place % 4 === 2 ? NO : YES,
    importTime: day(-months * 30.4 - 45, '00:00:00'),
    configSer: code,
    configModel: `${code}-${place % 3 + 1}`,
    configColor: common.paint,
    configTrim: cabins[place % 3][0],
    configBrand: 'QURO',
    materialId: `M${code}${common.modelId}`,
    isWhetherStoreStock: place % 2,
    dealerCode: dealer.dealerCode,
    dealerShortName: dealer.dealerShortname,
    directStore: String(dealer.directStore),
    cityId: dealer.cityId,
  }
}))

// ---- Who has collected what. One of them has been sold meanwhile. ----

const GONE = 40
/**
 * Sold vehicles stay in the kept lists, because the collections still look them up; the market
 * lists and the detail route leave them out.
 */
const GONE_SPECIAL = 531
/**
 * One map for both kinds, the kind being part of the key. The ids stand newest first.
 */
const collections = keep(() => new Map([[`used ${world.users[0].id}`, [3, GONE, 12]], [`special ${world.users[0].id}`, [502, GONE_SPECIAL]]]))

/**
 * Without a user the key ends in "undefined". Nothing is stored there, as every change goes
 * through account first, so guests see an empty collection. set replaces the whole list and leaves
 * the old array alone.
 */
function collectionOf(kind: 'used' | 'special', user?: User) {
  const key = `${kind} ${user?.id}`
  const list = collections.now.get(key) ?? []
  return { list, set: (ids: number[]) => void collections.now.set(key, ids) }
}

/** Only an account can keep something. */
function account(user?: User): User {
  // Returns the user, so the check can stand right inside the call to collectionOf.
  if (!user)
    throw new Refusal(500, '请登录后再收藏')
  return user
}

// ---- Lists ----

type Vehicle = Listed & Partial<SpecialVehicleRecord & UsedVehicleRecord>
/**
 * Used cars have no specialPrice and fall through to price, which lets one sort order serve both
 * kinds.
 */
const costs = (one: Vehicle) => Number(one.specialPrice ?? one.price)

/**
 * Keyed by the orderBy code: cheapest, dearest, youngest, then least driven. Equal vehicles keep
 * their place, as sorting is stable.
 */
const orders: Record<string, (a: Vehicle, b: Vehicle) => number> = {
  99511003: (a, b) => costs(a) - costs(b),
  99511004: (a, b) => costs(b) - costs(a),
  99511005: (a, b) => a.months - b.months,
  99511006: (a, b) => Number(a.mileage) - Number(b.mileage),
}

function found<T extends Vehicle>(vehicles: T[], { param }: PageQuery<Partial<VehicleQuery>>): T[] {
  const { series: wanted = [], orderBy = '', type, city, modelId, color, startCarAge, endCarAge, startMileAge, endMileAge, matchState } = param
  // The default covers only a missing list; null or a single value arrives here and is refused,
  // since some would not work on it.
  if (!Array.isArray(wanted))
    throw new Refusal(500, '参数错误')
  // An empty filter lets everything through. Both sides are turned into text, so 101 matches
  // "101".
  const is = (value: unknown, asked: unknown) => !asked || String(value) === String(asked)
  // Both bounds count as inside. They come as text, and "0" is a real bound because it is not
  // empty.
  const within = (value: number, from?: string, to?: string) => (!from || value >= Number(from)) && (!to || value <= Number(to))
  // The asked city code may be longer than the dealer's cityId; it is enough that it begins with
  // it.
  const cityCode = (name: string) => dealers.find(dealer => dealer.city === name)?.cityId
  // filter makes a new array, so sorting it leaves the kept list in order. Used cars have no
  // matchState and skip that test. An unknown orderBy compares everything as equal and keeps the
  // order.
  return vehicles.filter(one => one.id !== GONE && one.id !== GONE_SPECIAL
    && (!wanted.length || wanted.some(id => is(one.seriesId, id)))
    && is(one.type, type) && is(one.modelId, modelId) && is(one.paint, color) && (one.matchState === undefined || is(one.matchState, matchState))
    && (!city || String(city).startsWith(String(cityCode(one.city))))
    && within(one.months, startCarAge, endCarAge) && within(Number(one.mileage), startMileAge, endMileAge)).sort(orders[orderBy] ?? (() => 0))
}

/** Fields that only this stand-in knows stay here. */
function record<T extends Vehicle>({ city, months, drawn, paint, place, ...rest }: T) {
  return rest
}

/**
 * Registers the same six routes for either kind; just the base and three path names differ. The
 * holder is passed and its now read on each request, so later changes to the list are seen.
 */
function register(base: string, kind: 'used' | 'special', vehicles: { now: Vehicle[] }, paths: { list: string, detail: string, collected: string }) {
  const shown = (one: Vehicle, user?: User) => ({ ...record(one), isCollect: collectionOf(kind, user).list.includes(Number(one.id)) ? YES : NO })
  // Filtered and sorted as a whole before paging, so the pages fit together.
  main.post(`${base}/${paths.list}`, ({ body, user }) => pageOf(found(vehicles.now, body).map(one => shown(one, user)), body))
  main.get(`${base}/${paths.detail}/{id}`, ({ params, user }) => {
    const one = vehicles.now.find(({ id }) => String(id) === params.id)
    // An unknown or sold vehicle answers with a null id instead of a refusal. Both sold ids can be
    // tested for either kind, because the id ranges do not overlap.
    return one && ![GONE, GONE_SPECIAL].includes(Number(one.id)) ? shown(one, user) : { id: null }
  })
  // Reads the kept list directly, so sold vehicles still appear among the collected ones. Each
  // collected id must exist there.
  main.post(`${base}/${paths.collected}`, ({ body, user }) => pageOf(collectionOf(kind, user).list.map((id) => {
    const { id: own, ...one } = record(vehicles.now.find(vehicle => vehicle.id === id)!)
    // Used cars keep their id, special ones go out without it and are told apart by specialId or
    // vin.
    return kind === 'used' ? { ...one, id: own } : one
  }), body))
  main.get(`${base}/getSeriesList`, () => series.map(({ id, name }) => ({ id, newConfigName: name })))
  // The path gives text, while modelsOf compares strictly with numbers.
  main.get(`${base}/getModelList/{seriesId}`, ({ params }) => modelsOf(Number(params.seriesId)))
  main.get(`${base}/getColorList/{modelId}`, ({ params }) => coloursOf(Number(params.modelId)))
}

register('/SecondHandVehicle/v1', 'used', used, { list: 'getAppSecondHandList', detail: 'getCappSecondHandVehicleInfo', collected: 'getAppCollectSecondHandList' })
register('/SpecialVehicle/v1', 'special', special, { list: 'cAppGetAlreadyListedVehicle', detail: 'cAppGetSpecialVehicleDetail', collected: 'getSpecialVehicleCollect' })

main.post('/SecondHandVehicle/v1/collectSecondHand/{id}', ({ params, user }) => {
  const { list, set } = collectionOf('used', account(user))
  // Takes the id out before putting it in front, so collecting twice moves it and makes no
  // duplicate: 12 on top of 3, 40, 12 gives 12, 3, 40.
  set([Number(params.id), ...list.filter(id => id !== Number(params.id))])
})
main.post('/SecondHandVehicle/v1/cancelCollectSecondHand/{id}', ({ params, user }) => {
  const { list, set } = collectionOf('used', account(user))
  // Cancelling something that was not collected leaves the list as it was.
  set(list.filter(id => id !== Number(params.id)))
})

/**
 * An unknown vin gives NaN. That counts as missing when adding, and equals no collected id when
 * deleting.
 */
const byVin = (vin: string) => Number(special.now.find(one => one.vin === vin)?.id)
main.post('/zvk/wishList/v1/addWishList', ({ body, user }) => {
  // What somebody has put together himself is wished for too.
  if (body.configModelCode)
    return keepWish(body, user)
  const id = byVin(body.vin)
  // Comes after the branch above, so wishes with a configModelCode are not held to wishType 1
  // here.
  if (!id || body.wishType !== 1)
    throw new Refusal(500, '车辆不存在')
  const { list, set } = collectionOf('special', account(user))
  set([id, ...list.filter(one => one !== id)])
})
main.post('/zvk/wishList/v1/deleteByVin', ({ body, user }) => {
  const { list, set } = collectionOf('special', account(user))
  // The body is itself the list of vins, so several can go at once; unknown ones are passed over.
  set(list.filter(id => !(body as string[]).map(byVin).includes(id)))
})

// ---- Warranties and inspection reports ----

main.post('/SecondHandVehicle/v1/queryExtByUser', ({ body }): WarrantyProduct[] => {
  // Written as a negated comparison so that a missing age, which becomes NaN, is refused together
  // with negative ones.
  if (!(Number(body.age) >= 0) || !body.series)
    throw new Refusal(500, '车辆信息不完整')
  // Old vehicles are no longer insured.
  return body.age > 4
    ? []
    : [
        { id: 901, name: '整车延保 24 个月', price: 3000, is_base_ext: '12781002', updated_at: day(-90) },
        { id: 902, name: '三大件延保 12 个月', price: 1000, is_base_ext: '12781001', updated_at: day(-30) },
        { id: 903, name: '动力总成延保 6 个月', price: 800, is_base_ext: '12781002', updated_at: day(-60) },
      ]
})

/** The smallest file that readers of PDF take: one page with a line of text. */
function pdf(text: string): string {
  // PDF counts from the bottom left, so 760 of 842 is near the top. The text stands in round
  // brackets, so it must hold no loose bracket or backslash; the route below adds nothing but
  // digits.
  const content = `BT /F1 20 Tf 60 760 Td (${text}) Tj ET`
  // An object's number is its position plus one, and the references such as "2 0 R" rely on it.
  // Length counts characters, which equals bytes as long as the text is ASCII.
  const objects = ['<</Type/Catalog/Pages 2 0 R>>', '<</Type/Pages/Kids[3 0 R]/Count 1>>', '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F1 5 0 R>>>>>>', `<</Length ${content.length}>>stream\n${content}\nendstream`, '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>']
  let file = '%PDF-1.4\n'
  // Notes where each object begins before adding it, so the length must be read first. The header
  // has 9 characters, which makes the first offset 0000000009. Each entry must be exactly 20
  // bytes, hence the space before the line break.
  const places = objects.map((object, i) => {
    const place = file.length
    file += `${i + 1} 0 obj${object}endobj\n`
    return `${String(place).padStart(10, '0')} 00000 n \n`
  })
  // startxref has to point at the word xref, which follows file directly, so its length is the
  // offset. Size is 6 for five objects, because the free entry 0 counts too.
  return `${file}xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}trailer<</Size ${objects.length + 1}/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF`
}
// Keeps just the digits of the file name: inspection-7.pdf prints 7. Any name gets a report,
// whether such a vehicle exists or not.
app.get('/report/:file', c => c.body(pdf(`Quro vehicle inspection: ${c.req.param('file').replace(/\D/g, '')}`), 200, { 'content-type': 'application/pdf' }))
