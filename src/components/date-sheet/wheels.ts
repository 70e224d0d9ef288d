/** Dates as the wheels turn them. They are texts, "2025-03-07 09:30" or the beginning of it, so that they compare as they stand. */

const numbers = (date: string) => date.split(/\D/).map(Number)
const daysIn = (year: number, month: number) => new Date(year, month, 0).getDate()

/** A wheel's first and last number. Only beside the first date's year do the months begin with its own, and so on. */
export function wheelsOf(date: string, first: string, last: string): [from: number, to: number][] {
  const parts = numbers(date)
  const bounds: [number, number][] = [[0, 9999], [1, 12], [1, daysIn(parts[0], parts[1])], [0, 23], [0, 59]]
  const edge = (limit: number[], index: number) => parts.slice(0, index).every((part, i) => part === limit[i]) ? limit[index] : undefined
  return parts.map((_, i) => [edge(numbers(first), i) ?? bounds[i][0], edge(numbers(last), i) ?? bounds[i][1]])
}

/** The date that the wheels then show: one that exists, and none before the first or after the last. */
export function dateOf(parts: number[], first: string, last: string): string {
  const [year, month, day, ...time] = parts
  const date = day === undefined ? [year, month] : [year, month, Math.min(day, daysIn(year, month))]
  const two = (part: number) => String(part).padStart(2, '0')
  const text = [date.map(two).join('-'), time.map(two).join(':')].filter(Boolean).join(' ')
  const brought = (limit: string) => limit.slice(0, text.length) + text.slice(limit.length)
  if (text < first.slice(0, text.length))
    return brought(first)
  return text.slice(0, last.length) > last ? brought(last) : text
}
