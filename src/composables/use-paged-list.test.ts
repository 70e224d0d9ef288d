/*
 * Checks which of the server's pages a paged list asks for, and which rows it shows, after
 * reloads, failures, removals and a change of user. Most cases run against a small server made of
 * rows and ask, with two rows to a page; changing rows between steps plays what happens there
 * meanwhile. Where the order of answers matters, their resolvers wait in answers until the test
 * calls them.
 */
import type { PagedList as List } from './use-paged-list'
import { mount } from '@vue/test-utils'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import PagedList from '@/components/paged-list/paged-list.vue'
import { Failure } from '@/services/clients/failure'
import { setUserInfo } from '@/services/session'
import { inPages, usePagedList } from './use-paged-list'
import '@/test/widgets'

interface Row { id: number }
const tick = () => new Promise(done => setTimeout(done))
const from = (first: number, last: number) => Array.from({ length: last - first + 1 }, (_, i) => ({ id: first + i }))
const ids = (list: List<Row>) => list.rows.map(row => row.id)

describe('a paged list', () => {
  let rows: Row[]
  let answers: (() => void)[]
  // The page is cut when it is asked for, so a later change of rows does not reach an answer under
  // way. Page 2 of rows 1 to 5 is 3 and 4, with a total of 5.
  const ask = vi.fn(async (numb: number) => ({ rows: rows.slice((numb - 1) * 2, numb * 2), total: rows.length }))

  beforeEach(() => {
    rows = from(1, 5)
    ask.mockClear()
    answers = []
  })

  type Step = 'reload' | 'fromTop' | 'restart' | 'more' | 'left' | ((list: List<Row>) => unknown)
  // Only arms the next request, so the step after it is the one that fails.
  const fails = () => ask.mockRejectedValueOnce(new Failure('x'))
  const comes = () => rows.unshift({ id: 0 })
  const others = () => rows = from(11, 15)
  // The second call finds the list 'loading' and returns without asking, so page 2 is asked for
  // once.
  const twice = (list: List<Row>) => Promise.all([list.more(), list.more()])
  const goes = (id: number) => (list: List<Row>) => {
    rows = rows.filter(row => row.id !== id)
    list.drop(id)
  }

  // Steps run in order; asked lists the page numbers requested, shown the ids left at the end.
  // Take the removal that skips nothing: 1 to 4 show, 1 goes, and the list is stale. The next step
  // wants page 3 but reads from page 1: 2 and 3, then 4 and 5. That makes the total of 4, so page
  // 3 is not asked for.
  it.each<[what: string, steps: Step[], asked: number[], shown: number[], state?: string]>([
    ['grows to its total and then asks no more', ['reload', twice, 'more', 'more'], [1, 2, 3], [1, 2, 3, 4, 5]],
    ['tells of a page that failed', ['reload', fails, 'more'], [1, 2], [1, 2], 'failed'],
    ['asks a failed page again', ['reload', fails, 'more', 'more'], [1, 2, 2], [1, 2, 3, 4]],
    ['shows each row once when others have come above it', ['reload', comes, 'more', 'more'], [1, 2, 3], [1, 2, 3, 4, 5]],
    ['comes anew as far as it was read, and goes on there', ['reload', 'more', comes, 'reload', 'more'], [1, 2, 1, 2, 3], [0, 1, 2, 3, 4, 5]],
    ['stays when it does not come anew, and still has to', ['reload', 'more', fails, 'reload'], [1, 2, 1], [1, 2, 3, 4], 'failed'],
    ['comes anew with the next page when it had to before', ['reload', fails, 'reload', comes, 'more'], [1, 1, 1, 2], [0, 1, 2, 3]],
    ['begins with its first page from the top', ['reload', 'more', comes, 'fromTop', 'more'], [1, 2, 1, 2], [0, 1, 2, 3]],
    ['goes on where it was when nothing came from the top', ['reload', 'more', fails, 'fromTop', 'more'], [1, 2, 1, 3], [1, 2, 3, 4, 5]],
    ['comes anew after that where nothing else is missing', ['reload', 'more', 'more', fails, 'fromTop', comes, 'more'], [1, 2, 3, 1, 1, 2, 3], [0, 1, 2, 3, 4, 5]],
    ['shows nothing of a former choice', ['reload', 'more', others, fails, 'restart'], [1, 2, 1], [], 'failed'],
    ['begins another choice with its first page, also after a failure', ['reload', 'more', others, fails, 'restart', 'more', 'more'], [1, 2, 1, 1, 2], [11, 12, 13, 14]],
    ['does not come anew for a removal when it is complete', ['reload', 'more', 'more', goes(1), 'more'], [1, 2, 3], [2, 3, 4, 5]],
    ['skips nothing after a removal', ['reload', 'more', goes(1), 'more'], [1, 2, 1, 2], [2, 3, 4, 5]],
    ['goes on with its second page when its reader had left', ['reload', 'more', 'left', 'more'], [1, 2, 2], [1, 2, 3, 4]],
    ['asks for nothing before it has begun', ['more'], [], [], 'loading'],
  ])('%s', async (_, steps, asked, shown, state = 'ready') => {
    const list = usePagedList(ask, 2)
    for (const step of steps)
      await (typeof step === 'string' ? list[step]() : step(list))
    expect([ask.mock.calls.map(([numb]) => numb), ids(list), list.state]).toEqual([asked, shown, state])
  })

  it('drops an answer that a reload has overtaken', async () => {
    const list = usePagedList<Row>(() => new Promise(done => answers.push(() => done([{ id: answers.length }]))))
    list.reload()
    list.reload()
    answers[1]()
    await tick()
    answers[0]()
    await tick()
    expect(ids(list)).toEqual([2])
    expect(list.state).toBe('ready')
  })

  // With row 1 gone, page 2 holds 4 and 5, and 3 would be missed. A drop while the page is under
  // way makes load read again from page 1 before it shows anything.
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
      // Here the list already shows 1, 2, 4 and 5 when it hears of the removal. The drop marks it
      // stale, and the following more() starts at page 1 and brings 3.
      remove()
      await next()
      drop()
    }],
  ])('skips nothing either when a row %s', async (_, order) => {
    rows = from(1, 9)
    const list = usePagedList(ask, 2)
    await list.reload()
    await order(list.more, () => rows.shift(), () => list.drop(1))
    // Eight rows need four pages; once the list is complete, further calls ask for nothing.
    for (let times = 0; times < 6; times++)
      await list.more()
    expect(ids(list).sort()).toEqual([2, 3, 4, 5, 6, 7, 8, 9])
  })
  it('forgets a removed row also when a reload was on its way', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    // This answer still holds row 1. The drop below marks the list stale while it is under way, so
    // load reads once more instead of showing it.
    const pulled = list.reload()
    rows.shift()
    list.drop(1)
    await pulled
    expect(ids(list)).toEqual([2, 3])
  })
  it('takes out the right one of two kinds with the same id', async () => {
    const list = usePagedList(async () => [{ objectType: 1, id: 5 }, { objectType: 2, id: 5 }])
    await list.reload()
    // The row itself is passed, because the id 5 alone would match both.
    list.drop(list.rows[1])
    expect(list.rows.map(({ objectType }) => objectType)).toContain(1)
  })
  it('that comes whole never shows a removed row again', async () => {
    rows = from(1, 9)
    // The copy keeps the array held by inPages apart from rows, so row 4 stays in it after the
    // splice. Only because the drop makes the list read from page 1 is the whole list asked for
    // again.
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
    const list = usePagedList<Row>(inPages(() => new Promise(done => answers.push(() => done(rows))), 2), 2)
    list.reload()
    list.restart()
    answers[1]()
    await tick()
    // A resolver reads rows when called, so the overtaken request answers with 11 to 14. inPages
    // does not keep them, and page 2 is still cut from 1 to 5.
    rows = from(11, 14)
    answers[0]()
    await tick()
    await list.more()
    expect(ids(list)).toEqual([1, 2, 3, 4])
  })
  it('keeps rows that read the same, where none has an id', async () => {
    // Without an id each object counts as its own identity. Two rows and then one more make the
    // total of 3, though all read alike.
    const list = usePagedList(async numb => ({ rows: [{ paid: 100 }, { paid: 100 }].slice(numb === 2 ? 1 : 0), total: 3 }), 2)
    await list.reload()
    await list.more()
    expect([list.rows.length, list.complete]).toEqual([3, true])
  })
  it('belongs to one user', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    // The list has loaded before, so the new user makes it restart; one that had never loaded
    // would not ask.
    setUserInfo({ id: 8 })
    rows = [{ id: 9 }]
    await tick()
    expect(ids(list)).toEqual([9])
  })
  it('drops a page that was on its way when its reader left', async () => {
    const list = usePagedList(ask, 2)
    await list.reload()
    await list.more()
    const late = list.more()
    // Cuts the list to its first page and outdates the request for page 3, whose rows would
    // otherwise follow 1 and 2 directly.
    list.left()
    await late
    expect([ids(list), list.complete]).toEqual([[1, 2], false])
    await list.more()
    expect(ids(list)).toEqual([1, 2, 3, 4])
  })
})

// Without rows the mounted list draws the failure itself and no toast appears. With a row that
// stays, a failed reload is told directly, an empty message as the general one.
it.each([['', 0, []], ['网络异常，请稍后再试', 0, []], ['系统维护中', 0, []], ['系统维护中', 1, ['系统维护中']], ['', 1, ['网络异常，请稍后再试']]])('a list that fails with "%s" and %i rows lets the user read %j', async (message, count, read) => {
  const ask = vi.fn(async () => Array.from({ length: count }, (_, id) => ({ id })))
  const list = usePagedList(ask)
  mount(PagedList, { props: { list } })
  await list.reload()
  ask.mockRejectedValueOnce(new Failure(message))
  await list.reload()
  expect(vi.mocked(uni.showToast).mock.calls.map(([options]) => options!.title)).toEqual(read)
})
