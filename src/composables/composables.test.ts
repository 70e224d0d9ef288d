/*
 * Drives lists, page loads and actions through requests that fail, overlap or are answered out of
 * order. In most list tests an array plays the server: a test changes it between requests, may
 * tell the list with drop, and compares the ids that are left. The tests after them mainly count
 * calls and toasts, to see that a tap runs once and a failure is read no more than once. Where it
 * matters which page is open, the page stack is replaced; where waiting matters, the clock is.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { Failure } from '@/services/clients/failure'
import { aside, withLoading } from '@/services/notices/mask'
import { toastBack } from '@/services/notices/messages'
import { setUserInfoSync } from '@/services/session'
import { latest, useAction, useConfirmed, useLoad } from './use-action'
import { inPages, usePagedList } from './use-paged-list'
import { usePulled } from './use-pulled'

/**
 * A timer runs after the promise callbacks that are already due, so answers given before it have
 * been taken in.
 */
const tick = () => new Promise(done => setTimeout(done))

describe('a paged list', () => {
  let rows: { id: number }[]
  let answers: (() => void)[]
  const asked: number[] = []
  // Pages hold two rows and count from 1, so page 2 is the slice from 2 to 4.
  const page = (numb: number) => rows.slice((numb - 1) * 2, numb * 2)
  // The slice is cut at the moment of the call, so a later change to the rows does not reach an
  // answer on its way. A mocked rejection skips this body, and its page is not noted in asked.
  const ask = vi.fn(async (numb: number) => {
    asked.push(numb)
    return { rows: page(numb), total: rows.length }
  })

  beforeEach(() => {
    rows = [1, 2, 3, 4, 5].map(id => ({ id }))
    asked.length = 0
    answers = []
  })

  const ids = (list: { rows: { id: number }[] }) => list.rows.map(row => row.id)

  it('grows to its total and then asks no more', async () => {
    const list = usePagedList(ask, 2)
    expect(await list.reload()).toBe(true)
    // Five rows fill three pages, so these four calls of more may send just two requests: two
    // calls come at once, and the last comes after the end.
    await Promise.all([list.more(), list.more()])
    await list.more()
    await list.more()
    expect([ids(list), asked, list.complete]).toEqual([[1, 2, 3, 4, 5], [1, 2, 3], true])
  })

  it('asks a failed page again', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    ask.mockRejectedValueOnce(new Failure('x'))
    // A failed page gives false instead of throwing, and the rows before it stay.
    expect(await list.more()).toBe(false)
    expect([list.state, ids(list)]).toEqual(['failed', [1, 2]])
    await list.more()
    expect(ids(list)).toEqual([1, 2, 3, 4])
  })

  it('drops an answer that a reload has overtaken', async () => {
    const list = usePagedList<{ id: number }>(() => new Promise(done => answers.push(() => done([{ id: answers.length }]))))
    list.reload()
    list.reload()
    answers[1]()
    await tick()
    answers[0]()
    await tick()
    expect(ids(list)).toEqual([2])
    expect(list.state).toBe('ready')
  })

  it('skips nothing after a removal', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    const [first] = list.rows
    // The server's second page is now 4 and 5. A list that simply asked for it would never show 3.
    rows.shift()
    list.drop(first)
    await list.more()
    await list.more()
    expect(ids(list)).toEqual([2, 3, 4, 5])
  })

  it('goes on where it was after a failed pull, each row once', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    ask.mockRejectedValueOnce(new Failure('x'))
    expect([await list.reload(), ids(list)]).toEqual([false, [1, 2]])
    // The failed pull must not set the list back: this asks for page 2, not for page 1 again.
    await list.more()
    expect(ids(list)).toEqual([1, 2, 3, 4])
    await list.more()
    ask.mockRejectedValueOnce(new Failure('x'))
    await list.reload()
    // The new row shows which request goes out: page 1 now reads 0 and 1.
    rows.unshift({ id: 0 })
    // The retry of a list that is complete asks for what has failed.
    await list.again()
    expect([ids(list), list.state]).toEqual([[0, 1], 'ready'])
  })
  it('shows each row once when others have come above it meanwhile', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    // Page 2 now reads 2 and 3, so row 2 comes a second time. The new row 0 stays out until a
    // reload.
    rows.unshift({ id: 0 })
    await list.more()
    await list.more()
    expect(ids(list)).toEqual([1, 2, 3, 4, 5])
  })
  // Each row puts three moments in another order: the server loses row 1, the next page is read,
  // and the list hears of the loss. Depending on that order the page starts one row later or not.
  it.each([
    ['goes before the next page is read', (next: () => Promise<unknown>, remove: () => void, drop: () => void) => {
      remove()
      const coming = next()
      drop()
      return coming
    }],
    ['goes after it was read', (next: () => Promise<unknown>, remove: () => void, drop: () => void) => {
      const coming = next()
      remove()
      drop()
      return coming
    }],
    ['is told to have gone only after it has come', async (next: () => Promise<unknown>, remove: () => void, drop: () => void) => {
      remove()
      await next()
      drop()
    }],
  ])('skips nothing either when a row %s', async (_, order) => {
    rows = Array.from({ length: 9 }, (_, i) => ({ id: i + 1 }))
    const list = usePagedList(ask, 2)
    await list.reload()
    await order(list.more, () => rows.shift(), () => list.drop(1))
    // More calls than nine rows need, so that rows fetched to close a gap have time to come too.
    for (let times = 0; times < 6; times++)
      await list.more()
    // Sorted first, as a row that was fetched later may stand out of its place; only loss and
    // doubling count here.
    expect(ids(list).sort()).toEqual([2, 3, 4, 5, 6, 7, 8, 9])
  })
  it('forgets a removed row also when a reload was on its way', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    // This pull starts before row 1 goes, so its answer may still hold that row.
    const pulled = list.reload()
    rows.shift()
    list.drop(1)
    await pulled
    expect(ids(list)).toEqual([2, 3])
  })
  it('fills up when less than a page is left of it', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    rows.shift()
    list.drop(1)
    // Nobody calls more here: the list has to fetch row 3 by itself.
    await tick()
    expect(ids(list)).toEqual([2, 3])
  })
  it('takes out the right one of two kinds with the same id', async () => {
    const list = usePagedList(async () => [{ objectType: 1, id: 5 }, { objectType: 2, id: 5 }])
    await list.reload()
    // Both rows have the id 5, so the row itself is handed over; an id could not tell them apart.
    list.drop(list.rows[1])
    expect(list.rows.map(({ objectType }) => objectType)).toContain(1)
  })
  it('that comes whole never shows a removed row again', async () => {
    rows = Array.from({ length: 9 }, (_, i) => ({ id: i + 1 }))
    // The request gives a copy, so the splice below does not reach into rows that were handed over
    // before.
    const list = usePagedList(inPages(async () => [...rows], 2), 2)
    await list.reload()
    await list.more()
    await list.more()
    rows.splice(3, 1)
    list.drop(4)
    for (let times = 0; times < 6; times++)
      await list.more()
    expect(ids(list)).toEqual([1, 2, 3, 5, 6, 7, 8, 9])
  })
  it('that comes whole goes on with its own rows when those of another tab come late', async () => {
    const list = usePagedList<{ id: number }>(inPages(() => new Promise(done => answers.push(() => done(rows))), 2), 2)
    list.reload()
    list.restart()
    answers[1]()
    await tick()
    // Rows are read when a request is answered. The first request, answered last, therefore brings
    // 11 to 14, while the next page must still come from the 1 to 5 of the second.
    rows = [11, 12, 13, 14].map(id => ({ id }))
    answers[0]()
    await tick()
    await list.more()
    expect(ids(list)).toEqual([1, 2, 3, 4])
  })
  it('belongs to one user', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    // No reload is called: the change of user alone has to replace the rows.
    setUserInfoSync({ id: 8 })
    rows = [{ id: 9 }]
    await tick()
    expect(ids(list)).toEqual([9])
  })
  it('cut back to its first page, goes on with the second, whatever was on its way', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    await list.more()
    // The third page would complete the list. Arriving after the trim it must add nothing, nor
    // mark the list complete.
    const late = list.more()
    list.trim()
    await late
    expect([ids(list), list.complete]).toEqual([[1, 2], false])
    await list.more()
    expect(ids(list)).toEqual([1, 2, 3, 4])
  })
})

