/** What the records of all back ends have in common. */

/** The servers write codes, ids and numbers as numbers here and as texts there. */
export type Code = number | string

/** Asks the main back end for a page of a list; `numb` counts from 1. Lists without a filter take no `param`. */
export type PageQuery<P = void> = { numb: number, size: number } & ([P] extends [void] ? { param?: object } : { param: P })

/** `total` is how many rows there are in all; some lists don't tell. */
export interface Page<T> { rows: T[], total?: number }
