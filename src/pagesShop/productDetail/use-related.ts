/*
 * Loads what surrounds the chosen colour: its discounts, its number of reviews and other products.
 * A watch on the colour's id starts three independent requests, and each fills its own ref when
 * its answer still belongs to that colour. A change of size alone asks for nothing.
 */
import type { Choice } from '../components/use-choice'
import type { ShopDiscountRecord, ShopProductRecord } from '@/services/api/shop'
import { ref, watch } from 'vue'
import { discountForSpu, getComment, getDetailRecommend, getProductListApi } from '@/services/api/shop'
import { inBackground, quietly } from '@/services/clients/failure'
import { shopUser } from '@/services/shop/user'
import { same } from '@/services/words/constant'

/**
 * Each code listed for the product gives its first match, in the order of the codes; a product
 * without codes gets the general recommendations.
 */
async function recommended({ relationModeCode }: ShopProductRecord): Promise<ShopProductRecord[]> {
  const codes = (relationModeCode ?? '').split(',').map(code => code.trim()).filter(Boolean)
  if (!codes.length)
    return (await getDetailRecommend({ recommendType: 2 })).queryResult.list
  // One failed code must not lose the others: it yields undefined, which the next step skips.
  const answers = await Promise.all(codes.map(productModelCode => quietly(getProductListApi({ productModelCode, upStatus: 1, hideErr: true }), undefined)))
  return answers.flatMap(answer => answer?.queryResult.list.slice(0, 1) ?? [])
}

/** The discounts and reviews of the chosen colour, and the products that go with it. */
export function useRelated(choice: Choice) {
  const discounts = ref<ShopDiscountRecord[]>([])
  const reviews = ref<number>()
  const others = ref<ShopProductRecord[]>([])

  // Runs after `take` or `chooseProduct` has finished, so the size read here already belongs to
  // the new colour.
  watch(() => choice.product?.id, (id) => {
    const { product, sku } = choice
    if (!product || !sku)
      return
    /** Whatever fails leaves what is shown; an answer for an earlier colour comes too late. */
    const take = <T>(answer: Promise<T>, show: (answer: T) => void) => inBackground(answer.then(value => same(id, choice.product?.id) && show(value)))
    take(discountForSpu({ spuId: product.id, skuCode: sku.productSku, skuId: sku.id, productModelCode: product.productModelCode, mobile: shopUser()?.mobile }), ({ queryResult: { list } }) => discounts.value = list.filter(({ appSourceType }) => same(appSourceType, 1)))
    // Without a total, the count is that of the one page asked for.
    take(quietly(getComment({ spuId: product.id, pageNum: 1, pageSize: 10 })), ({ queryResult: { list, total = list.length } }) => reviews.value = total)
    take(quietly(recommended(product)), list => others.value = list)
  })

  return { discounts, reviews, others }
}
