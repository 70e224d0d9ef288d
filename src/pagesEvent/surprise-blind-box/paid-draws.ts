/** Draws that are paid for and not made yet. They outlive the page: no point is spent without a draw. */
import type { Code } from '@/services/records'
import { user } from '@/services/session'

export interface PaidDraw {
  exchangeId: Code
  /** The server was asked for it and has not answered: it may be made. */
  asked?: boolean
}

const key = 'lottery_paid_draws'
const placeOf = (lotteryId: Code) => `${user.value.id}/${lotteryId}`
const all = (): Record<string, PaidDraw> => uni.getStorageSync(key) || {}

export const paidDraw = (lotteryId: Code): PaidDraw | undefined => all()[placeOf(lotteryId)]

export function keepDraw(lotteryId: Code, draw?: PaidDraw) {
  const { [placeOf(lotteryId)]: _, ...others } = all()
  uni.setStorageSync(key, draw ? { ...others, [placeOf(lotteryId)]: draw } : others)
}
