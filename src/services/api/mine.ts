/** The user's own corner. */
import type { Code } from '../records'
import { needed } from '../clients/failure'
import { main } from '../clients/main'

/** What a user has, in numbers. */
export interface Counters {
  myPubCount: number
  myCollect: number
  myFocus: number
  myFans: number
  /** Points that he may spend now */
  myCanUsePoint: number
  /** Those of them that expire within thirty days */
  monthExpirePoint: number
}

export interface FuncEntry {
  name: string
  icon: string
  /** An app route, "smartCouplet" for the connected car, or "onlineService" */
  appUrl?: string
  displayOrder: Code
}

const myCount = main.post<Partial<Counters>, void>('/myPage/{apiVersion}/myCount')
/** Without an answer nobody knows what he has: that is no zero. */
export const myCountApiV2 = () => needed(myCount())
export const queryFuncCenterToCApi = main.get.list<FuncEntry, void>('/myPage/{apiVersion}/funcCenter')
