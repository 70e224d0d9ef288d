import type { ShopResponse } from '@/services/clients/shop'
import { withLoading } from '@/composables/use-action'
import { Failure, needed, SessionEnded } from '@/services/clients/failure'
import { pause } from '@/services/notices/messages'

/** ms after which the mask makes way, although the shop has not answered yet */
const MASK = 8000

/** The answer was lost on its way: there may be an order all the same. Whoever catches this tells the user. */
export class LostOrder extends Failure {
  constructor() {
    super('', true)
    this.name = 'LostOrder'
  }
}

/** Whoever leaves the checkout while his order is on its way cannot send it again from another one. */
let underway = false

/** Sends an order, and hands back what the shop has made of it. */
export async function submitOrder<T>(send: () => Promise<ShopResponse<T>>): Promise<T> {
  if (underway)
    throw new Failure('上一笔订单正在提交，请稍候')
  underway = true
  const made = needed(send().then(({ queryResult }) => queryResult.list[0])).finally(() => underway = false)
  try {
    await withLoading(Promise.race([made, pause(MASK)]), '请稍候')
    return await made
  }
  catch (reason) {
    throw reason instanceof Failure && !reason.answered && !(reason instanceof SessionEnded) ? new LostOrder() : reason
  }
}
