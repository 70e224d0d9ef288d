import type { Code } from '../records'
import type { Topic } from './feeds'
import { main } from '../clients/main'
import { privateReq } from '../clients/shop'

/** Who has published it, as the records of details name him. */
export interface Author {
  publisher: string
  nickName?: string
  certifyType?: Code
  userType?: Code
  signatureId?: string
  /** 97061001: the reader follows him. */
  hasFocus?: Code
  publishTime: string
}

/** A picture, a video, users who are called, or a card that leads elsewhere: told apart by `objectType`. */
export interface RoadBookPicture {
  objectType?: Code
  path?: string
  /** The file on the phone, while it is edited */
  previewUrl?: string
  first_screen_pic?: string
  objectParam?: string
  objectRemark?: string
  productCode?: string
  productId?: string
}

export interface ItineraryItem {
  labelId?: string
  labelName?: string
  labelCover?: string
  labelDesc?: string
  copmLabelCover?: string
  /** The place's address, else its name */
  positionName?: string
  /** 0 until a place is chosen */
  latitude?: Code
  longitude?: Code
  sort: number
  textAndpicture?: { text: string, textPictureSort: number, picture?: RoadBookPicture[] }[]
}

/** A topic as a road book is sent with it */
export interface TopicRef { topicId: string, topicName: string }

/** Exactly one day, "YYYY-MM-DD 00:00:00", with its stops. */
export type RoadBookDay = Record<string, ItineraryItem[] | undefined>

export interface RoadBookRecord extends Author {
  id: string
  title: string
  /** The cover */
  filePath: string
  smallFilePath?: string
  icon?: string
  readCount?: Code
  isRefinement?: Code
  /** Days in the order of their dates; their number is `travelDays`. */
  itemList: RoadBookDay[]
  travelDays?: number
  travelStartTime: string
  travelEndTime: string
  /** Who travelled: the text when read, the option's id when sent */
  travelFigure?: string
  travelFigureId?: string
  driverCar?: string
  vehicleId?: string
  content?: string
  /** 97071002 draft, 97071005 rejected, 97071007 waits for its review */
  publishStatus?: Code
  auditOpinion?: string
  endPositionName?: string
  endLatitude?: string
  endLongitude?: string
  topic?: string
  /** Read with `id` and `name`, sent with `topicId` and `topicName` */
  topicList?: ({ id?: string, name?: string } & Partial<TopicRef>)[]
}

export interface ArticleBlock {
  content_type: Code
  content?: string
  content2?: string
  file_name?: string
  first_screen_pic?: string
}

export interface ArticleRecord {
  content1: ArticleBlock[]
  content2: Author & {
    title: string
    cover?: string
    smallFilePath?: string
    icon?: string
    userName?: string
    nick_name?: string
    readCount?: Code
    isRefinement?: Code
    auditOpinion?: string
    isAnnualH5Article?: Code
  }
}

export interface VideoRecord extends Author {
  title: string
  content?: string
  avatar?: string
  smallFilePath?: string
  playCount?: Code
  topicList?: Topic[]
  adventureItemAttachDTO?: { attachType: number, filePath: string }[]
}

export interface SelectedRoute {
  id: string
  routesName: string
  /** 12781002: withdrawn */
  isValid?: Code
}

/** `isPC` is 12781001 for a preview of what is not published yet. */
interface DetailQuery { id: string, isPC?: Code }

export const roadBookDetail = main.get<RoadBookRecord, DetailQuery>('/roadbook/{apiVersion2}/detail/{id}', { itemList: [] }, 'id', 'itemList')
export const saveRoadBook = main.post.text<Partial<RoadBookRecord>>('/roadbook/{apiVersion2}')
export const queryByRoadBookId = main.post.list<SelectedRoute, { id: string }>('/selectedRoutes/queryByRoadBookId')
export const articleManageDetail = main.get<ArticleRecord, DetailQuery>('/articleManage/{apiVersion}/detail/{id}', { content1: [] }, 'content2')
export const videoDetailApi = main.get<VideoRecord, { id: string }>('/tutorial/detail/{id}')
export const queryTopicByIdAndType = main.post.list<Topic, { objectId: string, objectType: Code }>('/topic/queryTopicByIdAndType')

export const userReport = main.post<unknown, { reportUserId?: string, reportRemark: string, reportPic: string[] }>('/appuser/{apiVersion}/userReport')

export interface AnnualReport {
  openId: ''
  inChannel: 'app_social'
  inMethod: string
  inArticleTime: string
  /** 0: a user, 1: a visitor */
  flag: 0 | 1
}

export const reportH5Article = main.post<unknown, AnnualReport>('/homePage/{apiVersion}/reportH5Article')

/** Topics whose articles count for the browse tasks */
export const getQrSceneListApi = privateReq.get<{ name?: string }, void>('/admin/browse/topic/list')
export const taskBrowseReportApi = privateReq.post<unknown, { oneId: unknown, articleId: string, duration: number, topicName: string }>('/task/browse/report')

export interface AlbumEntry {
  id: string
  title: string
  introduce?: string
  aliyunUrl?: string
  /** What kind of link `appLink` is: a web address, or a page of the app */
  type: string
  appLink: string
  /** 12781002: taken down */
  isVisible?: Code
}

/** A collection that the editors have made. */
export interface AlbumRecord {
  id: string
  name: string
  introduce?: string
  aliyunUrl?: string
  smallFilePath?: string
  items: { id: string, name: string, sort: Code, items: AlbumEntry[] }[]
}

export const getalbumDetail = main.get<AlbumRecord, { id: string }>('/album/detail/{id}', { items: [] })
