/** Orders that their user has been taken to pay for, until it is known how that has ended. */
import type { Code } from '../records'
import { reactive } from 'vue'

/** ms in which a back end hears of a payment, if there was one. They begin anew with the first way back alone. */
const HEARS = 15_000

/** By number, with the timer as long as it runs */
const payments = reactive(new Map<string, ReturnType<typeof setTimeout> | undefined>())
let latest = ''
let away = false

function wait(orderNum: string) {
  clearTimeout(payments.get(orderNum))
  payments.set(orderNum, setTimeout(() => payments.set(orderNum, undefined), HEARS))
}

export function beginPayment(orderNum = '', leaves = true) {
  latest = orderNum
  away = leaves
  wait(orderNum)
}

/** He is back from where he pays. */
export function backFromPayment() {
  if (away && payments.has(latest))
    wait(latest)
  away = false
}
uni.onAppShow(backFromPayment)

/** Without a number it is the last one that has ended. */
export function endPayment(orderNum = latest) {
  clearTimeout(payments.get(orderNum))
  payments.delete(orderNum)
}

/** Nobody has heard how it has ended. */
export const isUnderway = (orderNum: Code | undefined) => payments.has(String(orderNum))
/** Whoever read now that he has not paid would pay once more. */
export const mayBePaid = (orderNum: Code | undefined) => Boolean(payments.get(String(orderNum)))
