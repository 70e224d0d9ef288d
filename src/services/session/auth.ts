import { defineStore } from 'pinia'
import { insideHost } from '@/platform'
import { EVENT_KEY } from '@/platform/bridge'
import { tellApp } from '@/platform/host'
import { jump } from '@/platform/jump'
import { loginoutApi } from '../api/login'
import { inBackground } from '../clients/failure'
import { askCar } from '../connected-car'
import * as session from './index'
import { appUserDetailApi } from './user-record'

/** What is done to a session. Who is logged in stands in `services/session`; whoever wants to hear of a login subscribes to `setUserInfo` with `$onAction`. */
export const useAuthStore = defineStore('auth', () => {
  /** Brings the user's record up to date and hands it out; nothing where nobody is logged in. */
  async function refreshUser(): Promise<session.UserRecord | undefined> {
    const id = session.knownUserId()
    if (!id)
      return
    const known = session.user.value.id
    const record = await appUserDetailApi(id)
    // Somebody who has logged out meanwhile would be back.
    if (session.user.value.id !== known)
      return
    setUserInfo(record)
    return record
  }

  const setUserInfo = (record: session.UserRecord) => session.setUserInfo(record)

  function clearLoginInfo() {
    for (const flag of ['firstOrderEntry', 'firstEquEntry', 'isMyCarFlag', 'isMyCarFlagKey'])
      uni.removeStorageSync(flag)
    session.removeAuth()
  }

  function logout() {
    if (insideHost)
      return tellApp(EVENT_KEY.WEBVIEW_LOGOUT)
    askCar('userLogout', { usertoken: session.token.value })
    // It has taken the token when the next line drops it.
    inBackground(loginoutApi())
    clearLoginInfo()
    jump('switchTab', '/pages/mine/index')
  }

  return { setUserInfo, refreshUser, clearLoginInfo, logout }
})
