/** What stands between the words of articles and road books: pictures, videos, mentions, and cards that lead elsewhere. */
import type { InjectionKey } from 'vue'
import type { ArticleBlock, RoadBookPicture } from '@/services/api/reading'
import type { Publisher } from '@/services/api/social'
import type { ActivityOffer } from '@/services/navigation/activity-links'
import { phone } from '@/platform'
import { config } from '@/services/config'
import { open } from '@/services/navigation'
import { dispatcher } from '@/services/navigation/dispatcher'
import { openHomepage, openObject } from '@/services/navigation/objects'
import { isLogged } from '@/services/session'
import { parse, withQuery } from '@/services/words/address'
import { constant } from '@/services/words/constant'

export interface Entry {
  type: number
  /** The picture, the video, or the cover of a card */
  path?: string
  /** The first picture of a video */
  poster?: string
  /** A text; or an id, an address or a page; or the ids of users who are called, with commas between them */
  target: string
  /** What else the link needs; the names of these users */
  extra: string
}

const PRODUCT = 13141009
const APP_PAGE = 13141029
export const MENTION = 13141016

export function entryOfRoad({ objectType, path, first_screen_pic: poster, objectParam = '', objectRemark = '', productCode = '', productId = '' }: RoadBookPicture): Entry {
  const type = Number(objectType)
  return { type, path, poster, target: type === PRODUCT ? productId : objectParam, extra: type === MENTION ? objectRemark : productCode }
}

export function entryOfArticle({ content_type, file_name: path, first_screen_pic: poster, content, content2 }: ArticleBlock): Entry {
  return { type: Number(content_type), path, poster, target: content ?? '', extra: content2 ?? '' }
}

export const entryOfText = (text: string): Entry => ({ type: constant.articleText, target: text, extra: '' })

/** What a page tells the entries on it. */
export interface EntryContext {
  from: 'article' | 'road'
  /** Cards lead nowhere. */
  preview?: boolean
  /** Promotion pages hear which article has led to them. */
  article?: { articleId: string, articleTitle: string }
  /** All pictures, to leaf through them */
  gallery: string[]
  /** Only official accounts write HTML. What users type is text, whatever it looks like. */
  author: Pick<Publisher, 'signatureId' | 'certifyType'>
}

/** An activity's offer is made in a dialog of the page. */
export type Offer = (offer: ActivityOffer, activityId: string) => void
export const entryKey: InjectionKey<{ context: () => EntryContext, offer: Offer }> = Symbol('entry')

type Page = [path: string, query?: Record<string, unknown>]

/** Cards that stand for a thing in the app, by its type */
const objects: Record<number, number> = {
  13141006: constant.offline,
  13141019: constant.article,
  13141020: constant.roadBook,
  13141021: constant.adventure,
  13141022: constant.online,
  13141023: constant.offline,
  13141024: constant.routeType,
  13141028: constant.clubType,
}

/** Where the others lead. Kinds that stand nowhere have a cover and no destination. */
const pages: Record<number, (target: string, extra: string, from: string) => Page> = {
  13141005: address => [address],
  13141008: () => ['/pagesCar/usedCar/register-page'],
  [PRODUCT]: (spuId, productCode) => ['/pagesShop/productDetail/productDetail', { productCode, spuId }],
  13141010: (discountId, name) => ['/pagesShop/plp/plp', { discountId, name }],
  13141011: (_target, _extra, from) => ['/pagesCar/make-drive/index', { from }],
  13141012: () => ['/pagesMine/invite/index'],
  13141015: () => ['/pagesCar/usedCar/register-page'],
  13141025: campCode => ['/pagesCommunity/campsite/index', { campCode }],
  13141027: dealerShortname => ['/pagesCar/near-shop/shop-h5', { from: 'app', dealerShortname }],
  [APP_PAGE]: page => [page],
}

const offers: Record<number, ActivityOffer> = { 13141013: 'lottery', 13141014: 'media', 13141018: 'coupon' }

export const isCard = (type: number) => type >= 13141005 && type <= APP_PAGE && type !== MENTION

/** Follows a card, or the user at a place of a mention. */
export function follow({ type, target, extra }: Entry, { from, preview, article }: EntryContext, offer: Offer, place = 0) {
  const promotion = article && [target, extra].find(link => link.includes('pagesShop/quroDayPage/quroDayPage'))
  if (!isLogged())
    return type === APP_PAGE && parse(target).fields.isNeedLogin === '1' ? dispatcher('', promotion ? withQuery(promotion, article) : target) : dispatcher()
  if (promotion)
    return open(promotion, article)
  if (preview)
    return
  if (type === MENTION)
    openHomepage({ id: target.split(',')[place] })
  else if (type === 13141007)
    return phone.openMiniProgram({ id: config.mpOriginalId, path: target })
  else if (offers[type])
    offer(offers[type], target)
  else if (objects[type])
    openObject(objects[type], { id: target })
  else if (pages[type])
    open(...pages[type](target, extra, from))
}
