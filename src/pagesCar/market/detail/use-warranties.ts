import type { UsedVehicleRecord } from '@/services/api/vehicle-market'
import { computed, reactive, ref, watch } from 'vue'
import { useLoad } from '@/composables/use-load'
import { queryExtByUserApi } from '@/services/api/vehicle-market'
import { isYes } from '@/services/words/constant'
import { add } from '@/services/words/numbers'
import { firstWarranty, offeredWarranties, warrantyOptions } from './warranty'

/** The warranties that can be bought with a used car, and what it costs with the chosen one. */
export function useWarranties(vehicle: () => UsedVehicleRecord | undefined) {
  const offer = useLoad(async ({ seriesId, mileage, carAgeYears, carAgeMonths }: UsedVehicleRecord) =>
    offeredWarranties(await queryExtByUserApi({ series: seriesId, mile: mileage, age: Number(carAgeYears ?? 0) + Number(carAgeMonths ?? 0) / 12 })), [])
  const chosen = ref<number>()
  const opened = ref(false)

  const options = computed(() => isYes(vehicle()?.showWarrantyProduct) ? warrantyOptions(offer.data, chosen.value) : [])
  /** The first one belongs to a vehicle that leaves no choice, too. */
  const product = computed(() => offer.data[chosen.value ?? firstWarranty(offer.data)])
  const total = computed(() => add(Number(vehicle()?.price ?? 0), Number(product.value?.price ?? 0)))

  watch(() => offer.data, () => opened.value = options.value.length > 0)

  return reactive({ opened, options, product, total, load: offer.load, choose: (place: number) => chosen.value = place })
}
