/** What a user's points came from, went to, and when they expire; his balance is among his counters. */
import type { Code } from '../records'
import { main } from '../clients/main'

interface PointsRecord {
  id: Code
  /** What earned or took them */
  businessType: string
}

export interface EarnedPoints extends PointsRecord {
  inPoint: number
  inTime: string
  /** The privilege of the user's level, by which they were multiplied */
  rate?: number
}

export interface SpentPoints extends PointsRecord {
  outPoint: number
  outTime: string
}

export interface ExpiringPoints extends PointsRecord {
  expirePoint: number
  invalidTime: string
}

export const myPagePoointInApi = main.post.page<EarnedPoints>('/myPage/v1/myPagePoointIn')
export const myPagePoointoOutApi = main.post.page<SpentPoints>('/myPage/v1/myPagePoointoOut')
/** "30": within thirty days, "exp": expired already */
export const myExpirePoointInApi = main.post.page<ExpiringPoints, { flag: '30' | 'exp' }>('/myPage/v1/myExpirePointList')
