import type { Code } from '@/services/clients/records'
import { withLoading } from '@/composables/use-action'
import { Failure, SessionEnded } from '@/services/clients/failure'
import { getCurrentPagesId, open } from '@/services/navigation'
import { ask } from '@/services/notices/messages'

/** An order that exists: its id, and the way to its payment where there is one. */
export interface Placed { id: Code, pay?: () => void }

/** Whoever leaves the page while his order is on its way cannot send it again from another one. */
let underway = false

/** Leads a buyer who would order again to the orders that he has. */
async function showOrders(title: string, text: string) {
  if (await ask({ title, text, confirm: '查看订单' }))
    open('/pagesMine/order/car')
}

/** Sends a page's order, once, and goes on to its payment. `lost` stands over the word that no answer has come. */
export function useVehicleOrder(lost = '订单尚未确认') {
  let placed: Placed | undefined

  const showPlaced = () => showOrders('订单已经生成', '请到我的订单中查看或支付，以免重复下单。')

  /** Where the answer is lost there may be an order all the same: its buyer is told, and nothing comes back. */
  async function send(order: () => Promise<Placed>): Promise<Placed | undefined> {
    if (underway)
      throw new Failure('上一笔订单正在提交，请稍候')
    underway = true
    try {
      return await withLoading(order())
    }
    catch (reason) {
      if (!(reason instanceof Failure) || reason instanceof SessionEnded || reason.answered)
        throw reason
      await showOrders(lost, '没有收到结果，订单可能已经生成，请先到我的订单中查看，以免重复下单。')
    }
    finally {
      underway = false
    }
  }

  return {
    /** The way back from the payment leads here again, where nobody shall order and pay a second time. */
    isPlaced: () => Boolean(placed),
    showPlaced,
    async place(order: () => Promise<Placed>) {
      const page = getCurrentPagesId()
      placed = await send(order)
      if (!placed)
        return
      // Who has left meanwhile may not know that he has ordered.
      if (placed.pay && getCurrentPagesId() === page)
        placed.pay()
      else
        await showPlaced()
    },
  }
}
