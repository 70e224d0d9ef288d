import { defineStore } from 'pinia'
import { insideHost } from '@/platform'
import { EVENT_KEY, TREE_KEY } from '@/platform/bridge'
import { tellApp } from '@/platform/hosted'
import { jump } from '@/platform/jump'
import { always } from '@/platform/presence'
import { remember } from '@/platform/stored'
import { loginoutApi } from '../api/login'
import { quietly } from '../clients/failure'
import { tellAnywhere } from '../notices/messages'
import * as session from '../session/index'
import { appUserDetailApi } from './user-record'

/** What is done to a session. Who is logged in stands in `services/session`; whoever wants to hear of a login subscribes to `setUserInfo` with `$onAction`. */
export const useAuthStore = defineStore('auth', () => {
  // How often the record has been asked for, and which of these answers is held. One asked for before the last change knows nothing of it.
  let asked = 0
  let held = 0

  function hold(record: session.UserRecord) {
    session.setUserInfo(record)
    // Its pages and those that it shows next read the app's own record.
    if (insideHost)
      tellApp(TREE_KEY.USER, { id: session.user.value.id, record })
  }

  /** Brings the user's record up to date and hands it out; nothing where nobody is logged in. */
  async function refreshUser(): Promise<session.UserRecord | undefined> {
    const id = session.knownUserId()
    if (!id)
      return
    const known = session.user.value.id
    const mine = ++asked
    const record = await appUserDetailApi(id)
    // Somebody who has logged out meanwhile would be back.
    if (session.user.value.id !== known)
      return
    if (mine > held) {
      held = mine
      hold(record)
    }
    return record
  }

  /** With his real name and number, which the phone does not keep: after a start only the server knows them. */
  const wholeUser = async () => 'userName' in session.user.value ? session.user.value : await refreshUser() ?? {}

  function setUserInfo(record: session.UserRecord) {
    held = asked
    hold(record)
  }

  /** `said` is read on the tab where it ends. */
  function logout(said = '') {
    if (insideHost) {
      tellApp(EVENT_KEY.WEBVIEW_LOGOUT, { said })
      return session.removeAuth()
    }
    // It has taken the token when the next line drops it.
    quietly(loginoutApi())
    remember('isMyCarFlag')
    session.removeAuth()
    always(() => jump('switchTab', '/pages/mine/index', { success: () => said && tellAnywhere(said) }))
  }

  return { setUserInfo, refreshUser, wholeUser, logout }
})
