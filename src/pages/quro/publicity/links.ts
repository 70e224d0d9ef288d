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

/** What a tap on one of a module's pictures does; `general` links learn of no series. A preview knows none either, and counts no taps. */
export function usePublicity(module: () => PromotionModuleRecord, { section, general }: { section?: string, general?: boolean } = {}) {
  const showcase = inject(showcaseKey, undefined)
  return (file: PromotionFileRecord, link?: string) => {
    showcase?.handleClick([section ?? module().name, file.name || file.content].filter(Boolean).join('-'))
    if (link)
      openLink(withSeries(link, general ? undefined : showcase?.activeSeries.value), { web: 'app' })
  }
}
