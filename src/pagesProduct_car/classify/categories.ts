/** The shop's categories: three levels in one list. */
import type { ShopCategoryRecord } from '@/services/api/catalogue'
import { open } from '@/services/navigation'
import { threeTypeJump } from '@/services/shop/links'
import { same } from '@/services/words/constant'

type Id = string | number

export const onLevel = (all: ShopCategoryRecord[], level: number) => all.filter(category => same(category.level, level))
export const inside = (all: ShopCategoryRecord[], id: Id | undefined, level: number) => onLevel(all, level).filter(({ parentId }) => same(parentId, id))

/** The first-level category that a link means, by its own id or by that of one in it; the first one where it names none. */
export function mainCategory(all: ShopCategoryRecord[], wanted?: Id): Id | undefined {
  const named = all.find(({ id }) => same(id, wanted))
  return named?.parentId && !same(named.level, 1) ? mainCategory(all, named.parentId) : named?.id ?? onLevel(all, 1)[0]?.id
}

/** One without a link of its own shows the products of all that are in it. */
export function openCategory(all: ShopCategoryRecord[], { id, level, linkType, linkUrl, navigationName: name }: ShopCategoryRecord) {
  const selections = same(level, 2) && (linkType === undefined || same(linkType, 4))
    ? inside(all, id, 3).filter(child => same(child.linkType, 3) && child.linkUrl).map(child => child.linkUrl).join(',')
    : ''
  if (selections)
    open('/pagesShop/plp/plp', { classId: id, type: 1, idList: selections, name })
  else
    threeTypeJump({ type: linkType, url: linkUrl, name })
}
