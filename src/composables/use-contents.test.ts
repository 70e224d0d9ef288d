/*
 * Mounts a bare component that calls `onBlocks`, catches the listeners it registers with
 * `uni.$on`, and plays block events to them under fake timers.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import { blockedEventName, onBlocks, unblockedEventName } from './use-contents'
import '@/test/uni'

const forget = vi.fn()
const recall = vi.fn()
const tell = new Map<string, (payload?: unknown) => void>()

beforeEach(() => {
  vi.useFakeTimers()
  vi.mocked(uni.$on).mockImplementation((name, hear) => void tell.set(name, hear))
  mount(defineComponent(() => {
    onBlocks(forget, recall)
    return () => null
  }))
})
afterEach(() => vi.useRealTimers())

// The last column counts recalls within a minute of the block. After a refusal the count stays at
// 1: the listener recalls at once, and the open wait must not add a second.
it.each([
  ['is asked about where its page has closed before it ended', () => {}, 1],
  ['stays once it is so', () => tell.get(blockedEventName)!({ author: '8', open: false }), 0],
  ['is taken back at once where it was refused', () => tell.get(unblockedEventName)!(), 1],
])('a block %s', async (_, end, recalled) => {
  forget.mockClear()
  recall.mockClear()
  tell.get(blockedEventName)!({ author: '8', open: true })
  expect(forget).toHaveBeenCalledWith('8')
  end()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(recall).toHaveBeenCalledTimes(recalled)
})
