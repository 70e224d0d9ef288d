/** The user's own corner. */
import type { Code } from '../clients/records'
import { main } from '../clients/main'

/** What a user has, in numbers. */
export interface Counters {
  myPubCount: number
  myCollect: number
  myFocus: number
  myFans: number
  myCanUsePoint: number
}

export interface FuncEntry {
  name: string
  icon: string
  /** An app route, "smartCouplet" for the connected car, or "onlineService" */
  appUrl?: string
  displayOrder: Code
}

export const myCountApiV2 = main.post<Partial<Counters>, void>('/myPage/{apiVersion}/myCount')
export const hasNewLimitMission = main.get<boolean, void>('/userMission2C/{apiVersion}/hasNewLimitMission')
export const queryFuncCenterToCApi = main.get.list<FuncEntry, void>('/myPage/{apiVersion}/funcCenter')
