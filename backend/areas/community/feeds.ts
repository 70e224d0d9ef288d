/*
 * Turns the world's contents into what the home and community pages list: cards, video cards,
 * banners, entry tiles, topics and collections. Each feed starts from `readableFor`, which drops
 * blocked publishers and keeps the newest first, then filters, makes cards and lets `pageOf` cut
 * the page. What depends on the reader, such as likes and follows, is worked out anew for each
 * request. Banners and tiles are fixed tables looked up by a code, and their links carry ids of
 * topics, collections, clubs and articles that are defined elsewhere.
 */
import type { User } from '../../world'
import type { Content } from './contents/records'
import type { AdventureVideoRecord, BannerRecord, BannerSlide, ContentCardRecord, ContentFilter, DiamondEntry } from '@/services/api/feeds'
import { constant, same } from '@/services/words/constant'
import { app, main, pageOf } from '../../server'
import { keep, picture } from '../../world'
import { collections, countersOf, publisherOf, readableFor, topics, topicsOf } from './contents'
import { idOf, photo } from './contents/records'
import { videoLabels } from './contents/videos'

/**
 * With either of these as `displayRange` only contents marked `refined` remain; other values don't
 * narrow the feed.
 */
const REFINED = ['97851003', '97851005']

/**
 * A card has one of two shapes: road books show a single cover with the length and the end of the
 * journey, all others the list of their pictures. `road` decides, not `objectType`.
 */
export function card(content: Content, reader?: User): ContentCardRecord {
  const { objectId, objectType, title, desc, publishTime, photos, road } = content
  const [cover] = photos
  // Lists of four and more stand in a grid.
  const size = photos.length > 3 ? 375 : 750
  // The counters and the publisher are spread in, so a field added to `publisherOf` or
  // `countersOf` appears on every card. A video has one picture, so its size is 750 by 563; an
  // article with four gets squares of 375.
  return {
    objectId,
    objectType,
    title,
    desc,
    publishTime,
    topicList: topicsOf(content),
    ...publisherOf(content, reader),
    ...countersOf(content, reader),
    ...road
      ? { coverImg: photo(cover), travelDays: road.travelDays, endPositionName: road.endPositionName, endLatitude: road.endLatitude, endLongitude: road.endLongitude }
      : { contentFileDTOList: photos.map(seed => ({ fileUrl: photo(seed, size, objectType === constant.adventure ? 563 : size) })) },
  }
}

main.post('/content/queryPage', ({ body, user }) => {
  // Each filter that is missing or empty lets everything pass, and those given must all hold.
  const { displayRange, objectType, isFriend, city, bigCity, topicId, selectedRouteId }: ContentFilter = body.param
  // An unknown `selectedRouteId` finds no collection, and the filter below then lets nothing
  // through instead of showing the whole feed.
  const collection = collections.now.find(({ id }) => id === selectedRouteId)
  // `city` asks for road books of that city alone, while `bigCity` takes contents of every kind.
  // `isFriend` keeps the publishers whom the reader follows, whether or not they follow back.
  const found = readableFor(user).filter(content =>
    (!objectType || same(objectType, content.objectType))
    && (!REFINED.includes(String(displayRange)) || content.refined)
    && (!city || (content.city === city && content.road))
    && (!bigCity || content.city === bigCity)
    && (!topicId || content.topicIds.includes(topicId))
    && (!selectedRouteId || collection?.bookIds.includes(content.objectId))
    && (!isFriend || publisherOf(content, user).isFriend !== '98901003'))
  // Paging comes after the filters, so the total counts what was found and not what exists.
  return pageOf(found.map(content => card(content, user)), body)
})

// ---- Videos ----

function videoCard(content: Content, place: number): AdventureVideoRecord {
  // No reader is passed, because the four fields taken here are the same for everyone. The content
  // must have `video`; the route below sees to that.
  const { icon: avatar, nickName, userType, certifyType } = publisherOf(content)
  const [cover] = content.photos
  return {
    id: content.objectId,
    title: content.title,
    avatar,
    nickName,
    userType,
    certifyType,
    playCount: content.video!.playCount,
    adventureItemAttachDTO: [
      { attachType: 97451001, filePath: photo(cover, 360, place % 2 ? 480 : 360) },
      { attachType: 97451002, filePath: photo(cover, 654, 400) },
    ],
  }
}

