/** The shop keeps users of its own; one belongs to each user of the app. */
import type { ShopUserRecord } from '../api/shop'
import { recall } from '@/platform/stored'
import { getUserByTokenApi } from '../api/shop'
import { Failure, SessionEnded } from '../clients/failure'
import { giveUpSession, holdSession, isGivenUp } from '../clients/shop'
import { currentAddress } from '../navigation'
import { dispatcher } from '../navigation/dispatcher'
import { getUserToken, isLogged } from '../session'

/** Whoever is logged into the shop. */
export function shopUser(): ShopUserRecord | undefined {
  const user = recall('shop_user_info') as ShopUserRecord | undefined
  return user && user.id && recall('shop_token') ? user : undefined
}

export async function openShopSession() {
  const { data: token } = getUserToken()
  const { queryResult: { list: [user] } } = await getUserByTokenApi({ token }).catch((reason) => {
    if (reason instanceof SessionEnded)
      giveUpSession()
    throw reason
  })
  // Whoever has asked for it may have logged out since.
  if (!user?.token || !user.userId || getUserToken().data !== token)
    throw new Failure('')
  holdSession(user.token, { ...user, id: user.userId })
}

/** The shop user, with a new session where the last one has ended; a guest has none, nor has whom the shop has refused, until his next login. */
export async function currentShopUser(): Promise<ShopUserRecord | undefined> {
  if (!shopUser() && isLogged() && !isGivenUp())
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
