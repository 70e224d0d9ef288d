/** Where the shop delivers to. */
import type { ShopAddressRecord } from '@/services/api/addresses'
import { shop } from '../server'

/**
 * The address with id 1 is the default, marked '1', and others get '2'. Ids must stay unique, or
 * there would be two defaults.
 */
function address(id: number, who: [name: string, phone: string], place: [province: string, city: string, region: string, detail: string]): ShopAddressRecord {
  return {
    id,
    userRealName: who[0],
    userPhone: who[1],
    userAddressProvince: place[0],
    userAddressCity: place[1],
    userAddressRegion: place[2],
    userAddressDetail: place[3],
    defaultAddress: id === 1 ? '1' : '2',
  }
}

const addresses = [
  address(1, ['林深', '13800138000'], ['四川省', '成都市', '武侯区', '人民南路四段27号']),
  address(2, ['周野', '13800138004'], ['上海市', '上海市', '徐汇区', '漕溪北路88号']),
]

// Everybody gets the same list, whole and without paging, so total is simply its length.
shop.post('/revurove/sysUserAddress/findList', () => ({ queryResult: { list: addresses, total: addresses.length } }))
