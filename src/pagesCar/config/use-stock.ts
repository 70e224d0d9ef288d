import type { StockMatchRecord } from '../buying/order-info'
import type { SaleModelWish } from '@/services/api/configurator'
import { shallowRef, watch } from 'vue'
import { searchSaleModelApi } from '@/services/api/configurator'
import { Failure } from '@/services/clients/failure'

/** Looks for the configured vehicle in the stock, anew with every change of it. What was found for the former one goes at once. */
export function useStock(wish: () => SaleModelWish | undefined, configuration: () => unknown) {
  const match = shallowRef<StockMatchRecord>()
  let search: Promise<void> | undefined
  let newest = 0
  /** Why the newest search has no answer: that says nothing of the stock. */
  let lost: Failure | undefined

  async function look() {
    const mine = ++newest
    match.value = lost = undefined
    const wanted = wish()
    if (!wanted)
      return
    try {
      const found = await searchSaleModelApi(wanted)
      if (mine !== newest || found?.colorCode !== wanted.cloCode || found.trimCode !== wanted.tmoCode)
        return
      const { vin, materialId, vehlDescribe } = found
      match.value = { vin, materialId, displatArrivalTime: vehlDescribe || '预计交车时间大于 6个月' }
    }
    catch (reason) {
      if (!(reason instanceof Failure))
        throw reason
      if (mine === newest && !reason.answered)
        lost = reason
    }
  }

  watch(() => JSON.stringify([wish(), configuration()]), () => search = look())

  /** Waits for the newest search, which is made again if it was lost, and fails with it. */
  async function settled() {
    if (lost)
      search = look()
    let awaited
    do {
      awaited = search
      await awaited
    } while (awaited !== search)
    if (lost)
      throw lost
  }

  return { match, settled }
}
