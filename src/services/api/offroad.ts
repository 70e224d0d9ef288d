/** Off-road routes */
import type { Code } from '../records'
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

/** Where the driver stands; texts, empty where that is not known */
interface Spot { longitude: Code, latitude: Code }

/** By his position, or by the code of a check-point */
export interface RouteCheck extends Partial<Spot> {
  routeId: Code
  type?: Code
  checkId?: Code
}

export interface RouteCheckResult {
  /** 1: checked in, 5: he had done so today */
  result: Code
  /** 1: there is a medal to be fetched from a shop. */
  needRealMedal?: Code
  medalId?: Code
  /** The shops that hand it out */
  dealerCodeList?: string
}

export const queryRouteByCondition = main.post.page<OffroadRouteRecord, RouteFilter>('/userRoute2C/v1/queryRouteByCondition')
export const queryTopFiveRoute = main.get.list<OffroadRouteRecord, Spot>('/userRoute2C/v1/queryTopFiveRoute')
export const queryRouteDetail = main.get<OffroadRouteRecord, { id: string, longitude: string, latitude: string }>('/userRoute2C/v1/queryRouteDetail', {}, 'id')
export const userCheck = main.get<RouteCheckResult, RouteCheck>('/userRoute2C/v1/userCheck', {}, 'result')
/** The routes on which somebody has checked in */
export const queryMyRouteByUserId = main.post.page<OffroadRouteRecord, { userId: string }>('/userRoute2C/v1/queryMyRouteByUserId')
