/** Whether the app or its privacy policy has a newer version, and the offer of the first. */
import type { AppVersion } from '../api/common'
import { insideHost, phone } from '@/platform'
import { EVENT_KEY } from '@/platform/bridge'
import { tellApp } from '@/platform/hosted'
import { checkVersionApi } from '../api/common'
import { systemParam } from '../dictionary'
import { user } from '../session'
import { isYes } from '../words/constant'
import { $popup } from './popup'

/** A newer version, or false. With a popup it is offered at once, and nothing is handed back. */
export async function getAppVersion(showPopup = true): Promise<AppVersion | false | undefined> {
  if (insideHost) {
    tellApp(EVENT_KEY.WEBVIEW_APP_UPDATE)
    return
  }
  const { versionCode, versionName } = phone.installed()
  const { id = '', province = '', city = '' } = user.value
  const newest = await checkVersionApi({
    userId: id,
    province,
    cityId: city,
    versionType: phone.os() === 'android' ? 17021001 : 17021002,
    versionCode,
    versionName,
  })
  if (!newest || !(Number.parseInt(String(newest.VERSION_CODE)) > Number.parseInt(versionCode)))
    return false
  if (!showPopup)
    return newest
  handleUpdate(newest)
}

export function handleUpdate({ VERSION_NAME, VERSION_DESC, IS_FORCE, url }: AppVersion, onConfirm = () => {}, onCancel = () => {}) {
  $popup.updateApp({
    title: `发现新版本 V${VERSION_NAME}`,
    content: VERSION_DESC || '请更新到最新版本',
    forceUpdate: isYes(IS_FORCE),
    downloadUrl: url || '',
    priority: 10,
    confirm: onConfirm,
    cancel: onCancel,
    gone: onCancel,
  })
}

/** A policy's version, and what has changed in it */
interface PrivacyRecord {
  pav: number | string
  body: string
}

const ACCEPTED = 'pav'

export interface PrivacyCheck {
  isUpdatePrivacy: boolean
  body: string
  newPav: number | string
}

/** On a new phone the policy of the day counts as accepted. */
export async function getPrivacyProtocol(): Promise<PrivacyCheck> {
  const { pav, body }: PrivacyRecord = JSON.parse(await systemParam(10000062))
  const accepted: PrivacyRecord | '' = uni.getStorageSync(ACCEPTED)
  if (accepted && accepted.pav)
    return { isUpdatePrivacy: pav > accepted.pav, body, newPav: pav }
  acceptPrivacy({ pav, body })
  return { isUpdatePrivacy: false, body: '', newPav: '' }
}

export const acceptPrivacy = (record: PrivacyRecord) => uni.setStorageSync(ACCEPTED, record)
