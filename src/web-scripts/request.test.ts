/*
 * Checks what the shop's client sends, tells the user and does with the token, with
 * `answerRequests` in place of the server.
 */
import { expect, it, vi } from 'vitest'
import { answerRequests } from '@/test/uni'
import request from './request'

const toasts = () => vi.mocked(uni.showToast).mock.calls.map(([options]) => options!.title)

it('sends the shop\'s token, and a header of its own as it is', async () => {
  uni.setStorageSync('shop_token', 'T')
  const headers: unknown[] = []
  // `push` returns the new length, which is truthy, so the same expression records the headers and
  // yields the answer.
  answerRequests(({ header }) => headers.push(header) && { code: 10000, message: '好' })
  await request.post('/a', { b: 1 }, { showToast: true })
  await request.get('/a', {}, { header: { x: 'y' }, token: false })
  expect([headers, toasts()]).toEqual([[{ 'Content-Type': 'application/json;charset=UTF-8', 'user-source': 'app', 'Authorization': 'T' }, { x: 'y' }], ['好']])
})

// Code 10719 also ends the session and empties the token, unless `hideErr` silences it.
it.each([
  [20001, {}, ['没有'], 'T'],
  [20001, { hideErr: true }, [], 'T'],
  [10719, {}, ['没有'], ''],
  [10719, { hideErr: true }, [], 'T'],
])('an answer with the code %i and the options %j is a failure', async (code, options, told, token) => {
  vi.useFakeTimers()
  uni.setStorageSync('shop_token', 'T')
  answerRequests(() => ({ code, message: '没有' }))
  await expect(request.post('/a', {}, options)).rejects.toEqual({ code, message: '没有' })
  // The session is dropped by a timer 500 ms after the answer, so the token can be judged only
  // once the timers have run.
  vi.runAllTimers()
  vi.useRealTimers()
  expect([toasts(), uni.getStorageSync('shop_token')]).toEqual([told, token])
})
