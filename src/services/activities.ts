import type { ActivityRecord } from './api/activities'
import { quietly } from './clients/failure'
import { objectAddress, openObject } from './navigation/objects'
import { getAreaName } from './places/regions'
import { constant } from './words/constant'

/** Lists name an activity's city by its code; cards show it by its name, or do without. */
export function withCities<T extends ActivityRecord>(activities: T[]): Promise<T[]> {
  return Promise.all(activities.map(async activity => ({ ...activity, city: activity.city ?? await quietly(getAreaName(activity.activityCity ?? ''), undefined) })))
}

export const isOffline = ({ activityType }: ActivityRecord) => activityType === constant.offlineActivity

const typeOf = (activity: ActivityRecord) => isOffline(activity) ? constant.offline : constant.online

/** Its own page. `query` says where the reader comes from. */
export function openActivity(activity: ActivityRecord, query: Record<string, string> = {}) {
  if (activity.id)
    openObject(typeOf(activity), { id: activity.id, ...query })
}

/** The same page for whoever has to log in first */
export const activityAddress = (activity: ActivityRecord) => objectAddress(typeOf(activity), { id: activity.id })

const dotted = (time = '') => time.replace(/-/g, '.')
const dayOf = (time?: string) => dotted(time).split(' ')[0]
/** It breaks between two times, not within one. */
const momentOf = (time?: string) => dotted(time).replace(' ', '\u00A0')

/** From when to when, as "2027.01.08 - 2027.01.10" */
export const daysOf = ({ activityStartTime, activityEndTime }: ActivityRecord) => `${dayOf(activityStartTime)} - ${dayOf(activityEndTime)}`
/** The same with the hours */
export const timesOf = ({ activityStartTime, activityEndTime }: ActivityRecord) => `${momentOf(activityStartTime)} - ${momentOf(activityEndTime)}`

/** While an activity's page is open, what it reports of itself is kept under this key for the pages above it. */
export const TRACK_KEY = 'point_activity'
