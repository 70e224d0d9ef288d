/*
 * Drives `useModelChoice` through a reactive choice, with the test deciding when and in which
 * order the requests for models are answered. `start` wires the choice to fake calls: series and
 * colours answer by themselves, while a call for models parks its resolve and reject in `answers`
 * under the series id. A test changes the choice, waits with `settled`, answers a parked request,
 * waits again and looks at the rows or the toast.
 */
import type { ModelChoice } from '@/services/api/vehicle-market'
import type { Code } from '@/services/records'
import { beforeEach, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { Failure } from '@/services/clients/failure'
import { useModelChoice } from './model-choice'

const answers = new Map<Code, { done: (rows: ModelChoice[]) => void, fail: (reason: Failure) => void }>()
/**
 * A timer fires after the promise callbacks already queued, so the rows or the toast of an
 * answered request are there once this resolves.
 */
const settled = () => new Promise(done => setTimeout(done))
const model = (modelId: number) => ({ modelId, modelName: `${modelId}` })

function start() {
  const chosen = reactive<{ seriesId: Code, modelId: Code, color: Code }>({ seriesId: '', modelId: '', color: '' })
  const offered = useModelChoice(chosen, {
    series: async () => [],
    models: ({ seriesId }) => new Promise((done, fail) => answers.set(seriesId, { done, fail })),
    colours: async ({ modelId }) => [{ colorCode: `${modelId}-red`, colorName: '红' }],
  })
  return { chosen, offered }
}

const showToast = vi.fn()
beforeEach(() => {
  showToast.mockClear()
  vi.stubGlobal('uni', { ...globalThis.uni, showToast })
})

it('another series takes model and colour with it, and the former one is heard no more', async () => {
  const { chosen, offered } = start()
  chosen.seriesId = 1
  await settled()
  answers.get(1)!.done([model(11)])
  await settled()
  Object.assign(chosen, { modelId: 11 })
  await settled()
  chosen.color = '11-red'
  expect([offered.models.value.length, offered.colours.value.length]).toEqual([1, 1])

  chosen.seriesId = 2
  // There is no `settled` before this: the watchers run synchronously, and emptying the model sets
  // off the watcher that empties the colour.
  expect(chosen).toEqual({ seriesId: 2, modelId: '', color: '' })
  expect([offered.models.value, offered.colours.value]).toEqual([[], []])
  await settled()
  chosen.seriesId = 3
  await settled()
  answers.get(3)!.done([model(31)])
  // Series 2 answers last, but series 3 is chosen by then, so its rows are dropped; otherwise
  // model 21 would replace 31.
  answers.get(2)!.done([model(21)])
  await settled()
  expect(offered.models.value).toEqual([model(31)])
})

it('a failure offers nothing and is told, unless nobody waits for it any more', async () => {
  const { chosen, offered } = start()
  chosen.seriesId = 1
  await settled()
  chosen.seriesId = 2
  await settled()
  // Series 2 is already chosen when the request for series 1 fails, so no toast may appear.
  answers.get(1)!.fail(new Failure(''))
  await settled()
  expect(showToast).not.toHaveBeenCalled()
  answers.get(2)!.fail(new Failure(''))
  await settled()
  expect(showToast).toHaveBeenCalledWith(expect.objectContaining({ title: '获取车款字典错误' }))
  expect(offered.models.value).toEqual([])
})
