import type { Code } from '../clients/records'
import { shopReq } from '../clients/shop'

export interface ShopAddressRecord {
  id: number
  userRealName: string
  userPhone: string
  userAddressProvince: string
  userAddressCity: string
  userAddressRegion: string
  userAddressDetail: string
  /** 1 yes, 2 no */
  defaultAddress: string
}

export const getAddressList = shopReq.post<ShopAddressRecord, { userId?: Code }>('/revurove/sysUserAddress/findList')
