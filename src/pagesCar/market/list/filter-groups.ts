import type { VehicleFilter } from '@/services/api/vehicle-market'
import { NO_1004, same, YES_1004 } from '@/services/words/constant'

type Field = keyof VehicleFilter

interface Group {
  key: string
  label: string
  title: string
  unit?: string
  /** Two of them are the bounds of a range. */
  fields: Field[]
  /** What its chips show and stand for, of the records that are offered */
  chips?: [textName: string, valueName: string]
  /** It is only there for some filters, and what it holds goes with it. */
  shown?: (filter: VehicleFilter) => boolean
}

/** Special vehicles of this type have been driven: only there age and mileage matter. */
export const isDriven = ({ type }: { type?: VehicleFilter['type'] }) => same(type, 99441003)

const age: Group = { key: 'age', label: '车龄', title: '车龄', unit: '（月）', fields: ['startCarAge', 'endCarAge'] }
const mileage: Group = { key: 'mileage', label: '里程', title: '里程', unit: '（万公里）', fields: ['startMileAge', 'endMileAge'] }
const models: Group[] = [
  { key: 'series', label: '车系', title: '车系', fields: ['seriesId'], chips: ['newConfigName', 'id'] },
  { key: 'models', label: '车款', title: '车款', fields: ['modelId'], chips: ['modelName', 'modelId'], shown: ({ seriesId }) => seriesId !== '' },
  { key: 'colours', label: '颜色', title: '外观 颜色', fields: ['color'], chips: ['colorName', 'colorCode'], shown: ({ modelId }) => modelId !== '' },
]

export const usedGroups: Group[] = [
  { key: 'city', label: '车源地', title: '所在城市', fields: ['city'] },
  age,
  mileage,
  ...models,
]

export const specialGroups: Group[] = [
  { key: 'types', label: '类型', title: '交易类型', fields: ['type'], chips: ['value', 'code'] },
  { ...age, shown: isDriven },
  { ...mileage, shown: isDriven },
  ...models,
  { key: 'states', label: '是否预定', title: '是否预定', fields: ['matchState'], chips: ['label', 'value'] },
]

export const states = [{ label: '已预定', value: String(YES_1004) }, { label: '未预定', value: String(NO_1004) }]

export const cleared = (fields: Field[]): Partial<VehicleFilter> => Object.fromEntries(fields.map(field => [field, '']))

export type FilterGroup = Group
