/** The shop keeps users of its own; one belongs to each user of the app. */
import type { ShopUserRecord } from '../api/shop'
import { getUserByTokenApi } from '../api/shop'
import { Failure } from '../clients/failure'
import { getCurrentPathUrl } from '../navigation'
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

/** The shop user, for what only one can do. A guest is taken to the login and comes back to his page; a user without a shop session gets one. */
export async function needShopUser(): Promise<ShopUserRecord | undefined> {
  if (!shopUser()) {
    if (!isLogged())
      return void dispatcher('', getCurrentPathUrl())
    await openShopSession()
  }
  return shopUser()
}
