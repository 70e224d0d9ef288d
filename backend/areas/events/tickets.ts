/** Tickets of offline activities, from the order to the gate. */
import type { User } from '../../world'
import type { ArrangeTicketRecord, OfflineTicketRecord, TicketLine, TicketOrderRequest } from '@/services/api/tickets'
import { constant, same } from '@/services/words/constant'
import { getState } from '@/services/words/dates'
import { main, Refusal } from '../../server'
import { day, keep, newId, stamp, world } from '../../world'
import { isPaid } from '../shops/payment'
import { saidOf } from '../user/messages'
import { countersOf } from '../user/mine'
import { earn, spend } from '../user/points'
import { activities } from './activities'
import { isFree, offlineActivity } from './activity-details'

/**
 * A ticket starts as activityValid and leaves that status once, either cancelled or signed in; no
 * handler here brings it back. Tickets are never removed, only changed in status.
 */
interface Ticket {
  id: string
  userId: string
  activityId: string
  arrangeId: string
  /**
   * Starts with HD, and is the number under which paid looks for a payment.
   */
  orderNum: string
  buyTime: string
  lines: TicketLine[]
  /** yuan */
  amount: number
  /**
   * Points taken when the order was placed, kept so that a cancellation can return exactly that
   * many.
   */
  points: number
  status: number
  /** Paid before the world began */
  settled?: boolean
  /** The number of the questionnaire about it */
  appraisal?: string
}

/**
 * Adds one field over all lines and rounds to two decimals, so that 0.1 + 0.2 gives 0.3 and not a
 * long fraction. Number lets amounts arrive as text, and an empty list gives 0.
 */
const total = (lines: TicketLine[], field: 'ticketNum' | 'realAmount' | 'ticketPoint') => Math.round(lines.reduce((sum, line) => sum + Number(line[field]), 0) * 100) / 100

/**
 * A hundred points count as one yuan here: two tickets at 128.0 with 5000 points leave 256 - 50 =
 * 206 to pay.
 */
const line = (ticketNum: number, ticketPrice: string, ticketPoint = 0, realAmount = ticketNum * Number(ticketPrice) - ticketPoint / 100): TicketLine => ({ ticketNum, ticketPrice, ticketType: 97341001, ticketPoint, realAmount })

/**
 * Makes a ticket whose numbers follow from its owner, activity and slot: the first user, activity
 * 1 and slot 1 give id 111, order HD111 and arrangement 101. The same three twice would give the
 * same id. The given fields come last and can replace settled or status.
 */
function bought(user: User, activityId: string, slot: number, lines: TicketLine[], fields: Partial<Ticket> = {}): Ticket {
  const id = `${world.users.indexOf(user) + 1}${activityId}${slot}`
  return { id, userId: user.id, activityId, arrangeId: `${activityId}0${slot}`, orderNum: `HD${id}`, buyTime: day(-6, '20:14:00'), lines, amount: total(lines, 'realAmount'), points: total(lines, 'ticketPoint'), status: constant.activityValid, settled: true, ...fields }
}

/** What the first user has: for the weekend and for today, one that he has not paid, and two that he remembers. */
function beginnings(): Ticket[] {
  const [me, other] = world.users
  const offline = activities.now.filter(({ activityCity }) => activityCity)
  // At least two offline activities must be in state 2, since both are used below without a check.
  const [first, second] = offline.filter(({ activityStartTime, activityEndTime }) => getState(activityStartTime, activityEndTime) === 2)
  // Whatever the hour
  const today = offline.find(({ id, activityStartTime }) => !isFree(id) && activityStartTime === day(0, '09:00:00'))!
  // The third ticket is the unpaid one: it costs money and has settled switched off, so only a
  // recorded payment makes it count as paid.
  return [
    bought(me, '1', 1, [line(2, '128.0', 5000)]),
    bought(me, '3', 1, [line(2, '0.0')]),
    bought(me, today.id, 2, [line(1, '128.0')], { settled: false }),
    bought(me, first.id, 1, [line(1, '298.0')], { status: constant.activitySigned, appraisal: 'activity1' }),
    bought(me, second.id, 1, [line(2, '68.0', 2000)], { status: constant.activitySigned, appraisal: 'activity2' }),
    bought(other, '3', 1, [line(1, '0.0')]),
  ]
}

