/*
 * Checks when a rescue can be tracked, and what the rows for service and state hold when their
 * codes have a word or none.
 */
import { expect, it } from 'vitest'
import { canTrack, rescueRows } from './orders'

// Codes come as numbers and as text, and both must match. Without a phone number even a fitting
// state is not enough.
it.each([
  [99081002, '13900001111', true],
  ['99081004', '13900001111', true],
  [99081005, '13900001111', true],
  [99081002, '', false],
  [99081001, '13900001111', false],
  [99081003, '13900001111', false],
  [undefined, '13900001111', false],
])('state %s with the number "%s" can be tracked: %s', (rescueState, salvationPersonTelno, can) => {
  expect(canTrack({ id: 1, rescueState, salvationPersonTelno })).toBe(can)
})

it.each([
  [99081002, '99141001', ['拖车', '-'], ['救援中', '']],
  [99081009, 99149999, ['', '-'], ['', '']],
  [undefined, undefined, ['', '-'], ['', '']],
])('state %s and service %s read as words, or as what stands for none', (rescueState, serviceType, service, state) => {
  const words: Record<string, string> = { '9908:99081002': '救援中', '9914:99141001': '拖车' }
  // Type and code are looked up together, so a code asked for under the wrong type finds no word.
  const rows = rescueRows({ id: 1, rescueState, serviceType }, (type, code) => words[`${type}:${code}`] ?? '')
  // Rows are picked by position: 2 is the service, 6 the state.
  expect([rows[2], rows[6]].map(({ value, missing }) => [value, missing])).toEqual([service, state])
})
