/*
 * Decides from a rescue order's state and phone number whether it can be tracked, and lays the
 * order out as rows, with codes put into words by the caller's `label`.
 */
import type { InfoRow } from '@/components/info-card/info-card.vue'
import type { LabelOf } from '@/composables/use-labels'
import type { RescueOrderRecord } from '@/services/api/rescue'
import { same } from '@/services/words/constant'

/**
 * Not a range: 99081003 lies between these and cannot be tracked.
 */
const underWay = [99081002, 99081004, 99081005]

/** Whether there is a rescuer on his way to be seen. */
export const canTrack = ({ rescueState, salvationPersonTelno }: RescueOrderRecord) => Boolean(salvationPersonTelno) && underWay.some(state => same(state, rescueState))

export function rescueRows(order: RescueOrderRecord, label: LabelOf): InfoRow[] {
  // `missing` is what stands for an empty value: a dash for the service, nothing for the state.
  return [
    { label: '车牌号:', value: order.licensePlateNum },
    { label: '救援单号:', value: order.rescueNum },
    { label: '服务类型:', value: label(9914, order.serviceType), missing: '-' },
    { label: '呼叫日期:', value: order.sourceDate },
    { label: '姓名:', value: order.reportName },
    { label: '手机号:', value: order.mobile },
    { label: '救援单状态', value: label(9908, order.rescueState), missing: '' },
    { label: '救援单地址', value: order.rescueAddress },
  ]
}
