/** Where the shop delivers to. */
import type { ShopAddressRecord } from '@/services/api/addresses'
import { Refusal, shop } from '../../server'
import { keep, world } from '../../world'
import { list, mine, same } from './shop'

/**
 * Adds whose address it is; `of` and `find` match on it.
 */
type Address = ShopAddressRecord & { userId: string }

/**
 * '1' marks the default address and '2' any other, which is what a row gets when it says nothing.
 */
function address(id: number, owner: number, who: [name: string, phone: string], place: [province: string, city: string, region: string, detail: string], defaultAddress = '2'): Address {
  return {
    id,
    userId: world.users[owner].id,
    userRealName: who[0],
    userPhone: who[1],
    userAddressProvince: place[0],
    userAddressCity: place[1],
    userAddressRegion: place[2],
    userAddressDetail: place[3],
    defaultAddress,
  }
}

/**
 * Each of the two users has one default, listed second.
 */
const addresses = keep(() => [
  address(2, 0, ['周野', '13800138004'], ['上海市', '上海市', '徐汇区', '漕溪北路88号']),
  address(1, 0, ['林深', '13800138000'], ['四川省', '成都市', '武侯区', '人民南路四段27号'], '1'),
  address(12, 1, ['陈一舟', '13800138002'], ['上海市', '上海市', '青浦区', '淀山湖大道851号']),
  address(11, 1, ['林鹿', '13800138001'], ['浙江省', '杭州市', '西湖区', '灵隐支路5号'], '1'),
])

/**
 * The array is new but its entries are the stored ones, so `save` can change them through it.
 */
const of = (userId: string) => addresses.now.filter(address => address.userId === userId)

/** There is one default address. */
function save(userId: string, fields: Address) {
  // Comes before any change, so a refused form doesn't cost the user the present default.
  if (!fields.userRealName || !fields.userAddressProvince || !/^1\d{10}$/.test(fields.userPhone))
    throw new Refusal(20080, '地址信息不完整')
  // The others lose the mark before the caller stores the new entry, which carries '1' itself.
  if (same(fields.defaultAddress, 1))
    of(userId).forEach(other => other.defaultAddress = '2')
  // `userId` comes last, so the address belongs to the caller whatever the fields say.
  return { ...fields, userId }
}

/**
 * Gives the place and not the entry, since the callers replace or remove it there.
 */
function find(id: unknown, userId: string): number {
  const at = addresses.now.findIndex(address => same(address.id, id) && address.userId === userId)
  if (at < 0)
    throw new Refusal(20081, '地址不存在')
  return at
}

shop.post('/revurove/sysUserAddress/findList', call => list(of(mine(call).id)))
shop.post('/revurove/sysUserAddress/create', (call) => {
  const { id } = mine(call)
  addresses.now.push(save(id, { ...call.body, id: 100 + addresses.now.length }))
})
shop.put('/revurove/sysUserAddress/update', (call) => {
  const { id } = mine(call)
  // Must run before `save`: an unknown id then refuses while the other addresses still have their
  // marks.
  const at = find(call.body.id, id)
  // The whole entry is replaced, so a field left out of the form is gone afterwards.
  addresses.now[at] = save(id, call.body)
})
shop.delete('/revurove/sysUserAddress/deleteById/{id}', (call) => {
  addresses.now.splice(find(call.params.id, mine(call).id), 1)
})
