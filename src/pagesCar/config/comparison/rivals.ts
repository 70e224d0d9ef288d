import type { CompetitorRecord } from '@/services/api/comparison'
import type { Code } from '@/services/records'

/** A vehicle of another brand, and the record that names it */
export interface Rival { id: Code, name: string }

export const MOST = 2

export function rivalsOf(records: CompetitorRecord[]): Rival[] {
  return records.flatMap(({ id, COMPETE_SERIES_CODE }) => COMPETE_SERIES_CODE.split('/').filter(Boolean).map(name => ({ id, name })))
}

export const isSame = (a: Rival, b: Rival) => a.id === b.id && a.name === b.name
