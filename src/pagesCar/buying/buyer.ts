import type { StoreChoice } from './stores'
import type { FormRow } from '@/components/form-rows/use-form'
import type { CustomerRecord } from '@/services/api/configurator'
import type { CityRecord } from '@/services/places/location'
import { NO_1004 } from '@/services/words/constant'
import { isMobile } from '@/services/words/texts'
import { noStore } from './stores'

/** Who buys, where the vehicle will be registered, and which store sells it */
export interface Buyer extends StoreChoice {
  purchaseType: string
  firmName: string
  firmCode: string
  customerName: string
  mobile: string
  idType: string
  idNo: string
  /** The region's codes, and its names in one text */
  province: string
  city: string
  region: string
  areaName: string
  cityName: string
}

export const noLoan = String(NO_1004)
const PERSONAL = '99241001'
const COMPANY = '99241002'

export const nobody: Buyer = {
  purchaseType: PERSONAL,
  firmName: '',
  firmCode: '',
  customerName: '',
  mobile: '',
  idType: '',
  idNo: '',
  province: '',
  city: '',
  region: '',
  areaName: '',
  cityName: '',
  ...noStore,
}

type Row = FormRow<Buyer>

const person: Row[] = [
  { key: 'customerName', label: '购车人姓名', message: '请输入购车人姓名' },
  { key: 'mobile', label: '购车人手机号', keyboard: 'number', maxlength: 11, message: '请输入手机号', check: text => !isMobile(text) && '请输入格式正确的手机号' },
  { key: 'idType', label: '购车人证件类型', message: '请选择购车人证件类型' },
  { key: 'idNo', label: '购车人证件号码', message: '请输入购车人证件号码', check: text => !/^[a-z\d]+$/i.test(text) && '请输入格式正确的证件号码' },
]

function place(label: string): Row[] {
  const message = `请选择${label}`
  return [
    // Some provinces have no cities, and some cities no counties: an order needs both.
    { key: 'province', label, message, check: (_, { city, region }) => !(city && region) && message },
    { key: 'city', label, hidden: true },
    { key: 'region', label, hidden: true },
    { key: 'dealerCode', label: '销售门店', message: '请选择销售门店' },
  ]
}

const shortForm: Row[] = [...person, ...place('所在地区')]

function depositForm({ purchaseType }: Buyer): Row[] {
  const hidden = purchaseType === PERSONAL
  const needed = purchaseType === COMPANY
  return [
    { key: 'purchaseType', label: '购车类型' },
    { key: 'firmName', label: '企业名称', hidden, message: needed ? '请输入企业名称' : undefined },
    { key: 'firmCode', label: '企业代码', hidden, message: needed ? '请输入企业代码' : undefined },
    ...person,
    ...place('上牌地区'),
    { key: 'warehouseCode', label: '交付中心', message: '请选择交付中心' },
    { key: 'soldBy', label: '产品专家' },
  ]
}

/** What is asked of a buyer; `more` tells what the page knows of a row. */
export function buyerRows(buyer: Buyer, deposit: boolean | undefined, more: Partial<Record<keyof Buyer, Partial<Row>>>): Row[] {
  const rows = deposit ? depositForm(buyer) : shortForm
  return rows.map((row, index) => ({ ...row, ...more[row.key], ...(index ? {} : { card: '购买信息' }) }))
}

/** Of what is known, the part that the user has not filled in himself */
export function leftOpen(buyer: Buyer, known: Partial<Buyer>): Partial<Buyer> {
  return Object.fromEntries(Object.entries(known).filter(([key, value]) => value && !buyer[key as keyof Buyer]))
}

/** What the customer's record adds to a form; what its user has filled in stays. */
export function prefilled(buyer: Buyer, known: CustomerRecord): Partial<Buyer> {
  const fields: Partial<Buyer> = {
    customerName: known.customerName,
    mobile: known.phone,
    idType: String(known.certificatesType ?? ''),
    idNo: known.certificatesCode,
    ...(known.dealerCode && known.dealerShortName && !buyer.dealerCode ? { dealerCode: known.dealerCode, dealerName: known.dealerShortName, dealerCity: known.dealerCityId } : {}),
    ...(known.soldBy && !buyer.soldBy ? { soldBy: known.soldBy, soldByName: known.soldByName || known.soldBy } : {}),
  }
  return leftOpen(buyer, fields)
}

export function regionFields({ province, provinceCode, cityName, cityCode, countyName, countyCode }: CityRecord): Partial<Buyer> {
  return {
    province: provinceCode ?? '',
    city: cityCode ?? '',
    region: countyCode ?? '',
    areaName: [province, cityName, countyName].filter(Boolean).join(' '),
    cityName: cityName ?? '',
  }
}
