import type { ConfirmLine, Deduction } from './order-rules'
import type { CarStoreEquityInfo, CarStoreVehiclePrice, CarStoreVehicleRecord } from '@/services/api/car-store'
import type { CarStoreAddressRecord, CarStoreOrderItem } from '@/services/api/car-store-checkout'
import type { Code } from '@/services/records'
import { computed, ref, shallowRef } from 'vue'
import { useLoad } from '@/composables/use-load'
import { getApplicationsApi, queryDiscountedPriceByVin, queryEquityInformation } from '@/services/api/car-store'
import { getSpecsByIds, getUserAllAddressDefault } from '@/services/api/car-store-checkout'
import { myCountApiV2 } from '@/services/api/mine'
import { BENEFIT } from '@/services/car-store'
import { orElse } from '@/services/clients/failure'
import { user } from '@/services/session'
import { constant, same, YES_1004 } from '@/services/words/constant'
import { deducted, pricedFor } from './order-rules'
import { useSums } from './use-sums'

const { isTrue, isFalse } = constant

/** An order before it is made: its goods, whom and what they are for, and how they are paid. */
export function useOrder() {
  const own = shallowRef<ConfirmLine[]>([])
  /** What each line costs for the vehicle, where that is something special. As long as nobody knows, nothing is ordered. */
  const specials = useLoad(async (vin: string): Promise<Record<string, CarStoreVehiclePrice | null>> =>
    Object.fromEntries(await Promise.all((vin ? own.value : []).map(async ({ id }) => [id, await queryDiscountedPriceByVin({ specsId: id, vin })] as const))))
  const inPoints = ref<Record<string, boolean>>({})
  const benefits = shallowRef<(CarStoreEquityInfo | undefined)[]>([])
  const vehicle = shallowRef<Partial<CarStoreVehicleRecord>>({})
  /** The one that was chosen, or the user's default */
  const address = useLoad(async (chosen?: Partial<CarStoreAddressRecord>) =>
    chosen ?? (await getUserAllAddressDefault({ userId: user.value.id, isDefault: YES_1004 }))[0] ?? {}, {})
  const available = ref(0)
  const deduction = shallowRef<Deduction>({ off: false })

  // Each vehicle begins with the line's own price.
  const lines = computed(() => own.value.map(line => ({ ...pricedFor(line, specials.data?.[line.id]), inPoints: Boolean(inPoints.value[line.id]) })))
  const isBenefit = computed(() => own.value.some(({ commodityProperty }) => same(commodityProperty, BENEFIT)))
  const points = computed(() => deducted(lines.value, available.value, deduction.value))

  /** What the sums and the order are told alike */
  const payment = computed(() => ({ noUsePointsForDeduction: deduction.value.off ? isTrue : isFalse, consumptionPoints: points.value.used }))
  const { sums, current, ask } = useSums(() => lines.value.length && specials.data
    ? { vin: vehicle.value.VIN || undefined, items: lines.value.map(({ id, num, productNo, shopId, inPoints }) => ({ id, num, productNo, shopId, usePointsForDeduction: inPoints ? isTrue : isFalse })), ...payment.value }
    : undefined)

  function setVehicle(chosen: Partial<CarStoreVehicleRecord> = {}) {
    vehicle.value = chosen
    return specials.begin(chosen.VIN ?? '')
  }

  async function readBenefits() {
    benefits.value = await Promise.all(own.value.map(({ productNo }, at) => benefits.value[at] ?? queryEquityInformation(productNo)))
  }

  async function load(items: CarStoreOrderItem[]) {
    // Whoever orders without his vehicle's prices or his points pays more: these two are not done without.
    const [skus, vehicles, counters, ...found] = await Promise.all([
      getSpecsByIds({ specsIds: items.map(({ id }) => id).join(',') }),
      getApplicationsApi(),
      myCountApiV2(),
      ...items.map(({ productNo }) => orElse(queryEquityInformation(productNo), undefined)),
    ])
    const itemOf = (id: Code) => items.findIndex(item => same(item.id, id))
    const ordered = skus.filter(({ id }) => itemOf(id) >= 0)
    benefits.value = ordered.map(({ id }) => found[itemOf(id)])
    available.value = Number(counters.myCanUsePoint)
    own.value = ordered.map(sku => ({ ...sku, num: Number(items[itemOf(sku.id)].num), shopId: items[itemOf(sku.id)].shopId ?? '' }))
    // Read anew, the order keeps what was chosen for it.
    await Promise.all([vehicle.value.VIN ? specials.again() : setVehicle(vehicles[0]), isBenefit.value || address.data.addrId || address.load()])
    // What was asked before may have another answer by now.
    if (current.value)
      await ask()
  }

  return {
    lines,
    benefits,
    readBenefits,
    vehicle,
    setVehicle,
    specials,
    address,
    available,
    deduction,
    points,
    payment,
    isBenefit,
    sums,
    current,
    load,
    payInPoints: (id: Code, wanted: boolean) => inPoints.value = { ...inPoints.value, [id]: wanted },
    /** Asks for what the page should show and does not: a price, or what the order comes to now. */
    complete: () => specials.data ? ask() : specials.again(),
  }
}

export type Order = ReturnType<typeof useOrder>
