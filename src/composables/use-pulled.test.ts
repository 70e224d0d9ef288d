/*
 * Checks what usePulled does when its request fails: who tells of it, and which value remains. The
 * helper mounts a component whose first request is refused and hands back the mock and the result,
 * so that a test can go on with further reloads.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { h } from 'vue'
import AgainLine from '@/components/again-line/again-line.vue'
import { Failure, noAnswer, quietly } from '@/services/clients/failure'
import { usePulled } from './use-pulled'
import '@/test/widgets'

enableAutoUnmount(afterEach)

const tick = () => new Promise(done => setTimeout(done, 150))

/** What stands beside a list, and has failed to come */
async function failing({ drawn = false, quiet = false } = {}) {
  const ask = vi.fn(async () => 3)
  // Only the request made during setup fails; later ones bring 3.
  ask.mockRejectedValueOnce(new Failure(''))
  let points!: ReturnType<typeof usePulled<number>>
  mount({ setup: () => {
    points = usePulled(() => quiet ? quietly(ask()) : ask(), 0)
    return () => drawn && points.failed.value ? h(AgainLine) : ''
  } })
  // The first request runs in the background and gives the test no promise to await.
  await tick()
  return { ask, points }
}

it.each([
  ['is told', {}, 1],
  ['is drawn in its place', { drawn: true }, 0],
  ['is missed by nobody', { quiet: true }, 0],
])('what stands beside a list and does not come %s', async (_, place, told) => {
  const { points } = await failing(place)
  expect([points.value, points.failed.value]).toEqual([0, true])
  expect(uni.showToast).toHaveBeenCalledTimes(told)
})

it('what stands beside a list tells whether a pull has brought it, and keeps what there was', async () => {
  const { ask, points } = await failing({ drawn: true })
  await points.reload()
  ask.mockRejectedValueOnce(new Failure(''))
  expect([await points.reload(), points.value, points.failed.value]).toEqual([false, 3, false])
  // The first failure was drawn, so the single toast belongs to the last reload, when 3 was
  // showing and no line was drawn.
  expect(vi.mocked(uni.showToast).mock.calls).toEqual([[expect.objectContaining({ title: noAnswer })]])
})
