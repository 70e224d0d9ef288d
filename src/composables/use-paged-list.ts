import { reactive } from 'vue'
import { SessionEnded } from '@/services/clients/failure'

/** `total` is how many rows there are in all; a plain list ends after an empty page. */
export type PageAnswer<T> = T[] | { rows?: T[] | null, total?: number }

export interface PagedList<T> {
  rows: T[]
  total: number | undefined
  /** `ended`: the session is over and the user on his way elsewhere. */
  state: 'loading' | 'ready' | 'failed' | 'ended'
  /** Every row is here. */
  complete: boolean
  /** Starts anew from the first page; tells whether it came. */
  reload: () => Promise<boolean>
  /** The same for other rows than before: those that show go at once. */
  restart: () => Promise<boolean>
  more: () => Promise<boolean>
  /** Takes a removed row out; the next page skips nothing. */
  drop: (row: T) => void
  /** Keeps the first page only; the second one is asked next. */
  trim: () => void
}

/**
 * A list that grows page by page. One load runs at a time, a page that failed is asked again,
 * and an answer older than the last `reload` is dropped.
 */
export function usePagedList<T>(ask: (numb: number) => Promise<PageAnswer<T>>, size = 20): PagedList<T> {
  let page = 1
  let round = 0
  let busy = false
  let dropped = 0

  const list = reactive({ rows: [], total: undefined, state: 'loading', complete: false, reload, restart, more, drop, trim }) as PagedList<T>

  async function load(fresh: boolean): Promise<boolean> {
    if (!fresh && (busy || list.complete))
      return true
    if (fresh) {
      round++
      page = 1
      dropped = 0
    }
    const mine = round
    busy = true
    list.state = 'loading'
    try {
      // After removals the server's pages have moved up: the last one is asked again, and what is known left out.
      const numb = page - Math.ceil(dropped / size)
      const answer = await ask(numb)
      if (mine !== round)
        return true
      const { rows: answered, total } = Array.isArray(answer) ? { rows: answer, total: undefined } : answer
      const rows = answered ?? []
      const known = fresh || !dropped ? undefined : new Set(list.rows.map(identity))
      list.rows = fresh ? rows : [...list.rows, ...rows.filter(row => !known?.has(identity(row)))]
      list.total = total
      list.complete = !rows.length || (total !== undefined && list.rows.length >= total)
      page = numb + (rows.length ? 1 : 0)
      dropped = 0
      list.state = 'ready'
      return true
    }
    catch (reason) {
      if (mine === round)
        list.state = reason instanceof SessionEnded ? 'ended' : 'failed'
      return false
    }
    finally {
      if (mine === round)
        busy = false
    }
  }

  const identity = (row: T) => (row as { id?: unknown }).id ?? JSON.stringify(row)

  function reload() {
    return load(true)
  }

  function restart() {
    list.rows = []
    return load(true)
  }

  function more() {
    return load(false)
  }

  function drop(row: T) {
    const at = list.rows.indexOf(row)
    if (at < 0)
      return
    list.rows.splice(at, 1)
    dropped++
    if (list.total !== undefined)
      list.total--
  }

  function trim() {
    if (list.rows.length <= size)
      return
    // A page that is under way would leave a gap.
    round++
    busy = false
    page = 2
    dropped = 0
    Object.assign(list, { rows: list.rows.slice(0, size), state: 'ready', complete: false })
  }

  return list
}
