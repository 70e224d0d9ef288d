import type { ShopProductRecord, ShopSkuRecord } from '@/services/api/shop'
import { getMainSku as mainSkuOf } from '@/services/shop/price'

/** The SKU that stands for its product, or the record itself where it has none. */
export const getMainSku = (product: ShopProductRecord | ShopSkuRecord) => 'quroProductSkuList' in product && product.quroProductSkuList ? mainSkuOf(product) : product

export const navBack = () => uni.navigateBack({ delta: 1, fail: () => {} })
