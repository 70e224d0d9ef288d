/** The levels that a user climbs with his explore value. */
import type { Code } from '../clients/records'
import { main } from '../clients/main'
import { config } from '../config'
import { isYes } from '../words/constant'

export interface AdventureLevel {
  /** "Lv0" to "Lv5" */
  levelCode: string
  levelName: string
  /** The user's explore value */
  adventurePoint: number
  auditResult?: Code
}

export const queryAdventureLevelByUser = main.get<AdventureLevel, void>('/adventure/{apiVersion}/levelByUser')

/** The top level counts only once it has been confirmed. */
export const shownLevel = ({ levelCode, auditResult }: AdventureLevel) => levelCode === 'Lv5' && !isYes(auditResult) ? 'Lv4' : levelCode

const digit = (levelCode: string) => Number(levelCode.slice(2))

export const levelColor = (levelCode: string) => ['#487f70', '#7d9fa9', '#738ba2', '#7c8bb0', '#8585b1', '#aa855e'][digit(levelCode)] ?? '#ffffff'
export const levelIcon = (levelCode: string) => `${config.fileUrl}/app-asset/assets/levelicon/l${digit(levelCode)}.png`
