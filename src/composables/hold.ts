import { insideHost } from '@/platform'
import { TREE_KEY } from '@/platform/bridge'
import { tellApp } from '@/platform/hosted'
import { letSwipe } from '@/platform/swipe'
import { getCurrentPagesId } from '@/services/navigation'

/** Who wants to be asked before the phone's own way back leaves a page, and on which one */
const holders = new Map<unknown, string>()

export const isHeld = () => holders.size > 0

export function hold(who: unknown, wanted: boolean, where = getCurrentPagesId()) {
  if (holders.has(who) === wanted)
    return
  const page = holders.get(who) ?? where
  wanted ? holders.set(who, page) : holders.delete(who)
  if (insideHost)
    tellApp(TREE_KEY.HOLD, { held: isHeld() })
  else
    letSwipe(page, ![...holders.values()].includes(page))
}
