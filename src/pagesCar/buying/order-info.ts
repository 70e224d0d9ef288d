import type { ConfigColorRecord, ConfigModelRecord, ConfigOptionRecord, ConfigTrimRecord } from '@/services/api/configurator'
import type { Code } from '@/services/records'
import { recall } from '@/platform/stored'
import { NO_1004 } from '@/services/words/constant'
import { add, mul, sub } from '@/services/words/numbers'

/** A vehicle in stock that is exactly the one configured. */
export interface StockMatchRecord { vin: string, materialId: string, displatArrivalTime: string }

export interface Configuration {
  model: ConfigModelRecord
  color: ConfigColorRecord
  trim: ConfigTrimRecord
  optional: ConfigOptionRecord[]
  match?: StockMatchRecord
}

/** The type of an option that belongs to its model unless the buyer takes it out */
export const INCLUDED = 98011006

/** The series, as the configurator was opened with it */
export interface Series { seriesId?: string, serCode?: string, salesType?: Code }

/** What the configurator hands to the order's page, under the key `CURRENT_ORDER_INFO`. */
export function orderInfo({ model, color, trim, optional, match }: Configuration, { seriesId = '', serCode = '', salesType = 0 }: Series) {
  return {
    seriesId,
    salesType: Number(model.salesType) ? model.salesType! : salesType,
    brandCode: model.configBrandCode ?? '',
    serCode,
    basePrice: model.basePrice,
    newConfigName: model.newConfigName,
    appletRemark: model.appletRemark ?? '',
    script: model.script ?? '',
    modelId: model.id,
    configModel: model.configModelCode,
    modelConfigDialogue: model.configDialogue ?? '',
    configColor: color.configColorCode,
    configTrim: trim.configTrimCode,
    optionalList: optional,
    earnestMoney: model.earnestMoney ?? 0,
    colorName: color.configColor,
    colorPrice: color.colorPrice ?? 0,
    thumbnail: color.detailPictureList?.[0] ?? '',
    trimName: trim.configTrim,
    trimPrice: trim.trimPrice ?? 0,
    isPresell: model.isPresell,
    isAppoint: model.isAppoint,
    materialId: match?.materialId || trim.materialId || '',
    vin: match?.vin ?? '',
    largeDepositAmount: model.largeDepositAmount ?? 0,
    displatArrivalTime: match?.displatArrivalTime ?? '',
  }
}

export type OrderInfo = ReturnType<typeof orderInfo> & { discountRate?: number, remark?: string }

const nothing = orderInfo({
  model: { id: '', configModelCode: '', newConfigName: '', basePrice: 0, isPresell: NO_1004, isAppoint: NO_1004 },
  color: { id: '', configColorCode: '', configColor: '' },
  trim: { id: '', configTrimCode: '', configTrim: '' },
  optional: [],
}, {})

export const readOrderInfo = (): OrderInfo => ({ ...nothing, ...recall('CURRENT_ORDER_INFO') })

interface Prices { basePrice: number, colorPrice?: number, trimPrice?: number }

/** Options are paid apart. */
export const totalOf = ({ basePrice, colorPrice, trimPrice }: Prices) => add(add(basePrice, colorPrice ?? 0), trimPrice ?? 0)

/** What the order is worth: a discount counts for the model alone, in whole yuan. */
export function orderAmount(order: Prices & { discountRate?: number }): number {
  const { basePrice, discountRate = 1 } = order
  return sub(totalOf(order), Math.round(sub(basePrice, mul(basePrice, discountRate))))
}
