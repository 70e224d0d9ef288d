import type { Code } from '../records'
import type { ActivityPublisher } from './activities'
import { main } from '../clients/main'

export interface OnlineActivity extends ActivityPublisher {
  activityName: string
  activityStartTime: string
  activityEndTime: string
  /** 12781001: the app may show it. */
  isCappShow?: Code
  publishTime?: string
  thumbnail?: string
  smallFilePath?: string
  readCount?: Code
  /** 12781001: the reader follows the publisher. */
  isFocus?: Code
  activity_status?: Code
  /** HTML whose links carry their data as JSON in `data-set` */
  activityDetail?: string
}

/** Whether the user belongs to those whom an activity is for, and what he is told if not. */
export interface CrowdCheckResult {
  isMatch: Code
  noticeConfig?: string
  buttonText?: string
  jumpUrl?: string
}

/** A claim gives `exchangeQuantity` cards, each for `usePoint` points. */
export interface CardOfferRecord {
  cardId: string
  cardName: string
  usePoint: number
  exchangeQuantity: number
}

export interface SocialMediaPlatformRecord {
  id: Code
  mediaName: string
  /** With commas between them; a link holds one of them. */
  domainName: string
  isValid?: Code
}

export interface MediaLink {
  socialMediaId: Code
  mediaLink: string
  objectId: string
  objectType: Code
  userId: unknown
}

export const onLineActivityDetailApi = main.get<OnlineActivity, { id: string, userId: unknown }>('/naToC/queryOnlineActivityDetail', {}, 'activityName')
export const checkCrowdApi = main.get<CrowdCheckResult, { objectId: string, objectType: Code }>('/naToC/checkCrowd', {}, 'isMatch')
export const queryCardDetailApi = main.get<CardOfferRecord, { activityId: string }>('/naToC/queryCardDetail', {}, 'cardId', 'usePoint', 'exchangeQuantity')
export const exchangeCardApi = main.get<unknown, { activityId: string, cardId: string, number: number }>('/naToC/exchangeCard')
export const querySocialMediaListApi = main.get.list<SocialMediaPlatformRecord, void>('/naToC/querySocialMediaList')
/** It answers nothing where the links are taken. */
export const saveMediaLinkApi = main.post.raw<unknown, MediaLink[]>('/naToC/saveMedialLink')
