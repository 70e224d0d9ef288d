import type { SeriesMedia, VehicleSeriesRecord } from '@/services/api/series'
import { computed, ref, shallowRef } from 'vue'
import { getSeriesApi, getSeriesDetailApi } from '@/services/api/series'
import { inBackground, orElse, SessionEnded } from '@/services/clients/failure'

/** The series on sale with their pictures and films, and the one that is shown. */
export function useSeries() {
  const list = shallowRef<VehicleSeriesRecord[]>([])
  const index = ref(0)
  const failed = ref(false)
  const media = ref<Record<string, SeriesMedia[] | undefined>>({})

  const asking = new Set<unknown>()
  async function loadMedia({ id }: VehicleSeriesRecord) {
    if (media.value[id]?.length || asking.has(id))
      return
    asking.add(id)
    media.value[id] = await orElse(getSeriesDetailApi({ configSer: id }), [])
    asking.delete(id)
  }

  /** Before anybody swipes. A series whose pictures fail is asked for again when it is chosen; the others do not wait for it. */
  const prepare = () => list.value.forEach(series => inBackground(() => loadMedia(series)))

  /** Tells whether there is something to show now. */
  async function load() {
    failed.value = false
    try {
      const answer = await getSeriesApi()
      failed.value = !answer?.length
      if (failed.value)
        return false
      list.value = answer
      return true
    }
    catch (reason) {
      // With the session the user leaves the tab, which asks again on its next show.
      failed.value = !(reason instanceof SessionEnded)
      return false
    }
  }

  function select(next: number) {
    index.value = next
    inBackground(() => loadMedia(list.value[next]))
  }

  const active = computed<VehicleSeriesRecord | undefined>(() => list.value[index.value])
  return { list, index, active, failed, load, prepare, select, media: computed(() => active.value && media.value[active.value.id]) }
}
