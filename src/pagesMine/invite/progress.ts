import type { InviteItem } from '@/services/api/invitations'

const DRIVE = 97761002
const PURCHASE = 97761003

/** What has become of a friend's test drive or purchase. The codes count as numbers alone: as texts they belong to records that are not settled. */
export function progressOf({ itemType, billStatus }: InviteItem): string {
  if (itemType === DRIVE)
    return billStatus === 12781001 ? '已试驾' : ''
  if (itemType !== PURCHASE)
    return ''
  return billStatus === 12781002 ? '已下定' : billStatus === 12781001 ? '已交车' : ''
}
