/** Several back ends keep delivery addresses. They differ in names, codes and texts: each of them is a table like the one here. */
import type { FormRow } from '@/components/form-rows/use-form'
import type { AddressFields } from '@/services/api/addresses'
import type { CarStoreAddressRecord } from '@/services/api/car-store-checkout'
import type { PrizeAddressRecord } from '@/services/api/lotteries'
import { constant, NO_1004, YES_1004 } from '@/services/words/constant'
import { isMobile } from '@/services/words/texts'

type Part = 'person' | 'phone' | 'province' | 'city' | 'county' | 'detail' | 'isDefault'
type Field = 'person' | 'phone' | 'province' | 'detail' | 'isDefault'

export interface AddressKind<A extends object> {
  /** Where a record keeps its parts */
  keys: Record<Part, keyof A & string>
  /** What it says for the default address, and for any other */
  marks: [yes: string | number, no: string | number]
  /** What the form asks for, and what it says of an empty field. The province stands for the whole region. */
  rows: Record<Field, Pick<FormRow<A>, 'label' | 'placeholder' | 'message' | 'check'>>
  /** What the sheet for the region is called, where it has a name of its own */
  picker?: string
  /** A new address */
  empty: A
  /** Says below the fields what is wrong, beginning with these, and of the phone number in any case */
  below?: Field[]
  /** What stands beside the box that makes an address the default one */
  mark?: string
  /** And beside the name in the one that is it */
  badge?: string
}

export const textOf = <A extends object>(address: A, keys: (keyof A)[], between = '') => keys.map(key => address[key] ?? '').join(between).trim()

const phone = '请正确填写收货人手机号'

export const shopAddress: AddressKind<AddressFields> = {
  keys: { person: 'userRealName', phone: 'userPhone', province: 'userAddressProvince', city: 'userAddressCity', county: 'userAddressRegion', detail: 'userAddressDetail', isDefault: 'defaultAddress' },
  marks: ['1', '2'],
  rows: {
    person: { label: '收货人姓名', message: '请填写收货人姓名' },
    phone: { label: '手机号', message: phone, check: text => !/^1\d{10}$/.test(text) && phone },
    province: { label: '省市区', placeholder: '请选择地址', message: '请填写收货人省市区' },
    detail: { label: '详细地址' },
    isDefault: { label: '设为默认地址' },
  },
  picker: '请选择地址',
  empty: { userRealName: '', userPhone: '', userAddressProvince: '', userAddressCity: '', userAddressRegion: '', userAddressDetail: '', defaultAddress: '0' },
  below: ['province', 'phone', 'person'],
}

/** Where the prizes of lotteries go */
export const prizeAddress: AddressKind<PrizeAddressRecord> = {
  keys: { person: 'receiverName', phone: 'receiverMobile', province: 'province', city: 'city', county: 'region', detail: 'address', isDefault: 'isDefault' },
  marks: [constant.isTrue, constant.isFalse],
  rows: {
    person: { label: '收货人', placeholder: '请输入姓名', message: '收货人不能为空' },
    phone: { label: '手机号码', placeholder: '请输入手机号码', message: '手机号码不能为空' },
    province: { label: '所在区域', placeholder: '请选择所在区域', message: '所在区域不能为空' },
    detail: { label: '详细地址', placeholder: '街道/楼牌号', message: '详细地址不能为空' },
    isDefault: { label: '设置默认收货地址' },
  },
  empty: { receiverName: '', receiverMobile: '', province: '', city: '', region: '', address: '', isDefault: constant.isFalse, userId: 0 },
}

/** Where the accessory store sends its goods */
export const storeAddress: AddressKind<CarStoreAddressRecord> = {
  keys: { person: 'person', phone: 'phone', province: 'province', city: 'city', county: 'area', detail: 'addrDetail', isDefault: 'isDefault' },
  marks: [String(YES_1004), String(NO_1004)],
  rows: {
    person: { label: '收货人', placeholder: '请输入姓名', message: '请输入收货人姓名' },
    phone: { label: '手机号码', placeholder: '请输入手机号码', message: '请输入收货人手机号', check: text => !isMobile(text) && '请输入正确的手机号' },
    province: { label: '所在区域', placeholder: '省市区县、乡镇等', message: '请选择所在区域' },
    detail: { label: '详细地址', placeholder: '街道、楼牌号等', message: '请输入详细地址' },
    isDefault: { label: '设置默认地址' },
  },
  empty: { person: '', phone: '', province: '', city: '', area: '', addrDetail: '', isDefault: '' },
  mark: '默认地址',
  badge: '默认地址',
}
