/**
 * What the world's users have published: road books, articles and videos, whole, for feeds and for reading pages,
 * with their topics and collections; and what users do with them.
 */
import type { User } from '../../../world'
import type { Scene } from './books'
import type { Content } from './records'
import { constant, same } from '@/services/words/constant'
import { main, Refusal } from '../../../server'
import { keep, world } from '../../../world'
import { tellAuthor } from '../../user/message-box'
import { blocksOf, isFollowing, signatureOf, userOf } from '../people'
import { articles } from './articles'
import { books } from './books'
import { articleRecord, bookRecord, idOf, photo, videoRecord } from './records'
import { shortArticles, shortVideos, weekendBooks } from './short'
import { videos } from './videos'

/**
 * Each kind is numbered before the sort, with the short ones going on where the long ones end.
 * These places make the ids, the times and the counters, so a text inserted in the middle shifts
 * the ids of all that follow it in its kind. After the sort a place in this list says nothing
 * about an id.
 */
export const contents = keep(() => [...[...books, ...weekendBooks].map(bookRecord), ...[...articles, ...shortArticles].map(articleRecord), ...[...videos, ...shortVideos].map(videoRecord)]
  .sort((a, b) => b.publishTime.localeCompare(a.publishTime)))

export function contentOf(id: string): Content {
  // For callers that can't go on without the content; the routes for likes and collecting search
  // for themselves, since there a miss is normal.
  const content = contents.now.find(({ objectId }) => objectId === id)
  if (!content)
    throw new Refusal(500, '内容不存在或已下架')
  return content
}

// ---- Topics, and collections of road books ----

const topicTexts: [name: string, text: string, scene: Scene, mark?: 'isHot' | 'isNew' | 'isTop'][] = [
  ['探享家的远方', '每一条路都通向另一种生活。写下你走过最远的一段，也许就是别人下一次出发的理由。', 'snow', 'isHot'],
  ['周末不在家', '两天足够去一个新地方。分享你的周末路线，从一箱油开始。', 'lake', 'isTop'],
  ['在路上看风景', '停下来的那几分钟，往往才是旅行本身。', 'sea'],
  ['越野干货铺', '胎压、脱困、勘路、装备。会一点，就多一条路可以走。', 'desert', 'isNew'],
  ['星空下露营', '把帐篷搭在银河边上。新手老手都欢迎，带走垃圾，留下故事。', 'night'],
]

/**
 * A topic's id is its place plus one, and the contents name topics by these ids, so the texts must
 * keep their order. `articleCount` is counted once, when the list is built. A text has one mark at
 * most, so no more than one of the three flags is 1.
 */
export const topics = keep(() => topicTexts.map(([topicName, topicExplain, scene, mark], i) => {
  const id = String(i + 1)
  return {
    id,
    topicName,
    topicExplain,
    totalReadCount: 98_214 - i * 15_377,
    articleCount: contents.now.filter(({ topicIds }) => topicIds.includes(id)).length,
    detailMapUrl: photo(`${scene}-topic${i}`, 750, 420),
    isHot: Number(mark === 'isHot'),
    isNew: Number(mark === 'isNew'),
    isTop: Number(mark === 'isTop'),
    isValid: constant.isTrue,
  }
}))

/**
 * The topics come in the order of `topics`, not in that of `topicIds`; ids without a topic fall
 * out.
 */
export const topicsOf = ({ topicIds }: Content) => topics.now.filter(({ id }) => topicIds.includes(id)).map(({ id, topicName, isValid }) => ({ id, topicName, isValid }))

/**
 * The numbers are places, from 0, in `books` followed by `weekendBooks`, not places in the sorted
 * `contents`. Place 0 becomes the id ending in 201: kind 2, then the place plus one in two digits.
 */
const collectionTexts: [name: string, scene: Scene, books: number[]][] = [
  ['此生必驾的西部大环线', 'meadow', [0, 2, 3, 4, 10, 11]],
  ['两天一夜，说走就走', 'lake', [1, 5, 6, 8, 9]],
  ['去看海，也看会发光的海', 'sea', [7]],
  ['沙漠进阶指南', 'desert', [2, 10]],
]

/** The editors' choices of road books. */
export const collections = keep(() => collectionTexts.map(([routesName, scene, books], i) => ({
  id: String(i + 1),
  routesName,
  imageUrl: photo(`${scene}-route${i}`, 750, 460),
  diamondImage: photo(`${scene}-route${i}`, 686, 300),
  isValid: constant.isTrue,
  bookIds: books.map(place => idOf(2, place)),
})))

// ---- What readers make of them ----

interface Mark { user: string, id: string, type: number }

/** `count` things of a kind, the first `from` left out */
const some = (kind: number, type: number, from: number, count: number) => Array.from({ length: count }, (_, i) => ({ id: idOf(kind, from + i), type }))
const others = (type: number, ...ids: number[]) => ids.map(id => ({ id: String(id), type }))
/**
 * Routes are kind 6 in `idOf`, so place 0 ends in 601.
 */
const routesAt = (...places: number[]) => places.map(place => ({ id: idOf(6, place), type: constant.routeType }))

