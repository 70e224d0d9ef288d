/** Which lines of the cart go to the checkout together. */
import type { CartLineRecord } from '@/services/api/shop'
import { getDisableGoods, onlyPoints, pointsFor } from '@/services/shop/cart-lines'
import { isPart } from '@/services/shop/products'

export const chosen = (lines: CartLineRecord[]) => lines.filter(({ checked }) => checked)

/** Parts and other goods are never paid together. */
export const mixes = (lines: CartLineRecord[]) => lines.some(isPart) && !lines.every(isPart)

const buyable = (lines: CartLineRecord[]) => lines.filter(line => !getDisableGoods(line))

export function allChosen(lines: CartLineRecord[]): boolean {
  const able = buyable(lines)
  return able.length > 0 && able.every(({ checked }) => checked)
}

/** Chooses whatever can be bought, and of a mixed cart the goods that are no parts; chooses none when all are chosen. */
export function toggleAll(lines: CartLineRecord[]): CartLineRecord[] {
  const able = allChosen(lines) ? [] : buyable(lines)
  const wanted = mixes(able) ? able.filter(line => !isPart(line)) : able
  return lines.map(line => ({ ...line, checked: wanted.includes(line) }))
}

/** What the chosen goods cost that only points pay for. */
export const pointsOf = (lines: CartLineRecord[]) => pointsFor(chosen(lines).filter(onlyPoints))
