/** Where a payment leads, by the bill types of the back ends. */
import { config } from '../config'
import { getCurrentPath, goBack, open } from '../navigation'
import { openObject } from '../navigation/objects'
import { withQuery } from '../words/address'
import { constant } from '../words/constant'
import { beginPayment, endPayment, PAID, resultOf } from './results'

export interface Bill {
  billType?: string
  orderId?: string
  orderNum?: string
  /** The activity that a fee is for */
  topicId?: string
}

type Way = (bill: Bill) => unknown

const instead = (path: string, query: Record<string, unknown>) => open(path, query, { replace: true })
/** A page that tells how a payment has ended asks again when its user comes back, and opens once. */
const result = (path: string, query: Record<string, unknown>) => getCurrentPath() === path.slice(1) || instead(path, query)
const intentionOrder: Way = ({ orderId }) => instead('/pagesMine/order/car-small-detail', { orderId })
const depositOrder: Way = ({ orderId }) => instead('/pagesMine/order/car-large-detail', { orderId })
const activity: Way = ({ topicId }) => openObject(constant.offline, { id: topicId }, { replace: true })

/** How a payment has ended, where that is already known */
export const showResult = ({ billType, orderId, topicId }: Bill, title = '支付中') => instead('/pages/common/pay-success', { title, funcPath: waysOf({ billType }).orders, billType, orderId, topicId })

/** The store's own page asks what has become of the order. */
export const showStoreResult = ({ orderId, orderNum }: Bill, title = PAID) => result('/pagesCar/store/pay-success', { title, orderNo: orderNum, orderId })

interface Ways {
  /** Its name on WeChat's receipt */
  receipt?: string
  /** What "查看订单" opens after a payment */
  orders?: string
  /** Gives up before a channel is chosen */
  cancel?: Way
  /** The page around the gateway's, where it is not everybody's */
  gateway?: string
  /** Leaves the gateway's page, or the result's */
  leave?: Way
  /** Comes back from WeChat to a page that asks the server, whatever WeChat says */
  outcome?: Way
  /** Comes back from WeChat without having paid */
  unpaid?: Way
  /** Would pay once more, where the page that asks the server does not stand in `outcome` */
  paid?: Way
}

const bills: Record<string, Ways> = {
  // Intention money and deposit for a new vehicle
  SMALL: { receipt: '小订', orders: '/pagesMine/order/car', unpaid: intentionOrder },
  CATC: { orders: '/pagesMine/order/car', leave: () => open('/pages/quro/index') },
  // An activity's fee
  HD: { receipt: '活动', orders: '/pagesEvent/activity/my-activity/index?currentTabNum=0&typeActiveNum=1', cancel: () => goBack(), leave: activity, unpaid: activity },
  // The shop and the accessory store
  MALL: { receipt: '商城', outcome: ({ orderNum }) => result('/pagesShopOrder/order/payResult', { id: orderNum }) },
  BTMALL: { outcome: bill => showStoreResult(bill) },
  VHLMALL: {
    gateway: '/pagesCar/store/pay-webview',
    leave: () => open('/pages/quro/index'),
    // The page that has led to WeChat leads on by itself. Where the app has started anew meanwhile, it is gone.
    outcome: bill => getCurrentPath().startsWith('pagesCar/store/pay-') || showStoreResult(bill),
    paid: bill => showStoreResult(bill),
  },
}

export const waysOf = ({ billType = '' }: Bill): Ways => bills[billType] ?? {}

export const cancelPayment: Way = bill => (waysOf(bill).cancel ?? intentionOrder)(bill)
export const leaveGateway: Way = bill => (waysOf(bill).leave ?? depositOrder)(bill)
/** The order stands, and waits for its payment. */
export const leaveUnpaid: Way = bill => (waysOf(bill).unpaid ?? depositOrder)(bill)

/** Leads to the result if the order is paid, and tells whether it is. */
export async function showIfPaid(bill: Bill, isPaid = async () => await resultOf(bill) === PAID): Promise<boolean> {
  const { paid, outcome = bill => showResult(bill, PAID) } = waysOf(bill)
  const done = await isPaid()
  if (done)
    (paid ?? outcome)(bill)
  return done
}

/** The older site's page that waits for the result and reports it. */
export const waitingPage = (query: { orderNo?: string, billType?: string }) => withQuery(config.payResultUrl, { ...query, from: 'app' })

/** What the payment mini program hands back. */
export interface WxPayReturnRecord {
  from: 'wxPay'
  orderId?: string
  orderNum?: string
  billType?: string
  resourceId?: string
  success: boolean
  show: boolean
}

export function wxPayHandler({ billType, orderId, orderNum, resourceId, success }: WxPayReturnRecord) {
  const bill: Bill = { billType, orderId, orderNum, topicId: resourceId }
  const { outcome, unpaid } = waysOf(bill)
  success ? beginPayment(orderNum, false) : endPayment(orderNum)
  if (outcome)
    outcome(bill)
  else if (success)
    instead('/pages/webview/pay', { src: waitingPage({ orderNo: orderNum, billType }), from: billType, orderId, topicId: resourceId })
  else
    unpaid?.(bill)
}
