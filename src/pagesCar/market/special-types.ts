import type { DictEntry } from '@/services/dictionary'
import { Failure } from '@/services/clients/failure'
import { queryDictByTypeApi, queryParams } from '@/services/dictionary'
import { same } from '@/services/words/constant'

const NAMED = 99441001
const NAME = '10000039'

/** The types of special vehicles; one of them is named by a system parameter. */
export async function getSpecialCarType(): Promise<(DictEntry & { label?: string })[]> {
  const [types, [name]] = await Promise.all([queryDictByTypeApi(9944), queryParams([NAME])])
  if (!name)
    throw new Failure('queryParams 返回的数据无效')
  return types.map(type => same(type.code, NAMED) ? { ...type, label: name[NAME] ?? '' } : type)
}
