import type { CarStoreOrderRecord } from '@/services/api/car-store-checkout'
import type { Code } from '@/services/records'

/** Points that have expired since they were paid, however the server tells them */
export function expiredPoints(answer: unknown): number {
  const { expiredPoints, count } = (answer ?? {}) as { expiredPoints?: Code, count?: Code }
  return Number(expiredPoints ?? count ?? answer) || 0
}

export const piecesOf = ({ orderDetail }: CarStoreOrderRecord) => orderDetail.reduce((sum, { quantity }) => sum + Number(quantity), 0)
