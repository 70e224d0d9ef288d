/** How a page of the page tree comes to its session, and then to itself. */
import type { UserRecord } from '@/services/session'
import { EVENT_KEY } from '@/platform/bridge'
import { askApp, meetApp } from '@/platform/host'
import { decode } from '@/services/clients/address'
import { inBackground } from '@/services/clients/failure'
import * as session from '@/services/session'

interface Handed {
  user: UserRecord
  token: string
  expireTime: number | string
  pushClientId: string
}

const PAUSE = 300
const PATIENCE = 20

/** Asks until the app answers: it may hear the first questions too early, or never. */
function ask(): Promise<Handed | undefined> {
  return new Promise((done) => {
    let asked = 0
    const end = (answer?: string) => {
      clearInterval(timer)
      done(answer && JSON.parse(answer))
    }
    const question = () => asked++ < PATIENCE ? void askApp(EVENT_KEY.WEBVIEW_H5_LOGIN).then(end, () => end()) : end()
    const timer = setInterval(question, PAUSE)
    question()
  })
}

/** Nothing stays of whoever used the page tree before, unless it is the same user. */
export async function fetchSession() {
  const handed = await ask()
  inBackground(meetApp)
  if (String(handed?.user.id ?? '') !== String(session.user.value.id ?? '')) {
    session.forgetUser()
    sessionStorage.removeItem('address')
  }
  session.removeShopSession()
  session.user.value = {}
  if (!handed)
    return
  session.setUserInfoSync(handed.user)
  session.setUserToken(handed.token)
  session.setTokenExpireTime(handed.expireTime)
  uni.setStorageSync('pushClientId', handed.pushClientId)
}

/** The page that the address names, as a path of the page tree. */
export function wantedPath(search: string): string {
  const url = decode(/[?&]url=([^&]*)/.exec(search)?.[1] ?? '')
  const path = url.includes('quro_new_h5') ? url.split('quro_new_h5')[1] : url
  return path && !path.startsWith('/') ? `/${path}` : path
}
