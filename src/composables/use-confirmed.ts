import type { ActionOptions } from './use-action'
import { withLoading } from '@/services/notices/mask'
import { ask, showToast, toastBack } from '@/services/notices/messages'
import { useAction } from './use-action'

interface Confirmed extends Pick<ActionOptions<[]>, 'failure' | 'renew' | 'otherwise'> {
  /** What the user reads once it is done */
  toast?: string
  /** Leaves the page once the toast has been read: `goBack`, or a way of its own */
  leave?: () => unknown
}

/** What a tap starts after a question: the request under the loading mask, a word about it, and what follows. */
export function useConfirmed(text: string, request: () => Promise<unknown>, { toast = '', leave, ...options }: Confirmed = {}) {
  return useAction(async () => {
    if (!await ask({ text, align: 'center' }))
      return false
    await withLoading(request())
    if (leave)
      return toastBack(toast, undefined, leave)
    if (toast)
      showToast(toast)
  }, options)
}
