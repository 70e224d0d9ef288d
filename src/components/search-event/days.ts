/** Days as the three wheels show them. */
import { getDaysInMonth } from '@/services/words/dates'

const FIRST_YEAR = 2023
const two = (value: number) => String(value).padStart(2, '0')

export const years = Array.from({ length: 8 }, (_, i) => String(FIRST_YEAR + i))
export const months = Array.from({ length: 12 }, (_, i) => two(i + 1))
const first = `${FIRST_YEAR}-01-01`

/** Days of the month that a date is in */
export const daysOf = (date: string) => getDaysInMonth((date || first).slice(0, 7))

/** Where the wheels stand for a date */
export function wheelsOf(date: string) {
  const [year, month, day] = (date || first).split('-').map(Number)
  return [year - FIRST_YEAR, month - 1, day - 1]
}

/** The date after a turn. Another month begins with its first day. */
export function turned(date: string, [year, month, day]: number[]): string {
  const [oldYear, oldMonth] = wheelsOf(date)
  return `${years[year]}-${months[month]}-${two(year === oldYear && month === oldMonth ? day + 1 : 1)}`
}
