/*
 * Steps a fake clock between calls: those at 0 and 1001 ms run, those at 500 and 1500 ms are
 * dropped.
 */
import { expect, it, vi } from 'vitest'
import { throttle1 } from './throttle'

it('a throttled operation drops what comes within the wait', () => {
  vi.useFakeTimers()
  const run = vi.fn()
  const throttled = throttle1(run)
  for (const wait of [0, 500, 501, 499]) {
    vi.advanceTimersByTime(wait)
    throttled(wait)
  }
  expect(run.mock.calls).toEqual([[0], [501]])
  vi.useRealTimers()
})
