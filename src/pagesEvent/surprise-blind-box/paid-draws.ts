/** Draws that the user has not seen the end of. They outlive the page: no point is spent without a draw. */
import type { Code } from '@/services/records'
import { user } from '@/services/session'

export interface OpenDraw {
  /** What has paid for it; empty for a free one */
  exchangeId: Code
  /** How many prizes he had when the server was asked for it. It has not answered: the draw may be made. */
  prizes?: number
}

const key = 'lottery_paid_draws'
const placeOf = (lotteryId: Code) => `${user.value.id}/${lotteryId}`
const all = (): Record<string, OpenDraw> => uni.getStorageSync(key) || {}

export const openDraw = (lotteryId: Code): OpenDraw | undefined => all()[placeOf(lotteryId)]

export function keepDraw(lotteryId: Code, draw?: OpenDraw) {
  const { [placeOf(lotteryId)]: _, ...others } = all()
  uni.setStorageSync(key, draw ? { ...others, [placeOf(lotteryId)]: draw } : others)
}
