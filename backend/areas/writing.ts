/** What users write: road books and articles, from the first draft to their review. */
import type { User } from '../world'
import type { Content } from './contents'
import type { RoadBookDay, RoadBookRecord } from '@/services/api/reading'
import type { ArticleDraftRecord, ArticleSaveRequest } from '@/services/api/writing'
import type { Code } from '@/services/clients/records'
import { isOutside } from '@/services/clients/address'
import { constant, isYes, same } from '@/services/words/constant'
import { main, Refusal } from '../server'
import { day, keep, picture, world } from '../world'
import { contents, film, photo, publisherOf, topics, topicsOf } from './contents'

/**
 * Keeps the road books and articles that users write, and answers the requests that save, list and
 * reopen them. Both kinds lie in lists of this one wrapper: the author's id in `by`, the time of
 * the last save in `changed`, and the fields as they were sent in `record`. Saving goes through
 * put, which checks the user and then merges or appends. The reading routes turn stored file keys
 * into addresses on the way out, and articles and topics not found here are looked up among the
 * published contents.
 */
interface Writing<T> { id: string, by: string, changed: string, record: T }

/**
 * Ids count from 1 by position, and a road book stores only the id: "3" is 夫妻. A new entry belongs
 * at the end, or saved books change their companions.
 */
const companions = ['独自一人', '情侣', '夫妻', '一家三口', '亲子几家', '三五好友', '车队同行'].map((figure_name, i) => ({ id: String(i + 1), figure_name }))
const labels = [['出发', 'flag'], ['风景', 'mountains'], ['露营', 'tent'], ['美食', 'bowl-food'], ['住宿', 'bed'], ['越野', 'jeep'], ['拍照', 'camera'], ['返程', 'house-line']]
  .map(([labelName, icon], i) => ({ id: String(i + 1), labelName, cover: picture('icon', icon, 112, 112), labelDescri: `路上的${labelName}` }))

/** The first user has a road book that waits for its second day, and nobody an article. */
function begun(): Writing<Partial<RoadBookRecord>>[] {
  // The one day serves as the key in itemList and as both start and end of the journey, which fits
  // travelDays: 1.
  const first = day(-2, '00:00:00')
  const itemList: RoadBookDay[] = [{
    [first]: [{
      labelId: '1',
      labelName: '出发',
      labelCover: labels[0].cover,
      positionName: '成都市都江堰市青城山镇',
      latitude: 30.9003,
      longitude: 103.5722,
      sort: 1,
      textAndpicture: [{ text: '雨刚停，山门口的石阶还是湿的。老周说先喝碗茶再走，于是我们喝了三碗。', textPictureSort: 1, picture: [{ path: photo('forest-draft', 750, 500), previewUrl: 'blob:another-phone/1' }] }],
    }],
  }]
  return [{ id: '1750000000000000901', by: world.users[0].id, changed: day(-1, '21:40:00'), record: { title: '青城后山，慢慢走', filePath: photo('forest-draft0'), itemList, travelDays: 1, travelStartTime: first, travelEndTime: first, topic: '周末不在家', topicList: [{ topicId: '2', topicName: '周末不在家' }], publishStatus: constant.roadBookDraft } }]
}

const books = keep(begun)
const articles = keep<Writing<ArticleSaveRequest>[]>(() => [])

/** Files are stored under keys and read by their addresses. */
const address = (key = '') => !key || isOutside(key) ? key : `${world.origin}/${key}`
/**
 * Undoes address for files below the origin: the origin followed by "/files/a.jpg" becomes
 * "files/a.jpg". Any other text comes back unchanged, and a missing path becomes empty.
 */
const key = (path = '') => path.replace(`${world.origin}/files/`, 'files/')

/**
 * Shared by road books and articles, so that two new writings of different kinds do not get the
 * same id. The first new one ends in 10001. Ids stay strings, as 19 digits are more than a number
 * holds exactly.
 */
let written = 0

/** Only a user who is known by his real name writes, and only in what is his. */
function put<T extends object>(list: Writing<T>[], me: User, id: string | undefined, record: T): string {
  const old = list.find(writing => writing.id === id)
  // The saved entry decides whose it is; without one, the publisher of the content with this id
  // does. A new writing has no owner and passes the check below.
  const owner = old?.by ?? contents.now.find(({ objectId }) => objectId === id)?.publisher
  if (!isYes(me.isVerify as Code))
    throw new Refusal(500, '请先完成实名认证')
  if (owner && owner !== me.id)
    throw new Refusal(500, '无权修改该内容')
  const changed = day(0, new Date().toTimeString().slice(0, 8))
  if (old) {
    // Fields that were not sent keep their old value, so saving only a title leaves the days of a
    // road book alone. The merge is shallow: a sent itemList replaces the old one whole.
    Object.assign(old, { changed, record: { ...old.record, ...record } })
    return old.id
  }
  // A given id is kept. A published article that is edited for the first time thus gets an entry
  // under its own id, which the editor's route finds before it turns to the published text.
  list.push({ id: id || `17600000000000${String(10000 + ++written)}`, by: me.id, changed, record })
  return list[list.length - 1].id
}

