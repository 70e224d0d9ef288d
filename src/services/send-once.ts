import { phone } from '@/platform'
import { Failure, noAnswer, orElse, SessionEnded, within } from './clients/failure'
import { getCurrentPath } from './navigation'
import { ask } from './notices/messages'

/** The routes that something is on its way from. Whoever leaves the page meanwhile cannot send it again from a new one. */
const underway = new Set<string>()

/** Then nothing can have been sent. */
const offline = async () => await orElse(within(1000, phone.network()), 'unknown') === 'none'

/**
 * Sends what nobody wants twice: an order, a booking, whatever costs points. Where its answer is lost it may be there
 * all the same: the user is told, `show` leads him to what he has, and nothing comes back.
 */
export async function sendOnce<T>(send: () => Promise<T>, show: () => unknown, words: Parameters<typeof ask>[0] = {}): Promise<T | undefined> {
  const from = getCurrentPath()
  if (underway.has(from))
    throw new Failure('正在提交，请稍候')
  underway.add(from)
  let sent = false
  async function attempt() {
    if (await offline())
      throw new Failure(noAnswer)
    sent = true
    return send()
  }
  try {
    return await attempt().finally(() => underway.delete(from))
  }
  catch (reason) {
    if (!sent || !(reason instanceof Failure) || reason instanceof SessionEnded || reason.answered)
      throw reason
    // Whoever leaves the question open does not know either.
    if (await orElse(ask({ title: '没有收到下单结果', text: '订单可能已经生成，请先到我的订单中查看，以免重复下单。', confirm: '查看订单', ...words }), false))
      show()
  }
}
