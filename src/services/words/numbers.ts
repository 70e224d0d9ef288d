/** Amounts for reading, and sums that stay exact in decimals. */

export function format_money(value: unknown): string {
  const text = String(value)
  if (/[^\d.]/.test(text))
    return '0.00'
  if (!Number(text))
    return '0'
  const [whole, fraction] = text.split('.')
  return whole.replace(/\B(?=(?:\d{3})+$)/g, ',') + (fraction ? `.${fraction.slice(0, 2)}` : '')
}

const decimals = (value: number) => String(value).split('.')[1]?.length ?? 0
const digits = (value: number) => Number(String(value).replace('.', ''))
const round = (value: number, places?: number) => places === undefined ? value : Math.round(value * 10 ** places) / 10 ** places

export function add(a: number, b: number, places?: number): number {
  const most = Math.max(decimals(a), decimals(b))
  const scale = 10 ** most
  return round(Math.round(a * scale + b * scale) / scale, places)
}

export const sun = (a: number, b: number) => add(a, -b)
export const mul = (a: number, b: number, places?: number) => round(digits(a) * digits(b) / 10 ** (decimals(a) + decimals(b)), places)

export function div(a: number, b: number, places?: number): number {
  const shift = decimals(b) - decimals(a)
  // 57 × 0.01 is not 0.57, but 57 / 100 is.
  return round(digits(a) * 10 ** Math.max(0, shift) / (digits(b) * 10 ** Math.max(0, -shift)), places)
}

/** A count in few characters: 9999, 1.2万, 128万. */
export function numberFormat(count: number | string | undefined): string {
  const value = Number(count) || 0
  if (value < 10_000)
    return String(value)
  const tens = Math.floor(value / 1000) / 10
  return `${tens < 100 ? tens : Math.floor(tens)}万`
}
