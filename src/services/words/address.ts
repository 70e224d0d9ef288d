/** Addresses are put together and taken apart here, and nowhere by hand. */
import { readJson } from './texts'

type Fields = Record<string, unknown>

/** A value as the server reads it: records as JSON. */
export const plain = (value: unknown) => typeof value === 'object' ? JSON.stringify(value) : String(value)

/** Fields that hold nothing are not sent. */
export const present = (fields: Fields) => Object.entries(fields).filter(([, value]) => value !== undefined && value !== null)

/** The fields as an encoded query, without its "?". */
export const toQuery = (fields: Fields) => present(fields).map(([name, value]) => `${name}=${encodeURIComponent(plain(value))}`).join('&')

/** Adds fields to an address that may already have a query. */
export function withQuery(address: string, fields: Fields): string {
  const query = toQuery(fields)
  return query ? `${address}${address.includes('?') ? '&' : '?'}${query}` : address
}

export function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  }
  catch {
    return text
  }
}

/** The path before the query, and the query's fields in plain text. */
export function parse(address: string): { path: string, fields: Record<string, string> } {
  const [path, ...rest] = address.split('?')
  const pairs = rest.join('?').split('&').filter(Boolean).map((pair) => {
    const at = pair.indexOf('=')
    return at < 0 ? [decode(pair), ''] : [decode(pair.slice(0, at)), decode(pair.slice(at + 1))]
  })
  return { path, fields: Object.fromEntries(pairs) }
}

/** The record in a field of a query. Some links carry it encoded once more; where there is none, it is empty. */
export const recordIn = <T extends object>(text = ''): Partial<T> => readJson<Partial<T> | undefined>(text, undefined) ?? readJson(decode(text), {})

/** The same for a list */
export const listIn = <T>(text?: string): T[] => Object.values(recordIn<Record<string, T>>(text)) as T[]

export const isOutside = (address: string) => /^https?:\/\//i.test(address)

/**
 * Fills `{name}` places of an endpoint's path from the record and encodes them.
 * What no place takes is left for the query or the body.
 */
export function fill(template: string, values: Fields): { path: string, rest: Fields } {
  const rest = { ...values }
  const path = template.replace(/\{(\w+)\}/g, (_, name: string) => {
    delete rest[name]
    return encodeURIComponent(plain(values[name] ?? ''))
  })
  return { path, rest }
}
