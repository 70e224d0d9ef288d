import type { Page } from '@/services/records'

/** What a line of an account says. */
export interface RecordLine {
  id?: string | number
  title: string
  /** Between title and time */
  note?: string
  time: string
  /** With its sign */
  amount: string
}

/** The first amount that there is, with its sign */
export function signed(sign: string, ...amounts: (number | string | undefined)[]) {
  const amount = amounts.find(Number)
  return amount ? `${sign}${amount}` : '--'
}

/** A list of an account: its request, and what each row of it says. */
export interface RecordKind {
  label: string
  ask: (query: { numb: number, size: number }) => Promise<Page<RecordLine>>
}

export function recordKind<T, P = object>(label: string, request: (query: { numb: number, size: number, param: P }) => Promise<Page<T>>, line: (row: T) => RecordLine, param = {} as P): RecordKind {
  return {
    label,
    async ask(query) {
      const { rows, total } = await request({ ...query, param })
      return { rows: rows.map(line), total }
    },
  }
}
