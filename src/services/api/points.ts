/** What a user's points came from, went to, and when they expire; his balance is among his counters. */
import type { Code } from '../records'
import { main } from '../clients/main'

/** An amount and its day: what came in, what went out, or what expires. */
export interface PointsRecord {
  id: Code
  /** What earned or took them */
  businessType: string
  inPoint?: number
  inTime?: string
  outPoint?: number
  outTime?: string
  expirePoint?: number
  invalidTime?: string
  /** The privilege of the user's level, by which they were multiplied */
  rate?: number
}

export const myPagePointInApi = main.post.page<PointsRecord>('/myPage/v1/myPagePoointIn')
export const myPagePointOutApi = main.post.page<PointsRecord>('/myPage/v1/myPagePoointoOut')
/** "30": within thirty days, "exp": expired already */
export const myExpirePointInApi = main.post.page<PointsRecord, { flag: '30' | 'exp' }>('/myPage/v1/myExpirePointList')
