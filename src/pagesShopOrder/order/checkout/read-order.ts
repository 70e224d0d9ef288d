/** What a checkout begins with, as the shop knows it now. */
import type { ShopAddressRecord } from '@/services/api/addresses'
import type { CartLineRecord } from '@/services/api/shop'
import type { Code } from '@/services/records'
import { getAddressList } from '@/services/api/addresses'
import { getInvoice, getUserPointApi } from '@/services/api/orders'
import { needed, orElse, quietly, single } from '@/services/clients/failure'
import { useCartStore } from '@/services/shop/cart'
import { isInvalid, payWayOf } from '@/services/shop/cart-lines'
import { currentShopUser } from '@/services/shop/user'
import { same } from '@/services/words/constant'

/** What a checkout is about as long as it is open: one thing, or what was ticked in the cart when it opened. */
export interface Wanted {
  item?: CartLineRecord
  lines?: unknown[]
  /** The chosen address */
  address?: Code
}

async function linesOf(wanted: Wanted): Promise<CartLineRecord[]> {
  const cart = useCartStore()
  if (!wanted.item)
    await cart.getCarApi()
  const lines = wanted.item ? [wanted.item] : cart.lines.filter(line => !isInvalid(line) && (wanted.lines?.includes(line.id) ?? line.checked))
  wanted.lines ??= lines.map(({ id }) => id)
  return lines.map(line => ({ ...line, checked: true, useBuyType: payWayOf(line) }))
}

/** The one that was chosen, as it is now: a parcel must not go to what it was before. */
function addressOf(list: ShopAddressRecord[], chosen?: Code) {
  return list.find(({ id }) => same(id, chosen)) ?? list.find(({ defaultAddress }) => same(defaultAddress, 1)) ?? list[0]
}

/** Points that the user has */
export const readBalance = (userId: string | number) => needed(single(getUserPointApi({ userId })).then(({ integralNum }) => integralNum))

export async function readOrder(wanted: Wanted) {
  const user = await currentShopUser()
  if (!user)
    return
  const mine = { userId: user.id }
  const [lines, places, owned, titles] = await Promise.all([linesOf(wanted), quietly(getAddressList(mine), undefined), orElse(readBalance(user.id), undefined), quietly(getInvoice(mine), undefined)])
  const address = places && addressOf(places.queryResult.list, wanted.address)
  return { order: { user, lines, address }, owned, titles: titles?.queryResult.list, lacksAddress: !places }
}
