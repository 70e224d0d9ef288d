import type { DictEntry } from '@/services/dictionary'
import type { Code } from '@/services/records'
import { onShow } from '@dcloudio/uni-app'
import { reactive } from 'vue'
import { quietly } from '@/services/clients/failure'
import { queryDictByTypeApi } from '@/services/dictionary'
import { getLabelByCode } from '@/services/words/texts'

/** The label of a code in one of the dictionaries that were asked for; an empty text where there is none, or none yet. */
export type LabelOf = (type: number, code?: Code) => string

/** Labels for coded values. A page that shows many records asks for them once, for all of them. */
export function useLabels(...types: number[]): LabelOf {
  const known = reactive<Record<number, DictEntry[]>>({})
  // What did not come is asked for again when the user is back; the rest lies on the phone.
  onShow(() => types.forEach(type => quietly(async () => known[type] = await queryDictByTypeApi(type))))
  return (type, code) => getLabelByCode(code ?? '', known[type] ?? []) ?? ''
}
