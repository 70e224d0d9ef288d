/*
 * Mounts the badge with numbers and flags; no badge at all reads as undefined, an empty one as ''.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import RedBadge from './red-badge.vue'
import '@/test/widgets'

it.each([
  [0, undefined],
  [false, undefined],
  [1, '1'],
  [99, '99'],
  [100, '99+'],
  [true, ''],
])('shows %s as %s', (count, text) => {
  const badge = mount(RedBadge, { props: { count } }).find('.red-badge')
  expect(badge.exists() ? badge.text() : undefined).toBe(text)
})
