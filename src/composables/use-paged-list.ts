import type { Page } from '@/services/records'
import { reactive } from 'vue'
import { Failure, inBackground, tell, tellUndrawn } from '@/services/clients/failure'
import { onUserChange } from './user-change'

/** `total` is how many rows there are in all; a plain list ends after an empty page. */
export type PageAnswer<T> = T[] | Page<T>

/** A page says what has happened; the list knows which of the server's pages that takes, and what it has to ask again. */
export interface PagedList<T> {
  rows: T[]
  total: number | undefined
  state: 'loading' | 'ready' | 'failed'
  /** What the server has said about the last failure */
  why: string
  /** Every row is here. */
  complete: boolean

  // The next four tell whether rows have come.
  /** The same rows may be older now. The reader keeps his place, and the rows after a failure. */
  reload: () => Promise<boolean>
  /** The reader begins at the top: he has pulled, or wants another order. The rows stay until others have come. */
  fromTop: () => Promise<boolean>
  /** Other rows are wanted: those that show go at once. */
  restart: () => Promise<boolean>
  /** The reader is at the end, or tries again what has failed. */
  more: () => Promise<boolean>
  /** A row has gone: itself or its id. */
  drop: (row: T | string | number) => void
  /** The reader has left, and will begin with the first page. */
  left: () => void
}

const idOf = (row: any) => row.id ?? row.objectId
/** Things of two kinds may have the same id, and two without any may read the same. */
const identity = (row: any) => idOf(row) === undefined ? row : row.objectType === undefined ? idOf(row) : `${row.objectType} ${idOf(row)}`

/** The rows with those of a next page; what has moved down meanwhile is among them already. */
function joined<T>(rows: T[], next: T[]): T[] {
  const known = new Set(rows.map(identity))
  const others = next.filter(row => !known.has(identity(row)))
  return others.length ? [...rows, ...others] : rows
}

/** A list that grows page by page. One load runs at a time, and its rows belong to one user: with another one it starts anew. */
export function usePagedList<T>(ask: (numb: number) => Promise<PageAnswer<T>>, size = 20): PagedList<T> {
  /** How many of the server's pages show */
  let pages = 0
  /** They may be older than the server's, whose next page does not follow them: the first has to come again. */
  let stale = false
  /** Counts the loads: what all but the newest bring is dropped. */
  let newest = 0

  const list = reactive({ rows: [], total: undefined, state: 'loading', why: '', complete: false, reload, fromTop, restart, more, drop, left }) as PagedList<T>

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

  /** Adds a page to those that show, or puts all up to it in their place. */
  async function load(to: number): Promise<boolean> {
    const mine = ++newest
    const before = stale
    const anew = stale || to === 1
    stale = false
    list.state = 'loading'
    try {
      const { read: reached, ...found } = await read(anew ? [] : list.rows, anew ? 1 : to, to)
      if (mine !== newest)
        return true
      // A row has gone. Nobody knows whether this tells of before or after.
      if (stale)
        return load(to)
      pages = reached
      Object.assign(list, found, { state: 'ready' })
      return true
    }
    catch (reason) {
      if (mine === newest) {
        // Of a complete list nothing else can be missing.
        stale ||= before || list.complete
        Object.assign(list, { state: 'failed', why: reason instanceof Failure ? reason.why : '' })
        // Where rows stay the line that says so is below them, out of sight, and gives no reason.
        const unseen = list.rows.length && (anew || list.why)
        unseen ? tell(reason) : await tellUndrawn(reason)
      }
      return false
    }
  }

  function reload() {
    stale = true
    return load(Math.max(1, pages))
  }
  function fromTop() {
    return load(1)
  }
  function restart() {
    pages = 0
    Object.assign(list, { rows: [], total: undefined, complete: false })
    return load(1)
  }
  async function more() {
    return list.state === 'loading' || (list.complete && list.state === 'ready') || load(pages + 1)
  }

  function drop(row: T | string | number) {
    const rows = list.rows.filter(other => typeof row === 'object' ? identity(other) !== identity(row) : idOf(other) !== row)
    if (rows.length === list.rows.length)
      return
    stale = true
    Object.assign(list, { rows, total: list.total && list.total - 1 })
  }

  function left() {
    if (list.rows.length <= size)
      return
    // A page that is under way would leave a gap.
    newest++
    pages = 1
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
