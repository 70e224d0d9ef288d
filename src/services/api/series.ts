import type { Code } from '../records'
import { main } from '../clients/main'

/** A picture or a film of a series. */
export interface SeriesMedia {
  /** 99201003 picture, 99201004 film */
  fileType: Code
  url: string
  /** A copy on the phone, shown in its place */
  tempFilePath?: string
}

/** A vehicle series on sale. */
export interface VehicleSeriesRecord {
  id: Code
  configSer: string
  configSerCode: string
  /** The name that people read */
  newConfigName: string
  thumbnailFileName?: string
  appletThumbnailFileName?: string
  isTestDrive?: Code
  isPresell?: Code
  isAppoint?: Code
  salesType?: Code
  isLeaveFunds?: Code
}

/** A series that may be driven before it is bought. */
export interface TestDriveSeries {
  seriesId: Code
  SeriesName: string
  appletThumbnailFileName?: string
  detailDrivePictureList?: string[]
  [field: string]: unknown
}

export const getSeriesApi = main.get.list<VehicleSeriesRecord, void>('/zvk/MaterialConfig/{apiVersion}/getSeries')
export const getSeriesDetailApi = main.get.list<SeriesMedia, { configSer: Code }>('/zvk/productDetail/v2/getSeriesDeatail', { url: '' })
export const getTestDriveSeriesApi = main.post.list<TestDriveSeries, void>('/customer/testDriveAppointmentCEnd/getVinSeries')

export interface TestDriveBooking {
  driveSeries: Code
  driveSeriesName: string
  phone: string
  referrerPhone: ''
  provinceId: ''
  cityId: ''
  inviteCode: string
  testType: Code
  /** Where the vehicle is to be brought */
  remark: string
  dealerCode: string
  dataSource: 17241001
}
export const testDriveAppointmentCEnd = main.post<{ appointmentId: Code }, TestDriveBooking>('/customer/testDriveAppointmentCEnd/add', {}, 'appointmentId')

export interface PromotionFileRecord {
  name?: string
  /** Stands in for a missing name in groups */
  content?: string
  fullPath: string
  appPageAddress?: string
  pageAddress?: string
}

/** A section of advertisements: 95571001 one picture, 95571002 a group, 95571003 slides, 95571004 quick icons. */
export interface PromotionModuleRecord {
  type: string
  name?: string
  title?: string
  jumpButtonRemark?: string
  promotionFiles?: PromotionFileRecord[]
}

export interface Promotion {
  /** The nearest dealer shows above the modules. */
  isShow?: Code
  promotionModules?: PromotionModuleRecord[]
}

export const getPromotionListApi = main.post<Promotion, void>('/promotion/{apiVersion}/getPromotionList2C')
export const getPromotionDetailApi = main.get<Promotion, { id: string }>('/promotion/{apiVersion}/queryPromotionDetail')

/** A model that has a manual. */
export interface ManualModelRecord {
  configModel: string
  configModelCode: string
  group_name: string
}

export const getModeNameV2Api = main.get.list<ManualModelRecord, { groupId: Code }>('/competeSeries/v2/getModeNameV2')
export const getMailUrlApi = main.get.text<{ modeCode: string }>('/competeSeries/{apiVersion}/getMailUrl')
/** Sends the manual by mail; the answer is empty when it went out. */
export const senMailApi = main.get.raw<unknown, { modeCode: string, userMail: string, modeName: string }>('/competeSeries/{apiVersion}/senMail')
