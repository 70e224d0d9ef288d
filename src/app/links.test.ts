/*
 * Checks which page a text from outside leads to, and how long the link that started the app stays
 * stored.
 */
import { expect, it } from 'vitest'
import { script } from '@/platform/browser'
import { followLinks, pageIn, startLink } from './links'

it.each([
  ['quro:///pagesEvent/activity/detail/detail?id=7', '/pagesEvent/activity/detail/detail?id=7'],
  ['/pagesProduct_car/wish/wish', '/pagesProduct_car/wish/wish'],
  ['quro://hello', ''],
  ['{"from":"wxPay"}', ''],
  ['/pagesElsewhere/x', ''],
  ['', ''],
])('%s names the page %s', (text, page) => {
  expect(pageIn(text)).toBe(page)
})

// The second `followLinks` drops the stored page before it reads the argument, which is used up by
// then.
it('a link of the start waits; one of an earlier start is gone', () => {
  script.argument = 'quro:///pages/mine/index'
  followLinks()
  expect(startLink()).toBe('/pages/mine/index')
  followLinks()
  expect(startLink()).toBe('')
})
