import { computed, ref } from 'vue'
import { Failure, Refused, SessionEnded, tell, Unsent } from '@/services/clients/failure'
import { showToast } from '@/services/notices/messages'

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

export interface ActionOptions<A extends unknown[]> {
  /** What the user reads when it fails and the server has not said why */
  failure?: string
  /** Tells what the tap is about: taps on different things do not wait for each other. */
  each?: (...values: A) => unknown
  /**
   * Reads anew what the page shows, and does nothing else: it runs after a success, which an action ends with by itself,
   * after a refusal, and after an answer that is lost and may have been a yes. Not after `false`, by which an action says
   * that there is nothing to read: it has sent nothing, has left the page, or shows what has become of it.
   */
  renew?: () => unknown
  /** The same after a failure alone: where it has worked the page knows already. */
  otherwise?: () => unknown
  /** ms after it in which a tap still belongs to it; longer where the next row moves up under the finger and nothing is asked */
  rest?: number
}

/**
 * What a tap starts. While it runs, further taps do nothing: neither a double tap nor one that a reloaded list has put
 * under the finger. A failure is told, once.
 */
export function useAction<A extends unknown[]>(run: (...values: A) => Promise<unknown> | unknown, { failure, each = () => '', renew, otherwise = renew, rest = REST }: ActionOptions<A> = {}) {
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
        await look(renew)
    }
    catch (reason) {
      wait = REST - (Date.now() - began)
      // Neither asked nor sent
      if (!otherwise || [Refused, Unsent, SessionEnded].some(kind => reason instanceof kind) || !(reason instanceof Failure))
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
