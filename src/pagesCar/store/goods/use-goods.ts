import type { Loaded } from '@/composables/use-load'
import type { CarStoreTypeGroup } from '@/services/api/car-store'
import { computed, shallowRef } from 'vue'
import { useLoad } from '@/composables/use-load'
import { usePulled } from '@/composables/use-pulled'
import { getAllOneTypeIdAndName, queryCommodityInfoByType, queryRecommendCommodity } from '@/services/api/car-store'
import { YES_1004 } from '@/services/words/constant'

/** The type that holds what the store recommends */
export const RECOMMENDED = '1'
const orderBy = 'commodityWeightDesc'

/** What the store recommends, to all or for some models */
export const recommended = (size: number, modelCode?: string | null) => queryRecommendCommodity({ numb: 1, size, param: { orderBy, isRecommend: String(YES_1004), modelCode } }).then(({ rows }) => rows)

/** A tab for each type, with what is recommended ahead of them */
export function useTypes() {
  const types = usePulled(getAllOneTypeIdAndName, [])
  const { failed, reload } = types
  return { failed, reload, tabs: computed(() => [{ key: RECOMMENDED, label: '推荐' }, ...(types.value ?? []).map(({ typeId, name }) => ({ key: String(typeId), label: name }))]) }
}

/**
 * The goods of one type after another. What has come is kept, until others are asked for: those that fit other vehicles
 * (`fit`), or the newest (`renew`), in whose place the former ones show until they are there.
 */
export function useGoods(sizes: { recommended: number, type: number }) {
  const shelves = shallowRef<Record<string, Loaded<CarStoreTypeGroup[] | undefined>>>({})
  const type = shallowRef(RECOMMENDED)
  /** Codes of models, with commas between them; empty for all */
  const models = shallowRef('')

  async function ask(typeId: string): Promise<CarStoreTypeGroup[]> {
    const modelCode = models.value ? `${models.value},` : null
    if (typeId !== RECOMMENDED)
      return queryCommodityInfoByType({ numb: 1, size: sizes.type, param: { orderBy, oneTypeId: typeId, modelCode } })
    const rows = await recommended(sizes.recommended, modelCode)
    return rows.length ? [{ typeName: '推荐', malls: rows }] : []
  }

  async function show(typeId: string) {
    type.value = typeId
    const known = shelves.value[typeId]
    if (known && known.state !== 'failed')
      return
    const shelf = known ?? useLoad(() => ask(typeId))
    shelves.value = { ...shelves.value, [typeId]: shelf }
    return shelf.load()
  }

  function renew() {
    const shelf = shelves.value[type.value]
    shelves.value = { [type.value]: shelf }
    return shelf.load()
  }

  function fit(modelCodes: string) {
    models.value = modelCodes
    shelves.value = {}
    show(type.value)
  }

  return { type, models, shelf: computed(() => shelves.value[type.value]), show, fit, renew }
}
