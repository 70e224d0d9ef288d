/*
 * Checks that a mention stays whole or goes whole while the text around it changes. `edit` is told
 * just the field's new text and caret, and finds the change by comparing with the old text.
 */
import { expect, it } from 'vitest'
import { call, edit, mentions, plain } from './parts'

const blank = '\u00A0'
/**
 * The mention takes the places 2 to 5, the blank follows at 5. `edit` builds new parts, so the
 * rows can share these.
 */
const { parts } = call([{ text: '谢谢！' }], 2, '7', '小满')

it('a mention stands at the caret, with a blank behind it', () => {
  expect([plain(parts), mentions(parts)]).toEqual([`谢谢@小满${blank}！`, [{ aiteUser: '7' }]])
})

it.each([
  // what was done, what the field holds then, its caret → text, caret, whether the mention is still there
  ['typing behind it', `谢谢@小满${blank}啊！`, 7, `谢谢@小满${blank}啊！`, 7, true],
  ['typing before it', `谢谢你@小满${blank}！`, 3, `谢谢你@小满${blank}！`, 3, true],
  ['typing a sign before the same one', `谢谢谢@小满${blank}！`, 1, `谢谢谢@小满${blank}！`, 1, true],
  ['repeating a sign', `谢谢谢@小满${blank}！`, 3, `谢谢谢@小满${blank}！`, 3, true],
  ['a first backspace', '谢谢@小满！', 5, '谢谢@小满！', 5, true],
  ['a backspace in its name', `谢谢@小${blank}！`, 4, `谢谢${blank}！`, 2, false],
  ['deleting forward from before it', `谢谢小满${blank}！`, 2, `谢谢${blank}！`, 2, false],
  ['typing inside it', `谢谢@小x满${blank}！`, 5, `谢谢@小满x${blank}！`, 6, true],
  ['replacing a selection that cuts it', '谢x！', 2, '谢x！', 2, false],
  ['emptying the field', '', 0, '', 0, false],
])('%s', (_, now, caret, text, next, called) => {
  const edited = edit(parts, now, caret)
  expect([plain(edited.parts), edited.caret, mentions(edited.parts).length > 0]).toEqual([text, next, called])
})
