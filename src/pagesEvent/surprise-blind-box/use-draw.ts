import type { useLottery } from './use-lottery'
import type { DrawResultRecord } from '@/services/api/lotteries'
import type { Code } from '@/services/records'
import { ref } from 'vue'
import { useAction } from '@/composables/use-action'
import { userExchangeLotteryApi, userLotteryApi } from '@/services/api/lotteries'
import { Failure, inBackground, needed } from '@/services/clients/failure'
import { open } from '@/services/navigation'
import { dispatcher } from '@/services/navigation/dispatcher'
import { withLoading } from '@/services/notices/mask'
import { ask } from '@/services/notices/messages'
import { sendOnce } from '@/services/send-once'
import { isLogged } from '@/services/session'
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

const drawn = { title: '奖品已经抽出', text: '请先到我的奖品中查看。', confirm: '查看奖品' }

/** One draw, from the tap over its price to what the server has drawn. */
export function useDraw({ query, lottery, load, count, track }: ReturnType<typeof useLottery>, { allowed, play, show }: DrawOptions) {
  const won = ref<DrawResultRecord>()

  const draw = (lotteryId: Code, exchangeId: Code = '') => needed(userLotteryApi({ activityId: query.activityId, lotteryId, exchangeId }))

  /** Spends the points for a draw, unless one is still owed for those that were spent before. */
  async function drawPaid(lotteryId: Code): Promise<DrawResultRecord> {
    const { exchangeId, asked } = paidDraw(lotteryId) ?? { exchangeId: await needed(userExchangeLotteryApi({ activityId: query.activityId, lotteryId })) }
    keepDraw(lotteryId, { exchangeId, asked: true })
    count()
    try {
      const prize = await draw(lotteryId, exchangeId)
      keepDraw(lotteryId)
      return prize
    }
    catch (reason) {
      // What is refused is still owed, unless an answer was lost before: that may have been a prize.
      if (reason instanceof Failure && reason.answered)
        keepDraw(lotteryId, asked ? undefined : { exchangeId })
      throw reason
    }
  }

  const start = useAction(async () => {
    if (!allowed())
      return false
    if (!isLogged()) {
      dispatcher()
      return false
    }
    const record = await withLoading(load())
    const { lotteryId, buyPoint, remainCount } = record
    const way = !remainCount && paidDraw(lotteryId) ? 'buy' : nextDraw(record)
    if (way === 'none')
      throw new Failure('您的免费抽奖次数已用完')
    track.trackButtonEvent('raffle_btn_click', { button_name: '抽奖点击' })
    if (way === 'ask' && !await ask({ text: `是否消耗 ${buyPoint} 积分参与抽奖`, confirm: '确定抽奖', cancel: '', align: 'center', closable: true }))
      return

    const { activityId } = query
    const prize = await sendOnce({ activityId, lotteryId }, async () => {
      const prize = await withLoading(way === 'free' ? draw(lotteryId) : drawPaid(lotteryId))
      // Whoever leaves meanwhile has not seen it either.
      await play(lottery.value!.lotteryPrizeList.findIndex(({ id }) => same(id, prize.prizeId)))
      return prize
    }, {
      show: () => open('/pagesEvent/surprise-blind-box/detail/index', { activityId, lotteryId }),
      unheard: { title: '没有收到抽奖结果', text: '奖品可能已经抽出，请先到我的奖品中查看，以免重复抽奖。', confirm: '查看奖品' },
      made: drawn,
      again: drawn,
    })
    if (!prize)
      return
    won.value = prize
    show()
  }, {
    then() {
      inBackground(load)
      count()
    },
  })

  return { start, won }
}
