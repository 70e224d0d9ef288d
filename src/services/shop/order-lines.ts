import type { ShopOrderLineRecord } from '../api/orders'
import type { CartLineRecord, ShopProductRecord } from '../api/shop'
import type { Price } from './price'
import { same } from '../words/constant'
import { readJson } from '../words/texts'
import { payWayOf, skuOf } from './cart-lines'
import { priceOf } from './price'
import { isPart, sizeOf } from './products'

/** A line of an order as `<order-lines>` shows it, whichever record it comes from */
export interface OrderLine {
  id: string | number
  picture?: string
  product: Pick<ShopProductRecord, 'productName' | 'tags'>
  /** Colour, size and the like, in words */
  facts: string[]
  price: Price
  /** In the words of its shop */
  count?: string
  checked?: boolean
  /** A tap on the name shows the goods. */
  show?: () => void
  /** Opens the return that the line is part of. */
  showReturn?: () => void
}

/** The first thing that a product says of itself, mostly its colour */
function factOf(line: ShopProductRecord, param = line.param): string {
  const [name, value] = Object.entries(readJson<Record<string, string>>(param, {}))[0] ?? []
  return value ? `${isPart(line) ? '车型' : name}: ${value}` : ''
}

export function orderLineOf(line: CartLineRecord): OrderLine {
  const { points, cash } = priceOf(skuOf(line))
  return {
    id: line.id,
    picture: line.productCoverPic,
    product: line,
    facts: [factOf(line, line.parentParam ?? line.param), line.rule && `规格: ${line.rule}`].filter(Boolean) as string[],
    price: same(payWayOf(line), 2) ? { points } : { cash },
    count: `X ${skuOf(line).checkNum}`,
  }
}

/** The same of an order that was made, with what was paid for the whole line. */
export function orderedLineOf(line: ShopOrderLineRecord): OrderLine {
  const [specification = {}] = readJson<Record<string, string>[]>(line.skuParam, [])
  const [cash, points] = [line.payRealPrice, line.payIntegral].map(paid => Number(paid) || undefined)
  return {
    id: line.skuId,
    picture: line.productCoverPic,
    product: line,
    facts: [factOf(line), sizeOf({ param: line.skuParam }) || Object.values(specification)[0]].filter(Boolean),
    price: { cash, points, joint: cash && points ? '+' : undefined },
    count: line.quantity ? `X ${line.quantity}` : undefined,
  }
}
