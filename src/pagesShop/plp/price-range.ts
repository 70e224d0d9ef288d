/** Two thumbs on a line choose prices. */

export interface PriceRange {
  /** Of all products, in fen */
  minBound: number
  maxBound: number
  /** As chosen */
  min: number
  max: number
  /** px from either side to its thumb; 0 until that is moved */
  leftWidth: number
  rightWidth: number
}

export const wholeRange = (minBound: number, maxBound: number): PriceRange => ({ minBound, maxBound, min: minBound, max: maxBound, leftWidth: 0, rightWidth: 0 })

const px = (units: number) => uni.upx2px(units)

/** The left thumb follows the finger, whose place is given in px, as far as the other one allows. */
export function moveMin(range: PriceRange, x: number): PriceRange {
  const leftWidth = Math.max(px(50), Math.min(x, px(674) - range.rightWidth))
  const wanted = Math.trunc((leftWidth - px(50)) / px(650) * range.maxBound)
  return { ...range, leftWidth, min: Math.max(range.minBound, Math.min(wanted, range.maxBound, range.max)) }
}

export function moveMax(range: PriceRange, x: number): PriceRange {
  const rightWidth = Math.max(px(50), px(720) - x)
  const wanted = Math.trunc((1 - (rightWidth - 32) / px(650)) * range.maxBound)
  return { ...range, rightWidth, max: Math.max(range.min, Math.min(range.maxBound, Math.max(range.minBound, wanted))) }
}

const THUMB = 24

/** Where the middles of the thumbs are drawn, in px: never over each other. */
export function thumbsOf({ leftWidth, rightWidth }: PriceRange): [left: number, right: number] {
  const right = Math.max(px(750) - (rightWidth || px(50)), rightWidth ? (leftWidth || px(50)) + THUMB : 0)
  return [Math.min(leftWidth || px(50), right - THUMB), right]
}
