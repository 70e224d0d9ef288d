/** What a user's homepage shows of him, and what he hides there. */
import type { Code } from '../records'
import type { MedalRecord } from './medals'
import { main } from '../clients/main'

export interface HomepageCounter { count: Code, name: string }
export const myCount = main.post.list<HomepageCounter, { userId: string }>('/myPage/{apiVersion}/homepageCount')

export const myMedal = main.post.list<Pick<MedalRecord, 'medalPic' | 'medalName'>, { userId: string, isShowPersonalPage: Code, type: Code }>('/myPage/{apiVersion}/myMedal')

export const isFocusUser = main.get.value<boolean, { userId: string }>('/roadbook/{apiVersion}/isFocusUser')

export interface PersonalContentRow {
  id: string
  /** 97011001 article, 97011002 road book, 97011004 video, 97011008 offline activity */
  type?: Code
  /** Wins over `type` */
  objectType?: Code
  /** 98911002: an online activity */
  activityType?: Code
  title?: string
  activityName?: string
  cover?: string
  isRefinement?: Code
  publishName?: string
  publisher?: string
  signatureName?: string
  /** Of an activity its start and end, with a comma between them and perhaps in quotes */
  publishTime?: string
  activityStartTime?: string
  /** Of an online activity */
  contentType?: Code
  /** 12781001: on the homepage */
  isShowPersonalPage?: Code
}

/** "抽奖" or "卡券" is what it offers. */
export interface JoinedOnlineActivity extends PersonalContentRow {
  activityEndTime?: string
  activityCity?: string
  lotteryId?: Code
  appraiseId?: string
  /** 0: may be appraised, 2: has been */
  appraiseShow?: Code
}

/** All of a user's contents of a type, or only those that are shown or hidden */
export const myListByStatu = main.post.page<PersonalContentRow, { type: Code, userId: string, isShowPersonalPage?: Code }>('/myPage/{apiVersion}/myListByStatu')
export const myActivityListApi = main.post.page<JoinedOnlineActivity, void>('/naToC/queryMyOnlineActivity')

export const updateByIsShow = main.post<unknown, { id: string, isShowPersonalPage: Code, type?: Code, userId: string }>('/myPage/{apiVersion}/updateByIsShow')
/** The same for online activities */
export const updatePersonalPageApi = main.post<unknown, { activityId: string, contentType?: Code, isShowPersonalPage: Code }>('/naToC/updatePersonalPage')
