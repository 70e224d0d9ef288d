import type { Code } from '../records'
import { main } from '../clients/main'
import { config } from '../config'

interface QuickOrder {
  tradeId?: string
  /** The channel: 44 or 40, a number for the accessory store */
  clientType: Code
  billType: string
  /** Where the gateway leads when it is done */
  goodsUrl: string
  payDevice: 1
}

/** The gateway's page, or the reason why there is none */
interface GatewayOrder { data?: { reqUrl?: string }, message?: string }

const quickOrder = main.post<GatewayOrder>('/pay/{apiVersion}/quickOrder')
export const quickOrderApi = (order: QuickOrder) => quickOrder({ ...order, sourceType: 'test', notifyUrl: config.payNotifyUrl })

/** 97531004 paid, 97531005 failed, anything else: not yet decided */
export const getPayResultApi = main.get.value<Code, { billType: string, billCode: string }>('/app/common/getPayResult')

export interface PrepayRequest {
  tradeId?: string
  body?: string
  /** Spelled so */
  deciveInfo: string
  shopAppid: string
  spbillCreateIp: string
  openId: string
  billType: string
  notifyUrl?: string
  orgCode?: number
}

/** `content` is JSON with what WeChat's payment needs. */
const orderWechat = main.post<{ data?: { content?: string } }>('/pay/{apiVersion}/orderWechat')
export const orderWechatApi = (order: PrepayRequest) => orderWechat({ ...order, frontUrl: config.payFrontUrl, notifyUrl: order.notifyUrl || config.payNotifyUrl })

/** Who the WeChat user is, for the payments of the mini program. */
export const wechatAppletLoginApi = main.get.text<{ jsCode: string }>('/loginpage/{apiVersion}/wechatAppletLogin')

export const getLetterOfThanksApi = main.get.text<{ id: Code }>('/zvk/MaterialConfig/v2/getLetterOfThanks/{id}')

/** Whom the letter thanks, and for which vehicle */
export interface ThanksRecord {
  custName?: string
  /** The vehicle's picture */
  file?: string
}

export const thanksLetter = main.get<ThanksRecord, { id: string }>('/orderDetail/{apiVersion}/thanksLetter/{id}')
