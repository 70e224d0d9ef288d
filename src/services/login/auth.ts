import { defineStore } from 'pinia'
import { insideHost } from '@/platform'
import { EVENT_KEY } from '@/platform/bridge'
import { tellApp } from '@/platform/hosted'
import { jump } from '@/platform/jump'
import { always } from '@/platform/presence'
import { remember } from '@/platform/stored'
import { loginoutApi } from '../api/login'
import { quietly } from '../clients/failure'
import { tellAnywhere } from '../notices/messages'
import * as session from '../session/index'
import { appUserDetailApi } from './user-record'

/** What is done to a session. Who is logged in stands in `services/session`. */
export const useAuthStore = defineStore('auth', () => {
  /** Brings the user's record up to date and hands it out; nothing where nobody is logged in. */
  async function refreshUser(): Promise<session.UserRecord | undefined> {
    const id = session.knownUserId()
    if (!id)
      return
    const known = session.user.value.id
    const asked = session.askedNow()
    const record = await appUserDetailApi(id)
    // Somebody who has logged out meanwhile would be back.
    if (session.user.value.id !== known)
      return
    session.setUserInfo(record, { asked })
    return record
  }

  /** With his real name and number, which the phone does not keep: after a start only the server knows them. */
  const wholeUser = async () => 'userName' in session.user.value ? session.user.value : await refreshUser() ?? {}

  /** `said` is read on the tab where it ends. */
  function logout(said = '') {
    if (insideHost) {
      tellApp(EVENT_KEY.WEBVIEW_LOGOUT, { said })
      return session.forgetUser()
    }
    // It has taken the token when the next line drops it.
    quietly(loginoutApi())
    remember('isMyCarFlag')
    session.forgetUser()
    always(() => jump('switchTab', '/pages/mine/index', { success: () => said && tellAnywhere(said) }))
  }

  return { setUserInfo: session.setUserInfo, refreshUser, wholeUser, logout }
})
