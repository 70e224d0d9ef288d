import type { CarStoreCartLine } from '@/services/api/car-store'
import { constant, same } from '@/services/words/constant'

/** Goods of different kinds are paid apart, and stand apart. */
export function groupsOf(lines: CarStoreCartLine[]) {
  const kinds = lines.map(({ property }) => property).filter((kind, at, all) => all.findIndex(other => same(other, kind)) === at)
  return kinds.map(kind => ({ kind, title: constant.goodsProperty[Number(kind)] ?? '分类', lines: lines.filter(({ property }) => same(property, kind)) }))
}
