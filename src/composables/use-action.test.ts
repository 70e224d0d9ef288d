/*
 * Drives `useAction` and `useConfirmed` with runs that the tests settle by hand, and reads the
 * outcome from the mocked toast and modal of `uni`. Toast titles are compared as whole lists, so
 * one message too many fails as well as one too few. The loading mask and `latest` are tried the
 * same way: promises are left open, ended in a chosen order, and what shows in between is
 * recorded.
 */
import { expect, it, vi } from 'vitest'
import { Failure, noAnswer, SessionEnded } from '@/services/clients/failure'
import { aside, maskOf, withLoading } from '@/services/notices/mask'
import { latest } from './latest'
import { useAction } from './use-action'
import { useConfirmed } from './use-confirmed'

/**
 * A timer comes after the promise callbacks already queued, so awaiting it lets pending `await`
 * steps finish.
 */
const tick = () => new Promise(done => setTimeout(done))

it('a second tap does nothing while the first runs, and a refusal is read once', async () => {
  let refuse = (_: Error) => {}
  const run = vi.fn(() => new Promise((_, fail) => refuse = fail))
  const action = useAction(run)
  const first = action()
  // This resolves at once because the key is still busy; a second run would put a new `refuse` in
  // place of the first.
  await action()
  refuse(new Failure('积分不足'))
  await first
  expect(run).toHaveBeenCalledTimes(1)
  expect(uni.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: '积分不足' }))
})

it('a tap that follows too soon belongs to the action before, but only about the same thing', async () => {
  vi.useFakeTimers()
  const run = vi.fn((_: string) => {})
  // Each row is a key of its own. The second 'a' falls within the 500 ms rest and is dropped, 'b'
  // waits for nobody, and after 500 ms 'a' is free again: a, b, a.
  const action = useAction(run, { each: row => row })
  await action('a')
  await action('a')
  await action('b')
  vi.advanceTimersByTime(500)
  await action('a')
  expect(run.mock.calls.flat()).toEqual(['a', 'b', 'a'])
  vi.useRealTimers()
})

it.each([[new Failure(''), ['解绑异常']], [new Failure('系统繁忙'), ['系统繁忙']], [new Failure('', true), []]])('a failure (%s) is read once', async (reason, read) => {
  await useAction(() => Promise.reject(reason), { failure: '解绑异常' })()
  expect(vi.mocked(uni.showToast).mock.calls.map(([options]) => options!.title)).toEqual(read)
})

// The last column counts the calls of `renew` and of `otherwise`, given one at a time. `renew`
// stands in for a missing `otherwise`, so it also runs after a failure, while `otherwise` alone is
// not called after a success.
it.each([
  ['was a yes', undefined, [], [1, 0]],
  ['was lost', new Failure(noAnswer), ['没有收到结果，请以页面显示为准'], [1, 1]],
  ['was a refusal', new Failure('订单已发货', false, { resultCode: 500 }), ['订单已发货'], [1, 1]],
  ['was not to be waited for', new Failure('上传失败，请重试'), ['上传失败，请重试'], [1, 1]],
  ['was the end of the session', new SessionEnded(), [], [0, 0]],
])('after a write whose answer %s the page shows what is true', async (_, reason, read, times) => {
  const run = async () => {
    if (reason)
      throw reason
  }
  const [renew, otherwise] = [vi.fn(), vi.fn()]
  await useAction(run, { renew })()
  // Read before the second action, which would add the same toast again.
  expect(vi.mocked(uni.showToast).mock.calls.map(([options]) => options!.title)).toEqual(read)
  await useAction(run, { otherwise })()
  expect([renew, otherwise].map(call => call.mock.calls.length)).toEqual(times)
})

it('a page that cannot be read anew stays as it is, and its action is not taken for a failure', async () => {
  const reload = vi.fn(() => Promise.reject(new Failure('')))
  await useAction(() => {}, { renew: reload })()
  // The refusal is told, then the reload fails with a `Failure` that `look` swallows, so both
  // reloads ran and one toast is left.
  await useAction(() => Promise.reject(new Failure('已取消', false, { resultCode: 500 })), { renew: reload })()
  expect([vi.mocked(uni.showToast).mock.calls.map(([options]) => options!.title), reload.mock.calls.length]).toEqual([['已取消'], 2])
})

it('nobody reads anew a page that he is led away from', async () => {
  const [leave, reload] = [vi.fn(), vi.fn()]
  vi.mocked(uni.showModal).mockImplementationOnce(({ success }: any) => success({ confirm: true }))
  // `useConfirmed` passes on what `toastBack` returns, and `renew` is skipped because that is
  // `false`.
  await useConfirmed('确定退出？', async () => {}, { leave, renew: reload })()
  expect([leave, reload].map(call => call.mock.calls.length)).toEqual([1, 0])
})

it('a question whose page is left ends its action on neither branch', async () => {
  const run = vi.fn()
  const action = useConfirmed('确定取消订单?', run, { renew: run })
  const asked = action()
  await tick()
  // The question fails instead of being answered: neither request nor reload runs, no toast is
  // shown, and `running` still falls back to false.
  vi.mocked(uni.showModal).mock.calls[0][0]!.fail!({ errMsg: 'showModal:fail page left' } as any)
  await asked
  expect([run.mock.calls.length, action.running.value, vi.mocked(uni.showToast).mock.calls.length]).toEqual([0, false, 0])
})

it('the mask makes way for a question, stays as long as anything works, and lies over no other page', async () => {
  const ends: (() => void)[] = []
  const work = () => new Promise<void>(done => ends.push(done))
  const masks = [maskOf('1')]
  const look = async () => void (await tick(), masks.push(maskOf('1')))
  // `ends[0]` finishes the plain work and `ends[1]` the one set aside. While the latter is open
  // the mask of page 1 is hidden; once it ends the text shows, on page 1 but not on page 2, until
  // the first work ends too.
  const both = [withLoading(work(), '请稍候'), withLoading(aside(work))]
  await look()
  ends[1]()
  await both[1]
  await look()
  masks.push(maskOf('2'))
  ends[0]()
  await both[0]
  await look()
  expect(masks).toEqual([undefined, undefined, '请稍候', undefined, undefined])
})

it('only the newest call is answered', async () => {
  const answers: (() => void)[] = []
  const ask = latest((name: string) => new Promise<string>(done => answers.push(() => done(name))))
  const heard: string[] = []
  ask('a').then(name => heard.push(name))
  ask('b').then(name => heard.push(name))
  // The answers come in reverse: 'b' is heard, and the late 'a' must not follow it.
  answers[1]()
  answers[0]()
  await tick()
  expect(heard).toEqual(['b'])
})
