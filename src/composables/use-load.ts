import { reactive } from 'vue'
import { Failure, SessionEnded, tell, tellUndrawn } from '@/services/clients/failure'
import { askAgain } from './drawn'

export interface Loaded<T = unknown, A extends unknown[] = []> {
  state: 'loading' | 'ready' | 'failed'
  /** Why it has failed, if anybody has said so */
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
 * failed. Where nothing draws a failure it is told. `data` is the newest answer, and `before` until one has come; what a
 * newer load has overtaken changes nothing.
 */
export function useLoad<T, A extends unknown[]>(ask: (...values: A) => Promise<T>, before: NoInfer<T>): Loaded<T, A>
export function useLoad<T, A extends unknown[]>(ask: (...values: A) => Promise<T>): Loaded<T | undefined, A>
export function useLoad<T, A extends unknown[]>(ask: (...values: A) => Promise<T>, before?: T) {
  let last = [] as unknown as A
  let newest = 0
  /** What shows, if anything does, is not the newest. */
  let lost = false

  const show = (data: T, mine: number) => mine === newest && Boolean(Object.assign(page, { data, state: 'ready' }))

  async function load(...values: A) {
    const mine = ++newest
    last = values
    lost = false
    const retried = page.state === 'failed'
    if (retried)
      page.state = 'loading'
    try {
      return show(await ask(...values), mine)
    }
    catch (reason) {
      if (mine !== newest && reason instanceof Failure)
        return false
      lost = !(reason instanceof SessionEnded)
      if (lost && page.state !== 'ready')
        Object.assign(page, { state: 'failed', why: reason instanceof Failure ? reason.why : '' })
      // Where a retry fails at once nothing else moves.
      retried ? tell(reason) : await tellUndrawn(reason)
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

  askAgain(() => lost, () => {
    // Nobody has tapped: what draws it says enough.
    if (page.state === 'failed')
      page.state = 'loading'
    return load(...last)
  })
  const page = reactive({ state: 'loading', why: '', data: before, load, begin, again: () => load(...last), peek }) as Loaded<T | undefined, A>
  return page
}
