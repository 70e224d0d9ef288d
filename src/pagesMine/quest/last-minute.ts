import { timeOf } from '@/services/words/dates'
/**
 * Follows the end of a task: each call tells whether the list that holds it is worth asking for anew. That is so once
 * when its last minute has begun, and once when it is over; a task that has been over from the start is left alone.
 */
export function lastMinute() {
  let known: string | undefined
  let passed = 0
  return (endTime?: string) => {
    if (!endTime)
      return false
    const left = timeOf(endTime) - Date.now()
    const stage = left < 0 ? 2 : left < 60_000 ? 1 : 0
    if (endTime !== known) {
      known = endTime
      passed = stage === 2 ? 2 : 0
    }
    const due = stage > passed
    passed = Math.max(passed, stage)
    return due
  }
}
