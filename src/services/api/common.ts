import type { Code } from '../records'
import { main } from '../clients/main'
import { user } from '../session'

/** The start page's picture or film, and the tab that follows it. */
export interface LaunchMedia {
  fileName: string
  contentType: Code
  url: string
  versionCode: Code
  defaultPage: Code
}

export interface AppVersion {
  VERSION_CODE: Code
  VERSION_NAME: string
  VERSION_DESC: string
  IS_FORCE: Code
  url: string
}

// Endpoints whose addresses are settled here alone.
export const getAppConfigApi = main.get<LaunchMedia, void>('/app/common/getAppConfig', { url: '', fileName: '' })
export const checkVersionApi = main.post<AppVersion>('/app/common/checkVersion')
/** Tells that the user agrees to a version of the privacy policy. */
export const saveAcceptRecord = main.post<unknown, { pav: Code }>('/common/v1/saveAcceptRecord')

/** Tells that a tracked link has been followed. */
export const getLinkInfoApi = main.post<unknown, { linkId: string }>('/VQKLink/{apiVersion}/getLinkInfo')

const saveFlow = main.post('/app/common/saveUserActiveFlow')

/** Reports something that the growth scheme counts, by its rule number. */
export const saveUserActiveFlow = (ruleNo: string) => saveFlow({ oneId: user.value.oneId, ruleNo })

const processDailyMission = main.post<unknown, { userId: unknown, dailyType: number, objectId?: string, objectType: number }>('/userMission2C/{apiVersion}/processDailyMission')

/** Reports a step of a daily task. */
export const updateTask = (step: { dailyType: number, objectId?: string, objectType: number }) => processDailyMission({ ...step, userId: user.value.id })
