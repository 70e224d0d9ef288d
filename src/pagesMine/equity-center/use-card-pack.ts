import type { BoundVehicleRecord } from '@/services/api/vehicles'
import { ref, shallowRef } from 'vue'
import { latest } from '@/composables/latest'
import { useLoad } from '@/composables/use-load'
import { inPages, usePagedList } from '@/composables/use-paged-list'
import { onUserChange } from '@/composables/user-change'
import { queryRightsByUserApi } from '@/services/api/rights'
import { queryDictByTypeApi } from '@/services/dictionary'
import { useVehicles } from '@/services/vehicles'
import { tabsOf } from './rights/rights'

export const COUPONS = { key: 'shopcode', label: '商城卡券' }

/** As the page on which vehicles are chosen hands it back. One that has only been ordered has no number yet, and no rights. */
export interface PickedVehicle { VIN?: string | null, modelName?: string, seriesUrl?: string }

type Vehicle = Pick<BoundVehicleRecord, 'vin' | 'modelName' | 'seriesUrl'>

/** Whose rights are shown, the types that there are, and the rights of one of them. */
export function useCardPack(toCoupons: () => boolean) {
  const vehicles = useVehicles()
  /** Without a choice it is the default one; an owner may have none. */
  const vehicle = shallowRef<Vehicle>()
  const tabs = ref([COUPONS])
  const tab = ref(COUPONS.key)

  const rights = usePagedList(inPages(() => queryRightsByUserApi({ vin: vehicle.value?.vin ?? '', rightsType: tab.value })))

  const ask = latest(async (chosen?: Vehicle) => {
    if (!chosen)
      await vehicles.load()
    const whose = chosen ?? vehicles.current
    const [types, all] = whose?.vin ? await Promise.all([queryDictByTypeApi(9790), queryRightsByUserApi({ vin: whose.vin, rightsType: '' })]) : [[], []]
    return { whose, tabs: [...tabsOf(types, all), COUPONS] }
  })

  function choose() {
    if (tab.value !== COUPONS.key)
      rights.restart()
  }

  const page = useLoad(async (chosen?: Vehicle) => {
    const answer = await ask(chosen)
    vehicle.value = answer.whose
    tabs.value = answer.tabs
    tab.value = !chosen && toCoupons() ? COUPONS.key : answer.tabs[0].key
    choose()
  })
  page.load()

  function start(chosen?: Vehicle) {
    page.state = 'loading'
    page.load(chosen)
  }
  onUserChange(() => start())

  return {
    vehicle,
    tabs,
    tab,
    rights,
    page,
    choose,
    change: ({ VIN, modelName, seriesUrl }: PickedVehicle) => start({ vin: VIN ?? '', modelName, seriesUrl }),
    /** The page shows again: a vehicle may have been bound, or a right claimed. */
    refresh() {
      if (!vehicle.value && vehicles.outdated)
        start()
      else if (page.state === 'ready' && tab.value !== COUPONS.key)
        rights.reload()
    },
  }
}
