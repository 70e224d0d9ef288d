/** What the search finds. Another kind is another line here. */
import type { ActivityRecord } from '@/services/api/activities'
import type { AdventureVideoRecord } from '@/services/api/feeds'
import type { SearchContentRecord, SearchFilter, SearchUserRecord } from '@/services/api/search'
import type { ShopSkuRecord } from '@/services/api/shop'
import type { Code, Page, PageQuery } from '@/services/records'
import { withCities } from '@/services/activities'
import { queryRouteByCondition } from '@/services/api/offroad'
import { searchListApi, searchQuroProductApi, searchQuroUserApi } from '@/services/api/search'
import { same } from '@/services/words/constant'
import { timeOf } from '@/services/words/dates'

type Query = PageQuery<SearchFilter>

export interface FoundKind {
  code: string
  label: string
  /**
   * `total` may come back undefined; useSearch then works one out from how full the page is.
   */
  ask: (query: Query) => Promise<Page<any>>
  /** How a row is drawn */
  row: 'content' | 'video' | 'activity' | 'product' | 'user' | 'route'
  /** The field that names a row */
  name: string
  /** What its tab can be narrowed by */
  by?: 'certificate' | 'city'
  /** How many rows stand among the other kinds; five when not given */
  first?: number
}

export type FoundActivity = ActivityRecord & { activityStatus?: Code }
/** With the id by which lists tell their rows apart */
export type FoundUser = SearchUserRecord & { id: string }

/**
 * The kind's own `objectType` is spread in last, so it replaces the filter's, which is empty while
 * everything is searched.
 */
const contents = (objectType: string) => ({ param, ...page }: Query) => searchListApi({ ...page, param: { ...param, objectType } })

const pictureOf = ({ contentFileDTOList: files }: SearchContentRecord) => files?.[0]?.fileUrl ?? ''

/**
 * `row` is spread first so that the renamed fields win over what it carries. Without a `readCount`
 * there are 0 plays, and without files an empty `filePath`.
 */
function videoOf(row: SearchContentRecord): AdventureVideoRecord {
  const { objectId: id, title = '', icon: avatar, userName: nickName, readCount } = row
  return { ...row, id, title, avatar, nickName, playCount: Number(readCount ?? 0), adventureItemAttachDTO: [{ attachType: 97451001, filePath: pictureOf(row) }] }
}

/**
 * `city` leaves the row and comes back only as `activityCity`. `||` lets an empty `objectId` fall
 * back to the row's own `id`.
 */
function activityOf({ city: activityCity, ...row }: SearchContentRecord): FoundActivity {
  return { ...row, id: row.objectId || row.id, activityName: row.title, activityCity, activityType: Number(row.activityType), file_path: pictureOf(row) }
}

async function videos(query: Query) {
  const { rows, total } = await contents('97011004')(query)
  return { rows: rows.map(videoOf), total }
}

async function activities(query: Query) {
  const { rows, total } = await contents('97011008')(query)
  return { rows: await withCities(rows.map(activityOf)), total }
}

/** The search may leave out how a product is paid, and has a price of its own for what it cost before. */
export function pricedSku({ buyType, originalPrice, ...sku }: ShopSkuRecord): ShopSkuRecord {
  // `??` keeps a price of 0: with an original price of 9900 it stays 0, and 9900 becomes
  // `priceBefore`. Where `realPrice` is missing, 9900 is the price itself and `priceBefore` stays
  // undefined.
  const realPrice = sku.realPrice ?? originalPrice
  return {
    ...sku,
    buyType: same(buyType, 1) || same(buyType, 2) ? buyType : 3,
    realPrice,
    priceBefore: Number(originalPrice) > 0 && !same(originalPrice, realPrice) ? Number(originalPrice) : undefined,
    discountPrice: undefined,
    quroDiscountConfig: undefined,
  }
}

async function products(query: Query) {
  const { rows, total } = await searchQuroProductApi(query)
  return { rows: rows.map(row => ({ ...row, quroProductSkuList: row.quroProductSkuList?.map(pricedSku) })), total }
}

async function users(query: Query) {
  const { rows, total } = await searchQuroUserApi(query)
  return { rows: rows.map((row): FoundUser => ({ ...row, id: row.userIdForFriend })), total }
}

/**
 * Of the filter only the word goes along, as `condition`; city and certificate don't narrow the
 * routes.
 */
const routes = ({ param, ...page }: Query) => queryRouteByCondition({ ...page, param: { condition: param.keyWord } })

/**
 * Sections and tabs follow this order. While answers come in, useSearch shows a section only once
 * all before it have answered, so a slow kind holds back those below it. Codes must differ, since
 * the kind searched alone is found by its code.
 */
export const kinds: FoundKind[] = [
  { code: '97011002', label: '路书', ask: contents('97011002'), row: 'content', name: 'title', by: 'certificate' },
  { code: '97011001', label: '社区', ask: contents('97011001'), row: 'content', name: 'title', by: 'certificate' },
  { code: '97011004', label: '冒险视频', ask: videos, row: 'video', name: 'title', by: 'certificate' },
  { code: '97011008', label: '活动', ask: activities, row: 'activity', name: 'activityName', by: 'city' },
  { code: '97011018', label: '商城', ask: products, row: 'product', name: 'productName' },
  { code: '97018888', label: '用户', ask: users, row: 'user', name: 'userName' },
  { code: '97019999', label: '线路', ask: routes, row: 'route', name: 'routeName', first: 20 },
]

/** 0 to come, 1 running, 2 over; nothing where the record doesn't tell. */
export function stateOf({ activityStatus, startTime }: FoundActivity, now = Date.now()): 0 | 1 | 2 | undefined {
  // `String` lets the code be a number or text. It is asked before the start time, so an activity
  // marked as over is 2 even if it begins next month.
  if (String(activityStatus) === '97161003')
    return 2
  if (String(activityStatus) === '97161002')
    return 1
  // A start that has passed could mean running or over, so only one still ahead gives a badge.
  return timeOf(startTime) > now ? 0 : undefined
}
