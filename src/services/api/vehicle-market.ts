/** Used cars and special vehicles that the brand offers. */
import type { Code, PageQuery } from '../records'
import { main } from '../clients/main'

/** What narrows a list down; an empty text is not set. Ages count months, distances 10,000 km. */
export interface VehicleFilter {
  type: Code
  city: string
  /**
   * One series here; `VehicleQuery` leaves this field out and carries a list in `series` instead.
   */
  seriesId: Code
  modelId: Code
  color: Code
  /**
   * Cars two to three years old are 24 and 36 here, written as text, so that an empty bound
   * differs from a bound of 0.
   */
  startCarAge: string
  endCarAge: string
  /**
   * From 30,000 to 50,000 km is 3 and 5.
   */
  startMileAge: string
  endMileAge: string
  matchState: Code
}

/**
 * The filter as the lists take it: `seriesId` gives way to `series`, which can name several at
 * once, and `orderBy` is added. Spreading a `VehicleFilter` into it would carry `seriesId` along,
 * so convert that field.
 */
export interface VehicleQuery extends Omit<VehicleFilter, 'seriesId'> {
  series: Code[]
  orderBy: Code
}

/**
 * Text and file address are both optional, so whoever shows a block has to cope with either one
 * missing.
 */
export interface ContentBlock { weight?: Code, contentType: Code, content?: string, downloadAddress?: string }

/** What both kinds of vehicles have in common. Flags are `YES_1004` or `NO_1004`. */
export interface MarketVehicle {
  /** Without one it has been taken off sale. */
  id?: Code
  vin?: string
  isShowVin?: Code
  seriesId?: Code
  modelId?: Code
  modelName?: string
  colorName?: string
  trimName?: string
  mileage?: Code
  carAgeYears?: Code
  carAgeMonths?: Code
  listingDate?: string
  /** Empty: sold nationwide */
  cityName?: string
  repairHistory?: string
  isCollect?: Code
  /** The pictures are the model's drawings, not photographs of the vehicle. */
  isModelConfigurationDiagram?: Code
  thumbnailFileName?: string
  downloadAddress?: string
  colorList?: string[]
  trimList?: string[]
  vehicleLiveShotList?: { contentType: Code, downloadAddress: string }[]
  moreInformationList?: ContentBlock[]
  serviceInterestList?: ContentBlock[]
  vehicleQuality?: Code
  reportInfo?: string
  reportPDF?: { downloadAddress: string }[]
  maintenanceHistoryList?: { maintenanceType?: string, balanceTime?: string, labourNames?: string, partNames?: string }[]
  pdidetectionHistoryList?: { executeDate?: string, acceptanceDecision?: Code }[]
}

/**
 * Its price is in `price`; a special vehicle has `msrpPrice` and `specialPrice` instead, so code
 * for both kinds cannot read one field.
 */
export interface UsedVehicleRecord extends MarketVehicle {
  carCondition?: Code
  price?: Code
  emissionStandards?: string
  warrantyRemark?: string
  showWarrantyProduct?: Code
  jumpAllowed?: Code
  jumpUrl?: string
  partnerId?: Code
  partnerName?: string
}

export interface SpecialVehicleRecord extends MarketVehicle {
  /** Its id in the collection */
  specialId?: Code
  type?: Code
  /** Months */
  carAge?: Code
  msrpPrice?: Code
  specialPrice?: Code
  deposit?: Code
  province?: string
  /** Yes: somebody has it. */
  matchState?: Code
  cruisingRange?: Code
  expiryTime?: string
  isShowDetectionInfo?: Code
  isOpenCappOrder?: Code
  importTime?: Code
  configSer?: Code
  configModel?: Code
  configColor?: Code
  configTrim?: Code
  configBrand?: Code
  materialId?: Code
  isWhetherStoreStock?: Code
  dealerCode?: string
  dealerShortName?: string
  directStore?: Code
  cityId?: Code
}

/**
 * The choices build on each other: a series' `id` asks for its models, and a model's `modelId` for
 * its colours. A new series therefore makes the model and colour chosen before it stale.
 */
export interface SeriesChoice { id: Code, newConfigName: string }
export interface ModelChoice { modelId: Code, modelName: string }
export interface ColorChoice { colorCode: Code, colorName: string }

