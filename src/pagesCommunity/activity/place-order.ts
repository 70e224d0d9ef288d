/*
 * Sends a ticket order under the loading mask and reports the sign-up to analytics once the server
 * has answered. A call that fails skips the report.
 */
import type { TicketOrderRequest } from '@/services/api/tickets'
import { recall, remember } from '@/platform/stored'
import { umengInvoke } from '@/services/analytics'
import { activityApplyApi } from '@/services/api/tickets'
import { withLoading } from '@/services/notices/mask'
import { sendOnce } from '@/services/send-once'

/** The user's tickets, the newest first */
export const tickets = '/pagesEvent/activity/my-activity/index?currentTabNum=0&typeActiveNum=1'

function report() {
  const activity = recall('point_ticket')
  if (activity)
    umengInvoke('local_activity_sign_success', { ...activity, button_name: '本地活动报名成功' })
  remember('point_ticket')
}

/** Sends the order; nothing comes back where nobody knows what has become of it. */
export function placeOrder(order: TicketOrderRequest) {
  // Describes the order to `sendOnce` by activity, slot, and the type and number of its tickets;
  // no other field of the request counts.
  const wanted = { activity: order.activityId, slot: order.arrangeId, tickets: order.ticketList.map(({ ticketType, ticketNum }) => [ticketType, ticketNum]) }
  return withLoading(sendOnce(wanted, async () => {
    const answer = await activityApplyApi(order)
    report()
    // An empty answer becomes an object, so that it is not taken for an order whose fate is
    // unknown.
    return answer ?? {}
  }, { show: tickets, unheard: { text: '订单可能已经生成，请先到我的活动中查看，以免重复下单。' } }))
}
