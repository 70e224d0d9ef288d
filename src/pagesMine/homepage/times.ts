import type { PersonalContentRow } from '@/services/api/homepage'
import { constant, same } from '@/services/words/constant'

/** When something was published, or from when to when an activity takes place */
export function timeOf({ publishTime, activityStartTime }: PersonalContentRow): string {
  return (publishTime || activityStartTime || '').split(',').map(time => time.replace(/^'+|'+$/g, '')).join('至')
}

export const timeLine = (row: PersonalContentRow) => `${[constant.article, constant.roadBook].some(type => same(type, row.type)) ? '发布时间' : '活动时间'}:${timeOf(row)}`
