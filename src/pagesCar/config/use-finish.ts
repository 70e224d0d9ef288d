import type { Series } from '../buying/order-info'
import type { useConfiguration } from './use-configuration'
import { useAction } from '@/composables/use-action'
import { useEvent } from '@/composables/use-event'
import { always } from '@/platform/presence'
import { remember } from '@/platform/stored'
import { addWishListApi, getRecommendApi } from '@/services/api/configurator'
import { quietly } from '@/services/clients/failure'
import { open } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { ask } from '@/services/notices/messages'
import { NO_1004, same, YES_1004 } from '@/services/words/constant'
import { orderInfo } from '../buying/order-info'

const [CUSTOM, STOCK_ONLY] = [YES_1004, NO_1004]

const notices = {
  inStock: '恭喜您已完成⻋辆配置，请尽快完成订单确认。因为库存在时时变动。或影响您⼼仪配置⻋辆的匹配。最终⻋辆资源确认会在订单确认后绑定。',
  noStockA: '恭喜您已完成车辆配置，您所选的车辆配置已锁定匹配的车辆，请您在2小时内完成定金支付。若您未能在2小时内完成定金支付，您所匹配车辆将被释放，由于库存实时变动，或影响您心仪配置车辆的匹配。',
  noStockB: '您所选择的配置已无现货库存，请您重新选择配置！',
}
const tell = (notice: keyof typeof notices) => ask({ text: notices[notice], confirm: '我知道了', cancel: '' })

/** Which configurator has opened the recommendations: others may wait below it. */
let asking: symbol | undefined

/** What follows the last step: the vehicle is in stock, there are similar ones, or it has to be built. */
export function useFinish(car: ReturnType<typeof useConfiguration>, series: Series) {
  const me = Symbol('configurator')

  async function keepWish() {
    const { model, color, trim } = car.configuration()
    await quietly(addWishListApi({
      configBrandCode: model.configBrandCode,
      configSerCode: series.serCode,
      configModelCode: model.configModelCode,
      configColorCode: color.configColorCode,
      configTrimCode: trim.configTrimCode,
      materialId: trim.materialId,
    }), null)
  }

  async function handOver(order = orderInfo(car.configuration(), series)) {
    await withLoading(keepWish())
    remember('CURRENT_ORDER_INFO', order)
    open('/pagesCar/preview/preview')
  }

  function recommend() {
    const { model, color, trim, match } = car.configuration()
    const { groupId, cloCode, tmoCode, opoCode, newConfigId } = car.wish.value!
    asking = me
    open('/pagesCar/recommand/recommand', {
      materialId: match?.materialId || trim.materialId,
      groupId,
      cloCode,
      tmoCode,
      opoCode,
      configBrandCode: model.configBrandCode,
      configSerCode: color.configSerCode,
      newConfigId,
      isCustomized: model.isCustomized,
    })
  }

  async function finish() {
    const { model, match } = car.configuration()
    if (car.selling.value.refundable)
      return handOver()
    // A search that ends while the notice is read may find another vehicle, or none.
    const order = orderInfo(car.configuration(), series)
    if (match?.vin && match.materialId)
      return await tell('inStock') && handOver(order)
    // A lost answer does not mean that there are none: its failure ends this, and the next tap asks again.
    const similar = await withLoading(getRecommendApi(car.wish.value!))
    if (similar.length)
      return recommend()
    if (same(model.isCustomized as number, CUSTOM))
      return await tell('noStockA') && handOver(order)
    if (same(model.isCustomized as number, STOCK_ONLY)) {
      await withLoading(keepWish())
      await tell('noStockB')
    }
  }

  const backBigHandle = useAction(async () => {
    if (asking === me)
      await handOver()
  })
  // Asked for by the page above, which the order takes the place of.
  useEvent('backBigHandle', () => always(backBigHandle))

  return finish
}
