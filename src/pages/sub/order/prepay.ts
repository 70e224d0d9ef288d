/** What WeChat needs for a payment, from the back end. */
import type { WechatOrder } from '@/platform'
import { phone } from '@/platform'
import { orderWechatApi, wechatAppletLoginApi } from '@/services/api/payment'
import { Failure, needed } from '@/services/clients/failure'
import { config } from '@/services/config'
import { waysOf } from '@/services/payment/bills'
import { parse } from '@/services/words/address'

const WECHAT_ID = 'wx_id'

/**
 * Storage is written only after both calls have succeeded, so a failed sign-in leaves the former
 * value in place.
 */
export async function signIn() {
  uni.setStorageSync(WECHAT_ID, await needed(wechatAppletLoginApi({ jsCode: await phone.wechatCode() })))
}

/** For trying a payment without an app around it; empty unless the build has a setting for it. */
export const testOrder = (): Record<string, string> => parse(`?${config.payTestOrder}`).fields

interface Order { from?: string, tradeId?: string, notifyUrl?: string }

export async function prepay({ from = '', tradeId, notifyUrl }: Order): Promise<WechatOrder> {
  // Signing in must finish before the order is built, which reads the id back from storage; a
  // stored id is used again for later payments.
  if (!uni.getStorageSync(WECHAT_ID))
    await signIn()
  const answer = await orderWechatApi({
    tradeId,
    body: waysOf({ billType: from }).receipt,
    deciveInfo: uni.getDeviceInfo().deviceId ?? '',
    shopAppid: config.payWechatAppId,
    spbillCreateIp: config.payClientIp,
    openId: uni.getStorageSync(WECHAT_ID),
    billType: from,
    ...(from === 'MALL' ? { notifyUrl, orgCode: 999999 } : {}),
  })
  const content = answer?.data?.content
  // An answer without content ends here, before `JSON.parse` could fail on it with a less telling
  // error.
  if (!content)
    throw new Failure('小程序支付参数返回错误')
  // `package` is a reserved word in strict code and cannot name a variable, hence `order`.
  const { timestamp, noncestr, package: order, signType, sign } = JSON.parse(content)
  // WeChat expects its own spelling of these fields, and the timestamp as text.
  return { timeStamp: String(timestamp), nonceStr: noncestr, package: order, signType, paySign: sign }
}
