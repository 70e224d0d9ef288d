import type { InfoRow } from '@/components/info-card/info-card.vue'
import type { ShopPricingRecord } from '@/services/api/shop'
import { computed, ref } from 'vue'
import { discountsOf } from '@/services/shop/discounts'
import { yuan } from '@/services/shop/price'

/** Rows of an `<info-card>` about what was taken off an order, before it is made and after. A tap unfolds the reasons. */
export function useDiscountRows(record: () => Pick<ShopPricingRecord, 'discountPrice' | 'discountInfo' | 'deductIntegralNum'> | undefined) {
  const open = ref<Record<string, boolean>>({})

  /** What was taken off in money, in points or in both, and below it the reasons. */
  function folded(label: string, { fen, points }: { fen?: number, points?: number }, reasons: (string | undefined)[]): InfoRow[] {
    const texts = reasons.filter(Boolean) as string[]
    const unfolded = open.value[label]
    const fold = texts.length ? { icon: unfolded ? 'quroshangjiantou' as const : 'quroxiajiantou' as const, tap: () => open.value = { ...open.value, [label]: !unfolded } } : {}
    const heads: Omit<InfoRow, 'label'>[] = [...(fen === undefined ? [] : [{ value: `-￥${yuan(fen)}` }]), ...(points ? [{ value: `- ${points}`, slot: 'points' }] : [])]
    return [
      ...heads.map((head, place) => ({ label: place ? '' : label, ...head, ...fold })),
      ...(unfolded ? texts.map(value => ({ label: '', value, quiet: true })) : []),
    ]
  }

  return computed<InfoRow[]>(() => {
    const { promotion, promotions, voucher, coupon, code } = discountsOf(record() ?? {})
    return [
      ...folded('促销优惠', { fen: promotion && promotions.length ? promotion : undefined, points: record()?.deductIntegralNum }, promotions),
      ...(voucher === undefined ? [] : folded('券码优惠', { fen: voucher }, [coupon, code])),
    ]
  })
}
