/*
 * Answers what a person's homepage asks for: counts, medals, whether the reader follows him, and
 * lists of his contents and activities. Ids of the people looked at pass through personOf, which
 * refuses unknown ones before any list is built. Whether an entry is shown is kept in one shared
 * set, hidden: the two update routes at the end write it through setShown, and the two list routes
 * read it through shownBy. Taking part in an activity is not stored but computed by takesPart.
 */
import type { User } from '../../world'
import type { Content } from '../community/contents/records'
/** What homepages show of their owners. */
import type { Activity } from '../events/activities'
import type { PersonalContentRow } from '@/services/api/homepage'
import { sortBy } from 'es-toolkit'
import { constant, same } from '@/services/words/constant'
import { main, pageOf, Refusal } from '../../server'
import { keep, world } from '../../world'
import { contents } from '../community/contents'
import { photo } from '../community/contents/records'
import { conqueredBy } from '../community/offroad'
import { isFollowing, userOf } from '../community/people'
import { activities } from '../events/activities'
import { collectedBy } from './collected'
import { medalsOf } from './medals'

function personOf(id: string): User {
  const user = userOf(id)
  if (!user)
    throw new Refusal(500, '用户不存在')
  return user
}

// The counts are the lengths of the real lists, so a collected route that no longer exists is not
// counted.
main.post('/myPage/v1/homepageCount', ({ body }) => {
  const user = personOf(body.userId)
  return [
    { name: '收藏线路', count: collectedBy(user, constant.routeType).length },
    { name: '冒险打卡', count: conqueredBy(user.id).length },
    { name: '冒险勋章', count: medalsOf(user).length },
  ]
})
/** The one that he wears comes first. */
main.post('/myPage/v1/myMedal', ({ body }) => sortBy(medalsOf(personOf(body.userId)), [({ isUse }) => Number(isUse)]).map(({ medalName, medalPic }) => ({ medalName, medalPic })))
// An unknown userId is refused here and does not count as not followed.
main.get('/roadbook/v1/isFocusUser', ({ me, query }) => isFollowing(me, personOf(query.userId)))

/** What is kept off a homepage, by its owner's and its own id */
const hidden = keep(() => new Set<string>())
/**
 * The owner is part of the key because several users can take part in one activity, and one of
 * them hiding it must not hide it for the others.
 */
const keyOf = (user: User, id: string) => `${user.id} ${id}`
/**
 * Absence from the set means shown, so new entries appear without anything being written for them.
 */
const shownBy = (user: User, id: string) => hidden.now.has(keyOf(user, id)) ? constant.isFalse : constant.isTrue

/**
 * A value that does not match isTrue hides the entry. Repeating a call changes nothing, since a
 * set holds a key once.
 */
function setShown(user: User, id: string, shown: number) {
  if (same(shown, constant.isTrue))
    hidden.now.delete(keyOf(user, id))
  else
    hidden.now.add(keyOf(user, id))
}

/**
 * Spreads users over activities without a record: the activity's id plus the user's position must
 * be divisible by 9. Id 1001 and position 7 give 1008 = 9 * 112, so he takes part if the type
 * matches as well. An id that is not numeric gives NaN and matches nobody. Moving users within
 * world.users changes who takes part.
 */
const takesPart = (user: User, { id, activityType }: Activity, type: number) => activityType === type && (Number(id) + world.users.indexOf(user)) % 9 === 0

/**
 * The type goes out twice, as a string in type and as it stands in objectType. The publisher's
 * name comes from the user passed in, so the caller must pass the content's own publisher.
 */
function contentRow({ objectId: id, objectType, title, photos, refined, publishTime }: Content, { nickName: publishName }: User): PersonalContentRow {
  return { id, type: String(objectType), objectType, title, cover: photo(photos[0], 480, 360), isRefinement: refined ? constant.isTrue : constant.isFalse, publishName, publishTime }
}

/**
 * Here publishTime holds the start and the end, both cut to sixteen characters, put in single
 * quotes and joined by a comma. Whoever reads it must split it.
 */
function activityRow({ id, activityName, cover, nickName: publishName, activityStartTime, activityEndTime }: Activity): PersonalContentRow {
  return { id, type: String(constant.offline), objectType: constant.offline, activityName, cover, publishName, publishTime: `'${activityStartTime.slice(0, 16)}','${activityEndTime.slice(0, 16)}'` }
}

// Offline activities come from takesPart, other types from what the user has published. The flag
// is attached before the filter that reads it, and paging comes last, so pages are cut from the
// filtered rows. Without isShowPersonalPage in the request, hidden entries are listed too, marked
// as such.
main.post('/myPage/v1/myListByStatu', ({ body }) => {
  const { userId, type, isShowPersonalPage } = body.param
  const user = personOf(userId)
  const rows = same(type, constant.offline)
    ? activities.now.filter(activity => takesPart(user, activity, constant.offlineActivity)).map(activityRow)
    : contents.now.filter(({ publisher, objectType }) => publisher === user.id && same(objectType, type)).map(content => contentRow(content, user))
  return pageOf(rows.map(row => ({ ...row, isShowPersonalPage: shownBy(user, row.id) })).filter(row => !isShowPersonalPage || same(row.isShowPersonalPage, isShowPersonalPage)), body)
})

/** What everybody has found, and what it offers */
const offers: Record<string, string> = { 1001: '卡券', 1002: '抽奖', 1026: '抽奖', 1027: '抽奖' }

// Activities named in offers are listed for everybody, the others just for those who take part.
// One without an offer gets the contentType '征集'.
main.post('/naToC/queryMyOnlineActivity', ({ me, body }) => pageOf(activities.now.filter(activity => activity.id in offers || takesPart(me, activity, constant.onlineActivity))
  .map(({ id, activityName, activityType, activityStartTime, activityEndTime, cover, nickName }) => ({ id, activityName, activityType, activityStartTime, activityEndTime, cover, publisher: nickName, contentType: offers[id] ?? '征集', lotteryId: `lottery-${id}`, isShowPersonalPage: shownBy(me, id) })), body))

// The owner comes from the session; the userId in the body must agree with it.
main.post('/myPage/v1/updateByIsShow', ({ me, body }) => {
  if (body.userId !== me.id)
    throw new Refusal(500, '无权修改该内容')
  setShown(me, body.id, body.isShowPersonalPage)
})
// Needs no owner check, because the change is stored under the session's user whatever the body
// says.
main.post('/naToC/updatePersonalPage', ({ me, body }) => setShown(me, body.activityId, body.isShowPersonalPage))
