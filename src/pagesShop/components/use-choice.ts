import type { ShopProductRecord, ShopSkuRecord } from '@/services/api/shop'
import { reactive, shallowRef } from 'vue'
import { sizeOf } from '@/services/shop/products'
import { same } from '@/services/words/constant'

type Id = string | number

const find = <T extends { id: Id }>(list: T[] = [], id?: Id) => list.find(item => same(item.id, id))

/** Which colour of a product and which size is meant. */
export function useChoice() {
  const products = shallowRef<ShopProductRecord[]>([])
  const product = shallowRef<ShopProductRecord>()
  const sku = shallowRef<ShopSkuRecord>()

  /**
   * Takes the colours as the server has them now. What was chosen is found again by its id; once it has left the
   * shelf it stays chosen, so that the check before buying says so and no neighbour is bought in its place.
   */
  function take(list: ShopProductRecord[], productId: Id | undefined = product.value?.id, skuId: Id | undefined = sku.value?.id) {
    products.value = list
    product.value = find(list, productId) ?? product.value ?? list[0]
    const skus = product.value?.quroProductSkuList
    sku.value = find(skus, skuId) ?? sku.value ?? skus?.find(({ mainSku }) => same(mainSku, 2)) ?? skus?.[0]
  }

  /** Another colour, in the same size where there is one. */
  function chooseProduct(next: ShopProductRecord) {
    const size = sku.value && sizeOf(sku.value)
    product.value = next
    sku.value = next.quroProductSkuList?.find(other => sizeOf(other) === size) ?? next.quroProductSkuList?.[0]
  }

  function chooseSku(next: ShopSkuRecord) {
    sku.value = next
  }

  return reactive({ products, product, sku, take, chooseProduct, chooseSku })
}

export type Choice = ReturnType<typeof useChoice>
