import type { ColorChoice, ModelChoice, SeriesChoice } from '@/services/api/vehicle-market'
import type { Code } from '@/services/records'
import { shallowRef, watch } from 'vue'
import { Failure, inBackground } from '@/services/clients/failure'
import { same } from '@/services/words/constant'

export interface ModelCalls {
  series: () => Promise<SeriesChoice[]>
  models: (series: { seriesId: Code }) => Promise<ModelChoice[]>
  colours: (model: { modelId: Code }) => Promise<ColorChoice[]>
}

/** What the user has chosen, by its codes; an empty text is no choice. */
interface Chosen { seriesId: Code, modelId: Code, color: Code }

/**
 * The way from a series to its models, and from a model to its colours. With another choice everything below it goes,
 * and a late answer for the former one changes nothing.
 */
export function useModelChoice(chosen: Chosen, calls: ModelCalls) {
  function offer<T>(ask: (id: Code) => Promise<T[]>, of: () => Code, name: string) {
    const rows = shallowRef<T[]>([])
    /** Unless it is there, or nothing has been chosen that it would belong to. */
    async function load() {
      const id = of()
      if (id === '' || rows.value.length)
        return
      try {
        const found = await ask(id)
        if (same(of(), id))
          rows.value = found
      }
      catch (reason) {
        if (reason instanceof Failure && same(of(), id))
          reason.tell(`获取${name}字典错误`)
      }
    }
    return { rows, load }
  }

  const series = offer(calls.series, () => 'all', '车系')
  const models = offer(seriesId => calls.models({ seriesId }), () => chosen.seriesId, '车款')
  const colours = offer(modelId => calls.colours({ modelId }), () => chosen.modelId, '颜色')
  inBackground(series.load)

  // At once, so that nobody sends a series with the model of another.
  watch(() => chosen.seriesId, () => {
    chosen.modelId = ''
    models.rows.value = []
    inBackground(models.load)
  }, { flush: 'sync' })
  watch(() => chosen.modelId, () => {
    chosen.color = ''
    colours.rows.value = []
    inBackground(colours.load)
  }, { flush: 'sync' })

  return {
    series: series.rows,
    models: models.rows,
    colours: colours.rows,
    /** Asks anew for what did not come. */
    again: { series: series.load, models: models.load, colours: colours.load },
  }
}
