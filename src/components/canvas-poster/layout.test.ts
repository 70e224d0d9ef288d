/*
 * Checks how texts break or shrink and where nested parts come to stand. The measure used here
 * makes a letter as wide as its size, so four letters at size 10 take 40.
 */
import type { Part, Placed } from './layout'
import { expect, it } from 'vitest'
import { placed } from './layout'

/** Every letter is a square. */
const lay = (part: Part) => placed(part, (text, size) => Array.from(text).length * size)
const box = ({ x, y, width, height }: Placed) => [x, y, width, height]

// The emoji counts as one letter, so 山就是🏕 fills 40 exactly and needs no "…". Without `lines` the
// size shrinks instead: 10 * 20 / 40 = 5.
it.each<[string, Part, string[], number]>([
  ['in one line where it fits', { text: '川西三日', width: 40, size: 10, lines: 2 }, ['川西三日'], 10],
  ['over lines, with an end where it is cut', { text: '翻过折多山就是另一片天🏕', width: 40, size: 10, lines: 2 }, ['翻过折多', '山就是…'], 10],
  ['whole to its last letter', { text: '翻过折多山就是🏕', width: 40, size: 10, lines: 2 }, ['翻过折多', '山就是🏕'], 10],
  ['smaller where it has one line', { text: '川西三日', width: 20, size: 10 }, ['川西三日'], 5],
  ['nowhere while it is missing', { text: undefined, width: 40, size: 10, lines: 2 }, [], 10],
  ['empty in a line of its own', { text: undefined, size: 10 }, [''], 10],
])('a text stands %s', (_, part, lines, size) => {
  expect(lay(part)).toMatchObject({ lines, size })
})

it('parts stand side by side, below each other, apart and in the middle', () => {
  const face = { width: 20, height: 20 }
  // The row has 200 - 2 * 20 = 160 of room; its parts take 60, and the 100 left make two gaps of
  // 50.
  const head = lay({ row: true, width: 200, inset: [10, 20], along: 'apart', across: 'center', parts: [face, { text: '林深', size: 10, lineHeight: 10 }, face] })
  expect(box(head)).toEqual([0, 0, 200, 40])
  expect(head.parts.map(box)).toEqual([[20, 10, 20, 20], [90, 15, 20, 10], [160, 10, 20, 20]])

  // The part with `at` takes no room. The others are 20 + 10 + 20 = 50 high, so they begin at 25.
  const card = lay({ width: 100, height: 100, along: 'center', across: 'center', parts: [{ width: 100, height: 50, at: [0, 50] }, face, { height: 10 }, { row: true, parts: [face, face] }] })
  expect(card.parts.map(box)).toEqual([[0, 50, 100, 50], [40, 25, 20, 20], [50, 45, 0, 10], [30, 55, 40, 20]])
})
