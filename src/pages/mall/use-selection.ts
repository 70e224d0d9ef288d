import type { PagedList } from '@/composables/use-paged-list'
import type { ShopProductRecord } from '@/services/api/shop'
import { usePagedList } from '@/composables/use-paged-list'
import { getProductSpuByProductSelectApi } from '@/services/api/shop'

const pageSize = 10

/** Products that the shop's people have put together. Where their number is not told, a short page is the last one. */
export function useSelection(id: () => number | string | undefined): PagedList<ShopProductRecord> {
  return usePagedList(async (pageNum) => {
    const { queryResult: { list, total } } = await getProductSpuByProductSelectApi({ productSelectId: id(), pageNum, pageSize })
    return { rows: list, total: total ?? (list.length < pageSize ? (pageNum - 1) * pageSize + list.length : undefined) }
  }, pageSize)
}
