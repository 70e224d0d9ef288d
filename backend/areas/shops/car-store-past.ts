/** What the first user has bought in the accessory store so far: an order for each thing that can have become of one. */
import type { CarStoreSkuRecord } from '@/services/api/car-store'
import type { CarStoreOrderLine, CarStoreOrderRecord } from '@/services/api/car-store-checkout'
import type { Code } from '@/services/records'
import { picture, world } from '../../world'
import { dealers } from '../dealers'
import { skus } from './car-store-goods'

/**
 * Status codes are numbers and the time is a Date, so that `statusOf` can compare and subtract
 * them; the detail route in car-store.ts turns them into strings on the way out.
 */
export interface Order extends Omit<CarStoreOrderRecord, 'status' | 'returnStatus' | 'orderDate' | 'orderDetail'> {
  userId: string
  /**
   * `statusOf` works out payment and expiry without writing them back here, so read the status
   * through it.
   */
  status: number
  returnStatus?: number
  createdAt: Date
  cancelledAt?: Date
  /** Points that have expired since they were paid */
  expired?: number
  /** The rights that came with it are used up. */
  used?: boolean
  orderDetail: (CarStoreOrderLine & { commodityId: number })[]
}

type Sku = CarStoreSkuRecord & { good: typeof skus[number]['good'] }
interface Receiver { address?: string, userName?: string, userPhone?: string }

/**
 * Takes the noise out of sums of floats: 0.1 + 0.2 gives 0.30000000000000004, which becomes 0.3.
 */
export const cents = (yuan: number) => Math.round(yuan * 100) / 100

/**
 * Ten points stand for one yuan, and they are rounded for a single piece before the quantity
 * multiplies them: `each` 12.34 and quantity 3 give 123 * 3 = 369 points, but a cost of 37.02.
 * Both sums are filled in whatever the payment method, so the caller decides which one counts.
 */
export function orderLine(sku: Sku, quantity: number, { each, usePointsForDeduction }: { each: Code, usePointsForDeduction: number }, receiver: Receiver = {}) {
  return {
    commodityId: sku.good.id,
    commodityName: sku.good.name,
    specsType: sku.specsType,
    specsImage: sku.specsImage,
    quantity,
    paymentMethod: sku.good.payType,
    integralPay: Math.round(Number(each) * 10) * quantity,
    totalCost: cents(Number(each) * quantity),
    usePointsForDeduction,
    commodityProperty: sku.good.property,
    ...receiver,
  }
}

const MINUTE = 60_000
const DAY = 24 * 60 * MINUTE
const [UNPAID, CANCELLED, SENT, ARRIVING, DONE, RETURNED, AFTER_SALE] = [61600001, 61600002, 61600003, 61600004, 61600005, 61600007, 61600009]
const car = 'LUR8C7G04PA000102'
const home = { address: '四川省成都市武侯区人民南路四段27号 3栋#1201', userName: '林深', userPhone: '13800138000' }
const help = { returnPerson: '何静', returnPhone: '400-820-6700' }

/**
 * Newest first. A repeated id stands for quantity: '7030 7030 7031' is two of 7030 and one of
 * 7031. The generated rows at the end run from 190 to 397 days back, 23 days apart, and take the
 * four item lists in turn.
 */
const past: [age: number, status: number, items: string, more?: Partial<Order> & { kept?: boolean }][] = [
  [10 * MINUTE, UNPAID, '7030 7030 7031'],
  [35 * MINUTE, UNPAID, '7410'],
  [2 * DAY, SENT, '7010', { totalIntegral: 300, logisticsNumber: 'SF1420886017735' }],
  [5 * DAY, ARRIVING, '7110', { logisticsNumber: 'SF1420886011204' }],
  [20 * DAY, DONE, '7210', { vin: car, totalIntegral: 800, expired: 5 }],
  [32 * DAY, DONE, '7410', { isInvoicing: '1', invoiceUrl: 'bill' }],
  [41 * DAY, DONE, '7020 7030 7031 7032 7010 7011', { isInvoicing: '1', invoiceUrl: '' }],
  [55 * DAY, CANCELLED, '7120'],
  [64 * DAY, AFTER_SALE, '7021', { returnStatus: 61611001, mallReturnDTO: help }],
  [80 * DAY, AFTER_SALE, '7011', { returnStatus: 61611002, totalIntegral: 10, refundIntegral: 10, refundExpiredIntegral: 2, mallReturnDTO: help }],
  [96 * DAY, AFTER_SALE, '7120', { returnStatus: 61611005, mallReturnDTO: { ...help, dismissedSuggestions: '商品已拆封使用，不符合七天无理由退货条件' } }],
  [120 * DAY, RETURNED, '7032'],
  [150 * DAY, DONE, '7211', { vin: car, used: true }],
  [171 * DAY, DONE, '7130', { kept: true }],
  ...Array.from({ length: 10 }, (_, i): typeof past[number] => [(190 + 23 * i) * DAY, DONE, ['7030', '7120', '7020 7031', '7410'][i % 4]]),
]

export function pastOrders(): Order[] {
  return past.map(([age, status, items, { kept, ...more } = {}], at) => {
    const createdAt = new Date(Date.now() - age)
    const ids = items.split(' ')
    // The set leaves one line for each id, in the order of first appearance, and the filter counts
    // its pieces. An id that `skus` lacks would throw here.
    const orderDetail = [...new Set(ids)].map((id) => {
      const sku = skus.find(sku => sku.id === id)!
      return { ...orderLine(sku, ids.filter(other => other === id).length, { each: sku.discountAmount ?? sku.specsPrice!, usePointsForDeduction: 12781002 }, more.vin ? {} : home), isCancelOrders: kept ? '99811005' : undefined }
    })
    // The first line decides for the whole order, so the items of a row have to share one way of
    // paying.
    const inPoints = orderDetail[0].paymentMethod === '99891002'
    const cost = cents(orderDetail.reduce((sum, { totalCost }) => sum + totalCost, 0))
    const totalIntegral = inPoints ? orderDetail[0].integralPay : more.totalIntegral
    // Points lower the cash at ten to the yuan: a cost of 500 with 800 points leaves 420.
    const payCost = inPoints ? 0 : cents(cost - (totalIntegral ?? 0) / 10)
    // The order of the fields matters: those after `...more` replace what the row gave. So a row's
    // `invoiceUrl` only says whether there is a picture, and an order paid in points keeps its
    // computed total.
    return {
      orderNo: `VM${createdAt.getTime()}${at}`,
      userId: world.users[0].id,
      status,
      createdAt,
      cancelledAt: status === CANCELLED ? new Date(createdAt.getTime() + 30 * MINUTE) : undefined,
      totalCost: inPoints ? 0 : cost,
      payCost,
      dealerName: at % 3 ? dealers.find(({ dealerCode }) => dealerCode === 'CD001')!.dealerShortname : undefined,
      orderDetail,
      ...more,
      totalIntegral,
      refundCash: more.returnStatus === 61611002 ? payCost : undefined,
      invoiceUrl: more.invoiceUrl && picture('poster', 'invoice', 750, 500),
    }
  })
}
