/**
 * What users have written and not everybody reads: drafts, and what waits for its review or has failed it. What is
 * published lies among the contents.
 */
import type { User } from '../../world'
import type { Content } from './contents/records'
import type { DraftRecord, MyPublishRecord } from '@/services/api/publications'
import { constant, same } from '@/services/words/constant'
import { main, pageOf, Refusal } from '../../server'
import { day, keep, newId, stamp } from '../../world'
import { contents } from './contents'
import { articleRecord, bookRecord, photo } from './contents/records'

export interface Writing {
  id: string
  /** 97011001 article, 97011002 road book */
  objectType: number
  /** The id of the user */
  author: string
  title: string
  cover?: string
  /** 97071001 to 97071007 */
  publishStatus: number
  publishTime: string
  /** 97101001: made by the headquarters for this user */
  source?: number
  /** What its editor has sent. Editor and reading page get it back. */
  saved: object
}

const DRAFT = constant.roadBookDraft
const TAKEN_DOWN = 97071004
const WAITS = 97071006

function asWriting({ objectId: id, objectType, publisher: author, title, photos: [cover], publishTime, road, content, content1 }: Content, publishStatus: number, source?: number): Writing {
  return { id, objectType, author, title, cover: photo(cover), publishStatus, publishTime, source, saved: road ? { ...road, content } : { content1 } }
}

type Text = [title: string, status: number, scene: Content['photos'][number], text: string, source?: number]

const articles: Text[] = [
  ['高原反应不是病：海拔四千六的一夜', constant.rejected, 'snow', '凌晨两点，我数着自己的心跳等天亮。'],
  ['二郎山隧道以前，我爸开了三天', constant.roadBookExternal, 'forest', '他说那时候的路，是用胆子铺的。'],
  ['冬天的第一锅牦牛汤锅', WAITS, 'dusk', '先喝汤，再说话。'],
  ['车友会新规解读', TAKEN_DOWN, 'lake', '已经不适用了，留着做个纪念。'],
  ['还没想好标题的一篇', DRAFT, 'night', '先把那天晚上的银河记下来。'],
  ['车主故事征集：写下你和你的车，一起走过最远、最难、也最舍不得说再见的那一段路', DRAFT, 'meadow', '请在这里写下你的故事。', 97101001],
]

const books: Text[] = [
  ['川西七日环线', constant.rejected, 'snow', '康定市新都桥镇'],
  ['塔公草原露营两日', constant.roadBookExternal, 'meadow', '康定市塔公镇'],
  ['丙察察，还差最后一天没写', DRAFT, 'forest', '贡山县丙中洛镇'],
  ['九寨沟的雪（草稿）', DRAFT, 'lake', '九寨沟县漳扎镇'],
  ['官方路线共创：318 川藏南线', DRAFT, 'dusk', '雅安市天全县', 97101001],
]

/** Far behind the published ones, whose ids count on */
const PLACE = 70

const writings = keep<Writing[]>(() => [
  ...articles.map(([title, status, scene, text, source], i) => asWriting(articleRecord({ title, by: 0, scene, city: '5101', topics: [], blocks: [text, 1] } as Parameters<typeof articleRecord>[0], PLACE + i), status, source)),
  ...books.map(([title, status, scene, place, source], i) => asWriting(bookRecord({ title, by: 0, scene, city: '5101', topics: [], companions: '四位老友', car: 'Quro 越野版', summary: '', days: [[['出发', place, 30.0486, 101.4916, '天亮就走。', 1]]] } as Parameters<typeof bookRecord>[0], PLACE + i), status, source)),
].map((writing, i) => ({ ...writing, publishTime: day(-i % 6 - 1, `2${i % 4}:1${i % 6}:00`) })))

/** One that is not published; nobody but its author gets it. */
export const writingOf = (id: string, author?: User) => writings.now.find(writing => writing.id === id && writing.author === author?.id)

const publishedOf = (id: string, author: User) => contents.now.find(({ objectId, publisher }) => objectId === id && publisher === author.id)

/** Keeps what an editor has sent, in place of what had this id before, and tells the id. What the editor leaves out stays as it was. */
export function keepWriting(author: User, { id = newId(), ...sent }: Partial<Writing> & Pick<Writing, 'objectType' | 'publishStatus'>): string {
  const published = publishedOf(id, author)
  const before = writingOf(id, author) ?? (published && asWriting(published, DRAFT))
  dropWriting(author, id)
  writings.now.unshift({ title: '', ...before, ...sent, saved: { ...before?.saved, ...sent.saved }, id, author: author.id, publishTime: stamp() })
  return id
}

/** Takes away what he has written, published or not; tells whether there was anything. */
export function dropWriting(author: User, id: string): boolean {
  const gone = [writingOf(id, author), publishedOf(id, author)]
  writings.now = writings.now.filter(writing => !gone.includes(writing))
  contents.now = contents.now.filter(content => !gone.includes(content))
  return gone.some(Boolean)
}

const isDraft = ({ publishStatus }: Writing) => publishStatus === DRAFT

/** All that he has published or handed in, the newest first */
export function publishedBy(author: User, objectType?: number | string): MyPublishRecord[] {
  const published = contents.now.filter(({ publisher, road, content1 }) => publisher === author.id && (road || content1))
    .map(content => ({ ...asWriting(content, constant.roadBookPublish), isRefinement: content.refined ? constant.isTrue : constant.isFalse }))
  return [...writings.now.filter(writing => writing.author === author.id && !isDraft(writing)), ...published]
    .filter(writing => !objectType || same(writing.objectType, objectType))
    .sort((a, b) => b.publishTime.localeCompare(a.publishTime))
    .map(({ saved, ...record }) => record)
}

function draftsOf(author: User, type: number): DraftRecord[] {
  return writings.now
    .filter(writing => writing.author === author.id && writing.objectType === type && isDraft(writing))
    .sort((a, b) => b.publishTime.localeCompare(a.publishTime))
    .map(({ id, title, cover, publishStatus, publishTime, source }) => ({ id, title, cover, publish_status: publishStatus, publish_time: publishTime, source }))
}

main.post('/myPage/v2/myPublishList', ({ body, me }) => pageOf(publishedBy(me, body.param.objectType), body).rows)
main.post('/articleManage/v1/draftList', ({ me }) => draftsOf(me, constant.article))
main.post('/roadbook/v2/draftList', ({ me }) => draftsOf(me, constant.roadBook))
main.get('/roadbook/v2/isHasDraft', ({ me }) => ({ isHasDraft: draftsOf(me, constant.roadBook).length ? constant.isTrue : constant.isFalse }))

function remove(author: User, id: string) {
  if (!dropWriting(author, id))
    throw new Refusal(500, '内容不存在或已删除')
}
main.delete('/myPage/v1/deleteMyPublish/{id}/{objectType}', ({ params, me }) => remove(me, params.id))
main.delete('/roadbook/v2/delete/{id}', ({ params, me }) => remove(me, params.id))

/** What is withdrawn can be written on. */
function withdraw(author: User, id: string) {
  const published = publishedOf(id, author)
  if (!published)
    throw new Refusal(500, '只有已发布的内容可以取消发布')
  keepWriting(author, { id, objectType: published.objectType, publishStatus: DRAFT })
}
main.post('/articleManage/v1/cancelPublish/{id}', ({ params, me }) => withdraw(me, params.id))
main.post('/roadbook/v2/cancelPublish/{id}', ({ params, me }) => withdraw(me, params.id))
