/** What a user has written, and what he has collected. */
import type { Code, PageQuery } from '../records'
import type { OffroadRouteRecord } from './offroad'
import { main } from '../clients/main'

export interface MyPublishRecord {
  id: string
  /** 97011001 article, 97011002 road book */
  objectType: Code
  title: string
  cover?: string
  /** 12781001: the editors have chosen it. */
  isRefinement?: Code
  /** 97071001 to 97071007 */
  publishStatus: Code
  publishTime?: string
}

export const myPublishListApiv2 = main.post.list<MyPublishRecord, PageQuery<{ objectType: Code }>>('/myPage/{apiVersion2}/myPublishList')
export const deleteMyPublish = main.delete<unknown, { id: string, objectType: Code }>('/myPage/{apiVersion}/deleteMyPublish/{id}/{objectType}')
export const cancelPublish = main.post<unknown, { id: string }>('/articleManage/{apiVersion}/cancelPublish/{id}')
export const cancelRoadPublish = main.post<unknown, { id: string }>('/roadbook/{apiVersion2}/cancelPublish/{id}')

export interface DraftRecord {
  id: string
  title: string
  file_path?: string
  /** In place of an empty `file_path` */
  cover?: string
  publish_status: Code
  publish_time?: string
  /** 97101001: the headquarters have made it, and nobody else edits it. */
  source?: Code
}

export const queryRoadBookDraft = main.post.list<DraftRecord>('/roadbook/{apiVersion2}/draftList')
export const delRoadBookDraft = main.delete<unknown, { id: string }>('/roadbook/{apiVersion2}/delete/{id}')

export interface CollectionRecord {
  id: string
  objectType: Code
  /** Of a medal its name, and `cover` its picture */
  title: string
  cover?: string
  publisher?: string
  publishTime?: string
}

export const myCollectListApi = main.post.list<CollectionRecord, PageQuery<{ queryType: Code }>>('/myPage/{apiVersion}/myCollectList')
/** The routes that somebody has collected */
export const queryCollectListByUserIdApi = main.post.list<OffroadRouteRecord, PageQuery<{ userId?: string }>>('/userRoute2C/v1/queryCollectListByUserId')
