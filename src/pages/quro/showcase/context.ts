import type { ComputedRef, InjectionKey } from 'vue'
import type { VehicleSeriesRecord } from '@/services/api/series'

/** What everything in the showcase knows: the series shown, and whom to tell of a tap. */
export interface Showcase {
  activeSeries: ComputedRef<VehicleSeriesRecord | undefined>
  handleClick: (label: string) => void
}

export const showcaseKey: InjectionKey<Showcase> = Symbol('showcase')
