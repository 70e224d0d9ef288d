/** The user's own corner. */
import type { Code } from '../records'
import { isNil, omitBy } from 'es-toolkit'
import { needed } from '../clients/failure'
import { main } from '../clients/main'
import { onSessionEnd } from '../session'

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

export const nothing: Counters = { myPubCount: 0, myCollect: 0, myFocus: 0, myFans: 0, myCanUsePoint: 0, monthExpirePoint: 0 }

const myCount = main.post<Partial<Counters>, void>('/myPage/{apiVersion}/myCount')
let known = { ...nothing }
onSessionEnd(() => known = { ...nothing })

/** What an answer lacks keeps its value, and is 0 where none has named it. */
export async function myCountApiV2(): Promise<Counters> {
  const mine = known
  return { ...Object.assign(mine, omitBy(await needed(myCount()), isNil)) }
}

export const queryFuncCenterToCApi = main.get.list<FuncEntry, void>('/myPage/{apiVersion}/funcCenter')
