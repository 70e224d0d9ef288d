/** Ways to the shop's products, and what it has to read. */
import type { Code } from '../records'
import type { ProductPageQuery, ShopProductRecord } from './shop'
import { shopReq } from '../clients/shop'

/** A category. Those of the first two levels hold others, which name them in `parentId`. */
export interface ShopCategoryRecord {
  id: Code
  parentId?: Code
  level: Code
  navigationName: string
  /** 1 article, 2 product, 3 selection of products, 4 or none: what its own categories hold */
  linkType?: Code
  linkUrl?: string
  imageUrl?: string
  /** 2: only the categories in it are shown */
  showNavigation?: Code
}

/** All of them, or those in one */
export const queryClassify = shopReq.post<ShopCategoryRecord, { parentId?: Code }>('/revurove/quroNavigation/findList')

export const getHotWord = shopReq.post<{ id: Code, word: string }, void>('/revurove/quroHotKeyConfig/findList')
export const getProductPageApiV2 = shopReq.post<ShopProductRecord, ProductPageQuery & { productName: string, upStatus: Code }>('/revurove/quroProductSpu/findPageV2')
export const getProductSpuByDiscountId = shopReq.post<ShopProductRecord, ProductPageQuery & { discountId: Code, name?: string }>('/revurove/quroProductProductSelect/getProductSpuByDiscountId')
export const getProductByDiscountConfig = shopReq.post<ShopProductRecord, ProductPageQuery & { discountConfigId: Code, name?: string, userMobile?: string }>('/getProductByDiscountConfig')

/** The cheapest and the dearest, in fen */
export interface PriceBounds { minPrice: number, maxPrice: number }

export const getMinMaxPrice = shopReq.post<PriceBounds, Record<string, unknown>>('/revurove/product/searchMaxMinProductPrice')
export const getProductSpuByDiscountIdMaxMinPrice = shopReq.post<PriceBounds, Record<string, unknown>>('/revurove/quroProductProductSelect/getProductSpuByDiscountIdMaxMinPrice')

/** `articleContent` is HTML. */
export const getArticleDetail = shopReq.get<{ articleTitle?: string, articleContent?: string }, { id: Code }>('/revurove/quroArticle/selectById/{id}')
