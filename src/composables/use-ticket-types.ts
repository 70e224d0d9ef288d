import type { Code } from '@/services/clients/records'
import { ref } from 'vue'
import { inBackground } from '@/services/clients/failure'
import { same } from '@/services/words/constant'
import { queryDictByTypeApi } from '@/services/words/dictionary'

/** The names of ticket types. Tickets show without them too, so nothing waits for them. */
export function useTicketTypes() {
  const types = ref<{ code: string, value: string }[]>([])
  inBackground(async () => types.value = await queryDictByTypeApi(9734, false))
  return (type?: Code) => types.value.find(({ code }) => same(code, type))?.value ?? ''
}
