/** Who follows and who has blocked whom. */
import type { User } from '../../world'
import type { BlacklistRecord, FollowUserRecord } from '@/services/api/people'
import { groupBy } from 'es-toolkit'
import { pinyin } from 'pinyin-pro'
import { constant, same } from '@/services/words/constant'
import { main, pageOf, Refusal } from '../../server'
import { day, keep, stamp, world } from '../../world'

/**
 * Holds the user object of the world itself, not a copy. Following and removing compare these
 * objects by identity, so a copied user would match nobody.
 */
interface Tie { user: User, time: string }

/** The ties of each user, by his id, newest first */
type Ties = Map<string, Tie[]>

/**
 * The place in the list sets the day and the user's own number the hour, so the list comes out
 * newest first: entries lie 1, 6 and 11 days back. User 4 gets 13:28, from 9 + 4 and 4 * 7.
 */
const tie = (places: number[]) => places.map((place, i): Tie => ({ user: world.users[place], time: day(-i * 5 - 1, `${String(9 + place % 12).padStart(2, '0')}:${String(place * 7 % 60).padStart(2, '0')}:00`) }))

/** The first user has more follows, fans and blocked ones than a page holds; whom he has blocked has published nothing. */
function begin(): Record<'follow' | 'block', Ties> {
  const idOf = (place: number) => world.users[place].id
  // Numbers from 1 on; the strangers below begin at 12, as the first eleven are cut off.
  const others = world.users.map((_, place) => place).slice(1)
  const strangers = others.slice(11)
  // Takes the strangers whose number leaves 1 or 3 when divided by five. The follows below take
  // remainders 0 and 2, so nobody starts out both followed and blocked.
  const blocked = strangers.filter(place => place % 5 % 2)
  // Users 8 and 10 are followed by the first user but don't follow back, which gives one-sided
  // follows. User 5 has to stay among the fans, because his list is extended below without a test.
  const fans = others.filter(place => ![8, 10, ...blocked].includes(place))
  // Each fan follows the first user and up to three strangers from a window that slides with his
  // place; the filter keeps him from following himself.
  const follow: Ties = new Map(fans.map((fan, i) => [idOf(fan), tie([0, ...strangers.slice(i % 40, i % 40 + 3).filter(place => place !== fan)])]))
  // One of the authors follows back, and can be written to.
  follow.get(idOf(5))!.push(...tie([3]))
  follow.set(idOf(0), tie([4, 8, 10, ...strangers.filter(place => [0, 2].includes(place % 5))]))
  return { follow, block: new Map([[idOf(0), tie(blocked)]]) }
}

const ties = keep(begin)

/**
 * Without a user, or for one with no ties yet, this is an empty list, so callers needn't test.
 */
const tiesOf = (kind: 'follow' | 'block', user?: User) => (user && ties.now[kind].get(user.id)) ?? []

export const followsOf = (user?: User) => tiesOf('follow', user)
export const blocksOf = (user?: User) => tiesOf('block', user)
export const isFollowing = (who?: User, whom?: User) => followsOf(who).some(({ user }) => user === whom)
/**
 * Worked out from the follows of the others, so there is no second list to keep in step. The order
 * is that of the world's users, not of time.
 */
export const fansOf = (whom: User) => world.users.filter(who => isFollowing(who, whom))

/** An official account is followed and blocked by an id of its own. */
export const signatureOf = (user: User) => user.nickName === 'Quro官方' ? `${user.id}9` : undefined

/**
 * Takes either id of an official account, so ids that went out in a record find their way back.
 */
export const userOf = (id: string) => world.users.find(user => user.id === id || signatureOf(user) === id)

function set(kind: 'follow' | 'block', who: User, id: string, wanted: boolean) {
  const whom = userOf(id)
  if (!whom)
    throw new Refusal(500, '用户不存在')
  // Drops the old tie before a new one is put in front, so following twice leaves one entry with
  // the newer time, and removing what isn't there changes nothing. Only the list of this kind is
  // touched: blocking somebody leaves a follow as it was.
  const others = tiesOf(kind, who).filter(({ user }) => user !== whom)
  ties.now[kind].set(who.id, wanted ? [{ user: whom, time: stamp() }, ...others] : others)
}

export const follow = (who: User, whom: User) => set('follow', who, whom.id, true)

main.post('/roadbook/v1/userFocus', ({ query, body, me }) => {
  // The flag comes in the query, the user in the body. Whatever differs from addFocus counts as
  // unfollowing.
  const wanted = same(query.focusFlag, constant.addFocus)
  set('follow', me, body.focusUserId, wanted)
  return { message: wanted ? '关注成功' : '取消关注成功' }
})

main.post('/userblacklist/v1/userBlack', ({ body, me }) => set('block', me, body.blackUserId, true))

// ---- The lists of somebody's own ----

function record(user: User, reader: User): FollowUserRecord {
  const official = signatureOf(user)
  // From this come three states: 12781002 if the reader doesn't follow, 12781001 if both follow
  // each other, -1 if only the reader does.
  const follows = isFollowing(reader, user)
  return {
    id: official ?? user.id,
    publisher: user.nickName,
    cover: user.icon,
    certifyType: official ? 97601007 : user.certifyType as number,
    userType: user.userType as number,
    focusType: official ? constant.focusTypeOfficial : constant.focusTypeUser,
    focus: !follows ? 12781002 : isFollowing(user, reader) ? 12781001 : -1,
  }
}

// Only the rows go out, without the total.
main.post('/myPage/v1/myFocusList', ({ body, me }) => pageOf(followsOf(me).map(({ user }) => record(user, me)), body).rows)
main.post('/myPage/v1/myFansList', ({ body, me }) => pageOf(fansOf(me).map(user => record(user, me)), body).rows)

/** Friends stand under the first letter of their names; what begins with none comes last. */
main.get('/myPage/v1/mutualFocus/{userId}', ({ me }) => {
  // Reads the first character aloud in Latin letters: 安 becomes an and so A, while a digit or a
  // sign gives #.
  const letter = ({ nickName }: User) => /^[a-z]/i.exec(pinyin(nickName[0], { toneType: 'none' }))?.[0].toUpperCase() ?? '#'
  const friends = followsOf(me).flatMap(({ user }) => isFollowing(user, me) ? record(user, me) : [])
  const groups = groupBy(friends, ({ id }) => letter(userOf(id)!))
  // Answers with a list of objects of one key each, since their order has to hold; # is pushed
  // behind the letters by hand.
  return Object.keys(groups).sort((a, b) => a === '#' ? 1 : b === '#' ? -1 : a.localeCompare(b)).map(key => ({ [key]: groups[key] }))
})

main.post('/userblacklist/v1/userBlackList', ({ body, me }) => pageOf(blocksOf(me).map(({ user, time }): BlacklistRecord => ({ id: `b${user.id}`, icon: user.icon, userName: user.nickName, created_at: time })), body))
// Cuts off the b that the list above puts before the user's id.
main.post('/userblacklist/v1/removeUserBlack', ({ body, me }) => set('block', me, String(body.id).slice(1), false))
