import type { PromotionFileRecord, PromotionModuleRecord, VehicleSeriesRecord } from '@/services/api/series'
import { inject } from 'vue'
import { openLink } from '@/services/navigation'
import { isOutside, parse, withQuery } from '@/services/words/address'
import { showcaseKey } from '../showcase/context'

/** Tells a page of the app which series it is about; an id of the link's own stays. */
export function withSeries(link: string, series?: VehicleSeriesRecord): string {
  if (isOutside(link))
    return link
  const { configSerCode, id, newConfigName: seriesName } = series ?? {}
  return withQuery(link, { configSerCode, id: 'id' in parse(link).fields ? undefined : id, type: 1, seriesName })
}

export function toDetail(link?: string, series?: VehicleSeriesRecord) {
  if (link)
    openLink(withSeries(link, series), { web: 'app' })
}

/** What a tap on one of a module's pictures does. A preview knows no series and counts no taps. */
export function usePublicity(module: () => PromotionModuleRecord) {
  const showcase = inject(showcaseKey, undefined)
  const report = (file: PromotionFileRecord, section = module().name) => showcase?.handleClick([section, file.name || file.content].filter(Boolean).join('-'))
  return { report, series: () => showcase?.activeSeries.value }
}
