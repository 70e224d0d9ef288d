/** In which order products stand, and which of them. */
import type { ShopCategoryRecord } from '@/services/api/catalogue'
import type { ProductPageQuery } from '@/services/api/shop'

/** What the filter page hands back. Prices are in fen; without their range there are none. */
export interface ShopFilterRecord { min?: number, max?: number, classList: ShopCategoryRecord[] }

export interface ProductOrder { sortType: 1 | 2 | 3, sortDesc: 1 | 2 | '', filter?: ShopFilterRecord }

interface ListKind {
  /** "价格" turns it round, so the first tap asks for the other one. */
  sortDesc: ProductOrder['sortDesc']
  /** The direction is sent with prices only. */
  onlyPrices?: boolean
  /** Another order leads back to the first product. */
  toTop?: boolean
}

export const kinds = {
  /** Products that somebody has put together */
  list: { sortDesc: '', toTop: true },
  /** Products that a word has found */
  search: { sortDesc: 1, onlyPrices: true },
} satisfies Record<string, ListKind>

export type ListKindName = keyof typeof kinds
const kindOf = (name: ListKindName): ListKind => kinds[name]

export const firstOrder = (name: ListKindName): ProductOrder => ({ sortType: 1, sortDesc: kindOf(name).sortDesc })
export const leadsToTop = (name: ListKindName) => kindOf(name).toTop

export function sorted(order: ProductOrder, sortType: ProductOrder['sortType']): ProductOrder {
  return { ...order, sortType, sortDesc: sortType !== 3 ? order.sortDesc : order.sortDesc === 1 ? 2 : 1 }
}

/** A category without products of its own narrows nothing. */
const codeOf = ({ classList: [category] }: ShopFilterRecord) => category && ['2', '3'].includes(String(category.linkType)) ? category.linkUrl : undefined

export function queryOf(name: ListKindName, { sortType, sortDesc, filter }: ProductOrder): Omit<ProductPageQuery, 'pageNum' | 'pageSize'> {
  return {
    sortType,
    sortDesc: kindOf(name).onlyPrices && sortType !== 3 ? undefined : sortDesc,
    startPrice: filter?.min,
    endPrice: filter?.max,
    productCode: filter && codeOf(filter),
  }
}
