import { computed, reactive, ref } from 'vue'
import { Failure, noAnswer, Refused, SessionEnded } from '@/services/clients/failure'
import { withLoading } from '@/services/notices/mask'
import { ask, showToast, toastBack } from '@/services/notices/messages'

export { withLoading }

/** Whoever waited reads why it failed; anything else is a fault and stays one. */
function tell(reason: unknown, text?: string) {
  if (!(reason instanceof Failure))
    throw reason
  reason.tell(text)
}

/** After a request that may have been heard: the page shows what is true. */
const UNHEARD = '没有收到结果，请以页面显示为准'

/** ms after an action in which a tap still belongs to it. When it has failed, nothing has moved under the finger, and only a double tap is meant. */
const REST = 500

/** Where nothing new can be read, what is there stays, and the user has read enough. */
async function look(read?: () => unknown) {
  try {
    await read?.()
  }
  catch (reason) {
    if (!(reason instanceof Failure))
      throw reason
  }
}

interface ActionOptions<A extends unknown[]> {
  /** What the user reads when it fails and the server has not said why */
  failure?: string
  /** Tells what the tap is about: taps on different things do not wait for each other. */
  each?: (...values: A) => unknown
  /**
   * Reads anew what the page shows. Also after a failure: an answer that is lost may have been a yes, and what was
   * refused is no longer what the page shows. Not after `false`, by which an action says that there is nothing to read:
   * it has sent nothing, has left the page, or shows what has become of it.
   */
  then?: () => unknown
  /** The same after a failure alone: where it has worked the page knows already. */
  otherwise?: () => unknown
  /** ms after it in which a tap still belongs to it; longer where the next row moves up under the finger and nothing is asked */
  rest?: number
}

/**
 * What a tap starts. While it runs, further taps do nothing: neither a double tap nor one that a reloaded list has put
 * under the finger. A failure is told, once.
 */
export function useAction<A extends unknown[]>(run: (...values: A) => Promise<unknown> | unknown, { failure, each = () => '', then, otherwise = then, rest = REST }: ActionOptions<A> = {}) {
  const busy = new Set<unknown>()
  const works = ref(0)

  async function action(...values: A) {
    const about = each(...values)
    if (busy.has(about))
      return
    busy.add(about)
    works.value++
    const began = Date.now()
    let wait = rest
    try {
      if (await run(...values) !== false)
        await look(then)
    }
    catch (reason) {
      wait = REST - (Date.now() - began)
      // Neither asked nor sent
      if (!otherwise || reason instanceof Refused || reason instanceof SessionEnded || !(reason instanceof Failure))
        return tell(reason, failure)
      reason.unheard ? showToast(UNHEARD) : reason.tell(failure)
      await look(otherwise)
    }
    finally {
      works.value--
      setTimeout(() => busy.delete(about), Math.min(wait, rest))
    }
  }
  return Object.assign(action, { running: computed(() => works.value > 0) })
}

/** Something that the page asks for on the way, with nothing in its place: a failure is told to whoever is still there, and ends there. */
export function telling<A extends unknown[]>(ask: (...values: A) => Promise<unknown>) {
  return async (...values: A) => {
    try {
      await ask(...values)
    }
    catch (reason) {
      tell(reason)
    }
  }
}

/**
 * What a page cannot do without. `<load-box :page>` shows the page once it is there, and until then that it loads or
 * has failed, and `why` if the server has said so. A later load that fails leaves what is shown.
 */
export function useLoad<A extends unknown[]>(ask: (...values: A) => Promise<unknown>) {
  const page = reactive({ state: 'loading' as 'loading' | 'ready' | 'failed', why: '', load, again: () => load(...last) })
  let last = [] as unknown as A

  async function load(...values: A) {
    last = values
    const first = page.state === 'loading'
    if (page.state === 'failed')
      page.state = 'loading'
    try {
      await ask(...values)
      page.state = 'ready'
    }
    catch (reason) {
      if (page.state !== 'ready' && !(reason instanceof SessionEnded))
        Object.assign(page, { state: 'failed', why: reason instanceof Failure ? reason.refusal : '' })
      // The box in its place says so already, and a toast would lie over it. Where a retry fails at once nothing else moves.
      const said = first && ['', noAnswer, page.why].includes((reason as Error).message)
      if (!(reason instanceof Failure) || !said)
        tell(reason)
    }
  }
  return page
}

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
