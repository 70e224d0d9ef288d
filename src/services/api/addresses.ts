import type { Code } from '../records'
import { shopReq } from '../clients/shop'

export interface ShopAddressRecord {
  id: number
  userRealName: string
  userPhone: string
  userAddressProvince: string
  userAddressCity: string
  userAddressRegion: string
  userAddressDetail: string
  /** 1 yes, 2 no, 0 never said */
  defaultAddress: string
}

export type AddressFields = Omit<ShopAddressRecord, 'id'> & { id?: number, userId?: Code }

export const getAddressList = shopReq.post<ShopAddressRecord, { userId?: Code }>('/revurove/sysUserAddress/findList')
export const createAddressApi = shopReq.post<unknown, AddressFields>('/revurove/sysUserAddress/create')
export const updateAddressApi = shopReq.put<unknown, AddressFields>('/revurove/sysUserAddress/update')
export const deleteAddressApi = shopReq.del<unknown, { id: Code }>('/revurove/sysUserAddress/deleteById/{id}')
