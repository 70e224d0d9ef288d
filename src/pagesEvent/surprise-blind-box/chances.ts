/** What the next draw costs, and how the pages say so. */
import type { PaidDraw } from './paid-draws'
import type { LotteryRecord } from '@/services/api/lotteries'
import { isYes } from '@/services/words/constant'

type Counts = Pick<LotteryRecord, 'remainCount' | 'buyPoint' | 'hasExchanged'>

/** Whether the next draw costs points */
export const isBought = ({ remainCount, buyPoint }: Counts) => !remainCount && Number(buyPoint) > 0

/** Whoever has bought a draw before knows the price, and is not asked again, unless points may have gone for nothing. */
export function nextDraw(lottery: Counts, paid?: PaidDraw): 'none' | 'free' | 'ask' | 'buy' {
  if (paid?.exchangeId)
    return 'free'
  if (isBought(lottery))
    return isYes(lottery.hasExchanged) && !paid ? 'buy' : 'ask'
  return !lottery.remainCount && lottery.buyPoint === undefined ? 'none' : 'free'
}

/** Beside the button of a blind box */
export const boxNote = ({ remainCount, buyPoint }: Counts) => remainCount ? `x${remainCount}` : buyPoint ? `${buyPoint}积分/次` : ''

/** In the middle of a wheel */
export const wheelNote = ({ remainCount, buyPoint }: Counts) => remainCount ? `${remainCount}次内免费` : buyPoint ? `${buyPoint}积分/次` : ''

/** Below a wheel or a grid */
export function chanceNote(lottery: Counts, isGrid: boolean): string {
  if (isBought(lottery))
    return `可消耗${lottery.buyPoint}积分抽取`
  return isGrid ? `您还有${lottery.remainCount ?? 0}次免费抽奖机会` : ''
}
