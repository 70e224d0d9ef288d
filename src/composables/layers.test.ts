/*
 * Mounts one component with two closable layers and drives `closeLayer` against the list they
 * share, checking which closes at each step.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { defineComponent, nextTick, ref } from 'vue'
import { closeLayer, useClosing } from './layers'

it('the way back closes the layer that came last, then the one below, and then leaves the page', async () => {
  const shown = { sheet: ref(false), question: ref(false) }
  const page = mount(defineComponent({
    setup() {
      // Registered in the opposite order to how they are shown below, so only the order of showing
      // can explain the result.
      useClosing(() => shown.question.value, () => () => shown.question.value = false)
      useClosing(() => shown.sheet.value, () => () => shown.sheet.value = false)
      return () => null
    },
  }))
  const open = () => Object.entries(shown).filter(([, { value }]) => value).map(([name]) => name)
  shown.sheet.value = true
  await nextTick()
  shown.question.value = true
  await nextTick()
  const left = []
  for (let step = 0; step < 3; step++) {
    const closed = closeLayer()
    await nextTick()
    left.push([closed, open()])
  }
  expect(left).toEqual([[true, ['sheet']], [true, []], [false, []]])
  shown.sheet.value = true
  await nextTick()
  // Unmounting must take a layer that still shows off the list, or it would outlive its page.
  page.unmount()
  expect(closeLayer()).toBe(false)
})
