/** The contents in detail, as the pages for reading ask for them. */
import type { User } from '../../world'
import type { Content } from './contents/records'
import type { AlbumRecord, ArticleBlock, ArticleRecord, RoadBookPicture, RoadBookRecord, VideoRecord } from '@/services/api/reading'
import { constant, same } from '@/services/words/constant'
import { landscape } from '../../pictures'
import { app, main, privately, Refusal } from '../../server'
import { world } from '../../world'
import { about } from './comments'
import { collections, contentOf, contents, countersOf, publisherOf, topicsOf } from './contents'
import { film, photo } from './contents/records'
import { writingOf } from './publications'

/** A picture with words on it, as the editors draw them for links. */
app.get('/banner/:seed/:words', (c) => {
  // The words come as title and text with a bar between them, as card joins them; a further bar
  // would cut off what follows it.
  const [title, text] = c.req.param('words').split('|')
  const words = `<rect width="670" height="240" fill="#10201f" opacity=".42"/><g fill="#fff" font-family="Noto Sans CJK SC, PingFang SC, sans-serif"><text x="44" y="118" font-size="38" font-weight="600">${title}</text><text x="44" y="166" font-size="24" opacity=".85">${text}</text></g>`
  // Puts the words in place of the closing tag, so they are drawn last and lie over the landscape.
  return c.body(landscape(c.req.param('seed'), 670, 240).replace(/<\/svg>\s*$/, `${words}</svg>`), 200, { 'content-type': 'image/svg+xml' })
})

/**
 * Named because asPicture must recognise this type: a road book puts its target and extra into
 * other fields.
 */
const PRODUCT = 13141009

/**
 * The common form of a card, from which asPicture and asBlock make the two shapes that road books
 * and articles need.
 */
interface Card { type: number, target: string, extra?: string, cover?: string }

/**
 * The words are encoded because they hold spaces, a bar and Chinese, and have to stay one single
 * part of the path.
 */
const card = (type: number, target: string, seed: string, title: string, text: string): Card => ({ type, target, cover: `${world.origin}/banner/${seed}/${encodeURIComponent(`${title}|${text}`)}` })

/** What the editors put below a road book's stops and into an official article. */
function cards(): Card[] {
  // Their ids and names are joined by commas in the same order, so the second name belongs to the
  // second id.
  const called = [world.users[1], world.users[4]]
  return [
    { type: 13141016, target: called.map(({ id }) => id).join(), extra: called.map(({ nickName }) => nickName).join() },
    card(13141006, '1', 'night-card', '星空露营 · 千岛湖', '线下活动，限 30 组家庭 ›'),
    card(13141018, '1001', 'desert-card', '越野补给礼包', '用积分领取卡券 ›'),
    card(13141013, '1002', 'forest-card', '秋日抽奖', '每天一次机会 ›'),
    card(13141014, '1003', 'sea-card', '晒出你的路', '提交你的社交媒体链接 ›'),
    { ...card(PRODUCT, '5001', 'snow-card', '三合一防风冲锋衣', '路上穿的就是它 ›'), extra: 'QP1001' },
  ]
}

/** Road books name a product by fields of its own, and may have a remark on anything. */
const asPicture = ({ type, target, extra, cover }: Card): RoadBookPicture => ({ objectType: type, path: cover, ...type === PRODUCT ? { productId: target, productCode: extra, objectRemark: '编辑推荐' } : { objectParam: target, objectRemark: extra } })
/**
 * Here the type is a text, while road books get it as a number.
 */
const asBlock = ({ type, target, extra, cover }: Card): ArticleBlock => ({ content_type: String(type), content: target, content2: extra, file_name: cover })

/**
 * What the three kinds of detail have in common. Without a reader, publisherOf is simply asked for
 * nobody in particular.
 */
function head(content: Content, reader?: User) {
  const { title, publishTime, readCount, refined, photos } = content
  return { ...publisherOf(content, reader), title, publishTime, readCount, isRefinement: refined ? constant.isTrue : constant.isFalse, smallFilePath: photo(photos[0], 200, 200) }
}

