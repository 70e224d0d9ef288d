/*
 * Turns a vehicle's order and its charging pile into what is shown and sent. A state code becomes
 * a word or a yes-or-no answer, an order becomes the start of an application, and a pile's order
 * becomes two lists of rows, one for the vehicle and one for the installation.
 */
import type { InfoRow } from '@/components/info-card/info-card.vue'
import type { ChargingPileApplication, ChargingPileOrderRecord } from '@/services/api/charging-pile'
import type { Code } from '@/services/records'
import { same } from '@/services/words/constant'

const states: Record<string, string> = { 16191001: '未申请', 16191002: '已暂存', 16191003: '处理中', 16191004: '已完工', 16191005: '已取消', 16191006: '已过期' }
const DONE = 16191004

/**
 * A number and its text find the same word, as object keys are text. A code that is not listed, or
 * none, gives ''.
 */
export const stateOf = (status: Code = '') => states[status] ?? ''
export const isDone = ({ chargingStatus }: { chargingStatus?: Code }) => same(chargingStatus, DONE)

/** A vehicle's order that a pile belongs to; only some orders tell everything. */
export interface PileOrder {
  orderNo?: string
  invoiceConfirmTime?: string
  vin?: string
  model?: string
  facilitatorEasyName?: string
  mobile?: string
  customerName?: string
  dealerCode?: string
  chargingId?: Code
  setupRemark?: string
  chargingStatus?: Code
}

/** What an application begins with. Fields without a value fall out when it travels in an address. */
export function applicationFor(order: PileOrder): ChargingPileApplication {
  // Several fields change their name on the way: `model` becomes `modelName`, `mobile` becomes
  // `userMobile` and `dealerCode` becomes `agentShort`. The customer's name fills both `userName`
  // and `applicant`.
  return {
    orderNo: order.orderNo,
    invoiceConfirmTime: order.invoiceConfirmTime,
    vin: order.vin,
    modelName: order.model,
    facilitatorEasyName: order.facilitatorEasyName,
    userMobile: order.mobile,
    userName: order.customerName,
    agentShort: order.dealerCode,
    applicant: order.customerName,
    chargingId: order.chargingId,
    setupRemark: order.setupRemark,
    chargingStatus: order.chargingStatus,
  }
}

export function vehicleRows(order: ChargingPileOrderRecord): InfoRow[] {
  // A row stays in its place even when its value is undefined.
  return [
    { label: '零售订单编号', value: order.orderNo },
    { label: '零售开票日期', value: order.invoiceConfirmTime },
    { label: 'VIN', value: order.vin },
    { label: '车款名称', value: order.modelName },
    { label: '安装服务商', value: order.facilitatorEasyName },
  ]
}

export function installRows(order: ChargingPileOrderRecord): InfoRow[] {
  return [
    { label: '安装订单号', value: order.setupNo },
    { label: '充电桩编号', value: order.chargingNum },
    { label: '实际安装地址', value: order.address },
    { label: '安装反馈', value: order.installRemark },
  ]
}
