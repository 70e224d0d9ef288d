/*
 * Reads the cart's total from the server on each show and on `refresh`. Without a login it makes
 * no request and the count is 0; after a failed request the last count stands.
 */
import { onShow } from '@dcloudio/uni-app'
import { ref } from 'vue'
import { latest } from '@/composables/latest'
import { getShopCarListApi } from '@/services/api/car-store'
import { quietly } from '@/services/clients/failure'
import { isLogged } from '@/services/session'

/** How many lines the cart has, asked anew whenever the page shows. */
export function useCartCount() {
  const count = ref(0)
  // The count is taken from `total`, not from the rows, so one short page will do.
  const ask = latest(() => getShopCarListApi({ pageNum: 1, pageSize: 20, param: {} }))

  async function read() {
    const answer = isLogged() ? await ask() : undefined
    count.value = Number.parseInt(String(answer?.total)) || 0
  }
  const refresh = () => quietly(read)
  onShow(refresh)
  return { count, refresh }
}
