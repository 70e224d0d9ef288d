import type { MarketKind } from './kinds'
import type { MarketVehicle } from '@/services/api/vehicle-market'
import type { Code } from '@/services/records'
import { useEvent } from '@/composables/use-event'
import { same } from '@/services/words/constant'

const collectedChange = 'vehicleCollected'

interface CollectedChange { home: string, id?: Code, isCollect: Code }

/** Tells the pages below that the user has collected a vehicle or given it back. */
export const tellCollected = ({ home }: MarketKind, { id }: MarketVehicle, isCollect: Code) => uni.$emit(collectedChange, { home, id, isCollect } satisfies CollectedChange)

/** Runs when a vehicle of the kind was collected or given back on whichever page, with what brings a record up to date. */
export function onCollected(kind: MarketKind, run: (renew: <T extends MarketVehicle>(vehicle: T) => T) => void) {
  const hear = ({ home, id, isCollect }: CollectedChange) => home === kind.home && run(vehicle => same(vehicle.id, id) ? { ...vehicle, isCollect } : vehicle)
  useEvent(collectedChange, hear)
}
