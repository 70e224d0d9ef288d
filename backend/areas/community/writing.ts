/** What the editors send, and what they get to go on with. It is kept among the user's publications. */
import type { User } from '../../world'
import type { ArticleBlock, RoadBookRecord } from '@/services/api/reading'
import type { ArticleDraftRecord, ArticleSaveRequest } from '@/services/api/writing'
import type { Code } from '@/services/records'
import { isOutside } from '@/services/words/address'
import { constant, isYes, same } from '@/services/words/constant'
import { main, Refusal } from '../../server'
import { picture, world } from '../../world'
import { contents, topics, topicsOf } from './contents'
import { photo } from './contents/records'
import { keepWriting, writingOf } from './publications'

/**
 * Ids are positions written as strings, '1' to '7', and asRead finds the name by them. An option
 * inserted in the middle would give ids already kept another meaning.
 */
const companions = ['独自一人', '情侣', '夫妻', '一家三口', '亲子几家', '三五好友', '车队同行'].map((figure_name, i) => ({ id: String(i + 1), figure_name }))
const labels = [['出发', 'flag'], ['风景', 'mountains'], ['露营', 'tent'], ['美食', 'bowl-food'], ['住宿', 'bed'], ['越野', 'jeep'], ['拍照', 'camera'], ['返程', 'house-line']]
  .map(([labelName, icon], i) => ({ id: String(i + 1), labelName, cover: picture('icon', icon, 112, 112), labelDescri: `路上的${labelName}` }))

/** Files are stored under keys and read by their addresses. */
export const address = (key = '') => !key || isOutside(key) ? key : `${world.origin}/${key}`

/** Only a user who is known by his real name writes, and only in what is his. */
function check(me: User, id?: string) {
  if (!isYes(me.isVerify as Code))
    throw new Refusal(500, '请先完成实名认证')
  // Only a published content of another user stops the write. An undefined id, or one that no
  // content has, passes.
  if (contents.now.some(({ objectId, publisher }) => objectId === id && publisher !== me.id))
    throw new Refusal(500, '无权修改该内容')
}

/** A road book as it will be read: topics, companions and files have other names there. */
function asRead({ id, publishStatus, auditOpinion, topicList, travelFigure, vehicleId, ...record }: Partial<RoadBookRecord>): Partial<RoadBookRecord> {
  // Each day is an object whose values are lists of stops, hence the repeated flattening. Parts
  // are changed in place, so the itemList spread below already carries the new paths. A file's own
  // objectType overrides the default, while its path is replaced by the full address.
  for (const part of (record.itemList ?? []).flatMap(day => Object.values(day)).flatMap(stops => stops ?? []).flatMap(stop => stop.textAndpicture ?? []))
    part.picture = part.picture?.map(file => ({ objectType: constant.articleImg, ...file, path: address(file.path) }))
  // Absent topics, companions or vehicle add no key at all. A travelFigure of '2' becomes
  // travelFigureId '2' and travelFigure '情侣'; an id outside companions leaves the name undefined.
  return {
    ...record,
    filePath: address(record.filePath),
    ...topicList && { topicList: topicList.map(({ topicId, topicName }) => ({ id: topicId, name: topicName })) },
    ...travelFigure !== undefined && { travelFigureId: travelFigure, travelFigure: companions.find(option => option.id === travelFigure)?.figure_name },
    ...vehicleId !== undefined && { vehicleId, driverCar: vehicleId },
  }
}

main.post('/roadbook/v2', ({ body, me }) => {
  // The check throws before keepWriting is reached, so a refused request stores nothing.
  check(me, body.id)
  return keepWriting(me, { id: body.id || undefined, objectType: constant.roadBook, title: body.title, cover: address(body.filePath), publishStatus: body.publishStatus, saved: asRead(body) })
})
main.get('/roadbook/v2/labelList', () => labels)
main.get('/roadbook/v2/getCTravelList', () => companions)

/**
 * The request is kept as it came in sent, to refill the editor later. A published article has
 * content1 alone, hence the optional field.
 */
interface SavedArticle { content1: ArticleBlock[], sent?: ArticleSaveRequest }

main.post('/articleManage/v1/addArticle', ({ body, me }) => {
  const sent: ArticleSaveRequest = body
  check(me, sent.id)
  // The still is seeded by the length of the file name: 12 characters give 'sea-12', so saving
  // again yields the same picture.
  const videos = sent.articleVideoReqDTOS.map(({ fileName }) => ({ content_type: constant.articleVideo, file_name: address(fileName), first_screen_pic: photo(`sea-${fileName.length}`, 540, 960) }))
  // attach is a JSON array of file keys inside a string. Text that is not JSON throws here, before
  // anything is kept.
  const pictures = (JSON.parse(sent.attach) as string[]).map(file => ({ content_type: constant.articleImg, file_name: address(file), originalUrl: address(file) }))
  const saved: SavedArticle = { content1: [{ content_type: constant.articleText, content: sent.content }, ...videos, ...pictures], sent }
  // What is handed in waits for its review; what is not is a draft.
  const publishStatus = same(sent.publishStatus, constant.roadBookPublish) ? constant.roadBookExternal : constant.roadBookDraft
  return { articleId: keepWriting(me, { id: sent.id, objectType: constant.article, title: sent.title, cover: address(sent.cover), publishStatus, saved }) }
})

main.get('/articleManage/v1/draftboxById/{id}', ({ params: { id }, me }): ArticleDraftRecord => {
  const writing = writingOf(id, me)
  const published = contents.now.find(({ objectId, publisher }) => objectId === id && publisher === me.id)
  // Saved writing wins over what the user has published. Published road books and videos have no
  // content1, so without saved blocks they end in the refusal below.
  const { content1, sent } = (writing?.saved ?? published ?? {}) as Partial<SavedArticle>
  if (!content1)
    throw new Refusal(500, '内容不存在或已下架')
  const cover = writing?.cover ?? (published && photo(published.photos[0], 750, 500))
  const { city, province, positionName, sync } = sent ?? { city: published?.city }
  // One list of blocks is split in two: those with a file go to content1, and the texts are joined
  // by line breaks in content2. Text A, a picture and text B give one file and a content of two
  // lines, A and B.
  return {
    content1: content1.flatMap(({ file_name, content_type, first_screen_pic }) => file_name ? { content_type, file_name, ref_file_name: file_name, first_screen_pic } : []),
    content2: { title: writing?.title ?? published?.title, content: content1.flatMap(({ content }) => content ?? []).join('\n'), cover, ref_cover: cover, city, province, positionName, sync },
  }
})

main.post('/topic/queryTopicByIdAndType', ({ body: { objectId }, user }) => {
  const saved = writingOf(objectId, user)?.saved as { topic?: string, sent?: ArticleSaveRequest } | undefined
  const names = saved?.topic || saved?.sent?.topicLabel
  // A saved writing decides alone, even when it names no topic; the published content is asked
  // only without one. Names are split at commas, and a name not found among topics serves as its
  // own id.
  if (saved)
    return names ? names.split(',').map(topicName => topics.now.find(topic => topic.topicName === topicName) ?? { id: topicName, topicName, isValid: constant.isTrue }) : []
  const content = contents.now.find(content => content.objectId === objectId)
  return content ? topicsOf(content) : []
})
