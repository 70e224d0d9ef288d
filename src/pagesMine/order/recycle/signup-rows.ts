/*
 * Turns a trade-in sign-up into rows of label and value: three for a card, and a longer list for
 * the details, built from a table.
 */
import type { InfoRow } from '@/components/info-card/info-card.vue'
import type { TradeInDetail, TradeInSignupRecord } from '@/services/api/trade-in'

export function cardRows({ licenseDate, mileage, createdAt }: TradeInSignupRecord): InfoRow[] {
  // Only the day is kept: '2020-05-01 00:00:00' becomes '2020-05-01', and a missing date stays
  // undefined.
  return [
    { label: '首次上牌日期', value: licenseDate?.split(' ')[0] },
    { label: '车辆历程(万公里)', value: mileage },
    { label: '提交时间', value: createdAt },
  ]
}

/**
 * The order here is the order of the rows; `keyof` lets the compiler reject a field that the
 * detail does not have.
 */
const labels: [string, keyof TradeInDetail][] = [
  ['车牌号', 'licenseNo'],
  ['车系', 'series'],
  ['车款', 'groupName'],
  ['品牌', 'brand'],
  ['颜色', 'colorName'],
  ['首次上牌日期', 'licenseDate'],
  ['车架号', 'vin'],
  ['车辆里程(万公里)', 'mileage'],
  ['车辆所在地', 'city'],
  ['是否计划置换新车', 'planToNewVehicle'],
  ['车况描述', 'vehicleConditionDescription'],
  ['购买时指导价格', 'msrp'],
  ['购买时发票价格', 'invoicePrice'],
  ['姓名', 'name'],
  ['联系方式', 'mobile'],
  ['提交时间', 'createdAt'],
]
export const detailRows = (detail: Partial<TradeInDetail>): InfoRow[] => labels.map(([label, field]) => ({ label, value: detail[field] }))
