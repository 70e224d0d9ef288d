/** Used cars and special vehicles are one market; what differs stands here. */
import type { FilterGroup } from './list/filter-groups'
import type { ModelCalls } from './model-choice'
import type { LabelOf } from '@/composables/use-labels'
import type { ContentBlock, MarketVehicle, SpecialVehicleRecord, UsedVehicleRecord, VehicleList } from '@/services/api/vehicle-market'
import type { Code, Page } from '@/services/records'
import * as api from '@/services/api/vehicle-market'
import { isYes } from '@/services/words/constant'
import { format_money } from '@/services/words/numbers'
import { isDriven, specialGroups, usedGroups } from './list/filter-groups'
import { ageText, byWeight, coverOf, grouped, line, mallCoverOf, mileageText, placeText } from './rules'

/** Dictionaries: of used cars' conditions, and of types of special vehicles */
const CONDITIONS = 5501
const TYPES = 9944

/** How a vehicle stands in a list. */
export interface VehicleCard {
  title: string
  tag?: string
  badge?: string
  lines: string[]
  guide?: string
  price: string
  place?: string
}

/** A part of a vehicle's page: a text, blocks, or the way to its inspection */
export interface VehicleSection { title: string, text?: string, blocks?: ContentBlock[], check?: boolean }

export interface MarketKind<T extends MarketVehicle = any> {
  /** Folder of its pages */
  home: string
  title: string
  /** Name, columns and first event of the detail, for the analytics */
  track: { list: [name: string, column: string, event: string], detail: [name: string, event: string] }
  banner: number
  /** The controls over the list: to sort and to narrow down */
  controls: [sort: string, filter: string]
  /** The list is built anew whenever it shows. */
  fresh?: boolean
  /** Series stand over the list as chips. */
  chips?: boolean
  /** The analytics hear of taps on banner, cards and collection. */
  reported?: boolean
  /** Codes of pictures count only as they are written. */
  strict?: boolean
  orderBy: Code
  groups: FilterGroup[]
  models: ModelCalls
  /** The dictionary of the codes on its cards */
  names: number
  list: VehicleList<T>
  detail: (vehicle: { id: Code }) => Promise<T | null>
  collection: (query: { numb: number, size: number, param: object }) => Promise<Page<T>>
  collect: (vehicle: T) => Promise<unknown>
  release: (vehicle: T) => Promise<unknown>
  mallCover: (vehicle: T) => string | undefined
  card: (vehicle: T, label: LabelOf) => VehicleCard
  /** The same in the collection */
  collected: (vehicle: T, label: LabelOf) => VehicleCard
  sections: (vehicle: T) => VehicleSection[]
}

const history = ({ repairHistory }: MarketVehicle) => ({ title: '维修历史', text: repairHistory })
const more = ({ moreInformationList }: MarketVehicle) => ({ title: '更多信息', blocks: byWeight(moreInformationList) })
const rights = ({ serviceInterestList }: MarketVehicle) => ({ title: '权益宣传', blocks: byWeight(serviceInterestList) })

export const usedCars: MarketKind<UsedVehicleRecord> = {
  home: '/pagesCar/usedCar',
  title: '',
  track: { list: ['官方二手车', '二手车', 'used_car_list_view_begin'], detail: ['二手车详情页', 'used_car_detail_view_begin'] },
  banner: 97251011,
  controls: ['综合排序', '更多筛选'],
  fresh: true,
  orderBy: '',
  groups: usedGroups,
  models: { series: api.getSeriesListApi, models: api.getSecondHandModelListApi, colours: api.getCarColorListApi },
  names: CONDITIONS,
  list: api.queryUsedCarApi,
  detail: api.getCappSecondHandVehicleInfoApi,
  collection: api.getCollectSecondHandListApi,
  collect: ({ id }) => api.collectSecondHandApi({ id: id! }),
  release: ({ id }) => api.cancelCollectSecondHandApi({ id: id! }),
  mallCover: vehicle => coverOf(vehicle),
  card: (vehicle, label) => ({
    title: usedTitle(vehicle, label),
    lines: [line(ageText(vehicle), mileageText(vehicle))],
    price: `¥ ${grouped(vehicle.price)}`,
  }),
  collected: vehicle => ({
    tag: '二手车',
    title: vehicle.modelName ?? '',
    lines: [line(vehicle.colorName, vehicle.trimName), line(ageText(vehicle), mileageText(vehicle))],
    price: `¥ ${format_money(vehicle.price)}`,
  }),
  sections: vehicle => [
    history(vehicle),
    more(vehicle),
    { title: '检测信息', check: Boolean(vehicle.reportInfo && vehicle.reportPDF?.length) },
    rights(vehicle),
  ],
}

export const usedTitle = ({ carCondition, modelName }: UsedVehicleRecord, label: LabelOf) => [label(CONDITIONS, carCondition), modelName].filter(Boolean).join(' ')

/** The last part of its type's name: of "精选车-房车" the tag says "房车". */
export const specialTag = ({ type }: SpecialVehicleRecord, label: LabelOf) => label(TYPES, type).split('-').pop()!

export const specialCars: MarketKind<SpecialVehicleRecord> = {
  home: '/pagesCar/specialCar',
  title: '车型详情',
  track: { list: ['精选车商城', '精选车商城', 'selected_cars_mall_list_view_begin'], detail: ['车型详情', 'selected_cars_mall_detail_view_begin'] },
  banner: 97251009,
  controls: ['排序', '筛选'],
  chips: true,
  reported: true,
  strict: true,
  orderBy: '99511002',
  groups: specialGroups,
  models: { series: api.getSeriesList, models: api.SpecialVehicleGetModelList, colours: api.SpecialVehicleGetColorList },
  names: TYPES,
  list: api.cAppGetAlreadyListedVehicle,
  detail: api.cAppGetSpecialVehicleDetail,
  async collection(query) {
    const { rows, total } = await api.getSpecialVehicleCollect(query)
    return { rows: rows.map(row => ({ ...row, id: row.specialId! })), total }
  },
  collect: ({ colorName, modelId, seriesId, trimName, vin }) => api.addWishList({ wishType: 1, colorName, modelId, seriesId, trimName, vin }),
  release: ({ vin }) => api.deleteByVin([vin!]),
  mallCover: mallCoverOf,
  card: (vehicle, label) => ({
    tag: specialTag(vehicle, label),
    badge: isYes(vehicle.matchState) ? '已预定' : '',
    title: vehicle.modelName ?? '',
    lines: [isDriven(vehicle) ? line(`${vehicle.carAge ?? 0}个月`, mileageText(vehicle)) : '', line(vehicle.colorName, vehicle.trimName)],
    guide: `￥${format_money(vehicle.msrpPrice)}`,
    price: `¥ ${format_money(vehicle.specialPrice)}`,
    place: placeText(vehicle),
  }),
  collected: (vehicle, label) => ({
    tag: specialTag(vehicle, label),
    title: vehicle.modelName ?? '',
    lines: [line(vehicle.colorName, vehicle.trimName), isDriven(vehicle) ? line(ageText(vehicle), mileageText(vehicle)) : ''],
    price: `¥${format_money(vehicle.specialPrice)}`,
  }),
  sections: vehicle => [
    history(vehicle),
    { title: '检查信息', check: isYes(vehicle.isShowDetectionInfo) },
    more(vehicle),
    rights(vehicle),
  ],
}
