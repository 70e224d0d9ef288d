/*
 * Builds a fixed list of dealers from a table of cities when the module loads, and answers
 * searches over it, both as records and as an HTML page. The two POST routes share find, which
 * filters, adds pictures, sorts by distance and cuts out the page last. The distance route skips
 * the filters and takes the first row, while the page of stores reads the list directly and writes
 * its own markup. The list itself stays unchanged, since shown makes copies and near works on
 * those.
 */
import type { DealerFilter, DealerRecord } from '@/services/api/dealers'
import type { PageQuery } from '@/services/records'
import { getDistance } from '@/services/places/distance'
import { poster } from '../pictures'
import { app, main, pageOf } from '../server'
import { webPage } from '../web-page'
import { picture } from '../world'

/**
 * A street's position decides its dealer's id, code, name, hours and offset from the city's
 * coordinates, so inserting one in the middle renumbers those after it. The lists of names and
 * hours below have four entries, which limits a city to four streets.
 */
const cities: [city: string, code: string, short: string, longitude: number, latitude: number, streets: string[]][] = [
  ['上海市', '3101', 'SH', 121.4737, 31.2304, ['黄浦区淮海中路 999 号', '浦东新区世博大道 1368 号', '闵行区七莘路 3655 号', '嘉定区安亭镇博园路 7001 号']],
  ['北京市', '1101', 'BJ', 116.4074, 39.9042, ['朝阳区建国路 87 号', '海淀区西四环北路 131 号', '大兴区欣宁街 15 号']],
  ['成都市', '5101', 'CD', 104.0665, 30.5723, ['锦江区中纱帽街 8 号', '武侯区机场路 181 号', '金牛区迎宾大道 528 号']],
  ['杭州市', '3301', 'HZ', 120.1551, 30.2741, ['上城区延安路 98 号', '滨江区江南大道 228 号']],
  ['西安市', '6101', 'XA', 108.9398, 34.3416, ['雁塔区长安中路 123 号', '未央区凤城五路 66 号']],
  ['深圳市', '4403', 'SZ', 114.0579, 22.5431, ['福田区深南大道 4009 号', '南山区学府路 198 号']],
  ['昆明市', '5301', 'KM', 102.8329, 24.8801, ['西山区滇池路 569 号']],
  ['乌鲁木齐市', '6501', 'WL', 87.6168, 43.8256, ['水磨沟区会展大道 1119 号']],
]

/**
 * The second street in 上海市 has i = 1, which gives id 31012, code SH002, longitude 121.4737 + 0.06
 * = 121.5337 and latitude 31.2304 + 0.04 + 0.012 = 31.2824.
 */
export const dealers: (DealerRecord & { city: string })[] = cities.flatMap(([city, cityId, short, longitude, latitude, streets]) => streets.map((street, i) => {
  const place = city.replace('市', '')
  return {
    id: `${cityId}${i + 1}`,
    city,
    cityId,
    dealerCode: `${short}00${i + 1}`,
    dealerShortname: `${place}Quro${['城市展厅', '用户中心', '服务中心', '体验中心'][i]}`,
    address: `${city}${street}`,
    openTime: ['09:00-18:00', '08:30-17:30', '10:00-21:00', '09:30-19:00'][i],
    phone: `400-820-${short.charCodeAt(0)}${i}${i + 4}`,
    directStore: i ? '12781002' : '12781001',
    longitude: longitude + (i % 2 ? 0.06 : -0.03) * i,
    latitude: latitude + 0.04 * i + 0.012,
    // The newest one is still without a name and a telephone.
    ...(city === '乌鲁木齐市' ? { dealerShortname: '', warehouseName: '新疆交付中心', phone: '', openTime: '' } : {}),
  }
}))

/** Outlets show their own front. */
const shown = (dealer: DealerRecord) => ({ ...dealer, picture: picture('land', `shop-${dealer.dealerCode}`, 400, 300), thumbnail: picture('land', `shop-${dealer.dealerCode}`, 690, 360) })

/**
 * Coordinates may come as query strings, hence the Number calls. If either is missing, rows keep
 * their order and get no distance.
 */
function near(rows: DealerRecord[], longitude: unknown, latitude: unknown) {
  if (!longitude || !latitude)
    return rows
  // Distances are rounded to one decimal before sorting, so dealers that round to the same value
  // stay in list order.
  return rows
    .map(row => ({ ...row, distance: Number(getDistance(Number(longitude), Number(latitude), row.longitude!, row.latitude!).toFixed(1)) }))
    .sort((a, b) => a.distance - b.distance)
}

function find({ param, ...page }: PageQuery<DealerFilter>) {
  const { city, dealerShortname = '', longitude, latitude, dealerCodeList } = param
  const wanted = dealerCodeList?.split(/[,&]/)
  // A dealer with an empty short name matches when no name is asked for, because every string
  // includes ''.
  const rows = dealers.filter(dealer => (!wanted || wanted.includes(dealer.dealerCode)) && (!city || city === '全国' || dealer.city === city) && dealer.dealerShortname!.includes(dealerShortname))
  return pageOf(near(rows.map(shown), longitude, latitude), { ...page, numb: page.numb || 1 })
}

main.post('/customer/testDriveAppointmentCEnd/getTestDriveLocation', ({ body }) => find(body))
main.post('/customer/testDriveAppointmentCEnd/getCooperativeAgentInfo', ({ body }) => find(body))
main.get('/app/common/queryDealerByDistance', ({ query }) => near(dealers.map(shown), query.longitude, query.latitude)[0])

/**
 * Turns a double quote into &#34;, so JSON can stand inside a double-quoted onclick attribute; the
 * browser decodes it before running the script. A missing text becomes ''.
 */
const escaped = (text = '') => text.replace(/[&<>"]/g, sign => `&#${sign.charCodeAt(0)};`)

/** The older site's page of stores */
app.get('/quro_wap/pages/near-shop/index', (c) => {
  const { seriesName, dealerShortname = '' } = c.req.query()
  const shops = dealers.filter(dealer => dealer.dealerShortname!.includes(dealerShortname)).map(({ dealerShortname, warehouseName, address, latitude, longitude }) => {
    // Falls back to the warehouse name for the dealer whose short name is empty.
    const positionName = dealerShortname || warehouseName
    const message = JSON.stringify({ action: 'webviewOpenLocation', options: { latitude, longitude, positionName, address } })
    return `<h2>${positionName}</h2><p>${address}</p><button onclick="tell(${escaped(message)})">导航</button>`
  })
  return c.html(webPage('附近门店', `<h1>${escaped(seriesName) || '全部车系'} · ${shops.length} 家门店</h1>${shops.join('') || '<p>没有符合条件的门店</p>'}<button onclick="tell({ type: 'link' })">我的爱车</button>`))
})

// The body is SVG despite the .png path, so the content type has to be given explicitly.
app.get('/miniProgram-static/dealerDefault.png', c => c.body(poster('suv-green-plain-day', 600, 450), 200, { 'content-type': 'image/svg+xml' }))
