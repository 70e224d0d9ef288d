/** Starts a payment over the channel that the user has chosen. */
import type { Bill } from './bills'
import { phone } from '@/platform'
import { quickOrderApi } from '../api/payment'
import { Failure } from '../clients/failure'
import { config } from '../config'
import { open } from '../navigation'
import { withQuery } from '../words/address'
import { waitingPage, waysOf } from './bills'
import { underway } from './results'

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

/** The payment mini program. The result comes back through the app's launch argument. */
export async function openCashier(path: string, orderNum?: string) {
  try {
    await phone.openMiniProgram({ id: config.mpOriginalId, path, type: config.env === 'production' ? 0 : 2 })
    underway.value = orderNum
  }
  catch {
    throw noWechat()
  }
}

function payWithWechat({ billType, orderId, orderNum, topicId, tradeId, amount, goodsName }: Payment) {
  return openCashier(withQuery('pages/sub/order/pay', { orderId, orderNum, tradeId, amount, goodsName, from: billType, resourceId: topicId, plateform: 'app' }), orderNum)
}

async function payAtGateway({ billType = '', orderId, orderNum, topicId, tradeId }: Payment, clientType: string) {
  const answer = await quickOrderApi({ tradeId, clientType: billType === 'VHLMALL' ? Number(clientType) : clientType, billType, goodsUrl: waitingPage({ billType, orderNo: orderNum }), payDevice: 1 })
  const src = answer?.data?.reqUrl
  if (!src)
    throw new Failure(answer?.message || '支付异常')
  underway.value = orderNum
  open(waysOf({ billType }).gateway ?? '/pages/webview/pay', { src, from: billType, orderId, topicId }, { replace: true })
}

export const pay = (payment: Payment, channel: Channel) => channel === WECHAT ? payWithWechat(payment) : payAtGateway(payment, channel)
