/*
 * Runs the whole start chain under the worst popup conditions: a newer version and a newer privacy
 * policy are both on offer, but the popup's page never opens. The stored link must still be
 * followed and the chain must finish.
 */
import { expect, it, vi } from 'vitest'
import { script } from '@/platform/browser'
import { installGlobalPopup } from '@/services/notices/popup'
import { setTokenExpireTime, setUserInfo, setUserToken } from '@/services/session'
import { answerRequests, ok, went } from '@/test/uni'
import { runStartChain } from './start-chain'

it('goes on where the page of its popups does not open, and ends nothing', async () => {
  vi.useFakeTimers()
  setUserToken('t')
  setTokenExpireTime(Date.now() + 86400_000)
  setUserInfo({ id: 7 })
  const version = { VERSION_CODE: '9999', VERSION_NAME: '9.0.0', VERSION_DESC: '', IS_FORCE: 12781002, url: '' }
  answerRequests(({ url }) => ok(url.includes('checkVersion') ? version : url.includes('queryParams') ? [{ 10000062: JSON.stringify({ pav: 3, body: '' }) }] : null))
  uni.setStorageSync('pav', { pav: 2, body: '' })
  uni.setStorageSync('share_path', '/pagesIndex/road/detail?id=12')
  const open = vi.fn(() => Promise.reject(new Error('did not move')))
  installGlobalPopup({ open, close: async () => {} })
  const ended = vi.fn()
  runStartChain().then(ended)
  // Enough for the pauses around the link, 500 ms each, and the 3 s limit on the version check.
  await vi.advanceTimersByTimeAsync(10_000)
  expect(went()).toEqual([expect.stringContaining('/pagesIndex/road/detail?id=12')])
  // The offer, and the question about the privacy policy
  expect(open).toHaveBeenCalledTimes(2)
  expect(ended).toHaveBeenCalled()
  // Only a plain no quits the app; a question that could not be asked yields undefined.
  expect(script.calls).not.toContainEqual(['quit'])
  // The old number stays, so the next start asks again.
  expect(uni.getStorageSync('pav')).toMatchObject({ pav: 2 })
})
