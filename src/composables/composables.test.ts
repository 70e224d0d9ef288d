import { beforeEach, describe, expect, it, vi } from 'vitest'
import { Failure } from '@/services/clients/failure'
import { latest, useAction } from './use-action'
import { usePagedList } from './use-paged-list'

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

it('a second tap does nothing while the first runs, and a refusal is read once', async () => {
  let refuse = (_: Error) => {}
  const run = vi.fn(() => new Promise((_, fail) => refuse = fail))
  const action = useAction(run)
  const first = action()
  await action()
  refuse(new Failure('积分不足'))
  await first
  expect(run).toHaveBeenCalledTimes(1)
  expect(uni.showToast).toHaveBeenCalledWith(expect.objectContaining({ title: '积分不足' }))
  const again = action()
  refuse(new TypeError('fault'))
  await expect(again).rejects.toThrow('fault')
})

it('only the newest call is answered', async () => {
  const answers: (() => void)[] = []
  const ask = latest((name: string) => new Promise<string>(done => answers.push(() => done(name))))
  const heard: string[] = []
  ask('a').then(name => heard.push(name))
  ask('b').then(name => heard.push(name))
  answers[1]()
  answers[0]()
  await tick()
  expect(heard).toEqual(['b'])
})
