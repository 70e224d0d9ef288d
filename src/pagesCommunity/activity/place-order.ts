import type { TicketOrderRequest } from '@/services/api/tickets'
import { withLoading } from '@/composables/use-action'
import { TRACK_KEY } from '@/services/activities'
import { umengInvoke } from '@/services/analytics'
import { activityApplyApi } from '@/services/api/tickets'
import { Failure, SessionEnded } from '@/services/clients/failure'
import { open } from '@/services/navigation'
import { ask } from '@/services/notices/messages'

/** The user's tickets, the newest first */
export const showTickets = () => open('/pagesEvent/activity/my-activity/index', { currentTabNum: 0, typeActiveNum: 1 })

function report() {
  const properties = uni.getStorageSync(TRACK_KEY)
  if (!properties)
    return
  umengInvoke('local_activity_sign_success', { ...properties, button_name: '本地活动报名成功' })
  setTimeout(() => uni.removeStorageSync(TRACK_KEY), 500)
}

/** Sends the order. Where the answer is lost there may be one all the same: its buyer is told, and nothing comes back. */
export async function placeOrder(order: TicketOrderRequest) {
  try {
    const answer = await withLoading(activityApplyApi(order))
    report()
    return answer ?? {}
  }
  catch (reason) {
    if (!(reason instanceof Failure) || reason instanceof SessionEnded || reason.answered)
      throw reason
    if (await ask({ title: '没有收到下单结果', text: '订单可能已经生成，请先到我的活动中查看，以免重复下单。', confirm: '查看订单' }))
      showTickets()
  }
}