function detail(id: string, type: number): Content {
  const content = contentOf(id)
  // An id of another kind is refused like one that is gone, before the reading is counted.
  if (content.objectType !== type)
    throw new Refusal(500, '内容不存在或已下架')
  // Counts on the kept content itself, so the callers, who build the head afterwards, already send
  // the new number.
  content.readCount++
  return content
}

/** To its author a text looks like a published one, with what the review has said. */
function unpublished(id: string, reader?: User) {
  // Finds a writing only for its author. For others this is undefined, and the detail goes on to
  // the published contents.
  const writing = writingOf(id, reader)
  if (!writing)
    return undefined
  const { title, cover = '', publishStatus, publishTime, saved } = writing
  const auditOpinion = publishStatus === constant.rejected ? '封面图片不够清晰，请更换后重新提交。' : undefined
  // The object given to publisherOf holds nothing but the publisher, and the cast hides that from
  // the compiler; should publisherOf come to read more of a content, this call needs it too.
  // Nothing is counted for unpublished texts, hence 0 readings.
  return { saved, cover, head: { ...publisherOf({ publisher: writing.author } as Content, reader), title, publishTime, publishStatus, auditOpinion, smallFilePath: cover, readCount: 0 } }
}

main.get('/roadbook/v2/detail/{id}', ({ params, user }): RoadBookRecord => {
  // Asked before detail, so an author opening his own draft neither counts as a reading nor ends
  // in the refusal.
  const own = unpublished(params.id, user)
  // What the editor has sent is spread over the head and wins where both have a field; the id
  // comes last, so the one asked for always stands.
  if (own)
    return { ...own.head, filePath: own.cover, ...own.saved as Pick<RoadBookRecord, 'itemList' | 'travelDays' | 'travelStartTime' | 'travelEndTime'>, id: params.id }
  const content = detail(params.id, constant.roadBook)
  // A deep copy is needed because pictures are pushed into the stops below. Without it, each
  // reading would add the film and the cards to the kept road book once more.
  const { itemList, ...road } = structuredClone(content.road!)
  const days = itemList as RoadBookRecord['itemList']
  // Only road books whose id ends in 01 get the extras: a film at the first stop of the first day
  // and the cards at the last stop of the last day. Both stops need a block with a picture list.
  if (content.objectId.endsWith('01')) {
    const [first] = Object.values(days[0])[0]!
    first.textAndpicture![0].picture!.push({ objectType: constant.articleVideo, path: film('road'), first_screen_pic: photo(content.photos[1], 540, 960) })
    const last = Object.values(days[days.length - 1])[0]!
    last[last.length - 1].textAndpicture![0].picture!.push(...cards().map(asPicture))
  }
  // The fields named after the two spreads win over them, so the stops sent are the extended copy.
  // Topics go out with name in place of topicName.
  return { ...head(content, user), ...road, id: params.id, filePath: photo(content.photos[0]), content: content.content, itemList: days, travelFigureId: '1', publishStatus: constant.roadBookPublish, topicList: topicsOf(content).map(({ id, topicName: name }) => ({ id, name })) }
})

main.get('/articleManage/v1/detail/{id}', ({ params, user }): ArticleRecord => {
  const own = unpublished(params.id, user)
  // The empty content1 comes before the saved fields, so it shows only if the editor sent none.
  if (own)
    return { content1: [], ...own.saved, content2: { ...own.head, cover: own.cover } }
  const content = detail(params.id, constant.article)
  // Only official accounts have a signatureId, so only their articles end with the cards. They are
  // joined into a new list, and the kept article doesn't grow.
  const official = publisherOf(content).signatureId ? cards().map(asBlock) : []
  return { content2: { ...head(content, user), cover: photo(content.photos[0], 750, 500) }, content1: [...content.content1!, ...official] }
})

