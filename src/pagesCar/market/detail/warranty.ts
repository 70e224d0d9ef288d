import type { WarrantyProduct } from '@/services/api/vehicle-market'
import { grouped } from '@/pagesCar/market/rules'
import { same } from '@/services/words/constant'
import { getIndexTime } from '@/services/words/dates'
import { sub } from '@/services/words/numbers'

export interface WarrantyOption {
  text: string
  /** A word, or how much more or less it costs */
  value: string | number
  checked: boolean
}

const BASE = '(基础延保)'
const isBase = ({ is_base_ext }: WarrantyProduct) => same(is_base_ext, 12781001)

/** What is offered, the cheapest first. Of several base warranties the newest counts. */
export function offeredWarranties(products: WarrantyProduct[]): WarrantyProduct[] {
  const bases = products.filter(isBase)
  const base = bases.slice(getIndexTime(bases, 'updated_at')).slice(0, 1)
  return [...base, ...products.filter(({ is_base_ext }) => same(is_base_ext, 12781002))].sort((a, b) => Number(a.price) - Number(b.price))
}

/** Which of them is chosen before the user has chosen. */
export const firstWarranty = (products: WarrantyProduct[]) => Math.max(0, products.findIndex(isBase))

/** The rows to choose from, at first or after a choice. They tell what each costs beside the chosen one. */
export function warrantyOptions(products: WarrantyProduct[], chosen?: number): WarrantyOption[] {
  const base = products.findIndex(isBase)
  const at = chosen ?? firstWarranty(products)
  const priceOf = (place: number) => Number(products[place].price)
  const free = chosen === 0 && !priceOf(0)
  const compared = free || (chosen === undefined && base < 0) ? 0 : products.length && priceOf(at)
  const named = free || (at === base && chosen !== 0)

  return products.map(({ name }, place) => ({
    text: name,
    value: named && place === base ? BASE : place === at ? 0 : sub(priceOf(place), compared),
    checked: place === at && !free,
  }))
}

export function warrantyLabel(value: string | number): string {
  if (typeof value === 'string')
    return value
  return `${value > 0 ? '+ ' : value < 0 ? '- ' : ''}¥ ${grouped(Math.abs(value))}`
}
