/** What a product record says about itself. */
import type { ShopProductRecord, ShopSkuRecord } from '../api/shop'
import { readJson } from '../words/texts'

export function sizeOf({ param }: Pick<ShopSkuRecord, 'param'>): string {
  const entries = readJson<{ 尺码?: string }[]>(param, [])
  return (Array.isArray(entries) ? entries : []).find(entry => entry.尺码)?.尺码 ?? ''
}

/** The colour, or the vehicle that a part fits. */
export const colourOf = ({ parentParam, param }: Pick<ShopProductRecord, 'parentParam' | 'param'>) => readJson<{ 颜色?: string }>(parentParam ?? param, {}).颜色 ?? ''

/** Parts for the vehicle: the dealer is paid, and nothing else goes into the same order. */
export const isPart = ({ productType }: Pick<ShopProductRecord, 'productType'>) => productType === '配附件'

/** Goods to redeem, one piece at a time. */
export const isDuiHuanShangPin = (productType?: string) => Boolean(productType?.includes('兑换商品'))
