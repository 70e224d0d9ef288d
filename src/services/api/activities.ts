/** Activities: offline ones have a city, online ones take place in the app. */
import type { Code } from '../records'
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
  /** The same, where the back end names it itself */
  cityName?: string
  nickName?: string
  userName?: string
  icon?: string
  certifyType?: Code
  userType?: Code
}

export interface ActivityFilter {
  /** Four digits; empty for the whole country */
  city?: string
  localCity?: string
  /** "YYYY-MM-DD" */
  startTime?: string
  endTime?: string
}

/** Current and coming ones */
export const getOfflineActivityListApi = main.post.page<ActivityRecord, ActivityFilter>('/naToC/queryOfflineActivityList')
export const getActivityListApi = main.post.page<ActivityRecord, ActivityFilter & { queryType: 'end' }>('/naToC/queryPastActivity')

interface OnlineFilter extends ActivityFilter {
  activityType: 0
  province?: string
  brand?: string
  queryType?: '' | 'now' | 'soon' | 'end'
}

/** Its pages are counted from 0. */
export const onLineActivityListApi = main.post.page<ActivityRecord, OnlineFilter>('/naToC/searchActivity2CList')

/** Months as "YYYY-MM"; the city by four digits, empty for the whole country. */
export const getCalendarList = main.get.list<string, { city: string }>('/naToC/searchCalendarList', '')
/** Activities by month and week; several months have commas between them. */
export const getActivityList = main.get<Record<string, Record<string, ActivityRecord[]>>, { yearMonth: string, city: string }>('/naToC/searchActivityCalendarList')

/** Who has published an activity, a user or an official account */
export interface ActivityPublisher {
  icon?: string
  nickName?: string
  signatureName?: string
  userId?: string
  signatureId?: string
  userType?: Code
  certifyType?: Code
}

export interface OfflineActivity extends ActivityPublisher {
  id: string
  activity_name: string
  start_time: string
  end_time: string
  publish_time?: string
  view_count?: Code
  /** 97061001: the reader follows the publisher. */
  hasFocus?: Code
  smallFilePath?: string
  activity_status?: Code
  /** Four digits */
  activity_city?: string
  activity_address?: string
  latitude?: Code
  longitude?: Code
  remark?: string
  /** 97451001: its text is the outside page `fileName`. */
  contentType?: Code
  fileName?: string
  /** 97181002 the cover, 97181003 pictures of the text; either pair of names */
  fileList?: { attach_type?: Code, attachType?: Code, filePath?: string, file_path?: string }[]
  ticketList?: { ticketType?: Code, ticketPrice: Code, ticketDesc?: string }[]
  /** Its times, each with so many places */
  arrangeList?: { id: Code, arrangeName?: string, startTimeA?: string, endTimeA?: string, maxLimit: Code }[]
  buyNums?: Code
  signUpEnd?: unknown
  /** Whom it is for: user types with commas between them */
  ticket_buyers?: string
  /** The user's points, and how many he must and may have */
  myCanUsePoint?: Code
  lowerLimit?: Code
  upperLimit?: Code
  /** Why nobody can register now */
  remind?: string
  pay_type?: Code
  point_amount?: Code
  cash_amount?: Code
  creditExchangeRate?: Code
  ticket_limit?: Code
}

export const activityDetailApi = main.get<OfflineActivity, { id: string }>('/activityInitiated/{apiVersion}/activityEdit/{id}', {}, 'activity_name')
