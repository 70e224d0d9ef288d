/** What the accessory store's goods cost, in lists, in the cart and in the order. */
import type { CarStoreGoodsRecord } from './api/car-store'
import type { Code } from './records'
import type { Price } from './shop/price'
import { NO_1004, same } from './words/constant'
import { isEmpty } from './words/texts'

export const BENEFIT = 61561001

export const IN_MONEY = 99891001
const IN_POINTS = 99891002
const IN_EITHER = 99891003
/** Money, of which points may take a part off */
export const LESS_POINTS = 99891004

export interface Priced {
  payType?: Code
  /** Empty where nothing is taken off */
  discountAmount?: Code
  /** The list price of a SKU, and that of goods and of the cart's lines */
  specsPrice?: Code
  specialPrice?: Code
  integral?: Code
}

interface Flags {
  /** The lowest of several */
  starting?: boolean
  /** Points as they are listed, whatever the discount */
  listed?: boolean
  /** What may be paid in either way is paid with points, or with money; otherwise both are shown. */
  inPoints?: boolean
}

const fen = (yuan: unknown) => Math.round(Number(yuan) * 100)

/** Ten points are worth a yuan. */
export const pointsOf = ({ discountAmount, integral }: Priced) => isEmpty(discountAmount) ? Number(integral ?? 0) : Math.round(fen(discountAmount) / 10)

export function storePrice(goods: Priced, { starting, listed, inPoints }: Flags = {}): Price {
  const { payType, discountAmount, specsPrice, specialPrice, integral } = goods
  const list = fen(specsPrice ?? specialPrice ?? 0)
  const cash = isEmpty(discountAmount) ? list : fen(discountAmount)
  // Some vehicles pay more than what is listed.
  const money: Price = { cash, cashBefore: cash < list ? list : undefined, starting, grouped: true }
  const points = listed ? Number(integral ?? 0) : pointsOf(goods)
  if (same(payType, IN_POINTS))
    return { points, pointsBefore: points < Number(integral) ? Number(integral) : undefined }
  if (!same(payType, IN_EITHER))
    return money
  if (inPoints === undefined)
    return { ...money, cashBefore: undefined, points, joint: '或' }
  return inPoints ? { points } : money
}

/** What a list says; nothing of insurances, whose price depends on the vehicle. */
export function listPrice(goods: CarStoreGoodsRecord): Price | undefined {
  const priced = [IN_POINTS, IN_EITHER, LESS_POINTS].some(way => same(goods.payType, way)) || same(goods.isOrinsurance, NO_1004)
  return priced ? storePrice(goods, { starting: (goods.specsDTO?.length ?? 0) > 1 }) : undefined
}

export const isEither = ({ payType }: Priced) => same(payType, IN_EITHER)
export const isInPoints = ({ payType }: Priced) => same(payType, IN_POINTS)
