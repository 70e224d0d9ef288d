/** How a vehicle's rights are used: claimed unit by unit, scanned by a shop, or shown to a partner. */
import type { User } from '../../world'
import type { BookingShop, RightsCodeItem, RightsDetail, WriteOffRecord } from '@/services/api/rights'
import { createDecipheriv } from 'node:crypto'
import process from 'node:process'
import { encode } from 'uqr'
import { getDistance } from '@/services/places/distance'
import { png } from '../../pictures/png'
import { app, main, Refusal } from '../../server'
import { webPage } from '../../web-page'
import { day, keep, picture, world } from '../../world'
import { dealers } from '../dealers'
import { claimed, rightsOf } from './rights'

const YES = '12781001'
/**
 * The gap skips the third code, which is not used here.
 */
const [USABLE, USED, , ENDED] = [97991001, 97991002, 97991003, 97991004]
/** Days for a claim, and how many of them are left */
const PERIOD = 43
/**
 * A fixed number: it does not count down from the day of the claim.
 */
const LEFT = 3

/**
 * Taken from what rightsOf returns, so that a change there shows up here at compile time.
 */
type Right = ReturnType<typeof rightsOf>[number]

/**
 * Both ids have to match, and only among the rights that rightsOf gives for this user and vehicle.
 */
function find(me: User, { vin, productId, userRightsDetailId }: Record<string, string>) {
  const right = rightsOf(me, vin).find(right => right.productId === productId && right.userRightsDetailId === userRightsDetailId)
  if (!right)
    throw new Refusal(500, '未查询到该权益')
  return right
}

/**
 * Compares texts, which works as long as both are dates written in the same form, largest unit
 * first. A right without an end time counts as not over, because comparing undefined gives false.
 */
const isOver = ({ endTime }: Right) => endTime! < day(0)

/** Codes by unit, once claimed */
const codes = keep(() => new Map<string, string>())
/** As long as the real ones, and another one for each unit */
const codeFor = (unit: string) => `8${[...unit].reduce((sum, sign) => (sum * 131 + sign.charCodeAt(0)) % 99999999977, 7).toString().padStart(11, '0')}`

/**
 * Splits a right into the units that can be used one at a time; rights of another service type
 * have none. Nothing is stored per unit, so the list is built anew on each call from the counts
 * and the claimed codes.
 */
function unitsOf(right: Right): RightsCodeItem[] {
  if (right.serviceType !== 97911001)
    return []
  const { productId, productName, userRightsDetailId, earnTime, endTime, isGetCode } = right
  // Used units come first: of three with a usedCount of 1, unit 1 is used and the other two are
  // usable or ended. A used unit stays used even when the right is over. A missing productNum
  // gives an empty list.
  return Array.from({ length: Number(right.productNum) }, (_, i) => {
    // Units count from 1. The claim below cuts this id at the dash to get back to the right, so
    // the form must stay the same in both places.
    const id = `${userRightsDetailId}-${i + 1}`
    // If the right already has its codes they are computed, otherwise a unit shows one only after
    // it was claimed. Both ways lead to codeFor, so a unit keeps the same code.
    return {
      productId,
      productName,
      userRightsProductDetailId: id,
      verifyCode: isGetCode === YES ? codeFor(id) : codes.now.get(id) ?? '',
      writeOffStatus: i < Number(right.usedCount) ? USED : isOver(right) ? ENDED : USABLE,
      productType: right.isCounter ? 97951004 : 97951001,
      earnTime,
      receivePeriod: PERIOD,
      endTime,
      dateDiff: LEFT,
    }
  })
}

// Query values are texts, so the type is turned into one before comparing.
main.get('/v1/rights/queryRightsByUserForLabel', ({ me, query }) => rightsOf(me, query.vin).filter(({ rightsType }) => String(rightsType) === query.rightsType))
main.get('/v1/rights/queryUserRightsDetailById', ({ me, query }): RightsDetail => {
  // The two fields are meant for the server and are kept out of the answer; partner only lives on
  // in the external address.
  const { partner, isCounter, ...right } = find(me, query)
  return {
    ...right,
    attachList: [1, 2].map(i => ({ attachPath: picture('land', `right-${right.productId}-${i}`, 750, 400) })),
    writeOffStatus: isOver(right) ? ENDED : USABLE,
    externalUrl: partner && world.origin + partner,
    reserveInfoUrl: right.isOpenInApp === YES ? `${world.origin}/partner/bookings` : '',
  }
})
main.get('/v1/rights/queryUserRightsDetailList', ({ me, query }) => unitsOf(find(me, query)))

main.get('/v1/rights/getCardCode', ({ query: { productId, userRightsProductDetailId: id } }) => {
  // A unit can be claimed once. The code is not returned here; it appears in the unit list
  // afterwards.
  if (codes.now.has(id))
    throw new Refusal(500, '该权益已领取，请勿重复领取')
  codes.now.set(id, codeFor(id))
  // The part before the dash is the id of the right. When units 1 to 3 all have codes, the right
  // as a whole goes into the claimed set that belongs to the rights module.
  const right = id.split('-')[0]
  // Of what has to be claimed there are three units each.
  if (productId && [1, 2, 3].every(unit => codes.now.has(`${right}-${unit}`)))
    claimed.now.add(right)
})