const tickets = keep(beginnings)
/**
 * A ticket that costs no money, being free or covered by points, counts as paid at once; others
 * need a payment under their order number.
 */
const paid = ({ amount, orderNum, settled }: Ticket) => settled || !amount || isPaid('HD', orderNum)
const mine = ({ id }: User) => tickets.now.filter(({ userId }) => userId === id)

/**
 * Searches only the user's own tickets, so somebody else's id is refused just like one that does
 * not exist.
 */
function mineBy(user: User, id: unknown): Ticket {
  const ticket = mine(user).find(ticket => same(ticket.id, String(id)))
  if (!ticket)
    throw new Refusal(500, '票券不存在')
  return ticket
}

main.post('/activityInitiated/v1/findActivityIds', () => activities.now.filter(({ id, activityCity }) => activityCity && isFree(id)).map(({ id }) => id))

// Places an order. Every check comes before the points are spent and the ticket is stored, so a
// refused order leaves nothing behind.
main.post('/activityuserticket/v1/ticket', ({ me, body }) => {
  const { activityId, arrangeId, usePoint, isUserPoint, ticketList } = body as TicketOrderRequest
  const activity = offlineActivity(activityId, me)
  // The optional chaining refuses an unknown activity and one without arrangements in the same
  // way, and lets the code below rely on activity being there.
  if (!activity?.arrangeList?.some(({ id }) => id === arrangeId))
    throw new Refusal(500, '场次不存在')
  const count = total(ticketList, 'ticketNum')
  // Each line is checked and not just the sum: lines of 3 and -1 would add up to a harmless
  // looking 2.
  if (!ticketList.length || ticketList.some(({ ticketNum }) => !Number.isInteger(ticketNum) || ticketNum < 1))
    throw new Refusal(500, '购票数量有误')
  if (count > Number(activity.ticket_limit))
    throw new Refusal(500, `每人限购${activity.ticket_limit}张`)

  // The price is worked out from the activity's own list by ticket type; the ticketPrice in the
  // request has no say.
  const price = ticketList.reduce((sum, line) => sum + line.ticketNum * Number(activity.ticketList!.find(({ ticketType }) => same(ticketType, line.ticketType))?.ticketPrice), 0)
  // point_amount is the number of points that make one yuan.
  const worth = usePoint / Number(activity.point_amount)
  const amount = total(ticketList, 'realAmount')
  // Points must be a whole number, not negative, sent with isUserPoint when there are any, and no
  // more than the user has.
  if (!Number.isInteger(usePoint) || usePoint < 0 || (usePoint > 0 && !isUserPoint) || usePoint > countersOf(me).myCanUsePoint)
    throw new Refusal(500, '可用积分不足')
  const mixed = same(activity.pay_type, constant.activityPayTypeMix)
  // A free activity takes neither money nor points. Otherwise the price less the points' worth
  // must equal the amount to within half a cent, which absorbs rounding: 256 - 50 matches 206.
  // With mixed payment, points may cover at most creditExchangeRate per cent of the price; a rate
  // of 50 would allow 128 of 256.
  if (isFree(activityId) ? amount + usePoint > 0 : Math.abs(price - worth - amount) > 0.005 || (mixed && worth > price * Number(activity.creditExchangeRate) / 100))
    throw new Refusal(500, '订单金额有误，请重新购票')

  spend(me, usePoint, `活动报名：${activity.activity_name}`)
  // Numbered by how many tickets there are, which works because the list never shrinks. After the
  // six beginnings the first order gets 90006.
  const id = String(90000 + tickets.now.length)
  const orderNum = `HD${newId()}`
  // Settled is left out, so an order that costs money stays unpaid until its payment is found. The
  // newest ticket goes to the front, which is the order of the user's list.
  tickets.now.unshift({ id, userId: me.id, activityId, arrangeId, orderNum, buyTime: stamp(), lines: ticketList, amount, points: usePoint, status: constant.activityValid })
  return { orderNum, tradeId: `trade-${id}` }
})

