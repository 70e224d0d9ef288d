import type { CityRecord } from '@/services/places/location'
import { onLoad } from '@dcloudio/uni-app'
import { computed, ref } from 'vue'

/**
 * The city whose dealers a page lists: the one that `find` begins with, until its user has chosen another, perhaps while
 * the phone is still looking. A choice that has no position of its own leaves the distances those from the first.
 */
export function useCity(find: () => Promise<CityRecord | null>) {
  const found = ref<CityRecord | null>()
  const chosen = ref<CityRecord>()
  onLoad(async () => found.value = await find())

  return computed({
    get() {
      if (!chosen.value || !found.value || chosen.value.longitude)
        return chosen.value ?? found.value
      const { longitude, latitude } = found.value
      return { ...chosen.value, longitude, latitude }
    },
    set: next => chosen.value = next!,
  })
}
