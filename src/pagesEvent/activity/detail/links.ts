/** What the links in an online activity's text do. They carry their data in place of an address. */
import type { ActivityDetail } from './record'
import type { ActivityLinkData } from '@/services/navigation/activity-links'
import { open, openLink } from '@/services/navigation'
import { handlecoupon, invited, lotteries, readLink } from '@/services/navigation/activity-links'
import { dispatcher } from '@/services/navigation/dispatcher'
import { showToast } from '@/services/notices/messages'
import { isLogged } from '@/services/session'
import { isOutside, parse, withQuery } from '@/services/words/address'
import { getState } from '@/services/words/dates'

export interface LinkContext {
  activity: ActivityDetail
  /** Where the reader comes from, for the lottery's analytics */
  columns: Record<string, string | undefined>
  showCoupon: () => void
  showMedia: (platform: string) => void
}

/** The editor leaves "&amp;" between the fields, and their values as they were typed. */
function whole(link = '') {
  // The entities have to go first, or `id=1&amp;name=x` would yield a field called `amp;name`.
  // `withQuery` then writes the fields anew, with a value such as `好 物` percent-encoded.
  const { path, fields } = parse(link.replace(/&amp;/g, '&'))
  return withQuery(path, fields)
}

/**
 * The crowd check runs before the lottery type is looked up, so somebody who is not invited gets
 * its notice even for a type without a page. `columns` is spread last and would win over a field
 * of the same name.
 */
async function openLottery({ lotteryType = '' }: ActivityLinkData, { activity: { id, activity_name }, columns }: LinkContext) {
  if (await invited(id) && lotteries[lotteryType])
    open(lotteries[lotteryType], { activityId: id, preview: 0, activityName: activity_name, ...columns })
}

async function askForPosts({ platform }: ActivityLinkData, { activity, showMedia }: LinkContext) {
  if (await invited(activity.id) && platform)
    showMedia(platform)
}

interface Way {
  /** A visitor logs in first, and comes back to the activity. */
  login?: boolean
  go: (data: ActivityLinkData, context: LinkContext) => unknown
}

/**
 * Looked up by type and code, or for h5 by type and link type, and then by type alone. So
 * `page/mallActivity` opens for visitors, while a page with an unknown code falls to `page` and
 * needs a login. There is no plain `custom`, so an unknown custom code does nothing.
 */
const ways: Record<string, Way> = {
  'page/mallActivity': { go: ({ path }) => openLink(whole(path), { page: 'app' }) },
  'page/mallProduct': { login: true, go: ({ path }) => openLink(whole(path), { page: 'app' }) },
  'page': { login: true, go: ({ path }) => openLink(whole(path)) },
  'h5/20001001': { go: ({ path = '' }) => isOutside(path) && open(path.replace(/&amp;/g, '&')) },
  'h5': { go: ({ appPath }) => openLink(whole(appPath)) },
  'custom/card': { go: async (_, { activity, showCoupon }) => await handlecoupon(activity.id, 'coupon') && showCoupon() },
  'custom/socialMedia': { login: true, go: askForPosts },
  'custom/lottery': { login: true, go: openLottery },
}

export async function followLink(text: string, context: LinkContext) {
  const { start_time, end_time } = context.activity
  const state = getState(start_time, end_time)
  // State 0 is before the start and 2 after the end. This comes before the link is read, so
  // outside the activity's time every link gives the same message and nobody is sent to log in.
  if (state === 0 || state === 2)
    return showToast(state ? '活动已结束' : '活动暂未开始')
  const data = readLink(text)
  const { type = '', code, linkType } = data ?? {}
  // An h5 link without a link type makes the key `h5/undefined`, which misses and falls back to
  // `h5`. Unreadable data leaves the type empty and finds nothing.
  const way = ways[`${type}/${type === 'h5' ? linkType : code}`] ?? ways[type]
  if (!data || !way)
    return
  // The dispatcher is told nothing about the link, and the way is not run for a visitor.
  if (way.login && !isLogged())
    dispatcher()
  else
    await way.go(data, context)
}
