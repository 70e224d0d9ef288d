import type { CartLineRecord, ShopProductRecord } from '../api/shop'
import type { Price } from './price'
import { same } from '../words/constant'
import { payWayOf, skuOf } from './cart-lines'
import { priceOf } from './price'
import { isPart, readJson } from './products'

/** A line of an order as `<order-lines>` shows it, whichever record it comes from */
export interface OrderLine {
  id: string | number
  picture?: string
  product: Pick<ShopProductRecord, 'productName' | 'tags'>
  /** Colour, size and the like, in words */
  facts: string[]
  price: Price
  count: number
}

export function orderLineOf(line: CartLineRecord): OrderLine {
  const [name, value] = Object.entries(readJson<Record<string, string>>(line.parentParam ?? line.param, {}))[0] ?? []
  const { points, cash } = priceOf(skuOf(line))
  return {
    id: line.id,
    picture: line.productCoverPic,
    product: line,
    facts: [value && `${isPart(line) ? '车型' : name}: ${value}`, line.rule && `规格: ${line.rule}`].filter(Boolean) as string[],
    price: same(payWayOf(line), 2) ? { points } : { cash },
    count: skuOf(line).checkNum,
  }
}
