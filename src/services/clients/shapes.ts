/** An answer has the shape that its endpoint names, whatever the back end has sent: nobody else has to ask what he got. */
import { Failure, noAnswer } from './failure'

type Fields = Record<string, unknown>

/** What a record has at least. Of a list it shows one row that stands for all of them, or none. */
export type Least<T> = T extends (infer R)[] ? [Least<R>?] : T extends object ? { [K in keyof T]?: Least<NonNullable<T[K]>> } : T

export const isRecord = (data: unknown): data is Fields => Boolean(data) && typeof data === 'object' && !Array.isArray(data)

/** Fields without which a record is none; "user.id" is one of a record in it. */
export type Needs<T> = (keyof T & string | `${keyof T & string}.${string}`)[]

/** A record without a single field is as good as none. */
const holds = (data: unknown) => data !== null && data !== undefined && !(isRecord(data) && !Object.keys(data).length)

const changed = (fields: Fields, change: (value: unknown, name: string) => unknown) => Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, change(value, name)]))

/** What a client hands on: however deep they lie, lists have no holes, and `null` is a field that is missing. Its name stays: of a road book's day it is the date. */
export function whole(data: unknown): unknown {
  if (Array.isArray(data))
    return data.filter(holds).map(whole)
  return isRecord(data) ? changed(data, whole) : data ?? undefined
}

/** Puts in what is missing, and what is no list or no record where there has to be one. */
function filled(data: unknown, least: unknown): unknown {
  if (Array.isArray(least))
    return Array.isArray(data) ? data.map(row => isRecord(row) ? filled(row, least[0] ?? {}) : row) : []
  if (!isRecord(least))
    return data ?? least
  const fields = isRecord(data) ? data : {}
  return { ...fields, ...changed(least, (value, name) => filled(fields[name], value)) }
}

const fieldOf = (data: unknown, path: string) => path.split('.').reduce((found, name) => isRecord(found) ? found[name] : undefined, data)

function shaped<T>(data: Fields, least: unknown, needs: Needs<T>): T {
  if (!needs.every(path => holds(fieldOf(data, path))))
    throw new Failure(noAnswer)
  return filled(data, least ?? {}) as T
}

/** `needs` are fields that decide about money or a state: without them nothing has been answered, and whoever waits can ask again. */
export function recordOf<T>(data: unknown, least?: Least<T>, needs: Needs<T> = []): T | null {
  return isRecord(data) && holds(data) ? shaped<T>(data, least, needs) : null
}

/** Rows that are single values have one for `least`. */
export function listOf<T>(data: unknown, least?: Least<T>, needs: Needs<T> = []): T[] {
  const rows = Array.isArray(data) ? data : []
  const single = least !== undefined && typeof least !== 'object'
  return single ? rows.filter(row => typeof row !== 'object') : rows.map(row => isRecord(row) ? shaped<T>(row, least, needs) : row)
}

/** A single value has nothing that could be empty. */
export function valueOf<T>(data: unknown): T | null {
  if (data && typeof data === 'object')
    throw new Failure(noAnswer)
  return (data ?? null) as T | null
}

export function textOf(data: unknown): string | null {
  const value = valueOf(data)
  return value === null ? value : String(value)
}
