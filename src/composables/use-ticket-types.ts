import type { Code } from '@/services/clients/records'
import type { DictEntry } from '@/services/words/dictionary'
import { ref } from 'vue'
import { same } from '@/services/words/constant'
import { queryDictByTypeApi } from '@/services/words/dictionary'

/** The names of ticket types. Whoever buys a ticket has to know them; those that he has show without, too. */
export function useTicketTypes() {
  const types = ref<DictEntry[]>([])
  return {
    typeName: (type?: Code) => types.value.find(({ code }) => same(code, type))?.value ?? '',
    learnTypes: async () => void (types.value = await queryDictByTypeApi(9734, false)),
  }
}
