/** Tickets of offline activities: bought, shown at the gate, given back. */
import type { Code } from '../records'
import { main } from '../clients/main'

export interface TicketLine {
  ticketNum: number
  ticketPrice: string
  ticketType?: Code
  ticketPoint: number
  /** yuan */
  realAmount: number | string
}

export interface TicketOrderRequest {
  arrangeId: string
  activityId: string
  pay_type?: Code
  isUserPoint: boolean
  usePoint: number
  ticketList: TicketLine[]
}

/** Activities whose tickets cost nothing, by their ids */
export const findActivityIdApi = main.post.list<Code, void>('/activityInitiated/{apiVersion}/findActivityIds', '')
export const activityApplyApi = main.post<{ orderNum?: string, tradeId?: string }, TicketOrderRequest>('/activityuserticket/v1/ticket')

/** A ticket as the user's list of activities shows it; `id` is the ticket's own. */
export interface OfflineTicketRecord {
  id: Code
  activity_id: Code
  activity_name: string
  start_time: string
  end_time: string
  /** Four digits */
  activity_city?: string
  cover?: string
  ticket_status: Code
  activity_status: Code
  pay_status?: Code
  latitude?: Code
  longitude?: Code
  /** How far from there it can be shown, in metres */
  sign_scope?: Code
  cancel_sign_up_time?: string
  ticket_type?: Code
  ticket_info?: { ticket_num?: Code, ticket_point?: Code, real_amount?: Code }[]
  real_amount?: Code
  bill_no?: string
  trade_id?: string
  /** 0: may be appraised, 2: has been */
  appraiseShow?: Code
}

export const myOfflineActivityListApi = main.post.list<OfflineTicketRecord, void>('/myPage/{apiVersion}/queryMyActivityList')
export const cancelApplyApi = main.put<unknown, { ticketId: Code }>('/activityuserticket/{apiVersion}/eventCancellation/{ticketId}')

/** A ticket for one of an activity's times, as the gate asks for it */
export interface ArrangeTicketRecord {
  ticketId: Code
  arrangeId: Code
  ticketStatus: Code
  activityName?: string
  ticketType?: Code
  ticketNum?: Code
  buyTime?: string
  ticketPrice?: Code
  realAmount?: Code
  ticketPoint?: Code
  latitude?: Code
  longitude?: Code
  /** metres */
  signScope?: Code
  startTime?: string
  endTime?: string
}

export const queryActivityuserticket = main.post.list<ArrangeTicketRecord, { arrangeId: string }>('/activityuserticket/{apiVersion}/queryTicketListByUserAndArrange?arrangeId={arrangeId}')
export const signInApi = main.post<unknown, { id: Code, arrangeId: Code, ticketStatus: Code }>('/activityuserticket/{apiVersion}/signIn')
