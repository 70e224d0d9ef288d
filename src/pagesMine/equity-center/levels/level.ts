/** What a level's card shows to a user. */
import type { AdventureLevel } from '@/services/api/levels'
import { levelCard, levelColor, levelIcon, lockedIcon, shownLevel } from '@/services/api/levels'
import { isYes } from '@/services/words/constant'

const TOP = 'Lv5'

/** Where the user stands, in percent of the way to the next level */
const share = (part: number) => Math.round(Math.min(100, Math.max(0, part * 100)))

export function cardOf(table: AdventureLevel[], place: number, user: AdventureLevel) {
  const { levelCode, levelName, adventurePoint: begins, rightList } = table[place]
  const next = table[place + 1]
  const ends = next?.adventurePoint ?? begins
  const value = user.adventurePoint ?? 0
  const reached = value >= begins
  const passed = value >= ends
  const atTop = user.levelCode === TOP
  const audited = isYes(user.auditResult)
  const current = levelCode === shownLevel(user).levelCode
  const first = place === 0
  const under = reached && !passed

  const track = next
    ? { width: passed ? 100 : under ? share((value - begins) / (ends - begins)) : 0, bubble: under || (first && !passed) }
    : { width: atTop ? share(value / 1000 / 100 - 0.01) : 0, bubble: atTop }

  // The first level's rights come with the second one.
  const missing = first ? ends - value : begins - value
  const waits = atTop && !audited
  const title = first
    ? passed ? '已解锁以下权益' : ''
    : atTop && levelCode === TOP ? audited ? '已解锁' : '待官方审核后解锁以下权益' : reached ? '已解锁以下权益' : ''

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
    track,
    color: levelColor(levelCode),
    ground: levelCard(levelCode),
    icon: (atTop && levelCode === TOP ? audited : reached) ? levelIcon(levelCode) : lockedIcon(levelCode),
    current,
    state: current ? '当前等级' : (atTop ? audited : passed) ? '已达成' : '去升级',
    /** A tap on the state leads to the ways up. */
    climbs: !current && !passed,
    rights: rightList ?? [],
    /** Empty: so many points are `missing`. */
    title,
    missing,
    veiled: waits || !reached || (first && !passed),
  }
}

export type LevelCard = ReturnType<typeof cardOf>

/** rpx. The swiper has to know how high its card is, which the card's own parts cannot tell it. */
export const sizes = { head: 300, track: 232, title: 92, right: 172, more: 84, end: 24 }

const FEW = 4
export const hasMore = (rights: unknown[]) => rights.length > FEW
export const shownOf = <T>(rights: T[], unfolded?: boolean) => unfolded ? rights : rights.slice(0, FEW)
export const heightOf = (rights: unknown[], unfolded?: boolean) => sizes.head + sizes.track + sizes.title + Math.ceil(shownOf(rights, unfolded).length / FEW) * sizes.right + (hasMore(rights) ? sizes.more : 0) + sizes.end
