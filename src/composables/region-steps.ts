import type { CityRecord } from '@/services/places/location'
import type { RegionRecord } from '@/services/places/regions'
import { computed, ref, shallowRef } from 'vue'
import { rest } from '@/platform/rest'
import { citiesOf, regionApi, regionList } from '@/services/places/regions'

/** The way down from the provinces to a city or, in three steps, to a district. */
export function useRegionSteps(steps: () => number) {
  const provinces = shallowRef<RegionRecord[]>([])
  const chosen = shallowRef<RegionRecord[]>([])
  const step = ref(0)

  function offered(at: number): RegionRecord[] {
    const above = chosen.value[at - 1]
    if (!at)
      return provinces.value
    if (!above)
      return []
    return at === 1 ? citiesOf(above, steps() > 2) : regionList(above.children)
  }
  const rows = computed(() => offered(step.value))

  const complete = computed(() => {
    const next = chosen.value.length
    // Some cities have no districts.
    return next > 0 && (next >= steps() || !offered(next).length)
  })

  async function begin() {
    chosen.value = []
    step.value = 0
    provinces.value = regionList(await regionApi())
  }

  function choose(row: RegionRecord) {
    chosen.value = [...chosen.value.slice(0, step.value), row]
    if (!complete.value) {
      step.value++
      rest()
    }
  }

  /** Takes a located place for as much as the table knows of it, and leaves the rest to the user. */
  function follow({ provinceCode, cityCode }: CityRecord) {
    for (const [at, code] of [provinceCode, cityCode].entries()) {
      step.value = at
      const row = rows.value.find(({ region_code }) => region_code === code)
      if (!row)
        return
      choose(row)
    }
  }

  return { chosen, step, rows, complete, begin, choose, follow }
}
