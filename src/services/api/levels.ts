/** The levels that a user climbs with his explore value. */
import type { Code } from '../records'
import type { JumpLinkItem } from './missions'
import { Failure, noAnswer } from '../clients/failure'
import { main } from '../clients/main'
import { config } from '../config'
import { isYes } from '../words/constant'

export interface LevelRight {
  id: Code
  rightName: string
  rightIcon: string
  /** 98581001: card pack, 98581002: shop coupons, 98581007: test drive; any other is described by its rules alone. */
  rightType: Code
  rightShortDesc: string
  rightDesc: string
}

export interface AdventureLevel {
  /** "Lv0" to "Lv5" */
  levelCode: string
  levelName: string
  /** The user's explore value, or where a level begins */
  adventurePoint: number
  auditResult?: Code
  rightList?: LevelRight[]
}

/** A way to earn explore value */
export interface DisplayMissionRecord extends JumpLinkItem {
  missionName: string
  missionDesc: string
  adventurePoint: number
  isComplete?: Code
}

export interface AdventureFlowRecord {
  missionName: string
  flowTime: string
  adventurePoint: number
}

// Endpoints whose addresses are settled here alone.
export const queryAdventureLevelByUser = main.get<AdventureLevel, void>('/adventure/{apiVersion}/levelByUser', {}, 'levelCode')
/** All levels, each with the explore value at which it begins, the lowest first */
export const queryAllAdventureLevel = main.get.list<AdventureLevel, void>('/adventure/{apiVersion}/levels', { levelCode: '', adventurePoint: 0 })
/** The ways to earn by their kinds, the codes of `constant.MissionForDisplayType` */
export const queryAdventureMissionForDisplay = main.get<Record<string, DisplayMissionRecord[]>, void>('/adventure/{apiVersion}/missionForDisplay')
export const queryUserAdventureFlow = main.post.page<AdventureFlowRecord>('/adventure/{apiVersion}/userFlow')

export interface OwnerRightsTable {
  topbannerImg?: string
  contentlist?: { toptitle: string, list: { listicon: string, title: string, content: string, desc?: string }[] }[]
}

/** What owners get, from a file beside the app's pictures that changes without a new app */
export function queryOwnerRights() {
  return new Promise<OwnerRightsTable>((done, fail) => uni.request({
    url: `${config.fileUrl}/app-asset/vehiclerights/rights.json`,
    success: ({ statusCode, data }) => statusCode === 200 && data ? done(data as OwnerRightsTable) : fail(new Failure(noAnswer)),
    fail: reason => fail(new Failure(noAnswer, false, reason)),
  }))
}

/** The level that a user is shown on. The top one counts only once it has been confirmed. */
export function shownLevel({ levelCode, levelName, auditResult }: AdventureLevel) {
  if (levelCode !== 'Lv5')
    return { levelCode, levelName }
  return isYes(auditResult) ? { levelCode, levelName: '山脊行者' } : { levelCode: 'Lv4', levelName: '先锋探享家' }
}

const digit = (levelCode: string) => Number(levelCode.slice(2))
const asset = (name: string) => `${config.fileUrl}/app-asset/assets/${name}.png`

export const levelColor = (levelCode: string) => ['#487f70', '#7d9fa9', '#738ba2', '#7c8bb0', '#8585b1', '#aa855e'][digit(levelCode)] ?? '#ffffff'
export const levelIcon = (levelCode: string) => asset(`levelicon/l${digit(levelCode)}`)
/** Of a level that is not reached yet; the first one is never locked. */
export const lockedIcon = (levelCode: string) => digit(levelCode) ? asset(`levelicon/lg${digit(levelCode)}`) : levelIcon(levelCode)
/** What a level's card and its user's page begin with */
export const levelCard = (levelCode: string) => asset(`topbannerbg/lv${digit(levelCode)}`)