/** The first user has collected something of every kind, the others have their routes. */
function collectedAtFirst(): Mark[] {
  const [first, ...rest] = world.users
  const things = [
    ...some(1, constant.article, 4, 14),
    ...some(2, constant.roadBook, 3, 8),
    ...some(4, constant.adventure, 2, 5),
    ...others(constant.offline, 1, 2, 9),
    ...others(constant.online, 1002, 1003),
    ...routesAt(0, 3, 11, 13),
    ...others(constant.medal, 501, 504, 508, 512, 514, 516, 518),
  ]
  // The list of places is cut by `i % 5`: the first of the others collects all four routes, the
  // second 7, 13 and 19, the fifth none; then it starts again.
  return [
    ...things.map(thing => ({ ...thing, user: first.id })),
    ...rest.flatMap(({ id: user }, i) => routesAt(...[0, 7, 13, 19].slice(i % 5)).map(route => ({ ...route, user }))),
  ]
}

/** What users like and have collected, the newest first */
export const marks = keep(() => ({
  like: [{ user: world.users[0].id, id: idOf(2, 1), type: constant.roadBook }] as Mark[],
  collect: collectedAtFirst(),
}))

/** Things of two kinds may have the same id. */
const isThis = (user: User | undefined, { id, type }: Pick<Mark, 'id'> & { type?: number }) => (mark: Mark) => mark.user === user?.id && mark.id === id && (!type || same(mark.type, type))
/**
 * Without a user the answer is no, since no mark belongs to undefined.
 */
const has = (kind: 'like' | 'collect', user: User | undefined, thing: Parameters<typeof isThis>[1]) => marks.now[kind].some(isThis(user, thing))
const flag = (yes: boolean) => yes ? constant.isTrue : constant.isFalse

/**
 * Sets a mark to the wanted state and tells whether that changed anything. Callers move their
 * counters only on true, so the same like sent twice counts once.
 */
function set(kind: 'like' | 'collect', user: User, id: string, type: number, wanted: boolean): boolean {
  // Must be asked before the list is replaced, or the answer would always be no change.
  const changes = has(kind, user, { id, type }) !== wanted
  // The old mark is taken out even if it is wanted again; it then returns at the front, so a
  // repeated wish leaves one mark and makes it the newest.
  const rest = marks.now[kind].filter(mark => !isThis(user, { id, type })(mark))
  marks.now[kind] = wanted ? [{ user: user.id, id, type }, ...rest] : rest
  return changes
}

/** Who has published it, as this reader knows him. */
export function publisherOf({ publisher }: Content, reader?: User) {
  const user = userOf(publisher)!
  // The other direction is asked only if the reader follows. A publisher who follows a reader
  // without being followed back therefore counts as 98901003, the value by which the feeds leave
  // out strangers.
  const follows = isFollowing(reader, user)
  return {
    publisher,
    userName: user.nickName,
    nickName: user.nickName,
    icon: user.icon,
    userType: user.userType,
    certifyType: signatureOf(user) ? 97601007 : user.certifyType,
    signatureId: signatureOf(user),
    /** 98901001 both follow, 98901002 followed, 98901003 not */
    isFriend: follows ? isFollowing(user, reader) ? '98901001' : '98901002' : '98901003',
    hasFocus: follows ? constant.addFocus : constant.cancelFocus,
  }
}

/** The counters, and what this reader has done. */
export function countersOf({ objectId: id, objectType: type, readCount, commentCount, likeCount, collectCount }: Content, reader?: User) {
  // The numbers are those of the content, unchanged for the reader, because the routes below have
  // already counted his mark in them. Comments pass through here too, for `isLike` alone.
  return { readCount, commentCount, likeCount, collectCount, isLike: flag(has('like', reader, { id, type })), isCollect: flag(has('collect', reader, { id, type })) }
}

/** What a reader has blocked he never sees again. */
export const readableFor = (reader?: User) => contents.now.filter(({ publisher }) => !blocksOf(reader).some(({ user }) => user.id === publisher))

main.post('/roadbook/v1/like', ({ query, body, me }) => {
  const wanted = same(query.likeFlag, constant.addLike)
  const content = contents.now.find(({ objectId }) => objectId === body.articleId)
  // `set` has to stand first: the id may belong to something that isn't a content, such as a
  // comment, and its mark must be kept although there is no counter to move. With the two
  // conditions swapped, such likes would be lost.
  if (!set('like', me, body.articleId, body.likeType, wanted) || !content)
    return
  content.likeCount += wanted ? 1 : -1
  // The author hears of a like, not of its withdrawal.
  if (wanted)
    tellAuthor(content, me, '赞')
})

main.post('/roadbook/v1/usercollect', ({ query, body, me }) => {
  const wanted = same(query.collectFlag, constant.addCollect)
  const content = contents.now.find(({ objectId }) => objectId === body.articleId)
  // As with likes, the mark is set before the content matters: routes, medals and activities can
  // be collected without being contents.
  if (!set('collect', me, body.articleId, body.collectType, wanted) || !content)
    return
  content.collectCount += wanted ? 1 : -1
  if (wanted)
    tellAuthor(content, me, '收藏')
})
