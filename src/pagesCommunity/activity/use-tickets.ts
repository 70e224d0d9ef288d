import type { Counts } from './ticket-sums'
import type { OfflineActivity } from '@/services/api/activities'
import type { DictEntry } from '@/services/dictionary'
import type { Code } from '@/services/records'
import { onLoad } from '@dcloudio/uni-app'
import { computed, reactive, ref, watch } from 'vue'
import { useAction } from '@/composables/use-action'
import { useLoad } from '@/composables/use-load'
import { activityDetailApi } from '@/services/api/activities'
import { findActivityIdApi } from '@/services/api/tickets'
import { Failure, inBackground, needed, noAnswer, quietly } from '@/services/clients/failure'
import { queryDictByTypeApi } from '@/services/dictionary'
import { open, useQuery } from '@/services/navigation'
import { withLoading } from '@/services/notices/mask'
import { showToast } from '@/services/notices/messages'
import { getAreaName } from '@/services/places/regions'
import { same } from '@/services/words/constant'
import { getLabelByCode, isEmpty } from '@/services/words/texts'
import { placeOrder } from './place-order'
import { isPointsOnly, linesOf, refusalOf, sumsOf, takesPoints } from './ticket-sums'

/** ms after an order in which a tap still belongs to it */
const REST = 3000

/** The tickets of an activity, what the user takes of them, and their order. `bought` hears of one that has nothing to pay. */
export function useTickets(bought: () => void) {
  const query = useQuery<{ id: string }>()
  const types = ref<DictEntry[]>([])
  const typeName = (type?: Code) => getLabelByCode(type ?? '', types.value) ?? ''
  const city = ref('')
  const counts = ref<Counts>([])
  const slot = ref('')
  const points = reactive({ amount: 0, on: false, locked: false })
  const free = ref<boolean>()

  const sums = computed(() => sumsOf(page.data ?? {} as OfflineActivity, counts.value, points, free.value))
  const count = computed(() => counts.value.reduce<number>((sum, number) => sum + Number(number), 0))

  /** Nothing is sold while nobody knows whether it costs anything. */
  async function learnPrice() {
    const ids = await findActivityIdApi()
    free.value = ids.some(id => same(id, query.id))
  }

  const page = useLoad(async () => {
    // Nobody buys a ticket without knowing for whom it is.
    const [found, names] = await Promise.all([needed(activityDetailApi({ id: query.id! })), queryDictByTypeApi(9734)])
    // A price that is missing is no zero, unless the ticket is a free one.
    if (found.ticketList?.some(({ ticketPrice }) => isEmpty(ticketPrice))) {
      await learnPrice()
      if (!free.value)
        throw new Failure(noAnswer)
    }
    types.value = names
    counts.value = (found.ticketList ?? []).map(() => 0)
    inBackground(learnPrice)
    city.value = await quietly(getAreaName(found.activity_city ?? ''), '') ?? ''
    return found
  })
  onLoad(page.load)

  watch(() => [sums.value.total, sums.value.balance].join(), () => {
    if (!takesPoints(page.data!))
      return
    const { proposal, byShare, balance } = sums.value
    const locked = byShare > balance
    Object.assign(points, { amount: proposal, locked, on: !locked && count.value > 0 })
  })

  function usePoints() {
    if (points.locked)
      showToast(`积分余额不足，最低要求抵扣积分为${sums.value.byShare}积分。`)
    else
      points.on = !points.on
  }

  function atLimit() {
    const limit = Number(page.data!.ticket_limit)
    const reached = limit > 0 && count.value >= limit
    if (reached)
      showToast(`每人限购${limit}张`)
    return reached
  }

  /** Points of an order are gone, and a next one may not count on them. */
  async function renewBalance() {
    const found = await activityDetailApi({ id: query.id! })
    if (found)
      page.data!.myCanUsePoint = found.myCanUsePoint
  }

  const buy = useAction(async () => {
    if (!slot.value)
      throw new Failure('请选择场次购票')
    if (count.value <= 0)
      throw new Failure('请至少选择1张票')
    if (free.value === undefined)
      await withLoading(learnPrice())
    const record = page.data!
    const refusal = free.value ? undefined : refusalOf(record, sums.value, points.amount)
    if (refusal) {
      points.amount = refusal.amount ?? points.amount
      throw new Failure(refusal.text)
    }

    const used = free.value ? { amount: 0, on: false } : isPointsOnly(record) ? { amount: sums.value.price, on: true } : points
    const amount = sums.value.payable
    const answer = await placeOrder({
      arrangeId: slot.value,
      isUserPoint: used.on,
      pay_type: record.pay_type,
      usePoint: used.on ? used.amount : 0,
      activityId: query.id!,
      ticketList: linesOf(record, counts.value, used, free.value!),
    })
    inBackground(renewBalance)
    if (!answer)
      return
    // Whoever comes back has his tickets: another tap would take the same ones again.
    counts.value = counts.value.map(() => 0)
    if (amount > 0 && answer.tradeId)
      open('/pages/common/pay', { amount, orderNum: answer.orderNum, goodsName: '活动报名', tradeId: answer.tradeId, from: 'HD', id: query.id }, { replace: true })
    else
      bought()
  }, { rest: REST })

  return { typeName, city, counts, slot, points, free, sums, page, usePoints, atLimit, buy }
}
