import type { CarOrderRecord } from '@/services/api/car-orders'
import { same } from '@/services/words/constant'
import { DAY, timeOf } from '@/services/words/dates'

/** What the buyer can do with his order */
export type Offer = 'detail' | 'share' | 'payDeposit' | 'payIntention' | 'payFinal' | 'refund' | 'sign'

const status = { reserved: 99071001, ordered: 99071002, signed: 99071003, done: 99071005, intentionDue: 99071010, depositDue: 99071011 }
const SPECIAL_VEHICLE = 99451002
/** Its buyer pays the deposit elsewhere. */
const NOT_BY_BUYER = 99461001
const TRADE_IN_PENDING = 98071002
const CONTRACT_READY = 90361001
const VEHICLE_FOUND = 99091002

export const awaitsPayment = ({ orderStatus }: CarOrderRecord) => [status.intentionDue, status.depositDue].some(code => same(orderStatus, code))

/** A deposit comes back within a day and before the contract, intention money at any time. */
function refundable({ orderStatus, bigDepositAmount, smallDepositAmount, orderTime, contractStatuus }: CarOrderRecord, now: number): boolean {
  if (same(orderStatus, status.depositDue))
    return true
  if (!Number(bigDepositAmount))
    return same(orderStatus, status.reserved) && Number(smallDepositAmount) > 0
  return same(orderStatus, status.ordered) && now < timeOf(orderTime) + DAY && (!contractStatuus || same(contractStatuus, CONTRACT_READY))
}

/** What an order offers, in the order of its buttons. */
export function offersOf(order: CarOrderRecord, now = Date.now()): Offer[] {
  const is = (code: number) => same(order.orderStatus, code)
  const special = same(order.salesOrderType, SPECIAL_VEHICLE)
  const offers: Record<Offer, boolean> = {
    detail: true,
    share: is(status.done),
    payDeposit: is(status.depositDue) && !(special && same(order.founder, NOT_BY_BUYER)),
    payIntention: is(status.intentionDue),
    payFinal: is(status.signed) && special && !same(order.exchangeApplicationStatus, TRADE_IN_PENDING),
    refund: refundable(order, now),
    sign: is(status.ordered) && same(order.vehicleStatu, VEHICLE_FOUND) && same(order.contractStatuus, CONTRACT_READY),
  }
  return (Object.keys(offers) as Offer[]).filter(offer => offers[offer])
}
