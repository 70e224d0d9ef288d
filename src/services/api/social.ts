/** What users do with each other and with what they read. */
import type { Code } from '../records'
import { quietly } from '../clients/failure'
import { main } from '../clients/main'
import { constant, same } from '../words/constant'
import { saveUserActiveFlow } from './common'

/** Somebody to follow: a user, or an official account */
export interface FollowTarget {
  focusUserId: string
  focusType: Code
  source?: string
}

type Follow = FollowTarget & { focusFlag: Code }

/** Follows or unfollows, and reports nothing. */
export const roadbookFocus = main.post<{ message?: string }, Follow>('/roadbook/{apiVersion}/userFocus?focusFlag={focusFlag}')

/** Follows or unfollows; a follow counts for the growth scheme. */
export function userFocusApi(focusFlag: Code, record: FollowTarget) {
  if (same(focusFlag, constant.addFocus))
    quietly(() => saveUserActiveFlow('HYZ054'))
  return roadbookFocus({ focusFlag, ...record })
}

export const likeApi = main.post<unknown, { likeFlag: Code, articleId: string, likeType: Code }>('/roadbook/{apiVersion}/like?likeFlag={likeFlag}')
export const collectApi = main.post<unknown, { collectFlag: Code, collectType: Code, articleId: string }>('/roadbook/{apiVersion}/usercollect?collectFlag={collectFlag}')

export const requestJoinBlackList = main.post<unknown, { focusType: Code, blackUserId: string }>('/userblacklist/{apiVersion}/userBlack')

/** Codes of what the user may not do, with commas between them. */
export const queryViolate = main.post<{ result?: string }, { userId: unknown }>('/blacklist/queryViolate?userId={userId}')
/** The same for the activities, each code by itself */
export const queryBlackListApi = main.get.list<{ black_type?: Code }, void>('/app/common/queryBlackListByUserId')
/** The texts that tell him so, by the name of the restriction. */
export const queryPromptInfo = main.get<Record<string, string>, void>('/newUserAccount/queryPromptInfo')

/** A user, as rows show him. */
export interface Person {
  id?: string
  name?: string
  icon?: string
  userType?: Code
  certifyType?: Code
  /** Its homepage is told name and face. */
  official?: boolean
  focusType?: Code
}

/** Who has published something. The follow state is written into the record that is shown. */
export interface Publisher {
  /** The user's id */
  publisher?: string
  userName?: string
  icon?: string
  userType?: Code
  certifyType?: Code
  /** An official account, to be followed and blocked by this id */
  signatureId?: string
  /** 98901001 both follow, 98901002 followed, else not */
  isFriend?: Code
  publishTime?: string
  readCount?: Code
}
