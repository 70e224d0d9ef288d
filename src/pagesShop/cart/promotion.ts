import type { CartPromotionRecord } from '@/services/api/shop'
import { open } from '@/services/navigation'

/** Shows the goods that earn a promotion. */
export function toDiscountPLP({ id, discountId, discountName, discountTypeStr }: CartPromotionRecord) {
  open('/pagesShop/plp/plp', { discountId: id ?? discountId, name: discountName || discountTypeStr })
}
