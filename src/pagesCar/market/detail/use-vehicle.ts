import type { MarketKind } from '@/pagesCar/market/kinds'
import type { Properties } from '@/services/analytics'
import type { MarketVehicle } from '@/services/api/vehicle-market'
import { onLoad, onUnload } from '@dcloudio/uni-app'
import { computed, reactive, shallowRef, watch } from 'vue'
import { onShowAgain } from '@/composables/show-again'
import { useAction } from '@/composables/use-action'
import { useLabels } from '@/composables/use-labels'
import { useLoad } from '@/composables/use-load'
import { useTrack } from '@/composables/use-track'
import { onCollected, tellCollected } from '@/pagesCar/market/collected'
import { coverOf, pictureGroups } from '@/pagesCar/market/rules'
import { pause } from '@/platform/pause'
import { needed, quietly } from '@/services/clients/failure'
import { useQuery } from '@/services/navigation'
import { dispatcher } from '@/services/navigation/dispatcher'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'
import { isLogged } from '@/services/session'
import { isYes, NO_1004, same } from '@/services/words/constant'

/** ms after which a slow answer no longer keeps the user from the page */
const PATIENCE = 5000
const LOWEST_MILEAGE = '99511006'

/** The vehicle that a page's address names, with what the pages of both kinds do with it. */
export function useVehicle<T extends MarketVehicle>(kind: MarketKind<T>, properties: (vehicle: T) => Properties) {
  const [pageName, viewed] = kind.track.detail
  const track = useTrack(pageName, { column_level_1: 'Quro', column_level_2: kind.track.list[1], column_level_3: '车型详情' })
  const query = useQuery<{ id: string }>()
  const groups = shallowRef<ReturnType<typeof pictureGroups>>([])
  const similar = shallowRef<(T & { mallCover?: string })[]>([])

  async function findSimilar({ modelId }: T) {
    const { rows } = await kind.list({ numb: 1, size: 10, param: { orderBy: LOWEST_MILEAGE, modelId, matchState: NO_1004 } })
    similar.value = rows.filter(({ id }) => !same(id, query.id)).map(row => ({ ...row, mallCover: coverOf(row, kind.strict) }))
  }

  const page = useLoad(() => needed(kind.detail({ id: query.id! })))
  onLoad(() => page.load())
  // What follows the first answer stays as it is while the vehicle is read anew.
  watch(() => page.data as T, (found) => {
    if (!found.id)
      return
    groups.value = pictureGroups(found, kind.strict)
    quietly(() => findSimilar(found))
    track.trackViewBeginEvent(viewed, properties(found))
  }, { once: true })
  // Perhaps its reader has just ordered it.
  onShowAgain(() => page.data && quietly(page.peek))
  onUnload(track.trackViewEndEvent)

  const isCollected = computed(() => isYes(page.data?.isCollect))

  onCollected(kind, (renew) => {
    page.data = page.data && renew(page.data)
    similar.value = similar.value.map(renew)
  })

  /** Whoever is not logged in does so first, and comes back to the vehicle. */
  function isMember(wish: string): boolean {
    if (!isLogged())
      dispatcher(wish)
    return isLogged()
  }

  /** What the server has now, also for the pages below */
  async function renew() {
    await page.peek()
    tellCollected(kind, page.data!, page.data!.isCollect ?? NO_1004)
  }

  const collect = useAction(async () => {
    if (!isMember('收藏'))
      return false
    const collects = !isCollected.value
    const work = (collects ? kind.collect : kind.release)(page.data!)
    await withLoading(Promise.race([work, pause(PATIENCE)]))
    await work
    if (collects)
      showToast('收藏成功')
  }, { renew })

  return reactive({ kind, id: computed(() => query.id), track, page, groups, similar, label: useLabels(kind.names), isCollected, isMember, collect })
}

export type ShownVehicle = ReturnType<typeof useVehicle<any>>
