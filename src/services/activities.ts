import type { ActivityRecord } from './api/activities'
import { getAreaName } from './places/regions'

/** Lists name an activity's city by its code; cards show it by its name. */
export const withCities = (activities: ActivityRecord[]) => Promise.all(activities.map(async (activity): Promise<ActivityRecord> =>
  ({ ...activity, city: activity.city ?? await getAreaName(activity.activityCity ?? '') })))
