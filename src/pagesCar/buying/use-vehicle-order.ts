import type { Code } from '@/services/records'
import { withLoading } from '@/services/notices/mask'
import { sendOnce } from '@/services/send-once'

/** An order that exists: its id, and the way to its payment */
export interface Placed { id: Code, pay: () => void }

/** Sends the order of a page, once, and goes on to its payment. The way back from there leads to that page again. */
export async function placeVehicleOrder(what: unknown, order: () => Promise<Placed>) {
  const placed = await withLoading(sendOnce(what, order, { show: '/pagesMine/order/car', asksAgain: true }))
  placed?.pay()
}
