/** What a user says of himself, and the dealer who looks after him. */
import type { Code } from '../records'
import type { HobbyRecord } from './login'
import { main } from '../clients/main'

/** A change of the user's dealer. With an `id` it is under way. */
export interface DealerChangeRecord {
  id?: string
  oldDealerName?: string
  oldConsultName?: string
  newDealerName?: string
  newConsultName?: string
}

export const queryChangeDealerRecordByUser = main.get<DealerChangeRecord, { userId: unknown }>('/appuser/{apiVersion}/queryChangeDealerRecordByUser')
export const cancelChangeDealerApi = main.get<unknown, { id: string }>('/appuser/{apiVersion}/cancelChangeDealer/{id}')

/** The user's own interests */
export const getOneHobbyListsApi = main.get.list<HobbyRecord, void>('/userHobby/{apiVersion}/getOneHobbyLists')

/** Checks a name and an identity number; a text tells why they were refused. */
export const faceIdVerify = main.post.text<{ name: string, idNumber: string }>('/appuser/{apiVersion}/faceIdVerify')

export interface PunchInStatus {
  /** Days */
  totalCount: number
  /** Days that the mystery gift is still away */
  minNum: number
  isPunch: boolean
}

export interface PunchInReward {
  /** 1 points, 2 gift, 3 make-up card */
  type: Code
  getPoint?: Code
  giftName?: string
  giftPic?: string
}

export interface PunchInResult {
  resultList: PunchInReward[]
  /** Days in a row */
  totalCount: number
  minNum: number
}

export const querySignStatus = main.get<PunchInStatus, { userId: string }>('/userSign/{apiVersion}/querySignStatus')
export const saveSign = main.post<PunchInResult, { signTime: string, isAdditional: Code }>('/userSign/{apiVersion}/saveSign', { resultList: [] })
