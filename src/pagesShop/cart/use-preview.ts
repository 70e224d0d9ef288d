import type { CartPromotionRecord, OrderedSku, ShopPricingRecord } from '@/services/api/shop'
import { onShow } from '@dcloudio/uni-app'
import { computed, ref, watch } from 'vue'
import { latest } from '@/composables/latest'
import { getDiscountList, getDiscountListForAllGoodsCar, preOrderForDAP } from '@/services/api/shop'
import { inBackground, orElse } from '@/services/clients/failure'
import { useCartStore } from '@/services/shop/cart'
import { isInvalid, skuOf } from '@/services/shop/cart-lines'
import { priceOf } from '@/services/shop/price'
import { isPart } from '@/services/shop/products'
import { shopUser } from '@/services/shop/user'
import { same } from '@/services/words/constant'
import { chosen } from './selection'

/** What the chosen lines cost, and which promotions the cart may earn. The server works both out. */
export function usePreview() {
  const cart = useCartStore()
  const preview = ref<ShopPricingRecord>()
  const promotions = ref<CartPromotionRecord[]>([])
  /** The shown price is that of an earlier choice. */
  const pending = ref(false)

  const priced = computed(() => cart.lines.filter(line => priceOf(skuOf(line)).cash !== undefined && !isInvalid(line)))
  const ordered = (lines: typeof cart.lines): OrderedSku[] => lines.map(line => ({ skuId: line.id, productType: line.productType, quantity: skuOf(line).checkNum, buyType: 3, checked: Boolean(line.checked) }))

  const askPrice = latest(async () => {
    const lines = chosen(priced.value)
    const ask = lines.every(isPart) ? preOrderForDAP : getDiscountList
    return lines.length ? (await ask({ userPhone: shopUser()?.mobile, orderSkuList: ordered(lines) })).queryResult.list[0] : undefined
  })
  const askPromotions = latest(async () => {
    const lines = priced.value
    return lines.length ? (await getDiscountListForAllGoodsCar({ userPhone: shopUser()?.mobile, orderSkuList: ordered(lines) })).queryResult.list : []
  })

  /** Promotions move while the page is away, and a price that could not be asked for gets another chance. */
  const shows = ref(0)
  onShow(() => shows.value++)

  // As text: a cart that was read again is another list with the same lines, unless their prices have changed.
  watch(() => JSON.stringify([shows.value, ordered(priced.value), priced.value.map(line => priceOf(skuOf(line)).cash)]), () => {
    pending.value = true
    inBackground(async () => {
      preview.value = await orElse(askPrice(), undefined)
      pending.value = false
    })
    inBackground(async () => promotions.value = (await askPromotions()).filter(({ discountType }) => !same(discountType, 8)))
  })

  return { preview, promotions, pending }
}
