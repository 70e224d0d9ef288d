/** One word, looked for in everything. */
import type { User } from '../../world'
import type { Activity } from '../events/activities'
import type { Content } from './contents/records'
import type { SearchContentRecord, SearchFilter, SearchUserRecord } from '@/services/api/search'
import { constant, same } from '@/services/words/constant'
import { getState } from '@/services/words/dates'
import { main, pageOf } from '../../server'
import { day, world } from '../../world'
import { activities } from '../events/activities'
import { publisherOf, readableFor } from './contents'
import { card } from './feeds'

/**
 * publisherOf reports this same code for a user with a signature, so the two literals must stay
 * equal for the certification filter to find such users.
 */
const OFFICIAL = 97601007

const words = ['越野', '露营', '川西', '星空', '千岛湖', '冲锋衣', '第一次带全家人去沙漠里看日出要准备些什么东西才够用']
main.post('/search/newRecommend', () => words.map(keyWord => ({ keyWord })))
main.post('/search/saveHistory', () => null)

/**
 * activityRows compares this state with 0, 1 and 2, and activityRow adds it to the first status
 * code, so state 2 becomes 97161003.
 */
const stateOf = ({ activityStartTime, activityEndTime }: Activity) => getState(activityStartTime, activityEndTime)!

function activityRow(activity: Activity): SearchContentRecord {
  const { id, activityName, activityCity, activityType, activityStartTime, activityEndTime, cover, nickName, icon, userType, certifyType } = activity
  return {
    objectId: id,
    objectType: constant.offline,
    title: activityName,
    contentFileDTOList: [{ fileUrl: cover }],
    city: activityCity,
    activityType,
    activityStatus: 97161001 + stateOf(activity),
    startTime: activityStartTime,
    endTime: activityEndTime,
    userName: nickName,
    icon,
    userType,
    certifyType,
  }
}

/** What runs comes first, and what is over last. */
const activityRows = () => [1, 0, 2].flatMap(state => activities.now.filter(activity => stateOf(activity) === state)).map(activityRow)
/**
 * Blocked publishers drop out through readableFor before the kind is compared. The content's own
 * city is put on after the card because the city filter of globalSearch reads it from the row.
 */
const contentRows = (objectType: unknown, reader?: User) => readableFor(reader).filter(content => same(content.objectType, objectType as number)).map((content): SearchContentRecord => ({ ...card(content, reader), city: content.city }))

main.post('/content/globalSearch', ({ body, user }) => {
  const { objectType, keyWord = '', certifyType, city, publisher, isLastMonth }: Partial<SearchFilter> & { publisher?: string, isLastMonth?: string } = body.param
  const rows = same(objectType, constant.offline) ? activityRows() : contentRows(objectType, user)
  // An omitted keyWord is '' and matches every row. certifyType splits the rows into two groups
  // only: OFFICIAL keeps the official ones, any other code keeps all the rest. Activity rows carry
  // neither publisher nor publishTime, so either of those filters empties an activity search.
  return pageOf(rows.filter(row => `${row.title}${row.desc ?? ''}${row.topicList?.map(({ topicName }) => topicName).join()}`.includes(keyWord)
    && (!city || row.city === city)
    && (!publisher || row.publisher === publisher)
    && (isLastMonth !== 'true' || row.publishTime! > day(-30))
    && (!certifyType || same(certifyType, OFFICIAL) === same(row.certifyType, OFFICIAL))), body)
})

main.post('/content/queryAllUser', ({ body, user: reader }) => {
  const { keyWord, city } = body.param
  // The reader is left out by object identity, so it has to be the very object held in
  // world.users.
  const found = world.users.filter(user => user !== reader && user.nickName.includes(keyWord) && (!city || user.city === city))
  return pageOf(found.map(({ id }): SearchUserRecord => {
    // publisherOf reads nothing but the publisher field, so an object with that one field is
    // enough here.
    const { userName, icon, isFriend, userType, certifyType } = publisherOf({ publisher: id } as Content, reader)
    return { userIdForFriend: id, userId: `C2C${id}`, userName, icon, isFriend, userType, certifyType }
  }), body)
})
