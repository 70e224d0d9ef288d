/** The search over everything: each kind of thing has its own endpoint. */
import type { Code, Page, PageQuery } from '../records'
import type { ContentCardRecord } from './feeds'
import type { ShopProductRecord } from './shop'
import { main } from '../clients/main'
import { shopReq } from '../clients/shop'

export interface SearchFilter {
  status: string
  displayChannel: Code
  /** The kind that is searched alone; empty for all */
  objectType: string
  keyWord: string
  /** 97601007 official accounts, 97608888 users; empty for both */
  certifyType: string
  /** Four digits; empty for the whole country, null before the first choice */
  city: string | null
}

/** A road book, an article, a video or an activity */
export interface SearchContentRecord extends ContentCardRecord {
  /** In place of `objectId`, where an activity lacks that; the next five are of activities too. */
  id?: string
  city?: string
  activityType?: Code
  /** 97161002 running, 97161003 over */
  activityStatus?: Code
  startTime?: string
  endTime?: string
}

export interface SearchUserRecord {
  /** His account */
  userIdForFriend: string
  /** The conversation with him */
  userId: string
  userName: string
  icon?: string
  /** 98901001 both follow, 98901002 followed, 98901003 not */
  isFriend?: Code
  certifyType?: Code
  userType?: Code
}

/** What others look for */
export const searchRecommendApi = main.post.list<{ keyWord: string }, void>('/search/newRecommend')
export const saveKeywordApi = main.post<unknown, { keyWord: string, searchPlatform: string }>('/search/saveHistory')

export const searchListApi = main.post.page<SearchContentRecord, SearchFilter>('/content/globalSearch')
export const searchQuroUserApi = main.post.page<SearchUserRecord, SearchFilter>('/content/queryAllUser')

// Without the shop's token: when that has ended, whoever looks for a road book would be taken to the mall.
const findProducts = shopReq.post<ShopProductRecord, { pageNum: number, pageSize: number, productName: string, upStatus: 1 }>('/revurove/quroProductSpu/findPageV2', { token: false })

export async function searchQuroProductApi({ numb, size, param }: PageQuery<{ keyWord: string }>): Promise<Page<ShopProductRecord>> {
  const { queryResult: { list, total } } = await findProducts({ pageNum: numb, pageSize: size, productName: param.keyWord, upStatus: 1 })
  return { rows: list, total }
}
