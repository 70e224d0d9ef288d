/** Off-road routes */
import type { Code } from '../clients/records'
import { main } from '../clients/main'

export interface OffroadRouteRecord {
  id: string
  routeName: string
  /** For the head of its page, and to pass it on */
  routePic?: string
  smallFilePath?: string
  medalId?: string
  medalName?: string
  medalPic?: string
  routePosition?: string
  /** 0 to 5 stars */
  markGrade?: Code
  /** 97771001 to 97771010 */
  difficultLevelMin?: Code
  difficultLevelMax?: Code
  checkCount?: number
  myCheckCount?: number
  /** It belongs to an activity. */
  activityId?: string
  /** Where its drivers meet, and how near they must come to check in, in metres */
  assembleCheckLatitude?: Code
  assembleCheckLongitude?: Code
  assembleCheckRange?: number
  /** 97841001: its page shows `linkUrl`. */
  displayType?: Code
  linkUrl?: string
}

interface RouteFilter {
  /** What the user has typed */
  condition: string
  /** The nearest come first. */
  longitude?: Code
  latitude?: Code
  /** Four digits */
  city?: string
}

export const queryRouteByCondition = main.post.page<OffroadRouteRecord, RouteFilter>('/userRoute2C/v1/queryRouteByCondition')
