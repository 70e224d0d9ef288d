/** Off-road routes, as lists and their own page show them. */
import type { OffroadRouteRecord } from './api/offroad'
import { constant } from './words/constant'

/** From its easiest part to its hardest, of ten levels: "3-6" */
export function levelsOf({ difficultLevelMin, difficultLevelMax }: Pick<OffroadRouteRecord, 'difficultLevelMin' | 'difficultLevelMax'>) {
  return [difficultLevelMin, difficultLevelMax].flatMap(code => constant.routeHard[Number(code)] ?? []).join('-')
}
