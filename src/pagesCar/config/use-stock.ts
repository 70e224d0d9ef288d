import type { StockMatchRecord } from '../buying/order-info'
import type { SaleModelWish } from '@/services/api/configurator'
import { shallowRef, watch } from 'vue'
import { searchSaleModelApi } from '@/services/api/configurator'
import { orElse } from '@/services/clients/failure'

/** Looks for the configured vehicle in the stock, anew with every change of it. What was found for the former one goes at once. */
export function useStock(wish: () => SaleModelWish | undefined, configuration: () => unknown) {
  const match = shallowRef<StockMatchRecord>()
  let search: Promise<void> | undefined
  let newest = 0

  async function look(wanted: SaleModelWish) {
    const mine = ++newest
    const found = await orElse(searchSaleModelApi(wanted), null)
    if (mine !== newest || found?.colorCode !== wanted.cloCode || found.trimCode !== wanted.tmoCode)
      return
    const { vin, materialId, vehlDescribe } = found
    match.value = { vin, materialId, displatArrivalTime: vehlDescribe || '预计交车时间大于 6个月' }
  }

  watch(() => JSON.stringify([wish(), configuration()]), () => {
    newest++
    match.value = undefined
    const wanted = wish()
    search = wanted && look(wanted).catch(() => {})
  })

  /** Waits for the newest search. */
  async function settled() {
    let awaited
    do {
      awaited = search
      await awaited
    } while (awaited !== search)
  }

  return { match, settled }
}
