/** Which part of a tab shows first, from a file that changes without a new app. */
import { config } from '../config'

interface TabConfigRecord {
  index?: { defaultTab?: number, road?: { defaultStick?: number } }
  community?: { defaultTab?: number, community?: { defaultStick?: number } }
}

const fallback: TabConfigRecord = {
  index: { defaultTab: 0, road: { defaultStick: 1 } },
  community: { defaultTab: 0, community: { defaultStick: 1 } },
}

let record: Promise<TabConfigRecord> | undefined

/** Asked for once in the run of the app, whatever comes of it. */
export function fetchConfig(): Promise<TabConfigRecord> {
  record ??= new Promise(done => uni.request({
    url: `${config.fileUrl}/app-asset/config/tab.json`,
    timeout: 5000,
    success: ({ statusCode, data }) => done(statusCode === 200 && data ? data as TabConfigRecord : fallback),
    fail: () => done(fallback),
  }))
  return record
}

export const getDefaultTab = async (page: 'index' | 'community') => (await fetchConfig())[page]?.defaultTab ?? 0

/** Of the road books, or of the community's recommendations. */
export async function getDefaultStick(feed: 'road' | 'community') {
  const { index, community } = await fetchConfig()
  return (feed === 'road' ? index?.road : community?.community)?.defaultStick ?? 0
}
