import { beforeEach, describe, expect, it, vi } from 'vitest'
import { Failure } from '@/services/clients/failure'
import { setUserInfoSync } from '@/services/session'
import { inPages, usePagedList } from './use-paged-list'

const tick = () => new Promise(done => setTimeout(done))

describe('a paged list', () => {
  let rows: { id: number }[]
  let answers: (() => void)[]
  const asked: number[] = []
  const page = (numb: number) => rows.slice((numb - 1) * 2, numb * 2)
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
    await Promise.all([list.more(), list.more()])
    await list.more()
    await list.more()
    expect([ids(list), asked, list.complete]).toEqual([[1, 2, 3, 4, 5], [1, 2, 3], true])
  })

  it('asks a failed page again', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    ask.mockRejectedValueOnce(new Failure('x'))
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
    await list.more()
    expect(ids(list)).toEqual([1, 2, 3, 4])
    await list.more()
    ask.mockRejectedValueOnce(new Failure('x'))
    await list.reload()
    rows.unshift({ id: 0 })
    // The retry of a list that is complete asks for what has failed.
    await list.again()
    expect([ids(list), list.state]).toEqual([[0, 1, 2, 3, 4, 5], 'ready'])
  })
  it('shows each row once when others have come above it meanwhile', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    rows.unshift({ id: 0 })
    await list.more()
    await list.more()
    expect(ids(list)).toEqual([1, 2, 3, 4, 5])
  })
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
    for (let times = 0; times < 6; times++)
      await list.more()
    expect(ids(list).sort()).toEqual([2, 3, 4, 5, 6, 7, 8, 9])
  })
  it('forgets a removed row also when a reload was on its way', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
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
    await tick()
    expect(ids(list)).toEqual([2, 3])
  })
  it('takes out the right one of two kinds with the same id', async () => {
    const list = usePagedList(async () => [{ objectType: 1, id: 5 }, { objectType: 2, id: 5 }])
    await list.reload()
    list.drop(list.rows[1])
    expect(list.rows.map(({ objectType }) => objectType)).toContain(1)
  })
  it('that comes whole never shows a removed row again', async () => {
    rows = Array.from({ length: 9 }, (_, i) => ({ id: i + 1 }))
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
    rows = [11, 12, 13, 14].map(id => ({ id }))
    answers[0]()
    await tick()
    await list.more()
    expect(ids(list)).toEqual([1, 2, 3, 4])
  })
  it('comes anew as far as it was read, and goes on there; a pull begins with its first page', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    await list.more()
    rows.unshift({ id: 0 })
    await list.reload()
    expect(ids(list)).toEqual([0, 1, 2, 3])
    await list.more()
    expect([ids(list), list.complete]).toEqual([[0, 1, 2, 3, 4, 5], true])
    await list.begin()
    expect(ids(list)).toEqual([0, 1])
  })
  it('keeps rows that read the same, where none has an id', async () => {
    const list = usePagedList(async numb => ({ rows: [{ paid: 100 }, { paid: 100 }].slice(numb === 2 ? 1 : 0), total: 3 }), 2)
    await list.reload()
    await list.more()
    expect([list.rows.length, list.complete]).toEqual([3, true])
  })
  it('belongs to one user', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    setUserInfoSync({ id: 8 })
    rows = [{ id: 9 }]
    await tick()
    expect(ids(list)).toEqual([9])
  })
  it('cut back to its first page, goes on with the second, whatever was on its way', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    await list.more()
    const late = list.more()
    list.trim()
    await late
    expect([ids(list), list.complete]).toEqual([[1, 2], false])
    await list.more()
    expect(ids(list)).toEqual([1, 2, 3, 4])
  })
})

it.each([['', 0, []], ['网络异常，请稍后再试', 0, []], ['系统维护中', 0, ['系统维护中']], ['', 1, ['网络异常，请稍后再试']]])('a list that fails with "%s" and %i rows lets the user read %j', async (message, count, read) => {
  const ask = vi.fn(async () => Array.from({ length: count }, (_, id) => ({ id })))
  const list = usePagedList(ask)
  await list.reload()
  ask.mockRejectedValueOnce(new Failure(message))
  await list.reload()
  expect(vi.mocked(uni.showToast).mock.calls.map(([options]) => options!.title)).toEqual(read)
})
