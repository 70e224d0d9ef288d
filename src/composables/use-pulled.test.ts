import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { Failure } from '@/services/clients/failure'
import { usePulled } from './use-pulled'

const tick = () => new Promise(done => setTimeout(done))

it('what stands beside a list tells whether a pull has brought it, and keeps what there was', async () => {
  const ask = vi.fn(async () => 3)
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
