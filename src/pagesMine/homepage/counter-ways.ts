import type { Properties } from '@/services/analytics'
import { constant } from '@/services/words/constant'

interface Way {
  label: string
  told: Properties
  path: string
  query: Record<string, unknown>
}

/** What a tap on a counter tells, and last the page that it opens. The server decides which counters there are; the third one always stands for medals. */
export function counterWays(name: string, place: number, userId: string, own: boolean): Way[] {
  const all: [boolean, Way][] = [
    [name === '收藏线路', { label: name, told: { lineroad_var: name }, ...own ? { path: '/pagesMine/collect/index', query: { code: constant.routeType } } : { path: '/pagesMine/collect/other', query: { userId } } }],
    [name === '冒险打卡', { label: name, told: { adventure_check_var: name }, path: '/pagesIndex/offroad-route/conquered-trails', query: { userId } }],
    [place === 2, { label: '冒险勋章', told: { adventure_medal_var: '冒险勋章' }, path: '/pagesMine/medal/my-medal-wall', query: { userId } }],
  ]
  return all.filter(([fits]) => fits).map(([, way]) => way)
}
