import type { UsedVehicleRecord, WarrantyProduct } from '@/services/api/vehicle-market'
import { computed, reactive, ref, shallowRef } from 'vue'
import { queryExtByUserApi } from '@/services/api/vehicle-market'
import { same, YES } from '@/services/words/constant'
import { add } from '@/services/words/numbers'
import { firstWarranty, offeredWarranties, warrantyOptions } from './warranty'

/** The warranties that can be bought with a used car, and what it costs with the chosen one. */
export function useWarranties(vehicle: () => UsedVehicleRecord | undefined) {
  const products = shallowRef<WarrantyProduct[]>([])
  const chosen = ref<number>()
  const opened = ref(false)

  const options = computed(() => same(vehicle()?.showWarrantyProduct, YES) ? warrantyOptions(products.value, chosen.value) : [])
  /** The first one belongs to a vehicle that leaves no choice, too. */
  const product = computed(() => products.value[chosen.value ?? firstWarranty(products.value)])
  const total = computed(() => add(Number(vehicle()?.price ?? 0), Number(product.value?.price ?? 0)))

  async function load({ seriesId, mileage, carAgeYears, carAgeMonths }: UsedVehicleRecord) {
    products.value = offeredWarranties(await queryExtByUserApi({ series: seriesId, mile: mileage, age: Number(carAgeYears ?? 0) + Number(carAgeMonths ?? 0) / 12 }))
    opened.value = options.value.length > 0
  }

  return reactive({ opened, options, product, total, load, choose: (place: number) => chosen.value = place })
}
