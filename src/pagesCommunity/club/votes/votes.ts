import type { ClubVoteOptionRecord } from '@/services/api/club-votes'

/** Until when a vote runs: a day, or so many days from now. */
export function deadline(endTime = ''): string {
  return endTime && `${endTime}${endTime.length > 3 ? ' ' : '天后'}截止`
}

const countOf = ({ optionNum }: ClubVoteOptionRecord) => Number.parseInt(String(optionNum ?? 0)) || 0

export const totalOf = (options: ClubVoteOptionRecord[]) => options.reduce((sum, option) => sum + countOf(option), 0)

/** The options with their counts and what part of all choices that is, in percent. */
export function withShares(options: ClubVoteOptionRecord[]) {
  const total = totalOf(options)
  return options.map(option => ({ ...option, optionNum: countOf(option), percentage: total ? (countOf(option) / total * 100).toFixed(2) : '0' }))
}

export const idsIn = (choice = '') => choice.split(',').filter(Boolean)

/** A tap on an option: of several choices it gives one back, of a single one it changes it. */
export function chosenAfter(choice: string[], id: string, multiple: boolean): string[] {
  if (!multiple)
    return [id]
  return choice.includes(id) ? choice.filter(other => other !== id) : [...choice, id]
}
