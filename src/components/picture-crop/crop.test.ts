/*
 * Checks the crop geometry on plain numbers. Each row moves a freshly centred square picture once,
 * from one set of finger spots to the next, and compares the whole placement.
 */
import { expect, it } from 'vitest'
import { centred, cover, moved } from './crop'

const frame = { width: 300, height: 200 }
/**
 * The wider ratio wins: 300/1200 is 0.25 against 200/1200, so the picture becomes 300 by 300 and
 * hangs 50 over the frame above and below.
 */
const picture = cover({ width: 1200, height: 1200 }, frame)
const finger = (x: number, y: number) => ({ x, y })

it('a picture just fills its frame at first', () => {
  expect(picture).toEqual({ width: 300, height: 300 })
  expect(centred(picture, frame)).toEqual({ x: 0, y: -50, scale: 1 })
})

it.each([
  ['one finger draws it along', [finger(150, 100)], [finger(150, 130)], { x: 0, y: -20, scale: 1 }],
  ['no further than the frame stays full', [finger(150, 100)], [finger(290, 190)], { x: 0, y: 0, scale: 1 }],
  ['two fingers stretch what lies between them', [finger(100, 100), finger(200, 100)], [finger(50, 100), finger(250, 100)], { x: -150, y: -200, scale: 2 }],
  ['it never gets smaller than the frame', [finger(50, 100), finger(250, 100)], [finger(140, 100), finger(160, 100)], { x: 0, y: -50, scale: 1 }],
  ['two fingers in one spot do no harm', [finger(100, 100), finger(100, 100)], [finger(100, 100), finger(100, 102)], { x: -100, y: -199, scale: 2 }],
])('%s', (_, from, to, placed) => {
  // In the last row a spread of 0 counts as 1 and grows to 2, so the scale is 2 and y is 101 -
  // (100 + 50) * 2 = -199.
  expect(moved(centred(picture, frame), from, to, picture, frame)).toEqual(placed)
})
