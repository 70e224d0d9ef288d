/*
 * Sends an order and returns its id together with a `pay` function, so that payment opens only
 * when the caller asks for it. `placeOrder` looks up the theme of the order, and its `deposit`
 * flag decides between the two requests. Both share the fields from `fieldsOf`; the deposit order
 * adds the list of items and the vehicle's own data.
 */
import type { OrderInfo } from '../buying/order-info'
import type { Placed } from '../buying/use-vehicle-order'
import { certainBookApi, orderBookApi } from '@/services/api/configurator'
import { needed } from '@/services/clients/failure'
import { open } from '@/services/navigation'
import { same } from '@/services/words/constant'
import { INCLUDED, orderAmount } from '../buying/order-info'
import { themeOf, themes } from '../buying/themes'

/**
 * Spread last into either request, so a key that the order sets as well takes the buyer's value.
 */
export type BuyerFormResult = Record<string, unknown>

/**
 * Model, colour and trim are listed even when they cost nothing; the options follow, typed by
 * whether they are included.
 */
function itemsOf(order: OrderInfo) {
  return [
    { itemType: 1000, itemName: order.modelConfigDialogue, itemCode: order.configModel, itemAmount: order.basePrice },
    { itemType: 1001, itemName: order.colorName, itemCode: order.configColor, itemAmount: order.colorPrice },
    { itemType: 1002, itemName: order.trimName, itemCode: order.configTrim, itemAmount: order.trimPrice },
    ...order.optionalList.map(({ confugType, optionName, optionCode, optionPrice }) =>
      ({ itemType: same(confugType, INCLUDED) ? '1003' : '1004', itemName: optionName, itemCode: optionCode, itemAmount: optionPrice })),
  ]
}

/**
 * `paidAmount` comes from the caller because the kinds charge differently: the large deposit or
 * the earnest money. `orderAmount` is worked out from the order in both cases.
 */
function fieldsOf(order: OrderInfo, paidAmount: number) {
  return {
    configBrand: order.brandCode,
    configSer: order.serCode,
    configModel: order.configModel,
    configColor: order.configColor,
    configTrim: order.configTrim,
    newConfigId: order.modelId,
    orderAmount: orderAmount(order),
    smallDepositType: order.salesType,
    source: '小程序',
    paidAmount,
  }
}

/** Sends the order of its kind. */
export const placeOrder = (order: OrderInfo, buyer: BuyerFormResult) => (themes[themeOf(order)].deposit ? placeDepositOrder : placeIntentionOrder)(order, buyer)

/**
 * The payment page is an address from the answer, shown in the web view, so `pay` can exist only
 * after the request has succeeded.
 */
async function placeDepositOrder(order: OrderInfo, buyer: BuyerFormResult): Promise<Placed> {
  const { vin, materialId, largeDepositAmount } = order
  const { id, pageUrl } = await needed(orderBookApi({ itemList: itemsOf(order), vin, materialId, bigDepositAmount: largeDepositAmount, ...fieldsOf(order, largeDepositAmount), ...buyer }))
  // The letter of thanks after the payment is about this series.
  uni.setStorageSync('orderData', { seriesId: order.seriesId, orderId: id })
  return { id, pay: () => open('/pages/webview/pay', { src: pageUrl, orderId: id, from: 'CATC' }) }
}

/**
 * Sends no items. Payment uses the app's own page, which gets the trade and order numbers from the
 * answer and the same earnest money that was sent as paid.
 */
async function placeIntentionOrder(order: OrderInfo, buyer: BuyerFormResult): Promise<Placed> {
  const { earnestMoney } = order
  const { id, tradeId, orderNum } = await needed(certainBookApi({ smallDepositAmount: earnestMoney, ...fieldsOf(order, earnestMoney), ...buyer }))
  return { id, pay: () => open('/pages/common/pay', { amount: earnestMoney, orderId: id, orderNum, goodsName: '\'小订\'', tradeId, from: 'SMALL' }) }
}
