/** What the shop's people put into its window. */
import type { Code } from '../records'
import { shopReq } from '../clients/shop'

/** Where a picture or a button leads: 1 article, 2 product, 3 product list, 4 nowhere, 5 coupon, 6 mini program */
interface Links {
  picType?: Code
  picJumpUrl?: string
  buttonType?: Code
  buttonJumpUrl?: string
  /** 1: there is a button */
  showButton?: Code
}

export interface MallBannerRecord extends Links {
  /** 2: a film, with the picture as its poster */
  viewPagerType?: Code
  viewPagerImg?: string
  viewPageVideo?: string
  picText?: string
  picColor?: string
}

export interface StoryPictureRecord extends Links { picUrl?: string }

/** A section under the banners. Fields end in the number of its kind: 1 new arrivals, 2 recommended, 3 story. */
export interface MallModuleRecord {
  componentType: Code
  /** 1: shown */
  showStatus?: Code
  /** The gap above, in rpx */
  paddingTop?: Code
  pic1?: string
  mainTitle1?: string
  mainColor1?: string
  subTitle1?: string
  subColor1?: string
  picSelectId1?: Code
  pic2?: string
  mainTitle2?: string
  mainColor2?: string
  navigationIdList?: Code[]
  mainTitle3?: string
  subTitle3?: string
  componentCPicInfoList?: StoryPictureRecord[]
}

export interface MallTabRecord {
  id: Code
  indexName: string
  /** 2: it leads into the mini program, to the page of `indexJumpUrl` */
  indexType?: Code
  indexJumpUrl?: string
  /** Seconds that a banner stays */
  viewPageTime?: number
  bannerList?: MallBannerRecord[]
  moduleList?: MallModuleRecord[]
}

export const getIndexConfigList = shopReq.post<MallTabRecord, { pageNum: number, pageSize: number, indexStatus?: string }>('/revurove/cache/quroIndexConfig/findList')

/** A selection of products under its name */
export interface MallNavigationRecord {
  id: Code
  navigationName: string
  /** The selection's id */
  linkUrl?: string
  /** The category with all of its kind */
  parentId?: Code
}

export const getNavigationList = shopReq.post<MallNavigationRecord, { idList?: Code[] }>('/revurove/cache/quroNavigation/findList')

export interface ShopSystemRecord {
  /** Who sees what is not published yet, with commas between the numbers */
  previewPhones?: string
  /** The shop's own web page of a product */
  jumpHtml?: string
  /** HTML */
  userAgreement?: string
}

/** A shop session that has ended does not end here. */
export const getSysConfigList = shopReq.post<ShopSystemRecord, void>('/revurove/quroSystemConfig/findList', { hideErr: true })

/** Icons that fall over the window. A field that is missing or 0 has a default. */
export interface AnimationConfigRecord {
  enabled?: boolean
  /** ms; 0 leaves this side open */
  startTime?: number
  endTime?: number
  icon?: string
  count?: number
  /** Seconds for the height of the screen */
  speed?: number
  /** Percent */
  opacity?: number
  /** rpx */
  size?: number
  /** 1 straight, 2 to either side, 3 to the right */
  trajectory?: number
  durationMode?: 'forever' | 'duration'
  durationSeconds?: number
  /** Degrees */
  rotationRange?: number
  /** 360: one swing a second */
  rotationSpeed?: number
  trajectoryType?: string
  trajectoryComplexity?: number
  verticalVariation?: number
  /** Degrees */
  phaseOffset?: number
  multiLayer?: boolean
  layerCount?: number
  /** rpx */
  swingAmplitude?: number
  horizontalFrequency?: number
  scaleVariation?: number
}

export const getHomeAnimationConfig = shopReq.post<{ configKey: string, configInfo?: string | AnimationConfigRecord }, { configKey: string }>('/revurove/quroConfig/findList', { token: false, hideErr: true })