main.get('/tutorial/detail/{id}', ({ params, user }): VideoRecord => {
  // Opening a video counts twice: as a reading here, and as a play below, where the increase comes
  // before the value is sent.
  const content = detail(params.id, constant.adventure)
  // The publisher's icon is taken out because videos send it as avatar.
  const { icon, ...rest } = head(content, user)
  return {
    ...rest,
    avatar: icon,
    content: content.content,
    playCount: ++content.video!.playCount,
    topicList: topicsOf(content),
    adventureItemAttachDTO: [{ attachType: constant.typeImg, filePath: photo(content.photos[0], 540, 960) }, { attachType: constant.typeVideo, filePath: content.video!.film }],
  }
})

main.post('/selectedRoutes/queryByRoadBookId', ({ body }) => collections.now.filter(({ bookIds }) => bookIds.includes(body.id)).map(({ id, routesName, isValid }) => ({ id, routesName, isValid })))

main.post('/roadbook/v1/forward/counts', ({ query: { objectId, objectType }, user }) => {
  const yes = (code: number) => same(code, constant.isTrue)
  const content = contents.now.find(content => content.objectId === objectId)
  // What isn't among the contents, an activity for instance, is given as an object with just its
  // id, type and number of comments, so countersOf can still tell this reader's own marks. The
  // numbers below then come from the id: 100 gives 100 % 37 = 26 likes, or 27 with the reader's
  // own, and 100 % 11 = 1 collected.
  const { isLike, isCollect, ...counts } = countersOf(content ?? { objectId, objectType: Number(objectType), commentCount: about(objectId).length } as Content, user)
  // Of activities nobody counts: a few others, and this reader.
  if (!content && !writingOf(objectId, user))
    Object.assign(counts, { likeCount: Number(objectId) % 37 + Number(yes(isLike)), collectCount: Number(objectId) % 11 + Number(yes(isCollect)) })
  // The reader's marks go out in the codes for adding and cancelling, not as the yes and no they
  // came in.
  return { ...counts, hasLike: yes(isLike) ? constant.addLike : constant.cancelLike, hasCollect: yes(isCollect) ? constant.addCollect : constant.cancelCollect }
})

main.post('/appuser/v1/userReport', ({ body, me }) => {
  // Reporting oneself is the only case refused; a report is otherwise accepted and not kept.
  if (me.id === body.reportUserId)
    throw new Refusal(500, '不能举报自己')
})

// Collections that the editors have made of contents and pages.
main.get('/album/detail/{id}', ({ params }): AlbumRecord => {
  // The place comes from map, counted from 0 in each list, so a third entry is marked as not
  // visible. Of the lists below only the road books reach it.
  const entry = ({ objectId: id, objectType, title, desc, content, photos }: Content, place: number) => ({
    id,
    title,
    introduce: desc || content,
    aliyunUrl: photo(photos[0], 480, 360),
    type: '97481004',
    appLink: `${objectType === constant.roadBook ? '/pagesIndex/road/detail' : '/pagesIndex/recommend/detail'}?id=${id}`,
    isVisible: place === 2 ? constant.isFalse : constant.isTrue,
  })
  // Takes the first ones of a kind in their kept order, and fewer if there aren't enough. The
  // groups below carry their sort once as the text 10 and once as the number 2, with the higher
  // one first.
  const some = (type: number, count: number) => contents.now.filter(({ objectType }) => objectType === type).slice(0, count).map(entry)
  return {
    id: params.id,
    name: '去有风的地方',
    introduce: '六条路线，三种活法。编辑部花了一个夏天，把它们一条条走完。',
    aliyunUrl: photo('dusk-album', 750, 640),
    smallFilePath: photo('dusk-album', 200, 200),
    items: [
      { id: '2', name: '写在路上的字', sort: '10', items: some(constant.article, 2) },
      { id: '1', name: '值得走两遍的路', sort: 2, items: some(constant.roadBook, 3) },
    ],
  }
})

// What reading is counted for, and posters that lead here.
main.post('/homePage/v1/reportH5Article', () => true)
// The poster's id is passed on as that of a road book, in a page path without a leading slash.
main.get('/poster/saveScanQrCode', ({ query }) => `pagesIndex/road/detail?id=${query.posterId}`)
privately.get('/admin/browse/topic/list', () => ({ data: [{ name: '探享家的远方' }, { name: '越野干货铺' }] }))
privately.post('/task/browse/report', () => ({}))
