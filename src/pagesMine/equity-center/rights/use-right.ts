import type { RightKey, RightsCodeItem, RightsDetail, RightsRecord } from '@/services/api/rights'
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
  const vin = computed(() => query.vin === 'null' ? '' : query.vin ?? '')

  const tabs = shallowRef<{ key: string, label: string }[]>([])
  const type = ref('')
  const products = shallowRef<RightsRecord[]>([])
  /** Without one it is the first of its type. */
  const chosen = shallowRef<RightKey>()
  const detail = shallowRef<RightsDetail>()
  const codes = shallowRef<RightsCodeItem[]>([])

  const ask = latest(async (rightsType: string, wanted?: RightKey, known?: RightsRecord[]) => {
    const rows = known ?? await queryRightsByUserForLabelApi({ vin: vin.value, rightsType })
    const right = wanted ? rows.find(row => isRight(row, wanted)) : rows[0]
    if (!right)
      return { rows, detail: null, codes: [] }
    const about = { vin: vin.value, userRightsDetailId: right.userRightsDetailId, productId: right.productId }
    try {
      const [detail, codes] = await Promise.all([queryUserRightsDetailByIdApi(about), queryUserRightsDetailListApi(about)])
      return { rows, right, detail, codes }
    }
    catch (failed) {
      // The way to the others stays.
      return { rows, right, failed }
    }
  })

  const page = useLoad(async (known?: RightsRecord[]) => {
    const answer = await ask(type.value, chosen.value, known)
    products.value = answer.rows
    chosen.value = answer.right ?? chosen.value
    if ('failed' in answer)
      throw answer.failed
    detail.value = answer.detail ?? undefined
    codes.value = answer.detail ? answer.codes : []
  })

  /** Nothing of the former right stays under the new one's name. */
  function start(known?: RightsRecord[]) {
    detail.value = undefined
    page.state = 'loading'
    page.load(known)
  }

  const askTabs = latest(() => Promise.all([queryDictByTypeApi(9790), queryRightsByUserApi({ vin: query.carvin ?? '', rightsType: '' })]))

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
    detail,
    codes,
    page,
    chooseType(key: string) {
      type.value = key
      chosen.value = undefined
      products.value = []
      start()
    },
    choose(place: number) {
      chosen.value = products.value[place]
      start(products.value)
    },
    /** Its units have changed. What is shown waits for them. */
    renew() {
      page.state = 'loading'
      return page.load()
    },
  }
}
