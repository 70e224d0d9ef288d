/** What the user takes part in, online and with a ticket, as one kind of row. */
import type { JoinedOnlineActivity } from '@/services/api/homepage'
import type { OfflineTicketRecord } from '@/services/api/tickets'
import type { Code } from '@/services/records'
import { withCities } from '@/services/activities'
import { myActivityListApi } from '@/services/api/homepage'
import { myOfflineActivityListApi } from '@/services/api/tickets'
import { constant, same } from '@/services/words/constant'
import { timeOf } from '@/services/words/dates'

interface Row {
  /** The activity's */
  id: string
  activityName?: string
  activityStartTime: string
  activityEndTime: string
  activityCity?: string
  /** Its name */
  city?: string
  cover?: string
  appraiseId?: string
  appraiseShow?: Code
}

/**
 * A ticket record's own id is the ticket's. In a row `id` is the activity's, as it is online, and
 * the ticket's becomes `ticketId`; requests about a ticket need the latter.
 */
export type TicketRecord = Row & Omit<OfflineTicketRecord, keyof Row | 'activity_id' | 'activity_name' | 'start_time' | 'end_time' | 'activity_city'> & { type: 'offline', ticketId: Code }
export type OnlineRow = Row & { type: 'online', contentType?: Code, lotteryId?: Code }
export type MyActivity = TicketRecord | OnlineRow

/**
 * Missing times become empty strings, because `activitiesOf` calls `localeCompare` on them.
 */
function onlineRow({ id, activityName, activityStartTime, activityEndTime, activityCity, cover, contentType, lotteryId, appraiseId, appraiseShow }: JoinedOnlineActivity): OnlineRow {
  return { type: 'online', id, activityName, activityStartTime: activityStartTime ?? '', activityEndTime: activityEndTime ?? '', activityCity, cover, contentType, lotteryId, appraiseId, appraiseShow }
}

/**
 * `rest` carries the ticket's own fields, such as `pay_status` and `ticket_status`, which the
 * buttons read. It is spread first, so that the renamed fields after it win. `String` brings the
 * activity's id to the type that online rows have.
 */
function ticketRow({ id: ticketId, activity_id, activity_name: activityName, start_time, end_time, activity_city: activityCity, ...rest }: OfflineTicketRecord): TicketRecord {
  return { ...rest, type: 'offline', id: String(activity_id), ticketId, activityName, activityStartTime: start_time ?? '', activityEndTime: end_time ?? '', activityCity }
}

/**
 * The online list is asked for as a single page of up to 999 rows, and the offline one without
 * paging. Both end as the same kind of row, so the callers need not know which request was made.
 */
const ask: Record<MyActivity['type'], () => Promise<MyActivity[]>> = {
  online: async () => (await myActivityListApi({ numb: 1, size: 999 })).rows.map(onlineRow),
  offline: async () => (await myOfflineActivityListApi()).map(ticketRow),
}

/** Those of a kind, the latest first */
export async function activitiesOf(type: MyActivity['type']) {
  const rows = await withCities(await ask[type]())
  // The times are compared as text, which follows the calendar as long as they are written year
  // first: '2027-01-06 10:00:00' comes before '2027-01-04 10:00:00' here. Rows without a start end
  // up last.
  return rows.sort((a, b) => b.activityStartTime.localeCompare(a.activityStartTime))
}

/**
 * A ticket is past by its status even if its end still lies ahead; an online row goes by its end
 * alone. An end exactly at `now` is not past yet.
 */
export const isPast = (row: MyActivity, now = Date.now()) => (row.type === 'offline' && same(row.activity_status, constant.activityStausForOver)) || timeOf(row.activityEndTime) < now
