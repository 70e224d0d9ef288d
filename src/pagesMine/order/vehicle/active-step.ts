import type { OrderNode } from '@/services/api/car-orders'
import { same } from '@/services/words/constant'

/** The place of the step that an order is at, -1 before the first. Steps may be done out of turn: what counts is how many. */
export const activeStep = (nodes: OrderNode[]) => nodes.filter(({ isDone }) => same(isDone, 1)).length - 1
