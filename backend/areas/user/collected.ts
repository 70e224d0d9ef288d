/** The lists of what users have collected. */
import type { User } from '../../world'
import type { CollectionRecord } from '@/services/api/publications'
import { constant, same } from '@/services/words/constant'
import { main, pageOf } from '../../server'
import { day, world } from '../../world'
import { contents, marks, publisherOf } from '../community/contents'
import { photo } from '../community/contents/records'
import { routes } from '../community/offroad'
import { activities } from '../events/activities'
import { medals } from './medals'

/**
 * What the lookups below supply. The id and type come from the user's mark, so collectedBy adds
 * them itself.
 */
type Face = Omit<CollectionRecord, 'id' | 'objectType'>

function content(id: string): Face | undefined {
  const found = contents.now.find(({ objectId }) => objectId === id)
  return found && { title: found.title, cover: photo(found.photos[0], 480, 360), publisher: publisherOf(found).nickName, publishTime: found.publishTime }
}

function activity(id: string): Face | undefined {
  const found = activities.now.find(activity => activity.id === id)
  return found && { title: found.activityName, cover: found.cover, publisher: found.nickName, publishTime: found.activityStartTime }
}

/**
 * The time is derived from the route's place in the list: the first lies 30 days back, the third
 * 30 + 2 * 9 = 48. Reordering the routes shifts these dates.
 */
function route(id: string): Face | undefined {
  const found = routes.now.find(route => route.id === id)
  return found && { title: found.routeName, cover: found.routePic, publishTime: day(-30 - routes.now.indexOf(found) * 9) }
}

function medal(id: string): Face | undefined {
  const found = medals.now.find(medal => medal.id === id)
  return found && { title: found.medalName, cover: found.medalPic }
}

/**
 * Picks the lookup by a mark's type. Articles, road books and adventures share one, as do offline
 * and online activities. A new kind of collectable needs an entry here, or its marks are left out
 * of the lists without an error.
 */
const faces: Record<number, (id: string) => Face | undefined> = {
  [constant.article]: content,
  [constant.roadBook]: content,
  [constant.adventure]: content,
  [constant.offline]: activity,
  [constant.online]: activity,
  [constant.routeType]: route,
  [constant.medal]: medal,
}

/** What is no longer there is not listed. */
export function collectedBy({ id: user }: User, type?: number | string): CollectionRecord[] {
  // Without a type, marks of all kinds are taken. The comparison goes through same because type
  // may be a number or a string.
  return marks.now.collect
    .filter(mark => mark.user === user && (!type || same(mark.type, type)))
    .flatMap(({ id, type: objectType }) => {
      // A type without a lookup and an id that is no longer found both give undefined, and the
      // empty array makes flatMap drop the mark.
      const face = faces[objectType]?.(id)
      return face ? { id, objectType, ...face } : []
    })
}

// Replies with the bare rows of the page, as does the route list below.
main.post('/myPage/v1/myCollectList', ({ body, me }) => pageOf(collectedBy(me, body.param.queryType), body).rows)
// An unknown user gets an empty list, not a refusal. The records serve just for their ids, which
// are exchanged for the full routes; the lookup finds them because collectedBy has already dropped
// routes that are gone.
main.post('/userRoute2C/v1/queryCollectListByUserId', ({ body }) => {
  const user = world.users.find(({ id }) => id === body.param.userId)
  return pageOf(user ? collectedBy(user, constant.routeType).map(({ id }) => routes.now.find(route => route.id === id)) : [], body).rows
})
