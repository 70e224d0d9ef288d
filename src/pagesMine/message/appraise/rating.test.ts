/*
 * Checks how answers turn into stars. The answers of each case go through `answered` one after
 * another, every call taking the record that the last one returned, as on a page where they are
 * given in turn.
 */
import { expect, it } from 'vitest'
import { NO_2000, YES_2000 } from '@/services/api/appraisals'
import { answered } from './rating'

const question = { questionDesc: '', questionAnswer: String(YES_2000), questionScore: 10 }
const record = (questionnaireScore?: number, appraiseStarScore = 0) => ({ questionnaireScore, appraiseStarScore, questionsList: [question, question, question] })

// One yes of a full 30 gives ceil(10 * 5 / 30) = 2 stars; three of a full 15 would give 10 and are
// cut to 5.
it.each([
  [[], 30, 3, 3],
  [[NO_2000], 30, 3, 0],
  [[YES_2000], 30, 0, 2],
  [[YES_2000, YES_2000], 30, 0, 4],
  [[YES_2000, YES_2000, YES_2000], 30, 0, 5],
  [[YES_2000, YES_2000, YES_2000], 15, 0, 5],
  [[YES_2000, NO_2000], undefined, 3, 3],
  [[YES_2000], 0, 0, 0],
])('answers %j of a full score of %s turn %s stars into %s', (answers, full, before, after) => {
  const { appraiseStarScore } = answers.reduce((next, answer, at) => answered(next, at, answer), record(full, before))
  expect(appraiseStarScore).toBe(after)
})

it('an answer taken back takes its score along', () => {
  const yes = answered(record(30), 1, YES_2000)
  expect(yes.questionsList[1]).toMatchObject({ appraiseAnswer: YES_2000, appraiseScore: 10, checked: true })
  expect(answered(yes, 1, NO_2000)).toMatchObject({ appraiseStarScore: 0, questionsList: [question, { appraiseScore: 0 }, question] })
})
