/*
 * Runs `useMeasure` against a faked selector query while its component is shown, set aside and
 * finally unmounted.
 */
import { expect, it, vi } from 'vitest'
import { createApp, defineComponent, h, KeepAlive, ref } from 'vue'
import { useMeasure } from './measure'

const exec = vi.fn(answer => answer([{ top: 7 }, null]))
const query = { in: () => query, select: () => ({ fields: () => query }), exec }
Object.assign(uni, { createSelectorQuery: () => query })

it('whoever measures below another page is answered once it shows again, and never left waiting', async () => {
  let measure!: ReturnType<typeof useMeasure>
  const list = defineComponent(() => {
    measure = useMeasure()
    return () => h('div')
  })
  const shown = ref(true)
  // `KeepAlive` takes the element out of the document without unmounting the component, so the
  // measuring waits for `onActivated`.
  const page = createApp({ render: () => h(KeepAlive, () => shown.value ? h(list) : undefined) })
  page.mount(document.body.appendChild(document.createElement('div')))
  expect(await measure('.one', '.two')).toEqual([{ top: 7 }, undefined])

  shown.value = false
  const answer = vi.fn()
  measure('.one', '.two').then(answer)
  await new Promise(done => setTimeout(done, 20))
  expect(answer).not.toHaveBeenCalled()
  shown.value = true
  await vi.waitFor(() => expect(answer).toHaveBeenCalledWith([{ top: 7 }, undefined]))

  // From here the query never calls back, so only the promise that unmounting resolves can settle
  // `last`, with an empty list.
  exec.mockImplementation(() => {})
  const last = measure('.one')
  page.unmount()
  expect(await last).toEqual([])
  expect(await measure('.one')).toEqual([])
})
