/*
 * Loads the rights of one vehicle and type, then the detail and the units of the one that is
 * chosen. The query sets the type and the choice before the first load, and each later showing
 * loads again. Choosing another type starts over with new products, while choosing among the
 * present ones keeps them and asks only for the rest. The refs type, products and chosen carry
 * this state between the loads.
 */
import type { RightKey, RightsRecord } from '@/services/api/rights'
import { onLoad, onShow } from '@dcloudio/uni-app'
import { computed, ref, shallowRef } from 'vue'
import { latest } from '@/composables/latest'
import { useLoad } from '@/composables/use-load'
import { queryRightsByUserApi, queryRightsByUserForLabelApi, queryUserRightsDetailByIdApi, queryUserRightsDetailListApi } from '@/services/api/rights'
import { inBackground } from '@/services/clients/failure'
import { queryDictByTypeApi } from '@/services/dictionary'
import { useQuery } from '@/services/navigation'
import { isRight, tabsOf } from './rights'

/** A right with its units, and the ways to another one: by its type, and among those of the same type. */
export function useRight() {
  const query = useQuery<Record<'vin' | 'productId' | 'userRightsDetailId' | 'rightsType' | 'carvin', string>>()
  // A vehicle that is missing may arrive as the text 'null', which would otherwise be sent on as a
  // number.
  const vin = computed(() => query.vin === 'null' ? '' : query.vin ?? '')

  const tabs = shallowRef<{ key: string, label: string }[]>([])
  const type = ref('')
  const products = shallowRef<RightsRecord[]>([])
  /** Without one it is the first of its type. */
  const chosen = shallowRef<RightKey>()

  // The tabs ask with carvin and without a type, so they can cover more than the products, which
  // are asked for by vin and type.
  const askTabs = latest(() => Promise.all([queryDictByTypeApi(9790), queryRightsByUserApi({ vin: query.carvin ?? '', rightsType: '' })]))
  const askProducts = latest(() => queryRightsByUserForLabelApi({ vin: vin.value, rightsType: type.value }))

  // Rows that are passed in are taken as they are, which saves the request for the list.
  const page = useLoad(async (known?: RightsRecord[]) => {
    // They stay when the rest fails, as the way to the others.
    products.value = known ?? await askProducts()
    const wanted = chosen.value
    // A choice that is not in the list does not fall back on the first row: the load ends without
    // a detail.
    const right = wanted ? products.value.find(row => isRight(row, wanted)) : products.value[0]
    if (!right)
      return
    // Kept so that the next load finds the same right again, even when it was reached as the first
    // of its type.
    chosen.value = right
    const about = { vin: vin.value, userRightsDetailId: right.userRightsDetailId, productId: right.productId }
    const [detail, codes] = await Promise.all([queryUserRightsDetailByIdApi(about), queryUserRightsDetailListApi(about)])
    return detail ? { detail, codes } : undefined
  })

  // uni-app calls onLoad before the first onShow, so type and choice are set by the time the page
  // loads.
  onLoad(() => {
    type.value = query.rightsType ?? ''
    chosen.value = { productId: query.productId ?? '', userRightsDetailId: query.userRightsDetailId ?? '' }
  })
  onShow(() => {
    page.load()
    inBackground(async () => tabs.value = tabsOf(...await askTabs()))
  })

  return {
    vin,
    tabs,
    type,
    products,
    place: computed(() => products.value.findIndex(row => chosen.value && isRight(row, chosen.value))),
    detail: computed(() => page.data?.detail),
    codes: computed(() => page.data?.codes ?? []),
    page,
    // The choice and the rows belong to the old type, so both are dropped before the load begins.
    chooseType(key: string) {
      type.value = key
      chosen.value = undefined
      products.value = []
      page.begin()
    },
    choose(place: number) {
      chosen.value = products.value[place]
      page.begin(products.value)
    },
  }
}
