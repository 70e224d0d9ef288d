/*
 * Mounts two components that hand one function to the same hook, unmounts the first, and expects
 * the function to run once for the second.
 */
import { onHide, onShow, onUnload } from '@dcloudio/uni-app'
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'

it.each(Object.entries({ onHide, onShow, onUnload }))('one function runs for every component that hands it to %s', (name, hook) => {
  const shared = vi.fn()
  const [first, second] = [1, 2].map(() => mount({ setup: () => hook(shared), render: () => null }))
  first.unmount()
  // The instance keeps its hooks in a list under the lifecycle's name.
  const hooks = (second.vm.$ as unknown as Record<string, ((query: string) => void)[]>)[name]
  hooks.forEach(run => run('query'))
  expect(shared.mock.calls).toEqual([['query']])
})
