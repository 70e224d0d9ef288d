/*
 * Checks that what a page has begun is heard only while the user is still on it, and which calls
 * are exempt. A stubbed `getCurrentPages` plays the page on top, and changing it in the middle of
 * a wait plays the user's leaving. The build's handling of `await` is written out by hand with
 * `begun`, `settled` and `resumed`; the last test runs that transformation itself on small pieces
 * of code.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { ask, showToast, tellAnywhere, toastBack } from '@/services/notices/messages'
import { carried } from '../../scripts/build/presence'
import { resumed, settled } from './async-context'
import { phone } from './index'
import { pause } from './pause'
import { always, begun, bound, stillThere } from './presence'
import { arrived } from './rest'

const stand = (id: number) => vi.stubGlobal('getCurrentPages', () => [{ route: 'pages/index/index', $page: { id, fullPath: '/pages/index/index' } }])
// The later tests count on starting from page 1.
afterEach(() => stand(1))

const heard = () => [uni.showToast, uni.showModal, uni.navigateTo, uni.navigateBack, uni.makePhoneCall].flatMap(call => vi.mocked(call).mock.calls).length

// The number tells whether something is still heard after the user has left; only zero or more
// matters.
it.each<[string, () => unknown, number]>([
  ['a toast', () => showToast('已保存'), 0],
  ['a toast and the way back', () => toastBack('已保存', 0), 0],
  ['a question', () => ask({ text: '确认申请退款吗？' }).catch(() => {}), 0],
  ['another page', () => open('/pagesMine/data/index'), 0],
  ['a call', () => phone.call('4008001000'), 0],
  ['what he has to hear', () => tellAnywhere('预约成功'), 1],
  ['what belongs to no page', () => always(() => open('/pagesMine/data/index')), 1],
])('whoever has left before the answer came: %s', async (_, speak, times) => {
  // The first round stays on page 1, where each case has to be heard; otherwise a call that never
  // speaks would pass as silenced.
  for (const [page, wanted] of [[1, 1], [2, times]]) {
    vi.clearAllMocks()
    // Forgets the way of the round before, as `setOut` refuses the same route again within 400 ms.
    arrived()
    vi.mocked(uni.showModal).mockImplementation(({ success }: any) => success({ confirm: true }))
    stand(1)
    // Runs up to its first wait at once, so `begun` still sees page 1; the page changes only
    // afterwards.
    const action = (async () => {
      // What the build makes of an `await`, which it leaves alone in tests
      resumed(begun(), await settled(pause(5)))
      await speak()
    })()
    stand(page)
    await action
    await pause(5)
    expect(heard() > 0, `on page ${page}`).toBe(wanted > 0)
  }
})

it('whoever leads the user on goes along, and others start afresh', async () => {
  const seen: boolean[] = []
  const action = (async () => {
    resumed(begun(), await settled(pause(1)))
    // Opening a page releases the action from page 1. Still bound to it, `stillThere` would be
    // false on page 2.
    open('/pagesMine/data/index')
    stand(2)
    resumed(begun(), await settled(pause(1)))
    seen.push(stillThere())
  })()
  await action
  await pause(1)
  // A tap on the next page
  seen.push(stillThere())
  expect(seen).toEqual([true, true])
})

it('what is ordered for later belongs to the page that has ordered it', async () => {
  const tell = bound(stillThere)
  expect(tell()).toBe(true)
  await pause(1)
  stand(2)
  // The bound call keeps page 1, while the test's own call, after a plain `await`, is tied to no
  // page that has gone.
  expect([tell(), stillThere()]).toEqual([false, true])
})

it('a mask knows its page', async () => {
  const { maskOf } = await import('@/services/notices/mask')
  const works = withLoading(pause(5), '请稍候')
  stand(2)
  expect([maskOf('1'), maskOf('2')]).toEqual(['请稍候', undefined])
  await works
})

it.each([
  'async () => await ask()',
  'async () => { const [a] = await Promise.all([await ask(), 1]); return a }',
  'async () => { try { await refuse() } catch { return 7 } }',
  'async () => (await (1, ask()))',
  'async () => await (await later)()',
])('`%s` comes to the same with its page', async (code) => {
  const { parseAst } = await import('rollup/parseAst')
  // A function body cannot hold imports, so they are cut off and their names come in as
  // parameters.
  const built = carried(`(${code})`, parseAst as any).replace(/^(?:import.+?; ?)+/, '')
  // Without this, code that was left unchanged would pass as well, since it also gives 7.
  expect(built).toContain('_resumed(_begun(),')
  const surroundings = { ask: async () => 7, refuse: () => Promise.reject(new Error('refused')), later: Promise.resolve(async () => 7), _begun: begun, _resumed: resumed, _settled: settled }
  // eslint-disable-next-line no-new-func
  const run = new Function(...Object.keys(surroundings), `return ${built}`)(...Object.values(surroundings))
  expect(await run()).toBe(7)
})
