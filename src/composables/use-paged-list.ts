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
  /** How many of the server's pages show */
  let pages = 0
  /** Counts the loads: what all but the newest bring is dropped. */
  let newest = 0
  /** Rows have gone, and the server's pages have moved up: they no longer follow those that show. */
  let moved = false

  const list = reactive({ rows: [], total: undefined, state: 'loading', why: '', complete: false, reload, begin, restart, more, again: begin, drop, trim }) as PagedList<T>

  /** The rows with those of the pages from one to another */
  async function read(rows: T[], from: number, to: number) {
    for (let numb = from; ; numb++) {
      const answer = await ask(numb)
      const { rows: next, total } = Array.isArray(answer) ? { rows: answer, total: undefined } : answer
      rows = joined(rows, next)
      const complete = !next.length || (total !== undefined && rows.length >= total)
      if (complete || numb >= to)
        return { rows, total, complete, read: next.length ? numb : numb - 1 }
    }
  }

  /** Adds pages to those that show, or puts them in their place when they begin with the first. */
  async function load(from: number, to: number): Promise<boolean> {
    const mine = ++newest
    const before = moved
    moved = false
    list.state = 'loading'
    try {
      const { read: reached, ...found } = await read(from > 1 ? list.rows : [], from, to)
      if (mine !== newest)
        return true
      // Nobody knows whether it tells of before or after the removal.
      if (moved)
        return load(1, to)
      pages = reached
      Object.assign(list, found, { state: 'ready' })
      return true
    }
    catch (reason) {
      if (mine === newest) {
        moved ||= before
        Object.assign(list, { state: 'failed', why: reason instanceof Failure ? reason.refusal : '', again: () => load(from, to) })
        // The list itself says that nothing has come, and why, but where rows stay that line is below them, out of sight.
        const said = ['', noAnswer, list.rows.length ? '' : list.why].includes((reason as Error).message)
        if (reason instanceof Failure && (!said || (from === 1 && list.rows.length)))
          reason.tell()
      }
      return false
    }
  }

  function reload() {
    return load(1, Math.max(1, pages))
  }
  function begin() {
    return load(1, 1)
  }
  function restart() {
    Object.assign(list, { rows: [], total: undefined, complete: false })
    return begin()
  }
  async function more() {
    return (newest && list.state === 'loading') || list.complete || load(moved ? 1 : pages + 1, pages + 1)
  }

  function drop(row: T | string | number) {
    const at = list.rows.findIndex(other => typeof row === 'object' ? identity(other) === identity(row) : idOf(other) === row)
    if (at < 0)
      return
    list.rows.splice(at, 1)
    moved = true
    if (list.total !== undefined)
      list.total--
    // Nobody scrolls to the end of a list that no longer fills the screen, and half a page of people does not.
    if (list.rows.length < size && !list.complete && list.state !== 'loading')
      inBackground(reload)
  }

  function trim() {
    if (list.rows.length <= size)
      return
    // A page that is under way would leave a gap.
    newest++
    pages = 1
    moved = false
    Object.assign(list, { rows: list.rows.slice(0, size), state: 'ready', complete: false })
  }

  onUserChange(() => newest && inBackground(restart))
  return list
}

/** For a list that the server sends whole: asked with its first page, and drawn page by page. */
export function inPages<T>(ask: () => Promise<T[]>, size = 20) {
  let all: T[] = []
  let newest: Promise<T[]>
  return async (numb: number) => {
    if (numb === 1) {
      const asked = newest = ask()
      const rows = await asked
      // A late answer, perhaps of another tab, is not what the next pages are cut from.
      if (asked !== newest)
        return []
      all = rows
    }
    return { rows: all.slice((numb - 1) * size, numb * size), total: all.length }
  }
}
