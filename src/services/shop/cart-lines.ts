/** What happens to the lines of a cart. Every function leaves the list that it is given as it was. */
import type { CartLineRecord, ShopProductRecord, ShopSkuRecord } from '../api/shop'
import { same } from '../words/constant'
import { priceOf } from './price'
import { sizeOf } from './products'

type Id = string | number

/** A product with the SKU and the quantity that were chosen. */
export function lineOf(product: ShopProductRecord, sku: ShopSkuRecord, checkNum: number): CartLineRecord {
  const chosen = { ...sku, rule: sizeOf(sku), checkNum }
  return { ...product, ...chosen, spuId: product.id, parentParam: product.parentParam ?? product.param, quroProductSkuList: [chosen] }
}

export const skuOf = (line: CartLineRecord) => line.quroProductSkuList[0]

function withQuantity(line: CartLineRecord, wanted: number): CartLineRecord {
  const checkNum = Math.max(1, Math.min(wanted, Number(skuOf(line).productStock ?? wanted)))
  return { ...line, checkNum, quroProductSkuList: [{ ...skuOf(line), checkNum }] }
}

/** Money or points, as the user has chosen or the goods demand */
export const payWayOf = ({ useBuyType, buyType }: CartLineRecord) => useBuyType ?? (same(buyType, 1) || same(buyType, 3) ? '3' : '2')

/** Goods that only points pay for */
export const onlyPoints = ({ buyType }: CartLineRecord) => same(buyType, 2)

/** What lines cost when points pay for them */
export const pointsFor = (lines: CartLineRecord[]) => lines.reduce((sum, line) => sum + (priceOf(skuOf(line)).points ?? 0) * skuOf(line).checkNum, 0)

/** New ones come first; one that is there already keeps its place and grows. */
export function addLines(lines: CartLineRecord[], items: CartLineRecord[]): CartLineRecord[] {
  return items.reduce((cart, item) => {
    const useBuyType = payWayOf(item)
    return cart.some(({ id }) => same(id, item.id))
      ? cart.map(line => same(line.id, item.id) ? { ...withQuantity(line, skuOf(line).checkNum + skuOf(item).checkNum), useBuyType } : line)
      : [{ ...item, useBuyType }, ...cart]
  }, lines)
}

/** After an order (`true`) its goods are gone. Where nobody has heard of it they stay, and are not ordered again by themselves. */
export function afterOrders(lines: CartLineRecord[], ordered: Record<string, boolean>): CartLineRecord[] {
  return lines.filter(({ id }) => !ordered[id]).map(line => line.id in ordered ? { ...line, checked: false } : line)
}

export const withoutLines = (lines: CartLineRecord[], ids: Id[]) => lines.filter(line => !ids.some(id => same(id, line.id)))

/** A line's other size, colour or quantity. It stays chosen for the checkout if it was. */
export function changeLine(lines: CartLineRecord[], id: Id, item: CartLineRecord): CartLineRecord[] {
  if (same(id, item.id))
    return lines.map(line => same(line.id, id) ? withQuantity({ ...line, quroProductSkuList: item.quroProductSkuList }, item.checkNum) : line)
  const old = lines.find(line => same(line.id, id))
  // Without it the change has been made before, and nobody has heard of that.
  return old ? addLines(withoutLines(lines, [id]), [{ ...item, checked: old.checked }]) : lines
}

/** Off the shelf or deleted */
export const isOff = (record: { upStatus?: Id, deleteMark?: Id }) => same(record.upStatus, 2) || same(record.deleteMark, 1)

/** It can no longer be bought. */
export const isInvalid = (line: CartLineRecord) => isOff(line) || isOff(skuOf(line))
/** The same, or nothing is left of it. */
export const getDisableGoods = (line: CartLineRecord) => isInvalid(line) || same(skuOf(line).productStock, 0)

const invalid = (line: CartLineRecord): CartLineRecord => ({ ...line, upStatus: 2, deleteMark: 1, checked: false, quroProductSkuList: [{ ...skuOf(line), upStatus: 2, deleteMark: 1 }] })

/** A stored line with today's price, shelf state and stock. */
export function refreshLine(line: CartLineRecord, products: ShopProductRecord[], stocks: ShopSkuRecord[]): CartLineRecord {
  const skuIn = ({ quroProductSkuList = [] }: ShopProductRecord) => quroProductSkuList.find(({ id }) => same(id, line.id))
  const product = products.find(skuIn)
  const listed = product && skuIn(product)
  if (!product || !listed)
    return invalid(line)
  const { deleteMark = listed.deleteMark, productStock = listed.productStock } = stocks.find(({ id }) => same(id, line.id)) ?? {}
  const quantity = skuOf(line).checkNum || 1
  const fresh = { ...line, ...lineOf(product, { ...listed, deleteMark, productStock }, quantity) }
  if (isOff(product) || isInvalid(fresh))
    return invalid(fresh)
  return { ...fresh, upStatus: 1, checked: Boolean(line.checked) && quantity <= Number(productStock) }
}
