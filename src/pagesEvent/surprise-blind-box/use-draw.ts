import type { PaidDraw } from './paid-draws'
import type { useLottery } from './use-lottery'
import type { DrawResultRecord, UserPrizeRecord } from '@/services/api/lotteries'
import type { Code } from '@/services/records'
import { ref } from 'vue'
import { useAction } from '@/composables/use-action'
import { queryLotteryResultApi, userExchangeLotteryApi, userLotteryApi } from '@/services/api/lotteries'
import { Failure, inBackground, needed, quietly, readFirst } from '@/services/clients/failure'
import { dispatcher } from '@/services/navigation/dispatcher'
import { withLoading } from '@/services/notices/mask'
import { ask } from '@/services/notices/messages'
import { sendOnce } from '@/services/send-once'
import { isLogged } from '@/services/session'
import { same } from '@/services/words/constant'
import { nextDraw } from './chances'
import { drawIn, hasMore, keepDraw, paidDraw } from './paid-draws'

interface DrawOptions {
  /** Whether the page may draw at all */
  allowed: () => boolean
  /** Plays up to the prize at this place of the list; -1: it is not among them. */
  play: (place: number) => Promise<void> | undefined
  /** Shows what was won. */
  show: () => void
}

/** One draw, from the tap over its price to what the server has drawn. */
export function useDraw({ query, page, renew, count, track }: ReturnType<typeof useLottery>, { allowed, play, show }: DrawOptions) {
  const won = ref<DrawResultRecord>()

  /** Nobody misses them: they only help where an answer is lost. */
  const prizesOf = (lotteryId: Code) => quietly(async () => (await queryLotteryResultApi({ activityId: query.activityId, lotteryId }))?.prizeList ?? [], undefined)
  const newest = (prizes: UserPrizeRecord[]) => [...prizes].sort((a, b) => (b.lotteryTime ?? '').localeCompare(a.lotteryTime ?? ''))[0]

  /** Nobody gives the id back where it is lost: the points may be gone, and the next ones are asked for. */
  async function pay(lotteryId: Code): Promise<Code> {
    keepDraw(lotteryId, { exchangeId: '' })
    try {
      return await needed(userExchangeLotteryApi({ activityId: query.activityId, lotteryId }))
    }
    catch (reason) {
      if (reason instanceof Failure && reason.unheard)
        throw new Failure('没有收到兑换结果，积分可能已经扣除')
      keepDraw(lotteryId)
      throw reason
    }
  }

  /** What the server draws. Where its answer is lost, a prize more than before tells of it. */
  async function draw(lotteryId: Code, buys: boolean, before?: number, paid?: PaidDraw): Promise<DrawResultRecord> {
    const exchangeId = paid?.exchangeId || (buys ? await pay(lotteryId) : '')
    keepDraw(lotteryId, { exchangeId, asked: true, prizes: before })
    // Later it would tell of points that are won before the user has seen it.
    if (buys)
      await quietly(count, undefined)
    try {
      const prize = await needed(userLotteryApi({ activityId: query.activityId, lotteryId, exchangeId }))
      keepDraw(lotteryId)
      return prize
    }
    catch (reason) {
      const refused = reason instanceof Failure && reason.answered
      const now = refused ? undefined : await prizesOf(lotteryId)
      const made = now && hasMore(now.length, before)
      // What is refused is still owed, unless an answer was lost before: that may have been a draw without a prize.
      if (made || refused)
        keepDraw(lotteryId, refused && exchangeId && !paid?.asked ? { exchangeId } : undefined)
      if (made)
        return newest(now)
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
    const [record, prizes] = await withLoading(Promise.all([readFirst(renew()), prizesOf(page.data!.lotteryId)]))
    const { lotteryId, buyPoint } = record
    const paid = paidDraw(lotteryId, prizes?.length)
    const way = nextDraw(record, paid)
    if (way === 'none')
      throw new Failure('您的免费抽奖次数已用完')
    track.trackButtonEvent('raffle_btn_click', { button_name: '抽奖点击' })
    if (way === 'ask' && !await ask({ text: `是否消耗 ${buyPoint} 积分参与抽奖`, confirm: '确定抽奖', cancel: '', align: 'center', closable: true }))
      return

    const prize = await withLoading(sendOnce(drawIn(lotteryId), () => draw(lotteryId, way !== 'free', prizes?.length, paid), {
      show: `/pagesEvent/surprise-blind-box/detail/index?activityId=${query.activityId}&lotteryId=${lotteryId}`,
      stays: true,
      unheard: { title: '没有收到抽奖结果', text: '奖品可能已经抽出，请先到我的奖品中查看，以免重复抽奖。', confirm: '查看奖品' },
      made: { title: '奖品已经抽出', text: '请先到我的奖品中查看。', confirm: '查看奖品' },
    }))
    if (!prize)
      return
    await play(record.lotteryPrizeList.findIndex(({ id }) => same(id, prize.prizeId)))
    won.value = prize
    show()
  }, {
    renew() {
      inBackground(renew)
      inBackground(count)
    },
  })

  return { start, won }
}
