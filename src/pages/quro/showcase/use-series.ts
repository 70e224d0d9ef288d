import type { Loaded } from '@/composables/use-load'
import type { SeriesMedia, VehicleSeriesRecord } from '@/services/api/series'
import type { Code } from '@/services/records'
import { computed, ref, shallowRef } from 'vue'
import { useLoad } from '@/composables/use-load'
import { getSeriesApi, getSeriesDetailApi } from '@/services/api/series'
import { neededRows } from '@/services/clients/failure'

/** The series on sale, the one that is shown, and the pictures and films of each. */
export function useSeries() {
  /** The series that was chosen; the first one shows until then. */
  const chosen = ref<Code>()
  const media = shallowRef<Record<string, Loaded<SeriesMedia[]>>>({})

  const page = useLoad(() => neededRows(getSeriesApi()), [])

  let prepared: VehicleSeriesRecord[] = []
  /** Before anybody swipes, and once for each list; what shows stays until its like has come. Tells whether all is there. */
  async function prepare() {
    if (prepared === page.data)
      return true
    prepared = page.data
    media.value = Object.fromEntries(prepared.map(({ id }) => [id, media.value[id] ?? useLoad(() => getSeriesDetailApi({ configSer: id }), [])]))
    return (await Promise.all(Object.values(media.value).map(one => one.load()))).every(Boolean)
  }

  const active = computed<VehicleSeriesRecord | undefined>(() => page.data.find(({ id }) => id === chosen.value) ?? page.data[0])
  return { page, chosen, active, prepare, media: computed(() => active.value && media.value[active.value.id]) }
}
