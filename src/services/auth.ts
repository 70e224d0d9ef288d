import { defineStore } from 'pinia'
import { insideHost } from '@/platform'
import { EVENT_KEY } from '@/platform/bridge'
import { tellApp } from '@/platform/host'
import { jump } from '@/platform/jump'
import { detailEncrypt, loginoutApi } from './api/login'
import { inBackground } from './clients/failure'
import { visitorLogin } from './clients/main'
import { askCar } from './connected-car'
import * as session from './session'
import { decryptByAES } from './user-record'

/** The session for pages. Whoever wants to hear of a login subscribes to `setUserInfo` with `$onAction`. */
export const useAuthStore = defineStore('auth', () => {
  async function refreshUser() {
    const id = session.knownUserId()
    if (!id)
      return
    const known = session.user.value.id
    const record = await decryptByAES(detailEncrypt({ id }))
    // Somebody who has logged out meanwhile would be back.
    if (session.user.value.id === known)
      setUserHandler(record)
  }

  /** The stored record, or the server's when there is none or a fresh one is wanted. */
  async function getUserInfoAsync(useStored = true): Promise<session.UserRecord> {
    const stored = useStored && uni.getStorageSync(session.userKey)
    if (stored)
      return stored
    await refreshUser()
    return session.user.value
  }

  const setUserInfo = (record: session.UserRecord) => session.setUserInfo(record)
  const setUserHandler = setUserInfo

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

  return {
    user: session.user,
    token: session.token,
    expireTime: session.expireTime,
    getUserToken: session.getUserToken,
    visitorLogin,
    relogin: visitorLogin,
    setUserInfo,
    setUserHandler,
    setUserInfoSync: session.setUserInfoSync,
    refreshUser,
    getUserInfoAsync,
    isLogged: session.isLogged,
    isVisitor: session.isVisitor,
    removeAuth: session.removeAuth,
    clearLoginInfo,
    logout,
  }
})
