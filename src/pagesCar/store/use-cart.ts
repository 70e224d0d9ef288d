import type { CarStoreOrderItem } from '@/services/api/car-store-checkout'
import type { Code } from '@/services/records'
import { debounce } from 'es-toolkit'
import { computed, onUnmounted, ref, shallowRef, toRef, watch } from 'vue'
import { latest } from '@/composables/latest'
import { useLoad } from '@/composables/use-load'
import { deleteShopCarGoodsApi, getShopCarListApi } from '@/services/api/car-store'
import { getSumPrices } from '@/services/api/car-store-checkout'
import { myCountApiV2 } from '@/services/api/mine'
import { allDone, inBackground, needed, orElse } from '@/services/clients/failure'
import { withLoading } from '@/services/notices/mask'

/** ms in which several taps are one choice */
const CHOOSING = 500
const NOTHING = { yuan: 0, points: 0, current: true }

/** The cart as the server keeps it, and which of its lines are chosen. */
export function useCart() {
  /** The user's points, as long as they are known */
  const available = ref<number>()
  const page = useLoad(async () => {
    const [cart, counters] = await Promise.all([getShopCarListApi({ pageNum: 1, pageSize: 9999, param: {} }), orElse(myCountApiV2(), undefined)])
    if (counters)
      available.value = Number(counters.myCanUsePoint)
    return cart?.rows ?? []
  }, [])
  const lines = toRef(page, 'data')
  /** SKUs */
  const marks = shallowRef<Code[]>([])
  /** What the chosen lines come to; `current` as long as it is about them */
  const total = shallowRef(NOTHING)

  const chosen = computed(() => lines.value.filter(({ specsId }) => marks.value.includes(specsId)))
  const all = computed(() => lines.value.length > 0 && chosen.value.length === lines.value.length)

  const price = latest(async (items: Omit<CarStoreOrderItem, 'productNo'>[]) => items.length
    ? withLoading(needed(getSumPrices({ items })))
    : { actualPaymentAmount: 0, actualPaymentPoints: 0 })

  async function sum() {
    const { actualPaymentAmount, actualPaymentPoints } = await price(chosen.value.map(({ specsId: id, num, shopId }) => ({ id, num, shopId })))
    total.value = { yuan: Number(actualPaymentAmount), points: Number(actualPaymentPoints), current: true }
  }
  const sumSoon = debounce(() => inBackground(sum), CHOOSING)
  onUnmounted(sumSoon.cancel)

  function mark(specs: Code[]) {
    marks.value = specs
    total.value = specs.length ? { ...total.value, current: false } : NOTHING
    sumSoon()
  }

  const toggle = ({ id }: { id: Code }) => mark(marks.value.includes(id) ? marks.value.filter(other => other !== id) : [...marks.value, id])
  const toggleAll = () => mark(all.value ? [] : lines.value.map(({ specsId }) => specsId))

  // What is gone is not chosen any more, and prices may be others.
  watch(lines, () => mark(chosen.value.map(({ specsId }) => specsId)))

  /** Takes the chosen lines out, all of them at once. */
  async function remove() {
    const gone = chosen.value
    await allDone(gone.map(({ shopId }) => deleteShopCarGoodsApi({ shopId })))
    lines.value = lines.value.filter(line => !gone.includes(line))
  }

  return { page, lines, available, total, chosen, all, toggle, toggleAll, remove }
}