export interface WarrantyProduct {
  id: Code
  name: string
  price: Code
  is_base_ext: Code
  updated_at: string
}

/**
 * Both markets' lists have this one shape, so the same page can be given either. Each filter field
 * may be left out, and `total` may be missing, so the end of a list cannot rest on it alone.
 */
export type VehicleList<T> = (query: PageQuery<Partial<VehicleQuery>>) => Promise<{ rows: T[], total?: number }>

/**
 * The annotation gives the row and query types; the call itself names none.
 */
export const queryUsedCarApi: VehicleList<UsedVehicleRecord> = main.post.page('/SecondHandVehicle/{apiVersion}/getAppSecondHandList')
export const getCappSecondHandVehicleInfoApi = main.get<UsedVehicleRecord, { id: Code }>('/SecondHandVehicle/{apiVersion}/getCappSecondHandVehicleInfo/{id}')
/**
 * The answer is untyped, so a page that shows `isCollect` has to change its own record after this
 * call or the one that cancels it.
 */
export const collectSecondHandApi = main.post<unknown, { id: Code }>('/SecondHandVehicle/{apiVersion}/collectSecondHand/{id}')
export const cancelCollectSecondHandApi = main.post<unknown, { id: Code }>('/SecondHandVehicle/{apiVersion}/cancelCollectSecondHand/{id}')
export const getCollectSecondHandListApi = main.post.page<UsedVehicleRecord>('/SecondHandVehicle/{apiVersion}/getAppCollectSecondHandList')
export const getSeriesListApi = main.get.list<SeriesChoice>('/SecondHandVehicle/{apiVersion}/getSeriesList')
export const getSecondHandModelListApi = main.get.list<ModelChoice, { seriesId: Code }>('/SecondHandVehicle/{apiVersion}/getModelList/{seriesId}')
export const getCarColorListApi = main.get.list<ColorChoice, { modelId: Code }>('/SecondHandVehicle/{apiVersion}/getColorList/{modelId}')
/** `age` in years, with their fraction */
export const queryExtByUserApi = main.post.list<WarrantyProduct, { series?: Code, mile?: Code, age: number }>('/SecondHandVehicle/{apiVersion}/queryExtByUser')

/**
 * Takes the same query as `queryUsedCarApi`, but its rows are special vehicles with fields of
 * their own.
 */
export const cAppGetAlreadyListedVehicle: VehicleList<SpecialVehicleRecord> = main.post.page('/SpecialVehicle/{apiVersion}/cAppGetAlreadyListedVehicle')
export const cAppGetSpecialVehicleDetail = main.get<SpecialVehicleRecord, { id: Code }>('/SpecialVehicle/{apiVersion}/cAppGetSpecialVehicleDetail/{id}')
export const getSpecialVehicleCollect = main.post.page<SpecialVehicleRecord>('/SpecialVehicle/{apiVersion}/getSpecialVehicleCollect')
/**
 * Special vehicles have their own series, models and colours under their own path;
 * `getSeriesListApi` and its fellows ask the used cars' path.
 */
export const getSeriesList = main.get.list<SeriesChoice>('/SpecialVehicle/{apiVersion}/getSeriesList')
export const SpecialVehicleGetModelList = main.get.list<ModelChoice, { seriesId: Code }>('/SpecialVehicle/{apiVersion}/getModelList/{seriesId}')
export const SpecialVehicleGetColorList = main.get.list<ColorChoice, { modelId: Code }>('/SpecialVehicle/{apiVersion}/getColorList/{modelId}')

/**
 * The type admits no `wishType` but 1. The picked fields stay optional, so the compiler does not
 * notice a missing `vin`, though `deleteByVin` goes by it.
 */
export const addWishList = main.post<unknown, { wishType: 1 } & Pick<SpecialVehicleRecord, 'colorName' | 'modelId' | 'seriesId' | 'trimName' | 'vin'>>('/zvk/wishList/{apiVersion}/addWishList')
/**
 * The body is a bare array of VINs, not an object with a named field, so a single one has to be
 * wrapped too.
 */
export const deleteByVin = main.post<unknown, string[]>('/zvk/wishList/{apiVersion}/deleteByVin')
