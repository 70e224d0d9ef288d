/** Amounts for reading, and sums that stay exact in decimals. */
import { round } from 'es-toolkit'

export function format_money(value: unknown): string {
  const text = String(value)
  if (/[^\d.]/.test(text))
    return '0.00'
  if (!text || Number.isNaN(Number(text)))
    return '0'
  const [whole, fraction] = text.split('.')
  return whole.replace(/\B(?=(?:\d{3})+$)/g, ',') + (fraction ? `.${fraction.slice(0, 2)}` : '')
}

/** Floats miss a sum by less than the sixth decimal: without it, half a fen is half a fen. */
const exact = (value: number, places = 6) => round(round(value, 6), places)

export const add = (a: number, b: number, places?: number) => exact(a + b, places)
export const sub = (a: number, b: number) => exact(a - b)
export const mul = (a: number, b: number) => exact(a * b)
export const div = (a: number, b: number, places?: number) => exact(a / b, places)

/** A count in few characters: 9999, 1.2万, 128万. */
export function numberFormat(count: number | string | undefined): string {
  const value = Number(count) || 0
  if (value < 10_000)
    return String(value)
  const tens = Math.floor(value / 1000) / 10
  return `${tens < 100 ? tens : Math.floor(tens)}万`
}
