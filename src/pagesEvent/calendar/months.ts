import type { ActivityRecord } from '@/services/api/activities'
import { getIndexTime, getLocalMonth, today } from '@/services/words/dates'

export interface Week {
  title: string
  entries: ActivityRecord[]
  /** The latest one that begins today stands alone, before the others. */
  today?: ActivityRecord
}

export interface Month {
  /** "YYYY-MM" */
  key: string
  weeks: Week[]
}

export const monthTab = (key: string) => ({ key, label: `${getLocalMonth(key)}月 ${key.slice(0, 4)}` })

function weekOf(title: string, entries: ActivityRecord[] = []): Week {
  const beginning = entries.filter(({ activityStartTime }) => activityStartTime?.startsWith(today()))
  const latest = beginning[getIndexTime(beginning, 'activityStartTime')]
  return { title, today: latest, entries: entries.filter(entry => entry !== latest) }
}

/** The months that were asked for, also those in which nothing happens. */
export function monthsOf(keys: string[], answer: Record<string, Record<string, ActivityRecord[]>> | null): Month[] {
  return keys.map(key => ({ key, weeks: Object.entries(answer?.[key] ?? {}).map(([title, entries]) => weekOf(title, entries)) }))
}
