/** What an order's goods cost for one vehicle, and what points take off. */
import type { CarStoreSkuRecord, CarStoreVehiclePrice } from '@/services/api/car-store'
import type { CarStoreConfirmLine, CarStoreSums } from '@/services/api/car-store-checkout'
import type { Code } from '@/services/records'
import { clamp } from 'es-toolkit'
import { isInPoints, LESS_POINTS, pointsOf } from '@/services/car-store'
import { same } from '@/services/words/constant'
import { add, div, mul, sub } from '@/services/words/numbers'
import { isEmpty } from '@/services/words/texts'

export interface ConfirmLine extends CarStoreConfirmLine {
  num: number
  /** Of the cart's line; empty for what is bought at once */
  shopId: Code
  /** The user pays with points what could be paid in either way. */
  inPoints?: boolean
  /** Why it is cheaper */
  discountType?: Code
}

export const costOf = ({ discountAmount, specsPrice }: CarStoreSkuRecord) => isEmpty(discountAmount) ? specsPrice : discountAmount!

/** The line as it is sold for a vehicle that something special may hold for. */
export function pricedFor(line: ConfirmLine, special?: CarStoreVehiclePrice | null): ConfirmLine {
  if (!special)
    return line
  const { type, discountType, amount } = special
  const takes = String(discountType) !== String(type) || Number(amount) > Number(costOf(line))
  return { ...line, discountType: type, discountAmount: takes ? amount : line.discountAmount }
}

/** The points that the order needs, whatever else is paid with money */
export const pointsNeeded = (lines: ConfirmLine[]) => lines.filter(line => line.inPoints || isInPoints(line)).reduce((sum, line) => sum + pointsOf(line) * line.num, 0)

export interface Deduction {
  /** The user pays without. */
  off: boolean
  /** As many as he has asked for; all that are usable as long as he has not */
  wanted?: number
}

/** How many points may take something off, and how many do. What is paid with points alone needs its own first. */
export function deducted(lines: ConfirmLine[], available: number, { off, wanted }: Deduction) {
  const most = lines.filter(({ payType }) => same(payType, LESS_POINTS)).reduce((sum, line) => sum + pointsOf(line), 0)
  const usable = clamp(available - pointsNeeded(lines), 0, most)
  return { usable, used: off ? 0 : Math.min(wanted ?? usable, usable) }
}

/** What is wrong with points as they were typed; nothing where they can be taken. */
export function deductionFault(text: string, usable: number): string | undefined {
  if (isEmpty(text))
    return '请输入抵扣积分'
  if (!/^\d+$/.test(text.trim()))
    return '抵扣积分应为整数'
  return Number(text) > usable ? `抵扣积分不能超过${usable}` : undefined
}

/** What the user saves against the list prices, in yuan */
export function saved(lines: ConfirmLine[], { sumPrices, sumIntegral }: CarStoreSums): number {
  const listed = lines.reduce((sum, { specsPrice, num }) => add(sum, mul(Number(specsPrice ?? 0), num)), 0)
  return sub(listed, add(Number(sumPrices), div(Number(sumIntegral), 10)))
}
