import type { MedalRecord } from '@/services/api/medals'
import { withQuery } from '@/services/words/address'
import { same } from '@/services/words/constant'

const UNPUBLISHED = 97691001
const CANCELLED = 97691003

/** Where a medal is earned, or why that cannot be said yet. Some have no place of their own. */
export function goalOf({ conditionNo, routeId, routeStatus, link }: Partial<MedalRecord>): { link?: string, reason?: string } {
  if (conditionNo !== 'COND_ONE_ROUTE_LINE')
    return { link }
  if (routeId)
    return { link: withQuery('/pagesIndex/offroad-route/route-detail', { id: routeId }) }
  if (same(routeStatus, UNPUBLISHED))
    return { reason: '冒险线路暂未发布' }
  return { reason: same(routeStatus, CANCELLED) ? '冒险线路已取消' : '暂未关联越野线路,敬请期待' }
}
