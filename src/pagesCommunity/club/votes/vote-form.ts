/*
 * Turns a stored vote into form fields and form fields into a request body, and checks the two
 * times against each other. formOf fills every field, so a form can start from an old vote as well
 * as from blank. bodyOf lays the form over the old record, which is how fields without an input
 * survive a change.
 */
import type { ClubVoteDetail } from '@/services/api/club-votes'
import type { Code } from '@/services/records'
import type { Uploaded } from '@/services/upload'
import dayjs from 'dayjs'
import { constant, isYes } from '@/services/words/constant'

export interface VoteForm {
  voteName: string
  voteDescribe: string
  cover: Uploaded[]
  options: string[]
  isMultiple: Code
  isAnonymous: Code
  startTime: string
  endTime: string
}

export const blank: VoteForm = { voteName: '', voteDescribe: '', cover: [], options: ['', ''], isMultiple: constant.isFalse, isAnonymous: constant.isFalse, startTime: '', endTime: '' }

const flag = (code?: Code) => isYes(code) ? constant.isTrue : constant.isFalse

/**
 * Options are padded to at least two inputs: one stored option gives it and a blank, none gives
 * two blanks, and three stay three.
 */
export function formOf(vote: ClubVoteDetail): VoteForm {
  const { vote_name, vote_describe = '', cover, optionName, is_multiple, is_anonymous, start_time = '', end_time = '' } = vote
  return {
    voteName: vote_name,
    voteDescribe: vote_describe,
    cover: cover ? [{ key: cover, local: cover }] : [],
    options: [...optionName ?? [], '', ''].slice(0, Math.max(2, optionName?.length ?? 0)),
    isMultiple: flag(is_multiple),
    isAnonymous: flag(is_anonymous),
    startTime: start_time,
    endTime: end_time,
  }
}

/**
 * Stored names become request names: remind_flag turns into remindFlag, while clubId stays as it
 * is.
 */
const camel = (name: string) => name.replace(/_(\w)/g, (_, letter: string) => letter.toUpperCase())

/** What is sent. A vote that is changed takes with it what the form does not know. */
export function bodyOf({ cover: [picture], options, ...form }: VoteForm, beginning: { clubId: string, launcher: unknown }, vote?: ClubVoteDetail): Record<string, unknown> {
  // The order of the spreads decides: a stored clubId or launcher replaces the one in beginning,
  // and the form's fields replace the stored ones.
  return {
    ...beginning,
    isValid: constant.isTrue,
    ...Object.fromEntries(Object.entries(vote ?? {}).map(([name, value]) => [camel(name), value])),
    ...form,
    cover: picture?.key ?? '',
    img_path: picture?.local ?? '',
    // The back end takes a comma for the end of an option.
    optionName: options.map(option => option.replace(/,/g, '，')).join(','),
    type: vote ? '2' : '1',
  }
}

/** Why a time cannot be taken beside the other one. */
export function wrongTime(key: 'startTime' | 'endTime', time: string, { startTime, endTime }: Pick<VoteForm, 'startTime' | 'endTime'>): string | undefined {
  if (key === 'endTime' && !startTime)
    return '请先选择开始时间'
  // The time being picked takes its own side and the form gives the other. Without an end there is
  // nothing to compare, and an equal time is refused.
  const [start, end] = key === 'endTime' ? [startTime, time] : [time, endTime]
  return end && !dayjs(end).isAfter(start) ? '截止时间不能小于开始时间' : undefined
}
