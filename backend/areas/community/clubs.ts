/** Clubs of car friends: where they are at home, who leads them and who belongs to them. */
import type { User } from '../../world'
import { Refusal } from '../../server'
import { keep, picture, world } from '../../world'
import { tell } from '../user/message-box'

export interface Club {
  id: string
  club_name: string
  slogan: string
  /** Codes of the dictionary 3310 */
  labels: string[]
  /** Hot ones have one. */
  hotIcon?: string
  description: string
  icon: string
  file_path: string
  /** Four digits */
  city: string
  leader: User
  /** With the leader, who comes first */
  members: User[]
  /** Who holds which position, by the ids of both */
  positions: Map<string, string>
  /** Whoever asks is a member at once. */
  open: boolean
}

/** What a club lets others than its leader do. */
export const rights = { vote: '97781002', remove: '97781003', review: '97781004' }

/**
 * The place in this list matters: `clubs` gives the first three positions to seeded members, so
 * the fourth is held by nobody at first. `allows` holds keys of `rights`, not the codes;
 * `rightsOf` translates them.
 */
export const positions: { id: string, name: string, allows: (keyof typeof rights)[] }[] = [
  { id: '1', name: '副会长', allows: ['vote', 'remove', 'review'] },
  { id: '2', name: '领队', allows: ['vote'] },
  { id: '3', name: '摄影师', allows: [] },
  { id: '4', name: '新人接待与活动后勤保障负责人', allows: ['review'] },
]

const texts: [name: string, city: string, leader: number, scene: string, slogan: string][] = [
  ['沪上野路研究所', '3101', 1, 'forest', '城市边上，也有泥可以踩。'],
  ['淀山湖周末营', '3101', 11, 'lake', '周五下班出发，周日晚饭前到家。'],
  ['魔都亲子车友会', '3101', 22, 'meadow', '孩子的童年，后备厢也有份。'],
  ['浦江夜骑与夜驾', '3101', 19, 'night', '路灯亮了，我们才刚刚开始。'],
  ['长三角摄影自驾俱乐部（上海、苏州、杭州、南京四城联合分会）', '3101', 25, 'dusk', '车是脚架，路是底片。'],
  ['川西雪山小分队', '5101', 0, 'snow', '翻过垭口，就是另一片天。'],
  ['盆地逃跑计划', '5101', 44, 'meadow', '逃出去，再回来吃火锅。'],
  ['西子湖畔露营社', '3301', 2, 'night', '带走垃圾，留下故事。'],
  ['燕山越野队', '1101', 12, 'forest', '不比快，比谁都能回来。'],
  ['岭南海岸线', '4403', 40, 'sea', '左手是山，右手是海。'],
  ['秦岭七十二峪', '6101', 3, 'forest', '一条一条走，不着急。'],
  ['彩云之南慢车道', '5301', 6, 'dusk', '限速三十，心情也是。'],
  ['天山北坡车友会', '6501', 4, 'desert', '戈壁很大，别一个人走。'],
  ['江城自驾联盟', '4201', 37, 'lake', '热干面吃完再上路。'],
  ['崇明岛环岛慢骑', '3101', 18, 'meadow', '一圈两百公里，一天或者一年。'],
  ['滴水湖追日出', '3101', 14, 'sea', '闹钟四点，咖啡我带。'],
  ['后备厢厨房', '3101', 16, 'dusk', '没有难吃的饭，只有没带的锅。'],
  ['佘山观星会', '3101', 13, 'night', '抬头就好。'],
  ['老车新生', '3101', 15, 'forest', '修好它，再开二十万公里。'],
  ['沪C不进城', '3101', 12, 'lake', '外环之外，天地宽。'],
]

export const clubs = keep(() => texts.map(([club_name, city, leader, scene, slogan], i): Club => {
  // The leader is left out here because `members` puts him in front again. The first club takes
  // the users at places 0 to 59. The later ones take everybody from their city and, so that small
  // cities aren't empty, also those whose place plus `i` divides by four: for `i` = 5 these are
  // the places 3, 7, 11 and so on.
  const friends = world.users.filter((user, place) => place !== leader && (i ? user.city === city || (place + i) % 4 === 0 : place < 60))
  return {
    id: String(i + 1),
    club_name,
    slogan,
    labels: [33101001 + i % 5, 33101001 + (i * 3 + 1) % 5].map(String),
    hotIcon: i % 4 ? undefined : picture('land', `${scene}-club${i}`, 316, 240),
    description: `${slogan}我们每月至少出发一次，路线提前公布，新手有人带，老手有事做。`,
    icon: picture('land', `${scene}-club${i}`, 160, 160),
    file_path: picture('land', `${scene}-club${i}`, 750, 560),
    city,
    leader: world.users[leader],
    members: [world.users[leader], ...friends],
    positions: new Map(positions.slice(0, 3).map(({ id }, rank) => [friends[rank + i % 3]?.id ?? '', id])),
    open: i % 9 === 7,
  }
}))

export function clubOf(id: string): Club {
  // Ids are strings and compared strictly, so a number would never match.
  const club = clubs.now.find(club => club.id === id)
  if (!club)
    throw new Refusal(500, '俱乐部不存在或已解散')
  return club
}

/** Tells somebody what has happened in a club. */
export const tellOf = ({ id }: Club, user: User, text: string, page = `detail?id=${id}`) => tell(user, 0, text, `/pagesCommunity/club/${page}`)

/**
 * Undefined for a member without a position, and also for the leader of a seeded club, whose
 * rights don't come from here.
 */
export const positionOf = (club: Club, user: User) => positions.find(({ id }) => id === club.positions.get(user.id))

/** The leader may do everything. */
export function rightsOf(club: Club, user?: User) {
  // Leader and members are compared as objects, not by id, so `user` must be the very object from
  // `world.users`; a copy has no rights. Membership is asked before the position, so an entry left
  // in `positions` gives nothing to somebody who is no longer a member. Without a user the list is
  // empty.
  const allowed = club.leader === user ? Object.keys(rights) as (keyof typeof rights)[] : user && club.members.includes(user) ? positionOf(club, user)?.allows ?? [] : []
  // Callers get codes: the second position allows `vote` and gives ['97781002'].
  return allowed.map(right => rights[right])
}

/**
 * Returns nothing and throws if the right is missing, so it has to be called before the club is
 * changed.
 */
export function mustHave(right: keyof typeof rights, club: Club, user: User) {
  if (!rightsOf(club, user).includes(rights[right]))
    throw new Refusal(500, '您没有权限进行此操作')
}
