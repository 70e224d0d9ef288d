/** Starts a payment over the channel that the user has chosen. */
import type { Bill } from './bills'
import { phone } from '@/platform'
import { isLeaving } from '@/platform/jump'
import { pause } from '@/platform/pause'
import { stillThere } from '@/platform/presence'
import { quickOrderApi } from '../api/payment'
import { Failure, Refused } from '../clients/failure'
import { config } from '../config'
import { open } from '../navigation'
import { isAsked } from '../notices/mask'
import { withQuery } from '../words/address'
import { showIfPaid, waitingPage, waysOf } from './bills'
import { beginPayment, endPayment, mayBePaid } from './results'

export interface Payment extends Bill {
  tradeId?: string
  /** yuan */
  amount?: string
  goodsName?: string
}

export const WECHAT = '-1'

export const channels = [
  { value: '44', label: '支付宝', icon: '/static/images/icon/alipay.png' },
  { value: WECHAT, label: '微信', icon: '/static/images/icon/wxpay.png' },
  { value: '40', label: '银联', icon: '/static/images/icon/pay.png' },
] as const

export type Channel = typeof channels[number]['value']

export const noWechat = () => new Failure('支付通道初始化失败')

/** Stands before every payment, so that nobody pays twice: whoever may have paid waits, and whoever has sees so. Tells whether the order is still to be paid. */
export async function isDue(bill: Bill, isPaid?: () => Promise<boolean>): Promise<boolean> {
  if (mayBePaid(bill.orderNum))
    throw new Failure('支付结果确认中，请稍候')
  return !await showIfPaid(bill, isPaid)
}

/** The payment mini program's page */
export const CASHIER = 'pages/sub/order/pay'

/** Leads to whoever takes the money, if the user is still there and has no question before him. The payment begins with that. */
export async function leadToPay(orderNum: string | undefined, lead: () => unknown) {
  while (isAsked() || isLeaving())
    await pause(50)
  if (!stillThere())
    throw new Refused('page left')
  beginPayment(orderNum)
  return lead()
}

/** The result comes back through the app's launch argument. */
export async function openCashier(path: string, orderNum?: string) {
  await leadToPay(orderNum, () => phone.openMiniProgram({ id: config.mpOriginalId, path, type: config.env === 'production' ? 0 : 2 }).catch(() => {
    endPayment(orderNum)
    throw noWechat()
  }))
}

function payWithWechat({ billType, orderId, orderNum, topicId, tradeId, amount, goodsName }: Payment) {
  const order = billType === 'VHLMALL'
    ? { tradeId, orderId, orderNum, amount, goodsName, billType, from: billType }
    : { orderId, orderNum, tradeId, amount, goodsName, from: billType, resourceId: topicId, plateform: 'app' }
  return openCashier(withQuery(CASHIER, order), orderNum)
}

async function payAtGateway({ billType = '', orderId, orderNum, topicId, tradeId }: Payment, clientType: string) {
  const answer = await quickOrderApi({ tradeId, clientType: billType === 'VHLMALL' ? Number(clientType) : clientType, billType, goodsUrl: waitingPage({ billType, orderNo: orderNum }), payDevice: 1 })
  const src = answer?.data?.reqUrl
  if (!src)
    throw new Failure(answer?.message || '支付异常')
  await leadToPay(orderNum, () => open(waysOf({ billType }).gateway ?? '/pages/webview/pay', { src, from: billType, orderId, topicId }, { replace: true }))
}

/** `prepare` asks for what is known only of an order that is still to be paid. */
export async function pay(payment: Payment, channel: Channel, prepare?: () => Promise<Payment>) {
  if (!await isDue(payment))
    return
  const order = { ...payment, ...await prepare?.() }
  return channel === WECHAT ? payWithWechat(order) : payAtGateway(order, channel)
}
