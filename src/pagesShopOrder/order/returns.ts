/** How long an order can be paid, what can be sent back, for how long, and what orders and returns come to. */
import type { ShopAfterSaleRecord } from '@/services/api/after-sales'
import type { ShopOrderLineRecord, ShopOrderRecord } from '@/services/api/orders'
import { same } from '@/services/words/constant'
import { DAY, getTimeLength, startOfDay, timeOf } from '@/services/words/dates'
import { WITHDRAWN } from './codes'

type Due = Pick<ShopOrderRecord, 'orderStatus' | 'payEndTime' | 'dapShop'>

/** Parts that a dealer hands over are paid there, and not in the app. */
export const isPayable = ({ orderStatus, dapShop }: Due) => same(orderStatus, 1) && !dapShop
/** Hours and minutes that are left for it */
export const timeToPay = ({ payEndTime = 0 }: Due = {}) => getTimeLength(Math.max(0, payEndTime - Date.now()))

/** Days after its end from which an order takes an invoice although everything was sent back */
const INVOICE_REST = 181

/** Refused and withdrawn ones leave the goods free for another. */
const holding = ['1', '4', '5', '6', '7', '8']

export const isGift = ({ buyType }: Pick<ShopOrderLineRecord, 'buyType'>) => same(buyType, 4)
const inPoints = ({ buyType }: ShopOrderLineRecord) => same(buyType, 2)
const inMoney = (line: ShopOrderLineRecord) => !inPoints(line)

const linesOf = ({ quroAfterSalesSkuList, quroOrderShopSkuList }: Partial<OrderRow>) => quroAfterSalesSkuList ?? quroOrderShopSkuList ?? []
const covers = (entry: ShopAfterSaleRecord, { skuId }: ShopOrderLineRecord) => linesOf(entry).some(line => same(line.skuId, skuId))

/** The return that a line leads to */
export const returnOf = (line: ShopOrderLineRecord, returns: ShopAfterSaleRecord[]) => returns.find(entry => !same(entry.afterOrderStatus, WITHDRAWN) && covers(entry, line))

/** Gifts stay with the user and are no goods to send back. */
export function returnable(order: ShopOrderRecord, returns: ShopAfterSaleRecord[]): ShopOrderLineRecord[] {
  return linesOf(order).filter(line => !isGift(line) && !returns.some(entry => holding.includes(String(entry.afterOrderStatus)) && covers(entry, line)))
}

/** Whether goods can still be sent back. Without a limit, or before the order was completed, they can. */
export const isOpen = ({ endTime }: ShopOrderRecord, days: number) => !endTime || days === 0 || Date.now() - timeOf(endTime) <= days * DAY

export function takesInvoice(order: ShopOrderRecord, canReturn: boolean): boolean {
  const { endTime } = order
  return sumOf(linesOf(order), ({ payRealPrice }) => payRealPrice) > 0 && (canReturn || (Boolean(endTime) && Date.now() > startOfDay(timeOf(endTime)) + INVOICE_REST * DAY))
}

/** Amounts come as numbers or as texts. */
export const sumOf = <T>(items: T[], value: (item: T) => unknown) => items.reduce((sum, item) => sum + (Number(value(item)) || 0), 0)

const times = (field: 'realPrice' | 'integral') => (line: ShopOrderLineRecord) => Number(line[field] ?? 0) * Number(line.quantity ?? 0)

/** The goods before anything is taken off: fen, and points */
export function goodsOf(order: ShopOrderRecord) {
  const lines = linesOf(order)
  return {
    money: sumOf(lines, line => (same(line.buyType, 3) && times('realPrice')(line)) || line.payRealPrice),
    points: sumOf(lines.filter(inPoints), times('integral')),
  }
}

/** What comes back */
export function refundOf(entry: ShopAfterSaleRecord) {
  const lines = linesOf(entry)
  return {
    money: sumOf(lines.filter(inMoney), ({ payRealPrice }) => payRealPrice),
    points: sumOf(lines.filter(inPoints), ({ payIntegral }) => payIntegral),
  }
}

/** A row of the list: an order, or a return that looks like one */
export type OrderRow = Omit<ShopOrderRecord, 'id'> & Partial<ShopAfterSaleRecord> & { id: string | number }

export function rowOf(entry: ShopAfterSaleRecord): OrderRow {
  const lines = linesOf(entry)
  return { ...entry, id: entry.afterOrderId, payAmount: sumOf(lines.filter(inMoney), times('realPrice')), integralNum: sumOf(lines.filter(inPoints), times('integral')), quroOrderShopSkuList: lines }
}