const draftsOf = <T extends { publishStatus?: Code }>(list: Writing<T>[], me: User, status: number) => list.filter(({ by, record }) => by === me.id && same(record.publishStatus, status))

main.post('/roadbook/v2', ({ body: { id, ...record }, me }) => put(books.now, me, id, record))
main.get('/roadbook/v2/labelList', () => labels)
main.get('/roadbook/v2/getCTravelList', () => companions)
main.get('/roadbook/v2/isHasDraft', ({ me }) => ({ isHasDraft: draftsOf(books.now, me, constant.roadBookDraft).length ? constant.isTrue : constant.isFalse }))

/** A road book as its author left it, for reading and for going on */
export function writtenBook(id: string, reader?: User): RoadBookRecord | undefined {
  const writing = books.now.find(writing => writing.id === id)
  if (!writing)
    return
  // The copy is needed because the loop below changes the pictures in place; without it the stored
  // keys would turn into addresses. The fields named here are those that leave in another form
  // than they were saved.
  const { itemList = [], filePath, topicList, travelFigure, ...record } = structuredClone(writing.record)
  for (const part of itemList.flatMap(day => Object.values(day)).flatMap(stops => stops ?? []).flatMap(stop => stop.textAndpicture ?? []))
    part.picture = part.picture?.map(file => ({ objectType: constant.articleImg, ...file, path: address(file.path) }))
  // Order matters: the empty values come before the record, so a draft without a title still has
  // one, and what follows the record wins over it. A saved travelFigure of "2" leaves as
  // travelFigureId "2" and travelFigure 情侣.
  return {
    title: '',
    travelDays: 0,
    travelStartTime: '',
    travelEndTime: '',
    ...publisherOf({ publisher: writing.by } as Content, reader),
    ...record,
    driverCar: record.vehicleId,
    id,
    filePath: address(filePath),
    itemList,
    publishTime: writing.changed,
    readCount: 0,
    travelFigureId: travelFigure,
    travelFigure: companions.find(option => option.id === travelFigure)?.figure_name,
    topicList: topicList?.map(({ topicId, topicName }) => ({ id: topicId, name: topicName })),
  }
}

main.post('/articleManage/v1/addArticle', ({ body: { id, ...record }, me }) => ({ articleId: put(articles.now, me, id, record) }))
main.post('/articleManage/v1/draftList', ({ me }) => draftsOf(articles.now, me, 97071004).map(({ id, changed, record: { title, cover, publishStatus } }) => ({ id, title, cover: address(cover), publish_status: publishStatus, publish_time: changed })))

/** A published article goes back into the editor as well. */
function published(id: string, me: User): ArticleDraftRecord {
  const content = contents.now.find(({ objectId, publisher }) => objectId === id && publisher === me.id)
  if (!content?.content1)
    throw new Refusal(500, '内容不存在或已下架')
  // Below, <br> becomes a line break before the other tags are removed, or the breaks would vanish
  // with them: "a<br>b" ends as two lines.
  const cover = photo(content.photos[0], 750, 500)
  return {
    content1: content.content1.filter(block => block.file_name).map(({ content_type, file_name }) => ({ content_type, file_name: file_name!, ref_file_name: file_name })),
    content2: { title: content.title, content: content.content1.flatMap(block => block.content?.replace(/<br>/g, '\n').replace(/<[^>]*>/g, '') ?? []).join('\n'), cover, ref_cover: cover, city: content.city },
  }
}

main.get('/articleManage/v1/draftboxById/{id}', ({ params: { id }, me }): ArticleDraftRecord => {
  const record = articles.now.find(writing => writing.id === id && writing.by === me.id)?.record
  if (!record)
    return published(id, me)
  const { title, content, cover, city, province, positionName, sync } = record
  const videos = record.articleVideoReqDTOS.map(({ fileName }) => ({ content_type: constant.articleVideo, file_name: address(fileName), ref_cover: key(fileName), first_screen_pic: photo(film(fileName), 540, 960) }))
  // attach is JSON text holding a list of files, so it has to parse. The address is for showing;
  // ref_file_name stays as it was stored.
  const pictures = (JSON.parse(record.attach) as string[]).map(file => ({ content_type: constant.articleImg, file_name: address(file), ref_file_name: file }))
  return { content1: [...videos, ...pictures], content2: { title, content, cover: address(cover), ref_cover: cover, city, province, positionName, sync } }
})

main.post('/topic/queryTopicByIdAndType', ({ body: { objectId } }) => {
  const article = articles.now.find(({ id }) => id === objectId)
  const book = books.now.find(({ id }) => id === objectId)
  // Names are separated by commas. One that no topic bears becomes a topic with its name as id. A
  // writing without names gives an empty list and does not fall through to the published contents.
  const names = article?.record.topicLabel || book?.record.topic
  if (article || book)
    return names ? names.split(',').map(topicName => topics.now.find(topic => topic.topicName === topicName) ?? { id: topicName, topicName, isValid: constant.isTrue }) : []
  const content = contents.now.find(content => content.objectId === objectId)
  return content ? topicsOf(content) : []
})
