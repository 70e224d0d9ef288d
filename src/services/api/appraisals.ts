/** What users say about services they have had. */
import type { Code } from '../records'
import { main } from '../clients/main'

export const YES_2000 = 20001001
export const NO_2000 = 20001002

export interface AppraisalQuestion {
  questionDesc: string
  /** The answer that earns the question's score */
  questionAnswer: Code
  questionScore: number
  appraiseAnswer?: Code
  appraiseScore?: number
  checked?: boolean
}

export interface AppraisalRecord {
  id: string
  questionnaireDesc: string
  questionnaireTheme: string
  /** The sum of scores that makes five stars */
  questionnaireScore?: number
  questionsList?: AppraisalQuestion[]
  appraiseStarScore?: number
  appraiseRemark?: string
  /** Whether the user wants to be called back */
  isReturnVisit?: Code
  /** 0: not yet appraised, 2: appraised */
  appraiseShow: Code
  CREATED_AT?: string
  startTime?: string
  msgContent?: string
  jumpToUrlForcomp?: string
  is_read?: Code
}

export const getBusinessAppraiseByOneIdAndStatus = main.get.list<AppraisalRecord, { oneId: unknown, status: number }>('/appraise/{apiVersion}/listByStatus')
export const getAppraiseInfo = main.get<AppraisalRecord, { appraiseId: string | undefined }>('/common/appraiseCenter/getAppraiseInfo', {}, 'id')
export const updateAppraiseInfo = main.post<{ returnFlag: number, returnMessage?: string }, AppraisalRecord>('/common/appraiseCenter/updateAppraiseInfo', {}, 'returnFlag')
