import type { Order } from './use-order'
import { getGoodsIfExist, queryUserHasCar } from '@/services/api/car-store'
import { createNewOrder } from '@/services/api/car-store-checkout'
import { isInPoints } from '@/services/car-store'
import { Failure, needed } from '@/services/clients/failure'
import { ask, showToast } from '@/services/notices/messages'
import { sendOnce } from '@/services/send-once'
import { user } from '@/services/session'
import { constant, same } from '@/services/words/constant'
import { costOf } from './order-rules'

const REFUSED = 2
/** A benefit that builds on nothing, whatever it names */
const FREE = 97911002

/** Whether a vehicle can have the benefits that are ordered for it; the user is told why not. */
async function fits({ lines, benefits, readBenefits, vehicle }: Order): Promise<boolean> {
  await readBenefits()
  const { VIN: vin = '', code: modelCode = '' } = vehicle.value
  for (const [at, { productNo }] of lines.value.entries()) {
    const { preProduct } = benefits.value[at] ?? {}
    if (preProduct?.productId && !same(preProduct.serviceType, FREE) && same(await getGoodsIfExist({ vin, productNo }), REFUSED)) {
      await ask({ text: '您未拥有当前权益产品所需的前置产品，不可进行该产品的购买!', cancel: '' })
      return false
    }
  }
  for (const { productNo, commodityId } of lines.value) {
    if (same(await queryUserHasCar({ productNo, commodityId, modelCode }), REFUSED)) {
      showToast('所选车辆不在商品使用车型范围内')
      return false
    }
  }
  return true
}

/** Makes the order; nothing where it cannot be had, or nobody knows whether it is made. `due`: money is still to be paid. */
export async function placeOrder(order: Order, wishes: { orderRemark: string, dealerCode: string | null }) {
  const { lines, isBenefit, vehicle, address, available, payment, sums: { value: sums } } = order
  // Whoever had no sum before him looks at it first.
  if (!sums || !order.current.value)
    return void await order.complete()
  if (isBenefit.value && !await fits(order))
    return
  // Without its price nothing is ordered.
  if (sums.sumPrices === undefined)
    throw new Failure('')
  const [first] = lines.value
  if (isInPoints(first) && available.value < Number(sums.sumIntegral)) {
    showToast(`当前积分不足,可用积分${available.value}`)
    return
  }
  const request = {
    userId: user.value.id,
    addressId: address.data.addrId,
    ...wishes,
    orderDetail: lines.value.map(line => ({
      commodityId: line.commodityId,
      specsId: line.id,
      quantity: line.num,
      shopId: line.shopId,
      productNo: line.productNo,
      discountAmount: costOf(line),
      usePointsForDeduction: line.inPoints ? constant.isTrue : constant.isFalse,
    })),
    isAll: first.payType,
    ...payment.value,
    ...isBenefit.value ? { vin: vehicle.value.VIN } : {},
  }
  const wanted = { vin: vehicle.value.VIN, goods: lines.value.map(({ commodityId, id, num }) => [commodityId, id, num]) }
  const made = await sendOnce(wanted, () => needed(createNewOrder(request)), { queue: 'store', show: '/pagesCar/store/order' })
  return made && { orderNo: made.orderNo, amount: sums.sumPrices, due: Number(sums.actualPaymentAmount) > 0 }
}
