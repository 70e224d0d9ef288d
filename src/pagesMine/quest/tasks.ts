/** Tasks as their rows show them, whichever list they come from. */
import type { DisplayMissionRecord } from '@/services/api/levels'
import type { JumpLinkItem, LimitedMissionRecord, MissionRecord } from '@/services/api/missions'
import type { Code } from '@/services/records'
import { constant, isYes, same } from '@/services/words/constant'
import { targetDateStr, timeOf } from '@/services/words/dates'

export interface Task {
  id: Code
  picture?: string
  name: string
  desc: string
  /** Lines of the description that show at first; all when left out. One line unfolds at a tap. */
  lines?: 1 | 2
  /** Explains the task in a dialog. */
  hint?: string
  /** Only for owners of a vehicle */
  owner: boolean
  genPoint?: number
  adventurePoint?: number
  /** When it begins or ends */
  time?: string
  button: { label: string, open: boolean }
  link: JumpLinkItem
}

const NOT_STARTED = 98541002
const RUNNING = 98541003

interface Progress { isComplete?: Code, publishStatus?: Code, buttonText?: string }

/** `strict`: only what is said to be open is. */
export function taskButton({ isComplete, publishStatus, buttonText }: Progress, strict = false) {
  if (same(publishStatus, NOT_STARTED))
    return { label: '待开始', open: false }
  const done = strict ? !same(isComplete, constant.isFalse) : isYes(isComplete)
  return done ? { label: '已完成', open: false } : { label: buttonText || '去完成', open: true }
}

/** These are for owners, though their records do not say so. */
const ownersOnly = ['Task2025120419', 'Task2025120420']

export function missionTask(mission: MissionRecord): Task {
  const { missionNo, missionName: name, missionDesc, missionDescShort: hint, isOnlyOwner, genPoint, adventurePoint } = mission
  return { id: missionNo, name, desc: missionDesc ?? '', lines: 1, hint, owner: isYes(isOnlyOwner) || ownersOnly.includes(missionNo), genPoint, adventurePoint, button: taskButton(mission, true), link: mission }
}

export function limitedTask(mission: LimitedMissionRecord): Task {
  const { activityId, activityPic: picture, activityName: name, activityDesc, isOnlyOwner, genPoint, adventurePoint, publishStatus, startTime, endTime, jumpUrl } = mission
  const runs = same(publishStatus, RUNNING)
  const date = runs ? endTime : startTime
  return {
    id: activityId,
    picture,
    name,
    desc: activityDesc ?? '',
    lines: 2,
    owner: isYes(isOnlyOwner),
    genPoint,
    adventurePoint,
    time: timeOf(date) > Date.now() ? `${targetDateStr(date)}后${runs ? '结束' : '开始'}` : runs ? '已结束' : '即将开始',
    button: taskButton(mission),
    link: { isOnlyOwner, jumpUrl: jumpUrl || `/pagesMine/limit/index?id=${activityId}` },
  }
}

export function displayTask(mission: DisplayMissionRecord): Task {
  const { missionName: name, missionDesc: desc, isOnlyOwner, adventurePoint } = mission
  return { id: name, name, desc, owner: isYes(isOnlyOwner), adventurePoint, button: taskButton(mission), link: mission }
}
