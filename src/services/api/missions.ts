/** Tasks that bring points and explore value. */
import type { Code } from '../records'
import { main } from '../clients/main'

/** Where a task leads */
export interface JumpLinkItem {
  jumpUrl?: string
  /** 12781001: only for owners of a vehicle */
  isOnlyOwner?: number | string
}

interface Rewarded extends JumpLinkItem {
  genPoint?: number
  adventurePoint?: number
  isComplete?: Code
  buttonText?: string
}

export interface MissionRecord extends Rewarded {
  missionNo: string
  missionName: string
  missionDesc?: string
  missionDescShort?: string
  endTime: string
}

export interface LimitedMissionRecord extends Rewarded {
  activityId: Code
  activityPic?: string
  activityName: string
  activityDesc?: string
  /** 98541002: not started yet, 98541003: running */
  publishStatus: Code
  startTime: string
  endTime: string
}

/** 98521001: for novices, 98521002: daily, 98521003: for a limited time, 98521004: advanced */
export type MissionGroupRecord
  = | { missionType: 98521001 | 98521002 | 98521004, userMissionList?: MissionRecord[] }
    | { missionType: 98521003, userMissionList?: LimitedMissionRecord[] }

export interface LimitedActivityRecord extends JumpLinkItem {
  activityDetailPic: string
  activityName: string
  activityDesc: string
}

export const getUserMissionListApi = main.get.list<MissionGroupRecord, void>('/userMission2C/v1/queryUserMissionList')
/** Whether there are tasks for a limited time that the user has not seen */
export const hasNewLimitMission = main.get.value<boolean, void>('/userMission2C/{apiVersion}/hasNewLimitMission')
export const updateLimitMissionReadStatus = main.get<unknown, void>('/userMission2C/v1/updateLimitMissionReadStatus')
export const queryLimitedActivityDetailApi = main.get<LimitedActivityRecord, { id: string }>('/userMission2C/v1/queryLimitedActivityDetail')
