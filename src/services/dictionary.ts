/** Labels of coded values, and switches that change without a new app. */
import { Failure, noAnswer } from './clients/failure'
import { main } from './clients/main'
import { same } from './words/constant'

export interface DictEntry {
  code: string
  value: string
}

const CACHE = 'LocalDict'
type Cache = Record<string, DictEntry[]>

const fetchDict = main.get.list<Record<string, string>, { type: number | string }>('/app/common/queryDictByType?type={type}')

/** New kinds of tickets come with new activities: what was asked for earlier may lack them. */
const TICKETS = 9734

export async function queryDictByTypeApi(type: number | string, useCache = Number(type) !== TICKETS): Promise<DictEntry[]> {
  const stored = (uni.getStorageSync(CACHE) as Cache || {})[type]
  if (stored && useCache)
    return stored
  const answer = await fetchDict({ type })
  const list = answer.flatMap(record => Object.keys(record).sort().map(code => ({ code, value: record[code] })))
  // An empty answer is asked for again: stored, it would leave the pages without labels for good.
  if (list.length)
    uni.setStorage({ key: CACHE, data: { ...uni.getStorageSync(CACHE) as Cache, [type]: list }, fail: () => {} })
  return list
}

export async function getTypeNameByCode(type: number | string, code: number | string | undefined): Promise<string | undefined> {
  return (await queryDictByTypeApi(type)).find(entry => same(entry.code, code))?.value
}

/** System parameters: one record for each id, in the order asked, from the id to its text. */
export const queryParams = main.post.list<Record<string, string>, (number | string)[]>('/app/common/queryParams')

/** One system parameter's text; the default where the back end knows none. */
export async function systemParam(id: number | string, byDefault = ''): Promise<string> {
  const [record] = await queryParams([String(id)])
  return record?.[id] ?? byDefault
}

/** Several system parameters at once, by their ids. Where none comes, nobody knows what is switched off. */
export async function systemParams(...ids: number[]): Promise<Record<number, string | undefined>> {
  const records = await queryParams(ids.map(String))
  if (!records.length)
    throw new Failure(noAnswer)
  return Object.assign({}, ...records)
}
