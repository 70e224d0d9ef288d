/** The session as the app hands it to the pages of the page tree. */
import type { UserRecord } from '../session/index'
import { remember } from '@/platform/stored'
import { getPushClientId } from '../clients/main'
import * as session from '../session/index'

interface Handed {
  user: UserRecord
  token: string
  expireTime: number
  pushClientId: string
}

export function handedSession(): string {
  const { user, token, expireTime } = session
  return JSON.stringify({ user: user.value, token: token.value, expireTime: Number(expireTime.value), pushClientId: getPushClientId() } satisfies Handed)
}

/** Nothing stays of whoever used the page tree before, unless it is the same user. Where the app has not answered, pages act for nobody. */
export function takeSession(text?: string) {
  const handed: Handed | undefined = text ? JSON.parse(text) : undefined
  if (String(handed?.user.id ?? '') !== String(session.user.value.id ?? '')) {
    session.forgetUser()
    sessionStorage.removeItem('address')
  }
  session.removeShopSession()
  if (!handed)
    return
  session.setUserToken(handed.token)
  session.setTokenExpireTime(handed.expireTime)
  session.user.value = {}
  session.setUserInfo(handed.user, { known: true })
  remember('pushClientId', handed.pushClientId)
}
