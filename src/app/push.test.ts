/*
 * Drives the push listener with window events and watches its three outcomes: a page jump, a
 * popup, a message to the car. The cases share one module state and run in order: the first logs a
 * user in and starts the listener, and the later ones rely on both.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { script } from '@/platform/browser'
import { installGlobalPopup, shownPopup } from '@/services/notices/popup'
import { forgetUser, setTokenExpireTime, setUserInfo, setUserToken } from '@/services/session'
import { listenToPushes } from './push'

const msgChannel = vi.fn()
script.plugins.ConnectivitySDK = { msgChannel }
installGlobalPopup({ open: async () => {}, close: async () => {} })

beforeEach(() => vi.useFakeTimers())

/**
 * Half a second of fake time lets the 100 ms timer before a jump run out.
 */
async function push(tapped: boolean, payload: object) {
  window.dispatchEvent(new CustomEvent('push', { detail: { tapped, payload } }))
  await vi.advanceTimersByTimeAsync(500)
}

// The first push goes unheard because `listenToPushes` returns early without a user, and its flag
// stays unset for the later call.
it('a visitor hears nothing, and a user each message once, also after a second login', async () => {
  const jump = { type: 1, url: '/pages/mine/index' }
  listenToPushes()
  await push(true, jump)
  expect(uni.switchTab).not.toHaveBeenCalled()
  setUserToken('t')
  setTokenExpireTime(Date.now() + 86400_000)
  setUserInfo({ id: 7 })
  listenToPushes()
  listenToPushes()
  await push(true, jump)
  expect(uni.switchTab).toHaveBeenCalledTimes(1)
})

// The type comes as the string '1' here and as a number above; both count.
it.each([
  ['android', 1],
  ['ios', 0],
] as const)('what arrives on %s jumps %s times by itself', async (os, times) => {
  script.os = os
  await push(false, { type: '1', url: '/pages/mine/index' })
  expect(uni.switchTab).toHaveBeenCalledTimes(times)
})

it('a quiet message goes on to the connected car', async () => {
  await push(false, { type: 2, ball: 0, tencet: '1', content: '胎压偏低' })
  expect([msgChannel.mock.calls, shownPopup.value]).toEqual([[['胎压偏低']], undefined])
})

it('whoever has logged out is told nothing, not even what he has left unanswered', async () => {
  const notice = { type: 2, ball: 1, tencet: 1, title: '保养提醒', content: '您的爱车' }
  msgChannel.mockClear()
  // With no title, content or picture there is nothing to show.
  await push(false, { type: 2, ball: 1 })
  expect(shownPopup.value).toBeUndefined()
  await push(false, notice)
  expect([shownPopup.value?.title, msgChannel.mock.calls.length]).toEqual([notice.title, 1])
  forgetUser()
  await vi.advanceTimersByTimeAsync(500)
  await push(false, notice)
  expect([shownPopup.value, msgChannel.mock.calls.length]).toEqual([undefined, 1])
})
