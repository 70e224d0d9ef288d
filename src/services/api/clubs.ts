/** Clubs, who belongs to them and who wants to. Yes is 12781001 and no 12781002, unless something else is said. */
import type { Code } from '../records'
import type { ContentCardRecord } from './feeds'
import { main } from '../clients/main'

/** A club, as lists show it. */
export interface ClubRecord {
  id: string
  club_name: string
  icon?: string
  /** Among the hot ones */
  hotIcon?: string
  slogan?: string
  /** Faces of some members */
  userImg?: string[]
  numMenber?: Code
  numArticle?: Code
  /** The text "true" for a member */
  isJoin?: unknown
  description?: string
}

interface ClubFilter {
  /** Only those to which the user belongs */
  isJoin: boolean
  /** Four digits */
  city?: string
  /** Of the dictionary 3310 */
  label?: string
  /** 12781001: only hot ones */
  isHot?: Code
}

export const queryInfo = main.post.page<ClubRecord, ClubFilter>('/club/v1/queryInfo')

/** A pinned item and the page to which it leads */
export interface PinnedRecord { title: string, pageUrl: string }

export interface ClubDetailRecord {
  club_name: string
  slogan?: string
  /** "null" where there is none */
  description?: string
  icon?: string
  /** Above the page, and beside the link that is shared */
  file_path?: string
  smallFilePath?: string
  isJoin?: unknown
  is_leader?: Code
  /** Applications are approved without anybody looking. */
  is_review?: Code
  topContentList?: PinnedRecord[]
}

export const clubDetailApi = main.get<ClubDetailRecord, { clubId: string }>('/club/{apiVersion}/clubDetail/{clubId}', {}, 'club_name')
/** What a user may do in a club: codes with commas between them, as the only entry, which may hold nothing */
export const queryPermissionNameApi = main.get.list<string, { userId: unknown, clubId: string }>('/clubUser/{apiVersion}/queryPermissionName', '')

/** The articles of a club, or of all clubs of a city */
export const clubArticleApi = main.post.page<ContentCardRecord, { clubId: string } | { city: string }>('/content/queryClubPage')

export interface ClubMemberRecord {
  menber_id: string
  user_name: string
  icon?: string
  position_name?: string
  position_id?: string
  is_leader?: Code
  personal_signature?: string
  /** "0" not followed, "1" followed, "2" both follow */
  is_friend?: Code
}

const involved = main.post.page<ClubMemberRecord, { clubId: string, userId: unknown, userName: string }>('/clubUser/{apiVersion}/queryClubInvolved')

/** Members have an id of their own name, by which lists would not know them. */
export async function queryClubInvolvedApi(query: Parameters<typeof involved>[0]) {
  const { rows, total } = await involved(query)
  return { rows: rows.map(row => ({ ...row, id: row.menber_id })), total }
}

/** Approves applications (`agree`), removes members (`out` with `ids`), or leaves the club (`out` without). */
export const memberAuditApi = main.post<unknown, { clubId: string, out: boolean, agree?: boolean, ids?: string[], clubName?: string, isLeader?: Code }>('/club/{apiVersion}/audit')
export const OneClickFollowApi = main.get<unknown, { userId: unknown, clubId: string }>('/clubUser/{apiVersion}/OneClickFollow')

// ---- Applications ----

/** Answers "申请成功!" once the application is recorded; `joinFile` are keys with commas between them. */
export const joinClubApi = main.post.text<{ clubId: string, joinReason: string, joinFile: string }>('/club/{apiVersion}/joinClub')

export interface ClubApplicationRecord {
  /** The applicant's */
  id: string
  icon?: string
  nick_name: string
  city?: string
  join_reason?: string
  application_time?: string
  menber_status?: Code
}

export const clubMemberApi = main.post.page<ClubApplicationRecord, { audit: true, id: string }>('/club/{apiVersion}/clubMenberInfoById')
export const isExamineApi = main.get<unknown, { isReview: Code, clubId: string }>('/clubUser/{apiVersion}/isExamine')
export const userCleanReviewApi = main.get<unknown, { clubId: string }>('/clubUser/{apiVersion}/userCleanReview/{clubId}')

export interface ClubApplicantDetail {
  icon?: string
  nick_name?: string
  city?: string
  /** What those who decide should know about him */
  userHistory?: string
  vehicleResult?: { DEFAULT?: Code, MODEL_NAME?: string, COLOR_NAME?: string, INVOICE_DATE?: string }
  /** Of the last month */
  activityNum?: Code
  articleNum?: Code
  join_reason?: string
  /** Addresses with commas between them */
  joinFile?: string
}

export const userDetailApi = main.get<ClubApplicantDetail, { id: string, clubId: string }>('/clubUser/{apiVersion}/activityEdit/{id}/{clubId}')

/** What somebody has written in the last month, and where he has been */
export const userNewBookListApi = main.post.page<ContentCardRecord, { publisher: string, objectType: Code, isLastMonth: 'true' }>('/content/globalSearch')

export interface ClubActivityRecord {
  id: Code
  file_name?: string
  activity_name: string
  start_time: string
  end_time: string
  activity_address?: string
}

export const userActivityApi = main.get.list<ClubActivityRecord, { id: string }>('/clubUser/{apiVersion}/userActivity/{id}')

// ---- Positions ----

export interface ClubPositionRecord {
  id: Code
  position_name: string
  /** What it allows, with commas between */
  permission_code?: string
}

export const getUserPositionApi = main.get.list<ClubPositionRecord, { clubId: string }>('/clubUser/{apiVersion}/getUserPosition/{clubId}')
/** Without `id` the member holds no position any more. */
export const updateUserPositionApi = main.get<unknown, { userId: string, clubId: string, id?: Code }>('/clubUser/{apiVersion}/updateUserPosition')
