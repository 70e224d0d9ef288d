import type { AppraisalRecord } from '@/services/api/appraisals'
import { clamp } from 'es-toolkit'
import { same } from '@/services/words/constant'

/** The stars that the answers have earned. Without a full score they earn none, and the stars stay as they are. */
export function earnedStars({ questionsList = [], questionnaireScore, appraiseStarScore = 0 }: Partial<AppraisalRecord>): number {
  const full = Number(questionnaireScore)
  if (!(full > 0))
    return appraiseStarScore
  const sum = questionsList.reduce((sum, { appraiseScore }) => sum + (Number(appraiseScore) || 0), 0)
  return clamp(Math.ceil(sum * 5 / full), 0, 5)
}

/** Answers the question at a place of the list. */
export function answered<T extends Partial<AppraisalRecord>>(record: T, at: number, appraiseAnswer: number): T {
  const questionsList = record.questionsList?.map((question, i) => i === at
    ? { ...question, appraiseAnswer, checked: true, appraiseScore: same(appraiseAnswer, question.questionAnswer) ? question.questionScore : 0 }
    : question)
  const next = { ...record, questionsList }
  return { ...next, appraiseStarScore: earnedStars(next) }
}
