/** What the vehicles are and have, and those of others beside them. */
import type { Code } from '../records'
import { main } from '../clients/main'

const MARKED = '是'

export interface ConfigParamRow {
  config: string
  parms?: string
  /** "是": the row is a heading. */
  is_class?: string
  /** "是": the value stands out. */
  is_luminance?: string
  sort: number
}
export const isHeading = ({ is_class }: ConfigParamRow) => is_class === MARKED
export const standsOut = ({ is_luminance }: ConfigParamRow) => is_luminance === MARKED

export interface CompareModelRecord {
  /** The model's code */
  group_id: string
  modelName: string
  group_name: string
  GROUP_NAME?: string
  newConfigName?: string
}

/** Names of competitors, with "/" between them */
export interface CompetitorRecord { id: Code, COMPETE_SERIES_CODE: string }

const sorted = <A>(ask: (values: A) => Promise<ConfigParamRow[]>) => async (values: A) => (await ask(values)).sort((a, b) => a.sort - b.sort)

// Each table comes from an endpoint of its own, in any order.
export const getCompeteConfigApi = sorted(main.get.list<ConfigParamRow, { groupCode: string }>('/competeSeries/{apiVersion}/vehicleConfigLarge/{groupCode}'))
export const getCompareConfigApi = sorted(main.get.list<ConfigParamRow, { modelCode: string, modelName: string }>('/competeSeries/{apiVersion}/getCompeteConfig'))
export const querySeriesListApi = sorted(main.get.list<ConfigParamRow, { id: Code, seriesName: string }>('/competeSeries/{apiVersion}/querySeriesList'))

export const queryCompeteModelApi = main.get.list<CompareModelRecord, { seriesCode: Code }>('/competeSeries/{apiVersion}/queryListConfigSerise')
export const queryCompareModelApi = main.get.list<CompareModelRecord, { seriesCode: Code }>('/competeSeries/{apiVersion}/queryCompeteModel')
export const queryCompareSeriesApi = main.get.list<{ group_id: Code }, void>('/competeSeries/{apiVersion}/queryCompeteService')
export const queryCappCompeteApi = main.get.list<CompetitorRecord, { modelCode: string }>('/competeSeries/{apiVersion}/queryCappCompete', { COMPETE_SERIES_CODE: '' })