// An empty list keeps quiet about a failure without words of its own or with the general network
// words. Once rows are shown, a failure without words is read as those general ones.
it.each([['', 0, []], ['网络异常，请稍后再试', 0, []], ['系统维护中', 0, ['系统维护中']], ['', 1, ['网络异常，请稍后再试']]])('a list that fails with "%s" and %i rows lets the user read %j', async (message, count, read) => {
  const ask = vi.fn(async () => Array.from({ length: count }, (_, id) => ({ id })))
  const list = usePagedList(ask)
  await list.reload()
  ask.mockRejectedValueOnce(new Failure(message))
  await list.reload()
  expect(vi.mocked(uni.showToast).mock.calls.map(([options]) => options!.title)).toEqual(read)
})

it.each([
  ['the first load', '', [], 'failed'],
  ['the first load', '系统维护中', ['系统维护中'], 'failed'],
  ['a retry', '', ['网络异常，请稍后再试'], 'failed'],
  ['a later load', '', ['网络异常，请稍后再试'], 'ready'],
])('of a page, %s that fails with "%s" lets the user read %j', async (when, message, read, state) => {
  const ask = vi.fn(async () => {})
  const page = useLoad(ask)
  if (when !== 'the first load') {
    // A retry follows a load that failed, a later load one that went well. Only the latter keeps
    // the page ready when the next load fails.
    if (when === 'a retry')
      ask.mockRejectedValueOnce(new Failure(''))
    await page.load()
  }
  ask.mockRejectedValueOnce(new Failure(message))
  await page.again()
  expect([vi.mocked(uni.showToast).mock.calls.map(([options]) => options!.title), page.state]).toEqual([read, state])
})

