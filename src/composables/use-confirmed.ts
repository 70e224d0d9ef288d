import type { ActionOptions } from './use-action'
import { withLoading } from '@/services/notices/mask'
import { ask, showToast, toastBack } from '@/services/notices/messages'
import { useAction } from './use-action'

interface Confirmed extends Pick<ActionOptions<[]>, 'failure' | 'renew' | 'otherwise'> {
  /** Asks in other words than "确定" and "取消". */
  asks?: (text: string) => Promise<boolean>
  /** What the user reads once it is done */
  toast?: string
  /** Leaves the page once the toast has been read: `goBack`, or a way of its own */
  leave?: () => unknown
}

/** What a tap starts after a question: the request under the loading mask, a word about it, and what follows. */
export function useConfirmed(text: string, request: () => Promise<unknown>, { asks = text => ask({ text, align: 'center' }), toast = '', leave, ...options }: Confirmed = {}) {
  return useAction(async () => {
    if (!await asks(text))
      return false
    await withLoading(request())
    if (leave)
      return toastBack(toast, undefined, leave)
    if (toast)
      showToast(toast)
  }, options)
}
