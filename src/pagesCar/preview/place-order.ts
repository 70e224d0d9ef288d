import type { OrderInfo } from '../buying/order-info'
import { withLoading } from '@/composables/use-action'
import { certainBookApi, orderBookApi } from '@/services/api/configurator'
import { Failure, needed, SessionEnded } from '@/services/clients/failure'
import { open } from '@/services/navigation'
import { ask } from '@/services/notices/messages'
import { same } from '@/services/words/constant'
import { INCLUDED, orderAmount } from '../buying/order-info'
import { themeOf, themes } from '../buying/themes'

export type BuyerFormResult = Record<string, unknown>

function itemsOf(order: OrderInfo) {
  return [
    { itemType: 1000, itemName: order.modelConfigDialogue, itemCode: order.configModel, itemAmount: order.basePrice },
    { itemType: 1001, itemName: order.colorName, itemCode: order.configColor, itemAmount: order.colorPrice },
    { itemType: 1002, itemName: order.trimName, itemCode: order.configTrim, itemAmount: order.trimPrice },
    ...order.optionalList.map(({ confugType, optionName, optionCode, optionPrice }) =>
      ({ itemType: same(confugType, INCLUDED) ? '1003' : '1004', itemName: optionName, itemCode: optionCode, itemAmount: optionPrice })),
  ]
}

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

/** An order that exists: its id, and the way to its payment. */
export interface Placed { id: string | number, pay: () => void }

/** Whoever leaves the page while his order is on its way cannot send it again from another one. */
let underway = false

/** Leads a buyer who would order again to the orders that he has. */
export async function showOrders(title: string, text: string) {
  if (await ask({ title, text, confirm: '查看订单' }))
    open('/pagesMine/order/car')
}

/** Sends the order of its kind. Where the answer is lost there may be an order all the same: its buyer is told, and nothing comes back. */
export async function placeOrder(order: OrderInfo, buyer: BuyerFormResult): Promise<Placed | undefined> {
  if (underway)
    throw new Failure('上一笔订单正在提交，请稍候')
  underway = true
  try {
    return await withLoading((themes[themeOf(order)].deposit ? placeDepositOrder : placeIntentionOrder)(order, buyer))
  }
  catch (reason) {
    if (!(reason instanceof Failure) || reason instanceof SessionEnded || reason.answered)
      throw reason
    await showOrders('没有收到下单结果', '订单可能已经生成，请先到我的订单中查看，以免重复下单。')
  }
  finally {
    underway = false
  }
}

async function placeDepositOrder(order: OrderInfo, buyer: BuyerFormResult): Promise<Placed> {
  const { vin, materialId, largeDepositAmount } = order
  const { id, pageUrl } = await needed(orderBookApi({ itemList: itemsOf(order), vin, materialId, bigDepositAmount: largeDepositAmount, ...fieldsOf(order, largeDepositAmount), ...buyer }))
  // The letter of thanks after the payment is about this series.
  uni.setStorageSync('orderData', { seriesId: order.seriesId, orderId: id })
  return { id, pay: () => open('/pages/webview/pay', { src: pageUrl, orderId: id, from: 'CATC' }) }
}

async function placeIntentionOrder(order: OrderInfo, buyer: BuyerFormResult): Promise<Placed> {
  const { earnestMoney } = order
  const { id, tradeId, orderNum } = await needed(certainBookApi({ smallDepositAmount: earnestMoney, ...fieldsOf(order, earnestMoney), ...buyer }))
  return { id, pay: () => open('/pages/common/pay', { amount: earnestMoney, orderId: id, orderNum, goodsName: '\'小订\'', tradeId, from: 'SMALL' }) }
}
