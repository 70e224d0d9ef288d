/** What users say about services they have had. */
import { main } from '../clients/main'

export const YES = 20001001
export const NO = 20001002

export interface AppraisalQuestion {
  questionDesc: string
  /** The answer that earns the question's score */
  questionAnswer: number | string
  questionScore: number
  appraiseAnswer?: number | string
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
  isReturnVisit?: number | string
  /** 0: not yet appraised, 2: appraised */
  appraiseShow: number | string
  CREATED_AT?: string
  startTime?: string
  msgContent?: string
  jumpToUrlForcomp?: string
  is_read?: number | string
}

export const getBusinessAppraiseByOneIdAndStatus = main.get.list<AppraisalRecord, { oneId: unknown, status: number }>('/appraise/{apiVersion}/listByStatus')
export const getAppraiseInfo = main.get<AppraisalRecord, { appraiseId: string | undefined }>('/common/appraiseCenter/getAppraiseInfo')
export const updateAppraiseInfo = main.post<{ returnFlag: number, returnMessage?: string }, AppraisalRecord>('/common/appraiseCenter/updateAppraiseInfo')
