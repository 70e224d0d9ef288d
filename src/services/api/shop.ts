import type { ShopShape } from '../clients/shop'
import type { Code } from '../records'
import { main } from '../clients/main'
import { shopReq } from '../clients/shop'

/** A flash sale as a SKU carries it. */
export interface FlashSaleRecord {
  /** 1: counts in the app */
  appSourceType?: Code
  /** 1: what is left caps what can be chosen */
  minSourceType?: Code
  remainNum?: Code
  /** ms */
  startTime: Code
  endTime: Code
  discountType4?: { skuCode: string, price?: Code, integralNum?: Code }[]
}

/** One size. Money is in fen. */
export interface ShopSkuRecord {
  id: Code
  productSku?: string
  /** JSON: a list of records with "尺码" and "颜色" */
  param?: string
  /** The size, as the app reads it from `param` */
  rule?: string
  /** The number 2 marks the SKU that stands for its product. */
  mainSku?: Code
  /** 1 money or points, 2 points, 3 money, 4 a gift */
  buyType?: Code
  realPrice?: Code
  originalPrice?: Code
  /** An offer; 0 is none. */
  discountPrice?: Code
  /** What `realPrice` has replaced, where the search tells so */
  priceBefore?: number
  integral?: Code
  discountIntegralStatus?: Code
  discountIntegralPrice?: Code
  productStock?: Code
  /** 2: off the shelf */
  upStatus?: Code
  /** 1: deleted */
  deleteMark?: Code
  quroDiscountConfig?: FlashSaleRecord
  quroProductSpu?: { upStatus?: Code }
  /** In a cart: how many */
  checkNum?: number
}

export interface ProductTagRecord {
  id?: Code
  tagName?: string
  imageUrl?: string
  textColor?: string
  backgroundColor?: string
  /** 1 or absent: shown */
  status?: Code
}

/** One colour of a product; all of them share the `productCode`. */
export interface ShopProductRecord {
  id: Code
  productCode?: string
  productModelCode?: string
  productName?: string
  productType?: string
  /** A finer type, for analytics */
  productType2?: string
  productCoverPic?: string
  /** Addresses with commas between them, as in `productDetailPic` */
  productMainPic?: string
  productDetailPic?: string
  productVideo?: string
  productVideCover?: string
  saleNum?: Code
  /** Model codes of related products, with commas between them */
  relationModeCode?: string
  tags?: ProductTagRecord[]
  /** JSON: a record whose "颜色" names the colour, or the vehicle that a part fits */
  param?: string
  parentParam?: string
  /** JSON: a list of attributes with `pic`, `label` and `value` */
  material?: string
  upStatus?: Code
  deleteMark?: Code
  quroProductSkuList?: ShopSkuRecord[]
}

/** A line of a cart: a product with its one chosen SKU laid over it, whose id it has. */
export interface CartLineRecord extends ShopProductRecord, ShopSkuRecord {
  spuId: Code
  checked?: boolean
  /** 3: paid in money, 2: in points */
  useBuyType?: Code
  checkNum: number
  quroProductSkuList: [ShopSkuRecord & { checkNum: number }]
}

/** `productInfo` holds the lines as JSON. */
export interface ShopCartRecord { id: Code, userId: Code, productInfo?: string }

export const findCart = shopReq.post<ShopCartRecord, { userId: Code }>('/revurove/quroGoodsCar/findList')
export const createCart = shopReq.post<unknown, { userId: Code, productInfo: string }>('/revurove/quroGoodsCar/create')
export const saveCart = shopReq.put<unknown, { id: Code, productInfo: string }>('/revurove/quroGoodsCar/update')
export const getProductPageApi = shopReq.post<ShopProductRecord, { modelCodeList: unknown[] }>('/revurove/product/findPage')
export const checkSKUStock = shopReq.post<ShopSkuRecord, { skuIdList: Code[] }>('/revurove/product/searchQuroSkuList')

const findProducts = shopReq.post<ShopProductRecord, Record<string, unknown>>('/revurove/cache/product/findPage')
/** Every colour that fits, on one page. */
export const getProductListApi = (query: { productCode?: string, productModelCode?: string, idList?: Code[], upStatus?: Code, hideErr?: boolean }) => findProducts({ ...query, pageSize: 999 })

/** A page of a list that is sorted and filtered. Prices are in fen. */
export interface ProductPageQuery {
  pageNum: number
  pageSize: number
  /** 1 as the shop likes it, 2 by sales, 3 by price */
  sortType?: 1 | 2 | 3
  /** 1 upwards, 2 downwards, empty until somebody has chosen */
  sortDesc?: 1 | 2 | ''
  startPrice?: number
  endPrice?: number
  /** Of the category that the filter has named */
  productCode?: string
}

