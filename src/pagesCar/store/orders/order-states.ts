/** What an order is at, and what can be done with it. */
import type { CarStoreOrderRecord } from '@/services/api/car-store-checkout'
import type { CarStoreOrderRow } from '@/services/api/car-store-orders'
import type { Code } from '@/services/records'
import { BENEFIT } from '@/services/car-store'
import { constant, same } from '@/services/words/constant'
import { isEmpty } from '@/services/words/texts'

export const UNPAID = 61600001
export const CANCELLED = 61600002
export const COMPLETED = 61600005
export const RETURNING = 61600009
export const REFUNDED = 61611002
export const REJECTED = 61611005

/** Cannot be sent back */
const KEPT = '99811005'

const MINUTE = 60_000
/** ms in which an order has to be paid */
const LIFE = 30 * MINUTE
/** ms by which a phone's clock may be behind */
const SLOW = 5 * MINUTE

/** Moments come without their zone: by the clock of the phone's place, by China's, which differ abroad, or in UTC. */
const ZONES = ['', '+08:00', 'Z']

/**
 * An order is as young as it can be, but not still to come. Read so, one of eight hours ago may look new; by then the
 * server has cancelled what nobody paid. The other way round new orders would look cancelled.
 */
function momentOf(written: Code, now: number): number {
  const text = String(written).trim()
  if (/^\d+$/.test(text))
    return Number(text)
  const [, day, time] = /^(\d{4}-\d\d-\d\d)[ T](\d\d:\d\d:\d\d)/.exec(text) ?? []
  if (!day)
    return Date.parse(text.replace(/\s+/, 'T'))
  const readings = ZONES.map(zone => Date.parse(`${day}T${time}${zone}`))
  const past = readings.filter(reading => reading <= now + SLOW)
  return past.length ? Math.max(...past) : Math.min(...readings)
}

type Made = Pick<CarStoreOrderRow, 'createdAt' | 'orderCreateTime' | 'createTime'>

/** How long an order still waits for its payment; nothing once that is over. */
export function countdownOf({ createdAt, orderCreateTime, createTime }: Made, now: number): string {
  const written = createdAt ?? orderCreateTime ?? createTime
  const made = isEmpty(written) ? 0 : momentOf(written!, now)
  const left = made > 0 ? Math.floor(Math.min(LIFE, made + LIFE - now) / MINUTE) : 0
  return made > 0 && left < 1 ? '' : `00:${String(left).padStart(2, '0')}后取消订单`
}

/** Whether an order is paid, as far as its status tells. One that has no name says nothing. */
export const isPaid = (status: Code) => constant.mallOrderStatus[Number(status)] ? ![UNPAID, CANCELLED].some(unpaid => same(unpaid, status)) : undefined

/** What can be done with an order in the list, and what on its own page */
export type RowOffer = '取消订单' | '去支付' | '查看权益'
export type RecordOffer = '售后申请' | '查看发票'

const made = <T>(...offers: [offer: T, made: boolean][]) => offers.flatMap(([offer, made]) => made ? offer : [])

export interface OrderTab { key: string, label: string }

/** One for all rows of a page */
export interface Clock { readonly now: number }

/** "全部" and a tab for each status. Keys that are numbers come in their order, whatever the server's was. */
export function tabsOf([statuses = {}]: Record<string, Record<string, string>>[]): OrderTab[] {
  return [
    { key: '', label: '全部' },
    ...Object.entries(statuses).flatMap(([key, names]) => Object.values(names).map(label => ({ key, label }))),
  ]
}

/** An order in the list, in one go: what it is at, how long it waits, and what it offers. Only one that waits reads the clock, and is drawn anew with it. */
export function rowState(order: CarStoreOrderRow, tabs: OrderTab[], clock: Clock) {
  const { status, returnState, commodityProperty } = order
  const countdown = same(status, UNPAID) ? countdownOf(order, clock.now) : ''
  const over = same(status, CANCELLED) || (same(status, UNPAID) && !countdown)
  const label = over
    ? '已取消'
    : same(status, RETURNING)
      ? same(returnState, REJECTED) ? '已处理' : constant.returnStatus[Number(returnState)]
      : tabs.find(({ key }) => same(key, status))?.label
  // Even an order whose time is over can be paid.
  const offers = made<RowOffer>(['取消订单', Boolean(countdown)], ['去支付', same(status, UNPAID)], ['查看权益', same(status, COMPLETED) && same(commodityProperty, BENEFIT)])
  return { countdown, label: label ?? '--', offers }
}

const messages: Record<string, string> = {
  61611001: '您的退货申请已提交，请耐心等待！',
  61611002: 'Quro已同意您的退款申请！',
  61611003: 'Quro已同意您的退货申请，请及时退回商品！',
  61611004: 'Quro已同意您的换货申请，请及时退回商品！',
  61611005: 'Quro已驳回您的申请！',
}

/** An order on its own page */
export function recordState({ status, returnStatus, isInvoicing, orderDetail }: CarStoreOrderRecord) {
  const [returning, completed] = [same(status, RETURNING), same(status, COMPLETED)]
  return {
    label: (returning ? constant.returnStatus[Number(returnStatus)] : constant.mallOrderStatus[Number(status)]) ?? '--',
    message: returning ? messages[String(returnStatus)] : undefined,
    offers: made<RecordOffer>(['售后申请', completed && !orderDetail.some(({ isCancelOrders }) => same(isCancelOrders, KEPT))], ['查看发票', completed && same(isInvoicing, 1)]),
  }
}
