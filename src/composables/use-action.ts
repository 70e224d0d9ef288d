import { ref } from 'vue'
import { Failure, SessionEnded } from '@/services/clients/failure'
import { ask, hideLoading, showLoading, showToast } from '@/services/notices/messages'

/** Shows the loading mask until the answer or the failure is there. */
export async function withLoading<T>(answer: Promise<T>): Promise<T> {
  showLoading()
  try {
    return await answer
  }
  finally {
    hideLoading()
  }
}

/** Whoever waited reads why it failed; anything else is a fault and stays one. */
function tell(reason: unknown) {
  if (!(reason instanceof Failure))
    throw reason
  reason.tell()
}

/** What a tap starts. While it runs, further taps do nothing, and none ends in silence. */
export function useAction<A extends unknown[]>(run: (...values: A) => Promise<unknown> | unknown) {
  const running = ref(false)
  async function action(...values: A) {
    if (running.value)
      return
    running.value = true
    try {
      await run(...values)
    }
    catch (reason) {
      tell(reason)
    }
    finally {
      running.value = false
    }
  }
  return Object.assign(action, { running })
}

/** What a page cannot do without. Once it has failed, the page offers to load it again. */
export function useLoad<A extends unknown[]>(ask: (...values: A) => Promise<unknown>) {
  const failed = ref(false)
  async function load(...values: A) {
    failed.value = false
    try {
      await ask(...values)
    }
    catch (reason) {
      failed.value = !(reason instanceof SessionEnded)
      tell(reason)
    }
  }
  return { failed, load }
}

interface Confirmed {
  /** What the user reads once it is done */
  toast?: string
  /** What follows: a reload, the way back */
  then?: () => unknown
}

/** What a tap starts after a question: the request under the loading mask, a word about it, and what follows. */
export function useConfirmed(text: string, request: () => Promise<unknown>, { toast, then }: Confirmed = {}) {
  return useAction(async () => {
    if (!await ask({ text, align: 'center' }))
      return
    await withLoading(request())
    if (toast)
      showToast(toast)
    await then?.()
  })
}

/** The newest call's answer; those that it has overtaken are never heard of again. */
export function latest<A extends unknown[], T>(ask: (...values: A) => Promise<T>) {
  let newest = 0
  return (...values: A) => {
    const mine = ++newest
    return new Promise<T>((done, fail) => {
      ask(...values).then(answer => mine === newest && done(answer), reason => mine === newest && fail(reason))
    })
  }
}
