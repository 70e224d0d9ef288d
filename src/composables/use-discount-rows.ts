/*
 * Turns the discounts of an order into card rows, computed from the record and from which labels
 * are unfolded. A tap changes that state, and the rows are built anew.
 */
import type { InfoRow } from '@/components/info-card/info-card.vue'
import type { ShopPricingRecord } from '@/services/api/shop'
import { computed, ref } from 'vue'
import { discountsOf } from '@/services/shop/discounts'
import { yuan } from '@/services/shop/price'

/**
 * Rows of an `<info-card>` about what was taken off an order, before it is made and after. A tap unfolds the reasons.
 * Its slot `points` draws points.
 */
export function useDiscountRows(record: () => Pick<ShopPricingRecord, 'discountPrice' | 'discountInfo' | 'deductIntegralNum'> | undefined) {
  const open = ref<Record<string, boolean>>({})

  // Empty reasons are dropped; with none left the row has neither icon nor tap. Two reasons
  // unfolded give three rows.
  function folded(label: string, fen: number, reasons: (string | undefined)[]): InfoRow[] {
    const texts = reasons.filter(Boolean) as string[]
    const head = { label, value: `-￥${yuan(fen)}` }
    if (!texts.length)
      return [head]
    const unfolded = open.value[label]
    return [
      { ...head, icon: unfolded ? 'quroshangjiantou' : 'quroxiajiantou', tap: () => open.value = { ...open.value, [label]: !unfolded } },
      ...(unfolded ? texts.map(value => ({ label: '', value, quiet: true })) : []),
    ]
  }

  return computed<InfoRow[]>(() => {
    const { promotion, promotions, voucher, coupon, code } = discountsOf(record() ?? {})
    const points = record()?.deductIntegralNum
    // A promotion needs both an amount and a text to show. Points take over its label when it is
    // absent and leave theirs blank beneath it. A voucher of 0 still gets a row; only `undefined`
    // leaves it out.
    return [
      ...(promotion && promotions.length ? folded('促销优惠', promotion, promotions) : []),
      ...(points ? [{ label: promotion && promotions.length ? '' : '促销优惠', value: `- ${points}`, slot: 'points' }] : []),
      ...(voucher === undefined ? [] : folded('券码优惠', voucher, [coupon, code])),
    ]
  })
}