main.get('/v1/rights/genQRCode4VerifyCode', ({ query }) => {
  if (!query.verifyCode)
    throw new Refusal(500, '核销码不能为空')
  // The border leaves two empty modules around the code. What goes out is bare base64, without a
  // data URL prefix.
  return png(encode(query.verifyCode, { border: 2 }).data).toString('base64')
})

main.get('/v1/rights/queryUseHistoryByProductId', ({ me, query: { vin, productId, rightsDetailId } }): WriteOffRecord[] => {
  // This request calls the id rightsDetailId, so it is renamed for find.
  const right = find(me, { vin, productId, userRightsDetailId: rightsDetailId })
  const { productName } = right
  // Derived from the product, so that the same right names the same shop on every call.
  const shopName = dealers[Number(productId) % dealers.length].dealerShortname
  // One record for each use, 37 days apart and shifted by the product id: for product 5 they lie
  // 25, 62 and 99 days back. Without a usedCount the history is empty.
  const used = Array.from({ length: Number(right.usedCount ?? 0) }, (_, i): WriteOffRecord => {
    const repaired = right.isRepair === YES
    const days = -20 - 37 * i - Number(productId)
    return { productName, useStatus: '已核销', shopName, businessType: repaired ? 98511001 : 98511002, businessNo: `${repaired ? 'RO' : 'QY'}${day(days).slice(0, 10).replace(/-/g, '')}01`, useTime: day(days, '15:42:10') }
  })
  // One was written off by mistake.
  return used.length > 1 ? [{ productName, useStatus: '取消核销', shopName, businessType: undefined, useTime: day(-12, '10:05:33') }, ...used] : used
})

main.get('/v1/rights/queryBookShopList', ({ query: { queryType, latitude, longitude, shopName = '' } }) => {
  // An empty search text matches every dealer. Star level and rating both step with i % 3 and so
  // stay in line: 97981005 goes with 4.9, 97981004 with 3.9, 97981003 with 2.9.
  const shops = dealers.filter(({ dealerShortname, address }) => `${dealerShortname}${address}`.includes(shopName)).map((dealer, i): BookingShop => ({
    shopNo: dealer.dealerCode!,
    shopName: dealer.dealerShortname || dealer.warehouseName!,
    shopAddress: dealer.address,
    coverPic: picture('land', `shop-${dealer.dealerCode}`, 750, 480),
    thumbnailPic: i === 2 ? '' : picture('land', `shop-${dealer.dealerCode}`, 400, 400),
    distance: latitude && longitude ? getDistance(Number(longitude), Number(latitude), Number(dealer.longitude), Number(dealer.latitude)).toFixed(1) : '',
    // The newest ones have not been rated.
    starLevel: i < dealers.length - 2 ? 97981005 - i % 3 : undefined,
    num: i < dealers.length - 2 ? (4.9 - i % 3).toFixed(1) : '暂无评分',
  }))
  // Shops without a rating count as 0 and go to the end. Without coordinates the distances are
  // empty texts, which Number() makes 0, so the stable sort leaves the order alone. Sorting in
  // place touches only the new array, not the dealers.
  return queryType === 'star'
    ? shops.sort((a, b) => Number(b.starLevel ?? 0) - Number(a.starLevel ?? 0))
    : shops.sort((a, b) => Number(a.distance) - Number(b.distance))
})

/** Partners hold the key under which the app tells them who comes. */
function guest(sealed: string) {
  // ECB takes no initialisation vector, hence the null. The key has to be 32 bytes long, or this
  // throws.
  const key = createDecipheriv('aes-256-ecb', process.env.VEHICLE_IDENTITY_KEY!, null)
  // update has to run before final, which returns the last block. Wrong padding or a text that is
  // not JSON throws, and the page below turns that into its error answer.
  const oneId = JSON.parse(key.update(sealed, 'base64', 'utf8') + key.final('utf8'))
  return world.users.find(user => user.oneId === oneId)
}

/**
 * A missing text becomes an empty one. All the signs are replaced in a single pass, so the
 * ampersands this puts in are not escaped again.
 */
const escaped = (text = '') => text.replace(/[&<>"]/g, sign => `&#${sign.charCodeAt(0)};`)
/**
 * The keys must be the same as the names in the route below, which lets no others through; that
 * way there is a title for each page.
 */
const offers: Record<string, string> = { hotel: '山野酒店连住礼遇', lounge: '机场贵宾厅', bookings: '我的预约' }

app.get('/partner/:offer{hotel|lounge|bookings}', (c) => {
  const { oneId = '', verifycode = '' } = c.req.query()
  // Everything that depends on the sealed id happens inside, so one that cannot be opened ends in
  // a 400 page asking to come in from the app again.
  try {
    const who = guest(oneId)
    const title = offers[c.req.param('offer')]
    return c.html(webPage(title, `<h1>${title}</h1><p>${escaped(who?.nickName)}，欢迎您。</p>${verifycode ? `<p>核销码 ${escaped(verifycode)}</p><button>立即预约</button>` : '<p>暂无预约记录</p>'}`))
  }
  catch {
    return c.html(webPage('身份校验失败', '<p>请从 App 重新进入。</p>'), 400)
  }
})
