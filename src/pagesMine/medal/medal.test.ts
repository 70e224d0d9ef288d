/*
 * Checks the rules behind the medal pages: which shelves are shown, where a medal is earned, and
 * which days a ranking covers. The clock is faked around each test, so the ranking's dates don't
 * depend on the day of the run.
 */
import type { MedalRecord, MyMedalPageRecord } from '@/services/api/medals'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { catalogueOf } from './catalogue'
import { goalOf } from './one/goal'
import { rankingQuery } from './rank/ranking'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

/**
 * Only the id is filled in; the cast covers for the other fields, which these tests don't read.
 */
const medal = (id: string) => ({ id }) as MedalRecord

it('empty shelves are left out, also where two stand side by side, and own medals are known', () => {
  // Each list becomes a shelf whose id is its index.
  const shelves = (...lists: MedalRecord[][]) => lists.map((medalList, id) => ({ id, smallName: '', medalList }))
  const answer: Pick<MyMedalPageRecord, 'MyMedalList' | 'MedalByCategoryList'> = {
    MyMedalList: [medal('2')],
    MedalByCategoryList: [
      { bigCategory: { id: 1, bigName: '线路', smallCategorys: shelves([], [], [medal('1'), medal('2')], []) } },
      { bigCategory: { id: 2, bigName: '限定', smallCategorys: [] } },
    ],
  }
  // Three of four shelves fall away in the first category. The second has none to begin with and
  // still stays, as an empty one.
  expect(catalogueOf(answer).map(({ smallCategorys }) => smallCategorys.map(({ medalList }) => medalList))).toEqual([
    [[{ id: '1', isOwnMed: false }, { id: '2', isOwnMed: true }]],
    [],
  ])
})

const ROUTE = 'COND_ONE_ROUTE_LINE'
const mall = '/pages/mall/index'

// A routeId wins over the link, and a route medal never falls back on its link. The statuses come
// once as text and once as number, and both have to match.
it.each<[string, Partial<MedalRecord>, ReturnType<typeof goalOf>]>([
  ['on its route', { conditionNo: ROUTE, routeId: '7', link: mall }, { link: '/pagesIndex/offroad-route/route-detail?id=7' }],
  ['nowhere before the route is published', { conditionNo: ROUTE, routeStatus: '97691001', link: mall }, { reason: '冒险线路暂未发布' }],
  ['nowhere once the route is cancelled', { conditionNo: ROUTE, routeStatus: 97691003, link: mall }, { reason: '冒险线路已取消' }],
  ['nowhere without a route', { conditionNo: ROUTE, link: mall }, { reason: '暂未关联越野线路,敬请期待' }],
  ['where its link leads', { conditionNo: 'COND_DEED', routeId: '7', link: mall }, { link: mall }],
])('a medal is earned %s', (_, record, goal) => {
  expect(goalOf(record)).toEqual(goal)
})

it('a ranking of a month begins 29 days ago, one of all time has no limits', () => {
  // Months count from 0, so this is 30 June, twenty minutes past midnight. Going back 29 days
  // gives 1 June, which makes 30 days with both ends, and the limits are whole days whatever the
  // hour.
  vi.setSystemTime(new Date(2025, 5, 30, 0, 20))
  expect(rankingQuery(1, '5101')).toEqual({ startTime: '2025-06-01 00:00:00', endTime: '2025-06-30 23:59:59', city: '5101' })
  expect(rankingQuery(0)).toEqual({})
})
