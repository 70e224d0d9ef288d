/** What the feeds show: contents, videos, topics, and the banners and entries above them. */
import type { Code } from '../records'
import type { DraftRecord } from './publications'
import type { Publisher } from './social'
import { main } from '../clients/main'

export interface Topic {
  id: string
  topicName: string
  /** 12781002: it has ended. */
  isValid?: Code
}

interface Picture {
  fileUrl?: string
  file_path?: string
  /** Of a video */
  coverImg?: string
}

/** Something to read, as lists show it. */
export interface ContentCardRecord extends Publisher {
  objectId: string
  /** 97011001 article, 97011002 road book, 97011004 video */
  objectType?: Code
  /** 12781001: it stands for an album. */
  isAlbum?: Code
  albumId?: string
  title?: string
  desc?: string
  contentFileDTOList?: Picture[]
  fileList?: Picture[]
  /** The next five are of road books. */
  coverImg?: string
  travelDays?: Code
  endPositionName?: string
  endLatitude?: string
  endLongitude?: string
  topicList?: Topic[]
  commentCount?: Code
  likeCount?: Code
  collectCount?: Code
  isLike?: Code
  isCollect?: Code
}

/** Fields that hold an empty text don't count. */
export interface ContentFilter {
  displayChannel: Code
  /** Which of the editors' or the newest */
  displayRange?: Code
  objectType?: Code
  /** 98901001: by people whom the user follows */
  isFriend?: Code
  /** Four digits */
  city?: string
  /** The same, for whatever has to do with the city and not only for road books */
  bigCity?: string
  topicId?: string
  selectedRouteId?: string
}

export const queryPage = main.post.page<ContentCardRecord, ContentFilter & { status: string }>('/content/queryPage')

export interface AdventureVideoRecord {
  id: string
  title: string
  avatar?: string
  nickName?: string
  userType?: Code
  certifyType?: Code
  playCount?: number
  /** 97451001: for lists, 97451002: for the carousel */
  adventureItemAttachDTO?: { attachType: Code, filePath: string }[]
}

interface VideoFilter {
  userId: '0'
  displayChannel?: Code
  /** A label's id, -1 for people whom the user follows */
  videoType?: string
  isRecommend?: Code
}

export const tutorialGetList = main.post.page<AdventureVideoRecord, VideoFilter>('/tutorial/queryPage')
export const tutorialGetLabelList = main.post.page<{ id: string, typeName: string }>('/tutorial/getLabelList')

export interface BannerSlide {
  imgUrl: string
  name?: string
  subTitle?: string
  appUrl?: string
  type?: Code
  /** In place of both: an address, or a page of the app */
  url?: string
  /** The activity that analytics report */
  text?: string
}

export interface BannerRecord {
  isCarousel: Code
  /** Seconds */
  carouselInterval: Code
  pointDetails: BannerSlide[]
}

export const getBannerByCAPP = main.get<BannerRecord, { position: Code, displayChannel: Code, useRange: Code }>('/BannereManage/v1/getBannerByCAPP', { pointDetails: [] })
export const getLocalBannerByCAPP = main.get.list<Omit<BannerRecord, 'pointDetails'> & { list: BannerSlide[] }, { cityCode: Code, displayPosition: Code, useRange: Code }>('/BannereManage/v1/getLocalBannerByCAPP', { list: [] })

/** A shortcut under the banner. */
export interface DiamondEntry {
  id: string
  preview: string
  diamondName: string
  appPageUrl?: string
  jumpType: Code
  /** 12781001: for users only */
  needAuthorization?: Code
}

export const queryDiamond = main.post.list<DiamondEntry, { applyPlatform: string, location: Code, plateState: string }>('/diamondPlate/queryDiamond')

export interface TopicRecord {
  id: string
  topicName: string
  totalReadCount: number
  articleCount?: number
  topicExplain?: string
  detailMapUrl?: string
  isHot?: number
  isNew?: number
  isTop?: number
}

/** The topics by rank: all, the one with this id, or those with this in their name that an author may choose. */
export const queryTopicSort = main.post.list<TopicRecord, { id?: string, topicName?: string, isSendArticle?: 1 }>('/topic/queryTopicSort')
/** The picture above all topics. */
export const queryTopicCoverApi = main.post<{ detailMap?: string }>('/topic/queryTopicCover')

/** The editors' collection of road books. */
export interface RouteCollection {
  id: string
  routesName: string
  imageUrl: string
  /** For the list of collections */
  diamondImage: string
}

/** All collections, or the one with this id. */
export const queryRoutesSort = main.post.list<RouteCollection, { id?: string }>('/selectedRoutes/queryRoutesSort')

// Before something is written, what is still unfinished.
export const queryIsHasDraft = main.get<{ isHasDraft: Code }, void>('/roadbook/v2/isHasDraft')
export const queryDraftListApi = main.post.list<DraftRecord>('/articleManage/{apiVersion}/draftList')

/** Counts the scan of a code that leads into the app; 0 for a visitor. */
export const addQrStatisticsByApplet = main.post<unknown, { qrCodeId: string, userId: Code }>('/qrStatistics/v1/addQrStatisticsByApplet/{qrCodeId}/{userId}')
