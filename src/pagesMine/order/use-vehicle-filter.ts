import type { BoundVehicleRecord } from '@/services/api/vehicles'
import { ref } from 'vue'
import { onUserChange } from '@/composables/user-change'
import { useVehicles } from '@/services/vehicles'

/** Whose orders a list shows: a vehicle's, or with `null` those of all. `first` tells with which it begins; an owner without vehicles has chosen none. */
export function useVehicleFilter(first: (vehicles: ReturnType<typeof useVehicles>) => BoundVehicleRecord | null | undefined) {
  const vehicles = useVehicles()
  const vehicle = ref<BoundVehicleRecord | null>()
  onUserChange(() => vehicle.value = undefined)

  /** The choice, which the first load has to wait for */
  async function chosen() {
    if (vehicle.value === undefined) {
      await vehicles.load()
      if (vehicle.value === undefined)
        vehicle.value = first(vehicles)
    }
    return vehicle.value
  }

  return { vehicles, vehicle, chosen }
}
