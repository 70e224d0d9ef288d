/** How many points an order takes, and what the user may change about it. */

export interface Points {
  used: number
  /** The most that this order takes */
  max: number
  /** The user pays without. */
  none: boolean
}

/**
 * What becomes of the points when the shop names the order's maximum. An order begins with all of it, and returns to it
 * when a coupon or code has gone.
 */
export function limited(points: Points | undefined, max: number, anew: boolean): Points {
  if (!points)
    return { used: max, max, none: false }
  const none = points.none || (max === 0 && points.used > 0)
  return { max, none, used: anew && !none ? max : Math.min(points.used, max) }
}

export interface Account {
  /** Points that the user has */
  owned: number
  /** What the goods take that only points pay for */
  needed: number
}

interface Typed { text: string, word?: string }

const mend = '请输入大于0的正整数'
const pointsOnly = '订单中存在仅积分支付商品'

/** What stands in the field once the user has left it, and what he is told. */
export function typed(text: string, { max }: Points, { owned }: Account): Typed {
  const wanted = Number(text)
  if (!text || Number.isNaN(wanted))
    return { text }
  const word = wanted <= 0 ? mend : wanted > owned ? `积分不足，当前可用${owned}积分` : wanted > max ? `最多可使用${max}积分` : undefined
  return { text: wanted > max ? String(max) : wanted > owned ? String(owned) : text, word }
}

/** The points with the number that the user confirms, or why it cannot be. */
export function confirmed(text: string, points: Points, { owned, needed }: Account): Points | Typed {
  const wanted = Number(text)
  if (!/^\d+$/.test(text))
    return { text, word: mend }
  if (wanted > owned || wanted > points.max)
    return { text: String(Math.min(owned, points.max)), word: wanted > owned ? '积分不足' : '超出订单可用积分' }
  if (needed && wanted < needed)
    return { text, word: wanted ? `${pointsOnly}，请重新修改积分数量` : pointsOnly }
  return { ...points, used: wanted, none: wanted === 0 }
}

/** The tick "不使用积分" */
export function toggled(points: Points, { needed }: Account): Points | Typed {
  if (!points.none && needed)
    return { text: '', word: pointsOnly }
  return { ...points, none: !points.none, used: points.none ? points.max : 0 }
}