type SeveralSelections = Partial<ProductPageQuery> & { productSelectListId: Code[], type?: 1, classId?: Code }
const findSelected = shopReq.post<ShopProductRecord, SeveralSelections & { upStatus: Code }>('/revurove/cache/quroProductProductSelect/getProductSpuByProductSelect')
export const getProductListBySelectList = (query: SeveralSelections) => findSelected({ ...query, upStatus: 1 })
const findSelection = shopReq.post<ShopProductRecord, ProductPageQuery & { productSelectId?: Code, upStatus: Code }>('/revurove/quroProductProductSelect/getProductSpuByProductSelect')
/** A selection of the shop's people, page by page */
export const getProductSpuByProductSelectApi = (query: ProductPageQuery & { productSelectId?: Code }) => findSelection({ ...query, upStatus: 1 })
export const getDetailRecommend = shopReq.post<ShopProductRecord, { recommendType: number }>('/revurove/quroProductRecommend/findList')

export interface ShopDiscountRecord { id: Code, discountName: string, appSourceType?: Code }

export const discountForSpu = shopReq.post<ShopDiscountRecord, { spuId: Code, skuCode?: string, skuId: Code, productModelCode?: string, mobile?: string }>('/discountForSpu')

/** `commentPic` are addresses with commas between them. */
export interface ShopReviewRecord { createUser?: string, createTime?: Code, commentDetail?: string, commentPic?: string }

export const getComment = shopReq.post<ShopReviewRecord, { spuId: Code, pageNum: number, pageSize: number }>('/searchComment')

/** What the shop's people have set for its pages. */
export interface ShopPageConfigRecord {
  pdpServiceCopy?: string[]
  pdpPageConfig?: { viewPagerImg?: string, picType?: string, picJumpUrl?: string }[]
  /** What an empty cart recommends */
  goodsCarConfig?: { productSelectId?: Code }
  /** What stands below the words of the search page */
  searchPageConfig?: { productSelectId?: Code, viewPagerImg?: string, picType?: string, picJumpUrl?: string }
}

export const getConfig1 = shopReq.post<ShopPageConfigRecord, void>('/revurove/quroOtherConfig/findList')

/** Adds a favourite, or removes it if it was one. */
export const collectionApi = shopReq.post<unknown, { productSpuId: Code, userId: Code }>('/revurove/quroProductCollection/create')
export const quroProductCollection = shopReq.post<{ productSpuId?: Code }, { userId: Code, pageSize: number }>('/revurove/quroProductCollection/findList')
export const checkProductCollect = shopReq.post<{ spuId: Code, collect?: boolean }, { userId: Code, spuIdList: Code[] }>('/revurove/quroProductCollection/checkProductCollect')

export interface OrderedSku { skuId: Code, productType?: string, quantity: number, buyType: Code, checked?: boolean }

/** A promotion of the cart, or a word about one that is within reach. */
export interface CartPromotionRecord {
  id?: Code
  discountId?: Code
  discountName?: string
  discountTypeStr?: string
  /** 8: a coupon */
  discountType?: Code
  discountNoticeInfo?: string
  /** More goods would earn it. */
  showJump?: boolean
}

/** A line of an order; `buyType` 4 is a gift. */
export interface OrderLineRecord extends ShopProductRecord { buyType?: Code, realPrice?: Code, quantity?: number }

/** `discountType` 8 is a coupon, 9 a code, any other a promotion. `discountIntegral` are the points of a coupon that is counted in them. */
export interface ShopDiscountEntry { discountType?: Code, discountInfo: string, discountPrice?: number, discountIntegral?: number }

/** What goods would cost together. Money is in fen. */
export interface ShopPricingRecord {
  /** Without the freight */
  payAmount?: number
  expressPrice?: number
  /** All that is taken off in money */
  discountPrice?: number
  /** Points that promotions take off, and points to pay */
  deductIntegralNum?: number
  payIntegralNum?: number
  discountInfo?: ShopDiscountEntry[]
  discountNoticeList?: CartPromotionRecord[]
  quroOrderShopSkuList?: OrderLineRecord[]
}

interface PricingQuery { userPhone?: string, userId?: Code, discountCode?: string, orderSkuList: OrderedSku[], hideErr?: boolean }

/** Without an amount there is no price: it must not pass for nothing to pay. */
export const priced: ShopShape<ShopPricingRecord> = { needs: ['payAmount'] }

export const getDiscountList = shopReq.post<ShopPricingRecord, PricingQuery>('/preOrder', priced)
/** The same for parts, which the dealer sells. */
export const preOrderForDAP = shopReq.post<ShopPricingRecord, PricingQuery>('/preOrderForDAP', priced)
export const getDiscountListForAllGoodsCar = shopReq.post<CartPromotionRecord, PricingQuery>('/getDiscountListForAllGoodsCar')

export interface ShopUserRecord { id: Code, userId?: Code, token?: string, mobile?: string, userName?: string, userAvatar?: string }

/** The shop's own session for a user of the app. */
export const getUserByTokenApi = shopReq.post<ShopUserRecord, { token: string }>('/getUserByToken', { token: false })
export const userSendDiscountCoupon = shopReq.post<unknown, { userId: Code, mobile?: string, discountCode?: string }>('/userSendDiscountCoupon')

/** Whether the user is known by his real name: 99631001 not yet, 99631002 and 99631003 wrongly, 99631004 yes. */
export const qeyAuthResult = main.get<{ authResult: Code }, void>('/appuser/{apiVersion}/qeyAuthResult', {}, 'authResult')