it('nobody reads about a page that he has left', async () => {
  // The route is the same for each stand, so only the id tells one page from another.
  const stand = (id: number) => vi.stubGlobal('getCurrentPages', () => [{ route: 'pages/index/index', $page: { id } }])
  let refuse = (_: Error) => {}
  const loads = useLoad(() => new Promise((_, fail) => refuse = fail)).load()
  await tick()
  stand(2)
  refuse(new Failure('订单不存在'))
  await loads
  stand(1)
  expect(uni.showToast).not.toHaveBeenCalled()
})

it('what stands beside a list tells whether a pull has brought it, and keeps what there was', async () => {
  const ask = vi.fn(async () => 3)
  // The first refusal comes before there is a value, the second after 3 has arrived. The start
  // value stays in one case, 3 in the other, and only one toast appears for both.
  ask.mockRejectedValueOnce(new Failure(''))
  let points!: ReturnType<typeof usePulled<number>>
  mount({ setup: () => {
    points = usePulled(ask, 0)
    return () => ''
  } })
  await tick()
  expect([points.value, points.failed.value]).toEqual([0, true])
  await points.again()
  ask.mockRejectedValueOnce(new Failure(''))
  expect([await points.again(), points.value, points.failed.value]).toEqual([false, 3, false])
  expect(uni.showToast).toHaveBeenCalledTimes(1)
})

