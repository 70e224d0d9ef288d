/** The shop keeps users of its own; one belongs to each user of the app. */
import type { ShopUserRecord } from '../api/shop'
import { getUserByTokenApi } from '../api/shop'
import { Failure } from '../clients/failure'
import { currentAddress } from '../navigation'
import { getUserToken, isLogged } from '../session'
import { dispatcher } from '../session/dispatcher'

/** Whoever is logged into the shop. */
export function shopUser(): ShopUserRecord | undefined {
  const user: ShopUserRecord | '' = uni.getStorageSync('shop_user_info')
  return user && user.id && uni.getStorageSync('shop_token') ? user : undefined
}

export async function openShopSession() {
  const { queryResult: { list: [user] } } = await getUserByTokenApi({ token: getUserToken().data })
  if (!user)
    throw new Failure('')
  uni.setStorageSync('shop_token', user.token)
  uni.setStorageSync('shop_user_info', { ...user, id: user.userId })
}

/** The shop user, with a new session where the last one has ended; a guest has none. */
export async function currentShopUser(): Promise<ShopUserRecord | undefined> {
  if (!shopUser() && isLogged())
    await openShopSession()
  return shopUser()
}

/** The shop user, for what only one can do. A guest is taken to the login and comes back to his page, or to the one named. */
export async function needShopUser(back = currentAddress()): Promise<ShopUserRecord | undefined> {
  const user = await currentShopUser()
  if (!user)
    dispatcher('', back)
  return user
}
