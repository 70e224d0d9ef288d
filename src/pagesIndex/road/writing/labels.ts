/** What kinds of stops there are. They seldom change, and the phone keeps them for two hours. */
import { queryRoadBookTopic } from '@/services/api/writing'

export interface ItineraryLabel {
  /** None where the author has written it himself */
  id: string | null
  name: string
  /** Its picture */
  cover?: string
  desc?: string
}

const CACHE_KEY = 'ROADBOOK_TAGS_CACHE'
const CACHE_DURATION = 7_200_000

function kept(): ItineraryLabel[] | undefined {
  try {
    const { data, timestamp } = JSON.parse(uni.getStorageSync(CACHE_KEY))
    return Date.now() - timestamp < CACHE_DURATION && Array.isArray(data) ? data : undefined
  }
  catch {}
}

export async function itineraryLabels(): Promise<ItineraryLabel[]> {
  const known = kept()
  if (known)
    return known
  const data = (await queryRoadBookTopic()).map(({ id, labelName: name, cover, labelDescri: desc }) => ({ id, name, cover, desc }))
  try {
    uni.setStorageSync(CACHE_KEY, JSON.stringify({ data, timestamp: Date.now() }))
  }
  catch {}
  return data
}

/** The label that an author means by what he has written, or else by what he has chosen; a text tells him what is missing. */
export function labelOf(text: string, chosen?: ItineraryLabel): ItineraryLabel | string {
  if (text)
    return /^[\u4E00-\u9FA5]+$/.test(text) ? { id: null, name: text } : '标签名只能输入中文'
  return chosen?.id ? chosen : '请选择一个标签或输入标签名'
}
