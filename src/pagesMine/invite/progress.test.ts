/*
 * Checks the words for a friend's progress, including that codes given as texts read as nothing.
 */
import { expect, it } from 'vitest'
import { progressOf } from './progress'

it.each([
  [97761002, 12781001, '已试驾'],
  [97761002, 12781002, ''],
  [97761003, 12781002, '已下定'],
  [97761003, 12781001, '已交车'],
  [97761003, '12781001', ''],
  ['97761002', 12781001, ''],
  [undefined, 12781001, ''],
])('a friend\'s item %s in state %s reads "%s"', (itemType, billStatus, text) => {
  expect(progressOf({ itemType, billStatus })).toBe(text)
})
