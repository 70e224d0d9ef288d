/*
 * Takes a prize from the tap on its button to the page where its winner finds it. `follow` opens
 * that page for a prize already ordered and otherwise starts the claim. A card is exchanged at
 * once, while goods stop at the question for an address, and `order` goes on with the answer. Both
 * ways end in `receive`, which sends, closes the question, reloads the prizes and offers to open
 * the page.
 */
import type { PrizeAddressRecord, UserPrizeRecord } from '@/services/api/lotteries'
import { useAction } from '@/composables/use-action'
import { exchangeCardForLottery, orderApi } from '@/services/api/lotteries'
import { Failure, needed } from '@/services/clients/failure'
import { checkUserAuthName } from '@/services/login/identity'
import { open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { ask } from '@/services/notices/messages'
import { sendOnce } from '@/services/send-once'
import { constant, isYes, same } from '@/services/words/constant'
import { orderOf } from './delivery'

const CARD_OF_RIGHTS = 98971001

interface ClaimOptions {
  /** Loads the prizes anew. */
  load: () => Promise<unknown>
  /** Asks where a prize shall go … */
  ask: () => void
  /** … and ends the question. */
  end: () => void
  report: (properties: Record<string, unknown>) => void
}

/** Here an answer that has come may say no by itself. */
const refusal = (message = '') => new Failure(message, false, { resultCode: 500 })

/** How a prize comes to its winner: goods are ordered, a card is exchanged. Points and others come by themselves. */
export function useClaim({ load, ask: askWhere, end, report }: ClaimOptions) {
  // Carries the prize from `ship` to `order`, which is given only an address and so must not run
  // before `ship` has set it.
  let claimed: UserPrizeRecord | undefined

  /** `show` is the page where the prize is then. */
  async function receive({ detailId }: UserPrizeRecord, send: () => Promise<true>, show: string, unheard = {}) {
    // The prize's `detailId` is the key for `sendOnce`. If sending throws, the question stays open
    // and nothing is reloaded here; if it resolves to something falsy, both still happen, but no
    // success is announced.
    const received = await withLoading(sendOnce({ prize: detailId }, send, { show, stays: true, unheard, made: { text: '领取成功', confirm: '去查看' } }))
    end()
    await load()
    if (received && await ask({ title: '领取成功', text: '感谢您的参与,您的奖品已发放成功,快去查看吧!', confirm: '去查看', cancel: '', align: 'center', closable: true }))
      open(show)
  }

  const orders = '/pagesShopOrder/order/orderList'
  const cards = '/pagesMine/equity-center/index?activeNum=1'

  const exchange = (prize: UserPrizeRecord) => receive(prize, async () => {
    const { cardId, detailId, cardQuantity: number } = prize
    if (!await exchangeCardForLottery({ cardId, detailId, number }))
      throw refusal()
    return true
  }, cards, { title: '没有收到领取结果', text: '卡券可能已经发放，请先到我的卡券中查看。', confirm: '去查看' })

  async function ship(prize: UserPrizeRecord) {
    if (!await withLoading(checkUserAuthName()))
      return
    // Set before the question opens, because the answer to it leads straight to `order`.
    claimed = prize
    askWhere()
  }

  // A prize type without an entry gets no label from `wayOf`. `follow` reads the entry unchecked,
  // so it may only be called for prizes that have a label.
  const ways: Record<string, { claim: (prize: UserPrizeRecord) => unknown, pageOf: (prize: UserPrizeRecord) => string }> = {
    [constant.prizeTypeForBoutique]: { claim: ship, pageOf: () => orders },
    [constant.prizeTypeForCard]: { claim: exchange, pageOf: ({ cardType }) => `${cards}&isQy=${same(cardType, CARD_OF_RIGHTS) ? 1 : 0}` },
  }

  const wayOf = ({ prizeType, isOrdered }: UserPrizeRecord) => ways[prizeType] && (isYes(isOrdered) ? '去查看' : '去领取')
  const follow = useAction((prize: UserPrizeRecord) => isYes(prize.isOrdered) ? open(ways[prize.prizeType].pageOf(prize)) : ways[prize.prizeType].claim(prize), { otherwise: load })

  const order = useAction((address: PrizeAddressRecord) => {
    const { prizeId = '', prizeName = '' } = claimed!
    report({ button_name: '抽奖领取礼物点击', prizeId_var: prizeId, prizeName_var: prizeName })
    return receive(claimed!, async () => {
      const { resultCode, message } = await needed(orderApi(orderOf(claimed!, address)))
      // A message counts as a no even beside a `resultCode` of 200, and its text goes into the
      // failure.
      if (!same(resultCode, 200) || message)
        throw refusal(message)
      return true
    }, orders)
  }, { otherwise: load })

  return { wayOf, follow, order, ordering: order.running }
}
