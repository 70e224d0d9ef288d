import type { PaidDraw } from './paid-draws'
import type { useLottery } from './use-lottery'
import type { DrawResultRecord, LotteryRecord } from '@/services/api/lotteries'
import type { Code } from '@/services/clients/records'
import { ref } from 'vue'
import { useAction, withLoading } from '@/composables/use-action'
import { userExchangeLotteryApi, userLotteryApi } from '@/services/api/lotteries'
import { Failure, inBackground, needed } from '@/services/clients/failure'
import { open } from '@/services/navigation'
import { ask } from '@/services/notices/messages'
import { sendOnce } from '@/services/send-once'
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

  /** Spends the points for one draw; nothing when the user would not. */
  async function pay({ lotteryId, buyPoint }: LotteryRecord, asks: boolean): Promise<PaidDraw | undefined> {
    if (asks && !await ask({ text: `是否消耗 ${buyPoint} 积分参与抽奖`, confirm: '确定抽奖', cancel: '', align: 'center', closable: true }))
      return
    const exchange = { activityId: query.activityId, lotteryId }
    const exchangeId = await sendOnce(exchange, () => needed(userExchangeLotteryApi(exchange)), {
      show: () => open('/pagesMine/integral/index'),
      unheard: { title: '没有收到兑换结果', text: '抽奖机会可能已经兑换，请先查看我的积分，以免重复消耗。', confirm: '查看积分' },
      made: { text: '抽奖机会已兑换', confirm: '查看积分' },
    })
    if (!exchangeId)
      return void count()
    keepDraw(lotteryId, { exchangeId })
    count()
    return { exchangeId }
  }

  const draw = (lotteryId: Code, exchangeId: Code = '') => needed(userLotteryApi({ activityId: query.activityId, lotteryId, exchangeId }))

  async function drawPaid(lotteryId: Code, { exchangeId, asked }: PaidDraw): Promise<DrawResultRecord> {
    keepDraw(lotteryId, { exchangeId, asked: true })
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

  /** What the server has drawn; nothing when the user would not pay. */
  async function attempt(): Promise<DrawResultRecord | undefined> {
    const record = await load()
    const { lotteryId, remainCount } = record
    const owed = remainCount ? undefined : paidDraw(lotteryId)
    const way = nextDraw(record)
    if (!owed && way === 'none')
      throw new Failure('您的免费抽奖次数已用完')
    track.trackButtonEvent('raffle_btn_click', { button_name: '抽奖点击' })
    if (!owed && way === 'free')
      return draw(lotteryId)
    const paid = owed ?? await pay(record, way === 'ask')
    return paid && drawPaid(lotteryId, paid)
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
