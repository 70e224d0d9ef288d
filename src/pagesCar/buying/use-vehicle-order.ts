import type { Code } from '@/services/clients/records'
import { withLoading } from '@/composables/use-action'
import { getCurrentPagesId, open } from '@/services/navigation'
import { ask } from '@/services/notices/messages'
import { sendOnce } from '@/services/send-once'

/** An order that exists: its id, and the way to its payment where there is one. */
export interface Placed { id: Code, pay?: () => void }

const showOrders = () => open('/pagesMine/order/car')

/** Leads a buyer who would order again to the order that he has. */
async function showPlaced() {
  if (await ask({ title: '订单已经生成', text: '请到我的订单中查看或支付，以免重复下单。', confirm: '查看订单' }))
    showOrders()
}

/** Sends a page's order, once, and goes on to its payment. */
export function useVehicleOrder() {
  let placed: Placed | undefined

  return {
    /** The way back from the payment leads here again, where nobody shall order and pay a second time. */
    isPlaced: () => Boolean(placed),
    showPlaced,
    async place(order: () => Promise<Placed>) {
      const page = getCurrentPagesId()
      placed = await withLoading(sendOnce(order, showOrders))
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
