/** The codes of orders and returns, in words. */

export const orderStates: Record<string, string> = { 0: '已取消', 1: '待支付', 2: '待发货', 3: '待收货', 4: '已完成', 5: '售后' }
/** As analytics know them */
export const kinds: Record<string, string> = { 1: '销售订单', 2: '积分订单', 3: 'ssd订单', 4: '内领', 5: '免费订单' }

/** How an order was paid, and where its money goes back to. */
export const payTypes: Record<string, string> = { 1: '银联', 2: '支付宝', 3: '微信' }
export const refundWays: Record<string, string> = { ...payTypes, 1: '银行卡' }

/** Who brings an order */
export const couriers: Record<string, string> = { JD: '京东', SF: '顺丰', STO: '申通' }
/** Who takes goods back; the shop is told the name. */
export const returnCouriers = ['圆通速递', '申通速递', '中通速递', '韵达快递', '顺丰速递', '邮政EMS', '京东速递'].map(name => ({ name }))
export const reasons = ['尺码拍错/不喜欢/效果不好等', '质量问题', '材质/面料与商品描述不符', '大小尺寸与描述不符', '颜色/款式/图案与描述不符', '收到商品少料或破损'].map(name => ({ name }))

interface ReturnState {
  /** In lists */
  label: string
  headline: string
  note: string
  /** How many of the steps are reached */
  reached: number
  /** What follows the last step's name */
  end?: string
}

const refused = { headline: '审核不通过', note: '审核未通过，如有问题请联系客服', reached: 4, end: '失败' }
const sent = { headline: '已寄出，等待商家收到退货商品', note: '确认收货后会为您办理退货' }

export const returnStates: Record<string, ReturnState> = {
  1: { label: '待审核', headline: '退货申请已提交，等待商家审核', note: '商家将在3个工作日内为您处理', reached: 1 },
  2: { label: '已取消', headline: '已取消退货申请', note: '退货申请已取消若还需要申请可再次发起', reached: 2 },
  3: { label: '审核未通过', ...refused },
  4: { label: '待寄回', headline: '商家审核完成，请寄回商品', note: '请填写以下地址并填写快递单号', reached: 2 },
  5: { label: '待仓库收货', ...sent, reached: 3 },
  6: { label: '等待退款', ...sent, reached: 4 },
  7: { label: '退款失败', ...refused },
  8: { label: '已完成', headline: '退款完成', note: '退款已原路返还，如有疑问请联系客服', reached: 4 },
}

export const WITHDRAWN = 2

export function stepsOf(state: string | number): string[] {
  return Number(state) === WITHDRAWN ? ['①提交审核', '②已取消退货申请'] : ['①提交审核', '②寄回商品', '③等待退款', `④退款${returnStates[state]?.end ?? '完成'}`]
}
