/** Hands an order of the shop to whoever takes its payment. */
import type { ShopOrderRecord, ShopPaymentRecord } from '../api/orders'
import { phone } from '@/platform'
import { getOrderDetail, secondPay } from '../api/orders'
import { Failure, single } from '../clients/failure'
import { withLoading } from '../notices/mask'
import { same } from '../words/constant'
import { readJson } from '../words/texts'
import { CASHIER, isDue, leadToPay, noWechat, openCashier } from './cashier'
import { endPayment } from './results'

/** As orders name them in `payType` */
const ALIPAY = '2'
const WECHAT = '3'

export const shopChannels = [
  { value: ALIPAY, label: '支付宝', icon: '/static/images/icon/alipay.png' },
  { value: WECHAT, label: '微信', icon: '/static/images/icon/wxpay.png' },
]
export const preferred = WECHAT
/** The one that an order was made with. Others were paid outside the app, which offers what it prefers. */
export const channelsOf = (payType?: string | number) => shopChannels.filter(({ value }) => value === (same(payType, ALIPAY) ? ALIPAY : WECHAT))

/** Fails while nothing has happened yet, where the channel is not to be had on this phone. */
export async function checkChannel(channel: string) {
  if (channel === WECHAT && !await phone.hasMiniPrograms())
    throw noWechat()
}

/** The mini program takes its query as it stands: the values are not encoded, and the address for its notices only as a whole. */
export function cashierPath({ dealerCode = '', amount = '', orderNum = '', tradeId = '', notifyUrl = '' }: ShopPaymentRecord) {
  return `${CASHIER}?dealerCode=${dealerCode}&amount=${amount}&orderNum=${orderNum}&tradeId=${tradeId}&from=MALL&notifyUrl=${encodeURI(notifyUrl)}&plateform=app`
}

export async function payShopOrder(order: ShopPaymentRecord, channel: string) {
  if (channel === WECHAT)
    return openCashier(cashierPath(order), order.orderNum)
  const { data } = readJson<{ data?: { reqUrl?: string } }>(order.aliPayStr, {})
  if (!data?.reqUrl)
    throw new Failure('支付通道初始化失败')
  await leadToPay(order.orderNum, () => phone.openAddress(data.reqUrl!, () => endPayment(order.orderNum)))
}

/** Pays for an order that waits, over the channel that it was made with. */
export async function payAgain({ id, orderId: orderNum, payType }: ShopOrderRecord) {
  const [{ value: channel }] = channelsOf(payType)
  await checkChannel(channel)
  const isPaid = async () => same((await single(getOrderDetail({ id }))).payStatus, 2)
  if (await withLoading(isDue({ billType: 'MALL', orderNum }, isPaid)))
    await payShopOrder(await withLoading(single(secondPay({ id }))), channel)
}
