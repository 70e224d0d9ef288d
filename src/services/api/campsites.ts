/** Campsites, and what else a city shows to whoever is near. */
import type { Code } from '../clients/records'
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
  service?: CampServiceRecord[] | null
  cityCode?: { value?: Code } | null
  /** For readers in another city */
  prompt?: string
}

/** Those of a city, and others that are not far from it */
export const searchLocalCamp = main.post.page<CampsiteRecord, { cityCode: string, lon?: Code | null, lat?: Code | null }>('/localCamp/v1/searchLocalCampListByCityCode')
export const queryLocalCityDetail = main.post<{ cover?: string }, { localCityCode: string }>('/localCity/v1/queryLocalCityDetail?localCityCode={localCityCode}')
