/*
 * Mounts the date sheet a minute before New Year, moves the clock past midnight, then opens and
 * confirms it. The limits must follow the day of opening: with `ahead: 1`, a wish for 2000 becomes
 * 2027-01-01, where limits kept from mounting would give 2026-12-31.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import DateSheet from './date-sheet.vue'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const at = (time: string) => vi.setSystemTime(`${time}+08:00`)

it.each([
  [{ ahead: 1 }, '2000-01-01', '2027-01-01'],
  [{ ahead: 1 }, '2030-01-01', '2028-12-31'],
  [{ past: true }, '2030-01-01', '2027-01-01'],
  [{}, '2030-01-01', '2030-01-01'],
])('a page that lies open over midnight offers, with %o, for %s the day %s', async (props, wanted, offered) => {
  at('2026-12-31T23:59:00')
  // The stub draws no wheels, so the test emits `confirm` itself.
  const page = mount(DateSheet, { props, global: { stubs: { WheelSheet: { name: 'WheelSheet', render: () => null, methods: { open() {}, close() {} } } } } })
  at('2027-01-01T00:01:00')
  page.vm.open(wanted)
  page.getComponent({ name: 'WheelSheet' }).vm.$emit('confirm')
  expect(page.emitted('confirm')).toEqual([[offered]])
})
