/*
 * Checks label, look, readability and actions for each publishing status.
 */
import { expect, it } from 'vitest'
import { standingOf } from './standings'

// The last status has no label and no special entry, so the defaults show.
it.each([
  [97071001, '已发布', 'green', true, 'withdraw delete'],
  ['97071002', '草稿', 'green', true, 'delete'],
  [97071004, '未发布', 'green', false, 'delete'],
  ['97071005', '被驳回', 'grey2', true, 'edit delete'],
  [97071006, '等待发布', 'green', true, 'delete'],
  [97071007, '待审核', 'green', true, ''],
  [97071003, '', 'green', true, 'delete'],
])('%s is %s', (status, label, look, opens, actions) => {
  // Splitting an empty text gives one empty string, which the filter removes.
  expect(standingOf(status)).toEqual({ label, look, opens, actions: actions.split(' ').filter(Boolean) })
})
