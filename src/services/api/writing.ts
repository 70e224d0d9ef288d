/** What users write: the labels and companions of road books, and articles with their drafts. Road books themselves are read and saved by `reading`. */
import type { Code } from '../records'
import { main } from '../clients/main'

/** What kind of stop it is. */
export interface LabelRecord { id: string, labelName: string, cover: string, labelDescri?: string }
export const queryRoadBookTopic = main.get.list<LabelRecord, void>('/roadbook/{apiVersion2}/labelList')

export interface TravelCompanionOption { id: string, figure_name: string }
export const getCTravelList = main.get.list<TravelCompanionOption, void>('/roadbook/{apiVersion2}/getCTravelList')

export interface ArticleSaveRequest {
  id?: string
  title: string
  content: string
  /** Both are four digits */
  city: string
  cityCode: string
  /** Six digits */
  province: string
  sync: boolean
  /** The keys of the pictures, as JSON */
  attach: string
  articleVideoReqDTOS: { fileName: string, taskId: string }[]
  /** A key in the file store */
  cover: string
  latitude: number | null
  longitude: number | null
  positionName: string
  rangeType: Code
  /** Names, with commas between them */
  topicLabel: string
  /** 97071001: to be reviewed and published, 97071004: a draft */
  publishStatus: Code
  /** The club for which it was written */
  articleRelationReqDTOList?: { objectType: Code, objectId: string }[]
}

export const createArticleApi = main.post<{ articleId: string }, ArticleSaveRequest>('/articleManage/{apiVersion}/addArticle')

/** An article as its editor reads it. `ref_…` are keys in the file store, their fellows addresses. */
export interface ArticleDraftRecord {
  content1: { content_type: Code, file_name: string, ref_file_name?: string, ref_cover?: string, first_screen_pic?: string }[]
  content2: { title?: string, content?: string, cover?: string, ref_cover?: string, city?: string, province?: string, positionName?: string, sync?: unknown }
}

export const draftboxById = main.get<ArticleDraftRecord, { id: string }>('/articleManage/{apiVersion}/draftboxById/{id}', { content1: [] }, 'content2')
