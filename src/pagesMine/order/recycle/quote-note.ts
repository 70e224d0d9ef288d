import type { TradeInQuoteRecord } from '@/services/api/trade-in'
import { quietly } from '@/services/clients/failure'
import { queryParams } from '@/services/dictionary'

export const usualNote = '如果需要置换新车，在后续二手车交易时可享受更多补贴'
const PARAM = 10000056

/** What stands above the quotes: the first one's word, or else everybody's. */
export async function noteFor([first]: TradeInQuoteRecord[]): Promise<string> {
  if (first?.cappQuoteNotes)
    return first.cappQuoteNotes
  const [record] = await quietly(queryParams([String(PARAM)]), [])
  return record ? record[PARAM] ?? '' : usualNote
}
