/** Campsites, and what else a city shows to whoever is near. */
import type { Code } from '../records'
import type { OffroadRouteRecord } from './offroad'
import { main } from '../clients/main'

/** What a campsite offers of one kind */
export interface CampServiceRecord {
  icon?: string
  attributeName?: string
  tagList?: { tagName: string }[]
}

export interface CampsiteRecord {
  campCode: string
  campName: string
  coverPath?: string
  remark?: string
  service?: CampServiceRecord[]
  cityCode?: { value?: Code }
  /** For readers in another city */
  prompt?: string
}

/** Those of a city, and others that are not far from it */
export const searchLocalCamp = main.post.page<CampsiteRecord, { cityCode: string, lon?: Code | null, lat?: Code | null }>('/localCamp/v1/searchLocalCampListByCityCode')
export const queryLocalCityDetail = main.post<{ cover?: string }, { localCityCode: string }>('/localCity/v1/queryLocalCityDetail?localCityCode={localCityCode}')

/** A picture or a film; of a film `fullPath` is the poster. */
export interface CampFile {
  /** 97521001 to 97521005 */
  categoryType?: Code
  fullPath?: string
  videoFullPath?: string
}

/** Whoever runs the place. He is followed like any user. */
export interface CampManager {
  managerId: string
  managerName?: string
  /** The name that is shown */
  nickname?: string
  icon?: string
  certifyType?: Code
  description?: string
  /** Yes: the reader follows him. */
  followed?: Code
  contactPhone?: string
}

export interface CampActivityRecord {
  activityId: Code
  activityName?: string
  coverPath?: string
  /** 12711001: one can sign up; otherwise that of an activity */
  status?: Code
  activityCity?: string
  startTime?: string
  endTime?: string
}

export interface CampRecord {
  campCode: string
  campName?: string
  /** Yes: it takes questions and visits. */
  wantToGoBtn?: Code
  fileList?: CampFile[]
  manager: CampManager
  address?: string
  latitude?: Code
  longitude?: Code
  service: CampServiceRecord[]
  chargeDescription?: string
  charge: { subCategoriesList?: { subCategoryName?: string, description?: string }[] }[]
  /** HTML */
  campDescription?: string
  activityList: CampActivityRecord[]
  routeList: (Omit<OffroadRouteRecord, 'id'> & { routeId: string })[]
}

/** Who wants to come, when, and how */
export interface CampConsultRequest {
  campCode: string
  name: string
  mobile: string
  /** Without leading zeros: "2025-3-7" */
  participateTime: string
  participateCount: string
  /** 97541001 in his own vehicle, 97541002 in a rented one */
  serviceType: Code
}

export const queryLocalCampDetail = main.get<CampRecord, { campCode: string }>('/localCamp/v1/queryLocalCampDetail', { manager: { managerId: '' }, service: [], charge: [], activityList: [], routeList: [] })
/** Tells that a user has looked at it. */
export const localCampView = main.post<unknown, { campCode: string, userId?: Code, oneId?: string }>('/localCamp/v1/localCampView')
export const localCampConsult = main.post<unknown, CampConsultRequest>('/localCamp/v1/localCampConsult')
