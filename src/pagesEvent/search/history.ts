/** What has been looked for on this phone, newest first; each user and the visitors have a list of their own. */
import { isLogged, knownUserId } from '@/services/session'
import { readJson } from '@/services/words/texts'

export interface SearchHistoryEntry {
  /** ms, when it was kept */
  id: number
  keyWord: string
}

const keyOf = () => isLogged() ? `searchHistory_${knownUserId()}` : 'searchHistory'
const write = (entries: SearchHistoryEntry[]) => uni.setStorageSync(keyOf(), JSON.stringify(entries))

export function readHistory(): SearchHistoryEntry[] {
  const entries = readJson<SearchHistoryEntry[]>(uni.getStorageSync(keyOf()), [])
  return Array.isArray(entries) ? entries : []
}

export function addToHistory(keyWord: string) {
  const entries = readHistory()
  if (isLogged() && entries.length > 10)
    entries.pop()
  write([{ id: Date.now(), keyWord }, ...entries.filter(entry => entry.keyWord !== keyWord)])
}

export const removeFromHistory = (id: number) => write(readHistory().filter(entry => entry.id !== id))
export const clearHistory = () => uni.removeStorageSync(keyOf())
