/** What clubs vote on. Yes is 12781001 and no 12781002. */
import type { Code } from '../records'
import { main } from '../clients/main'

export interface ClubVoteRecord {
  id: string
  vote_name: string
  cover?: string
  icon?: string
  nick_name?: string
  /** Who started it */
  launcher?: Code
  voteNum?: Code
  /** Days that are left, or a date */
  endTime?: string
}

interface VoteFilter {
  /** Yes: they run, no: they are over */
  isValid: Code
  clubId: string
  /** Only what this user has started */
  userId: unknown
}

export const queryVoteApi = main.post.page<ClubVoteRecord, VoteFilter>('/clubUser/{apiVersion}/queryVote')
export const deVote = main.get<unknown, { id: string }>('/clubUser/{apiVersion}/deVote/{id}')
/** How many votes run, and how many members take part */
export const queryUserOptionCountApi = main.get.list<{ optionNum?: Code, userNum?: Code }, { id: string }>('/clubUser/{apiVersion}/queryUserOptionCount/{id}')

export interface ClubVoteDetail {
  id: string
  launcher?: Code
  icon?: string
  nickName?: string
  vote_name: string
  vote_describe?: string
  cover?: string
  start_time?: string
  end_time?: string
  is_multiple?: Code
  is_anonymous?: Code
  /** 1: this user has voted. */
  isFlg?: Code
  /** What he chose: ids with commas between them */
  optionStatusId?: string
  optionName?: string[]
}

/** The back end spells the user's id in its own way. */
export const queryVoteDetailApi = main.get<ClubVoteDetail, { id: string, clubId: string, usreId: unknown }>('/clubUser/{apiVersion}/editVote', {}, 'vote_name')

export interface ClubVoteOptionRecord { optionId: Code, option_value: string, optionNum?: Code }
export const queryVoteOptionApi = main.get.list<ClubVoteOptionRecord, { id: string, clubId: string }>('/clubUser/{apiVersion}/queryVoteOption')

/** Creates a vote, or changes it when the record has an `id`. */
export const addClubVoteApi = main.post<unknown, Record<string, unknown>>('/clubUser/{apiVersion}/addClubVote')
/** The ids of the chosen options have commas between them. */
export const optionSaveApi = main.get<unknown, { voteId: string, optionId: string, voteUserId: unknown, voteTime: string }>('/clubUser/{apiVersion}/optionSave')

export interface ClubVoterRecord { icon?: string, nick_name: string }
export const getEditOptionListApi = main.get.list<ClubVoterRecord, { voteId: string, clubId: string, optionId: string }>('/clubUser/{apiVersion}/getEditOptionList')
