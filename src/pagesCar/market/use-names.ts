import type { MarketKind } from './kinds'
import type { DictEntry } from '@/services/dictionary'
import { shallowRef } from 'vue'
import { inBackground } from '@/services/clients/failure'

/** Names for the codes of a kind's vehicles. Without them the vehicles show all the same. */
export function useNames({ names }: MarketKind) {
  const entries = shallowRef<DictEntry[]>([])
  inBackground(async () => entries.value = await names())
  return entries
}
