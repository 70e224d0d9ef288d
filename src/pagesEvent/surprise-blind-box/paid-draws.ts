/**
 * Draws that points were spent for. They outlive the page: no point is spent without a draw. Whether the user has seen
 * what became of the last one, `sendOnce` knows.
 */
import type { Code } from '@/services/records'
import { user } from '@/services/session'

/** What `sendOnce` knows a draw by, until its user has seen his prizes */
export const drawIn = (lotteryId?: Code) => `draw ${lotteryId}`

export interface PaidDraw {
  /** Empty where it was not heard: no points pay for the next draw without a question. */
  exchangeId: Code
  /** The server was asked for the draw, and has not answered. */
  asked?: boolean
  /** How many prizes he had then, if anybody knows */
  prizes?: number
}

const keyOf = (lotteryId: Code) => `lottery_paid_${user.value.id}_${lotteryId}`

/** Whether there are more prizes than before. Where either list could not be read, an old one would pass for a new one. */
export const hasMore = (now?: number, before = now) => now !== undefined && now > before!

/** What is still to be drawn. Where he has more prizes than before, it has been. */
export function paidDraw(lotteryId: Code, prizes?: number): PaidDraw | undefined {
  const paid: PaidDraw | undefined = uni.getStorageSync(keyOf(lotteryId)) || undefined
  return hasMore(prizes, paid?.prizes) ? undefined : paid
}

export const keepDraw = (lotteryId: Code, draw?: PaidDraw) => draw ? uni.setStorageSync(keyOf(lotteryId), draw) : uni.removeStorageSync(keyOf(lotteryId))
