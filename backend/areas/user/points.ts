/** Points: what earned them, what took them, and when they go. What is left of them stands among the user's counters. */
import type { User } from '../../world'
import type { PointsRecord } from '@/services/api/points'
import { main, pageOf, Refusal } from '../../server'
import { day, keep, stamp, world } from '../../world'
import { countersOf } from './mine'

/**
 * The three lists of one user, each behind a route of its own.
 */
type Book = Record<'earned' | 'spent' | 'expired', PointsRecord[]>

const earnings: [what: string, points: number, published?: true][] = [
  ['每日打卡', 5],
  ['发布路书《四姑娘山两日慢行》', 120, true],
  ['阅读内容', 5],
  ['服务评价', 20],
  ['参加活动：周末露营，带上家人和狗', 200],
  ['发布文章《第一次过河，我做对了三件事》', 90, true],
  ['邀请好友注册', 500],
]
const spendings: [what: string, points: number][] = [['商城订单抵扣', 260], ['九宫格抽奖', 10], ['兑换越野补给券', 30], ['活动报名：星空观测夜', 100]]

const sum = (numbers: (number | undefined)[]) => numbers.reduce<number>((a, b) => a + (b ?? 0), 0)
/**
 * One count for all users and all three lists, so no two stored entries share an id. The first is
 * 9001.
 */
let last = 9000
const id = () => String(++last)

function bookOf(user: User, place: number): Book {
  // By the privileges of the first users' levels
  const rate = [1.5, undefined, 1.2][place]
  const earned = Array.from({ length: 24 }, (_, i): PointsRecord => {
    const [businessType, points, published] = earnings[i % earnings.length]
    // Only published works earn at the rate of the level: 120 points become 180 for the first
    // user. Everything else, and everybody without a rate, counts once.
    const more = published ? rate : undefined
    return { id: id(), businessType, inPoint: points * (more ?? 1), inTime: day(-1 - i * 4, `${10 + i % 9}:2${i % 6}:08`), rate: more }
  })
  const spent = Array.from({ length: 23 }, (_, i): PointsRecord => {
    const [businessType, outPoint] = spendings[i % spendings.length]
    return { id: id(), businessType, outPoint, outTime: day(-2 - i * 6, `${11 + i % 8}:0${i % 6}:41`) }
  })
  const expired = [['新人礼包', 100, -9], ['春日出游季任务', 60, -40], ['每日打卡', 5, -66]].map(([businessType, expirePoint, days]) => ({ id: id(), businessType, expirePoint, invalidTime: day(Number(days), '23:59:59') }) as PointsRecord)
  // An opening entry that makes the book agree with the balance. For the first user, 8650 left
  // plus 2300 spent and 165 expired, less 3325 earned, gives 7790. It is dated 160 days back,
  // before the oldest spending at 134.
  const before = countersOf(user).myCanUsePoint + sum(spent.map(({ outPoint }) => outPoint)) + sum(expired.map(({ expirePoint }) => expirePoint)) - sum(earned.map(({ inPoint }) => inPoint))
  return { earned: [...earned, { id: id(), businessType: '年度探享回馈', inPoint: before, inTime: day(-160) }], spent, expired }
}

const books = keep(() => new Map(world.users.map((user, place) => [user.id, bookOf(user, place)])))
/**
 * A user without a book gets an empty one, which is stored so that later entries stay.
 */
const of = ({ id }: User) => books.now.get(id) ?? books.now.set(id, { earned: [], spent: [], expired: [] }).get(id)!

/**
 * The balance and the book have to change together, here and in `spend`, or the lists no longer
 * add up to what is left.
 */
export function earn(user: User, points: number, what: string) {
  if (!points)
    return
  countersOf(user).myCanUsePoint += points
  of(user).earned.unshift({ id: id(), businessType: what, inPoint: points, inTime: stamp() })
}

/** Those that would expire first go first. */
export function spend(user: User, points: number, what: string) {
  const counters = countersOf(user)
  // Refused before anything is changed, so neither the balance nor the book is touched.
  if (points > counters.myCanUsePoint)
    throw new Refusal(500, '积分不足')
  if (!points)
    return
  counters.myCanUsePoint -= points
  // Spending 100 leaves 320 of 420 to expire, and spending 500 leaves 0, never less.
  counters.monthExpirePoint = Math.max(0, counters.monthExpirePoint - points)
  of(user).spent.unshift({ id: id(), businessType: what, outPoint: points, outTime: stamp() })
}

/** What expires soon, from the day after tomorrow on */
function expiring(user: User): PointsRecord[] {
  const { monthExpirePoint: all } = countersOf(user)
  // The first part takes what rounding leaves, so the three always add up: 420 gives 175, 105 and
  // 140.
  const parts = [all - Math.floor(all / 4) - Math.floor(all / 3), Math.floor(all / 4), Math.floor(all / 3)]
  // They go 2, 11 and 20 days from now. Parts of 0 are left out, as when only 2 points remain and
  // the first part holds both.
  return parts.flatMap((expirePoint, i) => expirePoint ? [{ id: `e${i}`, businessType: ['参加活动：秋日徒步', '每日打卡', '发布路书《环湖一日》'][i], expirePoint, invalidTime: day(2 + i * 9, '23:59:59') }] : [])
}

main.post('/myPage/v1/myPagePoointIn', ({ me, body }) => pageOf(of(me).earned, body))
main.post('/myPage/v1/myPagePoointoOut', ({ me, body }) => pageOf(of(me).spent, body))
main.post('/myPage/v1/myExpirePointList', ({ me, body }) => {
  // This also catches a body without `param`, which the line after it reads unguarded.
  if (!['30', 'exp'].includes(body.param?.flag))
    throw new Refusal(500, '参数错误')
  return pageOf(body.param.flag === '30' ? expiring(me) : of(me).expired, body)
})
