/** The session as it is held and stored. The auth store offers it to pages; the clients read it here. */
import { ref, shallowRef } from 'vue'
import { insideHost } from '@/platform'
import { TREE_KEY } from '@/platform/bridge'
import { tellApp } from '@/platform/hosted'
import { remember, staysOnPhone } from '@/platform/stored'

export interface UserRecord {
  /** Greater than 0 for a user who is logged in. Long ids travel as texts. */
  id?: number | string
  oneId?: string
  nickName?: string
  icon?: string
  avatar?: string
  mobile?: string
  inviteCode?: string
  /** Chosen by the user, once */
  customizeInviteCode?: string
  userType?: number | string
  certifyType?: number | string
  dealerName?: string
  dealerCode?: string
  loginCity?: string
  loginProvince?: string
  province?: string
  city?: string
  birthday?: string
  isFirstTime?: number | string
  expireTime?: number
  [field: string]: unknown
}

/** A changed face stands under `icon` alone. */
export const faceOf = ({ icon, avatar }: UserRecord) => icon || avatar

export const userKey = 'USER_KEY'
export const tokenKey = 'TOKEN_KEY'
export const tokenExpireTimeKey = 'TOKEN_EXPRIRE_TIME'

const HOUR = 3600_000
const WEEK = 7 * 24 * HOUR

export const user = shallowRef<UserRecord>(uni.getStorageSync(userKey) || {})
export const token = ref<string>(uni.getStorageSync(tokenKey) || '')
export const expireTime = ref<number | string>(uni.getStorageSync(tokenExpireTimeKey) || 0)

/** Code 1: valid, with the token as data. -1: ends within the hour. 0: none. */
export function getUserToken(): { code: 0 | 1 | -1, data: string } {
  if (!token.value || !expireTime.value)
    return { code: 0, data: '' }
  return Date.now() + HOUR >= Number(expireTime.value) ? { code: -1, data: '' } : { code: 1, data: token.value }
}

export function setUserToken(value: string) {
  token.value = value
  uni.setStorageSync(tokenKey, value)
}

export function setTokenExpireTime(value: number | string) {
  expireTime.value = value
  uni.setStorageSync(tokenExpireTimeKey, Math.trunc(Number(value)))
}

/** Every call that carries the token keeps the session for another week. */
export const refreshToken = () => setTokenExpireTime(String(Date.now() + WEEK))

/** Real name and identity number stay in memory: the phone's storage can be read by others, and the server tells them anew. */
const stored = () => ({ ...user.value, userName: undefined, idNumber: undefined })

// Changes of the user and questions for his record, in their order: an answer asked for before a change knows nothing of it.
let last = 0
let held = 0
export const askedNow = () => ++last

/** Fields that the new record lacks keep their values. `asked` tells since when an answer has been on its way, `known` that the app knows it already. */
export function setUserInfo(record: UserRecord, { asked = askedNow(), known = false } = {}) {
  if (asked < held)
    return
  held = asked
  user.value = { ...user.value, ...record }
  uni.setStorageSync(userKey, stored())
  // Its pages and those that it shows next read the app's own record.
  if (insideHost && !known)
    tellApp(TREE_KEY.USER, { id: user.value.id, record })
}

/** The id of whoever was last known, which outlives a page's own context. */
export function knownUserId(): string | number | undefined {
  const stored = uni.getStorageSync('app_user_id')
  return user.value.id || (stored === 'undefined' ? undefined : stored) || undefined
}

export function isLogged(): boolean {
  const stored = uni.getStorageSync('app_user_id')
  return Boolean(getUserToken().data && (Number(user.value.id) || (stored && stored !== 'undefined' && stored !== '0')))
}

export function removeShopSession() {
  remember('shop_user_info')
  remember('shop_token')
}

const followers: ((token: string) => void)[] = []

/** For whoever keeps something of the user: `forget` runs when he has gone, whatever the reason, with the token that he gives up. What is stored is forgotten by itself. */
export const onSessionEnd = (forget: (token: string) => void) => void followers.push(forget)

/** Removes what is stored under all keys of which this is true. */
export const forgetStored = (about: (key: string) => boolean) => uni.getStorageInfoSync().keys.filter(about).forEach(key => uni.removeStorageSync(key))

/** Nothing is left by which the next user could order or read as this one. A guest has not gone when he logs in: what he has chosen stays his. */
export function forgetUser() {
  const { value: given } = token
  const goes = Number(knownUserId()) > 0
  forgetStored(key => goes ? !staysOnPhone.test(key) : [tokenKey, tokenExpireTimeKey].includes(key))
  token.value = ''
  expireTime.value = 0
  user.value = {}
  if (goes)
    followers.forEach(forget => forget(given))
}
