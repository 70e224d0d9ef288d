import type { MedalRankRow, RankingQuery } from '@/services/api/medals'
import dayjs from 'dayjs'
import { reactive } from 'vue'
import { latest } from '@/composables/latest'
import { inPages, usePagedList } from '@/composables/use-paged-list'
import { queryMedalRankByCity, queryMedalRankByCountry, queryMedalRankByFriend } from '@/services/api/medals'
import { needed } from '@/services/clients/failure'

/** Among whom the user is ranked. */
export type Circle = 'friends' | 'country'

export const periods = [{ label: '所有时间', value: 0 }, { label: '一个月内', value: 1 }]

/** What a ranking is asked with: the last 29 days and this one, or all time. */
export function rankingQuery(period: number, city = ''): RankingQuery {
  const today = dayjs()
  const time = period ? { startTime: `${today.subtract(29, 'day').format('YYYY-MM-DD')} 00:00:00`, endTime: `${today.format('YYYY-MM-DD')} 23:59:59` } : {}
  return { ...time, city: city || undefined }
}

async function rank(circle: Circle, query: RankingQuery): Promise<{ rows: MedalRankRow[], own?: MedalRankRow }> {
  if (circle === 'friends') {
    const { MedalRankByFriend: rows, MyRank: [own] } = await needed(queryMedalRankByFriend(query))
    return { rows, own }
  }
  if (query.city) {
    const { MedalRankByCity: rows, MyRank: [own] } = await needed(queryMedalRankByCity(query))
    return { rows, own }
  }
  const { MedalRankByCountry: rows, MyRank: [own] } = await needed(queryMedalRankByCountry(query))
  return { rows, own }
}

/** One circle's ranking. What it shows belongs to what was chosen last, and stays there while the same is asked again. */
export function useRanking(circle: Circle, query: () => RankingQuery) {
  const ask = latest(rank)
  const list = usePagedList<MedalRankRow>(inPages(async () => {
    const { rows, own } = await ask(circle, query())
    ranking.own = own ?? null
    return rows
  }))
  /** `own`: the user's own row; `null` when he has none, and nothing before that is known */
  const ranking = reactive({ list, own: undefined as MedalRankRow | null | undefined, show })
  let shown = ''

  function show() {
    const wanted = JSON.stringify(query())
    const again = wanted === shown
    shown = wanted
    if (again)
      return list.reload()
    ranking.own = undefined
    return list.restart()
  }
  return ranking
}
