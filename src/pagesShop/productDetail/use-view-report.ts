/*
 * Reports a view when the chosen colour changes, and its length in seconds when the page hides or
 * unloads. Both events describe the product and size chosen at that moment.
 */
import type { Choice } from '../components/use-choice'
import { onHide, onShow, onUnload } from '@dcloudio/uni-app'
import { watch } from 'vue'
import { recall } from '@/platform/stored'
import { monitor } from '@/services/analytics'
import { sizeOf } from '@/services/shop/products'

/** Tells which colours are looked at, and for how long. */
export function useViewReport(choice: Choice) {
  /** 0 while the page is hidden */
  let begun = 0

  // Sends nothing until a product and a size are there.
  function report(event: string, more: object) {
    const { product, sku } = choice
    if (product && sku) {
      monitor(event, {
        goodsId_var: sku.id,
        goodsName_var: product.productName,
        goodsSpecifications_var: sizeOf(sku),
        goodsType_var: product.productType,
        goodsSecType_var: '-',
        goodsPointsPrice_var: sku.integral,
        goodsPrice_var: Number(sku.realPrice) / 100,
        ...more,
      })
    }
  }

  // Setting the start back to 0 keeps an unload after a hide from reporting the same view twice.
  function end() {
    if (begun)
      report('goodsDetailViewEnd', { viewTime_var: (Date.now() - begun) / 1000 })
    begun = 0
  }

  watch(() => choice.product?.id, () => {
    report('goodsDetailView', { sourcePage_var: recall('sourcePage') || '-' })
    begun = Date.now()
  })
  // Coming back starts a new stretch, without the hidden time.
  onShow(() => begun = Date.now())
  onHide(end)
  onUnload(end)
}
