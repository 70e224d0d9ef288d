/** The accessory store for vehicles. Money is in yuan. */
import type { Code, PageQuery } from '../records'
import { main } from '../clients/main'

/** A vehicle that is bound ("loveCar"), or one that the user has ordered */
export interface CarStoreVehicleRecord {
  type?: string
  name: string
  VIN?: string
  /** Of its model */
  code: string
  seriesUrl?: string
  waishi?: string
  neishi?: string
  modelName?: string
}

export interface CarStoreTypeRecord { typeId: Code, name: string }

export interface CarStoreGoodsRecord {
  commodityId: Code
  commodityName: string
  mallCommodityImageDTO?: { imgPath: string }[]
  /** A reference price, in words */
  msrpPrice?: Code
  /** 99891001 money, 99891002 points, 99891003 either, 99891004 money of which points may take a part off */
  payType: Code
  integral?: Code
  specsDTO?: unknown[]
  /** Yes: an insurance */
  isOrinsurance?: Code
  readCount?: number
}

/** The goods of a type come by its sub-types. */
export interface CarStoreTypeGroup {
  typeId?: Code
  typeName: string
  malls: CarStoreGoodsRecord[]
}

export interface CarStoreImageRecord {
  id: Code
  /** 99801002 above the goods, 99801003 in their description, 99801005 a film, 99801006 its cover */
  imgType: Code
  imgPath: string
  /** The goods that it leads to */
  commodityId?: Code
}

export interface CarStoreSkuRecord {
  id: Code
  productNo: string
  specsType: string
  specsImage?: string
  specsPrice?: Code
  discountAmount?: Code
  integral?: Code
  leaveNum?: Code
  specsDescribe?: string
}

export interface CarStoreGoodsDetail {
  commodityId: Code
  commodityName: string
  /** Spelled so */
  commodityDescibe?: string
  payType: Code
  isOrinsurance?: Code
  /** 97052001: collected */
  userFlag?: Code
  serviceInfo?: string
  specialPrice?: Code
  imageDTOS: CarStoreImageRecord[]
  specsDTOS: CarStoreSkuRecord[]
}

/** What a benefit product brings */
export interface CarStoreEquityInfo {
  carModels?: { modelName: string, modelCode: string }[]
  /** days */
  term?: Code
  /** What has to be owned before */
  preProduct?: { product_name?: string, productId?: Code, serviceType?: Code }
  /** With commas between the names */
  productName?: string
  /** From a dealer's code to his name */
  allDealer?: Record<string, string>
}

export interface CarStoreCartLine {
  shopId: Code
  /** Of the SKU */
  specsId: Code
  commodityId: Code
  productNo: string
  commodityName: string
  specsType: string
  imgPath?: string
  num: number
  /** `constant.goodsProperty` */
  property: Code
  integral?: Code
}

interface GoodsFilter {
  orderBy: 'commodityWeightDesc'
  isRecommend?: string
  oneTypeId?: Code
  /** The codes of several models, with a comma behind each */
  modelCode?: string | null
}

export const getAllOneTypeIdAndName = main.get.list<CarStoreTypeRecord, void>('/mall/type/{apiVersion}/getAllOneTypeIdAndName')
export const queryRecommendCommodity = main.post.page<CarStoreGoodsRecord, GoodsFilter>('/commodity/{apiVersion}/queryRecommendCommodity')
export const queryCommodityInfoByType = main.post.list<CarStoreTypeGroup, PageQuery<GoodsFilter>>('/commodity/{apiVersion}/queryNewCommodityInfoByType', { malls: [] })
const newDetail = main.get<CarStoreGoodsDetail, { commodityId: Code }>('/commodity/{apiVersion}/newDetail/{commodityId}', { imageDTOS: [], specsDTOS: [] }, 'commodityId', 'payType')
export const getGoodsDetailApi = (commodityId: Code) => newDetail({ commodityId })

const getEquityInformation = main.post<Omit<CarStoreEquityInfo, 'preProduct'> & { preProduct?: CarStoreEquityInfo['preProduct'][] }, { productNo: string }>('/commodity/{apiVersion}/getEquityInformation/{productNo}')
export async function queryEquityInformation(productNo: string): Promise<CarStoreEquityInfo> {
  const { preProduct, ...info } = await getEquityInformation({ productNo }) ?? {}
  return { ...info, preProduct: preProduct?.[0] }
}

const getApplications = main.post.list<CarStoreVehicleRecord, void>('/commodity/{apiVersion}/getApplications')
/** The server writes something of its own and a hyphen before each name. */
export const getApplicationsApi = async () => (await getApplications()).map(({ name, ...vehicle }) => ({ ...vehicle, name: (name ?? '').replace(/^[^-]*-/, '') }))

/** 2: the goods are not made for this model. */
export const queryUserHasCar = main.post.value<Code, { productNo: string, commodityId: Code, modelCode: string }>('/commodity/{apiVersion}/getUserHasCar/{productNo}/{commodityId}/{modelCode}')
/** 2: the vehicle lacks what the benefit builds on. */
export const getGoodsIfExist = main.post.value<Code, { vin: string, productNo: string }>('/commodity/{apiVersion}/getIfExist/{vin}/{productNo}')
/** What a SKU costs for one vehicle, where that is something special */
export interface CarStoreVehiclePrice { type?: Code, amount: Code, discountType?: Code }
export const queryDiscountedPriceByVin = main.get<CarStoreVehiclePrice, { specsId: Code, vin: string }>('/commodity/{apiVersion}/queryDiscountedPriceByVin/{specsId}/{vin}', {}, 'amount')
/** An opaque text that tells the insurance's site about the vehicle */
export const queryReqApi = main.get.text<{ VIN: string }>('/vehicleBinding/queryReq')

export const joinShopCarApi = main.post<unknown, { commodityId: Code, num: number, userId?: Code, mallCommoditySpecsDTO: { id: Code } }>('/commodity/{apiVersion}/newShopCart')
export const getShopCarListApi = main.post<{ rows: CarStoreCartLine[], total?: Code }, { pageNum: number, pageSize: number, param: object }>('/commodity/{apiVersion}/shopCart/page', { rows: [] })
export const deleteShopCarGoodsApi = main.delete<unknown, { shopId: Code }>('/commodity/{apiVersion}/deleteShopCart/{shopId}')
export const addGoodsCollect = main.post<unknown, { commodityId: Code }>('/commodity/{apiVersion}/add')
export const delGoodsCollect = main.post<unknown, { commodityId: Code }>('/commodity/{apiVersion}/disCollec')
