/*
 * Checks when a failed load is told in a toast and when what the page draws says enough, and whose
 * answer shows when several requests overlap. The failure cases mount a small component that may
 * draw the state, then compare the titles passed to uni.showToast. The order cases keep the
 * resolvers of the answers and settle them in a chosen order.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import AgainLine from '@/components/again-line/again-line.vue'
import LoadBox from '@/components/load-box/load-box.vue'
import { Failure, noAnswer, quietly, SessionEnded } from '@/services/clients/failure'
import { useLoad } from './use-load'
import '@/test/widgets'

enableAutoUnmount(afterEach)

const tick = () => new Promise(done => setTimeout(done, 150))
const read = () => vi.mocked(uni.showToast).mock.calls.map(([options]) => options!.title)

const refused = new Failure('订单不存在', false, { resultCode: 500 })

it.each([
  ['a box draws it', 'box', new Failure(''), []],
  ['a box draws why', 'box', refused, []],
  ['a line of the page draws it', 'line', new Failure(noAnswer), []],
  ['nothing draws it', 'none', new Failure(noAnswer), [noAnswer]],
  ['nothing draws why', 'none', refused, ['订单不存在']],
  ['nobody misses it', 'quiet', new Failure(''), []],
  ['the session has ended', 'none', new SessionEnded(), []],
])('where %s, a first load that fails is told as it should be', async (_, place, reason, told) => {
  const ask = async () => {
    throw reason
  }
  let page!: ReturnType<typeof useLoad>
  const shown = mount({ setup: () => {
    page = useLoad(place === 'quiet' ? () => quietly(ask()) : ask)
    return () => place === 'box' ? h(LoadBox, { page }) : place === 'line' && page.state === 'failed' ? h(AgainLine) : ''
  } })
  await page.load()
  // An ended session leaves the state at 'loading', since load sets 'failed' only for other
  // reasons.
  expect([read(), page.state]).toEqual([told, reason instanceof SessionEnded ? 'loading' : 'failed'])
  if (place === 'box')
    expect(shown.text()).toContain(reason.message || '网络异常')
})

it.each([['retry', 'failed'], ['later load', 'ready']])('a %s that fails is told, whatever draws it', async (when, state) => {
  const ask = vi.fn(async () => {})
  let page!: ReturnType<typeof useLoad>
  mount({ setup: () => {
    page = useLoad(ask)
    return () => h(LoadBox, { page })
  } })
  // With a first load that fails, again() finds the state 'failed', so load calls tell directly
  // though the box draws the failure. Otherwise the page is 'ready' and stays so. Either way one
  // toast is expected, from the second failure.
  if (when === 'retry')
    ask.mockRejectedValueOnce(new Failure(''))
  await page.load()
  ask.mockRejectedValueOnce(new Failure(''))
  await page.again()
  expect([read(), page.state]).toEqual([[noAnswer], state])
})

it('a page shows the newest answer, whichever comes last, and nothing once it is about something else', async () => {
  const answers: Record<string, (name: string) => void> = {}
  const page = useLoad((name: string) => new Promise<string>(done => answers[name] = done), '')
  const loads = [page.load('a'), page.load('b')]
  answers.b('b')
  answers.a('a')
  const shown = await Promise.all(loads)
  const newest = page.data
  // The request for 'c' is never answered, so this sees what begin does at once: data back to ''
  // and the state 'loading'.
  page.begin('c')
  expect([shown, newest, page.data, page.state]).toEqual([[false, true], 'b', '', 'loading'])
})

// A load raises the counter when it asks, a peek only when its answer is taken. In the first case
// both hold 1; the peek answers first and raises it to 2, so the load's answer is dropped. In the
// other two the peek holds 0 while the load has made it 1, so the peek changes nothing.
it.each([
  ['is newer than what was asked for before it', ['load', 'peek'], ['peek', 'load'], 'peek'],
  ['is older than what was asked for after it', ['peek', 'load'], ['load', 'peek'], 'load'],
  ['does not keep a later answer away', ['peek', 'load'], ['peek', 'load'], 'load'],
] as const)('what a page asks by itself %s', async (_, asked, answered, shown) => {
  const answers: ((name: string) => void)[] = []
  const page = useLoad(() => new Promise<string>(done => answers.push(done)))
  const runs = asked.map(way => page[way]())
  // Each way occurs once in asked, so its index there is also that of its resolver.
  answered.forEach(way => answers[asked.indexOf(way as never)](way))
  await Promise.all(runs)
  expect([page.data, page.state]).toEqual([shown, 'ready'])
})

it('nobody reads about a page that he has left', async () => {
  const stand = (id: number) => vi.stubGlobal('getCurrentPages', () => [{ route: 'pages/index/index', $page: { id } }])
  // Replaced as soon as load() calls ask, before refuse is used below.
  let refuse = (_: Error) => {}
  const loads = useLoad(() => new Promise((_, fail) => refuse = fail)).load()
  await tick()
  stand(2)
  refuse(new Failure('订单不存在'))
  await loads
  stand(1)
  expect(uni.showToast).not.toHaveBeenCalled()
})
