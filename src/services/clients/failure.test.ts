/*
 * Lets calls fail and checks who hears of it: which value or error the caller gets, and which
 * toasts the user reads. The helpers pass on the same `Failure` objects, so the tests also watch
 * that one failure is told no more than once. Real timers run here, and toasts are read only after
 * a wait.
 */
import { expect, it, vi } from 'vitest'
import { silently } from '@/platform/silence'
import { allDone, Failure, inBackground, noAnswer, orElse, orSay, Postponed, quietly, SessionEnded, together } from './failure'

/**
 * Built anew for each call, since a failure that has been told once stays silent afterwards.
 */
const refusal = () => new Failure('积分不足', false, { resultCode: 500 })
const fails = (reason: Error = refusal()) => Promise.reject(reason)
/**
 * Longer than the 100 ms that `tellUndrawn` leaves a page to draw the failure itself; read sooner,
 * the list of toasts would still be empty.
 */
const tick = () => new Promise(done => setTimeout(done, 150))
const read = () => vi.mocked(uni.showToast).mock.calls.map(([options]) => options!.title)

it.each([
  ['nobody waits for', () => inBackground(fails()), undefined, ['积分不足']],
  ['nobody waits for, and nobody misses', () => void quietly(fails), undefined, []],
  ['has a default', () => orElse(fails(), 0), 0, ['积分不足']],
  ['has a default, and is missed by nobody', () => quietly(fails(), 0), 0, []],
  ['repeats by itself', () => silently(() => inBackground(async () => orElse(fails(), 0))), undefined, []],
  ['is one list of several', () => together([fails(), Promise.resolve([1])]), [1], ['积分不足']],
])('a call that %s is told as it should be when it fails', async (_, call, answer, told) => {
  expect(await call()).toEqual(answer)
  await tick()
  expect(read()).toEqual(told)
})

it('nothing follows the end of a session, or the question for a permission', async () => {
  for (const reason of [new SessionEnded(), new Postponed('')]) {
    await expect(orElse(fails(reason), 0)).rejects.toBe(reason)
    // Compares the class alone, because `quietly` throws what `untold` makes of the reason, while
    // `orElse` throws the reason itself.
    await expect(quietly(fails(reason), 0)).rejects.toBeInstanceOf(reason.constructor)
    inBackground(fails(reason))
    await tick()
  }
  expect(read()).toEqual([])
})

it('a failure that two wait for is told once, though one of them does not miss it', async () => {
  const shared = fails()
  // Hearing of it quietly must not use up the shared failure: the two background calls after it
  // still produce one toast between them.
  const heard = await quietly(shared).catch(reason => reason)
  inBackground(shared)
  inBackground(shared)
  await tick()
  expect([heard instanceof Failure, heard.why, read()]).toEqual([true, '积分不足', ['积分不足']])
})

it('one change of several that fails is heard of when the others have ended', async () => {
  let ended = false
  const slow = tick().then(() => void (ended = true))
  await expect(allDone([fails(), slow])).rejects.toThrow('积分不足')
  // `Promise.all` alone would reject at once, with `ended` still false.
  expect(ended).toBe(true)
})

it('a failure may read as its user knows it', async () => {
  await expect(orSay('保存失败', fails(new Failure(noAnswer)))).rejects.toMatchObject({ why: '保存失败' })
})
