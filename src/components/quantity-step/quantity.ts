/** A wanted quantity as it may stand, and what the user is told where it was another. */
export function checkCount(wanted: string | number, stock: number, redeemed: boolean): { count: number, word?: string } {
  const count = Number(wanted)
  if (!Number.isInteger(count))
    return { count: 1, word: '输入的数量不合法' }
  if (redeemed && count > 1)
    return { count: 1, word: '单次只能兑换一个' }
  if (count > stock)
    return { count: Math.max(1, stock), word: '已达最大可售库存量' }
  return { count: Math.max(1, count) }
}
