import type { Buyer } from '../buying/buyer'
import type { Store } from '../buying/stores'
import type { SpecialOrderInfo } from './order-info'
import type { FormRow } from '@/components/form-rows/use-form'
import type { CustomerRecord } from '@/services/api/configurator'
import type { UserRecord } from '@/services/session'
import { pick } from 'es-toolkit'
import { constant, same, YES_1004 } from '@/services/words/constant'
import { idCard } from '@/services/words/texts'
import { buyerRows, leftOpen, nobody, noLoan } from '../buying/buyer'

/** Who orders a special vehicle: what is asked of every buyer, and whether he wants a loan */
export interface SpecialBuyer extends Buyer { isLoan: string }

export const blank: SpecialBuyer = { ...nobody, isLoan: noLoan }

export const loan = String(YES_1004)
export const purchaseTypes = [{ code: '99241001', label: '个人购买' }, { code: '99241002', label: '企业购车' }]
export const loanAnswers = [{ code: loan, label: '是' }, { code: noLoan, label: '否', checked: true }]

const [{ code: ID_CARD }] = constant.certificate

/** The older numbers have 15 digits, of the year only two. */
const isIdNumber = (text: string) => idCard(text) || /^[1-9]\d{7}(?:0\d|1[0-2])(?:[0-2]\d|3[01])\d{3}$/.test(text)

const regionMissing = '请选择上牌地区'

/** What is asked for in other words than of the buyer of a new vehicle, or not at all */
const differences: Partial<Record<keyof Buyer, Partial<FormRow<Buyer>>>> = {
  firmName: { message: undefined, placeholder: '请输入企业名称' },
  firmCode: { message: undefined, placeholder: '请输入企业代码' },
  customerName: { placeholder: '请输入购车人姓名' },
  mobile: { type: 'mobile', message: '请输入正确的手机号', check: undefined, placeholder: '请输入购车人手机号' },
  idType: { message: '请选择证件类型', placeholder: '请选择证件类型', title: '请选择证件类型', options: constant.certificate },
  idNo: { message: '请输入证件号码', check: undefined, placeholder: '请输入购车人证件号码' },
  province: { placeholder: regionMissing, check: (_, { city }) => !city && regionMissing },
  dealerCode: { placeholder: '请选择销售门店' },
  warehouseCode: { message: undefined, placeholder: '请选择交付中心' },
  soldBy: { placeholder: '请选择产品专家' },
}

export function specialRows(buyer: SpecialBuyer, more: Parameters<typeof buyerRows>[2]): FormRow<SpecialBuyer>[] {
  return [
    ...buyerRows(buyer, true, more).map(row => ({ ...row, ...differences[row.key] })),
    { key: 'isLoan', label: '是否需要贷款', note: buyer.isLoan === loan ? '超值车贷款方案请线下联系经销商' : '' },
    // Told last: what is missing comes before what is wrong.
    { key: 'idNo', label: '', hidden: true, check: text => same(buyer.idType, ID_CARD) && !isIdNumber(text) && '身份证格式不正确' },
  ]
}

/** A user whose name has been proved need not write it down again. */
export function provedFields(buyer: SpecialBuyer, { idNumber, userName, mobile }: UserRecord): Partial<Buyer> {
  return idNumber ? leftOpen(buyer, { customerName: userName as string, mobile, idNo: idNumber as string, idType: String(ID_CARD) }) : {}
}

/** The store that looks after the buyer, if there is one */
export function ownStore(known: CustomerRecord | null): Store | undefined {
  const { dealerCode, dealerShortName: dealerName, dealerCityId: dealerCity = '', directStore = '' } = known ?? {}
  return dealerCode && dealerName ? { dealerCode, dealerName, dealerCity, directStore } : undefined
}

/** The store where the vehicle stands, if it does in one */
export function stockStore({ isWhetherStoreStock, dealerCode = '', dealerShortName: dealerName = '', cityId: dealerCity = '', directStore = '' }: Partial<SpecialOrderInfo>): Store | undefined {
  return isWhetherStoreStock === 1 ? { dealerCode, dealerName, dealerCity, directStore } : undefined
}

const sent = ['purchaseType', 'firmName', 'firmCode', 'customerName', 'mobile', 'idType', 'idNo', 'isLoan', 'province', 'city', 'cityName', 'region', 'dealerCode', 'soldBy', 'warehouseCode'] as const

/** The order: the vehicle as it was offered, and over it what its buyer has chosen */
export const orderOf = (vehicle: Partial<SpecialOrderInfo>, buyer: SpecialBuyer) => ({ ...vehicle, ...pick(buyer, [...sent]), provinceId: buyer.province })
