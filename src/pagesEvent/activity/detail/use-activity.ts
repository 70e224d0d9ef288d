/*
 * Finds the activity that a page was opened for, loads it and frames the visit with analytics
 * events. The id and kind come from the query or a scanned scene, `find` asks the back end for
 * that kind, and `page` hands the result to the view. If there is none, the reader is told that it
 * is over and led to a list. `properties` is shared with the tracker and filled in place once a
 * record is there. `closed` stops an answer that arrives after the page has gone from starting a
 * new view.
 */
import type { ActivityDetail } from './record'
import type { Properties } from '@/services/analytics'
import { onLoad, onUnload } from '@dcloudio/uni-app'
import { computed } from 'vue'
import { latest } from '@/composables/latest'
import { useLoad } from '@/composables/use-load'
import { useTrack } from '@/composables/use-track'
import { onUserChange } from '@/composables/user-change'
import { TRACK_KEY } from '@/services/activities'
import { activityDetailApi } from '@/services/api/activities'
import { onLineActivityDetailApi } from '@/services/api/online-activity'
import { inBackground, quietly } from '@/services/clients/failure'
import { useAuthStore } from '@/services/login/auth'
import { open, useQuery } from '@/services/navigation'
import { scannedPoster } from '@/services/navigation/attribution'
import { say } from '@/services/notices/messages'
import { isLogged, user } from '@/services/session'
import { decode, parse } from '@/services/words/address'
import { isYes } from '@/services/words/constant'
import { ofOffline, ofOnline } from './record'

/** The activity that the page was opened for: by its id, by a code, or by a poster. */
export function useActivity() {
  const query = useQuery<Record<'id' | 'activitytype' | 'preview' | 'from' | 'source' | 'columnLevel1' | 'columnLevel2' | 'columnLevel3' | 'scene', string>>()
  // A page opened by a scanned scene is never a preview, even if the query says so.
  const preview = computed(() => query.preview === '1' && !query.scene)
  const properties: Properties = {}
  let closed = false
  const track = useTrack('活动详情页', properties)

  async function wanted(): Promise<Record<string, string | undefined>> {
    if (!query.scene)
      return query
    const scene = decode(query.scene)
    // A poster's scene is looked up to learn the address behind it. Any other scene is itself a
    // query, such as `id=5&activitytype=online`, and gets a `?` in front so that it parses as one.
    return scene.startsWith('posterCode=') ? parse(await scannedPoster(scene, '/pagesEvent/activity/detail/detail')).fields : parse(`?${scene}`).fields
  }

  const isKnown = (kind = '') => ['online', 'offline'].includes(kind)

  // `look` lets only the two known kinds through, so whatever is not offline here is online.
  async function find(id: string, kind?: string): Promise<ActivityDetail | undefined> {
    if (kind === 'offline') {
      const found = await activityDetailApi({ id })
      return found ? ofOffline(id, found) : undefined
    }
    const found = await onLineActivityDetailApi({ id, userId: preview.value ? '' : user.value.id ?? '' })
    // An online activity that is not marked as shown counts as not found, except in a preview,
    // which also leaves the user's id out of the request.
    return found && (preview.value || isYes(found.isCappShow)) ? ofOnline(id, found) : undefined
  }

  async function leave() {
    await say('', { title: ' 活动已结束，期待下次同行！' })
    // A visitor may see the one list and not the other.
    open(isLogged() ? '/pages/activity/index' : '/pagesCommunity/activity/index', { refresh: 'online' }, { replace: true })
    // A list that lies below still shows it.
    uni.$emit('refreshActivity', { tab: 'online' })
  }

  function report({ id, kind, activity_name, start_time, offline, publisher }: ActivityDetail) {
    const { source, columnLevel1 = '', columnLevel2 = '', columnLevel3 = '' } = query
    // The tracker holds this very object, so it has to be filled, not replaced. Without a first
    // level the second and third are blanked, and `request_source` is left out.
    Object.assign(properties, {
      column_level_1: columnLevel1,
      column_level_2: columnLevel1 && columnLevel2,
      column_level_3: columnLevel1 && columnLevel3,
      column_level_4: '活动详情',
      activityName_var: activity_name,
      activityID_var: id,
      dealerRegion_var: '',
      dealerSecRegion_var: '',
      activityAddress_var: offline?.activity_address ?? '',
      activityDate_var: start_time,
      activityType_var: kind,
      publisher_var: publisher.userName,
      ...(columnLevel1 ? { request_source: source } : {}),
    })
    uni.setStorageSync(TRACK_KEY, properties)
    track.trackViewBeginEvent(kind === 'online' ? 'line_activity_page_view_begin' : 'local_activity_page_view_begin')
  }

  // A missing id or an unknown kind gives undefined without a request, and the page then treats it
  // like an activity that was not found.
  const look = latest(async () => {
    const { id, activitytype } = await wanted()
    return id && isKnown(activitytype) ? find(id, activitytype) : undefined
  })

  const page = useLoad(async () => {
    const found = await look()
    // The end of this view has been reported, and what a beginning leaves behind would be taken for the next activity's.
    if (closed)
      return
    // Leaving runs in the background, so the load does not wait for the message to be dismissed.
    found ? report(found) : inBackground(leave)
    return found
  })

  // Opened for nothing that is known, it has nothing to ask for.
  const load = () => query.scene || isKnown(query.activitytype) ? page.load() : undefined

  onLoad(() => {
    load()
    // Whom an activity is for may have changed since the login.
    if (!preview.value && isLogged())
      quietly(useAuthStore().refreshUser())
  })
  // The online request carries the user's id, so the answer may differ for another user.
  onUserChange(load)
  // `closed` is set before anything else, so a load still under way can neither report a beginning
  // after the end event nor write TRACK_KEY again once it is removed.
  onUnload(() => {
    closed = true
    uni.closePreviewImage({ fail: () => {} })
    uni.removeStorageSync(TRACK_KEY)
    track.trackViewEndEvent()
  })

  return { query, preview, page, track }
}
