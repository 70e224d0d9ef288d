/*
 * Checks that a confirmation given while a wheel still turns waits until the wheel has told its
 * place. Each case begins with a touch that has ended and a callback handed to `settled`; then the
 * wheel rests, time passes, or the callback is withdrawn.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import WheelSet from './wheel-set.vue'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it.each<[string, (wheel: { rest: () => void, cancel: () => void }) => void, string[]]>([
  ['tells first where it stands', ({ rest }) => rest(), ['1', 'confirmed']],
  ['has not moved', () => vi.advanceTimersByTime(1000), ['confirmed']],
  ['is given up before it rests', ({ cancel, rest }) => [cancel(), rest()], ['1']],
])('what is asked of a turning wheel waits for it: one that %s', (_, then, expected) => {
  const heard: string[] = []
  const page = mount(WheelSet, { props: { 'columns': [['a', 'b']], 'modelValue': [0], 'onUpdate:modelValue': ([place]: number[]) => heard.push(String(place)) }, slots: { default: '-' } })
  const wheel = page.find('.wheels')
  wheel.element.dispatchEvent(new Event('touchend'))
  page.vm.settled(() => heard.push('confirmed'))
  expect(heard).toEqual([])
  then({
    rest: () => void wheel.element.dispatchEvent(Object.assign(new Event('change'), { detail: { value: [1] } })),
    // Without a callback it drops the one that waits: the change still tells place 1, but nothing
    // is confirmed.
    cancel: () => page.vm.settled(),
  })
  expect(heard).toEqual(expected)
})
