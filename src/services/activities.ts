import type { ActivityRecord } from './api/activities'
import { getAreaName } from './places/regions'

/** Lists name an activity's city by its code; cards show it by its name. */
export function withCities(activities: ActivityRecord[]): Promise<ActivityRecord[]> {
  return Promise.all(activities.map(async activity => ({ ...activity, city: activity.city ?? await getAreaName(activity.activityCity ?? '') })))
}
