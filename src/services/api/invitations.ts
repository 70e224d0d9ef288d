/** Friends whom a user has brought, and what has become of them. */
import type { Code } from '../records'
import { main } from '../clients/main'

export interface InviteCounts {
  inviteCount: number
  testDrivesCount: number
  /** Of them who have their vehicle */
  carCount: number
}

/** A friend's test drive or purchase */
export interface InviteItem {
  itemType?: Code
  billStatus?: Code
  modelName?: string
}

export interface InviteRecord {
  id?: string
  icon?: string
  nickName?: string
  /** The name that his homepage is told */
  userName?: string
  certifyType?: Code
  userType?: Code
  inViteTime?: string
  inviteItemDtolist?: InviteItem[]
}

interface Own { oneId?: string }

// Endpoints whose addresses are settled here alone.
export const inviteCount = main.get<InviteCounts, Own>('/inviteRelation/{apiVersion}/inviteCount')
export const inviteList = main.get.list<InviteRecord, Own>('/inviteRelation/{apiVersion}/inviteList')
/** Who has invited the user; nobody where there is no `id`. */
export const queryInviteMe = main.get<InviteRecord, Own>('/inviteRelation/{apiVersion}/queryInviteMe')
/** Gives the user an invite code of his own choice, once. */
export const queryMyQRCodeByCustom = main.post<unknown, { customizeInviteCode: string }>('/userAccount/{apiVersion}/queryMyQRCodeByCustom')
