/** An activity as its page shows it, whichever of the two back-end records it came as. */
import type { FollowRules } from '@/composables/use-follow'
import type { OfflineActivity } from '@/services/api/activities'
import type { OnlineActivity } from '@/services/api/online-activity'
import type { Publisher } from '@/services/api/social'
import type { Code } from '@/services/records'
import { withQuery } from '@/services/words/address'
import { constant, same } from '@/services/words/constant'
import { getState } from '@/services/words/dates'
import { getValidAttachPathByType } from '@/services/words/texts'

/**
 * `offline` is set by `ofOffline` alone and holds the whole record, `activityDetail` by `ofOnline`
 * alone. Places, prices, points and buyers are worked out from `offline`, so they can be asked for
 * only where it exists.
 */
export interface ActivityDetail {
  id: string
  kind: 'online' | 'offline'
  activity_name: string
  start_time: string
  end_time: string
  filePath?: string
  smallFilePath?: string
  publisher: Publisher
  /** Neither over nor called off */
  open: boolean
  /** HTML, of an online one */
  activityDetail?: string
  offline?: OfflineActivity
}

/**
 * `fields` is spread last, so an `id` or `activitytype` in it would replace the activity's own.
 */
export const routeOf = ({ id, kind }: Pick<ActivityDetail, 'id' | 'kind'>, fields: Record<string, unknown> = {}) => withQuery('/pagesEvent/activity/detail/detail', { id, activitytype: kind, ...fields })

const closed = [constant.activityStausForOver, constant.activityStausForCancel, constant.activityStausForInvalid]
/**
 * Open is whatever has none of the three closing codes, so a status that is not listed leaves an
 * activity open.
 */
const isOpen = (status?: Code) => !closed.some(code => same(code, status))

/**
 * A user comes before a signature, and `||` passes over empty strings as well. Id and name fall
 * back separately. `rest` is handed in because the two records name those fields differently:
 * `isFocus` in one is `hasFocus` in the other.
 */
function publisherOf({ userId, signatureId, nickName, signatureName, icon, userType, certifyType }: Partial<OfflineActivity>, rest: Pick<Publisher, 'publishTime' | 'readCount' | 'isFriend'>): Publisher {
  return { publisher: userId || signatureId, userName: nickName || signatureName, icon, userType, certifyType, ...rest }
}

/**
 * The id is the one that was asked for, not one read from the record.
 */
export function ofOnline(id: string, record: OnlineActivity): ActivityDetail {
  const { activityName, activityStartTime, activityEndTime, thumbnail, smallFilePath, activityDetail, publishTime, readCount, isFocus, activity_status } = record
  return {
    id,
    kind: 'online',
    activity_name: activityName,
    start_time: activityStartTime,
    end_time: activityEndTime,
    filePath: thumbnail,
    smallFilePath,
    publisher: publisherOf(record, { publishTime, readCount, isFriend: isFocus }),
    open: isOpen(activity_status),
    activityDetail,
  }
}

/**
 * Only the first valid banner is used; if there is none, `filePath` stays undefined.
 */
export function ofOffline(id: string, offline: OfflineActivity): ActivityDetail {
  const { activity_name, start_time, end_time, smallFilePath, publish_time, view_count, hasFocus, activity_status } = offline
  return {
    id,
    kind: 'offline',
    activity_name,
    start_time,
    end_time,
    filePath: getValidAttachPathByType(offline.fileList, constant.activityAttchBanner)[0],
    smallFilePath,
    publisher: publisherOf(offline, { publishTime: publish_time, readCount: view_count, isFriend: hasFocus }),
    open: isOpen(activity_status),
    offline,
  }
}

/** Contents and activities have different codes for the same relation, and online activities have others again. */
export function followRules(kind: ActivityDetail['kind']): FollowRules<Publisher> {
  // The same pair serves as the values of `isFriend` and as the keys of the labels, so it has to
  // fit the record that `publisherOf` took the field from.
  const [followed, unfollowed] = kind === 'offline' ? [constant.addFocus, constant.cancelFocus] : [constant.isTrue, constant.isFalse]
  return { userId: ({ publisher }) => publisher, field: 'isFriend', labels: { [followed]: '已关注', [unfollowed]: '关注' }, followed, unfollowed, questions: { unfollow: '确定取消关注' } }
}

/**
 * Strings are converted before adding, or '20' and 10 would be joined instead of summed. What is
 * not a number adds 0.
 */
const sum = (numbers: unknown[]) => numbers.reduce<number>((all, number) => all + (Number(number) || 0), 0)

/**
 * With 20 and 10 places, 12 taken leave 18, and 35 taken leave 0 rather than -5. Without
 * arrangements `left` is 0 as well, but `full` stays false, so a caller must not take 0 left for
 * sold out.
 */
export function placesOf({ arrangeList = [], buyNums }: OfflineActivity) {
  const places = sum(arrangeList.map(({ maxLimit }) => maxLimit))
  const taken = Number(buyNums) || 0
  return { left: Math.max(0, places - taken), full: arrangeList.length > 0 && taken >= places }
}

/**
 * Without the length check an empty list would give Infinity, which is what `Math.min` returns for
 * no arguments.
 */
export const priceOf = ({ ticketList }: OfflineActivity) => ticketList?.length ? Math.min(...ticketList.map(({ ticketPrice }) => Number(ticketPrice))) : 0

/** `waits`: nobody can register yet, or no longer. `over`: the button stays, and does nothing. */
export function registration(activity: OfflineActivity) {
  // It is a truthy `signUpEnd` that lets people register, whatever the name suggests. An activity
  // without `arrangeList` never waits. `over` comes from the times alone, so both can be true at
  // once.
  const { arrangeList, signUpEnd, start_time, end_time } = activity
  return { waits: Boolean(arrangeList) && (!signUpEnd || placesOf(activity).full), over: getState(start_time, end_time) === 2 }
}

/** Whether somebody is among those whom it is for. A preview shows it as they see it. */
export function isCustomer({ ticket_buyers }: OfflineActivity, userType: Code | undefined, preview: boolean) {
  // An activity that names no buyers is for nobody, in a preview too. Otherwise the codes are
  // split at the commas: a user of type 97331003 matches the second of '97331001,97331003'.
  return Boolean(ticket_buyers) && (preview || ticket_buyers!.split(',').some(type => same(type.trim(), userType)))
}

/**
 * Zero is a limit like any other, so this cannot be a test for truthiness.
 */
const given = (limit: Code = '') => limit !== ''

/** Whether he has as many points as it asks for, and no more. */
export function hasPoints({ myCanUsePoint, lowerLimit, upperLimit }: OfflineActivity) {
  // Both limits are inclusive: between 100 and 500, exactly 100 or 500 points pass, and 99 or 501
  // do not. Missing points count as 0.
  const points = Number(myCanUsePoint) || 0
  return !(given(lowerLimit) && points < Number(lowerLimit)) && !(given(upperLimit) && points > Number(upperLimit))
}
