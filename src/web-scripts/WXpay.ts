import { config } from '@/services/config'

/** What WeChat gives the pages in its own browser */
declare const wx: { config: (options: object) => void }
declare const WeixinJSBridge: { invoke: (name: string, options: object, answer: (reply: { err_msg: string }) => void) => void }

/** A payment that the shop has prepared; `timeStamp` is in seconds. */
interface PreparedPayment { nonce_str: string, sign: string, sign_type: string, timeStamp: number | string, prepay_id: string }

/** Lets the user pay in WeChat's browser. Whatever is not a payment fails. */
export async function weChatPayment({ nonce_str: nonceStr, sign, sign_type: signType, timeStamp, prepay_id }: PreparedPayment): Promise<true> {
  const appId = config.wechatAccountId
  const time = String(timeStamp)
  wx.config({ debug: false, appId, timestamp: time, nonceStr, signature: sign, jsApiList: ['chooseWXPay'] })
  return new Promise((done, fail) => WeixinJSBridge.invoke('getBrandWCPayRequest', { appId, timeStamp: time, nonceStr: String(nonceStr), package: `prepay_id=${prepay_id}`, signType, paySign: sign }, ({ err_msg }) => {
    const paid = err_msg === 'get_brand_wcpay_request:ok'
    uni.showToast(paid ? { title: '支付成功!', duration: 2000, mask: true } : { title: '支付失败!', icon: 'none' })
    // eslint-disable-next-line prefer-promise-reject-errors
    paid ? done(true) : fail(false)
  }))
}
