/** Whom a user follows, who follows him, and whom he has blocked. */
import type { Code, PageQuery } from '../records'
import { main } from '../clients/main'

export interface FollowUserRecord {
  /** By which he is followed */
  id: string
  /** His name */
  publisher: string
  cover?: string
  certifyType?: Code
  userType?: Code
  /** 97561001 user, 97561002 official account */
  focusType: Code
  /** 12781001 both follow, 12781002 only he does, -1 only the reader does */
  focus: Code
}

export const myFocusListApi = main.post.list<FollowUserRecord, PageQuery>('/myPage/{apiVersion}/myFocusList')
export const myFansListApi = main.post.list<FollowUserRecord, PageQuery>('/myPage/{apiVersion}/myFansList')

/** Who follows the user and is followed back: an entry for each first letter, or "#", with the friends under it */
export const mutualFocus = main.get.list<Record<string, FollowUserRecord[]>, { userId: unknown }>('/myPage/{apiVersion}/mutualFocus/{userId}')

export interface BlacklistRecord {
  /** Of the entry, not of the user */
  id: string
  icon?: string
  userName: string
  created_at?: string
}

export const userBlackListApi = main.post.page<BlacklistRecord>('/userblacklist/{apiVersion}/userBlackList')
/** Lifts a block. */
export const userBlackApi = main.post<unknown, { id: string }>('/userblacklist/{apiVersion}/removeUserBlack')
