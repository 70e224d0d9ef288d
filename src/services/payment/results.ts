/** How payments have ended, as far as anybody knows. */
import type { Bill } from './bills'
import { getPayResultApi } from '../api/payment'
import { orElse } from '../clients/failure'
import { same } from '../words/constant'

export const PAID = '支付成功'
export const FAILED = '支付失败'
const results = [[97531004, PAID], [97531005, FAILED]] as const

/** How it has ended, by the main back end; nothing while that is not decided, or nobody answers. */
export async function resultOf({ billType = '', orderNum = '' }: Bill) {
  const code = await orElse(getPayResultApi({ billType, billCode: orderNum }), undefined)
  return results.find(([known]) => same(known, code))?.[1]
}
