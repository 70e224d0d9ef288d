import { reactive } from 'vue'
import { Failure, noAnswer, SessionEnded, tell } from '@/services/clients/failure'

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
