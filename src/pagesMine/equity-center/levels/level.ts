/** What a level's card shows to a user. */
import type { AdventureLevel } from '@/services/api/levels'
import { clamp } from 'es-toolkit'
import { levelCard, levelColor, levelIcon, lockedIcon, shownLevel } from '@/services/api/levels'
import { isYes } from '@/services/words/constant'

const TOP = 'Lv5'

const percent = (part: number) => Math.round(clamp(part * 100, 0, 100))

/** What the audit changes on a card for whoever has come to the top level: that decides there, and no longer his explore value. */
function audited({ levelCode, auditResult, adventurePoint = 0 }: AdventureLevel, card: string) {
  if (levelCode !== TOP)
    return {}
  const confirmed = isYes(auditResult)
  const everywhere = confirmed ? { state: '已达成' } : { state: '去升级', veiled: true }
  if (card !== TOP)
    return everywhere
  return {
    ...everywhere,
    title: confirmed ? '已解锁' : '待官方审核后解锁以下权益',
    icon: confirmed ? levelIcon(TOP) : lockedIcon(TOP),
    // No level follows: the line grows with each thousand.
    track: { width: percent(adventurePoint / 100_000 - 0.01), bubble: true },
  }
}

export function cardOf(table: AdventureLevel[], place: number, user: AdventureLevel) {
  const { levelCode, levelName, adventurePoint: begins, rightList } = table[place]
  const next = table[place + 1]
  const ends = next?.adventurePoint ?? begins
  const value = user.adventurePoint ?? 0
  const reached = value >= begins
  const passed = value >= ends
  const first = place === 0
  // The first level's rights come with the second one.
  const missing = (first ? ends : begins) - value
  const current = levelCode === shownLevel(user).levelCode

  return {
    levelCode,
    levelName,
    value,
    begins,
    ends,
    first,
    /** Nothing for the last level */
    next: next?.levelCode,
    reached,
    passed,
    color: levelColor(levelCode),
    ground: levelCard(levelCode),
    rights: rightList ?? [],
    current,
    /** A tap on the state leads to the ways up. */
    climbs: !current && !passed,
    missing,
    /** Empty: so many points are `missing`. */
    title: missing > 0 ? '' : '已解锁以下权益',
    veiled: missing > 0,
    icon: reached ? levelIcon(levelCode) : lockedIcon(levelCode),
    state: passed ? '已达成' : '去升级',
    /** How much of the way to the next level is done, in percent, and whether the user's value stands there */
    track: next ? { width: passed ? 100 : percent((value - begins) / (ends - begins)), bubble: !passed && (reached || first) } : { width: 0, bubble: false },
    ...audited(user, levelCode),
    ...current && { state: '当前等级' },
  }
}

export type LevelCard = ReturnType<typeof cardOf>

/** rpx. The swiper has to know how high its card is, which the card's own parts cannot tell it. */
export const sizes = { head: 300, track: 232, title: 92, right: 172, more: 84, end: 24 }

const FEW = 4
export const hasMore = (rights: unknown[]) => rights.length > FEW
export const shownOf = <T>(rights: T[], unfolded?: boolean) => unfolded ? rights : rights.slice(0, FEW)
export const heightOf = (rights: unknown[], unfolded?: boolean) => sizes.head + sizes.track + sizes.title + Math.ceil(shownOf(rights, unfolded).length / FEW) * sizes.right + (hasMore(rights) ? sizes.more : 0) + sizes.end
