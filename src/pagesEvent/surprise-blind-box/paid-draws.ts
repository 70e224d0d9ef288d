/** Draws that are paid for and not made yet. They outlive the page: no point is spent without a draw. */
import type { Code } from '@/services/clients/records'
import { user } from '@/services/session'

const key = 'lottery_paid_draws'
const placeOf = (lotteryId: Code) => `${user.value.id}/${lotteryId}`
const all = (): Record<string, Code> => uni.getStorageSync(key) || {}

/** Its exchange id; empty where nothing is owed. */
export const paidDraw = (lotteryId: Code): Code => all()[placeOf(lotteryId)] ?? ''

export function keepDraw(lotteryId: Code, exchangeId?: Code) {
  const { [placeOf(lotteryId)]: _, ...others } = all()
  uni.setStorageSync(key, exchangeId ? { ...others, [placeOf(lotteryId)]: exchangeId } : others)
}