it('a second tap does nothing while the first runs, and a refusal is read once', async () => {
  let refuse = (_: Error) => {}
  const run = vi.fn(() => new Promise((_, fail) => refuse = fail))
  const action = useAction(run)
  const first = action()
  // This would wait forever if the second tap waited for the first, which is still open.
  await action()
  refuse(new Failure('积分不足'))
  await first
  expect(run).toHaveBeenCalledTimes(1)
  expect(uni.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: '积分不足' }))
})

it('a tap that follows too soon belongs to the action before, but only about the same thing', async () => {
  vi.useFakeTimers()
  const run = vi.fn((_: string) => {})
  // The key splits the taps by row: the second 'a' is dropped, 'b' runs at once, and 'a' runs
  // again after 500 ms.
  const action = useAction(run, { each: row => row })
  await action('a')
  await action('a')
  await action('b')
  vi.advanceTimersByTime(500)
  await action('a')
  expect(run.mock.calls.flat()).toEqual(['a', 'b', 'a'])
  vi.useRealTimers()
})

// The action's own words stand in only where the failure has none, and a failure made with true is
// not read at all.
it.each([[new Failure(''), ['解绑异常']], [new Failure('系统繁忙'), ['系统繁忙']], [new Failure('', true), []]])('a failure (%s) is read once', async (reason, read) => {
  await useAction(() => Promise.reject(reason), { failure: '解绑异常' })()
  expect(vi.mocked(uni.showToast).mock.calls.map(([options]) => options!.title)).toEqual(read)
})

it.each([['waits for the answer', 1, 1], ['has left before it came', 2, 0]])('whoever %s is led back from page %i: %i', async (_, page, times) => {
  vi.useFakeTimers()
  const stand = (id: number) => vi.stubGlobal('getCurrentPages', () => [{ route: 'pages/index/index', $page: { id } }])
  stand(1)
  const leave = vi.fn()
  let answer = () => {}
  const action = useAction(async () => {
    await new Promise<void>(done => answer = done)
    await toastBack('举报成功', 1500, leave)
  })
  action()
  stand(page)
  answer()
  // The async form lets promise callbacks run in between. The 1500 ms begin only after the answer,
  // so their timer does not exist yet when this is called.
  await vi.advanceTimersByTimeAsync(1600)
  expect(leave).toHaveBeenCalledTimes(times)
  stand(1)
  vi.useRealTimers()
})

it('a question whose page is left ends its action on neither branch', async () => {
  const run = vi.fn()
  // The same function serves both branches, so a count of 0 rules out either.
  const action = useConfirmed('确定取消订单?', run, { then: run })
  const asked = action()
  await tick()
  vi.mocked(uni.showModal).mock.calls[0][0]!.fail!({ errMsg: 'showModal:fail page left' } as any)
  await asked
  expect([run.mock.calls.length, action.running.value, vi.mocked(uni.showToast).mock.calls.length]).toEqual([0, false, 0])
})

it('the mask makes way for a question, and stays as long as anything works', async () => {
  const calls = vi.fn()
  vi.mocked(uni.showLoading).mockImplementation(() => calls('on'))
  vi.mocked(uni.hideLoading).mockImplementation(() => calls('off'))
  const ends: (() => void)[] = []
  const work = () => new Promise<void>(done => ends.push(done))
  // The second work is a question. The mask goes on for the first, off for the question, on again
  // once that is answered, and off at the end.
  const both = [withLoading(work()), withLoading(aside(work))]
  await tick()
  ends[1]()
  await both[1]
  ends[0]()
  await both[0]
  expect(calls.mock.calls.flat()).toEqual(['on', 'off', 'on', 'off'])
})

it('only the newest call is answered', async () => {
  const answers: (() => void)[] = []
  const ask = latest((name: string) => new Promise<string>(done => answers.push(() => done(name))))
  const heard: string[] = []
  ask('a').then(name => heard.push(name))
  ask('b').then(name => heard.push(name))
  answers[1]()
  // The older call is answered last, and its then is never reached.
  answers[0]()
  await tick()
  expect(heard).toEqual(['b'])
})