// Lists tickets of every status, including unpaid and cancelled ones. All lines are summed up into
// one ticket_info entry, while ticket_type comes from the first line, so a ticket needs at least
// one. The trade id is built just as the order's answer builds it.
main.post('/myPage/v1/queryMyActivityList', ({ me }) => mine(me).map((ticket): OfflineTicketRecord => {
  const { activity_name, start_time, end_time, activity_city, smallFilePath: cover, latitude, longitude, activity_status } = offlineActivity(ticket.activityId)!
  const { id, orderNum, amount, points, lines, status, appraisal } = ticket
  return {
    id,
    activity_id: ticket.activityId,
    activity_name,
    start_time,
    end_time,
    activity_city,
    cover,
    latitude,
    longitude,
    sign_scope: scopeOf(ticket.activityId),
    ticket_status: status,
    activity_status: activity_status!,
    pay_status: paid(ticket) ? 97531004 : constant.activityUnpaid,
    cancel_sign_up_time: end_time,
    ticket_type: lines[0].ticketType,
    ticket_info: [{ ticket_num: total(lines, 'ticketNum'), ticket_point: points, real_amount: amount }],
    real_amount: amount,
    bill_no: orderNum,
    trade_id: `trade-${id}`,
    ...appraisal && { appraiseId: appraisal, appraiseShow: saidOf(appraisal).appraiseShow },
  }
}))

/** Test drives begin all over the city. */
const scopeOf = (activityId: string) => activityId === '3' ? 0 : 500

main.put('/activityuserticket/v1/eventCancellation/{ticketId}', ({ me, params }) => {
  const ticket = mineBy(me, params.ticketId)
  // Only a valid ticket can be cancelled, so a second request cannot return the points twice, nor
  // can one be cancelled after the gate.
  if (ticket.status !== constant.activityValid)
    throw new Refusal(500, '该票券无法取消')
  ticket.status = constant.activityCancel
  // Points are taken when ordering, not when paying, so an unpaid ticket gets them back too.
  earn(me, ticket.points, `取消报名：${offlineActivity(ticket.activityId)!.activity_name}`)
})

// Leaves out unpaid tickets but keeps cancelled and signed ones, which ticketStatus tells apart.
// Price and type are those of the first line; the number is the sum over all.
main.post('/activityuserticket/v1/queryTicketListByUserAndArrange', ({ me, query }) => mine(me).filter(ticket => ticket.arrangeId === query.arrangeId && paid(ticket)).map((ticket): ArrangeTicketRecord => {
  const { activity_name: activityName, start_time: startTime, end_time: endTime, latitude, longitude } = offlineActivity(ticket.activityId)!
  const { id: ticketId, arrangeId, status: ticketStatus, lines: [first], lines, buyTime, amount: realAmount, points: ticketPoint } = ticket
  return { ticketId, arrangeId, ticketStatus, activityName, ticketType: first.ticketType, ticketNum: total(lines, 'ticketNum'), buyTime, ticketPrice: Number(first.ticketPrice), realAmount, ticketPoint, latitude, longitude, signScope: scopeOf(ticket.activityId), startTime, endTime }
}))

main.post('/activityuserticket/v1/signIn', ({ me, body }) => {
  const ticket = mineBy(me, body.id)
  // The ticket must belong to the arrangement at whose gate it is shown, even if it is the user's
  // own.
  if (ticket.arrangeId !== String(body.arrangeId))
    throw new Refusal(500, '该票券不属于本场次')
  if (ticket.status !== constant.activityValid || !paid(ticket))
    throw new Refusal(500, '该票券无法签到')
  // From here on the ticket can be neither cancelled nor signed in again, as both ask for
  // activityValid.
  ticket.status = constant.activitySigned
})
