import type { Part } from '@/components/canvas-poster/layout'
import type { ShopProductRecord, ShopSkuRecord } from '@/services/api/shop'
import { yuan } from '@/services/shop/price'
import { withQuery } from '@/services/words/address'
import { same } from '@/services/words/constant'

const LINE = 22
const ALL = 34

/** A product's name in two lines, of which the second makes room for the code. */
export function nameLines(name = ''): [string, string] {
  const letters = Array.from(name)
  return [letters.slice(0, LINE).join(''), letters.slice(LINE, ALL).join('') + (letters.length > ALL ? '...' : '')]
}

/** A product with its chosen size laid over it */
export type SharedProduct = Partial<Omit<ShopProductRecord, 'id'> & Omit<ShopSkuRecord, 'id'>> & { spuId?: string | number }

/** The price without discounts; some goods are paid for in points alone. */
const priceOf = ({ buyType, realPrice, integral }: SharedProduct) => same(buyType, 2) ? `${integral} 积分` : `￥ ${yuan(realPrice)}`

/** A picture of a product, with a code that leads to the shop's own page of it. */
export function posterOf(product: SharedProduct, shopPage: string): Part {
  const [first, second] = nameLines(product.productName)
  // Both lines have one size, at which the first fits.
  const words = (text: string, y: number): Part => ({ at: [60, y], text, size: second || first.length > 16 ? 20 : 28, lineHeight: 36, color: '#000000', width: 450 })
  return {
    width: 622,
    height: 980,
    background: '#edf3f0',
    parts: [
      { at: [30, 164], width: 562, height: 786, background: '#ffffff' },
      { at: [244, 70], width: 136, height: 54, row: true, along: 'center', across: 'center', parts: [{ width: 54, height: 54, picture: '/static/logo.png' }, { text: 'QURO', size: 30, weight: 700, color: '#1e4544' }] },
      { at: [60, 194], width: 500, height: 500, picture: product.productCoverPic, fit: 'cover' },
      words(first, 728),
      words(second, 764),
      { at: [60, 828], text: priceOf(product), size: 28, lineHeight: 36, color: '#000000', width: 340 },
      { at: [422, 784], width: 120, height: 120, code: withQuery(shopPage, { P: product.productCode, S: product.spuId }) },
    ],
  }
}
