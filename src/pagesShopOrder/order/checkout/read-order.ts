/** What a checkout begins with, as the shop knows it now. */
import type { ShopAddressRecord } from '@/services/api/addresses'
import type { CartLineRecord } from '@/services/api/shop'
import { recall } from '@/platform/stored'
import { getAddressList } from '@/services/api/addresses'
import { getInvoice, getUserPointApi } from '@/services/api/orders'
import { needed, orElse, quietly, single } from '@/services/clients/failure'
import { useCartStore } from '@/services/shop/cart'
import { isInvalid, payWayOf } from '@/services/shop/cart-lines'
import { currentShopUser } from '@/services/shop/user'
import { same } from '@/services/words/constant'

/** What is bought at once, or what is ticked in the cart. */
async function linesOf(): Promise<CartLineRecord[]> {
  const cart = useCartStore()
  if (!cart.buyNow)
    await cart.getCarApi()
  const lines = cart.buyNow ? [cart.buyNow] : cart.lines.filter(line => line.checked && !isInvalid(line))
  return lines.map(line => ({ ...line, checked: true, useBuyType: payWayOf(line) }))
}

/** The one that was chosen, as it is now: a parcel must not go to what it was before. */
function addressOf(known?: ShopAddressRecord[]): ShopAddressRecord | undefined {
  const chosen = recall('address') as ShopAddressRecord | undefined
  const list = known ?? [chosen]
  return list.find(address => same(address?.id, chosen?.id)) ?? list.find(address => same(address?.defaultAddress, 1)) ?? list[0]
}

/** Points that the user has */
export const readBalance = (userId: string | number) => needed(single(getUserPointApi({ userId })).then(({ integralNum }) => integralNum))

export async function readOrder() {
  const user = await currentShopUser()
  if (!user)
    return
  const mine = { userId: user.id }
  const [lines, places, owned, titles] = await Promise.all([linesOf(), quietly(getAddressList(mine), undefined), orElse(readBalance(user.id), undefined), quietly(getInvoice(mine), undefined)])
  const address = addressOf(places?.queryResult.list)
  return { order: { user, lines, address }, owned, titles: titles?.queryResult.list, lacksAddress: !places && !address }
}
