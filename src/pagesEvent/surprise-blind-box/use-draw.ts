import type { useLottery } from './use-lottery'
import type { DrawResultRecord, LotteryRecord } from '@/services/api/lotteries'
import type { Code } from '@/services/clients/records'
import { ref } from 'vue'
import { useAction, withLoading } from '@/composables/use-action'
import { userExchangeLotteryApi, userLotteryApi } from '@/services/api/lotteries'
import { Failure, inBackground, needed } from '@/services/clients/failure'
import { ask } from '@/services/notices/messages'
import { isLogged } from '@/services/session'
import { dispatcher } from '@/services/session/dispatcher'
import { same } from '@/services/words/constant'
import { nextDraw } from './chances'
import { keepDraw, paidDraw } from './paid-draws'

interface DrawOptions {
  /** Whether the page may draw at all */
  allowed: () => boolean
  /** Plays up to the prize at this place of the list; -1: it is not among them. */
  play: (place: number) => Promise<void> | undefined
  /** Shows what was won. */
  show: () => void
}

/** One draw, from the tap over its price to what the server has drawn. */
export function useDraw({ query, lottery, load, count, track }: ReturnType<typeof useLottery>, { allowed, play, show }: DrawOptions) {
  const won = ref<DrawResultRecord>()

  /** The id for which the next draw is owed, after the points are spent; empty for a free one. Nothing when the user would not. */
  async function pay({ lotteryId, buyPoint }: LotteryRecord, way: ReturnType<typeof nextDraw>): Promise<Code | undefined> {
    if (way === 'free')
      return ''
    if (way === 'ask' && !await ask({ text: `是否消耗 ${buyPoint} 积分参与抽奖`, confirm: '确定抽奖', cancel: '', align: 'center', closable: true }))
      return
    const exchangeId = await userExchangeLotteryApi({ activityId: query.activityId, lotteryId })
    if (!exchangeId)
      throw new Failure('')
    keepDraw(lotteryId, exchangeId)
    count()
    return exchangeId
  }

  async function draw(lotteryId: Code, exchangeId: Code, again: boolean): Promise<DrawResultRecord> {
    try {
      const prize = await needed(userLotteryApi({ activityId: query.activityId, lotteryId, exchangeId }))
      keepDraw(lotteryId)
      return prize
    }
    catch (reason) {
      // The lost answer to the first try may have been a prize: then nothing is owed any more.
      if (again && reason instanceof Failure && reason.answered)
        keepDraw(lotteryId)
      throw reason
    }
  }

  async function attempt(): Promise<DrawResultRecord | undefined> {
    const record = await load()
    const owed = paidDraw(record.lotteryId)
    const way = nextDraw(record)
    if (!owed && way === 'none')
      throw new Failure('您的免费抽奖次数已用完')
    track.trackButtonEvent('raffle_btn_click', { button_name: '抽奖点击' })
    const exchangeId = owed || await pay(record, way)
    return exchangeId === undefined ? undefined : draw(record.lotteryId, exchangeId, Boolean(owed))
  }

  const start = useAction(async () => {
    if (!allowed())
      return
    if (!isLogged())
      return dispatcher()
    const prize = await withLoading(attempt())
    if (!prize)
      return
    await play(lottery.value!.lotteryPrizeList.findIndex(({ id }) => same(id, prize.prizeId)))
    won.value = prize
    show()
    inBackground(load)
    count()
  })

  return { start, won }
}
