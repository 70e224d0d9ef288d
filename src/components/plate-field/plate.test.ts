/*
 * Reads each plate into parts and writes it back, so that one row covers both directions.
 */
import { expect, it } from 'vitest'
import { readPlate, writePlate } from './plate'

it.each([
  ['粤B12345', { province: '粤', letter: 'B', number: '12345', boxes: 5 }, '粤B12345'],
  ['川AD12345', { province: '川', letter: 'A', number: 'D12345', boxes: 6 }, '川AD12345'],
  ['使123456', { free: '使123456' }, '使123456'],
  ['', { province: '', letter: '', number: '', boxes: 6 }, ''],
  ['沪B123', { number: '123', boxes: 6 }, ''],
])('the plate "%s" is read in parts and written whole, or not at all', (text, parts, written) => {
  const plate = readPlate(text)
  expect(plate).toMatchObject(parts)
  // "沪B123" has three characters after its letter, fewer than five, so it is written as an empty
  // text.
  expect(writePlate(plate)).toBe(written)
})
