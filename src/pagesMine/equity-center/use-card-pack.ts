import type { BoundVehicleRecord } from '@/services/api/vehicles'
import { ref, watch } from 'vue'
import { useLoad } from '@/composables/use-load'
import { inPages, usePagedList } from '@/composables/use-paged-list'
import { onUserChange } from '@/composables/user-change'
import { queryRightsByUserApi } from '@/services/api/rights'
import { queryDictByTypeApi } from '@/services/dictionary'
import { useVehicles } from '@/services/vehicles'
import { tabsOf } from './rights/rights'

export const COUPONS = { key: 'shopcode', label: '商城卡券' }

/** As the page on which vehicles are chosen hands it back. One that has only been ordered has no number yet, and no rights. */
export interface PickedVehicle { VIN?: string, modelName?: string, seriesUrl?: string }

type Vehicle = Pick<BoundVehicleRecord, 'vin' | 'modelName' | 'seriesUrl'>

/** Coupons are there whatever becomes of the rights. */
const bare = { vehicle: undefined, tabs: [COUPONS], first: COUPONS.key }

/** Whose rights are shown, the types that there are, and the rights of one of them. */
export function useCardPack(toCoupons: () => boolean) {
  const vehicles = useVehicles()
  const tab = ref(COUPONS.key)

  const page = useLoad(async (chosen?: Vehicle) => {
    if (!chosen)
      await vehicles.load()
    /** Without a choice it is the default one; an owner may have none. */
    const vehicle = chosen ?? vehicles.current
    const [types, all] = vehicle?.vin ? await Promise.all([queryDictByTypeApi(9790), queryRightsByUserApi({ vin: vehicle.vin, rightsType: '' })]) : [[], []]
    const tabs = [...tabsOf(types, all), COUPONS]
    return { vehicle, tabs, first: !chosen && toCoupons() ? COUPONS.key : tabs[0].key }
  }, bare)

  const rights = usePagedList(inPages(() => queryRightsByUserApi({ vin: page.data.vehicle?.vin ?? '', rightsType: tab.value })))

  function choose() {
    if (tab.value !== COUPONS.key)
      rights.restart()
  }

  watch(() => page.data, ({ first }) => {
    tab.value = first
    choose()
  })
  page.load()
  onUserChange(() => page.begin())

  return {
    tab,
    rights,
    page,
    choose,
    change: ({ VIN, modelName, seriesUrl }: PickedVehicle) => page.begin({ vin: VIN ?? '', modelName, seriesUrl }),
    /** The page shows again: a vehicle may have been bound, or a right claimed. */
    refresh() {
      if (!page.data.vehicle && vehicles.state !== 'ready')
        page.begin()
      else if (page.state === 'ready' && tab.value !== COUPONS.key)
        rights.reload()
    },
  }
}
