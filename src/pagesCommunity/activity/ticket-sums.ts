/** What tickets cost, in yuan and in points. */
import type { OfflineActivity } from '@/services/api/activities'
import type { TicketLine } from '@/services/api/tickets'
import type { Code } from '@/services/records'
import { constant, same } from '@/services/words/constant'
import { add, div, mul, sub } from '@/services/words/numbers'

/** How many of each type, in the order of the activity's types; empty while it is typed anew */
export type Counts = (number | '')[]

/** The points that the user puts in, and whether he does */
export interface Points { amount: number, on: boolean }

export const isPointsOnly = ({ pay_type }: OfflineActivity) => same(pay_type, constant.activityPayTypePoint)
export const isMixed = ({ pay_type }: OfflineActivity) => same(pay_type, constant.activityPayTypeMix)

const given = (value?: Code, byDefault = 0) => Number(value ?? byDefault) || 0

/** So many points are worth so many yuan. */
type Rate = [points: number, yuan: number]
const rateOf = ({ point_amount, cash_amount }: OfflineActivity): Rate => [given(point_amount), given(cash_amount)]
const inPoints = (yuan: number, [points, worth]: Rate) => div(mul(yuan, points), worth)
const inYuan = (points: number, [each, worth]: Rate) => div(mul(points, worth), each, 2)

/** Whether there is a price in points at all */
export const takesPoints = (activity: OfflineActivity) => isMixed(activity) && rateOf(activity).every(amount => amount > 0)

function chosen({ ticketList = [] }: OfflineActivity, counts: Counts) {
  return ticketList
    .map(({ ticketType, ticketPrice }, i) => ({ ticketType, price: given(ticketPrice), ticketNum: Number(counts[i]) || 0 }))
    .filter(({ ticketNum }) => ticketNum)
    .map(line => ({ ...line, cost: mul(line.price, line.ticketNum) }))
}

export function sumsOf(activity: OfflineActivity, counts: Counts, points: Points, free = false) {
  const { myCanUsePoint, creditExchangeRate, point_amount, cash_amount } = activity
  const rate = rateOf(activity)
  const total = chosen(activity, counts).reduce((sum, { cost }) => add(sum, cost), 0)
  const balance = given(myCanUsePoint)
  const byBalance = Math.min(balance, inPoints(total, [given(point_amount, 10), given(cash_amount, 1)])) || 0
  const byShare = inPoints(div(mul(total, given(creditExchangeRate)), 100), rate) || 0
  const deduction = inYuan(Math.min(points.amount, byBalance), rate) || 0
  return {
    total,
    balance,
    /** All of it in points */
    price: Math.round(inPoints(total, rate)) || 0,
    /** How many points the balance and the activity's share allow; they may hold a fraction. */
    byBalance,
    byShare,
    /** What the page proposes. Rounded up it would go beyond what is allowed. */
    proposal: Math.floor(Math.min(byBalance, byShare)),
    deduction,
    payable: free || isPointsOnly(activity) ? 0 : points.on ? sub(total, deduction) : total,
  }
}

export type Sums = ReturnType<typeof sumsOf>

/** Why an order cannot go out with these points, and how many may stand in their place. */
export function refusalOf(activity: OfflineActivity, { total, price, balance, byBalance, byShare }: Sums, amount: number): { text: string, amount?: number } | undefined {
  // What a yuan is worth in points has not come.
  if (isPointsOnly(activity) && total > 0 && !price)
    return { text: '暂时无法获取票价，请稍后再试' }
  if (isPointsOnly(activity) && price > balance)
    return { text: '积分不足' }
  if (isMixed(activity) && amount > byBalance)
    return { text: '超出最大可用积分', amount: Math.floor(byBalance) }
  if (isMixed(activity) && amount > byShare)
    return { text: '抱歉，已超过当前活动积分最高抵扣比例', amount: Math.floor(byShare) }
}

/** The back end reads prices as decimals. */
const decimal = (price: number) => Number.isInteger(price) && price ? `${price}.0` : String(price)

export function linesOf(activity: OfflineActivity, counts: Counts, points: Points, free: boolean): TicketLine[] {
  const lines = chosen(activity, counts)
  if (free)
    return lines.map(({ ticketNum, ticketType }) => ({ ticketNum, ticketPrice: '0.0', ticketType, ticketPoint: 0, realAmount: 0 }))

  const rate = rateOf(activity)
  const { payable, deduction } = sumsOf(activity, counts, points)
  const inCash = !isPointsOnly(activity) && !(isMixed(activity) && points.on)
  // Both are used up line by line. Yuan are counted for themselves: of a rounded price in points a line might pay less than nothing.
  let pointsLeft = points.amount
  let yuanLeft = deduction
  return lines.map(({ ticketNum, ticketType, price, cost }) => {
    const line = { ticketNum, ticketPrice: decimal(price), ticketType }
    if (inCash)
      return { ...line, ticketPoint: 0, realAmount: cost }
    const worth = Math.round(inPoints(cost, rate)) || 0
    if (!payable)
      return { ...line, ticketPoint: worth, realAmount: '0.0' }
    const ticketPoint = Math.min(pointsLeft, worth)
    const off = Math.min(yuanLeft, cost)
    pointsLeft -= ticketPoint
    yuanLeft = sub(yuanLeft, off)
    return { ...line, ticketPoint, realAmount: sub(cost, off) }
  })
}
