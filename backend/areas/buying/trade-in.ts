/** Old vehicles for sale: who has signed one up, and what dealers offer. */
import type { User } from '../../world'
import type { TradeInDetail, TradeInQuoteRecord } from '@/services/api/trade-in'
import { main, Refusal } from '../../server'
import { day, keep, picture, stamp, world } from '../../world'

/**
 * Shared with the vehicle deals, which put new sign-ups in front and count these records for the
 * next id. The first was created just now and so shows the state without offers; the second is
 * five days old and has them.
 */
export const signups = keep(() => {
  const me = world.users[0]
  const common = { owner: me.id, name: String(me.userName), mobile: me.mobile, city: '成都市', planToNewVehicle: '是' }
  return [
    { ...common, id: '7703', licenseNo: '川AF30219', series: '途远', groupName: '2.0T 舒适型', brand: '其他品牌', colorName: '银色', licenseDate: '2017-08-02 00:00:00', vin: 'LSV0000000A017302', mileage: 11.8, planToNewVehicle: '否', vehicleConditionDescription: '', msrp: '', invoicePrice: '', createdAt: stamp() },
    { ...common, id: '7702', licenseNo: '川A2B618', series: '川行 C7', groupName: '川行 C7 远行版 2024款', brand: 'QURO', colorName: '戈壁白', licenseDate: '2024-03-18 00:00:00', vin: 'LUR8C7G04PA000102', mileage: 2, vehicleConditionDescription: '全程门店保养，右后门有一处补漆，其余原漆', msrp: 239_900, invoicePrice: 232_000, createdAt: day(-5, '19:22:10') },
  ] as (TradeInDetail & { id: string, owner: string })[]
})

/**
 * The position gives the partner id, P1 to P4, so reordering changes whom an id means.
 */
const partners = [['锦城二手车', 183_000, '报价含过户费用，置换新车另补贴 8000 元'], ['蜀道名车', 179_800, ''], ['西岭车源汇·成都武侯旗舰交易中心', 186_500, ''], ['同行二手车', 176_000, '']] as const

/** What was signed up today waits for its first offer. */
function quotesFor({ id, createdAt = '' }: TradeInDetail): TradeInQuoteRecord[] {
  // Compared as text, which works because the stamps run from year to second at fixed width. A
  // missing createdAt becomes the empty string, sorts before any stamp and therefore counts as old
  // enough for offers.
  return createdAt > day(0, '00:00:00')
    ? []
    : partners.map(([partnerName, quotePrice, cappQuoteNotes], i) => ({
        partnerId: `P${i + 1}`,
        partnerName,
        partnerPicUrl: picture('land', `partner${i}`, 400, 240),
        quotePrice,
        cappQuoteNotes,
        linkManMobile: `1398000770${i}`,
        registrationId: id,
        registrationNo: `SC${id}`,
      }))
}

const mine = (me: User) => signups.now.filter(({ owner }) => owner === me.id)
/**
 * An id that belongs to somebody else gets the same refusal as one that does not exist.
 */
function find(me: User, id: string) {
  const found = mine(me).find(one => one.id === id)
  if (!found)
    throw new Refusal(500, '报名信息不存在')
  return found
}

// The count comes from the function that also builds the quote list, so the two cannot disagree.
main.post('/SecondHandVehicle/v1/getAppAcquireList', ({ me }) => mine(me).map(one => ({ id: one.id, licenseNo: one.licenseNo, licenseDate: one.licenseDate, mileage: one.mileage, createdAt: one.createdAt, quoteCount: quotesFor(one).length })))
main.get('/SecondHandVehicle/v1/getAPPAcquireInfoById/{id}', ({ me, params }) => {
  // Takes the owner off; everything else in the record goes out.
  const { owner, ...detail } = find(me, params.id)
  return detail
})
main.get('/SecondHandVehicle/v1/quoteListCAPP/{id}', ({ me, params }) => quotesFor(find(me, params.id)))
main.post('/SecondHandVehicle/v1/addAcquireConsultIntent', ({ me, body }) => {
  const { registrationId, registrationNo, partnerId } = body
  // The offers are worked out again rather than looked up. For 7702 the number must be SC7702 and
  // the partner one of P1 to P4; a vehicle signed up today has no offers, so any partner is
  // refused.
  if (!quotesFor(find(me, registrationId)).some(quote => quote.partnerId === partnerId && quote.registrationNo === registrationNo))
    throw new Refusal(500, '报价已失效')
})