// The type '-1' isn't a label: it stands for videos by publishers whom the reader follows. Any
// other type is compared with `typeId`, so 1 has to come as the string '1'.
main.post('/tutorial/queryPage', ({ body, user }) => {
  const { videoType, isRecommend } = body.param
  const found = readableFor(user).filter(content => content.video
    && (!isRecommend || content.video.isRecommend)
    && (!videoType || (videoType === '-1' ? publisherOf(content, user).isFriend !== '98901003' : content.video.typeId === videoType)))
  // `map` hands the place in the whole result to `videoCard`, which makes the first picture 360
  // high at even places and 480 at odd ones. As this happens before the page is cut, the change of
  // heights runs on from one page to the next.
  return pageOf(found.map(videoCard), body)
})
main.post('/tutorial/getLabelList', () => ({ rows: videoLabels, total: videoLabels.length }))

// ---- Banners and entries ----

// Seeds of pictures without a vehicle where the words stand
const slide = (seed: string, name: string, subTitle: string, appUrl: string, type = 97471001): BannerSlide => ({ imgUrl: photo(seed, 750, 490), name, subTitle, appUrl, type, text: name })

/**
 * The keys are the positions for which pages ask. Slides come with words and a type, or as a bare
 * picture with `url`. The ids in the links follow the order of other lists: club 6 is the sixth
 * text in the clubs, topic 5 the fifth topic, and `idOf(1, 3)` the article at place 3. Whoever
 * reorders those lists has to adjust the links.
 */
const banners = keep<Record<string, BannerSlide[]>>(() => ({
  97461001: [
    slide('night-banner1', '星空下，总有一顶帐篷属于你', '周末露营指南', '/pagesIndex/topic-detail/index?id=5'),
    slide('forest-banner3', '秋季共创计划', '和一百位车友，走出十条新路线', `/pagesIndex/recommend/detail?id=${idOf(1, 3)}`),
    slide('lake-banner4', '探享好物上新', '把山野带回家', '/pages/mall/index'),
  ],
  97461006: [
    { imgUrl: photo('dusk-banner7', 750, 490), url: '/pagesEvent/calendar/index' },
    { imgUrl: photo('lake-banner8', 750, 490), url: '/pagesIndex/topic-detail/index?id=2' },
  ],
  97461010: [
    { imgUrl: photo('meadow-banner12', 750, 262), url: '/pagesCommunity/club/index' },
    { imgUrl: photo('snow-banner13', 750, 262), url: '/pagesCommunity/club/detail?id=6' },
  ],
  97461009: [slide('meadow-banner9', '先坐进去，再做决定', '城市试驾周，每一条弯路都欢迎你', '/pagesEvent/activity/detail/detail?id=3&activitytype=offline')],
  97461003: [
    slide('snow-banner5', '翻过垭口，就是另一片天', '川西与阿勒泰：雪季路书精选', '/pagesIndex/choiceness-detail/index?id=1'),
    slide('desert-banner2', '沙漠进阶指南', '第一次下沙地之前，先读这一篇', '/pagesIndex/choiceness-detail/index?id=4'),
    slide('sea-banner1', '邀请好友一起出发', '双方各得 500 积分', '/pagesMine/invite/index?isNeedLogin=1'),
    slide('dusk-banner2', '探享好物上新', '把山野带回家', '/pages/mall/index'),
  ],
  97251007: [
    slide('forest-banner3', '装上就走', '原厂越野装备，免费到店安装', '/pagesCar/store/detail?commodityId=701'),
    slide('snow-banner5', '把冬天留给远方', '四季养护权益，全国门店通用', '/pagesCar/store/detail?commodityId=721'),
  ],
  97251009: [slide('dusk-banner2', '准新车特别季', '限量精选，每台都有来历', '/pagesCar/specialCar/detail?id=501')],
  97251011: [
    slide('snow-banner5', '216 项检测，台台安心', '官方认证二手车', '/pagesCar/usedCar/detail?id=1'),
    slide('forest-banner3', '老车换新程', '在线估价，到店成交', '/pagesCar/usedCar/register-page'),
  ],
}))

