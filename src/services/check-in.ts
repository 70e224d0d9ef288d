/** When and where a ticket lets somebody in. */
import type { CityRecord } from './places/location'
import type { Code } from './records'
import { quietly } from './clients/failure'
import { getDistance } from './places/distance'
import { getCurrentLocation } from './places/location'
import { timeOf } from './words/dates'
import { div } from './words/numbers'

interface Gate {
  startTime?: string
  endTime?: string
  latitude?: Code
  longitude?: Code
  /** metres; without one any place will do */
  signScope?: Code
}

type Locate = () => Promise<CityRecord | undefined>

/** Finds the user anew each time, since he walks to the gate. Where that fails, he is where he was last. */
export function locator(silent = false): Locate {
  let last: CityRecord | undefined
  return async () => last = await quietly(getCurrentLocation({ anew: true, tip: '请授权定位功能，系统将计算操作位置以完成签到操作', silent }), last)
}

/** Why a ticket does not let him in; nothing where it does. Only a ticket that is bound to a place asks for his. */
export async function refusalOf({ startTime, endTime, latitude, longitude, signScope }: Gate, locate: Locate, now = Date.now()): Promise<string | undefined> {
  if (now < timeOf(startTime))
    return '活动未开始，无法签到'
  if (now > timeOf(endTime))
    return '活动已结束，无法签到'
  const radius = div(Number(signScope) || 0, 1000, 4)
  if (!latitude || !longitude || !radius)
    return
  const here = await locate()
  if (!here?.latitude || !here.longitude)
    return '位置获取失败，无法签到'
  if (getDistance(longitude, latitude, here.longitude, here.latitude) > radius)
    return '超出活动签到范围，签到失败'
}
