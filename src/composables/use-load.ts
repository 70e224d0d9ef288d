import { reactive } from 'vue'
import { Failure, noAnswer, SessionEnded, tell } from '@/services/clients/failure'

export interface Loaded<T = unknown, A extends unknown[] = []> {
  state: 'loading' | 'ready' | 'failed'
  /** What the server has said, if it has refused. */
  why: string
  data: T
  /** What is shown stays until the answer comes, and after a failure. Tells whether this answer shows now. */
  load: (...values: A) => Promise<boolean>
  /** About something else: what was shown goes at once. */
  begin: (...values: A) => Promise<boolean>
  /** The same once more */
  again: () => Promise<boolean>
  /** The same without having been asked for it: what shows stays until the answer comes, and the caller hears of a failure. */
  peek: () => Promise<void>
}

/**
 * What a page cannot do without: `<load-box :page>` shows the page once it is there, and until then that it loads or has
 * failed. `data` is the newest answer, and `before` until one has come; what a newer load has overtaken changes nothing.
 */
export function useLoad<T, A extends unknown[]>(ask: (...values: A) => Promise<T>, before: NoInfer<T>): Loaded<T, A>
export function useLoad<T, A extends unknown[]>(ask: (...values: A) => Promise<T>): Loaded<T | undefined, A>
export function useLoad<T, A extends unknown[]>(ask: (...values: A) => Promise<T>, before?: T) {
  let last = [] as unknown as A
  let newest = 0

  const show = (data: T, mine: number) => mine === newest && Boolean(Object.assign(page, { data, state: 'ready' }))

  async function load(...values: A) {
    const mine = ++newest
    last = values
    const first = page.state === 'loading'
    if (page.state === 'failed')
      page.state = 'loading'
    try {
      return show(await ask(...values), mine)
    }
    catch (reason) {
      if (mine !== newest && reason instanceof Failure)
        return false
      if (page.state !== 'ready' && !(reason instanceof SessionEnded))
        Object.assign(page, { state: 'failed', why: reason instanceof Failure ? reason.refusal : '' })
      // The box in its place says so already, and a toast would lie over it. Where a retry fails at once nothing else moves.
      const said = first && ['', noAnswer, page.why].includes((reason as Error).message)
      if (!(reason instanceof Failure) || !said)
        tell(reason)
      return false
    }
  }

  function begin(...values: A) {
    Object.assign(page, { data: before, state: 'loading' })
    return load(...values)
  }

  async function peek() {
    const mine = newest
    const data = await ask(...last)
    // What was asked for before must not come back after it.
    if (mine === newest)
      show(data, ++newest)
  }

  const page = reactive({ state: 'loading', why: '', data: before, load, begin, again: () => load(...last), peek }) as Loaded<T | undefined, A>
  return page
}
