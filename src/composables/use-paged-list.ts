import type { Page } from '@/services/records'
import { reactive } from 'vue'
import { Failure, inBackground, noAnswer } from '@/services/clients/failure'
import { onUserChange } from './user-change'

/** `total` is how many rows there are in all; a plain list ends after an empty page. */
export type PageAnswer<T> = T[] | Page<T>

export interface PagedList<T> {
  rows: T[]
  total: number | undefined
  state: 'loading' | 'ready' | 'failed'
  /** What the server has said about the last failure */
  why: string
  /** Every row is here. */
  complete: boolean
  /**
   * Asks anew for all that shows and puts it in its place, so that the reader stays where he is; tells whether it came.
   * When it does not, the rows stay and go on where they were.
   */
  reload: () => Promise<boolean>
  /** The same for the first page alone: the reader pulls at the top. */
  begin: () => Promise<boolean>
  /** The same for other rows than before: those that show go at once. */
  restart: () => Promise<boolean>
  more: () => Promise<boolean>
  /** Asks again for what has failed. */
  again: () => Promise<boolean>
  /** Takes out a removed row, by itself or by its id; the next page skips nothing. */
  drop: (row: T | string | number) => void
  /** Keeps the first page only; the second one is asked next. */
  trim: () => void
}

const idOf = (row: any) => row.id ?? row.objectId
/** Things of two kinds may have the same id, and two without any may read the same. */
const identity = (row: any) => idOf(row) === undefined ? row : row.objectType === undefined ? idOf(row) : `${row.objectType} ${idOf(row)}`

/** The rows with those of a next page; what has moved down meanwhile is among them already. */
function joined<T>(rows: T[], next: T[]): T[] {
  const known = new Set(rows.map(identity))
  return [...rows, ...next.filter(row => !known.has(identity(row)))]
}

/**
 * A list that grows page by page. One load runs at a time, a page that failed is asked again, and an answer older than
 * the last `reload` is dropped. Its rows belong to one user: with another one it starts anew.
 */
export function usePagedList<T>(ask: (numb: number) => Promise<PageAnswer<T>>, size = 20): PagedList<T> {
  let page = 1
  /** The last page that was asked for */
  let front = 1
  let round = 0
  let busy = false
  let dropped = 0
  let failedFresh = false

  const list = reactive({ rows: [], total: undefined, state: 'loading', why: '', complete: false, reload, begin, restart, more, again, drop, trim }) as PagedList<T>

  /** Some pages that follow each other, as one */
  async function read(from: number, to: number) {
    let rows: T[] = []
    for (let numb = from; ; numb++) {
      const answer = await ask(numb)
      const { rows: next, total } = Array.isArray(answer) ? { rows: answer, total: undefined } : answer
      rows = joined(rows, next)
      const ends = !next.length || (total !== undefined && rows.length >= total)
      if (ends || numb >= to)
        return { rows, total, ends, numb }
    }
  }

  /** `reached`: how many pages come anew, or none for the next one */
  async function load(reached: number): Promise<boolean> {
    const fresh = reached > 0
    if (!fresh && (busy || list.complete))
      return true
    const mine = fresh ? ++round : round
    const gone = dropped
    busy = true
    list.state = 'loading'
    try {
      // After removals the server's pages have moved up, also below one that came before their answer; after additions they have moved down.
      const next = fresh ? 1 : Math.max(1, gone ? page - 1 - Math.ceil(gone / size) : page)
      front = Math.max(fresh ? reached : front, next)
      const { rows, total, ends, numb } = await read(next, Math.max(next, reached))
      if (mine !== round)
        return true
      // Nobody knows whether it tells of before or after the removal.
      if (dropped !== gone) {
        busy = false
        return load(reached)
      }
      const before = fresh ? 0 : list.rows.length
      list.rows = fresh ? rows : joined(list.rows, rows)
      list.total = total
      list.complete = fresh ? ends : !rows.length || (total !== undefined && list.rows.length >= total)
      page = numb + (rows.length ? 1 : 0)
      dropped = 0
      list.state = 'ready'
      busy = false
      return list.rows.length > before || list.complete || numb >= front ? true : load(0)
    }
    catch (reason) {
      if (mine === round) {
        busy = false
        failedFresh = fresh
        Object.assign(list, { state: 'failed', why: reason instanceof Failure ? reason.refusal : '' })
        // The list itself says that nothing has come, and why, but where rows stay that line is below them, out of sight.
        const said = ['', noAnswer, list.rows.length ? '' : list.why].includes((reason as Error).message)
        if (reason instanceof Failure && (!said || (fresh && list.rows.length)))
          reason.tell()
      }
      return false
    }
  }

  function reload() {
    return load(Math.max(1, page - 1))
  }
  function begin() {
    return load(1)
  }
  function restart() {
    Object.assign(list, { rows: [], total: undefined, complete: false })
    return begin()
  }
  function more() {
    return load(0)
  }
  function again() {
    return load(Number(failedFresh))
  }

  function drop(row: T | string | number) {
    const at = list.rows.findIndex(other => typeof row === 'object' ? identity(other) === identity(row) : idOf(other) === row)
    if (at < 0)
      return
    list.rows.splice(at, 1)
    dropped++
    if (list.total !== undefined)
      list.total--
    // Nobody scrolls to the end of a list that no longer fills the screen, and half a page of people does not.
    if (list.rows.length < size)
      inBackground(more)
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

  onUserChange(() => round && inBackground(restart))
  return list
}

/** For a list that the server sends whole: asked with its first page, and drawn page by page. */
export function inPages<T>(ask: () => Promise<T[]>, size = 20) {
  let all: T[] = []
  let newest: Promise<T[]>
  let last = Infinity
  return async (numb: number) => {
    // The list goes back when rows have been removed: they are gone from the next answer.
    if (numb <= last) {
      const asked = newest = ask()
      const rows = await asked
      // A late answer, perhaps of another tab, is not what the next pages are cut from.
      if (asked !== newest)
        return []
      all = rows
    }
    last = numb
    return { rows: all.slice((numb - 1) * size, numb * size), total: all.length }
  }
}
