/** How payments have ended, as far as anybody knows, and which of them nobody has heard of yet. */
import type { Code } from '../records'
import type { Bill } from './bills'
import { shallowReactive } from 'vue'
import { getPayResultApi } from '../api/payment'
import { quietly } from '../clients/failure'
import { same } from '../words/constant'

export const PAID = '支付成功'
export const FAILED = '支付失败'
const results = [[97531004, PAID], [97531005, FAILED]] as const

/** How it has ended, by the main back end; nothing while that is not decided, or nobody answers. */
export async function resultOf({ billType = '', orderNum = '' }: Bill) {
  const code = await quietly(getPayResultApi({ billType, billCode: orderNum }), undefined)
  return results.find(([known]) => same(known, code))?.[1]
}

/** ms in which a back end hears of a payment, if there was one. They begin anew with the first way back alone. */
const HEARS = 15_000

/** Orders that their user has been taken to pay for, by number, until it is known how that has ended; with the timer as long as it runs */
const payments = shallowReactive(new Map<string, ReturnType<typeof setTimeout> | undefined>())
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
