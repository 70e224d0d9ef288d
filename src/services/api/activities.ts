/** Activities: offline ones have a city, online ones take place in the app. */
import type { Code } from '../clients/records'
import { main } from '../clients/main'

/** What lists show of an activity, whichever endpoint it came from. */
export interface ActivityRecord {
  id?: Code
  activityName?: string
  /** 98911001 is offline, anything else online. */
  activityType?: number
  /** "YYYY-MM-DD HH:mm:ss" */
  activityStartTime?: string
  activityEndTime?: string
  /** In place of these times where a list has days only */
  startTime?: string
  endTime?: string
  cover?: string
  thumbnail?: string
  /** The card's picture, where it is not the cover */
  file_path?: string
  /** Four digits, and their name */
  activityCity?: string
  city?: string
  nickName?: string
  userName?: string
  icon?: string
  certifyType?: Code
  userType?: Code
}

interface ActivityFilter {
  /** Four digits; empty for the whole country */
  city?: string
  localCity?: string
  /** "YYYY-MM-DD" */
  startTime?: string
  endTime?: string
}

export const getOfflineActivityListApi = main.post.page<ActivityRecord, ActivityFilter>('/naToC/queryOfflineActivityList')
