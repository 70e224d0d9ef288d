/** A new vehicle, from its parts to its order. */
import type { Code } from '../records'
import { main } from '../clients/main'
import { user } from '../session'

export interface ConfigModelRecord {
  id: Code
  configModelCode: string
  newConfigName: string
  configSerCode?: string
  /** The series' id. Called so */
  newSerName?: Code
  /** The model's name on an order */
  configDialogue?: string
  configBrandCode?: string
  /** All amounts are in yuan. */
  basePrice: number
  /** What reserves a vehicle and is paid back on request */
  earnestMoney?: number
  /** What orders one */
  largeDepositAmount?: number
  /** Yes: it is built to order where no vehicle matches. */
  isCustomized?: Code
  isPresell?: Code
  isAppoint?: Code
  salesType?: Code
  /** What is special about it, one thing a line */
  remark?: string
  appletRemark?: string
  script?: string
  thumbnailFileName?: string
}

export interface ConfigColorRecord {
  id: Code
  configColorCode: string
  configColor: string
  colorPrice?: number
  /** A picture's address, or a colour without its "#" */
  colorRBG?: string
  detailPictureList?: string[]
  configSerCode?: string
}

export interface ConfigTrimRecord {
  id: Code
  configTrimCode: string
  configTrim: string
  trimPrice?: number
  trimRBG?: string
  detailPictureList?: string[]
  materialId?: string
}

export interface ConfigOptionRecord {
  optionCode: string
  optionName: string
  optionPrice: number
  /** It carries name and price. */
  thumbnailFileName: string
  /** 98011006: it belongs to the model unless the buyer takes it out. Spelled so */
  confugType: Code
}

/** What a vehicle in stock has to have, and where it is to arrive. */
export interface SaleModelWish {
  groupId: string
  cloCode: string
  tmoCode: string
  opoCode: string
  newConfigId: Code
  province: string
  city: string
}

export interface SaleModel {
  vin: string
  materialId: string
  colorCode: string
  trimCode: string
  /** When it could be there, in words */
  vehlDescribe?: string
}

/** A vehicle in stock that is nearly what the buyer wants. */
export interface RecommendVehicleRecord {
  groupName: string
  arrivingDate?: string
  colorName: string
  trimName: string
  basePrice: number
  fileUrl: string
  /** The model's code */
  groupId: string
  colorCode: string
  trimCode: string
  serCode: string
  /** The series' id */
  seriesConfigId: Code
}

export const getModelListApi = main.get.list<ConfigModelRecord, { seriesId: Code }>('/zvk/MaterialConfig/v2/getConfigModel/1/{seriesId}', {}, 'id', 'configModelCode')
export const getColorByModelApi = main.get.list<ConfigColorRecord, { configModelCode: string }>('/zvk/MaterialConfig/{apiVersion}/getConfigColor/{configModelCode}', {}, 'configColorCode')
export const getTrimByModelApi = main.get.list<ConfigTrimRecord, { configModelCode: string }>('/zvk/MaterialConfig/{apiVersion}/getConfigTrim/{configModelCode}', {}, 'configTrimCode')
export const getConfigOptionalApi = main.get.list<ConfigOptionRecord, { configModelCode: string }>('/zvk/MaterialConfig/{apiVersion}/getConfigOptional/{configModelCode}', {}, 'optionCode', 'optionPrice')
export const searchSaleModelApi = main.post<SaleModel, SaleModelWish>('/zvk/MaterialConfig/{apiVersion}/searchSaleModel')
export const getRecommendApi = main.post.list<RecommendVehicleRecord, SaleModelWish>('/zvk/MaterialConfig/{apiVersion}/getRecommend')
export const addWishListApi = main.post('/zvk/wishList/{apiVersion}/addWishList')

/** What is already known of a buyer: his papers, his store and who looks after him there. */
export interface CustomerRecord {
  customerName?: string
  phone?: string
  certificatesType?: Code
  certificatesCode?: string
  dealerCode?: string
  dealerName?: string
  dealerShortName?: string
  dealerCityId?: Code
  directStore?: Code
  soldBy?: string
  soldByName?: string
  /** The same for each store that knows him */
  customerDealerSoldByList?: { dealerCode: string, soldBy?: string, soldByName?: string }[]
}

const queryCustomerInfo = main.get<CustomerRecord, { oneId?: string }>('/queryCustomerInfo/{apiVersion}/queryCustomerInfo')
export const queryCustomerInfoApi = () => queryCustomerInfo({ oneId: user.value.oneId })

/** Who has invited the user, if anybody has */
export const getInviteCodeApi = main.get<{ inviteCode?: string }, void>('/inviteRelation/{apiVersion}/isInviterelation')
/** Fails for a code that nobody has. */
export const checkInviteCodeApi = main.get<unknown, { code: string }>('/inviteRelation/{apiVersion}/isInviteCode/{code}')

/** Where a store hands its vehicles over */
export interface DeliveryPoint { id: Code, warehouseCode: string, warehouseName: string, address?: string }
export const getDeliveryPoint = main.get<{ data?: DeliveryPoint[] }, { dealer: string }>('/queryWarehouse/{apiVersion}/queryDeliveryPoint')

export interface SalesConsultant { USER_ID: string, EMPLOYEE_NAME: string }
export const getEmployeeApi = main.get.list<SalesConsultant, { dealerCode: string }>('/vehicleBinding/getEmployeeMessageByDealerList')

/** `pageUrl` is the gateway's page for this order. */
export const orderBookApi = main.post<{ id: Code, pageUrl?: string }>('/orderBook/{apiVersion}/orderBook', {}, 'id')
export const certainBookApi = main.post<{ id: Code, tradeId: string, orderNum: string }>('/orderBook/{apiVersion}/certainBook', {}, 'id', 'orderNum', 'tradeId')
