/*
 * Loads a route for a page and keeps track of how far its driver is from the meeting point. The
 * first load waits a short time for the place, reads the route with it and then begins the page
 * view, which needs the route's name. Locating updates a shared place from which the distance is
 * computed, so the distance can change without another read.
 */
import type { OffroadRouteRecord } from '@/services/api/offroad'
import type { CityRecord } from '@/services/places/location'
import { onLoad, onUnload } from '@dcloudio/uni-app'
import { computed, ref, shallowRef } from 'vue'
import { useStay } from '@/composables/timers'
import { useLoad } from '@/composables/use-load'
import { useTrack } from '@/composables/use-track'
import { onUserChange } from '@/composables/user-change'
import { saveUserActiveFlow } from '@/services/api/common'
import { queryRouteDetail } from '@/services/api/offroad'
import { inBackground, needed, quietly, within } from '@/services/clients/failure'
import { useQuery } from '@/services/navigation'
import { getCurrentLocation } from '@/services/places/location'
import { user } from '@/services/session'
import { distanceTo } from './check-point'

/** ms that the page waits for the place. The distance can follow, the route cannot. */
const PATIENCE = 3000

type Place = Pick<CityRecord, 'longitude' | 'latitude'>

/** The route that the page was opened for, and how far away its driver is. */
export function useRoute() {
  const query = useQuery<{ id: string, from: string }>()
  const route = ref<OffroadRouteRecord>()
  const place = shallowRef<{ longitude: number, latitude: number }>()
  // NaN until both the route and the place are known, so whoever compares it must expect that.
  const distance = computed(() => route.value ? distanceTo(route.value, place.value) : Number.NaN)
  const properties: Record<string, unknown> = {}
  const track = useTrack('线路详情', properties)
  /** Where he was when the page opened */
  let start: Place | undefined

  async function locate(anew = true) {
    const { longitude, latitude }: Place = await quietly(getCurrentLocation({ anew, tip: '请授权定位功能，用于获取准确的位置信息', silent: true }), {})
    // The coordinates may come as text and are turned into numbers. If either is missing, the last
    // place is cleared rather than kept.
    place.value = longitude && latitude ? { longitude: Number(longitude), latitude: Number(latitude) } : undefined
    return place.value
  }

  async function read() {
    // Later reads send the place from the opening too, not the one last located. Without one, both
    // fields are empty texts.
    const { longitude = '', latitude = '' } = start ?? {}
    route.value = await needed(queryRouteDetail({ id: query.id ?? '', longitude: String(longitude), latitude: String(latitude) }))
  }

  function begin() {
    const { id, routeName } = route.value!
    const { from = '' } = query
    Object.assign(properties, {
      articleId_var: id,
      articleName_var: routeName,
      request_source_var: from,
      signInUsername_var: user.value.nickName ?? '',
      signInUseroneid_var: user.value.oneId ?? '',
      column_level_1: from,
      column_level_2: from === '探享' ? '越野线路' : from,
    })
    track.trackViewBeginEvent('lineroad_page_view_begin')
  }

  const page = useLoad(async () => {
    // Once found, the start is kept when the page loads again. If the wait ran out or no place was
    // found, it stays undefined and the next load tries anew.
    start ??= await quietly(within(PATIENCE, locate(false)), undefined)
    // It has to finish before the view begins, since begin takes the route as given.
    await read()
    begin()
  })

  onLoad(() => page.load())
  // Only the route is read again, as it holds the user's own count. The page view is not begun a
  // second time.
  onUserChange(() => inBackground(read))
  onUnload(track.trackViewEndEvent)
  useStay(10, () => saveUserActiveFlow('HYZ015'))

  return { query, route, place, distance, page, track, locate, read }
}
