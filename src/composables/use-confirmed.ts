import { withLoading } from '@/services/notices/mask'
import { ask, showToast, toastBack } from '@/services/notices/messages'
import { useAction } from './use-action'

interface Confirmed {
  /** What the user reads once it is done */
  toast?: string
  /** Reads anew what the page shows, however it has ended. */
  then?: () => unknown
  /** The same after a failure alone */
  otherwise?: () => unknown
  /** Leaves the page once the toast has been read: `goBack`, or a way of its own */
  leave?: () => unknown
  /** ms that a long toast is read for before that */
  wait?: number
  /** What the user reads when it fails and the server has not said why */
  failure?: string
}

/** What a tap starts after a question: the request under the loading mask, a word about it, and what follows. */
export function useConfirmed(text: string, request: () => Promise<unknown>, { toast = '', leave, wait, ...options }: Confirmed = {}) {
  return useAction(async () => {
    if (!await ask({ text, align: 'center' }))
      return false
    await withLoading(request())
    if (leave)
      return toastBack(toast, wait, leave)
    if (toast)
      showToast(toast)
  }, options)
}