const record = (pointDetails: BannerSlide[]): BannerRecord => ({ isCarousel: constant.isTrue, carouselInterval: 5, pointDetails })

// A position without banners gets a record with an empty list, not an error.
main.get('/BannereManage/v1/getBannerByCAPP', ({ query }) => record(banners.now[query.position] ?? []))
// Compares the beginning only, so a longer code such as 310100 matches too. The answer is a list,
// and its slides stand in `list` while `pointDetails` stays empty.
main.get('/BannereManage/v1/getLocalBannerByCAPP', ({ query }) => query.cityCode.startsWith('3101')
  ? [{ ...record([]), list: [slide('lake-banner6', '上海车友周末见', '淀山湖日落集合', '/pagesCommunity/activity/index')] }]
  : [])

/**
 * `rest` is spread last so that it can replace a default, as the fourth tile does with `jumpType`.
 * The id is part of the picture's seed as well, so a new number also means a new picture.
 */
const tile = (id: number, scene: string, diamondName: string, appPageUrl: string, rest: Partial<DiamondEntry> = {}): DiamondEntry => ({ id: String(id), preview: picture('land', `${scene}-tile${id}`, 320, 320), diamondName, appPageUrl, jumpType: 97471002, ...rest })

/**
 * Tiles are numbered through both groups, from 1 to 10, so an id is unique beyond its own group.
 */
const diamonds = keep<Record<string, DiamondEntry[]>>(() => ({
  97561001: [
    tile(1, 'meadow', '精选路线', '/pagesIndex/choiceness-list/index', { needAuthorization: constant.isTrue }),
    tile(2, 'night', '精致露营', '/pagesCommunity/campsite/index?campCode=CAMP001'),
    tile(3, 'forest', '活动日历', '/pagesEvent/calendar/index'),
    tile(4, 'desert', '预约试驾', '/pagesCar/make-drive/index', { jumpType: 97471001 }),
    tile(5, 'lake', '本地伙伴', '/pagesCommunity/partner/index'),
    tile(6, 'snow', '道路救援', '/pagesCar/one-rescue/one-rescue', { needAuthorization: constant.isTrue }),
  ],
  97561002: [
    tile(7, 'sea', '任务中心', '/pagesMine/quest/index', { needAuthorization: constant.isTrue }),
    tile(8, 'dusk', '车友俱乐部', '/pagesCommunity/club/index'),
    tile(9, 'forest', '线下活动', '/pagesCommunity/activity/index'),
    tile(10, 'snow', '勋章墙', '/pagesMine/medal/medal', { needAuthorization: constant.isTrue }),
  ],
}))
// An unknown location gives an empty list.
main.post('/diamondPlate/queryDiamond', ({ body }) => diamonds.now[body.location] ?? [])

// ---- Topics and collections ----

main.post('/topic/queryTopicSort', ({ body }) => topics.now.filter(({ id, topicName }) => (!body?.id || id === body.id) && topicName.includes(body?.topicName ?? '')))
main.post('/topic/queryTopicCover', () => ({ detailMap: photo('meadow-topics', 750, 420) }))
// Without a body or an id all collections come; with an id the answer is still a list, of one or
// none.
main.post('/selectedRoutes/queryRoutesSort', ({ body }) => collections.now.filter(({ id }) => !body?.id || id === body.id))

// ---- Around the feeds ----

app.get('/app-asset/config/tab.json', c => c.json({ index: { defaultTab: 0, road: { defaultStick: 1 } }, community: { defaultTab: 0, community: { defaultStick: 1 } } }))
// Only confirms the call; neither the code nor the user is read or kept.
main.post('/qrStatistics/v1/addQrStatisticsByApplet/{qrCodeId}/{userId}', () => true)
