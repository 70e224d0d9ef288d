/** What somebody has bought in the shop before, in every state that an order can have. */
import type { Ordered } from './shop'
import type { ShopOrderRecord } from '@/services/api/orders'
import { picture } from '../../world'
import { dealers } from '../dealers'

const DAY = 86400_000

/**
 * Spread into each seeded order, as if it had been sent with the request. It has the fields that
 * make asks of a real one.
 */
export const home = { userAddressName: '林深', userPhone: '13800138000', userAddressProvince: '四川省', userAddressCity: '成都市', userAddressRegion: '武侯区', userAddressDetail: '人民南路四段27号' }

/**
 * skus takes the place of the full list of goods; the orders store passes it to order, which looks
 * up names, pictures and prices.
 */
type Past = Partial<ShopOrderRecord> & { skus: Ordered[], payAmount: number }

/**
 * The usual buyType '3' makes order charge the line in money; '2' charges points and '4' nothing.
 */
const line = (skuId: number, quantity = 1, buyType = '3'): Ordered => ({ skuId, quantity, buyType })
/**
 * The number is 70000 plus 100 for the place in goods, 10 for the colour and 1 for the size: 70011
 * is the first article in its second colour and second size.
 */
const JACKET = line(70011)
const TENT = line(70200)
const TEE = line(70501, 2)
const CAP = line(70900)
const MUG = line(70110)
/**
 * The same cap as above, but with buyType '4', so its line comes to 0.
 */
const GIFT = line(70900, 1, '4')

/**
 * Created four days before it ended: with days at 2, that is six days ago and two days ago. fields
 * come last and can replace any of it.
 */
function finished(days: number, skus: Ordered[], payAmount: number, fields: Partial<Past> = {}): Past {
  return { skus, payAmount, orderStatus: 4, payStatus: 2, payType: 3, commentStatus: 2, createTime: Date.now() - (days + 4) * DAY, endTime: Date.now() - days * DAY, ...fields }
}

/**
 * Times are relative to now, so the history doesn't age. Ids are given by position, so an entry
 * put in between changes the numbers of those after it.
 */
export function pastOrders(): Past[] {
  // The amounts are written by hand and nothing checks them against the goods, so they must be
  // kept in step: jacket 69900 and two shirts 31800 make 101700, and the mug 8900 with 800
  // shipping makes 9700. The last 16 pick goods and amount with the same place % 4, so those two
  // lists must keep one order.
  return [
    {
      skus: [TENT],
      payAmount: 128900,
      orderStatus: 3,
      payStatus: 2,
      payType: 3,
      createTime: Date.now() - 3 * DAY,
      expressOrder: 'JD0098812345671',
      expressType: 'JD',
      discountPrice: 1000,
      discountInfo: [{ discountType: 8, discountInfo: '露营季立减券', discountPrice: 500 }, { discountType: 9, discountInfo: '山野同路人', discountPrice: 300 }, { discountType: 1, discountInfo: '帐篷类立减 2 元', discountPrice: 200 }],
    },
    finished(2, [JACKET, TEE, GIFT], 101700, { payType: 2, commentStatus: 1, expressOrder: 'SF1400298833710', expressType: 'SF' }),
    finished(8, [MUG], 9700, {
      expressPrice: 800,
      invoiceInfo: JSON.stringify({ invoiceType: 2, invoiceSubType: 1, invoiceTitle: '成都山野营地管理有限公司', registerNo: '91510100MA6C12345X', email: 'camp@quro.cn' }),
      invoiceUrl: picture('thing', 'mug-snow-1', 600, 400),
    }),
    finished(1, [line(71100)], 328000, { commentStatus: 1, dapShop: JSON.stringify(dealers[0]), dapOtherInfo: dealers[0].dealerCode }),
    { skus: [TEE], payAmount: 31800, orderStatus: 0, payStatus: 1, payType: 3, createTime: Date.now() - 9 * DAY },
    finished(4, [JACKET, TENT, TEE, CAP, MUG], 250400),
    finished(3, [line(71500, 1, '2')], 0, { orderType2: 2, payIntegralNum: 2800, integralNum: 2800, commentStatus: 1 }),
    // Enough for a second page
    ...Array.from({ length: 16 }, (_, place) => finished(20 + place * 9, [[CAP, MUG, TEE, TENT][place % 4]], [9900, 8900, 31800, 129900][place % 4])),
  ]
}
